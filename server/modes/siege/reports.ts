/*
 * Answers the siege's windows by reading the state that the other modules keep, and changes none
 * of it itself. A city window gets a header, then either its garrison or its battle, depending on
 * the phase and the type of city. What it tells of a battle comes from frontOf and toldFights, so
 * later waves stay out of the lists and damage is added up from finished fights only. The rankings
 * are read from the season's scores and boards.
 */
import { ALL_AT_ONCE, CityType, FightsOf, MarchButton, MarkButton, Phase, Sight } from '#modes/siege/SiegeConst';
import { openLevel } from '#modes/siege/siegeRules';
import type { CityRow } from '#modes/siege/tables';
import { defineFeature, type Player, refuse, type World } from '#server/core';
import { membersOf, powerOf } from '#server/formation/lineUps';
import type { Board } from '#server/ranks/boards';
import type { Front } from './battle';
import { canAttack, canEnter, cityOf, comradesOf, holderOf, isWorthMarking } from './campaign';
import { GUARDS_LINE_UP } from './guards';
import { damageBoard, killBoard, realmStandings } from './outcome';
import { type FightState, featsIn, frontOf, isDecided, toldFights } from './progress';
import { shownHolder } from './pushes';
import { canSee, isLeader, ordersOf, realmOf } from './realms';
import { statusOf } from './schedule';

const NO_FIGHT = '没有这场战斗';

const ownName = ({ role }: Player) => ({ my_name: role.name, my_zone_id: role.zone_id });

/**
 * 1 for a victory, -1 for a defeat, and 0 as long as the fight is waiting or under way.
 */
function verdict(state: FightState, won: boolean): number {
  if (state !== 'finished') return 0;
  return won ? 1 : -1;
}

/**
 * Battles are computed in full when they begin, so the fights must be filtered by the clock before
 * their feats are used. Without a front the result is empty.
 */
function finishedFeats(world: World, front: Front | undefined) {
  const finished = front ? toldFights(world, front).filter(({ state }) => state === 'finished') : [];
  return front ? featsIn(front, finished) : [];
}

/**
 * The two buttons have separate conditions. Marking takes the leader and a city worth marking, in
 * any phase. Marching takes the deploy phase and a city that the realm can enter, and then
 * canAttack chooses between attack and defend.
 */
function sendHeader(player: Player, city: CityRow): void {
  const { world } = player;
  const realm = realmOf(player);
  const isMarked = ordersOf(world, realm).marks.includes(city.id);
  const mayMark = isLeader(player) && isWorthMarking(world, realm, city);
  const mayMarch = statusOf(world) === Phase.deploy && canEnter(world, realm, city);
  const markButton = isMarked ? MarkButton.unmark : MarkButton.mark;
  const march = canAttack(world, realm, city) ? MarchButton.attack : MarchButton.defend;
  player.send(31902, {
    city_id: city.id,
    occupation_type: Number(holderOf(world, city) !== 0),
    realm: shownHolder(world, city),
    is_flag: mayMark ? markButton : MarkButton.none,
    base_id: city.figure,
    city_status: mayMarch ? march : MarchButton.none,
  });
}

function sendGarrison(player: Player, city: CityRow): void {
  const { world } = player;
  const realm = realmOf(player);
  const { min_lev, min_fc } = ordersOf(world, realm);
  const sight = canSee(player) ? Sight.clear : Sight.belowThreshold;
  // Distance outranks the leader's thresholds: a city that the realm can't enter is tooFar even
  // for a player who meets them. Only clear sight fills the list of teams.
  const can_see = canEnter(world, realm, city) ? sight : Sight.tooFar;
  const teams = can_see === Sight.clear ? comradesOf(player).filter((team) => team.city === city.id) : [];
  const role_list = teams.map(({ profile, type }) => {
    // For a player found in the world, fc is the power of this one team. For anyone else the fc of
    // the profile stands in.
    const owner = profile.rid === player.id ? player : world.allPlayers().find(({ id }) => id === profile.rid);
    return { ...profile, id: profile.rid, fc: owner ? powerOf(owner, membersOf(owner, type)) : profile.fc };
  });
  player.send(31916, { city_id: city.id, can_see, min_lev, min_fc, role_list: role_list.sort((a, b) => a.fc - b.fc) });
}

