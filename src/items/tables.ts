import { defineRows } from '#framework/config/ConfigTable';

/** So many of an item or a money kind. */
export interface Amount {
  base_id: number;
  num: number;
}

/** A reward or a cost in a table. Content makes them with `gain` and `loss`. */
export interface ConfigReward extends Amount {
  type: 'gain' | 'loss';
  /** "item", or the label of a money kind. */
  label: string;
  bind: number;
}

/** Attribute id to value. */
export type ItemAttrs = Record<number, number>;

/** What using one piece does on the server. An item with neither member is left to its feature. */
export interface ItemEffect {
  /** All of these. */
  gives?: ConfigReward[];
  /** One of these, by weight. */
  draws?: { weight: number; reward: ConfigReward }[];
}

/** One kind of item or money. */
export interface ItemConfig {
  base_id: number;
  name: string;
  /** The number of its picture below "item/"; several kinds may share one. */
  icon: number;
  /** A picture elsewhere below the icon folder that stands in for it, such as a hero's portrait. */
  iconPath?: string;
  /** One of `ItemGroup`. */
  group: number;
  /** The sub-kind within the group. */
  type: number;
  /** The quality, 0 white to 6 golden. */
  color: number;
  /** The most pieces in one bag entry. */
  overlap: number;
  /** 1: the tips offer to use one piece. */
  use_type: number;
  lev: number;
  realm: number;
  career: number;
  star: number;
  effect: ItemEffect;
  attr: ItemAttrs;
  /** A number of the item's own feature, such as a skin's model. */
  extra: number;
  can_sell: number;
  /** What selling one piece gives; the first entry is the price. */
  sell_prize: ConfigReward[];
  /** May hold markup. */
  desc: string;
  /** Where it comes from, in words. */
  desc_output: string;
  /** The get-way key that "使用" opens in place of a request; 0 for none. */
  openview: number;
  /** 1: it can be used in a batch. */
  isuseall: number;
  /** 1: owning it lights a red dot in the bag. */
  isredpoint: number;
  /** Get-way keys joined by commas. */
  link: string;
  /** For the get-way of the timed activities: those that give it, the best first. */
  events?: number[];
  /** An effect that loops over the icon; 0 for none. */
  treasure_effect: number;
  /** The choices of a choice gift. */
  select_items: { item_id: number; bind: number; num: number }[];
}

export const itemConfigs = defineRows<ItemConfig>('item_data_json', 'get_data');

/** How fragments are put together; keyed by the fragment's base id. */
export interface CompoundRow {
  /** Fragments for one result. */
  num: number;
  /** Horse fragments: the horse. */
  horse_id?: number;
  /** Random fragments: the kinds of which one is drawn. */
  pool?: number[];
}

/** Without a `pool`, the hero made has the fragment's own id. */
export const heroCompounds = defineRows<CompoundRow>('comb_data_json', '2');
export const artifactCompounds = defineRows<CompoundRow>('comb_data_json', '6');
export const horseCompounds = defineRows<CompoundRow>('comb_data_json', '7');

/** A place where items are obtained. */
export interface GetWayRow {
  /** The jump code; 0 for none. */
  value: number;
  name: string;
}

export const getWays = defineRows<GetWayRow>('client_data_json', '1');

/** A suit's bonus from `num` worn pieces on. */
export interface SuitAttrRow {
  suit_id: number;
  num: number;
  attr: ItemAttrs;
  /** What a golden suit adds, and the same in words. */
  extra: ItemAttrs;
  desc: string;
}

/** By the base id of a piece of equipment. */
export const suitMap = defineRows<{ suit_id: number }>('hero_eqm_data_json', 'suitMap');
export const suitBase = defineRows<{ suit_id: number; color: number; star: number }>('hero_eqm_data_json', 'suitBase');
export const suitAttr = defineRows<SuitAttrRow>('hero_eqm_data_json', 'suitAttr');
