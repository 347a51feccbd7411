/*
 * Builds one fragment item for each random hero on offer, together with the compound row that
 * turns enough fragments into that hero. Both rows share the item's id, and the compound's pool
 * holds the matching ids from the cast.
 */
import { palette, realmColors } from '#content/art/palette';
import { fill } from '#content/build/tables';
import { cast } from '#content/heroes/cast/cast.data';
import { heroCompounds } from '#items/tables';
import { ItemGroup, item, Way } from './item';
import { Item, REALM_FRAGMENTS } from './items.data';
import { shadowHero } from './objects';

/**
 * Indexed by realm. Index 0 is empty, so star 3 with realm 0 reads "3星" and names no realm.
 */
const REALM_NAMES = ['', '魏国', '蜀国', '吴国', '群雄'];
const GROUNDS = [palette.gold, realmColors.wei, realmColors.shu, realmColors.wu, realmColors.qun];

/** Fragments that make a random hero of this star. A `realm` of 0 means any realm. */
function randomHero(id: number, star: number, realm: number, num: number, ways: number[]) {
  const pool = cast.filter(
    (hero) => ['hero', 'material'].includes(hero.kind) && hero.star === star && (!realm || hero.realm === realm),
  );
  // Entries of kind `material` form the pool only if no `hero` fits, so the two kinds never mix.
  const named = pool.filter(({ kind }) => kind === 'hero');
  const who = `${star}星${REALM_NAMES[realm]}`;
  const fragment = item(
    id,
    `${who}随机碎片`,
    shadowHero(GROUNDS[realm] ?? palette.gold),
    star,
    ItemGroup.heroFragment,
    `集齐${num}个可随机合成一名${who}武将。`,
    { type: 2, star, realm, ways },
  );
  const compound = fill(
    heroCompounds,
    { [id]: { num, pool: (named.length > 0 ? named : pool).map((hero) => hero.id) } },
    (row, needs) => needs.that(row.pool?.length, 'no hero fits'),
  );
  return { ...fragment, rows: [...(fragment.rows ?? []), compound] };
}

/**
 * The order of `REALM_FRAGMENTS` matters: its first id becomes realm 1, 魏国.
 */
export default [
  randomHero(Item.threeStarFragment, 3, 0, 20, []),
  randomHero(Item.fourStarFragment, 4, 0, 30, [Way.heroDungeon]),
  randomHero(Item.fiveStarFragment, 5, 0, 50, [Way.heroDungeon]),
  ...REALM_FRAGMENTS.map((id, index) => randomHero(id, 5, index + 1, 50, [Way.guildHelp, Way.tomb])),
];
