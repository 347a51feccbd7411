import { defineRows } from '#framework/config/ConfigTable';
import type { ViewId } from '#framework/view/ViewConst';

export interface GuideRow {
  id: number;
  name: string;
  /** The guide that comes before it; 0 for the first. */
  prev: number;
  /** The role level from which it runs. */
  lev: number;
  remark: string;
}

export interface StepRow {
  /** Unique over all guides, and ascending within one. */
  key: number;
  /** The guide. */
  id: number;
  type: number;
  /** A step with a story has no target. */
  story_id: number | '';
  /** The main screen that is selected first: 1 the city, 2 the campaign. */
  story_win: number | '';
  voice: string;
  /** What the bubble says. */
  txt: string;
  /** Where the bubble sits: 1 above and to the left of the target, 2 to the right; 3 and 4 turn it upside down. */
  arrow_type: number | '';
  next_id: number;
  /** The tap reports the guide as done. */
  save: 1 | '';
  /** After the tap the guide waits for the game to resume it. */
  pause: 0 | 1 | '';
  /** The player may skip the guide here. */
  skip: 0 | 1 | '';
  /** The view with the target. A story has none. */
  uiName: ViewId;
  /** Child names joined by "_". */
  targetPath: string;
  desc: string;
}

export interface GuideStoryLine {
  id: number;
  story_id: number;
  /** The order within the story. */
  txt_id: number;
  /** Markup, shown while the line is the newest. */
  start_txt: string;
  /** The same without its colours, shown after that. */
  end_txt: string;
  name_img: string;
  role_img: string;
}

export const guides = defineRows<GuideRow>('guide_data_json', '1');
export const guideSteps = defineRows<StepRow>('guide_data_json', '2');
export const storyLines = defineRows<GuideStoryLine>('guide_data_json', '3');

export interface FunctionRow {
  /** Its name. */
  function: string;
  txt: string;
  open_lv: number;
  /** The level-up popup lists it for new levels from `lv_min` to `lv_max`, and when it opens. */
  lv_min: number;
  lv_max: number;
}

/** What the levels unlock, by the id of its icon. */
export const levelFunctions = defineRows<FunctionRow>('exp_data_json', '2');
