/*
 * Works out the table rows for horses: kinds, riders, fragments, levels, stars, skills and the
 * handbook. The grades are first joined with the horses and spread out into one record for each
 * level, star step and skill star; the export then turns these lists into rows by key. Levels and
 * star steps depend only on the colour, so horses of one colour share those rows, while skills
 * have rows for each horse. What a horse gives back is summed from the same costs that the player
 * pays, so the two stay in step.
 */
import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { gain, loss, needsItems } from '#content/items/rewards';
import { numbers } from '#framework/util/numbers';
import { SECOND_SLOT_STAR } from '#heroes/horse/riding';
import * as tables from '#heroes/horse/tables';
import { heroBases } from '#heroes/roster/tables';
import { sumAmounts } from '#items/catalogue';
import { horseCompounds } from '#items/tables';
import { passives } from '#server/fight/tables';
import { horseFragmentId } from '../mountIds';
import { describeTactic } from '../tactics/describe';
import { bookEntries, fragmentsFor, horses } from './horses.data';

/**
 * Counts from 0, so a horse has four skill ranks.
 */
const MAX_STAR = 3;
const STAGES = 5;

/**
 * By colour: the horse's strength, its level cap, the 马魂 for a fragment, and how many copies of the same horse may be
 * ridden at once (0: any number).
 */
const GRADES = [
  { color: 2, might: 1, max_lev: 20, souls: 2, wear_num: 0 },
  { color: 3, might: 1.6, max_lev: 30, souls: 4, wear_num: 0 },
  { color: 4, might: 2.5, max_lev: 40, souls: 10, wear_num: 2 },
  { color: 5, might: 4, max_lev: 50, souls: 20, wear_num: 1 },
];

/**
 * The attack is rounded before it is multiplied, which keeps attribute 11 at exactly seven times
 * attribute 13. An attack of 137.5 gives 138 and 966.
 */
const mainAttrs = (attack: number) => ({ 13: Math.round(attack), 11: Math.round(attack) * 7 });
/**
 * The price of going from `lev` to the next level. With a might of 1, the first step takes 100
 * grass and 2000 coins.
 */
const levelCost = (might: number, lev: number) => [
  loss(Item.grass, might * (100 + 50 * lev)),
  loss(Item.coin, might * 2000 * (lev + 1)),
];

/**
 * Keeps the order of the grades and, within a colour, that of `horses`. The handbook picks its
 * pairs by position from this list. A horse whose colour has no grade would be left out.
 */
const stable = GRADES.flatMap((grade) =>
  horses.filter(({ color }) => color === grade.color).map((horse) => ({ ...grade, ...horse })),
);
const levels = GRADES.flatMap((grade) =>
  numbers(0, grade.max_lev).map((lev) => ({ ...grade, lev, key: tables.levelKey(grade.color, lev) })),
);
/**
 * The skill works from star 0, which is rank 1. The same key serves the skill's description and
 * its passive, so the two rows must be made from this one list.
 */
const skills = stable.flatMap(({ id, skill }) =>
  numbers(0, MAX_STAR).map((star) => ({ key: tables.skillKey(id, star), star, ...skill(star + 1) })),
);

const stars = GRADES.flatMap(({ color, might }) => {
  // The fragments that the horse has taken so far, beginning with those that made it. Each row
  // stores the sum before its own price is added, so the steps must be visited in ascending order.
  // For colour 2 it starts at 20, is 24 after one step and ends at 140.
  let worth = fragmentsFor(color);
  // There are 16 steps, 0 to 15. Step 7 is star 1, stage 2; step 15 is star 3, stage 0, the only
  // stage of the last star.
  return numbers(0, MAX_STAR * STAGES).map((step) => {
    const star = Math.floor(step / STAGES);
    const stage = step % STAGES;
    // Zero at the last step, which also empties both prices of that row.
    const pieces = step === MAX_STAR * STAGES ? 0 : 2 * color * (star + 1);
    const row: tables.HorseStar = {
      stage,
      attr: mainAttrs(might * (10 + 6 * step)),
      attr_per_1: 200 * step + 500 * star,
      attr_per_2: 100 * step + 500 * star,
      item_loss: pieces ? [loss(Item.coin, might * 20_000 * (star + 1))] : [],
      loss_other: pieces ? { pieces } : {},
      reborn_return_num: worth,
    };
    worth += pieces;
    return { key: tables.starKey(color, star, stage), row };
  });
});

/**
 * Entry 0 takes horses 0 and 1, entry 1 takes 2 and 3, and so on. The might of the first horse
 * counts for the pair, so both should have the same colour.
 */
