import { contain, host, loader, report } from '#engine';
import { track } from '#engine/inFlight';
import { LoadFailure } from '#framework/state/LoadFailure';
import { pause, tryAgain } from '#framework/util/tryAgain';

/**
 * The pauses, in ms, before each further try to load the features. `MODE_PAUSES` are longer, because nobody waits for
 * the modes.
 */
const FEATURE_PAUSES = [500, 2000, 5000];
const MODE_PAUSES = [3000, 15_000, 60_000];

/**
 * Tries `load` again after each pause. If the last try fails as well, the player is asked to reload the page, and the
 * promise never settles.
 */
async function insist<Result>(what: string, load: () => Promise<Result>, pauses: readonly number[]): Promise<Result> {
  for (const next of [...pauses, undefined]) {
    try {
      return await load();
    } catch (error) {
      report(`Could not load ${what}`, error);
    }
    if (next !== undefined) await pause(next);
  }
  // Offer to reload the page. Some browsers remember a failed import, and don't try it again before that.
  LoadFailure.show('游戏资源加载失败', () => host.reload());
  return new Promise(() => {});
}

/** Loads an installer and runs it, on the first call only. */
function once(what: string, load: () => Promise<() => void>, pauses: readonly number[]): () => Promise<void> {
  let loading: Promise<void> | undefined;
  return () => {
    loading ??= insist(what, load, pauses).then((install) => contain(`Installing ${what}`, install));
    return loading;
  };
}

async function fetchFeatures(): Promise<() => void> {
  const { installFeatures } = await track(import('./installFeatures'));
  return installFeatures;
}

export const loadFeatures = once('the features', fetchFeatures, FEATURE_PAUSES);

async function fetchModes(): Promise<() => void> {
  const script = track(import('./installModes'));
  const [{ installModes }, hasTables] = await Promise.all([script, tryAgain(() => loader.loadGroup('modes'))]);
  if (!hasTables) throw new Error('A table is missing');
  return installModes;
}

const loadModeFiles = once('the modes', fetchModes, MODE_PAUSES);

export const loadModes = () => loadFeatures().then(loadModeFiles);
