/*
 * Builds the tables of the maze and the eight-gate grid: events, relics, the pass, the merchants'
 * goods, and the enemies with their rewards. Rows are worked out first and handed to `fill` or
 * `fillWhole` in the exported list. Enemy groups take another path: each call of `unit` adds a
 * group to the shared `groups` and returns its id for the row that needs it. Some of these calls
 * stand in the exported list itself, so `monsterGroups(groups)` has to remain its last entry, or
 * later groups would be missing.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill, fillWhole } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import { goodsOf, heroId, numbered } from '#content/items/prizes';
import { gain, loss, needsItems } from '#content/items/rewards';
import { type MonsterGroup, monsterGroups } from '#content/units/monsters';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { REALM_NAMES } from '#heroes/roster/rosterRules';
import { EEvtTp as T } from '#modes/maze/MzConst';
import * as table from '#modes/maze/tables';
import * as rules from '#server/modes/maze/tables';
import { RELICS } from './relics.data';

/**
 * Group ids count up from here in the order in which `unit` is called. The six groups of the event
 * types get 271000 to 271005, the special boss 271006, the lairs the next four and the grid's
 * gates the last four. A call put in between moves the ids of all later groups.
 */
const FIRST_UNIT = 271_000;
const PASS_PRODUCT = 1304;
const groups: MonsterGroup[] = [];

/** Adds a group of enemies, led by the second of its heroes, and returns the group's id. */
function unit(name: string, names: string): number {
  // A dash leaves a place empty and becomes 0. The second place must hold a hero, because it leads
  // the group; '- 吕布' gives an empty first place and 吕布 alone as leader.
  const heroes = names.split(' ').map((each) => (each === '-' ? 0 : heroId(each)));
  const id = FIRST_UNIT + groups.length;
  groups.push({ id, name, heroes, leader: heroes[1], lev: 60, star: 5, strength: 130, life: 70 });
  return id;
}

/**
 * The model is the hero to show for an event, and `units` the groups that may be fought there.
 * Healer and shop pass none and get an empty list.
 */
const stands = (name: string, ...units: number[]) => ({ model: heroId(name), units });

const eventTypes = {
  [T.guard]: stands(
    '魏军盾卫',
    unit('曹军前哨', '魏军盾卫 魏军盾卫 魏军盾卫 魏军谋士 于禁 魏军谋士'),
    unit('曹军游骑', '西凉铁卫 魏军盾卫 群雄义勇 魏军谋士 夏侯渊 魏军谋士'),
  ),
  [T.senior]: stands(
    '徐晃',
    unit('徐晃部曲', '魏军盾卫 徐晃 许褚 于禁 荀彧 魏军谋士'),
    unit('虎豹骑', '夏侯惇 徐晃 魏军盾卫 夏侯渊 魏军谋士 于禁'),
  ),
  [T.leader]: stands('张郃', unit('张郃本阵', '许褚 张郃 夏侯惇 张辽 郭嘉 甄姬')),
  [T.treasure]: stands('典韦', unit('辎重亲卫', '许褚 典韦 夏侯惇 司马懿 曹操 荀彧')),
  [T.healer]: stands('华佗'),
  [T.shop]: stands('鲁肃'),
};

/**
 * How much an event of the maze gives, as a multiple of what a common guard gives. The keys are event types; 0 is the
 * chest at the end of a layer.
 */
const WORTH = { 0: 6, [T.guard]: 1, [T.senior]: 1.5, [T.leader]: 3, [T.treasure]: 3, [T.lair]: 1 };
/**
 * Extras on top of the pay that WORTH gives. They are the same in each layer and in both modes.
 */
const PRIZES: Record<number, ReturnType<typeof gain>[]> = {
  0: [gain(Item.gold, 30), gain(Item.recruitOrder, 1)],
  [T.treasure]: [gain(Item.fiveStarFragment, 3)],
};

/**
 * One row, as a key and value for Object.fromEntries. The worth grows with the layer and by half
 * in hard mode: a treasure in layer 2 of the hard maze has 3 * 3 * 1.5 = 13.5, so it shows 27,000
 * coins, 81 exploit and three five-star fragments. A type without an entry in WORTH has 0 and
 * shows no award.
 */
