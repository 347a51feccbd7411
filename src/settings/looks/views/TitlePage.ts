/*
 * Lists the titles that the player owns, or a note and another button if there are none. Each list
 * reply filters the titles, switches between these two states, and then fills the picker before it
 * follows the worn title.
 */
import { Widget } from '#framework';
import { AcvCtrl } from '#tasks/AcvCtrl';
import { button, defineSkin, emptyNote, scrollList } from '#ui';
import { SettingCtrl } from '../../SettingCtrl';
import { LookTab } from '../lookRules';
import { ChangeTitleItem } from './lookItems';
import { Picker } from './Picker';
import { page, wearButton, well, wholeList } from './pagePieces';

const skin = defineSkin(
  'setting/TitlePageSkin',
  page,
  well(scrollList('titles', ChangeTitleItem, wholeList), emptyNote('emptyGroup', '尚无称号，主公还需建功立业')),
  wearButton('changeTitleBtn', '佩 戴'),
  button('getTitleBtn', '获取称号', { tone: 'primary', visible: false }),
);

/** The page with the player's titles. Without any title, its button leads to the place where the first can be won. */
export class TitlePage extends Widget.of(skin) {
  constructor() {
    super();
    const { titles, emptyGroup, changeTitleBtn, getTitleBtn } = this.parts;
    const ctrl = SettingCtrl.gInst();
    const { model } = ctrl;
    const picker = new Picker(titles);
    this.aDEvtLit(ctrl, 'SCMD_12211', () => {
      // The model's list also has titles that the player does not own. Only those with data of
      // their own are kept.
      const owned = model.getTitleList().filter(({ id }) => model.getTitleDataById(id));
      const worn = model.scmd12211Data?.arr.find(({ state }) => state === 1)?.id;
      emptyGroup.visible = getTitleBtn.visible = owned.length === 0;
      changeTitleBtn.visible = owned.length > 0;
      picker.fill(owned, worn);
      // With no title worn, `worn` is undefined, matches nothing and leaves the selection as it
      // is.
      picker.follow(worn);
    });
    this.tap(changeTitleBtn, () =>
      picker.withSelected('请选择称号后点击', ({ id }) => ctrl.wearLook(LookTab.title, id)),
    );
    // Leads to where the first title of the whole list is won. This has to use the unfiltered
    // list, since the button shows only when `owned` is empty.
    this.tap(getTitleBtn, () => AcvCtrl.gInst().jumpToFunc(model.getTitleList()[0]?.type ?? 0));
  }
}
