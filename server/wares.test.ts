/*
 * Lets a rich veteran try to buy every ware that the helpers collect, on each day of one calendar
 * cycle. The collectors turn pages and tables into `Ware` records: what a ware gives, what it
 * costs, and the product or requests that sell it. `buy` supplies the costs, tries each way
 * through `foresee` and lets `brings` compare the gains with the promise. The test gathers
 * failures and successful sellers over all days, and finally compares those sellers with the
 * features' own lists, so that a shop without a collector is noticed.
 */
import { expect, test } from 'vitest';
import { kitWares } from '#activities/festivals/kitDraw/tables';
import { beastWares } from '#activities/festivals/luckBeast/tables';
import { LimitedActivity } from '#activities/limited/LimitedConst';
import { exchangeGoods, exchanges, getGiftSnapUpConfigList } from '#activities/limited/tables';
import { activityStatus } from '#framework/ComCt';
import { chargeProducts } from '#framework/global/tables';
import { sumAmounts } from '#items/catalogue';
import type { Amount } from '#items/tables';
import { GProtoSendMsg } from '#net/protocol';
import type { NetMessage } from '#net/schema';
import { listedOffers, oneOffGifts, timedOffers } from '#recharge/offers/tables';
import { ProductKind, PURCHASE_COMMAND } from '#recharge/products';
import { nextTier, parseGoods } from '#shop/goodsRules';
import { goodsRows } from '#shop/tables';
import { fundGrades, giftRowsOf, privilegeRows } from '#tasks/welfare/tables';
import { GiftType } from '#tasks/welfare/WelfareConst';
import { carryOut, type Deal, foresee } from '#test/support/deals';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { openRuns, shownDraws, shownWares, type Ware } from '#test/support/wares';
import { CURRENCY_NAMES, type Currency, DAY, type Player } from './core';
import { features } from './features';
import { grant, Notice, owned } from './items/rewards';
import { purchases } from './recharge/purchase';

const CYCLE = 28;
const TOP_UPS = 7;
/**
 * Set anew for each currency every day, so one day's spending cannot make a later purchase fail.
 */
const PLENTY = 100_000_000;
/** The refusal for a lack of points that only fights give. */
const CANNOT_PAY = '积分不足';

const { taskPass, rankedPass, riderPass, minePass, siegePass } = ProductKind;
const PASSES: number[] = [taskPass, rankedPass, riderPass, minePass, siegePass];

/** Requests that have a count but sell nothing: using items, the smithy and bets. The maze's stall is also left out. */
const NO_SALES = [17037, 17051, 17050, 20214, 14245, 14275];

/**
 * Gives the `requests` part of a ware, to be spread into it.
 */
const bySending = (command: number, request: NetMessage) => ({ requests: [{ command, request }] });

function packsOf(player: TestPlayer): Ware[] {
  const { lev } = player.role;
  // The packs on sale depend on the player's current cycles and level, so both are read from the
  // server on each call instead of being worked out here.
  const { day_cycle, week_cycle, month_cycle, advance_cycle } = player.request(30108);
  const { status, start_time } = player.request(19026, { activity_id: LimitedActivity.snapUp });
  const openTime = player.act(({ world }) => world.openTime);
  const rows = [
    ...giftRowsOf(GiftType.day, day_cycle, lev),
    ...giftRowsOf(GiftType.week, week_cycle, lev),
    ...giftRowsOf(GiftType.month, month_cycle, lev),
    ...giftRowsOf(GiftType.advance, advance_cycle, lev),
    ...(status === activityStatus.open ? getGiftSnapUpConfigList(start_time, openTime, lev) : []),
  ];
  return rows.map(({ gift_id, award }) => ({ name: `pack ${gift_id}`, gives: award, product: gift_id }));
}

