import { createCanvas } from '../display/Pixels';
import type { TextFormat } from './format';

const widthsByFont = new Map<string, Map<string, number>>();
let ruler: CanvasRenderingContext2D | undefined;
let generation = 0;

export function cssFont({ italic, bold, size, fontFamily }: TextFormat): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${size}px ${fontFamily}`;
}

/** A number that changes whenever earlier measurements may have become wrong. */
export const fontGeneration = (): number => generation;

export function forgetMeasurements(): void {
  widthsByFont.clear();
  ruler = undefined;
  generation++;
}

function rulerFor(font: string): CanvasRenderingContext2D {
  ruler ??= createCanvas(1, 1, true);
  ruler.font = font;
  return ruler;
}

/** How far the font reaches above and below the baseline. */
export function measureFont(format: TextFormat): { ascent: number; descent: number } {
  const { fontBoundingBoxAscent, fontBoundingBoxDescent } = rulerFor(cssFont(format)).measureText('');
  return { ascent: fontBoundingBoxAscent, descent: fontBoundingBoxDescent };
}

/**
 * Returns a function that measures the width of a character. Without a browser it estimates: half the type size for a
 * Latin character, the full size for any other.
 */
export function measurerFor(format: TextFormat): (char: string) => number {
  if (typeof document === 'undefined') return (char) => format.size * (char.charCodeAt(0) < 0x2000 ? 0.5 : 1);
  const font = cssFont(format);
  const widths = widthsByFont.get(font) ?? new Map<string, number>();
  widthsByFont.set(font, widths);
  return (char) => {
    let width = widths.get(char);
    if (width === undefined) {
      width = rulerFor(font).measureText(char).width;
      widths.set(char, width);
    }
    return width;
  };
}
