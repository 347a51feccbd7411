import type { HeroData } from '#heroes/roster/HeroData';
import type { DrawCapInfo } from '#shop/recruit/drawCaps';
import type { HeroTipsData } from './details/tipsRecord';

/** Items, prices and pictures of the general's office. */
export const GnrlConst = {
  /** The summon token. */
  ZXLID_SGC: 1000120,
  /** Swap jade, and how much of it a swap costs by the hero's star. */
  ZHYID_SGC: 1000130,
  ZHCS_SGC: [0, 0, 0, 0, 20, 100],
  /** The standards of the realms 1 to 4. */
  BTIMG_SGC: ['', 'jjf_icon_zywei', 'jjf_icon_zyshu', 'jjf_icon_zywu', 'jjf_icon_zyqun'],
};

export const OfficePage = { summon: 0, swap: 1 } as const;

export const OfficeEffect = {
  realmChosen: 1000030,
  fire: 100003401,
  burst: 100003402,
  beam: 100003403,
  rolled: 1000029,
} as const;

/** Below "assets/ui/". */
export const OFFICE_SCENE = 'generalOffice/jjf_bg_zhaohuan.webp';
export const SWAP_STAGE = 'generalOffice/jjf_bg_zhihuan.webp';

export const SWAP_PENDING_TIP = '请先保存或者取消当前置换的武将信息';

export interface SwapRecord {
  heroDt: HeroData | undefined;
  /** The kind that waits to be kept or dropped; 0 for none. */
  bId: number;
  /** It was rolled just now. */
  isMthBack?: boolean;
}

export interface GnrlEvents {
  /** A hero was picked for the swap. */
  CLKH_EVT: [hero: HeroData];
  /** The server has told how the swap stands. */
  MTH_EVT: [swap: SwapRecord];
  /** A summon has succeeded, and its reward is held. */
  SMN_EVT: [];
  /** The details popup is to show this. */
  STIPS_EVT: [record: HeroTipsData];
  /** The window is to select a page. */
  SPIDX_EVT: [page: number];
  /** The count of today's summons. */
  EVT0: [cap: DrawCapInfo | undefined];
}
