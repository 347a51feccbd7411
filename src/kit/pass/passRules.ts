import { BASE_ID_GOLD } from '#framework/GlobalConst';
import { sumAmounts } from '#items/catalogue';
import { type Amount, itemConfigs } from '#items/tables';

/** What leads a preview: gold, and the fragments of a random hero of five stars. */
const HEADLINERS = [BASE_ID_GOLD, 100020];

/** One row of a pass. `need` is its level, or the points that it takes. */
export interface PassStep {
  need: number;
  free: readonly Amount[];
  advanced: readonly Amount[];
}

/** What has been claimed of a step; 1 is claimed. */
export interface PassMark {
  need: number;
  is_reward: number;
  is_adv_reward: number;
}

/** Where a player stands in a term. */
export interface PassStanding {
  isOpen: boolean;
  isAdvanced: boolean;
  /** The level, or the points. */
  reached: number;
  marks: readonly PassMark[];
}

export const markOf = ({ marks }: PassStanding, need: number): PassMark =>
  marks.find((mark) => mark.need === need) ?? { need, is_reward: 0, is_adv_reward: 0 };

/** The tracks of a step that can be claimed now. A track without a reward never can. */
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

/** What a step's button offers; `locked` is a reached step whose rest takes the advanced pass. */
export function stepState(step: PassStep, standing: PassStanding): 'claimable' | 'ahead' | 'locked' | 'claimed' {
  if (isClaimable(step, standing)) return 'claimable';
  if (!standing.isOpen || standing.reached < step.need) return 'ahead';
  return !standing.isAdvanced && step.advanced.length > 0 ? 'locked' : 'claimed';
}

/** The index of the step to show first: the first with something to claim, else the next to be reached. */
export function focusIndex(steps: readonly PassStep[], standing: PassStanding): number {
  const claimable = steps.findIndex((step) => isClaimable(step, standing));
  const ahead = steps.findIndex(({ need }) => need > standing.reached);
  return claimable >= 0 ? claimable : ahead >= 0 ? ahead : steps.length - 1;
}

/** How full a step's stretch of the bar is. It runs from halfway to the step before to halfway to the next. */
export function stretchFill(steps: readonly PassStep[], index: number, reached: number): number {
  const need = steps[index]?.need;
  if (need === undefined) return 0;
  if (reached === need) return 0.5;
  const neighbour = steps[reached < need ? index - 1 : index + 1]?.need;
  if (neighbour === undefined) return reached < need ? 0 : 1;
  return Math.min(1, Math.max(0, 0.5 + (reached - need) / Math.abs(neighbour - need)));
}

/** The marks with some of them renewed. */
export const withMarks = (marks: readonly PassMark[], changed: readonly PassMark[]): PassMark[] => [
  ...marks.filter(({ need }) => !changed.some((mark) => mark.need === need)),
  ...changed,
];

/** All advanced rewards summed by item, the finest first. */
export function advancedTotal(steps: readonly PassStep[]): Amount[] {
  const rank = ({ base_id }: Amount) =>
    HEADLINERS.includes(base_id) ? 100 - HEADLINERS.indexOf(base_id) : (itemConfigs.row(base_id)?.color ?? 0);
  const sums = sumAmounts(steps.flatMap(({ advanced }) => advanced));
  return sums.sort((a, b) => rank(b) - rank(a) || b.base_id - a.base_id);
}
