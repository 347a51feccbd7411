/*
 * Shows one scheme with its bags and sends its buttons on to the controllers: renaming, deleting
 * and using go to `schemes`, editing goes to `schemeEditor`. The cell changes nothing in the
 * scheme itself, so a new state shows up here when `dataChanged` runs again.
 */
import { VRdBase } from '#framework';
import { button, card, column, defineSkin, group, label, picture, pressable, row, scrollList, spacer, tag } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { SilkScheme } from '../schemeRules';
import { HSBoxItem } from './HSBoxItem';

const skin = defineSkin(
  'hero/silkBox/HSBoxIRdrSk',
  card(
    column(
      { width: '100%', gap: 2 },
      row(
        { width: '100%', height: 52 },
        label('title', { style: 'accent' }),
        pressable('renameBtn', { width: 64, height: 52 }, picture('wj_icon_gaiming', { center: true })),
      ),
      scrollList('bags', HSBoxItem, { direction: 'horizontal', width: '100%', height: 112, gap: 6 }),
      row(
        { width: '100%', gap: 12 },
        button('deleteBtn', '删除', { size: 'small', tone: 'danger' }),
        spacer(),
        button('editBtn', '编辑', { size: 'small' }),
        button('applyBtn', '使用', { size: 'small', tone: 'primary' }),
        group('inUse', { width: 136, height: 64 }, tag('', '使用中', { tone: 'green', center: true })),
      ),
    ),
  ),
);

/** One scheme in the scheme box. */
export class HSBoxRdr extends VRdBase.of(skin)<SilkScheme> {
  protected override dataChanged(scheme: SilkScheme): void {
    const { title, bags, renameBtn, deleteBtn, editBtn, applyBtn, inUse } = this.parts;
    const { schemes, schemeEditor } = HeroCtrl.gInst();
    title.text = scheme.name + scheme.hero_name;
    bags.items = scheme.jinnang_list;
    // The use button and the in-use tag sit next to each other in the same row and depend on
    // opposite values of `isCur`, so exactly one of them is visible.
    applyBtn.visible = !scheme.isCur;
    inUse.visible = scheme.isCur;
    // The handlers capture `scheme`, so they have to be set again whenever the data changes.
    // Otherwise a button could act on the scheme that the cell showed before.
    this.tap(renameBtn, () => schemes.rename(scheme.id));
    this.tap(deleteBtn, () => schemes.clickDelete(scheme.id));
    this.tap(editBtn, () => schemeEditor.opNewSche(scheme));
    this.tap(applyBtn, () => schemes.clickEquipScheme(scheme));
  }
}
