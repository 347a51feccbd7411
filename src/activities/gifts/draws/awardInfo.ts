import { timeLayout, ViewMgr } from '#framework';
import type { Odds } from '#kit/draw/odds';

/** What the reward window says about a draw (see `AwardInfoUi`). */
export interface AwardInfo {
  start_time: number;
  end_time: number;
  /** The base ids of the featured prizes. */
  featured: readonly number[];
  isHero?: boolean;
  /** The draw's rules, as markup. */
  desc: string;
  /** The classes of prizes, with the odds of each class. */
  classes: readonly (readonly [caption: string, name: string, odds: string])[];
  odds: Odds;
}

export const validityOf = ({ start_time, end_time }: Pick<AwardInfo, 'start_time' | 'end_time'>): string =>
  `概率有效期：${timeLayout(start_time, false)}~${timeLayout(end_time, false)}`;

export function showAwardInfo(info: AwardInfo): void {
  const id = info.isHero ? 'swingGiftHeroRecruitAwardInfoUi' : 'godAnimalLottoShootUpAwardInfoUi';
  ViewMgr.gInst().showView(id)?.show(info);
}
