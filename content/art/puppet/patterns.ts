import type { Pattern } from './recipe';

/** One repeat of a pattern about (0, 0); every other row is shifted by half a repeat. */
export interface Tile {
  width: number;
  height: number;
  /** Holes through which the lamp shines. */
  holes?: string;
  /** Thin slits. */
  slits?: string;
  /** Dark scored lines. */
  scores?: string;
}

export const circle = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`;

/** Petals round (0, 0), from `inner` to `outer`. */
export function petals(count: number, inner: number, outer: number, plump = 0.8): string {
  const point = (turn: number, radius: number) => {
    const angle = (turn / count) * Math.PI * 2;
    return `${Math.sin(angle) * radius} ${-Math.cos(angle) * radius}`;
  };
  return Array.from(
    { length: count },
    (_, n) =>
      `M${point(n, inner)}C${point(n - plump, outer * 1.35)} ${point(n + plump, outer * 1.35)} ${point(n, inner)}Z`,
  ).join('');
}

/** A scrolled cloud, about 26 wide. */
export const CLOUD =
  'M-4 0c-3 -3 -6 1 -3 3c4 3 9 -2 6 -6c-3 -4 -11 -2 -11 3c0 6 8 7 13 5c5 -1 8 -1 13 -4M0 -4c2 -5 10 -4 9 2c-1 3 -5 2 -4 -1';

export const tiles: Record<Pattern, Tile> = {
  scales: { width: 13, height: 9, holes: 'M-4.6 0Q0 8.4 4.6 0Q0 4 -4.6 0Z', scores: 'M-6.5 -1C-6 8 6 8 6.5 -1' },
  mail: { width: 15, height: 13, slits: 'M0 -5V0L-4.4 2.8M0 0L4.4 2.8', scores: 'M-7.5 -4.3L0 -8.7L7.5 -4.3V4.3' },
  snow: { width: 17, height: 15, holes: petals(6, 1.2, 6.4, 0.42), scores: 'M-8.5 -5L0 -10L8.5 -5V5' },
  clouds: { width: 40, height: 22, slits: CLOUD, holes: circle(19, -3, 1.3) },
  blossoms: { width: 30, height: 22, holes: petals(5, 1.4, 7.5, 0.5) + circle(15, 0, 1.2), scores: 'M5 6q6 1 7 7' },
  waves: { width: 24, height: 11, slits: 'M-8 3Q0 -7 8 3M-3.5 4Q0 0 3.5 4', scores: 'M-12 3Q0 -13 12 3' },
  coins: {
    width: 26,
    height: 18,
    slits: circle(0, 0, 5.5),
    holes: 'M0 -3.4Q1 -1 3.4 0Q1 1 0 3.4Q-1 1 -3.4 0Q-1 -1 0 -3.4Z',
  },
};
