/*
 * Runs a ladder in which one challenge is a series of fights, the attacker's teams against the
 * defender's teams in the same positions. A challenge picks an offered opponent, pays tokens and
 * goes through `attack`, which holds the fights, moves the points and logs the match. The request
 * handler then adds the reward, the best rank, new offers and the records for playback. The
 * heartbeat sends raiders through the same `attack`, but without that second half. At the end of
 * the Saturday phase the board is paid out first and cleared afterwards.
 */
import { ERoundFightType } from '#fight/FightConst';
import { TeamTypes } from '#formation/EmbattleConst';
import { EPromptType } from '#hub/city/NCityConst';
import { BASE_ID_DZR } from '#items/PropsConst';
import { Bubble, Title } from '#looks/lookIds';
import {
  ERecordStatus,
  HONOURED,
  IFightType,
  maxHidden,
  START_POINTS,
  TEAM_TOKENS,
  TeamSide,
  TOKEN,
} from '#modes/arenas/LadderConst';
import { teamBands, teamChests } from '#modes/arenas/tables';
import {
  DONE,
  defineDailyState,
  defineFeature,
  definePeriod,
  defineState,
  type Player,
  refuse,
  timeInto,
  type World,
} from '#server/core';
import { lineUpOf, setLineUp, startingPlaces } from '#server/formation/lineUps';
import { arenaTypes, postings } from '#server/formation/teams';
import { grant, Notice, pay } from '#server/items/rewards';
import { defineBoard } from '#server/ranks/boards';
import { grantLook } from '#server/settings/looks';
import { did } from '#server/tasks/deeds';
import { defineLog, defineWatch, duelFields, resultFor } from './duels';
import { hasLevelsFor, ignoresHours, needLevelsFor } from './hours';
import { contender, defineOffers, playerOf } from './opponents';
import { climb, movePoints, pointsOn, rivalsOn } from './points';
import { bandsOf, defineChests, defineWorship, rankLetter } from './prizes';
import { loggedFights, type Match, type MatchFight, offerSeries } from './series';
import { clash, teamOf } from './squads';

const { arenaAttack, arenaDefence } = TeamTypes;
const LISTED = 100;
const coins = (num: number) => [{ base_id: BASE_ID_DZR, num }];

/** The arena is open on Tuesday, Thursday and Saturday. The season ends on Saturday at 23:00. */
const weeks = definePeriod({
  days: 7,
  phases: {
    monday: 0,
    tuesday: timeInto(1),
    wednesday: timeInto(2),
    thursday: timeInto(3),
    friday: timeInto(4),
    saturday: timeInto(5),
    settled: timeInto(5, 23),
  },
});
/**
 * These are names of phases in `weeks`, and `isRunning` compares them with the current phase.
 * Saturday's phase stops when `settled` begins, so the arena is closed from 23:00 that day until
 * Tuesday.
 */
const OPEN_DAYS = ['tuesday', 'thursday', 'saturday'] as const;

/**
 * Newcomers begin with the points of simulated players far below their level, because few newcomers have eighteen grown
 * heroes.
 */
export const board = defineBoard('teamArena', {
  // Below level 40 a simulated player has no points. From there on, each level is worth 5 points
  // and luck up to 20 for each whole unit. At level 80 with a luck of 0.5 the climb ends at 5 * 20
  // + 10 = 110 points above `START_POINTS`, at level 40 with no luck at 100 below it.
  simulated({ lev }, chance) {
    const end = START_POINTS + Math.round(5 * (lev - 60) + 20 * chance.luck);
    return lev < 40 ? 0 : climb(START_POINTS, end, chance);
  },
});
/**
 * The best players in order of rank. Worship and the list in 31811 both use this, so that a place
 * means the same player in both.
 */
const firstIds = (world: World, count: number) =>
  board
    .standings(world)
    .slice(0, count)
    .map(({ id }) => id);

/**
 * Counts only challenges that the player makes, not attacks by others. The daily chests depend on
 * this number.
 */
