/*
 * Shows the top-ups in a grid and starts the payment for the one tapped. Showing the page asks the
 * controller to update the bonuses. The RECHARGE_EVT1 handler joins them with the product table
 * and fills the list, which is empty until that event arrives.
 */
import { ViewUiBase, VRdBase } from '#framework';
import { getAssetsImgByLabel } from '#framework/global/currencyIcons';
import { type ChargeProduct, chargeProducts } from '#framework/global/tables';
import { button, defineSkin, group, image, label, picture, row, scrollList, tag } from '#ui';
import { RechargeCtrl } from '../../RechargeCtrl';

/**
 * Ids in the product table, in display order. They also pick the heap picture, so id 3 needs
 * cz_heap3.
 */
const TOP_UPS = [1, 2, 3, 4, 5, 6, 7];

const cellSkin = defineSkin(
  'recharge/RechargeMoneyItemSkin',
  { layout: 'column', width: 218, padding: [12, 12, 18], gap: 2, align: 'center' },
  picture('ui_card_lit', { fill: true }),
  image('heapImg', '', { width: 190, height: 132 }),
  row(
    { gap: 4 },
    picture(getAssetsImgByLabel('gold'), { size: 32 }),
    label('goldLab', { style: 'strong', fontSize: 28 }),
  ),
  label('giveValue', { style: 'good', fontSize: 20 }),
  button('buyBtn', '', { tone: 'primary', size: 'small', width: 168, isFinal: true }),
  group('dbtitle', { left: 2, top: 8 }, tag('', '首充双倍')),
);

/** A top-up to buy. `bonus` is undefined while the first purchase would still be doubled. */
class TopUpCell extends VRdBase.of(cellSkin)<ChargeProduct & { bonus: number | undefined }> {
  /**
   * With 60 gold and no bonus, the label promises another 60 and the ribbon shows. A bonus of 6
   * gives 6 and no ribbon; a bonus of 0 also counts as known, so it shows 0.
   */
  protected override dataChanged({ id, gold, price, bonus }: ChargeProduct & { bonus: number | undefined }): void {
    const { heapImg, goldLab, giveValue, dbtitle, buyBtn } = this.parts;
    heapImg.source = `cz_heap${id}`;
    goldLab.text = String(gold);
    giveValue.text = `另赠${bonus ?? gold}元宝`;
    dbtitle.visible = bonus === undefined;
    buyBtn.label = `${price}元`;
    this.tap(buyBtn, () => RechargeCtrl.gInst().rechargeMoney(id));
  }
}

const skin = defineSkin(
  'recharge/RechargeMoneyUiSkin',
  { layout: 'column', gap: 8 },
  picture('cz_banner_topUp'),
  scrollList('viewGroup', TopUpCell, { width: '100%', height: '100%', columns: 3, gap: 8 }),
);

export class RechargeMoneyUi extends ViewUiBase.of(skin) {
  private readonly ctrl = RechargeCtrl.gInst();

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'RECHARGE_EVT1', (bonuses) => {
      const products = TOP_UPS.flatMap((id) => chargeProducts.row(id) ?? []);
      // A product missing from the map gets undefined, which the cell reads as still doubled.
      this.parts.viewGroup.items = products.map((product) => ({ ...product, bonus: bonuses.get(product.id) }));
    });
  }

  override onShow(): void {
    this.ctrl.updateRechargeGift();
  }
}
