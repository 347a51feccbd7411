import { BASE_ID_GOLD } from '#framework/GlobalConst';
import { type ChargeProduct, chargeProducts } from '#framework/global/tables';
import type { Amount } from '#items/tables';
import { GOLD_PER_YUAN, ProductKind, PURCHASE_COMMAND } from '#recharge/products';
import { defineFeature, defineState, type Player, refuse, wholeNumber } from '../core';
import { grant } from '../items/rewards';

/** What a seller answers when the product is of its kind, but not among what it offers now. */
export const NOT_MINE = Symbol('not mine');

/** Hands over a product that has been paid for. A refusal undoes the payment too. */
type Seller = (player: Player, product: ChargeProduct) => unknown;

declare module '../core/feature' {
  interface Feature {
    /** The sellers of a kind are asked in the order of the features, until one does not answer `NOT_MINE`. */
    sells?: Partial<Record<number, Seller>>;
  }

  interface Hooks {
    /** Any product has been bought and handed over; the role's totals already hold its price. */
    purchased: [product: ChargeProduct];
  }
}

/** Purchases by product id. */
export type Tally = Record<number, number>;

/** Counts a purchase of a pack and grants its contents. A `limit` of 0 is none. */
export function sellPack(player: Player, tally: Tally, id: number, limit: number, award: readonly Amount[]): void {
  tally[id] = (tally[id] ?? 0) + 1;
  if (limit > 0 && tally[id] > limit) refuse('该礼包已售完');
  grant(player, award);
}

/** The top-ups that have been bought before. The first of each is doubled, and the later ones bring its `gift`. */
const topUps = defineState('recharge.topUps', () => ({ bought: [] as number[], season: 0 }));

/** After so many server days the first top-ups are doubled anew. */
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
    // Not on `newDay`, whose pushes a player who was away would miss.
    heartbeat(player) {
      const { bought, season } = topUps.of(player);
      if (bought.length === 0 || season >= seasonOf(player)) return;
      topUps.reset(player);
      sendTopUps(player);
      player.send(19231, { status: 1 });
    },
  },
});
