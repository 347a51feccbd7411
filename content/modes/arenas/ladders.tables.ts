/*
 * Fills the tables of the competitive ladders: rank rewards, activity chests, purchase prices, the
 * list of cross-server modes and the rules texts. All rank rewards go through `bands`, which pairs
 * BAND_ENDS with SHARES by position, so the two lists must keep the same length. Each ladder
 * passes a function that turns a share into prizes, and a change to SHARES therefore rescales
 * every ladder at once. For example, ranks 4 and 5 form the fourth band with a share of 14, which
 * pays 70 gold and 140 prestige in the daily arena.
 */
import { fill, fillWhole } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import {
  arenaOrders,
  checkAward,
  coin,
  fiveStarFragments,
  gold,
  growthPills,
  numbered,
  recruitOrders,
} from '#content/items/prizes';
import { gain } from '#content/items/rewards';
import { ARENA_ROUNDS } from '#fight/FightConst';
import { green } from '#framework/util/StringUtil';
import type { ConfigReward } from '#items/tables';
import { Border, Bubble, Title } from '#looks/lookIds';
import { HONOURED, IFightType, QUALIFYING_RANK, TEAM_TOKENS } from '#modes/arenas/LadderConst';
import * as table from '#modes/arenas/tables';
import { LAST_DAY } from '#modes/siege/SiegeConst';
import { START_HOUR } from '#modes/tournaments/WarlordsConst';

/** The last rank of each reward band. All ranks in a band get the same reward. */
const BAND_ENDS = [1, 2, 3, 5, 10, 20, 50, 100, 200, 300, 600, 2000];
/** How much each reward band gets, compared with the others. */
const SHARES = [24, 20, 17, 14, 12, 10, 9, 8, 7, 6, 5, 4];

/**
 * The reward bands of a ladder. `looks` lists the titles and other looks that the first bands also get, band by band.
 */
const bands = (awardOf: (share: number) => ConfigReward[], looks: readonly (readonly number[])[] = []) =>
  numbered(
    BAND_ENDS.map((up, index) => ({
      low: (BAND_ENDS[index - 1] ?? 0) + 1,
      up,
      award: [...(looks[index] ?? []).map((id) => gain(id, 1)), ...awardOf(SHARES[index] ?? 0)],
    })),
  );

/**
 * The ring and season rewards scale with the share, while the chests use fixed counts; both kinds
 * of call go through small helpers like this one.
 */
const prestige = (count: number) => gain(Item.prestige, count);
const teamArenaCoins = (count: number) => gain(Item.teamArenaCoin, count);

/**
 * Kept as a constant because text 7511 quotes the free and the bought challenges from it. The
 * price bands in ringPrices cover purchases 1 to 15, three to a price, so raising
 * kf_arena_buy_count calls for more bands there.
 */
const RING = {
  kf_arena_buy_count: { val: 15 },
  kf_arena_free_count: { val: 10 },
  kf_arena_show_rank_num: { val: 256 },
};

// biome-ignore format: a table
const MODES = [
  [IFightType.zhulu, 108, '世界等级108级开启', '', '', 'kf_bg_zl', `每周日${START_HOUR}点开启`],
  [IFightType.duanwei, 100, '玩家等级与世界等级都达到100级开启', 100, '新赛季开始', 'kf_bg_dw', '全天开启'],
  [IFightType.swd, 108, '世界等级108级开启', '', '', 'jm_bg_jmsd', '每周六0点-周日23点开启'],
  [IFightType.siege, 30, '开服天数达到30天且主公等级达到80级', 80, '匹配到对手', 'kf_bg_title5', `每月1日-${LAST_DAY}日开启`],
  [IFightType.dzr, 108, '世界等级108级且主公等级达到115级', 115, '', 'kf_bg_title4', '每周二、四、六开启'],
] as const;

/**
 * The lists of looks follow the bands, not single ranks. In the arena season the first three bands
 * get titles, the fourth (ranks 4 and 5) a border and the fifth (ranks 6 to 10) a bubble; in the
 * ring both of these bands get the bubble. Chests are keyed by the count that opens them, and the
 * team keys 1, 3 and 5 are repeated by hand in text 7806. In crossModes an empty role_cond means
 * that the row states no level for the player.
 */
