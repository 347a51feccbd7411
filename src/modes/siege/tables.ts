import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { LevelledPassRow, PassLevelRow, PassTaskKind } from '#kit/pass/tables';
import type { Deed, PassDeedRow } from '#tasks/deeds';

export interface CityRow {
  id: number;
  city_name: string;
  /** 0 for a home base; otherwise the city's grade, from 1 for the best. */
  city_type: number;
  /** The text that says what the city brings to its holder. */
  cli_desc: string;
  /** The points that the city brings to its realm after each battle. */
  score: number;
  /** The merit that the city brings, after each battle, to every member of its realm who has fought. */
  merit: number;
  /** The city's place on the map. */
  x: number;
  y: number;
  /** The cities that a road connects to this one. */
  roads: number[];
  /** The realm that holds the city when a season begins; 0 for none. */
  first_realm: number;
  /** The hero who stands at the city's gate. */
  figure: number;
}

/** The reward for the ranks from `low` to `up` in one of the siege's rankings (`SiegeBoard`). */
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
  /** The link to the place where the task is done: a key in the table of `GetWayCtrl`. */
  link: number;
  award: ConfigReward[];
}

const CITY_TABLE = 'kf_city_data_json';
const PASS_TABLE = 'siege_order_data_json';

export const cities = defineRows<CityRow>(CITY_TABLE, 'info');
export const rankRewardRows = defineRows<RankRewardRow>(CITY_TABLE, 'rankInfo');
export const activityTasks = defineRows<ActivityTaskRow>(CITY_TABLE, 'activityTasks');
/** `num` is the number of tasks that opens the box. */
export const activityBoxes = defineRows<{ num: number; award: ConfigReward[] }>(CITY_TABLE, 'activityBoxes');

export const passes = defineRows<LevelledPassRow>(PASS_TABLE, '2');
export const passLevels = defineRows<PassLevelRow>(PASS_TABLE, '3');
/** The daily and weekly tasks of the siege's battle pass, by `task_id`. */
export const shortTasks = defineRows<PassDeedRow & { kind: PassTaskKind }>(PASS_TABLE, '4');
/** The monthly tasks of the siege's battle pass, by `task_id`. */
export const monthTasks = defineRows<PassDeedRow & { kind: PassTaskKind }>(PASS_TABLE, '5');

export const passTasksOf = (kind: PassTaskKind) =>
  [...shortTasks.rows(), ...monthTasks.rows()].filter((row) => row.kind === kind);

export const rankRewardsOf = (board: number) => rankRewardRows.rows().filter(({ rank_type }) => rank_type === board);
