/*
 * Runs four draw activities on top of one shared definition, which ties the run's saved state to
 * the row and the lottery of that run. Drawing and claiming go through `open`, which needs an open
 * activity, while replies go through `record`, which also works without a run. Handlers change the
 * state first and build the reply afterwards, so the counters sent are current. Heroes take their
 * own path, because their featured prize depends on the player's wish and their miss count
 * outlives the run.
 */
import { type DrawPrize, type DrawRow, poolOf, UP_TYPE } from '#activities/kinds/drawRows';
import { ARTIFACT_DRAW_IDS, LimitedActivity } from '#activities/limited/LimitedConst';
import {
  artifactDraws,
  horseDraws,
  jadeDraws,
  jadePool,
  NO_WISH_PRIZE,
  pointHeroDraws,
  pointHeroPool,
} from '#activities/limited/tables';
import type { ConfigRows } from '#framework/config/ConfigTable';
import { SpecialItem } from '#items/PropsConst';
import { ECjType } from '#recharge/RechargeConst';
import { defineRunState, headerOf, needOpen, openRunOf, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant, Notice } from '#server/items/rewards';
import { claimBox, draw, drawItems, drawState, newDrawProgress } from '#server/kit/draws';
import { did } from '#server/tasks/deeds';
import { lotteryOf, settleBoxes } from '../kinds/runDraws';

const VETERAN_TICKETS = 30;

/**
 * The player's state when the activity opens. Wishes carry over from the last time. `won` counts, by hero id, how often
 * the player has won a wished hero in this run of the activity.
 */
const newRun = (last?: { wishes: number[] }) => ({
  ...newDrawProgress(),
  wishes: last?.wishes ?? [],
  sawWishes: false,
  won: {} as Record<number, number>,
});

/** Saved for good: the number of draws since the last wished hero. It does not start again when the activity does. */
const lasting = defineState('limited.draws', () => ({ misses: [] as number[] }));

function defineDraw<Row extends DrawRow>(
  ids: readonly number[],
  editions: ConfigRows<Row>,
  cap: ECjType,
  poolFor: (row: Row, wishes: readonly number[]) => DrawPrize[] = (row) => poolOf(row, row.ups),
) {
  // The first id is part of the save key, so reordering `ids` would cut players off from their
  // saved state.
  const states = defineRunState(`limited.draw${ids[0]}`, newRun);

  // Gathers what one operation needs. The lottery is built anew on each call because its pool can
  // depend on the current wishes. The filter below writes to `state`, so even a call made only for
  // a reply can change the wishes.
  function at(player: Player, run: Run, state = states.of(player, run)) {
    const row = editions.row(run.unique_id) ?? refuse('活动未开启');
    // Drop old wishes for heroes who are not on offer this time.
    state.wishes = state.wishes.filter((id) => row.ups.includes(id));
    return { run, row, state, lottery: lotteryOf(row, cap, poolFor(row, state.wishes)) };
  }

  const open = (player: Player) => at(player, needOpen(player, ...ids));

  /**
   * The player's state in the activity. While the activity is closed, this is a blank state with the status "closed".
   */
  function record(player: Player) {
    const run = runOf(player, ...ids);
    // Without a run, the blank state is not stored anywhere, and whatever a caller writes to it is
    // lost.
    const now = run ? at(player, run) : at(player, headerOf(player, ...ids), newRun());
    const { goldLeft, pityLeft, ...progress } = drawState(player, now.lottery, now.state);
    // `pityLeft` is a list, but `lotteryOf` sets up at most one guarantee, and none if `ensure` is
    // 0; then the 0 below stands in.
    return {
      ...now,
      reply: { ...now.run, ...progress, ...DONE, remain_draw_num: goldLeft },
      pityLeft: pityLeft[0] ?? 0,
    };
  }

  return {
    ids,
    open,
    record,

    draw(player: Player, times: number) {
      const { lottery, state } = open(player);
      return drawItems(player, lottery, state, times);
    },

    claim(player: Player, stage: number) {
      const { lottery, state } = open(player);
      claimBox(player, lottery, state, stage);
      // Calls `record` again instead of reusing the state above, so that the reply includes the
      // box just claimed.
      return record(player).reply;
    },

    settle(player: Player, run: Run): void {
      // Works on the run that the hook passes in, not on one looked up by `needOpen`, because
      // boxes are settled when the run is no longer open.
      const { row, state } = at(player, run);
      settleBoxes(player, run, row, state);
    },
  };
}

