import { stage } from '#engine';
import { bareScene } from './bareScene';
import { fillNoPixels, nextFrame, playFrame, timed } from './stopwatch';

let bareFrame: (() => void) | undefined;

export const prepare = () => fillNoPixels();

/** From now on each frame of the game is followed by one of a bare renderer that moves this many sprites. */
export async function compareWith(sprites: number): Promise<void> {
  bareFrame = await bareScene(sprites);
}

/** Plays on, and gives what each frame showed. */
export async function play(frames: number): Promise<{ quads: number; drawCalls: number }[]> {
  const shown = [];
  while (stage.screen && shown.length < frames) {
    await nextFrame();
    timed('game', playFrame);
    shown.push({ ...stage.screen.stats });
    if (!bareFrame) continue;
    await nextFrame();
    timed('bare', bareFrame);
  }
  return shown;
}
