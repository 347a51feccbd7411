import { getAngle, type PosData, subtract } from '#framework/util/TwVector';
import { EMovieClipDir } from './EntityConst';

export interface Facing {
  dir: EMovieClipDir;
  isRight: boolean;
}

/** The direction between two points in whole degrees, clockwise from the right. NaN if the points are equal. */
export const directionAngle = (from: PosData, to: PosData): number => getAngle(subtract(from, to));

/**
 * The direction that a walking figure faces. A horizontal walk doesn't change whether the figure faces up or down, and
 * a vertical one doesn't change left or right.
 */
export function facingOf(from: PosData, to: PosData, before: Facing): Facing {
  const angle = directionAngle(from, to);
  if (Number.isNaN(angle)) return before;
  const walked = angle < 180 ? EMovieClipDir.down : EMovieClipDir.up;
  const walksRight = angle < 90 || angle > 270;
  return {
    dir: angle % 180 === 0 ? before.dir : walked,
    isRight: angle % 180 === 90 ? before.isRight : walksRight,
  };
}

export const opposite = ({ dir, isRight }: Facing): Facing => ({
  dir: dir === EMovieClipDir.up ? EMovieClipDir.down : EMovieClipDir.up,
  isRight: !isRight,
});
