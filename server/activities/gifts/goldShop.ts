import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { type Limit, leftOf } from '#kit/exchange/exchangeRules';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import { type Run, runKey } from '#server/calendar/runs';
import { DONE, defineFeature, defineWorldState, type Player, refuse } from '#server/core';
import { exchange, limitsOf, newPurchases, type Tally } from '#server/kit/exchange';
import { editionOf } from './editions';
import { goldShops } from './tables';

const ids = GiftActivity.goldShop;
const NO_LIMIT = -1;

const purchases = defineRunState('gifts.goldShop', newPurchases);
const stock = defineWorldState('gifts.goldShopSold', () => ({ key: '', sold: {} as Tally }));

function soldIn({ world }: Player, run: Run): Tally {
  if (stock.of(world).key !== runKey(run)) stock.reset(world).key = runKey(run);
  return stock.of(world).sold;
}

const limitOf = ({ max }: Limit) => (max > 0 ? max : NO_LIMIT);

function rowsOf(player: Player, run: Run) {
  return editionOf(goldShops, run).wares.map((ware) => {
    const { daily, personal, server } = limitsOf(player, ware, purchases.of(player, run), soldIn(player, run));
    return {
      ...{ id: ware.id, title: ware.title, consume_list: ware.costs ?? [], exchange_list: ware.gives },
      ...{ server_limit: limitOf(server), personal_limit: limitOf(personal), daily_limit: limitOf(daily) },
      ...{ server_left: leftOf(server), personal_left: leftOf(personal), daily_left: leftOf(daily) },
    };
  });
}

export const eventGoldShop = defineFeature({
  name: 'eventGoldShop',

  requests: {
    19089(player) {
      const run = runOf(player, ...ids);
      player.send(19089, { ...headerOf(player, ...ids), point: 0, list: run ? rowsOf(player, run) : [] });
    },

    19090(player, { id, num }) {
      const run = needOpen(player, ...ids);
      const ware = editionOf(goldShops, run).wares.find((each) => each.id === id) ?? refuse('没有这个商品');
      exchange(player, ware, num, purchases.of(player, run), soldIn(player, run));
      player.send(19090, DONE);
    },
  },
});
