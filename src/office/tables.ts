import { defineRows } from '#framework/config/ConfigTable';

/** One thing that a summon can give. The server rolls by these odds, and the probability view shows them. */
export interface SummonRow {
  realm: number;
  item_id: number;
  number: number;
  /** The chance that a summon gives this item, in ten-thousandths. */
  tex: number;
}

export const summons = defineRows<SummonRow>('general_data_json', '5');
