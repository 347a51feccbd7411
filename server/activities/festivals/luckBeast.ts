import { DEVOTIONS, LUCK_BEAST, rkType } from '#activities/festivals/luckBeast/PropitiousActivityConst';
import { bandsOf, beastActivities, beastWares, devotionsLeft, levelsOf } from '#activities/festivals/luckBeast/tables';
import { activityStatus } from '#framework/ComCt';
import { defineRunState, headerOf, needOpen, openRunOf, runOf } from '#server/calendar/calendar';
import { type Run, worldRuns } from '#server/calendar/runs';
import { DONE, defineFeature, defineState, HOUR, type Player, refuse, wholeNumber } from '#server/core';
import { grant, pay } from '#server/items/rewards';
import { newPurchases } from '#server/kit/exchange';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { onlineMembers, ownGuild } from '#server/modes/guild/guilds';
import { ETaskState } from '#tasks/AcvConst';
import { beastOf, closeBeasts, devotionScores, gifts, guildRanks, keepGifts } from './guildBeasts';
import { boughtOf, sellForPoints } from './pointsShop';
import { mailRank } from './runScores';

const SHOWN_ON_PAGE = 3;
const NO_RUN = { devote_copper_num: 0, devote_silver_num: 0, beast_lev: 0, beast_exp: 0, buy_list: [] };

const state = defineRunState('luckBeast', () => ({
  devote_copper_num: 0,
  devote_silver_num: 0,
  claimed: [] as number[],
  purchases: newPurchases(),
  isRankPaid: false,
  /** By guild: the points for what the player has given to its beast. */
  given: {} as Record<number, number>,
}));

/**
 * The hour in which the client was last told of the beast's progress. It is told once an hour, because simulated
 * members give once an hour.
 */
const heard = defineState('luckBeast.heard', () => ({ hour: 0 }));

const rowOf = ({ unique_id }: Run) => beastActivities.row(unique_id) ?? refuse('活动未开启');
const listedRun = (player: Player) => runOf(player, LUCK_BEAST) ?? refuse('活动已结束');

/**
 * The guild whose beast the player has fed most. The player gets the rewards of that beast, even after leaving the
 * guild.
 */
function fedGuild(player: Player, run: Run): number {
  const { given } = state.of(player, run);
  const [most] = Object.entries(given).sort(([, a], [, b]) => b - a);
  if (most) return Number(most[0]);
  // An older save may have nothing in `given`, although the player has fed a beast in this run. Assume that it was the
  // beast of the player's present guild.
  return devotionScores.of(player, run) > 0 ? player.role.guild_id : 0;
}

const takesPart = ({ role }: Player, fed: number) => fed > 0 && fed === role.guild_id;

function progressOf(player: Player, run: Run, guildId = player.role.guild_id) {
  const beast = beastOf(player.world, run, guildId);
  const { claimed } = state.of(player, run);
  const buy_list = levelsOf(run.unique_id).flatMap(({ lev, award }) => {
    const open = lev <= beast.beast_lev ? ETaskState.finish : ETaskState.doing;
    return lev > 0 ? { lev, award, treasure_status: claimed.includes(lev) ? ETaskState.gain : open } : [];
  });
  return { ...beast, buy_list };
}

function sendState(player: Player): void {
  const run = headerOf(player, LUCK_BEAST);
  const join_flag = Number(takesPart(player, fedGuild(player, run)));
  const mine = run.status === activityStatus.close ? NO_RUN : { ...state.of(player, run), ...progressOf(player, run) };
  player.send(19060, { ...run, ...mine, activity_status: run.status, join_flag });
}

/**
 * The first places of the rankings on the activity's page: that of the players and, if the activity is cross-server,
 * that of the guilds.
 */
function boardsOf(player: Player, run: Run, guildId = player.role.guild_id) {
  const { my_rank, my_score, rank_list } = devotionScores.lookedAtBy(player, run);
  const players = { my_rank, my_value: my_score, rank_data: rank_list.slice(0, SHOWN_ON_PAGE) };
  if (!rowOf(run).is_cross) return [{ ...players, rank_type: rkType.type1 }];
  const { my_guild_rank, my_guild_score, guild_list } = guildRanks(player.world, run, guildId);
  const rank_data = guild_list
    .slice(0, SHOWN_ON_PAGE)
    .map((line) => ({ ...line, name: line.guild_name, score: line.guild_score }));
  return [
    { rank_type: rkType.type2, my_rank: my_guild_rank, my_value: my_guild_score, rank_data },
    { ...players, rank_type: rkType.type3 },
  ];
}

