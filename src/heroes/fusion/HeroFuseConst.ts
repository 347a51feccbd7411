import type { MaterialNode } from '../growth/materials';
import type { HeroData } from '../roster/HeroData';

/** The two modes of the fusion screen: fusion and conversion. */
export const hFViewDtType = { fuse: 1, tran: 2 } as const;
export type FuseMode = (typeof hFViewDtType)[keyof typeof hFViewDtType];

/**
 * The `listIndex` of two special material slots: the one for the hero that a fusion raises, and the one of a
 * conversion.
 */
export const IHFuTIndex = { main: 0, tran: -1 } as const;

export const CONVERSION = {
  roleLevel: 70,
  lowestStar: 7,
  pill: 1001120,
  /** The star of the heroes that a conversion consumes. */
  materialStar: 5,
  /** A conversion only uses up heroes whose highest possible star is this. */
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

/** The fusion screen's background, as a path below "assets/ui/". */
export const FUSION_STAGE = 'common/tqt_bg_tongquetai.webp';

/** A hero that fusion can produce, at its new star, and how much of the material the player has. */
export interface FuseTarget {
  base_id: number;
  star: number;
  realm: number;
  curNum: number;
  maxNum: number;
}

/** An entry in the fusion screen's list: a fusion target, or a hero to convert. */
export type FuseEntry = FuseTarget | HeroData;

export const isOwned = (entry: FuseEntry): entry is HeroData => 'id' in entry;

/** A converted hero: `curHeroData` before the conversion, and `lastHeroData` after it. */
export interface TranResult {
  curHeroData: HeroData;
  lastHeroData: HeroData;
}

export interface HeroFuseEvents {
  /** The player has selected a fusion target or a hero to convert. `nodes` are the material slots to fill for it. */
  EVT3: [entry: FuseEntry, nodes: MaterialNode[]];
  /** The choice popup should offer these heroes for a material slot. */
  EVT4: [list: HeroData[], node: MaterialNode];
  /** The player's choice in the open choice popup has changed. */
  EVT5: [];
  /** The saved material has changed. */
  EVT6: [];
  /** A fusion has succeeded. */
  EVT7: [];
  /** A conversion has succeeded. */
  EVT12: [];
  /** The popup after a conversion should show this result. */
  EVT13: [result: TranResult];
}
