/*
 * Draws one silk-bag slot and handles taps on it. `setItemData` picks the look from the entry:
 * filled if the item has a row in the item table, otherwise locked if `openLev` is set, otherwise
 * empty. It may run many times on the same widget, so it also resets what an earlier entry left
 * behind.
 */
import { discardChildren, Widget } from '#framework';
import { itemIconPath } from '#items/catalogue';
import { STYLE_COLOR_LIST4 } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import { EWayType } from '#items/tips/TipsConst';
import { writeName } from '#items/widgets/writeName';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, label, picture, redDot } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TipsCtrl } from '../../tips/TipsCtrl';
import type { SilkSlotEntry } from '../HeroSilk';

/**
 * `takeOffBtn` lies beside `itemGroup` rather than in it, because `touchChildren: false` keeps the
 * children of that group from receiving taps of their own.
 */
const skin = defineSkin(
  'hero/HeroSilkEquipItemSkin',
  { size: 92, anchorCenter: true },
  group(
    'itemGroup',
    { size: 92, solid: true, touchChildren: false },
    image('frame', { fill: true }),
    image('icon', { size: 68, centerX: 0, centerY: -4 }),
    image('sign', { center: true }),
    group('effectGroup', { center: true, size: 0 }),
    picture('ui_strip_dark', { centerX: 0, bottom: -10, width: 120, height: 28 }),
    label('nameLabel', { centerX: 0, bottom: -7 }),
    redDot('red', { right: 68, top: 0 }),
  ),
  group(
    'takeOffBtn',
    { size: 48, right: -24, top: 2, solid: true },
    picture('sys_btn_guanbi', { size: 36, center: true }),
  ),
);

/** One silk-bag slot: locked, empty or filled. */
export class HeroSilkEquipItem extends Widget.of(skin) {
  setItemData({ hero_id, pos, itemData, red, openLev }: SilkSlotEntry): void {
    const { parts } = this;
    const { silk, choice } = HeroCtrl.gInst();
    const config = itemData && itemConfigs.row(itemData.base_id);
    const isLocked = openLev !== undefined;
    parts.frame.source = config ? PropsCtrl.gInst().getHeroSilkQualityByColor(config.color) : 'wj_bg_jnkong';
    this.loadVIcon(config && itemIconPath(config), parts.icon);
    const emptySign = isLocked ? 'ui_lock' : 'item_add';
    // A bag takes precedence over the lock: the sign is cleared as soon as there is a `config`,
    // even if `openLev` is set.
    parts.sign.source = config ? '' : emptySign;
    parts.red.visible = red;
    parts.takeOffBtn.visible = config !== undefined;
    // The effect loops, so the old one has to go before a new one starts. Without this, refilling
    // the slot would stack effects, and an emptied slot would go on playing the effect of its
    // former bag.
    discardChildren(parts.effectGroup);
    if (config?.treasure_effect) playEffect(parts.effectGroup, config.treasure_effect, { loop: true });
    if (config) writeName(parts.nameLabel, config.base_id, STYLE_COLOR_LIST4);
    else {
      parts.nameLabel.text = isLocked ? `${openLev}级解锁` : '未装备';
      parts.nameLabel.style = 'newfontStyle17';
    }

    // Both handlers use values of this entry, such as `hero_id` and `pos`, so they are set anew on
    // each call.
    this.tap(parts.takeOffBtn, () => silk.takeOff({ hero_id, pos }));
    this.tap(parts.itemGroup, () => {
      // `hero_equip` makes `SilkTips` show its replace button. A tap on an empty slot opens the
      // choice of bags for `pos`, and a locked slot without a bag ignores the tap.
      if (itemData) TipsCtrl.gInst().showSilkTips({ ...itemData, wayType: EWayType.hero_equip });
      else if (!isLocked) choice.openHeroChoiceSilkUi(pos);
    });
  }
}
