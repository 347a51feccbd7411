/*
 * Turns `tacticList` and the grades into the tables for tactics: their rows, draw lots, passives,
 * draw steps, handbooks, slot locks, settings and rule texts. Steps and handbooks are derived per
 * colour from the ids of that colour, so their contents depend on the order of the list. The
 * tactic rows and the passives share the talent id, which links a tactic to its effect.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { loss } from '#content/items/rewards';
import { HeroConst } from '#heroes/roster/HeroConst';
import {
  type TacticBook,
  type TacticStep,
  tacticBooks,
  tacticLocks,
  tacticLots,
  tacticSettings,
  tacticSteps,
  tactics,
} from '#heroes/tactics/tables';
import { idsOf } from '#heroes/tactics/tacticRules';
import { itemConfigs } from '#items/tables';
import { passives } from '#server/fight/tables';
import { describeTactic } from './describe';
import { tacticList, wearers } from './tactics.data';

/**
 * By colour: the power of a tactic, what a draw requires (a hero's star and awakening, and scrolls unless the draw is
 * free), and what a handbook set gives.
 */
const grades = [
  { color: 4, power: 60000, star: 9, wake: 0, free: 2, costs: [10, 26], book: [10000, 1000, 500] },
  { color: 5, power: 160000, star: 10, wake: 0, free: 0, costs: [30, 60], book: [15000, 1500, 800] },
  { color: 6, power: 400000, star: 10, wake: 1, free: 0, costs: [60, 150], book: [20000, 2000, 1000] },
] as const;

/**
 * Four names for each grade, in the order of `grades`. The place in this string decides which
 * handbook gets the name.
 */
const BOOK_NAMES =
  '断戈止战 沛雨甘霖 夺天鬼谋 力战破天 三韬六略 画疆墨守 不器同醐 帷幄千里 毫末春秋 蛊鸩竭渴 夭桃秾李 龙图龟书'.split(
    ' ',
  );
/** For each hero with the required star and awakening, the player can draw this many tactics of a colour. */
const DRAWS_PER_HERO = 2;

/**
 * Returns a fresh array on each call, which `books` needs because it empties its copy.
 */
const idsOfColor = (color: number) => tacticList.flatMap((tactic) => (tactic.color === color ? tactic.id : []));

/**
 * One row for each number of tactics already active in the colour, so `active_min` equals
 * `active_max`. The hero count rises every second draw: with 0 or 1 active it is 1, with 13 active
 * it is 7.
 */
const steps = grades.flatMap(({ color, star, wake, free, costs: [first, last] }) =>
  idsOfColor(color).map((_, active, { length }): TacticStep => {
    // The price climbs evenly from `first` at the first paid draw to `last` at the final one.
    // Colour 6 has 16 tactics and no free draw, so it goes 60, 66, 72 and on to 150. Colour 4
    // starts paying 10 at the third draw; for the free draws before it the result is not used.
    const cost = first + ((last - first) * (active - free)) / (length - free - 1);
    return {
      id: 100 * color + active + 1,
      color,
      active_min: active,
      active_max: active,
      active_cond: { possess_hero: { star, wake, count: 1 + Math.floor(active / DRAWS_PER_HERO) } },
      loss: active < free ? [] : [loss(Item.tacticsScroll, cost)],
    };
  }),
);

/**
 * Handbook ids run on across the grades, four to a grade, so colour 5 has 5 to 8.
 */
const books = grades.flatMap(({ color, book: [life, attack, rate] }, grade) => {
  const ids = idsOfColor(color);
  // The sizes must add up to the number of tactics in the colour: 16, or 14 otherwise. `splice`
  // takes each book's ids off the front, so the next book starts where the last one stopped.
  return (ids.length === 16 ? [4, 4, 4, 4] : [3, 3, 4, 4]).map(
    (size, index): TacticBook => ({
      handbook_id: 4 * grade + index + 1,
      handbook_name: BOOK_NAMES[4 * grade + index] ?? '',
      tactics_id_list: ids.splice(0, size).join(),
      attr: { 11: life, 13: attack, [index % 2 ? 23 : 22]: rate },
    }),
  );
});

/**
 * The stars named in these texts are typed by hand and must follow `grades`.
 */
const settings = [
  { key: 'open_lev', val: HeroConst.TACTICS_SGC, desc: '开启等级' },
  { key: 'max_wear_num', val: HeroConst.TACMAX_SGC, desc: '每名武将的槽位' },
  { key: 'color_unlock_desc4', val: '所需9星武将：', desc: '橙色战法的条件' },
  { key: 'color_unlock_desc5', val: '所需10星武将：', desc: '红色战法的条件' },
  { key: 'color_unlock_desc6', val: '所需觉醒武将：', desc: '金色战法的条件' },
];

/**
 * Both paid slots require 10 stars. The third differs in its awakening and price.
 */
const paidSlot = (index: number, wake: number, gold: number, unlock_cond_desc: string) => ({
  index,
  unlock_cond: { current_hero: { star: 10, wake } },
  loss: [loss(Item.gold, gold)],
  unlock_cond_desc,
});

export default [
  fill(
    tacticSettings,
    keyedBy(settings, ({ key }) => key),
  ),
  ...tacticList.flatMap((tactic) => {
    // Without a passive, `talentId` is 0 and no row is added to `passives`.
    const { id, color, who, attr, talentId, passive } = tactic;
    const power = grades.find((grade) => grade.color === color)?.power ?? 0;
    const row = { tactics_id: id, color, ...wearers[who], max_wear: 1, attr, talent_id: talentId, power };
    return [
      fill(tactics, { [id]: { ...row, desc: describeTactic(tactic) } }, (_, needs) => needs.row(itemConfigs, id)),
      // The first draw of a colour only gives tactics that every hero can wear.
      fill(tacticLots, { [id]: { id, tactics_id: id, color, weight: 100, first_limit: who === 'all' ? 0 : 1 } }),
      fill(passives, passive ? { [talentId]: passive } : {}),
    ];
  }),
  fill(tacticSteps, byId(steps)),
  fill(
    tacticBooks,
    keyedBy(books, ({ handbook_id }) => handbook_id),
    (book, needs) => {
      // The book stores its ids as one joined string, so they are taken apart to name each tactic
      // row it needs.
      for (const id of idsOf(book.tactics_id_list)) needs.row(tactics, id);
    },
  ),
  saved('tacticBooks', tacticBooks, ({ tactics_id_list }) => tactics_id_list),
  fill(tacticLocks, {
    1: { index: 1, unlock_cond: {}, loss: [], unlock_cond_desc: '' },
    2: paidSlot(2, 0, 500, '武将10星解锁'),
    3: paidSlot(3, 1, 1000, '武将觉醒解锁'),
  }),
  texts({
    10500: '战法规则',
    10501: [
      '1. 战法分橙、红、金三品。拥有足够的高星武将后，消耗兵书残卷即可随机激活一种尚未激活的战法。',
      '2. 每名武将有三个战法槽位：第一个直接开放，第二个在武将10星后、第三个在武将觉醒后，可花费元宝解锁。',
      '3. 一种战法同一时间只能由一名武将穿戴，可随时卸下或转给他人；部分战法只适用于特定武将。',
      '4. 集齐一套战法后可在图鉴中激活，加成对所有武将生效。',
    ].join('\n'),
  }),
];