/** Sends the state of a city's battle. `asked` is the number of a sequence. The default is the current one. */
function sendBattle(player: Player, city: CityRow, asked?: number): void {
  const { world } = player;
  const front = frontOf(world, city.id);
  const total = front?.sequences.length ?? 0;
  // The second sequence becomes the current one once the first is decided. A battle with a single
  // sequence stays at 1.
  const current = front && total > 1 && isDecided(world, front, 1) ? 2 : 1;
  // Keeps the number between 1 and total: 5 of 2 becomes 2. Without a front, total is 0 and the
  // result is still 1, for which the next line falls back to no sides and winner 0.
  const combat_seq = Math.max(1, Math.min(asked ?? current, total));
  const { sides = [], winner = 0 } = front?.sequences[combat_seq - 1] ?? {};
  const isCapital = city.city_type === CityType.capital;
  const fights = front ? toldFights(world, front).filter(({ sequence }) => sequence === combat_seq) : [];
  // Lists the fights in one state, each with the teams that took part. All of them share that
  // state, so it also decides their verdict.
  const listed = (wanted: FightState) =>
    fights
      .filter(({ state }) => state === wanted)
      .map((fight) => ({
        id: fight.id,
        role_list: (front ? featsIn(front, [fight]) : []).map((feat) => ({
          ...feat,
          is_win: verdict(wanted, feat.won),
        })),
      }));
  // The latest fight comes first.
  const combat_list = listed('finished').toReversed();
  // In the capital a team is spent after its fight, won or lost; elsewhere only a defeat spends
  // it. If a realm brought 10 teams and has 4 finished feats, 3 of them defeats, remain_teams is 6
  // in the capital and 7 elsewhere.
  const spent = combat_list.flatMap(({ role_list }) => role_list).filter(({ won }) => isCapital || !won);
  // win_realm stays 0 until the chosen sequence is decided, although the winner is already stored
  // in the front.
  player.send(31903, {
    city_id: city.id,
    combat_seq,
    total_combat_seq: front && isCapital ? ALL_AT_ONCE : total,
    win_realm: front && isDecided(world, front, combat_seq) ? winner : 0,
    // If the sequence has not begun yet, leave out its first side: that is the winner of the current sequence.
    realm_num_list: sides.slice(combat_seq > current ? 1 : 0).map(({ realm, teams }) => ({
      realm,
      all_teams: teams,
      remain_teams: teams - spent.filter((feat) => feat.realm === realm).length,
    })),
    combating_list: listed('fighting'),
    not_combattle_list: listed('waiting'),
    combat_list,
  });
}

/** The damage done in a city so far, added up by realm or by player, and ranked. */
function damageBy(player: Player, city_id: number, key: 'realm' | 'rid') {
  const feats = finishedFeats(player.world, frontOf(player.world, city_id));
  // The map leaves one feat for each key, the last one, since later entries overwrite earlier
  // ones. It supplies the fields that are not added up below.
  const lines = [...new Map(feats.map((feat) => [feat[key], feat])).values()]
    .map((first) => {
      // Feats of 300 and 200 by the same player give a dmg of 500 and a role_num of 1.
      const own = feats.filter((feat) => feat[key] === first[key]);
      const dmg = own.reduce((sum, feat) => sum + feat.dmg, 0);
      return { ...first, role_id: first.rid, dmg, role_num: new Set(own.map(({ rid }) => rid)).size };
    })
    .sort((a, b) => b.dmg - a.dmg)
    .map((line, index) => ({ ...line, rank: index + 1 }));
  const me = { realm: realmOf(player), rid: player.id };
  // A player or realm without a finished fight here has no line, and gets 0 for rank, damage and
  // number of players.
  const { rank = 0, dmg = 0, role_num = 0 } = lines.find((line) => line[key] === me[key]) ?? {};
  return { lines, own: { city_id, my_realm: me.realm, my_rank: rank, my_dmg: dmg, my_role_num: role_num } };
}

