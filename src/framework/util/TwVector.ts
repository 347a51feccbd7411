import { assign } from '#engine/assign';
/** A point or a vector. */
export interface PosData {
  x: number;
  y: number;
}

export interface SizeData {
  width: number;
  height: number;
}

export interface RectData extends SizeData {
  orgX: number;
  orgY: number;
}

export const subtract = (a: PosData, b: PosData): PosData => ({ x: a.x - b.x, y: a.y - b.y });

export const getLength = (v: PosData): number => Math.hypot(v.x, v.y);

/** Changes the length of `v` to 1 in place. A zero vector becomes (1, 0). */
export function normalize(v: PosData): PosData {
  const length = getLength(v);
  return assign(v, length === 0 ? { x: 1, y: 0 } : { x: v.x / length, y: v.y / length });
}

/**
 * The direction of `v` on the screen in whole degrees: left is 0, up 90, right 180, down 270. A zero vector gives NaN.
 */
export function getAngle(v: PosData): number {
  if (v.x === 0 && v.y !== 0) return v.y < 0 ? 90 : 270;
  const degrees = (Math.atan(v.y / v.x) * 180) / Math.PI + (v.x > 0 ? 180 : 0);
  return Math.floor((degrees + 360) % 360);
}

/** How many ms it takes to cover the distance at `speed` pixels a second. */
export const calculateLineTime = (from: PosData, to: PosData, speed: number): number =>
  Math.floor((getLength(subtract(to, from)) / speed) * 1000);
