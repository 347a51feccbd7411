import { EFrameType } from '../FightConst';

/** How a skill divides an amount among the blows of its action. */
export interface SkillFrameInfo {
  count: number;
  /** How the amount is divided, as an `EFrameType`. */
  type: number;
  /** The percentage that the last blow carries. It is used only with the type `maxLast`. */
  param: number;
}

export const SINGLE_BLOW: SkillFrameInfo = { count: 1, type: EFrameType.almost, param: 0 };

/**
 * The part of an amount that one blow carries. Blows are counted from 1. The parts add up to the amount and have its
 * sign.
 */
export function shareOf(amount: number, blow: number, { count, type, param }: SkillFrameInfo): number {
  if (type !== EFrameType.almost && type !== EFrameType.maxLast) return 0;
  const each = Math.floor(type === EFrameType.almost ? amount / count : (amount * (1 - param / 100)) / (count - 1));
  const dealtAfter = (blows: number) => {
    if (blows === 0) return 0;
    // A negative amount is rounded away from zero, so the early blows could exceed it: cap them.
    return blows >= count || Math.abs(each * blows) > Math.abs(amount) ? amount : each * blows;
  };
  return dealtAfter(blow) - dealtAfter(blow - 1);
}
