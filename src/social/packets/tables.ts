import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { Amount } from '#items/tables';

type Settings = Record<'daily_got_count' | 'unlock_lev' | 'red_show_len', { key: string; val: number }>;

/** The grabs of a day for each kind, the level that opens the packets, and how many of them are listed. */
export const packetSettings = defineSection<Settings>('hongbao_data_json', 'primary');

export const packetSetting = (key: keyof Settings): number => packetSettings.value?.[key].val ?? 0;

export interface PacketKind {
  /** An `IHBType`. */
  item_type: number;
  /** What all portions are together. */
  total: Amount;
  portions: number;
  /** For a sender who has written none. */
  greeting: string;
}

/** By the base id of the item that sends the packet. */
export const packetKinds = defineRows<PacketKind>('hongbao_data_json', 'kinds');
