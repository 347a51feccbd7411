import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

export interface HorseStar {
  stage: number;
  attr: AttrMap;
  /** The rise of attack and life, and of the other attributes, in ten-thousandths. */
  attr_per_1: number;
  attr_per_2: number;
  /** The next step costs these, and so many of the horse's fragments. */
  item_loss: readonly ConfigReward[];
  loss_other: { pieces?: number };
  /** The fragments that the horse is worth. */
  reborn_return_num: number;
}

export interface HorseBookRow {
  handbook_id: number;
  horse_id1: number;
  horse_id2: number;
  title: string;
  /** For every hero. */
  attr: AttrMap;
}

const rows = <Row>(section: string) => defineRows<Row>('hero_horse_data_json', `hero_horse_${section}`);

/** By base id. `reborn_return` names its fragments. */
export const horseKinds = rows<{ max_lev: number; reborn_return: readonly ConfigReward[]; type: string }>('data');
/** By base id: how many of the kind may be ridden at once (0 for any), and by which hero kinds (empty for all). */
export const horseRiders = rows<{ wear_num: number; suit_hero: string }>('wear');
/** Both by `levelKey`: the attributes; what the next level costs, and what the levels so far give back. */
export const horseLevelAttrs = rows<{ attr: AttrMap }>('lev_attr');
export const horseLevels = rows<{ item_loss: readonly ConfigReward[]; return: readonly ConfigReward[] }>('lev_data');
/** By `starKey`. */
export const horseStars = rows<HorseStar>('star');
/** By `skillKey`. The server adds `attr`, and the passive of the same key. */
export const horseSkills = rows<{ star: number; skill_desc: string; attr: AttrMap }>('skill');
/** Has `max_star`. */
export const horseSettings = rows<{ val: number }>('key');
/** By fragment: what resolving one gives. */
export const horsePieces = rows<{ award: readonly ConfigReward[] }>('piece');
export const horseBook = rows<HorseBookRow>('handbook');

export const levelKey = (color: number, lev: number) => 1000 * color + lev;
export const starKey = (color: number, star: number, stage: number) => 1000 * color + 100 * star + stage;
export const skillKey = (baseId: number, star: number) => 100 * baseId + star;

export const BookStatus = { unready: 0, ready: 1, activated: 2 } as const;
