import { SeededRandom } from '#framework/util/SeededRandom';
import { playFrame } from './frame';

/** Each run is to show the same. Without a graphics card the processor would fill the pixels, so none are filled. */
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
