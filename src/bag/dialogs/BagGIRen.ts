/*
 * Shows one offered item with a check box. A change of the box is reported as `BAGSGCH_EVT`, and
 * the dialog that listens rebuilds its rows, which brings the new state back through
 * `dataChanged`.
 */
import { VRdBase } from '#framework';
import type { GiftChoice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { card, checkBox, defineSkin, label, widget } from '#ui';

const skin = defineSkin(
  'backpack/BagGIRenSkin',
  card(
    widget('slot', ItemSlot, { scale: 0.84 }),
    label('nameLabel', { width: '100%', fontSize: 26 }),
    checkBox('cbox'),
  ),
);

/** One of the items that a choice gift offers. */
export class BagGIRen extends VRdBase.of(skin)<GiftChoice> {
  constructor() {
    super();
    this.parts.cbox.on('change', this.onChange, this);
  }

  protected override dataChanged({ base_id, num, showCbox, is_choice = false }: GiftChoice): void {
    const { slot, nameLabel, cbox } = this.parts;
    slot.showKind(base_id, num);
    writeName(nameLabel, base_id);
    cbox.visible = showCbox;
    cbox.selected = is_choice;
  }

  /**
   * Sends a copy with the new state and leaves the row's own data as it was; the listener decides
   * which rows end up ticked.
   */
  private onChange(): void {
    BackpackCtrl.gInst().sendEvent('BAGSGCH_EVT', { ...this.data, is_choice: this.parts.cbox.selected });
  }
}
