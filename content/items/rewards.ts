import type { References } from '#content/build/tables';
import { moneyKind } from '#items/money';
import { type Amount, type ConfigReward, itemConfigs } from '#items/tables';

const entry =
  (type: ConfigReward['type']) =>
  (base_id: number, num = 1): ConfigReward => ({
    type,
    label: moneyKind(base_id)?.label ?? 'item',
    base_id,
    bind: 1,
    num: Math.round(num),
  });

/** A reward: `gain(Item.gold, 100)`. */
export const gain = entry('gain');

/** A cost: `loss(Item.gold, 100)`. */
export const loss = entry('loss');

/** A check for tables: every amount must refer to an item that exists. */
export function needsItems(needs: References, amounts: readonly Amount[]): void {
  for (const { base_id } of amounts) needs.row(itemConfigs, base_id);
}
