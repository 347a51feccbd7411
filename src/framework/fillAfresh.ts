import { NetMgr } from '#net/NetMgr';
import { callCtrlGroup } from './core/ctrlGroups';
import { RoleCtrl } from './role/RoleCtrl';
import { ViewMgr } from './view/ViewMgr';
import type { ViewUiBase } from './view/ViewUiBase';

/** Every feature asks for its state: on entering the game, and whenever there may be more than the client has heard of. */
export function askForAll(): void {
  RoleCtrl.gInst().forgetWaits();
  callCtrlGroup('reqDataBeforeEnter');
}

/** The server holds more than the client has heard of: every mirror is filled anew, and then these views. */
export function fillAfresh(views: readonly ViewUiBase[], whenDone = () => {}): void {
  askForAll();
  NetMgr.gInst().whenAnswered(() => {
    ViewMgr.gInst().renew(views);
    whenDone();
  });
}
