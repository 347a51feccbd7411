/*
 * Shows one `HeroTipsData` record in the popup, either a real hero with its gear or a preview with
 * at most its own weapon. `GnrlCtrl` stores the record, opens the view and then sends the record
 * through `STIPS_EVT`, which leads to `updateData`. That method fills the fixed parts and rebuilds
 * `pages`, from which `showPage` draws whichever tab is selected. Whether `hero_data` is set
 * decides between the two forms.
 */
import { assign } from '#engine/assign';
import { discardChildren, ViewUiBase } from '#framework';
import { numbers } from '#framework/util/numbers';
import { HeroConst } from '#heroes/roster/HeroConst';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData, WornItem } from '#heroes/roster/HeroData';
import { getHName } from '#heroes/roster/rosterRules';
import { heroBases } from '#heroes/roster/tables';
import { weaponOwners } from '#heroes/weapon/tables';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { YsItemSlot } from '#items/widgets/YsItemSlot';
import { GnrlCtrl } from '../../GnrlCtrl';
import type { HeroTipsData } from '../tipsRecord';
import { SLOT_SCALE, skin } from './HeroTips.skin';

/**
 * An undefined entry in `places` is an empty place, which still gets a slot. `pagesOf` drops a
 * page whose places are all empty.
 */
interface Page {
  caption: string;
  Slot: typeof ItemSlot;
  columns: number;
  places: (WornItem | undefined)[];
}

/**
 * Puts each item at the index of its `pos`, which counts from 1. With a count of 4 and one item at
 * `pos` 3, the result is [undefined, undefined, item, undefined]. An entry whose `base_id` is 0
 * counts as empty, and if two items share a place, the first one wins.
 */
const placesOf = (worn: readonly WornItem[], count: number) =>
  numbers(1, count).map((place) => worn.find(({ pos, base_id }) => pos === place && base_id));

/** A page for each sort of accessory that the hero wears. */
const pagesOf = (hero: HeroData): Page[] =>
  [
    { caption: '锦囊', Slot: ItemSlot, columns: 5, places: hero.jinnang_list.filter(({ base_id }) => base_id) },
    { caption: '玉石', Slot: YsItemSlot, columns: 4, places: placesOf(hero.ysList, 8) },
    { caption: '战马', Slot: ItemSlot, columns: 2, places: placesOf(hero.horse_list, 2) },
    { caption: '战法', Slot: ItemSlot, columns: 3, places: placesOf(hero.tac_list, HeroConst.TACMAX_SGC) },
  ].filter(({ places }) => places.some(Boolean));

/** The details of a hero, or a preview by `base_id`. The player can't change anything here. */
export class HeroTips extends ViewUiBase.of(skin) {
  /**
   * In the order of the tabs, since `showPage` uses the index of a tab as the index here.
   */
  private pages: Page[] = [];

  constructor() {
    super();
    this.popup({ close: this.parts.cp0 });
    this.parts.tabs.on('change', this.showPage, this);
    // Must be registered before `exeHeroTips` sends the record, or the popup would stay unfilled.
    this.aDEvtLit(GnrlCtrl.gInst(), 'STIPS_EVT', this.updateData);
  }

  private updateData(record: HeroTipsData): void {
    const { titleLabel, heroItem, powerLabel, attrTxt, traits, gthBtn, wornGroup, tabs } = this.parts;
    const hero = record.hero_data;
    titleLabel.text = getHName(record.wakeLev, heroBases.row(record.base_id)?.name ?? '');
    heroItem.updateData(hero ?? record);
    powerLabel.text = String(record.power);
    // An attribute that the record lacks is shown as 0.
    for (const [index, { parts }] of attrTxt.entries()) parts.value.text = String(record.attrList[index]?.value ?? 0);
    traits.show(record);
    gthBtn.visible = hero !== undefined;
    if (hero) {
      this.tap(gthBtn, () => HeroCtrl.gInst().openHeroAttrbuteShowUi(hero));
      this.showGear(hero);
    } else this.showOwnWeapon(record.base_id);

    // Replace the pages before touching the tabs, because their change handler reads `pages`. The
    // direct call to `showPage` at the end draws the first page even if index 0 was selected
    // already, and clears the old slots if there are no pages.
    this.pages = hero ? pagesOf(hero) : [];
    wornGroup.visible = this.pages.length > 0;
    tabs.labels = this.pages.map(({ caption }) => caption);
    tabs.selectedIndex = 0;
    this.showPage(0);
  }

  private showGear(hero: HeroData): void {
    const { Equipitem, sealItem, sealGroup, shenBingItem, sbGroup, sbLabel } = this.parts;
    // Places count from 1, so the slot at index 0 shows place 1.
    for (const [index, slot] of Equipitem.entries()) slot.showWorn(hero, index + 1);
    for (const [index, slot] of sealItem.entries()) slot.showWorn(hero, index + 1);
    sealGroup.visible = hero.seal_list.length > 0;
    sbGroup.visible = hero.weapon_list.length > 0;
    // The label names the weapon in a preview. Here the slot shows the weapon that the hero really
    // wears.
    sbLabel.visible = false;
    shenBingItem.showWorn(hero);
  }

  /** Shows the divine weapon that belongs to a hero, if there is one. A preview shows no other equipment. */
  private showOwnWeapon(baseId: number): void {
    const { gearGroup, equipGroup, sealGroup, shenBingItem, sbLabel } = this.parts;
    // A hero without a row in `weaponOwners` is looked up as item 0. If no item is found, the
    // whole row of gear is hidden.
    const weapon = itemConfigs.row(weaponOwners.row(baseId)?.weapon_id ?? 0);
    equipGroup.visible = sealGroup.visible = false;
    gearGroup.visible = weapon !== undefined;
    if (!weapon) return;
    sbLabel.text = `专属神兵：${weapon.name}`;
    shenBingItem.updateData({ base_id: weapon.base_id });
  }

  private showPage(index: number): void {
    const { page } = this.parts;
    const shown = this.pages[index];
    // Clear first, so that an index without a page leaves nothing behind from the hero shown
    // before.
    discardChildren(page);
    if (!shown) return;
    page.columns = shown.columns;
    for (const item of shown.places) {
      const slot = page.addChild(
        assign(new shown.Slot(), { name: 'slot', layoutScale: SLOT_SCALE, scale: SLOT_SCALE }),
      );
      slot.updateData(item);
      // Set after `updateData`, so that the slot of an empty place is shown too, whatever
      // `updateData` did to its visibility.
      slot.visible = true;
    }
  }
}
