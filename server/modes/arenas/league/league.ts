/*
 * Runs the league in two variants, main and mirror, that share the same handlers and are told
 * apart by `sys_type`. Request 14302 stores a search in the player's league state, and the
 * heartbeat carries it on: it picks an opponent, lets a countdown pass and has the match played.
 * The match updates division, points and board, after which the client is told that the search is
 * over and gets its new state. The other requests read that state, claim division rewards or buy
 * tries, and the commands change the main league for testing.
 */
import { assign } from '#engine/assign';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { EVType, IFightType } from '#modes/arenas/LadderConst';
import { CLOSED_TIP, MatchType } from '#modes/arenas/league/KfLolConst';
import { isClosedAt } from '#modes/arenas/league/leagueRules';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { grant } from '#server/items/rewards';
import { moveClock } from '#server/time/time';
import { EMchType } from '#social/replays/VdoConst';
import { exhibitors } from '../duels';
import { ignoresHours, needLevelsFor } from '../hours';
import { cardOf, contender, playerOf } from '../opponents';
import { loggedFights } from '../series';
import { squadOf } from '../squads';
import { fightMatch, findOpponent, playMatch, teamTypesOf } from './matches';
import { forgetLegends, legendsOf, settlements } from './seasons';
import {
  isKing,
  isMirrorOpen,
  LEAGUES,
  type League,
  leagueOf,
  levelIn,
  mainLeague,
  mirrorLeague,
  newTally,
  seasons,
} from './variants';

/** The league's only area: this server plays by itself. */
const ZONE = 1;
/**
 * The earliest moment for an opponent, counted from the request. The heartbeat does the work, so
 * it can take a little longer.
 */
const SEARCH_SECONDS = 2;
/**
 * Counted from the moment the opponent is found, not from the request.
 */
const COUNTDOWN_SECONDS = 10;

/**
 * Turns the client's type into a league and refuses if that league is not open to the player.
 * Requests that only read, such as 14301 and 14315, use `leagueOf` directly and so still answer
 * while it is closed.
 */
function enter(player: Player, type: number): League {
  const league = leagueOf(type);
  if (league === mainLeague) needLevelsFor(player, IFightType.duanwei);
  else if (!isMirrorOpen(player)) refuse('限时段位赛暂未开启!');
  return league;
}

/**
 * Refuses late in the evening, when neither searching nor buying makes sense any more: unused matches lapse at
 * midnight.
 */
function needMatching(player: Player): void {
  if (isClosedAt(player.world.now) && !ignoresHours(player)) refuse(CLOSED_TIP);
}

/**
 * Sends the whole standing. `claimed` is the highest division whose reward has been taken, and the
 * first division is not listed: with `claimed` at 4, the client gets levels 2, 3 and 4. Bought
 * tries can push `used` above `free`, hence the floor of 0 for the free count.
 */
function sendState(league: League, player: Player): void {
  const { division, tally, claimed, search } = league.state.of(player);
  const { number, start, end, phaseStart } = league.seasonAt(player.world);
  const { left, free, used, bought, buysLeft } = league.tries.of(player);
  player.send(14301, {
    sys_type: league.type,
    match_status: Number(search !== undefined),
    rank: league.board.rankOf(player),
    level: division.level,
    max_level: tally.max_level,
    level_exp: division.exp,
    cache_exp: division.buffer,
    season_id: number,
    season_start_time: league === mainLeague ? start : phaseStart,
    season_end_time: end,
    area_id: ZONE,
    left_count: left,
    free_count: Math.max(0, free - used),
    left_buy_count: buysLeft,
    today_buy_count: bought,
    adv_res_list: division.series.map((res) => ({ res })),
    level_rewards: Array.from({ length: claimed - 1 }, (_, index) => ({ level: index + 2 })),
  });
}

function sendLineUps(league: League, player: Player): void {
  const { search, skips } = league.state.of(player);
  // The player's own standing decides for both sides, as it does in `playMatch`, so the line-ups
  // shown match the teams that fight.
  const amongKings = isKing(league, player);
  // An opponent of 0 means that none has been found yet, so only the player's side is sent.
  const sides = search?.opponent ? [player, playerOf(player.world, search.opponent)] : [player];
  player.send(14303, {
    sys_type: league.type,
    type: amongKings ? MatchType.king : MatchType.regular,
    is_skip: Number(skips),
    field_end_time: search?.startsAt ?? 0,
    role_list: sides.map((side) => ({
      ...contender(side),
      level: levelIn(league, side),
      ga_list: cardOf(side, 0).ga_list.map(({ base_id, change_state }) => ({ base_id, change_status: change_state })),
      embattle_list: teamTypesOf(league, side, amongKings).map((type) => squadOf(side, type).team),
    })),
  });
}

