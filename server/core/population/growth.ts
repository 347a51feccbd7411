import { curve } from '#framework/util/curve';

// How far a simulated player has come, by its role level.

export const TOP_LEVEL = 200;

/**
 * By role level: the power of each hero in a simulated player's main line-up. A keen real player has the same at that
 * level.
 */
export const heroPowerAt = curve({
  1: 600,
  5: 1150,
  10: 1800,
  20: 2900,
  40: 5300,
  60: 10_500,
  90: 21_000,
  120: 42_000,
  150: 85_000,
  175: 125_000,
  200: 180_000,
});
export const lineSizeAt = curve({ 1: 1, 6: 6 });
export const heroLevelAt = curve({
  1: 1,
  5: 10,
  10: 22,
  20: 36,
  40: 60,
  60: 100,
  90: 145,
  120: 185,
  150: 255,
  175: 300,
});
/**
 * By role level: the stars of a simulated player's best hero. The next two heroes have one star fewer, the two after
 * them two fewer, and so on.
 */
export const leaderStarAt = curve({ 1: 5, 60: 5, 90: 7, 120: 9, 150: 11, 200: 15 });
/** By role level: the grade of a simulated player's equipment, counted from 0 for the lowest. */
export const gearGradeAt = curve({ 1: 0, 10: 0, 20: 3, 60: 9, 150: 13, 200: 15 });
/**
 * The last campaign stage won, by the power of the main line-up: as far as a player who pays no money comes with that
 * power.
 */
export const stageWith = curve({
  0: 1,
  6000: 8,
  11000: 16,
  17000: 30,
  30000: 56,
  58000: 74,
  90000: 84,
  125000: 94,
  210000: 105,
  400000: 112,
  540000: 117,
  650000: 120,
});
export const vipAt = curve({ 1: 0, 10: 1, 60: 4, 150: 9, 200: 12 });
