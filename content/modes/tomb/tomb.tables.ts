import { fill, fillWhole, keyedBy } from '#content/build/tables';
import { NIGHT_PEARL } from '#content/heroes/equipment/gearIds';
import { FRAGMENTS, HERO_ORDER, RECRUIT_ORDER, STAGE_PILL } from '#content/idle/balance';
import { heroId } from '#content/items/prizes';
import { gain, loss, needsItems } from '#content/items/rewards';
import { monsterGroups } from '#content/units/monsters';
import { curve } from '#framework/util/curve';
import { CellType, KEY } from '#modes/tomb/AdvConst';
import { killTargets } from '#modes/tomb/tables';
import * as table from '#server/modes/tomb/tables';
import { FINDS, QUESTIONS, TALKS } from './tomb.data';

const LAYERS = 100;
const FIRST_UNIT = 270_000;
const GUARDS = ['黄巾力士', '西凉铁卫', '魏军盾卫', '蜀军枪兵', '吴军刀手', '群雄义勇', '黄巾术士'];
const LEADERS = ['董卓', '华雄', '颜良', '文丑', '典韦', '孙坚'];

const powerAt = curve({ 1: 1800, 10: 4000, 30: 12_000, 60: 45_000, [LAYERS]: 200_000 });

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

const TARGETS = [
  [5, gain(KEY, 1)],
  [10, gain(STAGE_PILL, 100)],
  [20, gain(RECRUIT_ORDER, 3)],
  [30, gain(FRAGMENTS[5], 5)],
  [40, gain(HERO_ORDER, 1)],
] as const;

// biome-ignore format: a table
const WHEEL = [
  [gain(FRAGMENTS[5], 25), 1], [gain('coin', 20_000), 16], [gain(STAGE_PILL, 30), 12], [gain('gold', 20), 8],
  [gain('hero_exp', 20_000), 16], [gain(RECRUIT_ORDER, 1), 8], [gain(HERO_ORDER, 1), 2], [gain('coin', 80_000), 6],
  [gain(NIGHT_PEARL, 10), 8], [gain(FRAGMENTS[4], 10), 8], [gain('hero_exp', 80_000), 6], [gain(KEY, 1), 9],
] as const;

/** At the price from which each stall takes its discounts: no more than the shops ask. */
// biome-ignore format: a table
const STOCK = [
  [gain(FRAGMENTS[5], 10), loss('gold', 400)], [gain(HERO_ORDER, 1), loss('gold', 220)],
  [gain(RECRUIT_ORDER, 2), loss('coin', 8000)], [gain(STAGE_PILL, 100), loss('coin', 100_000)],
  [gain(FRAGMENTS[4], 15), loss('coin', 150_000)], [gain(NIGHT_PEARL, 30), loss('gold', 100)],
  [gain('hero_exp', 200_000), loss('gold', 60)], [gain(KEY, 1), loss('gold', 50)],
] as const;

const quiz = (gold: number) =>
  [0, 1, 2, 3].map((right) =>
    right ? [gain('coin', 8000 * right), gain('gold', gold * right)] : [gain('coin', 2000)],
  );

export default [
  fill(
    killTargets,
    keyedBy(
      TARGETS.map(([num, prize]) => ({ num, desc: `击杀${num}名守卫`, award: [prize, gain('gold', num)] })),
      ({ num }) => num,
    ),
    ({ award }, needs) => needsItems(needs, award),
  ),
  fill(
    table.layers,
    Object.fromEntries(
      Array.from({ length: LAYERS }, (_, index) => [
        index + 1,
        { fc: powerAt(index + 1), award: [gain('coin', 3000 + 200 * index), gain('hero_exp', 2000 + 200 * index)] },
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
  fillWhole(table.finds, [gain('coin', 8000), gain('hero_exp', 8000), gain(STAGE_PILL, 8), gain(FRAGMENTS[3], 5)]),
  fillWhole(
    table.wheel,
    WHEEL.map(([prize, weight]) => ({ prize, weight })),
  ),
  fillWhole(
    table.stock,
    STOCK.map(([gives, price]) => ({ gives, price })),
  ),
];
