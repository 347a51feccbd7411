import { EFunOpenLevel } from '#framework/GlobalConst';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { priceOfBuy, type Tries } from '#kit/tries/tryRules';
import { type DungeonBaseRow, dungeonCosts, dungeonRows, dungeonTypes, type EnterCondition } from '../tables';
import {
  type DungeonListView,
  type DungeonTypeState,
  dailyDungeonOpenLev,
  PassAward,
  runningManOpenLev,
  dailyDungeonType as Type,
} from './DailyDungeonConst';

interface Strength {
  lev: number;
  fc: number;
}

export const isResource = (type: number): boolean => type >= Type.coin && type <= Type.fuwen;

/** The realm of a road by its dungeon type; 0 for all other types. */
export const roadRealmOf = (type: number): number =>
  type >= Type.singCamp_wei && type <= Type.singCamp_qun ? type - Type.fairyland : 0;

export const hasFloors = (type: number): boolean => type === Type.runningMan || roadRealmOf(type) > 0;

/** The dungeon type of a realm's road, or of the tower for 0. */
export const floorsTypeOf = (realm: number): number => (realm ? Type.fairyland + realm : Type.runningMan);

export const roadLevel = (): number => globalParam(GlobalParam.roadLevel) ?? Number.POSITIVE_INFINITY;

export function openingLevelOf(type: number): number {
  if (type === Type.runningMan) return runningManOpenLev;
  if (type === Type.fairyland) return EFunOpenLevel.fairyland;
  return isResource(type) ? (dailyDungeonOpenLev[type - Type.coin] ?? 0) : roadLevel();
}

const chains = new WeakMap<object, Map<number, DungeonBaseRow[]>>();

/** The stages of a dungeon type, in order. They are cached, as the table is long. */
export function gDgnBase(type: number): readonly DungeonBaseRow[] {
  const table = dungeonRows.value;
  if (!table) return [];
  const byType = chains.get(table) ?? new Map<number, DungeonBaseRow[]>();
  const chain = byType.get(type) ?? dungeonRows.rows().filter((row) => row.type === type);
  chains.set(table, byType.set(type, chain));
  return chain;
}

/**
 * The recommended power, as a share of the guards' power. Guards hit hard but fall fast, so a line-up of this power is
 * sure to win.
 */
export const RECOMMENDED_SHARE = 0.8;

export const guardPower = ({ fc }: Pick<DungeonBaseRow, 'fc'>): number => fc / RECOMMENDED_SHARE;

/** The price of an entry in gold. `ordinal` is 1 for the first that is bought in a day. */
export const entryPrice = (type: number, ordinal: number): number | undefined =>
  priceOfBuy(dungeonCosts.value?.filter((band) => band.type === type) ?? [], ordinal);

const neededOf = (row: DungeonBaseRow, label: EnterCondition['label']) =>
  Number(row.enter_conds.find((condition) => condition.label === label)?.target_value ?? 0);

/** The first condition of a stage that the player does not meet, with its tip. */
export function unmetCondition(row: DungeonBaseRow, { lev, fc }: Strength) {
  const level = neededOf(row, 'lev');
  const power = neededOf(row, 'fight_capacity');
  if (lev < level) return { name: '等级', value: level, tip: `等级达到${level}级开启` };
  return fc < power ? { name: '战力', value: power, tip: `战力达到${power}开启` } : undefined;
}

export function listViewOf(state: DungeonTypeState, role: Strength | undefined): DungeonListView {
  const { dungeon_list, his_list, ...counts } = state;
  const passed = new Map(his_list.map(({ dungeon_id, is_pass_award }) => [dungeon_id, is_pass_award]));
  const isNext = (row: DungeonBaseRow) => !passed.has(row.id) && (row.pre_id === 0 || passed.has(row.pre_id));
  const entries = dungeon_list
    .flatMap(({ dungeon_id }) => dungeonRows.row(dungeon_id) ?? [])
    .map((row, at) => ({
      dungeon_cfg: row,
      is_pass: passed.has(row.id),
      get_pass: passed.get(row.id) === 0 ? PassAward.waiting : (passed.get(row.id) ?? PassAward.ahead),
      is_tuijian: role !== undefined && isNext(row) && !unmetCondition(row, role),
      index: at + 1,
    }));
  const recommended = entries.findLast(({ is_tuijian }) => is_tuijian) ?? entries.findLast(({ is_pass }) => is_pass);
  if (recommended) recommended.is_tuijian = true;
  return {
    ...counts,
    day_count: dungeonTypes.row(state.type)?.count ?? 0,
    price: entryPrice(state.type, state.buy_count + 1),
    dungeon_data_list: entries,
    tuijian_index: (recommended?.index ?? 0) - 1,
  };
}

/**
 * How often the player may enter a dungeon of this type, in the form that `tryRules` needs. `extra` is the number of
 * free entries from a privilege.
 */
export const triesOf = (view: DungeonListView, extra = 0): Tries => ({
  free: view.day_count + extra,
  used: view.enter_count,
  bought: view.buy_count,
  buyLimit: view.total_buy_count,
});

export const hasWaitingAward = (view: DungeonListView): boolean =>
  view.dungeon_data_list.some(({ get_pass }) => get_pass === PassAward.waiting);

/** The role level from which free entries light the red dot. */
const dotLevelOf = (type: number): number =>
  type === Type.fairyland ? (dailyDungeonOpenLev.at(-1) ?? 0) : openingLevelOf(type);

/** Whether a player of this level gets a red dot for unused free entries. In the tower, bought entries count, too. */
export function hasFreeEntry({ type, day_count, buy_count, enter_count }: DungeonListView, level: number): boolean {
  return level >= dotLevelOf(type) && day_count + (type === Type.runningMan ? buy_count : 0) > enter_count;
}
