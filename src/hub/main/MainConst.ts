import type { AnimationNode, ViewId } from '#framework';

/** The main screens, one for each button of the bottom bar. */
export const funcGroup = { city: 0, hero: 1, bag: 2, lilian: 3, guild: 4, vip: 5, fight: 6 } as const;
export type FuncGroup = (typeof funcGroup)[keyof typeof funcGroup];

/** The main screens that are windows, and load their files first. */
export const MAIN_WINDOWS: Partial<Record<ViewId, FuncGroup>> = {
  heroSystemUi: funcGroup.hero,
  backpackSystemUi: funcGroup.bag,
  guildUi: funcGroup.guild,
  guildMainUi: funcGroup.guild,
  vipUi: funcGroup.vip,
};

/** The base ids of the moneys that the top bar knows. */
export const barMoney = { exp: 1, gold: 2, coin: 4, heroExp: 13 } as const;

export const DEFAULT_MONEYS = [barMoney.coin, barMoney.gold] as const;

/** What the top bar shows on a screen that spends other moneys. */
export const SCREEN_MONEYS: Partial<Record<ViewId, readonly [number, number]>> = {
  heroMainUi: [barMoney.coin, barMoney.heroExp],
};

/** A line for the marquee. */
export interface Notice {
  /** Markup. In each "[0]", "[1]" ... stands one of `names`. */
  showString: string;
  /** What players have written, such as their names. It is shown as plain text. */
  names?: readonly string[];
}

export interface MainEvents {
  /** The player knows of a new stage of the campaign. */
  stageReached: [];
  /** The other views have closed, and the campaign's screen is about to show. */
  campaignShowing: [];
  /** A main screen has opened. */
  updateFuncSelectEvent: [group: FuncGroup];
  /** The red dot of a bottom-bar button. */
  SET_MAIN_UP_BTN_VISIBLE: [group: FuncGroup, shown: boolean];
  /** Whether the top bar shows. */
  MAIN_UP_VISIBLE_EVT: [shown: boolean];
  /** The campaign button's animation, which the listener then owns. */
  MAIN_INIT_FIGHT_EFFECT_EVT: [node: AnimationNode];
  /** A notice for the notice bar. */
  CHAT_SHOW_NOTICE_SCROLL: [notice: Notice];
  /** A gain of that money has flown into the top bar. */
  EVT1: [baseId: number];
  /** Whether a tax can be levied. */
  EVT2: [isRed: boolean];
}
