import type { RecvRecord } from '#net/protocol';

/** The kinds of packet; `back` is the returning player's. */
export const IHBType = { newYear: 1, anniversary: 2, back: 3 } as const;

/** The kinds whose grabs the list counts, by name. */
export const COUNTED_KINDS = [
  [IHBType.back, '回归'],
  [IHBType.anniversary, '周年'],
] as const;

/** How a packet stands for this player. */
export const PacketStatus = { open: 0, grabbed: 1, closed: 2 } as const;

export type HBPacket = RecvRecord<31701>['list'][number];
export type HBDetail = RecvRecord<31700>;
export type HBGrab = HBDetail['get_list'][number];
export type HBLuck = RecvRecord<31705>['luck_list'][number];

export interface HBListInfo {
  /** The grabs that are left today, by kind. */
  leftDts: RecvRecord<31701>['remain_num_list'];
  datas: HBPacket[];
}

export interface ChatHBEvents {
  /** Who has grabbed what of a packet. */
  EVT1: [detail: HBDetail];
  /** The packets have changed. */
  EVT2: [list: HBListInfo];
  /** Whether the entry button is to shake. */
  EVT3: [isShake: boolean];
  /** Who has had the most luck. */
  EVT6: [lucky: HBLuck[]];
  /** The tab of the window. */
  EVT7: [tab: number];
}
