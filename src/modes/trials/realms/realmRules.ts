import { sumAmounts } from '#items/catalogue';
import type { Amount } from '#items/tables';
import type { DungeonListView, DungeonStageEntry } from '../dungeons/DailyDungeonConst';
import { dailyDungeonType } from '../dungeons/DailyDungeonConst';
import { type DungeonBaseRow, dungeonTypes, secretAreas } from '../tables';

export const SECRET_REALM_NAMES = ['铜雀秘境', '剑阁秘境', '赤壁秘境', '虎牢秘境'];

export const realmOfStage = (dungeonId: number): number => Math.round(dungeonId / 1000) % 10;

/** The realm and the number of heroes that a stage requires in the formation. */
export function realmNeedOfStage({ enter_conds }: DungeonBaseRow) {
  const text = enter_conds[2]?.target_value;
  return text === undefined ? undefined : { realm: Number(text[2]), count: Number(text[4]) };
}

/** How many free entries the secret-realm privilege adds each day. */
export const privilegeEntries = (isActive: boolean): number =>
  isActive ? (dungeonTypes.row(dailyDungeonType.fairyland)?.privilege_count ?? 0) : 0;

/**
 * The stages of a realm that the screen lists: up to one past the current stage, but at least as many as the realm's
 * `number` in `secretAreas`.
 */
export function listedStages(view: DungeonListView, realm: number): DungeonStageEntry[] {
  const stages = view.dungeon_data_list.filter(({ dungeon_cfg }) => realmOfStage(dungeon_cfg.id) === realm);
  const passed = stages.filter(({ is_pass }) => is_pass).length;
  return stages.slice(0, Math.max(secretAreas.row(realm)?.number ?? 0, passed + 2));
}

export function entriesText(view: DungeonListView, isActive: boolean): string {
  const { day_count, enter_count, buy_count, total_buy_count } = view;
  const free = day_count - enter_count + (isActive ? privilegeEntries(true) + buy_count : 0);
  const buys = isActive ? total_buy_count - buy_count : total_buy_count + day_count - enter_count;
  return free > 0 ? `今日免费次数:  ${free}` : `今日可购买次数:  ${Math.max(0, buys)}`;
}

/** The rewards for passing a stage of any dungeon type for the first time. */
export const firstPassRewards = ({ first_show_award = [], first_award, award }: DungeonBaseRow): Amount[] =>
  sumAmounts([...first_show_award, ...first_award, ...award]);