/** Mails the rewards for ranks when the activity ends, and unclaimed rewards for levels when its page closes. */
function settle(player: Player, run: Run): void {
  const fed = fedGuild(player, run);
  if (fed === 0) return;
  const mine = state.of(player, run);
  if (!mine.isRankPaid) {
    for (const { rank_type, my_rank } of boardsOf(player, run, fed)) {
      const board = rank_type === rkType.type2 ? '瑞兽军团排行' : '瑞兽供奉排行';
      mailRank(player, board, my_rank, bandsOf(run.unique_id, rank_type));
    }
  }
  mine.isRankPaid = true;
  const due = progressOf(player, run, fed).buy_list.filter(
    ({ treasure_status }) => treasure_status === ETaskState.finish,
  );
  if (run.status !== activityStatus.close) return;
  mine.claimed.push(...due.map(({ lev }) => lev));
  mailUnclaimed(
    player,
    '瑞兽良缘',
    due.flatMap(({ award }) => award),
  );
}

export const luckBeast = defineFeature({
  name: 'luckBeast',

  requests: {
    19060: sendState,

    19062(player, { type, num }) {
      const run = needOpen(player, LUCK_BEAST);
      const guild = ownGuild(player);
      const devotion = DEVOTIONS.find((each) => each.type === type) ?? refuse('没有这种供品');
      const row = rowOf(run);
      const mine = state.of(player, run);
      if (wholeNumber(num, 1) > devotionsLeft(devotion, row, mine)) refuse('已达捐献上限');
      pay(player, [{ base_id: devotion.base_id, num }]);
      const score = (row.scores[type] ?? 0) * num;
      if (devotion.count) mine[devotion.count] += num;
      player.gain('devote_score', score);
      devotionScores.add(player, run, score);
      gifts.add(player.world, run, guild.id, score);
      mine.given[guild.id] = (mine.given[guild.id] ?? 0) + score;
      player.send(19062, { ...DONE, ...mine, type, score });
      // After a gift, the client assumes that the player gets the rewards of the present guild's beast. Correct this if
      // the player has fed another guild's beast more.
      if (!takesPart(player, fedGuild(player, run))) sendState(player);
      for (const member of onlineMembers(player.world, guild)) member.send(19061, progressOf(member, run));
    },

    19065(player, { lev }) {
      const run = listedRun(player);
      const level = progressOf(player, run).buy_list.find((each) => each.lev === lev) ?? refuse('没有这个奖励');
      if (level.treasure_status !== ETaskState.finish) refuse(level.treasure_status ? '奖励已领取' : '尚未达成');
      const fed = fedGuild(player, run);
      if (fed === 0) refuse('供奉一次后才能领取');
      if (!takesPart(player, fed)) refuse('您主要供奉的是其他军团的瑞兽，奖励将在活动关闭时邮件发放');
      state.of(player, run).claimed.push(lev);
      player.send(19065, { ...DONE, lev });
      grant(player, level.award);
    },

    19066(player) {
      const run = runOf(player, LUCK_BEAST);
      const bought = run ? boughtOf(state.of(player, run).purchases) : [];
      const shop_list = bought.map(({ shop_id, num }) => ({ shop_id, buy_num: num }));
      player.send(19066, { id: run?.unique_id ?? 0, end_time: run?.close_time ?? 0, shop_list });
    },

    19067(player, { shop_id, num }) {
      const run = listedRun(player);
      const { purchases } = state.of(player, run);
      const total = sellForPoints(player, run, {
        ware: beastWares.row(shop_id),
        num,
        currency: 'devote_score',
        purchases,
      });
      player.send(19067, { ...DONE, shop_id, num: total });
    },

    19175(player) {
      const run = listedRun(player);
      player.send(19175, { kf_statues: rowOf(run).is_cross, rank_list: boardsOf(player, run) });
    },

    19176: (player) => player.send(19176, devotionScores.lookedAtBy(player, listedRun(player))),
    19177: (player) => player.send(19177, guildRanks(player.world, listedRun(player), player.role.guild_id)),
  },

  on: {
    activityChanged(player, run) {
      if (run.activity_id !== LUCK_BEAST || run.status === activityStatus.open) return;
      closeBeasts(player.world, run);
      settle(player, run);
      sendState(player);
    },

    heartbeat(player) {
      const hour = Math.floor(player.world.now / HOUR);
      const run = heard.of(player).hour !== hour && player.role.guild_id > 0 && openRunOf(player, LUCK_BEAST);
      if (!run) return;
      heard.of(player).hour = hour;
      player.send(19061, progressOf(player, run));
    },

    guildLeft({ id, simulated, world }, guildId) {
      const run = simulated && worldRuns(world).find(({ activity_id }) => activity_id === LUCK_BEAST);
      if (run) keepGifts(world, run, [{ id, guildId }]);
    },

    guildChanged(player) {
      if (runOf(player, LUCK_BEAST)) sendState(player);
    },
  },
});
