/*
 * Runs the codec in a page and reports the steps of decoding, how the steps of draining grow with
 * the number of frames, and how much draining copies.
 */
import { type Bench, costOf, pageCosts, stepsFigure } from './measure';

const FEW = 1000;
const MANY = 10_000;

const bench: Bench = async () => {
  let copied = Number.NaN;
  const costs = await pageCosts(async (player, lap) => {
    await player.open();
    const codec = player.script<typeof import('./codec.page')>('codec');
    await codec.decodeCard();
    // Drops the cost of opening the page and of the first decoding, so `decoding` covers only a
    // repeated run.
    await lap();
    await codec.decodeCard();
    await lap('decoding');
    await codec.drain(FEW);
    await lap('few');
    await codec.drain(MANY);
    await lap('many');
    copied = await codec.copiesOfDraining(MANY);
  });
  // If ten times the frames take ten times the steps, this is 10, and the figure below is 10 *
  // 1,000 / 10,000 = 1.
  const growth = costOf(costs, 'many').steps / costOf(costs, 'few').steps;
  return [
    stepsFigure('Codec: decoding 200 heroes', costOf(costs, 'decoding'), 1_425_000),
    {
      name: 'Codec: draining 10,000 frames, against ten times 1,000',
      value: (growth * FEW) / MANY,
      atMost: 1.2,
      unit: 'x',
    },
    { name: 'Codec: draining 10,000 frames', value: copied, atMost: 1.4, unit: 'MB copied' },
  ];
};

export default bench;
