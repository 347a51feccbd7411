import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'dragon_vein_data_json';

export interface VeinSettings {
  /** The number of slots that the dragon vein can have before it is activated. */
  max_unlock_num: number;
  /** The number of slots that the dragon vein can have once it is activated, including the six for the envoys. */
  max_slot_num: number;
  /** How many slots of the dragon vein are open from the start. */
  free_slot_num: number;
  /** The level that all six envoys must have before the vein can be activated. */
  active_lev: number;
  /** For how many seconds a slot cools down after its hero has left. */
  cd_time: number;
}

export const veinSettings = defineRows<{ val: number }>(TABLE, 'base');
/** What the vein's next level costs, keyed by its current level. */
export const veinLevels = defineRows<{ upgrade_loss: ConfigReward[] }>(TABLE, 'update');
/**
 * What it costs to unlock the next slot, keyed by the number of the unlock, starting from 1. Players who lack vein
 * items can pay in gold instead.
 */
export const slotPrices = defineRows<{ dragon_loss: ConfigReward; gold_loss: ConfigReward }>(TABLE, 'slotExtend');
/** The price of ending a cooldown early, by the number of seconds left. */
export const cooldownPrices = defineRows<{ left_low: number; left_up: number; loss: ConfigReward }>(TABLE, 'cdLoss');

export const veinSetting = (name: keyof VeinSettings): number => veinSettings.row(name)?.val ?? 0;

export const cooldownPrice = (seconds: number): ConfigReward | undefined =>
  cooldownPrices.rows().find(({ left_low, left_up }) => left_low <= seconds && seconds <= left_up)?.loss;
