import { getFighting2 } from '#framework/global/fighting';
import { gHAttrSum, mainAttrs } from '#heroes/growth/attributes';
import { levelCapOf } from '#heroes/growth/levels';
import { HeroConst } from '#heroes/roster/HeroConst';
import type { Attr, HeroData, HeroGrowth } from '#heroes/roster/HeroData';
import { heroBases } from '#heroes/roster/tables';

/** What the details popup shows: a hero of any player, or a preview of a hero that nobody owns. */
export interface HeroTipsData extends Required<HeroGrowth> {
  skin_id: number;
  /** Attack, life and the two defences. */
  attrList: Attr[];
  power: number;
  /** The hero's record. Undefined in a preview, since nobody owns that hero. */
  hero_data?: HeroData;
}

type Kind = Pick<HeroData, 'base_id' | 'star'> & Partial<Pick<HeroData, 'stage' | 'lev' | 'wakeLev' | 'skin_id'>>;

/**
 * The preview of a hero by `base_id`. With `asMax`, it has the highest stage and level for its star, otherwise those in
 * `kind`.
 */
export function getIHeroTipsDt(kind: Kind | undefined, asMax = true): HeroTipsData | undefined {
  const row = kind && heroBases.row(kind.base_id);
  if (!kind || !row) return undefined;
  const { base_id, star, wakeLev = 0, skin_id = 0 } = kind;
  const stage = asMax ? Math.min(star, HeroConst.HSTAGEM_SGC) : (kind.stage ?? 0);
  const lev = asMax ? (levelCapOf({ star, stage }) ?? 0) : (kind.lev ?? 1);
  const attrList = gHAttrSum(star, stage, lev, row.career, base_id, wakeLev);
  return { base_id, star, stage, lev, wakeLev, skin_id, attrList, power: getFighting2(attrList) };
}

/** The details of a real hero, with all that it wears. */
export function getTipsNetDt(hero: HeroData | undefined): HeroTipsData | undefined {
  if (!hero || !heroBases.row(hero.base_id)) return undefined;
  const { base_id, star, stage, lev, wakeLev, skin_id, attr_list, fc } = hero;
  return { base_id, star, stage, lev, wakeLev, skin_id, attrList: mainAttrs(attr_list), power: fc, hero_data: hero };
}
