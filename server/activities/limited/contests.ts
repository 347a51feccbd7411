import { CONTESTS, type Contest, LimitedActivity } from '#activities/limited/LimitedConst';
import { getTaxesList, taxRankBands } from '#activities/limited/tables';
import { rankBandsOf, targetsOf } from '#calendar/runs';
import { activityRows } from '#calendar/tables';
import { activityStatus } from '#framework/ComCt';
import { RankType } from '#ranks/RankConst';
import { defineRunState, headerOf, toldRunOf } from '#server/calendar/calendar';
import { isSameRun, type Run, worldRuns } from '#server/calendar/runs';
import { DAY, DONE, defineFeature, defineWorldState, type Player, type World } from '#server/core';
import type { Requests } from '#server/core/feature';
import { claimedTasks, defineRunGoals } from '#server/kit/runGoals';
import { progress as tombProgress } from '#server/modes/tomb/run';
import { defineBoard } from '#server/ranks/boards';
import type { Deed } from '#tasks/deeds';

const TAXES = LimitedActivity.taxes;
/** The share of the simulated players that takes part. */
const ENTRANTS = 0.2;
/** When a contest opens, simulated players already have the score of this many days. */
const HEAD_START = 0.25;
/** How many cells a simulated player explores for each layer of the tomb. The contest's ranking shows both numbers. */
const EXPLORED_A_LAYER = 8;

/** By activity id: the run of the contest whose scores are on the board. */
const boardRuns = defineWorldState('limited.boardRuns', () => ({
  byId: {} as Record<number, Run & { isPaid: boolean }>,
}));

const expeditions = defineRunState('limited.expeditions', () => ({ exploredBefore: -1 }));

/** How many cells of the tomb the player has explored since the contest began. */
function exploredIn(player: Player, run: Run): number {
  const expedition = expeditions.of(player, run);
  const { explored } = tombProgress.of(player);
  if (expedition.exploredBefore < 0) expedition.exploredBefore = explored;
  return explored - expedition.exploredBefore;
}

function goalsOf({ activity_id, unique_id }: Run, deed: Deed) {
  if (activity_id === TAXES) return getTaxesList(TAXES).map((row) => ({ ...row, deed, target: row.client_value }));
  const row = activityRows.row(unique_id);
  // Requests name a milestone by the count that it requires, so use that count as the id.
  return (row ? targetsOf(row) : []).map(({ client_value, award }) => ({
    id: client_value,
    target: client_value,
    deed,
    award,
  }));
}

function bandsOf({ activity_id, unique_id }: Run) {
  const row = activityRows.row(unique_id);
  const listed = row ? rankBandsOf(row) : [];
  const bands = activity_id === TAXES ? taxRankBands() : listed;
  return bands.map((band) => ({ ...band, rewards: band.rewardList }));
}

/** Defines a contest for doing one deed often. `pace` is how often the keenest simulated player does it in a day. */
function defineContest(id: number, subject: string, deed: Deed, pace: number) {
  const goals = defineRunGoals(`limited.contest${id}`, { ids: [id], subject, goalsOf: (run) => goalsOf(run, deed) });
  const closesAt = (world: World) => (boardRuns.of(world).byId[id]?.end_time ?? Number.POSITIVE_INFINITY) - 1;
  const board = defineBoard(`contest${id}`, {
    size: 100,
    closesAt,
    simulated({ lev }, { luck, time }, world) {
      const run = boardRuns.of(world).byId[id];
      if (!run || luck > ENTRANTS || lev < (activityRows.row(run.unique_id)?.condition.lev ?? 0)) return 0;
      const days = (time - run.start_time) / DAY + HEAD_START;
      const count = Math.floor(pace * days * (luck / ENTRANTS) ** 2);
      return deed === 'tombClear' ? [count, count * EXPLORED_A_LAYER] : count;
    },
  });

  /** Pays the ranks of a contest once it is over, and clears the board for the next one. */
  function keepBoard(world: World, run: Run | undefined): void {
    const { byId } = boardRuns.of(world);
    const held = byId[id];
    const isHeld = held && run && isSameRun(held, run);
    if (held && !held.isPaid && !(isHeld && run.status === activityStatus.open)) {
      held.isPaid = true;
      held.end_time = Math.min(held.end_time, world.now);
      board.payOut(world, bandsOf(held), (rank) => ({
        subject: `${subject}排行奖励`,
        content: `您在本期${subject}中名列第${rank}名，奖励随信奉上。`,
      }));
    }
    if (!run || isHeld) return;
    byId[id] = { ...run, isPaid: false };
    board.clear(world);
  }

  return { id, deed, goals, board, keepBoard };
}

