/*
 * Shows the odds of a draw in a dialog, as a scrolling list of sections with four prizes to a
 * line. `show` hands the sections to the outer list, each section row hands its entries to an
 * inner list, and each cell there draws one prize. The chances arrive as finished text, so nothing
 * is calculated here.
 */
import { ViewUiBase, VRdBase } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, dialog, label, list, scrollList, strip, widget } from '#ui';
import type { Odds, OddsEntry, OddsSection } from './odds';

const cellSkin = defineSkin(
  'generaloffice/ProRndrSk',
  { layout: 'column', width: 140 },
  widget('goodsItem', ItemSlot),
  label('nameLabel', { style: 'small' }),
  label('valueLabel', { style: 'accent' }),
);

class ProSlot extends VRdBase.of(cellSkin)<OddsEntry> {
  protected override dataChanged({ base_id, num, odds, is_hero = false }: OddsEntry): void {
    const { goodsItem, nameLabel, valueLabel } = this.parts;
    goodsItem.updateData({ base_id, num });
    goodsItem.setIsHero(is_hero);
    // The hero table is tried first, then the item table. An id that is in neither leaves the name
    // empty.
    nameLabel.text = (heroBases.row(base_id) ?? itemConfigs.row(base_id))?.name ?? '';
    valueLabel.text = odds;
  }
}

const sectionSkin = defineSkin(
  'generaloffice/GnrlProItemSk',
  { layout: 'column', gap: 12 },
  strip(
    { tone: 'red', width: '100%', padding: 0, height: 48 },
    label('titleLabel', { style: 'outlined', fontSize: 22 }),
  ),
  list('goodsList', ProSlot, { columns: 4, lineGap: 8 }),
);

class OddsSectionRow extends VRdBase.of(sectionSkin)<OddsSection> {
  protected override dataChanged({ title, entries }: OddsSection): void {
    this.parts.titleLabel.text = title;
    this.parts.goodsList.items = entries;
  }
}

const skin = defineSkin(
  'generaloffice/GnrlProSk',
  dialog(
    { width: 680, height: 1000 },
    label('noteLabel', { style: 'small' }),
    scrollList('goodsList', OddsSectionRow, { width: '100%', height: '100%', gap: 16 }),
  ),
);

/** Lists the possible prizes of a draw with their chances. Open it with `showOdds`. */
export class OddsUi extends ViewUiBase.of(skin) {
  /**
   * `window` and `closeBtn` come from `dialog`, as does the `titleLabel` that `show` fills; the
   * skin itself names only the note and the list.
   */
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  show({ title, note = '', sections }: Odds): void {
    const { titleLabel, noteLabel, goodsList } = this.parts;
    titleLabel.text = title;
    noteLabel.visible = note !== '';
    noteLabel.markup = note;
    goodsList.items = sections;
  }
}
