import type { Canvas } from '@napi-rs/canvas';
import type { Key, Movie } from '#engine/formats';

interface Loop {
  frames: number;
  frameRate: number;
  /** The position of the pictures' top left corner. */
  x: number;
  y: number;
}

/**
 * The pictures and the movie of a looping clip. `paint` gets each frame's phase, which runs from 0 up to (but not
 * including) 1.
 */
export function loop(
  { frames, frameRate, x, y }: Loop,
  paint: (phase: number) => Canvas,
): [Record<string, Canvas>, Record<string, Movie>] {
  const names = Array.from({ length: frames }, (_, frame) => `frame${frame}`);
  const labels = [{ name: 'run', frame: 1, end: frames }];
  return [
    Object.fromEntries(names.map((name, frame) => [name, paint(frame / frames)])),
    { action: { frameRate, labels, frames: names.map((picture) => ({ picture, x, y })) } },
  ];
}

/** The keys of a pendulum that swings back and forth `times` times within `frames`. */
export const swing = (frames: number, degrees: number, times = 1): Key[] =>
  Array.from({ length: times * 2 + 1 }, (_, turn) => [
    (turn * frames) / (times * 2),
    turn % 2 ? degrees : -degrees,
    'inOut',
  ]);
