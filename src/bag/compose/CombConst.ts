import type { BagItem } from '#items/bag/BackpackConst';
import type { Amount } from '#items/tables';

/** Cells in a row of the silk-bag targets. */
export const COLUMN_MAX_COUNT = 4;
/** Silk bags that go into one compose. */
export const COMB_SILK_NEED_NUM = 3;
/** The role level of the treasure tab. */
export const COMB_GUAN_TAB_LEV = 75;
export { COMB_SILK_TAB_LEV } from '#heroes/silk/silkRules';

/** The tabs of the equipment page. */
export const combBarIndex = { wuqi: 1, yifu: 2, maozi: 3, xiezi: 4, godEquip: 5 } as const;
/** The tabs of the treasure page. */
export const combGuanIndex = { wei: 1, shu: 2, wu: 3, qun: 4 } as const;
/** The kinds of recipe. */
export const cbType = { equip: 1, seal: 2 } as const;

/** The tabs of the window. */
export const CombPage = { equipment: 0, treasure: 1, silk: 2 } as const;

/** The material flares, flies to the target's place, and the product appears. */
export const CombEffect = { flare: 1000071, flight: 1000072, made: 1000070 } as const;

/** A material of a recipe: `num` are needed for one compose. */
export interface CombCost extends Amount {
  hasNum: number;
}

/** A product with what it takes. */
export interface CombSelection {
  base_id: number;
  /** The recipe's id. */
  hecheng_id: number;
  need_data: CombCost;
  need_data2?: CombCost;
  /** For one compose. */
  needMoney?: Amount;
  /** How many composes the materials suffice for. */
  most: number;
}

export interface CombEvents {
  /** The window's tab. */
  EVT19: [page: number];
  /** The selected piece of equipment; again after every change of the bag. */
  SCBSEQ_EVT: [selection: CombSelection];
  /** The selected treasure; again after every change of the bag. */
  EVT17: [selection: CombSelection];
  /** A recipe has been composed. */
  EVT18: [];
  /** What the automatic compose would pay and make. */
  SCAUYL_EVT: [preview: { coin: number; type: number; goodsList: Amount[] }];

  /** The silk bag to make. */
  SCBSSK_EVT: [baseId: number, cost: Amount | undefined];
  /** The candidates of the material choice. */
  E13: [candidates: BagItem[]];
  /** How many of them are ticked. */
  E6: [count: number, most: number];
  /** The confirmed materials. */
  E7: [materials: BagItem[]];
  /** A silk bag has been composed. */
  E8: [];
}
