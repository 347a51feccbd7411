import { VRdBase } from '#framework';
import { EWayType } from '#items/tips/TipsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, widget } from '#ui';
import { isUnsuited, unsuitedMark } from './unsuited';

/** A position in a scheme or, with `isMy`, one of the current hero's own slots. */
interface Cell {
  base_id: number;
  hero_id: number;
  hero_name?: string;
  isMy?: boolean;
}

const skin = defineSkin(
  'hero/silkBox/HSBoxItemSkin',
  { width: 84, height: 112, when: { own: { height: 84 } } },
  widget('item', ItemSlot, { wayType: EWayType.silkBox, scale: 0.84 }),
  label('heroName', { style: 'small', centerX: 0, top: 86 }),
  unsuitedMark(),
);

/** One silk bag in the scheme box. */
export class HSBoxItem extends VRdBase.of(skin)<Cell> {
  protected override dataChanged(cell: Cell): void {
    const { item, heroName, unsuited } = this.parts;
    this.currentState = cell.isMy ? 'own' : '';
    item.updateData(cell.base_id ? { base_id: cell.base_id } : undefined);
    heroName.text = cell.hero_name ?? '';
    unsuited.visible = !cell.isMy && isUnsuited(cell);
  }
}
