import type { RecvRecord } from '#net/protocol';

/** The kinds of red packets. A `back` packet celebrates a player's return after a long absence. */
export const IHBType = { newYear: 1, anniversary: 2, back: 3 } as const;

/**
 * The kinds of red packets for which the list says how many packets the player has grabbed today. Each has the name
 * that the list shows.
 */
export const COUNTED_KINDS = [
  [IHBType.back, '回归'],
  [IHBType.anniversary, '周年'],
] as const;

/** The state of a packet for this player. */
export const PacketStatus = { open: 0, grabbed: 1, closed: 2 } as const;

export type HBPacket = RecvRecord<31701>['list'][number];
export type HBDetail = RecvRecord<31700>;
export type HBGrab = HBDetail['get_list'][number];
export type HBLuck = RecvRecord<31705>['luck_list'][number];

export interface HBListInfo {
  /** How many more red packets of each kind the player can grab today. */
  leftDts: RecvRecord<31701>['remain_num_list'];
  datas: HBPacket[];
}

export interface ChatHBEvents {
  /** Fills the window that lists who has grabbed how much. */
  EVT1: [detail: HBDetail];
  /** The list of packets has changed. */
  EVT2: [list: HBListInfo];
  /** Whether the floating button shakes. */
  EVT3: [isShake: boolean];
  /** Fills the list of the luckiest grabs. */
  EVT6: [lucky: HBLuck[]];
  /** Selects a tab of the window. */
  EVT7: [tab: number];
}
