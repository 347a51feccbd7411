/*
 * Fills the tables of daily tasks, activity boxes and achievements from compact tuples. The tuples
 * are first expanded to full rows, with names worded from the deed and its target, and the
 * achievements also get ids, links to the step before and growing rewards from their place in a
 * chain. The export then passes these rows to the tables together with checks of their awards. Ids
 * matter beyond this module, so the order of the targets in a chain is part of the data.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill } from '#content/build/tables';
import * as P from '#content/items/prizes';
import { gain } from '#content/items/rewards';
import { EFunOpenLevel as Opens } from '#framework/GlobalConst';
import type { ConfigReward } from '#items/tables';
import { Title } from '#looks/lookIds';
import { linkOf } from '#tasks/deeds';
import { DAILY_LINKS } from '#tasks/links';
import { achievements, activityBoxes, dailyTasks } from '#tasks/tables';
import { goalName, type WordedDeed } from './goals.data';

/**
 * `value` is how often the deed must be done and `active` is the activity it is worth. Everything
 * after the fifth place is collected as the award, so a row can have several prizes.
 */
type Daily = [id: number, lev: number, deed: WordedDeed, value: number, active: number, ...award: ConfigReward[]];

/** The daily tasks. Saves refer to them by id, and `DAILY_LINKS` has the place where each is done. */
export const DAILY: Daily[] = [
  [1, 1, 'login', 1, 20, P.gold(20), P.coin(3000)],
  [2, Opens.friend, 'friendGift', 3, 10, P.gold(10), P.coin(3000)],
  [3, 1, 'recruit', 1, 20, P.gold(10), P.heroExp(2000)],
  [4, Opens.arena, 'arenaFight', 2, 10, P.gold(10), P.arenaOrders(1)],
  [5, 1, 'quickIdle', 1, 20, P.gold(10), P.growthPills(10)],
  [6, 16, 'towerFight', 1, 10, P.gold(10), P.heroExp(4000)],
  [7, Opens.guild, 'guildDungeonFight', 1, 10, P.gold(10), P.coin(8000)],
  [8, Opens.guild, 'guildRite', 1, 10, P.gold(10), P.coin(8000)],
  [9, 25, 'endlessFight', 1, 10, P.gold(10), P.growthPills(15)],
  [10, 12, 'travel', 2, 10, P.gold(10), P.heroExp(3000)],
  [11, Opens.lilian, 'dungeon', 2, 10, P.gold(10), P.coin(6000)],
  [12, Opens.guild, 'guildHelp', 1, 5, P.gold(5), P.coin(5000)],
  [13, Opens.guild, 'guildBossFight', 1, 5, P.gold(5), P.heroExp(4000)],
  [14, Opens.guild, 'guildBossFight', 2, 5, P.gold(10), P.fourStarFragments(2)],
  [15, Opens.fairyland, 'secretRealmFight', 1, 10, P.gold(10), P.growthPills(30)],
  [16, 140, 'diceRoll', 1, 10, P.gold(10), P.coin(30_000)],
];

/**
 * Login has a fixed name; the other names are worded from the deed and its count, so changing a
 * count changes the name with it.
 */
const daily = DAILY.map(([id, lev, deed, value, active, ...award]) => ({
  id,
  lev,
  deed,
  value,
  active,
  award,
  name: deed === 'login' ? '每日登录' : goalName(deed, value),
}));

/**
 * The activity of the daily tasks adds up to 175, and the last box asks for 100, so a player can
 * skip some tasks. Keep that margin in mind when changing `active` values.
 */
const boxes = [
  { active: 25, award: [P.coin(10_000), P.recruitOrders(1)] },
  { active: 50, award: [P.gold(30), P.growthPills(20)] },
  { active: 75, award: [P.gold(50), P.fourStarFragments(5), P.huntCharms(1)] },
  { active: 100, award: [P.heroOrders(1), P.fiveStarFragments(2), P.heroExp(10_000)] },
];

/** What an achievement gives besides gold, by its position in its chain, from 1. */
type Extra = (step: number) => ConfigReward;
/**
 * Grows with the square of the step: 4000 coins at step 1, 36,000 at step 3.
 */
const purse: Extra = (step) => P.coin(4000 * step * step);
const lessons: Extra = (step) => P.heroExp(2000 * step * step);
const pills: Extra = (step) => P.growthPills(15 * step);
const orders: Extra = (step) => P.recruitOrders(step);
const fragments: Extra = (step) => P.fiveStarFragments(2 * step);
/**
 * Step 8 gives a title in place of recruit orders. In the level chain, which uses this, that is
 * the target of level 100.
 */
