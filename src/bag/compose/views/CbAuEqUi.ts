/*
 * Asks for confirmation before equipment is composed in bulk. The text and the list are filled
 * when `SCAUYL_EVT` arrives with the price, the `type` and the resulting goods. The confirm button
 * then sends that same `type` back through the controller and closes the dialog.
 */
import { ViewUiBase } from '#framework';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { button, defineSkin, dialog, label, panel, row, scrollList } from '#ui';
import { CombCtrl } from '../CombCtrl';
import { coinText } from '../recipes';

const skin = defineSkin(
  'comb/CbAuEqUiSk',
  dialog(
    { title: '一键合成', width: 680 },
    label('descLabel'),
    panel(
      { tone: 'well', width: '100%' },
      scrollList('goods', GoodsRndr, { width: '100%', maxHeight: 288, columns: 5, justify: 'center' }),
    ),
    row({ gap: 40 }, button('quxiaoBtn', '取消'), button('hechengBtn', '合成', { tone: 'primary' })),
  ),
);

/** Asks the player whether to make as many pieces as the materials allow, and shows what that costs and gives. */
export class CbAuEqUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, quxiaoBtn, hechengBtn, descLabel, goods } = this.parts;
    const ctrl = CombCtrl.gInst();
    this.popup({ tween: window, close: [closeBtn, quxiaoBtn], modal: true });
    this.aDEvtLit(ctrl, 'SCAUYL_EVT', ({ coin, type, goodsList }) => {
      descLabel.text = `消耗铜钱${coinText(coin)}以及材料合成以下装备`;
      goods.items = goodsList.map((product) => ({ ...product, showName: true }));
      // Bound inside the handler because `type` is known only from the event; the goods shown are
      // not sent, just the `type`.
      this.tap(hechengBtn, () => {
        ctrl.sd17053(type);
        this.onHide();
      });
    });
  }
}
