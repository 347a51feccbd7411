import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { getTipsNetDt } from '#office/details/tipsRecord';
import { GnrlCtrl } from '#office/GnrlCtrl';

/** Opens the details of the player's strongest hero, as a link to it would. */
export function showStrongest(): void {
  GnrlCtrl.gInst().openHeroTips(getTipsNetDt(sortHeroList(HeroCtrl.gInst().getHeroDataByRealm())[0]));
}

export { openPlace } from '#framework';

export const kindOfHero = (id: number) => HeroCtrl.gInst().getHeroDataByHeroId(id)?.base_id;
