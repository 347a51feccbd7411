import type { Tint } from '#content/art/effect/skills/clips';
import { Item } from '#content/items/items.data';
import type { Dyes, Shape } from './figures';

export interface Kind {
  id: number;
  name: string;
  /** The artifact's role in a fight. Only the great artifacts have one. */
  position: string;
  canChange: boolean;
  shape: Shape;
  dyes: Dyes;
  /** The tint of the skill's effect. */
  tint: Tint;
  story: string;
}

type Line = [id: number, name: string, position: string, shape: Shape, dyes: Dyes, tint: Tint, story: string];

// biome-ignore format: a table
const LINES: Line[] = [
  [Item.bambooStaff, '翠竹杖', '', 'staff', ['green', 'gold', 'red'], 'jade', '南华老仙的行杖，点地则枯木回春。'],
  [Item.trickParasol, '玄机伞', '', 'parasol', ['blue', 'gold', 'red'], 'frost', '黄月英巧手所制，伞骨暗藏机括，开合之间攻守兼备。'],
  [Item.firePearl, '焚海珠', '', 'pearl', ['orange', 'gold', 'blue'], 'fire', '骊龙颔下的火珠，投入海中，海水为之沸腾。'],
  [Item.palmFan, '芭蕉扇', '', 'fan', ['jade', 'gold', 'red'], 'venom', '昆仑山后的灵叶，一扇之下，三军难立。'],
  [Item.demonGourd, '炼妖壶', '指定放逐', 'gourd', ['purple', 'gold', 'jade'], 'shadow', '壶中别有天地，能将强敌收入其中。'],
  [Item.xuanyuanSword, '轩辕剑', '百分比伤害', 'sword', ['sky', 'gold', 'red'], 'thunder', '黄帝所佩的圣道之剑，剑锋所指，天雷相随。'],
  [Item.nuwaStone, '女娲石', '增伤回怒', 'stone', ['pink', 'gold', 'blue'], 'blossom', '女娲补天所余的五色石，蕴含生生不息之力。'],
  [Item.fuxiZither, '伏羲琴', '减怒', 'zither', ['brown', 'gold', 'jade'], 'jade', '伏羲削桐为琴，一曲清音，平息万军战意。'],
  [Item.kunlunMirror, '昆仑镜', '灼烧增伤', 'mirror', ['teal', 'gold', 'red'], 'fire', '西王母的宝镜，聚九日之光，照处皆成焦土。'],
  [Item.heavenPagoda, '昊天塔', '减伤回血', 'pagoda', ['red', 'gold', 'jade'], 'gold', '天界的镇世之塔，塔影之下，刀兵不侵。'],
  [Item.panguAxe, '盘古斧', '斩杀', 'axe', ['silver', 'gold', 'red'], 'blood', '开天辟地的巨斧，一斧落下，再无生机。'],
  [Item.frostBell, '丰山钟', '群体眩晕', 'bell', ['navy', 'gold', 'red'], 'gold', '丰山九钟之首，霜降则鸣，其声一起，山河俱静。'],
];

/** An artifact's colour, which is the fifth digit of its id from the right. */
export const colorOf = (id: number) => Math.floor(id / 10000) % 10;

export const kinds: Kind[] = LINES.map(([id, name, position, shape, dyes, tint, story]) => ({
  id,
  name,
  position,
  shape,
  dyes,
  tint,
  story,
  canChange: colorOf(id) === 4 && id !== Item.demonGourd,
}));

export const ofColor = (color: number) => kinds.filter(({ id }) => colorOf(id) === color);

export const fragmentOf = (id: number) => id + 1_000_000;

/**
 * By colour: how many fragments make an artifact, how much ancient iron it breaks down into, and its attack at level 1.
 */
export const GRADES: Record<number, { fragments: number; iron: number; attack: number }> = {
  2: { fragments: 20, iron: 120, attack: 2400 },
  3: { fragments: 30, iron: 720, attack: 3600 },
  4: { fragments: 80, iron: 9600, attack: 6000 },
};

export const gradeOf = (color: number) => GRADES[color] ?? { fragments: 0, iron: 0, attack: 0 };

export const MAX_STAR = 7;

/** The forms that an artifact can take, each with the id of its look. */
export const formsOf = ({ id, canChange }: Kind) =>
  (canChange ? [false, true] : [false]).map((isHx) => ({ isHx, lookId: id + Number(isHx) }));
