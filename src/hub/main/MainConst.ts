import type { AnimationNode, ViewId } from '#framework';

/** The main screens. Each has a button in the bottom bar. */
export const funcGroup = { city: 0, hero: 1, bag: 2, lilian: 3, guild: 4, vip: 5, fight: 6 } as const;
export type FuncGroup = (typeof funcGroup)[keyof typeof funcGroup];

/** The main screens that are windows. A window has to load its files before it opens. */
export const MAIN_WINDOWS: Partial<Record<ViewId, FuncGroup>> = {
  heroSystemUi: funcGroup.hero,
  backpackSystemUi: funcGroup.bag,
  guildUi: funcGroup.guild,
  guildMainUi: funcGroup.guild,
  vipUi: funcGroup.vip,
};

/** The base ids of the kinds of money that the top bar can show. */
export const barMoney = { exp: 1, gold: 2, coin: 4, heroExp: 13 } as const;

export const DEFAULT_MONEYS = [barMoney.coin, barMoney.gold] as const;

/** The money that the top bar shows on screens where it differs from `DEFAULT_MONEYS`. */
export const SCREEN_MONEYS: Partial<Record<ViewId, readonly [number, number]>> = {
  heroMainUi: [barMoney.coin, barMoney.heroExp],
};

/** A message for the marquee. */
export interface Notice {
  /** The text, as markup. "[0]", "[1]" and so on are replaced by `names`. */
  showString: string;
  /** Texts that players have written, such as their names. They are shown as plain text, never as markup. */
  names?: readonly string[];
}

export interface MainEvents {
  /** The campaign shows a stage, which may be a new one. If this happens in a fight, the event waits for its end. */
  stageReached: [];
  /** All other views have closed, and the campaign is about to open. */
  campaignShowing: [];
  /** A main screen has opened, or a fight has taken over the campaign's tab. */
  updateFuncSelectEvent: [group: FuncGroup];
  /** Show or hide the red dot of a button in the bottom bar. */
  SET_MAIN_UP_BTN_VISIBLE: [group: FuncGroup, shown: boolean];
  /** Show or hide the top bar. */
  MAIN_UP_VISIBLE_EVT: [shown: boolean];
  /** The animation of the campaign's button. The listener has to destroy it. */
  MAIN_INIT_FIGHT_EFFECT_EVT: [node: AnimationNode];
  /** A message for the marquee. */
  CHAT_SHOW_NOTICE_SCROLL: [notice: Notice];
  /** The player has gained this kind of money, so the part of the top bar that shows it should pulse. */
  EVT1: [baseId: number];
  /** Whether the player can levy a tax, which puts a red dot on the coins. */
  EVT2: [isRed: boolean];
}
