import type { Container } from '#engine';
import type { ExpGain } from '#fight/FightModel';
import type { Amount } from '#items/tables';
import type { RecvRecord } from '#net/protocol';

/** How full the idle chest looks. */
export const EHangupTimeType = { zero: 0, one: 1, two: 2, three: 3, four: 4 } as const;

/** The reasons for a red dot on the campaign's tab. */
export const EHgRedType = { bossAward: 0, quick: 1, chanllage: 2, online: 3, travel: 4 } as const;
export type EHgRedType = (typeof EHgRedType)[keyof typeof EHgRedType];

/** How a goal or a gift is pictured: by a hero's figure (`wj`) or by an item's icon. */
export const EOGST = { wj: 1, item: 2 } as const;

export const TaskStatus = { claimable: 0, underWay: 1, claimed: 2 } as const;

/** The `res` in the reply to a boss challenge. */
export const ChallengeResult = { lost: 0, won: 1, refused: 2 } as const;

/** The `type` of the server's message about gains: from idling, or from a quick idle. */
export const GainType = { idle: 1, quick: 2 } as const;

/** A quick idle gives the gains of this many minutes at once. */
export const QUICK_MINUTES = 120;
/** How many free and bought quick idles a player without the privilege gets each day. */
export const PLAIN_QUICK = { free: 1, bought: 3 };
/** How many free and bought quick idles a player with the privilege gets each day. */
export const PRIVILEGED_QUICK = { free: 3, bought: 11 };
export const MAX_TRAVEL_VALUE = 22_000;

/** The base ids of what idling earns every minute. */
export const GainId = { roleExp: 1, heroExp: 13, coinCount: 4, intelligence: 14 } as const;

export const IdleEffect = {
  challenge: 1000020,
  notice: 1000003,
  gate: 1000047,
  chest: 1000021,
  chestOpening: 1000023,
  coinBurst: 1000050,
} as const;

/**
 * The heaps of spoils around the idle chest, from back to front. A heap appears once the chest is as full as `from`
 * says, which is an `EHangupTimeType`.
 */
export const CHEST_HEAPS = [
  { id: 1000027, from: EHangupTimeType.four, x: -168 },
  { id: 1000028, from: EHangupTimeType.four, x: 168 },
  { id: 1000025, from: EHangupTimeType.three, x: 104 },
  { id: 1000026, from: EHangupTimeType.three, x: -104 },
  { id: 1000024, from: EHangupTimeType.two, x: 0 },
] as const;

/** The glitter over a chest that is not empty. */
export const CHEST_GLITTER = 1000022;

/** The campaign's state on the server. */
export type StageBaseInfo = RecvRecord<14101>;

/** What idling earns every minute. `intelligence` is travel value, which pays for dispatching heroes. */
export type IdleRate = Record<keyof typeof GainId, number>;

/** How the challenge button looks. */
export interface ChallengeState {
  /** Whether a new chapter can be opened. If so, the button for that replaces the challenge button. */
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
  /**
   * "passing": the "passed" stamp falls now. "waiting": opens when the marching figure arrives. "open": can be entered.
   */
  state: 'passing' | 'passed' | 'idling' | 'locked' | 'waiting' | 'open';
  /** The idle progress, or what is needed to unlock the chapter. */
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
  /** True for collected idle gains, false for a quick idle. */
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
  /** Whether the player has used up today's quick idles, both the free and the paid ones. */
  isOver: boolean;
  isActive: boolean;
  /** How many paid quick idles are left today. */
  content: string;
  spend: number;
}

export interface StageGoal {
  /** How the goal is pictured, as an `EOGST`. */
  type: number;
  res: number;
  title: string;
  name: string;
  /** The progress so far. */
  cVal: number;
  /** The progress at which the goal is reached. */
  tVal: number;
}

export interface OpGiftTask extends StageGoal {
  id: number;
  tName: string;
  /** The task's state, as a `TaskStatus`. */
  status: number;
  items: Amount[];
  tips: string;
  /** Whether this is the first task in the list that is not claimed yet. Only this task has a button. */
  isCur: boolean;
}

export interface OpGiftData {
  eTime: number;
  tasks: OpGiftTask[];
}

export interface HangupEvents {
  /**
   * The campaign's screen has been created. Other features can add a widget to `top`, which is destroyed with the
   * screen.
   */
  viewCreated: [top: Container, goal: Container];
  /** The campaign's screen is being shown, so its red dots should be updated. */
  shown: [];
  /** What idling earns every minute. */
  UPDATE_HG_INFO_EVT: [rate: IdleRate];
  /** How long idle gains have been collecting in the chest. */
  UPDATE_HG_TIME_EVT: [text: string, fill: number, timeType: number];
  /** How the challenge button should look. */
  UPDATE_CHANLLAGE_EVT: [state: ChallengeState];
  /** The current stage, and the progress through its chapter. */
  UPDATE_FIGHT_STAGE_INFO_EVT: [title: string, progress: { content: string; precent: number }, label: string];
  /** Fills the chapter list. */
  INIT_CHAPTER_EVT: [entries: ChapterEntry[], current: number];
  /** The stamp has fallen on the finished chapter. Now the figure marches to the next one. */
  ENTER_CHAPTER_MOVE_EVT: [finished: number];
  /** A new stage has been reached. The two rates are what idling earned before, and what it earns now. */
  INIT_STAGE_SHOW_EVT: [stageName: string, before: IdleRate, now: IdleRate];
  /** The possible gains of a quick idle. */
  UPDATE_QUICK_BASE_EVT: [data: QuickBaseData];
  /** How many quick idles are left today, and the price of the next one. */
  UPDATE_QUICK_CHALLAGE_EVT: [data: QuickCountData];
  /** Idle gains to show to the player. */
  UPDATE_GAIN_VIEW_EVT: [data: GainViewData];
  /** Fills the list of boss awards. */
  UPDATE_BOSS_VIEW_EVT: [entries: BossAwardEntry[]];
  /** The award of this stage has been claimed. */
  UPDATE_BOSS_ITEM_STATUS_EVT: [stageId: number];
  /** Whether a boss award can be claimed, and how many stages are left until the next one. */
  UPDATE_BOSS_RED_POINT_EVT: [claimable: boolean, stagesToWin: number];
  /** The red dot of the quick idle. */
  UPDATE_QUICK_RED_POINT_EVT: [isShown: boolean];
  /** The red dot of the tasks. */
  UPDATE_ACHIEVE_ACT_RED_EVT: [isShown: boolean];
  /** The red dot of the challenge button. */
  CHANLLAGE_RED_EVT: [isShown: boolean];
  /** The red dot of the dispatches. */
  TRAVEL_RED_EVT: [isShown: boolean];
  /** Lets these gains fly to the places where they are counted. */
  EVT1: [items: Amount[]];
  /** A flying icon has reached the place where the player's travel value is counted. */
  EVT2: [];
  /** Shows the current task of the opening gift on the idle screen, in the place of the stage goal. */
  EVT3: [gift: OpGiftData];
  /** A task of the opening gift has changed. */
  EVT4: [gift: OpGiftData];
  /** Whether the entry of the goal or the opening gift is visible. */
  EVT5: [isShown: boolean];
  /** Fills the opening gift's window. */
  EVT6: [gift: OpGiftData];
  /** Shows the stage goal in its entry. */
  EVT7: [goal: StageGoal];
}
