import { numbers } from '#framework/util/numbers';
import { EMBATTLE_MAX_COUNT } from './EmbattleConst';
import type { EmbattleItem, FormationHero } from './records';

/** Whether both are the same hero of the same owner. A hero without an owner equals no other. */
export const isSameHero = (a: FormationHero | undefined, b: FormationHero): boolean =>
  a?.role_id !== undefined && a.role_id.dataNum === b.role_id?.dataNum && a.id === b.id && a.card_id === b.card_id;

/**
 * Why a hero cannot join the chosen heroes; undefined if it can. The same hero cannot be chosen twice, unless as hero
 * cards: a card can always join, and a hero can join if only one card of the same hero has been chosen.
 */
export function obstacleFor(chosen: readonly FormationHero[], hero: FormationHero): 'full' | 'sameKind' | undefined {
  if (chosen.some((other) => isSameHero(other, hero))) return undefined;
  if (chosen.length >= EMBATTLE_MAX_COUNT) return 'full';
  const [twin, ...more] = chosen.filter(({ base_id }) => base_id === hero.base_id);
  return !hero.card_id && twin && (!twin.card_id || more.length > 0) ? 'sameKind' : undefined;
}

/** The lowest free position. */
export function freePosition(items: readonly EmbattleItem[]): number | undefined {
  const positions = numbers(1, EMBATTLE_MAX_COUNT);
  return positions.find((pos) => items.every(({ index }) => index !== pos));
}

/** Whether two formations look different: they have other heroes, other positions or another animal soul. */
export const looksDifferent = (before: readonly EmbattleItem[], now: readonly EmbattleItem[]): boolean =>
  before.length !== now.length ||
  before.some((old) => {
    const item = now.find(({ index }) => index === old.index);
    return item?.heroId !== old.heroId || item.hero_data?.asEId !== old.hero_data?.asEId;
  });
