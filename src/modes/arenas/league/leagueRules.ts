/*
 * Turns the server's league messages into what the screens show and what `KfLolCtrl` decides on,
 * such as the red dots and the end of matching. The functions keep no state: callers pass in the
 * time, and the message's `sys_type` or a `variant` picks the tables.
 */
import { daysAfter, timeOn } from '#engine/time/calendar';
import { DAY, HOUR, MINUTE } from '#engine/time/units';
import { Title } from '#looks/lookIds';
import type { RecvRecord } from '#net/protocol';
import { CLOSING, constantOf, KING_PHASE, tableOf, Variant } from './KfLolConst';

export type LeagueState = RecvRecord<14301>;
export type MatchResult = RecvRecord<14306>;
export type Statistics = RecvRecord<14314>;

/** The titles of a season's six best players, which they hold during the next season. */
export const LEGEND_TITLES = [Title.league1, Title.league2, Title.league2, Title.league3, Title.league3, Title.league3];

type Season = Pick<LeagueState, 'sys_type' | 'max_level' | 'season_end_time'>;

/**
 * The phase covers the last three days of a season, 259,200 seconds, and includes its first
 * moment.
 */
export const isKingPhase = ({ season_end_time }: Season, now: number) =>
  now >= daysAfter(season_end_time, -KING_PHASE / DAY);

/**
 * The highest division reached counts, so a player who has dropped since can still join.
 */
export const canJoinKing = (state: Season, now: number) =>
  state.sys_type === Variant.league &&
  state.max_level >= constantOf(Variant.league, 'kingDivision') &&
  isKingPhase(state, now);

/** When matching ends on the day of `time`. */
export const closingOf = (time: number): number => timeOn(time, CLOSING.hours * HOUR + CLOSING.minutes * MINUTE);

export const isClosedAt = (time: number): boolean => time >= closingOf(time);

/** The next division whose first-time reward is unclaimed; `undefined` once all are claimed. */
export function nextReward({ sys_type, level_rewards, max_level }: LeagueState) {
  // The 1 covers an empty list, so the first reward is that of division 2. Claims for 2 and 3 lead
  // to 4.
  const level = Math.max(1, ...level_rewards.map((claimed) => claimed.level)) + 1;
  const row = tableOf(sys_type).divisions.row(level);
  return row && { level, name: row.name, rewards: row.frist_award || [], isReached: max_level >= level };
}

/** The experience that a match has added or taken, also if the division has changed. */
export function expChange({ sys_type, old_level, new_level, old_exp, new_exp }: MatchResult): number {
  // Adds the need of the lower division when one boundary is crossed: from 4 with 28 to 5 with 2,
  // where division 4 needs 90, gives 2 - 28 + 90 = 64.
  const crossed = tableOf(sys_type).divisions.row(Math.min(old_level, new_level))?.need_exp ?? 0;
  return new_exp - old_exp + Math.sign(new_level - old_level) * crossed;
}

/**
 * Without wins the result is 0, which also avoids 0 / 0. 2 wins and 1 loss give 66.
 */
const rate = (wins: number, losses: number) => (wins > 0 ? Math.floor((100 * wins) / (wins + losses)) : 0);

export function statisticsLines(stats: Statistics, variant: number): string[] {
  const nameOf = (level: number) => tableOf(variant).divisions.row(level)?.name ?? '无';
  // The mirror league gets an empty line, so the lines after it keep their index.
  const ofKings = (line: string) => (variant === Variant.league ? line : '');
  return [
    `当前段位：${nameOf(stats.level)}`,
    `当前积分：${stats.point}`,
    `历史最高段位：${nameOf(stats.max_level)}`,
    `历史最高积分：${stats.max_point}`,
    `常规赛胜场：${stats.regular_win}`,
    ofKings(`王者赛胜场：${stats.king_win}`),
    `常规赛胜率：${rate(stats.regular_win, stats.regular_fail)}%`,
    ofKings(`王者赛胜率：${rate(stats.king_win, stats.king_fail)}%`),
    `单场最高伤害：${stats.max_dmg.dataNum}`,
    `最大连胜场数：${stats.max_win_streak}`,
  ];
}
