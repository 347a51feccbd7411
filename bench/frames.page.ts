import { SeededRandom } from '#framework/util/SeededRandom';
import { playFrame } from './frame';

/**
 * Seeds all random numbers, so that each run shows the same scene. Also stops the filling of pixels: without a graphics
 * card, the processor would have to do it.
 */
export function prepare(): void {
  const chance = new SeededRandom(1);
  Math.random = () => chance.next();
  const canvas = document.querySelector('canvas');
  const context = canvas?.getContext('webgl2');
  context?.enable(context.RASTERIZER_DISCARD);
  canvas?.style.setProperty('opacity', '0');
}

export async function play(frames: number): Promise<void> {
  for (let played = 0; played < frames; played++) await playFrame();
}
