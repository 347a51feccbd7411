import { GnrlCtrl } from '#heroes/office/GnrlCtrl';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';

/** The details of the player's strongest hero, as a link to it would open them. */
export function showStrongest(): void {
  const [heroes, office] = [HeroCtrl.gInst(), GnrlCtrl.gInst()];
  office.openHeroTips(office.getTipsNetDt(heroes.sortHeroList(heroes.getHeroDataByRealm())[0]));
}

export const kindOfHero = (id: number) => HeroCtrl.gInst().getHeroDataByHeroId(id)?.base_id;
