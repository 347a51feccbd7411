import type { Point } from '#engine';

/** Heroes on each side. */
export const MAX_ACTOR_COUNT = 6;
const PER_ROW = 3;
/** A puppet and its plate, so that no plate covers the fighter above. */
const LANE_HEIGHT = 224;
const TOP_LANE_Y = -88;

export const isFrontRow = (pos: number): boolean => pos <= PER_ROW;

/** The y of the lane that a formation position (1 to 6) stands in. */
export const laneY = (pos: number): number => TOP_LANE_Y + ((pos - 1) % PER_ROW) * LANE_HEIGHT;

/** Where a formation position stands, from the centre of a window of that width. */
export function slotPoint(pos: number, isLeft: boolean, windowWidth: number): Point {
  const [inset, lift] = isFrontRow(pos) ? [250, 100] : [100, 0];
  return { x: (windowWidth / 2 - inset) * (isLeft ? -1 : 1), y: laneY(pos) - lift };
}

/** The order of drawing, 0 to 11: each side from the top of the screen down, and the right side over the left. */
export const depthSlot = (pos: number, isLeft: boolean): number =>
  ((pos - 1) % PER_ROW) * 2 + (isFrontRow(pos) ? 0 : 1) + (isLeft ? 0 : MAX_ACTOR_COUNT);
