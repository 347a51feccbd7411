import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PassOfferRow } from '#kit/pass/tables';

const TABLE = 'jade_mine_data_json';
const PASS_TABLE = 'jade_mine_order_data_json';

/** Raw jade, which every dig yields and which can be combined into jade. */
export const RAW_JADE = 4000001;

export interface ShovelRow {
  shovel_id: number;
  /** How long a dig takes, in seconds. */
  time: number;
  /** The raw jade that a dig gives besides its jade. */
  raw: number;
  /** The experience that a dig gives for the mine's battle pass. */
  exp: number;
}

/** The fields of the mine, keyed by their number from 1. */
export const mineFields = defineRows<{ id: number; privilege_active: number }>(TABLE, '2');
/** The shovels, keyed by base id. */
export const shovels = defineRows<ShovelRow>(TABLE, '3');
export const mineOutputs = defineRows<{ shovel_id: number; item_id: number; weight: number }>(TABLE, '4');
/** The gold for a speed-up, by the seconds that are left. */
export const hastePrices = defineRows<{ start: number; end: number; gold: number }>(TABLE, '5');

export const minePasses = defineRows<PassOfferRow & { term_id: number }>(PASS_TABLE, 'yszlinfo');
export const minePassLevels = defineRows<{
  term_id: number;
  /** The experience that this step of the battle pass needs. */
  num: number;
  award: ConfigReward[];
  award2: ConfigReward[];
}>(PASS_TABLE, 'yszlreward');