const today = defineDailyState('teamArena.today', () => ({ challenges: 0 }));
/**
 * A `bestRank` of 0 means that there is none yet. A new season doesn't reset it.
 */
const career = defineState('teamArena.career', () => ({ bestRank: 0 }));
const offers = defineOffers('teamArena.offers', (player) => rivalsOn(board, player));
const log = defineLog<Match>('teamArena.log');
const watch = defineWatch('teamArena.watch', EPromptType.teamArena, '龙战于野');
const worship = defineWorship('teamArena.worship', (world) => firstIds(world, 3), coins(20));
const chests = defineChests('teamArena.chests', {
  subject: '龙战于野每日挑战',
  table: teamChests,
  periodOf: ({ day }) => day,
  countOf: (player) => today.of(player).challenges,
});

const isRunning = (player: Player) =>
  ignoresHours(player) || OPEN_DAYS.some((day) => day === weeks.at(player.world).phase);

/**
 * Worship checks the level alone, so it also works on days when the arena is closed.
 */
function needEntry(player: Player): void {
  needLevelsFor(player, IFightType.dzr);
  if (!isRunning(player)) refuse('活动未开启');
}

/**
 * A player's teams as the client shows them. The heroes of a hidden team are only sent to the player (`isOwn`), not to
 * opponents.
 */
function postedTeams(player: Player, types: readonly number[], isOwn: boolean) {
  // A mark only hides a team while the player's rank allows it. If two defence teams are marked
  // and `maxHidden` gives 1, the one that comes first in `arenaDefence` is hidden and the other is
  // shown. The marks themselves stay, so a change of rank can change what opponents see.
  const marked = arenaDefence.filter((type) => postings.of(player).hidden[type]);
  const hidden: number[] = marked.slice(0, maxHidden(board.rankOf(player)));
  return types.map((type) => {
    const isHidden = hidden.includes(type);
    // For opponents, a hidden team is built from no heroes at all, so its power doesn't give
    // anything away either. `is_hide` still tells them that the team is hidden.
    const { fc, hero_list } = teamOf(player, isHidden && !isOwn ? [] : lineUpOf(player, type).members);
    return { fc, type, is_hide: Number(isHidden), s_hero_list: hero_list };
  });
}

function sendTeams(player: Player, side: number): void {
  player.send(31820, { type: side, embattle_list: postedTeams(player, arenaTypes(side), true) });
}

/**
 * The `index` counts from 1 and comes back from the client as `order` when it picks an opponent.
 */
const enemiesOf = (player: Player) =>
  offers
    .of(player)
    .map((enemy, index) => ({ ...contender(enemy), index: index + 1, is_robot: 0, point: pointsOn(board, enemy) }));

function sendState(player: Player): void {
  const { world } = player;
  player.send(31801, {
    log_read_st: watch.isUnread(player) ? ERecordStatus.wait : ERecordStatus.see,
    point: pointsOn(board, player),
    history_top_pos: career.of(player).bestRank,
    my_rank_lev: board.rankOf(player),
    status: Number(isRunning(player)),
    open_time: Math.min(...OPEN_DAYS.map((day) => weeks.nextStart(world, day))),
    end_time: weeks.nextStart(world, 'settled'),
    total_num: today.of(player).challenges,
    target_awards: chests.list(player),
    enemy_list: enemiesOf(player),
  });
}

/**
 * Holds all fights, even if the first ones already decide the match. Both challenges and raids
 * come through here, so whatever concerns only a challenger, such as tokens and rewards, belongs
 * in 31802.
 */