/** Products that give the player no items: funds, passes and top-ups. */
function productsOf(player: TestPlayer): Ware[] {
  // These wares promise nothing, so `brings` accepts them as soon as the purchase is not refused.
  // If the growth fund's grade has no row, the id becomes 0, for which `buy` finds no way to pay,
  // and the ware is reported as a failure.
  const ids = [
    ...Array.from({ length: TOP_UPS }, (_, index) => index + 1),
    ...player.request(12303).fund_list.map(({ id }) => id),
    fundGrades.row(player.request(30112).grade)?.id ?? 0,
    ...chargeProducts.rows().flatMap(({ id, type }) => (PASSES.includes(type) ? id : [])),
  ];
  return ids.map((product) => ({ name: `product ${product}`, gives: [], product }));
}

function eventWaresOf(player: TestPlayer): Ware[] {
  const open = openRuns(player);
  // The points shops belong to one run of an event and are matched by `unique_id`; the exchange
  // stalls below are matched by `activity_id`, whichever run is open.
  const isOpen = (row: { unique_id: number }) => open.some(({ unique_id }) => unique_id === row.unique_id);
  const stalls = exchanges.rows().filter((row) => open.some(({ activity_id }) => activity_id === row.activity_id));
  // Exchange wares name their cost, so `buy` can hand out the items needed. The points shops name
  // none, and a refusal for lack of points is tolerated by the test.
  return [
    ...stalls.flatMap(({ activity_id, item_id, list }) =>
      list.flatMap((shop_id) => {
        const { award = [], price = 0 } = exchangeGoods.row(shop_id) ?? {};
        const costs = [{ base_id: item_id, num: price }];
        const sale = bySending(19025, { activity_id, shop_id, num: 1 });
        return { name: `exchange ${activity_id} ${shop_id}`, gives: award, costs, ...sale };
      }),
    ),
    ...[
      { command: 19059, wares: kitWares },
      { command: 19067, wares: beastWares },
    ].flatMap(({ command, wares }) =>
      wares
        .rows()
        .filter(isOpen)
        .map(({ shop_id, award }) => ({
          name: `points ${shop_id}`,
          gives: award,
          ...bySending(command, { shop_id, num: 1 }),
        })),
    ),
  ];
}

/** Wares whose pages read them from a table: the reply only says what has been bought. */
const listedWares = (player: TestPlayer): Ware[] => [
  ...packsOf(player),
  ...productsOf(player),
  ...eventWaresOf(player),
  ...player.request(31601).gift_list.flatMap(({ gift_id }) => {
    const { charge_id = 0, award = [] } = timedOffers.row(gift_id) ?? {};
    return { name: `offer ${charge_id}`, gives: award, product: charge_id };
  }),
  ...privilegeRows.rows().map(({ id, loss, award }) => ({
    name: `privilege ${id}`,
    gives: award,
    ...(loss.length > 0 ? bySending(31002, { gift_id: id }) : { product: id }),
  })),
];

/** The wares of the currency shops. They do not depend on the calendar. */
const counters = (player: TestPlayer): Ware[] =>
  goodsRows.rows().flatMap((row) => {
    if (row.lv_limit > player.role.lev) return [];
    const sale = bySending(12101, { type: row.shop_type, id: row.id, num: 1, use_type: 0 });
    // The goods row itself serves as the amount promised, as it has a `base_id` and a `num`. The
    // cost is that of the next tier, for a single piece.
    return { name: `${row.page_name} ${row.id}`, gives: [row], costs: nextTier(parseGoods(row))?.loss ?? [], ...sale };
  });

/**
 * Calls the purchase command's handler directly, with the product id as text, as a typed command
 * would pass it. `void` drops the command's answer.
 */
const purchaseOf = (product: number) => (player: Player) =>
  void purchases.commands?.[PURCHASE_COMMAND]?.(player, [`${product}`]);

/**
 * Compares totals per item, so it does not matter how the amounts are split: a promise of 5 and 5
 * is met by gains of 4 and 6. Gaining more than promised is fine, but a refusal always fails.
 */
function brings({ gained, refusal }: Deal, gives: readonly Amount[]): boolean {
  const sums = sumAmounts(gained);
  const due = sumAmounts(gives.map(({ base_id, num }) => ({ base_id, num })));
  return !refusal && due.every(({ base_id, num }) => sums.some((sum) => sum.base_id === base_id && sum.num >= num));
}

