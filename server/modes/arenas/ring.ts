/*
 * Runs a weekly ladder of places, where beating somebody higher means trading places with them.
 * The ladder is one array of role ids per world: `orderOf` rebuilds it when the week changes,
 * `attack` swaps entries in it, and ranks are positions in it. Requests pass their checks first,
 * then spend a try, then fight, and finish by sending the new state. Since opponents are offered
 * for their place, each swap also renews the offers that it made outdated through
 * `changeOpponents`. Entry depends on the arena's board, and rank rewards are mailed when the open
 * phase ends.
 */
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { EPromptType } from '#hub/city/NCityConst';
import { BASE_ID_SWD } from '#items/PropsConst';
import { priceOfBuy } from '#kit/tries/tryRules';
import { EVType, IFightType, QUALIFYING_RANK } from '#modes/arenas/LadderConst';
import { ringBands, ringPrices, ringSettings } from '#modes/arenas/tables';
import {
  DONE,
  defineFeature,
  definePeriod,
  defineState,
  defineWorldState,
  type Player,
  refuse,
  timeInto,
  type World,
} from '#server/core';
import { showLive } from '#server/fight/records';
import { grant, Notice } from '#server/items/rewards';
import { defineTries } from '#server/kit/tries';
import { sendMail } from '#server/social/mail';
import { did } from '#server/tasks/deeds';
import { type Duel, defineLog, defineWatch, duelFields, exhibitors } from './duels';
import { hasLevelsFor, ignoresHours, needLevelsFor } from './hours';
import { arenaBoard } from './local';
import { cardOf, contender, defineOffers, pickNear, playerOf } from './opponents';
import { defineWorship, rankLetter } from './prizes';
import { clash } from './squads';

const CHALLENGERS = 5;
/** How far up a player can challenge others, as a share of the way to the top. */
const REACH = 0.3;
const LOWEST_SIMULATED_LEVEL = 60;
const TOP_RANKS = 10;

const coins = (num: number) => [{ base_id: BASE_ID_SWD, num }];
const WIN_AWARD = coins(60);
const DEFEAT_AWARD = coins(30);
const WORSHIP_AWARD = coins(20);
/**
 * A missing setting counts as 0, which means no tries or an empty list, depending on the key.
 */
const setting = (key: string) => ringSettings.row(key)?.val ?? 0;

/**
 * The ladder is open for 47 hours, from 5 days into the week until 6 days and 23 hours. The last
 * hour is `over`: the ranks are final, but the ladder has not been rebuilt yet.
 */
const weeks = definePeriod({ days: 7, phases: { waiting: 0, open: timeInto(5), over: timeInto(6, 23) } });
const ladder = defineWorldState('ring', () => ({ week: 0, ids: [] as number[] }));
const career = defineState('ring.career', () => ({ bestRank: 0 }));
const log = defineLog<Duel>('ring.log');
const watch = defineWatch('ring.watch', EPromptType.ring, '剑门论剑');
const worship = defineWorship('ring.worship', (world) => orderOf(world).slice(0, 3), WORSHIP_AWARD);
const tries = defineTries('ring.tries', {
  free: () => setting('kf_arena_free_count'),
  buyLimit: () => setting('kf_arena_buy_count'),
  price: (ordinal) => priceOfBuy(ringPrices.value ?? [], ordinal),
});
const offers = defineOffers('ring.offers', (player) => {
  const others = orderOf(player.world).filter((id) => id !== player.id);
  // The number of players above this one. Rank 101 gives 100. Without a rank, `rankOf` is 0 and
  // everybody on the ladder counts as above.
  const place = (rankOf(player) || others.length + 1) - 1;
  // At place 100 the reach is 30, so the five opponents come from ranks 71 to 100, one from each
  // block of six. Near the top the minimum of 5 applies and `pickNear` shifts the window: the
  // leader is offered ranks 2 to 6.
  const above = Math.max(CHALLENGERS, Math.round(place * REACH));
  return pickNear(player.dice, { others, place, above, below: 0 }, CHALLENGERS);
});

/**
 * The role ids on the ladder, the first place first. Each week begins with the simulated players, in order of power.
 */
function orderOf(world: World): number[] {
  const saved = ladder.of(world);
  const { number } = weeks.at(world);
  // The new week is noticed on the first read, without a timer. Real players vanish from the
  // ladder here and have to win a place again.
  if (saved.week !== number) {
    // `filter` makes a new array, so sorting it leaves `world.simulated` in its own order.
    const entrants = world.simulated.filter(({ lev }) => lev >= LOWEST_SIMULATED_LEVEL).sort((a, b) => b.fc - a.fc);
    saved.week = number;
    saved.ids = entrants.map(({ rid }) => rid);
  }
  // This is the saved array itself, not a copy. `attack` relies on that to swap places, so other
  // callers must not modify it.
  return saved.ids;
}

/**
 * Gives 0 for a player who is not on the ladder, because `indexOf` returns -1. Callers use this
 * with `||` and `> 0`.
 */
const rankOf = ({ world, id }: Player) => orderOf(world).indexOf(id) + 1;
const isRunning = (player: Player) => weeks.at(player.world).phase === 'open' || ignoresHours(player);

