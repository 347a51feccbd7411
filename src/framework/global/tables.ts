import { defineRows, defineWholeRows } from '../config/ConfigTable';

/** The text for each failure code. */
export const errorTexts = defineWholeRows<string>('error_code_data_json');

/** The keys of the table of global parameters. */
export const GlobalParam = {
  roadLevel: 1,
  /**
   * The highest power of a lent hero, in ten-thousandths of the power of the borrower's strongest hero of the same
   * realm.
   */
  roadAssistPowerCap: 3,
  /** The hero that a gift view previews: "star,stage,level,career,base id". */
  giftPreviewHero: 4,
  roadAssistCount: 5,
  shovelComposeLevel: 11,
  skinShopLevel: 21,
  shareTreasureLevel: 31,
  shareDestinyLevel: 32,
  destinyLevel: 101,
  /**
   * How many floors of the four-kingdom road the player must have passed for all destiny attributes of a treasure to be
   * active.
   */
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

/** The value of a global parameter. Undefined while the table is not loaded. */
export const globalParam = <Key extends GlobalParamKey>(key: Key) =>
  globalParams.row(key)?.value as GlobalParamValue<Key> | undefined;

/** A product that is sold for real money. */
export interface ChargeProduct {
  id: number;
  /** The price in yuan. */
  price: number;
  /** The bonus gold that comes with a top-up. */
  gift: number;
  gold: number;
  name: string;
  type: number;
  /** The number of the price tier in the app stores. */
  ios_id: number;
}

export const chargeProducts = defineRows<ChargeProduct>('charge_data_json', 'product');
