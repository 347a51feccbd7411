import { BASE_ID_GOLD, BASE_ID_ICON } from '../GlobalConst';

export type FormatArgument = string | number | bigint | { toString(): string } | null | undefined;

/** Fills "[0]", "[1]" ... in turn. A placeholder without an argument stays. */
export function format(template: string, ...args: FormatArgument[]): string {
  return args.reduce<string>((text, arg, index) => text.split(`[${index}]`).join(String(arg ?? '')), template);
}

/** Whether there is nothing to see in a text: no fillers, joiners or empty braille cells make it a message. */
export const isBlank = (text: string): boolean => !/[^\s\p{Default_Ignorable_Code_Point}\p{Cc}\u2800]/u.test(text);

/** Points under each other, with their numbers. */
export const numbered = (...points: string[]): string =>
  points.map((point, index) => `${index + 1}.${point}`).join('\n');

/** Markup in a colour, and unchanged without one. */
export const colored = (markup: string | number, color: string | undefined): string =>
  color ? `<font color='${color}'>${markup}</font>` : `${markup}`;

/** What matters in a text on parchment, and on a dark ground. */
export const green = (markup: string | number): string => colored(markup, '#448822');
export const lightGreen = (markup: string | number): string => colored(markup, '#8bff70');

/** An amount for display, shortened with 万 or 亿. `kind` is the base id of the item that is counted. */
export function convertNumber(value: number, decimals = 2, kind = 0): string {
  if (kind === BASE_ID_GOLD) return String(value);
  if (kind === BASE_ID_ICON && value >= 4_200_000_000) return '大于42亿';
  if (value >= 100_000_000) return `${(value / 100_000_000).toFixed(decimals)}亿`;
  if (value >= 10_000) return `${(value / 10_000).toFixed(decimals)}万`;
  return String(value);
}

/** `value / base`, rounded down to `digits` decimals, without trailing zeros. */
export function convertNumAtBaseToStr(value: number, base: number, digits: number): string {
  const power = 10 ** digits;
  // Multiplied first: 1.15 * 100 is less than 115.
  return String(Math.floor((value * power) / base) / power);
}

/** A player's name with the number of the server that it comes from. */
export const getNameByZoneAndStr = (zone: number | string, name: string): string => `S${zone}.${name}`;

const DIGITS = '零一二三四五六七八九';
const UNITS = [
  [100_000_000, '亿'],
  [10_000, '万'],
  [1000, '千'],
  [100, '百'],
  [10, '十'],
] as const;

function numeral(n: number): string {
  const found = UNITS.find(([size]) => n >= size);
  if (!found) return DIGITS.charAt(n);
  const [size, unit] = found;
  const rest = n % size;
  const tail = rest === 0 ? '' : (rest < size / 10 ? '零' : '') + numeral(rest);
  return numeral(Math.floor(n / size)) + unit + tail;
}

/** A whole number in Chinese numerals: 3 is 三, 12 is 十二, 105 is 一百零五. */
export const numberToChinese = (n: number): string => numeral(Math.max(0, Math.floor(n))).replace(/^一十/, '十');
