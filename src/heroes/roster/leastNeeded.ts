import type { HeroData } from './HeroData';
import { gLock, type HeroUse } from './rosterRules';

/** Somebody whom an automatic choice can use up: a hero, or a card that stands for one. */
export type Spare = HeroUse & Pick<HeroData, 'base_id' | 'lev'> & { fc?: number };

const isFielded = ({ field_list = [] }: HeroUse) => Number(field_list.length > 0);

/** The more trained of two heroes is ahead. */
export const mostTrained = (a: Spare, b: Spare): number => b.lev - a.lev || (b.fc ?? 0) - (a.fc ?? 0);

/**
 * Those who may be used up, in the order in which the player can do without them. Every automatic choice takes them from
 * the front. Who stands in a line-up comes last, and ahead of these come the copies of the kind that is being raised. Of
 * the others the least trained go first, then the kinds as `byKind` has them.
 */
export function leastNeeded<Hero extends Spare>(
  heroes: readonly Hero[],
  byKind: (a: Hero, b: Hero) => number,
  raisedKind = 0,
): Hero[] {
  const isOwn = ({ base_id }: Hero) => Number(base_id === raisedKind);
  return heroes
    .filter((hero) => !gLock(hero))
    .sort(
      (a, b) =>
        isFielded(a) - isFielded(b) || isOwn(a) - isOwn(b) || a.lev - b.lev || byKind(a, b) || -mostTrained(a, b),
    );
}

/** The order of kinds in which material is offered. */
export const latestKindFirst = (a: { base_id: number }, b: { base_id: number }): number => b.base_id - a.base_id;