function eventRow(type: number, layer: number, isHard: boolean) {
  const worth = ((WORTH as Record<number, number>)[type] ?? 0) * (1 + layer) * (isHard ? 1.5 : 1);
  // Exploit has to be rounded: a senior guard in hard layer 2 has a worth of 6.75, which makes
  // 40.5 and becomes 41. Coins come out whole with the present factors.
  const pay = [gain(Item.coin, 2000 * worth), gain(Item.exploit, Math.round(6 * worth)), ...(PRIZES[type] ?? [])];
  return [table.eventId(type, layer, isHard), { type, show_award: worth ? pay : [] }] as const;
}

/**
 * `percent` is written out as it stands in the text, but stored times 100, so 5 becomes 500.
 * Without a realm the default of 0 applies, and the text leaves out the part about heroes of that
 * realm.
 */
const relicRows = RELICS.map(([name, , color, attr, percent, realm = 0], at): table.RelicRow => {
  const effect = `全军${Attr.GETATTRNAME(attr)}<font color='#7ce070'>+${percent}%</font>`;
  const isDefence = [Attr.Player_hp_max_per, Attr.Player_dmg_reduce, Attr.Player_evasion_pro_per].some(
    (id) => id === attr,
  );
  let kind = '攻伐';
  // The realm is tested first, so a relic that strengthens defence for one realm counts as a realm
  // relic and not as a defensive one.
  if (realm) kind = '阵营';
  else if (isDefence) kind = '守御';
  // The id is the position in RELICS, counted from 1, and the check in the exported list asks for
  // a picture with the same number.
  return {
    id: at + 1,
    name,
    color,
    type_realm: realm,
    attr: { [attr]: percent * 100 },
    type_icon: `sys_attr_icon_${attr}`,
    type_desc: kind,
    detail: realm ? `每上阵一名${REALM_NAMES[realm]}武将，${effect}` : effect,
  };
});

/**
 * Twelve steps go three times round the four prizes in FREE and ADVANCED. The fifth step, at 300,
 * has index 4 and starts again with the first prize. Each list must keep four entries, since the
 * remainder by 4 is fixed. The advanced side adds 200 gold at each step, 2,400 altogether.
 */
const PASS_VALUES = [20, 60, 120, 200, 300, 400, 500, 600, 700, 800, 900, 1000];
const FREE = [
  gain(Item.growthPill, 100),
  gain(Item.mazePotion, 1),
  gain(Item.recruitOrder, 2),
  gain(Item.fiveStarFragment, 5),
];
const ADVANCED = [
  gain(Item.heroOrder, 3),
  gain(Item.fiveStarFragment, 25),
  gain(Item.nightPearl, 100),
  gain(Item.swapToken, 1),
];

/**
 * The merchant's goods. `price` is the shops' price with the discount taken off. `discount` says how many tenths are
 * left to pay; 0 means no discount.
 */
const stock = [
  { id: 1, gives: gain(Item.mazePotion, 1), price: loss(Item.gold, 80), discount: 8 },
  { id: 2, gives: gain(Item.swapToken, 1), price: loss(Item.gold, 600), discount: 0 },
  { id: 3, gives: gain(Item.growthPill, 100), price: loss(Item.coin, 70_000), discount: 7 },
  { id: 4, gives: gain(Item.recruitOrder, 2), price: loss(Item.coin, 5600), discount: 7 },
  { id: 5, gives: gain(Item.fiveStarFragment, 10), price: loss(Item.gold, 280), discount: 7 },
  { id: 6, gives: gain(Item.fourStarFragment, 15), price: loss(Item.coin, 90_000), discount: 6 },
  { id: 7, gives: gain(Item.heroOrder, 1), price: loss(Item.gold, 154), discount: 7 },
];

/**
 * The goods of the shop in the eight-gate grid. `jade` is the price, and `layer` is the first layer at which the shop
 * sells an item.
 */
