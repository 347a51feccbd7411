/*
 * Draws one row of an artifact list and binds its button. `dataChanged` fills the slot, name,
 * level, stars and deployed mark from the entry, then lets the entry's `type` decide both the
 * caption and what a tap does, so one renderer serves the player's own list and the lists for
 * choosing an artifact to deploy or to assist.
 */
import { VRdBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { STYLE_COLOR_LIST1 } from '#items/PropsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, card, column, defineSkin, group, label, markRed, row, tag, widget } from '#ui';
import { EGodAnimalListUiType } from '../GAConst';
import { GACtrl } from '../GACtrl';
import type { GAListEntry } from '../holdings';
import { ArtifactStars, writeArtifactName } from './pieces';

const skin = defineSkin(
  'godanimal/GALsRndrSk',
  card(
    { width: '100%' },
    widget('slot', ItemSlot),
    column(
      { width: '100%', align: 'start', gap: 2 },
      row({ gap: 12 }, label('nameLabel', { fontSize: 26 }), group('mark', tag('', '已上阵', { tone: 'green' }))),
      label('levLabel', { style: 'small' }),
      widget('stars', ArtifactStars, { scale: 0.85 }),
    ),
    button('btn', '', { minWidth: 144 }),
  ),
);

/** Button captions, by `EGodAnimalListUiType`. */
const CAPTIONS = ['强 化', '上 阵', '协 阵'];

/** An artifact in one of the lists of `EGodAnimalListUiType`. */
export class GALsRndr extends VRdBase.of(skin)<GAListEntry> {
  protected override dataChanged(entry: GAListEntry): void {
    const { slot, nameLabel, levLabel, stars, mark, btn } = this.parts;
    const { id, type, pos } = entry;
    slot.updateData(BackpackCtrl.gInst().GetGodAnimalById(id));
    writeArtifactName(nameLabel, entry, STYLE_COLOR_LIST1);
    levLabel.text = `等级：${entry.lev}`;
    stars.show(entry.star);
    mark.visible = entry.isFight;
    // `type` is the index, so the captions must stay in the order of the enum's values. A value
    // outside the array gives an empty caption.
    btn.label = CAPTIONS[type] ?? '';
    markRed(btn, entry.red);
    this.tap(btn, () => {
      const ctrl = GACtrl.gInst();
      // Mind the order of the arguments: 31307 takes the artifact's id first, 31311 the position.
      // A type other than these two opens the main window on the level page.
      if (type === EGodAnimalListUiType.animalList) ctrl.growth.send31307(id, pos);
      else if (type === EGodAnimalListUiType.xiezhen) ctrl.growth.sd31311(pos, id);
      else ctrl.showMain(id, 'levUp', true);
    });
  }
}
