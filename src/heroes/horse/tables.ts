import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

export interface HorseStar {
  stage: number;
  attr: AttrMap;
  /** The rise of attack and life, in ten-thousandths. */
  attr_per_1: number;
  /** The rise of the other attributes, in ten-thousandths. */
  attr_per_2: number;
  /** The items that the next stage or star costs. */
  item_loss: readonly ConfigReward[];
  /** How many of the horse's fragments the next stage or star costs. */
  loss_other: { pieces?: number };
  /** How many fragments the horse is worth. */
  reborn_return_num: number;
}

export interface HorseBookRow {
  handbook_id: number;
  horse_id1: number;
  horse_id2: number;
  title: string;
  /** What every hero gains once the pair is activated. */
  attr: AttrMap;
}

const rows = <Row>(section: string) => defineRows<Row>('hero_horse_data_json', `hero_horse_${section}`);

/** Keyed by base id. `reborn_return` names the horse's fragments. */
export const horseKinds = rows<{ max_lev: number; reborn_return: readonly ConfigReward[]; type: string }>('data');
/**
 * Keyed by base id. `wear_num` is how many of the kind may be ridden at once (0: any number), and `suit_hero` lists the
 * kinds of heroes that may ride it (empty: all).
 */
export const horseRiders = rows<{ wear_num: number; suit_hero: string }>('wear');
/** The attributes of a level, keyed by `levelKey`. */
export const horseLevelAttrs = rows<{ attr: AttrMap }>('lev_attr');
/** What the next level costs, and what all levels so far give back, keyed by `levelKey`. */
export const horseLevels = rows<{ item_loss: readonly ConfigReward[]; return: readonly ConfigReward[] }>('lev_data');
/** Keyed by `starKey`. */
export const horseStars = rows<HorseStar>('star');
/** Keyed by `skillKey`. The rider also gains `attr` and, in fights, the passive skill with the same key. */
export const horseSkills = rows<{ star: number; skill_desc: string; attr: AttrMap }>('skill');
/** The row `max_star` has the highest star. */
export const horseSettings = rows<{ val: number }>('key');
/** What resolving a fragment gives, keyed by the fragment's base id. */
export const horsePieces = rows<{ award: readonly ConfigReward[] }>('piece');
export const horseBook = rows<HorseBookRow>('handbook');

export const levelKey = (color: number, lev: number) => 1000 * color + lev;
export const starKey = (color: number, star: number, stage: number) => 1000 * color + 100 * star + stage;
export const skillKey = (baseId: number, star: number) => 100 * baseId + star;

export const BookStatus = { unready: 0, ready: 1, activated: 2 } as const;
