import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

export interface HorseStar {
  stage: number;
  attr: AttrMap;
  /** By how much the star raises attack and life, in ten-thousandths. */
  attr_per_1: number;
  /** By how much the star raises all attributes except attack and life, in ten-thousandths. */
  attr_per_2: number;
  /** The items that the next stage or star costs. */
  item_loss: readonly ConfigReward[];
  /** How many of the horse's fragments the next stage or star costs. */
  loss_other: { pieces?: number };
  /** How many fragments a horse of this stage and star turns into when it is reborn. */
  reborn_return_num: number;
}

export interface HorseBookRow {
  handbook_id: number;
  horse_id1: number;
  horse_id2: number;
  title: string;
  /** The attributes that every hero gains once this pair of horses is activated in the handbook. */
  attr: AttrMap;
}

const rows = <Row>(section: string) => defineRows<Row>('hero_horse_data_json', `hero_horse_${section}`);

/** The horses, keyed by base id. `reborn_return` names the horse's fragments. */
export const horseKinds = rows<{ max_lev: number; reborn_return: readonly ConfigReward[]; type: string }>('data');
/**
 * Who may ride a horse, keyed by the horse's base id. `wear_num` is how many such horses may be ridden at once (0: any
 * number), and `suit_hero` lists the base ids of the heroes that may ride it (empty: all).
 */
export const horseRiders = rows<{ wear_num: number; suit_hero: string }>('wear');
/** The attributes that a horse's level gives, keyed by `levelKey`. */
export const horseLevelAttrs = rows<{ attr: AttrMap }>('lev_attr');
/** What a horse's next level costs, and what the player gets back for all levels so far, keyed by `levelKey`. */
export const horseLevels = rows<{ item_loss: readonly ConfigReward[]; return: readonly ConfigReward[] }>('lev_data');
/** What a horse's stages and stars give and cost, keyed by `starKey`. */
export const horseStars = rows<HorseStar>('star');
/**
 * The horses' skills, keyed by `skillKey`. The rider also gains `attr` and, in fights, the passive skill with the same
 * key.
 */
export const horseSkills = rows<{ star: number; skill_desc: string; attr: AttrMap }>('skill');
/** Settings for horses. The row `max_star` has the highest star. */
export const horseSettings = rows<{ val: number }>('key');
/** What the player gets for breaking up a horse fragment, keyed by the fragment's base id. */
export const horsePieces = rows<{ award: readonly ConfigReward[] }>('piece');
export const horseBook = rows<HorseBookRow>('handbook');

export const levelKey = (color: number, lev: number) => 1000 * color + lev;
export const starKey = (color: number, star: number, stage: number) => 1000 * color + 100 * star + stage;
export const skillKey = (baseId: number, star: number) => 100 * baseId + star;

export const BookStatus = { unready: 0, ready: 1, activated: 2 } as const;
