import { createCanvas } from '../display/Pixels';
import type { TextFormat } from './format';

const widthsByFont = new Map<string, Map<string, number>>();
let ruler: CanvasRenderingContext2D | undefined;
let generation = 0;

export function cssFont({ italic, bold, size, fontFamily }: TextFormat): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${size}px ${fontFamily}`;
}

/** Changes whenever measurements made before may have become wrong. */
export const fontGeneration = (): number => generation;

export function forgetMeasurements(): void {
  widthsByFont.clear();
  ruler = undefined;
  generation++;
}

/** Gives a function for the width of one character. Without a browser it estimates: full width, or half for Latin. */
export function measurerFor(format: TextFormat): (char: string) => number {
  if (typeof document === 'undefined') return (char) => format.size * (char.charCodeAt(0) < 0x2000 ? 0.5 : 1);
  const font = cssFont(format);
  const widths = widthsByFont.get(font) ?? new Map<string, number>();
  widthsByFont.set(font, widths);
  return (char) => {
    let width = widths.get(char);
    if (width === undefined) {
      ruler ??= createCanvas(1, 1, true);
      ruler.font = font;
      width = ruler.measureText(char).width;
      widths.set(char, width);
    }
    return width;
  };
}
