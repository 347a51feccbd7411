import { selectTab } from '#test/support/routes';
import type { Bench } from './measure';
import { withPlayer } from './withPlayer';

const [FEW, MANY] = [100, 1000];

/** Five-star heroes who all lack the same material, so that the red-dot pass cannot stop at the first. */
const recruit = (count: number) => [`激活武将 105010 ${count / 2}`, `激活武将 305010 ${count / 2}`];

const bench: Bench = () =>
  withPlayer(async (player) => {
    await player.enter({ commands: recruit(FEW) });
    const page = player.script<typeof import('../test/journeys/heroes.page')>('heroes');
    const few = (await page.redPassTime()) / FEW;
    await player.command(...recruit(MANY - FEW));
    const many = (await page.redPassTime()) / MANY;
    await selectTab(player, 'hero');
    await player.sees('heroSystemUi', `${MANY + 1}/`);
    return [
      {
        name: 'Roster: a scrolling frame with 1,000 heroes over one with 50',
        value: await page.scrollTimeRatio(50),
        atMost: 1.3,
        unit: 'x',
      },
      {
        name: 'Hero red dots: time for each of 1,000 heroes over each of 100',
        value: many / few,
        // A pass that compared every hero with every other would give 10.
        atMost: 1.3,
        unit: 'x',
      },
    ];
  });

export default bench;
