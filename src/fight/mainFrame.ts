/** The moves that a fight makes in the main frame. */
import { ViewMgr } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';

type Tab = keyof typeof funcGroup;

export const isOnTab = (tab: Tab): boolean => MainCtrl.gInst().isCurFunc(funcGroup[tab]);

export const selectTab = (tab: Tab): void => MainCtrl.gInst().selectMainFunc(funcGroup[tab]);

/** The idle view and the top bar make way for a replay. */
export function hideIdleView(): void {
  const view = ViewMgr.gInst().getViewByName('hangupUi');
  if (view) view.visible = false;
  if (isOnTab('fight')) MainCtrl.gInst().setMainUpVisible(false);
}

/** Brings back the top bar, and the idle view if it was only hidden. */
export function restoreIdleView(): void {
  MainCtrl.gInst().setMainUpVisible(true);
  if (ViewMgr.gInst().getViewByName('hangupUi')) ViewMgr.gInst().showView('hangupUi');
}

export function backToIdleView(): void {
  if (isOnTab('fight')) restoreIdleView();
}
