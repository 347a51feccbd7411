// The two leagues are one machinery, each with its own saved state.
import { ERoundFightType } from '#fight/FightConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { constantOf, FIRST_HALF, tableOf, Variant } from '#modes/arenas/league/KfLolConst';
import { canJoinKing } from '#modes/arenas/league/leagueRules';
import { definePeriod, defineState, type Player, refuse, timeInto, type World } from '#server/core';
import { defineTries } from '#server/kit/tries';
import { defineBoard } from '#server/ranks/boards';
import { defineLog } from '../duels';
import { ignoresHours } from '../hours';
import type { Match } from '../series';
import type { Division } from './divisions';

export const START_POINTS = 1000;
const TOP_DIVISION = 22;

export const seasons = definePeriod({ days: 21, phases: { firstHalf: 0, secondHalf: FIRST_HALF } });
/** The mirror league runs every other week. */
export const mirrorRuns = definePeriod({ days: 14, phases: { waiting: 0, open: timeInto(7) } });

export const newTally = () => ({
  max_level: 1,
  max_point: START_POINTS,
  max_dmg: 0,
  max_win_streak: 0,
  streak: 0,
  regular_win: 0,
  regular_fail: 0,
  king_win: 0,
  king_fail: 0,
});

export type Tally = ReturnType<typeof newTally>;

/** What a player has in a season that it begins in this division. Rewards up to there count as claimed. */
export const newSeason = (level = 1) => ({
  division: { level, exp: 0, buffer: 0, series: [] } as Division,
  point: START_POINTS,
  claimed: level,
  tally: { ...newTally(), max_level: level },
});

/** A search: when it finds somebody, who that is, and when the fight begins. */
interface Search {
  foundAt: number;
  opponent: number;
  startsAt: number;
}

export interface LeagueMatch extends Match {
  /** The attacker's and the defender's. */
  levels: number[];
}

function defineVariant(type: number, name: string, title: string, fightType: ERoundFightType) {
  return {
    type,
    title,
    fightType,
    table: tableOf(type),
    seasonAt: (world: World) => (type === Variant.league ? seasons : mirrorRuns).at(world),
    state: defineState(name, () => ({
      ...newSeason(),
      skips: false,
      search: undefined as Search | undefined,
      lifetime: newTally(),
      /** By season. */
      past: {} as Record<number, Tally & { level: number; point: number }>,
    })),
    /** By division, then by points. A real player stands on it from its first match of the season. */
    board: defineBoard(name, {
      simulated({ lev }, { luck, days }) {
        const level = Math.min(
          TOP_DIVISION,
          Math.max(1, Math.round((lev - 100) / 5 + 3 * luck + Math.min(days, 21) / 7)),
        );
        return lev < 80 ? 0 : [level, START_POINTS + 40 * (level - 1) + Math.round(60 * luck)];
      },
    }),
    log: defineLog<LeagueMatch>(`${name}.log`),
    tries: defineTries(`${name}.tries`, {
      free: () => constantOf(type, 'dailyMatches'),
      buyLimit: () => constantOf(type, 'dailyBuys'),
      price: (ordinal) => tableOf(type).prices.row(ordinal)?.gold,
    }),
  };
}

export type League = ReturnType<typeof defineVariant>;

export const mainLeague = defineVariant(Variant.league, 'league', '跨服段位赛', ERoundFightType.kflol);
export const mirrorLeague = defineVariant(Variant.mirror, 'mirrorLeague', '限时段位赛', ERoundFightType.xsDw);
export const LEAGUES = [mainLeague, mirrorLeague];

export const leagueOf = (type: number): League => LEAGUES.find((each) => each.type === type) ?? refuse('参数错误');

export const isMirrorOpen = (player: Player) =>
  player.role.lev >= EFunOpenLevel.kflol && (mirrorRuns.at(player.world).phase === 'open' || ignoresHours(player));

export function isKing({ type, state, seasonAt }: League, player: Player): boolean {
  const { world } = player;
  const season = { sys_type: type, max_level: state.of(player).tally.max_level, season_end_time: seasonAt(world).end };
  return canJoinKing(season, world.now);
}

export const levelIn = ({ state, board }: League, player: Player): number =>
  player.simulated ? (board.scoreOf(player)[0] ?? 0) : state.of(player).division.level;
