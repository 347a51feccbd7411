import type { Point } from '#engine';

/** Number of heroes on each side. */
export const MAX_ACTOR_COUNT = 6;
const PER_ROW = 3;
/**
 * The height of one fighter's lane: enough for a puppet and its name plate, so that no plate covers the fighter above.
 */
const LANE_HEIGHT = 224;
const TOP_LANE_Y = -88;

export const isFrontRow = (pos: number): boolean => pos <= PER_ROW;

/** The y at which a hero on a formation position (1 to 6) stands. */
export const laneY = (pos: number): number => TOP_LANE_Y + ((pos - 1) % PER_ROW) * LANE_HEIGHT;

/** Where a hero on a formation position stands, measured from the centre of the window. */
export function slotPoint(pos: number, isLeft: boolean, windowWidth: number): Point {
  const [inset, lift] = isFrontRow(pos) ? [250, 100] : [100, 0];
  return { x: (windowWidth / 2 - inset) * (isLeft ? -1 : 1), y: laneY(pos) - lift };
}

/**
 * The drawing order of the heroes, from 0 to 11. On each side, lower lanes are drawn over higher ones, and the right
 * side is drawn over the left.
 */
export const depthSlot = (pos: number, isLeft: boolean): number =>
  ((pos - 1) % PER_ROW) * 2 + (isFrontRow(pos) ? 0 : 1) + (isLeft ? 0 : MAX_ACTOR_COUNT);