function sendMirrorStatus(player: Player): void {
  player.send(14326, { status: Number(isMirrorOpen(player)), end_time: mirrorLeague.seasonAt(player.world).end });
}

/** Plays the match that a search has found. The try is used only now, so breaking off a search costs nothing. */
function startMatch(league: League, player: Player, opponent: number): void {
  // Cleared before the match, so that no later heartbeat can start the same match again.
  league.state.of(player).search = undefined;
  // Only play if a try is left: one that was bought may have lapsed at midnight, during the search.
  if (league.tries.of(player).left > 0) {
    league.tries.use(player);
    playMatch(league, player, playerOf(player.world, opponent));
  }
  // End the search only after the result was sent. The client starts no other fight during a search, so no other fight
  // can begin before this match is shown.
  player.send(14309, { sys_type: league.type, match_status: 0 });
  sendState(league, player);
}

/**
 * One step of a search, taken at each heartbeat. For a request at second 100, an opponent is
 * picked from 102 on. If that happens at 102, the match starts at the first heartbeat from 112 on,
 * unless request 14319 starts it sooner.
 */
function goOnSearching(league: League, player: Player): void {
  const { search } = league.state.of(player);
  const { now } = player.world;
  if (!search || now < search.foundAt) return;
  if (search.opponent === 0) {
    // If there is nobody to pick, this stays 0. The next heartbeat then tries again and moves the
    // start on with it.
    search.opponent = findOpponent(league, player);
    search.startsAt = now + COUNTDOWN_SECONDS;
    sendLineUps(league, player);
  } else if (now >= search.startsAt) startMatch(league, player, search.opponent);
}

function logOf(league: League, player: Player, type: number) {
  return type === EVType.top ? league.log.ofTop(player.world) : league.log.of(player);
}

