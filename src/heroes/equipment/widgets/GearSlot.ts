import { assign } from '#engine/assign';
import { discardChildren } from '#framework';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { playEffect } from '#render/playEffect';
import { Component, defineSkin, group, image, tag } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { VeinEffect } from '../../vein/DgnConst';
import { HeroEffect } from '../../widgets/HeroEffect';

const overlaySkin = defineSkin(
  'hero/GearSlotOverlay',
  { size: 100, touchable: false },
  image('equipTypeIcon', { center: true, alpha: 0.55 }),
  image('addImg', 'item_add', { right: 4, bottom: 4, size: 32, visible: false }),
  group('ggImg', { left: -4, top: 0, visible: false }, tag('', '共享', { tone: 'blue' })),
  group('dgnGp', { x: 50, y: 50, visible: false }),
  group('effectGroup', { x: 50, y: 50 }),
);

/** The text style of a level. It shows whether the dragon vein lends the level. */
export const levelStyle = (isLent: boolean) => (isLent ? 'newfontStyle91' : 'newfontStyle4');

/**
 * An item slot on a hero. While empty it stays visible, with the outline of what belongs there. With the way type
 * `hero_equip`, a tap on the empty slot opens the change view.
 */
export class GearSlot extends ItemSlot {
  /** What a tap on the item does instead of opening its tips. */
  onTap: ((item: SlotItem) => unknown) | undefined;
  /** The item shown. */
  itemData: SlotItem | undefined;
  /** The hero's gear slot that this widget shows, one of `equipTypeList`. 0 if the piece isn't on a hero. */
  protected equip_type = 0;
  private readonly overlay = this.parts.itemGroup.addChild(new Component(overlaySkin)).parts;

  override updateData(item: SlotItem | null | undefined): void {
    super.updateData(item);
    this.visible = true;
    this.itemData = item ?? undefined;
    this.overlay.equipTypeIcon.visible = !item;
    this.overlay.addImg.visible = !item && this.wayType === EWayType.hero_equip;
  }

  setEquipType(slot: number): void {
    this.equip_type = slot;
    this.overlay.equipTypeIcon.source = `hero_equip_icon${slot}`;
  }

  /** Shows the strengthen level, such as "+7". */
  setLev(lev: number, isLent = false): void {
    assign(this.marks.levLabel, { text: lev ? `+${lev}` : '', style: levelStyle(isLent), top: 72 });
  }

  /** Shows or hides the mark on equipment that the dragon vein lends. */
  setGgImg(isShown: boolean): void {
    this.overlay.ggImg.visible = isShown;
  }

  /** Shows or hides the dragon vein's glow around the frame. */
  showDgnEff(isShown: boolean): void {
    const { dgnGp } = this.overlay;
    if (isShown === dgnGp.visible) return;
    dgnGp.visible = isShown;
    if (isShown) playEffect(dgnGp, VeinEffect.lent, { loop: true });
    else discardChildren(dgnGp);
  }

  /** Makes the slot swell and flash. */
  override setTween(): void {
    super.setTween();
    playEffect(this.overlay.effectGroup, HeroEffect.materialIn);
  }

  override itemClick(): void {
    const { itemData, onTap } = this;
    if (itemData && onTap) onTap(itemData);
    else if (itemData) this.showTips(itemData);
    else if (this.wayType === EWayType.hero_equip) HeroCtrl.gInst().equipment.opHCiceEUi(this.equip_type);
  }

  /** Hook: opens the item's tips. */
  protected showTips(_item: SlotItem): void {
    super.itemClick();
  }
}
