// The two leagues share their code, but each has its own saved state.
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
/** The mirror league is open every other week. */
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

/** The state of a player who begins a season in this division. The rewards up to that division count as claimed. */
export const newSeason = (level = 1) => ({
  division: { level, exp: 0, buffer: 0, series: [] } as Division,
  point: START_POINTS,
  claimed: level,
  tally: { ...newTally(), max_level: level },
});

/** A search for an opponent. It succeeds at `foundAt`, and the match begins at `startsAt`. */
interface Search {
  foundAt: number;
  opponent: number;
  startsAt: number;
}

export interface LeagueMatch extends Match {
  /** The divisions of the attacker and the defender. */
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
      /** The player's statistics of past seasons, by their number. */
      past: {} as Record<number, Tally & { level: number; point: number }>,
    })),
    /** Ranks by division, then by points. Real players are ranked from their first match of the season on. */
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
