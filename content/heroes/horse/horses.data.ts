/*
 * Holds the horses as compact lines and turns them into the records from which their items,
 * animations and tables are made. `stable` groups the lines by colour; `horses` flattens the
 * groups and works out each id from the colour and the place in the group. The ids and the pairs
 * of `bookEntries` both follow from the order of the lines, so moving or inserting a line changes
 * them for the lines after it. A skill stays a function here and gets its rank only when the
 * tables are made.
 */
import type { Coat } from '#content/art/puppet/horse';
import { curse, drain, finish, keen, sap, shield } from '#content/skills/kit';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { Passive } from '#server/fight/tables';

/** A horse's skill. The `rank` of the skill is the horse's star plus one. */
type Skill = (rank: number) => { passive?: Passive; attr: AttrMap };

/**
 * The riders are hero ids; a horse without them gets an empty list. The skill is called with ranks
 * 1 to 4, for stars 0 to 3, so 黄骠 goes from 50 to 200 in attribute 53.
 */
type HorseLine = [name: string, type: string, story: string, skill: Skill, coat: Coat, riders?: number[]];

/**
 * `more` is spread last: it adds marks such as `dapples`, and would also replace one of the five
 * fixed parts if it named it.
 */
const coat = (
  ...[hide, mane, cloth, harness, pattern, more]: [
    Coat['hide'],
    Coat['mane'],
    Coat['cloth'],
    Coat['harness'],
    Coat['pattern'],
    Partial<Coat>?,
  ]
): Coat => ({ hide, mane, cloth, harness, pattern, ...more });

/**
 * The types are labels that are copied to the horse's row. No attribute is worked out from them:
 * the main ones depend on the colour, and each skill is written out in its line.
 */
const ATTACK = '攻击型';
const GUARD = '防御型';
const CONTROL = '控制型';

