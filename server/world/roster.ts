import { levelCapOf, stageFor } from '#heroes/growth/levels';
import { WAKE_STAR } from '#heroes/growth/materials';
import { type HeroBase, heroBases } from '#heroes/roster/tables';
import type { Profile, World } from '../core';
import { heroLevelAt, leaderStarAt } from '../core/population/growth';
import type { Hero } from '../heroes/roster';

export const TEAM_SIZE = 6;
export const TEAMS = 3;
/** The careers of a team, by position: a tank in front and a healer at the back. */
const CAREERS = [1, 3, 1, 2, 1, 4];
/** The positions in the order in which they are filled. The heroes with the most stars stand on the first of them. */
export const POSITIONS = [1, 2, 5, 4, 3, 6];
/** From this role level on, the main line-up consists of five-star heroes only. */
const ALL_FAMOUS_FROM = 40;
const FAMOUS = 5;

/** The stars of the hero at this place in the roster. Some heroes begin with more stars, or cannot reach as many. */
export const starOf = (roleLevel: number, place: number): number =>
  leaderStarAt(roleLevel) - Math.floor((place + 1) / 2);

/**
 * Three teams of heroes of different kinds, the best first. They are computed from the profile, not read from a save.
 */
export function rosterOf(world: World, { rid, lev }: Profile): Hero[] {
  const dice = world.diceFor(`roster ${rid}`);
  const realm = dice.int(1, 4);
  const lots = new Map(heroBases.rows().flatMap((kind) => (kind.manual ? [[kind, dice.next()] as const] : [])));
  return Array.from({ length: TEAMS * TEAM_SIZE }, (_, place) => {
    const career = CAREERS[(POSITIONS[place % TEAM_SIZE] ?? 0) - 1];
    const wantsFamous = lev >= ALL_FAMOUS_FROM || place * 8 <= lev;
    const fitness = (kind: HeroBase) => {
      const isFamous = kind.star >= FAMOUS;
      let score = lots.get(kind) ?? 0;
      if (kind.career === career) score += 4;
      if (isFamous === wantsFamous) score += 2;
      if (kind.realm === realm) score += 0.5;
      return score;
    };
    const kind = [...lots.keys()].reduce((best, other) => (fitness(other) > fitness(best) ? other : best));
    lots.delete(kind);
    return grown(kind, place, lev);
  });
}

function grown({ base_id, star: least, max_star, wake_lev }: HeroBase, place: number, roleLevel: number): Hero {
  const star = Math.min(Math.max(starOf(roleLevel, place), least), max_star);
  const wakeLev = star > WAKE_STAR ? wake_lev : 0;
  const stage = stageFor(heroLevelAt(roleLevel), star);
  const lev = Math.min(heroLevelAt(roleLevel), levelCapOf({ star, stage, wakeLev }) ?? 1);
  return { id: place + 1, base_id, lev, stage, star, wakeLev, locked: false };
}
