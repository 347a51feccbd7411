/*
 * Plays the result screen of a hero upgrade: a title, rows of old and new values, an optional
 * talent text and the hero's figure. The skin starts the animated parts with zero alpha or zero
 * scale, and tweens bring them in one after another. A subclass calls `present` for the texts and
 * the delayed closing, and either `compare` for two figures or `showStage` for one.
 */
import { type DisplayObject, Ease, Tween } from '#engine';
import { ViewUiBase } from '#framework';
import { unfold } from '#render/bannerPanel';
import { playEffect } from '#render/playEffect';
import {
  column,
  defineSkin,
  group,
  image,
  label,
  list,
  nested,
  panel,
  picture,
  resultBanner,
  strip,
  text,
  widget,
} from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import type { HeroData } from '../../roster/HeroData';
import { getHName } from '../../roster/rosterRules';
import { HERO_CLOTH, sourceOf } from '../../roster/sheets';
import { HeroEffect } from '../../widgets/HeroEffect';
import { HeroFigure } from '../../widgets/HeroFigure';
import { HeroStagePips } from '../../widgets/HeroStagePips';
import { HeroStars } from '../../widgets/HeroStars';
import type { ResultRow } from '../results';
import { HRltARen } from './HRltARen';

/**
 * For this long after the view has opened, a tap on its panel doesn't close it. Otherwise a player who taps quickly
 * would skip the animation.
 */
const CLOSABLE_MS = 3000;
/**
 * The figure and the `underfoot` group share this position, so an effect played in that group
 * appears at the hero's feet.
 */
const FEET = { centerX: 0, bottom: 62 } as const;

const performer = <Name extends string>(name: Name, centerX: number) =>
  nested(
    name,
    { width: 280, top: 0, bottom: 0, centerX, alpha: 0 },
    group('underfoot', { ...FEET, size: 0 }),
    widget('figure', HeroFigure, { ...FEET, scale: 1.5 }),
    widget('stars', HeroStars, { centerX: 0, top: 48 }),
    label('nameLabel', { style: 'lightHeading', centerX: 0, bottom: 12 }),
  );

/**
 * `touchChildren: false` leaves taps to the panel itself, where `present` listens. `pips` sits at
 * nearly the same height as the stars and stays transparent unless `showStage` runs, which hides
 * the stars.
 */
const skin = defineSkin(
  'hero/HAttRsUiSk',
  column(
    'panel',
    { center: true, anchorCenter: true, width: 720, padding: [76, 0, 0], gap: 12, solid: true, touchChildren: false },
    group(
      { width: 660, height: 440 },
      picture(sourceOf(HERO_CLOTH), { fill: true }),
      performer('before', -160),
      image('arrow', 'ui_arrow', { size: 64, center: true, anchorCenter: true, scaleX: 0 }),
      performer('after', 160),
      widget('pips', HeroStagePips, { centerX: 0, top: 52, scale: 1.2, alpha: 0 }),
    ),
    list('rows', HRltARen, { gap: 4, width: 560 }),
    panel(
      'talentGroup',
      { tone: 'dark', width: 560, padding: [16, 24], alpha: 0 },
      label('talentTitle', { style: 'lightHeading' }),
      label('talentLabel', { style: 'light' }),
    ),
    strip(
      'notice',
      { tone: 'red', visible: false },
      text(`武将已达${HeroConst.HSLIKNS_SGC}星，可以穿戴锦囊`, { style: 'outlinedGold' }),
    ),
    label('closeHint', '点击屏幕继续', { style: 'lightNote', alpha: 0 }),
    resultBanner('titleLabel', '', { centerX: 0, top: 0 }),
    group('effectGroup', { centerX: 0, top: 56, size: 0 }),
  ),
);

interface Outcome {
  title: string;
  rows: ResultRow[];
  talentTitle: string;
  /** The texts of the talents, as markup. Empty if there are none to show. */
  talents: string;
}

/** Shows the result of an upgrade in a short animation. */
export class GrowthResultView extends ViewUiBase.of(skin) {
  protected isClosable = false;

  constructor() {
    super();
    this.popup({ black: true });
    unfold(this.parts);
  }

  protected present({ title, rows, talentTitle, talents }: Outcome): void {
    const { parts } = this;
    parts.titleLabel.text = title;
    parts.rows.items = rows;
    // An empty text hides the whole group with its title, so the fade below then shows nothing.
    parts.talentGroup.visible = talents !== '';
    parts.talentTitle.text = talentTitle;
    parts.talentLabel.markup = talents;
    this.fadeIn(parts.talentGroup, 650, 300);
    this.fadeIn(parts.closeHint, CLOSABLE_MS, 300);
    // Until this timer fires, the panel has no tap listener. The hint starts to fade in at the
    // same moment.
    this.after(CLOSABLE_MS, () => {
      this.isClosable = true;
      this.addVTapLit(parts.panel, this.onHide);
    });
  }

  /** Shows the hero as it was, and then as it is now, side by side. */
  protected compare(last: HeroData, now: HeroData): void {
    const { before, arrow, after } = this.parts;
    // The delays chain the steps: the old figure fades in from 500 to 700 ms, the arrow unfolds
    // until 900 ms, and then the new figure appears.
    this.dress(before, last, 500);
    Tween.of(arrow).wait(700).to({ scaleX: 1 }, 200, Ease.backOut);
    this.dress(after, now, 900);
    this.after(900, () => playEffect(after.parts.underfoot, HeroEffect.underfoot, { loop: true }));
    const { figure } = after.parts;
    const pose = (scale: number) => ({ scaleX: figure.layoutScale * scale, scaleY: figure.layoutScale * scale });
    // The new figure is enlarged while its side is still transparent, and shrinks to its layout
    // scale between 1000 and 1200 ms.
    Tween.of(figure).set(pose(1.5)).wait(1000).to(pose(1), 200, Ease.backOut);
  }

  /** Shows the hero alone, under the lanterns of its stages. */
  protected showStage(hero: HeroData): void {
    const { after, pips } = this.parts;
    after.centerX = 0;
    this.dress(after, hero, 200);
    after.parts.stars.visible = false;
    playEffect(after.parts.underfoot, HeroEffect.underfoot, { loop: true });
    pips.show(hero);
    this.fadeIn(pips, 500, 300);
    // The pips wait 500 ms and fade for 300 ms, so they are fully visible when their effect begins
    // at 800 ms.
    this.after(800, () => pips.beginEffect());
  }

  private dress(side: typeof this.parts.before, hero: HeroData, delay: number): void {
    side.parts.figure.show(hero);
    side.parts.stars.show(hero.star, hero.wakeLev);
    side.parts.nameLabel.text = getHName(hero.wakeLev, hero.name);
    this.fadeIn(side, delay, 200);
  }

  /**
   * Sets only the final alpha, so the part must already be transparent, as the skin leaves it, for
   * a fade to show.
   */
  private fadeIn(part: DisplayObject, delay: number, ms: number): void {
    Tween.of(part).wait(delay).to({ alpha: 1 }, ms);
  }
}
