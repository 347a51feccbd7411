import type { PassMark } from '#kit/pass/passRules';
import type { LevelledPassRow, PassLevelRow, PassTaskKind } from '#kit/pass/tables';
import { dayOf, midnightOf, type Player, refuse, wholeNumber } from '#server/core';
import { defineClaims, toGoods } from '#server/tasks/claims';
import { type Advanced, defineTally } from '#server/tasks/deeds';
import type { PassDeedRow } from '#tasks/deeds';
import { defineTracks, type PassTerm } from './tracks';

const KINDS = ['daily', 'week', 'month'] as const;

interface Rules {
  termOf(player: Player): PassTerm;
  rowOf(termId: number): LevelledPassRow | undefined;
  /** The levels in order, starting with level 1. */
  levelsOf(termId: number): readonly PassLevelRow[];
  tasksOf(termId: number, kind: PassTaskKind): readonly PassDeedRow[];
  /** Sends the feature's state message. */
  pushState(player: Player): void;
  /** Sends the levels whose claims have changed. */
  pushMarks(player: Player, marks: ReturnType<typeof told>[]): void;
  /** Sends the tasks that have changed. */
  pushTasks(player: Player, kind: PassTaskKind, tasks: PassTask[]): void;
}

interface PassTask {
  id: number;
  value: number;
  target_value: number;
  status: number;
}

const told = ({ need, ...claimed }: PassMark) => ({ lev: need, ...claimed });

/** Defines a pass with levels. Experience comes from tasks, and levels can also be bought. */
export function defineLevelledPass(name: string, rules: Rules) {
  const { termOf } = rules;
  const tracks = defineTracks(name, termOf);

  /** How many days of the pass's week are over. Weeks count from the start of the term. */
  const daysIntoWeek = (player: Player) => Math.max(0, player.world.today - dayOf(termOf(player).start)) % 7;
  const periods = {
    daily: (player: Player) => player.day,
    week: (player: Player) => player.world.today - daysIntoWeek(player),
    month: (player: Player) => termOf(player).number,
  };
  const listOf = (kind: PassTaskKind) => ({
    tally: defineTally(`${name}.${kind}.deeds`, periods[kind]),
    claims: defineClaims(`${name}.${kind}.claims`, periods[kind]),
  });
  const lists = { daily: listOf('daily'), week: listOf('week'), month: listOf('month') };

  const rowOf = (player: Player) => rules.rowOf(termOf(player).id) ?? refuse('活动未开启');

  /** The levels, each with the total experience at which it begins. */
  function ladder(player: Player) {
    let sum = 0;
    return rules.levelsOf(termOf(player).id).map((level) => {
      sum += level.exp;
      return { ...level, all_exp: sum - level.exp };
    });
  }

  function levelOf(player: Player) {
    const { points } = tracks.of(player);
    const { lev = 0, all_exp = 0 } = ladder(player).findLast((level) => level.all_exp <= points) ?? {};
    return { lev, exp: points - all_exp };
  }

  function gainExp(player: Player, exp: number): void {
    const saved = tracks.of(player);
    saved.points = Math.min(saved.points + exp, ladder(player).at(-1)?.all_exp ?? 0);
    rules.pushState(player);
  }

  function gainLevels(player: Player, count: number): void {
    const { lev } = levelOf(player);
    const climbed = ladder(player).filter((level) => level.lev >= lev && level.lev < lev + count);
    const exp = climbed.reduce((sum, level) => sum + level.exp, 0);
    gainExp(player, exp);
  }

  function taskOf(player: Player, kind: PassTaskKind, { task_id: id, deed, target }: PassDeedRow): PassTask {
    const value = Math.min(lists[kind].tally.of(player, deed), target);
    return { id, value, target_value: target, status: lists[kind].claims.status(player, id, value === target) };
  }

  const rowsOf = (player: Player, kind: PassTaskKind) => rules.tasksOf(termOf(player).id, kind);
  const tasksOf = (player: Player, kind: PassTaskKind) => rowsOf(player, kind).map((row) => taskOf(player, kind, row));

  function head(player: Player) {
    const { id, isOpen } = termOf(player);
    return { id, status: Number(isOpen), is_adv: Number(tracks.of(player).isAdvanced), ...levelOf(player) };
  }

  return {
    gainExp,
    needOpen: tracks.needOpen,
    /** A number for the pass's current week: the day on which it began. */
    weekOf: periods.week,
    isAdvanced: (player: Player) => tracks.of(player).isAdvanced,

    /** The fields of the feature's state message. */
    state(player: Player) {
      const { start, end } = termOf(player);
      const { now } = player.world;
      return {
        ...head(player),
        start_time: start,
        end_time: end,
        daily_end_time: midnightOf(now, 1),
        week_end_time: Math.min(end, midnightOf(now, 7 - daysIntoWeek(player))),
        lev_award_list: ladder(player).map((row) => ({
          ...row,
          award: toGoods(row.award),
          award2: toGoods(row.award2),
        })),
      };
    },

    /** The fields of the message that lists claims and tasks. */
    records: (player: Player) => ({
      ...head(player),
      lev_award: tracks.of(player).marks.map(told),
      daily_tasks: tasksOf(player, 'daily'),
      week_tasks: tasksOf(player, 'week'),
      month_tasks: tasksOf(player, 'month'),
    }),

    claimLevel(player: Player, lev: number): void {
      const level = ladder(player).find((each) => each.lev === lev);
      const step = level && { need: lev, free: level.award, advanced: level.award2 };
      rules.pushMarks(player, [told(tracks.claim(player, step, levelOf(player).lev))]);
    },

    claimTask(player: Player, kind: PassTaskKind, id: number): void {
      tracks.needOpen(player);
      const row = rowsOf(player, kind).find(({ task_id }) => task_id === id) ?? refuse('没有这个任务');
      lists[kind].claims.take(player, id, taskOf(player, kind, row).value === row.target);
      rules.pushTasks(player, kind, [taskOf(player, kind, row)]);
      gainExp(player, row.award);
      player.tip(`战令经验+${row.award}`);
    },

    buyLevels(player: Player, count: number): void {
      tracks.needOpen(player);
      const { max_lev, lev_price } = rowOf(player);
      const room = max_lev - levelOf(player).lev;
      if (room <= 0) refuse('战令已达最高等级');
      player.pay('gold', wholeNumber(count, 1, room) * lev_price);
      gainLevels(player, count);
    },

    /**
     * Unlocks the rewards that must be paid for, and adds the bonus levels. Call this when the player has bought the
     * advanced pass.
     */
    upgrade(player: Player, productId: number): void {
      tracks.upgrade(player, rowOf(player), productId);
      gainLevels(player, rowOf(player).bonus_lev);
    },

    /** Pushes the tasks that a deed has advanced. Call this from the feature's `deed` hook. */
    onDeed(player: Player, advanced: Advanced): void {
      if (!termOf(player).isOpen) return;
      for (const kind of KINDS) {
        const moved = rowsOf(player, kind).filter(({ deed, target }) => advanced(lists[kind].tally, deed, target));
        const tasks = moved.map((row) => taskOf(player, kind, row));
        if (tasks.length > 0) rules.pushTasks(player, kind, tasks);
      }
    },

    reset(player: Player): void {
      tracks.reset(player);
      for (const { tally, claims } of Object.values(lists)) for (const part of [tally, claims]) part.reset(player);
    },
  };
}
