import { ViewMgr } from '#framework';

/** For the two popups that no tap leads to. */
export function show(view: 'midAutumnKitRecruitAwardUi' | 'propitiousActivityRankAwardUi'): void {
  ViewMgr.gInst().showView(view);
}
