/**
 * A bad connection: some files of effects, models and pictures fail now and then, the same ones each time, and the
 * script of the modes arrives long after the city has been shown. `PATCHY=1` uses it for every journey.
 */
import { loadModes } from '#app/loadFeatures';
import { clock } from '#engine';
import { featuresPort, fillPort } from '#framework/ports';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';

declare global {
  /** Provided by the journey driver. */
  var isLinePatchy: boolean | undefined;
}

const FRAGILE = /\/assets\/(effect|model|icon|map|unpack)\/.*\.(json|png|webp|avif|jpg)$/;
/**
 * Files that always load: the red packet's greeter and the summon's burst. Journeys test what happens while the game
 * waits for them, and a failure would end that wait early.
 */
const SPARED = /\/(900020_|100003402\.)/;
/** One in this many requests for a file fails; the file's name decides which one. */
const ONE_IN = 4;
const MODES_DELAY_MS = 1000;

const asked = new Map<string, number>();

function fails(path: string): boolean {
  if (!FRAGILE.test(path) || SPARED.test(path)) return false;
  const count = (asked.get(path) ?? 0) + 1;
  asked.set(path, count);
  const sum = [...path].reduce((total, letter) => total + letter.charCodeAt(0), 0);
  return (sum + count) % ONE_IN === 0;
}

/** Loads the modes some time after the player has entered the city. */
function loadModesLate(): Promise<void> {
  let playedMs = 0;
  return new Promise((resolve) => {
    const wait = (elapsed: number) => {
      if (StateMgr.gInst().isCurState(EStateGroup.main)) playedMs += elapsed;
      if (playedMs < MODES_DELAY_MS) return;
      clock.removeTick(wait);
      resolve(loadModes());
    };
    clock.addTick(wait);
  });
}

export function makeLinePatchy(): void {
  if (!globalThis.isLinePatchy) return;
  const plainFetch = fetch;
  globalThis.fetch = async (address, options) =>
    fails(String(address)) ? new Response(null, { status: 503 }) : plainFetch(address, options);
  fillPort(featuresPort, { loadModes: loadModesLate });
}
