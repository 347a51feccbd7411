/*
 * Runs the shops whose stock is drawn at random for each player and can be drawn again by
 * refreshing. A stall is created when it is first needed and then kept, so the offers and their
 * sold marks last until the next refresh. Refreshes use up free ones first and then paid ones,
 * which a daily counter limits. Buying goes by the stored stall, so the client sends only a shop
 * and a position.
 */
import { moneyByLabel } from '#items/money';
import { did, lifetime } from '#server/tasks/deeds';
import type { RefreshGoods } from '#shop/goodsRules';
import { KIT_MARKET_LEVEL, refreshShopType } from '#shop/ShopConst';
import { itemsOf } from '#shop/stock';
import { type RefreshShopRow, refreshShopRows } from '#shop/tables';
import { defineDailyState, defineFeature, defineState, type Player, refuse } from '../core';
import { grant, Notice, pay } from '../items/rewards';

interface Stall {
  list: Omit<RefreshGoods, 'type'>[];
  /** When all free refreshes will be available again. */
  restedAt: number;
}

/** The market's position at which the tutorial has beginners buy something for coins. */
const GUIDED_POSITION = 4;

const MARKET: readonly number[] = [refreshShopType.Spirit, refreshShopType.Weapon, refreshShopType.Kit];

const stalls = defineState('refreshShops', () => ({ byType: {} as Record<number, Stall> }));
const today = defineDailyState('refreshShops.today', () => ({ paidRefreshes: {} as Record<number, number> }));

const shopOf = (type: number) => refreshShopRows.row(type) ?? refuse('商店不存在');

/**
 * Buying and refreshing call this, but listing a shop does not, so a player below the level can
 * still see the goods.
 */
function needOpen(player: Player, type: number): void {
  if (type === refreshShopType.Kit) player.needLevel(KIT_MARKET_LEVEL);
}

function drawGoods({ dice, role }: Player, { size, stock, discounts }: RefreshShopRow): Stall['list'] {
  // Goods above the player's level or without any item to give are left out before drawing, so no
  // position can end up with them.
  const offered = stock.filter((each) => each.lev <= role.lev && itemsOf(each).length > 0);
  return Array.from({ length: size }, (_, index) => {
    const pos = index + 1;
    // A good with a fixed `pos` always takes its place when it is offered. The other positions are
    // drawn by weight from everything on offer, so the same good can appear more than once.
    const drawn = offered.find((staple) => staple.pos === pos) ?? dice.weighted(offered, ({ weight }) => weight);
    const discount = dice.pick(discounts);
    // A discount counts tenths of the price, and 0 means the full price. A price of 55 with a
    // discount of 7 gives 38.5, which is rounded up to 39.
    const price = Math.ceil((drawn.price.num * (discount || 10)) / 10);
    const base_id = dice.pick(itemsOf(drawn));
    return { pos, base_id, bind: 1, num: drawn.num, lable: drawn.price.label, price, discount, is_buy: 0 };
  });
}

function stallOf(player: Player, shop: RefreshShopRow): Stall {
  const { byType } = stalls.of(player);
  const stall = byType[shop.shop_type] ?? { list: drawGoods(player, shop), restedAt: 0 };
  byType[shop.shop_type] = stall;
  return stall;
}

/** The free refreshes that are available, and the seconds until the next one is. */
function freeRefreshes(player: Player, shop: RefreshShopRow) {
  const stall = stallOf(player, shop);
  // One timestamp stands for all free refreshes, each of which adds one period to it. With 3
  // refreshes of 7200 seconds and 13800 seconds to go, two are missing, so 1 is left and the next
  // one returns in 13800 - 7200 = 6600 seconds.
  const longest = shop.total_free_refresh * shop.free_refresh_time;
  stall.restedAt = player.world.endOfWait(stall.restedAt, longest);
  const wait = Math.ceil(stall.restedAt - player.world.now);
  if (wait <= 0) return { left: shop.total_free_refresh, nextIn: 0 };
  const missing = Math.ceil(wait / shop.free_refresh_time);
  return {
    left: Math.max(0, shop.total_free_refresh - missing),
    nextIn: wait - (missing - 1) * shop.free_refresh_time,
  };
}

const paidRefreshes = (player: Player, type: number) => today.of(player).paidRefreshes[type] ?? 0;

/**
 * Whether the market's guide can run: the player has not bought anything there yet, and can afford the goods that the
 * guide points at.
 */
export function fitsMarketGuide(player: Player): boolean {
  // Looking up the stall creates it if the player has none, so this check can already draw the
  // market's goods.
  const goods = stallOf(player, shopOf(refreshShopType.Spirit)).list.find(({ pos }) => pos === GUIDED_POSITION);
  return lifetime.of(player, 'marketBuy') === 0 && goods !== undefined && player.role.coin >= goods.price;
}

function sendShop(player: Player, shop: RefreshShopRow): void {
  const { shop_type: type, total_refresh, total_free_refresh } = shop;
  const { left, nextIn } = freeRefreshes(player, shop);
  player.send(12110, {
    type,
    list: stallOf(player, shop).list,
    total_refresh,
    total_free_refresh,
    refresh_count_left: total_refresh - paidRefreshes(player, type),
    free__count_left: left,
    free_refresh_time: nextIn,
  });
}

export const refreshShops = defineFeature({
  name: 'refreshShops',
  errorReply: 12199,

  requests: {
    12110(player, { type }) {
      const shop = shopOf(type);
      const stall = stallOf(player, shop);
      // Once everything is bought, opening the hero shop restocks it without using a refresh.
      // Other shops stay empty until the player refreshes them.
      if (type === refreshShopType.Hero && stall.list.every(({ is_buy }) => is_buy))
        stall.list = drawGoods(player, shop);
      sendShop(player, shop);
    },

    12111(player, { type, pos }) {
      needOpen(player, type);
      // Price and item come from the stall as it was drawn, so the player pays what was listed
      // even if the level has changed since.
      const goods = stallOf(player, shopOf(type)).list.find((each) => each.pos === pos) ?? refuse('商品不存在');
      const money = moneyByLabel(goods.lable) ?? refuse('商品不存在');
      if (goods.is_buy) refuse('商品已售罄');
      goods.is_buy = 1;
      pay(player, [{ base_id: money.base_id, num: goods.price }]);
      // Show no popup: it would interrupt the tutorial, and slow down players who buy everything.
      did(player, MARKET.includes(type) ? 'marketBuy' : 'shopBuy');
      grant(player, [{ base_id: goods.base_id, num: goods.num }], Notice.float);
      player.send(12111, { res: 1, code: 0, type, pos });
    },

    12112(player, { type }) {
      needOpen(player, type);
      const shop = shopOf(type);
      const stall = stallOf(player, shop);
      if (freeRefreshes(player, shop).left > 0) {
        // Counting from the later of the two times adds a period to a wait that is still running,
        // but starts from now when all refreshes had returned. Otherwise the time since then would
        // count as extra refreshes.
        stall.restedAt = Math.max(stall.restedAt, player.world.now) + shop.free_refresh_time;
      } else {
        if (paidRefreshes(player, type) >= shop.total_refresh) refuse('今日刷新次数已用完');
        today.of(player).paidRefreshes[type] = paidRefreshes(player, type) + 1;
        pay(player, Object.values(shop.refresh_loss_1));
      }
      // The whole list is replaced, so goods already bought give way to new ones that can be
      // bought.
      stall.list = drawGoods(player, shop);
      player.send(12112, { res: 1, code: 0 });
      sendShop(player, shop);
    },
  },
});
