/*
 * Checks the catalogue's reward, attribute and star helpers, the colours of item names, and the
 * uniqueness of money balances and icons. The cases call the helpers directly on literals or
 * shared tables, without a client or server, so they don't depend on each other's order.
 */
import { expect, test } from 'vitest';
import { getAssetsImgByLabel } from '#framework/global/currencyIcons';
import { onDark, onPaper } from '#ui/theme/colors';
import { textStyles } from '#ui/theme/textStyles';
import { getExattrVByK, getRewardVo } from './catalogue';
import { MONEY_KINDS } from './money';
import {
  nameStyle,
  STYLE_COLOR_LIST,
  STYLE_COLOR_LIST1,
  STYLE_COLOR_LIST2,
  STYLE_COLOR_LIST3,
  STYLE_COLOR_LIST4,
} from './PropsConst';
import { starPictures } from './widgets/slotMarks';

// After a money label comes the amount, and bind is 0; after a base id come bind, then amount.
// Labelled gold is bound, but coin is in `UNBOUND_MONEY`. In the last case `base_id` 0 is falsy,
// so `icon` 5 supplies the id.
test.each([
  [null, null],
  ['', null],
  [{ num: 3 }, null],
  ['contribution,500', { base_id: 9, quantity: 500, bind: 0 }],
  ['1000160,1,5', { base_id: 1000160, bind: 1, quantity: 5 }],
  ['2,0,100', { base_id: 2, bind: 0, quantity: 100 }],
  [
    { label: 'gold', num: 140 },
    { label: 'gold', base_id: 2, bind: 1, quantity: 140 },
  ],
  [
    { label: 'coin', num: 9 },
    { label: 'coin', base_id: 4, bind: 0, quantity: 9 },
  ],
  [
    { label: 'item', base_id: 0, icon: 5, bind: 0, num: 1 },
    { label: 'item', base_id: 5, bind: 0, quantity: 1 },
  ],
])('the reward value of %j', (entry, value) => expect(getRewardVo(entry)).toEqual(value));

test('the last extra attribute of a type counts', () => {
  const exattr = [
    { type: 3, value: 1 },
    { type: 3, value: 7 },
  ];
  expect([getExattrVByK(exattr, 3), getExattrVByK(exattr, 4), getExattrVByK(undefined, 3)]).toEqual([7, 0, 0]);
});

test.each([
  [5, false, '11111'],
  [7, false, '22'],
  [10, false, '3'],
  [15, false, '3'],
  [7, true, '1111111'],
])('%d stars (equipment: %s)', (star, isEquipment, arts) => {
  // Only the last character of each name is compared, so '22' means two pictures for 7 stars.
  expect(
    starPictures(star, isEquipment)
      .map((name) => name.at(-1))
      .join(''),
  ).toBe(arts);
});

test.each([
  ['green', 1],
  ['blue', 2],
  ['purple', 3],
  ['orange', 4],
  ['red', 5],
  ['gold', 6],
] as const)('the names of %s items are written in that colour', (color, quality) => {
  const colorsIn = (...lists: (typeof STYLE_COLOR_LIST)[]) =>
    lists.map((list) => textStyles[nameStyle(quality, list)]?.color);
  expect(colorsIn(STYLE_COLOR_LIST1, STYLE_COLOR_LIST2)).toEqual(Array(2).fill(onPaper[color]));
  expect(colorsIn(STYLE_COLOR_LIST, STYLE_COLOR_LIST3, STYLE_COLOR_LIST4)).toEqual(Array(3).fill(onDark[color]));
});

test('no two kinds of money share a balance, or an icon but the common one', () => {
  // Kinds without a `field` drop out, because flattening an empty array adds nothing.
  const balances = MONEY_KINDS.flatMap(({ field }) => field ?? []);
  // A set keeps first occurrences in order, so a repeated balance makes the left list shorter.
  expect([...new Set(balances)]).toEqual(balances);
  const icons = MONEY_KINDS.map(({ label }) => getAssetsImgByLabel(label)).filter((icon) => icon !== 'tubiao_1');
  expect([...new Set(icons)]).toEqual(icons);
});
