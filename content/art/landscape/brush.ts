import { SeededRandom } from '#framework/util/SeededRandom';
import { type Context, isolated, radial } from '../canvas';
import { withAlpha } from '../palette';
import { type Mood, type MoodName, moods } from './moods';

export type Point = readonly [x: number, y: number];

export interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** What every landscape function needs for painting: the canvas, the pigments and the random numbers. */
export interface Brush {
  context: Context;
  mood: Mood;
  random: SeededRandom;
}

export const makeBrush = (context: Context, mood: MoodName | Mood, seed: number | string): Brush => ({
  context,
  mood: typeof mood === 'string' ? moods[mood] : mood,
  random: new SeededRandom(seed),
});

/**
 * A smooth random curve between -1 and 1. From one whole number to the next, it moves from one random value to another.
 */
export function wobble(random: SeededRandom): (at: number) => number {
  const knots = Array.from({ length: 64 }, () => random.between(-1, 1));
  const knot = (index: number) => knots[index & 63] ?? 0;
  return (at) => {
    const index = Math.floor(at);
    const share = (1 - Math.cos((at - index) * Math.PI)) / 2;
    return knot(index) * (1 - share) + knot(index + 1) * share;
  };
}

/** Calls `at` with evenly spaced numbers from 0 to 1, and returns the points that it gives. */
export const sample = (steps: number, at: (share: number) => Point): Point[] =>
  Array.from({ length: steps + 1 }, (_, step) => at(step / steps));

/** Rounds the corners of a line; its ends stay. */
export function smooth(points: readonly Point[], rounds = 3): Point[] {
  if (rounds === 0) return [...points];
  const cut = points.slice(1).flatMap(([x, y], index): Point[] => {
    const [fromX, fromY] = points[index] ?? [x, y];
    return [0.25, 0.75].map((share) => [fromX + (x - fromX) * share, fromY + (y - fromY) * share]);
  });
  return smooth([...points.slice(0, 1), ...cut, ...points.slice(-1)], rounds - 1);
}

/** Starts a path through the points. */
export function trace(context: Context, points: readonly Point[]): void {
  context.beginPath();
  for (const [x, y] of points) context.lineTo(x, y);
}

/**
 * The left and right edges of a band along a line. `widthAt` gives the band's width, from the start of the line (0) to
 * its end (1).
 */
export function edges(points: readonly Point[], widthAt: (share: number) => number): [Point[], Point[]] {
  const side = (sign: number) =>
    points.map(([x, y], index): Point => {
      const [beforeX, beforeY] = points[index - 1] ?? [x, y];
      const [afterX, afterY] = points[index + 1] ?? [x, y];
      const angle = Math.atan2(afterY - beforeY, afterX - beforeX);
      const reach = (sign * widthAt(index / (points.length - 1))) / 2;
      return [x + Math.sin(angle) * reach, y - Math.cos(angle) * reach];
    });
  return [side(1), side(-1)];
}

/**
 * Starts a path around a band along a line. `widthAt` gives the band's width, from the start of the line (0) to its end
 * (1).
 */
export function traceBand(context: Context, points: readonly Point[], widthAt: (share: number) => number): void {
  const [left, right] = edges(points, widthAt);
  trace(context, [...left, ...right.reverse()]);
  context.closePath();
}

/** One stroke of the brush: it swells and thins with the hand, and lifts off at both ends. */
export function stroke(
  { context, random }: Brush,
  points: readonly Point[],
  width: number,
  color: Context['fillStyle'],
) {
  const pressure = wobble(random);
  const turns = points.length / 6;
  traceBand(
    context,
    points,
    (share) => width * Math.sin(share * Math.PI) ** 0.5 * (1 + 0.55 * pressure(share * turns)),
  );
  context.fillStyle = color;
  context.fill();
}

/** A solid oval dab. */
export function dab(context: Context, x: number, y: number, radiusX: number, radiusY: number, color: string): void {
  context.beginPath();
  context.ellipse(x, y, radiusX, radiusY, 0, 0, Math.PI * 2);
  context.fillStyle = color;
  context.fill();
}

/** An oval of thin colour that has no edge. */
export function wash(context: Context, [x, y]: Point, [radiusX, radiusY]: Point, color: string, alpha: number): void {
  isolated(context, () => {
    context.translate(x, y);
    context.scale(radiusX / 100, radiusY / 100);
    const fade = [1, 0.85, 0.5, 0.15, 0].map((share) => withAlpha(color, alpha * share));
    context.fillStyle = radial(context, 0, 0, 100, fade);
    context.fillRect(-100, -100, 200, 200);
  });
}

/** Runs `paint` with the origin at (x, y), scaled; a negative `facing` mirrors it. */
export function placed(context: Context, x: number, y: number, scale: number, paint: () => void, facing = 1): void {
  isolated(context, () => {
    context.translate(x, y);
    context.scale(scale * facing, scale);
    paint();
  });
}
