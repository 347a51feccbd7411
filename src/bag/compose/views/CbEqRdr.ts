/*
 * Draws one cell of a product grid from a selection that also carries its highlight state; taps
 * are left to the list.
 */
import { VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, widget } from '#ui';
import type { CombSelection } from '../CombConst';

const skin = defineSkin('comb/CbEqRdrSk', { layout: 'row' }, widget('cp1', ItemSlot, { isUseClick: false }));

export type CombListRow = CombSelection & { is_select: boolean };

/** A product in the grid of a smithy page. */
export class CbEqRdr extends VRdBase.of(skin)<CombListRow> {
  protected override dataChanged({ base_id, is_select, most }: CombListRow): void {
    const { cp1: slot } = this.parts;
    slot.showKind(base_id);
    slot.setSelect(is_select);
    // `most` counts materials and ignores money: 7 pieces at 3 each give 2 and a mark, while 2
    // pieces give 0 and none.
    slot.setRed(most > 0);
  }
}
