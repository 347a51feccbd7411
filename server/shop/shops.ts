import { EFunOpenLevel } from '#framework/GlobalConst';
import { HeroConst } from '#heroes/roster/HeroConst';
import { gskCfg, SKIN_OWNED } from '#heroes/skin/tables';
import { SOUL_OWNED, soulItems } from '#heroes/soul/tables';
import { hasSkinForGood, isSpareSkin } from '#server/heroes/skin/skins';
import { isSpareSoul } from '#server/heroes/soul/souls';
import { did } from '#server/tasks/deeds';
import { type Counters, limitsOf, parseGoods, purchasesLeft, totalCost } from '#shop/goodsRules';
import { ASKED_SHOPS, MAX_PURCHASES, shopType } from '#shop/ShopConst';
import { type GoodsRow, goodsRows } from '#shop/tables';
import { dayOf, defineFeature, defineState, type Player, refuse, wholeNumber } from '../core';
import { grant, Notice, pay } from '../items/rewards';

declare module '../core/feature' {
  interface Hooks {
    /** The player has bought something in the currency shop of this `shopType`. */
    shopped: [type: number];
  }
}

/** For shops inside a building or mode: the player level at which that building or mode opens. */
const SHOP_LEVELS: Partial<Record<number, number>> = {
  [shopType.General]: EFunOpenLevel.jiangjunfu,
  [shopType.dzr]: EFunOpenLevel.dzr,
  [shopType.hrs]: HeroConst.HRS_SGC,
};

type Tally = Record<number, number>;

/** Purchases by the id of the goods. */
const bought = defineState('shops', () => ({
  today: {} as Tally,
  week: {} as Tally,
  total: {} as Tally,
  weekNumber: 0,
}));

/** The number of the week, which begins on Monday. Day 0 was a Thursday. */
const weekOf = ({ world }: Player) => Math.floor((dayOf(world.now) + 3) / 7);

/**
 * How often the player has bought these goods, and their limits. A permanent skin or soul that the player already has
 * counts as sold out.
 */
function countersOf(player: Player, row: GoodsRow): Counters {
  const { id, base_id, limit, week_limit, total_limit, vip_limit } = row;
  const { today, week, total } = bought.of(player);
  const isSpare = isSpareSkin(player, base_id) || isSpareSoul(player, base_id);
  return {
    today_buy_count: today[id] ?? 0,
    today_buy_count_max: limit,
    week_buy_count: isSpare ? week_limit : (week[id] ?? 0),
    week_buy_count_max: week_limit,
    total_buy_count: isSpare ? total_limit : (total[id] ?? 0),
    total_buy_count_max: total_limit,
    check_cond: Number(player.role.vip_lev >= vip_limit),
  };
}

function sendShop(player: Player, type: number): void {
  const rows = goodsRows.rows().filter(({ shop_type, lv_limit }) => shop_type === type && lv_limit <= player.role.lev);
  player.send(12100, { type, goods: rows.map((row) => ({ id: row.id, ...countersOf(player, row) })) });
}

function sendShopsOf(player: Player, concerns: (row: GoodsRow) => boolean): void {
  const types = goodsRows.rows().flatMap((row) => (concerns(row) ? row.shop_type : []));
  for (const type of new Set(types)) sendShop(player, type);
}

export const shops = defineFeature({
  name: 'shops',
  errorReply: 12199,

  requests: {
    12100(player, { type }) {
      if (!Object.values<number>(shopType).includes(type)) refuse('商店不存在');
      sendShop(player, type);
    },

    12101(player, { type, id, num, use_type }) {
      const row = goodsRows.row(id);
      if (row?.shop_type !== type) refuse('商品不存在');
      player.needLevel(Math.max(row.lv_limit, SHOP_LEVELS[type] ?? 0));
      if (player.role.vip_lev < row.vip_limit) refuse('VIP等级不足');
      const skin = gskCfg(row.base_id);
      const isOwned = skin && hasSkinForGood(player, skin.hero_id, skin.skin_id);
      if (isOwned || isSpareSkin(player, row.base_id)) refuse(SKIN_OWNED);
      if (isSpareSoul(player, row.base_id)) refuse(SOUL_OWNED);
      const goods = { ...parseGoods(row), ...countersOf(player, row) };
      if (wholeNumber(num, 1, MAX_PURCHASES) > purchasesLeft(goods)) refuse('超过限购数量');
      pay(player, totalCost(goods, num));
      const { today, week, total } = bought.of(player);
      // Don't count goods without a limit. Their id may later be used for other goods, which would then seem sold out.
      if (limitsOf(goods).length > 0) for (const tally of [today, week, total]) tally[id] = (tally[id] ?? 0) + num;
      // Show no popup for dice: they are rolled at once, and the popup would cover the board.
      grant(
        player,
        [{ base_id: row.base_id, num: row.num * num }],
        type === shopType.dice ? Notice.float : Notice.popup,
      );
      did(player, 'shopBuy', num);
      player.emit('shopped', type);
      const { today_buy_count, week_buy_count, total_buy_count } = countersOf(player, row);
      player.send(12101, { type, id, num, today_buy_count, week_buy_count, total_buy_count, use_type });
      // When the goods are sold out, send the whole shop: the client computes the city's red dot from that.
      if (num === purchasesLeft(goods)) sendShop(player, type);
    },
  },

  on: {
    created(player) {
      bought.of(player).weekNumber = weekOf(player);
    },

    entered: (player) => sendShopsOf(player, ({ shop_type }) => !ASKED_SHOPS.includes(shop_type)),

    // With a new level, new goods appear in the shops. Send their counters, or the client would treat these goods as
    // unlimited.
    levelChanged: (player, from, to) => sendShopsOf(player, ({ lv_limit }) => lv_limit > from && lv_limit <= to),

    vipChanged: (player) => sendShopsOf(player, ({ vip_limit }) => vip_limit > 0),

    // Updates the shops that sell a skin or soul which the player has just got: it can now be sold out there.
    granted(player, rewards) {
      const looks = rewards.filter(({ base_id }) => gskCfg(base_id) || soulItems.row(base_id));
      if (looks.length > 0) sendShopsOf(player, (row) => looks.some(({ base_id }) => base_id === row.base_id));
    },

    newDay(player) {
      const state = bought.of(player);
      state.today = {};
      if (state.weekNumber !== weekOf(player)) {
        state.week = {};
        state.weekNumber = weekOf(player);
      }
      sendShopsOf(player, () => true);
    },
  },
});
