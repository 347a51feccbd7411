/*
 * Defines the jade mine: its veins, the shovels that work them, what each shovel can find, the
 * price of finishing early, and a pass with free and paid rewards. SHOVELS is the source for the
 * shovel table, the weighted finds and the experience figures in the rules text. Jades are picked
 * by colour from the jade data, so a new jade joins the finds by itself and thins out the weights
 * of its colour. Item ids are registered as needs of the rows that use them.
 */
import { jadeRecipes } from '#bag/compose/tables';
import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { jadeFeedId, jadeKindList, jades } from '#content/heroes/jade/jade.data';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain, needsItems } from '#content/items/rewards';
import { shelf } from '#content/shop/shelf';
import { HOUR } from '#engine/time/units';
import { chargeProducts } from '#framework/global/tables';
import { Quality } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { FIELDS, MINE_LEVEL } from '#modes/adventure/mine/mineRules';
import * as table from '#modes/adventure/mine/tables';

/**
 * Veins from this index on need the privilege, so the first four are free. The texts promise two
 * more with the privilege, which ties this number to FIELDS.
 */
const OPEN_FIELDS = 4;
/**
 * All terms of the pass are bought through this one charge product.
 */
const PASS_PRODUCT = 1303;

const jadeOf = (color: number) => jades.filter((jade) => jade.color === color).map(({ id }) => id);
/**
 * One feeding item for each kind of jade, in the order of jadeKindList. The pass levels cycle
 * through this list.
 */
const essences = jadeKindList.map(({ type }) => jadeFeedId(type));
const purple = jadeOf(Quality.purple);
const orange = jadeOf(Quality.orange);
const red = jadeOf(Quality.red);

// biome-ignore format: a table
const SHOVELS: [id: number, hours: number, raw: number, exp: number, ...finds: [share: number, ids: number[]][]][] = [
  [Item.shovel, 2, 1, 5, [60, purple], [40, essences]],
  [Item.steelShovel, 4, 1, 10, [20, orange], [80, purple]],
  [Item.silverShovel, 8, 2, 20, [10, red], [90, orange]],
  [Item.goldenShovel, 12, 3, 40, [50, red], [50, orange]],
];

/**
 * A share is a percentage split evenly among the ids of a group, in hundredths of a percent. With
 * eight purple jades, a share of 60 gives each of them 750. Rounding can move the total a little
 * away from 10,000: seven ids get 857 each, 5999 together. An empty group adds no rows.
 */
const outputs = SHOVELS.flatMap(([shovel_id, , , , ...finds]) =>
  finds.flatMap(([share, ids]) =>
    ids.map((item_id) => ({ shovel_id, item_id, weight: Math.round((100 * share) / ids.length) })),
  ),
);

/**
 * One band for each remaining hour begun: up to one hour costs 10 gold, anything above one and up
 * to two hours 20, and the twelfth hour 120. Twelve bands are enough because the slowest shovel
 * takes 12 hours; a slower one would need more.
 */
const prices = Array.from({ length: 12 }, (_, hour) => ({
  start: hour * HOUR + 1,
  end: (hour + 1) * HOUR,
  gold: 10 * (hour + 1),
}));

/**
 * Experience needed for each of the 25 pass levels: eight hand-set steps, then 200 to 1000 in
 * steps of 50.
 */
const NEEDS = [1, 10, 20, 40, 60, 90, 120, 160, ...Array.from({ length: 17 }, (_, step) => 200 + 50 * step)];
/**
 * Levels above this need have an empty free award. Those are the last four, 850 to 1000, which
 * reward pass holders alone.
 */
const LAST_FREE_NEED = 800;

function passLevel(term_id: number, num: number, step: number) {
  // Adding the term shifts the cycle, so that each term starts with a different essence. The
  // fallback of 0 applies when the list is empty.
  const essence = gain(essences[(step + term_id) % essences.length] ?? 0, 5);
  // Every fifth level is a grand one: steps 4, 9, 14, 19 and 24, which need 60, 250, 500, 750 and
  // 1000 experience.
  const isGrand = step % 5 === 4;
  // The list holds four gifts for the remainders 0 to 3. Remainder 4 is the grand level, handled
  // before the list is read.
  const free = isGrand
    ? gain(Item.silverShovel)
    : [gain(Item.shovel, 2), gain(Item.rawJade, 3), gain(Item.steelShovel), P.gold(50)][step % 5];
  const shovels = step % 2 ? gain(Item.silverShovel) : gain(Item.steelShovel, 2);
  return {
    term_id,
    num,
    award: free && num <= LAST_FREE_NEED ? [free] : [],
    award2: isGrand ? [gain(Item.goldenShovel, 2), P.gold(300)] : [shovels, essence],
  };
}

