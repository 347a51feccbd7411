import type { HandbookHero } from '#heroes/roster/HeroData';
import type { ItemConfig } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import type { DrawCapInfo } from './drawCaps';

/**
 * The kinds of recruiting. Request 30402 only takes 1 to 4, since activities have requests of their own for their
 * draws.
 */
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

/** The features whose draws can be paid with gold. Each has its own text in the popup that asks for confirmation. */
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
/**
 * Officially, players don't pay for a draw. They buy this many pieces of some goods, such as hero experience, and get
 * the draw as a free extra.
 */
export const GOODS_PER_GOLD_DRAW = 5000;

export const RECRUIT_ORDER = 1000070;
export const FAMOUS_TOKEN = 1000080;

/**
 * The draw for recruiting points: its price, the amount in yuan that the player must have recharged, and the item that
 * represents its prize.
 */
export const POINT_DRAW = { points: 1000, recharged: 100, shownItem: 100020 } as const;

/** With this refusal, the server says that the hero roster is full. The client then offers ways to make room. */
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

/** The state of recruiting, from reply 30401. The client keeps its two times in milliseconds. */
export type RecruitBaseInfo = RecvRecord<30401>;

/** What it costs to repeat the last draw. */
export interface RecruitAgainInfo {
  count: number;
  recruitType: ERecruitType;
  isPoint: boolean;
  needCount: number;
  iconPath: string;
  haveCount: number;
}

export interface RecruitEvents {
  /** Which single draws are free, and whether a single famous draw costs gold. */
  UPDATE_FREE_VIEW_EVT: [warIsFree: boolean, famousIsFree: boolean, famousTakesGold: boolean];
  /** The texts that say how long until the next free draws. */
  UPDATE_TIME_VIEW_EVT: [war: string, famous: string];
  /** How many recruiting orders, friendship points and famous-hero tokens the player has. */
  UPDATE_CURRENY_VIEW_EVT: [orders: number, friendship: number, tokens: number];
  /** The player's recruiting points, and their maximum. */
  UPDATE_POINT_VIEW_EVT: [points: number, max: number];
  /**
   * The prize that recruiting points can buy, whether the player has enough points, and whether to say how many are
   * missing.
   */
  UPDATE_ITEM_VIEW_EVT: [item: ItemConfig | undefined, affordable: boolean, showsNotice: boolean];
  /** Whether to show the banners. They slide away while a draw is shown. */
  VIEW_VISIBLE_EVT: [visible: boolean];
  /** Whether ten famous draws cost gold. */
  UPDATE_TEN_RECRUIT_EVT: [takesGold: boolean];
  /** The text of the popup that asks before gold is spent. */
  UPDATE_TIPS_VIEW_EVT: [priceLine: string, goodsLine: string, showType: EShowType];
  /** Whether the free draws have a red dot. */
  UPDATE_RED_POINT_EVT: [war: boolean, famous: boolean];
  /** Whether to show the inn's back button and the chat button. Both are hidden during a draw. */
  IS_RECRUIT_RET_EVT: [visible: boolean];
  /** Whether to show the badge that says in how many draws a five-star hero is guaranteed. */
  MUST_IS_SHOW_EVT: [visible: boolean, drawsLeft: number];
  /** The animation of a draw is about to play. */
  EVT2: [again: RecruitAgainInfo];
  /** The heroes of a draw, in the order in which they were drawn. */
  EVT4: [cards: HandbookHero[]];
  /** The player has closed the last preview of a new hero. */
  EVT5: [];
  /** The daily limit that the view has to show; undefined until the server has sent it. */
  EVT6: [cap: DrawCapInfo | undefined];
  /** The server has sent the daily limit of a kind of draw (an `ECjType`). */
  drawCap: [kind: number];
}
