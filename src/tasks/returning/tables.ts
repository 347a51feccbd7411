// The client gets all of this from the server.

import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from '../deeds';

const TABLE = 'return_data_json';

export const RETURN_ACTIVITY = 4701;

export const returnGift = defineSection<{ tips: string; award: ConfigReward[] }>(TABLE, 'gift');

export const returnDays = defineRows<{ day: number; award: ConfigReward[] }>(TABLE, 'days');

/** `link` is a get-way key. */
export const returnTasks = defineRows<{
  id: number;
  name: string;
  deed: Deed;
  target: number;
  link: number;
  award: ConfigReward[];
}>(TABLE, 'tasks');

/** `num` claimed tasks open a box. */
export const returnBoxes = defineRows<{ num: number; award: ConfigReward[] }>(TABLE, 'boxes');