/**
 * Terms share the same needs and product, and differ in the essences they give.
 */
const TERMS = [1, 2, 3];

/**
 * The recipe turns three raw jades into the first purple jade of the jade data, so the order of
 * that data decides the result. The count of three is also written out in text 7302 and must
 * change with it.
 */
export default [
  fill(
    table.mineFields,
    P.numbered(
      Array.from({ length: FIELDS }, (_, index) => ({ id: index + 1, privilege_active: Number(index >= OPEN_FIELDS) })),
    ),
  ),
  fill(
    table.shovels,
    keyedBy(
      SHOVELS.map(([shovel_id, hours, raw, exp]) => ({ shovel_id, time: hours * HOUR, raw, exp })),
      ({ shovel_id }) => shovel_id,
    ),
    ({ shovel_id }, needs) => needs.row(itemConfigs, shovel_id),
  ),
  fill(table.mineOutputs, P.numbered(outputs), ({ item_id }, needs) => needs.row(itemConfigs, item_id)),
  fill(table.hastePrices, P.numbered(prices)),
  fill(jadeRecipes, { [Item.rawJade]: { comb_id: purple[0] ?? 0, num: 3, price: 20_000 } }, ({ comb_id }, needs) =>
    needs.row(itemConfigs, comb_id),
  ),
  fill(
    table.minePasses,
    P.numbered(
      TERMS.map((term_id) => ({
        term_id,
        charge_id: PASS_PRODUCT,
        buy_preview: [gain(Item.goldenShovel, 2), gain(Item.silverShovel, 3)],
      })),
    ),
    ({ charge_id }, needs) => needs.row(chargeProducts, charge_id),
  ),
  fill(
    table.minePassLevels,
    P.numbered(TERMS.flatMap((term) => NEEDS.map((num, step) => passLevel(term, num, step)))),
    ({ award, award2 }, needs) => needsItems(needs, [...award, ...award2]),
  ),
  shelf(
    'Normal',
    [
      [Item.shovel, 1, 100_000, { weekly: 21, lev: MINE_LEVEL, money: Item.coin }],
      [Item.steelShovel, 1, 80, { daily: 3, lev: MINE_LEVEL }],
      [Item.silverShovel, 1, 300, { daily: 1, lev: MINE_LEVEL }],
      [Item.goldenShovel, 1, 900, { weekly: 2, lev: MINE_LEVEL }],
    ],
    801,
  ),
  texts({
    7301: '玉石矿场',
    7302: [
      '1.在空闲的矿脉放入矿铲即可开采，矿铲越好，玉石的品质越高，耗时也越长',
      '2.开采中可花费元宝加速，首次加速免费',
      '3.每次收取还会得到玉原石，3块玉原石可合成一块紫色玉石',
      '4.激活玉石开采特权，可多开放两处特权矿脉',
      '5.矿铲可在道具商城购得，也可从天工之证获得',
    ].join('\n'),
    7303: '矿铲不足',
    7304: "还需[0]开采完成，是否花费<font color='#448822'>[1]</font>元宝立即完成？",
    7306: "激活<font color='#8bff70'>开采特权</font>，多开两处矿脉",
    7310: '该矿脉需要玉石开采特权',
    7312: '本次加速免费，是否立即完成开采？',
    7313: '没有开采完成的矿脉',
    7738: '立得上好矿铲，解锁本期全部进阶奖励',
    10200: '将玉原石琢磨成玉石',
    10201: '合成数量',
    10202: `1.收取玉石可获得经验值，四种矿铲依次为${SHOVELS.map(([, , , exp]) => exp).join('、')}点\n2.经验值达标即可领取普通奖励，进阶后还可领取进阶奖励\n3.每期28天，结束后经验值与未领取的奖励都会清除`,
    10203: '进阶只对本期有效，已达成的进阶奖励可立即补领',
  }),
];