function fightOf({ world }: Player, city: number, id: number) {
  const front = frontOf(world, city) ?? refuse(NO_FIGHT);
  // A fight of a later wave is refused with the same words as one that doesn't exist.
  const fight = toldFights(world, front).find((each) => each.id === id) ?? refuse(NO_FIGHT);
  // The damage is 0 until the fight is finished, but record_id is given as soon as it is under
  // way.
  return featsIn(front, [fight]).map((feat) => ({
    ...feat,
    is_win: verdict(fight.state, feat.won),
    dmg: fight.state === 'finished' ? feat.dmg : 0,
    record_id: fight.state === 'waiting' ? 0 : feat.record_id,
  }));
}

/**
 * Serves both boards: the one value of a score is sent as damage and as kills, and the client can
 * read the field that suits the board.
 */
function boardOf(player: Player, board: Board) {
  const { world } = player;
  const { standings, own } = board.lookedAtBy(player);
  const lines = standings.flatMap(({ id, rank, score: [value = 0] }) => {
    const profile = world.profile(id);
    // An entry without a profile is dropped after ranking, so the others keep their ranks and a
    // gap can remain.
    return profile ? { ...profile, rank, realm: realmOf({ world, id }), dmg: value, kill_num: value } : [];
  });
  const [value = 0] = own.score;
  const mine = { my_rank: own.rank, my_realm: realmOf(player), my_dmg: value, my_kill_num: value };
  return { rank_list: lines, ...ownName(player), ...mine };
}

/** Answers the requests of the city window and of the siege's rankings. */
export const siegeReports = defineFeature({
  name: 'siegeReports',

  requests: {
    31902(player, { city_id }) {
      player.needLevel(openLevel());
      const city = cityOf(city_id);
      const isHome = city.city_type === CityType.home;
      // A home city has the number of its realm as its id, so this comparison finds the player's
      // own.
      if (isHome && city_id !== realmOf(player)) refuse('无法查看其他阵营的大本营');
      sendHeader(player, city);
      // A home city shows its garrison in every phase. The others do so only while teams deploy,
      // and show their battle otherwise.
      if (isHome || statusOf(player.world) === Phase.deploy) sendGarrison(player, city);
      else sendBattle(player, city);
    },

    31903: (player, { city_id, combat_seq }) => sendBattle(player, cityOf(city_id), combat_seq),

    31904(player, { city_id }) {
      const { lines, own } = damageBy(player, city_id, 'realm');
      player.send(31904, { ...own, realm_list: lines });
    },

    31905(player, { city_id }) {
      const { lines, own } = damageBy(player, city_id, 'rid');
      player.send(31905, { ...own, ...ownName(player), role_list: lines });
    },

    31906(player, { city_id, id }) {
      const role_list = fightOf(player, city_id, id.dataNum);
      player.send(31906, { id: id.dataNum, record_id: role_list[0]?.record_id ?? 0, role_list });
    },

    // The type says what the id means. For a player, the reply holds all finished feats in this
    // city, over all sequences; otherwise it holds the teams of one fight, which may still be
    // waiting.
    31907(player, { city_id, id, type }) {
      const { world } = player;
      const role_list =
        type === FightsOf.player
          ? finishedFeats(world, frontOf(world, city_id)).filter(({ rid }) => rid === id.dataNum)
          : fightOf(player, city_id, id.dataNum);
      player.send(31907, { role_list });
    },

    31908(player) {
      const rank_list = realmStandings(player.world);
      const own = rank_list.find(({ realm }) => realm === realmOf(player)) ?? refuse('没有这个阵营');
      player.send(31908, {
        rank_list,
        my_rank: own.rank,
        my_realm: own.realm,
        my_occupy_num: own.occupy_num,
        my_score: own.score,
        my_today_add: own.today_add,
      });
    },

    31909: (player) => player.send(31909, boardOf(player, damageBoard)),
    31910: (player) => player.send(31910, boardOf(player, killBoard)),

    // The line-up is fixed and sent whoever holds the capital.
    31923(player, { city_id }) {
      if (cityOf(city_id).city_type !== CityType.capital) refuse('这座城池没有守军');
      player.send(31923, { city_id, ...GUARDS_LINE_UP });
    },
  },
});
