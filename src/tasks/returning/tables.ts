// Only the server reads these tables, and sends their content to the client.

import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from '../deeds';

const TABLE = 'return_data_json';

export const RETURN_ACTIVITY = 4701;

export const returnGift = defineSection<{ tips: string; award: ConfigReward[] }>(TABLE, 'gift');

export const returnDays = defineRows<{ day: number; award: ConfigReward[] }>(TABLE, 'days');

/**
 * The tasks for a returning player. `link` names the place where a task is done, by its key in the table of ways to get
 * items.
 */
export const returnTasks = defineRows<{
  id: number;
  name: string;
  deed: Deed;
  target: number;
  link: number;
  award: ConfigReward[];
}>(TABLE, 'tasks');

/** The boxes for a returning player. A box opens when `num` tasks are complete. */
export const returnBoxes = defineRows<{ num: number; award: ConfigReward[] }>(TABLE, 'boxes');
