/*
 * Draws one row of the list in TacWearUi: the tactic, a mark if it suits the hero, and a button
 * that puts it on. Whether `pos` is 0 decides the button's label, its request and whether a wearer
 * is named.
 */
import { VRdBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { button, card, column, defineSkin, group, label, row, tag, widget } from '#ui';
import type { WearRow } from '../TacticsConst';
import { TacticsCtrl } from '../TacticsCtrl';

const skin = defineSkin(
  'tactics/TacwIRdrSk',
  card(
    widget('slot', ItemSlot),
    column(
      { width: '100%', gap: 4, align: 'start' },
      row({ gap: 8 }, label('nameLabel'), group('suitMark', tag('', '适用', { tone: 'green' }))),
      label('descLabel', { style: 'small', width: '100%' }),
    ),
    column(
      { gap: 4 },
      button('wearBtn', '', { size: 'small', tone: 'primary' }),
      label('wearerLabel', { style: 'note' }),
    ),
  ),
);

/** A row in the list from which the player chooses a tactic for a hero. */
export class TacwIRdr extends VRdBase.of(skin)<WearRow> {
  protected override dataChanged({ base_id, hero_id, hero_name, pos, is_suit }: WearRow): void {
    const { slot, nameLabel, suitMark, descLabel, wearBtn, wearerLabel } = this.parts;
    const { desc = '' } = itemConfigs.row(base_id) ?? {};
    const ctrl = TacticsCtrl.gInst();
    slot.showKind(base_id);
    writeName(nameLabel, base_id);
    descLabel.markup = desc;
    suitMark.visible = is_suit === 1;
    // A free tactic has position 0. Any other value is the slot in which a hero wears it, and the
    // button then offers to take it from there.
    wearBtn.label = pos ? '抢来穿' : '穿戴';
    wearerLabel.text = hero_name;
    wearerLabel.visible = pos > 0;
    // A worn tactic is identified by its wearer and slot, a free one by its id. Neither call
    // passes the hero who is to receive it.
    this.tap(wearBtn, () => (pos ? ctrl.sd12706(hero_id, pos) : ctrl.sd12705(base_id)));
  }
}
