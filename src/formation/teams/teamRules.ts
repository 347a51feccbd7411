import { EMBATTLE_MAX_COUNT, FULL_TIP, type Place, SAME_KIND_TIP } from '../EmbattleConst';
import type { EmbattleItem, FormationHero } from '../records';

/** One team of a mode that fields several. */
export interface ComTeam {
  type: number;
  hero_list: EmbattleItem[];
}

/** A team as it travels. */
export interface TeamPlaces {
  type: number;
  pos_list: Place[];
}

export const teamOfHero = (teams: readonly ComTeam[], heroId: number): ComTeam | undefined =>
  teams.find(({ hero_list }) => hero_list.some((member) => member.heroId === heroId));

/** The tip that keeps a hero out of `team`. A kind stands once in all the teams together. */
export function refusalFor(teams: readonly ComTeam[], team: ComTeam, hero: FormationHero): string | undefined {
  if (team.hero_list.length >= EMBATTLE_MAX_COUNT) return FULL_TIP;
  const isTaken = teams.some(({ hero_list }) => hero_list.some(({ baseId }) => baseId === hero.base_id));
  return isTaken ? SAME_KIND_TIP : undefined;
}
