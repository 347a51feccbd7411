import type { Player } from '#test/support/Player';
import { selectTab } from '#test/support/routes';
import { type Bench, type Figure, median, pageTimes, ratio } from './measure';
import { enterForTiming, secondPlayer } from './scenes';
import { withPlayer } from './withPlayer';

const FEW = 100;
const MANY = 1000;
const BAG_ENTRIES = 2000;
const SILK_BAG = 9030010;

/** Five-star heroes who all lack the same material, so that the red-dot pass cannot stop at the first. */
const recruit = (count: number) => [`激活武将 105010 ${count / 2}`, `激活武将 305010 ${count / 2}`];

const listsOf = (player: Player) => player.script<typeof import('./lists.page')>('lists');

async function redDots(many: Player, few: Player): Promise<Figure> {
  const times = await pageTimes(many.page, async () => {
    for (let round = 0; round < 41; round++) {
      await listsOf(many).changeBag('many', 10);
      await listsOf(few).changeBag('few', (10 * MANY) / FEW);
    }
  });
  const name = 'Red dots: one pass over 1,000 heroes, against ten over 100';
  // A pass that compared every hero with every other would give 10.
  return ratio(name, median(times('many')) / 10, median(times('few')) / 10, 1.3);
}

async function roster(player: Player): Promise<Figure> {
  await selectTab(player, 'hero');
  await player.sees('heroSystemUi', `${MANY + 1}/`);
  const times = await pageTimes(player.page, () => listsOf(player).scrollRoster(50));
  const name = 'Roster: 40 scrolling frames with 1,000 heroes, against 50';
  return ratio(name, median(times('all')), median(times('few')), 1.3);
}

async function bag(player: Player): Promise<Figure> {
  await player.command('清空背包', '设等级 56', `获得物品 ${SILK_BAG} ${BAG_ENTRIES}`);
  await selectTab(player, 'bag');
  await player.tap('backpackSystemUi', { text: '锦 囊' });
  const page = player.script<typeof import('../test/journeys/bag.page')>('bag');
  const cells = [];
  for (const index of [0, BAG_ENTRIES / 2, BAG_ENTRIES - 1]) cells.push(await page.cellsAliveAt(index));
  await player.shows('backpackSystemUi', `itemGroup_item${BAG_ENTRIES}`);
  return { name: 'Bag of 2,000 entries: alive at once', value: Math.max(...cells), atMost: 40, unit: 'cells' };
}

const bench: Bench = () =>
  withPlayer(async (many, server) => {
    const few = await secondPlayer(many, server);
    await enterForTiming(many, { account: 'many', commands: recruit(MANY) });
    await enterForTiming(few, { account: 'few', commands: recruit(FEW) });
    return [await redDots(many, few), await roster(many), await bag(few)];
  });

export default bench;
