import { NetMgr } from '#net/NetMgr';
import { callCtrlGroup } from './core/ctrlGroups';
import { RoleCtrl } from './role/RoleCtrl';
import { ViewMgr } from './view/ViewMgr';
import type { ViewUiBase } from './view/ViewUiBase';

/**
 * Makes every feature request its state. Runs when the player enters the game, and whenever the client may have missed
 * something.
 */
export function askForAll(): void {
  RoleCtrl.gInst().forgetWaits();
  callCtrlGroup('reqDataBeforeEnter');
}

/**
 * Requests the state of all features again, and then refills these views. Use this when the client may have missed
 * changes.
 */
export function fillAfresh(views: readonly ViewUiBase[], whenDone = () => {}): void {
  askForAll();
  NetMgr.gInst().whenAnswered(() => {
    ViewMgr.gInst().renew(views);
    whenDone();
  });
}
