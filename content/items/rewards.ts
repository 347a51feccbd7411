import type { References } from '#content/build/tables';
import { moneyByLabel, moneyKind } from '#items/money';
import { type Amount, type ConfigReward, itemConfigs } from '#items/tables';

const entry =
  (type: ConfigReward['type']) =>
  (what: number | string, num = 1): ConfigReward => {
    const base_id = typeof what === 'number' ? what : moneyByLabel(what)?.base_id;
    if (!base_id) throw new Error(`There is no money "${what}"`);
    return { type, label: moneyKind(base_id)?.label ?? 'item', base_id, bind: 1, num: Math.round(num) };
  };

/** A reward, by base id or money label: `gain(1000050, 20)`, `gain('gold', 100)`. */
export const gain = entry('gain');

/** A cost, in the same way. */
export const loss = entry('loss');

/** For a table's check: every entry names a catalogue row. */
export function needsItems(needs: References, amounts: readonly Amount[]): void {
  for (const { base_id } of amounts) needs.row(itemConfigs, base_id);
}
