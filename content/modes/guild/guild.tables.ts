/*
 * Builds the rows of the guild's tables: levels, activity, skills, rites, dungeon, daily boss and
 * guild war. The constants and small functions first work out plain rows, and the exported list
 * then hands them to `fill` with their keys and, for some tables, a check. The opponents come from
 * foes.data.ts: their groups are registered once through `monsterGroups`, and the chapters, boss
 * rules and cities refer to them by id. Rankings share `bands`, which turns a list of last ranks
 * into ranges without gaps.
 */
import { byId, fill, fillWhole, keyedBy } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain, loss } from '#content/items/rewards';
import { monsterGroups } from '#content/units/monsters';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { curve } from '#framework/util/curve';
import { numbers } from '#framework/util/numbers';
import type { ConfigReward } from '#items/tables';
import { figures } from '#looks/tables';
import { ActiveEvent, CAREERS, SKILL_POSITIONS } from '#modes/guild/GuildConst';
import { totalOf } from '#modes/guild/guildRules';
import * as table from '#modes/guild/tables';
import { CITIES, chapterBosses, cityGuards, dailyBosses } from './foes.data';

/**
 * Level 1 has an experience figure of 2,000 and 20 members; level 15 has 240,000 and 34.
 */
const GUILD_LEVELS = 15;
const ACTIVE_LEVELS = 40;
const SKILL_LEVELS = 40;

const contribution = (count: number) => gain(Item.contribution, count);

/**
 * The reward bands of a ranking. `ends` has the last rank of each band. The `share` for `awardOf` is 10 in the first
 * band, and gets smaller from band to band.
 */
const bands = (ends: number[], awardOf: (share: number) => ConfigReward[]) =>
  ends.map((upper, index) => ({
    lower: (ends[index - 1] ?? 0) + 1,
    upper,
    award: awardOf([10, 8, 7, 5, 4, 3, 2][index] ?? 1),
  }));

/**
 * `type` must equal the position in this list, counted from 1: the rows are numbered in this
 * order, and EVENTS derives its own types and values from `type`.
 */
const RITES = [
  { type: 1, name: '焚香', loss: [loss(Item.coin, 20_000)], contribution: 100, guild_exp: 50 },
  { type: 2, name: '献酒', loss: [loss(Item.gold, 100)], contribution: 250, guild_exp: 100 },
  { type: 3, name: '太牢', loss: [loss(Item.gold, 300)], contribution: 800, guild_exp: 200 },
];

/**
 * The rites take consecutive event types from ActiveEvent.rite on, so the two numbers after it
 * must stay free for them. Their values are 20, 30 and 40. With each value multiplied by its
 * limit, the whole list comes to 145.
 */
const EVENTS = [
  { type: ActiveEvent.dungeon, desc: '挑战军团副本', value: 10, limit: 2 },
  { type: ActiveEvent.skill, desc: '提升军团技能', value: 5, limit: 3 },
  { type: ActiveEvent.inspire, desc: '军团副本鼓舞', value: 5, limit: 2 },
  { type: ActiveEvent.shop, desc: '军团商店兑换', value: 10, limit: 1 },
  ...RITES.map(({ type, name }) => ({
    type: ActiveEvent.rite + type - 1,
    desc: `${name}祭祀`,
    value: 10 + 10 * type,
    limit: 1,
  })),
];

/**
 * Level 0 is a real row, with 30 experience, attributes of zero and no award. It needs its own
 * case, because 0 % 5 is also 0 and would otherwise give a hero order. Every fifth level gives
 * that order in place of the 20 gold: level 10 gives 280 contribution and one hero order, level 11
 * gives 300 contribution and 20 gold.
 */
const activeLevel = (lev: number): table.ActiveLevelRow => ({
  lev,
  exp: 30 + 20 * lev,
  attr: {
    [Attr.Player_hp_max]: 60 * lev,
    [Attr.Player_dmg]: 10 * lev,
    [Attr.Player_phy_def]: 4 * lev,
    [Attr.Player_spell_def]: 4 * lev,
  },
  award: lev === 0 ? [] : [contribution(80 + 20 * lev), lev % 5 === 0 ? P.heroOrders(1) : P.gold(20)],
});

