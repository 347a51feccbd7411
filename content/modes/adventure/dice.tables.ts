/*
 * Builds the config rows, the shop entry and the texts of a board game in which a die moves the
 * player along a road. The roads come from DICE_MAPS, and each of their points becomes one cell
 * row with a type and a prize, so the length of a track decides where its goal lies. SETTINGS
 * feeds the settings table, the shelf and the rules text, which keeps the numbers that players
 * read equal to those in the tables.
 */
import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { horses } from '#content/heroes/horse/horses.data';
import { horseFragmentId } from '#content/heroes/mountIds';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain, loss } from '#content/items/rewards';
import { shelf } from '#content/shop/shelf';
import { CellKind, diceCells, diceMaps, diceSettings, rollCosts } from '#modes/adventure/dice/tables';
import { DICE_MAPS } from './tracks';

const SETTINGS = { open_lev: 140, dice_id: Item.dice, dice_price: 30, free_times: 6, max_round: 3 };

const WAYSIDE = [gain(Item.grass, 60), P.coin(20_000), gain(Item.grass, 100), P.heroExp(15_000)];

/**
 * Fragments of a horse of this colour. Each map gives a different horse, until all horses of the colour have had their
 * turn.
 */
function fragments(color: number, map: number, count: number) {
  const stable = horses.filter((horse) => horse.color === color);
  // The map index wraps round the list: with three horses of a colour, maps 0, 1 and 2 give
  // different ones and map 3 starts again. An empty list makes the index NaN, so no horse is found
  // and the next line throws.
  const horse = stable[map % stable.length];
  if (!horse) throw new Error(`There is no horse of colour ${color}`);
  return gain(horseFragmentId(horse), count);
}

/** The treasures of a map, by the number of the cell. */
const treasuresOf = (map: number) =>
  new Map([
    [4, fragments(2, map, 5)],
    [9, P.shovels(1)],
    [14, gain(Item.horseSoul, 30)],
    [17, fragments(3, map, 5)],
    [22, P.gold(50)],
    [27, fragments(4, map, 3)],
    [30, gain(Item.horseBox)],
  ]);

const cells = DICE_MAPS.flatMap(({ cells: track }, map) =>
  track.map(([x, y], index) => {
    const ground = index + 1;
    const treasure = treasuresOf(map).get(index + 1);
    const kind = treasure ? CellKind.treasure : CellKind.plain;
    // The goal overrides the treasure kind. Cell 30 is both the last cell and a treasure, so its
    // type is goal, yet it still awards its horse box.
    const type = ground === track.length ? CellKind.goal : kind;
    // Adding the map shifts the cycle, so the same cell pays differently on neighbouring maps:
    // cell 2 (index 1) gives 20,000 coins on map 0 and 100 grass on map 1.
    const found = treasure ?? WAYSIDE[(index + map) % WAYSIDE.length];
    return { maze_id: map + 1, ground, x, y, type, award: found && ground > 1 ? [found] : [] };
  }),
);

/**
 * Each band starts one above the end of the band before: 1 to 5 costs one die, 6 to 15 two, and 16
 * to 9999 three.
 */
const costs = [5, 15, 9999].map((up, index, ends) => ({
  low: (ends[index - 1] ?? 0) + 1,
  up,
  loss: [loss(Item.dice, index + 1)],
}));

export default [
  fill(diceSettings, Object.fromEntries(Object.entries(SETTINGS).map(([key, val]) => [key, { val }]))),
  fill(diceMaps, P.numbered(DICE_MAPS.map(({ bg, name }) => ({ bg, name })))),
  fill(diceCells, P.numbered(cells), P.checkAward),
  fill(rollCosts, P.numbered(costs)),
  shelf('dice', [[Item.dice, 1, SETTINGS.dice_price, { lev: SETTINGS.open_lev }]]),
  texts({
    8201: '云游天下',
    8202: [
      '1.掷出几点便前进几格，沿途每一格的奖励都可获得',
      `2.每天可免费掷骰${SETTINGS.free_times}次，此后消耗骰子，掷得越多消耗越多`,
      `3.走到终点即完成一轮；当天充值过便可重置地图，每天最多${SETTINGS.max_round}轮`,
      '4.每天0点更换地图，进度与次数随之重置',
    ].join('\n'),
    8203: '云游途中可获得以下奖励',
    8204: '本轮云游完成',
    8205: '今日[0]轮云游已全部完成',
    8206: "今日<font color='#8bff70'>充值任意金额</font>，即可重置地图",
    8207: "已到终点，今日<font color='#8bff70'>充值任意金额</font>可再游一程",
    8208: '已走到终点',
    8209: '本轮所得',
  }),
];
