/*
 * Defines the limited draws for heroes, horses, jade and artifacts. The row of each kind merges
 * `prices` and `odds` with its own fields, and `inTurn` gives the rows of a draw their ids and
 * pairs them with calendar runs under the same ids. At the end the runs go to one `schedule`, the
 * rows go to the table of their kind, and `check` tests the items and the odds of a row.
 */
import type { DrawPrize, DrawRow } from '#activities/kinds/drawRows';
import { ARTIFACT_DRAW_LEVEL, LimitedActivity } from '#activities/limited/LimitedConst';
import { artifactDraws, drawLevels, horseDraws, jadeDraws, pointHeroDraws } from '#activities/limited/tables';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { fragmentOf, ofColor } from '#content/artifacts/kinds.data';
import { fill, fillWhole, type References } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { starUpCard } from '#content/heroes/heroItems';
import { horses } from '#content/heroes/horse/horses.data';
import { jadeFeedId, jadeId, jadeKindList } from '#content/heroes/jade/jade.data';
import { horseFragmentId } from '#content/heroes/mountIds';
import { Item, REALM_FRAGMENTS } from '#content/items/items.data';
import {
  fiveStarFragments,
  fourStarFragments,
  growthPills,
  heroId,
  heroOrders,
  summons,
  weaponIron,
} from '#content/items/prizes';
import { gain, loss, needsItems } from '#content/items/rewards';
import { rowNamed } from '#content/kit/rowNamed';
import { HeroConst } from '#heroes/roster/HeroConst';
import { Quality } from '#items/PropsConst';
import { type ConfigReward, itemConfigs } from '#items/tables';
import { GOODS_PER_GOLD_DRAW } from '#shop/recruit/RecruitConst';
import {
  artifactCharms,
  artifactSouls,
  CYCLE,
  forgeStones,
  grass,
  horseOrders,
  horseSouls,
  jadeCharms,
  NEVER,
} from './wares';

/**
 * The role level at which each draw opens. Horses and jade cannot be drawn before players have a place to keep them.
 */
const LEVELS = { pjSetis: 60, charger: HeroConst.HRS_SGC, tgys: HeroConst.YSPAGE_SGC };
/**
 * Sets both `gold_times` and the number in the rules text of the hero and jade draws, so the two
 * agree. The horse draw writes its 50 in both places by hand.
 */
const GOLD_DRAWS = 20;
/**
 * Draw counts for the treasure boxes, matched by position with the rewards passed to `stages`. A
 * sixth reward would get stage 0.
 */
const STAGES = [10, 30, 60, 100, 150];

/**
 * The prices of one draw and of ten draws. Officially, players who pay with gold buy the item `goods`, and get the
 * draws as a bonus.
 */
const prices = (ticket: number, one: number, ten: number, goods: number) => ({
  single_item_loss: [loss(ticket)],
  multi_item_loss: [loss(ticket, 10)],
  single_gold_loss: [loss(Item.gold, one)],
  multi_gold_loss: [loss(Item.gold, ten)],
  single_award: [gain(goods, GOODS_PER_GOLD_DRAW)],
  multi_award: [gain(goods, 10 * GOODS_PER_GOLD_DRAW)],
});

/**
 * The prize classes: the featured one, then the others. Weights are out of 10,000, and the prizes of a class share its
 * weight evenly.
 */
function odds(upClass: string, up_weight: number, ...others: [title: string, weight: number, ...ConfigReward[]][]) {
  // Classes are numbered from 1 with the featured one first, so the others start at 2 and
  // `classes[type - 1]` is the title. The featured class adds no entries to the pool; its weight
  // stays in `up_weight`.
  const pool = others.flatMap(([, weight, ...prizes], index) =>
    prizes.map(({ base_id, num }): DrawPrize => {
      // A weight of 2200 over four prizes gives 550 each. The division can leave fractions, which
      // is why `check` rounds the sum.
      return { type: index + 2, item_id: base_id, number: num, weight: weight / prizes.length };
    }),
  );
  return { up_weight, pool, classes: [upClass, ...others.map(([title]) => title)] };
}

const some = (count: number, ...ids: number[]) => ids.map((id) => gain(id, count));
const stages = (...rewards: ConfigReward[]) =>
  rewards.map((each, index) => ({ stage: STAGES[index] ?? 0, items: [each] }));
/**
 * Puts the shared line about free draws last and numbers them all: two lines passed in become 1
 * and 2, and the shared one becomes 3.
 */
const rules = (...lines: string[]) =>
  [...lines, '每天0点恢复1次免费次数；道具不足时可用元宝抽取'].map((line, index) => `${index + 1}.${line}`).join('\n');
/**
 * For the draws that have `stages`; the hero draw has none and leaves it out.
 */
