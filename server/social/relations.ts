import { defineDailyState, defineState, type Player } from '#server/core';
import { friendRelationType, friendType, GiftStatus } from '#social/friends/FriendConst';
import { contactOf, playersOf } from './contacts';

/**
 * Lists of role ids. `gifts` are the players whose gift has not been claimed yet. They can include former friends: a
 * gift over the daily limit waits, even if the friendship ends.
 */
export const relations = defineState('friends', () => ({
  friends: [] as number[],
  blocked: [] as number[],
  applicants: [] as number[],
  gifts: [] as number[],
  /** Whether the first simulated players have already applied as friends. */
  greeted: false,
}));

/**
 * The friends to whom the player has sent a gift today (`given`), and those whose gift the player has claimed
 * (`taken`).
 */
export const giftsToday = defineDailyState('friends.today', () => ({ given: [] as number[], taken: [] as number[] }));

/** @public */
export const friendsOf = (player: Player): Player[] => playersOf(player.world, relations.of(player).friends);

export const isFriend = (player: Player, id: number): boolean => relations.of(player).friends.includes(id);

export const hasBlocked = (player: Player, id: number): boolean => relations.of(player).blocked.includes(id);

/** The entry for `other` in the friend list of `player`. */
export function entryOf(player: Player, other: Player) {
  const { given, taken } = giftsToday.of(player);
  const settled = taken.includes(other.id) ? GiftStatus.taken : GiftStatus.none;
  return {
    ...contactOf(other),
    type: hasBlocked(player, other.id) ? friendRelationType.black : friendRelationType.friend,
    energy_give_status: Number(given.includes(other.id)),
    energy_accept_status: relations.of(player).gifts.includes(other.id) ? GiftStatus.waiting : settled,
  };
}

function pushEntry(player: Player, other: Player, type: number): void {
  if (player.online) player.send(11802, { type, attrs: [entryOf(player, other)] });
}

/** Removes `other` from all lists of `player`. The player can still claim a gift from `other`. */
export function forget(player: Player, other: Player): void {
  const lists = relations.of(player);
  if (isFriend(player, other.id) || hasBlocked(player, other.id)) pushEntry(player, other, friendType.delete);
  for (const key of ['friends', 'blocked', 'applicants'] as const) {
    lists[key] = lists[key].filter((id) => id !== other.id);
  }
}

export function enlist(player: Player, other: Player, list: 'friends' | 'blocked'): void {
  forget(player, other);
  relations.of(player)[list].push(other.id);
  pushEntry(player, other, friendType.add);
}