const gridWares = [
  { id: 1, gives: gain(Item.growthPill, 100), jade: 100, limit: 10, layer: 1 },
  { id: 2, gives: gain(Item.recruitOrder, 1), jade: 80, limit: 10, layer: 1 },
  { id: 3, gives: gain(Item.coin, 100_000), jade: 60, limit: 0, layer: 1 },
  { id: 4, gives: gain(Item.nightPearl, 50), jade: 200, limit: 5, layer: 3 },
  { id: 5, gives: gain(Item.heroOrder, 1), jade: 400, limit: 3, layer: 4 },
  { id: 6, gives: gain(Item.fiveStarFragment, 25), jade: 1000, limit: 2, layer: 6 },
  { id: 7, gives: gain(Item.swapToken, 1), jade: 1500, limit: 1, layer: 8 },
];

/**
 * The ranking bands of the grid start one rank after the previous end: 1, 2 to 3, 4 to 10, and so
 * on to 101 to 400. Their prizes fall evenly, from 600 jade and 300 gold to 100 and 50. The ten
 * grid layers raise their jade from 15 to 42.
 */
export default [
  fill(
    table.mazeEvents,
    Object.fromEntries(
      [0, ...Object.values(T)].flatMap((type) =>
        [1, 2, 3].flatMap((layer) => [false, true].map((isHard) => eventRow(type, layer, isHard))),
      ),
    ),
    ({ show_award }, needs) => needsItems(needs, show_award),
  ),
  fill(table.mazeEventTypes, eventTypes),
  fill(table.relics, byId(relicRows), ({ id }, needs) => needs.file(`assets/icon/maze/relic${id}.webp`)),
  saved('mazeRelics', table.relics, ({ name }) => `(${name})`),
  fillWhole(table.specialBoss, { model: heroId('吕布'), unit: unit('飞将军', '华雄 吕布 董卓 貂蝉 贾诩 李儒') }),
  fill(table.passTerms, { 1: { charge_id: PASS_PRODUCT, buy_preview: [] } }),
  fill(
    table.passSteps,
    numbered(
      PASS_VALUES.map((value, at) => ({
        term_id: 1,
        value,
        award: FREE.slice(at % 4, (at % 4) + 1),
        award2: [...ADVANCED.slice(at % 4, (at % 4) + 1), gain(Item.gold, 200)],
      })),
    ),
  ),
  fillWhole(rules.guests, {
    tavern: '关羽 张飞 赵云 马超 黄忠 张辽 典韦 郭嘉 甄姬 孙策 陆逊 甘宁 大乔 貂蝉 华雄'.split(' ').map(heroId),
    lairs: ['吕布', '董卓', '张角', '司马懿'].map((name) => ({
      base_id: heroId(name),
      unit: unit(name, `- ${name}`),
    })),
  }),
  fill(rules.mazeStock, byId(stock)),

  fill(
    rules.gridLayers,
    numbered(
      Array.from({ length: 10 }, (_, at) => ({
        options: [
          gain(Item.fiveStarFragment, 3 + at),
          gain(Item.nightPearl, 20 + 8 * at),
          gain(Item.growthPill, 80 + 30 * at),
        ],
        award: [gain(Item.coin, 5000 + 1000 * at), gain(Item.gridJade, 10)],
        jade: 15 + 3 * at,
      })),
    ),
  ),
  fillWhole(rules.gridUnits, [
    unit('休门守军', '周仓 魏延 蜀军枪兵 蜀军弓手 庞统 黄月英'),
    unit('伤门守军', '黄盖 太史慈 吴军水卒 吕蒙 鲁肃 小乔'),
    unit('惊门守军', '文丑 颜良 西凉铁卫 公孙瓒 袁绍 蔡文姬'),
    unit('死门守军', '张梁 程远志 黄巾力士 黄巾术士 张角 张宝'),
  ]),
  fill(rules.gridWares, byId(gridWares)),
  saved('gridWares', rules.gridWares, ({ gives }) => goodsOf(gives)),
  fillWhole(
    rules.gridBands,
    [1, 3, 10, 30, 100, 400].map((rank2, at, ends) => ({
      rank1: (ends[at - 1] ?? 0) + 1,
      rank2,
      rewards: [gain(Item.gridJade, 100 * (6 - at)), gain(Item.gold, 50 * (6 - at))],
    })),
  ),
  ...monsterGroups(groups),
];
