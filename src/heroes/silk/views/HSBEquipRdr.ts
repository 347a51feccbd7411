/*
 * Draws a silk bag above the head of the hero named by the entry's `hero_id`. The mark over the
 * bag comes from `isUnsuited`, which compares the bag with the current hero, not with the one
 * drawn below it.
 */
import { VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { ComHeroHeadSlot } from '../../widgets/ComHeroHeadSlot';
import type { SilkSchemeEntry } from '../schemeRules';
import { isUnsuited, unsuitedMark } from './unsuited';

const skin = defineSkin(
  'hero/silkBox/HSBEIRdrSk',
  { width: 100, height: 164 },
  widget('item', ItemSlot),
  widget('head', ComHeroHeadSlot, { scale: 0.7, centerX: 0, bottom: 0 }),
  unsuitedMark(),
);

/** A silk bag, above the hero who would lose it. */
export class HSBEquipRdr extends VRdBase.of(skin)<SilkSchemeEntry> {
  protected override dataChanged(entry: SilkSchemeEntry): void {
    this.parts.item.showKind(entry.base_id);
    this.parts.head.updateData(HeroCtrl.gInst().getHeroDataByHeroId(entry.hero_id));
    // Set in both directions, so the mark also goes away when the cell gets an entry that suits
    // the current hero.
    this.parts.unsuited.visible = isUnsuited(entry);
  }
}
