import { contain, host, loader, report } from '#engine';
import { track } from '#engine/inFlight';
import { LoadFailure } from '#framework/state/LoadFailure';
import { pause, tryAgain } from '#framework/util/tryAgain';

/** A failure is first mended quietly: the pauses before each further try, in ms. Nobody waits for the modes. */
const FEATURE_PAUSES = [500, 2000, 5000];
const MODE_PAUSES = [3000, 15_000, 60_000];

/** When `load` has failed after the last pause too, the player is asked, and this never answers. */
async function insist<Result>(what: string, load: () => Promise<Result>, pauses: readonly number[]): Promise<Result> {
  for (const next of [...pauses, undefined]) {
    try {
      return await load();
    } catch (error) {
      report(`Could not load ${what}`, error);
    }
    if (next !== undefined) await pause(next);
  }
  // Some browsers remember a failed import, and can try again only in a fresh page.
  LoadFailure.show('游戏资源加载失败', () => host.reload());
  return new Promise(() => {});
}

/** Loads and runs an installer on the first call. */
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
