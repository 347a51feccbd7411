/*
 * Takes new accounts through the tutorial, one after another in the same page. Each account
 * alternates stretches of random play with a return home and a check of the guide. The findings
 * are read once, after the last account, so the figures cover all of them.
 */
import { enterGame } from '#test/support/routes';
import { none, type Run } from './run';
import { atLogin } from './veteran';

const ACCOUNTS = 5;
const STRETCHES = 10;
const ACTIONS = 30;

/** New accounts play the tutorial with random taps, and often leave what they have begun. */
export const guides: Run = (seed) =>
  atLogin('guides', seed, { guide: 1 }, async (page, player) => {
    for (let account = 1; account <= ACCOUNTS; account++) {
      // Set before `enterGame`, so that each round enters under a name of its own.
      player.account = `newcomer${account}`;
      await enterGame(player);
      await player.tap('guideNameUi', 'cp4');
      for (let stretch = 0; stretch < STRETCHES; stretch++) {
        await page.play(ACTIONS, false);
        await page.goHome();
        await page.checkGuide();
      }
      // Compares while the account is still logged in.
      await page.compareMirrors();
      console.log(`guides ${seed}: ${account} of ${ACCOUNTS} accounts`);
      await page.logOut();
    }
    const { actions, aimed, opened, problems, deadEnds, differences, doubleSpends } = await page.findings();
    return {
      done: [`${actions} taps and drags (${aimed} aimed) in the tutorial, ${opened.length} views`],
      figures: [
        none('exceptions and other problems', problems),
        none('screens and guides without a way out', deadEnds),
        none('differences from the server', differences),
        none('double taps that spent twice', doubleSpends),
      ],
    };
  });
