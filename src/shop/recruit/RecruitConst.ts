import type { HandbookHero } from '#heroes/roster/HeroData';
import type { ItemConfig } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import type { DrawCapInfo } from './drawCaps';

/** 1 to 4 are the kinds of 30402. The others tag the results of the event recruits. */
export const ERecruitType = {
  none: 0,
  war: 1,
  friend: 2,
  famous: 3,
  point: 4,
  swingGift: 5,
  swingGiftNew: 6,
  xjRecruit: 7,
} as const;
export type ERecruitType = (typeof ERecruitType)[keyof typeof ERecruitType];

/** Whose draw the gold confirmation is for. */
export const EShowType = {
  recruit: 0,
  heroRecruit: 1,
  kit: 2,
  godAnimal: 3,
  godAnimalShootUp: 4,
  heroRecruitNew: 5,
  jadeDraw: 6,
  pjSets: 7,
  charger: 8,
  xjRecruit: 9,
} as const;
export type EShowType = (typeof EShowType)[keyof typeof EShowType];

export const RECRUIT_TEN_COUNT = 10;
export const FRIEND_ONCE_COUNT = 100;
export const FAMOUS_ONCE_GOLD = 220;
export const FAMOUS_TEN_GOLD = 2000;
/** What the gold of one draw nominally buys; the draw comes with it. */
export const GOODS_PER_GOLD_DRAW = 5000;

export const RECRUIT_ORDER = 1000070;
export const FAMOUS_TOKEN = 1000080;

/** The point draw: its price, the yuan that must have been recharged, and the item that stands for its prize. */
export const POINT_DRAW = { points: 1000, recharged: 100, shownItem: 100020 } as const;

/** The refusal that the client answers with the hero-bag-full alert. */
export const HERO_BAG_FULL = '武将背包剩余空间不足';

export const RecruitText = { drawsToday: 8301, capReached: 8302 } as const;

export const RecruitEffect = {
  drumBeats: 100006301,
  summons: 100006302,
  beacon: 100006303,
  fallingStar: 1000067,
  cardTurn: 1000064,
  fiveStarTurn: 1000175,
  fullBar: 1000154,
  pointsReady: 1000155,
} as const;

/** The reply 30401, with its two times in milliseconds. */
export type RecruitBaseInfo = RecvRecord<30401>;

/** What drawing the same again would take. */
export interface RecruitAgainInfo {
  count: number;
  recruitType: ERecruitType;
  isPoint: boolean;
  needCount: number;
  iconPath: string;
  haveCount: number;
}

export interface RecruitEvents {
  /** Which single draws are free, and whether the famous one takes gold. */
  UPDATE_FREE_VIEW_EVT: [warIsFree: boolean, famousIsFree: boolean, famousTakesGold: boolean];
  /** How long until the next free draws. */
  UPDATE_TIME_VIEW_EVT: [war: string, famous: string];
  /** The tickets and the friendship points. */
  UPDATE_CURRENY_VIEW_EVT: [orders: number, friendship: number, tokens: number];
  /** The points that recruiting earns. */
  UPDATE_POINT_VIEW_EVT: [points: number, max: number];
  /** What the points buy, and whether they suffice. */
  UPDATE_ITEM_VIEW_EVT: [item: ItemConfig | undefined, affordable: boolean, showsNotice: boolean];
  /** Whether the banners show, or make way for the draw. */
  VIEW_VISIBLE_EVT: [visible: boolean];
  /** Whether ten famous draws take gold. */
  UPDATE_TEN_RECRUIT_EVT: [takesGold: boolean];
  /** The question before gold is spent. */
  UPDATE_TIPS_VIEW_EVT: [priceLine: string, goodsLine: string, showType: EShowType];
  /** The red dots of the free draws. */
  UPDATE_RED_POINT_EVT: [war: boolean, famous: boolean];
  /** Whether the return button shows, and the chat's. A draw hides both. */
  IS_RECRUIT_RET_EVT: [visible: boolean];
  /** The guarantee badge. */
  MUST_IS_SHOW_EVT: [visible: boolean, drawsLeft: number];
  /** A result is about to play. */
  EVT2: [again: RecruitAgainInfo];
  /** Its cards, in the order drawn. */
  EVT4: [cards: HandbookHero[]];
  /** The last new-hero preview has closed. */
  EVT5: [];
  /** A daily cap. */
  EVT6: [cap: DrawCapInfo | undefined];
  /** The cap of an `ECjType` has arrived. */
  drawCap: [kind: number];
}
