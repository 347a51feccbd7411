import type { Place } from '#framework';
import type { ItemExAttr } from '#items/catalogue';
import { ICType } from '../roster/HeroConst';
import type { HeroData } from '../roster/HeroData';

/** Where a candidate is: the window's two tabs. */
export const ChoicePage = { bag: 0, worn: 1 } as const;

/** One candidate of the choice window. */
export interface WornChoiceRow {
  /** The item's id in the bag; 0 when that is not known. */
  silk_id: number;
  silk_base_id: number;
  /** What it does, as markup. */
  silk_desc: string;
  /** Whether it suits the hero. */
  is_sy: boolean;
  /** The icon draws its levels from these. */
  exattr?: readonly ItemExAttr[];
  /** Who wears it now, and where; absent while it lies in the bag. */
  wearer?: { hero_id: number; hero_name: string; pos: number };
  /** For a scheme: the schemes that use it, and whether the one being edited holds its kind already. */
  scheme_list?: string[];
  is_CurEdit?: boolean;
}

/** The slot that is being filled. */
export interface ChoiceTarget {
  hero: HeroData;
  pos: number;
}

/** What the choice window needs of the part that owns a kind of slot. */
export interface ChoiceSource {
  /** The rows of a tab, in order. A part that must ask the server gives nothing, and calls `showWorn` with the answer. */
  choiceRows(page: number, target: ChoiceTarget): WornChoiceRow[] | undefined;
  /** The row's button. */
  choose(row: WornChoiceRow, target: ChoiceTarget): void;
}

export interface ChoiceKind {
  title: string;
  /** By page: the tab, what it says when it is empty, and the button of its rows. */
  tabs: string[];
  empty: string[];
  buttons: string[];
  /** Where such items are obtained: its name, and what one does there. */
  source: Place;
  link: string;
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

/** By `ICType`. */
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
