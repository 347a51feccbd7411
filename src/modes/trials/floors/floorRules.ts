import { destinyActivations } from '#heroes/treasure/tables';
import type { DestinyProgress, DestinyStep, DungeonListView, DungeonStageEntry } from '../dungeons/DailyDungeonConst';
import { GGZJ_MAX } from '../dungeons/DailyDungeonConst';
import { roadRealmOf } from '../dungeons/dungeonRules';

/** How many floors above the current one are listed. */
const AHEAD = { tower: 10, road: 9 };

/** The next floor to pass; `undefined` once all are passed. */
export const currentFloor = (view: DungeonListView): DungeonStageEntry | undefined =>
  view.dungeon_data_list.find(({ is_pass }) => !is_pass);

export const floorsPassed = (view: DungeonListView): number =>
  view.dungeon_data_list.findLast(({ is_pass }) => is_pass)?.dungeon_cfg.pass ?? 0;

/** The floors that the screen lists, from the highest down to the first. */
export function listedFloors(view: DungeonListView): DungeonStageEntry[] {
  const highest = floorsPassed(view) + 1 + (roadRealmOf(view.type) ? AHEAD.road : AHEAD.tower);
  return view.dungeon_data_list.slice(0, Math.min(highest, GGZJ_MAX)).reverse();
}

/** How many floors are left until the next award for passing a floor; 0 if there is none. */
export function gDgnPassNext(view: DungeonListView): number {
  const next = view.dungeon_data_list.find(({ is_pass, dungeon_cfg }) => !is_pass && dungeon_cfg.pass_award !== '');
  return next ? next.dungeon_cfg.pass - floorsPassed(view) : 0;
}

const thresholds = () => destinyActivations.rows().filter(({ color }) => color === 1);

/** The progress towards the next destiny attribute. After the last threshold `nextDes` equals `nowDes`. */
export function gScDes(total: number): DestinyProgress {
  const floors = thresholds().map(({ min_sum_pass_fb }) => min_sum_pass_fb);
  const nowDes = floors.findLast((each) => each <= total) ?? 0;
  return { num: total, nowDes, nextDes: floors.find((each) => each > total) ?? nowDes };
}

export const gSealAttData = (total: number): DestinyStep[] =>
  thresholds().map(({ min_sum_pass_fb: minNum, desc }) => ({ curNum: total, minNum, desc, isActive: total >= minNum }));
