/*
 * Runs the kit draw: keys buy draws, draws earn points and fill up boxes, and the points buy
 * wares. Draws, boxes and the shop share one state per player and run, which holds the draw
 * progress and the purchases. Requests change that state and answer with the resulting standing,
 * and the end of a run mails the boxes that were left unclaimed.
 */
import { KitClass, type KitPrize, kitPeriods, kitWares, poolOf } from '#activities/festivals/kitDraw/tables';
import { FestivalActivity } from '#activities/festivals/MidAutumnActivityConst';
import { activityStatus } from '#framework/ComCt';
import { ECjType } from '#recharge/RechargeConst';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { claimBox, drawItems, drawState, type Lottery, newDrawProgress } from '#server/kit/draws';
import { newPurchases } from '#server/kit/exchange';
import { settleBoxes } from '../kinds/runDraws';
import { boughtOf, sellForPoints } from './pointsShop';

const IDS: readonly number[] = FestivalActivity.kitDraw;

/**
 * The order matters: `standing` reads the first two counters by position, as those for red and
 * orange.
 */
const PITY: Lottery<KitPrize>['pity'] = [
  { every: 100, fits: ({ type }) => type === KitClass.red },
  { every: 30, fits: ({ type }) => type === KitClass.orange },
  { every: 10, fits: ({ type }) => type <= KitClass.purple },
];

const state = defineRunState('festival.kitDraw', () => ({ progress: newDrawProgress(), purchases: newPurchases() }));

type Edition = Pick<Run, 'unique_id'>;

const periodOf = ({ unique_id }: Edition) => kitPeriods.row(unique_id) ?? refuse('活动未开启');

/**
 * Needs no more than the id of the edition, so the pool of any period can be looked at without a
 * run.
 */
export function kitLottery(edition: Edition): Lottery<KitPrize> {
  const period = periodOf(edition);
  return {
    cap: ECjType.dhmb,
    prices: period,
    pool: poolOf(edition.unique_id),
    free: { count: 1 },
    pity: PITY,
    stages: period.stages,
  };
}

function standing(player: Player, run: Run) {
  // If the activity is closed, `run` has no times. Calling `state.of` with such a run would delete the progress that
  // the player made when the activity was last open.
  const progress = run.start_time ? state.of(player, run).progress : newDrawProgress();
  const drawn = drawState(player, kitLottery(run), progress);
  const [left_red_times = 0, left_orange_times = 0] = drawn.pityLeft;
  // The empty `item_list` is the default for replies without a draw.
  return { ...drawn, left_red_times, left_orange_times, item_list: [] };
}

function sendState(player: Player, activityId: number): void {
  const run = headerOf(player, activityId);
  player.send(19055, { ...run, ...standing(player, run), record_id: periodOf(run).record_id });
}

export const kitDraw = defineFeature({
  name: 'kitDraw',

  requests: {
    19055: (player, { activity_id }) =>
      sendState(player, IDS.includes(activity_id) ? activity_id : refuse('没有这个活动')),

    19056(player, { times }) {
      // Drawing and claiming need an open run. The shop below makes do with `runOf`, which is less
      // strict.
      const run = needOpen(player, ...IDS);
      const item_list = drawItems(player, kitLottery(run), state.of(player, run).progress, times);
      // One point per draw. If `drawItems` refuses, this line isn't reached and no points are
      // given.
      player.gain('secret', times);
      // `item_list` has to come after the standing, whose empty list would otherwise replace the
      // drawn items.
      player.send(19056, { ...DONE, ...standing(player, run), item_list });
    },

    19057(player, { stage }) {
      const run = needOpen(player, ...IDS);
      claimBox(player, kitLottery(run), state.of(player, run).progress, stage);
      player.send(19057, { ...DONE, ...standing(player, run) });
    },

    19058(player) {
      const run = runOf(player, ...IDS);
      player.send(19058, { buy_list: run ? boughtOf(state.of(player, run).purchases) : [] });
    },

    19059(player, { shop_id, num }) {
      const run = runOf(player, ...IDS) ?? refuse('活动已结束');
      const { purchases } = state.of(player, run);
      const total = sellForPoints(player, run, { ware: kitWares.row(shop_id), num, currency: 'secret', purchases });
      player.send(19059, { ...DONE, shop_id, num: total });
    },
  },

  on: {
    newDay(player) {
      const run = runOf(player, ...IDS);
      if (run) sendState(player, run.activity_id);
    },

    activityChanged(player, run) {
      // Every status other than open gets past this line, not just the end.
      if (!IDS.includes(run.activity_id) || run.status === activityStatus.open) return;
      const { activity_name: name, stages } = periodOf(run);
      settleBoxes(player, run, { name, stages }, state.of(player, run).progress);
      // Sent after the boxes are settled, so that the player sees the progress as it is then.
      if (run.status === activityStatus.end) sendState(player, run.activity_id);
    },
  },
});
