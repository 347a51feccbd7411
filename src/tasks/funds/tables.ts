import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface FundRow {
  /** Also its product id. */
  fund_id: number;
  /** The month card that a buyer must hold. */
  month_id: number;
  price: number;
  /** What its rewards are worth, in gold. */
  value: number;
}

export interface FundDayRow {
  id: number;
  fund_id: number;
  term_id: number;
  day: number;
  award: ConfigReward[];
  /** Not empty on a milestone of the old form. */
  preview_award: ConfigReward[];
}

/** By `fund_id`. */
export const fundRows = defineRows<FundRow>('charge_fund_data_json', '1');

export const fundDays = defineRows<FundDayRow>('charge_fund_data_json', '2');

export const getAwardList = (fundId: number, term: number | undefined): FundDayRow[] =>
  fundDays.rows().filter(({ fund_id, term_id }) => fund_id === fundId && term_id === term);
