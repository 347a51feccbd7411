/*
 * Shows one star's share of the summon odds: a title strip with a four-column grid of `ProSlot`
 * below it, both refilled whenever the view receives another odds group.
 */
import { VRdBase } from '#framework';
import { defineSkin, label, list, strip } from '#ui';
import type { OddsGroup } from '../GnrlConst';
import { ProSlot } from './ProSlot';

/**
 * Keyed by star. The percentages are fixed text and aren't computed from the rows in the grid.
 */
const TITLES = { 5: '5星武将（武将掉落概率10%，碎片掉落概率20%）', 4: '4星武将（武将掉落概率70%）' };

const skin = defineSkin(
  'generaloffice/GnrlProItemSk',
  { layout: 'column', gap: 12 },
  strip(
    { tone: 'red', width: '100%', padding: 0, height: 48 },
    label('titleLabel', { style: 'outlined', fontSize: 22 }),
  ),
  list('goodsList', ProSlot, { columns: 4, lineGap: 8 }),
);

/** The odds of the heroes of one star. */
export class GnrlProItem extends VRdBase.of(skin)<OddsGroup> {
  protected override dataChanged({ star, itemList }: OddsGroup): void {
    this.parts.titleLabel.text = TITLES[star];
    this.parts.goodsList.items = itemList;
  }
}
