import { defineRows } from '#framework/config/ConfigTable';
import type { ViewId } from '#framework/view/ViewConst';

export interface GuideRow {
  id: number;
  name: string;
  /** The id of the previous guide; 0 for the first one. */
  prev: number;
  /** The role level from which the guide can run. */
  lev: number;
  remark: string;
}

export interface StepRow {
  /** The step's key. It is unique among all guides, and sorts the steps of a guide. */
  key: number;
  /** The id of the guide to which the step belongs. */
  id: number;
  type: number;
  /** The story that this step tells. Steps with a story have no target. */
  story_id: number | '';
  /** The main screen to open first: 1 for the city, 2 for the campaign. */
  story_win: number | '';
  voice: string;
  /** The text of the speech bubble. */
  txt: string;
  /**
   * Where the speech bubble is: 1 for above the target and to the left, 2 for above and to the right, 3 for below and
   * to the left, 4 for below and to the right.
   */
  arrow_type: number | '';
  next_id: number;
  /** 1 if the guide counts as done, and is saved, once the player leaves this step. */
  save: 1 | '';
  /** 1 if the guide pauses after the tap, until the game continues it. */
  pause: 0 | 1 | '';
  /** 1 if the player may skip the guide at this step. */
  skip: 0 | 1 | '';
  /** The view that contains the target; not used for a story. */
  uiName: ViewId;
  /** The path to the target within its view: child names joined by "_". */
  targetPath: string;
  desc: string;
}

export interface GuideStoryLine {
  id: number;
  story_id: number;
  /** The position of the line within the story. */
  txt_id: number;
  /** The line's text while it is the latest one of the story, as markup. */
  start_txt: string;
  /** The same text without colours, for when the line is no longer the latest one. */
  end_txt: string;
  name_img: string;
  role_img: string;
}

export const guides = defineRows<GuideRow>('guide_data_json', '1');
export const guideSteps = defineRows<StepRow>('guide_data_json', '2');
export const storyLines = defineRows<GuideStoryLine>('guide_data_json', '3');

export interface FunctionRow {
  /** The name of the feature. */
  function: string;
  txt: string;
  open_lv: number;
  /**
   * The level-up popup lists the feature when it is unlocked, and also for every new level from `lv_min` to `lv_max`.
   */
  lv_min: number;
  lv_max: number;
}

/** The features that role levels unlock. The key is also the id of the feature's icon. */
export const levelFunctions = defineRows<FunctionRow>('exp_data_json', '2');
