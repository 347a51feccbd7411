import { BASE_ID_GOLD } from '#framework/GlobalConst';
import { type ChargeProduct, chargeProducts } from '#framework/global/tables';
import type { Amount } from '#items/tables';
import { GOLD_PER_YUAN, ProductKind, PURCHASE_COMMAND } from '#recharge/products';
import { defineFeature, defineState, type Player, refuse, wholeNumber } from '../core';
import { grant } from '../items/rewards';

/** A seller returns this if it sells such products, but not the requested one at the moment. */
export const NOT_MINE = Symbol('not mine');

/** Hands over a product that has been paid for. If it refuses, the payment is undone, too. */
type Seller = (player: Player, product: ChargeProduct) => unknown;

declare module '../core/feature' {
  interface Feature {
    /**
     * Sellers by product kind. They are asked in the order of the feature list, until one does not return `NOT_MINE`.
     */
    sells?: Partial<Record<number, Seller>>;
  }

  interface Hooks {
    /** The player has bought a product of any kind and received it. The role's totals already include the price. */
    purchased: [product: ChargeProduct];
  }
}

/** By product id: how often it was bought. */
export type Tally = Record<number, number>;

/**
 * Counts the purchase of a pack and grants its contents. Refuses if the pack was already bought `limit` times. 0 means
 * no limit.
 */
export function sellPack(player: Player, tally: Tally, id: number, limit: number, award: readonly Amount[]): void {
  tally[id] = (tally[id] ?? 0) + 1;
  if (limit > 0 && tally[id] > limit) refuse('该礼包已售完');
  grant(player, award);
}

/**
 * The top-ups that the player has bought before. The first purchase of each gives double gold, and later ones add its
 * `gift`.
 */
const topUps = defineState('recharge.topUps', () => ({ bought: [] as number[], season: 0 }));

/** After this many server days, the first purchase of each top-up is doubled again. */
const SEASON_DAYS = 90;
const seasonOf = ({ world }: Player) => Math.floor((world.serverDay - 1) / SEASON_DAYS);

function goldOf(player: Player, { id, gold, gift }: ChargeProduct): number {
  if (gift === 0) return gold;
  return gold + (topUps.of(player).bought.includes(id) ? gift : gold);
}

const sendTopUps = (player: Player) =>
  player.send(12406, { reward_list: topUps.of(player).bought.map((id) => ({ id })) });

function credit(player: Player, product: ChargeProduct): void {
  const { role, world } = player;
  role.money += product.price;
  role.every_day_charge += product.price;
  role.vip_exp += product.price * GOLD_PER_YUAN;
  if (product.gold > 0) grant(player, [{ base_id: BASE_ID_GOLD, num: goldOf(player, product) }]);
  const sellers = world.server.options.features.flatMap(({ sells }) => sells?.[product.type] ?? []);
  if (!sellers.some((sell) => sell(player, product) !== NOT_MINE)) refuse('该商品当前未在售');
  player.emit('purchased', product);
}

export const purchases = defineFeature({
  name: 'purchases',

  requests: { 12406: sendTopUps },

  commands: {
    [PURCHASE_COMMAND]: (player, [id]) =>
      credit(player, chargeProducts.row(wholeNumber(id, 1)) ?? refuse('没有这个商品')),
  },

  sells: {
    [ProductKind.topUp](player, { id, gift }) {
      const state = topUps.of(player);
      if (state.bought.length === 0) state.season = seasonOf(player);
      if (gift > 0 && !state.bought.includes(id)) state.bought.push(id);
      sendTopUps(player);
    },
  },

  on: {
    // Use the heartbeat rather than `newDay`. For a player who was away, `newDay` runs during the login, when pushes
    // still get lost.
    heartbeat(player) {
      const { bought, season } = topUps.of(player);
      if (bought.length === 0 || season >= seasonOf(player)) return;
      topUps.reset(player);
      sendTopUps(player);
      player.send(19231, { status: 1 });
    },
  },
});