const merits: Extra = (step) => (step === 8 ? gain(Title.merit) : orders(step));

/**
 * Targets must rise within a chain, since each step follows the one before. Chain numbers must be
 * unique because ids are built from them.
 */
const CHAINS: [chain: number, deed: WordedDeed, lev: number, extra: Extra, targets: number[]][] = [
  [1, 'level', 1, merits, [10, 20, 30, 40, 50, 60, 80, 100, 120, 150]],
  [2, 'stage', 1, pills, [10, 20, 30, 40, 50, 60, 80, 100, 120]],
  [3, 'power', 1, purse, [10_000, 20_000, 50_000, 100_000, 200_000, 500_000, 1_000_000]],
  [4, 'heroLevel', 1, lessons, [20, 30, 40, 60, 80, 100, 145, 200]],
  [5, 'heroStar', 1, fragments, [6, 7, 8, 9, 10]],
  [6, 'fiveStarHero', 1, fragments, [3, 6, 10, 20, 40, 80]],
  [7, 'recruit', 1, orders, [10, 30, 100, 300, 600, 1000]],
  [8, 'quickIdle', 1, lessons, [5, 15, 30, 60, 120, 300]],
  [9, 'login', 1, purse, [3, 7, 15, 30, 60, 100, 365]],
  [10, 'friends', Opens.friend, purse, [1, 5, 15, 30]],
  [11, 'arenaWin', Opens.arena, (step) => P.arenaOrders(2 * step), [3, 15, 50, 150, 500]],
  [12, 'heroResolve', Opens.taiMiao, lessons, [5, 20, 60, 200]],
  [13, 'travel', 12, (step) => P.travelOrders(step), [5, 20, 60, 200]],
  [14, 'dungeon', Opens.lilian, purse, [6, 30, 100, 300]],
  [15, 'towerFloor', 16, pills, [5, 15, 30, 50, 100]],
  [16, 'guild', Opens.guild, purse, [1]],
  [17, 'guildDungeonFight', Opens.guild, purse, [5, 20, 60, 200]],
  [18, 'summon', Opens.jiangjunfu, (step) => P.swapJade(10 * step), [1, 5, 20, 50]],
  [19, 'endlessStage', 25, pills, [10, 30, 60, 100, 200]],
  [20, 'mazeFight', 30, lessons, [5, 30, 100]],
  [21, 'tombFloor', Opens.adventure, fragments, [2, 5, 10]],
  [22, 'artifactSearch', Opens.godAnimal, (step) => P.artifactCompasses(step), [10, 50, 200]],
  [23, 'tacticActivate', Opens.tactics, fragments, [1, 5, 15]],
  [24, 'veinLevel', 100, fragments, [150, 200]],
  [25, 'jadeDig', 125, (step) => P.shovels(2 * step), [5, 30, 100]],
];

const chains = CHAINS.flatMap(([chain, deed, lev, extra, targets]) =>
  targets.map((client_value, index) => {
    // Each chain owns a block of a hundred ids, so it has room for 99 steps. The third step of
    // chain 3 is 303, with 302 as `prev`; a first step gets `prev` 0. A target put in the middle
    // shifts the later ids, so append new ones at the end.
    const id = 100 * chain + index + 1;
    // Gold rises by 20 a step, and the chain's own extra comes on top. Step 3 of the power chain
    // gives 60 gold and 36,000 coins.
    const award = [P.gold(20 * (index + 1)), extra(index + 1)];
    return {
      id,
      prev: index && id - 1,
      lev,
      deed,
      client_value,
      award,
      name: goalName(deed, client_value),
      type: linkOf(deed),
    };
  }),
);

export default [
  fill(dailyTasks, byId(daily), (row, needs) => {
    // This row check takes the place of the plain `P.checkAward` used for the other tables, so it
    // has to call it itself.
    P.checkAward(row, needs);
    // Login is exempt from needing a link. A new daily task of another kind needs an entry under
    // its id.
    needs.that(row.deed === 'login' || DAILY_LINKS[row.id], 'DAILY_LINKS in src/tasks/links.ts has no way to it');
  }),
  fill(activityBoxes, P.numbered(boxes), P.checkAward),
  fill(achievements, byId(chains), P.checkAward),
  saved('achievements', achievements, ({ deed, client_value }) => `${deed} (${client_value})`),
];
