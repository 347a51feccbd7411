import { BASE_ID_GOLD } from '#framework/GlobalConst';
import { sumAmounts } from '#items/catalogue';
import { type Amount, itemConfigs } from '#items/tables';

/** The items that come first in a preview: gold, and the fragments of a random five-star hero. */
const HEADLINERS = [BASE_ID_GOLD, 100020];

/** A step of a pass. `need` is the level or the number of points that unlocks it. */
export interface PassStep {
  need: number;
  free: readonly Amount[];
  advanced: readonly Amount[];
}

/** Which rewards of a step the player has claimed: 1 for claimed, 0 for not. */
export interface PassMark {
  need: number;
  is_reward: number;
  is_adv_reward: number;
}

/** A player's progress in the current term of a pass. */
export interface PassStanding {
  isOpen: boolean;
  isAdvanced: boolean;
  /** The level or the number of points that the player has reached. */
  reached: number;
  marks: readonly PassMark[];
}

export const markOf = ({ marks }: PassStanding, need: number): PassMark =>
  marks.find((mark) => mark.need === need) ?? { need, is_reward: 0, is_adv_reward: 0 };

/** Which rewards of a step the player can claim now, the free or the advanced ones. */
export function owed(step: PassStep, standing: PassStanding): { free: boolean; advanced: boolean } {
  const isDue = standing.isOpen && standing.reached >= step.need;
  const { is_reward, is_adv_reward } = markOf(standing, step.need);
  return {
    free: isDue && step.free.length > 0 && !is_reward,
    advanced: isDue && standing.isAdvanced && step.advanced.length > 0 && !is_adv_reward,
  };
}

export function isClaimable(step: PassStep, standing: PassStanding): boolean {
  const { free, advanced } = owed(step, standing);
  return free || advanced;
}

/**
 * The state of a step's button. "ahead" means that the player hasn't reached the step, or that the pass is closed.
 * "locked" means that the player has reached the step, but needs the advanced pass for the remaining rewards.
 */
export function stepState(step: PassStep, standing: PassStanding): 'claimable' | 'ahead' | 'locked' | 'claimed' {
  if (isClaimable(step, standing)) return 'claimable';
  if (!standing.isOpen || standing.reached < step.need) return 'ahead';
  return !standing.isAdvanced && step.advanced.length > 0 ? 'locked' : 'claimed';
}

/** The index of the step to scroll to: the first one with something to claim, otherwise the next one to reach. */
export function focusIndex(steps: readonly PassStep[], standing: PassStanding): number {
  const claimable = steps.findIndex((step) => isClaimable(step, standing));
  const ahead = steps.findIndex(({ need }) => need > standing.reached);
  if (claimable >= 0) return claimable;
  return ahead >= 0 ? ahead : steps.length - 1;
}

/**
 * How full the progress bar is at a step, from 0 to 1. The bar of each step starts halfway from the previous step, and
 * ends halfway to the next one.
 */
export function stretchFill(steps: readonly PassStep[], index: number, reached: number): number {
  const need = steps[index]?.need;
  if (need === undefined) return 0;
  if (reached === need) return 0.5;
  const neighbour = steps[reached < need ? index - 1 : index + 1]?.need;
  if (neighbour === undefined) return reached < need ? 0 : 1;
  return Math.min(1, Math.max(0, 0.5 + (reached - need) / Math.abs(neighbour - need)));
}

/** Replaces the marks of the steps that have changed. */
export const withMarks = (marks: readonly PassMark[], changed: readonly PassMark[]): PassMark[] => [
  ...marks.filter(({ need }) => !changed.some((mark) => mark.need === need)),
  ...changed,
];

/** The total of all advanced rewards by item, with the best items first. */
export function advancedTotal(steps: readonly PassStep[]): Amount[] {
  const rank = ({ base_id }: Amount) =>
    HEADLINERS.includes(base_id) ? 100 - HEADLINERS.indexOf(base_id) : (itemConfigs.row(base_id)?.color ?? 0);
  const sums = sumAmounts(steps.flatMap(({ advanced }) => advanced));
  return sums.sort((a, b) => rank(b) - rank(a) || b.base_id - a.base_id);
}
