/*
 * Fills both lists of the dialog from LoginCtrl's events and keeps no state besides the lists'
 * items. Closing goes through ctrl.servers.
 */
import { ViewUiBase } from '#framework/view/ViewUiBase';
import { LoginCtrl } from '../LoginCtrl';
import { skin } from './ServerListUi.skin';

/** The server groups beside the servers of the selected group. */
export class ServerListUi extends ViewUiBase.of(skin) {
  protected override onCreate(): void {
    const ctrl = LoginCtrl.gInst();
    const { closeBtn, empty, groupList, serverList } = this.parts;
    this.popup({ modal: true });
    this.tap(closeBtn, () => ctrl.servers.closeServerList());

    this.aDEvtLit(ctrl, 'UPDATE_BIG_SERVER_EVT', (groups) => {
      groupList.items = groups;
    });
    this.aDEvtLit(ctrl, 'SELECT_BIG_SERVER_EVT', (selected) => {
      // Each group is copied with a fresh isSelect, so the same pass marks the new group and
      // clears the former one.
      groupList.items = groupList.items.map((group) => ({ ...group, isSelect: group.index === selected }));
    });
    this.aDEvtLit(ctrl, 'UPDATE_SMALL_SERVER_EVT', (rows) => {
      serverList.items = rows;
      empty.visible = rows.length === 0;
    });
  }
}
