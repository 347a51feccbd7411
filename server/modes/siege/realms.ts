// Who fights for whom, and who leads.

import { TeamTypes } from '#formation/EmbattleConst';
import { Phase, REALM_NAMES, REALMS } from '#modes/siege/SiegeConst';
import { openLevel } from '#modes/siege/siegeRules';
import { defineWorldState, type Player, type Profile, type World } from '#server/core';
import { placesOf } from '#server/formation/lineUps';
import { statusOf } from './schedule';

/** So many of the simulated players have the siege's level from the first day. Two in three of them take part. */
const SEASONED = 96;
/** The order in which they are dealt out, so that the realms are about equally strong. */
const DRAFT = [...REALMS, ...REALMS.toReversed()];

/** What a realm's leader has set. */
interface Orders {
  marks: number[];
  notice: string;
  min_lev: number;
  min_fc: number;
}

const orders = defineWorldState('siege.orders', () => ({ byRealm: {} as Record<number, Orders> }));

const callToArms = (realm: number) => `${REALM_NAMES[realm]}的将士们，请在20点前派出队伍，随我直取洛阳！`;

/** What the leader says in place of the call once it is too late for that. */
const LATER_WORDS: Partial<Record<number, string>> = {
  [Phase.battle]: '大军已经出征，且看诸位攻城拔寨！',
  [Phase.truce]: '今日鸣金收兵，好生休整，来日再战！',
  [Phase.over]: '本季征战已毕，诸位辛苦，来季再会！',
};

export function ordersOf(world: World, realm: number): Orders {
  const { byRealm } = orders.of(world);
  byRealm[realm] ??= { marks: [], notice: callToArms(realm), min_lev: 0, min_fc: 0 };
  return byRealm[realm];
}

/** A leader's own words stand until they are changed. */
export function noticeOf(world: World, realm: number): string {
  const { notice } = ordersOf(world, realm);
  const later = LATER_WORDS[statusOf(world)];
  return later && notice === callToArms(realm) ? `${REALM_NAMES[realm]}的将士们，${later}` : notice;
}

/** The simulated players who take part, the weakest first. */
export const soldiers = (world: World): { profile: Profile; realm: number }[] =>
  world.simulated
    .slice(-SEASONED)
    .filter((_, index) => index % 3 > 0)
    .map((profile, index) => ({ profile, realm: DRAFT[index % DRAFT.length] ?? 1 }));

/** For good, of a real player or a simulated one. */
export const realmOf = ({ world, id }: Pick<Player, 'world' | 'id'>): number =>
  soldiers(world).find(({ profile }) => profile.rid === id)?.realm ?? (id % REALMS.length) + 1;

/** The types of the player's teams that have heroes. */
export const teamsOf = (player: Player): number[] =>
  TeamTypes.siege.filter((type) => placesOf(player, type).length > 0);

/** The real players who have a team. */
export const enlisted = (world: World): Player[] =>
  world.allPlayers().filter((player) => player.role.lev >= openLevel() && teamsOf(player).length > 0);

/** The strongest real player with a team. Until there is one, the realm's first simulated player stands in. */
export function leaderOf(world: World, realm: number): Profile | undefined {
  const members = enlisted(world).filter((player) => realmOf(player) === realm);
  const [strongest] = members.sort((a, b) => b.role.fc - a.role.fc || a.id - b.id);
  return strongest?.role ?? soldiers(world).findLast((soldier) => soldier.realm === realm)?.profile;
}

export const isLeader = (player: Player): boolean => leaderOf(player.world, realmOf(player))?.rid === player.id;

/** Whether the player may know the realm's marks, notice and numbers. */
export function canSee(player: Player): boolean {
  const { min_lev, min_fc } = ordersOf(player.world, realmOf(player));
  return (player.role.lev >= min_lev && player.role.fc >= min_fc) || isLeader(player);
}
