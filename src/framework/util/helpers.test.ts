import { expect, test } from 'vitest';
import { compareMore, compareUpMore } from './SortTools';
import { convertNumAtBaseToStr, convertNumber, format, isBlank, numberToChinese } from './StringUtil';
import { getAngle, normalize } from './TwVector';
import { convertActivityTime, getTimeFormat2, getTimeFormat3, timeLayout, timeLayout2 } from './timeText';

test('format fills placeholders and inserts its arguments unchanged', () => {
  expect(format('[0]/[1]/[0]', 3, 10)).toBe('3/10/3');
  expect(format('[0]|[2]', null)).toBe('|[2]');
  expect(format('<[0]>', "$&$'")).toBe("<$&$'>");
  expect(format('[11]', ...'abcdefghijkl')).toBe('l');
});

test.each([
  [9999, 2, 0, '9999'],
  [11_250, 2, 0, '1.13万'],
  [15_000, 0, 0, '2万'],
  [99_999_999, 1, 0, '10000.0万'],
  [4_200_000_000, 2, 4, '大于42亿'],
  [4_200_000_000, 2, 0, '42.00亿'],
  [5_000_000, 2, 2, '5000000'],
])('convertNumber(%i, %i, %i) is %s', (value, decimals, kind, text) => {
  expect(convertNumber(value, decimals, kind)).toBe(text);
});

test('other number texts', () => {
  expect([123_456, 120_000, 11_500].map((n) => convertNumAtBaseToStr(n, 10_000, 2))).toEqual(['12.34', '12', '1.15']);
  expect([3, 10, 12, 20, 105, 110, 1001, 100_500].map(numberToChinese).join(' ')).toBe(
    '三 十 十二 二十 一百零五 一百一十 一千零一 十万零五百',
  );
});

test('a text of invisible characters alone is blank', () => {
  const texts = ['', ' \n\u3000', '\u200b\ufeff', '\u3164', '\u2800', '\u2060\u00ad', '❤️', ' a\u200b'];
  expect(texts.map(isBlank)).toEqual([true, true, true, true, true, true, false, false]);
});

test('durations and dates', () => {
  expect([-5, 3725, 86_400, 86_401].map(convertActivityTime)).toEqual(['00:00:00', '01:02:05', '24:00:00', '1天0小时']);
  expect([0, 119, 120, 18_420].map(getTimeFormat2)).toEqual(['1分钟', '1分钟', '2分钟', '5小时7分钟']);
  expect([59, 7200, 90_000].map(getTimeFormat3)).toEqual(['0分钟', '2小时', '1天']);
  const at = new Date(2024, 2, 9, 8, 5, 0).getTime() / 1000;
  expect(timeLayout(at)).toBe('2024-03-09 08:05:00');
  expect(timeLayout(at, true, true, false)).toBe('03-09 08:05:00');
  expect(timeLayout(at, true, false)).toBe('08:05:00');
  expect(timeLayout(at, false, false, false)).toBe('2024-03-09');
  expect(timeLayout2(at, false)).toBe('03月09日');
});

test('comparators pass ties on and put a missing field at the far end', () => {
  const rows = [{ id: 1 }, { id: 2, star: 5 }, { id: 3, star: 3 }, { id: 4, star: 5 }];
  expect(rows.toSorted(compareUpMore('star', compareMore('id'))).map(({ id }) => id)).toEqual([3, 4, 2, 1]);
  expect(rows.toSorted(compareMore('star', compareUpMore('id'))).map(({ id }) => id)).toEqual([1, 2, 4, 3]);
});

test('vectors', () => {
  const angle = (x: number, y: number) => getAngle({ x, y });
  expect([angle(-1, 0), angle(0, -1), angle(1, 0), angle(0, 1), angle(1, 1), angle(-1, 1)]).toEqual([
    0, 90, 180, 270, 225, 315,
  ]);
  expect(normalize({ x: 0, y: 0 })).toEqual({ x: 1, y: 0 });
});
