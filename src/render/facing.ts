import { getAngle, type PosData, subtract } from '#framework/util/TwVector';
import { EMovieClipDir } from './EntityConst';

export interface Facing {
  dir: EMovieClipDir;
  isRight: boolean;
}

/** Whole degrees from the right towards the bottom of the screen; NaN between equal points. */
export const directionAngle = (from: PosData, to: PosData): number => getAngle(subtract(from, to));

/** The facing for a walk. A level walk keeps the vertical facing, and an upright one the horizontal. */
export function facingOf(from: PosData, to: PosData, before: Facing): Facing {
  const angle = directionAngle(from, to);
  if (Number.isNaN(angle)) return before;
  const walked = angle < 180 ? EMovieClipDir.down : EMovieClipDir.up;
  return {
    dir: angle % 180 === 0 ? before.dir : walked,
    isRight: angle % 180 === 90 ? before.isRight : angle < 90 || angle > 270,
  };
}

export const opposite = ({ dir, isRight }: Facing): Facing => ({
  dir: dir === EMovieClipDir.up ? EMovieClipDir.down : EMovieClipDir.up,
  isRight: !isRight,
});
