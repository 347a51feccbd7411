import { HeroCtrl } from '#heroes/roster/HeroCtrl';

export function preview(baseIds: number[]): void {
  HeroCtrl.gInst().previews.sPrevLs(baseIds);
}

export function openAbsentTab(): void {
  HeroCtrl.gInst().opHSysUi(9);
}
