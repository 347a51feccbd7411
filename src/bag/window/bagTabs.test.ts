/*
 * Checks how the row of tabs grows with the role level. Levels 55 and 56 lie on either side of one
 * unlock.
 */
import { expect, test } from 'vitest';
import { bagTabs } from './bagTabs';

test.each([
  [55, '道具 装备 碎片 神兵'],
  [56, '道具 装备 碎片 神兵 锦囊'],
  [75, '道具 装备+ 碎片 神兵 锦囊'],
  [125, '道具 装备+ 碎片 神兵 锦囊 玉石'],
  [140, '道具 装备+ 碎片 战马+ 神兵 锦囊 玉石'],
])('the tabs at level %i (+ has sub-tabs)', (level, expected) => {
  // A single replace is enough, since each name has one space.
  const tabs = bagTabs(level).map(({ name, lists }) => name.replace(' ', '') + (lists.length > 1 ? '+' : ''));
  expect(tabs.join(' ')).toBe(expected);
});
