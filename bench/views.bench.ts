import assert from 'node:assert';
import { largeCard } from './largeCard';
import { type Bench, median, milliseconds, nodeTimes, pageTimes, ratio } from './measure';
import { enterForTiming } from './scenes';
import { withPlayer } from './withPlayer';

const FINALISTS = 4;
const MOST_PARSES = 3;

/** Opens every window of the veteran to find the heaviest, in turns with the codec bench's `JSON.parse`. */
const bench: Bench = () =>
  withPlayer(async (player) => {
    await enterForTiming(player, { account: 'veteran' });
    const views = player.script<typeof import('./views.page')>('views');
    const { json } = largeCard();

    async function rank(names: string[], rounds: number) {
      const parses: number[] = [];
      const times = await pageTimes(player.page, async () => {
        for (let round = 0; round < rounds; round++) {
          for (const name of names) await views.open(name);
          parses.push(...nodeTimes({ parse: () => JSON.parse(json) }, 9)('parse'));
        }
      });
      const ranking = names.map((name) => ({ name, time: median(times(name)) })).sort((a, b) => b.time - a.time);
      return { ranking, parse: median(parses) };
    }

    const names = await views.findWindows();
    const finalists = (await rank(names, 3)).ranking.slice(0, FINALISTS).map(({ name }) => name);
    const { ranking, parse } = await rank(finalists, 11);
    const [heaviest = assert.fail(), ...others] = ranking;
    const note = `next: ${others.map(({ name, time }) => `${name} ${milliseconds(time)}`).join(', ')}`;
    const title = `Opening the heaviest of ${names.length} views (${heaviest.name}), against JSON.parse`;
    return [ratio(title, heaviest.time, parse, MOST_PARSES, note)];
  });

export default bench;
