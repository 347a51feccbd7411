import { equipPower } from '#heroes/equipment/HeroEquipment';
import { EQUIP_SLOTS, pieceIn } from '#heroes/equipment/slots';
import type { HeroData } from '#heroes/roster/HeroData';
import type { BagItem, BagStack } from '#items/bag/BackpackConst';
import { itemConfigs } from '#items/tables';

type Wearer = Pick<HeroData, 'eqm_list' | 'dgnEequipLs'>;

/**
 * How many of the pieces for sale these heroes could still use, if the best pieces in the bag went to the heroes who
 * wear the weakest ones. Heroes with borrowed equipment need none.
 */
export function countNeeded(sale: readonly BagStack[], gear: readonly BagItem[], heroes: readonly Wearer[]): number {
  const isSold = new Set(sale.map(({ id }) => id));
  const wearers = heroes.filter(({ dgnEequipLs }) => dgnEequipLs.length === 0);
  const needed = EQUIP_SLOTS.flatMap((slot) => {
    const worn = wearers
      .map(({ eqm_list }) => pieceIn(eqm_list, slot))
      .map((piece) => (piece ? equipPower(piece) : -1));
    worn.sort((a, b) => a - b);
    return gear
      .filter(({ base_id }) => itemConfigs.row(base_id)?.type === slot)
      .sort((a, b) => (b.power ?? 0) - (a.power ?? 0))
      .flatMap((stack) => Array.from({ length: Math.min(stack.quantity, worn.length) }, () => stack))
      .filter(({ power = 0 }, rank) => power > (worn[rank] ?? Number.POSITIVE_INFINITY));
  });
  return needed.filter(({ id }) => isSold.has(id)).length;
}
