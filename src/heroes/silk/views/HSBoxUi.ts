/*
 * Connects the scheme box to the controllers. The buttons only call `schemes` or `schemeEditor`,
 * and what the view shows comes back through four events from `schemes`: the schemes, the worn
 * bags, a refresh, and the count with the state of the save button. The view keeps no data besides
 * what its parts hold.
 */
import { ViewUiBase } from '#framework';
import {
  button,
  defineSkin,
  dialog,
  emptyNote,
  group,
  heading,
  label,
  panel,
  roundButton,
  row,
  scrollList,
  spacer,
} from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HSBoxItem } from './HSBoxItem';
import { HSBoxRdr } from './HSBoxRdr';

const skin = defineSkin(
  'hero/silkBox/HSBoxUiSk',
  dialog(
    { title: '锦囊方案', width: 690, height: 1040, gap: 8 },
    heading('', '当前穿戴'),
    row(
      { width: '100%', gap: 8 },
      panel(
        { tone: 'well', width: '100%', padding: 10 },
        scrollList('own', HSBoxItem, { direction: 'horizontal', width: '100%', height: 84, gap: 6 }),
      ),
      button('saveBtn', '存为方案', { size: 'small', visible: false }),
    ),
    group(
      { width: '100%', height: '100%' },
      scrollList('list', HSBoxRdr, { fill: true, gap: 8 }),
      emptyNote('empty', '还没有方案，保存后可一键换装'),
    ),
    row(
      { width: '100%', gap: 4 },
      label('countLabel', { style: 'strong' }),
      roundButton('buyBtn', 'add'),
      spacer(),
      button('newBtn', '新建方案', { tone: 'primary' }),
    ),
  ),
);

/** The scheme box: what the current hero wears, and below it the player's schemes. */
export class HSBoxUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, own, list, empty, countLabel, saveBtn, buyBtn, newBtn } = this.parts;
    const { schemes, schemeEditor } = HeroCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    this.tap(saveBtn, () => schemes.saveWorn());
    this.tap(buyBtn, () => schemes.clickAdd());
    // Called without a scheme, unlike the edit button in `HSBoxRdr`, which passes its own.
    this.tap(newBtn, () => schemeEditor.opNewSche());
    this.aDEvtLit(schemes, 'EVT120', (all) => {
      list.items = all;
      empty.visible = all.length === 0;
    });
    this.aDEvtLit(schemes, 'EVT121', (slots) => {
      // A slot without `itemData` stays in the row with `base_id` 0, for which `HSBoxItem` passes
      // no item to its slot widget. `isMy` selects the lower cell, 84 instead of 112, which fits
      // the height of this list, and keeps the unsuited mark hidden.
      own.items = slots.map(({ hero_id, itemData }) => ({ hero_id, base_id: itemData?.base_id ?? 0, isMy: true }));
    });
    // This event brings no schemes, so the list keeps the items from the last `EVT120` and is only
    // told to refresh.
    this.aDEvtLit(schemes, 'EVT124', () => list.collection.refresh());
    this.aDEvtLit(schemes, 'EVT125', ({ curNum, maxNum, isShowBtn }) => {
      countLabel.text = `方案数量：${curNum}/${maxNum}`;
      saveBtn.visible = isShowBtn;
    });
  }
}
