import { defineRows } from '#framework/config/ConfigTable';
import type { Amount } from '#items/tables';
import type { DrawRow } from '../kinds/drawRows';

export const drawRows = {
  limitedRecruit: defineRows<DrawRow>('activity_famous_call_data_json', '1'),
  newHeroRecruit: defineRows<DrawRow>('activity_new_hero_call_data_json', '1'),
  chosenRecruit: defineRows<DrawRow>('activity_new_hero_choose_data_json', '1'),
  chosenArtifact: defineRows<DrawRow>('activity_artifact_choose_data_json', '1'),
};

export type DrawKind = keyof typeof drawRows;

export interface ArrowRow {
  desc: string;
  record_id: number;
  /** The arrows of each hire, in order. */
  loss: number[];
  /** The gold for one arrow, and what one that is left over returns. */
  price: number;
  back_gold: number;
  /** `from` is the first hire that can win it. */
  prizes: (Amount & { weight: number; from: number })[];
}

export const arrowRows = defineRows<ArrowRow>('activity_arrow_data_json', '1');

export interface TreasureRow {
  desc: string;
  /** The labels of a floor's rewards and their chances, parted by commas. */
  desc1: string;
  desc2: string;
  floors: number;
  /** The gold for each of a day's spades, and what one that is left over returns. */
  prices: number[];
  back_gold: number;
  /** What lies on each floor beside the ultimate treasure, and in how many cells. */
  finds: (Amount & { total: number })[];
  options: (Amount & { id: number; lev: number; layer: number; limit: number })[];
}

export const treasureRows = defineRows<TreasureRow>('activity_shu_treasure_data_json', '1');

export const FLOOR_COLUMNS = 7;
export const FLOOR_CELLS = 35;
export const CellStatus = { locked: -1, covered: 0, dug: 1 } as const;

/** The `status` of a lottery's task. */
export const TicketStatus = { open: 0, numbered: 1, won: 2, claimed: 3 } as const;

/** The product id of the custom gift that is free. */
export const FREE_GIFT = 0;
