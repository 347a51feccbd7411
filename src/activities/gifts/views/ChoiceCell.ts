import { VRdBase } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import type { Goods } from '#items/bag/BackpackConst';
import { STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { checkBox, defineSkin, label, widget } from '#ui';

export interface Choice extends Goods {
  /** A note below the name, as markup. */
  note?: string;
  isChosen: boolean;
  /**
   * Called when the player taps the box. Always fill the list again then, even if you refuse the choice: the tap has
   * already changed the tick.
   */
  pick(): void;
}

const skin = defineSkin(
  'swingGift/ChoiceCellSkin',
  { layout: 'column', width: 136, gap: 2 },
  widget('item', ItemSlot),
  label('nameLab'),
  label('noteLab', { style: 'small', align: 'center' }),
  checkBox('box'),
);

/** An item with a tick box, for lists from which the player chooses one item. */
export class ChoiceCell extends VRdBase.of(skin)<Choice> {
  constructor() {
    super();
    this.parts.box.on('change', () => this.data.pick(), this);
  }

  protected override dataChanged(choice: Choice): void {
    const { item, nameLab, noteLab, box } = this.parts;
    const { base_id, is_hero = false, note = '', isChosen } = choice;
    item.updateData(choice);
    item.setIsHero(is_hero);
    item.setSelect(isChosen);
    writeName(nameLab, base_id, STYLE_COLOR_LIST2);
    if (is_hero) nameLab.text = heroBases.row(base_id)?.name ?? '';
    noteLab.markup = note;
    noteLab.visible = note !== '';
    box.selected = isChosen;
  }
}
