import { VRdBase } from '#framework';
import { nameStyle, STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, widget } from '#ui';

const skin = defineSkin(
  'comb/CbItemSk',
  { layout: 'column', width: 124, gap: 2, align: 'center' },
  widget('cp1', ItemSlot, { isUseClick: false }),
  label('nameLabel'),
);

/** A silk bag to pick, as the target or as a material. Its list hears the tap. */
export class CbSilkISlot extends VRdBase.of(skin)<{ base_id: number; isTicked: boolean }> {
  protected override dataChanged({ base_id, isTicked }: this['data']): void {
    const { name = '', color = 0 } = itemConfigs.row(base_id) ?? {};
    this.parts.cp1.showKind(base_id);
    this.parts.cp1.setSelectStatus(isTicked);
    Object.assign(this.parts.nameLabel, { text: name, style: nameStyle(color, STYLE_COLOR_LIST2) });
  }
}
