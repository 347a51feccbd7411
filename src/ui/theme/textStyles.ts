import type { TextStyle } from '../TextStyle';
import { onDark, onPaper } from './colors';
import { fontFamilies } from './themeFile';

const SANS = `${fontFamilies.sans}, sans-serif`;
const BRUSH = `${fontFamilies.brush}, ${SANS}`;
const OUTLINE = 0x2a140a;

const plain = (size: number, color: number, more?: Partial<TextStyle>): TextStyle => ({
  size,
  color,
  fontFamily: SANS,
  lineSpacing: Math.round(size / 4),
  ...more,
});
const bold = (size: number, color: number) => plain(size, color, { bold: true });
/** Light letters with a dark outline, which can be read on any background. */
const outlined = (size: number, color: number, strokeColor = OUTLINE) =>
  plain(size, color, { bold: true, stroke: 2, strokeColor });
const brush = (size: number, color: number, stroke = 0) =>
  plain(size, color, { fontFamily: BRUSH, bold: true, stroke, strokeColor: 0x3a0e08 });

const named = {
  // For text on parchment.
  body: plain(22, onPaper.text),
  large: plain(26, onPaper.text),
  small: plain(20, onPaper.text),
  note: plain(20, onPaper.muted),
  strong: bold(24, onPaper.text),
  accent: bold(24, onPaper.accent),
  good: plain(22, onPaper.green),
  bad: plain(22, onPaper.red),
  heading: brush(32, onPaper.accent),

  // For text on a dark background.
  light: plain(22, onDark.text),
  lightLarge: plain(26, onDark.text),
  lightSmall: plain(20, onDark.text),
  lightNote: plain(20, onDark.muted),
  lightStrong: bold(24, onDark.text),
  lightAccent: bold(24, onDark.accent),
  lightGood: plain(22, onDark.green),
  lightBad: plain(22, onDark.red),
  lightHeading: brush(30, onDark.accent, 2),

  // For text on any background.
  outlined: outlined(22, onDark.text),
  outlinedSmall: outlined(18, onDark.text),
  outlinedGold: outlined(24, onDark.accent),
  title: brush(42, 0xffe9a8, 2),
  banner: brush(64, 0xffe48c, 3),

  // Captions of the theme's controls.
  buttonDark: bold(26, 0x5a2408),
  buttonLight: outlined(26, onDark.text),
  tabOn: bold(24, onPaper.accent),
  tabOff: plain(24, 0xecd3a0),
};

const qualities = ['green', 'blue', 'purple', 'orange', 'red', 'gold'] as const;

/**
 * Styles for item names, by number. Green has the number `green`, the next four qualities count down from there, and
 * gold has the number `golden`.
 */
function qualityStyles(green: number, golden: number, styleOf: (quality: (typeof qualities)[number]) => TextStyle) {
  return Object.fromEntries(qualities.map((quality, index) => [index < 5 ? green - index : golden, styleOf(quality)]));
}

/** The colour of a player's name by VIP level, 0 to 13. */
const vipColors = [
  ...['text', 'text', 'green', 'green', 'blue', 'blue', 'purple'],
  ...['purple', 'orange', 'orange', 'orange', 'red', 'red', 'red'],
] as readonly (keyof typeof onPaper)[];

function vipStyles(first: number, styleOf: (color: keyof typeof onPaper) => TextStyle) {
  return Object.fromEntries(vipColors.map((color, level) => [first + level, styleOf(color)]));
}

/** Styles that code chooses by number. Their names are "newfontStyle" and the number. */
const numbered: Record<number, TextStyle> = {
  1: outlined(20, onDark.text),
  2: outlined(22, onDark.text),
  4: outlined(18, 0xffffff), // counts and levels on icons
  7: outlined(24, onDark.accent), // a selected inner tab
  8: bold(24, onPaper.text), // an inner tab that is not selected
  9: outlined(30, onDark.green), // a floating gain
  14: plain(20, onPaper.text),
  15: bold(22, onPaper.text),
  17: outlined(20, onDark.muted),
  19: bold(20, onPaper.green),
  23: outlined(22, 0xffffff), // names of the lowest quality
  29: outlined(18, 0xffffff, 0x5a3010),
  35: plain(22, onPaper.text),
  36: plain(22, onPaper.text),
  50: outlined(22, onDark.accent), // the heading of an active bonus
  52: outlined(24, onDark.text),
  54: plain(20, onPaper.text),
  55: plain(20, onPaper.disabled),
  62: outlined(22, onDark.disabled), // the heading of an inactive bonus
  63: plain(22, onPaper.muted),
  64: plain(18, onPaper.text), // speech bubbles
  77: outlined(20, onDark.accent),
  79: bold(22, onPaper.text),
  80: plain(20, onPaper.muted),
  81: outlined(18, onDark.green, 0x000000),
  84: outlined(22, onDark.disabled),
  85: outlined(22, onDark.muted),
  91: outlined(18, 0x5cf2f8), // a hero's level while the dragon vein raises it
  111: outlined(22, onDark.muted),
  161: outlined(18, onDark.accent),
  178: outlined(18, onDark.accent), // a fighter's level, name and stack count
  179: outlined(18, 0xffffff),
  180: outlined(18, onDark.gold),
  ...qualityStyles(28, 183, (quality) => outlined(22, onDark[quality])),
  ...qualityStyles(34, 184, (quality) => bold(22, onPaper[quality])),
  ...qualityStyles(45, 185, (quality) => bold(20, onPaper[quality])),
  ...qualityStyles(61, 186, (quality) => outlined(26, onDark[quality])),
  ...qualityStyles(76, 187, (quality) => outlined(20, onDark[quality])),
  ...vipStyles(119, (color) => bold(22, onPaper[color])),
  ...vipStyles(133, (color) => bold(20, onPaper[color])),
  ...vipStyles(147, (color) => bold(24, onPaper[color])),
  ...vipStyles(162, (color) => outlined(20, onDark[color])),
};

export type TextStyleName = keyof typeof named | `newfontStyle${number}`;

export const textStyles: typeof named & Partial<Record<TextStyleName, TextStyle>> = {
  ...named,
  ...Object.fromEntries(Object.entries(numbered).map(([number, style]) => [`newfontStyle${number}`, style])),
};
