import { none, type Run } from './run';
import { withVeteran } from './veteran';

const SCREENS = 25;
const ACTIONS_TO_A_SCREEN = 20;

/** Sends each reply handler a null record and a refusal, first in the city and then on random screens. */
export const replies: Run = (seed) =>
  withVeteran('replies', seed, async (page) => {
    let handlers = 0;
    for (let screen = 0; screen < SCREENS; screen++) {
      if (screen > 0) await page.play(ACTIONS_TO_A_SCREEN, false);
      handlers = await page.spoilReplies();
      await page.goHome();
    }
    const { problems, deadEnds } = await page.findings();
    return {
      done: [`${handlers} handlers, each given a null record and a refusal ${SCREENS} times`],
      figures: [none('exceptions and other problems', problems), none('screens without a way out', deadEnds)],
    };
  });
