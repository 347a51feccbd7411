import { ViewMgr } from '#framework';
import { stateOf } from '#kit/claim/claimState';
import type { Day } from '#kit/claim/DayCell';
import { FundsCtrl } from '../FundsCtrl';
import type { Fund } from '../fundRules';

export const DAY_COLUMNS = 5;

/** The cells with every day's reward. They can be claimed only if the fund is of the new kind and has been bought. */
export const fundDayCells = ({ days, day: today, term, isHeld }: Fund): Day[] =>
  days.map(({ id, day, award: [reward], isClaimed }): Day => {
    if (term === 0 || !isHeld) return { caption: `累计${day}天`, reward, state: stateOf(false, isClaimed) };
    const state = stateOf(day <= today, isClaimed);
    const tap = () => {
      if (state === 'claimable') FundsCtrl.gInst().send12304(id);
      else if (state === 'doing') ViewMgr.gInst().showTips('未满足领取条件');
    };
    return { caption: state === 'claimable' ? '可领取' : `第${day}天`, reward, state, tap };
  });