/**
 * Tries to buy the ware. Returns the request or the kind of product that has sold it, or why each attempt has failed.
 */
function buy(player: TestPlayer, { gives, costs = [], product, requests = [], choice }: Ware) {
  if (choice) player.send(19404, choice);
  player.act((self) => {
    // Whoever has less than the price is given the full price, not the difference: with 3 owned
    // and a price of 5, the player ends up with 8.
    const lacking = costs.filter(({ base_id, num }) => owned(self, base_id) < num);
    grant(
      self,
      lacking.map(({ base_id, num }) => ({ base_id, num })),
      Notice.silent,
    );
  });
  // A product goes through the purchase command, and other wares through their requests. The `by`
  // texts must be spelled like those in `due` at the end of the test, or a seller would count as
  // missing.
  const ways = product
    ? [{ by: `kind ${chargeProducts.row(product)?.type}`, work: purchaseOf(product) }]
    : requests.map((request) => ({ by: `request ${request.command}`, work: carryOut(request) }));
  const reasons: string[] = [];
  // Stops at the first way that delivers. The reasons of earlier attempts matter only if none
  // does.
  for (const { by, work } of ways) {
    const deal = foresee(player, work);
    if (brings(deal, gives)) return { by };
    reasons.push(deal.refusal ?? `gives ${JSON.stringify(deal.gained)}`);
  }
  return { reasons };
}

test('a player who can pay gets whatever a page offers, on every day of the calendar', () => {
  const server = new TestServer();
  // Skip the first weeks, whose calendar differs from the later cycles.
  server.advance(CYCLE * DAY);
  // Nobody can buy a skin twice, so start without any.
  const player = server.enter('veteran', '激活月卡 1', '激活月卡 2', '重置武将皮肤', '清空背包');
  const failures: string[] = [];
  const sellers = new Set<string>();
  for (let day = 0; day < CYCLE; day++, server.advance(DAY)) {
    player.act(({ role }) => {
      for (const currency of Object.keys(CURRENCY_NAMES) as Currency[]) role[currency] = PLENTY;
    });
    player.command('设八卦层数 8');
    // Pushes one offer from each table per day, by the day's index, so a table with 10 rows adds
    // nothing from the eleventh day on. This comes before the wares are collected, so that the new
    // offers can be among them.
    for (const offers of [timedOffers, listedOffers, oneOffGifts]) {
      const offer = offers.rows()[day];
      if (offer) player.command(`推送礼包 ${offer.id}`);
    }
    player.send(19314);
    const wares = [...shownWares(player), ...shownDraws(player), ...listedWares(player)];
    // The currency shops do not change with the calendar, so trying them on the first day is
    // enough.
    for (const ware of day === 0 ? [...wares, ...counters(player)] : wares) {
      const { by, reasons = [] } = buy(player, ware);
      // One refusal for lack of points excuses the ware, but it does not count as sold, so its
      // request still needs another ware that succeeds.
      if (by) sellers.add(by);
      else if (!reasons.includes(CANNOT_PAY)) failures.push(`${ware.name} on day ${day + 1}: ${reasons.join(', ')}`);
    }
  }
  // Checked after the whole cycle, so that one run lists every failing ware with its day.
  expect(failures).toEqual([]);

  // Each kind of product, and each request that buys something, must have sold a ware. Otherwise the test has missed a
  // shop.
  const kinds = features.flatMap(({ sells = {} }) => Object.keys(sells).map((kind) => `kind ${kind}`));
  const commands = features.flatMap(({ requests = {} }) => Object.keys(requests).map(Number));
  // Takes a request for a sale if its message has a `num` together with an `id` or `shop_id`. A
  // command without a message definition is passed over.
  const forSome = commands.filter((command) => {
    const names = GProtoSendMsg[command]?.map(({ name }) => name) ?? [];
    return names.includes('num') && (names.includes('id') || names.includes('shop_id')) && !NO_SALES.includes(command);
  });
  const due = [...kinds, ...forSome.map((command) => `request ${command}`)];
  expect(due.filter((seller) => !sellers.has(seller))).toEqual([]);
}, 1_800_000);
