/*
 * Shows one reward as a slot with a name below. The constructor fills both from the goods, so the
 * widget is complete without any further call. `startTween` is optional and only replays the
 * appearance.
 */
import { assign } from '#engine/assign';
import { GlobalCtrl, Widget } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import type { Goods } from '#items/bag/BackpackConst';
import { nameStyle } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, widget } from '#ui';

const APPEAR_EFFECT = 1000083;
const WIDTH = 136;

const skin = defineSkin(
  'backpack/BagGAwItemSkin',
  { width: WIDTH, height: 156 },
  widget('item', ItemSlot, { centerX: 0, top: 8 }),
  label('nameLabel', { left: 2, right: 2, top: 112, fontSize: 19, lineSpacing: 0, align: 'center' }),
);

/** A reward with its name below. It can appear with a flash. */
export class BagGAwItem extends Widget.of(skin) {
  constructor(goods: Goods) {
    super();
    const { item, nameLabel } = this.parts;
    const config = itemConfigs.row(goods.base_id);
    item.updateData(goods);
    item.setIsHero(goods.is_hero ?? false);
    // Heroes have a table of their own, so `is_hero` decides where the id is looked up. An id
    // without a row gives an empty name.
    nameLabel.text = (goods.is_hero ? heroBases.row(goods.base_id) : config)?.name ?? '';
    nameLabel.style = nameStyle(config?.color ?? 0);
  }

  showName(shown: boolean): void {
    this.parts.nameLabel.visible = shown;
  }

  startTween(): void {
    const { item, nameLabel } = this.parts;
    const fade = (alpha: number) => {
      item.alpha = nameLabel.alpha = alpha;
    };
    this.visible = true;
    fade(0);
    // The slot and the name stay transparent for the first 100 ms, while the flash is already
    // playing, and then appear at once.
    this.after(100, () => fade(1));
    const flash = GlobalCtrl.gInst().res.getAnimation(APPEAR_EFFECT);
    if (flash) this.addChild(assign(flash, { x: WIDTH / 2, y: 58 })).playAni();
  }
}
