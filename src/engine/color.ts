/** 0xRRGGBB or "#rrggbb". */
export type Color = number | string;

/**
 * A matrix with a row of five numbers for each output channel (red, green, blue, alpha): a factor for each of the four
 * input channels, and an offset from 0 to 1.
 */
export type ColorMatrix = readonly number[];

/** Greys out what is locked or used up. */
export const GREY_MATRIX: ColorMatrix = [0.3, 0.6, 0, 0, 0, 0.3, 0.6, 0, 0, 0, 0.3, 0.6, 0, 0, 0, 0, 0, 0, 1, 0];

export function cssColor(color: Color): string {
  return typeof color === 'string' ? color : `#${(color & 0xffffff).toString(16).padStart(6, '0')}`;
}

/** Reads "#rgb", "#rrggbb", "0xrrggbb", bare hex digits or a decimal number. */
export function parseColor(text: string): number | undefined {
  const short = /^#([\da-f])([\da-f])([\da-f])$/i.exec(text);
  if (short)
    return parseColor(
      `#${short
        .slice(1)
        .map((digit) => digit + digit)
        .join('')}`,
    );
  const hex = /^(?:#|0x)([\da-f]{1,8})$/i.exec(text) ?? /^([\da-f]{6})$/i.exec(text);
  if (hex?.[1]) return Number.parseInt(hex[1], 16) & 0xffffff;
  return /^\d+$/.test(text) ? Number(text) & 0xffffff : undefined;
}

export const rgbOf = (color: Color): number => (typeof color === 'number' ? color : (parseColor(color) ?? 0xffffff));
