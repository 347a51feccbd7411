import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'travel_data_json';

export interface RarityRow {
  rare_id: number;
  rare_name: string;
  travel_value: number;
  /** The length of the journey in minutes. */
  time: number;
  /** How many conditions the event has. At most as many heroes can be sent. */
  number: number;
  /** The pools from which the conditions are drawn: "{condition id,weight};...", or empty. */
  first_condition: string;
  second_condition: string;
  third_condition: string;
  fourth_condition: string;
  /** The weight with which events of this rarity are drawn. */
  weight: number;
}

/**
 * A condition that one of the heroes must meet: to be of this realm, or to have at least this many stars. The field
 * that does not matter is 0.
 */
export interface Condition {
  realm: number;
  star: number;
}

export const rarities = defineRows<RarityRow>(TABLE, '1');
export const travelEvents = defineRows<{ base_id: number; rare_id: number; event_name: string }>(TABLE, '2');
/** The gold for a speed-up, by the minutes that are left. */
export const speedUps = defineRows<{ id: number; min_time: number; max_time: number; expend: number }>(TABLE, '3');
export const travelConditions = defineRows<Condition & { condition_id: number; remarks: string }>(TABLE, '4');
/** The possible rewards of an event, by its rarity. Each event gives one of them. */
export const travelRewards = defineRows<{ rare_id: number; award: ConfigReward }>(TABLE, 'rewards');
