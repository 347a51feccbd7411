/*
 * Shows the dialog that combines raw jade into jade. The player picks an amount up to what the bag
 * allows, and each change rewrites the material needed, the jade gained and the price. The request
 * goes through `YsEctCtrl`, which also closes the dialog once the server accepts.
 */
import { jadeRecipes } from '#bag/compose/tables';
import { ComNumberBarUi, gLang, ViewUiBase } from '#framework';
import { BASE_ID_ICON } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, column, defineSkin, dialog, label, picture, row, widget } from '#ui';
import { RAW_JADE } from '../tables';
import { YsEctCtrl } from '../YsEctCtrl';

const skin = defineSkin(
  'yscollect/YsCbUiSk',
  dialog(
    { title: '合成玉石' },
    label('noteLab'),
    row(
      { gap: 40 },
      column({ gap: 6 }, widget('material', ItemSlot), label('needLab', { style: 'strong' })),
      picture('ui_arrow'),
      column({ gap: 6 }, widget('result', ItemSlot), label('countLab', { style: 'strong' })),
    ),
    label('amountLab', { style: 'note' }),
    widget('amount', ComNumberBarUi),
    widget('price', ItemCost, { mode: 'need' }),
    button('okBtn', '合成', { tone: 'primary' }),
  ),
);

/** Combines raw jade. */
export class YsCbUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { parts } = this;
    const recipe = jadeRecipes.row(RAW_JADE);
    this.popup({ tween: parts.window, close: parts.closeBtn });
    // Without a recipe the dialog stays empty, but it can still be closed, because `popup` has
    // already run.
    if (!recipe) return;
    const owned = PropsCtrl.gInst().findGoodsNum(RAW_JADE);
    const most = Math.floor(owned / recipe.num);
    parts.noteLab.text = gLang(10200);
    parts.amountLab.text = gLang(10201);
    parts.material.showKind(RAW_JADE);
    parts.result.showKind(recipe.comb_id);
    // The minimum drops to 0 when there isn't enough for even one.
    parts.amount.setMinNum(Math.min(1, most));
    parts.amount.setMaxNum(most);
    parts.amount.setBackFun((count) => {
      // Shows the need for at least one jade: with 2 owned and 3 needed, it reads 2/3 rather than
      // 2/0.
      parts.needLab.text = `${owned}/${recipe.num * Math.max(1, count)}`;
      parts.countLab.text = String(count);
      parts.price.show({ base_id: BASE_ID_ICON, num: recipe.price * count });
    });
    parts.amount.setCurNum(most);
    // An amount of 0 sends nothing, because `sd17057` ignores it.
    this.tap(parts.okBtn, () => YsEctCtrl.gInst().sd17057(RAW_JADE, parts.amount.getCurNumber()));
  }
}