const BOX_RULE = '本期抽取达到一定次数可开启宝箱，未开启的宝箱将在本期结束后通过邮件发放';

function check({ ups, pool, stages, up_weight }: DrawRow, needs: References): void {
  for (const id of [...ups, ...pool.map(({ item_id }) => item_id)]) needs.row(itemConfigs, id);
  for (const { items } of stages) needsItems(needs, items);
  // The sum starts from the featured weight, so that weight counts towards the 10,000. A class
  // listed without prizes adds nothing to the pool and would leave the sum short.
  needs.that(
    Math.round(pool.reduce((sum, { weight }) => sum + weight, up_weight)) === 10_000,
    'its odds are not whole',
  );
}

// biome-ignore format: a table
const pointHero = (...heroes: string[]) => ({
  ...prices(Item.rollCallOrder, 500, 5000, Item.heroExp),
  name: '点将台', ups: heroes.map(heroId), up_number: 50, ensure: 40, wish_limit: 2, gold_times: GOLD_DRAWS, stages: [],
  desc: rules('选定心愿武将后，每40次点将必得其碎片50个；未选定时改为5星随机碎片', '每名心愿武将每期最多获得2次，保底次数跨期累计', `每天最多用元宝点将${GOLD_DRAWS}次`),
  ...odds('心愿武将', 200,
    ['5星碎片', 1600, ...some(25, ...REALM_FRAGMENTS)],
    ['珍稀道具', 2200, summons(1), heroOrders(3), fiveStarFragments(10), gain(starUpCard(5))],
    ['养成材料', 6000, fourStarFragments(30), growthPills(500), weaponIron(100)],
  ),
});

type Horse = (typeof horses)[number];

const horseNamed = (name: string) => rowNamed(horses, name);
const horseIds = (...names: string[]) => names.map((name) => horseNamed(name).id);

// biome-ignore format: a table
const horse = (first: Horse, second: Horse) => ({
  ...prices(Item.horseOrder, 250, 2000, Item.grass),
  name: '伯乐相马', ups: [first.id, second.id], up_number: 1, ensure: 0, gold_times: 50,
  desc: rules('每期有两匹UP名马，可直接获得，也可得到其碎片', BOX_RULE, '每天最多用元宝相马50次'),
  stages: stages(horseOrders(2), horseSouls(500), gain(horseFragmentId(second), 20), horseOrders(10), gain(first.id)),
  ...odds('UP战马', 80,
    ['橙色战马', 320, ...some(1, ...horseIds('惊帆', '燎原火', '乌云踏雪', '灰影'))],
    ['UP战马碎片', 1200, ...some(3, horseFragmentId(first), horseFragmentId(second))],
    ['紫色战马', 2400, ...some(1, ...horseIds('乌孙', '大宛', '白鹄', '紫骍'))],
    ['养成材料', 6000, horseSouls(50), horseSouls(100), grass(10_000), grass(20_000)],
  ),
});

/**
 * One id for each kind, in the order of `jadeKindList`. `libs` cuts that list after the fourth, so
 * the order decides which library a kind belongs to.
 */
const jades = (color: number) => jadeKindList.map(({ type }) => jadeId(type, color));
const dust = (count: number) => some(count, ...jadeKindList.map(({ type }) => jadeFeedId(type)));

// biome-ignore format: a table
const jade = {
  ...prices(Item.jadeCharm, 220, 2000, Item.heroExp),
  name: '天工玉石', ups: jades(Quality.red), up_number: 1, ensure: 0, gold_times: GOLD_DRAWS, wish_share: 0.7,
  libs: [{ lib_id: 1, lib_name: '属性灵玉', items: jades(Quality.red).slice(0, 4) }, { lib_id: 2, lib_name: '四象灵玉', items: jades(Quality.red).slice(4) }],
  desc: rules('每类红色玉石可选定一枚心愿，雕出该类红色玉石时有70%是它', BOX_RULE, `每天最多用元宝雕琢${GOLD_DRAWS}次`),
  stages: stages(jadeCharms(2), gain(jadeId(1, Quality.orange)), gain(jadeId(2, Quality.orange)), jadeCharms(10), gain(jadeId(2, Quality.red))),
  ...odds('红色玉石', 100,
    ['橙色玉石', 600, ...some(1, ...jades(Quality.orange))],
    ['紫色玉石', 2000, ...some(1, ...jades(Quality.purple))],
    ['大袋玉石粉尘', 2600, ...dust(20)],
    ['玉石粉尘', 4700, ...dust(8)],
  ),
};

const artifactsOf = (color: number) => ofColor(color).map(({ id }) => id);

