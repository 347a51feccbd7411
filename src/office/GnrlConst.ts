import type { HeroData } from '#heroes/roster/HeroData';
import type { DrawCapInfo } from '#shop/recruit/drawCaps';
import type { HeroTipsData } from './details/tipsRecord';

/** Items, prices and pictures of the general's office. */
export const GnrlConst = {
  /** The id of the summon token, the item that a summon costs. */
  ZXLID_SGC: 1000120,
  /** The id of the swap jade, the item that a swap costs. */
  ZHYID_SGC: 1000130,
  /** How much swap jade a swap costs, by the hero's star. */
  ZHCS_SGC: [0, 0, 0, 0, 20, 100],
  /** The pictures on the banners of realms 1 to 4. */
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

/** The background of the general's office, as a path below "assets/ui/". */
export const OFFICE_SCENE = 'generalOffice/jjf_bg_zhaohuan.webp';
export const SWAP_STAGE = 'generalOffice/jjf_bg_zhihuan.webp';

export const SWAP_PENDING_TIP = '请先保存或者取消当前置换的武将信息';

export interface SwapRecord {
  heroDt: HeroData | undefined;
  /** The `base_id` that a swap has rolled for the hero, until the player keeps or drops it; 0 for none. */
  bId: number;
  /** Whether the `base_id` has been rolled just now. If so, an effect is played. */
  isMthBack?: boolean;
}

export interface GnrlEvents {
  /** The player has picked a hero for the swap. */
  CLKH_EVT: [hero: HeroData];
  /** The server has sent the state of the swap. */
  MTH_EVT: [swap: SwapRecord];
  /** A summon has succeeded. Its reward is held back until the animation is over. */
  SMN_EVT: [];
  /** The details popup should show this hero. */
  STIPS_EVT: [record: HeroTipsData];
  /** The window of the general's office should select this page. */
  SPIDX_EVT: [page: number];
  /** The number of today's summons has changed. */
  EVT0: [cap: DrawCapInfo | undefined];
}
