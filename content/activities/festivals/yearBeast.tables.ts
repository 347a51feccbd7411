/*
 * Fills the tables for fights against a beast that players strengthen with buffs to earn more
 * points. Short lists of slots, boxes and ranks are unfolded into rows, mostly numbered by their
 * position. Names for buffs and boxes come from the parallel lists in `beasts.data`, so the order
 * there must match. The settings also feed the rules text, and both runs in the calendar share one
 * monster group.
 */
import { ActBsText as Text, YEAR_BEAST, yearBeastIcon } from '#activities/festivals/yearBeast/ActBsConst';
import {
  type Setting,
  scoreBoxes,
  tryPrices,
  yearBeastBuffs,
  yearBeastRanks,
  yearBeastSettings,
} from '#activities/festivals/yearBeast/tables';
import { amend, byId, fill } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { texts } from '#content/framework/texts';
import { gain, needsItems } from '#content/items/rewards';
import { monsterGroups } from '#content/units/monsters';
import { assign } from '#engine/assign';
import { models } from '#framework/anim/tables';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { Bubble, Title } from '#looks/lookIds';
import { BOX_KINDS, BUFF_KINDS, beastLooks, YEAR_BEAST_ID, YEAR_CUB_ID } from './beasts.data';
import * as P from './prizes';

/**
 * The id of the monster group, which the `unit_id` setting must name. The first run has the same
 * number as its `unique_id`, but that one is written separately in the schedule.
 */
const UNIT = 3401001;

/**
 * The record type demands a value for each `Setting`. Skill ids are the id of the beast times 100
 * plus a running number, two for the big beast and two for the cub.
 */
const SETTINGS: Record<Setting, number> = {
  daily_buy_times: 5,
  daily_fight_times: 3,
  fight_max_times: 6,
  base_score: 100,
  box_times: 5,
  unit_id: UNIT,
  show_figure: YEAR_BEAST_ID,
  skill1_show: YEAR_BEAST_ID * 100 + 1,
  skill2_show: YEAR_BEAST_ID * 100 + 2,
  skill3_show: YEAR_CUB_ID * 100 + 1,
  skill4_show: YEAR_CUB_ID * 100 + 2,
};

/**
 * The buff slots: the difficulty that unlocks each slot, the attributes that its buffs raise, and the percentage that
 * each buff level adds.
 */
// biome-ignore format: a table
const SLOTS: [unlock_lev: number, raises: number[], percent: number][] = [
  [0, [Id.Player_dmg], 30], [0, [Id.Player_hp_max], 40], [2, [Id.Player_phy_def, Id.Player_spell_def], 50],
  [5, [Id.Player_crit_pro_per], 12], [8, [Id.Player_evasion_pro_per], 6], [11, [Id.Player_dmg_reduce], 8],
];

const buffs = SLOTS.flatMap(([unlock_lev, raises, step], index) => {
  // Ids join slot and level, so level 2 of the third slot is 32. A tenth level would run into the
  // ids of the next slot.
  const group = index + 1;
  // Takes the first and the fourth field of the kind at the same index. Each slot needs an entry
  // there, because `what` has no fallback and goes straight into the effect text.
  const [skill_name = '', , , what] = BUFF_KINDS[index] ?? [];
  // For the third slot, with a step of 50, level 2 gives 50 * 2 = 100 percent and a score of (15 +
  // 5 * 2) * 2 = 50.
  return [1, 2, 3].map((buff_lev) => ({
    id: group * 10 + buff_lev,
    group,
    unlock_lev,
    buff_lev,
    skill_name,
    raises,
    percent: step * buff_lev,
    score: (15 + 5 * index) * buff_lev,
    effect: `年兽的${what}提高${step * buff_lev}%`,
    buff_icon: `buff${group}`,
  }));
});

// biome-ignore format: a table
const BOXES = [
  [100, P.coin(50_000), P.heroExp(30_000)], [350, P.gold(50), P.growthPills(100)], [700, P.heroOrders(1), P.coin(100_000)],
  [1100, P.gold(100), P.goldenCensers(1)], [1600, P.heroOrders(2), P.growthPills(200)], [2200, P.gold(150), P.kitKeys(2)],
  [3000, P.summons(1), P.heroExp(200_000)], [4000, P.gold(300), P.heroOrders(3)], [5500, P.fiveStarFragments(50), P.gold(300), P.growthPills(500)],
] as const;

