import { type Condition, type RarityRow, rarities, speedUps, travelConditions, travelEvents } from './tables';

export const TRAVEL_OPEN_LEV = 12;
export const Rarity = { common: 1, epic: 4, legendary: 5 } as const;

/** The item that pays for a refresh of the events once the free refreshes are used up. */
export const REFRESH_ORDER = 1000160;
/** The price of a refresh in gold, for a player without `REFRESH_ORDER`. */
export const REFRESH_GOLD = 30;
/** Free refreshes a day. */
export const FREE_REFRESHES = 2;
/** How many more refreshes a day are free with the dispatch privilege. */
export const PRIVILEGE_REFRESHES = 2;

export interface Traveller extends Condition {
  id: number;
  base_id: number;
}

export const rarityOf = (baseId: number): RarityRow | undefined => rarities.row(travelEvents.row(baseId)?.rare_id ?? 0);

export const conditionsOf = (ids: readonly number[]): Condition[] =>
  ids.flatMap((id) => travelConditions.row(id) ?? []);

export const costOf = ({ travel_value }: RarityRow, isDiscounted: boolean): number =>
  Math.round(travel_value * (isDiscounted ? 0.9 : 1));

/** The gold that it costs to skip this many seconds. Beyond the table's last row, it stays at the last price. */
export function getCostByTime(seconds: number): number {
  const rows = speedUps.rows();
  const minutes = Math.min(seconds / 60, rows.at(-1)?.max_time ?? 0);
  return rows.find(({ min_time, max_time }) => min_time < minutes && minutes <= max_time)?.expend ?? 0;
}

/** Whether any hero of the party meets the condition. One hero may meet several conditions. */
export const isMet = ({ realm, star }: Condition, party: readonly Traveller[]): boolean =>
  party.some((hero) => (star > 0 ? hero.star >= star : hero.realm === realm));

/**
 * Chooses the least valuable heroes that meet the conditions. If the free heroes can't meet all conditions, the choice
 * meets as many of them as possible.
 */
export function autoChoice<Hero extends Traveller>(conditions: readonly Condition[], free: readonly Hero[]): Hero[] {
  const candidates = [...free].sort((a, b) => a.star - b.star || a.base_id - b.base_id);
  const stars = conditions.findLast(({ star }) => star > 0)?.star ?? 0;
  const realms = [...new Set(conditions.flatMap(({ realm }) => realm || []))];
  const firstOf = (heroes: Hero[], realm: number) => heroes.find((hero) => hero.realm === realm) ?? [];
  const able = candidates.filter(({ star }) => star >= stars);
  const leader = able.find(({ realm }) => realms.includes(realm)) ?? able[0];
  const others = realms.flatMap((realm) => (realm === leader?.realm ? [] : firstOf(candidates, realm)));
  return leader ? [leader, ...others] : others;
}
