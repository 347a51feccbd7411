/*
 * Draws one hero's total of damage and healing in the shared statistics row. The hero's head and
 * name come from showHero, while dataChanged adds the number and the bar.
 */
import { VRdBase } from '#framework';
import { defineSkin, group, image, label, picture } from '#ui';
import type { HeroStatRow } from '../statistics';
import { heroHead, showHero, statisticsRow } from './statisticsRow';

const BAR_WIDTH = 168;

const skin = defineSkin(
  'fight/FightCountItemSkin',
  statisticsRow(
    heroHead(),
    group(
      { width: BAR_WIDTH + 8, height: 22 },
      picture('ui_bar_track', { fill: true }),
      image('hurtProcess', { x: 4, y: 4, width: BAR_WIDTH, height: 14 }),
    ),
    label('hurtLabel', { style: 'accent', fontSize: 22 }),
  ),
);

/** A hero's damage and healing, with a bar that compares it to the best hero of the fight. */
export class FightCountItem extends VRdBase.of(skin)<HeroStatRow> {
  protected override dataChanged(row: HeroStatRow): void {
    const { hurtProcess, hurtLabel } = this.parts;
    showHero(this.parts, row);
    hurtLabel.text = String(row.hurtValue);
    hurtProcess.source = row.isLeft ? 'ui_bar_red' : 'ui_bar_blue';
    // Clips the bar instead of scaling it, so the picture is not squeezed: a share of 0.5 shows
    // the left 84 of 168 pixels, and 0 shows none.
    hurtProcess.clip = { x: 0, y: 0, width: Math.floor(BAR_WIDTH * row.hurtPrecent), height: 14 };
  }
}
