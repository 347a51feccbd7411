import { ViewMgr } from '#framework';

/** Opens one of the two popups to which no tap leads. */
export function show(view: 'midAutumnKitRecruitAwardUi' | 'propitiousActivityRankAwardUi'): void {
  ViewMgr.gInst().showView(view);
}
