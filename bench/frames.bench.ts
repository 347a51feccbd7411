import { activityRows } from '#calendar/tables';
import type { Player } from '#test/support/Player';
import { selectTab } from '#test/support/routes';
import { type Bench, costOf, pageCosts, stepsFigure } from './measure';
import { enterForMeasuring, framesOf, goToCity } from './scenes';

/** In the first frames of a scene, texts are still being drawn. They are not measured. */
const WARM_UP = 60;
const FRAMES = 240;

interface Scene {
  name: string;
  show(player: Player): Promise<void>;
  mostSteps: number;
  mostDrawCalls: number;
}

/** Shows the city with every button that can be there at the same time. */
async function goToFullCity(player: Player): Promise<void> {
  await player.command(...activityRows.rows().map(({ unique_id }) => `开启活动 ${unique_id}`));
  await goToCity(player);
}

async function goToMap(player: Player): Promise<void> {
  await selectTab(player, 'fight');
  await player.wait(3000, 100);
}

/** Starts a fight of six against six with artifacts on both sides, and plays until it is in full swing. */
async function startFight(player: Player): Promise<void> {
  await player.command('和自己打');
  await player.wait(17_000, 50);
}

const SCENES: Scene[] = [
  { name: 'City', show: goToFullCity, mostSteps: 10_900, mostDrawCalls: 3.75 },
  { name: 'Idle map', show: goToMap, mostSteps: 34_000, mostDrawCalls: 3.75 },
  { name: 'Fight', show: startFight, mostSteps: 48_000, mostDrawCalls: 2.6 },
];

const bench: Bench = async () => {
  const costs = await pageCosts(async (player, lap) => {
    await enterForMeasuring(player, { account: 'veteran' });
    for (const { name, show } of SCENES) {
      await show(player);
      await framesOf(player).play(WARM_UP);
      await lap();
      await framesOf(player).play(FRAMES);
      await lap(name);
    }
    await player.sees('stage', '/15 回合');
  });
  return SCENES.flatMap(({ name, mostSteps, mostDrawCalls }) => [
    stepsFigure(`${name}: a frame`, costOf(costs, name), mostSteps, FRAMES),
    {
      name: `${name}: a frame`,
      value: costOf(costs, name).drawCalls / FRAMES,
      atMost: mostDrawCalls,
      unit: 'draw calls',
    },
  ]);
};

export default bench;