function attack(attacker: Player, defender: Player): Match {
  const { world } = attacker;
  const fights = arenaAttack.map((type, index): MatchFight => {
    const { teams, ...fight } = clash(ERoundFightType.dzrVd, [attacker, type], [defender, arenaDefence[index] ?? 0]);
    return { ...fight, teams: teams.map((team) => ({ ...team, index: index + 1 })) };
  });
  // The attacker needs more than half of the fights: of three, 2 wins are enough because 2 > 1.5.
  // With an even number, a draw would count as a defeat.
  const won = fights.filter((fight) => fight.won).length > fights.length / 2;
  const records = fights.map(({ id }) => id);
  // The smallest record id also serves as the id of the match. The log sends it to the client,
  // which returns it in 31810 to get the single fights.
  const match = {
    id: Math.min(...records),
    time: world.now,
    won,
    records,
    fights,
    ...movePoints(board, attacker, defender, won),
  };
  log.add(match, attacker, defender);
  watch.attacked(attacker, defender);
  // `movePoints` has run by now, while `match` was built, so both players get their new points and
  // ranks.
  for (const player of [attacker, defender])
    player.send(31821, { point: pointsOn(board, player), my_rank_lev: board.rankOf(player) });
  defender.send(31807, DONE);
  return match;
}

/**
 * The codes for a result differ between replies. A fight is 1 or 2 here, the whole match in 31803
 * is 1 or -1, and the log uses 1 or 0.
 */
const combatList = ({ fights, attacker, defender }: Match) =>
  fights.map(({ id, won, teams }, index) => ({
    result: won ? 1 : 2,
    record_id: id,
    index: index + 1,
    fighter_list: teams.map(({ hero_list }, side) => ({
      group_1: side + 1,
      name_1: (side === 0 ? attacker : defender).name,
      hero_list_1: hero_list,
    })),
  }));

/**
 * The board has to be cleared before the offers are renewed, because the offers are drawn from it.
 */
function beginSeason(world: World): void {
  board.clear(world);
  for (const player of world.allPlayers()) offers.renew(player);
}

