/*
 * Shows the portraits in a grid, with a button to wear the selected one. The list reply fills the
 * picker, and the reply to a change moves the worn mark without a new list.
 */
import { Widget } from '#framework';
import { defineSkin, scrollList } from '#ui';
import { SettingCtrl } from '../../SettingCtrl';
import { LookTab, sortLikenesses } from '../lookRules';
import { ChangeHeadItem } from './lookItems';
import { Picker } from './Picker';
import { page, wearButton, well, wholeList } from './pagePieces';

const skin = defineSkin(
  'setting/HeadPageSkin',
  page,
  well(scrollList('heads', ChangeHeadItem, { ...wholeList, columns: 4 })),
  wearButton('changeHeadBtn'),
);

export class HeadPage extends Widget.of(skin) {
  constructor() {
    super();
    const ctrl = SettingCtrl.gInst();
    // No callback is given, because this page has no details to redraw on a selection.
    const picker = new Picker(this.parts.heads);
    this.aDEvtLit(ctrl, 'SCMD_12231', () => {
      const list = ctrl.model.scmd12231Data;
      // Nothing is selected here, so the button shows its tip until a portrait has been tapped.
      picker.fill(sortLikenesses(list?.arr ?? []), list?.cur_id);
    });
    this.aDEvtLit(ctrl, 'SCMD_12232', (id) => picker.wear(id));
    this.tap(this.parts.changeHeadBtn, () =>
      picker.withSelected('请选择要更换的头像', ({ id }) => ctrl.wearLook(LookTab.head, id)),
    );
  }
}
