import type { Player } from '#test/support/Player';
import { selectTab } from '#test/support/routes';
import { type Bench, costOf, pageCosts, stepsFigure } from './measure';
import { enterForMeasuring } from './scenes';

const FEW = 100;
const MANY = 1000;
const BAG_ENTRIES = 2000;
const SILK_BAG = 9030010;
const SCROLLED_FRAMES = 40;

/**
 * Developer commands that add `count` five-star heroes. All of them lack the same material, so the pass that sets the
 * red dots has to check every hero.
 */
const recruit = (count: number) => [`激活武将 105010 ${count / 2}`, `激活武将 305010 ${count / 2}`];

async function countCells(player: Player): Promise<number> {
  await player.command('清空背包', '设等级 56', `获得物品 ${SILK_BAG} ${BAG_ENTRIES}`);
  await selectTab(player, 'bag');
  await player.tap('backpackSystemUi', { text: '锦 囊' });
  const page = player.script<typeof import('../test/journeys/bag.page')>('bag');
  const cells = [];
  for (const index of [0, BAG_ENTRIES / 2, BAG_ENTRIES - 1]) cells.push(await page.cellsAliveAt(index));
  await player.shows('backpackSystemUi', `itemGroup_item${BAG_ENTRIES}`);
  return Math.max(...cells);
}

const bench: Bench = async () => {
  let cells = Number.NaN;
  const costs = await pageCosts(async (player, lap) => {
    const lists = player.script<typeof import('./lists.page')>('lists');
    await enterForMeasuring(player, { commands: recruit(FEW) });
    await lap();
    await lists.changeBag();
    await lap('few');
    await player.command(...recruit(MANY - FEW));
    await lap();
    await lists.changeBag();
    await lap('many');
    await selectTab(player, 'hero');
    await player.sees('heroSystemUi', `${MANY + 1}/`);
    await lap();
    await lists.scrollRoster(SCROLLED_FRAMES);
    await lap('scrolling');
    cells = await countCells(player);
  });
  const growth = costOf(costs, 'many').steps / costOf(costs, 'few').steps;
  return [
    stepsFigure('Red dots: one pass over 1,000 heroes', costOf(costs, 'many'), 84_000),
    // The steps per hero with 1,000 heroes, divided by those with 100. If each pass compared every hero with every
    // other, this would be 10.
    { name: 'Red dots: the same, against ten over 100', value: (growth * FEW) / MANY, atMost: 0.98, unit: 'x' },
    stepsFigure('Roster of 1,000: a scrolling frame', costOf(costs, 'scrolling'), 70_000, SCROLLED_FRAMES),
    { name: 'Bag of 2,000 entries: alive at once', value: cells, atMost: 31, unit: 'cells' },
  ];
};

export default bench;
