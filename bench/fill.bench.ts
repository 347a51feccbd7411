/*
 * Shows several scenes in one page and reports, for a second without input, how many pictures are
 * drawn and how many windows their quads would fill. The first seconds of each scene are played
 * but not reported.
 */
import type { Player } from '#test/support/Player';
import { openBuilding, selectTab } from '#test/support/routes';
import type { Bench, Figure } from './measure';
import { enterForMeasuring, goToCity } from './scenes';
import { withPlayer } from './withPlayer';

/** In the first seconds of a scene, its views are still opening. */
const WARM_UP = 3;
const SECONDS = 4;

interface Scene {
  name: string;
  show(player: Player): Promise<void>;
  /** Absent where something always moves. */
  mostPictures?: number;
  /**
   * At 60 frames a second, 150 allows 2.5 windows for each frame.
   */
  mostFill: number;
}

/**
 * The order matters, since each scene starts from what the one before it left open. The wide
 * window is not set back, so a scene after it would be measured at that size.
 */
const SCENES: Scene[] = [
  { name: 'City', show: goToCity, mostFill: 150 },
  { name: 'Shop over the city', show: (player) => openBuilding(player, 'shop'), mostPictures: 12, mostFill: 45 },
  { name: 'Idle map', show: (player) => selectTab(player, 'fight'), mostFill: 150 },
  {
    name: 'City in a wide window',
    async show(player) {
      await player.resize(1920, 940);
      await goToCity(player);
    },
    mostFill: 42,
  },
];

const bench: Bench = () =>
  withPlayer(async (player) => {
    const figures: Figure[] = [];
    await enterForMeasuring(player, { account: 'veteran' });
    const page = player.script<typeof import('./fill.page')>('fill');
    for (const { name, show, mostPictures, mostFill } of SCENES) {
      await show(player);
      await page.rest(WARM_UP);
      const { pictures, fill } = await page.rest(SECONDS);
      const figure = { name: `${name}: a second at rest` };
      figures.push({ ...figure, value: pictures, atMost: mostPictures, unit: 'pictures' });
      figures.push({ ...figure, value: fill, atMost: mostFill, unit: 'windows filled' });
    }
    return figures;
  });

export default bench;
