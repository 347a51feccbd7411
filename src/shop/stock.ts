import { itemConfigs } from '#items/tables';
import type { Stock } from './tables';

/** The base ids of the items that a row of `Stock` can put on sale. */
export function itemsOf({ item }: Stock): number[] {
  if (typeof item === 'number') return [item];
  const fitting = itemConfigs.rows().filter(({ group, color }) => group === item.group && color === item.color);
  return fitting.map(({ base_id }) => base_id);
}
