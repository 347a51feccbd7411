/**
 * The tables of four gift activities: the arrow board, the periodic lottery, the floor treasure and the activity boss.
 */

import { BOSS_ROUNDS, BOSS_TRIES, BOSS_TRY_PRICES, GiftText } from '#activities/gifts/SwingGiftConst';
import { type ArrowRow, arrowRows, FLOOR_CELLS, type TreasureRow, treasureRows } from '#activities/gifts/tables';
import { saved } from '#content/build/savedNumbers';
import { byId, fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { needsItems } from '#content/items/rewards';
import { Way } from '#content/items/ways.data';
import { numbered } from '#framework/util/StringUtil';
import type { Amount } from '#items/tables';
import { oddsText } from '#kit/draw/drawRules';
import { type BossRow, bosses, type LotteryRow, lotteries } from '#server/activities/gifts/tables';
import * as the from './goods';
import { forRuns } from './runs.data';

const {
  gold,
  coin,
  heroExp,
  growthPills,
  heroOrders,
  eventRecruitOrders,
  fiveStarFragments,
  fourStarFragments,
  summons,
  heroChoice,
} = the;
const { arrows, spades, weaponIron } = the;

/**
 * `from` is the number of the first shot that can win the prize; 1 means it is available at once.
 */
const prize = (amount: Amount, weight: number, from = 1) => ({ ...amount, weight, from });

/**
 * `loss` holds the arrows for each shot in order: the first is free and all nine take 927. It
 * needs as many entries as there are prizes. The refund of 5 gold in the text repeats `back_gold`.
 * Prizes are numbered from 0 by position further down, so their order matters.
 */
const arrow: ArrowRow = {
  desc: numbered(
    '每雇弓手射出一箭，必得一件尚未获得的奖品，九箭之内全部到手。',
    '第一箭免费，此后每箭所需的雕翎箭逐次增加；越珍贵的奖品越晚射中。',
    '活动结束后，剩余的雕翎箭按每支5元宝回收，通过邮件发放。',
  ),
  record_id: the.heroId('孙尚香'),
  loss: [0, 16, 36, 60, 90, 125, 160, 200, 240],
  price: 10,
  back_gold: 5,
  prizes: [
    ...[
      prize(coin(300_000), 40),
      prize(eventRecruitOrders(5), 10, 3),
      prize(growthPills(500), 30),
      prize(fiveStarFragments(50), 6, 4),
    ],
    prize(the.outfit('孙尚香'), 1, 6),
    ...[
      prize(heroChoice(), 3, 5),
      prize(heroExp(300_000), 40),
      prize(summons(2), 10, 3),
      prize(weaponIron(100), 20, 2),
    ],
  ],
};

/**
 * Task ids follow the order of the list, from 1 to 6. `digits` is how many last digits of a number
 * must match: 3 for the first prize, down to 0, which any number meets.
 */
const lottery: LotteryRow = {
  periods: 6,
  tasks: (
    [
      ['登录游戏', 'login', 1, Way.signIn],
      ['快速作战2次', 'quickIdle', 2, Way.idle],
      ['招募武将10次', 'recruit', 10, Way.recruit],
      ['完成5个日常任务', 'dailyTask', 5, Way.dailyTasks],
      ['消费500元宝', 'spendGold', 500, Way.shop],
      ['任意充值', 'rechargeDay', 1, Way.recharge],
    ] as const
  ).map(([task_name, deed, target, link], index) => ({ id: index + 1, task_name, deed, target, link })),
  classes: [
    { digits: 3, award: [heroChoice(), gold(2000)] },
    { digits: 2, award: [fiveStarFragments(50), gold(500)] },
    { digits: 1, award: [heroOrders(2), growthPills(200)] },
    { digits: 0, award: [gold(20), coin(50_000)] },
  ],
};

/**
 * States in words what `digits` says in the classes above, so both need the same change. This text
 * goes into the text table, not into the row.
 */
const LOTTERY_RULES = numbered(
  '每天为一期，每完成一项任务即得一个奖号，当天24点开奖。',
  '奖号与一等奖号码末三位相同中一等奖，与二等奖末两位相同中二等奖，与三等奖末位相同中三等奖；其余奖号皆得四等奖。',
  '活动最后一天只可领奖，届时未领取的奖品将通过邮件发放。',
);

/**
 * The totals are cells on one floor: 2 + 2 + 4 + 4 + 6 + 8 + 8 = 34. One more cell belongs to the
 * ultimate treasure, so a change to one total must be balanced by another.
 */
const FINDS: [label: string, amount: Amount, total: number][] = [
  ['名将令', heroOrders(), 2],
  ['5星碎片', fiveStarFragments(5), 2],
  ['4星碎片', fourStarFragments(10), 4],
  ['神兵精铁', weaponIron(10), 4],
  ['进阶丹', growthPills(80), 6],
  ['武将经验', heroExp(40_000), 8],
  ['铜钱', coin(60_000), 8],
];

/**
 * Ids come from the position in this list, so a new option belongs at the end if the others are to
 * keep theirs. An option without a level gets 0.
 */
const OPTIONS: [amount: Amount, limit: number, layer: number, lev?: number][] = [
  [heroOrders(5), 30, 1],
  [fiveStarFragments(25), 5, 1],
  [summons(1), 5, 1],
  [the.artifactCharms(5), 5, 1, 80],
  [the.wholeHero('黄忠'), 2, 3],
  [heroChoice(), 1, 5],
];

/**
 * `desc1` and `desc2` are parallel lists joined with commas: the ultimate treasure first with 1
 * cell, then the finds in order. A label must not contain a comma itself. The 60 prices are 20
 * each of 40, 60 and 80, or 3600 for all. The 20 gold in the text repeats `back_gold`.
 */
const treasure: TreasureRow = {
  desc: numbered(
    `每层藏有${FLOOR_CELLS}件宝物，选定终极宝物后即可挖掘。`,
    '挖出终极宝物后可前往下一层，本层随之清空。',
    '活动结束后，剩余的洛阳铲按每把20元宝回收。',
  ),
  desc1: ['终极宝物', ...FINDS.map(([label]) => label)].join(),
  desc2: [1, ...FINDS.map(([, , total]) => total)]
    .map((weight) => oddsText([{ weight }], [{ weight: FLOOR_CELLS }]))
    .join(),
  floors: 30,
  prices: Array.from({ length: 60 }, (_, index) => [40, 60, 80][Math.floor(index / 20)] ?? 0),
  back_gold: 20,
  finds: FINDS.map(([, amount, total]) => ({ ...amount, total })),
  options: OPTIONS.map(([amount, limit, layer, lev = 0], index) => ({ ...amount, id: index + 1, limit, layer, lev })),
};

const BOSS_WARES: [amount: Amount, price: number, limit: number, level?: number][] = [
  [heroChoice(), 6000, 1],
  [fiveStarFragments(10), 600, 5],
  [eventRecruitOrders(), 300, 10],
  [spades(), 60, 35],
  [arrows(10), 150, 10],
  [the.artifactCharms(), 300, 5, 80],
  [growthPills(100), 100, 20],
  [coin(50_000), 50, 0],
];

/**
 * The counts of tries, buys and rounds in the text follow the constants. Stages are listed by
 * rising `hp_stage`, starting at 0. The first two wares count as bargains purely by position, so
 * putting a new ware on top takes the mark from the second and also shifts the ids.
 */
const boss: BossRow = {
  desc: numbered(
    `每日可挑战${BOSS_TRIES}次，还可用元宝购买${BOSS_TRY_PRICES.length}次，每日0点重置。`,
    `每场${BOSS_ROUNDS}回合。首领随主公的等级成长，造成的伤害越高，宝箱与积分越多。`,
    '积分可在积分商城兑换道具。挑战结束后商城保留1天，此后积分清零。',
  ),
  hero_base_id: the.heroId('董卓'),
  strength: 100,
  life: 8000,
  stages: [
    { hp_stage: 0, score: 100, award: [coin(30_000)] },
    { hp_stage: 500, score: 40, award: [heroExp(20_000)] },
    { hp_stage: 1500, score: 40, award: [growthPills(30)] },
    { hp_stage: 3000, score: 60, award: [arrows(2)] },
    { hp_stage: 6000, score: 60, award: [spades()] },
    { hp_stage: 10_000, score: 100, award: [arrows(3), growthPills(50)] },
  ],
  wares: BOSS_WARES.map(([amount, price, limit, level], index) => ({
    id: index + 1,
    gives: [amount],
    price,
    limit,
    level,
    isBargain: index < 2,
  })),
};

export default [
  fill(arrowRows, forRuns({ 3101: arrow }), ({ prizes, loss }, needs) => {
    needsItems(needs, prizes);
    // Before shot `made + 1`, `made` prizes are already gone, so more than that many must be
    // unlocked. Here the unlocked prizes number 3, 4, 6, 7, 8 and then 9: shot 4 has 7 unlocked
    // and at most 3 taken, and shot 9 still finds one.
    const isInReach = loss.every((_, made) => prizes.filter(({ from }) => from <= made + 1).length > made);
    // Equal lengths make the last paid shot take the last prize, with neither left over.
    needs.that(isInReach && prizes.length === loss.length, 'a hire has nothing to win');
  }),
  fill(lotteries, forRuns({ 3601: lottery }), ({ classes }, needs) => {
    for (const each of classes) the.checkAward(each, needs);
  }),
  fill(treasureRows, forRuns({ 3501: treasure }), ({ finds, options }, needs) => {
    needsItems(needs, [...finds, ...options]);
    // The sum starts at 1 for the cell of the ultimate treasure, which is not among the finds: 1 +
    // 34 = 35 has to equal FLOOR_CELLS.
    needs.that(finds.reduce((sum, { total }) => sum + total, 1) === FLOOR_CELLS, 'the finds do not fill a floor');
  }),
  fill(bosses, forRuns({ 4201: boss }), ({ stages, wares }, needs) =>
    needsItems(needs, [...stages.flatMap(({ award }) => award), ...wares.flatMap(({ gives }) => gives)]),
  ),
  saved('arrowPrizes', the.numbered(arrow.prizes, 0), the.goodsOf),
  saved('lotteryTasks', byId(lottery.tasks), ({ deed, target }) => `${deed} (${target})`),
  saved('treasureOptions', byId(treasure.options), the.goodsOf),
  saved('bossWares', byId(boss.wares), ({ gives }) => the.goodsOf(...gives)),
  texts({ [GiftText.lotteryRules]: LOTTERY_RULES }),
];
