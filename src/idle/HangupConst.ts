import type { Container } from '#engine';
import type { ExpGain } from '#fight/FightModel';
import type { Amount } from '#items/tables';
import type { RecvRecord } from '#net/protocol';

/** The steps in which the idle chest fills. */
export const EHangupTimeType = { zero: 0, one: 1, two: 2, three: 3, four: 4 } as const;

/** The reasons for the red dot of the campaign's tab. */
export const EHgRedType = { bossAward: 0, quick: 1, chanllage: 2, online: 3, travel: 4 } as const;
export type EHgRedType = (typeof EHgRedType)[keyof typeof EHgRedType];

/** What stands for a goal or a gift: a hero's figure or an item's icon. */
export const EOGST = { wj: 1, item: 2 } as const;

export const TaskStatus = { claimable: 0, underWay: 1, claimed: 2 } as const;

/** The `res` of a boss challenge. */
export const ChallengeResult = { lost: 0, won: 1, refused: 2 } as const;

/** The `type` of a gain. */
export const GainType = { idle: 1, quick: 2 } as const;

/** The idle time that one quick idle is worth. */
export const QUICK_MINUTES = 120;
/** The quick idles of a day, without and with the privilege. */
export const PLAIN_QUICK = { free: 1, bought: 3 };
export const PRIVILEGED_QUICK = { free: 3, bought: 11 };
export const MAX_TRAVEL_VALUE = 22_000;

/** The base ids of what idling brings by the minute. */
export const GainId = { roleExp: 1, heroExp: 13, coinCount: 4, intelligence: 14 } as const;

export const IdleEffect = {
  challenge: 1000020,
  notice: 1000003,
  gate: 1000047,
  chest: 1000021,
  chestOpening: 1000023,
  coinBurst: 1000050,
} as const;

/** What gathers round the chest, from back to front, with the time type from which each shows. */
export const CHEST_HEAPS = [
  { id: 1000027, from: EHangupTimeType.four, x: -168 },
  { id: 1000028, from: EHangupTimeType.four, x: 168 },
  { id: 1000025, from: EHangupTimeType.three, x: 104 },
  { id: 1000026, from: EHangupTimeType.three, x: -104 },
  { id: 1000024, from: EHangupTimeType.two, x: 0 },
] as const;

/** The glitter over a chest that holds something. */
export const CHEST_GLITTER = 1000022;

/** The campaign as the server keeps it. */
export type StageBaseInfo = RecvRecord<14101>;

/** Gains for each minute; `intelligence` is travel value. */
export type IdleRate = Record<keyof typeof GainId, number>;

/** The challenge button. */
export interface ChallengeState {
  /** A chapter waits, and its button takes the challenge's place. */
  activation: boolean;
  label: string;
  cooling: boolean;
  canAttack: boolean;
  allPassed: boolean;
}

export interface ChapterEntry {
  num: number;
  chapterName: string;
  bgIndex: number;
  /** "passing" gets its stamp now, "waiting" awaits the marching figure and "open" can be entered. */
  state: 'passing' | 'passed' | 'idling' | 'locked' | 'waiting' | 'open';
  /** The idle progress, or what unlocks the chapter. */
  note: string;
  awardsInfo: IdleRate | undefined;
  itemData: Amount[];
}

export interface BossAwardEntry {
  stageId: number;
  stageName: string;
  stageContent: string;
  itemData: Amount[];
  isPass: boolean;
  isGain: boolean;
}

export interface GainViewData extends ExpGain {
  /** False for a quick idle. */
  isHangup: boolean;
  lv: number;
  timeContent: string;
  isVip: boolean;
  awardsInfo: Amount[];
}

export interface QuickBaseData {
  isDouble: boolean;
  isActive: boolean;
  awardsInfo: Amount[];
}

export interface QuickCountData {
  isFree: boolean;
  /** No paid use is left either. */
  isOver: boolean;
  isActive: boolean;
  /** The paid uses left. */
  content: string;
  spend: number;
}

export interface StageGoal {
  /** An `EOGST`. */
  type: number;
  res: number;
  title: string;
  name: string;
  /** How far it is, and how far it must get. */
  cVal: number;
  tVal: number;
}

export interface OpGiftTask extends StageGoal {
  id: number;
  tName: string;
  /** A `TaskStatus`. */
  status: number;
  items: Amount[];
  tips: string;
  /** Tasks are claimed in order, and this one is next. */
  isCur: boolean;
}

export interface OpGiftData {
  eTime: number;
  tasks: OpGiftTask[];
}

export interface HangupEvents {
  /** The campaign's screen has been made. A widget that is put into `top` ends with it. */
  viewCreated: [top: Container, goal: Container];
  /** It has come into sight: the time to set its dots. */
  shown: [];
  /** The rate at which idling brings its gains. */
  UPDATE_HG_INFO_EVT: [rate: IdleRate];
  /** How long the chest has been filling. */
  UPDATE_HG_TIME_EVT: [text: string, fill: number, timeType: number];
  /** Whether the stage can be challenged. */
  UPDATE_CHANLLAGE_EVT: [state: ChallengeState];
  /** The present stage and the way through the chapter. */
  UPDATE_FIGHT_STAGE_INFO_EVT: [title: string, progress: { content: string; precent: number }, label: string];
  /** The chapters, from the first on. */
  INIT_CHAPTER_EVT: [entries: ChapterEntry[], current: number];
  /** The figure may march on from the finished chapter. */
  ENTER_CHAPTER_MOVE_EVT: [finished: number];
  /** A stage has been won: what idling brought before, and brings now. */
  INIT_STAGE_SHOW_EVT: [stageName: string, before: IdleRate, now: IdleRate];
  /** What the quick idling would bring. */
  UPDATE_QUICK_BASE_EVT: [data: QuickBaseData];
  /** How often quick idling is left, and its price. */
  UPDATE_QUICK_CHALLAGE_EVT: [data: QuickCountData];
  /** The idle gains to show. */
  UPDATE_GAIN_VIEW_EVT: [data: GainViewData];
  /** The awards for the stages' bosses. */
  UPDATE_BOSS_VIEW_EVT: [entries: BossAwardEntry[]];
  /** The stage's award has been claimed. */
  UPDATE_BOSS_ITEM_STATUS_EVT: [stageId: number];
  /** Whether a boss award waits, and how many stages are left to the next. */
  UPDATE_BOSS_RED_POINT_EVT: [claimable: boolean, stagesToWin: number];
  /** Quick idling's red dot. */
  UPDATE_QUICK_RED_POINT_EVT: [isShown: boolean];
  /** The tasks' red dot. */
  UPDATE_ACHIEVE_ACT_RED_EVT: [isShown: boolean];
  /** The challenge's red dot. */
  CHANLLAGE_RED_EVT: [isShown: boolean];
  /** The dispatches' red dot. */
  TRAVEL_RED_EVT: [isShown: boolean];
  /** These gains fly to where they are shown. */
  EVT1: [items: Amount[]];
  /** Flying travel value has landed. */
  EVT2: [];
  /** The opening gift takes the goal's entry. */
  EVT3: [gift: OpGiftData];
  /** A task of the opening gift has changed. */
  EVT4: [gift: OpGiftData];
  /** Whether the entry of the goal or the gift shows. */
  EVT5: [isShown: boolean];
  /** Fills the opening gift's view. */
  EVT6: [gift: OpGiftData];
  /** The stage goal takes the entry. */
  EVT7: [goal: StageGoal];
}
