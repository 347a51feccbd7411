/** The page's half of `pageTimes`. A page has no fine clock of its own, so it leaves stamps in the browser's trace. */
import { clock, stage } from '#engine';
import { inFlight } from '#engine/inFlight';

/** Takes one sample; "resume" adds to the last one of that label. */
export function timed(label: string, work: () => unknown, kind: 'start' | 'resume' = 'start'): void {
  console.timeStamp('warm');
  console.timeStamp('ready');
  console.timeStamp(`${kind}:${label}`);
  work();
  console.timeStamp('stop');
}

/** Each timed frame gets one of the browser's, as in play: nothing has just warmed the processor's caches for it. */
export async function nextFrame(): Promise<void> {
  do await new Promise(requestAnimationFrame);
  while (inFlight() > 0);
}

/** All that the game does in a frame. */
export function playFrame(elapsed?: number): void {
  clock.step(elapsed);
  stage.draw();
}

/** Without a graphics card the processor would fill the pixels, and a run would take an hour. Every call is still made. */
export function fillNoPixels(canvas = document.querySelector('canvas')): void {
  const context = canvas?.getContext('webgl2');
  context?.enable(context.RASTERIZER_DISCARD);
  canvas?.style.setProperty('opacity', '0');
}
