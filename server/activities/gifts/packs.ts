/*
 * Sells packs during gift activities and pays gold back on purchases through a rebate. Two kinds
 * of offer are built on the same pack kit: markets, which push how many purchases are left, and
 * gifts, which push how many were made and refuse a pack whose skin the player already has. A sale
 * is routed by product kind to the matching `sell`, and the kit's `sold` hook pushes the new
 * count. The rebate hangs on the general purchase event instead, and keeps the gold it has paid in
 * a state per run.
 */
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { activityStatus } from '#framework/ComCt';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { GOLD_PER_YUAN, ProductKind } from '#recharge/products';
import { defineRunState, headerOf, openRunOf } from '#server/calendar/calendar';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { isSpareSkin } from '#server/heroes/skin/skins';
import { grant, Notice } from '#server/items/rewards';
import { soldOutShelves } from '#server/tasks/welfare/gifts';
import { defineRunPacks, type RunPack } from '../kinds/runPacks';
import { editionOf, hasClosed } from './editions';
import { rebates, sales } from './tables';

/**
 * One matching item is enough, even if the pack's award holds other things as well.
 */
const hasSkinOf = (player: Player, { award }: RunPack) => award.some(({ base_id }) => isSpareSkin(player, base_id));

const packsOf = (run: { unique_id: number }) => editionOf(sales, run).packs;

function defineMarket(kind: 'festivalMarket' | 'market', reply: 19031 | 19301, push: 19032 | 19302) {
  const ids = GiftActivity[kind];
  const { list, sell } = defineRunPacks(`gifts.${kind}`, {
    ids,
    packsOf,
    // The client gets what is left, not what was bought: a limit of 5 with 2 bought is sent as 3.
    sold: (player, _run, { charge_id, limit }, bought) => player.send(push, { charge_id, left_times: limit - bought }),
  });
  return {
    sell,
    send: (player: Player) => player.send(reply, { ...headerOf(player, ...ids), good_list: list(player) }),
  };
}

function defineGift(
  kind: 'festivalGift' | 'limitedShop' | 'limitedGift' | 'skinGift' | 'jadeGift',
  push: 19038 | 19075 | 19077 | 19084 | 19092,
) {
  const ids = GiftActivity[kind];
  const { list, sell } = defineRunPacks(`gifts.${kind}`, {
    ids,
    packsOf,
    sold: (player, { activity_id }, { charge_id }, buy_times) =>
      player.send(push, { ...DONE, activity_id, charge_id, buy_times }),
  });
  function record(player: Player) {
    const header = headerOf(player, ...ids);
    // The edition is looked up from the header, not from an open run, so a record can be built
    // without checking for one.
    const sale = editionOf(sales, header);
    // Show a pack as sold out if the player already has its skin.
    const packs = list(player).map((pack) => (hasSkinOf(player, pack) ? { ...pack, buy_times: pack.limit } : pack));
    return { ...header, ...sale, record_id: sale.hero_base_id, list: packs };
  }
  return {
    sell(player: Player, product: Parameters<typeof sell>[1]) {
      const pack = list(player).find(({ charge_id }) => charge_id === product.id);
      // The refusal comes before the kit's `sell`, so nothing is delivered or counted. A product
      // that is not in the list passes through, and the kit decides about it.
      if (pack && hasSkinOf(player, pack)) refuse('已拥有该时装');
      return sell(player, product);
    },
    record,
  };
}

const festivalMarket = defineMarket('festivalMarket', 19031, 19032);
const market = defineMarket('market', 19301, 19302);
const festivalGift = defineGift('festivalGift', 19038);
const limitedShop = defineGift('limitedShop', 19075);
const limitedGift = defineGift('limitedGift', 19077);
/**
 * Two product kinds, `skinGift` and `limitedSkin`, are sold through this one offer.
 */
const skinGift = defineGift('skinGift', 19084);
const jadeGift = defineGift('jadeGift', 19092);

function sendLimitedShop(player: Player): void {
  const record = limitedShop.record(player);
  player.send(19074, { ...record, slogan: record.gift_name });
}

const rebated = defineRunState('gifts.rebate', () => ({ gold: 0 }));

/** Sends the rebate offer. It counts as closed once the player has received all of its gold. */
function sendRebate(player: Player): void {
  const run = openRunOf(player, ...GiftActivity.rebate);
  const header = headerOf(player, ...GiftActivity.rebate);
  const { tenths, gold } = editionOf(rebates, header);
  // Without an open run nothing is left, which also makes the status below `close`. With 1000 gold
  // on offer and 400 paid, 600 is left.
  const left_gold = run ? gold - rebated.of(player, run).gold : 0;
  const { week, month } = soldOutShelves(player);
  player.send(19088, {
    ...header,
    left_gold,
    percent: tenths,
    month_flag: Number(month),
    week_flag: Number(week),
    status: left_gold > 0 ? header.status : activityStatus.close,
  });
}

/** The two markets, the paid gifts, and the offers behind two city buttons: the limited shop and the rebate. */
export const eventPacks = defineFeature({
  name: 'eventPacks',

  requests: {
    19031: festivalMarket.send,
    19301: market.send,
    19035: (player) => player.send(19035, festivalGift.record(player)),
    19076: (player) => player.send(19076, limitedGift.record(player)),
    19083: (player) => player.send(19083, skinGift.record(player)),
    19091: (player) => player.send(19091, jadeGift.record(player)),
    19074: sendLimitedShop,
    19088: sendRebate,
  },

  sells: {
    [ProductKind.limitedMarket]: festivalMarket.sell,
    [ProductKind.curioPavilion]: market.sell,
    [ProductKind.limitedGift]: festivalGift.sell,
    [ProductKind.jingzhouTrade]: limitedShop.sell,
    [ProductKind.artifactOffer]: limitedGift.sell,
    [ProductKind.skinGift]: skinGift.sell,
    [ProductKind.limitedSkin]: skinGift.sell,
    [ProductKind.jadeGift]: jadeGift.sell,
  },

  on: {
    purchased(player, { price }) {
      const run = openRunOf(player, ...GiftActivity.rebate);
      if (!run) return;
      const { tenths, gold } = editionOf(rebates, run);
      const state = rebated.of(player, run);
      // The payback is rounded down and then capped by what is left. If a yuan were worth 10 gold,
      // a price of 30 at 5 tenths would give 30 * 10 * 5 / 10 = 150, but only 100 if 100 were
      // left.
      const num = Math.min(gold - state.gold, Math.floor((price * GOLD_PER_YUAN * tenths) / 10));
      // Once the cap is reached, or if the payback rounds down to 0, the player gets neither gold
      // nor a new page.
      if (num <= 0) return;
      // The total must be raised before `sendRebate`, which reads it to work out the gold that is
      // left.
      state.gold += num;
      grant(player, [{ base_id: BASE_ID_GOLD, num }], Notice.float);
      sendRebate(player);
    },

    activityChanged(player, run) {
      if (hasClosed(GiftActivity.limitedShop, run)) sendLimitedShop(player);
      if (hasClosed(GiftActivity.rebate, run)) sendRebate(player);
    },
  },
});
