import { IEquipAttrType } from '#framework/ComCt';
import { type AttrMap, AttrNameConst } from '#framework/role/AttrNameConst';
import { getExattrVByK } from '#items/catalogue';
import { type Amount, itemConfigs } from '#items/tables';
import type { Piece } from '../equipment/pieces';
import { EReborn } from '../roster/HeroConst';
import type { Attr } from '../roster/HeroData';
import {
  type HorseStar,
  horseKinds,
  horseLevelAttrs,
  horseLevels,
  horsePieces,
  horseSettings,
  horseSkills,
  horseStars,
  levelKey,
  skillKey,
  starKey,
} from './tables';

const WHOLE = 10000;

/** A horse's base id, colour and growth. */
export interface Horse {
  base_id: number;
  color: number;
  lev: number;
  star: number;
  stage: number;
}

export const horseOf = ({ base_id, exattr }: Piece): Horse => ({
  base_id,
  color: itemConfigs.row(base_id)?.color ?? 0,
  lev: getExattrVByK(exattr, IEquipAttrType.hrsLv),
  star: getExattrVByK(exattr, IEquipAttrType.hrsStar),
  stage: getExattrVByK(exattr, IEquipAttrType.hrsStg),
});

/** Above 0 if the first horse is better. Compares the colour, then the star, then the level. */
export const compareHorses = (a: Horse, b: Horse): number => a.color - b.color || a.star - b.star || a.lev - b.lev;

export const gHrsMaxStar = (): number => horseSettings.row('max_star')?.val ?? 0;

export const maxLevelOf = ({ base_id }: Horse): number => horseKinds.row(base_id)?.max_lev ?? 0;

/** The skill that a horse has at this star. */
export const gHrsTlCfg = (baseId: number, star = 0) => horseSkills.row(skillKey(baseId, star));

/** A horse's skills at all stars, starting with star 0. */
export const skillsOf = (baseId: number) =>
  Array.from({ length: gHrsMaxStar() + 1 }, (_, star) => gHrsTlCfg(baseId, star) ?? []).flat();

export const starRowOf = ({ color, star, stage }: Horse): HorseStar | undefined =>
  horseStars.row(starKey(color, star, stage));

const isMain = (key: number) => key === AttrNameConst.Player_dmg || key === AttrNameConst.Player_hp_max;

/**
 * Adds `added` to attack and life, then raises all of `attrs` by the star's percentages. Returns them in display order.
 */
function raisedBy(star: HorseStar | undefined, attrs: AttrMap = {}, added: AttrMap = {}, round = Math.floor): Attr[] {
  return AttrNameConst.GETATTRLISTBYATTR(attrs, true, AttrNameConst.SGC0).map(({ key, value }) => {
    const [sum, rise] = isMain(key) ? [value + Number(added[key] ?? 0), star?.attr_per_1] : [value, star?.attr_per_2];
    return { key, value: round((sum * (WHOLE + (rise ?? 0))) / WHOLE) };
  });
}

const levelRowOf = ({ color, lev }: Horse) => horseLevelAttrs.row(levelKey(color, lev));

/** The attributes that a horse's level gives. */
export const levelAttrs = (horse: Horse): Attr[] => raisedBy(starRowOf(horse), levelRowOf(horse)?.attr);

/** The attributes that a horse's star gives. */
export const starAttrs = (horse: Horse, round = Math.floor): Attr[] =>
  raisedBy(starRowOf(horse), starRowOf(horse)?.attr, {}, round);

/** The attributes that the rider gains from the horse's level and star together. */
export const gHrsAttr = (horse: Horse): Attr[] =>
  raisedBy(starRowOf(horse), levelRowOf(horse)?.attr, starRowOf(horse)?.attr);

/** One step of training: the horse as it will be, and what the step costs. */
export interface Step {
  next: Horse;
  costs: readonly Amount[];
}

/** A horse's next level. Undefined at the highest level, or if the table has no price. */
export function levelStep(horse: Horse): Step | undefined {
  const costs = horseLevels.row(levelKey(horse.color, horse.lev))?.item_loss;
  return costs && horse.lev < maxLevelOf(horse) ? { next: { ...horse, lev: horse.lev + 1 }, costs } : undefined;
}

/** A horse's next stage or, after the last stage, its next star. Undefined at the highest star. */
export function starStep(horse: Horse): Step | undefined {
  const row = starRowOf(horse);
  if (!row || horse.star >= gHrsMaxStar()) return undefined;
  const staged = { ...horse, stage: horse.stage + 1 };
  const fragment = horseKinds.row(horse.base_id)?.reborn_return[0];
  const num = row.loss_other.pieces;
  return {
    next: starRowOf(staged) ? staged : { ...horse, star: horse.star + 1, stage: 0 },
    costs: [...(fragment && num ? [{ base_id: fragment.base_id, num }] : []), ...row.item_loss],
  };
}

/** What the player gets for breaking up `count` fragments. */
export const gHrsChipRb = (baseId: number, count: number): Amount[] =>
  horsePieces.row(baseId)?.award.map(({ base_id, num }) => ({ base_id, num: num * count })) ?? [];

/**
 * What the player gets for a horse. `kind` is an `EReborn`: a rebirth gives the horse's fragments, and breaking the
 * horse up gives what these fragments are worth. Both also return what the horse's levels have cost.
 */
export function gHrsOpAwrds(horse: Horse, kind: number): Amount[] {
  const num = starRowOf(horse)?.reborn_return_num ?? 0;
  const worth = (horseKinds.row(horse.base_id)?.reborn_return ?? []).flatMap(({ base_id }) =>
    kind === EReborn.op1 ? { base_id, num } : gHrsChipRb(base_id, num).slice(0, 1),
  );
  return [...worth, ...(horseLevels.row(levelKey(horse.color, horse.lev))?.return ?? [])];
}
