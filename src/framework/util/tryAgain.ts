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
 * Tries a download up to four times, and returns whether it has succeeded. Use this for files that the player is
 * waiting for: most failures are brief, so there is often no need to ask the player.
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
