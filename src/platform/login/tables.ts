import { defineRows } from '#framework/config/ConfigTable';

/** Lists of name parts. Each list is a single text with "," between its entries. */
export interface NameLists {
  id: number;
  surname: string;
  male: string;
  woman: string;
}

/** The pieces of random role names, in row 1. */
export const nameLists = defineRows<NameLists>('rand_name_data_json', '1');

export interface PolicyRow {
  /** The address of the service agreement. */
  ser_regulations: string;
  privacy_policy: string;
}

/** The policies of each channel, by channel id. A channel without a row asks for no consent. */
export const policies = defineRows<PolicyRow>('service_tips_data_json', 'regulations');
