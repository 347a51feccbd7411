import type { int64, RecvRecord } from '#net/protocol';

/** One of the player's own heroes, as the server sends it. */
export type OwnHeroEntry = RecvRecord<20001>;
type PublicEntry = RecvRecord<12064>['hero_list'][number];
/** Any hero as the server sends it. Only the player's own heroes have the status fields. */
export type HeroEntry = PublicEntry & Partial<OwnHeroEntry>;
export type WornEntry = PublicEntry['eqm_list'][number];

export interface Attr {
  key: number;
  value: number;
}

/** Something that a hero wears. For a tactic, only the position and the `base_id` are known, and the `id` is 0. */
export interface WornItem extends WornEntry {
  hero_id: number;
  /** Whether this is a treasure whose levels a dragon vein lends. */
  isDng: boolean;
  /** Whether this is a treasure of another player's hero. */
  notMy?: boolean;
}

/** How far a hero with this `base_id` has grown. */
export interface HeroGrowth {
  base_id: number;
  lev: number;
  stage: number;
  star: number;
  wakeLev?: number;
}

/**
 * A hero of the player or of somebody else. Every change replaces the record, so look the hero up again by its `id`.
 */
export interface HeroData extends HeroGrowth {
  id: number;
  /** The animation of the hero's animal soul, or 0 for none. */
  asEId: number;
  /** What the hero is in the dragon vein: one of `VeinSlot`, or 0 outside the vein. */
  dragon_slot: number;
  realm: number;
  career: number;
  name: string;
  /** The hero's fighting power. */
  fc: number;
  lock_status?: number;
  /** 1 while the player has yet to answer a swap offer for the hero. */
  replace_status?: number;
  arena_status?: number;
  skin_id: number;
  wakeLev: number;
  /** Whether the hero stands in a dragon-vein slot. */
  isDgn: boolean;
  /** The level that the dragon vein lends to the divine weapon. */
  dgnSbLev: number;
  /** The levels that the dragon vein lends to the treasures. */
  dgnSealList: { dgnSealPos: number; dgnSealLev: number; dgnDesLev: number }[];
  /** The equipment that the dragon vein lends. */
  dgnEequipLs: WornItem[];
  role_id: int64;
  attr_list: Attr[];
  /** The types of the line-ups in which the hero stands. */
  field_list: number[];
  eqm_list: WornItem[];
  weapon_list: WornItem[];
  /** The silk bags that the hero wears. */
  jinnang_list: WornItem[];
  tac_list: WornItem[];
  /** The treasures that the hero wears. */
  seal_list: WornItem[];
  /** The jade that the hero wears. */
  ysList: WornItem[];
  horse_list: WornItem[];
}

/** A hero at some star and level, as the handbook card shows it. It needn't be one of the player's. */
export interface HandbookHero extends HeroGrowth {
  /** If this is absent, the career of heroes with this `base_id` applies. */
  career?: number;
}

export const attrValue = (attrs: readonly Attr[], key: number) => attrs.find((attr) => attr.key === key)?.value;
