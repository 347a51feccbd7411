import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface OnlineGift {
  id: number;
  /** How many seconds online the player needs for this gift, counted from the gift before it. */
  ol_time: number;
  award: ConfigReward[];
}

export const onlineGifts = defineRows<OnlineGift>('welfare_data_json', '4');

/** How many seconds in total the player must be online before this gift can be claimed. */
export const thresholdOf = (giftId: number): number =>
  onlineGifts.rows().reduce((sum, { id, ol_time }) => (id <= giftId ? sum + ol_time : sum), 0);
