/*
 * Draws one row of the horse handbook from a `HorseBookEntry`. The skin lays out two horses above
 * the attributes and the power they give, with a button group and a done mark to show the entry's
 * state. `dataChanged` fills these parts from the entry and keeps nothing on the row itself. The
 * button passes the entry's id to `horseBook`.
 */
import { VRdBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, card, column, defineSkin, group, label, nested, redDot, repeat, row, tag, widget } from '#ui';
import { showName } from '../../equipment/describe';
import { attrText } from '../../equipment/pieces';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HorseBookEntry } from '../HorseHandbook';
import { BookStatus } from '../tables';

const skin = defineSkin(
  'hero/horse/HrsBIRdrSk',
  card(
    { height: 216, gap: 4, padding: [50, 16, 14, 8] },
    label('titleLabel', { style: 'heading', left: 24, top: 10 }),
    row(
      repeat('horse', 2, (name) =>
        nested(
          name,
          { layout: 'column', width: 128, gap: 4, align: 'center' },
          widget('item', ItemSlot),
          label('nameLabel'),
        ),
      ),
    ),
    column(
      { width: '100%', gap: 4, align: 'start' },
      label('attrLabel', { style: 'small' }),
      label('powerLabel', { style: 'accent', fontSize: 20 }),
    ),
    group('btnGroup', button('activeBtn', '激活', { size: 'small', tone: 'primary' }), redDot('red')),
    group('doneMark', { width: 136 }, tag('', '已激活', { tone: 'green', centerX: 0 })),
  ),
);

/** One pair of the horse handbook. */
export class HrsBIRdr extends VRdBase.of(skin)<HorseBookEntry> {
  protected override dataChanged(entry: HorseBookEntry): void {
    const { parts } = this;
    const isReady = entry.status === BookStatus.ready;
    // The first place takes the fields ending in 1, the second those ending in 2, so id and gray
    // state have to be picked by the same index.
    for (const [index, place] of parts.horse.entries()) {
      const base_id = index === 0 ? entry.horse_id1 : entry.horse_id2;
      place.parts.item.showKind(base_id);
      place.parts.item.setGray(index === 0 ? entry.isJh1 : entry.isJh2);
      showName(place.parts.nameLabel, { base_id });
      place.parts.nameLabel.fontSize = 20;
    }
    parts.titleLabel.text = entry.title;
    parts.attrLabel.text = AttrNameConst.GETATTRLISTBYATTR(entry.attr, true)
      .map((attr) => attrText(attr))
      .join('\n');
    parts.powerLabel.text = `总战力：${HeroCtrl.gInst().powerOfBonus(entry.attr)}`;
    // Ready and unready entries keep the button; another status swaps it for the done mark. An
    // unready entry therefore shows a disabled button without a red dot.
    parts.btnGroup.visible = isReady || entry.status === BookStatus.unready;
    parts.doneMark.visible = !parts.btnGroup.visible;
    parts.activeBtn.enabled = parts.red.visible = isReady;
    // Set again with each entry, because the handler holds that entry's id.
    this.tap(parts.activeBtn, () => HeroCtrl.gInst().horseBook.sd20064(entry.handbook_id));
  }
}
