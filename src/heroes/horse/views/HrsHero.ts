/*
 * Shows a hero's horse slots with the horse, its skill and its figure, above the buttons for the
 * handbook and the shop. `showHero` stores the hero, draws the slots and ends with `updateGoods`,
 * which refreshes just the red dots and can also be called alone. Slot positions start at 1 while
 * the repeated parts start at 0, so `index + 1` links the two throughout.
 */
import { gLang, ViewUiBase } from '#framework';
import { BagRed } from '#items/bag/BackpackConst';
import { EWayType } from '#items/tips/TipsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, card, column, defineSkin, group, label, nested, picture, redDot, repeat, row, widget } from '#ui';
import { showName } from '../../equipment/describe';
import { EHrsOpT, HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import type { HeroPage } from '../../roster/views/HeroPage';
import { gHrsTlCfg, horseOf } from '../growth';
import { HORSE_SLOTS, isSlotOpen } from '../riding';
import { HorseFigure } from './HorseFigure';

const EMPTY_FRAME = 4;

/**
 * Builds the content of one slot. The `zm_pic_kong` picture belongs to the `empty` state, which
 * `showHero` sets for a slot without a horse.
 */
const stall = () =>
  card(
    { height: 184, gap: 12, padding: [12, 12, 16, 20] },
    group(widget('item', ItemSlot, { wayType: EWayType.hrsRd }), redDot('red')),
    column(
      { width: '100%', gap: 6, align: 'start' },
      label('nameLabel'),
      label('skillLabel', { style: 'small', width: '100%' }),
    ),
    group(
      { width: 176, height: 156, touchable: false },
      picture('ui_radiance', { width: 200, height: 160, center: true }),
      picture('zm_pic_kong', { centerX: 0, bottom: 0, only: ['empty'] }),
      widget('figure', HorseFigure, { centerX: 0, bottom: 4, scale: 0.53 }),
    ),
  );

/**
 * The number of slots comes from `HORSE_SLOTS`, so the loops over `parts.slot` below follow it
 * without a count of their own.
 */
const skin = defineSkin(
  'hero/horse/HrsHeroSk',
  { layout: 'column', gap: 6, padding: [6, 0, 0] },
  repeat('slot', HORSE_SLOTS.length, (name) => nested(name, { width: 572 }, stall())),
  row(
    { gap: 48 },
    group(button('bookBtn', '战马图鉴', { size: 'small' }), redDot('bookRed')),
    button('shopBtn', '战马商城', { size: 'small' }),
  ),
);

/** The horse page of the hero's main window, with the hero's two horses. */
export class HrsHero extends ViewUiBase.of(skin) implements HeroPage {
  private readonly horse = HeroCtrl.gInst().horse;
  private hero: HeroData | undefined;

  constructor() {
    super();
    const { slot, bookBtn, bookRed, shopBtn } = this.parts;
    this.tap(bookBtn, () => HeroCtrl.gInst().horseBook.opHrsBooKUi());
    this.tap(shopBtn, () => this.horse.opHrsShopUi());
    this.redDot(bookRed, BagRed.horseHandbook);
    // Bound once per slot, since the callback needs the position and not the hero. Whether a tap
    // gets through to the item is decided by `touchChildren` in `showHero`.
    for (const [index, { parts }] of slot.entries()) parts.item.setBackFun(() => this.horse.chooseFor(index + 1));
  }

  showHero(hero: HeroData): void {
    this.hero = hero;
    const state = this.horse.gHrsOpenT(hero);
    for (const [index, place] of this.parts.slot.entries()) {
      const { item, nameLabel, skillLabel, figure } = place.parts;
      // Matched by `pos`, not by place in the list: a hero whose single horse has `pos` 2 fills
      // the second slot and leaves the first empty.
      const ridden = hero.horse_list.find(({ pos }) => pos === index + 1);
      const isOpen = isSlotOpen(state, index + 1);
      // The lock is for an empty, closed slot in state `two`. In other states such a slot gets the
      // level hint below instead.
      const isLocked = !ridden && !isOpen && state === EHrsOpT.two;
      place.currentState = ridden ? '' : 'empty';
      item.updateData(ridden);
      // A slot with a horse stays tappable even if `isSlotOpen` says no, so the horse can still be
      // reached.
      item.touchChildren = isOpen || ridden !== undefined;
      item.setFlag('imgAdd', !ridden && isOpen);
      item.setFlag('imgLock', isLocked);
      if (!ridden) item.setQBg(EMPTY_FRAME);
      showName(nameLabel, ridden, isLocked ? gLang(8101) : '未骑乘');
      const hint = isOpen || isLocked ? '' : `主公${HeroConst.HRS_SGC1}级开启`;
      // The skill is the one for the horse's present star, and the text is empty if there is no
      // row for it. Without a horse, the hint takes its place.
      skillLabel.text = ridden ? (gHrsTlCfg(ridden.base_id, horseOf(ridden).star)?.skill_desc ?? '') : hint;
      // 0 removes the figure of the hero shown before.
      figure.show(ridden?.base_id ?? 0);
    }
    this.updateGoods();
  }

  updateGoods(): void {
    const { hero } = this;
    // Goods can change before a hero has been shown; then there is nothing to mark.
    if (!hero) return;
    for (const [index, { parts }] of this.parts.slot.entries())
      parts.red.visible = this.horse.gHrsPosRed(hero, index + 1);
  }
}
