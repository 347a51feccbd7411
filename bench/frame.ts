/** In the page: the frames of a measured scene. */
import { clock, stage } from '#engine';
import { inFlight } from '#engine/inFlight';

/** Plays one of the browser's frames, as in play, once nothing is being loaded. */
export async function playFrame(elapsed?: number): Promise<void> {
  do await new Promise(requestAnimationFrame);
  while (inFlight() > 0);
  clock.step(elapsed);
  stage.draw();
}
