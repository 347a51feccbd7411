import { numbers } from '#framework/util/numbers';
import { HeroConst } from '../roster/HeroConst';
import { type Talent, type TalentLevel, talentLevels, talents } from '../roster/tables';

const UNWOKEN_TALENTS = 10;

export interface TalentLine {
  talent_data: Talent;
  isActivate: boolean;
  wakeLev: number;
}

/** A hero's talent at a talent level. */
export const gHTLsByBidALev = (baseId: number, level: number) => talents.row(100 * baseId + level);

export const getHeroTalentLevDataByStarAndStage = (star: number, stage: number) => talentLevels.row(10 * star + stage);

/** The talent levels that a star and stage have unlocked. */
export const gHTalentLevLs = (star: number, stage: number): TalentLevel[] => [
  ...numbers(1, stage).flatMap((reached) => getHeroTalentLevDataByStarAndStage(1, reached) ?? []),
  ...numbers(HeroConst.TASTAGEM_SGC + 1, star).flatMap(
    (stars) => getHeroTalentLevDataByStarAndStage(stars, stage) ?? [],
  ),
];

/** The talents of a hero that a player of this level can see. Each line says whether its talent is unlocked. */
export function talentLines(
  baseId: number,
  unlocked: readonly TalentLevel[],
  wakeLev: number,
  roleLevel: number,
): TalentLine[] {
  return numbers(1, wakeLev > 0 ? HeroConst.HMTLEV_SGC : UNWOKEN_TALENTS)
    .flatMap((level) => gHTLsByBidALev(baseId, level) ?? [])
    .filter((talent) => roleLevel >= talent.lev_limit)
    .map((talent) => ({
      talent_data: talent,
      isActivate: unlocked.some(({ level }) => level === talent.level),
      wakeLev,
    }));
}

/** The text of the talent that a stage unlocks. */
export function stageTalentText(baseId: number, stage: number): string {
  const row = getHeroTalentLevDataByStarAndStage(1, stage);
  if (!row) return '';
  return (row.stage < HeroConst.HSTAGEM_SGC && gHTLsByBidALev(baseId, row.level)?.dec) || '无';
}

/** The text of the talent that a star unlocks, if there is one. */
export function starTalentText(baseId: number, star: number): string | undefined {
  const row = getHeroTalentLevDataByStarAndStage(star, 0);
  return row && gHTLsByBidALev(baseId, row.level)?.[star > UNWOKEN_TALENTS ? 'waked_dec' : 'dec'];
}