export default [
  fill(
    table.arenaDailyBands,
    bands((share) => [gold(5 * share), prestige(10 * share)]),
    checkAward,
  ),
  fill(
    table.arenaSeasonBands,
    bands(
      (share) => [gold(30 * share), prestige(60 * share)],
      [[Title.arena1], [Title.arena2], [Title.arena3], [Border.arena], [Bubble.arena]],
    ),
    checkAward,
  ),
  fill(
    table.arenaChests,
    {
      10: { award: [prestige(100), coin(20_000)] },
      20: { award: [prestige(150), arenaOrders(3)] },
      35: { award: [prestige(200), growthPills(100)] },
      50: { award: [prestige(250), recruitOrders(3)] },
      70: { award: [prestige(300), gold(150)] },
      90: { award: [prestige(400), fiveStarFragments(10)] },
      120: { award: [prestige(500), fiveStarFragments(25)] },
    },
    checkAward,
  ),

  fill(
    table.ringBands,
    bands(
      (share) => [gain(Item.ringCoin, 250 * share), gold(25 * share)],
      [[Title.ring1], [Title.ring2], [Title.ring3], [Bubble.ring], [Bubble.ring]],
    ),
    checkAward,
  ),
  fillWhole(
    table.ringPrices,
    [20, 40, 60, 80, 100].map((price, band) => ({ min_count: 3 * band + 1, max_count: 3 * band + 3, gold: price })),
  ),
  fill(table.ringSettings, RING),

  fill(
    table.teamBands,
    bands(
      (share) => [teamArenaCoins(750 * share), gain(Item.strategy, 200 * share)],
      [[Title.teamArena1], [Title.teamArena2], [Title.teamArena3]],
    ),
    checkAward,
  ),
  fill(
    table.teamChests,
    {
      1: { award: [teamArenaCoins(100)] },
      3: { award: [teamArenaCoins(200)] },
      5: { award: [teamArenaCoins(300), gain(Item.heroOrder, 1)] },
    },
    checkAward,
  ),

  fill(
    table.crossModes,
    numbered(
      MODES.map(([type, cond1, cond1_txt, role_cond, cond2_txt, bgImg, down_txt]) => ({
        type,
        fin: 1,
        cond1,
        cond1_txt,
        role_cond,
        cond2_txt,
        bgImg,
        up_txt: '暂未开启',
        down_txt,
      })),
    ),
    ({ bgImg }, needs) => needs.file(`assets/icon/crossFight/${bgImg}.png`),
  ),

  texts({
    7206: '挑战次数已用完',
    7501: `开赛期间，竞技场排名前${QUALIFYING_RANK}的主公方可参赛`,
    7504: '是否消耗全部剩余次数进行扫荡？每次可得胜利奖励，排名不变。',
    7506: '今日的挑战次数已用完',
    7508: '参赛',
    7509: `每周${green('六0点至周日23点')}开赛，世界等级须达到108级。\n竞技场排名${green(`前${QUALIFYING_RANK}`)}的主公可以参赛。`,
    7510: '挑战',
    7511: `战胜排名更高的对手即可${green('取而代之')}，失败则排名不变。\n每天可挑战${green(`${RING.kf_arena_free_count.val}次`)}，另可购买${green(`${RING.kf_arena_buy_count.val}次`)}。${ARENA_ROUNDS}回合内未能取胜即为失败。\n上榜后可以扫荡，每次都按胜利发放奖励。`,
    7512: '奖励',
    7513: `挑战与点赞可得${green('剑门币')}，可在跨服商店使用。\n周日23点按排名通过邮件发放奖励，前三名另有称号，随后重排座次。`,
    7514: '今日购买次数已用完',
    7515: '活动尚未开始，无法扫荡',
    7516: '排行奖励将在周日23:00通过邮件发放',
    7801: '玩法',
    7802: `每周${green('二、四、六')}开启。双方各出${green('三支队伍')}依次交战，胜两场者获胜。\n每次挑战消耗${green(`${TEAM_TOKENS}枚演武令`)}；胜者夺取对方的积分，进攻失败不扣分。`,
    7803: '布阵',
    7804: `同一名武将只能加入一支队伍，队伍的先后可以调换。\n可隐藏${green('1支')}防守队伍，排名前20的主公可隐藏${green('2支')}。`,
    7805: '奖励',
    7806: `每日挑战1、3、5次可开启宝箱，膜拜前三名也有奖励。\n${green('周六23:00')}按排名通过邮件发放奖励，随后积分重置。\n前${HONOURED}名另得称号“龙战于野”与专属聊天气泡。`,
  }),
];
