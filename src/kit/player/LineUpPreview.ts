import { Widget } from '#framework';
import type { HeroData, HeroEntry } from '#heroes/roster/HeroData';
import { get20001Data } from '#heroes/roster/heroRecord';
import { EMBATTLE_MAX_COUNT, type Place } from '#heroes/roster/lineUpTypes';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import type { CardRecord } from '#heroes/widgets/cardRecord';
import { HeroItemSlot } from '#heroes/widgets/HeroItemSlot';
import { defineSkin, repeat, tiles, widget } from '#ui';

const EMPTY_CARD = { base_id: 0, star: -1 };

/** The heroes by position, from the first; a gap is an empty position. */
export type ShownLineUp<Hero = CardRecord> = readonly (Hero | undefined)[];

/** For heroes that carry their position. */
export const byPosition = <Hero extends { pos: number }>(heroes: readonly Hero[]): ShownLineUp<Hero> =>
  Array.from({ length: EMBATTLE_MAX_COUNT }, (_, index) => heroes.find(({ pos }) => pos === index + 1));

/** For another player's line-up as a card (12064) and its kin give it. */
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

/** Six hero cards, the front row above the back: 474 x 412, or 960 x 200 with `perRow` 6. Give it a `scale`. */
export class LineUpPreview extends Widget.of(cardsSkin) {
  /** Hides the empty positions, which otherwise show an empty frame. */
  hidesEmpty = false;
  /** The cards, for marks such as `setDie`. */
  readonly slots = this.parts.heroSlot;

  set perRow(count: number) {
    this.parts.cards.columns = count;
  }

  /** Without `onTap` the cards take no taps. */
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

/** The same as six portraits in a row, 640 x 100, for the rows of a list. */
export class LineUpHeads extends Widget.of(headsSkin) {
  show(heroes: ShownLineUp): void {
    for (const [index, slot] of this.parts.item.entries()) slot.updateData(heroes[index]);
  }
}
