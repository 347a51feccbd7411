/*
 * Computes the number tables for raising artifacts from a few base values and step lists. Levels,
 * stars and assists depend on an artifact's colour alone, so their rows are built per colour under
 * a combined key, while each kind of artifact gets its own base row and its looks. Rows that point
 * to items, effects, other rows or model files also declare these through `needs`. The texts of
 * the artifact screens are filled in at the end.
 */
import { GAConst, GAText, TRANSFORM_STARS } from '#artifacts/GAConst';
import * as tables from '#artifacts/tables';
import { saved } from '#content/build/savedNumbers';
import { byId, fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { gain, loss, needsItems } from '#content/items/rewards';
import { numbers } from '#framework/util/numbers';
import { effects } from '#skills/tables';
import { colorOf, formsOf, fragmentOf, GRADES, gradeOf, kinds, MAX_STAR } from './kinds.data';
import { STAND_EFFECTS } from './skills.data';

/**
 * Object keys are strings, and the arithmetic on colours below needs numbers.
 */
const COLORS = Object.keys(GRADES).map(Number);
const MAX_LEVEL = 200;
/**
 * Colour 4 gets rows up to level 300, since its cap can rise that far. The other colours stop at
 * 200.
 */
const changedMaxLevel = (color: number) => (color === 4 ? 300 : MAX_LEVEL);
const sum = (values: number[]) => values.reduce((a, b) => a + b, 0);

/** Life, attack and the two defences, all derived from `attack`. */
const attrs = (attack: number) => ({ 11: (attack * 20) / 3, 13: attack, 29: attack / 3, 30: attack / 3 });

type Steps = [from: number, value: number][];
/**
 * Takes the last step that begins at or below the level, so the lists must be in ascending order.
 * Level 55 costs 200 per level and level 56 costs 260. A level before the first step gives 0.
 */
const stepAt = (steps: Steps, lev: number) => steps.findLast(([from]) => from <= lev)?.[1] ?? 0;

/**
 * The price of a level in forge stones. For a blue artifact, it is the level times the rate in this table. Each higher
 * colour adds half of the blue price.
 */
// biome-ignore format: a table
const STONE_RATES: Steps = [[1, 200], [56, 260], [93, 360], [100, 400]];
/** How much each new level adds to the attributes, in fiftieths of their values at level 1. */
// biome-ignore format: a table
const GAINS: Steps = [[2, 1], [51, 2], [71, 3], [101, 4], [181, 5]];

function levelsOf(color: number): tables.LevelRow[] {
  // This is the price of leaving level `lev`. Dividing by 2 makes colour 2 the base: level 10
  // costs 2000 stones for colour 2, 3000 for colour 3 and 4000 for colour 4.
  const costOf = (lev: number) => (lev * stepAt(STONE_RATES, lev) * color) / 2;
  // The refund adds up the prices of all levels already left, so a blue artifact at level 3
  // returns 200 + 400 = 600. The attributes are totals gained since level 1, which is empty here
  // because the kind's `base_attr` holds it. At level 51 the gains add up to 49 + 2 = 51
  // fiftieths.
  return numbers(1, changedMaxLevel(color)).map((lev) => ({
    color,
    lev,
    item_cost: [loss(Item.forgeStone, costOf(lev))],
    return: lev > 1 ? [gain(Item.forgeStone, sum(numbers(1, lev - 1).map(costOf)))] : [],
    attr: lev > 1 ? attrs((gradeOf(color).attack / 50) * sum(numbers(2, lev).map((each) => stepAt(GAINS, each)))) : {},
  }));
}

/** How many copies of the artifact each star costs. */
const COPIES = [1, 1, 1, 2, 2, 2, 3];

/**
 * A row holds the price of the next star and what the stars so far have cost. For colour 4, star 0
 * costs 15 souls and one copy, and star 7 returns 420 souls and counts 13 copies, the first
 * included. `COPIES` needs one entry for each star below `MAX_STAR`.
 */
function starOf(color: number, star: number): tables.StarRow {
  const souls = (step: number) => 5 * (color - 1) * (step + 1);
  const isLast = star === MAX_STAR;
  return {
    attr_per: 1500 * star,
    loss: isLast ? '' : `{self,${COPIES[star]}}`,
    item_loss: isLast ? [] : [loss(Item.artifactSoul, souls(star))],
    num: 1 + sum(COPIES.slice(0, star)),
    return: star > 0 ? [gain(Item.artifactSoul, sum(numbers(0, star - 1).map(souls)))] : [],
  };
}

const assistOf = (color: number, star: number): tables.AssistRow => ({
  attr_per: (color - 1) * (300 + 100 * star),
  // Raises the damage of all heroes. They get a thirtieth of this value, so each star adds half a percent.
  attr: color === 4 ? { 22: 1500 * (star + 1) } : {},
  attr_name: color === 4 ? '全体武将增伤：' : '',
});

/**
 * The key is the colour followed by two digits for the star, so colour 4 with 3 stars is row 403.
 */
const byStar = <Row>(rowOf: (color: number, star: number) => Row) =>
  Object.fromEntries(
    COLORS.flatMap((color) => numbers(0, MAX_STAR).map((star) => [color * 100 + star, rowOf(color, star)])),
  );

/**
 * Multipliers for the pair bonuses, on a scale of their own: blue is 1 here but 2 as an artifact
 * colour.
 */
const BLUE = 1;
const PURPLE = 2;
const MIXED = 3;
const ORANGE = 4;

// biome-ignore format: a table
const PAIRS: [id: number, first: number, second: number, title: string, grade: number, rate?: number][] = [
  [1, Item.bambooStaff, Item.trickParasol, '青竹碧伞', BLUE],
  [2, Item.firePearl, Item.palmFan, '唤火御风', PURPLE, 87],
  [3, Item.firePearl, Item.nuwaStone, '明石近火', MIXED, 86],
  [4, Item.palmFan, Item.fuxiZither, '舞扇歌琴', MIXED, 86],
  [7, Item.firePearl, Item.kunlunMirror, '炙火弥天', MIXED, 87],
  [8, Item.palmFan, Item.heavenPagoda, '蚍蜉撼树', MIXED, 87],
  [9, Item.nuwaStone, Item.fuxiZither, '幻惑苍生', ORANGE, 86],
  [10, Item.nuwaStone, Item.kunlunMirror, '洞悉尘世', ORANGE, 86],
  [11, Item.fuxiZither, Item.heavenPagoda, '悬塔素琴', ORANGE, 87],
  [12, Item.kunlunMirror, Item.heavenPagoda, '明镜鉴心', ORANGE, 87],
  [13, Item.xuanyuanSword, Item.kunlunMirror, '剑镜同调', ORANGE, 22],
  [14, Item.xuanyuanSword, Item.heavenPagoda, '斩剑浮屠', ORANGE, 23],
  [15, Item.demonGourd, Item.nuwaStone, '炼石补天', ORANGE, 22],
  [16, Item.demonGourd, Item.xuanyuanSword, '壶中日月', ORANGE, 23],
  [17, Item.panguAxe, Item.demonGourd, '一画开天', ORANGE, 22],
  [18, Item.panguAxe, Item.fuxiZither, '幽琴玄斧', ORANGE, 23],
];

const pairs = PAIRS.map(([id, god_animal_id1, god_animal_id2, title, grade, rate]): tables.HandbookRow => {
  const attr: tables.HandbookRow['attr'] = { 11: 2000 * grade, 13: 200 * grade };
  // Pairs without a rate get just the two flat attributes. Pair 2, of grade 2 with rate 87, gives
  // 4000 of attribute 11, 400 of 13 and 600 of 87.
  if (rate) attr[rate] = 200 * (grade + 1);
  return { id, god_animal_id1, god_animal_id2, title, attr };
});

/**
 * Leaves two digits for the form: 01 is the plain look, and the transformed look is the next
 * number.
 */
const modelIdOf = (id: number) => id * 100 + 1;

export default [
  ...kinds.flatMap((kind) => {
    const { id, name, position, canChange } = kind;
    const { attack, iron, fragments } = gradeOf(colorOf(id));
    const row: tables.KindRow = {
      name,
      position,
      modelId: modelIdOf(id),
      can_change: Number(canChange),
      base_attr: attrs(attack),
      max_lev: MAX_LEVEL,
      change_max_lev: changedMaxLevel(colorOf(id)),
      soul_score: [gain(Item.ancientIron, iron)],
      return: [gain(fragmentOf(id), fragments)],
    };
    const looks = formsOf(kind).map(({ isHx, lookId }) => [
      modelIdOf(id) + Number(isHx),
      { filePath: `artifact/${lookId}`, stand_eff: String(STAND_EFFECTS[isHx ? 1 : 0]) },
    ]);
    return [
      fill(tables.artifactKinds, { [id]: row }, (_row, needs) => needsItems(needs, row.return)),
      fill(tables.artifactLooks, Object.fromEntries(looks), ({ filePath, stand_eff }, needs) => {
        // The path has to match the one under which the model's skeleton is written in
        // models.assets.ts.
        needs.file(`assets/model/${filePath}_ske.json`);
        needs.row(effects, stand_eff);
      }),
    ];
  }),
  saved(
    'artifactPairs',
    tables.handbookPairs,
    ({ god_animal_id1, god_animal_id2 }) => `${god_animal_id1},${god_animal_id2}`,
  ),
  fill(tables.handbookPairs, byId(pairs), (row, needs) => {
    for (const id of [row.god_animal_id1, row.god_animal_id2]) needs.row(tables.artifactKinds, id);
  }),
  fill(
    tables.artifactLevels,
    keyedBy(COLORS.flatMap(levelsOf), ({ color, lev }) => color * 1000 + lev),
  ),
  fill(tables.artifactStars, byStar(starOf)),
  fill(tables.assists, byStar(assistOf)),
  fill(
    tables.artifactPositions,
    Object.fromEntries([80, 85, 90, 95, 100, 110].map((role_lv, index) => [index + 1, { role_lv }])),
  ),
  fill(
    tables.transforms,
    { 1: { attr_per: 3000, item_loss: [loss(Item.artifactSoul, 200)] } },
    ({ item_loss }, needs) => needsItems(needs, item_loss),
  ),
  texts({
    [GAText.deployed]: '上阵神器',
    [GAText.assisting]: '协阵神器',
    [GAText.assistBonus]: '上阵神器属性提升：',
    [GAText.noAssist]: '放入一件协阵神器，可提升上阵神器的全部属性',
    [GAText.nextAssistBonus]: '协阵神器下一星：',
    [GAText.transformCost]: '幻形消耗',
    [GAText.bonus]: '属性加成：',
    [GAText.needsSixDeployed]: `上阵${GAConst.MPOS_SGC}件神器后开启协阵`,
    [GAText.rebirth]: '重生后神器化为碎片，并<font color=#448822>100%返还</font>培养所消耗的材料：',
    [GAText.needsThreeStars]: `神器达到${TRANSFORM_STARS}星后开启幻形`,
    [GAText.levelCap]: '等级上限：',
    [GAText.quickLevel]: '是否将<font color=#[0]>[1]</font>升至<font color=#448822>[2]</font>级？',
  }),
];
