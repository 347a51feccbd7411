import type { Point } from '#engine';
import type { FightRecord } from '#fight/record';
import type { int64, RecvRecord } from '#net/protocol';
import type { VideoList } from './tables';

/** The categories of the replay hall: six public ones, the player's own fights, and the player's collection. */
export const EMchType = {
  hot: 1,
  arena: 2,
  warlords: 3,
  spar: 4,
  crossWarlords: 5,
  league: 6,
  own: 7,
  collection: 8,
} as const;

export const isPersonal = (type: number): boolean => type === EMchType.own || type === EMchType.collection;

export const VdoConst = {
  /** The names of the public categories. The first one has the type 1. */
  SGC0: ['本周热门', '擂台', '群雄逐鹿', '切磋', '跨服逐鹿', '跨服段位'],
  /** How many records a player can like each day. */
  SGC1: 3,
  /** The pause between two shares, in ms. */
  SGC2: 10_000,
  /** The pause between two likes, in ms. */
  SGC3: 2000,
  /** The pause between two plays, in ms. */
  SGC4: 6000,
  /** How many records the player's collection can hold. */
  SGC5: 30,
} as const;

export const EShare = { world: 0, guild: 1, cross: 2 } as const;
export type EShare = (typeof EShare)[keyof typeof EShare];

/** Whether a record is added to the player's collection or removed from it. */
export const EOpClct = { add: 1, cancel: 2 } as const;

/** The `combat_type` of a fight in the league's regular season. */
export const REGULAR_SEASON = 1;

export type VdoRecord = RecvRecord<14040>['record_list'][number];
export type VdoFighter = VdoRecord['fighter_list'][number];

export interface VdoList {
  id: number;
  /** The list's label. */
  lbSort: string;
  rcrdLs: VdoRecord[];
  /** Whether to scroll to the top: true for a newly fetched list, false after a change to one record. */
  isTop: boolean;
}

export interface VdoHead {
  id?: int64;
  looks: RecvRecord<12011>['looks'];
}

/** The result of a replay: its record, whether the attacker has won, and both sides' names and portraits. */
export interface VdoRsltInfo {
  fight: FightRecord;
  isSuc: boolean;
  atkNm: string;
  defNm: string;
  atkHd: VdoHead;
  defHd: VdoHead;
}

export interface VdoEvents {
  /** Fills the view with a replay's result. */
  EVT0: [result: VdoRsltInfo];
  /** Selects a page of the hall. */
  EVT1: [page: number];
  /** The point on the stage at which the share popup opens. */
  EVT2: [point: Point];
  /** The lists that the player can choose from in a category. */
  EVT3: [rows: VideoList[]];
  /** Fills a public list. */
  EVT4: [list: VdoList, type: number];
  /** Fills the list of the player's own fights. */
  EVT6: [list: VdoList, type: number];
  /** Fills the player's collection. */
  EVT7: [list: VdoList, type: number];
  /** How many likes the player has left today. */
  EVT5: [likesLeft: number];
}
