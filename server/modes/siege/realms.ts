// The realms of the siege: who belongs to them, and who leads them.

import { TeamTypes } from '#formation/EmbattleConst';
import { Phase, REALM_NAMES, REALMS } from '#modes/siege/SiegeConst';
import { openLevel } from '#modes/siege/siegeRules';
import { defineWorldState, type Player, type Profile, type World } from '#server/core';
import { placesOf } from '#server/formation/lineUps';
import { statusOf } from './schedule';

/**
 * The siege draws on this many of the strongest simulated players, who have the required level from the first day on.
 * Two out of three of them take part.
 */
const SEASONED = 96;
/** The order in which simulated players are assigned to the realms, so that all realms are about equally strong. */
const DRAFT = [...REALMS, ...REALMS.toReversed()];

/** What the leader of a realm has set. */
interface Orders {
  marks: number[];
  notice: string;
  min_lev: number;
  min_fc: number;
}

const orders = defineWorldState('siege.orders', () => ({ byRealm: {} as Record<number, Orders> }));

const callToArms = (realm: number) => `${REALM_NAMES[realm]}的将士们，请在20点前派出队伍，随我直取洛阳！`;

/** By phase: the words that replace the leader's call to arms when it is too late to follow it. */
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

/** The notice of a realm. If the leader has written one, it stays the same in every phase. */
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

/** The realm of a player, real or simulated. It never changes. */
export const realmOf = ({ world, id }: Pick<Player, 'world' | 'id'>): number =>
  soldiers(world).find(({ profile }) => profile.rid === id)?.realm ?? (id % REALMS.length) + 1;

/** The types of the player's siege teams that are not empty. */
export const teamsOf = (player: Player): number[] =>
  TeamTypes.siege.filter((type) => placesOf(player, type).length > 0);

/** The real players who take part in the siege: those with a siege team. */
export const enlisted = (world: World): Player[] =>
  world.allPlayers().filter((player) => player.role.lev >= openLevel() && teamsOf(player).length > 0);

/** The leader of a realm: the strongest real player with a team or, if there is none, the strongest simulated one. */
export function leaderOf(world: World, realm: number): Profile | undefined {
  const members = enlisted(world).filter((player) => realmOf(player) === realm);
  const [strongest] = members.sort((a, b) => b.role.fc - a.role.fc || a.id - b.id);
  return strongest?.role ?? soldiers(world).findLast((soldier) => soldier.realm === realm)?.profile;
}

export const isLeader = (player: Player): boolean => leaderOf(player.world, realmOf(player))?.rid === player.id;

/** Whether the player may see the realm's marks, notice and teams. */
export function canSee(player: Player): boolean {
  const { min_lev, min_fc } = ordersOf(player.world, realmOf(player));
  return (player.role.lev >= min_lev && player.role.fc >= min_fc) || isLeader(player);
}
