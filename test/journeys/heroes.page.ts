import { assign } from '#engine/assign';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';

export function preview(baseIds: number[]): void {
  HeroCtrl.gInst().previews.sPrevLs(baseIds);
}

export function openAbsentTab(): void {
  HeroCtrl.gInst().opHSysUi(9);
}

/** Makes the main window's hero one that has joined the dragon vein, as the server's message would. */
export function lendToShownHero(): void {
  const heroes = HeroCtrl.gInst();
  assign(heroes.curHDt, { isDgn: true, dragon_slot: 2 });
  heroes.udHRed();
}

/** The number of heroes that show an animal soul beside them. */
export const beastsWorn = () =>
  HeroCtrl.gInst()
    .getHeroDataByRealm()
    .filter(({ asEId }) => asEId > 0).length;
