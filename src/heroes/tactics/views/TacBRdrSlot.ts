/*
 * Draws one tactic of a handbook set as an item slot with its name, joined by a plus sign to the
 * tactic before it.
 */
import { VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { defineSkin, label, widget } from '#ui';
import type { BookRow } from '../TacticsConst';

const skin = defineSkin(
  'tactics/TacBRdrSlotSk',
  { width: 100, height: 130 },
  label('plus', '+', { style: 'heading', x: -30, top: 32 }),
  widget('slot', ItemSlot),
  label('nameLabel', { centerX: 0, bottom: 0 }),
);

/** One tactic in a handbook set. */
export class TacBRdrSlot extends VRdBase.of(skin)<BookRow['tacticsList'][number]> {
  protected override dataChanged({ base_id, isJh }: BookRow['tacticsList'][number]): void {
    const { plus, slot, nameLabel } = this.parts;
    // The plus stands left of the slot, so the first tactic (index 0) has none, and three tactics
    // read as A + B + C.
    plus.visible = this.itemIndex > 0;
    slot.showKind(base_id);
    slot.setGray(isJh);
    writeName(nameLabel, base_id);
  }
}
