import { roleLevels } from '#framework/role/tables';
import { type RoleLevUpFunc, SEQUELS, type Step } from './GuideConst';
import { type GuideStoryLine, guideSteps, guides, levelFunctions, storyLines } from './tables';

/** What the login guide points at for a role with the eight-day variant. */
const EIGHT_DAY_TARGETS: Record<string, Partial<Step>> = {
  contentGroup_upGroup_sevenDays: { targetPath: 'contentGroup_upGroup_eightDays' },
  group_getBtn: { uiName: 'sevenLoginNewUi', targetPath: 'group_guideGp' },
};

/** As many as the level-up popup has room for. */
const MOST_FUNCTIONS = 6;

export function stepsOf(guideId: number, hasEightDayLogin = false): Step[] {
  return guideSteps
    .rows()
    .filter(({ id }) => id === guideId)
    .sort((a, b) => a.key - b.key)
    .map(({ id, ...row }) => ({ ...row, guideId: id, ...(hasEightDayLogin && EIGHT_DAY_TARGETS[row.targetPath]) }));
}

/** Whether a guide begins in the city, and not on the campaign. */
export const startsInCity = (guideId: number) => guideSteps.rows().find(({ id }) => id === guideId)?.story_win === 1;

/** Whether a guide goes on with what `last` has begun. */
export const isSequel = (guideId: number, last: number) =>
  SEQUELS.includes(guideId) && guides.row(guideId)?.prev === last;

export function linesOf(storyId: number): GuideStoryLine[] {
  return storyLines
    .rows()
    .filter(({ story_id }) => story_id === storyId)
    .sort((a, b) => a.txt_id - b.txt_id);
}

/** The gold for the levels above `from`, up to `to`. */
export function goldBetween(from: number, to: number): number {
  return roleLevels.rows().reduce((sum, { lev, gold }) => (lev > from && lev <= to ? sum + gold : sum), 0);
}

/** What the level-up popup lists: all that the rise has opened, however many levels it took at once, and what is next. */
export function functionsFor(from: number, to: number): RoleLevUpFunc[] {
  return Object.entries(levelFunctions.value ?? {})
    .map(([id, row]) => ({ ...row, id: Number(id) }))
    .filter(({ lv_min, lv_max, open_lv }) => (lv_min <= to && to <= lv_max) || (from < open_lv && open_lv <= to))
    .slice(-MOST_FUNCTIONS);
}
