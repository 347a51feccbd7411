import { timeLayout, ViewMgr } from '#framework';
import type { Odds } from '#kit/draw/odds';

/** What a draw tells of itself before its full list of odds. */
export interface AwardInfo {
  start_time: number;
  end_time: number;
  /** The base ids that it features. */
  featured: readonly number[];
  isHero?: boolean;
  /** Its rules, as markup. */
  desc: string;
  /** The table of classes. */
  classes: readonly (readonly [caption: string, name: string, odds: string])[];
  odds: Odds;
}

export const validityOf = ({ start_time, end_time }: Pick<AwardInfo, 'start_time' | 'end_time'>): string =>
  `概率有效期：${timeLayout(start_time, false)}~${timeLayout(end_time, false)}`;

export function showAwardInfo(info: AwardInfo): void {
  const id = info.isHero ? 'swingGiftHeroRecruitAwardInfoUi' : 'godAnimalLottoShootUpAwardInfoUi';
  ViewMgr.gInst().showView(id)?.show(info);
}
