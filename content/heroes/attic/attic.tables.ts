/*
 * Fills the attic's tables for levels, stars, attributes and masters, along with its passive
 * skills, shop goods and texts. Almost everything is spread out from two short lists, `stars` and
 * `roles`, combined with the attic numbers. The position in `roles` decides which attic a role
 * belongs to. Star rows and passive rows must agree on the skill ids, which both derive from
 * `passiveId` plus a grade.
 */
import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { loss, needsItems } from '#content/items/rewards';
import { shelf } from '#content/shop/shelf';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { ATTIC_IDS, ATTIC_LEVEL, AtticText, HAtticConst, TALENT_ATTRS } from '#heroes/attic/HAtticConst';
import {
  type AtticStar,
  atticKey,
  atticLevels,
  atticMasters,
  atticStars,
  atticTypes,
  atticValues,
  valueKey,
} from '#heroes/attic/tables';
import { type Passive, passives } from '#server/fight/tables';

/**
 * What the stars of an attic cost and bring. On the way to a star, each raise of an attribute costs `tiles`, and an
 * attribute is full at `max` points. The star itself then costs `tallies`. `master` is the bonus once all attics have
 * the star.
 */
const stars = [
  { star: 1, tiles: 4, tallies: 30, max: 150, master: 1000 },
  { star: 2, tiles: 6, tallies: 100, max: 250, master: 2500 },
  { star: 3, tiles: 8, tallies: 300, max: 400, master: 4500 },
  { star: 4, tiles: 10, tallies: 600, max: 700, master: 7000 },
  { star: 5, tiles: 12, tallies: 1000, max: 1100, master: 10_000 },
];
/**
 * What one point is worth for each of the four attribute positions. The values are the same in
 * every attic and at every star; only `max` grows.
 */
const UNIT_VALUES = [60, 400, 40, 40];
/**
 * Grows in a straight line: star 3 gives 3 * 500 = 1500 of the role's rate.
 */
const RATE_PER_STAR = 500;
/** The last star that brings no passive skill. The next three stars bring grades 1 to 3 of the passive skill. */
const PLAIN_STARS = 2;

/**
 * What sets one attic apart from the others: the attribute its stars raise and the passive skill
 * its later stars bring.
 */
interface Role {
  /**
   * The id of an attribute, used as a key in `attr` and not as an amount.
   */
  rate: number;
  /** The id of the passive skill's grade 1, minus one: adding a grade (1 to 3) gives the id of that grade. */
  passiveId: number;
  /**
   * Returns the description and the table row for a grade together, so that the numbers in the
   * text and in the skill come from the same formula.
   */
  passive(grade: number): [words: string, passive: Passive];
}

/**
 * Entry 0 belongs to attic 1, and so on. Changing the order would move stars, rates and skills to
 * other attics.
 */
const roles: Role[] = [
  {
    rate: Id.Player_hitrate_pro_per,
    passiveId: 6300,
    // Grades 1 to 3 give a bonus of 10, 20 and 30.
    passive: (grade) => [
      `怒气技对生命低于一半的目标伤害+${10 * grade}%`,
      { rage: [{ kind: 'finish', bonus: 10 * grade }] },
    ],
  },
  {
    rate: Id.Player_evasion_pro_per,
    passiveId: 6400,
    passive: (grade) => [
      `普通攻击有${10 * grade}%几率减少目标1点怒气`,
      { normal: [{ kind: 'sap', anger: 1, chance: 10 * grade }] },
    ],
  },
  {
    rate: Id.Player_crit_pro_per,
    passiveId: 6100,
    // The shield is worth 20, 40 or 60 percent of attack.
    passive: (grade) => [
      `普通攻击后获得相当于攻击${20 * grade}%的护盾`,
      { normal: [{ kind: 'shield', power: 20 * grade, on: 'self' }] },
    ],
  },
  {
    rate: Id.Player_again_crit_per,
    passiveId: 6200,
    passive: (grade) => [
      `施放怒气技时，为伤势最重的3名己方武将附加相当于攻击${15 * grade}%的护盾`,
      { rage: [{ kind: 'shield', power: 15 * grade, on: 'neediest' }] },
    ],
  },
];