const entries = bookEntries.map(([handbook_id, title], index) => {
  const [first, second] = stable.slice(2 * index);
  const might = first?.might ?? 0;
  const attr: Record<number, number> = mainAttrs(30 * might);
  // From colour 4 on, the entries add attribute 30 or 29 in turn: 25 for colour 4 and 40 for
  // colour 5.
  if (might > 2) attr[index % 2 ? 29 : 30] = 10 * might;
  return {
    handbook_id,
    horse_id1: first?.id ?? 0,
    horse_id2: second?.id ?? 0,
    title,
    attr,
  };
});

/**
 * If two sources give the same key, the later row silently replaces the earlier one.
 */
const rowsOf = <Source, Row>(sources: Source[], entry: (source: Source) => [key: number, row: Row]) =>
  Object.fromEntries(sources.map(entry));
const green = (words: string, color = '#448822') => `<font color=${color}>${words}</font>`;

/**
 * The texts at the end promise what the rows return: all grass and coins spent on levels, and the
 * fragments but not the coins spent on stars. A change to one needs a change to the other.
 */
export default [
  fill(tables.horseSettings, { max_star: { val: MAX_STAR } }),
  fill(
    tables.horseKinds,
    rowsOf(stable, (horse) => [
      horse.id,
      { max_lev: horse.max_lev, type: horse.type, reborn_return: [gain(horseFragmentId(horse))] },
    ]),
    ({ reborn_return }, needs) => needsItems(needs, reborn_return),
  ),
  fill(
    tables.horseRiders,
    rowsOf(stable, ({ id, wear_num, riders }) => [id, { wear_num, suit_hero: riders.join() }]),
    ({ suit_hero }, needs) => {
      for (const kind of suit_hero.split(',')) needs.row(heroBases, kind);
    },
  ),
  fill(
    tables.horsePieces,
    rowsOf(stable, (horse) => [horseFragmentId(horse), { award: [gain(Item.horseSoul, horse.souls)] }]),
  ),
  fill(
    horseCompounds,
    rowsOf(stable, (horse) => [horseFragmentId(horse), { num: fragmentsFor(horse.color), horse_id: horse.id }]),
  ),
  fill(
    tables.horseLevelAttrs,
    rowsOf(levels, ({ key, color, might, lev }) => [
      key,
      { attr: { ...mainAttrs(might * (50 + 5 * lev)), 79: 10 * color + 4 * lev, 78: 20 * color + 8 * lev } },
    ]),
  ),
  fill(
    tables.horseLevels,
    rowsOf(levels, ({ key, might, lev, max_lev }) => {
      // Adds up the steps below this level. With a might of 1, level 2 returns 250 grass and 6000
      // coins. The row of the top level has no price but still returns everything.
      const spent = sumAmounts(numbers(0, lev - 1).flatMap((each) => levelCost(might, each)));
      return [
        key,
        {
          item_loss: lev < max_lev ? levelCost(might, lev) : [],
          return: spent.map(({ base_id, num }) => gain(base_id, num)),
        },
      ];
    }),
  ),
  fill(
    tables.horseStars,
    rowsOf(stars, ({ key, row }) => [key, row]),
  ),
  // The descriptions of the horses' skills have no colours, because they appear both on dark tips and on parchment.
  fill(
    tables.horseSkills,
    rowsOf(skills, (skill) => [
      skill.key,
      { star: skill.star, attr: skill.attr, skill_desc: describeTactic(skill).replace(/<.*?>|（.*?）/g, '') },
    ]),
  ),
  fill(passives, Object.fromEntries(skills.flatMap(({ key, passive }) => (passive ? [[key, passive]] : [])))),
  fill(
    tables.horseBook,
    keyedBy(entries, ({ handbook_id }) => handbook_id),
    (row, needs) => {
      // A missing horse has id 0. The second is missing whenever the first is, so this one check
      // covers both.
      needs.that(row.horse_id2, 'has no second horse');
    },
  ),
  saved('horseBook', tables.horseBook, ({ horse_id1, horse_id2 }) => `${horse_id1},${horse_id2}`),
  texts({
    8101: `武将${SECOND_SLOT_STAR}星解锁`,
    8102:
      `1.分解战马或战马碎片可获得${green('马魂', '#8bff70')}\n` +
      `2.重生会把战马变回${green('战马碎片', '#8bff70')}，升星所用的碎片一并返还\n` +
      `3.分解和重生都${green('100%返还', '#8bff70')}升级所用的青草和铜钱；升星所用的铜钱不返还`,
    8103: `分解战马可获得${green('马魂')}，并${green('100%返还')}升级所消耗的材料。本次分解所得如下：`,
    8104: `重生后战马将变为${green('战马碎片')}，并${green('100%返还')}升级材料和升星所用的碎片。本次重生所得如下：`,
  }),
];
