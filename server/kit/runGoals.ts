import { activityStatus } from '#framework/ComCt';
import type { Amount } from '#items/tables';
import { countingRunOf, defineRunState, needOpen, openRunOf, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { toGoods } from '#server/tasks/claims';
import { ETaskState } from '#tasks/AcvConst';
import type { Deed } from '#tasks/deeds';
import { mailUnclaimed, takeDue } from './unclaimed';

export interface RunGoal {
  /** The number by which a claim names the goal. */
  id: number;
  deed: Deed;
  target: number;
  award: readonly Amount[];
  /** The reward was already paid in an earlier run of the activity, and is not paid again. */
  isSpent?: boolean;
}

interface GoalRules<Goal> {
  ids: readonly number[];
  /** The activity's name, used in the mail with unclaimed rewards. */
  subject: string;
  goalsOf(run: Run, player: Player): readonly Goal[];
}

/**
 * Defines goals that count deeds while an activity is open. Each can be claimed once. `name` is a key of the save file.
 */
export function defineRunGoals<Goal extends RunGoal>(name: string, { ids, subject, goalsOf }: GoalRules<Goal>) {
  const state = defineRunState(name, () => ({ counts: {} as Partial<Record<Deed, number>>, claimed: [] as number[] }));

  function standing(player: Player, run: Run) {
    const { counts, claimed } = state.of(player, run);
    return goalsOf(run, player).map((goal) => {
      const value = counts[goal.deed] ?? 0;
      const open = value >= goal.target ? ETaskState.finish : ETaskState.doing;
      const status = goal.isSpent || claimed.includes(goal.id) ? ETaskState.gain : open;
      return { ...goal, value, status, items: toGoods(goal.award) };
    });
  }

  /**
   * When the activity is over, returns its unclaimed rewards and marks them as claimed. For activities that mail them
   * together with other rewards.
   */
  function collect(player: Player, run: Run): Amount[] {
    const { claimed } = state.of(player, run);
    return takeDue(standing(player, run), ({ id }) => claimed.push(id));
  }

  return {
    collect,

    /** Returns the goals of the given run of the activity, even after the activity's page has closed. */
    standing,

    /** The present goals of the activity, with the fields that replies need. */
    list(player: Player) {
      const run = runOf(player, ...ids);
      return run ? standing(player, run) : [];
    },

    count(player: Player, deed: Deed): number {
      const run = runOf(player, ...ids);
      return (run && state.of(player, run).counts[deed]) ?? 0;
    },

    /**
     * Counts a deed towards the goals of the open activity. Call this from the hook `deed`. Returns the activity's run
     * if the player should now be sent the progress: one of the goals counts this deed, and the player has the required
     * level.
     */
    book(player: Player, deed: Deed, gained: number): Run | undefined {
      const run = countingRunOf(player, ...ids);
      if (!run || gained <= 0 || !goalsOf(run, player).some((goal) => goal.deed === deed)) return undefined;
      const { counts } = state.of(player, run);
      counts[deed] = (counts[deed] ?? 0) + gained;
      return openRunOf(player, ...ids);
    },

    /** Grants the reward of a goal, or refuses. */
    claim(player: Player, id: number): Run {
      const run = needOpen(player, ...ids);
      const { status, award } = standing(player, run).find((goal) => goal.id === id) ?? refuse('没有这个奖励');
      if (status !== ETaskState.finish) refuse(status === ETaskState.gain ? '奖励已领取' : '尚未达成');
      state.of(player, run).claimed.push(id);
      grant(player, award);
      return run;
    },

    /** For the hook `activityChanged`: mails the unclaimed rewards if the activity is over. */
    settle(player: Player, run: Run): void {
      if (!ids.includes(run.activity_id) || run.status === activityStatus.open) return;
      mailUnclaimed(player, subject, collect(player, run));
    },
  };
}

/** The `task_list` of replies that list only the claimed goals. */
export const claimedTasks = (goals: readonly { id: number; status: number }[]) =>
  goals.filter(({ status }) => status === ETaskState.gain).map(({ id }) => ({ task_id: id }));
