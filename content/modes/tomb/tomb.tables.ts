/*
 * Fills the tables of the tomb: kill targets, layers, guards, quizzes, encounters, finds, the
 * wheel and the stalls. The short lists at the top hold the numbers, and the default export turns
 * them into rows keyed or ordered as each table expects. Guards and leaders become one list of
 * units that is registered through `monsterGroups`, and the wardens table then refers to them by
 * id.
 */
import { fill, fillWhole, keyedBy } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { gain, loss, needsItems } from '#content/items/rewards';
import { monsterGroups } from '#content/units/monsters';
import { curve } from '#framework/util/curve';
import { CellType, LAST_LAYER } from '#modes/tomb/AdvConst';
import { killTargets } from '#modes/tomb/tables';
import * as table from '#server/modes/tomb/tables';
import { FINDS, QUESTIONS, TALKS } from './tomb.data';

/**
 * The units are numbered from here in list order: the 7 guards get 270000 to 270006 and the 6
 * leaders 270007 to 270012. Adding a guard shifts the ids of the leaders.
 */
const FIRST_UNIT = 270_000;
const GUARDS = ['黄巾力士', '西凉铁卫', '魏军盾卫', '蜀军枪兵', '吴军刀手', '群雄义勇', '黄巾术士'];
const LEADERS = ['董卓', '华雄', '颜良', '文丑', '典韦', '孙坚'];

/**
 * The last point is tied to `LAST_LAYER`, so the deepest layer keeps its power of 200,000 if the
 * number of layers changes.
 */
const powerAt = curve({ 1: 1800, 10: 4000, 30: 12_000, 60: 45_000, [LAST_LAYER]: 200_000 });

/**
 * Guards come before leaders. The name here and the two slices for `table.wardens` rely on that
 * order and split the list at `GUARDS.length`.
 */
const units = [...GUARDS, ...LEADERS].map((hero, index) => ({
  id: FIRST_UNIT + index,
  name: index < GUARDS.length ? '守陵卫' : '守陵首领',
  heroes: [0, heroId(hero)],
  lev: 60,
  star: 5,
  strength: 130,
  life: 70,
}));
const unitIds = units.map(({ id }) => id);

/**
 * Kills needed and the main prize. The export adds as much gold as there are kills, so the first
 * target gives one key and 5 gold.
 */
const TARGETS = [
  [5, gain(Item.tombKey, 1)],
  [10, gain(Item.growthPill, 100)],
  [20, gain(Item.recruitOrder, 3)],
  [30, gain(Item.fiveStarFragment, 5)],
  [40, gain(Item.heroOrder, 1)],
] as const;

// biome-ignore format: a table
const WHEEL = [
  [gain(Item.fiveStarFragment, 25), 1], [gain(Item.coin, 20_000), 16], [gain(Item.growthPill, 30), 12], [gain(Item.gold, 20), 8],
  [gain(Item.heroExp, 20_000), 16], [gain(Item.recruitOrder, 1), 8], [gain(Item.heroOrder, 1), 2], [gain(Item.coin, 80_000), 6],
  [gain(Item.nightPearl, 10), 8], [gain(Item.fourStarFragment, 10), 8], [gain(Item.heroExp, 80_000), 6], [gain(Item.tombKey, 1), 9],
] as const;

/**
 * The goods of the stalls, with their full prices, which are no higher than in the shops. Each stall takes its discount
 * off them.
 */
// biome-ignore format: a table
const STOCK = [
  [gain(Item.fiveStarFragment, 10), loss(Item.gold, 400)], [gain(Item.heroOrder, 1), loss(Item.gold, 220)],
  [gain(Item.recruitOrder, 2), loss(Item.coin, 8000)], [gain(Item.growthPill, 100), loss(Item.coin, 100_000)],
  [gain(Item.fourStarFragment, 15), loss(Item.coin, 150_000)], [gain(Item.nightPearl, 30), loss(Item.gold, 100)],
  [gain(Item.heroExp, 200_000), loss(Item.gold, 60)], [gain(Item.tombKey, 1), loss(Item.gold, 50)],
] as const;

/**
 * The awards by number of right answers, from 0 to 3. With `gold` at 2, three right answers give
 * 24,000 coins and 6 gold. Zero has its own case, a consolation of 2,000 coins, because the
 * products would come to nothing.
 */
const quiz = (gold: number) =>
  [0, 1, 2, 3].map((right) =>
    right ? [gain(Item.coin, 8000 * right), gain(Item.gold, gold * right)] : [gain(Item.coin, 2000)],
  );

/**
 * Layer keys start at 1 but the awards grow from index 0, so layer 1 gives 3,000 coins and layer
 * 10 gives 3,000 + 200 * 9 = 4,800. The questions keep the order of their names, which leaves the
 * right answer first. The weights in `WHEEL` add up to 100, so each reads as a percentage;
 * changing one shifts the odds of the others.
 */
export default [
  fill(
    killTargets,
    keyedBy(
      TARGETS.map(([num, prize]) => ({ num, desc: `击杀${num}名守卫`, award: [prize, gain(Item.gold, num)] })),
      ({ num }) => num,
    ),
    ({ award }, needs) => needsItems(needs, award),
  ),
  fill(
    table.layers,
    Object.fromEntries(
      Array.from({ length: LAST_LAYER }, (_, index) => [
        index + 1,
        {
          fc: powerAt(index + 1),
          award: [gain(Item.coin, 3000 + 200 * index), gain(Item.heroExp, 2000 + 200 * index)],
        },
      ]),
    ),
  ),
  ...monsterGroups(units),
  fillWhole(table.wardens, { guards: unitIds.slice(0, GUARDS.length), leaders: unitIds.slice(GUARDS.length) }),
  fillWhole(
    table.questions,
    QUESTIONS.map(([text, names]) => ({ text, heroes: names.split(' ').map(heroId) })),
  ),
  fill(table.quizAwards, { [CellType.quiz]: quiz(2), [CellType.richQuiz]: quiz(5) }),
  fill(table.encounters, { [CellType.talk]: TALKS, [CellType.event]: FINDS }),
  fillWhole(table.finds, [
    gain(Item.coin, 8000),
    gain(Item.heroExp, 8000),
    gain(Item.growthPill, 8),
    gain(Item.threeStarFragment, 5),
  ]),
  fillWhole(
    table.wheel,
    WHEEL.map(([prize, weight]) => ({ prize, weight })),
  ),
  fillWhole(
    table.stock,
    STOCK.map(([gives, price]) => ({ gives, price })),
  ),
];
