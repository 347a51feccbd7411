import type { Attr, HeroData } from './HeroData';

/** What the hero model raises. A part of the controller declares its own events beside itself, by merging into this. */
export interface HeroEvents {
  /** The main window is to show this hero. */
  EVT23: [hero: HeroData];
  /** The roster has changed. The list is that of the roster page's realm, in roster order. */
  EVT26: [heroes: HeroData[]];
  /** The roster's capacity has arrived or grown. */
  EVT27: [maxNum: number, buyCount: number];
  /** The gold-price popup is to ask. */
  EVT47: [purchase: GoldPurchase];
  /** The red dots were worked out again, as they are after every change of roster, bag or role. */
  EVT64: [];
  /** The attribute overview is to show this hero's attributes. */
  EVT65: [hero: { career: number; attr_list: readonly Attr[] }];
  /** The hero window is to build its tabs and select one. */
  EVT110: [atticOpen: boolean, tab: number];
}

/** Something to buy with gold: the popup shows the price and the question, and calls `buy` on yes. */
export interface GoldPurchase {
  money: number;
  txt: string;
  buy(): void;
}
