import type { HeroModelColumns, HeroQualityColumns } from '#framework/anim/tables';
import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

/** What all heroes with the same `base_id` have in common. */
export interface HeroBase extends HeroModelColumns {
  base_id: number;
  name: string;
  /** The hero's career: 1 output, 2 control, 3 tank, 4 support. */
  career: number;
  /** The star of a new hero. */
  star: number;
  /** The stage of a new hero. */
  stage: number;
  max_star: number;
  /** The wake level that the hero can reach, or 0 if the hero can't wake. */
  wake_lev: number;
  /** The hero's role in a fight, as text. */
  position: string;
  /** The hero's epithet. */
  position2: string;
  /** A line from the hero's story. */
  position3: string;
  attr: AttrMap;
  /** The id of the normal skill, or 0 for none. */
  normal_skill: number;
  anger_skill: number;
  combo_skill: number;
  /** The `base_id` of the heroes that a "realm_point" material asks for. */
  point_hero: number;
  /** 1 if the handbook lists the hero. */
  manual: number;
  /** 1 for heroes that only serve as enemies or as material. Offers and fusions don't list them. */
  is_hidden: number;
}

interface HeroQuality extends HeroQualityColumns {
  /** The number in the names of the hero's pictures, below "hero/" and "herocard/". */
  icon: number;
}

/**
 * One level or stage of a hero. `loss` is the cost of the next one (empty at the highest), and `return` is everything
 * paid so far. `attr` is what the hero has gained with this level or stage and all lower ones together.
 */
interface GrowthStep {
  loss: readonly ConfigReward[];
  return: readonly ConfigReward[];
  attr: AttrMap;
}

interface LevelCap {
  star: number;
  stage: number;
  wake_lev: number;
  lev_limit: number;
  /** The level cap of a hero with this star at its highest stage. */
  star_lev_limit: number;
}

interface StarRow {
  /** The player level needed to star up from this star. */
  lev_limit: number;
  item_loss: readonly ConfigReward[];
  /** The heroes that a star-up uses up, such as "{self,1},{realm_rand,5,3}". */
  loss: string;
  /** What the player gets for sacrificing a hero with this star. */
  decompose: readonly ConfigReward[];
  /**
   * Replaces `decompose` for heroes that start with four stars, since the copies used up for them had four stars, too.
   */
  decompose_4: readonly ConfigReward[];
}

export interface CareerStar {
  career: number;
  star: number;
  attr: AttrMap;
  /** By how much the star raises life, in ten-thousandths. */
  hp: number;
  /** By how much the star raises attack, in ten-thousandths. */
  dmg: number;
}

interface WakeRow {
  wake_item_loss: readonly ConfigReward[];
  wake_hero_loss: string;
  decompose: readonly ConfigReward[];
}

export interface Strategy {
  hero_loc: string;
  hero_fea: string;
  /** Advice on how to use the hero, numbered from 1: "title;base id,name|base id,name;description". */
  [advice: `bat_${number}`]: string | undefined;
}

export interface Talent {
  base_id: number;
  level: number;
  /** The player level from which the talent is listed, or 0 if it always is. */
  lev_limit: number;
  /** 1 if the talent has a visible effect in fights, 0 if it only adds attributes. */
  performance: number;
  /** The attributes that this talent and the lower ones give together, as long as the hero isn't woken. */
  attr: AttrMap;
  /** The attributes that this talent and the lower ones give together to a woken hero. */
  wake_attr: AttrMap;
  dec: string;
  /** The talent's text for woken heroes, with markup. */
  wake_dec: string;
  /** The talent's text for woken heroes, without markup. */
  waked_dec: string;
}

/** The talent level that a star and stage unlock. */
export interface TalentLevel {
  level: number;
  stage: number;
}

const TABLE = 'hero_data_json';

export const heroBases = defineRows<HeroBase>(TABLE, 'heroBase');
/** The model and the pictures for each look of a hero, keyed by `getHeroSkinId`. */
export const heroQualities = defineRows<HeroQuality>(TABLE, 'heroQuality');
export const heroStrategies = defineRows<Strategy>(TABLE, 'heroStrategy');
/** What the heroes' levels cost and give, keyed by `careerKey(career, level)`. */
export const heroLevels = defineRows<GrowthStep>(TABLE, 'lev');
/** What the heroes' stages cost and give, keyed by `careerKey(career, stage)`. */
export const careerStages = defineRows<GrowthStep & { career: number; stage: number }>(TABLE, 'careerstage');
/** What the heroes' stars give, keyed by `careerKey(career, star)`. */
export const careerStars = defineRows<CareerStar>(TABLE, 'careerstar');
/** The hero level needed to leave a stage, keyed by that stage. */
export const heroStages = defineRows<{ need_lev: number }>(TABLE, 'stage');
/** The heroes' level caps, keyed by `levelCapKey`. */
export const levelCaps = defineRows<LevelCap>(TABLE, 'lev_limit');
export const heroStars = defineRows<StarRow>(TABLE, 'star');
/** What it costs to reach a wake level, and what a sacrifice gives back for it, keyed by the wake level. */
export const heroWakes = defineRows<WakeRow>(TABLE, 'heroWake');
/** The heroes' talents, keyed by 100 x the hero's base id + talent level. */
export const talents = defineRows<Talent>('hero_talent_data_json', 'talent');
/** The talent level that a star and stage unlock, keyed by 10 x star + stage. */
export const talentLevels = defineRows<TalentLevel>('hero_talent_data_json', 'talent_level');

export const careerKey = (career: number, step: number) => 10000 * career + step;
export const levelCapKey = (star: number, stage: number, wakeLev: number) => 1000 * wakeLev + 10 * star + stage;
