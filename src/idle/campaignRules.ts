import { getTimeFormat } from '#framework/util/timeText';
import type { BossAwardEntry, ChallengeState, ChapterEntry, StageGoal } from './HangupConst';
import { awardItems, getCurFightStageInfo, getStageHgInfo, getStageLimitLv, stageIdsOf } from './stageConfig';
import { type BossAwardRow, bossAwards, chapters, type ShowColumns, stages } from './tables';

/** The idle minutes at which the chest looks one step fuller. */
const CHEST_STEPS = [1, 5, 29, 59];
const CHAPTERS_AHEAD = 9;

export const idleSeconds = (now: number, since: number, maxMinutes: number): number =>
  Math.min(Math.max(now - since, 0), maxMinutes * 60);

/** How full the chest looks after some minutes, as an `EHangupTimeType`. */
export const timeTypeOf = (minutes: number): number => CHEST_STEPS.filter((step) => minutes >= step).length;

interface ChallengeFacts {
  allPassed: boolean;
  chapterWaits: boolean;
  cooldownMs: number;
  level: number;
  levelNeeded: number;
}

export function challengeState({ allPassed, chapterWaits, cooldownMs, level, levelNeeded }: ChallengeFacts) {
  const state: ChallengeState = { activation: false, label: '', cooling: false, canAttack: false, allPassed };
  if (allPassed) return { ...state, label: '已通关' };
  if (chapterWaits) return { ...state, activation: true };
  if (cooldownMs > 0) return { ...state, label: getTimeFormat(Math.ceil(cooldownMs / 1000)).slice(3), cooling: true };
  return level < levelNeeded
    ? { ...state, label: `${levelNeeded}级挑战` }
    : { ...state, label: '攻击城池', canAttack: true };
}

/**
 * The rows of the chapter list. `isLeaving` means that the player has just completed the chapter of this stage, so that
 * the next chapter opens.
 */
export function chapterEntries(stageId: number, level: number, isLeaving: boolean): ChapterEntry[] {
  const current = stages.row(stageId)?.chapter ?? 0;
  const standing = (num: number, firstStage: number): [ChapterEntry['state'], note?: string] => {
    if (num < current) return ['passed'];
    if (num === current) {
      return isLeaving ? ['passing'] : ['idling', `挂机中 ...(${getCurFightStageInfo(stageId)?.content})`];
    }
    const levelNeeded = getStageLimitLv(firstStage);
    if (levelNeeded > level) return ['locked', `解锁条件：达到${levelNeeded}级`];
    return isLeaving && num === current + 1 ? ['waiting'] : ['locked', '上一回通关后解锁'];
  };
  return Array.from({ length: current + CHAPTERS_AHEAD }, (_, index) => index + 1).flatMap((num) => {
    const chapter = chapters.row(num);
    if (!chapter) return [];
    const shown = num === current ? stageId : (stageIdsOf(chapter)[0] ?? 0);
    const [state, note = ''] = standing(num, shown);
    const rewards = { awardsInfo: getStageHgInfo(shown), itemData: awardItems(stages.row(shown)?.show_reward) };
    return { num, chapterName: chapter.name, bgIndex: chapter.bg_index, state, note, ...rewards };
  });
}

/** All boss awards, with the claimed ones last. */
export function getAllBossAwards(claimed: Set<number>, claimable: Set<number>, won: number): BossAwardEntry[] {
  const entries = bossAwards.rows().map(({ stage_id, reward }) => ({
    stageId: stage_id,
    stageName: stages.row(stage_id)?.name ?? '',
    stageContent: `（${won}/${stage_id}）`,
    itemData: awardItems(reward),
    isPass: claimed.has(stage_id) || claimable.has(stage_id),
    isGain: claimed.has(stage_id),
  }));
  return entries.sort((a, b) => Number(a.isGain) - Number(b.isGain));
}

/** How many stages are left until the next boss award; 0 if there is none. */
export const stagesToNextAward = (won: number): number =>
  (bossAwards.rows().find(({ stage_id }) => stage_id > won)?.stage_id ?? won) - won;

/** The next stage goal after the last one claimed. */
export const nextGoalRow = (lastClaimed: number): BossAwardRow | undefined =>
  bossAwards.rows().find(({ show_sign, stage_id }) => show_sign === 1 && stage_id > lastClaimed);

export const toGoal = (shown: ShowColumns, cVal: number, tVal: number): StageGoal => ({
  type: shown.show_type,
  res: shown.show_res,
  title: shown.show_title,
  name: shown.show_name,
  cVal,
  tVal,
});
