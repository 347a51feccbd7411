import type { Amount } from '#items/tables';
import { isKeyOf, type Run, runKey } from '#server/calendar/runs';
import { defineWorldState, HOUR, type Player, type Profile, type World } from '#server/core';
import { LISTED } from '#server/modes/guild/ranking';
import { ranked } from '#server/ranks/ranked';
import { sendMail } from '#server/social/mail';

/**
 * Scores are kept for this many of an activity's latest runs. So a player who comes back late still finds the scores of
 * the last run played.
 */
const RUNS_KEPT = 8;
/** When an activity opens, each simulated player already has this share of its final score. */
const HEAD_START = 0.2;

interface RunTotals {
  key: string;
  totals: Record<number, number>;
  /** When each of the `totals` last changed, by the same ids. Older saves don't have this. */
  since?: Record<number, number>;
}

/**
 * Defines totals by id, such as the players' scores, for each of an activity's latest runs. `name` is a key of the save
 * file.
 */
export function defineRunTotals(name: string) {
  const state = defineWorldState(name, () => ({ runs: [] as RunTotals[] }));
  const find = (world: World, run: Run) => state.of(world).runs.find(({ key }) => isKeyOf(key, run));
  return {
    of: (world: World, run: Run): Readonly<Record<number, number>> => find(world, run)?.totals ?? {},
    keyOf: (world: World, run: Run): string => find(world, run)?.key ?? runKey(run),
    since: (world: World, run: Run, id: number): number => find(world, run)?.since?.[id] ?? 0,

    add(world: World, run: Run, id: number, amount: number): void {
      if (amount === 0) return;
      const kept = state.of(world);
      const held: RunTotals = find(world, run) ?? { key: runKey(run), totals: {} };
      if (!kept.runs.includes(held)) kept.runs = [held, ...kept.runs].slice(0, RUNS_KEPT);
      held.totals[id] = (held.totals[id] ?? 0) + amount;
      held.since = { ...held.since, [id]: world.now };
    },
  };
}

/**
 * Defines the players' scores in each run of an activity. The score of a simulated player grows towards `finalScore`,
 * whose `luck` lies between 0 and 1.
 */
export function defineRunScores(name: string, finalScore: (profile: Profile, luck: number) => number) {
  const totals = defineRunTotals(name);

  /** The time for which the board is computed. From the activity's last second on, the board no longer changes. */
  const lookedAt = (world: World, run: Run) => Math.min(world.now, run.end_time - 1);

  /** Simulated players score only once an hour, so that the board does not keep changing while somebody reads it. */
  const hoursAt = (run: Run, moment: number) => Math.floor((moment - run.start_time) / HOUR);

  function simulated(world: World, run: Run): Map<number, number> {
    const dice = world.diceFor(`${name} ${totals.keyOf(world, run)}`);
    const time = lookedAt(world, run);
    const hours = hoursAt(run, run.end_time - 1);
    const share = HEAD_START + (1 - HEAD_START) * (hours > 0 ? hoursAt(run, time) / hours : 1);
    return new Map(
      world.simulatedAt(time).map((profile) => [profile.rid, Math.floor(finalScore(profile, dice.next()) * share)]),
    );
  }

  function lookedAtBy({ world, id }: Player, run: Run) {
    const real = Object.entries(totals.of(world, run)).map(([key, score]) => {
      const id = Number(key);
      return { id, score, since: totals.since(world, run, id) };
    });
    const since = run.start_time + hoursAt(run, lookedAt(world, run)) * HOUR;
    const others = [...simulated(world, run)].map(([id, score]) => ({ id, score, since }));
    const standings = ranked(
      [...real, ...others],
      ({ score }) => score,
      ({ since }) => since,
    );
    const own = standings.find((each) => each.id === id);
    const rank_list = standings.slice(0, LISTED).flatMap(({ id, rank, score }) => {
      const profile = world.profile(id);
      return profile ? { ...profile, role_id: id, rank, score } : [];
    });
    return { my_rank: own?.rank ?? 0, my_score: own?.score ?? 0, rank_list };
  }

  return {
    simulated,
    lookedAtBy,
    of: ({ world, id }: Player, run: Run): number => totals.of(world, run)[id] ?? 0,
    add: ({ world, id }: Player, run: Run, amount: number) => totals.add(world, run, id, amount),
  };
}

/** Mails the reward for a rank on a board. Does nothing if that rank has no reward. */
export function mailRank(
  player: Player,
  board: string,
  rank: number,
  bands: readonly { rank1: number; rank2: number; rwDtLs: readonly Amount[] }[],
): void {
  const rewards = bands.find(({ rank1, rank2 }) => rank1 <= rank && rank <= rank2)?.rwDtLs;
  if (rewards)
    sendMail(player, { subject: `${board}奖励`, content: `您在${board}中名列第${rank}名，奖励随信奉上。`, rewards });
}
