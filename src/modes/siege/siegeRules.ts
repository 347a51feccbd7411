import { daysBetween, daysInMonth } from '#engine/time/calendar';
import type { Place } from '#formation/EmbattleConst';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { numberToChinese } from '#framework/util/StringUtil';
import type { RankRwBand } from '#kit/rank/bands';
import { LAST_DAY, TEAM_LEVELS } from './SiegeConst';
import { cities, rankRewardsOf } from './tables';

const FIRST_TEAM = 41;

export const openLevel = (): number => globalParam(GlobalParam.siegeLevel) ?? 0;

/** A player's name with the server's number, as plain text. */
export const playerLabel = ({ zone_id, name }: { zone_id: number; name: string }): string => `s${zone_id}.${name}`;

export const cityName = (id: number): string => cities.row(id)?.city_name ?? '';

export const teamNumber = (type: number): string => numberToChinese(type - FIRST_TEAM + 1);

export const teamCountAt = (level: number): number => TEAM_LEVELS.filter((need) => need <= level).length;

/** The heroes of a team, by position. */
export function heroesIn(team: {
  hero_list: readonly { id: number; base_id: number; lev: number; star: number; wake_lev: number }[];
  pos_list: readonly Place[];
}) {
  return Array.from({ length: 6 }, (_, index) => {
    const place = team.pos_list.find(({ pos }) => pos === index + 1);
    const hero = team.hero_list.find(({ id }) => id === place?.id);
    return hero && { base_id: hero.base_id, lev: hero.lev, star: hero.star, wakeLev: hero.wake_lev };
  });
}

export const bandsOf = (board: number): RankRwBand[] =>
  rankRewardsOf(board).map(({ low, up, award }) => ({ rank1: low, rank2: up, rwDtLs: award }));

/** The number that the player has typed; `undefined` unless it is a whole number from 0 to `highest`. */
export function wholeUpTo(typed: string, highest: number): number | undefined {
  return /^\d+$/.test(typed) && Number(typed) <= highest ? Number(typed) : undefined;
}

/** The whole days until the season ends. The battle pass itself ends later, with the month. */
export const passDaysLeft = (now: number, end: number): number => daysBetween(now, end) - (daysInMonth(now) - LAST_DAY);
