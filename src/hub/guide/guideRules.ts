import { roleLevels } from '#framework/role/tables';
import { type RoleLevUpFunc, SEQUELS, type Step } from './GuideConst';
import { type GuideStoryLine, guideSteps, guides, levelFunctions, storyLines } from './tables';

/**
 * Changes to the steps of a guide for roles whose login reward lasts eight days instead of seven. The key is the target
 * path of the original step.
 */
const EIGHT_DAY_TARGETS: Record<string, Partial<Step>> = {
  contentGroup_upGroup_sevenDays: { targetPath: 'contentGroup_upGroup_eightDays' },
  group_getBtn: { uiName: 'sevenLoginNewUi', targetPath: 'group_guideGp' },
};

/** The level-up popup has room for this many features. */
const MOST_FUNCTIONS = 6;

export function stepsOf(guideId: number, hasEightDayLogin = false): Step[] {
  return guideSteps
    .rows()
    .filter(({ id }) => id === guideId)
    .sort((a, b) => a.key - b.key)
    .map(({ id, ...row }) => ({ ...row, guideId: id, ...(hasEightDayLogin && EIGHT_DAY_TARGETS[row.targetPath]) }));
}

/** Whether a guide starts in the city, not on the campaign. */
export const startsInCity = (guideId: number) => guideSteps.rows().find(({ id }) => id === guideId)?.story_win === 1;

/** Whether the guide `guideId` continues what the guide `last` has begun. */
export const isSequel = (guideId: number, last: number) =>
  SEQUELS.includes(guideId) && guides.row(guideId)?.prev === last;

export function linesOf(storyId: number): GuideStoryLine[] {
  return storyLines
    .rows()
    .filter(({ story_id }) => story_id === storyId)
    .sort((a, b) => a.txt_id - b.txt_id);
}

/** The gold that the player gets for reaching the levels after `from`, up to and including `to`. */
export function goldBetween(from: number, to: number): number {
  return roleLevels.rows().reduce((sum, { lev, gold }) => (lev > from && lev <= to ? sum + gold : sum), 0);
}

/** The features that the level-up popup lists: those that the new levels have unlocked, and those that come next. */
export function functionsFor(from: number, to: number): RoleLevUpFunc[] {
  return Object.entries(levelFunctions.value ?? {})
    .map(([id, row]) => ({ ...row, id: Number(id) }))
    .filter(({ lv_min, lv_max, open_lv }) => (lv_min <= to && to <= lv_max) || (from < open_lv && open_lv <= to))
    .slice(-MOST_FUNCTIONS);
}
