/*
 * Measures drawing while the login screen is open, without entering the game. Two figures are
 * frame times relative to a bare renderer, taken in one call; the draw calls of the cells are
 * counted after that.
 */
import type { Bench } from './measure';
import { withPlayer } from './withPlayer';

const bench: Bench = () =>
  withPlayer(async (player) => {
    await player.open();
    await player.shows('loginUi');
    const page = player.script<typeof import('./drawing.page')>('drawing');
    const { moving, still } = await page.frameTimeRatios();
    return [
      { name: 'frame of 2000 moving sprites', value: moving, atMost: 3, unit: 'x bare renderer' },
      { name: 'frame of 2000 still sprites', value: still, atMost: 3, unit: 'x bare renderer' },
      { name: '300 clipped cells with texts', value: await page.drawCallsOfCells(), atMost: 40, unit: 'draw calls' },
    ];
  });

export default bench;
