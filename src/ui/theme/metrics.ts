/**
 * The heights of the main frame's top and bottom bars, which cover the edges of every screen that opens beneath them.
 */
export const MAIN_TOP_HEIGHT = 96;
export const MAIN_BOTTOM_HEIGHT = 128;

/** The width that each screen leaves free at its left edge, just beneath the top bar, for the floating chat button. */
export const CORNER_WIDTH = 56;

/** Pins a node to the room between the main frame's bars. */
export const betweenBars = { left: 0, right: 0, top: MAIN_TOP_HEIGHT, bottom: MAIN_BOTTOM_HEIGHT } as const;
