import { Item } from '#content/items/items.data';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { HeroConst } from '#heroes/roster/HeroConst';
import { sellGoodsType } from '#items/bag/BackpackConst';
import { isChoiceGift } from '#items/catalogue';
import { moneyByLabel } from '#items/money';
import { ItemGroup } from '#items/PropsConst';
import { GnrlConst } from '#office/GnrlConst';
import { configOf } from '#server/items/bag';
import { nextTier, parseGoods } from '#shop/goodsRules';
import {
  ERecruitType,
  FAMOUS_TEN_GOLD,
  FRIEND_ONCE_COUNT,
  RECRUIT_ORDER,
  RECRUIT_TEN_COUNT,
} from '#shop/recruit/RecruitConst';
import { refreshShopType, shopType } from '#shop/ShopConst';
import { goodsRows } from '#shop/tables';
import type { FreePlayer } from '../FreePlayer';
import { bagOf } from './growth';

/** Gold that is kept for the costs of the daily modes. */
const POCKET_GOLD = 500;
/** What the bot buys in the modes' shops, in this order. */
const WANTED = [Item.fiveStarFragment, Item.heroOrder, Item.growthPill, Item.weaponIron];
const MODE_SHOPS = [
  ...[shopType.Expedition, shopType.Arena, shopType.Guild, shopType.Warlords],
  ...[shopType.KfLol, shopType.swd, shopType.dzr, shopType.siege, shopType.GodAnimalLotto],
];
/** What the bot buys in the market. */
const BARGAINS = [RECRUIT_ORDER, HeroConst.HJJDAN_SGC];
const REALMS = 4;

/** Opens boxes. From a gift with a choice it takes the first item. */
function openGifts(bot: FreePlayer): void {
  for (const { id, base_id, quantity } of bagOf(bot)) {
    const config = configOf(base_id);
    if (config.can_sell && config.group === ItemGroup.material)
      bot.ask(17017, { type: sellGoodsType.backpack, list: [{ id, quantity }] });
    if (config.group !== ItemGroup.gift) continue;
    const [choice] = config.select_items;
    if (isChoiceGift(config) && choice) bot.ask(17037, { id, select_id: choice.item_id, num: quantity });
    else bot.ask(17008, { id, quantity });
  }
}

function recruit(bot: FreePlayer): void {
  const { free_war, free_famous, war_item_count, famous_item_count } = bot.look(30401);
  for (let left = free_war + war_item_count; left > 0; left--) bot.ask(30402, { type: ERecruitType.war, times: 1 });
  for (let left = free_famous + famous_item_count; left > 0; left--)
    bot.ask(30402, { type: ERecruitType.famous, times: 1 });
  while (bot.role.energy >= FRIEND_ONCE_COUNT && bot.ask(30402, { type: ERecruitType.friend, times: 1 }));
  while (
    bot.role.gold >= FAMOUS_TEN_GOLD + POCKET_GOLD &&
    bot.ask(30402, { type: ERecruitType.famous, times: RECRUIT_TEN_COUNT })
  );
  if (bot.role.lev < EFunOpenLevel.jiangjunfu) return;
  for (let orders = bot.owns(GnrlConst.ZXLID_SGC); orders > 0; orders--)
    if (!bot.ask(30301, { realm_id: 1 + (orders % REALMS) })) break;
}

/** Spends the moneys of the modes on material that every hero needs. */
function shop(bot: FreePlayer): void {
  for (const type of MODE_SHOPS) {
    const wares = goodsRows.rows().filter(({ shop_type }) => shop_type === type);
    for (const wanted of WANTED) {
      const row = wares.find(({ base_id }) => base_id === wanted);
      const [price] = row ? (nextTier(parseGoods(row))?.loss ?? []) : [];
      if (!row || !price) continue;
      const money = moneyByLabel(price.label)?.base_id ?? 0;
      while (bot.owns(money) >= price.num && bot.ask(12101, { type, id: row.id, num: 1, use_type: 0 }));
    }
  }
}

/** Buys what the market has for coins. */
function visitMarket(bot: FreePlayer): void {
  const type = refreshShopType.Spirit;
  for (const { pos, base_id, lable, is_buy } of bot.look(12110, { type }).list) {
    if (!is_buy && lable === 'coin' && BARGAINS.includes(base_id)) bot.ask(12111, { type, pos });
  }
}

/** Opens gifts, draws heroes and buys things, with all money and items that are not needed elsewhere. */
export function recruitAndShop(bot: FreePlayer): void {
  openGifts(bot);
  shop(bot);
  visitMarket(bot);
  recruit(bot);
}
