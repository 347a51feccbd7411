import { defineRows } from '#framework/config/ConfigTable';

/** A placeholder in a command for the text that the developer types. */
export const PARAM = '{param}';

export interface GmRow {
  /** The number of the tab that has the command. */
  typeId: number;
  /** The name of the tab that has the command. */
  type: string;
  btnStr: string;
  command: string;
  /** The initial text of the input for the parameter. */
  param: string;
}

export const gmCommands = defineRows<GmRow>('gm_data_json', 'data');
