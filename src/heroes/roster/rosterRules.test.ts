/*
 * Checks the roster's rules on small literal heroes, without a server or a window. Where an order
 * is tested, the array is written in the expected order and passed in reversed, so a sort that
 * does nothing can't pass.
 */
import { expect, test } from 'vitest';
import { attrGroups } from './attrGroups';
import { latestKindFirst, leastNeeded, type Spare } from './leastNeeded';
import { gLock, headColor, heroColor, lockReason, slotPrice, sortHeroList } from './rosterRules';

test('the roster ranks woken heroes by star, and all others of ten stars and more by power alone', () => {
  const hero = (name: string, star: number, wakeLev: number, fc: number, base_id = 1) => ({
    name,
    star,
    wakeLev,
    fc,
    base_id,
  });
  // Woken heroes rank at 1 + star, here 16, 13 and 11. Both unwoken ones from ten stars rank at
  // 10, so power puts 900 before 20. Rank 9 stays below them despite its power.
  const ranked = [
    hero('woken 15', 15, 1, 1),
    hero('woken 12', 12, 1, 5),
    hero('woken 10', 10, 1, 9),
    hero('strong 10', 10, 0, 900),
    hero('weak 15', 15, 0, 20),
    hero('9', 9, 0, 9999),
    hero('later kind', 5, 0, 7, 2),
    hero('earlier kind', 5, 0, 7, 1),
  ];
  // The starless hero is missing from the result because the sort drops heroes below one star.
  expect(sortHeroList([hero('starless', 0, 0, 1), ...ranked.toReversed()])).toEqual(ranked);
});

test('a hero in use tells the first reason', () => {
  expect(lockReason({ field_list: [6], lock_status: 1 })).toBe('武将处于擂台上阵中');
  expect(
    [[13], [22, 23], [21], [22, 30], [44], [22], [9]].map((field_list) => lockReason({ field_list, arena_status: 1 })),
  ).toEqual(
    ['群雄逐鹿', '剑门论剑', '段位赛', '龙战于野', '大汉皇陵', '军团战', '擂台'].map(
      (place) => `武将处于${place}上阵中`,
    ),
  );
  expect(lockReason({ field_list: [], isDgn: true })).toBe('该武将在龙脉槽位中已上阵');
  expect([20, 21, 42].map((line) => gLock({ field_list: [line] }))).toEqual([true, false, true]);
  // Without a `field_list` no other status is looked at.
  expect(gLock({ lock_status: 1 })).toBe(false);
});

test('an untrained hero is used up before a trained one, whatever their kinds', () => {
  const spares: Spare[] = [
    { base_id: 3, lev: 1, fc: 9 },
    { base_id: 2, lev: 1, fc: 3 },
    { base_id: 2, lev: 1, fc: 4 },
    { base_id: 3, lev: 2 },
    // These two come last: a copy of the hero being raised, and a hero in a line-up.
    { base_id: 9, lev: 1 },
    { base_id: 3, lev: 1, field_list: [21] },
  ];
  // The empty `field_list` is needed for the lock to count.
  const locked = { base_id: 3, lev: 1, field_list: [], lock_status: 1 };
  expect(leastNeeded([locked, ...spares.toReversed()], latestKindFirst, 9)).toEqual(spares);
});

test('frames follow the stars, and slots the purchases made', () => {
  expect([-1, 1, 5, 6, 9, 10].map((star) => heroColor(star))).toEqual([-1, 1, 5, 6, 6, 7]);
  expect([1, 2, 3, 5, 15].map((star) => headColor(star))).toEqual([1, 1, 2, 4, 5]);
  expect([heroColor(7, 1), headColor(7, 1)]).toEqual([888, 888]);
  expect([0, 1, 2, 5, 9].map(slotPrice)).toEqual([100, 100, 150, 300, 300]);
});

test('the overview counts the bonus to both defences into each', () => {
  const { base, special } = attrGroups([
    { key: 27, value: 500 },
    { key: 54, value: 300 },
  ]);
  // Key 54 adds its 300 to both: 500 + 300 for key 27, and 0 + 300 for key 28.
  expect(base.filter(({ value }) => value > 0)).toEqual([
    { key: 27, value: 800 },
    { key: 28, value: 300 },
  ]);
  expect([base.length, special.length]).toEqual([8, 12]);
});
