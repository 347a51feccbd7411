import { fill } from '#content/build/tables';
import { cast } from '#content/heroes/cast/cast.data';
import { FRAGMENTS_PER_HERO } from '#content/heroes/heroItems';
import { itemConfigs } from '#items/tables';
import { type SummonRow, summons } from '#office/tables';

/**
 * The prizes of a summons: the star of the hero, the chance in ten-thousandths, and the number of fragments. Whole
 * heroes come as fragments, too.
 */
const LINES = [
  { star: 5, share: 1000, fragments: FRAGMENTS_PER_HERO[5] },
  { star: 5, share: 2000, fragments: 20 },
  { star: 4, share: 7000, fragments: FRAGMENTS_PER_HERO[4] },
];

const poolOf = (realm: number): SummonRow[] =>
  LINES.flatMap(({ star, share, fragments = 0 }) => {
    const heroes = cast.filter((hero) => hero.kind === 'hero' && hero.realm === realm && hero.star === star);
    // If a share does not divide evenly among the heroes, the last ones get the remainder.
    const texOf = (index: number) => Math.floor((share + index) / heroes.length);
    return heroes.map(({ id }, index) => ({ realm, item_id: id, number: fragments, tex: texOf(index) }));
  });

export default [
  fill(summons, Object.fromEntries([1, 2, 3, 4].flatMap(poolOf).entries()), ({ item_id }, needs) =>
    needs.row(itemConfigs, item_id),
  ),
];
