import { fits, type Material, type MaterialNode, starUpCost } from '../growth/materials';
import type { HeroData } from '../roster/HeroData';
import { mostTrained, type Spare } from '../roster/leastNeeded';
import { gLock } from '../roster/rosterRules';
import { heroBases } from '../roster/tables';
import { CONVERSION, type FuseTarget, IHFuTIndex } from './HeroFuseConst';
import { heroChanges } from './tables';

const FUSED_STARS = [5, 6];

type Target = Pick<FuseTarget, 'base_id' | 'star' | 'realm'>;
type Owned = Material & Spare;
type Convert = Pick<HeroData, 'base_id' | 'star' | 'realm' | 'wakeLev'>;

/** What a fusion needs: first the hero to be raised, then the material of its star-up. */
export function gHFuMats({ base_id, star, realm }: Target): MaterialNode[] {
  const main = { base_id, realm, star: star - 1, num: 1, name: heroBases.row(base_id)?.name ?? '' };
  const material = starUpCost(base_id, star - 1, Number.POSITIVE_INFINITY)?.nodes ?? [];
  return [main, ...material].map((node, listIndex) => ({ ...node, listIndex }));
}

/**
 * Counts the player's heroes that can fill the material slots of a fusion, if `riser` is the hero to be raised. No hero
 * counts twice.
 */
function filledPlaces([, ...material]: readonly MaterialNode[], heroes: readonly Owned[], riser?: Owned): number {
  const counted = new Set(riser && [riser]);
  for (const node of material) {
    const fitting = heroes.filter((hero) => fits(node, hero) && !gLock(hero) && !counted.has(hero));
    for (const hero of fitting.slice(0, node.num)) counted.add(hero);
  }
  return counted.size;
}

/**
 * The hero that a fusion raises: the most trained copy, or one in use if all the free copies are needed as material. A
 * hero with a pending swap offer is never chosen, since it would lose the offer.
 */
export function riserOf<Hero extends Owned>(nodes: readonly MaterialNode[], heroes: readonly Hero[]): Hero | undefined {
  const [main] = nodes;
  const copies = heroes.filter((hero) => main && fits(main, hero) && hero.replace_status !== 1).sort(mostTrained);
  const [best] = copies;
  const inUse = copies.find(gLock);
  return inUse && filledPlaces(nodes, heroes, inUse) > filledPlaces(nodes, heroes, best) ? inUse : best;
}

/**
 * The heroes that can be fused in a realm (0 for all realms), sorted by star. Targets whose material is complete come
 * first.
 */
export function fusionTargets(realm: number, heroes: readonly Owned[]): FuseTarget[] {
  const kinds = heroBases.rows().filter((kind) => kind.is_hidden !== 1 && (realm === 0 || kind.realm === realm));
  const isReady = ({ curNum, maxNum }: FuseTarget) => Number(curNum === maxNum);
  return FUSED_STARS.flatMap((star) =>
    kinds
      .filter((kind) => kind.star < star && kind.max_star >= star)
      .map((kind) => {
        const target = { base_id: kind.base_id, star, realm: kind.realm };
        const nodes = gHFuMats(target);
        const curNum = filledPlaces(nodes, heroes, riserOf(nodes, heroes));
        return { ...target, curNum, maxNum: nodes.reduce((sum, { num }) => sum + num, 0) };
      }),
  ).sort((a, b) => isReady(b) - isReady(a));
}

/**
 * The heroes with enough stars to be converted: first the free ones, by descending star, then those in use, by
 * ascending star. In each group, woken heroes come first.
 */
export function gHTransData(heroes: readonly HeroData[]): HeroData[] {
  const high = heroes.filter(({ star }) => star >= CONVERSION.lowestStar);
  const sorted = (isLocked: boolean) =>
    high
      .filter((hero) => gLock(hero) === isLocked)
      .sort((a, b) => b.wakeLev - a.wakeLev || (isLocked ? a.star - b.star : b.star - a.star) || a.base_id - b.base_id);
  return [...sorted(false), ...sorted(true)];
}

export const conversionRow = ({ star, wakeLev, realm }: Omit<Convert, 'base_id'>) =>
  heroChanges.value?.find((row) => row.star === star && row.wake_lev === wakeLev && row.realm === realm);

/** The material for a hero's conversion, or undefined if the hero can't be converted. */
export function conversionNode(hero: Convert): MaterialNode | undefined {
  const row = conversionRow(hero);
  const star = CONVERSION.materialStar;
  return row && { base_id: 0, star, realm: row.realm, num: row.five_num, name: '', listIndex: IHFuTIndex.tran };
}

/** Whether a hero can be converted into the hero that serves as `material`. */
export const convertsInto = (hero: Pick<Convert, 'base_id' | 'realm'>, material: Omit<Material, 'id'>): boolean =>
  material.star === CONVERSION.materialStar &&
  material.realm === hero.realm &&
  material.base_id !== hero.base_id &&
  heroBases.row(material.base_id)?.max_star === CONVERSION.materialMaxStar;
