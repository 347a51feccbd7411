/*
 * Shows the heroes or artifacts behind a player's rank as a horizontal strip of small slots. The
 * caller picks the row class for the strip, and each row class translates the numbered `extra`
 * fields of the reply into the data that its slot expects.
 */
import { VRdBase, Widget } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, type RowClass, scrollList, widget } from '#ui';
import { HIDDEN, type RankExtra, type RankRow } from '../RankConst';

const SCALE = 0.76;

const heroSkin = defineSkin('rank/RankHeroHeadItemSkin', widget('slot', ComHeroHeadSlot, { scale: SCALE }));

/**
 * One hero of the strip. The destructuring gives the reply's numbered fields the names that the
 * slot uses, so their order must match the server's.
 */
export class RankHeroHeadItem extends VRdBase.of(heroSkin)<RankExtra> {
  protected override dataChanged({ extra1: base_id, extra2: star, extra3: lev, extra4: wakeLev }: RankExtra): void {
    this.parts.slot.updateData({ base_id, star, lev, wakeLev });
  }
}

const artifactSkin = defineSkin(
  'rank/RankGodAnimalSlotItemSkin',
  widget('slot', () => new ItemSlot(true), { scale: SCALE }),
);

/** An artifact in a player's showcase. */
export class RankGodAnimalSlotItem extends VRdBase.of(artifactSkin)<RankExtra> {
  /**
   * Here `extra4` is the transformation and not an awakening stage. The slot takes it as an extra
   * attribute of the type `godChange`.
   */
  protected override dataChanged({ extra1: base_id, extra2: star, extra4: transformed }: RankExtra): void {
    const exattr = [{ type: IEquipAttrType.godChange, target: 0, value: transformed, desc: '' }];
    this.parts.slot.updateData({ base_id, star, exattr });
  }
}

/**
 * The row class given here is a default that `show` replaces. The cast widens its type so that the
 * artifact rows fit as well.
 */
const skin = defineSkin(
  'rank/RankShowcaseSkin',
  { width: '100%', height: 80 },
  scrollList('strip', RankHeroHeadItem as RowClass<RankExtra>, { fill: 2, gap: 4, direction: 'horizontal' }),
  label('hiddenLab', '此人深藏不露，阵容已隐藏', { style: 'note', fontSize: 22, center: true, visible: false }),
);

/** The heroes or artifacts that count for a player's rank, unless the player hides them. */
export class Showcase extends Widget.of(skin) {
  show(row: RankRow | undefined, entry: RowClass<RankExtra>): void {
    const { strip, hiddenLab } = this.parts;
    // A player who hides the showcase has the marker `HIDDEN` in `desc`. The strip is then
    // emptied, even if the reply contains entries. Without a row, both the strip and the text stay
    // empty.
    hiddenLab.visible = row?.desc === HIDDEN;
    // Set before the items, so that the new entries are drawn with the matching class.
    strip.rowClass = entry;
    strip.items = hiddenLab.visible ? [] : (row?.extra ?? []);
    // Without this, a showcase reused for another player would keep the previous scroll position.
    strip.scrollToIndex(0);
  }
}
