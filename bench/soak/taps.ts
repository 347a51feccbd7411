import { none, type Run } from './run';
import { withVeteran } from './veteran';

const STRETCHES = 200;
const ACTIONS = 50;

/** The game time between the messages of one answer, in ms. */
const apartMs = Number(process.env.APART) || 0;

/** Taps and drags at random on a bad network, in stretches that begin in all parts of the game. */
export const taps: Run = (seed) =>
  withVeteran('taps', seed, async (page) => {
    await page.spreadAnswers(apartMs);
    for (let stretch = 0; stretch < STRETCHES; stretch++) {
      await page.setScene(stretch);
      await page.play(ACTIONS, true);
      // After each stretch the run returns to the city and compares the client's data with the save.
      await page.goHome();
      await page.checkFights();
      await page.compareMirrors();
      if ((stretch + 1) % (STRETCHES / 4) === 0) console.log(`taps ${seed}: ${stretch + 1} of ${STRETCHES} stretches`);
    }
    const found = await page.findings();
    const { actions, aimed, drops, failedDownloads, opened, registered, problems, deadEnds, differences } = found;
    return {
      done: [
        `${actions} taps and drags (${aimed} aimed), ${drops} dropped sockets, ${failedDownloads} failed downloads`,
        `${found.commands} kinds of request, ${opened.length} of ${registered.length} views; fingerprint ${found.fingerprint}`,
        `${found.doubleTaps} double taps, ${found.comparedViews} views compared after a reconnect`,
      ],
      views: { opened, registered },
      figures: [
        none('exceptions and other problems', problems),
        none('screens without a way out', deadEnds),
        none('differences from the server', differences),
        none('double taps that spent twice', found.doubleSpends),
        none('views left stale by a reconnect', found.staleViews),
      ],
    };
  });
