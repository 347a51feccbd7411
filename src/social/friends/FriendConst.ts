import type { RecvRecord } from '#net/protocol';

/** The relation of another player to this one. `none` means that the player is not in the friend list. */
export const friendRelationType = { friend: 0, black: 1, none: 2 } as const;

/** The `type` of push 11802: what to do with its entries. */
export const friendType = { add: 1, update: 2, delete: 3 } as const;

/** An entry's `energy_accept_status`: the state of the gift from that friend. */
export const GiftStatus = { none: 0, taken: 1, waiting: 2 } as const;

/** How many gifts the player can take each day. */
export const GET_VIGOR_MAX_NUM = 100;
export const FRIEND_MAX_NUM = 100;

/** The role level from which the player can report others. */
export const REPORT_LEVEL = 20;

export type FriendList = RecvRecord<11801>;
/** A friend, or a player on the black list. */
export type FriendEntry = FriendList['list'][number];
export type FriendApply = RecvRecord<11809>;

/** The fields by which requests identify a player. */
export type RoleAddress = Pick<FriendEntry, 'id' | 'platform' | 'zone_id'>;

/** The fields that every row of the friends window shows. */
export type Contact = RoleAddress & Pick<FriendEntry, 'name' | 'lev' | 'fc' | 'guild' | 'online' | 'looks'>;

/** A player who was recommended or found. `ysq` is true once that player has been sent an application. */
export type FriendCandidate = Contact & { ysq?: boolean };

export interface FriendEvents {
  /** The reply to request 11800, which this client never sends. */
  EVT1: [reply: RecvRecord<11800>];
  /** The reply to request 11803, which this client never sends. */
  EVT3: [reply: RecvRecord<11803>];
  /** The friend list or the gifts have changed. */
  EVT2: [data: FriendList | undefined];
  /** The player that a search has found. */
  EVT4: [found: FriendCandidate];
  /** Players to whom an application can be sent. `hasnum` is how many friends the player has. */
  EVT5: [data: { list: FriendCandidate[]; hasnum: number }];
  /** The applications have changed. */
  EVT6: [applications: readonly FriendApply[]];
  /** Whether there is a gift to take, and whether there is an application to answer. */
  EVT8: [gift: boolean, application: boolean];
}
