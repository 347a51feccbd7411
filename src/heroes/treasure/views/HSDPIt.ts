/*
 * Draws one row of the master dialog: a treasure, its progress bar and a button to raise it.
 * `HeroSealDsUi` supplies the data, and an empty position still gets a row. The button leaves the
 * dialog for the cultivation view, opened on the same treasure and track.
 */
import { ViewMgr, VRdBase } from '#framework';
import { bar, button, card, column, defineSkin, label, widget } from '#ui';
import { showName } from '../../equipment/describe';
import { TREASURE_SLOT_OFFSET } from '../../equipment/slots';
import { HeroSealItemSlot } from '../../equipment/widgets/HeroSealItemSlot';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { WornItem } from '../../roster/HeroData';
import { levelOf, TRACK_NAMES } from '../growth';
import type { MasterTrack } from '../treasureRules';

interface Progress {
  type: MasterTrack;
  pos: number;
  sealData: WornItem | undefined;
  /** The level that the next master level requires, or 0 at the highest one. */
  max_value: number;
}

const skin = defineSkin(
  'hero/seal/HSDPItSk',
  { width: '100%' },
  card(
    widget('item', () => new HeroSealItemSlot(true)),
    column({ width: '100%', gap: 12, align: 'start' }, label('nameLabel'), bar('progress', { width: '100%' })),
    button('btn', '', { tone: 'primary', size: 'small' }),
  ),
);

/** How far one treasure is from the next master level. */
export class HSDPIt extends VRdBase.of(skin)<Progress> {
  protected override dataChanged({ type, pos, sealData, max_value }: Progress): void {
    const { item, nameLabel, progress, btn } = this.parts;
    // The slot widget numbers treasures after other gear, so the position is shifted by the
    // offset. It is set even when nothing is worn.
    item.setEquipType(pos + TREASURE_SLOT_OFFSET);
    item.updateData(sealData);
    showName(nameLabel, sealData, '未穿戴');
    progress.visible = sealData !== undefined;
    // At the highest master level `max_value` is 0, and the bar is set to 0 of 0 instead of
    // showing the treasure's level.
    progress.setProgress(max_value ? levelOf(sealData, type) : 0, max_value);
    btn.label = [...TRACK_NAMES[type]].join(' ');
    btn.enabled = sealData !== undefined;
    this.tap(btn, () => {
      // The dialog closes first, so that the cultivation view doesn't open on top of it.
      ViewMgr.gInst().closeView('heroSealDsUi');
      if (sealData) HeroCtrl.gInst().treasure.showHeroSealCultivate(sealData, type);
    });
  }
}
