import { host, report } from '#engine';
import { track } from '#engine/inFlight';
import { LoadFailure } from '#framework/state/LoadFailure';

let loading: Promise<void> | undefined;

/** Fetches and installs the features, once. It never resolves if they cannot be had. */
export function loadFeatures(): Promise<void> {
  loading ??= new Promise((resolve) => {
    track(import('./installFeatures'))
      .then(({ installFeatures }) => resolve(installFeatures()))
      .catch((error) => {
        report('Could not load the features', error);
        // A browser remembers a failed import, so only a fresh page can try again.
        LoadFailure.show('游戏资源加载失败', () => host.reload());
      });
  });
  return loading;
}
