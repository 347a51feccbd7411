/*
 * Draws a division as a badge picture, the two images of its name and, where `shines` is set, a
 * looping light. `show` can be called again for another division, and `lit` remembers which light
 * is playing between calls.
 */
import { discardChildren, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, row } from '#ui';
import { badgeEffect, badgeOf } from '../../paintings';
import type { DivisionRow } from '../../tables';

const skin = defineSkin(
  'kflol/DivisionBadge',
  { width: 240, height: 272, touchable: false },
  group('light', { x: 120, y: 124 }),
  image('badgeImg', { size: 240 }),
  row('groupNode', { centerX: 0, bottom: 0, height: 52 }, image('danDwImg'), image('danDwNumImg')),
);

/** The badge of a division, with its name below; 240 x 272. */
export class DivisionBadge extends Widget.of(skin) {
  /**
   * Read only inside `show`, so set it before that call.
   */
  shines = false;
  private lit = 0;

  /** With `isDim` the badge has neither light nor name. */
  show(division: Pick<DivisionRow, 'prefix' | 'suffix'> | undefined, isDim = false): void {
    const { light, badgeImg, groupNode, danDwImg, danDwNumImg } = this.parts;
    const { prefix = 0, suffix = 0 } = division ?? {};
    this.loadVIcon(division && badgeOf(prefix), badgeImg);
    groupNode.visible = !isDim;
    danDwImg.source = division ? `kf_artf_dw${prefix}` : '';
    danDwNumImg.source = division ? `kf_artf_dws${suffix}` : '';
    const lit = this.shines && !isDim ? prefix : 0;
    // Zero means no light. Returning on an unchanged value keeps a redraw from restarting the
    // loop; a changed one clears the old effect first, so that two never overlap.
    if (lit === this.lit) return;
    this.lit = lit;
    discardChildren(light);
    if (lit) playEffect(light, badgeEffect(lit), { loop: true, scale: 2 });
  }
}
