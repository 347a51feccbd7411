/*
 * Checks the finished table of styles for legible size and contrast, and for gaps in the numbers
 * used for VIP names.
 */
import { expect, test } from 'vitest';
import { textStyles } from './textStyles';

const PARCHMENT = 0xf1e3c2;
const DARK_PANEL = 0x2b1712;

function luminance(color: number): number {
  const linear = (shift: number) => ((((color >> shift) & 0xff) / 255 + 0.055) / 1.055) ** 2.4;
  // The 0.05 that a contrast ratio adds to both luminances is already included, so `contrast` can
  // simply divide.
  return 0.2126 * linear(16) + 0.7152 * linear(8) + 0.0722 * linear(0) + 0.05;
}

const contrast = (one: number, other: number) =>
  Math.max(luminance(one) / luminance(other), luminance(other) / luminance(one));

test('every style is large enough and stands out from its outline or its ground', () => {
  const unreadable = Object.entries(textStyles).filter(([name, style]) => {
    const ground = /^(light|tabOff)/.test(name) ? DARK_PANEL : PARCHMENT;
    // An outlined style is measured against its outline alone; a `stroke` of 0 counts as none.
    return style!.size < 18 || contrast(style!.color, style!.stroke ? style!.strokeColor! : ground) < 3.5;
  });
  expect(unreadable.map(([name]) => name)).toEqual([]);
});

test('each of the four name styles has a style for every VIP level', () => {
  // Four runs of 14 levels start at 119, 133, 147 and 162; 161, between the last two, has a style
  // of its own.
  for (let number = 119; number <= 175; number++) {
    expect(`newfontStyle${number}` in textStyles, `style ${number}`).toBe(true);
  }
});
