import type { Amount } from '#items/tables';
import {
  type AdvGridCell,
  type AdvMainData,
  type AdvPartyHero,
  CellType,
  GUARD_CELLS,
  LEADER_CELL,
  MOST_BOUGHT,
  NFLS_SGC,
  PARTY_SIZE,
} from './AdvConst';

export const isFight = (type: number): boolean => (type >= 1 && type <= GUARD_CELLS.length) || type === CellType.leader;

/** Whether the cell holds a guard or leader that can be fought. */
export const hasFoe = ({ is_open, is_fin, etype }: AdvGridCell): boolean => is_open === 1 && !is_fin && isFight(etype);

/** The level of the enemy on a cell: 1 to 4 for a guard, 5 for the leader. */
export const foeLevel = (cell: number): number => (cell === LEADER_CELL ? 5 : GUARD_CELLS.indexOf(cell) + 1);

export const foeName = (cell: number): string => (cell === LEADER_CELL ? '守陵首领' : `守陵卫LV.${foeLevel(cell)}`);

/** The hero who fights next: the chosen one, or if that one has fallen the first who is alive. */
export const nextFighter = ({ hero_list, select_hero_id }: AdvMainData): AdvPartyHero | undefined =>
  hero_list.find(({ id, hp }) => id === select_hero_id && hp > 0) ?? hero_list.find(({ hp }) => hp > 0);

export function killText({ kill_process_list: targets, kill_num }: AdvMainData): string {
  if (targets.every(({ status }) => status === 2)) return '已领取';
  return `${kill_num}/${(targets.find(({ status }) => status === 0) ?? targets.at(-1))?.num}`;
}

export const NO_USE_LEFT = '超过本轮剩余使用次数';

/**
 * How many soul potions can be bought at once. They expire with the cycle, so the player can't buy more than can still
 * be used.
 */
export const potionsForSale = (supplies: { soul_potion: number; left_soul_potion: number }): number =>
  Math.max(0, Math.min(MOST_BOUGHT, supplies.left_soul_potion - supplies.soul_potion));

export const NO_LAYER_LEFT = '当前已达最大层数';

export const PARTY_FULL = '上阵人数已满';

/** Why a hero can't join the heroes chosen so far, or undefined if it can. */
export function joinRefusal(chosen: readonly { base_id: number }[], baseId: number): string | undefined {
  if (chosen.length >= PARTY_SIZE) return PARTY_FULL;
  if (chosen.some(({ base_id }) => base_id === baseId)) return '不能同时上阵2个相同武将';
  return NFLS_SGC.includes(baseId) ? '不能上阵治疗武将' : undefined;
}

/** The rewards for `count` right answers, from a text like "[{1,[{4,500}]},{2,[{4,900},{2,5}]}]". */
export function getAnsrAwdLs(rule: string, count: number): Amount[] {
  const pairs = new RegExp(`\\{${count},\\[(.*?)\\]`).exec(rule)?.[1] ?? '';
  return [...pairs.matchAll(/(\d+),(\d+)/g)].map(([, id, num]) => ({ base_id: Number(id), num: Number(num) }));
}

export const WHEEL_SLOTS = 12;
const FAST_STEPS = 6 * WHEEL_SLOTS + 1;
const SLOW_MS = 200;
const CHANGE_MS = 10;

/** The wait before each step of the wheel's light. It starts on slot 1, makes six laps and stops on `won`. */
export function spinWaits(won: number): number[] {
  const earliest = FAST_STEPS + SLOW_MS / CHANGE_MS;
  const steps = earliest + ((((won - earliest) % WHEEL_SLOTS) + WHEEL_SLOTS) % WHEEL_SLOTS);
  return Array.from({ length: steps }, (_, made) =>
    made < FAST_STEPS ? Math.max(0, SLOW_MS - made * CHANGE_MS) : Math.min(SLOW_MS, (made - FAST_STEPS) * CHANGE_MS),
  );
}
