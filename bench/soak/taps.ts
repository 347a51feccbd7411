import { none, type Run } from './run';
import { withVeteran } from './veteran';

const ACTIONS = 20_000;
/** After so many, the way out is looked for and the mirrors are compared. */
const STRETCH = 125;

/** Random taps and drags on a bad network. */
export const taps: Run = (seed) =>
  withVeteran('taps', seed, async (page) => {
    for (let done = STRETCH; done <= ACTIONS; done += STRETCH) {
      await page.play(STRETCH, true);
      await page.goHome();
      await page.compareMirrors();
      if (done % (ACTIONS / 5) === 0) console.log(`taps: ${done} of ${ACTIONS}`);
    }
    const found = await page.findings();
    const { actions, aimed, drops, failedDownloads, registered, unopened, problems, deadEnds, differences } = found;
    return {
      done: [
        `${actions} taps and drags (${aimed} aimed), ${drops} dropped sockets, ${failedDownloads} failed downloads`,
        `${found.commands} kinds of request, ${registered - unopened.length} of ${registered} views; fingerprint ${found.fingerprint}`,
        `${found.doubleTaps} double taps, ${found.comparedViews} views compared after a reconnect`,
        `not opened: ${unopened.join(' ')}`,
      ],
      figures: [
        none('exceptions and other problems', problems),
        none('screens without a way out', deadEnds),
        none('differences from the server', differences),
        none('double taps that spent twice', found.doubleSpends),
        none('views left stale by a reconnect', found.staleViews),
      ],
    };
  });
