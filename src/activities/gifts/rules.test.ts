/*
 * Checks two rules against tables of cases: which part of a boss's life bar a percentage falls in,
 * and which tab a rebate sends the player to.
 */
import { expect, test } from 'vitest';
import { stageAt } from './boss/bossRules';
import { nextPurchase } from './packs/rebateRules';

test.each([
  [0, 0, 10],
  [20, 20, 50],
  [35.5, 20, 50],
  [80, 0, 50],
])("%d%% of the boss's life lies on the bar from %d to %d", (percent, from, to) => {
  // Stages count in hundredths of a percent: 2000 is 20%, and exactly 20 belongs to the range
  // above.
  const stages = [1000, 2000, 5000].map((hp_stage) => ({ hp_stage }));
  expect(stageAt(stages, percent)).toMatchObject({ from, to });
});

test.each([
  [0, 0, 0, 'charge'],
  [10, 0, 0, 'dayGift'],
  [97, 0, 0, 'privilegeShop'],
  [98, 0, 0, 'giftMonth'],
  [98, 1, 0, 'giftWeek'],
  [98, 1, 1, 'charge'],
])('after %d yuan, with the flags %d and %d, the rebate leads to %s', (money, month_flag, week_flag, tab) => {
  expect(nextPurchase(money, { month_flag, week_flag })).toBe(tab);
});
