import { type Bench, costOf, pageCosts, stepsFigure } from './measure';
import { enterForMeasuring, framesOf } from './scenes';

/** After this many frames, the renderer forgets texts that are no longer shown. They then have to be drawn again. */
const FORGETTING_FRAMES = 80;

const bench: Bench = async () => {
  const costs = await pageCosts(async (player, lap) => {
    await enterForMeasuring(player, { account: 'veteran' });
    const views = player.script<typeof import('./views.page')>('views');
    // The first visit also loads the views' pictures, so it is not measured.
    await views.visitHeaviest();
    await framesOf(player).play(FORGETTING_FRAMES);
    await lap();
    await views.visitHeaviest();
    await lap('heaviest');
  });
  const name = 'Views: opening the five heaviest';
  const cost = costOf(costs, 'heaviest');
  return [
    stepsFigure(name, cost, 5_900_000),
    { name, value: cost.textsDrawn, atMost: 137, unit: 'texts drawn' },
    { name, value: cost.texturesFilled, atMost: 90, unit: 'textures filled' },
  ];
};

export default bench;
