/*
 * Finds opponents, fights league matches and books their results. `findOpponent` picks a role id
 * from the board, and `playMatch` passes the two players to `fightMatch`, which runs the bouts,
 * logs the match and reports the winner. Only then does `playMatch` work out the new division and
 * points, store them in the league state and on the board, and send rewards and result. Exhibition
 * matches call `fightMatch` alone and so move nobody.
 */
import { ARENA_ROUNDS } from '#fight/FightConst';
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { BASE_ID_HONOUR, BASE_ID_ICON } from '#items/PropsConst';
import { MatchType } from '#modes/arenas/league/KfLolConst';
import type { Player } from '#server/core';
import { holdFight } from '#server/fight/runFight';
import { membersOf } from '#server/formation/lineUps';
import { grant, Notice } from '#server/items/rewards';
import { publishRecord } from '#server/social/replays';
import { did, reached } from '#server/tasks/deeds';
import { EMchType } from '#social/replays/VdoConst';
import { contender, pickNear } from '../opponents';
import { type MatchFight, offerSeries } from '../series';
import { squadOf } from '../squads';
import { afterMatch } from './divisions';
import { addPassWins } from './pass';
import { isKing, type League, type LeagueMatch, levelIn, mainLeague, type Tally } from './variants';

const REACH = 8;
const TOP_RANKS = 20;
const WIN_EXP = 30;
/**
 * Added to the experience of a win once for a higher division and once for a higher `fc`, so a win
 * brings 30, 40 or 50.
 */
const UPSET_EXP = 10;
const WIN_POINTS = 20;
const LOSS_POINTS = 10;

/** Finds an opponent from about the player's division. Returns the role id. */
export function findOpponent(league: League, player: Player): number {
  const level = levelIn(league, player);
  const standings = league.board.standings(player.world).filter(({ id }) => id !== player.id);
  // Counts the others in higher divisions, which gives the place where the player's own division
  // begins. With 12 of them, the pick is made around place 12, whatever the player's points are.
  const place = standings.filter(({ score: [theirs = 0] }) => theirs > level).length;
  // The 0 stands for nobody found and keeps the search going.
  const [id = 0] = pickNear(
    player.dice,
    { others: standings.map(({ id }) => id), place, above: REACH, below: REACH },
    1,
  );
  return id;
}

/**
 * The formations with which a player fights a league match, in order. The second is only used among the league's kings,
 * and only if the first has been set, too.
 */
export function teamTypesOf(league: League, player: Player, amongKings: boolean): readonly number[] {
  if (league !== mainLeague) return [embattleType.xsDw];
  // Both formations need members. Otherwise even a king fights with the first one alone.
  const hasBoth = TeamTypes.league.every((type) => membersOf(player, type).length > 0);
  return TeamTypes.league.slice(0, amongKings && hasBoth ? 2 : 1);
}

/**
 * Fights a match as a relay: the loser's next team steps in until one side has none left. This does not change
 * anybody's standing.
 */
export function fightMatch(league: League, attacker: Player, defender: Player, amongKings = false) {
  const { world } = attacker;
  // Numbers the teams before any of them drops out, so that a side's second team is still recorded
  // as 2 when it has moved to the front.
  const lineOf = (player: Player) =>
    teamTypesOf(league, player, amongKings).map((type, team) => ({ ...squadOf(player, type), index: team + 1 }));
  const own = lineOf(attacker);
  const theirs = lineOf(defender);
  const fights: MatchFight[] = [];
  let damage = 0;
  // Each bout removes the front team of the loser, so two teams against two take two or three
  // bouts. The attacker has won if a team of theirs is left at the end.
  while (own[0] && theirs[0]) {
    const bout = { type: league.fightType, attacker: own[0].side, defender: theirs[0].side, maxRounds: ARENA_ROUNDS };
    const result = holdFight(world, { ...bout, keeper: attacker });
    const teams = [own[0], theirs[0]].map(({ team, index }) => ({ ...team, index }));
    fights.push({ id: result.recordId, won: result.won, teams });
    // The attacker's best single bout, not the sum of all bouts.
    damage = Math.max(damage, result.attacker.damage);
    (result.won ? theirs : own).shift();
  }
  const records = fights.map(({ id }) => id);
  // Reads the rank before `playMatch` updates the board, so the log shows the ranks with which
  // both sides went into the match.
  const ranked = (player: Player) => ({ ...contender(player), point: league.board.rankOf(player), change: 0 });
  const match: LeagueMatch = {
    id: Math.min(...records),
    time: world.now,
    won: own.length > 0,
    records,
    fights,
    attacker: ranked(attacker),
    defender: ranked(defender),
    levels: [levelIn(league, attacker), levelIn(league, defender)],
  };
  // Only the attacker gets an entry of their own. The defender is not told of the match.
  league.log.add(match, attacker);
  if (match.defender.point <= TOP_RANKS) league.log.addTop(world, match);
  return { match, damage };
}

