/*
 * Derives summon pools, their odds groups and the swap rules from the tables and GnrlConst,
 * without keeping any state. swapCost also decides which heroes `swappable` lets through.
 */
import { BASE_ID_JADE } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import type { HeroData } from '../roster/HeroData';
import { gLock, sortHeroList } from '../roster/rosterRules';
import { GnrlConst, type OddsGroup } from './GnrlConst';
import { summons } from './tables';

export const WITH_EVERY_SUMMON = [
  { base_id: BASE_ID_JADE, num: 1 },
  { base_id: GnrlConst.ZHYID_SGC, num: 10 },
];

export const summonPool = (realm: number) => summons.rows().filter((row) => row.realm === realm);

/** A realm's odds: the five-star items, then all others. */
export function oddsGroups(realm: number): OddsGroup[] {
  // Rows whose item is not in the item table are left out of both groups. Of the rest, 5 stars go
  // to the first group and any other number, such as 3, to the second.
  const known = summonPool(realm).filter(({ item_id }) => itemConfigs.row(item_id));
  return ([5, 4] as const).map((star) => ({
    star,
    itemList: known.filter(({ item_id }) => (itemConfigs.row(item_id)?.star === 5 ? 5 : 4) === star),
  }));
}

/** Nothing for a star that cannot be swapped. */
export function swapCost(star: number) {
  const num = GnrlConst.ZHCS_SGC[star];
  return num ? { base_id: GnrlConst.ZHYID_SGC, num } : undefined;
}

/**
 * filter makes a new array, so sorting does not touch the caller's list.
 */
export const swappable = (heroes: readonly HeroData[]): HeroData[] =>
  sortHeroList(heroes.filter((hero) => swapCost(hero.star) && !gLock(hero)));
