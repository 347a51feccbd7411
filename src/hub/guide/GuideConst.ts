import type { DisplayObject, Point } from '#engine';
import type { FunctionRow, GuideStoryLine, StepRow } from './tables';

/** A copy of a step's row, made for one run of its guide. */
export type Step = Omit<StepRow, 'id'> & { guideId: number };

export type RoleLevUpFunc = FunctionRow & { id: number };

export interface GuideEvents {
  /** The overlay is to point at a target. `position` stands in for its top left corner. */
  EVT1: [target: DisplayObject, step: Step, position?: Point];
  /** A story begins. */
  EVT3: [lines: GuideStoryLine[]];
  /** The role has risen. */
  EVT4: [rewards: { base_id: number; quantity: number }[], functions: RoleLevUpFunc[], from: number, to: number];
}

/** Resumed when the reward popup has opened. */
export const REWARD_GUIDES = [100030, 100090, 100150, 100160, 100170, 100250];
/** Resumed when the recruits have been shown. */
export const RECRUIT_GUIDES = [100010, 100070];
/** Go on when a result view other than a fight's closes. */
export const AFTER_VIEW_GUIDES = [
  100080, 100140, 100150, 100160, 100170, 100180, 100190, 100200, 100210, 100220, 100230,
];
/** Go on when the victory view closes. */
export const AFTER_FIGHT_GUIDES = [100020, 100050, 100100, 100120];

/** These go on with what the guide before has begun, so they follow it at once. */
export const SEQUELS = [100020, 100030];

/** A story alone, which ends in the first-charge offer. */
export const FIRST_CHARGE_GUIDE = 100181;
/** The first leaves the player on the four-kingdom road, so the second waits until the city shows again. */
export const ROAD_GUIDE = 100221;
export const TRAVEL_GUIDE = 100251;
