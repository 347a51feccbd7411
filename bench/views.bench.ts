import assert from 'node:assert';
import { type Bench, median, milliseconds, pageTimes, ratio } from './measure';
import { enterForTiming, framesOf, secondPlayer, startFight } from './scenes';
import { withPlayer } from './withPlayer';

const FINALISTS = 4;
const FIGHT_FRAMES = 30;
/** The first frames after a pause are slow, and must not be the median. */
const FRAMES_PER_ROUND = 90;

/** Opens every window of the veteran to find the heaviest, in turns with the frames of a fight on another page. */
const bench: Bench = () =>
  withPlayer(async (player, server) => {
    const watcher = await secondPlayer(player, server);
    await enterForTiming(watcher, { account: 'watcher' });
    await startFight(watcher);
    await framesOf(watcher).play(240);
    await enterForTiming(player, { account: 'veteran' });
    const views = player.script<typeof import('./views.page')>('views');

    async function rank(names: string[], rounds: number) {
      const times = await pageTimes(player.page, async () => {
        for (let round = 0; round < rounds; round++) {
          for (const name of names) await views.open(name);
          await framesOf(watcher).play(FRAMES_PER_ROUND);
        }
      });
      const ranking = names.map((name) => ({ name, time: median(times(name)) })).sort((a, b) => b.time - a.time);
      return { ranking, frame: median(times('game')) };
    }

    const names = await views.names();
    // The first opening loads the sheets.
    for (const name of names) await views.open(name);
    const finalists = (await rank(names, 3)).ranking.slice(0, FINALISTS).map(({ name }) => name);
    const { ranking, frame } = await rank(finalists, 11);
    assert(await framesOf(watcher).isFighting(), 'The fight ended before it was measured');
    const [heaviest = assert.fail(), ...others] = ranking;
    const note = `next: ${others.map(({ name, time }) => `${name} ${milliseconds(time)}`).join(', ')}`;
    const title = `Opening the heaviest of ${names.length} views (${heaviest.name}), against a fight frame`;
    return [ratio(title, heaviest.time, frame, FIGHT_FRAMES, note)];
  });

export default bench;
