import type { PassStep } from '#kit/pass/passRules';
import { hastePrices, mineFields, mineOutputs, minePassLevels } from './tables';

export const MINE_LEVEL = 125;
export const FIELDS = 6;

/** A field as the server sends it. While nobody digs there, everything except `id` is 0. */
export interface JadeField {
  id: number;
  shovel_id: number;
  item_id: number;
  end_time: number;
}

export type FieldState = 'locked' | 'free' | 'digging' | 'done';

export const isPrivilegeField = (id: number): boolean => mineFields.row(id)?.privilege_active !== 0;

export const isUsable = (id: number, hasPrivilege: boolean): boolean => hasPrivilege || !isPrivilegeField(id);

/** The state of a field. A dig goes on even if the privilege that the field needs has ended. */
export function fieldState({ id, shovel_id, end_time }: JadeField, hasPrivilege: boolean, now: number): FieldState {
  if (shovel_id !== 0) return end_time > now ? 'digging' : 'done';
  return isUsable(id, hasPrivilege) ? 'free' : 'locked';
}

export const outputsOf = (shovelId: number) => mineOutputs.rows().filter(({ shovel_id }) => shovel_id === shovelId);

/** The gold that it costs to skip this many seconds. Beyond the table's last row, it stays at the last price. */
export function gFastCost(seconds: number): number {
  const rows = hastePrices.rows();
  const priced = Math.min(seconds, rows.at(-1)?.end ?? 0);
  return rows.find(({ start, end }) => start <= priced && priced <= end)?.gold ?? 0;
}

/** How full the cart looks, from 1 to 3. `left` and `whole` are the dig's remaining and total time. */
export function cartLoad(left: number, whole: number): number {
  if (3 * left >= 2 * whole) return 1;
  return 3 * left >= whole ? 2 : 3;
}

export const passStepsOf = (term: number): PassStep[] =>
  minePassLevels
    .rows()
    .filter(({ term_id }) => term_id === term)
    .map(({ num, award, award2 }) => ({ need: num, free: award, advanced: award2 }));
