import type { Point } from '#engine';
import type { FightRecord } from '#fight/record';
import type { int64, RecvRecord } from '#net/protocol';
import type { VideoList } from './tables';

/** The categories: six public ones, the player's own records, and the collection. */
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
  /** The names of the public categories, by type from 1. */
  SGC0: ['本周热门', '擂台', '群雄逐鹿', '切磋', '跨服逐鹿', '跨服段位'],
  /** The likes of a day. */
  SGC1: 3,
  /** The pauses after a share, a like and a play, in ms. */
  SGC2: 10_000,
  SGC3: 2000,
  SGC4: 6000,
  /** The size of the collection. */
  SGC5: 30,
} as const;

export const EShare = { world: 0, guild: 1, cross: 2 } as const;
export type EShare = (typeof EShare)[keyof typeof EShare];

/** Whether a record goes into the collection or out of it. */
export const EOpClct = { add: 1, cancel: 2 } as const;

/** The `combat_type` of the league's regular season. */
export const REGULAR_SEASON = 1;

export type VdoRecord = RecvRecord<14040>['record_list'][number];
export type VdoFighter = VdoRecord['fighter_list'][number];

export interface VdoList {
  id: number;
  /** The label of its row. */
  lbSort: string;
  rcrdLs: VdoRecord[];
  /** True when it has just been fetched, false after a change of one record. */
  isTop: boolean;
}

export interface VdoHead {
  id?: int64;
  looks: RecvRecord<12011>['looks'];
}

/** The end of a replay: its record, whether the attacker won, and the name and head of each side. */
export interface VdoRsltInfo {
  fight: FightRecord;
  isSuc: boolean;
  atkNm: string;
  defNm: string;
  atkHd: VdoHead;
  defHd: VdoHead;
}

export interface VdoEvents {
  /** Who has won the record that was watched. */
  EVT0: [result: VdoRsltInfo];
  /** The page of the hall. */
  EVT1: [page: number];
  /** Where on the stage the share popup belongs. */
  EVT2: [point: Point];
  /** The lists of a page's category. */
  EVT3: [rows: VideoList[]];
  /** A public list. */
  EVT4: [list: VdoList, type: number];
  /** The own records. */
  EVT6: [list: VdoList, type: number];
  /** The collection. */
  EVT7: [list: VdoList, type: number];
  /** The likes that are left today. */
  EVT5: [likesLeft: number];
}
