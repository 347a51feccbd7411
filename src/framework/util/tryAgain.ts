import { clock } from '#engine';

/**
 * How long to pause before each further try, in ms. On a poor line, a few files in a hundred fail twice, and the
 * connection can be gone for a moment.
 */
const PAUSES = [300, 1000, 2000];
/**
 * If a try fails more than this long after the first one began, there is no further try: the player is asked at once.
 */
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