function isQualified(player: Player): boolean {
  const arenaRank = arenaBoard.rankOf(player);
  // A place on the ladder is enough for the rest of the week, even if the player's arena rank
  // drops below the limit later.
  return rankOf(player) > 0 || (arenaRank > 0 && arenaRank <= QUALIFYING_RANK);
}

function needEntry(player: Player): void {
  needLevelsFor(player, IFightType.swd);
  if (!isRunning(player)) refuse('活动尚未开始');
  if (!isQualified(player)) refuse(`竞技场排名前${QUALIFYING_RANK}方可参赛`);
}

/**
 * `index` is the position in the list that is sent, which equals the rank only in lists of the
 * first places. For challengers the caller passes the position, since request 14212 hands it back
 * to `offers.at`.
 */
const rowOf = (player: Player, index = rankOf(player)) => ({
  ...contender(player),
  index,
  rank: rankOf(player),
  is_robot: 0,
});

function sendChallengers(player: Player): void {
  player.send(14214, { ...DONE, enemy_list: offers.of(player).map((enemy, index) => rowOf(enemy, index + 1)) });
}

function sendState(player: Player): void {
  const { world } = player;
  const isOpen = hasLevelsFor(player, IFightType.swd);
  const { left, buysLeft } = tries.of(player);
  player.send(14211, {
    ...DONE,
    my_rank_lev: isOpen ? rankOf(player) : 0,
    remain_count: left,
    remain_buy_count: buysLeft,
    next_time: isRunning(player) ? 0 : weeks.nextStart(world, 'open'),
    end_time: weeks.nextStart(world, 'over'),
    can_challenge: Number(isOpen && isQualified(player)),
  });
  if (isOpen) sendChallengers(player);
  if (watch.isUnread(player)) player.send(14223, DONE);
}

/**
 * Renews the offers of opponents after two players have changed places. Everybody who was offered the fallen player
 * gets new opponents, too: beating the fallen player would no longer win the place that they were offered.
 */
function changeOpponents(risen: Player, fallen: Player): void {
  // The two fighters are left out of the notice: `attack` informs the defender itself, and a
  // challenger gets the new list at the end of request 14212.
  const others = offers.whoSees(fallen).filter((player) => player !== risen && player !== fallen);
  for (const player of [risen, fallen, ...others]) offers.renew(player);
  for (const player of others) player.send(14225, DONE);
}

/**
 * Fights a challenge. If the attacker beats a player with a higher rank, the two change places. An attacker without a
 * rank counts as the last.
 */
function attack(attacker: Player, defender: Player): Duel {
  // The defender must be on the ladder. With rank 0, `to < from` would hold and the swap would
  // write to index -1.
  const { world } = attacker;
  const { won, id } = clash(ERoundFightType.swd, [attacker, embattleType.base], [defender, embattleType.swdDf]);
  const order = orderOf(world);
  // Both ranks are read before the swap. An attacker without a rank gets the place after the last,
  // so the swap lengthens the array: on a ladder of 100, beating rank 40 puts the attacker at 40
  // and the defender at 101.
  const from = rankOf(attacker) || order.length + 1;
  const to = rankOf(defender);
  const climbed = won && to < from ? from - to : 0;
  if (climbed > 0) {
    order[to - 1] = attacker.id;
    order[from - 1] = defender.id;
  }
  // Built after the swap, so `point` holds the new ranks. If rank 30 beats rank 12, the attacker
  // gets 12 with a change of 18, and the defender 30 with -18. An unranked attacker who loses has
  // 0.
  const duel = {
    id,
    time: world.now,
    won,
    records: [id],
    attacker: { ...contender(attacker), point: rankOf(attacker), change: climbed },
    defender: { ...contender(defender), point: rankOf(defender), change: -climbed },
  };
  log.add(duel, attacker, defender);
  // Judged by the defender's rank before the fight, so failed attacks on the top ranks are listed
  // as well.
  if (to <= TOP_RANKS) log.addTop(world, duel);
  watch.attacked(attacker, defender);
  if (climbed > 0) changeOpponents(attacker, defender);
  defender.send(14223, DONE);
  defender.send(14225, DONE);
  return duel;
}

const recordRow = ({ id, time, won, attacker: a, defender: d }: Duel) => ({
  record_id: id,
  time,
  is_atk_win: Number(won),
  atk_name: a.name,
  atk_rank: a.point,
  atk_zone_id: a.zone_id,
  atk_id: a.id,
  atk_looks: a.looks,
  def_name: d.name,
  def_rank: d.point,
  def_zone_id: d.zone_id,
  def_id: d.id,
  def_looks: d.looks,
});

const firstPlaces = (world: World, count: number) =>
  orderOf(world)
    .slice(0, count)
    .map((id) => rowOf(playerOf(world, id)));

