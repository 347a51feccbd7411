/*
 * Runs three kinds of stall: exchanges that take tokens found while idling, snap-up packs for
 * money, and a shop for help points. The exchanges and the help shop use items as their currency,
 * which the event handlers grant: `idleDrops` and `veteran` supply tokens, and the daily visit and
 * gifts to friends supply help points. Purchases are kept per run, and `activityChanged` sends the
 * pages again when a run changes. When an exchange closes, it also takes the tokens that are left.
 */
import { EXCHANGE_IDS, LimitedActivity } from '#activities/limited/LimitedConst';
import { exchangeGoods, exchanges, getGiftSnapUpConfigList, HELP_POINTS, helpWares } from '#activities/limited/tables';
import { activityStatus } from '#framework/ComCt';
import { BASE_ID_HELP } from '#items/PropsConst';
import { ProductKind } from '#recharge/products';
import { defineRunState, headerOf, openRunOf, runOf } from '#server/calendar/calendar';
import { DONE, defineDailyState, defineFeature, type Player, refuse } from '#server/core';
import { shareWithin } from '#server/idle/gains';
import { grant, Notice, owned, pay } from '#server/items/rewards';
import { exchange, newPurchases } from '#server/kit/exchange';
import { defineRunPacks } from '../kinds/runPacks';
import { defineRunShop } from '../kinds/runShop';

const { snapUp, helpShop } = LimitedActivity;
const VETERAN_TOKENS = 1500;

/**
 * Kept for each run, so the purchase limits start anew when the activity comes round again.
 */
const purchases = defineRunState('limited.exchange', newPurchases);
const exchangeOf = (id: number) => exchanges.row(id) ?? refuse('没有这个活动');

function sendExchange(player: Player, { activity_id }: { activity_id: number }): void {
  const run = runOf(player, activity_id);
  const item_num = owned(player, exchangeOf(activity_id).item_id);
  // Without a run the list is empty, but the page is still sent with its header and the number of
  // tokens.
  const bought = Object.entries(run ? purchases.of(player, run).total : {});
  // `Object.entries` gives the shop ids as strings, and the client gets them as numbers.
  const buy_list = bought.map(([id, num]) => ({ shop_id: Number(id), num }));
  player.send(19024, { ...headerOf(player, activity_id), item_num, buy_list });
}

const packs = defineRunPacks('limited.snapUp', {
  ids: [snapUp],
  // The choice of packs depends on the start of the run, the opening time of the server and the
  // player's level at the time of asking.
  packsOf: (run, { world, role }) =>
    getGiftSnapUpConfigList(run.start_time, world.openTime, role.lev).map((row) => ({
      charge_id: row.gift_id,
      limit: row.purchase_time,
      award: row.award,
    })),
  sold: (player, _run, { charge_id }, num) => player.send(19027, { activity_id: snapUp, shop_id: charge_id, num }),
});

function sendSnapUp(player: Player): void {
  const buy_list = packs.list(player).map(({ charge_id, buy_times }) => ({ shop_id: charge_id, num: buy_times }));
  player.send(19026, { ...headerOf(player, snapUp), buy_list });
}

const helpStock = defineRunShop('limited.helpShop', [helpShop], () => helpWares.rows());
const helpVisit = defineDailyState('limited.helpVisit', () => ({ isMade: false }));
const helpPoints = (num: number) => [{ base_id: BASE_ID_HELP, num }];

function sendHelpShop(player: Player): void {
  const header = headerOf(player, helpShop);
  player.send(19096, {
    ...header,
    is_show_icon: Number(header.status === activityStatus.open),
    list: helpStock.list(player),
    point: owned(player, BASE_ID_HELP),
    is_get_today: Number(helpVisit.of(player).isMade),
  });
}

