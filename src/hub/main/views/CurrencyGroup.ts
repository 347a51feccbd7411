import { convertNumber, openPlace, Widget } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { defineSkin, image, label, picture, pressable, redDot } from '#ui';
import { barMoney } from '../MainConst';

const skin = defineSkin(
  'main/CurrencyGroupSkin',
  { width: 180, height: 72 },
  picture('main_purse', { left: 14, right: 10, centerY: 0, height: 40 }),
  image('iconImg', { left: 0, centerY: 0, size: 46 }),
  label('countLabel', { style: 'outlined', fontSize: 20, left: 42, right: 38, centerY: 0, align: 'center' }),
  pressable('addBtn', { right: -8, centerY: 0, size: 64 }, picture('ui_round_add', { center: true, size: 42 })),
  redDot('redImg', { right: -4, top: 4 }),
);

/**
 * One of the player's balances in the top bar, such as gold, with a button that leads to where the player gets more of
 * it.
 */
export class CurrencyGroup extends Widget.of(skin) {
  /** The base id of the money that is shown. */
  baseId = 0;

  constructor() {
    super();
    this.tap(this.parts.addBtn, this.getMore);
  }

  set isRed(isRed: boolean) {
    this.parts.redImg.visible = isRed;
  }

  show(baseId = this.baseId): void {
    this.baseId = baseId;
    const props = PropsCtrl.gInst();
    const { iconImg, countLabel } = this.parts;
    iconImg.source = props.getMoneyImgByMoneyBaseId(baseId);
    countLabel.text = convertNumber(props.getNumVlaueByMoneyBaseId(baseId), 1, baseId);
    // Large amounts of gold need a smaller font, since gold is never abbreviated.
    countLabel.fontSize = countLabel.text.length > 8 ? 18 : 20;
  }

  private getMore(): void {
    if (this.baseId === barMoney.coin) openPlace('taxes');
    else if (this.baseId === barMoney.gold) openPlace('recharge');
    else if (this.baseId === barMoney.heroExp) BackpackCtrl.gInst().showItemTips(this.baseId, true);
  }
}
