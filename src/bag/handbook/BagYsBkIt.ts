import { VRdBase } from '#framework';
import { HeroSilkBookItem } from '#heroes/silk/views/HeroSilkBookItem';
import { defineSkin, heading, list } from '#ui';

const skin = defineSkin(
  'backpack/BagYsBkItSk',
  { layout: 'column', gap: 8, align: 'center' },
  heading('titleLabel'),
  list('kinds', HeroSilkBookItem, { direction: 'horizontal', gap: 32, virtual: false }),
);

/** The jade of one type, in every quality. */
export class BagYsBkIt extends VRdBase.of(skin)<{ title: string; bIdLs: number[] }> {
  protected override dataChanged({ title, bIdLs }: this['data']): void {
    this.parts.titleLabel.text = title;
    this.parts.kinds.items = bIdLs;
  }
}
