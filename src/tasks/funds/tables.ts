import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface FundRow {
  /** The fund's id, which is also the id of its product. */
  fund_id: number;
  /** The month card that a buyer must hold. */
  month_id: number;
  price: number;
  /** The value of all the fund's rewards, in gold. */
  value: number;
}

export interface FundDayRow {
  id: number;
  fund_id: number;
  term_id: number;
  day: number;
  award: ConfigReward[];
  /** The reward to preview, if this is a milestone of the old kind of fund; otherwise empty. */
  preview_award: ConfigReward[];
}

/** The funds by `fund_id`. */
export const fundRows = defineRows<FundRow>('charge_fund_data_json', '1');

export const fundDays = defineRows<FundDayRow>('charge_fund_data_json', '2');

export const getAwardList = (fundId: number, term: number | undefined): FundDayRow[] =>
  fundDays.rows().filter(({ fund_id, term_id }) => fund_id === fundId && term_id === term);