interface Outcome {
  won: boolean;
  amongKings: boolean;
  level: number;
  point: number;
  damage: number;
}

/**
 * Adds one match to a tally. The streak has to change before its maximum is taken: a win after
 * four in a row makes both 5 if 4 was the best so far, while a loss sets the streak to 0 and
 * leaves the maximum.
 */
function count(tally: Tally, { won, amongKings, level, point, damage }: Outcome): void {
  // Builds the name of the counter, such as `king_win` or `regular_fail`.
  tally[`${amongKings ? 'king' : 'regular'}_${won ? 'win' : 'fail'}`]++;
  tally.streak = won ? tally.streak + 1 : 0;
  tally.max_win_streak = Math.max(tally.max_win_streak, tally.streak);
  tally.max_level = Math.max(tally.max_level, level);
  tally.max_point = Math.max(tally.max_point, point);
  tally.max_dmg = Math.max(tally.max_dmg, damage);
}

/** Plays a match, updates the player's standing and sends the result. The opponent's standing does not change. */
export function playMatch(league: League, player: Player, opponent: Player): void {
  const saved = league.state.of(player);
  const { division: before, point: old_point } = saved;
  const amongKings = isKing(league, player);
  const { match, damage } = fightMatch(league, player, opponent, amongKings);
  const { won, records } = match;
  const theirLevel = levelIn(league, opponent);
  const upsets = Number(theirLevel > before.level) + Number(opponent.role.fc > player.role.fc);
  // The experience only matters for a win. `afterMatch` takes a fixed amount for a loss.
  const after = afterMatch(before, won, WIN_EXP + UPSET_EXP * upsets, (level) => league.table.divisions.row(level));
  // Points stop at 0: a loss with 5 points left costs 5, not 10.
  const point = Math.max(0, old_point + (won ? WIN_POINTS : -LOSS_POINTS));

  saved.division = after;
  saved.point = point;
  for (const tally of [saved.tally, saved.lifetime])
    count(tally, { won, amongKings, level: after.level, point, damage });
  league.board.set(player, [after.level, point]);
  // Based on the division before the match. In division 5 a win gives 4 * 15 = 60 honour and 30000
  // of the second item, a loss 15 and 7500.
  const share = (won ? 4 : 1) * (10 + before.level);
  const spoils = [
    { base_id: BASE_ID_HONOUR, num: share },
    { base_id: BASE_ID_ICON, num: 500 * share },
  ];
  // Granted without a notice of its own, because the result below carries the award.
  const award = grant(player, spoils, Notice.silent);

  did(player, 'leagueFight');
  if (won) did(player, 'leagueWin');
  // The mirror league counts neither for the division deed nor for the pass, and its matches are
  // not published.
  if (league === mainLeague) {
    reached(player, 'leagueDivision', after.level);
    if (won) addPassWins(player, 1);
    publishRecord(player.world, match.id, EMchType.league, {
      ranks: [match.attacker.point, match.defender.point],
      divisions: [before.level, theirLevel],
      isKingMatch: amongKings,
    });
  }

  offerSeries(player, records);
  player.send(14306, {
    sys_type: league.type,
    match_type: amongKings ? MatchType.king : MatchType.regular,
    result: Number(won),
    award,
    old_level: before.level,
    old_exp: before.exp,
    old_point,
    new_level: after.level,
    new_exp: after.exp,
    new_cache_exp: after.buffer,
    new_point: point,
    adv_res_list: after.series.map((res) => ({ res })),
    record_ids: saved.skips ? [] : records.map((id) => ({ id })),
  });
}
