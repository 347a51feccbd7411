import type { Player } from '#test/support/Player';
import { type Bench, type Figure, mean, median, milliseconds, pageTimes, ratio } from './measure';
import { enterForTiming, framesOf, goToFullCity, goToMap, startFight } from './scenes';
import { withPlayer } from './withPlayer';

/** The browser goes on compiling what runs often for the first thousand frames of a scene. */
const WARM_UP = 960;
const FRAMES = 480;

async function measureFrames(player: Player, scene: string): Promise<Figure[]> {
  const page = framesOf(player);
  const sprites = median((await page.play(60)).map(({ quads }) => quads));
  await page.compareWith(sprites);
  await page.play(WARM_UP);
  let drawCalls = Number.NaN;
  const times = await pageTimes(player.page, async () => {
    drawCalls = median((await page.play(FRAMES)).map((frame) => frame.drawCalls));
  });
  const game = times('game');
  const bare = times('bare');
  const note = `${sprites} sprites; means ${milliseconds(mean(game))} and ${milliseconds(mean(bare))}`;
  return [
    ratio(`${scene}: the median frame, against bare pixi.js`, median(game), median(bare), 3, note),
    { name: `${scene}: the median frame`, value: drawCalls, atMost: 40, unit: 'draw calls' },
  ];
}

const bench: Bench = () =>
  withPlayer(async (player) => {
    await enterForTiming(player, { account: 'veteran' });
    const figures: Figure[] = [];
    for (const [scene, show] of Object.entries({ City: goToFullCity, 'Idle map': goToMap, Fight: startFight })) {
      await show(player);
      figures.push(...(await measureFrames(player, scene)));
    }
    await player.sees('stage', '第 2/15 回合');
    return figures;
  });

export default bench;
