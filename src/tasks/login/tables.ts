import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'seven_day_login_data_json';

export interface LoginDayConfig {
  day: number;
  title: string;
  /** An effect around the reward; 0 for none. */
  effect_id: number;
  award: ConfigReward[];
}

export const sevenDays = defineRows<LoginDayConfig>(TABLE, '1');
export const eightDays = defineRows<LoginDayConfig>(TABLE, '2');
/** The days of the city's sign-in. Only the server reads them, and sends them to the client. */
export const citySignInDays = defineRows<LoginDayConfig>(TABLE, '3');

/** The days of a role's login rewards, by its `is_new`. */
export const loginDaysOf = (isNew: number) => (isNew ? eightDays : sevenDays);

export const CITY_SIGN_IN_ACTIVITY = 5301;