const taxes = defineContest(TAXES, '征收达人', 'taxLevy', 9);

function listed(commands: Contest, subject: string, deed: Deed, pace: number) {
  const contest = defineContest(commands.id, subject, deed, pace);
  const record = (player: Player) => ({
    ...headerOf(player, contest.id),
    times: contest.goals.count(player, deed),
    list: contest.goals.list(player).map(({ target, status, items }) => ({ times: target, status, items })),
  });
  const send = (player: Player) => player.send(commands.ask, record(player));
  const requests: Requests<Player> = {
    [commands.ask]: send,
    [commands.claim](player: Player, { times }: { times: number }) {
      contest.goals.claim(player, times);
      player.send(commands.claim, { ...DONE, activity_id: contest.id, times });
    },
  };
  const push = (player: Player) => player.send(commands.push, record(player));
  return { ...contest, type: commands.board, requests, send, push };
}

const taxRecord = (player: Player) => ({
  ...headerOf(player, TAXES),
  tax_times: taxes.goals.count(player, taxes.deed),
  task_list: claimedTasks(taxes.goals.list(player)),
});
const sendTaxes = (player: Player) => player.send(19021, taxRecord(player));

const taxRequests: Requests<Player> = {
  19021: sendTaxes,
  19023(player, { task_id }) {
    taxes.goals.claim(player, task_id);
    player.send(19023, { ...DONE, activity_id: TAXES, task_id });
  },
};

const tombContest = listed(CONTESTS.maoxian, '皇陵探秘', 'tombClear', 3);

const ALL = [
  {
    ...taxes,
    type: RankType.taxes,
    requests: taxRequests,
    send: sendTaxes,
    push: (player: Player) => player.send(19022, taxRecord(player)),
  },
  listed(CONTESTS.quick, '速战速决', 'quickIdle', 6),
  listed(CONTESTS.travel, '游历天下', 'travel', 12),
  listed(CONTESTS.fire, '单骑救主', 'mazeFight', 10),
  tombContest,
];

function keepBoards({ world }: Player): void {
  const runs = worldRuns(world);
  for (const { id, keepBoard } of ALL) {
    const run = runs.find(({ activity_id }) => activity_id === id);
    keepBoard(world, run);
  }
}

function rank(player: Player, run: Run, { board, deed, goals }: (typeof ALL)[number]): void {
  const count = goals.count(player, deed);
  const score = deed === 'tombClear' ? [count, exploredIn(player, run)] : count;
  if (count > 0) board.set(player, score);
}

/**
 * The five contests. In each of them players do one thing as often as they can, for rewards at certain counts and for
 * the final rank.
 */
export const contests = defineFeature({
  name: 'contests',
  requests: Object.assign({}, ...ALL.map(({ requests }) => requests)),
  boards: Object.fromEntries(ALL.map(({ type, board }) => [type, board])),

  on: {
    entered: keepBoards,

    activityChanged(player, run) {
      const contest = ALL.find(({ id }) => id === run.activity_id);
      if (!contest) return;
      keepBoards(player);
      // Rank the player at once: deeds from before the player reached the contest's level count, too.
      if (run.status === activityStatus.open) rank(player, run, contest);
      contest.goals.settle(player, run);
      contest.send(player);
    },

    /**
     * Updates the player's rank in the tomb's contest. Explored cells break ties there, and players also explore cells
     * without doing the deed that the contest counts.
     */
    heartbeat(player) {
      const run = toldRunOf(player, CONTESTS.maoxian.id);
      if (run) rank(player, run, tombContest);
    },

    deed(player, deed, _advanced, gained) {
      const contest = ALL.find((each) => each.deed === deed);
      const run = contest?.goals.book(player, deed, gained);
      if (!contest || !run) return;
      keepBoards(player);
      rank(player, run, contest);
      contest.push(player);
    },
  },
});
