/**
 * A line on which files of effects, models and pictures fail now and then, the same ones each time, and on which the
 * script of the modes comes when the city has long been shown. `PATCHY=1` has every journey play on it.
 */
import { loadModes } from '#app/loadFeatures';
import { clock } from '#engine';
import { featuresPort, fillPort } from '#framework/ports';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';

declare global {
  /** Provided by the driver. */
  var isLinePatchy: boolean | undefined;
}

const FRAGILE = /\/assets\/(effect|model|icon|map|unpack)\/.*\.(json|png|webp|jpg)$/;
/** The greeter of the red packet and the summons' burst: without them nobody has to wait, and journeys look at the wait. */
const SPARED = /\/(900020_|100003402\.)/;
/** Of so many requests for a file one fails; which one depends on its name. */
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

/** Once the player has been in the city for a while. */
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
