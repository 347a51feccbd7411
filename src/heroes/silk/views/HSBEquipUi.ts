/*
 * Fills a confirmation popup from the event `EVT126`, which brings the bags to list, the state of
 * the checkbox and the scheme's id. Confirming passes that id to `schemes` and stores the
 * checkbox; the cancel and close buttons do neither.
 */
import { gLang, ViewUiBase } from '#framework';
import { button, checkBox, defineSkin, dialog, label, list, row } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HSBEquipRdr } from './HSBEquipRdr';

const COLUMNS = 5;

const skin = defineSkin(
  'hero/silkBox/HSBEquipUiSk',
  dialog(
    { title: '提示' },
    label('question', { style: 'large' }),
    list('list', HSBEquipRdr, { columns: COLUMNS, gap: 10 }),
    checkBox('noMore', '不再提示'),
    row({ gap: 40 }, button('cancelBtn', '取 消'), button('okBtn', '确 定', { tone: 'primary' })),
  ),
);

/** Asks for confirmation before a scheme takes silk bags from other heroes. */
export class HSBEquipUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, question, list: bags, noMore } = this.parts;
    const { schemes } = HeroCtrl.gInst();
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    this.aDEvtLit(schemes, 'EVT126', (taken, isEquipTip, schemeId) => {
      question.text = gLang(10803, taken.length);
      // Fewer bags than `COLUMNS` get a narrower grid: 3 bags give 3 columns, while 8 bags give 5
      // columns and a second row of 3.
      bags.columns = Math.min(taken.length, COLUMNS);
      bags.items = taken;
      noMore.selected = isEquipTip;
      // Set inside the event handler because it needs the `schemeId` of this event.
      this.tap(okBtn, () => {
        schemes.sd12906(schemeId);
        schemes.IsEquipTip = noMore.selected;
      });
    });
  }
}
