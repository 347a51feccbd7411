import { byId, type Filling, fill } from '#content/build/tables';
import { cast } from '#content/heroes/cast/cast.data';
import { Item } from '#content/items/items.data';
import { loss, needsItems } from '#content/items/rewards';
import { itemConfigs } from '#items/tables';
import { shopType } from '#shop/ShopConst';
import { type GoodsRow, goodsRows, type TierRow } from '#shop/tables';

/** The caption and the currency of each shop. */
const SHOPS: Record<keyof typeof shopType, [name: string, money: number]> = {
  Normal: ['道具商城', Item.gold],
  Expedition: ['远征商城', Item.exploit],
  Arena: ['竞技商城', Item.prestige],
  Guild: ['军团商城', Item.contribution],
  General: ['召唤商店', Item.summonsJade],
  Disabled: ['隐藏商店', Item.gold],
  Warlords: ['逐鹿商城', Item.warlordsPoint],
  GodAnimalLotto: ['神器商城', Item.ancientIron],
  KfLol: ['段位商城', Item.honour],
  fashion: ['时装商城', Item.brocade],
  swd: ['剑门商城', Item.ringCoin],
  dzr: ['龙战商城', Item.teamArenaCoin],
  hrs: ['战马商城', Item.horseSoul],
  dice: ['骰子商店', Item.gold],
  siege: ['攻城商城', Item.siegeMerit],
};

export interface Terms {
  daily?: number;
  weekly?: number;
  /** Lifetime purchase limit. */
  total?: number;
  lev?: number;
  vip?: number;
  /**
   * Discounts on the first purchases: how many purchases, and how many tenths of the price each of them costs. The
   * entries apply one after another.
   */
  sale?: [purchases: number, tenths: number][];
  /** The currency, if it is not the shop's own. */
  money?: number;
  /** Whether the shop shows how many of the hero's fragments the player has. */
  own?: boolean;
}

export type Ware = [item: number, num: number, price: number, terms?: Terms];

/** The named heroes with this star. */
export const named = (star: number) =>
  cast.filter((hero) => hero.kind === 'hero' && hero.star === star).map(({ id }) => id);

const NO_END = 999_999;

function tiers(money: number, price: number, sale: Terms['sale'] = []): TierRow[] {
  let made = 0;
  return [...sale, [NO_END, 0] as const].map(([purchases, discount]) => {
    const min_count = made;
    made += purchases;
    const cost = loss(money, (price * (discount || 10)) / 10);
    return { min_count, max_count: Math.min(NO_END, made - 1), discount, loss: [cost] };
  });
}

/**
 * Adds goods to a shop that sells for a currency. They are numbered from `firstNumber`. If another feature adds goods
 * to the same shop, it needs numbers that are still free: `shelf('hrs', wares, 101)`.
 */
export function shelf(shop: keyof typeof shopType, wares: Ware[], firstNumber = 1): Filling {
  const shop_type = shopType[shop];
  const [page_name, money] = SHOPS[shop];
  const rows = wares.map(
    ([base_id, num, price, terms = {}], index): GoodsRow => ({
      id: shop_type * 1000 + firstNumber + index,
      sort: firstNumber + index,
      shop_type,
      tab: Math.floor(shop_type / 100),
      page: 1,
      page_name,
      base_id,
      num,
      bind: 1,
      limit: terms.daily ?? 0,
      week_limit: terms.weekly ?? 0,
      total_limit: terms.total ?? 0,
      lv_limit: terms.lev ?? 0,
      vip_limit: terms.vip ?? 0,
      player_own: Number(terms.own ?? 0),
      shop_desc: terms.vip ? `VIP${terms.vip}可购买` : '',
      today_buy_loss: tiers(terms.money ?? money, price, terms.sale),
    }),
  );
  return fill(goodsRows, byId(rows), (row, needs) => {
    const prices = Object.values(row.today_buy_loss);
    needs.row(itemConfigs, row.base_id);
    needs.that(prices.length === 1 || row.limit || row.week_limit || row.total_limit, 'a sale needs a limit');
    for (const tier of prices) needsItems(needs, Object.values(tier.loss));
  });
}
