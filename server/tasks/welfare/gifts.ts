/*
 * Sells packs and hands out gifts. Four shelves hold packs, each with its own cycle; a paid
 * product is matched to the first shelf that lists it, counted against its purchase limit and
 * granted. Beside them stand a free gift per day, growth gifts that need a certain recharge total
 * and cost gold, and a reward for sharing. Purchase counts and the daily claim start afresh with
 * their cycle, while a growth gift and the share reward can be had once.
 */
import { type ChargeProduct, chargeProducts } from '#framework/global/tables';
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, definePeriod, definePeriodicState, defineState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { FreeGift, freeGifts, type GiftRow, giftRowsOf, growGiftRowsOf } from '#tasks/welfare/tables';
import { GiftType, ShareRequest, ShareStatus } from '#tasks/welfare/WelfareConst';
import { defineClaims } from '../claims';

/** The product that contains all packs of the day. */
const ALL_DAY_PACKS = 16;

/** Defines the packs of one type. They are restocked every `days` days. */
function defineShelf(name: keyof typeof GiftType, days: number) {
  const period = definePeriod({ days });
  function span({ world }: Player) {
    const { number, end } = period.at(world);
    // Keeps the cycle at 1 or above, also where the period gives a lower number.
    return { number: Math.max(1, number), end };
  }
  const bought = definePeriodicState(
    `welfare.${name}Packs`,
    // Daily packs follow the player's own day, which a developer command can also advance.
    (player) => (days === 1 ? player.day : span(player).number),
    () => ({ times: {} as Record<number, number> }),
  );
  // Both cycle and level choose the rows, so the packs on offer can change as the player rises.
  return { span, bought, rows: (player: Player) => giftRowsOf(GiftType[name], span(player).number, player.role.lev) };
}

type Shelf = ReturnType<typeof defineShelf>;

const day = defineShelf('day', 1);
const week = defineShelf('week', 7);
const month = defineShelf('month', 30);
const advance = defineShelf('advance', 14);
const shelves = [day, week, month, advance];

const dailyGift = defineClaims('welfare.dailyGift', (player) => player.day);
const growthGifts = defineClaims('welfare.growthGifts');
const share = defineState('welfare.share', () => ({ status: ShareStatus.unshared as number }));

const freeAward = (gift: number) => freeGifts.row(gift)?.award ?? refuse('没有这个奖励');

function sendPacks(player: Player): void {
  // Packs get an entry when they are bought, so this list is empty at the start of a cycle.
  const counts = shelves.flatMap(({ bought }) => Object.entries(bought.of(player).times));
  player.send(30108, {
    is_reward: Number(dailyGift.has(player, FreeGift.daily)),
    gift_list: counts.map(([id, buy_times]) => ({ id: Number(id), buy_times })),
    day_cycle: day.span(player).number,
    day_package_id: ALL_DAY_PACKS,
    day_pkg_price: chargeProducts.row(ALL_DAY_PACKS)?.price ?? 0,
    day_pkg_old_price: day.rows(player).reduce((sum, { price }) => sum + price, 0),
    week_cycle: week.span(player).number,
    week_rtime: week.span(player).end,
    month_cycle: month.span(player).number,
    month_rtime: month.span(player).end,
    advance_cycle: advance.span(player).number,
    advance_rtime: advance.span(player).end,
  });
}

function sell(player: Player, shelf: Shelf, rows: readonly GiftRow[]): void {
  const { times } = shelf.bought.of(player);
  // Raises the count of each pack: with a limit of 2, a first and second purchase pass and a third
  // is refused. The bundle comes here with several rows and is answered once for each.
  for (const { gift_id, purchase_time } of rows) {
    const buy_times = (times[gift_id] ?? 0) + 1;
    if (buy_times > purchase_time) refuse('已售完');
    times[gift_id] = buy_times;
    player.send(30109, { ...DONE, gift_id, buy_times });
  }
  const award = rows.flatMap((row) => row.award);
  grant(player, award);
}

function sellPack(player: Player, { id }: ChargeProduct): void {
  // The bundle's id stands for all rows of the daily shelf; other ids are matched by `gift_id`.
  const rowsOn = (shelf: Shelf) =>
    shelf.rows(player).filter(({ gift_id }) => gift_id === id || (shelf === day && id === ALL_DAY_PACKS));
  // The first match wins, so a pack id must not occur on two shelves at once.
  const shelf = shelves.find((each) => rowsOn(each).length > 0) ?? refuse('商品未上架');
  sell(player, shelf, rowsOn(shelf));
}

/** Whether the player has bought all packs of the week, and all packs of the month. */
export function soldOutShelves(player: Player) {
  // Only rows offered at the player's level are looked at, and an empty shelf passes as sold out.
  const isSoldOut = ({ rows, bought }: Shelf) =>
    rows(player).every(({ gift_id, purchase_time }) => (bought.of(player).times[gift_id] ?? 0) >= purchase_time);
  return { week: isSoldOut(week), month: isSoldOut(month) };
}

export const welfareGifts = defineFeature({
  name: 'welfareGifts',

  requests: {
    30108: sendPacks,

    30115(player) {
      dailyGift.take(player, FreeGift.daily);
      player.send(30115, DONE);
      grant(player, freeAward(FreeGift.daily));
    },

    30118: (player) => player.send(30118, { gift_list: growthGifts.ids(player).map((id) => ({ id, buy_times: 1 })) }),

    30119(player, { gift_id }) {
      const { money } = player.role;
      const listed = growGiftRowsOf(money, player.world.openTime);
      const row = listed.find((each) => each.gift_id === gift_id) ?? refuse('没有这个礼包');
      // `price` is the recharge total that opens the gift, `present_price` the gold it costs.
      if (money < row.price) refuse(`累计充值满${row.price}元后可购买`);
      // Comes before the payment, so a repeated request is refused before gold is spent.
      growthGifts.take(player, gift_id);
      player.pay('gold', row.present_price);
      player.send(30119, { ...DONE, gift_id, buy_times: 1 });
      grant(player, row.award);
    },

    31006(player, { type }) {
      const saved = share.of(player);
      // The status moves from unshared to claimable to claimed and not back, so a later report
      // opens no second reward.
      if (type === ShareRequest.report && saved.status === ShareStatus.unshared) saved.status = ShareStatus.claimable;
      if (type === ShareRequest.claim) {
        if (saved.status !== ShareStatus.claimable) refuse('没有可领取的分享奖励');
        saved.status = ShareStatus.claimed;
        grant(player, freeAward(FreeGift.share));
      }
      player.send(31006, { ...DONE, status: saved.status });
    },
  },

  sells: {
    [ProductKind.dayGift]: sellPack,
    [ProductKind.weekGift]: sellPack,
    [ProductKind.monthGift]: sellPack,
    [ProductKind.advanceDiscount]: sellPack,
  },

  on: { newDay: sendPacks },
});
