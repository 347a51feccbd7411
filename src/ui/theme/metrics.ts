/** The main frame's bars, which lie over every screen that opens beneath them. */
export const MAIN_TOP_HEIGHT = 96;
export const MAIN_BOTTOM_HEIGHT = 128;

/** How much of the top left corner, beneath the top bar, each screen leaves to the floating chat button. */
export const CORNER_WIDTH = 56;

/** Pins a node to the room between the main frame's bars. */
export const betweenBars = { left: 0, right: 0, top: MAIN_TOP_HEIGHT, bottom: MAIN_BOTTOM_HEIGHT } as const;
