import { Widget } from '#framework';
import type { HeroData, HeroEntry } from '#heroes/roster/HeroData';
import { get20001Data } from '#heroes/roster/heroRecord';
import { EMBATTLE_MAX_COUNT, type Place } from '#heroes/roster/lineUpTypes';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import type { CardRecord } from '#heroes/widgets/cardRecord';
import { HeroItemSlot } from '#heroes/widgets/HeroItemSlot';
import { defineSkin, repeat, tiles, widget } from '#ui';

const EMPTY_CARD = { base_id: 0, star: -1 };

/** The heroes of a line-up by position, starting with the first one. An empty position is undefined. */
export type ShownLineUp<Hero = CardRecord> = readonly (Hero | undefined)[];

/** Makes a line-up from heroes with a `pos`. */
export const byPosition = <Hero extends { pos: number }>(heroes: readonly Hero[]): ShownLineUp<Hero> =>
  Array.from({ length: EMBATTLE_MAX_COUNT }, (_, index) => heroes.find(({ pos }) => pos === index + 1));

/** Makes a line-up from the reply with another player's card (12064), or from replies in the same form. */
export function lineUpIn(card: { pos_list: readonly Place[]; hero_list: readonly HeroEntry[] }): ShownLineUp<HeroData> {
  return byPosition(card.pos_list).map((place) => {
    const entry = card.hero_list.find(({ id }) => id === place?.id);
    return entry && get20001Data(entry, false);
  });
}

const cardsSkin = defineSkin(
  'kit/LineUpPreviewSkin',
  tiles(
    'cards',
    { columns: 3, gap: 12, lineGap: 12 },
    repeat('heroSlot', EMBATTLE_MAX_COUNT, (name) => widget(name, HeroItemSlot)),
  ),
);

/**
 * A line-up as six hero cards, with the front row above the back row. It is 474 x 412, or 960 x 200 if `perRow` is 6;
 * set `scale` to make it smaller.
 */
export class LineUpPreview extends Widget.of(cardsSkin) {
  /** Hides empty positions, which otherwise have an empty frame. */
  hidesEmpty = false;
  /** The hero cards. Use them to add marks, for instance with `setDie`. */
  readonly slots = this.parts.heroSlot;

  set perRow(count: number) {
    this.parts.cards.columns = count;
  }

  /** Shows a line-up. Without `onTap`, the cards take no taps. */
  show<Hero extends CardRecord>(heroes: ShownLineUp<Hero>, onTap?: (hero: Hero, pos: number) => unknown): void {
    for (const [index, slot] of this.slots.entries()) {
      const hero = heroes[index];
      slot.updateData(hero ?? (this.hidesEmpty ? undefined : EMPTY_CARD));
      slot.touchable = Boolean(hero && onTap);
      slot.onTap = () => hero && onTap?.(hero, index + 1);
    }
  }
}

const headsSkin = defineSkin(
  'kit/LineUpHeadsSkin',
  { layout: 'row', gap: 8 },
  repeat('item', EMBATTLE_MAX_COUNT, (name) => widget(name, ComHeroHeadSlot)),
);

/** A line-up as six portraits in a row of 640 x 100, for use in lists. */
export class LineUpHeads extends Widget.of(headsSkin) {
  show(heroes: ShownLineUp): void {
    for (const [index, slot] of this.parts.item.entries()) slot.updateData(heroes[index]);
  }
}
