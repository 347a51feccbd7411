/*
 * Shows the goods of the maze's shop, which can be viewed before the player goes there. In
 * `choose` the goods are locked and the go button is visible; in `act` they can be bought and the
 * leave button takes its place. `show` puts the lock into each ware, so a cell can draw itself and
 * judge a tap without knowing the stage.
 */
import { ViewUiBase } from '#framework';
import { pointsOf } from '#items/points';
import { GoodsCell } from '#shop/views/GoodsCell';
import { button, defineSkin, dialog, list, picture, text } from '#ui';
import { EEvtOp, type MzGoods, mazeBanner } from '../MzConst';
import { MzCtrl, type Stage } from '../MzCtrl';

/**
 * The goods as the controller gives them, plus the lock that this view derives from the stage.
 */
type Ware = MzGoods & { isLocked: boolean };

/** An item in the maze's shop. */
class MzGoodsCell extends GoodsCell<Ware> {
  protected override dataChanged({
    item_id,
    item_num,
    consume_id,
    consume_num,
    discount,
    left_num,
    isLocked,
  }: Ware): void {
    const moneyIcon = pointsOf({ base_id: consume_id }).icon;
    this.draw({
      base_id: item_id,
      num: item_num,
      moneyIcon,
      price: consume_num,
      discount,
      isSoldOut: left_num === 0,
      isLocked,
    });
  }

  protected override clickBuyBtn(ware: Ware): void {
    // Tests the lock and the stock again at the tap, so a locked or sold-out ware never reaches
    // `altBuy`.
    if (!ware.isLocked && ware.left_num > 0) MzCtrl.gInst().altBuy(ware);
  }
}

const skin = defineSkin(
  'maze/MzShopSk',
  dialog(
    { title: '行商', gap: 10 },
    picture(mazeBanner('shop'), { width: 552, height: 200 }),
    text('每样只此一件，离开后便不再相逢', { style: 'note' }),
    list('goods', MzGoodsCell, { width: 440, height: 460, columns: 2, gap: 8 }),
    button('goBtn', '前 往', { tone: 'primary' }),
    button('leaveBtn', '离开'),
  ),
);

/** The shop that the player meets in the maze. */
export class MzShop extends ViewUiBase.of(skin) {
  private readonly ctrl = MzCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, goBtn, leaveBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.closingTap(goBtn, () => this.ctrl.sd20202(EEvtOp.shop));
    this.closingTap(leaveBtn, () => this.ctrl.sd20205());
  }

  show(stage: Stage): void {
    const { goods, goBtn, leaveBtn } = this.parts;
    goBtn.visible = stage === 'choose';
    leaveBtn.visible = stage === 'act';
    this.aDEvtLit(this.ctrl, 'EVT11', (list) => {
      // Spreads each entry into a new object, so the lock isn't written into the controller's
      // list.
      goods.items = list.map((each) => ({ ...each, isLocked: stage !== 'act' }));
    });
  }
}
