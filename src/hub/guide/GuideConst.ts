import type { DisplayObject, Point } from '#engine';
import type { FunctionRow, GuideStoryLine, StepRow } from './tables';

/** A step of a guide, made from its table row and adapted to the role. */
export type Step = Omit<StepRow, 'id'> & { guideId: number };

export type RoleLevUpFunc = FunctionRow & { id: number };

export interface GuideEvents {
  /** The overlay should point at `target`. `position` replaces the target's top left corner. */
  EVT1: [target: DisplayObject, step: Step, position?: Point];
  /** A story begins, with these lines. */
  EVT3: [lines: GuideStoryLine[]];
  /** The role has reached a new level: its rewards, the features that it unlocks, and the old and the new level. */
  EVT4: [rewards: { base_id: number; quantity: number }[], functions: RoleLevUpFunc[], from: number, to: number];
}

/** These guides continue when the reward popup has opened. */
export const REWARD_GUIDES = [100030, 100090, 100150, 100160, 100170, 100250];
/** These guides continue when the player has seen the recruited heroes. */
export const RECRUIT_GUIDES = [100010, 100070];
/** These guides continue when a result view closes, unless it shows the result of a fight. */
export const AFTER_VIEW_GUIDES = [
  100080, 100140, 100150, 100160, 100170, 100180, 100190, 100200, 100210, 100220, 100230,
];
/** These guides continue when the view of a won fight closes. */
export const AFTER_FIGHT_GUIDES = [100020, 100050, 100100, 100120];

/** These guides continue the task of the previous guide, so they follow it immediately. */
export const SEQUELS = [100020, 100030];

/** This guide only tells a story, and then opens the first-charge offer. */
export const FIRST_CHARGE_GUIDE = 100181;
/** This guide leaves the player on the four-kingdom road. */
export const ROAD_GUIDE = 100221;
/** After `ROAD_GUIDE`, this guide has to wait until the player is back in the city. */
export const TRAVEL_GUIDE = 100251;
