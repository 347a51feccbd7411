import { type HuntPrize, huntPrizes, luckRewards } from './tables';

/** The screen's tabs. A tier's number is its tab plus one. */
export const treasureTab = { normal: 0, advanced: 1 } as const;
export const TIERS = [1, 2];
export const NumType = { once: 1, batch: 2 } as const;

export const HUNT_LEVEL = 10;
export const BOXES = 8;
export const LUCK_PER_HUNT = 10;
export const FULL_LUCK = 1000;
export const REFRESH_GOLD = 30;
/** How many of the latest records are kept for each tier. */
const KEPT_RECORDS = 20;

/**
 * The tier's costs and rewards: a hunt takes one `key`, `batch` hunts at once take `batchKeys`, and each gives `points`
 * for the shop.
 */
export const tierOf = (tier: number) =>
  tier === 1
    ? { name: '普通寻宝', key: 1000100, batch: 15, batchKeys: 12, points: 10 }
    : { name: '高级寻宝', key: 1000090, batch: 10, batchKeys: 10, points: 30 };

export const huntsIn = (tier: number, numType: number): number => (numType === NumType.batch ? tierOf(tier).batch : 1);

export const luckRewardsOf = (tier: number) => luckRewards.rows().filter(({ type }) => type === tier);

export const prizesOf = (tier: number, level: number) =>
  huntPrizes.rows().filter((row) => row.type === tier && row.level_lower <= level && level <= row.level_upper);

/** The table row of the prize in a box that the server has sent. */
export const prizeIn = (tier: number, box: { box_index: number; base_id: number; num: number }) =>
  huntPrizes
    .rows()
    .find(
      ({ type, box_index, item_id, number }) =>
        type === tier && box_index === box.box_index && item_id === box.base_id && number === box.num,
    );

/** The prizes that the next hunt can win. A rare box is empty once it has been won. */
export const prizesLeft = (prizes: readonly HuntPrize[], won: readonly number[]): HuntPrize[] =>
  prizes.filter(({ is_rare, box_index }) => !is_rare || !won.includes(box_index));

export const latestRecords = <Record extends { type: number }>(records: readonly Record[]): Record[] =>
  TIERS.flatMap((tier) => records.filter(({ type }) => type === tier).slice(-KEPT_RECORDS));

export const SLOW_STEP_MS = 500;
const FAST_STEP_MS = 50;
const FAST_PASSES = 4;
const SLOW_STEPS = 3;

/**
 * The duration of each step of a spin. The needle passes the target four times, then slows down towards it on the next
 * lap.
 */
export function spinSteps(from: number, target: number): number[] {
  const steps = ((target - from + BOXES - 1) % BOXES) + 1 + FAST_PASSES * BOXES;
  return Array.from({ length: steps }, (_, step) => (step < steps - SLOW_STEPS ? FAST_STEP_MS : SLOW_STEP_MS));
}
