import { clock } from '#engine';

/** Before each further try, in ms. Of a hundred files on a poor line a few fail twice, and a dead spot takes a moment. */
const PAUSES = [300, 1000, 2000];
/** Whose files have stalled for so long is better asked at once. */
const PATIENCE_MS = 60_000;

export const pause = (ms: number) => new Promise<void>((resolve) => clock.after(ms, resolve));

/** For downloads that the player waits for: most failures pass, and further tries spare the question. */
export async function tryAgain(load: () => Promise<boolean>): Promise<boolean> {
  const end = clock.now() + PATIENCE_MS;
  for (const ms of PAUSES) {
    if (await load()) return true;
    if (clock.now() > end) return false;
    await pause(ms);
  }
  return load();
}