/** The horses by colour. The first two make an entry of the handbook, so do the next two, and so on. */
// biome-ignore format: one horse to a line
const stable: Record<number, HorseLine[]> = {
  2: [
    ['黄骠', ATTACK, '黄毛白点，任劳任怨的军中常马。', (rank) => ({ attr: { 53: 50 * rank } }), coat('hide', 'brown', 'green', 'red', 'waves', { dapples: true })],
    ['青骢', GUARD, '青白相间，步履稳健。', (rank) => ({ attr: { 51: 50 * rank } }), coat('silver', 'navy', 'blue', 'brown', 'waves', { dapples: true })],
  ],
  3: [
    ['乌孙', GUARD, '西极乌孙所献，耐得苦寒。', (rank) => ({ attr: { 27: 200 * rank, 28: 200 * rank } }), coat('brown', 'black', 'teal', 'gold', 'coins', { socks: 'black' })],
    ['大宛', ATTACK, '汗出如血，一日千里。', (rank) => ({ attr: { 77: 150 * rank } }), coat('orange', 'crimson', 'purple', 'teal', 'snow', { blaze: true })],
    ['白鹄', GUARD, '曹洪的坐骑，奔行时足不践地。', (rank) => ({ attr: { 79: 100 * rank } }), coat('white', 'grey', 'teal', 'red', 'clouds')],
    ['紫骍', CONTROL, '曹植所献的紫色良驹，能应鼓节而舞。', (rank) => ({ attr: { 82: 150 * rank } }), coat('lilac', 'purple', 'navy', 'gold', 'blossoms')],
  ],
  4: [
    ['惊帆', ATTACK, '曹真的坐骑，驰骋如烈风举帆。', (rank) => ({ passive: { normal: [keen(10 * rank)] }, attr: { 18: 250 * rank } }), coat('sky', 'white', 'navy', 'red', 'waves', { socks: 'white' })],
    ['快航', GUARD, '孙权的坐骑，曾在逍遥津飞跃断桥。', (rank) => ({ passive: { normal: [shield(10 * rank)] }, attr: { 51: 150 * rank } }), coat('teal', 'gold', 'red', 'gold', 'waves', { blaze: true })],
    ['燎原火', ATTACK, '通体火红，过处如野火燎原。', (rank) => ({ passive: { normal: [curse('burn', 10 * rank)] }, attr: { 53: 150 * rank } }), coat('orange', 'yellow', 'crimson', 'black', 'clouds', { socks: 'red' })],
    ['里飞沙', CONTROL, '西凉名驹，蹄起处飞沙蔽日。', (rank) => ({ passive: { normal: [sap(1, 8 * rank)] }, attr: { 82: 200 * rank } }), coat('hide', 'white', 'teal', 'crimson', 'snow', { socks: 'white', blaze: true })],
    ['乌云踏雪', GUARD, '周身乌黑，唯四蹄如雪。', (rank) => ({ passive: { normal: [drain(8 * rank)] }, attr: { 23: 100 * rank } }), coat('black', 'grey', 'red', 'gold', 'clouds', { socks: 'white' })],
    ['灰影', CONTROL, '来去无声，只见一道灰影。', (rank) => ({ passive: { normal: [curse('weak', 10 * rank)] }, attr: { 79: 100 * rank } }), coat('grey', 'black', 'purple', 'jade', 'mail', { dapples: true })],
  ],
  5: [
    ['赤兔', ATTACK, '人中吕布，马中赤兔。', (rank) => ({ passive: { rage: [finish(10 * rank)] }, attr: { 22: 250 * rank } }), coat('red', 'black', 'green', 'gold', 'clouds', { armoured: true }), [405020, 205010, 105070, 305010]],
    ['的卢', GUARD, '马跃檀溪，一纵三丈。', (rank) => ({ passive: { rage: [shield(10 * rank, 'neediest')] }, attr: { 79: 200 * rank } }), coat('silver', 'black', 'gold', 'green', 'waves', { armoured: true, blaze: true }), [205030, 205020, 305040, 405030, 105050]],
    ['绝影', CONTROL, '快得连影子也追不上。', (rank) => ({ passive: { anger: 1, normal: [sap(1, 10 * rank)] }, attr: { 82: 250 * rank } }), coat('navy', 'black', 'crimson', 'silver', 'mail', { armoured: true })],
    ['爪黄飞电', ATTACK, '通体雪白，四蹄金黄，气度非凡。', (rank) => ({ passive: { normal: [curse('palsy', 8 * rank)] }, attr: { 125: 400 * rank } }), coat('white', 'gold', 'crimson', 'navy', 'coins', { armoured: true, socks: 'yellow' })],
    ['照夜玉狮子', ATTACK, '浑身无一根杂毛，夜行如披月光。', (rank) => ({ passive: { rage: [keen(8 * rank)] }, attr: { 18: 500 * rank } }), coat('white', 'sky', 'blue', 'red', 'snow', { armoured: true }), [205050, 205070, 305020, 305060]],
    ['乌骓', GUARD, '霸王旧骑之后，性烈如火。', (rank) => ({ passive: { normal: [shield(20 * rank)] }, attr: { 23: 250 * rank } }), coat('black', 'crimson', 'gold', 'red', 'scales', { armoured: true, blaze: true })],
  ],
};

/**
 * Integer keys come out in ascending order, so the colours run from 2 to 5. 赤兔, the first of
 * colour 5, gets 31000501 and 的卢 gets 31000502; a colour has room for 100 horses before its ids
 * reach those of the next. A horse added at the end of its colour leaves the other ids alone, but
 * an odd number in a colour would put two colours into one entry of the handbook. Inside the
 * callback, `coat` is the finished coat and not the function above.
 */
export const horses = Object.entries(stable).flatMap(([color, lines]) =>
  lines.map(([name, type, story, skill, coat, riders = []], index) => ({
    id: 31_000_001 + 100 * Number(color) + index,
    color: Number(color),
    name,
    type,
    story,
    skill,
    coat,
    riders,
  })),
);

/** The entries of the handbook: number and title. */
export const bookEntries: [id: number, title: string][] = [
  [1, '识途老马'],
  [2, '西极天马'],
  [3, '魏宫双骏'],
  [4, '乘风破浪'],
  [5, '烈火飞沙'],
  [6, '踏雪无痕'],
  [7, '忠义相随'],
  [8, '追风逐电'],
  [9, '黑白分明'],
];

/** How many fragments make a horse of this colour. */
export const fragmentsFor = (color: number) => 10 * color;