export const ring = defineFeature({
  name: 'ring',
  requests: {
    14211: sendState,

    14212(player, { index, id }) {
      needEntry(player);
      const enemy = offers.at(player, index.dataNum, id.dataNum);
      // A saved opponent may have lost their place when the ladder was rebuilt. `attack` needs a
      // ranked defender, and refusing here comes before a try is spent.
      if (rankOf(enemy) === 0) refuse('对手已变化，请刷新');
      tries.use(player);
      const duel = attack(player, enemy);
      const { point: s_rank, change: s_rank_change } = duel.attacker;
      const { point: t_rank, change: t_rank_change } = duel.defender;
      const award = grant(player, duel.won ? WIN_AWARD : DEFEAT_AWARD, Notice.silent);
      const best = career.of(player);
      // A best rank of 0 means none yet, and a plain minimum would keep it at 0 forever. Ranks of
      // 40, 55 and 12 in turn leave 40, 40 and 12. An unranked loser is skipped.
      if (s_rank > 0) best.bestRank = Math.min(best.bestRank || s_rank, s_rank);
      did(player, 'ringFight');
      player.send(14219, { ...DONE, ...duelFields(duel), s_rank, s_rank_change, t_rank, t_rank_change, award });
      showLive(player, duel.id);
      sendState(player);
    },

    14213(player) {
      needLevelsFor(player, IFightType.swd);
      offers.renew(player);
      sendChallengers(player);
    },

    14215(player) {
      const { fc, name, guild_name, lev, looks } = player.role;
      player.send(14215, {
        ...DONE,
        my_rank: rankOf(player),
        my_max_rank: career.of(player).bestRank,
        my_fc: fc,
        my_name: name,
        my_guild_name: guild_name,
        my_lev: lev,
        my_looks: looks,
        rank_list: firstPlaces(player.world, setting('kf_arena_show_rank_num')),
      });
    },

    14216(player) {
      const top_rank_list = firstPlaces(player.world, 3).map((row) => ({
        ...row,
        ...worship.of(player, row.rank, row.id),
      }));
      player.send(14216, { ...DONE, top_rank_list });
    },

    14217(player, { type }) {
      const { world } = player;
      needLevelsFor(player, IFightType.swd);
      // These are real challenges that can change the ladder. They run before the reply is built,
      // so that the list below can already include them.
      if (type === EVType.top)
        for (const pair of exhibitors(world, orderOf(world), log.ofTop(world)[0])) attack(...pair);
      player.send(14217, {
        ...DONE,
        type,
        my_list: (type === EVType.top ? log.ofTop(world) : log.of(player)).map(recordRow),
      });
    },

    14218(player, { rank, id }) {
      needLevelsFor(player, IFightType.swd);
      // The id goes along with the rank, so that `give` can refuse if somebody else has taken that
      // place since the client loaded the list.
      worship.give(player, rank, id.dataNum);
      player.send(14218, { ...DONE, rank });
    },

    14220(player, { id }) {
      const enemy = playerOf(player.world, id.dataNum);
      player.send(14220, { ...DONE, ...cardOf(enemy, embattleType.swdDf), rank: rankOf(enemy), is_robot: 0 });
    },

    14221(player) {
      needEntry(player);
      tries.buy(player);
      player.send(14221, DONE);
    },

    /** Sweeps: uses all remaining tries at once, each for the reward of a win. */
    14222(player) {
      needEntry(player);
      // Sweeping involves no fight, so it can't win a first place on the ladder.
      if (rankOf(player) === 0) refuse('上榜后方可扫荡');
      // With no tries left, the count is still 1, so `tries.use` is called and the loop isn't
      // silently skipped. With 4 left, the sweep uses four tries, grants the 60 coins four times
      // and counts as four fights.
      const count = Math.max(1, tries.of(player).left);
      for (let swept = 0; swept < count; swept++) tries.use(player);
      grant(player, WIN_AWARD, Notice.popup, count);
      did(player, 'ringFight', count);
      sendState(player);
    },

    14224: watch.read,
  },
  settles: [
    weeks.atPhaseEnd('ring.week', (world, { phase }) => {
      for (const player of world.allPlayers()) {
        // The end of `over` is the end of the week. The ladder is rebuilt after it, so offers from
        // the old one are dropped.
        if (phase === 'over') offers.renew(player);
        // Ranks are paid at the end of `open`, while the week's ladder still exists. In the other
        // phases and for unranked players the rank is 0, which matches no band as long as the
        // bands start at 1.
        const rank = phase === 'open' ? rankOf(player) : 0;
        const band = ringBands.rows().find(({ low, up }) => low <= rank && rank <= up);
        if (band) sendMail(player, { ...rankLetter('剑门论剑排名奖励')(rank), rewards: band.award });
      }
    }),
  ],
  on: {
    newDay: sendState,
    heartbeat(player) {
      // The rank equals the index of the next player below, so rank 12 is raided from ranks 13 to
      // 17. Those are the ones who can gain a place by winning. Unranked players have no
      // candidates, which also keeps `attack` from getting a defender without a rank.
      const below = () => (isRunning(player) && rankOf(player) > 0 ? orderOf(player.world).slice(rankOf(player)) : []);
      const raider = watch.raider(player, () => below().slice(0, CHALLENGERS));
      if (raider) attack(raider, player);
    },
  },
});
