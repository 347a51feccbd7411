import type { HeroModelColumns, HeroQualityColumns } from '#framework/anim/tables';
import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

/** One hero kind. */
export interface HeroBase extends HeroModelColumns {
  base_id: number;
  name: string;
  /** 1 output, 2 control, 3 tank, 4 support. */
  career: number;
  /** The star and stage that a new hero has. */
  star: number;
  stage: number;
  max_star: number;
  /** 0 when the kind never wakes. */
  wake_lev: number;
  /** Its role in a fight, its epithet, and a line of its story. */
  position: string;
  position2: string;
  position3: string;
  attr: AttrMap;
  /** 0 for none. */
  normal_skill: number;
  anger_skill: number;
  combo_skill: number;
  /** The kind that a "realm_point" material names. */
  point_hero: number;
  /** 1 lists it in the handbook. */
  manual: number;
  /** 1 for what is only fought or only used up, which no offer or fusion lists. */
  is_hidden: number;
}

interface HeroQuality extends HeroQualityColumns {
  /** The number of its pictures below "hero/" and "herocard/". */
  icon: number;
}

/** A level or a stage: what the next one costs (nothing at the top), what reaching it cost, and what it adds. */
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
  /** The cap of that star at its highest stage. */
  star_lev_limit: number;
}

interface StarRow {
  /** The role level needed to star up from this star. */
  lev_limit: number;
  item_loss: readonly ConfigReward[];
  /** The material heroes, such as "{self,1},{realm_rand,5,3}". */
  loss: string;
  /** What a sacrifice gives back. */
  decompose: readonly ConfigReward[];
  /** The same for a kind that begins with four stars, as its copies do. */
  decompose_4: readonly ConfigReward[];
}

export interface CareerStar {
  career: number;
  star: number;
  attr: AttrMap;
  /** The rise of life and attack, in ten-thousandths. */
  hp: number;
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
  /** Advice, numbered from 1: "title;kind,name|kind,name;description". */
  [advice: `bat_${number}`]: string | undefined;
}

export interface Talent {
  base_id: number;
  level: number;
  /** The role level below which it is not listed; 0 for none. */
  lev_limit: number;
  /** 1 for a talent that shows in a fight, 0 for plain attributes. */
  performance: number;
  /** All that this level and the lower ones give, before and after waking. */
  attr: AttrMap;
  wake_attr: AttrMap;
  dec: string;
  /** The woken text, with and without markup. */
  wake_dec: string;
  waked_dec: string;
}

/** The talent level that a star and stage unlock. */
export interface TalentLevel {
  level: number;
  stage: number;
}

const TABLE = 'hero_data_json';

export const heroBases = defineRows<HeroBase>(TABLE, 'heroBase');
/** Keyed by the key of a look (`getHeroSkinId`). */
export const heroQualities = defineRows<HeroQuality>(TABLE, 'heroQuality');
export const heroStrategies = defineRows<Strategy>(TABLE, 'heroStrategy');
/** Keyed by `careerKey(career, level)`. */
export const heroLevels = defineRows<GrowthStep>(TABLE, 'lev');
/** Keyed by `careerKey(career, stage)`. */
export const careerStages = defineRows<GrowthStep & { career: number; stage: number }>(TABLE, 'careerstage');
/** Keyed by `careerKey(career, star)`. */
export const careerStars = defineRows<CareerStar>(TABLE, 'careerstar');
/** The hero level needed to stage up from the stage that is the key. */
export const heroStages = defineRows<{ need_lev: number }>(TABLE, 'stage');
/** Keyed by `levelCapKey`. */
export const levelCaps = defineRows<LevelCap>(TABLE, 'lev_limit');
export const heroStars = defineRows<StarRow>(TABLE, 'star');
/** Keyed by the wake level to reach. */
export const heroWakes = defineRows<WakeRow>(TABLE, 'heroWake');
/** Keyed by 100 x kind + talent level. */
export const talents = defineRows<Talent>('hero_talent_data_json', 'talent');
/** Keyed by 10 x star + stage. */
export const talentLevels = defineRows<TalentLevel>('hero_talent_data_json', 'talent_level');

export const careerKey = (career: number, step: number) => 10000 * career + step;
export const levelCapKey = (star: number, stage: number, wakeLev: number) => 1000 * wakeLev + 10 * star + stage;
