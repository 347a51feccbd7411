import type { BagItem } from '#items/bag/BackpackConst';
import type { Amount } from '#items/tables';

/** The number of columns in the list of silk bags. */
export const COLUMN_MAX_COUNT = 4;
/** How many silk bags it takes to make another one. */
export const COMB_SILK_NEED_NUM = 3;
/** The role level that unlocks the treasure page. */
export const COMB_GUAN_TAB_LEV = 75;
export { COMB_SILK_TAB_LEV } from '#heroes/silk/silkRules';

/** The tabs of the equipment page. */
export const combBarIndex = { wuqi: 1, yifu: 2, maozi: 3, xiezi: 4, godEquip: 5 } as const;
/** The tabs of the treasure page. */
export const combGuanIndex = { wei: 1, shu: 2, wu: 3, qun: 4 } as const;
/** The kinds of product that recipes make. */
export const cbType = { equip: 1, seal: 2 } as const;

/** The pages of the smithy's window. */
export const CombPage = { equipment: 0, treasure: 1, silk: 2 } as const;

/** The effects of making something: the material flares up, flies to the product's place, and the product appears. */
export const CombEffect = { flare: 1000071, flight: 1000072, made: 1000070 } as const;

/** A material of a recipe: the player has `hasNum` pieces and needs `num` for one product. */
export interface CombCost extends Amount {
  hasNum: number;
}

/** A product with everything that it takes to make it. */
export interface CombSelection {
  base_id: number;
  /** The id of the recipe. */
  hecheng_id: number;
  need_data: CombCost;
  need_data2?: CombCost;
  /** The money that one product costs. */
  needMoney?: Amount;
  /** How many products the player's materials are enough for. */
  most: number;
}

export interface CombEvents {
  /** The page that the smithy's window should show. */
  EVT19: [page: number];
  /** The selected piece of equipment. Raised again whenever the bag changes. */
  SCBSEQ_EVT: [selection: CombSelection];
  /** The selected treasure. Raised again whenever the bag changes. */
  EVT17: [selection: CombSelection];
  /** The server has made a product by a recipe. */
  EVT18: [];
  /** The dialog should show what it costs to make as many pieces as the materials allow, and what the player gets. */
  SCAUYL_EVT: [preview: { coin: number; type: number; goodsList: Amount[] }];

  /** The silk bag that the player wants to make. */
  SCBSSK_EVT: [baseId: number, cost: Amount | undefined];
  /** The silk bags from which the player can choose the materials. */
  E13: [candidates: BagItem[]];
  /** How many silk bags are ticked as materials, and how many are needed. */
  E6: [count: number, most: number];
  /** The silk bags that the player has confirmed as materials. */
  E7: [materials: BagItem[]];
  /** The server has made a silk bag. */
  E8: [];
}
