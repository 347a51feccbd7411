import type { int64, RecvRecord } from '#net/protocol';

/** One of the player's own heroes, as the server sends it. */
export type OwnHeroEntry = RecvRecord<20001>;
type PublicEntry = RecvRecord<12064>['hero_list'][number];
/** Any hero as the server sends it; only the player's own carry the statuses. */
export type HeroEntry = PublicEntry & Partial<OwnHeroEntry>;
export type WornEntry = PublicEntry['eqm_list'][number];

export interface Attr {
  key: number;
  value: number;
}

/** Something that a hero wears. A tactic has only its place and kind: its id is 0. */
export interface WornItem extends WornEntry {
  hero_id: number;
  /** A treasure that a dragon vein lends. */
  isDng: boolean;
  /** A treasure of another player's hero. */
  notMy?: boolean;
}

/** How far a hero of some kind has grown. */
export interface HeroGrowth {
  base_id: number;
  lev: number;
  stage: number;
  star: number;
  wakeLev?: number;
}

/** A hero of this or another player. A change replaces the record, so look it up again by `id`. */
export interface HeroData extends HeroGrowth {
  id: number;
  /** The animation of its animal soul; 0 for none. */
  asEId: number;
  /** The kind of its dragon-vein slot, 1 or 2. */
  dragon_slot: number;
  realm: number;
  career: number;
  name: string;
  /** Fighting power. */
  fc: number;
  lock_status?: number;
  /** 1 while it is in a hero swap. */
  replace_status?: number;
  arena_status?: number;
  skin_id: number;
  wakeLev: number;
  /** Whether it stands in a dragon-vein slot. */
  isDgn: boolean;
  /** The divine-weapon level, treasure levels and equipment that the dragon vein lends. */
  dgnSbLev: number;
  dgnSealList: { dgnSealPos: number; dgnSealLev: number; dgnDesLev: number }[];
  dgnEequipLs: WornItem[];
  role_id: int64;
  attr_list: Attr[];
  /** The types of the line-ups that it stands in. */
  field_list: number[];
  eqm_list: WornItem[];
  weapon_list: WornItem[];
  /** Silk bags. */
  jinnang_list: WornItem[];
  tac_list: WornItem[];
  /** Treasures. */
  seal_list: WornItem[];
  /** Jade. */
  ysList: WornItem[];
  horse_list: WornItem[];
}

/** A hero kind at some growth, as the handbook card shows it. */
export interface HandbookHero extends HeroGrowth {
  /** The kind's own when absent. */
  career?: number;
}

export const attrValue = (attrs: readonly Attr[], key: number) => attrs.find((attr) => attr.key === key)?.value;
