/*
 * Keeps the positions of the prizes a player has won in a run, and derives the rest from that
 * list: the shots taken, the cost of the next one and the prizes still on the board. The page can
 * be shown without a run, but shooting and buying arrows need an open one. Arrows left over when
 * the run closes are turned into gold.
 */
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { arrowRows } from '#activities/gifts/tables';
import { SpecialItem } from '#items/PropsConst';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import { DONE, defineFeature, refuse, wholeNumber } from '#server/core';
import { grant, Notice, pay } from '#server/items/rewards';
import { buyBack, editionOf, hasClosed } from './editions';

const ids = GiftActivity.arrow;
const ARROW = SpecialItem.BASE_ID_ARROW;

const board = defineRunState('gifts.arrow', () => ({ won: [] as number[] }));

/** A board of prizes. The player pays an archer with arrows, and each shot wins one of the prizes that are left. */
export const eventArrow = defineFeature({
  name: 'eventArrow',

  requests: {
    19085(player) {
      const header = headerOf(player, ...ids);
      const run = runOf(player, ...ids);
      const { prizes, record_id } = editionOf(arrowRows, header);
      const won = run ? board.of(player, run).won : [];
      const turntable_items = prizes.map(({ base_id, num }, index) => ({
        index,
        base_id,
        num,
        icon_id: base_id,
        status: Number(won.includes(index)),
      }));
      player.send(19085, { ...header, record_id, total: won.length, max: prizes.length, turntable_items });
    },

    19086(player) {
      const run = needOpen(player, ...ids);
      const { prizes, loss } = editionOf(arrowRows, run);
      const { won } = board.of(player, run);
      // The cost is looked up by shots already taken, so the first shot reads `loss[0]`. A cost of
      // 0 passes `??` and makes the shot free, while running past the end of the list refuses.
      const num = loss[won.length] ?? refuse('射箭次数已满');
      if (num > 0) pay(player, [{ base_id: ARROW, num }]);
      // The pairs keep each prize's position on the full board, which is what `won` stores. After
      // two wins the coming shot is the third, so a prize with `from` 3 can be drawn and one with
      // `from` 4 cannot.
      const inReach = [...prizes.entries()].filter(
        ([index, { from }]) => !won.includes(index) && from <= won.length + 1,
      );
      const [index, prize] = player.dice.weighted(inReach, ([, { weight }]) => weight);
      won.push(index);
      grant(player, [prize], Notice.arrow);
      player.send(19086, { ...DONE, unique_id: run.unique_id, total: won.length, index });
    },

    19087(player, { buy_num }) {
      const { price } = editionOf(arrowRows, needOpen(player, ...ids));
      player.pay('gold', price * wholeNumber(buy_num, 1));
      grant(player, [{ base_id: ARROW, num: buy_num }], Notice.silent);
      player.send(19087, DONE);
    },
  },

  on: {
    activityChanged(player, run) {
      if (hasClosed(ids, run)) buyBack(player, ARROW, editionOf(arrowRows, run).back_gold);
    },
  },
});
