/**
 * The guards of the trials. Each unit is a line-up at one of about a dozen growth grades. A stage's `fc` decides the
 * grade and the exact strength.
 */
import type { MonsterGroup } from '#content/units/monsters';

const FIRST_UNIT = 240_000;

/** The growth grades: the power from which a grade applies, then its level and stars. */
// biome-ignore format: a table
const GRADES = [
  [0, 15, 4], [12_000, 28, 5], [20_000, 42, 5], [35_000, 60, 5], [60_000, 95, 6], [100_000, 125, 7],
  [170_000, 155, 8], [280_000, 190, 9], [500_000, 250, 10], [850_000, 300, 10],
] as const;

type LineUp = readonly [name: string, leader: number, ...heroes: number[]];

// biome-ignore format: one line-up to a line
/** Four armies for each realm. The first has the realm's strongest heroes. */
export const ARMIES: readonly (readonly LineUp[])[] = [
  [
    ['魏武中军', 105020, 105060, 105140, 105070, 105010, 105020, 105030],
    ['合肥守军', 105070, 102010, 105070, 102010, 101010, 103010, 103020],
    ['虎卫军', 104010, 102010, 104010, 103010, 104030, 101010, 104020],
    ['青州兵', 105060, 105040, 105060, 102010, 103020, 104030, 101010],
  ],
  [
    ['五虎上将', 205010, 205050, 205040, 205010, 205060, 205020, 205070],
    ['白毦兵', 205050, 201010, 203020, 205050, 202010, 204030, 202010],
    ['汉中守军', 204010, 201010, 204010, 203010, 202010, 204020, 205060],
    ['燕人铁骑', 205040, 203020, 205040, 201010, 205130, 202010, 203010],
  ],
  [
    ['江东水师', 305020, 305010, 305140, 305070, 305050, 305020, 305060],
    ['锦帆军', 305070, 301010, 305070, 301010, 302010, 303020, 304020],
    ['丹阳兵', 304030, 302010, 304030, 301010, 304020, 304010, 303020],
    ['解烦卫', 305010, 301010, 305140, 305010, 302010, 305060, 302010],
  ],
  [
    ['虎牢雄兵', 405020, 405100, 405010, 405020, 405080, 405060, 405120],
    ['河北精兵', 404030, 401010, 403010, 404030, 403020, 404010, 401010],
    ['西凉铁骑', 405100, 402010, 405100, 402010, 401010, 405120, 403020],
    ['南蛮藤甲', 605010, 602030, 605010, 602010, 602040, 602020, 601020],
  ],
];

// biome-ignore format: one line-up to a line
/** The guards of the resource dungeons, one line-up for each page. */
export const RAIDERS: readonly LineUp[] = [
  ['劫饷山贼', 602030, 602040, 602030, 602040, 601020, 602030, 601020],
  ['黄巾余党', 604030, 601010, 604030, 602010, 601020, 604020, 602020],
  ['校场群英', 404030, 203020, 403010, 103010, 303020, 404030, 203010],
  ['剑冢守卫', 604010, 402010, 602010, 402010, 401010, 604010, 403020],
  ['八阵疑兵', 204020, 102010, 301010, 201010, 101010, 204020, 303020],
];

const lineUps = [...ARMIES.flat(), ...RAIDERS];
const used = new Map<number, MonsterGroup>();

/**
 * Returns the id of the unit for a line-up at a stage of this power. Its fighters hit hard and fall fast, which keeps
 * fights short.
 */
export function unitFor(lineUp: LineUp | undefined, fc: number): number {
  if (!lineUp) throw new Error('A stage has no line-up');
  const grade = GRADES.findLastIndex(([from]) => fc >= from);
  const [, lev = 1, star = 5] = GRADES[grade] ?? [];
  const [name, leader, ...heroes] = lineUp;
  const id = FIRST_UNIT + lineUps.indexOf(lineUp) * 100 + grade;
  used.set(id, { id, name, leader, heroes, lev, star, strength: 130, life: 70 });
  return id;
}

/**
 * The army that guards a stage. The realms take turns, and every tenth stage has a realm's strongest army. The realm
 * `friend` sends no armies.
 */
export function armyAt(stage: number, friend = 0): LineUp | undefined {
  const foes = ARMIES.filter((_, index) => index + 1 !== friend);
  if (stage % 10 === 0) return foes[(stage / 10) % foes.length]?.[0];
  return foes[stage % foes.length]?.[1 + (Math.floor(stage / foes.length) % 3)];
}

/** The units that `unitFor` has returned so far. */
export const usedUnits = (): MonsterGroup[] => [...used.values()];
