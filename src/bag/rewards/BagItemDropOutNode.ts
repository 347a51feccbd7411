/*
 * Builds the short line that floats up when the player receives an item: icon, coloured name,
 * count and, for one kind of notice, the VIP bonus.
 */
import { type FloatItemTip, RoleCtrl, Widget } from '#framework';
import { Notice } from '#items/bag/BackpackConst';
import { itemIconPath } from '#items/catalogue';
import { nameStyle, STYLE_COLOR_LIST3 } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { getTqCfg, VipPrivilege } from '#recharge/vip/tables';
import { defineSkin, image, label, strip } from '#ui';

const skin = defineSkin(
  'backpack/bagItemDropOutSkin',
  strip({ padding: [0, 64] }, image('imgIcon', { size: 44 }), label('lblInfo')),
);

/**
 * Gives an empty string if there is no role, no table row or no bonus. At VIP 4 a value of 2000
 * becomes "(VIP4加成20%)".
 */
function vipBonusText(): string {
  const level = RoleCtrl.gInst().getRoleInfo()?.vip_lev ?? 0;
  // The levy bonus of the player's VIP level, in hundredths of a percent.
  const bonus = getTqCfg(level, VipPrivilege.levyBonus)?.value ?? 0;
  return bonus > 0 ? `(VIP${level}加成${bonus / 100}%)` : '';
}

/** The floating line that names an item the player has just received. */
export class BagItemDropOutNode extends Widget.of(skin) {
  constructor({ base_id, count, type }: FloatItemTip) {
    super();
    const config = itemConfigs.row(base_id);
    // An id that the item table lacks leaves the line blank.
    if (!config) return;
    const { lblInfo, imgIcon } = this.parts;
    // A count of 0 or less shows the name alone.
    lblInfo.text = `${config.name}${count > 0 ? `x${count}` : ''}${type === Notice.vipFloat ? vipBonusText() : ''}`;
    lblInfo.style = nameStyle(config.color, STYLE_COLOR_LIST3);
    this.loadVIcon(itemIconPath(config), imgIcon);
  }
}
