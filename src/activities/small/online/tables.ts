import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface OnlineGift {
  id: number;
  /** The online seconds between the gift before it and this one. */
  ol_time: number;
  award: ConfigReward[];
}

export const onlineGifts = defineRows<OnlineGift>('welfare_data_json', '4');

/** The online seconds after which a gift is due. */
export const thresholdOf = (giftId: number): number =>
  onlineGifts.rows().reduce((sum, { id, ol_time }) => (id <= giftId ? sum + ol_time : sum), 0);
