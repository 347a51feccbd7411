/*
 * Runs a digging game: the player chooses an ultimate treasure for the floor, pays a spade per
 * cell, and may go down once that treasure is found. The run state holds the floor, its dug cells
 * and how often each ultimate treasure was taken, while bought spades are counted in a separate
 * daily state. Requests that act on the dig go through `open`, which needs an open run; the main
 * page can be shown without one. No hidden layout is stored: the page, the statistics and the draw
 * are all worked out from the dug cells.
 */
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { CellStatus, FLOOR_CELLS, type TreasureRow, treasureRows } from '#activities/gifts/tables';
import { assign } from '#engine/assign';
import { SpecialItem } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import { DONE, defineDailyState, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { grant, Notice, pay } from '#server/items/rewards';
import { buyBack, editionOf, hasClosed } from './editions';

const ids = GiftActivity.treasure;
const SPADE = SpecialItem.BASE_ID_SDGC;
/** The `find` of the ultimate treasure. For any other treasure, `find` is its index in the table's `finds`. */
const FINAL = -1;

/**
 * What is reset on each floor. A `final_id` of 0 means that nothing is chosen yet, and `dug` is
 * keyed by cell number from 1.
 */
const newFloor = () => ({ final_id: 0, dug: {} as Record<number, Amount & { find: number }> });
/**
 * `taken` sits outside the floor, so the limits of the ultimate treasures hold across the whole
 * run.
 */
const newDig = () => ({ layer: 1, taken: {} as Record<number, number>, ...newFloor() });
type Dig = ReturnType<typeof newDig>;

const digs = defineRunState('gifts.treasure', newDig);
const spades = defineDailyState('gifts.spades', () => ({ bought: 0 }));

function open(player: Player): [TreasureRow, Dig] {
  const run = needOpen(player, ...ids);
  return [editionOf(treasureRows, run), digs.of(player, run)];
}

/**
 * For `FINAL` this is 0 or 1, as a floor holds just one ultimate treasure, so callers also use it
 * as a flag.
 */
const timesFound = ({ dug }: Dig, find: number) => Object.values(dug).filter((cell) => cell.find === find).length;

function floorOf({ options }: TreasureRow, dig: Dig) {
  const { layer, final_id, taken, dug } = dig;
  return {
    layer,
    final_id,
    can_enter_next: timesFound(dig, FINAL),
    cur_layer_times: Object.keys(dug).length,
    option_list: options.map((option) => ({
      ...option,
      item_id: option.base_id,
      selected: Number(option.id === final_id),
      option_limit: option.limit,
      option_left: option.limit - (taken[option.id] ?? 0),
    })),
    treasure_list: Array.from({ length: FLOOR_CELLS }, (_, at) => {
      const { base_id = 0, num = 0 } = dug[at + 1] ?? {};
      let status: number = CellStatus.locked;
      // A dug cell stays dug whatever is chosen; the others are locked until an ultimate treasure
      // is chosen.
      if (base_id) status = CellStatus.dug;
      else if (final_id) status = CellStatus.covered;
      return { index: at + 1, status, item_id: base_id, num };
    }),
  };
}

/** Each kind of treasure on the floor: how many there are in all, and how many of them have been dug up. */
function statsOf({ finds, options }: TreasureRow, dig: Dig) {
  // The chosen treasure joins the list with a total of 1. Its `find` of -1 cannot clash with the
  // others, which are array indexes.
  const final = options.filter(({ id }) => id === dig.final_id).map((option) => ({ ...option, total: 1, find: FINAL }));
  return [...final, ...finds.map((each, find) => ({ ...each, find }))].map(({ base_id, num, total, find }) => ({
    item_id: base_id,
    num,
    total,
    find,
    cur_num: timesFound(dig, find),
    is_final: Number(find === FINAL),
  }));
}

export const eventTreasure = defineFeature({
  name: 'eventTreasure',

  requests: {
    19221(player) {
      const header = headerOf(player, ...ids);
      const run = runOf(player, ...ids);
      const row = editionOf(treasureRows, header);
      // Without a run, a fresh dig that is not stored stands in, so the page shows an untouched
      // first floor.
      const floor = floorOf(row, run ? digs.of(player, run) : newDig());
      player.send(19221, { ...header, ...floor, layer_lower: 1, layer_upper: row.floors });
    },

    19222: (player) => player.send(19222, floorOf(...open(player))),
    19226: (player) => player.send(19226, { stats_list: statsOf(...open(player)) }),
    19228: (player) => player.send(19228, { stats_list: statsOf(...open(player)) }),

    19223(player, { id }) {
      const [row, dig] = open(player);
      const { lev, layer, limit } = row.options.find((option) => option.id === id) ?? refuse('没有这个宝物');
      // The choice may be changed, even after some digging, until the ultimate treasure is dug up.
      if (timesFound(dig, FINAL)) refuse('本层的终极宝物已挖出');
      player.needLevel(lev);
      if (dig.layer < layer) refuse(`达到第${layer}层，可选此宝物`);
      if ((dig.taken[id] ?? 0) >= limit) refuse('此宝物已领取完');
      dig.final_id = id;
      player.send(19223, { ...DONE, id, ...floorOf(row, dig) });
    },

    // The content of a cell is decided only when it is dug up: it is drawn from everything that is still hidden.
    19224(player, { index }) {
      const [row, dig] = open(player);
      if (!dig.final_id) refuse('请先选择终极宝物');
      if (dig.dug[wholeNumber(index, 1, FLOOR_CELLS)]) refuse('此处已挖过');
      // The spade is paid only after the checks above, so a refused dig costs nothing.
      pay(player, [{ base_id: SPADE, num: 1 }]);
      const covered = statsOf(row, dig).filter(({ total, cur_num }) => cur_num < total);
      // Each kind is weighted by how many are still hidden. With the ultimate treasure and 3 of 5
      // others left, the weights are 1 and 3, so the ultimate one turns up with a chance of 1 in
      // 4.
      const { item_id, num, find } = player.dice.weighted(covered, ({ total, cur_num }) => total - cur_num);
      dig.dug[index] = { base_id: item_id, num, find };
      // The limit is used up on digging the treasure out, not on choosing it, so changing the
      // choice costs nothing.
      if (find === FINAL) dig.taken[dig.final_id] = (dig.taken[dig.final_id] ?? 0) + 1;
      grant(player, [{ base_id: item_id, num }], Notice.sdgc);
      player.send(19224, { ...DONE, index, item_id, num, can_enter_next: timesFound(dig, FINAL) });
    },

    19225(player) {
      const [{ floors }, dig] = open(player);
      if (!timesFound(dig, FINAL)) refuse('请先挖出终极宝物');
      if (dig.layer >= floors) refuse('已到达最后一层');
      // `taken` is not among the assigned fields and so survives. The reply below already reads
      // the new layer.
      assign(dig, { ...newFloor(), layer: dig.layer + 1 });
      player.send(19225, { ...DONE, nex_layer: dig.layer });
    },

    19227(player, { num }) {
      const [{ prices }] = open(player);
      const state = spades.of(player);
      // Prices rise by position in the list. With prices 10, 10, 20 and 1 bought today, buying 2
      // takes the second and third, 30 in all; buying 3 finds only two prices and is refused.
      const due = prices.slice(state.bought, state.bought + wholeNumber(num, 1));
      if (due.length < num) refuse('购买次数已达上限');
      player.pay(
        'gold',
        due.reduce((sum, price) => sum + price),
      );
      // Counted only after the payment, so a payment that throws uses up none of the day's
      // purchases.
      state.bought += num;
      grant(player, [{ base_id: SPADE, num }], Notice.float);
      player.send(19227, DONE);
    },

    19232(player) {
      const [{ prices }] = open(player);
      const consume_list = prices.map((consume_num, index) => ({ times: index + 1, consume_num }));
      player.send(19232, { item_id: SPADE, limit: prices.length, buy_times: spades.of(player).bought, consume_list });
    },
  },

  on: {
    // Enough spades to dig up one whole floor.
    veteran: (player) => void grant(player, [{ base_id: SPADE, num: FLOOR_CELLS }], Notice.silent),

    activityChanged(player, run) {
      // The rate comes from the edition of the run that has closed.
      if (hasClosed(ids, run)) buyBack(player, SPADE, editionOf(treasureRows, run).back_gold);
    },
  },
});