/** The attributes of the last two skill positions, by career. The first four are attack, life and the two defences. */
const SPECIALITIES = [
  [Attr.Player_crit_pro_per, Attr.Player_dmg_enhance],
  [Attr.Player_hitrate_pro_per, Attr.Player_evasion_pro_per],
  [Attr.Player_again_crit_per, Attr.Player_dmg_reduce],
  [Attr.Player_cure_pro_per, Attr.Player_dosis_curativa_per],
];

/**
 * The index decides both the position and the size of the bonus: positions 1 to 4 get 50, and the
 * two from SPECIALITIES get 25. The table's key is career * 10 + pos, so position 5 of career 2
 * has key 25; this stays unique while positions have one digit.
 */
const positions = CAREERS.flatMap((career) =>
  [
    Attr.Player_dmg_per,
    Attr.Player_hp_max_per,
    Attr.Player_phy_def_per,
    Attr.Player_spell_def_per,
    ...(SPECIALITIES[career - 1] ?? []),
  ].map((id, index) => ({ career, pos: index + 1, base_attr: { [id]: index < 4 ? 50 : 25 } })),
);

/** The price of each skill level, in the order in which players buy them. */
const costs = numbers(1, SKILL_LEVELS).flatMap((lev) =>
  SKILL_POSITIONS.map((pos) => ({
    pos,
    lev,
    loss: [loss(Item.coin, 2000 * lev + 200 * pos), loss(Item.contribution, 10 + 10 * lev)],
  })),
);

/**
 * What a player gets back after buying `total` skill levels. It adds up the first `total` entries
 * of `costs`, so it is right only while that list keeps the order of buying. The index also picks
 * the money inside each price: coins must stay first and contribution second there, as in the list
 * here. The `loss` in the inner function is the price of a row and hides the imported helper.
 */
const refund = (total: number) =>
  [Item.coin, Item.contribution].map((money, index) =>
    gain(money, totalOf(costs.slice(0, total).map(({ loss }) => loss[index]?.num ?? 0))),
  );

/**
 * The last point is chapter 36, the same as CHAPTER_COUNT, so each chapter's id lies within the
 * points. More chapters need a further point.
 */
const lifeOf = curve({
  1: 100_000,
  4: 500_000,
  8: 2_000_000,
  12: 6_000_000,
  18: 25_000_000,
  24: 90_000_000,
  30: 300_000_000,
  36: 900_000_000,
});

/**
 * Chapter ids follow the order of `chapterBosses`. Chapter 10 gives 1,200 guild experience for the
 * kill, 100 contribution for taking part in the damage, and 80 gold with 100,000 coins for the
 * kill. These three rewards are the limit that the check in the exported list allows.
 */
const chapters = chapterBosses.map(({ id: unit_id, name }, index): table.ChapterRow => {
  const id = index + 1;
  return {
    id,
    name,
    unit_id,
    hp: lifeOf(id),
    kill_guild_exp: 200 + 100 * id,
    hurt_award: [contribution(50 + 5 * id)],
    kill_award: [P.gold(30 + 5 * id), P.coin(10_000 * id)],
  };
});

/**
 * Five bands for each chapter: ranks 1, 2, 3, 4 to 10 and 11 to 50, with shares of 10, 8, 7, 5 and
 * 4. In chapter 1 the first rank gets 220 contribution and 40 growth pills, and the last band 88
 * and 16. The ranges are renamed because this table calls them `min` and `max`.
 */
const chapterBands = chapters.flatMap(({ id }) =>
  bands([1, 2, 3, 10, 50], (share) => [contribution(share * (20 + 2 * id)), P.growthPills(share * (3 + id))]).map(
    ({ lower, upper, award }) => ({ dungeon_id: id, min: lower, max: upper, award }),
  ),
);

/**
 * The ranges join without a gap or an overlap, and their order matters: the index is the `grade`
 * that raises the prizes below.
 */
const WORLD_LEVELS = [
  [0, 60],
  [61, 120],
  [121, 999],
] as const;

/**
 * One set of six bands for each boss and world level range, 72 rows in all. The first rank gets
 * 200 contribution and 50,000 coins in the lowest range, and 300 and 150,000 in the highest.
 */
const bossGuildBands = dailyBosses.flatMap(({ id: unit_id }) =>
  WORLD_LEVELS.flatMap(([world_lev_lower, world_lev_upper], grade) =>
    bands([1, 2, 3, 5, 10, 100], (share) => [
      contribution(share * (20 + 5 * grade)),
      P.coin(share * 5000 * (1 + grade)),
    ]).map((band) => ({ ...band, unit_id, world_lev_lower, world_lev_upper })),
  ),
);

