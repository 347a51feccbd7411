import { defineRows } from '#framework/config/ConfigTable';

/** The entries of the hub: the imperial tomb, the secret realms, the jade mine and the dice travel. */
export const IFightType = { dahan: 1, penglai: 2, ysEct: 3, yytx: 4 } as const;

export interface AdventureRow {
  type: number;
  bgImg: string;
  /** The text that says when the mode resets. */
  desc: string;
  lev: number;
}

/** The entries of the adventure hub, keyed by `IFightType`. */
export const adventureRows = defineRows<AdventureRow>('relics_adv_data_json', 'relicsAdv');
