import type { Attr, HeroData } from './HeroData';

/**
 * The events of the hero model. Each part of the controller declares its own events in its file, by merging them into
 * this interface.
 */
export interface HeroEvents {
  /** The hero's main window should show this hero. */
  EVT23: [hero: HeroData];
  /** The roster has changed, or the roster page shows another realm. `heroes` is the page's new list. */
  EVT26: [heroes: HeroData[]];
  /** The roster's capacity has arrived or grown. */
  EVT27: [maxNum: number, buyCount: number];
  /** The popup for gold purchases should ask about this purchase. */
  EVT47: [purchase: GoldPurchase];
  /**
   * The red dots have been updated, as they are after every change of the roster, the bag or the player's attributes.
   */
  EVT64: [];
  /** The attribute overview should show this hero's attributes. */
  EVT65: [hero: { career: number; attr_list: readonly Attr[] }];
  /** The hero window should build its tabs and select one. */
  EVT110: [atticOpen: boolean, tab: number];
}

/** A purchase with gold. A popup shows the price and the question, and calls `buy` if the player agrees. */
export interface GoldPurchase {
  money: number;
  txt: string;
  buy(): void;
}
