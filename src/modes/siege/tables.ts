import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { LevelledPassRow, PassLevelRow, PassTaskKind } from '#kit/pass/tables';
import type { Deed, PassDeedRow } from '#tasks/deeds';

export interface CityRow {
  id: number;
  city_name: string;
  /** 0 for a home base; else its grade, of which 1 is the highest. */
  city_type: number;
  /** What holding it brings, in words. */
  cli_desc: string;
  /** What its realm gets after each battle: points, and merit for every member who fought. */
  score: number;
  merit: number;
  /** Its place on the map, and the cities that its roads lead to. */
  x: number;
  y: number;
  roads: number[];
  /** The realm that holds it when a season begins; 0 for none. */
  first_realm: number;
  /** The hero who stands at its gate. */
  figure: number;
}

/** The ranks from `low` to `up` of a `SiegeBoard`. */
interface RankRewardRow {
  rank_type: number;
  low: number;
  up: number;
  award: ConfigReward[];
}

interface ActivityTaskRow {
  id: number;
  name: string;
  deed: Deed;
  target: number;
  /** A get-way key. */
  link: number;
  award: ConfigReward[];
}

const CITY_TABLE = 'kf_city_data_json';
const PASS_TABLE = 'siege_order_data_json';

export const cities = defineRows<CityRow>(CITY_TABLE, 'info');
export const rankRewardRows = defineRows<RankRewardRow>(CITY_TABLE, 'rankInfo');
export const activityTasks = defineRows<ActivityTaskRow>(CITY_TABLE, 'activityTasks');
/** `num` is how many tasks open it. */
export const activityBoxes = defineRows<{ num: number; award: ConfigReward[] }>(CITY_TABLE, 'activityBoxes');

export const passes = defineRows<LevelledPassRow>(PASS_TABLE, '2');
export const passLevels = defineRows<PassLevelRow>(PASS_TABLE, '3');
/** The daily and the weekly tasks, and those of the month; by `task_id`. */
export const shortTasks = defineRows<PassDeedRow & { kind: PassTaskKind }>(PASS_TABLE, '4');
export const monthTasks = defineRows<PassDeedRow & { kind: PassTaskKind }>(PASS_TABLE, '5');

export const passTasksOf = (kind: PassTaskKind) =>
  [...shortTasks.rows(), ...monthTasks.rows()].filter((row) => row.kind === kind);

export const rankRewardsOf = (board: number) => rankRewardRows.rows().filter(({ rank_type }) => rank_type === board);
