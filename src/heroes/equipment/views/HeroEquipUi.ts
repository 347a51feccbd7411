/*
 * Fills one hero's gear page and keeps its red marks current. `showHero` stores the hero, fills
 * the equipment, weapon and treasure slots, and ends with `updateGoods`, which resets only the
 * marks and can also run alone. The buttons act on the stored hero, so they do nothing before the
 * first `showHero`.
 */
import { ViewUiBase } from '#framework';
import { EQUIP_POS_TYPE_LIST } from '#items/PropsConst';
import type { Label } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import type { HeroPage } from '../../roster/views/HeroPage';
import { weaponOwners } from '../../weapon/tables';
import { gearAttrs, showName } from '../describe';
import { attrText } from '../pieces';
import type { GearSlot } from '../widgets/GearSlot';
import { skin } from './HeroEquipUi.skin';

/**
 * Reads the item back from the slot, so the slot must be filled first. An empty slot gets the text
 * "未穿戴" in place of attribute lines.
 */
function describe(
  { slot, nameLabel, attrLabel }: { slot: GearSlot; nameLabel: Label; attrLabel: Label },
  place = '',
): void {
  const { itemData } = slot;
  showName(nameLabel, itemData, place);
  attrLabel.text = itemData
    ? gearAttrs(itemData)
        .map((attr) => attrText(attr))
        .join('\n')
    : '未穿戴';
}

/** The gear page of the hero's main window. */
export class HeroEquipUi extends ViewUiBase.of(skin) implements HeroPage {
  private readonly ctrl = HeroCtrl.gInst();
  private hero: HeroData | undefined;

  constructor() {
    super();
    const { equipment, masters } = this.ctrl;
    const { putOnBtn, putDownBtn, dsBtn } = this.parts;
    this.tap(putOnBtn, () => {
      if (this.hero) equipment.puOnEquipByHero(this.hero.id);
    });
    this.tap(putDownBtn, () => {
      if (this.hero) equipment.puDownEquipByHero(this.hero.id);
    });
    this.tap(dsBtn, () => {
      if (this.hero) masters.showHeroSealDsUi(this.hero.id);
    });
  }

  showHero(hero: HeroData): void {
    const { Equipitem, sealItem, sealGroup, dsBtn } = this.parts;
    // Compared before `this.hero` is overwritten; afterwards the ids would match every time.
    const isSameHero = hero.id === this.hero?.id;
    this.hero = hero;
    for (const [index, { parts }] of Equipitem.entries()) {
      const before = parts.slot.itemData;
      parts.slot.showWorn(hero, index + 1);
      describe(parts, EQUIP_POS_TYPE_LIST[index + 1]);
      const now = parts.slot.itemData;
      // Only a swap on the same hero flashes: `base_id` 10 replaced by 20 does, but filling an
      // empty slot, or a new level with the same `base_id`, doesn't.
      if (isSameHero && before && now && before.base_id !== now.base_id) parts.slot.setTween();
    }
    this.showWeapon(hero);
    sealGroup.visible = dsBtn.visible = this.ctrl.treasure.isOpen;
    for (const [index, slot] of sealItem.entries()) slot.showWorn(hero, index + 1);
    // Comes last because `updateGoods` reads `itemData` from the treasure slots filled above.
    this.updateGoods();
  }

  updateGoods(): void {
    const { hero } = this;
    if (!hero) return;
    const { equipment, weapon, treasure } = this.ctrl;
    const { Equipitem, sbGroup, sealItem, btnRed } = this.parts;
    for (const [index, { parts }] of Equipitem.entries()) parts.slot.setRed(equipment.hasSlotRed(hero, index + 1));
    for (const [index, slot] of sealItem.entries()) slot.setRed(treasure.hasSlotRed(hero, index + 1));
    sbGroup.parts.slot.setRed(weapon.hasRed(hero));
    // Only an empty treasure slot counts for the button's mark; a red mark on a worn treasure
    // shows on its slot alone.
    const canFillTreasure = sealItem.some((slot, index) => !slot.itemData && treasure.hasSlotRed(hero, index + 1));
    btnRed.visible = canFillTreasure || equipment.hasRed(hero);
  }

  private showWeapon(hero: HeroData): void {
    const { sbGroup } = this.parts;
    const owner = weaponOwners.row(hero.base_id);
    sbGroup.visible = owner !== undefined;
    if (!owner) return;
    sbGroup.parts.slot.showWorn(hero);
    describe(sbGroup.parts, '专属神兵');
    // Replaces the attributes that `describe` has just written for the preview, so it must follow
    // that call.
    if (sbGroup.parts.slot.isLocked) sbGroup.parts.attrLabel.text = `武将${owner.need_star}星解锁\n点击图标查看`;
  }
}
