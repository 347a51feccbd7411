import { VRdBase } from '#framework';
import { STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { defineSkin, label, widget } from '#ui';

const skin = defineSkin(
  'comb/CbItemSk',
  { layout: 'column', width: 124, gap: 2, align: 'center' },
  widget('cp1', ItemSlot, { isUseClick: false }),
  label('nameLabel'),
);

/** A silk bag in the list of those to make, or of those to use as material. The list handles taps. */
export class CbSilkISlot extends VRdBase.of(skin)<{ base_id: number; isTicked: boolean }> {
  protected override dataChanged({ base_id, isTicked }: this['data']): void {
    this.parts.cp1.showKind(base_id);
    this.parts.cp1.setSelectStatus(isTicked);
    writeName(this.parts.nameLabel, base_id, STYLE_COLOR_LIST2);
  }
}
