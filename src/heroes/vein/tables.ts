import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'dragon_vein_data_json';

export interface VeinSettings {
  /** The slots before the activation, and after it with the envoys' six. */
  max_unlock_num: number;
  max_slot_num: number;
  /** The slots that are open from the start. */
  free_slot_num: number;
  /** The level that all six envoys need before the vein can be activated. */
  active_lev: number;
  /** The seconds for which a slot rests after its hero has left. */
  cd_time: number;
}

export const veinSettings = defineRows<{ val: number }>(TABLE, 'base');
/** By the level that the vein has. */
export const veinLevels = defineRows<{ upgrade_loss: ConfigReward[] }>(TABLE, 'update');
/** By the number of the unlock, from 1. Gold stands in when the vein items are short. */
export const slotPrices = defineRows<{ dragon_loss: ConfigReward; gold_loss: ConfigReward }>(TABLE, 'slotExtend');
/** The price of ending a cooldown, by the seconds left. */
export const cooldownPrices = defineRows<{ left_low: number; left_up: number; loss: ConfigReward }>(TABLE, 'cdLoss');

export const veinSetting = (name: keyof VeinSettings): number => veinSettings.row(name)?.val ?? 0;

export const cooldownPrice = (seconds: number): ConfigReward | undefined =>
  cooldownPrices.rows().find(({ left_low, left_up }) => left_low <= seconds && seconds <= left_up)?.loss;
