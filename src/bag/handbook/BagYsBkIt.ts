/*
 * Shows one type of jade as a heading above a horizontal line of items, one for each id in bIdLs.
 */
import { VRdBase } from '#framework';
import { HeroSilkBookItem } from '#heroes/silk/views/HeroSilkBookItem';
import { defineSkin, heading, list } from '#ui';

const skin = defineSkin(
  'backpack/BagYsBkItSk',
  { layout: 'column', gap: 8, align: 'center' },
  heading('titleLabel'),
  list('kinds', HeroSilkBookItem, { direction: 'horizontal', gap: 32, virtual: false }),
);

/** All jade of one type, one for each quality. */
export class BagYsBkIt extends VRdBase.of(skin)<{ title: string; bIdLs: number[] }> {
  /**
   * Sets both parts on each change, so nothing of the previous type remains when the row gets new
   * data.
   */
  protected override dataChanged({ title, bIdLs }: this['data']): void {
    this.parts.titleLabel.text = title;
    this.parts.kinds.items = bIdLs;
  }
}
