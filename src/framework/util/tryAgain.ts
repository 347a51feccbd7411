import { clock } from '#engine';

/**
 * How long to pause before each further try, in ms. On a poor line, a few files in a hundred fail twice, and a dead
 * spot lasts a moment.
 */
const PAUSES = [300, 1000, 2000];
/** After this long, the player is asked at once instead of trying again. */
const PATIENCE_MS = 60_000;

export const pause = (ms: number) => new Promise<void>((resolve) => clock.after(ms, resolve));

/**
 * For downloads that the player is waiting for. Most failures are brief, so a few more tries often save asking the
 * player.
 */
export async function tryAgain(load: () => Promise<boolean>): Promise<boolean> {
  const end = clock.now() + PATIENCE_MS;
  for (const ms of PAUSES) {
    if (await load()) return true;
    if (clock.now() > end) return false;
    await pause(ms);
  }
  return load();
}