export const league = defineFeature({
  name: 'league',
  settles: settlements,
  requests: {
    14301: (player, { sys_type }) => sendState(leagueOf(sys_type), player),

    14302(player, { is_skip, sys_type }) {
      const league = enter(player, sys_type);
      const { now } = player.world;
      needMatching(player);
      // A search in either league blocks both, since the client can wait for only one match at a
      // time.
      if (LEAGUES.some(({ state }) => state.of(player).search)) refuse('正在匹配中');
      // This only checks for a try. `startMatch` checks again and uses it.
      if (league.tries.of(player).left === 0) refuse('匹配次数不足');
      const search = { foundAt: now + SEARCH_SECONDS, opponent: 0, startsAt: 0 };
      // `skips` outlives the search: `playMatch` reads it to leave the record ids out of the
      // result.
      assign(league.state.of(player), { search, skips: is_skip !== 0 });
      player.send(14309, { sys_type, match_status: 1 });
    },

    14303: (player, { sys_type }) => sendLineUps(enter(player, sys_type), player),

    14304(player, { is_skip, sys_type }) {
      leagueOf(sys_type).state.of(player).skips = is_skip !== 0;
      player.send(14304, { ...DONE, is_skip });
    },

    14307(player, { type, sys_type }) {
      const league = enter(player, sys_type);
      const { world } = player;
      if (type === EVType.top) {
        const ladder = league.board.standings(world).map(({ id }) => id);
        // Runs before the list is built, so new exhibition matches already show in it. They are
        // fought with the first formation only and leave the board as it is.
        for (const pair of exhibitors(world, ladder, league.log.ofTop(world)[0])) fightMatch(league, ...pair);
      }
      // A side's `result` is 1 if it won. When the attacker loses, `won` is false, so index 0
      // gives 0 and index 1 gives 1.
      const list = logOf(league, player, type).map(({ id, time, won, attacker, defender, levels }) => ({
        id,
        time,
        role_list: [attacker, defender].map((side, index) => ({
          ...side,
          level: levels[index] ?? 0,
          rank: side.point,
          result: Number(won === (index === 0)),
        })),
      }));
      player.send(14307, { type, list });
    },

    // Looks the id up in the same log that 14307 listed, so `type` has to be the same in both
    // requests.
    14308: (player, { type, id, sys_type }) =>
      player.send(14308, loggedFights(logOf(leagueOf(sys_type), player, type), id.dataNum)),

    14312(player, { level, sys_type }) {
      const league = enter(player, sys_type);
      const saved = league.state.of(player);
      // Rewards are taken strictly in order. With `claimed` at 3 only level 4 passes, which also
      // refuses a second claim of the same level.
      if (level !== saved.claimed + 1) refuse('请按段位依次领取');
      // Measured by the best division of the season, so a reward stays open after the player has
      // dropped again.
      if (level > saved.tally.max_level) refuse('尚未达到该段位');
      saved.claimed = level;
      grant(player, league.table.divisions.row(level)?.frist_award || []);
      player.send(14312, DONE);
    },

    14313(player, { sys_type }) {
      const league = enter(player, sys_type);
      needMatching(player);
      league.tries.buy(player);
      player.send(14313, DONE);
    },

    14314(player, { sys_type }) {
      const { lifetime, division, point } = leagueOf(sys_type).state.of(player);
      player.send(14314, { ...lifetime, level: division.level, point });
    },

    /** Season 0 stands for the current one. */
    14315(player, { season_id, sys_type }) {
      const league = leagueOf(sys_type);
      const { tally, division, point, past } = league.state.of(player);
      const current = league.seasonAt(player.world).number;
      // Sent for a past season in which the player had no place on the board when it closed. The
      // zeros come last because they must override the fields of the new tally.
      const absent = { ...newTally(), level: 0, max_level: 0, point: 0, max_point: 0 };
      const season = season_id || current;
      const stats = season === current ? { ...tally, level: division.level, point } : (past[season] ?? absent);
      player.send(14315, { ...stats, season_id: season });
    },

    14316: (player, { season_id }) => player.send(14316, { season_id, max_area_id: ZONE }),

    14317(player, { season_id, area_id }) {
      // Any other area gets an empty list, as all legends belong to the one area.
      player.send(14317, { season_id, area_id, rank_list: area_id === ZONE ? legendsOf(player.world, season_id) : [] });
    },

    14319(player, { sys_type }) {
      const league = leagueOf(sys_type);
      // Starts the match without waiting for the heartbeat. Without a search, or before an
      // opponent is found, it refuses.
      startMatch(league, player, league.state.of(player).search?.opponent || refuse('尚未匹配到对手'));
    },

    14326: sendMirrorStatus,
  },
  commands: {
    设置跨服段位(player, [level, exp = '0']) {
      const saved = mainLeague.state.of(player);
      const { need_exp } = mainLeague.table.divisions.row(Number(level)) ?? refuse('没有这个段位');
      // A full bar belongs to a promotion series, so the experience stops one short of it.
      saved.division = { level: Number(level), exp: wholeNumber(exp, 0, need_exp - 1), buffer: 0, series: [] };
      // The best division is only ever raised. Raising it also opens the rewards of the divisions
      // up to it.
      for (const tally of [saved.tally, saved.lifetime]) tally.max_level = Math.max(tally.max_level, Number(level));
      // The board is kept apart from the saved division and has to be set along with it. Division
      // comes first in the score, then points.
      mainLeague.board.set(player, [Number(level), saved.point]);
      sendState(mainLeague, player);
    },

    // Moves the clock to the end of the current season, so that its settlement falls due.
    检测并开启跨服段位赛新赛季: (player) => moveClock(player, seasons.at(player.world).end),

    重置跨服段位赛全部数据({ world }) {
      forgetLegends(world);
      mainLeague.board.clear(world);
      for (const player of world.allPlayers()) {
        // The state is reset before it is sent, so that the client sees the fresh one. The mirror
        // league keeps its data.
        for (const state of [mainLeague.state, mainLeague.tries]) state.reset(player);
        mainLeague.log.clear(player);
        sendState(mainLeague, player);
      }
    },
  },
  on: {
    // A login ends the search that was on when the connection was lost. Otherwise a match could begin while the game is
    // still loading.
    entered(player) {
      for (const { state } of LEAGUES) state.of(player).search = undefined;
    },
    heartbeat(player) {
      for (const each of LEAGUES) goOnSearching(each, player);
    },
    newDay(player) {
      // Below the opening level the client is sent nothing about the league at daybreak.
      if (player.role.lev < EFunOpenLevel.kflol) return;
      sendState(mainLeague, player);
      sendMirrorStatus(player);
    },
    card(player, card) {
      // A level of 0 marks a player who has not reached the opening level yet.
      card.kfdan_level = player.role.lev >= EFunOpenLevel.kflol ? levelIn(mainLeague, player) : 0;
    },
    exhibited(player, type, place) {
      if (type !== EMchType.league) return;
      place.rank = mainLeague.board.rankOf(player);
      place.division = levelIn(mainLeague, player);
    },
  },
});
