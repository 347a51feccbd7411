import { defineRows } from '#framework/config/ConfigTable';

/** Stands in a command for what the developer types. */
export const PARAM = '{param}';

export interface GmRow {
  /** The number and the name of its tab. */
  typeId: number;
  type: string;
  btnStr: string;
  command: string;
  /** What the input holds at first. */
  param: string;
}

export const gmCommands = defineRows<GmRow>('gm_data_json', 'data');
