import type { RecvRecord } from '#net/protocol';
import type { ItemExAttr } from '../catalogue';
import { ItemGroup } from '../PropsConst';
import type { ItemConfig } from '../tables';
import type { EWayType } from '../tips/TipsConst';

/** The kinds of storage. The client only requests the bag (`backpack`) and the artifacts (`godAnimal`). */
export const storageTypeGroup = { equip: 1, backpack: 2, warehouse: 3, godAnimal: 4 } as const;

/**
 * The pages of the bag window: items, equipment, fragments, divine weapons, silk bags, jade, horses, horse fragments,
 * treasures.
 */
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

/** The bag page of each item group. Groups that are not listed are on the item page, and artifact fragments on none. */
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

/** The picture of a storeroom at the top of the bag window; the path is relative to "assets/ui/". */
export const STOREROOM = 'backpack/bb_bg_di0.webp';

export const COLUMN_MAX_COUNT = 5;
/** The least number of cells on a bag page. */
export const MAX_GRID_NUM = 25;

export const sellGoodsType = { mingjiang: 1, backpack: 2 } as const;

/** The kinds of reward popup: plain, with a button to summon again, or with a button to hunt for treasure again. */
export const getAwardTipsType = { normal: 0, general: 1, treasure: 2 } as const;
export type AwardTipsType = (typeof getAwardTipsType)[keyof typeof getAwardTipsType];

/**
 * The types of reward notice (17021). The type says how to show the reward. Most rewards are shown only when the
 * feature has played its own animation.
 */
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
  /** The rewards of an endless trial, summed over its fights. */
  endOfFight: 10,
  festival: 11,
  adventure: 12,
  arrow: 13,
  /** The rewards of digging for treasure in the event gift hub. */
  sdgc: 14,
  festival2: 15,
  /** The reward floats up, together with the player's VIP bonus. */
  vipFloat: 16,
  dice: 17,
  festival3: 18,
} as const;
export type Notice = (typeof Notice)[keyof typeof Notice];

/** The keys of the bag's red dots. */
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

/** An entry of the bag or of another storage. Updates from the server change the object in place. */
export interface BagItem {
  /** The bag id, by which requests name the entry. */
  id: number;
  pos: number;
  base_id: number;
  bind: number;
  quantity: number;
  lev: number;
  color: number;
  exattr: ItemExAttr[];
  /** The power that equipment or an artifact adds. */
  power?: number;
}

/** An item to show tips for: a bag entry, a reward, or just a kind of item. */
export interface TippedItem {
  base_id: number;
  /** The bag id, if the item is a bag entry. */
  id?: number;
  quantity?: number;
  exattr?: readonly ItemExAttr[];
  /** The place where the player tapped the item. */
  wayType?: EWayType;
}

/** A bag entry, or a part of its quantity. */
export type BagStack = Pick<BagItem, 'id' | 'base_id' | 'quantity'>;

/** An item to show in a reward cell. The count is in `num` or `quantity`. */
export interface Goods {
  base_id: number;
  num?: number;
  quantity?: number;
  /** `base_id` means the hero with that id, not the hero's fragment. */
  is_hero?: boolean;
}

export interface GiftData {
  /** The gift's bag id; absent when the player only looks at the choices. */
  id?: number;
  base_id: number;
  /** The number of gifts in the bag entry. */
  num: number;
  base_data: ItemConfig;
  /** Whether the items to choose from are grouped by realm. */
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

/** The kind of a treasure hunt, and whether it had a single draw (1) or a whole batch (2). */
export interface TreasureHunt {
  type: number;
  num: number;
}

export interface BagEvents {
  /** The bag has changed in any way. Raised after `BAGUPDATE_EVT`, `BAGUPDITEM_EVT` and `BAGDELITEM_EVT`. */
  change: [];
  /** The server has sent the whole bag. */
  BAGUPDATE_EVT: [];
  /** Bag entries have been added or changed. */
  BAGUPDITEM_EVT: [message: RecvRecord<17001>];
  /** Bag entries have been removed. */
  BAGDELITEM_EVT: [message: RecvRecord<17002>];
  /**
   * The server has sent the whole bag. Raised after all other bag events, for features that compute something from the
   * entries.
   */
  entriesReplaced: [entries: readonly BagItem[]];
  /** The bag entries that were added or changed. Raised after all other bag events. */
  entriesUpdated: [entries: readonly BagItem[]];
  /** The bag entries that were removed. Raised after all other bag events. */
  entriesRemoved: [entries: readonly BagItem[]];
  /** The server has sent the whole artifact storage. */
  BAGGODUD_EVT: [];
  /** Artifacts in the storage have been added or changed. */
  BAGGODUDIT_EVT: [message: RecvRecord<17001>];
  /** Artifacts have been removed from the storage. */
  BAGGODDELIT_EVT: [message: RecvRecord<17002>];
  /** The cells of a bag page; null is an empty cell. */
  BAGSGOODS_EVT: [cells: (BagItem | null)[], page: EItemType];
  /** The bag's red dots have been updated. `isRed` tells whether any of them is lit. */
  BAGREDCGE_SGC: [isRed: boolean];
  /** The bag window has opened. Also raised if the player asks for the window while it is open. */
  shown: [];
  /** The contents of a tab of the jade handbook. */
  E1: [handbook: { type: number; dt: { title: string; bIdLs: number[] }[] }];

  /** What the plain item tips show. */
  BAGNOMALTS_EVT: [tips: { itemdata: TippedItem; base_data: ItemConfig; is_open_getWay: boolean }];
  /** The fragment that the fragment tips show. */
  BAGDEBRISTS_EVT: [fragment: TippedItem];
  /** The rewards that the reward popup lists. `is_again` means that the popup was already open. */
  BAGAWGS_EVT: [rewards: { goodsList: readonly Goods[]; type: AwardTipsType; is_again: boolean }];
  /** The treasure hunt that the reward popup offers to repeat. */
  EVT6: [hunt: TreasureHunt];
  /** The player has chosen to repeat a treasure hunt from the reward popup. */
  huntAgain: [hunt: TreasureHunt];
  /** The reward popup has closed, so dialogs that waited for it may now open. */
  awardPopupClosed: [];

  /** The player has sold something from the bag. */
  sold: [];
  /** The player can't make heroes from fragments, because the hero roster is full. */
  rosterFull: [];

  /** The bag entry for the batch-use dialog. */
  BAGBUSD_EVT: [entry: BagStack];
  /** The bag entry for the sale dialog. */
  BAGSELL_EVT: [entry: BagStack];
  /** The fragment for the dialog that asks how many heroes, artifacts or horses to make from it. */
  BAGSDCTS_EVT: [entry: Pick<BagItem, 'base_id' | 'quantity'>];
  /** The gift for the choice-gift dialog. */
  SNGIFTSL_EVT: [gift: GiftData];
  /** The player has ticked or unticked a choice in the choice-gift dialog. */
  BAGSGCH_EVT: [choice: GiftChoice];
  /** The totals of an equipment bulk sale. `showTips`: warn that some pieces are orange or better. */
  BAGSESAUI_EVT: [summary: { num: number; price: number; showTips: boolean }];
  /** The rows of the silk-bag sale, and the totals of those that are ticked. */
  E2: [rows: SilkSaleRow[], count: number, price: number];
  /** The new totals of the silk-bag sale, after a tick has changed. */
  E3: [count: number, price: number];
  /** The text and the price for the confirmation of the silk-bag sale. */
  E4: [markup: string, price: number];
  /** For purple, orange and red: whether all silk bags of that quality are ticked for sale. */
  E5: [purple: boolean, orange: boolean, red: boolean];
}
