/*
 * Lets the player tick silk bags from a list of candidates. The controller owns the choice: a tap
 * is passed on to it, and the ticks are redrawn from its state when `E6` arrives. The dialog
 * itself keeps just the candidates, so that a tapped index can be turned back into a bag.
 */
import { ViewUiBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { button, defineSkin, dialog, emptyNote, label, panel, scrollList } from '#ui';
import { COLUMN_MAX_COUNT } from '../CombConst';
import { CombCtrl } from '../CombCtrl';
import { CbSilkISlot } from './CbSilkISlot';

const skin = defineSkin(
  'comb/CbSilkCUiSk',
  dialog(
    { title: '锦囊选择' },
    panel(
      { tone: 'well', width: '100%' },
      scrollList('bags', CbSilkISlot, {
        width: '100%',
        height: 480,
        columns: COLUMN_MAX_COUNT,
        gap: 4,
        lineGap: 8,
        justify: 'center',
      }),
      emptyNote('empty', '背包中没有可作材料的红色锦囊'),
    ),
    label('numLabel'),
    button('btn', '确定', { tone: 'primary' }),
  ),
);

/**
 * The dialog in which the player chooses silk bags as materials. If it is closed without "确定", the previous choice
 * stays.
 */
export class CbSilkCUi extends ViewUiBase.of(skin) {
  private candidates: BagItem[] = [];

  constructor() {
    super();
    const { window, closeBtn, btn, bags, empty, numLabel } = this.parts;
    const ctrl = CombCtrl.gInst();
    this.popup({ tween: window, close: closeBtn, isForm: true });
    this.tap(btn, () => {
      ctrl.saveSelectSilk();
      this.onHide();
    });
    bags.on(
      'itemTap',
      (_, index) => {
        if (this.candidates[index]) ctrl.clickSilkItem(this.candidates[index]);
      },
      this,
    );
    // Stores the candidates without drawing them. The rows are built in the `E6` handler, so `E13`
    // has to come first; otherwise `E6` would draw the former list.
    this.aDEvtLit(ctrl, 'E13', (candidates) => {
      this.candidates = candidates;
      empty.visible = candidates.length === 0;
    });
    // Rebuilds every row, since a tick is part of the row's data and a changed choice needs new
    // rows.
    this.aDEvtLit(ctrl, 'E6', (count, most) => {
      numLabel.text = `（已选择：${count}/${most}）`;
      bags.items = this.candidates.map(({ id, base_id }) => ({ base_id, isTicked: ctrl.isHasChoice(id) }));
    });
  }
}
