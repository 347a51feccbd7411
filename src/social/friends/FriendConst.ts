import type { RecvRecord } from '#net/protocol';

/** How a role stands in the friend list; `none` is not listed. */
export const friendRelationType = { friend: 0, black: 1, none: 2 } as const;

/** What a push (11802) does with its entries. */
export const friendType = { add: 1, update: 2, delete: 3 } as const;

/** An entry's `energy_accept_status`: what has become of that friend's gift. */
export const GiftStatus = { none: 0, taken: 1, waiting: 2 } as const;

/** Gifts that can be taken in a day. */
export const GET_VIGOR_MAX_NUM = 100;
export const FRIEND_MAX_NUM = 100;

/** The role level from which others can be reported. */
export const REPORT_LEVEL = 20;

export type FriendList = RecvRecord<11801>;
/** A friend, or a role on the black list. */
export type FriendEntry = FriendList['list'][number];
export type FriendApply = RecvRecord<11809>;

/** How requests name a role. */
export type RoleAddress = Pick<FriendEntry, 'id' | 'platform' | 'zone_id'>;

/** What every row shows of a role. */
export type Contact = RoleAddress & Pick<FriendEntry, 'name' | 'lev' | 'fc' | 'guild' | 'online' | 'looks'>;

/** A role that was recommended or found; `ysq` once the player has applied to it. */
export type FriendCandidate = Contact & { ysq?: boolean };

export interface FriendEvents {
  /** The reply to 11800, which this client never asks for. */
  EVT1: [reply: RecvRecord<11800>];
  /** The reply to 11803, which this client never asks for. */
  EVT3: [reply: RecvRecord<11803>];
  /** The list or the counts of gifts have changed. */
  EVT2: [data: FriendList | undefined];
  /** The role that a search has found. */
  EVT4: [found: FriendCandidate];
  /** Candidates, and how many friends the player has. */
  EVT5: [data: { list: FriendCandidate[]; hasnum: number }];
  /** The applications have changed. */
  EVT6: [applications: readonly FriendApply[]];
  /** Whether a gift waits, and whether an application does. */
  EVT8: [gift: boolean, application: boolean];
}
