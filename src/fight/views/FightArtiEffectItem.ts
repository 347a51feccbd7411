/*
 * Draws one artifact in the fight statistics: the skin fills the shared statistics row with a
 * framed icon, a level, a star count and one result line, and dataChanged sets them from a row
 * that is already computed.
 */
import { VRdBase } from '#framework';
import { defineSkin, group, image, label, picture, row } from '#ui';
import type { ArtifactStatRow } from '../statistics';
import { statisticsRow } from './statisticsRow';

const skin = defineSkin(
  'fight/FightArtiEffectItemSkin',
  statisticsRow(
    group(
      'headGroup',
      { size: 84 },
      image('headBg', { fill: true }),
      image('iconImg', { fill: 6 }),
      label('headLv', { style: 'newfontStyle4', right: 6, top: 4 }),
    ),
    row({ gap: 4 }, picture('sys_icon_star1', { size: 22 }), label('starLabel', { style: 'small' })),
    label('eftContent1', { style: 'small' }),
  ),
);

/** A row with what an artifact achieved. */
export class FightArtiEffectItem extends VRdBase.of(skin)<ArtifactStatRow> {
  protected override dataChanged({ name, lv, star, baseId, quality, content }: ArtifactStatRow): void {
    const { headBg, iconImg, headLv, heroName, starLabel, eftContent1 } = this.parts;
    // Quality is the record's color plus 1, and one more once change_lev is above 0: color 3 gives
    // frame 4 or 5.
    headBg.source = `sys_icon_djbg${quality}`;
    this.loadVIcon(`item/${baseId}.png`, iconImg);
    headLv.text = String(lv);
    heroName.text = name;
    starLabel.text = String(star);
    eftContent1.markup = content;
  }
}
