// The state of the siege as a player sees it, and the pushes that keep it up to date.

import { CityStatus, Phase, REALM_NAMES } from '#modes/siege/SiegeConst';
import { openLevel } from '#modes/siege/siegeRules';
import { type CityRow, cities } from '#modes/siege/tables';
import { defineState, type Player, type World } from '#server/core';
import { onlinePlayers } from '#server/social/contacts';
import { winnerOf } from './battle';
import { canAttack, cityOf, cityOfTeam, comradesOf, holderOf, isThreatened, restOf } from './campaign';
import { frontOf, isDecided } from './progress';
import { canSee, leaderOf, noticeOf, ordersOf, realmOf, teamsOf } from './realms';
import { monthAt, roundAt, statusOf } from './schedule';

/** The holder that the map shows. During a battle, a city changes hands as soon as its last fight is over. */
export function shownHolder(world: World, city: CityRow): number {
  // Captures are written to the map only when the round ends, so until then the winner must come
  // from the front. Outside the battle phase the map alone counts, and a front that is still
  // undecided leaves the old holder in place.
  const front = statusOf(world) === Phase.battle ? frontOf(world, city.id) : undefined;
  return front && isDecided(world, front) ? winnerOf(front) : holderOf(world, city);
}

/**
 * While teams deploy, a city that the realm can attack is a target, and one that it holds under
 * threat is besieged. During the battle both besieged and fighting apply until the city is
 * decided, for every realm alike. In the other phases the list is empty.
 */
function statusesOf(world: World, realm: number, city: CityRow): number[] {
  const status = statusOf(world);
  if (status === Phase.deploy) {
    if (canAttack(world, realm, city)) return [CityStatus.target];
    return holderOf(world, city) === realm && isThreatened(world, city) ? [CityStatus.besieged] : [];
  }
  const front = status === Phase.battle ? frontOf(world, city.id) : undefined;
  return front && !isDecided(world, front) ? [CityStatus.besieged, CityStatus.fighting] : [];
}

/**
 * Builds the whole state anew for one player, as realm, sight and teams differ between players.
 * Without sight, the notice is empty, no city is flagged and each role_num is 0. role_num counts
 * players, not teams: two teams of one player in the same city add 1.
 */
function stateOf(player: Player) {
  const { world } = player;
  const realm = realmOf(player);
  const sees = canSee(player);
  const { marks } = ordersOf(world, realm);
  const leader = leaderOf(world, realm);
  const comrades = sees ? comradesOf(player) : [];
  const teams = teamsOf(player);
  const season = monthAt(world.now);
  return {
    status: statusOf(world),
    battle_s_time: roundAt(world).start,
    open_time: season.start,
    end_time: season.over,
    my_realm: realm,
    can_see: Number(sees),
    annoucement: sees ? noticeOf(world, realm) : '',
    is_leader: Number(leader?.rid === player.id),
    leader_name: leader?.name ?? '',
    leader_zid: leader?.zone_id ?? 0,
    is_embattle: Number(teams.length > 0),
    emb_city_lists: teams.map((type) => ({ city_id: cityOfTeam(player, type) })),
    city_list: cities.rows().map((city) => ({
      city_id: city.id,
      realm: shownHolder(world, city),
      war_rest_time: restOf(world, city),
      is_flag: Number(sees && marks.includes(city.id)),
      role_num: new Set(comrades.filter((team) => team.city === city.id).map(({ profile }) => profile.rid)).size,
      city_status_lists: statusesOf(world, realm, city).map((city_status) => ({ city_status })),
    })),
  };
}

type State = ReturnType<typeof stateOf>;

/**
 * The state last sent to the player, against which pushChanges compares. It is null until
 * sendState has run for the player, and until then nothing is pushed.
 */
const told = defineState('siege.told', () => ({ state: null as State | null }));

export function sendState(player: Player): void {
  const state = stateOf(player);
  told.of(player).state = state;
  player.send(31901, state);
}

/**
 * Comparing the JSON text works here because both values are built by the same code, so their keys
 * come in the same order.
 */
const differ = (a: unknown, b: unknown) => JSON.stringify(a) !== JSON.stringify(b);

/** The fields whose changes have no message of their own, so the whole state must be sent. */
const frameOf = (state: State) => [state.battle_s_time, state.can_see, state.annoucement, state.emb_city_lists];

/** If the client already has the state, sends it what has changed since. */
export function pushChanges(player: Player): void {
  const before = told.of(player).state;
  if (!before || player.role.lev < openLevel()) return;
  const state = stateOf(player);
  // Stored whether or not anything differs, so that the next push reports only what changes after
  // this one.
  told.of(player).state = state;
  // The messages are independent, and one change can cause several. A player who sends out a first
  // team gets 31901 for the new emb_city_lists and 31927 for is_embattle.
  if (differ(frameOf(before), frameOf(state))) player.send(31901, state);
  if (before.is_embattle !== state.is_embattle) player.send(31927, state);
  if (before.leader_name !== state.leader_name) player.send(31920, state);
  // Both lists follow the order of cities.rows(), so the same index means the same city. A city
  // with any change is sent with all its fields.
  const city_list = state.city_list.filter((city, index) => differ(city, before.city_list[index]));
  if (city_list.length > 0) player.send(31922, { city_list });
  if (before.status !== state.status) player.send(31926, state);
  // Captures are announced only between two states of the battle phase. A holder that changes
  // together with the phase is sent in city_list but gets no notice.
  if (state.status !== Phase.battle || before.status !== Phase.battle) return;
  // Finds the old entry by id, which needs the ids to count from 1 in row order: city 5 is at
  // index 4.
  const taken = city_list.filter(({ city_id, realm }) => before.city_list[city_id - 1]?.realm !== realm);
  const words = taken.map(({ city_id, realm }) => `${REALM_NAMES[realm]}攻占了${cityOf(city_id).city_name}`);
  for (const notice_msg of words) player.send(31924, { notice_msg });
}

export function pushToAll(world: World): void {
  for (const player of onlinePlayers(world)) pushChanges(player);
}