export const teamArena = defineFeature({
  name: 'teamArena',
  requests: {
    31801: sendState,

    31802(player, { order, id }) {
      needEntry(player);
      const enemy = offers.at(player, order, id.dataNum);
      // An empty attack team is refused here, before anything is paid. Otherwise `squadWith` would
      // quietly let the main line-up fight in its place.
      const empty = arenaAttack.findIndex((type) => lineUpOf(player, type).members.length === 0);
      if (empty >= 0) refuse(`请编辑您的第${empty + 1}支队伍`);
      pay(player, [{ base_id: TOKEN, num: TEAM_TOKENS }]);
      const match = attack(player, enemy);
      const award = grant(player, coins(match.won ? 100 : 50), Notice.silent);
      // Without an earlier rank, 0 turns into `Infinity`, so the first rank counts: 0 and 350 give
      // 350. A later rank of 400 leaves it at 350.
      const best = career.of(player);
      best.bestRank = Math.min(best.bestRank || Infinity, board.rankOf(player));
      // Renewed only after the fight, so that the new opponents suit the new points.
      offers.renew(player);
      // Request 14318 refuses records that haven't been offered like this, so the client couldn't
      // play the fights without it.
      offerSeries(player, match.records);
      did(player, 'teamArenaFight');
      player.send(31816, { total_num: ++today.of(player).challenges });
      player.send(31803, {
        ...duelFields(match),
        award,
        combat_list: combatList(match),
        all_result: match.won ? 1 : -1,
      });
    },

    31804(player) {
      needEntry(player);
      offers.renew(player);
      player.send(31805, { enemy_list: enemiesOf(player) });
    },

    31806: (player, { num }) => player.send(31806, chests.claim(player, num)),
    31808: watch.read,

    31809(player) {
      // The first role is the attacker, whose result is 1 if the match was won; the defender gets
      // the opposite. Only the size of the change in points is sent, without its sign.
      const list = log.of(player).map((match) => ({
        time: match.time,
        id: match.id,
        result: resultFor(player, match),
        role_list: [match.attacker, match.defender].map((side, index) => ({
          ...side,
          result: Number(match.won === (index === 0)),
          change_point: Math.abs(side.change),
        })),
      }));
      player.send(31809, { list });
    },

    31810: (player, { id }) => player.send(31810, loggedFights(log.of(player), id.dataNum)),

    31811(player) {
      const top_rank_list = firstIds(player.world, 3).map((id, index) => ({
        ...contender(playerOf(player.world, id)),
        index: index + 1,
        rank: index + 1,
        ...worship.of(player, index + 1, id),
      }));
      player.send(31811, { top_rank_list });
    },

    31812(player, { rank, id }) {
      needLevelsFor(player, IFightType.dzr);
      worship.give(player, rank, id.dataNum);
      player.send(31812, { ...DONE, rank });
    },

    31813(player) {
      const { world, role } = player;
      const { standings, own } = board.lookedAtBy(player);
      player.send(31813, {
        ...DONE,
        my_rank: own.rank,
        my_max_rank: career.of(player).bestRank,
        my_point: pointsOn(board, player),
        my_fc: role.fc,
        my_name: role.name,
        my_lev: role.lev,
        my_looks: role.looks,
        rank_list: standings
          .slice(0, LISTED)
          .map(({ id, rank, score: [point = 0] }) => ({ ...contender(playerOf(world, id)), rank, point })),
      });
    },

    31817(player, { type1, type2 }) {
      // Both types must belong to the same side, so an attack team can't be swapped with a defence
      // team.
      const holdsBoth = (side: number) => [type1, type2].every((type) => arenaTypes(side).some((own) => own === type));
      const side = Object.values(TeamSide).find(holdsBoth) ?? refuse('参数错误');
      const { hidden } = postings.of(player);
      // Read the places of all teams before the first one is saved. Otherwise the second half of
      // the swap would read what the first half has just written.
      const teams = arenaTypes(side).map((type) => ({ type, places: startingPlaces(player, type) }));
      const swapped: Record<number, number> = { [type1]: type2, [type2]: type1 };
      // Teams outside the swap are saved under their own type again.
      for (const { type, places } of teams) setLineUp(player, swapped[type] ?? type, places);
      // The marks for hiding move along with the teams. A missing mark counts as 0.
      const { [type1]: first = 0, [type2]: second = 0 } = hidden;
      hidden[type1] = second;
      hidden[type2] = first;
      sendTeams(player, side);
    },

    31819(player, { order, id }) {
      needEntry(player);
      // The player comes first with the teams of side 1, the opponent second with those of side 2.
      // Only the player's own teams are sent with hidden heroes.
      const combat_list = [player, offers.at(player, order, id.dataNum)].map((side, index) => ({
        ...contender(side),
        role_id: side.id,
        is_atk: index + 1,
        point: pointsOn(board, side),
        embattle_list: postedTeams(side, arenaTypes(index + 1), side === player),
      }));
      player.send(31819, { id, order, combat_list });
    },

    31820: (player, { type }) => sendTeams(player, type),
  },
  settles: [
    weeks.atPhaseEnd('teamArena.season', (world, { phase }) => {
      if (phase !== 'saturday') return;
      board.payOut(world, bandsOf(teamBands), rankLetter('龙战于野赛季奖励'));
      // The band has no rewards. It only selects the ranks from 1 to `HONOURED` for the looks, and
      // this must happen before the board is cleared.
      for (const { player } of board.winners(world, [{ rank1: 1, rank2: HONOURED, rewards: [] }])) {
        grantLook(player, 'title', Title.teamArena);
        grantLook(player, 'bubble', Bubble.teamArena);
      }
      beginSeason(world);
    }),
  ],
  commands: {
    // Goes further than a new season: best ranks, the watch and the logs are wiped too. The state
    // is sent last, so that the client sees the result.
    跨服多对竞技清数据({ world }) {
      beginSeason(world);
      for (const player of world.allPlayers()) {
        for (const state of [career, watch]) state.reset(player);
        log.clear(player);
        sendState(player);
      }
    },
  },
  on: {
    dayEnds: chests.settle,
    newDay(player) {
      if (hasLevelsFor(player, IFightType.dzr)) sendState(player);
    },
    heartbeat(player) {
      // Players who are unranked, or for whom the arena is closed, have no possible raiders.
      const isExposed = () => isRunning(player) && board.rankOf(player) > 0;
      const raider = watch.raider(player, () => (isExposed() ? rivalsOn(board, player) : []));
      if (raider) attack(raider, player);
    },
  },
});