const boxes = BOXES.map(([score_condition, ...box_award], index) => {
  // Spreads the kinds over the boxes in order, so later boxes get later kinds. With three kinds,
  // for example, boxes 1 to 3 would have grade 0, 4 to 6 grade 1 and 7 to 9 grade 2. The result
  // stays below the number of kinds.
  const grade = Math.floor((index * BOX_KINDS.length) / BOXES.length);
  return {
    box_type: index + 1,
    box_name: BOX_KINDS[grade]?.[0] ?? '',
    box_icon: `box${grade + 1}`,
    score_condition,
    box_award,
  };
});

// biome-ignore format: a table
const RANKS = [
  [1, 1, gain(Title.peerless), gain(Bubble.snow), P.heroChoice(1), P.gold(1000)],
  [2, 3, gain(Bubble.snow), P.fiveStarFragments(50), P.gold(600)], [4, 10, P.heroOrders(5), P.gold(300)],
  [11, 30, P.heroOrders(3), P.gold(200)], [31, 100, P.heroOrders(1), P.gold(100)],
] as const;

/**
 * `flat` makes headings and bodies alternate. The ten strings take consecutive text ids from
 * `Text.firstRule`, so one more rule occupies two more ids.
 */
const RULES = [
  ['挑战', '击退年兽即可获得积分，战败不得分。年兽的实力随主公最强六名武将的战力而变，宜全员出战。'],
  [
    '次数',
    `每日0点恢复${SETTINGS.daily_fight_times}次，最多保留${SETTINGS.fight_max_times}次；每日另可用元宝购买${SETTINGS.daily_buy_times}次。`,
  ],
  ['BUFF', '为年兽装上BUFF，它会更强，获胜的积分也更高。BUFF等级之和即本场难度，通过更高的难度可解锁新的栏位。'],
  ['宝箱', '累计积分达到要求，即可依次领取积分宝箱。'],
  ['排行', '挑战结束后按累计积分排名，奖励通过邮件发放。'],
].flat();

const RUN = { activity_id: YEAR_BEAST, days: 4, settle_days: 1, every: 28, lev: 35 };

/**
 * The price rows cover buys 1 to 2 at 50 gold and 3 to 5 at 100, which ends exactly at
 * `daily_buy_times`. Raising that setting needs a further price row.
 */
export default [
  fill(yearBeastSettings, Object.fromEntries(Object.entries(SETTINGS).map(([name, val]) => [name, { val }]))),
  fill(yearBeastBuffs, byId(buffs), ({ buff_icon }, needs) => needs.file(`assets/icon/${yearBeastIcon(buff_icon)}`)),
  fill(tryPrices, { 1: { min_count: 1, max_count: 2, gold: 50 }, 2: { min_count: 3, max_count: 5, gold: 100 } }),
  fill(scoreBoxes, P.numbered(boxes), ({ box_award }, needs) => needsItems(needs, box_award)),
  fill(yearBeastRanks, P.numbered(RANKS.map(([low, up, ...award]) => ({ low, up, award }))), P.checkAward),
  ...monsterGroups([
    {
      id: UNIT,
      name: '年兽',
      leader: YEAR_BEAST_ID,
      heroes: [0, YEAR_BEAST_ID, 0, YEAR_CUB_ID, 0, YEAR_CUB_ID],
      lev: 60,
      star: 5,
      life: 160,
    },
  ]),
  amend(models, () => {
    // The path is made from the key in `beastLooks`, so renaming a key also changes where the
    // model looks for its art. A look without a fighter falls back to row 0.
    for (const [name, { fighter = 0 }] of Object.entries(beastLooks))
      assign(models.row(fighter), { filePath: `hero/${name}` });
  }),
  schedule([
    { ...RUN, unique_id: 3401001, first_day: 1 },
    { ...RUN, unique_id: 3401018, first_day: 18 },
  ]),
  texts({
    [Text.difficulty]: '最高难度：[0]',
    [Text.buffDifficulty]: '本场难度：[0]',
    [Text.baseScore]: '获胜积分：[0]',
    [Text.tries]: '挑战次数：[0]',
    [Text.buys]: '今日可购买：[0]',
    [Text.unlocksAt]: '难度[0]解锁',
    [Text.buyQuestion]: "是否消耗<font color='#177a06'>[0]元宝</font>购买一次挑战次数？",
    [Text.noBuys]: '今日购买次数已用完',
    [Text.triesFull]: '挑战次数已满',
    [Text.boxNotReached]: '积分达到后，点击主界面的宝箱领取',
    [Text.noTries]: '挑战次数不足',
    [Text.score]: '年兽积分',
    [Text.rankRewards]: '挑战结束后，奖励通过邮件发放',
    [Text.boxProgress]: '积分 [0]',
    ...Object.fromEntries(RULES.map((text, index) => [Text.firstRule + index, text])),
  }),
];
