import { Tween } from '#engine';
import { convertNumber, RoleCtrl, Widget } from '#framework';
import { defineSkin, image, label, picture, roundButton } from '#ui';
import { GetWayCtrl } from '../getWay/GetWayCtrl';
import { moneyKind } from '../money';
import { type Points, pointsOf } from '../points';

const PULSE_MS = 200;
/** Balances below this are written in full, so that players can compare them with prices. */
const SHORTENED_FROM = 10_000_000;

const skin = defineSkin(
  'shop/MoneyBarSkin',
  { width: 236, height: 64 },
  picture('ui_panel_shade', { left: 12, right: 24, centerY: 0, height: 44 }),
  image('roleAssetImg', { size: 52, left: 0, centerY: 0 }),
  label('roleAssetLab', { style: 'outlined', centerX: -4, centerY: 0, anchorCenter: true }),
  roundButton('roleAssetAddGroup', 'add', { right: 0, centerY: 0 }),
);

/**
 * Shows the player's balance of one kind of money, with a button that says where to get more. The number pulses when it
 * changes.
 */
export class MoneyBar extends Widget.of(skin) {
  private money = 0;

  constructor() {
    super();
    const { roleAssetLab, roleAssetAddGroup } = this.parts;
    this.tap(roleAssetAddGroup, () => GetWayCtrl.gInst().showGetWayUi(this.money));
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', (field) => {
      if (field !== moneyKind(this.money)?.field) return;
      this.show(this.money);
      Tween.remove(roleAssetLab);
      Tween.of(roleAssetLab).to({ scaleX: 1.5, scaleY: 1.5 }, PULSE_MS).to({ scaleX: 1, scaleY: 1 }, PULSE_MS);
    });
  }

  /** `money` is the base id of a money kind or an item, or a shop's own points. */
  show(money: number | Points): void {
    this.money = typeof money === 'number' ? money : 0;
    const { icon, owned } = pointsOf(typeof money === 'number' ? { base_id: money } : money);
    this.parts.roleAssetImg.source = icon;
    this.parts.roleAssetAddGroup.visible = this.money > 0;
    this.parts.roleAssetLab.text = owned < SHORTENED_FROM ? String(owned) : convertNumber(owned, 1);
  }
}