const artifact = defineDraw(ARTIFACT_DRAW_IDS, artifactDraws, ECjType.sqbg);
const horse = defineDraw([LimitedActivity.horse], horseDraws, ECjType.jzmz);
const jade = defineDraw([LimitedActivity.jade], jadeDraws, ECjType.tgys, jadePool);
/**
 * Only the first wish shapes the pool, and 0 stands for no wish.
 */
const hero = defineDraw([LimitedActivity.pointHero], pointHeroDraws, ECjType.djt, (row, [wish = 0]) =>
  pointHeroPool(row, wish),
);

function artifactReply(player: Player) {
  const { reply, row, pityLeft } = artifact.record(player);
  return { ...reply, left_artifact_times: pityLeft, record_id: row.ups[0] ?? 0 };
}

function horseReply(player: Player) {
  const { reply, row } = horse.record(player);
  return { ...reply, up_list: row.ups.map((up_item_bid) => ({ up_item_bid })) };
}

/** 0 makes the client light the red dot that asks for a wish. */
const wishStatus = ({ wishes, sawWishes }: ReturnType<typeof newRun>) => Number(sawWishes || wishes.length > 0);

function jadeReply(player: Player) {
  const { reply, state } = jade.record(player);
  const wish_list = state.wishes.map((base_id) => ({ base_id }));
  return { ...reply, wish_list, first_red_status: wishStatus(state) };
}

function heroReply(player: Player) {
  const { reply, row, state } = hero.record(player);
  // The misses come from the lasting state, since the run's own count starts afresh with each run
  // and is only brought up to date by a draw. With `ensure` 50, 48 misses leave 2 draws, and 50 or
  // more still show 1.
  const { misses } = lasting.of(player);
  const [wish_item_bid = 0] = state.wishes;
  return {
    ...reply,
    wish_item_bid,
    first_red_status: wishStatus(state),
    had_times: state.won[wish_item_bid] ?? 0,
    remain_stage: Math.max(1, row.ensure - (misses[0] ?? 0)),
    remain_gold_draw_num: reply.remain_draw_num,
    wish_show_list: row.ups.map((base_id) => ({
      base_id,
      num: row.up_number,
      had_times: state.won[base_id] ?? 0,
      limit_times: row.wish_limit,
    })),
  };
}

/**
 * Draws heroes. When a wished hero has been won as often as allowed, the wish is cleared, even in the middle of ten
 * draws.
 */
function drawHeroes(player: Player, times: number): void {
  const { lottery, row, state } = hero.open(player);
  const kept = lasting.of(player);
  // Lends the lasting miss count to the lottery for this draw. It has to be copied back right
  // after the draw, or the progress towards the guarantee would be lost with the run.
  state.misses = kept.misses;
  const { prizes, bonus } = draw(player, lottery, state, times);
  kept.misses = state.misses;
  // A featured prize only marks that the player won; the wish decides which hero it becomes. The
  // prizes are converted in order, since each can change the wish for the next. With `wish_limit`
  // 3 and 2 already won, two featured prizes in one batch give the wished hero and then
  // `NO_WISH_PRIZE`.
  const items = prizes.map(({ type, item_id, number: num }) => {
    if (type !== UP_TYPE) return { base_id: item_id, num };
    const [wish] = state.wishes;
    if (!wish) return { base_id: NO_WISH_PRIZE, num };
    state.won[wish] = (state.won[wish] ?? 0) + 1;
    // A limit of 0 never matches, because the count is at least 1 here.
    if (state.won[wish] === row.wish_limit) state.wishes = [];
    return { base_id: wish, num };
  });
  grant(player, [...items, ...bonus], Notice.festival);
}

const sendHero = (player: Player) => player.send(30607, heroReply(player));
const sendHorse = (player: Player) => player.send(30611, horseReply(player));
const sendJade = (player: Player) => player.send(19305, jadeReply(player));
const sendArtifact = (player: Player) => player.send(19071, artifactReply(player));

/**
 * The hooks below go through this list, so a draw that is not in it gets no daily update and no
 * settlement.
 */
