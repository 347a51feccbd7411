import { callCtrlGroup } from './core/ctrlGroups';
import { RoleCtrl } from './role/RoleCtrl';

/** Every feature asks for its state: on entering the game, and whenever there may be more than the client has heard of. */
export function askForAll(): void {
  RoleCtrl.gInst().forgetWaits();
  callCtrlGroup('reqDataBeforeEnter');
}
