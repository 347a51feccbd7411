import { sumAmounts } from '#items/catalogue';
import type { Amount, ConfigReward } from '#items/tables';
import type { HeroData } from '../roster/HeroData';
import { leastNeeded, type Spare } from '../roster/leastNeeded';
import { careerKey, careerStages, heroBases, heroLevels, heroStars, heroWakes } from '../roster/tables';
import { stageFor } from './levels';

type Grown = Pick<HeroData, 'base_id' | 'career' | 'lev' | 'stage' | 'star' | 'wakeLev'>;

/** What a reset gives back: all that the stages and levels cost. */
export const resetReturns = ({ career, lev, stage }: Grown): ConfigReward[] => [
  ...(careerStages.row(careerKey(career, stage))?.return ?? []),
  ...(heroLevels.row(careerKey(career, lev))?.return ?? []),
];

/** What a sacrifice gives for the hero itself and for everything that its stars have cost. */
function starReturns({ base_id, star }: Grown): readonly ConfigReward[] {
  const row = heroStars.row(star);
  return (heroBases.row(base_id)?.star === 4 ? row?.decompose_4 : row?.decompose) ?? [];
}

/** What a sacrifice gives back, in addition to everything the hero wears. */
export const sacrificeReturns = (hero: Grown): ConfigReward[] => [
  ...starReturns(hero),
  ...resetReturns(hero),
  ...(heroWakes.row(hero.wakeLev)?.decompose ?? []),
];

/**
 * What the player gets back for a hero, according to `returns`. The cost of the levels up to `veinLev` is left out,
 * since those levels now belong to the dragon vein.
 */
export function paidReturns(hero: Grown & { veinLev?: number }, returns: (hero: Grown) => ConfigReward[]): Amount[] {
  const { veinLev: lev, star } = hero;
  const kept = lev ? sumAmounts(resetReturns({ ...hero, lev, stage: stageFor(lev, star) })) : [];
  return sumAmounts(returns(hero))
    .map(({ base_id, num }) => ({ base_id, num: num - (kept.find((each) => each.base_id === base_id)?.num ?? 0) }))
    .filter(({ num }) => num > 0);
}

/** The button that fills the altar automatically leaves out heroes above this star. */
export const QUICK_STAR = 3;

type Listed = Pick<HeroData, 'id' | 'star' | 'base_id'>;
const leastFirst = (a: Listed, b: Listed) => a.star - b.star || a.base_id - b.base_id || a.id - b.id;

export const inSacrificeOrder = <Hero extends Listed>(heroes: readonly Hero[]) => heroes.toSorted(leastFirst);

/**
 * The heroes that the button for filling the altar may take, in the order in which it takes them. Heroes in a line-up
 * are never among them.
 */
export const quickPicks = <Hero extends Spare & Listed>(heroes: readonly Hero[]) =>
  leastNeeded(
    heroes.filter(({ star, field_list = [] }) => star <= QUICK_STAR && field_list.length === 0),
    (a, b) => a.star - b.star || a.base_id - b.base_id,
  );

/** Amounts in the form that item slots show: each item once, with the total, by ascending base id. */
export const asGoods = (amounts: readonly Amount[]) =>
  sumAmounts(amounts)
    .map(({ base_id, num }) => ({ base_id, quantity: num }))
    .sort((a, b) => a.base_id - b.base_id);

type Worn = Pick<HeroData, 'eqm_list' | 'jinnang_list' | 'weapon_list' | 'seal_list' | 'ysList' | 'horse_list'>;

/** Everything that sacrificing these heroes gives. Gear that can have levels is listed piece by piece. */
export function sacrificePreview(heroes: readonly (Grown & Worn & { veinLev?: number })[]) {
  const plain = heroes.flatMap((hero) => [...hero.eqm_list, ...hero.jinnang_list]);
  const grown = heroes.flatMap((hero) => [...hero.weapon_list, ...hero.seal_list, ...hero.ysList, ...hero.horse_list]);
  return [
    ...asGoods([
      ...heroes.flatMap((hero) => paidReturns(hero, sacrificeReturns)),
      ...plain.map(({ base_id }) => ({ base_id, num: 1 })),
    ]),
    ...grown.map(({ base_id, exattr }) => ({ base_id, exattr, quantity: 1 })),
  ].sort((a, b) => a.base_id - b.base_id);
}
