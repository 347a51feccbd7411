import { VRdBase } from '#framework';
import { defineSkin, image, label } from '#ui';
import type { TalentLine } from '../talents';

const skin = defineSkin(
  'hero/HeroTfRenSkin',
  { layout: 'row', minHeight: 34, gap: 2 },
  image('marker', 'sys_art_ji', { size: 26, keepSpace: true }),
  label('desc', { width: '100%' }),
);

/** One talent, in colours for a dark background. An icon shows that the talent has a visible effect in fights. */
export class HeroTfRen extends VRdBase.of(skin)<TalentLine> {
  protected override dataChanged({ talent_data: talent, isActivate, wakeLev }: TalentLine): void {
    const { marker, desc } = this.parts;
    const wokenText = isActivate ? talent.wake_dec : talent.waked_dec;
    marker.visible = talent.performance === 1;
    desc.style = isActivate ? 'newfontStyle28' : 'newfontStyle84';
    desc.markup = wakeLev > 0 ? wokenText : talent.dec;
  }
}
