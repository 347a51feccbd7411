import type { RecvRecord } from '#net/protocol';
import type { ItemExAttr } from '../catalogue';
import { ItemGroup } from '../PropsConst';
import type { ItemConfig } from '../tables';
import type { EWayType } from '../tips/TipsConst';

/** The storage kinds. The client asks only for the bag and the artifacts. */
export const storageTypeGroup = { equip: 1, backpack: 2, warehouse: 3, godAnimal: 4 } as const;

/** The pages of the bag window: items, equipment, fragments, divine weapons, silk bags, jade, horses, their fragments, treasures. */
export const EItemType = {
  item: 0,
  equip: 1,
  debris: 2,
  shenbing: 3,
  silkbag: 4,
  ys: 5,
  hrs: 6,
  hrschip: 7,
  seal: 8,
} as const;
export type EItemType = (typeof EItemType)[keyof typeof EItemType];

/** The page of each group that is not on the item page; artifact fragments are on none. */
export const PAGE_OF_GROUP: Partial<Record<number, EItemType | 'none'>> = {
  [ItemGroup.equipment]: EItemType.equip,
  [ItemGroup.treasure]: EItemType.seal,
  [ItemGroup.heroFragment]: EItemType.debris,
  [ItemGroup.artifactPiece]: EItemType.debris,
  [ItemGroup.divineWeapon]: EItemType.shenbing,
  [ItemGroup.silkBag]: EItemType.silkbag,
  [ItemGroup.jade]: EItemType.ys,
  [ItemGroup.jadeExp]: EItemType.ys,
  [ItemGroup.horse]: EItemType.hrs,
  [ItemGroup.horseFragment]: EItemType.hrschip,
  [ItemGroup.artifactFragment]: 'none',
};

/** The storeroom at the head of the bag window, below "assets/ui/". */
export const STOREROOM = 'backpack/bb_bg_di0.webp';

export const COLUMN_MAX_COUNT = 5;
/** A page has at least this many cells. */
export const MAX_GRID_NUM = 25;

export const sellGoodsType = { mingjiang: 1, backpack: 2 } as const;

/** The kinds of the reward popup: plain, with "summon again", with "hunt again". */
export const getAwardTipsType = { normal: 0, general: 1, treasure: 2 } as const;
export type AwardTipsType = (typeof getAwardTipsType)[keyof typeof getAwardTipsType];

/** How a reward notice (17021) reaches the player. Most are held until their feature's own show is over. */
export const Notice = {
  silent: 0,
  popup: 1,
  float: 2,
  floatAndPopup: 3,
  fight: 4,
  summon: 5,
  resolve: 6,
  compose: 7,
  treasureHunt: 8,
  popup2: 9,
  /** Adds up over the fights of an endless trial. */
  endOfFight: 10,
  festival: 11,
  adventure: 12,
  arrow: 13,
  /** The floor dig of the event gift hub. */
  sdgc: 14,
  festival2: 15,
  /** Floats, with the VIP bonus. */
  vipFloat: 16,
  dice: 17,
  festival3: 18,
} as const;
export type Notice = (typeof Notice)[keyof typeof Notice];

/** The red-dot keys of the bag. */
export const BagRed = {
  main: 'BAGREDMAIN_SGC',
  itemPage: 'BAGREDPAGE_SGC',
  equipPage: 'BAGREDEQUIP_SGC',
  debrisPage: 'BAGREDSP_SGC',
  weaponPage: 'BAGREDSB_SGC',
  silkPage: 'BAGREDSK_SGC',
  horseFragments: 'SGC0',
  horseHandbook: 'SGC1',
  entry: (id: number) => `BAGREDIT_SGC${id}`,
} as const;

/** One entry of a storage. An update changes it in place. */
export interface BagItem {
  /** Requests name the entry by it. */
  id: number;
  pos: number;
  base_id: number;
  bind: number;
  quantity: number;
  lev: number;
  color: number;
  exattr: ItemExAttr[];
  /** The fighting value of equipment and artifacts. */
  power?: number;
}

/** What tips are about: a bag entry, a reward, or only a kind. */
export interface TippedItem {
  base_id: number;
  /** The bag id. */
  id?: number;
  quantity?: number;
  exattr?: readonly ItemExAttr[];
  /** Where it was tapped. */
  wayType?: EWayType;
}

/** Part or all of a bag entry. */
export type BagStack = Pick<BagItem, 'id' | 'base_id' | 'quantity'>;

