/*
 * Draws one talent, with its wording chosen by the wake level and its style by whether it is
 * active.
 */
import { parseMarkup } from '#engine';
import { VRdBase } from '#framework';
import { defineSkin, group, label, picture, tag } from '#ui';
import type { TalentLine } from '../growth/talents';

const skin = defineSkin(
  'tips/TalentTipsItemRendererSkin',
  { layout: 'row', minHeight: 52, padding: [10, 16], gap: 8 },
  picture('ui_panel_shade', { fill: true }),
  group('mark', tag('', '特性', { tone: 'gold' })),
  label('descLabel', { width: '100%' }),
);

/** One talent, grey until it is unlocked. */
export class TalentTipsItemRenderer extends VRdBase.of(skin)<TalentLine> {
  protected override dataChanged({ talent_data: talent, isActivate, wakeLev }: TalentLine): void {
    const { mark, descLabel } = this.parts;
    // From wake level 1 on, the awakened wording replaces the normal one.
    const markup = wakeLev > 0 ? talent.waked_dec : talent.dec;
    mark.visible = talent.performance === 1;
    descLabel.style = isActivate ? 'newfontStyle28' : 'newfontStyle84';
    // A locked talent is reduced to the plain text of its markup, because colours set inside the
    // markup would show through the grey.
    if (isActivate) descLabel.markup = markup;
    else
      descLabel.text = parseMarkup(markup)
        .map(({ text }) => text)
        .join('');
  }
}
