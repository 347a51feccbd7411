import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'travel_data_json';

export interface RarityRow {
  rare_id: number;
  rare_name: string;
  travel_value: number;
  /** In minutes. */
  time: number;
  /** How many conditions it has, and how many heroes may go. */
  number: number;
  /** What each condition is drawn from: "{condition id,weight};...", or empty. */
  first_condition: string;
  second_condition: string;
  third_condition: string;
  fourth_condition: string;
  /** How often it is offered. */
  weight: number;
}

/** Of the two, one is 0: a hero meets it with so many stars, or by being of that realm. */
export interface Condition {
  realm: number;
  star: number;
}

export const rarities = defineRows<RarityRow>(TABLE, '1');
export const travelEvents = defineRows<{ base_id: number; rare_id: number; event_name: string }>(TABLE, '2');
/** The gold for a speed-up, by the minutes left. */
export const speedUps = defineRows<{ id: number; min_time: number; max_time: number; expend: number }>(TABLE, '3');
export const travelConditions = defineRows<Condition & { condition_id: number; remarks: string }>(TABLE, '4');
/** An event has one of the rewards of its rarity. */
export const travelRewards = defineRows<{ rare_id: number; award: ConfigReward }>(TABLE, 'rewards');
