import { getAttrFighting, getFighting2 } from '#framework/global/fighting';
import { type AttrEntry, type AttrMap, AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { type Attr, attrValue, type HeroData, type HeroGrowth } from '../roster/HeroData';
import { type CareerStar, careerKey, careerStages, careerStars, heroBases, heroLevels } from '../roster/tables';
import { gHTalentLevLs, gHTLsByBidALev, talentLines } from './talents';

const WHOLE = 10000;

/** The percentages that raise each of the four main attributes. */
const RAISED_BY: Record<number, number[]> = {
  [Id.Player_dmg]: [Id.Player_dmg_per],
  [Id.Player_hp_max]: [Id.Player_hp_max_per],
  [Id.Player_phy_def]: [Id.Player_phy_def_per, Id.Player_defence_per],
  [Id.Player_spell_def]: [Id.Player_spell_def_per, Id.Player_defence_per],
};

/** By how much a main attribute is raised, in ten-thousandths. */
function riseOf(key: number, amountOf: (id: number) => number | undefined, starRow: CareerStar | undefined): number {
  const byStar: Record<number, number | undefined> = { [Id.Player_dmg]: starRow?.dmg, [Id.Player_hp_max]: starRow?.hp };
  return (RAISED_BY[key] ?? []).reduce((sum, id) => sum + (amountOf(id) ?? 0), byStar[key] ?? 0);
}

const raised = (value: number, rise: number) => Math.ceil((value * (WHOLE + rise)) / WHOLE);

function sumOf(sources: readonly (AttrMap | undefined)[]): Map<number, number> {
  const sums = new Map<number, number>();
  for (const source of sources) {
    for (const id in source) sums.set(Number(id), (sums.get(Number(id)) ?? 0) + Number(source[id]));
  }
  return sums;
}

/** Adds up the growth rows and `more`, then raises the main attributes by their percentages and the star's. */
function totals({ base_id, lev, stage, star }: HeroGrowth, career: number, more: (AttrMap | undefined)[]): Attr[] {
  const starRow = careerStars.row(careerKey(career, star));
  const sums = sumOf([
    heroBases.row(base_id)?.attr,
    heroLevels.row(careerKey(career, lev || 1))?.attr,
    careerStages.row(careerKey(career, stage || 1))?.attr,
    starRow?.attr,
    ...more,
  ]);
  return [...sums].map(([key, value]) => {
    const rise = riseOf(key, (id) => sums.get(id), starRow);
    return { key, value: raised(value, rise) };
  });
}

/** The main attributes of a kind at some growth, with nothing worn: what the handbook shows. */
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

/** A talent row repeats those below it, but a hero that was reset has star talents without the stage talents. */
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
 * The attributes that a hero or an enemy fights with, and its fighting power. `bonuses` are what it wears or is lent.
 * Attack, life and the defences are final: their percentages are listed only to be shown.
 */
export function fightAttrs(hero: HeroGrowth, bonuses: readonly AttrMap[] = []): { attr_list: Attr[]; fc: number } {
  const career = heroBases.row(hero.base_id)?.career ?? 0;
  const attr_list = totals(hero, career, [...talentGains(hero), ...bonuses]);
  return { attr_list, fc: getFighting2(attr_list) };
}

/** What a bonus to its attributes would add to a hero's fighting power. */
export function powerOfBonus(
  { career, star, attr_list }: Pick<HeroData, 'career' | 'star' | 'attr_list'>,
  bonus: AttrMap,
): number {
  const amountOf = (id: number) => attrValue(attr_list, id);
  const starRow = careerStars.row(careerKey(career, star));
  return Object.entries(bonus).reduce((power, [id, value]) => {
    const key = Number(id);
    const rise = riseOf(key, amountOf, starRow);
    const now = amountOf(key) ?? 0;
    const unraised = Math.floor((now * WHOLE) / (WHOLE + rise));
    return power + getAttrFighting(key, raised(unraised + Number(value), rise)) - getAttrFighting(key, now);
  }, 0);
}

/** Attack, life and the two defences, in display order. */
export const mainAttrs = (attrs: readonly Attr[]): Attr[] =>
  Id.ATTR_POS_INDEX.flatMap((key) => attrs.find((attr) => attr.key === key) ?? []);

/** By how much each main attribute differs from before. */
export const attrChanges = (before: readonly Attr[], after: readonly Attr[]): Attr[] =>
  mainAttrs(after)
    .map(({ key, value }) => ({ key, value: value - (attrValue(before, key) ?? 0) }))
    .filter(({ value }) => value !== 0);
