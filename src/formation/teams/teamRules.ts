import { EMBATTLE_MAX_COUNT, FULL_TIP, type Place, SAME_KIND_TIP } from '../EmbattleConst';
import type { EmbattleItem, FormationHero } from '../records';

/** One team of a mode that fields several. */
export interface ComTeam {
  type: number;
  hero_list: EmbattleItem[];
}

/** A team as requests and replies carry it. */
export interface TeamPlaces {
  type: number;
  pos_list: Place[];
}

export const teamOfHero = (teams: readonly ComTeam[], heroId: number): ComTeam | undefined =>
  teams.find(({ hero_list }) => hero_list.some((member) => member.heroId === heroId));

/**
 * The tip that says why a hero cannot join `team`; undefined if it can. Heroes with the same `base_id` cannot join
 * twice, not even in different teams.
 */
export function refusalFor(teams: readonly ComTeam[], team: ComTeam, hero: FormationHero): string | undefined {
  if (team.hero_list.length >= EMBATTLE_MAX_COUNT) return FULL_TIP;
  const isTaken = teams.some(({ hero_list }) => hero_list.some(({ baseId }) => baseId === hero.base_id));
  return isTaken ? SAME_KIND_TIP : undefined;
}
