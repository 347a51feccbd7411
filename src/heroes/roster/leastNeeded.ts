import type { HeroData } from './HeroData';
import { gLock, type HeroUse } from './rosterRules';

/** Something that an automatic choice can use up: a hero, or a card that stands for one. */
export type Spare = HeroUse & Pick<HeroData, 'base_id' | 'lev'> & { fc?: number };

const isFielded = ({ field_list = [] }: HeroUse) => Number(field_list.length > 0);

/** Sorts the more trained hero first. */
export const mostTrained = (a: Spare, b: Spare): number => b.lev - a.lev || (b.fc ?? 0) - (a.fc ?? 0);

/**
 * The heroes that may be used up, least needed first. Every automatic choice takes them from the front. Heroes in a
 * line-up come last, and just before them the copies of the hero that is being raised. Among the others the least
 * trained come first, and then `byKind` decides.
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

/** Sorts by descending base id, which is the order in which material is offered. */
export const latestKindFirst = (a: { base_id: number }, b: { base_id: number }): number => b.base_id - a.base_id;
