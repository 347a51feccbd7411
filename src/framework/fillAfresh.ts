import { NetMgr } from '#net/NetMgr';
import { askForAll } from './firstRequests';
import { ViewMgr } from './view/ViewMgr';
import type { ViewUiBase } from './view/ViewUiBase';

/** The server holds more than the client has heard of: every mirror is filled anew, and then these views. */
export function fillAfresh(views: readonly ViewUiBase[], whenDone = () => {}): void {
  askForAll();
  NetMgr.gInst().whenAnswered(() => {
    ViewMgr.gInst().renew(views);
    whenDone();
  });
}
