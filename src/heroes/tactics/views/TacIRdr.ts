/*
 * Draws one cell of the grid on the tactics screen: an item slot with the tactic's name below it,
 * both set from the row's id and status.
 */
import { VRdBase } from '#framework';
import { nameStyle, STYLE_COLOR_LIST4 } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, widget } from '#ui';
import type { TacticRow } from '../TacticsConst';

const skin = defineSkin(
  'tactics/TacIRdrSk',
  { width: 148, height: 136 },
  widget('slot', ItemSlot, { centerX: 0, top: 4 }),
  label('nameLabel', { centerX: 0, top: 108 }),
);

/** A tactic on the tactics screen, grey until it is activated. */
export class TacIRdr extends VRdBase.of(skin)<TacticRow> {
  protected override dataChanged({ base_id, status }: TacticRow): void {
    const { slot, nameLabel } = this.parts;
    // An id without a config row falls back to a blank name and colour 0, so that the lines below
    // need no check of their own.
    const { name = '', color = 0 } = itemConfigs.row(base_id) ?? {};
    slot.showKind(base_id);
    slot.setGray(status === 1);
    nameLabel.text = name;
    nameLabel.style = status === 1 ? nameStyle(color, STYLE_COLOR_LIST4) : 'newfontStyle17';
  }
}
