import { EFrameType } from '../FightConst';

/** How a skill spreads an amount over the blows of its action. */
export interface SkillFrameInfo {
  count: number;
  /** An `EFrameType`. */
  type: number;
  /** With `maxLast`: the percentage that the last blow carries. */
  param: number;
}

export const SINGLE_BLOW: SkillFrameInfo = { count: 1, type: EFrameType.almost, param: 0 };

/** The part of an amount that a blow (counted from 1) carries. The parts add up to the amount and share its sign. */
export function shareOf(amount: number, blow: number, { count, type, param }: SkillFrameInfo): number {
  if (type !== EFrameType.almost && type !== EFrameType.maxLast) return 0;
  const each = Math.floor(type === EFrameType.almost ? amount / count : (amount * (1 - param / 100)) / (count - 1));
  const dealtAfter = (blows: number) => {
    if (blows === 0) return 0;
    // Rounding down makes losses overshoot, so the early blows are capped.
    return blows >= count || Math.abs(each * blows) > Math.abs(amount) ? amount : each * blows;
  };
  return dealtAfter(blow) - dealtAfter(blow - 1);
}
