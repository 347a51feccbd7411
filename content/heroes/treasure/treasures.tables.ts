/*
 * Computes the growth tables of the treasures: strengthening, refinement, the master bonuses for
 * both, and what a treasure links to or yields when it is taken apart. `strengthen` and `refine`
 * each build the row of one level, and `levelRows` calls them for both types, all colours and each
 * level from 0 to the cap. Costs and refunds use the same price function, so they stay in step.
 */
import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { loss } from '#content/items/rewards';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { numbers } from '#framework/util/numbers';
import * as table from '#heroes/treasure/tables';
import { TREASURE_COLORS, TREASURES, treasureId } from '../equipment/gearIds';
import { refund } from '../equipment/levels';

/**
 * Used for the rows and for `max_lev` alike, so the info never names a level without a row.
 */
const maxLev = (color: number) => 20 * color;
const maxRefine = (color: number) => 3 * color;

function strengthen(type: number, color: number, lev: number): table.TreasureLevel {
  // The price of going from `step` to the next level. At colour 2, leaving level 0 takes 20 souls
  // and 4000 coins.
  const cost = (step: number) => [
    loss(Item.treasureSoul, (10 + 2 * step) * color),
    loss(Item.coin, 2000 * (step + 1) * color),
  ];
  // A colour 3 seal at level 5 has 5 * 4 = 20 units, which add 80 damage and 10 defence. Level 0
  // adds nothing.
  const unit = lev * (color + 1);
  return {
    loss: lev < maxLev(color) ? cost(lev) : [],
    attr:
      type === 1
        ? { [Attr.Player_dmg]: 4 * unit, [Attr.Player_phy_def]: Math.ceil(unit / 2) }
        : { [Attr.Player_hp_max]: 28 * unit, [Attr.Player_spell_def]: Math.ceil(unit / 2) },
    back: refund(lev, cost),
  };
}

/** A refinement level. Every third refinement also consumes a treasure of the next lower colour. */
function refine(type: number, color: number, lev: number): table.RefineLevel {
  // The colour raises the price in pearls but not in coins.
  const cost = (step: number) => [loss(Item.nightPearl, 5 * (step + 1) * color), loss(Item.coin, 50_000 * (step + 1))];
  // Colour 1 has no lower colour, so it consumes its own.
  const copies = (num: number) => (num > 0 ? [{ color: Math.max(1, color - 1), num }] : []);
  const isTop = lev === maxRefine(color);
  const unit = lev * (color + 1);
  // A treasure is due at levels 2, 5, 8 and so on, for the step that reaches a multiple of three.
  // `return_num` counts those already spent: at level 7 there are two. The top level is itself a
  // multiple of three, so it asks for none.
  return {
    loss: isTop ? [] : cost(lev),
    num: copies(Number(lev % 3 === 2)),
    attr:
      type === 1
        ? { [Attr.Player_dmg]: 15 * unit, [Attr.Player_dmg_per]: 10 * unit }
        : { [Attr.Player_hp_max]: 105 * unit, [Attr.Player_hp_max_per]: 10 * unit },
    back: refund(lev, cost),
    return_num: copies(Math.floor(lev / 3)),
  };
}

const levelRows = <Row>(top: (color: number) => number, row: (type: number, color: number, lev: number) => Row) =>
  Object.fromEntries(
    [1, 2].flatMap((type) =>
      TREASURE_COLORS.flatMap((color) =>
        numbers(0, top(color)).map((lev) => [table.levelKey(type, color, lev), row(type, color, lev)]),
      ),
    ),
  );

/** The master levels. Level 0 is included, because the screens compare each level with the one before. */
const masters = (count: number, step: number, attr: (lev: number) => table.MasterLevel['attr']) =>
  keyedBy(
    numbers(0, count).map((lev) => ({ lev, need_lev: lev * step, attr: attr(lev) })),
    ({ lev }) => lev,
  );

/**
 * The souls from taking a treasure apart triple with each colour: 30, 90, 270.
 */
const infos = TREASURES.map(({ id, realm, color }) => [
  id,
  {
    country_type: realm,
    resolve_soul: 30 * 3 ** (color - 1),
    max_lev: maxLev(color),
    max_refine_lev: maxRefine(color),
  },
]);

/**
 * Links each treasure to the one of the same realm and type in every colour, its own included.
 */
const related = TREASURES.flatMap(({ id, realm, type }) =>
  TREASURE_COLORS.map((color) => [table.relatedKey(id, color), { to_bid: treasureId(realm, type, color) }]),
);

/**
 * The last strengthening master needs level 100, which is exactly the cap of colour 5. The last
 * refinement master needs 14, one below that colour's cap of 15.
 */
export default [
  fill(table.treasureInfos, Object.fromEntries(infos)),
  fill(table.strengthenLevels, levelRows(maxLev, strengthen)),
  fill(table.refineLevels, levelRows(maxRefine, refine)),
  fill(
    table.strengthenMasters,
    masters(10, 10, (lev) => ({ 13: 80 * lev, 11: 560 * lev, 29: 12 * lev, 30: 12 * lev })),
  ),
  fill(
    table.refineMasters,
    masters(7, 2, (lev) => ({ 22: 80 * lev, 23: 80 * lev, 13: 100 * lev, 11: 700 * lev })),
  ),
  fill(table.relatedTreasures, Object.fromEntries(related)),
  texts({
    3413: '请选择需要穿戴宝器的武将',
    3415: '1.强化消耗器魂和铜钱，提升宝器的基础属性\n2.精炼消耗夜明珠，每三级还需一件未培养的同类宝器\n3.两件宝器都达到指定等级，可激活<font color=#8bff70>宝器大师</font>属性\n4.分解宝器可100%返还培养材料',
    3416: '请选择需要分解的宝器',
    3424: '宝器分解',
    5612: '分解所选的宝器将获得以下物品，是否继续？',
  }),
];
