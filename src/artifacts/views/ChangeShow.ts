/*
 * Provides the popup and the timeline shared by the upgrade animations. A subclass fills the two
 * sides, the rows and the texts first and then calls `play`, which brings the parts in one after
 * another. The sides, the arrow and the texts at the bottom start out transparent or flat in the
 * skin, so they stay unseen until `play` runs.
 */
import { type DisplayObject, Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { ViewUiBase } from '#framework';
import { HRltARen } from '#heroes/growth/views/HRltARen';
import { HeroEffect } from '#heroes/widgets/HeroEffect';
import { bannerPanel, unfold } from '#render/bannerPanel';
import { playEffect } from '#render/playEffect';
import { column, defineSkin, group, image, label, list, nested, row, widget } from '#ui';
import { ArtifactFigure } from './ArtifactFigure';
import { ArtifactStars, StarSkillIcon } from './pieces';

/**
 * For this long after the popup has opened, a tap on its panel doesn't close it. Otherwise a player who taps quickly
 * would skip the animation.
 */
const CLOSABLE_MS = 3000;

/**
 * The type parameter keeps the literal name, so that `parts.before` and `parts.after` each get
 * their own typed entry.
 */
const side = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'column', width: 236, gap: 6, alpha: 0 },
    group(
      'stage',
      { width: 236, height: 220 },
      group('underfoot', { centerX: 0, bottom: 8, size: 0 }),
      group(
        'model',
        { centerX: 0, bottom: 0, size: 0 },
        widget('figure', ArtifactFigure, { scale: 0.85 }),
        image('icon', { size: 132, x: -66, y: -156 }),
      ),
    ),
    label('nameLabel', { style: 'heading' }),
    widget('stars', ArtifactStars, { showsEmpty: false, height: 32 }),
    widget('skill', () => new StarSkillIcon(true), { visible: false }),
  );

const skin = defineSkin(
  'godanimal/ChangeShowSk',
  bannerPanel(
    '',
    row(
      { gap: 8 },
      side('before'),
      image('arrow', 'ui_arrow', { size: 52, anchorCenter: true, scaleX: 0 }),
      side('after'),
    ),
    list('rows', HRltARen, { gap: 4, width: 560 }),
    label('gainLabel', { style: 'good', visible: false, alpha: 0 }),
    column(
      'descGroup',
      { width: '100%', gap: 6, alpha: 0 },
      label('descTitle', { style: 'strong' }),
      label('descLabel', { style: 'small' }),
    ),
  ),
);

/**
 * Shows an upgrade in a short animation: the old state, an arrow, the new state, and then the values that have changed.
 */
export class ChangeShow extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ black: true });
    assign(this.parts.panel, { touchable: true, touchChildren: false, solid: true });
    unfold(this.parts);
  }

  /**
   * Starts all tweens at once and orders them by their delays alone. The old state is fully
   * visible at 500 + 200 = 700 ms, when the arrow starts to unfold; the arrow is done at 900 ms,
   * when the new state starts to fade in. A change to one delay therefore means adjusting the
   * others.
   */
  protected play(title: string): void {
    const { titleLabel, before, arrow, after, gainLabel, descGroup, panel } = this.parts;
    const fadeIn = (part: DisplayObject, delay: number, ms: number) => Tween.of(part).wait(delay).to({ alpha: 1 }, ms);
    titleLabel.text = title;
    fadeIn(before, 500, 200);
    Tween.of(arrow).wait(700).to({ scaleX: 1 }, 200, Ease.backOut);
    // The fade only changes `alpha`. The label is also invisible in the skin, so a subclass that
    // has a gain to show must set `visible` itself.
    fadeIn(gainLabel, 650, 300);
    fadeIn(descGroup, 800, 300);
    fadeIn(after, 900, 200);
    this.after(900, () => playEffect(after.parts.underfoot, HeroEffect.underfoot, { loop: true }));
    // The new model appears at one and a half times its size and drops to normal between 1000 and
    // 1200 ms, overlapping the end of its fade.
    Tween.of(after.parts.model)
      .set({ scaleX: 1.5, scaleY: 1.5 })
      .wait(1000)
      .to({ scaleX: 1, scaleY: 1 }, 200, Ease.backOut);
    this.after(CLOSABLE_MS, () => this.addVTapLit(panel, this.onHide));
  }
}
