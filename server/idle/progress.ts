import { stageIdsOf } from '#idle/stageConfig';
import { bossAwards, chapters, stages } from '#idle/tables';
import { defineState, type Player } from '../core';

export const newProgress = () => ({
  /** The highest stage won. */
  won: 0,
  /** The highest chapter entered. */
  chapter: 1,
  /** The stages whose boss awards are claimed. */
  claimed: [] as number[],
  /** The stage of the last goal claimed. */
  goal: 0,
});

export const progress = defineState('campaign', newProgress);

export const wonStages = (player: Player): number => progress.of(player).won;

export function hasAwardToClaim(player: Player): boolean {
  const { won, claimed } = progress.of(player);
  return bossAwards.rows().some(({ stage_id }) => stage_id <= won && !claimed.includes(stage_id));
}

export const lastStageId = (): number => stageIdsOf(chapters.rows().at(-1)).at(-1) ?? 0;

/**
 * The player's current position. After a chapter's last stage, that stage stays current until the player enters the
 * next chapter.
 */
export function standing(player: Player) {
  const { won, chapter } = progress.of(player);
  const next = stages.row(won + 1);
  const waitingChapter = next && next.chapter > chapter ? next.chapter : 0;
  return { stageId: next && !waitingChapter ? won + 1 : won, waitingChapter, allPassed: !next };
}
