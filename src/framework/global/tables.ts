import { defineRows, defineWholeRows } from '../config/ConfigTable';

/** The text of each failure code. */
export const errorTexts = defineWholeRows<string>('error_code_data_json');

/** The keys of the global parameters. */
export const GlobalParam = {
  roadLevel: 1,
  /** In ten-thousandths of the strongest own hero of the realm. */
  roadAssistPowerCap: 3,
  /** "star,stage,level,career,base id" */
  giftPreviewHero: 4,
  roadAssistCount: 5,
  shovelComposeLevel: 11,
  skinShopLevel: 21,
  shareTreasureLevel: 31,
  shareDestinyLevel: 32,
  destinyLevel: 101,
  /** The threshold of the activation row that lists every destiny attribute. */
  destinyThreshold: 102,
  artifactMaxStar: 201,
  artifactTransformLevel: 202,
  artifactAssistLevel: 203,
  siegeLevel: 204,
  maxSilkBagSchemes: 302,
} as const;

export type GlobalParamKey = (typeof GlobalParam)[keyof typeof GlobalParam];
export type GlobalParamValue<Key extends GlobalParamKey> = Key extends 4 ? string : number;

export const globalParams = defineRows<{ value: number | string }>('base_data_json', '1');

/** A global parameter; absent while the table is not loaded. */
export const globalParam = <Key extends GlobalParamKey>(key: Key) =>
  globalParams.row(key)?.value as GlobalParamValue<Key> | undefined;

/** Something that is sold for real money. */
export interface ChargeProduct {
  id: number;
  /** In yuan. */
  price: number;
  /** Bonus gold of a top-up. */
  gift: number;
  gold: number;
  name: string;
  type: number;
  /** The number of the price tier in the app stores. */
  ios_id: number;
}

export const chargeProducts = defineRows<ChargeProduct>('charge_data_json', 'product');
