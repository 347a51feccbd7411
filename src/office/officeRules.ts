/*
 * Derives what the summon and swap pages offer from the tables and `GnrlConst`: pools, odds,
 * prices and the heroes that qualify. It keeps no state.
 */
import type { HeroData } from '#heroes/roster/HeroData';
import { gLock, sortHeroList } from '#heroes/roster/rosterRules';
import { BASE_ID_JADE } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import type { OddsSection } from '#kit/draw/odds';
import { GnrlConst } from './GnrlConst';
import { summons } from './tables';

export const WITH_EVERY_SUMMON = [
  { base_id: BASE_ID_JADE, num: 1 },
  { base_id: GnrlConst.ZHYID_SGC, num: 10 },
];

/**
 * These chances are fixed text, not sums of `tex`, so they must be edited by hand when the table
 * changes.
 */
const ODDS_TITLES = { 5: '5星武将（武将掉落概率10%，碎片掉落概率20%）', 4: '4星武将（武将掉落概率70%）' };

export const summonPool = (realm: number) => summons.rows().filter((row) => row.realm === realm);

/** The odds for a realm, in two groups: five-star items, and all others. */
export function oddsGroups(realm: number): OddsSection[] {
  // Leaves out rows whose item has no config. A `tex` of 125 becomes "1.25%".
  const known = summonPool(realm).filter(({ item_id }) => itemConfigs.row(item_id));
  return ([5, 4] as const).map((star) => ({
    title: ODDS_TITLES[star],
    entries: known
      .filter(({ item_id }) => (itemConfigs.row(item_id)?.star === 5 ? 5 : 4) === star)
      .map(({ item_id, number, tex }) => ({ base_id: item_id, num: number, odds: `${tex / 100}%` })),
  }));
}

/** What a swap costs, or undefined for a star that can't be swapped. */
export function swapCost(star: number) {
  // Star 4 gives 20 and star 5 gives 100; a price of 0 and a star beyond the list both give
  // undefined.
  const num = GnrlConst.ZHCS_SGC[star];
  return num ? { base_id: GnrlConst.ZHYID_SGC, num } : undefined;
}

/**
 * `filter` makes a new array, so sorting can't reorder the caller's list.
 */
export const swappable = (heroes: readonly HeroData[]): HeroData[] =>
  sortHeroList(heroes.filter((hero) => swapCost(hero.star) && !gLock(hero)));
