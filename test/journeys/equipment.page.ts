import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { DgnCtrl } from '#heroes/vein/DgnCtrl';
import { weaponLevel } from '#heroes/weapon/weaponRules';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { EWayType } from '#items/tips/TipsConst';
import { TipsCtrl } from '#items/tips/TipsCtrl';

/** Opens the bag's tips of the strongest copy of a divine weapon. */
export function tipWeapon(baseId: number): void {
  const copies = BackpackCtrl.gInst()
    .gBagData()
    .filter(({ base_id }) => base_id === baseId);
  const [item] = copies.sort((a, b) => weaponLevel(b) - weaponLevel(a));
  if (item) TipsCtrl.gInst().showShenBingTips({ item, wayType: EWayType.backpack });
}

/** What the end of a fight on the four-kingdom road does. */
export function announceDestiny(): void {
  const { destiny } = HeroCtrl.gInst();
  destiny.opMgJhUi(destiny.passjhNum);
}

export const pendingFloors = (): number => HeroCtrl.gInst().destiny.passjhNum;

/** Makes the shown hero's lent equipment the kind that one tap may replace. */
export function loosenLentGear(): void {
  const heroes = HeroCtrl.gInst();
  const hero = heroes.getHeroDataByHeroId(heroes.curHDt?.id ?? 0);
  if (hero) hero.dragon_slot = 1;
}

export const pickForCard = (cardId: number): void => DgnCtrl.gInst().pickForCard(cardId);
