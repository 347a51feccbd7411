import { type DisplayObject, type Point, stage, type Touch } from '#engine';
import { setComponentGray, Widget } from '#framework';
import type { RowClass } from '#ui';
import { isSameHero } from '../choice';
import { type EmbattleItem, type FormationHero, itemOf, powerOf } from '../records';
import type { EmbattleModelItem } from './EmbattleModelItem';
import { skin } from './FormationEditor.skin';

const pointOf = ({ stageX, stageY }: Touch): Point => ({ x: stageX, y: stageY });

/**
 * The part that the single-team and the multi-team screen share: the positions, the list of hero cards, and dragging
 * heroes to other positions.
 */
export class FormationEditor extends Widget.of(skin) {
  readonly realmTabs = this.parts.realmTabs;
  /** Called when a hero has been dragged onto the removal area. */
  onDragOff: ((hero: FormationHero) => unknown) | undefined;
  private readonly field = this.parts.field;
  private dragged: EmbattleModelItem | undefined;

  constructor() {
    super();
    for (const slot of this.field.slots) this.addObjEvtLit(slot, 'touchBegin', (touch) => this.pickUp(slot, touch));
    stage.on('touchMove', this.carry, this);
    stage.on('touchEnd', this.drop, this);
    stage.on('releaseOutside', this.drop, this);
    stage.on('touchCancel', this.letGo, this);
    this.recount();
  }

  /** The occupied positions, in order. */
  get items(): EmbattleItem[] {
    return this.field.items;
  }

  /** The heroes in the list of cards. */
  get offered(): readonly FormationHero[] {
    return this.parts.itemGroup.items;
  }

  /** Puts the heroes on their positions. */
  show(items: readonly EmbattleItem[]): void {
    this.letGo();
    this.field.show(items);
    this.recount();
  }

  /** Fills the list with the cards of a realm tab. */
  offer(heroes: readonly FormationHero[], rowClass: RowClass<FormationHero>): void {
    const { itemGroup } = this.parts;
    if (itemGroup.rowClass !== rowClass) itemGroup.rowClass = rowClass;
    itemGroup.items = heroes;
    itemGroup.scrollToIndex(0);
  }

  /** The card at an index of the list; undefined while it is scrolled out of view. */
  cardAt(index: number): DisplayObject | undefined {
    return this.parts.itemGroup.rowAt(index);
  }

  /** Lets a hero fly from its card to the first empty position. */
  add(hero: FormationHero): void {
    const slot = this.field.slots.find(({ item }) => !item);
    if (!slot) return;
    const { itemGroup, realmTabs } = this.parts;
    const index = itemGroup.items.findIndex((offered) => isSameHero(offered, hero));
    const origin = this.cardAt(index) ?? realmTabs;
    slot.updateData(itemOf({ pos: slot.index, id: hero.id }, hero));
    slot.flyFrom(origin.localToGlobal(origin.width / 2, origin.height / 2));
    this.recount();
  }

  remove(hero: FormationHero): void {
    this.letGo();
    this.field.slots.find(({ item }) => isSameHero(item?.hero_data, hero))?.updateData(undefined);
    this.recount();
  }

  /** Disables every realm tab except one. */
  confineTo(realm: number): void {
    for (const [each, tab] of this.realmTabs.parts.item.entries()) {
      tab.touchable = tab.touchChildren = each === realm;
      setComponentGray(tab, each === realm);
    }
  }

  private recount(): void {
    this.parts.powerLabel.text = String(powerOf(this.items));
    this.field.updateHalo();
    this.parts.itemGroup.collection.refresh();
  }

  /** The position under the finger. Where two overlap, it is the one in front. */
  private slotAt({ stageX, stageY }: Touch): EmbattleModelItem | undefined {
    return this.field.slots.findLast((slot) => {
      const { x, y } = slot.globalToLocal(stageX, stageY);
      return x >= 0 && x < slot.width && y >= 0 && y < slot.height;
    });
  }

  private pickUp(slot: EmbattleModelItem, touch: Touch): void {
    if (!slot.item) return;
    this.letGo();
    this.dragged = slot;
    // Draw the dragged hero in front of the others.
    slot.parent?.addChild(slot);
    this.parts.hitImage.visible = true;
    this.carry(touch);
  }

  private carry(touch: Touch): void {
    if (!this.dragged) return;
    this.dragged.holdAt(pointOf(touch));
    const target = this.slotAt(touch);
    for (const slot of this.field.slots) slot.setLigthImgStatus(slot === target);
  }

  private drop(touch: Touch): void {
    const { dragged: source } = this;
    const item = source?.item;
    if (!source || !item) return;
    const isOff = this.parts.hitImage.hitTestPoint(touch.stageX, touch.stageY);
    const target = this.slotAt(touch);
    this.letGo();
    if (isOff && item.hero_data) this.onDragOff?.(item.hero_data);
    else if (target && target !== source) {
      source.updateData(target.item);
      target.updateData(item);
    }
  }

  private letGo(): void {
    if (!this.dragged) return;
    this.dragged = undefined;
    this.parts.hitImage.visible = false;
    for (const slot of this.field.slots) {
      slot.settle();
      slot.parent?.addChild(slot);
    }
  }
}
