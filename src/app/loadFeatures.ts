import { host, loader, report } from '#engine';
import { track } from '#engine/inFlight';
import { LoadFailure } from '#framework/state/LoadFailure';

/** Runs `work` on the first call. What it gives never resolves if that fails. */
function once(what: string, work: () => Promise<void>): () => Promise<void> {
  let loading: Promise<void> | undefined;
  return () => {
    loading ??= new Promise((resolve) => {
      track(work()).then(resolve, (error) => {
        report(`Could not load ${what}`, error);
        // A browser remembers a failed import, so only a fresh page can try again.
        LoadFailure.show('游戏资源加载失败', () => host.reload());
      });
    });
    return loading;
  };
}

export const loadFeatures = once('the features', async () => (await import('./installFeatures')).installFeatures());

const loadModeFiles = once('the modes', async () => {
  const [{ installModes }, hasTables] = await Promise.all([import('./installModes'), loader.loadGroup('modes')]);
  if (!hasTables) throw new Error('A table is missing');
  installModes();
});

export const loadModes = () => loadFeatures().then(loadModeFiles);
