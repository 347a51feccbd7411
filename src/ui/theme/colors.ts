/** Colours of text on parchment. */
export const onPaper = {
  text: 0x4a2c17,
  muted: 0x7d6446,
  disabled: 0x5e5850,
  accent: 0x8c1f1a,
  green: 0x2f7516,
  blue: 0x1763ae,
  purple: 0x8a3aa8,
  orange: 0xb35400,
  red: 0xbf2a22,
  gold: 0x94690a,
} as const;

/** Colours of text on lacquer, on a dark panel or over a scene. */
export const onDark = {
  text: 0xfff4dc,
  muted: 0xcbb692,
  disabled: 0xb0aaa2,
  accent: 0xffdf8a,
  green: 0x8bf070,
  blue: 0x6cc4ff,
  purple: 0xe29cff,
  orange: 0xffa940,
  red: 0xff7462,
  gold: 0xffdc3c,
} as const;

/** Writes a colour as rich text needs it. */
export const cssColor = (color: number) => `#${color.toString(16).padStart(6, '0')}`;
