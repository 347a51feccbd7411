import { defineRows } from '#framework/config/ConfigTable';

/** An amount of an item or a money kind. */
export interface Amount {
  base_id: number;
  num: number;
}

/** A reward or a cost in a table. In `content/`, create one with `gain` or `loss`. */
export interface ConfigReward extends Amount {
  type: 'gain' | 'loss';
  /** "item" for an item, otherwise the label of a money kind. */
  label: string;
  bind: number;
}

/** Attribute values by attribute id. */
export type ItemAttrs = Record<number, number>;

/**
 * What the server does when a player uses one piece. If both fields are missing, the item's own feature handles its
 * use.
 */
export interface ItemEffect {
  /** The player gets all of these. */
  gives?: ConfigReward[];
  /** The player gets one of these, drawn by weight. */
  draws?: { weight: number; reward: ConfigReward }[];
}

/** A row of the item catalogue: one kind of item or money. */
export interface ItemConfig {
  base_id: number;
  name: string;
  /** The number of the item's picture in "item/". Several kinds may share a picture. */
  icon: number;
  /** Replaces the picture from `icon`, with a hero's portrait for instance. The path is relative to the icon folder. */
  iconPath?: string;
  /** One of `ItemGroup`. */
  group: number;
  /** The kind of item within its group. */
  type: number;
  /** The quality, from 0 (white) to 6 (golden). */
  color: number;
  /** The maximum quantity of one bag entry. */
  overlap: number;
  /** 1 if the item's tips offer to use one piece. */
  use_type: number;
  lev: number;
  realm: number;
  career: number;
  star: number;
  effect: ItemEffect;
  attr: ItemAttrs;
  /** A number whose meaning depends on the item's feature, such as the model of a skin. */
  extra: number;
  can_sell: number;
  /** What the player gets for selling one piece. The first entry is the displayed price. */
  sell_prize: ConfigReward[];
  /** The description, which may contain markup. */
  desc: string;
  /** A sentence that says where the item comes from. */
  desc_output: string;
  /** If set, "使用" doesn't use the item, but opens a place: this is the place's key in `getWays`. */
  openview: number;
  /** 1 if the player can use several pieces at once. */
  isuseall: number;
  /** 1 if owning the item lights a red dot in the bag. */
  isredpoint: number;
  /** The places that the item's tips list, as keys of `getWays`, separated by commas. */
  link: string;
  /**
   * The ids of timed activities that give the item, best first. The item's tips have a link to the first of them that
   * is running.
   */
  events?: number[];
  /** The id of an effect that loops over the icon; 0 for none. */
  treasure_effect: number;
  /** The items that a choice gift offers. */
  select_items: { item_id: number; bind: number; num: number }[];
}

export const itemConfigs = defineRows<ItemConfig>('item_data_json', 'get_data');

/** A recipe that turns fragments into a hero, an artifact or a horse. The key is the base id of the fragment. */
export interface CompoundRow {
  /** The number of fragments for one result. */
  num: number;
  /** For horse fragments: the horse that they make. */
  horse_id?: number;
  /** For random fragments: the base ids of the possible results, of which the server draws one. */
  pool?: number[];
}

/** The recipes of hero fragments. Without a `pool`, the hero's id is the same as the fragment's. */
export const heroCompounds = defineRows<CompoundRow>('comb_data_json', '2');
export const artifactCompounds = defineRows<CompoundRow>('comb_data_json', '6');
export const horseCompounds = defineRows<CompoundRow>('comb_data_json', '7');

/** A place where an item can be obtained. */
export interface GetWayRow {
  /** The jump code, a key of `JUMPS`; 0 if the row leads nowhere. */
  value: number;
  name: string;
}

export const getWays = defineRows<GetWayRow>('client_data_json', '1');

/** A bonus that a suit gives once the hero wears `num` of its pieces. */
export interface SuitAttrRow {
  suit_id: number;
  num: number;
  attr: ItemAttrs;
  /** Additional attributes of a golden suit. `desc` describes them for the player. */
  extra: ItemAttrs;
  desc: string;
}

/** The suit that each piece of equipment belongs to. The key is the piece's base id. */
export const suitMap = defineRows<{ suit_id: number }>('hero_eqm_data_json', 'suitMap');
export const suitBase = defineRows<{ suit_id: number; color: number; star: number }>('hero_eqm_data_json', 'suitBase');
export const suitAttr = defineRows<SuitAttrRow>('hero_eqm_data_json', 'suitAttr');
