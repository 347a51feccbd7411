import { EFunOpenLevel } from '#framework/GlobalConst';
import type { RecvRecord } from '#net/protocol';
import type { ActivityButton } from './ActivityButtons';

type ValueOf<Members> = Members[keyof Members];

/** The city's buildings. `entries.ts` says what each one opens. */
export const EFuncType = {
  generalOffice: 1,
  recruit: 2,
  shop: 3,
  heroresolve: 4,
  heroFuse: 5,
  market: 6,
  adventure: 7,
  combEquip: 8,
  warlords: 9,
  arena: 10,
  crossFight: 11,
  /** The building that opens the developer panel. */
  key12: 12,
} as const;
export type EFuncType = ValueOf<typeof EFuncType>;

/** The city's side buttons. `entries.ts` says what each one opens. */
export const EActType = {
  friend: 1,
  email: 2,
  rank: 3,
  achieveact: 4,
  recommondBattle: 5,
  godAnimal: 6,
  video: 7,
  dgn: 8,
  tactics: 9,
} as const;
export type EActType = ValueOf<typeof EActType>;

/** The city's activity buttons. `entries.ts` says what each one opens. */
export const EActivityId = {
  rechargeGroup: 1,
  welfareGroup: 2,
  LimitedTimeActivities: 3,
  sevenDays: 4,
  sevenDayTarget: 5,
  premiumFund: 6,
  LimitedTimeGift: 7,
  luckyRoulette: 8,
  dailyRecharge: 9,
  firstCharge: 10,
  guideWar: 11,
  noobActivities: 12,
  wangzhe: 13,
  warlords: 14,
  autumnGift: 15,
  zhanling1: 16,
  zhanling2: 17,
  zhanling3: 18,
  zhongqiuActivity: 19,
  propitiousActivity: 20,
  propitiousMoney: 21,
  singDrinking: 22,
  crossWarlords: 23,
  jingShop: 24,
  xrscAct: 25,
  songliGif: 26,
  sfGift: 27,
  actBs: 28,
  eightDays: 29,
  oneGif: 30,
  rfmGif: 31,
  xsFsn: 32,
  dbGift: 33,
  qmbg: 34,
  backRwd: 35,
  halfGift: 36,
  xsDw: 37,
  citySc: 38,
  cityQd: 39,
  siege: 40,
} as const;
export type EActivityId = ValueOf<typeof EActivityId>;

/**
 * The types of the server's prompts, named after the feature that each one leads to. A prompt is a button that appears
 * in the city while a feature needs the player, for instance after an attack in the arena.
 */
export const EPromptType = { privateChat: 1, jadeMine: 2, ring: 3, arena: 4, teamArena: 5 } as const;
export type EPromptType = ValueOf<typeof EPromptType>;

/** The role levels that unlock the buildings. Those not listed are open from the start. */
export const BUILDING_LEVELS: Partial<Record<EFuncType, number>> = {
  [EFuncType.generalOffice]: EFunOpenLevel.jiangjunfu,
  [EFuncType.heroresolve]: EFunOpenLevel.taiMiao,
  [EFuncType.adventure]: EFunOpenLevel.adventure,
  [EFuncType.combEquip]: EFunOpenLevel.tie,
  [EFuncType.warlords]: EFunOpenLevel.warlords,
  [EFuncType.arena]: EFunOpenLevel.arena,
  [EFuncType.crossFight]: EFunOpenLevel.crossFight,
};

/** The role levels from which the side buttons are shown. */
export const SIDE_BUTTON_LEVELS: Record<EActType, number> = {
  [EActType.friend]: EFunOpenLevel.friend,
  [EActType.email]: EFunOpenLevel.email,
  [EActType.rank]: EFunOpenLevel.rank,
  [EActType.achieveact]: EFunOpenLevel.dailyTask,
  [EActType.recommondBattle]: EFunOpenLevel.recommondBattle,
  [EActType.godAnimal]: EFunOpenLevel.godAnimal,
  [EActType.video]: EFunOpenLevel.video,
  [EActType.dgn]: EFunOpenLevel.dgn,
  [EActType.tactics]: EFunOpenLevel.tactics,
};

export const CHANNEL_GIFT_TITLE = 'city/xh_artf_xchl.png';

/** The id of the activity to which the city's red packet belongs. */
export const RED_PACKET_ACTIVITY = 3701;

/** The parent of the city's red dots. It also decides the dot of the city's button in the bottom bar. */
export const CITY_SYSTEM_RED_MAIN = 'CITY_SYSTEM_RED_MAIN';
/** The red dot of the red packet. */
export const CITY_HB_RED = 'CITY_HB_RED';
/**
 * The parent for the red dots of side buttons that are not shown yet. These dots must not light `CITY_SYSTEM_RED_MAIN`.
 */
export const CITY_SYSTEM_RED_LATER = 'CITY_SYSTEM_RED_LATER';
export const activityRedKey = (id: number) => `CITY_SYSTEM_RED_ACTIVITY_BTN_${id}`;
export const buildingRedKey = (type: EFuncType) => `CITY_SYSTEM_RED_FUNC_BTN_${type}`;
export const sideButtonRedKey = (type: EActType) => `CITY_SYSTEM_RED_ACT_BTN_${type}`;

export type RedPacket = RecvRecord<19229>;
export type Prompt = RecvRecord<11203>['type_list'][number];

export interface CityEvents {
  /** The city is being shown, so features should now update the dots and icons of their buttons. */
  shown: [];
  /** The activity buttons to show, in this order. */
  SHOW_ACTIVITY_BTN_EVT: [buttons: readonly ActivityButton[]];
  /** An activity button's countdown has changed. */
  SET_ACTIVITY_BTN_TIME_EVT: [button: ActivityButton];
  /** An activity button's fixed text has changed. */
  SET_ACTIVITY_BTN_DESC_EVT: [button: ActivityButton];
  /** An activity button's red dot has changed. */
  SET_ACTIVITY_BTN_RED_EVT: [button: ActivityButton];
  /** A building's red dot has been set. */
  UPDATE_CITY_RED_EVT: [type: EFuncType, isRed: boolean];
  /** A side button's red dot has been set. */
  UPDATE_RED_EVT: [type: EActType, isRed: boolean];
  /** Show or hide the questionnaire's button. */
  SHOW_SURVEY_BTN_EVT: [shown: boolean];
  /** Show or hide the announcement icon. */
  SHOW_SCSM_BTN_EVT: [shown: boolean];
  /** Show or hide the icon of the publisher's notices. */
  E2: [shown: boolean];
  /** Show the icon of the cross-server guild war, or that of the normal one. */
  GICON_EVT: [isCrossServer: boolean];
  /** Show or hide the red packet's icon. */
  SCMD_19229: [packet: RedPacket | undefined, shown: boolean, isRed: boolean];
  /** The red packet to show in `hbUi`. */
  HB_INIT_EVT: [packet: RedPacket];
  /** The server's current prompts, which the city shows as buttons. */
  E1: [prompts: readonly Prompt[]];
}
