import { type ViewId, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';

export function open(view: ViewId): void {
  ViewMgr.gInst().showView(view);
}

export const openStable = () => HeroCtrl.gInst().horseResolve.opHrsRsv();
