import { getFighting2 } from '#framework/global/fighting';
import { type AttrEntry, type AttrMap, AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { type Attr, attrValue, type HeroData, type HeroGrowth } from '../roster/HeroData';
import { type CareerStar, careerKey, careerStages, careerStars, heroBases, heroLevels } from '../roster/tables';
import { gHTalentLevLs, gHTLsByBidALev, talentLines } from './talents';

const WHOLE = 10000;

/** For each of the four main attributes, the ids of the percentage attributes that raise it. */
const RAISED_BY: Record<number, number[]> = {
  [Id.Player_dmg]: [Id.Player_dmg_per],
  [Id.Player_hp_max]: [Id.Player_hp_max_per],
  [Id.Player_phy_def]: [Id.Player_phy_def_per, Id.Player_defence_per],
  [Id.Player_spell_def]: [Id.Player_spell_def_per, Id.Player_defence_per],
};

/** By how much percentage attributes and stars raise a main attribute, in ten-thousandths. */
function riseOf(key: number, amounts: ReadonlyMap<number, number>, starRow: CareerStar | undefined): number {
  const byStar: Record<number, number | undefined> = { [Id.Player_dmg]: starRow?.dmg, [Id.Player_hp_max]: starRow?.hp };
  return (RAISED_BY[key] ?? []).reduce((sum, id) => sum + (amounts.get(id) ?? 0), byStar[key] ?? 0);
}

const raised = (value: number, rise: number) => Math.ceil((value * (WHOLE + rise)) / WHOLE);
/** Undoes `raised`: returns an attribute's value without the `rise`. */
const unraised = (value: number, rise: number) => Math.floor((value * WHOLE) / (WHOLE + rise));

/** Turns the sums from all sources into final attributes, by applying the percentages. */
const finished = (sums: ReadonlyMap<number, number>, starRow: CareerStar | undefined): Attr[] =>
  [...sums].map(([key, value]) => ({ key, value: raised(value, riseOf(key, sums, starRow)) }));

function sumOf(sources: readonly (AttrMap | undefined)[]): Map<number, number> {
  const sums = new Map<number, number>();
  for (const source of sources) {
    for (const id in source) sums.set(Number(id), (sums.get(Number(id)) ?? 0) + Number(source[id]));
  }
  return sums;
}

/**
 * Adds up the attributes of a hero with this `base_id`, level, stage and star, and those in `more`. Then applies the
 * percentages.
 */
function totals({ base_id, lev, stage, star }: HeroGrowth, career: number, more: (AttrMap | undefined)[]): Attr[] {
  const starRow = careerStars.row(careerKey(career, star));
  const sums = sumOf([
    heroBases.row(base_id)?.attr,
    heroLevels.row(careerKey(career, lev || 1))?.attr,
    careerStages.row(careerKey(career, stage || 1))?.attr,
    starRow?.attr,
    ...more,
  ]);
  return finished(sums, starRow);
}

/** A hero's main attributes at this star, stage and level, without any gear. The handbook shows them. */
export function gHAttrSum(
  star: number,
  stage: number,
  lev: number,
  career: number,
  baseId: number,
  wakeLev = 0,
): AttrEntry[] {
  const lines = talentLines(baseId, gHTalentLevLs(star, stage || 1), wakeLev, Number.POSITIVE_INFINITY);
  const talent = lines.findLast(({ isActivate }) => isActivate)?.talent_data[wakeLev > 0 ? 'wake_attr' : 'attr'];
  const own = heroBases.row(baseId)?.attr ?? {};
  return totals({ base_id: baseId, lev, stage, star }, career, [talent])
    .filter(({ key }) => key in own)
    .map((attr) => ({ ...attr, index: Id.ATTR_POS_INDEX.indexOf(attr.key) }))
    .sort((a, b) => a.index - b.index);
}

/**
 * What each unlocked talent adds. A talent's row includes the talents below it, so their values are subtracted. The
 * highest row alone isn't enough: a reset hero keeps its star talents, but loses the stage talents below them.
 */
function talentGains({ base_id, star, stage, wakeLev = 0 }: HeroGrowth): AttrMap[] {
  const column = wakeLev > 0 ? 'wake_attr' : 'attr';
  return talentLines(base_id, gHTalentLevLs(star, stage), wakeLev, Number.POSITIVE_INFINITY)
    .filter(({ isActivate }) => isActivate)
    .map(({ talent_data: talent }) => {
      const below = gHTLsByBidALev(base_id, talent.level - 1)?.[column] ?? {};
      return Object.fromEntries(
        Object.entries(talent[column]).map(([id, value]) => [id, Number(value) - Number(below[id] ?? 0)]),
      );
    });
}

/**
 * The attributes with which a hero or an enemy fights, and its fighting power. `bonuses` come from gear, worn or lent.
 * Attack, life and the defences are final values: their percentages are only listed for display.
 */
export function fightAttrs(hero: HeroGrowth, bonuses: readonly AttrMap[] = []): { attr_list: Attr[]; fc: number } {
  const career = heroBases.row(hero.base_id)?.career ?? 0;
  const attr_list = totals(hero, career, [...talentGains(hero), ...bonuses]);
  return { attr_list, fc: getFighting2(attr_list) };
}

export type Finished = Pick<HeroData, 'career' | 'star' | 'attr_list'>;

/** A hero's final attributes, after adding the bonuses in `more` and removing those in `less`. */
export function attrsWith(
  { career, star, attr_list }: Finished,
  more: readonly AttrMap[],
  less: readonly AttrMap[] = [],
): Attr[] {
  const starRow = careerStars.row(careerKey(career, star));
  const finals = new Map(attr_list.map(({ key, value }) => [key, value]));
  const own = attr_list.map(({ key, value }) => [key, unraised(value, riseOf(key, finals, starRow))]);
  const lost = [...sumOf(less)].map(([key, value]) => [key, -value]);
  return finished(sumOf([Object.fromEntries(own), Object.fromEntries(lost), ...more]), starRow);
}

/** How much fighting power a hero would gain from a bonus to its attributes. */
export const powerOfBonus = (hero: Finished, bonus: AttrMap): number =>
  getFighting2(attrsWith(hero, [bonus])) - getFighting2(hero.attr_list);

/** How much each damage rate counts in `worthInFight`. Fighting power leaves these rates out. */
const RATE_SHARES: Record<number, number> = {
  [Id.Player_dmg_enhance]: 1,
  [Id.Player_dmg_reduce]: 1,
  [Id.Player_hitrate_pro_per]: 1,
  [Id.Player_evasion_pro_per]: 1,
  [Id.Player_crit_pro_per]: 0.5,
  [Id.Player_again_crit_per]: 0.5,
  [Id.Player_critdmg]: 0.2,
  [Id.Player_critdmg_reduce]: 0.2,
};

/** How much final attributes are worth in a fight: the fighting power, increased by the damage rates. */
export const worthInFight = (attrs: readonly Attr[]): number =>
  attrs.reduce((worth, { key, value }) => worth * (1 + ((RATE_SHARES[key] ?? 0) * value) / WHOLE), getFighting2(attrs));

/** Attack, life and the two defences, in display order. */
export const mainAttrs = (attrs: readonly Attr[]): Attr[] =>
  Id.ATTR_POS_INDEX.flatMap((key) => attrs.find((attr) => attr.key === key) ?? []);

/** How much each main attribute has changed. Unchanged ones are left out. */
export const attrChanges = (before: readonly Attr[], after: readonly Attr[]): Attr[] =>
  mainAttrs(after)
    .map(({ key, value }) => ({ key, value: value - (attrValue(before, key) ?? 0) }))
    .filter(({ value }) => value !== 0);