function starRow(attic: number, { rate, passiveId, passive }: Role, star: number, tallies: number): AtticStar {
  // Stars 1 and 2 give -1 and 0, which mean no passive skill; stars 3 to 5 give grades 1 to 3.
  const grade = star - PLAIN_STARS;
  const attr = { [rate]: RATE_PER_STAR * star };
  let desc = `全体上阵武将${Id.GETATTRNAME(rate)}+${Id.valueText(rate, RATE_PER_STAR * star)}`;
  if (grade > 0) {
    // The talent attribute holds the id of a skill, not an amount. For attic 1 at star 3 the value
    // is 6300 + 1 = 6301. Attics count from 1 and the list from 0, hence the subtraction.
    attr[TALENT_ATTRS[attic - 1] ?? 0] = passiveId + grade;
    desc += `；${HAtticConst.HaType[attic - 1]}武将${passive(grade)[0]}`;
  }
  return { star, loss: [loss(Item.atticTally, tallies)], attr, desc };
}

/**
 * Collects the rows of all attics into one object. Keys must differ between attics, since a later
 * row replaces an earlier one with the same key.
 */
const ofEachAttic = <Row>(rowsOf: (attic: number) => [number, Row][]) => Object.fromEntries(ATTIC_IDS.flatMap(rowsOf));

/**
 * The passive table is filled for grades 1 to 3 only, which suits five stars of which two are
 * plain. A sixth star would refer to a grade 4, so that list has to grow with `stars`. The level
 * and star tables also declare the items they cost.
 */
export default [
  fill(
    atticLevels,
    ofEachAttic((attic) =>
      stars.map(({ star, tiles }) => [atticKey(attic, star), { star, loss: [loss(Item.atticTile, tiles)] }]),
    ),
    (row, needs) => needsItems(needs, row.loss),
  ),
  fill(
    atticStars,
    Object.fromEntries(
      roles.flatMap((role, index) =>
        stars.map(({ star, tallies }) => [atticKey(index + 1, star), starRow(index + 1, role, star, tallies)]),
      ),
    ),
    (row, needs) => needsItems(needs, row.loss),
  ),
  fill(
    atticTypes,
    ofEachAttic((attic) =>
      Id.ATTR_POS_INDEX.map((attr, index) => [
        atticKey(attic, index + 1),
        { name: `${HAtticConst.HaType[attic - 1]}武将${Id.GETATTRNAME(attr)}` },
      ]),
    ),
  ),
  fill(
    atticValues,
    ofEachAttic((attic) =>
      stars.flatMap(({ star, max }) =>
        UNIT_VALUES.map((unit_value, index): [number, { max: number; unit_value: number }] => [
          valueKey(attic, star, index + 1),
          { max, unit_value },
        ]),
      ),
    ),
  ),
  fill(
    atticMasters,
    Object.fromEntries(
      stars.map(({ star, master }) => [star, { star, attr: { 27: master, 28: master, 51: master, 53: master } }]),
    ),
  ),
  fill(
    passives,
    Object.fromEntries(
      roles.flatMap(({ passiveId, passive }) => [1, 2, 3].map((grade) => [passiveId + grade, passive(grade)[1]])),
    ),
  ),
  shelf(
    'Normal',
    [
      [Item.atticTile, 100, 200, { daily: 10, lev: ATTIC_LEVEL }],
      [Item.atticTally, 10, 150, { daily: 10, lev: ATTIC_LEVEL }],
    ],
    201,
  ),
  texts({
    [AtticText.raiseHint]: '升级随机提升一项属性，',
    [AtticText.starItemHint]: '四项全满后升星需要',
    [AtticText.starHint]: '升星可激活新的天赋，并提高四项属性的上限',
    [AtticText.closed]: `角色${ATTIC_LEVEL}级开启武阁`,
  }),
];
