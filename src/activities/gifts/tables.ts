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
  /** How many arrows each shot costs, in order. */
  loss: number[];
  /** The price of an arrow in gold. */
  price: number;
  /** The gold that the player gets back for each arrow left over at the end. */
  back_gold: number;
  /** The prizes. `from` is the number of the first shot that can win the prize. */
  prizes: (Amount & { weight: number; from: number })[];
}

export const arrowRows = defineRows<ArrowRow>('activity_arrow_data_json', '1');

export interface TreasureRow {
  desc: string;
  /** The names of a floor's rewards, separated by commas. */
  desc1: string;
  /** The chances of the rewards in `desc1`, in the same order and separated by commas. */
  desc2: string;
  floors: number;
  /** The prices in gold of the spades that a player can buy in a day, in order. */
  prices: number[];
  /** The gold that the player gets back for each spade left over at the end. */
  back_gold: number;
  /** What lies on each floor besides the ultimate treasure. `total` is the number of cells with this item. */
  finds: (Amount & { total: number })[];
  options: (Amount & { id: number; lev: number; layer: number; limit: number })[];
}

export const treasureRows = defineRows<TreasureRow>('activity_shu_treasure_data_json', '1');

export const FLOOR_COLUMNS = 7;
export const FLOOR_CELLS = 35;
export const CellStatus = { locked: -1, covered: 0, dug: 1 } as const;

/** The status of a task in the lottery. */
export const TicketStatus = { open: 0, numbered: 1, won: 2, claimed: 3 } as const;

/** The product id of the custom gift that costs nothing. */
export const FREE_GIFT = 0;