// biome-ignore format: a table
const artifact = (up: number) => ({
  ...prices(Item.artifactCharm, 220, 2000, Item.forgeStone),
  name: '限时神器', ups: [up], up_number: 1, ensure: 100,
  desc: rules('每100次抽取必得本期神器', BOX_RULE),
  stages: stages(artifactCharms(2), forgeStones(100_000), gain(fragmentOf(up), 20), artifactSouls(50), gain(fragmentOf(up), 40)),
  ...odds('本期神器', 50,
    ['神器碎片', 1950, ...some(2, fragmentOf(up), Item.artifactFragment)],
    ['传说与稀有神器', 2000, ...some(1, ...artifactsOf(3), ...artifactsOf(2))],
    ['材料', 6000, forgeStones(20_000), forgeStones(40_000), artifactSouls(5), gain(Item.ancientIron, 500)],
  ),
});

/**
 * The table rows and the calendar rows for the editions of a draw. The editions follow each other in a cycle: a new one
 * starts every `gap` days.
 */
function inTurn<Row>(
  activity_id: number,
  rows: Row[],
  first_day: number,
  gap: number,
  more: { days: number; lev: number; entrance?: number },
) {
  // Ids have room for 999 editions of an activity: 2503 gives 2503001, 2503002 and 2503003.
  const idOf = (index: number) => activity_id * 1000 + index + 1;
  // A full round takes as long as all the gaps together. The four hero rows, 7 days apart, start
  // on days 1, 8, 15 and 22, and each returns after 28 days.
  const every = gap * rows.length;
  return {
    rows: Object.fromEntries(rows.map((row, index) => [idOf(index), row])),
    runs: rows.map((_, index) => ({
      activity_id,
      unique_id: idOf(index),
      first_day: first_day + gap * index,
      every,
      ...more,
    })),
  };
}

// biome-ignore format: a table
const heroTerms = inTurn(LimitedActivity.pointHero, [
  pointHero('曹操', '郭嘉', '关羽', '赵云', '周瑜', '孙尚香', '吕布', '貂蝉'),
  pointHero('司马懿', '张辽', '诸葛亮', '马超', '孙策', '陆逊', '华佗', '贾诩'),
  pointHero('甄姬', '典韦', '刘备', '张飞', '大乔', '孙权', '董卓', '张角'),
  pointHero('张郃', '夏侯惇', '黄忠', '关银屏', '甘宁', '孙坚', '华雄', '李儒'),
], 1, 7, { days: 7, lev: LEVELS.pjSetis });

/**
 * The order within a pair matters: the first horse is the prize of the last box, at 150 draws, and
 * the second gives 20 fragments at 60.
 */
const horsePairs = [
  horse(horseNamed('赤兔'), horseNamed('的卢')),
  horse(horseNamed('绝影'), horseNamed('爪黄飞电')),
  horse(horseNamed('照夜玉狮子'), horseNamed('乌骓')),
];
/**
 * An edition lasts 10 days of a 14-day gap, which leaves 4 days between editions, and the round of
 * three takes 42 days.
 */
const horseTerms = inTurn(LimitedActivity.horse, horsePairs, 1, 14, { days: 10, lev: LEVELS.charger });
/**
 * With a single row whose gap equals its duration, the same edition follows itself without a
 * break.
 */
const jadeTerms = inTurn(LimitedActivity.jade, [jade], 1, 14, { days: 14, lev: LEVELS.tgys });

const pavilion = { days: 4, lev: ARTIFACT_DRAW_LEVEL };
/**
 * The two single artifacts have a gap of 0, so their `every` is 0 as well. The three of 2503 start
 * `CYCLE` days apart from day 22 on, and each returns after three cycles.
 */
const artifactTerms = [
  inTurn(2501, [artifact(Item.nuwaStone)], NEVER, 0, { ...pavilion, entrance: EEnterType.swing }),
  inTurn(2502, [artifact(Item.heavenPagoda)], 2 * NEVER, 0, { ...pavilion, entrance: EEnterType.midm }),
  inTurn(2503, [Item.xuanyuanSword, Item.panguAxe, Item.kunlunMirror].map(artifact), 22, CYCLE, {
    ...pavilion,
    entrance: EEnterType.propi,
  }),
];

/**
 * `artifactDraws` is filled once for each artifact activity; the ids from `inTurn` keep those rows
 * apart.
 */
export default [
  schedule([heroTerms, horseTerms, jadeTerms, ...artifactTerms].flatMap(({ runs }) => runs)),
  fillWhole(drawLevels, LEVELS),
  fill(pointHeroDraws, heroTerms.rows, check),
  fill(horseDraws, horseTerms.rows, check),
  fill(jadeDraws, jadeTerms.rows, check),
  ...artifactTerms.map(({ rows }) => fill(artifactDraws, rows, check)),
];
