import type { Place } from '#framework';
import type { ItemExAttr } from '#items/catalogue';
import { ICType } from '../roster/HeroConst';
import type { HeroData } from '../roster/HeroData';

/** The choice window's two tabs: items in the bag, and items that other heroes wear. */
export const ChoicePage = { bag: 0, worn: 1 } as const;

/** One row of the choice window: an item that could fill the slot. */
export interface WornChoiceRow {
  /** The item's id in the bag, or 0 if that is unknown. */
  silk_id: number;
  silk_base_id: number;
  /** What the item does, as markup. */
  silk_desc: string;
  /** Whether the item suits the hero. */
  is_sy: boolean;
  /** The item's extra attributes. They contain its levels, which the icon shows. */
  exattr?: readonly ItemExAttr[];
  /** Who wears the item, and in which slot. Undefined while it lies in the bag. */
  wearer?: { hero_id: number; hero_name: string; pos: number };
  /** Only while the player edits a scheme (a saved set of silk bags): the names of the schemes that use the item. */
  scheme_list?: string[];
  /** Only while the player edits a scheme (a saved set of silk bags): whether the scheme already has such an item. */
  is_CurEdit?: boolean;
}

/** The slot that is being filled. */
export interface ChoiceTarget {
  hero: HeroData;
  pos: number;
}

/** What the choice window asks of the controller part that fills the slots, such as `HeroJade` for jade. */
export interface ChoiceSource {
  /**
   * The rows of a tab, in order. If they must come from the server, return undefined and call `showWorn` when the reply
   * arrives.
   */
  choiceRows(page: number, target: ChoiceTarget): WornChoiceRow[] | undefined;
  /** Called when the player taps a row's button. */
  choose(row: WornChoiceRow, target: ChoiceTarget): void;
}

export interface ChoiceKind {
  title: string;
  /** The tabs' titles, by `ChoicePage`. */
  tabs: string[];
  /** What an empty tab says, by `ChoicePage`. */
  empty: string[];
  /** The caption of a row's button, by `ChoicePage`. */
  buttons: string[];
  /** Where the player gets such items. */
  source: Place;
  /** The caption of the button that leads to `source`. */
  link: string;
  /** What the player does at `source`, in a word. */
  linkVerb: string;
  /** Whether a tap on a row's icon opens the item's tips. */
  hasTips: boolean;
}

const wearing = (things: string) => ({
  title: `${things}穿戴`,
  tabs: ['未穿戴', '已穿戴'],
  empty: [`当前没有${things}可穿戴`, `当前没有武将穿戴${things}`],
  buttons: ['穿 戴', '抢来穿'],
});

const silk: ChoiceKind = {
  ...wearing('锦囊'),
  link: '锦囊集市',
  linkVerb: '购买',
  hasTips: true,
  source: 'silkMarket',
};

/** The choice window's texts and links, by what it offers (an `ICType`). */
export const CHOICE_KINDS: Partial<Record<number, ChoiceKind>> = {
  [ICType.silk]: silk,
  [ICType.silkBox]: { ...silk, title: '锦囊设置', buttons: ['设置', '设置'] },
  [ICType.ys]: {
    ...wearing('玉石'),
    link: '玉石矿场',
    linkVerb: '获得',
    hasTips: false,
    source: 'jadeMine',
  },
  [ICType.hrs]: {
    title: '战马骑乘',
    tabs: ['未骑乘', '已骑乘'],
    empty: ['当前没有战马可骑乘', '当前没有武将骑乘战马'],
    buttons: ['骑 乘', '抢来骑'],
    link: '云游天下',
    linkVerb: '获得',
    hasTips: true,
    source: 'dice',
  },
};