/** Something to show in a reward cell; the count is `num` or `quantity`. */
export interface Goods {
  base_id: number;
  num?: number;
  quantity?: number;
  /** It is the hero of that id, and not its fragment. */
  is_hero?: boolean;
}

export interface GiftData {
  /** The bag id; absent for a gift that is only looked at. */
  id?: number;
  base_id: number;
  /** How many of the gift the entry holds. */
  num: number;
  base_data: ItemConfig;
  /** The choices are offered by realm. */
  isShowRealm: boolean;
  goods_list: GiftChoice[];
}

export interface GiftChoice {
  base_id: number;
  base_data?: ItemConfig;
  bind: number;
  num: number;
  showCbox: boolean;
  is_choice?: boolean;
}

export interface SilkSaleRow {
  baseDt: ItemConfig;
  data: BagItem;
  base_id: number;
  select: boolean;
}

/** The kind and the count kind of a treasure hunt. */
export interface TreasureHunt {
  type: number;
  num: number;
}

export interface BagEvents {
  /** The bag has changed in any way; it follows each of the next three. */
  change: [];
  /** The whole bag has arrived. */
  BAGUPDATE_EVT: [];
  /** Entries of the bag have been added or changed. */
  BAGUPDITEM_EVT: [message: RecvRecord<17001>];
  /** Entries of the bag have been removed. */
  BAGDELITEM_EVT: [message: RecvRecord<17002>];
  /** The same three with their entries, last of all, for the features that work something out from the bag. */
  entriesReplaced: [entries: readonly BagItem[]];
  entriesUpdated: [entries: readonly BagItem[]];
  entriesRemoved: [entries: readonly BagItem[]];
  /** The whole artifact storage has arrived. */
  BAGGODUD_EVT: [];
  /** Entries of the artifact storage have been added or changed. */
  BAGGODUDIT_EVT: [message: RecvRecord<17001>];
  /** Entries of the artifact storage have been removed. */
  BAGGODDELIT_EVT: [message: RecvRecord<17002>];
  /** A page's cells; null is an empty one. */
  BAGSGOODS_EVT: [cells: (BagItem | null)[], page: EItemType];
  /** The bag's red dots have been rebuilt; whether any is lit. */
  BAGREDCGE_SGC: [isRed: boolean];
  /** The bag window has opened, or has been asked for again. */
  shown: [];
  /** A tab of the jade handbook. */
  E1: [handbook: { type: number; dt: { title: string; bIdLs: number[] }[] }];

  /** The item tips. */
  BAGNOMALTS_EVT: [tips: { itemdata: TippedItem; base_data: ItemConfig; is_open_getWay: boolean }];
  /** The fragment tips. */
  BAGDEBRISTS_EVT: [fragment: TippedItem];
  /** The reward popup's list; `is_again` when it was open already. */
  BAGAWGS_EVT: [rewards: { goodsList: readonly Goods[]; type: AwardTipsType; is_again: boolean }];
  /** The hunt that the reward popup offers to repeat. */
  EVT6: [hunt: TreasureHunt];
  /** The player takes that offer. */
  huntAgain: [hunt: TreasureHunt];
  /** The reward popup has closed: what waited for that may show now. */
  awardPopupClosed: [];

  /** Something has been sold from the bag. */
  sold: [];
  /** Heroes could not be compounded, as the roster is full. */
  rosterFull: [];

  /** The entry of the batch-use dialog. */
  BAGBUSD_EVT: [entry: BagStack];
  /** The entry of the sale dialog. */
  BAGSELL_EVT: [entry: BagStack];
  /** The entry of the compound dialog. */
  BAGSDCTS_EVT: [entry: Pick<BagItem, 'base_id' | 'quantity'>];
  /** The choice-gift dialog. */
  SNGIFTSL_EVT: [gift: GiftData];
  /** One of its boxes has been ticked or cleared. */
  BAGSGCH_EVT: [choice: GiftChoice];
  /** The equipment bulk sale; `showTips` warns of orange or better pieces. */
  BAGSESAUI_EVT: [summary: { num: number; price: number; showTips: boolean }];
  /** The silk-bag sale's rows and totals. */
  E2: [rows: SilkSaleRow[], count: number, price: number];
  /** The silk-bag sale's new totals. */
  E3: [count: number, price: number];
  /** The silk-bag sale's confirmation. */
  E4: [markup: string, price: number];
  /** Whether all purple, orange and red silk bags are ticked for sale. */
  E5: [purple: boolean, orange: boolean, red: boolean];
}
