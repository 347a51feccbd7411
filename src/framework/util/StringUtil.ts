import { BASE_ID_GOLD, BASE_ID_ICON } from '../GlobalConst';

export type FormatArgument = string | number | bigint | { toString(): string } | null | undefined;

/** Replaces "[0]", "[1]" and so on with the arguments. A placeholder without an argument stays. */
export function format(template: string, ...args: FormatArgument[]): string {
  return args.reduce<string>((text, arg, index) => text.split(`[${index}]`).join(String(arg ?? '')), template);
}

/**
 * Whether a text has no visible characters. Spaces, invisible characters and empty braille cells don't make a message.
 */
export const isBlank = (text: string): boolean => !/[^\s\p{Default_Ignorable_Code_Point}\p{Cc}\u2800]/u.test(text);

/** Joins points with line breaks, each with its number. */
export const numbered = (...points: string[]): string =>
  points.map((point, index) => `${index + 1}.${point}`).join('\n');

/** Gives a text a colour, as markup. Without a colour, the text stays as it is. */
export const colored = (markup: string | number, color: string | undefined): string =>
  color ? `<font color='${color}'>${markup}</font>` : `${markup}`;

/** Gives a text a thin dark outline, so that light colours such as yellow can be read on parchment. */
export const outlined = (markup: string): string => `<font stroke=0.75 strokecolor=#4a2c17>${markup}</font>`;

/** Highlights the important part of a text on parchment. On a dark background, use `lightGreen`. */
export const green = (markup: string | number): string => colored(markup, '#448822');
/** Highlights the important part of a text on a dark background. On parchment, use `green`. */
export const lightGreen = (markup: string | number): string => colored(markup, '#8bff70');

/**
 * An amount as shown to the player, shortened with 万 or 亿. `kind` is the base id of the item: the premium currency is
 * never shortened.
 */
export function convertNumber(value: number, decimals = 2, kind = 0): string {
  if (kind === BASE_ID_GOLD) return String(value);
  if (kind === BASE_ID_ICON && value >= 4_200_000_000) return '大于42亿';
  if (value >= 100_000_000) return `${(value / 100_000_000).toFixed(decimals)}亿`;
  if (value >= 10_000) return `${(value / 10_000).toFixed(decimals)}万`;
  return String(value);
}

/** Divides `value` by `base`. The result is rounded down to `digits` decimals and has no trailing zeros. */
export function convertNumAtBaseToStr(value: number, base: number, digits: number): string {
  const power = 10 ** digits;
  // Multiply before dividing: 115 / 100 * 100 gives slightly less than 115, which would be rounded down.
  return String(Math.floor((value * power) / base) / power);
}

/** A player's name, preceded by the number of the player's server. */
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
