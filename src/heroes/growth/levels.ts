import { numbers } from '#framework/util/numbers';
import type { ConfigReward } from '#items/tables';
import { HeroConst } from '../roster/HeroConst';
import type { HeroData, HeroGrowth } from '../roster/HeroData';
import { careerKey, careerStages, heroBases, heroLevels, heroStages, levelCapKey, levelCaps } from '../roster/tables';

/** Below this level, one level-up gives up to `BATCH` levels. */
export const SINGLE_LEVELS_FROM = 60;
const BATCH = 5;

export interface Purse {
  hero_exp: number;
  coin: number;
}

/** The price of `count` levels. */
export interface LevelCost extends Purse {
  count: number;
}

type Grown = HeroGrowth & Pick<HeroData, 'career'>;

export const gHLevLimit = (star: number, stage: number, wakeLev = 0) =>
  levelCaps.row(levelCapKey(star, stage, wakeLev));

export const levelCapOf = ({ star, stage, wakeLev }: Omit<HeroGrowth, 'base_id' | 'lev'>): number | undefined =>
  gHLevLimit(star, stage, wakeLev)?.lev_limit;

/** The highest stage that a hero can reach with its stars. */
export const stageCeiling = ({ base_id, star }: HeroGrowth) =>
  Math.min(star, heroBases.row(base_id)?.max_star ?? 0, HeroConst.HSTAGEM_SGC);

/** The lowest stage at which a hero with this star can have this level. */
export function stageFor(lev: number, star: number): number {
  const top = Math.min(star, HeroConst.HSTAGEM_SGC);
  return numbers(1, top).find((stage) => lev <= (levelCapOf({ star, stage }) ?? 0)) ?? top;
}

const amountOf = (costs: readonly ConfigReward[], label: string) =>
  costs.find((cost) => cost.label === label)?.num ?? 0;

export const covers = (purse: Purse, cost: Purse) => purse.hero_exp >= cost.hero_exp && purse.coin >= cost.coin;

/**
 * The cost of raising a hero from `fromLevel` towards `toLevel`, as far as the player can pay for it. If the player
 * can't pay for even one level, the cost of all these levels.
 */
export function getMoreLevUpData(career: number, fromLevel: number, toLevel: number, purse: Purse): LevelCost {
  let whole: LevelCost = { hero_exp: 0, coin: 0, count: 0 };
  let affordable: LevelCost | undefined;
  for (const level of numbers(fromLevel, toLevel - 1)) {
    const loss = heroLevels.row(careerKey(career, level))?.loss;
    if (!loss?.length) break;
    whole = {
      hero_exp: whole.hero_exp + amountOf(loss, 'hero_exp'),
      coin: whole.coin + amountOf(loss, 'coin'),
      count: whole.count + 1,
    };
    if (covers(purse, whole)) affordable = whole;
  }
  return affordable ?? whole;
}

/** What the next level-up costs, and how many levels it gives: 0 at the level cap. */
export function nextLevels(hero: Grown, purse: Purse): LevelCost {
  const step = hero.lev < SINGLE_LEVELS_FROM ? BATCH : 1;
  return getMoreLevUpData(hero.career, hero.lev, Math.min(hero.lev + step, levelCapOf(hero) ?? 0), purse);
}

export function canLevelUp(hero: Grown & Pick<HeroData, 'isDgn'>, purse: Purse): boolean {
  const cost = nextLevels(hero, purse);
  return !hero.isDgn && cost.count > 0 && covers(purse, cost);
}

/** The cost of the next stage, or undefined if the hero can't reach another stage with its stars. */
export function stageCost(hero: Grown): { itemId: number; items: number; coin: number } | undefined {
  const loss = careerStages.row(careerKey(hero.career, hero.stage))?.loss;
  if (!loss?.length || hero.stage >= stageCeiling(hero)) return undefined;
  const itemId = loss.find(({ label }) => label === 'item')?.base_id ?? HeroConst.HJJDAN_SGC;
  return { itemId, items: amountOf(loss, 'item'), coin: amountOf(loss, 'coin') };
}

export const hasLevelForStage = ({ lev, stage }: HeroGrowth) =>
  lev >= (heroStages.row(stage)?.need_lev ?? Number.POSITIVE_INFINITY);
