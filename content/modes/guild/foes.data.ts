/** The opponents of guilds: the dungeon's bosses, the daily boss, and the defenders of the cities in the guild war. */
import type { MonsterGroup } from '#content/units/monsters';

const FIRST_UNIT = 260_000;
export const CHAPTER_COUNT = 36;

// biome-ignore format: a table
const CHAPTERS = [
  ['广宗破贼', 405040], ['汜水关', 405100], ['火烧洛阳', 405120], ['郿坞', 405010], ['白门楼', 405020], ['宛城', 105140],
  ['博望坡', 105060], ['渭水', 205070], ['逍遥津', 105070], ['濡须口', 305070], ['街亭', 105040], ['泸水', 605010],
] as const;
const ROUNDS = ['', '·贰', '·叁'];

/** A boss, alone in the middle of the front row. It hits softly, so that weak players also last a few rounds. */
const alone = (id: number, name: string, hero: number, lev: number, strength: number): MonsterGroup => ({
  id,
  name,
  heroes: [0, hero],
  lev,
  star: 5,
  strength,
});

export const chapterBosses = Array.from({ length: CHAPTER_COUNT }, (_, index) => {
  const [name, hero] = CHAPTERS[index % CHAPTERS.length] ?? CHAPTERS[0];
  return alone(FIRST_UNIT + index + 1, name + ROUNDS[Math.floor(index / CHAPTERS.length)], hero, 25 + 5 * index, 100);
});

export const dailyBosses = (
  [
    ['董卓', 405010],
    ['吕布', 405020],
    ['华雄', 405100],
    ['张角', 405040],
  ] as const
).map(([name, hero], index) => ({ ...alone(FIRST_UNIT + 101 + index, name, hero, 40, 100), hero, life: 2_000_000 }));

// biome-ignore format: one city to a line
/** The cities, in the order of the map's places: name, kind and defenders. The second defender represents the city. */
export const CITIES: [name: string, kind: number, ...heroes: number[]][] = [
  ['洛阳', 3, 405100, 405020, 405010, 405120, 405060, 405080],
  ['长安', 2, 402010, 405010, 405100, 401010, 405120, 403020],
  ['邺城', 2, 105060, 105020, 105140, 105040, 105030, 101010],
  ['许昌', 2, 102010, 105060, 102010, 101010, 105010, 103020],
  ['汉中', 1, 201010, 205070, 203020, 202010, 204020, 202010],
  ['襄阳', 1, 201010, 205010, 204010, 202010, 205130, 203010],
  ['合肥', 1, 102010, 105070, 102010, 101010, 103010, 103020],
  ['成都', 2, 205040, 205050, 203020, 205060, 205020, 202010],
  ['长沙', 1, 301010, 205060, 301010, 302010, 303020, 302010],
  ['建业', 2, 305140, 305010, 305070, 305050, 305020, 305060],
];

export const cityGuards: MonsterGroup[] = CITIES.map(([name, , ...heroes], index) => ({
  id: FIRST_UNIT + 201 + index,
  name: `${name}守军`,
  heroes,
  leader: heroes[1],
  lev: 40,
  star: 5,
  strength: 45,
  life: 60_000,
}));
