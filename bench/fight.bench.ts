/*
 * Starts a fight by command, waits until its second round shows, and then measures it within the
 * page. Both figures come from that one run: the frame time relative to a bare renderer, and the
 * draw calls.
 */
import { selectTab } from '#test/support/routes';
import type { Bench } from './measure';
import { withPlayer } from './withPlayer';

const bench: Bench = () =>
  withPlayer(async (player) => {
    await player.enter();
    await selectTab(player, 'fight');
    await player.command('关战 1 2');
    await player.shows('stage', { text: '第 2/15 回合' }, 60_000);
    const { ratio, drawCalls } = await player.script<typeof import('./fightFrames.page')>('fightFrames').measureFight();
    return [
      { name: 'frame of a six-against-six fight', value: ratio, atMost: 3, unit: 'x bare renderer' },
      { name: 'median frame of that fight', value: drawCalls, atMost: 40, unit: 'draw calls' },
    ];
  });

export default bench;