/** The prizes in the boxes of the guild war: for the winner, the runner-up, the third place and everybody else. */
const boxAwards = [10, 8, 6, 4].flatMap((share, index) =>
  (
    [
      [contribution(60 * share), 4],
      [P.gold(20 * share), 3],
      [P.fiveStarFragments(share), 2],
      [P.heroOrders(Math.ceil(share / 4)), 1],
    ] as const
  ).map(([prize, weight], at) => ({ id: (index + 1) * 10 + at, type: index + 1, weight, award: [prize] })),
);

/**
 * The keys put two numbers into one where a row belongs to a pair. A skill price has pos * 1000 +
 * lev, so level 15 of position 2 is 2015, which leaves ample room for the 40 levels. The cities
 * are matched to their guards by position, since both lists come from CITIES.
 */
export default [
  fill(
    table.guildLevels,
    P.numbered(numbers(1, GUILD_LEVELS).map((lev) => ({ exp: 1000 * lev * (lev + 1), members: 19 + lev }))),
  ),
  fill(
    table.activeEvents,
    keyedBy(EVENTS, ({ type }) => type),
  ),
  fill(
    table.activeLevels,
    keyedBy([0, ...numbers(1, ACTIVE_LEVELS)].map(activeLevel), ({ lev }) => lev),
    P.checkAward,
  ),

  fill(
    table.skillPositions,
    keyedBy(positions, ({ career, pos }) => career * 10 + pos),
  ),
  fill(
    table.skillCosts,
    keyedBy(costs, ({ pos, lev }) => pos * 1000 + lev),
  ),
  fill(table.skillRefunds, P.numbered(numbers(1, costs.length).map((total) => ({ return: refund(total) })))),

  fill(table.rites, P.numbered(RITES)),
  fill(table.feteChests, {
    1: { count: 1000, award: [contribution(50), P.coin(10_000)] },
    2: { count: 2000, award: [contribution(100), P.coin(15_000)] },
    3: { count: 3000, award: [contribution(200), P.coin(20_000)] },
  }),

  ...monsterGroups([...chapterBosses, ...dailyBosses, ...cityGuards]),
  fill(table.chapters, P.numbered(chapters), ({ hurt_award, kill_award }, needs) =>
    needs.that(hurt_award.length + kill_award.length < 4, 'its screen has room for four rewards, with the experience'),
  ),
  fill(table.chapterBands, P.numbered(chapterBands), P.checkAward),
  fill(table.tryPrices, P.numbered([20, 40, 60, 100].map((gold) => ({ gold })))),

  fill(table.bossRules, { 1: { snatch_rate: 2500, units: dailyBosses.map(({ id }) => id) } }, (_, needs) => {
    // The boss's screen shows its figure. Only heroes have one, so a boss must not be a mere enemy.
    for (const { hero } of dailyBosses) needs.row(figures, hero * 100 + 1);
  }),
  fill(table.bossGuildBands, P.numbered(bossGuildBands)),
  fill(
    table.bossOwnBands,
    P.numbered(
      bands([1, 2, 3, 10, 30, 100, 999], (share) => [
        P.gold(10 * share),
        P.heroExp(3000 * share),
        P.fourStarFragments(share),
      ]),
    ),
    P.checkAward,
  ),

  fillWhole(table.warRules, {
    role_times: { value: 3 },
    win_award: { value: [contribution(100), P.coin(20_000), P.heroExp(5000)] },
  }),
  fill(
    table.warCities,
    P.numbered(
      CITIES.map(([city_name, city_icon], index) => ({
        id: index + 1,
        city_name,
        city_icon,
        city_hero: 2,
        unit_id: cityGuards[index]?.id ?? 0,
      })),
    ),
  ),
  fill(table.warAwards, byId(boxAwards), P.checkAward),
  fill(
    table.crossWarBands,
    P.numbered(
      bands([1, 2, 3, 5, 10, 100], (share) => [P.gold(30 * share), contribution(50 * share)]).map(
        ({ lower, upper, award }) => ({ rank_min: lower, rank_max: upper, award }),
      ),
    ),
  ),
];
