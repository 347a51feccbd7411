import { sumAmounts } from '#items/catalogue';
import { BASE_ID_ICON } from '#items/PropsConst';
import type { Amount, ConfigReward } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { MAX_PURCHASES } from './ShopConst';
import type { GoodsRow, TierRow } from './tables';

export type Counters = Omit<RecvRecord<12100>['goods'][number], 'id'>;

export type PriceTier = Omit<TierRow, 'loss'> & { loss: ConfigReward[] };

/**
 * A good of a currency shop. Its price tiers are in ascending order, and it has the server's purchase counters once
 * they have arrived.
 */
export type ShopGoods = Omit<GoodsRow, 'today_buy_loss'> & { today_buy_loss: PriceTier[] } & Partial<Counters>;

/** A good that the server has drawn for the shop `type`. `lable` is the label of the money that it costs. */
export type RefreshGoods = RecvRecord<12110>['list'][number] & { type: number };

export type RefreshShopList = Omit<RecvRecord<12110>, 'list'> & { list: RefreshGoods[] };

export const parseGoods = (row: GoodsRow): ShopGoods => ({
  ...row,
  today_buy_loss: Object.values(row.today_buy_loss)
    .map((tier) => ({ ...tier, loss: Object.values(tier.loss) }))
    .sort((a, b) => a.min_count - b.min_count),
});

/** The purchase limits of a good. If there are several, the last one is shown, and its count decides the price tier. */
export const limitsOf = (goods: ShopGoods) =>
  (['total', 'today', 'week'] as const)
    .map((kind) => ({ kind, count: goods[`${kind}_buy_count`] ?? 0, max: goods[`${kind}_buy_count_max`] ?? 0 }))
    .filter(({ max }) => max > 0);

/** How many more times the player can buy a good within all its limits. */
export const purchasesLeft = (goods: ShopGoods): number =>
  Math.max(0, Math.min(MAX_PURCHASES, ...limitsOf(goods).map(({ count, max }) => max - count)));

/**
 * The price tier for a purchase, if the player has made `count` purchases before. If no tier covers that number, this
 * is the last tier.
 */
export function tierAt(tiers: readonly PriceTier[], count: number): PriceTier | undefined {
  const fits = ({ min_count, max_count }: PriceTier, index: number) =>
    min_count <= count && count <= max_count && count < (tiers[index + 1]?.min_count ?? 0);
  return tiers.find(fits) ?? tiers.at(-1);
}

/**
 * The price tier for the next purchase; `later` skips that many purchases first. Goods without a limit always cost
 * their last tier.
 */
export function nextTier(goods: ShopGoods, later = 0): PriceTier | undefined {
  const governing = limitsOf(goods).at(-1);
  return governing ? tierAt(goods.today_buy_loss, governing.count + later) : goods.today_buy_loss.at(-1);
}

/** The total price of the next purchases, each at its own tier. */
export const totalCost = (goods: ShopGoods, purchases: number): Amount[] =>
  sumAmounts(Array.from({ length: purchases }, (_, later) => nextTier(goods, later)?.loss ?? []).flat());

/**
 * Whether a good costs coins and has a daily or lifetime limit that the player hasn't reached. Such goods light a red
 * dot.
 */
export const isCoinBargain = (goods: ShopGoods, tiers = goods.today_buy_loss): boolean =>
  limitsOf(goods).some(({ kind, count, max }) => kind !== 'week' && count < max) &&
  tiers.some(({ loss }) => loss[0]?.base_id === BASE_ID_ICON);

/** A price as text. Only multiples of 10,000 are abbreviated, so that the player always sees the exact price. */
export const priceText = (price: number): string =>
  price >= 1e4 && price % 1e4 === 0 ? `${price / 1e4}万` : String(price);
