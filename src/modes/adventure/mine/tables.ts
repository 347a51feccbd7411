import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PassOfferRow } from '#kit/pass/tables';

const TABLE = 'jade_mine_data_json';
const PASS_TABLE = 'jade_mine_order_data_json';

/** Every dig turns some up, and it is combined into jade. */
export const RAW_JADE = 4000001;

export interface ShovelRow {
  shovel_id: number;
  /** Of a dig, in seconds. */
  time: number;
  /** What a dig gives besides its jade: raw jade, and experience for the pass. */
  raw: number;
  exp: number;
}

/** By number, from 1. */
export const mineFields = defineRows<{ id: number; privilege_active: number }>(TABLE, '2');
/** By base id. */
export const shovels = defineRows<ShovelRow>(TABLE, '3');
export const mineOutputs = defineRows<{ shovel_id: number; item_id: number; weight: number }>(TABLE, '4');
/** By the seconds left. */
export const hastePrices = defineRows<{ start: number; end: number; gold: number }>(TABLE, '5');

export const minePasses = defineRows<PassOfferRow & { term_id: number }>(PASS_TABLE, 'yszlinfo');
export const minePassLevels = defineRows<{
  term_id: number;
  /** The experience that reaches it. */
  num: number;
  award: ConfigReward[];
  award2: ConfigReward[];
}>(PASS_TABLE, 'yszlreward');
