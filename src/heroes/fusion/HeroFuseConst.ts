import type { MaterialNode } from '../growth/materials';
import type { HeroData } from '../roster/HeroData';

/** The screen's modes: fusion and conversion. */
export const hFViewDtType = { fuse: 1, tran: 2 } as const;
export type FuseMode = (typeof hFViewDtType)[keyof typeof hFViewDtType];

/** The `listIndex` of the hero that a fusion raises, and that of a conversion's material. */
export const IHFuTIndex = { main: 0, tran: -1 } as const;

export const CONVERSION = {
  roleLevel: 70,
  lowestStar: 7,
  pill: 1001120,
  /** The material's star, and the star that its kind must be able to reach. */
  materialStar: 5,
  materialMaxStar: 15,
} as const;

export const FuseTip = {
  closed: `${CONVERSION.roleLevel}级开启武将转化！`,
  nobody: '请选择要转化的武将！',
  noRow: '该武将无法转化',
  fewHeroes: '材料武将数量不够',
  fewPills: '转化丹数量不够',
  mixed: '请选择相同武将!',
} as const;

/** Below "assets/ui/". */
export const FUSION_STAGE = 'common/tqt_bg_tongquetai.webp';

/** A kind at a star that fusion can make, and how much of its material the player has. */
export interface FuseTarget {
  base_id: number;
  star: number;
  realm: number;
  curNum: number;
  maxNum: number;
}

/** A line of the screen's list: something to fuse, or a hero to convert. */
export type FuseEntry = FuseTarget | HeroData;

export const isOwned = (entry: FuseEntry): entry is HeroData => 'id' in entry;

/** A converted hero, as it was and as it is. */
export interface TranResult {
  curHeroData: HeroData;
  lastHeroData: HeroData;
}

export interface HeroFuseEvents {
  /** A target or a hero has been picked, and needs this material. */
  EVT3: [entry: FuseEntry, nodes: MaterialNode[]];
  /** The choice popup is to offer these for a node. */
  EVT4: [list: HeroData[], node: MaterialNode];
  /** The choice in the making has changed. */
  EVT5: [];
  /** A saved choice has changed. */
  EVT6: [];
  /** A fusion has succeeded. */
  EVT7: [];
  /** A conversion has succeeded. */
  EVT12: [];
  /** The success popup is to show this. */
  EVT13: [result: TranResult];
}