/** The exchange shops for tokens that players find while idling, the snap-up packs, and the shop for help points. */
export const limitedStalls = defineFeature({
  name: 'limitedStalls',

  requests: {
    19024: sendExchange,
    19025(player, { activity_id, shop_id, num }) {
      const { item_id, list } = exchangeOf(activity_id);
      // Takes a run even when it is not open, so tokens can still be spent after they have stopped
      // dropping.
      const run = runOf(player, activity_id) ?? refuse('活动已结束');
      // The goods of all exchanges share one table. The check against `list` keeps a player from
      // buying another exchange's goods with these tokens.
      const row = (list.includes(shop_id) && exchangeGoods.row(shop_id)) || refuse('没有这个商品');
      const costs = [{ base_id: item_id, num: row.price }];
      const ware = { id: shop_id, gives: row.award, costs, limit: row.purchase_times, level: row.level };
      const bought = exchange(player, ware, num, purchases.of(player, run));
      player.send(19025, { ...DONE, activity_id, shop_id, num: bought, item_num: owned(player, item_id) });
    },

    19026: sendSnapUp,

    19096: sendHelpShop,
    19097(player, { id, num }) {
      helpStock.buy(player, id, num);
      player.send(19097, DONE);
    },
    19098(player) {
      const visit = helpVisit.of(player);
      // A repeated visit, or one without an open run, ends silently. Outside a run the day's visit
      // is not used up.
      if (visit.isMade || !openRunOf(player, helpShop)) return;
      visit.isMade = true;
      grant(player, helpPoints(HELP_POINTS.visit), Notice.float);
    },
  },

  sells: { [ProductKind.snapUp]: packs.sell },

  on: {
    /**
     * Adds tokens to the idle gains, for the part of the idle time in which the activity was open. The activity may be
     * over by the time the player opens the chest.
     */
    idleDrops(player, drops, idled) {
      for (const { activity_id, item_id, minutes } of exchanges.rows()) {
        const run = runOf(player, activity_id);
        // `share` is the part of the idle time that falls within the run, from 0 to 1.
        const share = run ? shareWithin(idled, run.start_time, run.end_time) : 0;
        // `minutes` is the time for one token, so dividing by the share makes tokens rarer over
        // the whole idle time. At 6 minutes and 3 open hours out of 15, the share is 0.2 and a
        // token takes 30 minutes: 900 / 30 = 30 tokens, the same as 180 / 6. The check for 0 also
        // prevents a division by zero.
        if (share > 0) drops.push({ base_id: item_id, minutes: minutes / share });
      }
    },

    deed(player, deed, _advanced, gained) {
      if (deed !== 'friendGift' || !openRunOf(player, helpShop)) return;
      // One deed can stand for several gifts, so the points are multiplied by `gained`.
      grant(player, helpPoints(HELP_POINTS.gift * gained), Notice.silent);
    },

    newDay: (player) => openRunOf(player, helpShop) && sendHelpShop(player),

    activityChanged(player, run) {
      if (run.activity_id === snapUp) sendSnapUp(player);
      if (run.activity_id === helpShop) sendHelpShop(player);
      // Other activities must stop here, because `exchangeOf` refuses an id that has no exchange.
      if (!EXCHANGE_IDS.some((id) => id === run.activity_id)) return;
      const base_id = exchangeOf(run.activity_id).item_id;
      const num = owned(player, base_id);
      // When the shop closes, unspent tokens are lost.
      if (run.status === activityStatus.close && num > 0) pay(player, [{ base_id, num }]);
      // Comes after the payment, so that the client sees the tokens gone.
      sendExchange(player, run);
    },

    veteran(player) {
      // Any run counts, open or not. With two exchanges running, the player gets 1500 of each
      // token.
      const open = exchanges.rows().filter(({ activity_id }) => runOf(player, activity_id));
      const tokens = open.map(({ item_id }) => ({ base_id: item_id, num: VETERAN_TOKENS }));
      grant(player, tokens, Notice.silent);
    },
  },
});
