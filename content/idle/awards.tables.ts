/*
 * Computes the rows for the boss awards and the opening tasks, and passes them to `fill` together
 * with a check of their items and pictures. A stage takes its ordinary reward from `FIRST_AWARDS`
 * or, failing that, from the formula in `laterAward`. `GOALS` adds a second, advertised prize to
 * some of those stages. Each `Prize` carries its reward together with the columns that show it,
 * and the rows are made by splitting the two apart again.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill, type References } from '#content/build/tables';
import { memberNamed } from '#content/heroes/cast/cast.data';
import { equipmentSet } from '#content/heroes/equipment/gearIds';
import { FRAGMENTS_PER_HERO } from '#content/heroes/heroItems';
import { Item } from '#content/items/items.data';
import { gain, needsItems } from '#content/items/rewards';
import { EOGST } from '#idle/HangupConst';
import { bossAwards, openingTasks, type RewardColumn, type ShowColumns } from '#idle/tables';
import type { Amount } from '#items/tables';
import { campaign, STAGES_PER_CHAPTER } from './campaign.data';
import { rewardColumn } from './rewardColumn';

interface Prize extends ShowColumns {
  reward: Amount;
}

/** Enough fragments to make this hero. */
function hero(name: string): Prize {
  // The hero's star decides the number of fragments, so a change of star in the cast changes the
  // award too.
  const { id, star } = memberNamed(name);
  const reward = gain(id, FRAGMENTS_PER_HERO[star]);
  return { reward, show_type: EOGST.wj, show_res: id, show_title: 'hero', show_name: name };
}

const heroOrders = (count: number): Prize => ({
  reward: gain(Item.heroOrder, count),
  show_type: EOGST.item,
  show_res: Item.heroOrder,
  show_title: 'gift',
  show_name: `名将令×${count}`,
});

const NO_GOAL: ShowColumns = { show_type: 0, show_res: 0, show_title: '', show_name: '' };

/** The rewards of the first stages include a whole line-up, so that nobody depends on lucky draws. */
const FIRST_AWARDS: Record<number, Amount[]> = {
  1: [
    hero('魏延').reward,
    ...equipmentSet(1)
      .slice(0, 2)
      .map((id) => gain(id)),
  ],
  2: [gain(Item.heroExp, 1500), gain(Item.coin, 5000), gain(Item.gold, 100)],
  3: [hero('鲁肃').reward, gain(Item.recruitOrder, 1)],
  5: [gain(Item.recruitOrder, 2), gain(Item.heroExp, 3000), gain(Item.gold, 50)],
  8: [hero('庞统').reward, gain(Item.coin, 10_000)],
};

/**
 * Only stages in `awardStages` look here, so a key that is neither a multiple of five nor in
 * `FIRST_AWARDS` would have no effect.
 */
const GOALS: Record<number, Prize> = {
  25: heroOrders(3),
  40: hero('黄忠'),
  60: heroOrders(10),
  80: hero('马超'),
  100: heroOrders(10),
  120: hero('吕布'),
};

const OPENING_GIFTS: [id: number, stage: number, prize: Prize][] = [
  [1, 4, hero('黄月英')],
  [2, 10, hero('张飞')],
  [3, 15, heroOrders(2)],
  [4, 20, hero('关羽')],
  [5, 30, hero('刘备')],
];

function heroAward(stage: number): Amount {
  // Multiples of 20 are also multiples of 10, so this test must come first.
  if (stage % 20 === 0) return gain(Item.fiveStarFragment, 25);
  if (stage % 10 === 0) return gain(Item.fourStarFragment, 30);
  return gain(Item.recruitOrder, 3);
}

/**
 * Stage 15 gives 3 recruit orders, 30 growth pills, 7500 coins and 50 gold. Stage 40 gives 25
 * five-star fragments, 80 growth pills, a summons instead of the coins, and 200 gold.
 */
const laterAward = (stage: number): Amount[] => [
  heroAward(stage),
  gain(Item.growthPill, 2 * stage),
  // The general's office opens at about stage 30. From then on, every tenth stage gives a summons, so that players can
  // follow the tutorial of the office.
  stage >= 30 && stage % 10 === 0 ? gain(Item.summons) : gain(Item.coin, 500 * stage),
  gain(Item.gold, stage % 20 === 0 ? 200 : 50),
];

/**
 * Six chapters of 20 stages make 24 entries, from 5 to 120.
 */
const everyFifth = Array.from({ length: (campaign.length * STAGES_PER_CHAPTER) / 5 }, (_, index) => 5 * index + 5);
/**
 * Stage 5 is in both lists, and the set keeps it once. The keys become numbers first, because the
 * string "5" and the number 5 would count as different.
 */
const awardStages = [...new Set([...Object.keys(FIRST_AWARDS).map(Number), ...everyFifth])].sort((a, b) => a - b);

const awards = awardStages.map((stage_id) => {
  // Without a goal, `prize` is undefined, which leads to a `show_sign` of 0 and an empty goal
  // reward below.
  const { reward: prize, ...shown } = GOALS[stage_id] ?? { reward: undefined, ...NO_GOAL };
  const reward = rewardColumn(FIRST_AWARDS[stage_id] ?? laterAward(stage_id));
  return {
    stage_id,
    reward,
    show_sign: Number(prize !== undefined),
    goal_reward: rewardColumn(prize ? [prize] : []),
    ...shown,
  };
});

const tasks = OPENING_GIFTS.map(([id, stage_id, { reward, ...shown }]) => ({
  id,
  name: `通关主线第${stage_id}关`,
  stage_id,
  reward: rewardColumn([reward, gain(Item.gold, 100)]),
  tips: '还差[0]关',
  ...shown,
}));

function check(row: ShowColumns & { reward: RewardColumn; goal_reward?: RewardColumn }, needs: References): void {
  needsItems(needs, [...Object.values(row.reward), ...Object.values(row.goal_reward ?? {})]);
  if (row.show_type === EOGST.item) needs.file(`assets/icon/item/${row.show_res}.png`);
  if (row.show_title) needs.file(`assets/icon/stageAwd/title/zz_artf_${row.show_title}.png`);
}

/**
 * Boss awards are keyed by their position, not by their stage: stages 1, 2, 3, 5 and 8 get the
 * keys 1 to 5, and stage 10 gets 6. A new early stage therefore shifts the keys of all later rows.
 */
export default [
  fill(bossAwards, Object.fromEntries(awards.map((award, index) => [index + 1, award])), check),
  fill(openingTasks, byId(tasks), check),
  saved('openingGifts', openingTasks, ({ stage_id }) => `stage (${stage_id})`),
];