const ALL = [
  { ...hero, send: sendHero },
  { ...horse, send: sendHorse },
  { ...jade, send: sendJade },
  { ...artifact, send: sendArtifact },
];

/** The draws for a featured artifact, a wished hero, horses and jade. */
export const limitedDraws = defineFeature({
  name: 'limitedDraws',

  requests: {
    19071: sendArtifact,
    19072(player, { times }) {
      const item_list = artifact.draw(player, times);
      player.send(19072, { ...artifactReply(player), item_list });
    },
    19073: (player, { stage }) => player.send(19073, artifact.claim(player, stage)),

    30607: sendHero,
    30608(player, { base_id }) {
      const { row, state } = hero.open(player);
      if (!row.ups.includes(base_id)) refuse('本期没有这名武将');
      // Without this check, a hero whose wish was cleared at the limit could be wished for again,
      // and the count would pass the limit.
      if (state.won[base_id] === row.wish_limit) refuse('此武将已领取完');
      state.wishes = [base_id];
      player.send(30608, { ...DONE, base_id });
    },
    30609(player, { times }) {
      // Remember the wish before drawing, because `drawHeroes` may clear it.
      const [wish = 0] = hero.open(player).state.wishes;
      drawHeroes(player, times);
      const reply = heroReply(player);
      // The reply only has the count for the current wish. If the wish was just cleared, send all counts first.
      if (reply.wish_item_bid !== wish) player.send(30607, reply);
      player.send(30609, reply);
    },
    30610(player) {
      hero.record(player).state.sawWishes = true;
      player.send(30610, DONE);
    },

    30611: sendHorse,
    30612(player, { times }) {
      horse.draw(player, times);
      // The deed is reported after the draw, so a refused draw does not count. Ten draws count as
      // 10.
      did(player, 'horseDraw', times);
      player.send(30612, horseReply(player));
    },
    30613: (player, { stage }) => player.send(30613, horse.claim(player, stage)),

    19305: sendJade,
    19306(player) {
      // Uses `record`, not `open`, so the list can be viewed while the activity is closed.
      const { row, state } = jade.record(player);
      const marked = (base_id: number) => ({ base_id, is_wish: Number(state.wishes.includes(base_id)) });
      player.send(19306, { wish_show_list: row.libs.map((lib) => ({ ...lib, items: lib.items.map(marked) })) });
    },
    19307(player, { wish_show_list: wishes }) {
      const { row, state } = jade.open(player);
      // Takes at most one wish from each library, and only if that library holds the item. Two
      // wishes for one library yield one entry, so the lengths differ and the whole request is
      // refused. An empty request passes and clears the wishes.
      const known = row.libs.flatMap(
        ({ lib_id, items }) => wishes.find((wish) => wish.lib_id === lib_id && items.includes(wish.base_id)) ?? [],
      );
      if (known.length !== wishes.length) refuse('参数错误');
      state.wishes = known.map(({ base_id }) => base_id);
      player.send(19307, { ...DONE, msg: '心愿设置成功' });
      sendJade(player);
    },
    19308(player, { times }) {
      jade.draw(player, times);
      player.send(19308, jadeReply(player));
    },
    19309: (player, { stage }) => player.send(19309, jade.claim(player, stage)),
    19310(player) {
      jade.record(player).state.sawWishes = true;
      player.send(19310, { first_red_status: 1 });
    },
  },

  on: {
    newDay(player) {
      // The free draw and the daily gold limit are counted by day, so the client needs fresh
      // numbers.
      for (const { ids, send } of ALL) if (openRunOf(player, ...ids)) send(player);
    },

    activityChanged(player, run) {
      const owner = ALL.find(({ ids }) => ids.includes(run.activity_id));
      // Settling comes first, so that the reply already lists the mailed boxes as claimed. Runs of
      // other activities have no owner here and are ignored.
      owner?.settle(player, run);
      owner?.send(player);
    },

    veteran(player) {
      const { BASE_ID_PJSETS_ID, BASE_ID_CHARGER_ID, BASE_ID_JADE_ID } = SpecialItem;
      const tickets = [BASE_ID_PJSETS_ID, BASE_ID_CHARGER_ID, BASE_ID_JADE_ID].map((base_id) => ({ base_id, num: 1 }));
      grant(player, tickets, Notice.silent, VETERAN_TICKETS);
    },
  },
});
