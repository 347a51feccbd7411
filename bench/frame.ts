/** Runs in the page: plays the frames of a measured scene. */
import { clock, stage } from '#engine';
import { inFlight } from '#engine/inFlight';

/** Waits until nothing is loading, then plays one frame in the browser's own rhythm. */
export async function playFrame(elapsed?: number): Promise<void> {
  do await new Promise(requestAnimationFrame);
  while (inFlight() > 0);
  clock.step(elapsed);
  stage.draw();
}
