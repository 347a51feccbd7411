import * as Id from '#items/PropsConst';
import { kfTabType, refreshShopType, shopType, tabType } from '../ShopConst';

/** A tab of a shop window. */
export interface ShopPageInfo {
  tab: number;
  name: string;
  /** A `shopType`. If `refreshWord` is set, it is a `refreshShopType`. */
  type: number;
  /** The base id of the money in which the shop's prices are. */
  money: number;
  /** What the shopkeeper says. */
  patter: string;
  /** The caption of the button that draws new goods. Only shops whose goods the server draws have it. */
  refreshWord?: string;
}

const page = (tab: number, name: string, type: number, money: number, patter: string, refreshWord?: string) => ({
  tab,
  name,
  type,
  money,
  patter,
  refreshWord,
});

// biome-ignore format: one page to a line
export const SHOP_PAGES: readonly ShopPageInfo[] = [
  page(tabType.Normal, '道具', shopType.Normal, Id.BASE_ID_GOLD, '南北奇货，童叟无欺！'),
  page(tabType.Hero, '将魂', refreshShopType.Hero, Id.BASE_ID_HERO_SOUL, '将魂不散，可换英雄归来。', '重置'),
  page(tabType.Expedition, '远征', shopType.Expedition, Id.BASE_ID_EXPLOIT, '将军远征辛苦，论功行赏。'),
  page(tabType.Arena, '竞技', shopType.Arena, Id.BASE_ID_PRESTIGE, '擂台扬了名，豪杰自来投。'),
  page(tabType.Guild, '军团', shopType.Guild, Id.BASE_ID_CONTRIBUTION, '自家弟兄的货，只认贡献。'),
  page(tabType.Treasure, '寻宝', refreshShopType.Treasure, Id.BASE_ID_EXPLORE, '压箱底的宝贝，件件孤品。', '刷新'),
  page(tabType.Fashion, '时装', shopType.fashion, Id.BASE_ID_FASHION, '上好的蜀锦，裁一身新行头？'),
  page(tabType.hrs, '战马', shopType.hrs, Id.BASE_ID_HRS, '好马还得配好料。'),
];

export const CROSS_SHOP_PAGES: readonly ShopPageInfo[] = [
  page(kfTabType.warlords, '逐鹿', shopType.Warlords, Id.BASE_ID_ZL_SCORE, '中原逐鹿，胜者先挑。'),
  page(kfTabType.kfLol, '段位', shopType.KfLol, Id.BASE_ID_HONOUR, '荣誉在身，何物不可得？'),
  page(kfTabType.swd, '剑门', shopType.swd, Id.BASE_ID_SWD, '剑门天下险，货也天下稀。'),
  page(kfTabType.dzr, '龙战', shopType.dzr, Id.BASE_ID_DZR, '龙战于野，赏格从优。'),
  page(kfTabType.siege, '攻城', shopType.siege, Id.BASE_ID_SIEGE, '先登者，当受上赏！'),
];
