import type { Canvas } from '@napi-rs/canvas';
import { type Context, draw, linear } from './canvas';
import { checkBrush, font, type Typeface } from './typefaces';

/** The shades of a letter from top to bottom, and its outline. */
export const letterTones = {
  gold: { shades: ['#fffbe0', '#ffe382', '#f0a630'], edge: '#5a2208' },
  red: { shades: ['#ffe0c0', '#ff6a48', '#d0201a'], edge: '#400806' },
  orange: { shades: ['#fff2b8', '#ffab38', '#ee6412'], edge: '#501604' },
  green: { shades: ['#f2ffd8', '#96ee6a', '#36ac4a'], edge: '#0c3416' },
  blue: { shades: ['#eefcff', '#84d2ff', '#3684e0'], edge: '#0c2250' },
  purple: { shades: ['#fceeff', '#dc9cff', '#9a50dc'], edge: '#2e0e4c' },
  silver: { shades: ['#ffffff', '#dde3e8', '#98a4b2'], edge: '#22262e' },
  ink: { shades: ['#4a3020', '#2a1a12', '#1d1613'], edge: '#f8edd2' },
} as const;

export interface Lettering {
  /** Height of a character in stage units. */
  size?: number;
  tone?: keyof typeof letterTones;
  face?: Typeface;
}

export const edgeWidth = (size: number) => 1.2 + size * 0.05;

export function textWidth(text: string, { size = 48, face }: Lettering): number {
  const context = draw(1, 1, () => {}).getContext('2d');
  context.font = font(size, face);
  return context.measureText(text).width;
}

/** Paints shaded and outlined text centred on (x, y). */
export function lettering(context: Context, text: string, x: number, y: number, look: Lettering = {}): void {
  const { size = 48, tone = 'gold', face = 'brush' } = look;
  const { shades, edge } = letterTones[tone];
  if (face === 'brush') checkBrush(text);
  const baseline = y + size * (face === 'brush' ? 0.34 : 0.37);
  context.font = font(size, face);
  context.textAlign = 'center';
  context.strokeStyle = edge;
  context.lineWidth = edgeWidth(size) * 2;
  context.strokeText(text, x, baseline + size * 0.035);
  context.strokeText(text, x, baseline);
  context.fillStyle = linear(context, 0, y - size * 0.42, 0, y + size * 0.42, shades);
  context.fillText(text, x, baseline);
  if (face !== 'brush') return;
  // Makes the letters thicker, because the brush font is too thin for headings.
  context.strokeStyle = context.fillStyle;
  context.lineWidth = size * 0.022;
  context.strokeText(text, x, baseline);
}

export interface WordArtOptions extends Lettering {
  /** Puts the characters below each other, as on a hanging board. */
  vertical?: boolean;
  /** Pixels for each stage unit; 2 when absent. */
  density?: number;
}

/** A picture of a few words, just large enough to hold them. */
export function wordArt(text: string, options: WordArtOptions = {}): Canvas {
  const { size = 48, vertical, density = 2 } = options;
  const lines = vertical ? [...text] : [text];
  const margin = edgeWidth(size) + size * 0.08;
  const width = Math.ceil(Math.max(...lines.map((line) => textWidth(line, options))) + 2 * margin);
  const paint = (context: Context) => {
    for (const [row, line] of lines.entries())
      lettering(context, line, width / 2, margin + (row + 0.5) * size, options);
  };
  return draw(width, Math.ceil(lines.length * size + 2 * margin), paint, density);
}
