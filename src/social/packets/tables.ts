import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { Amount } from '#items/tables';

type Settings = Record<'daily_got_count' | 'unlock_lev' | 'red_show_len', { key: string; val: number }>;

/**
 * How many packets of each kind a player can grab each day, the level at which the packets open, and how many are
 * listed.
 */
export const packetSettings = defineSection<Settings>('hongbao_data_json', 'primary');

export const packetSetting = (key: keyof Settings): number => packetSettings.value?.[key].val ?? 0;

export interface PacketKind {
  /** The kind of packet, as an `IHBType`. */
  item_type: number;
  /** The amount of all portions together. */
  total: Amount;
  portions: number;
  /** The greeting if the sender has written none. */
  greeting: string;
}

/** The kinds of packets, by the base id of the item that sends one. */
export const packetKinds = defineRows<PacketKind>('hongbao_data_json', 'kinds');
