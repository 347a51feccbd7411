/*
 * Presents new heroes one at a time, with an effect and a sound before the hero appears.
 * `HeroPreviews` holds the queue and sends `EVT54` for the hero whose turn it is. The view hides
 * the former hero, starts the effect and fills its parts after a short delay. The OK button hands
 * control back to `sPrev`, which sends the next hero or closes the view.
 */
import { Ease, Tween } from '#engine';
import { SoundMgr, ViewUiBase } from '#framework';
import { playEffect } from '#render/playEffect';
import { button, column, defineSkin, group, image, label, picture, row, widget } from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroBase } from '../../roster/tables';
import { litScreen } from '../../roster/views/heroWindow.skin';
import { HeroEffect } from '../../widgets/HeroEffect';
import { HeroFigure } from '../../widgets/HeroFigure';
import { HeroStars } from '../../widgets/HeroStars';

/** The hero appears after this time, when the flash is at its brightest. */
const REVEAL_MS = 133;
/**
 * Heroes whose table row has this star get the radiance, their own effect and another rarity
 * picture.
 */
const FINEST = 5;

/**
 * `reveal` starts hidden, so that the empty parts don't show before the first hero is filled in.
 * `cardEffect` comes after it, so that the flash plays in front of the hero.
 */
const skin = defineSkin(
  'hero/HPVUiSk',
  { solid: true },
  picture('ui_brocade', { fill: true, tile: true }),
  litScreen({ bottom: 350 }),
  picture('wj_pic_valance', { left: 0, right: 0, top: -8, height: 84 }),
  group(
    { width: 720, height: 1280, centerX: 0, bottom: 0 },
    picture('wj_pic_rail', { y: 922, width: 720, height: 60 }),
    group(
      'reveal',
      { fill: true, visible: false },
      image('radiance', 'ui_radiance', { size: 760, centerX: 0, top: 260, anchorCenter: true }),
      widget('figure', HeroFigure, { x: 360, y: 904, scale: 3.1 }),
      image('rarity', { centerX: 0, top: 120 }),
      widget('stars', HeroStars, { centerX: 0, top: 226, scale: 1.6 }),
      label('epithet', { style: 'lightHeading', centerX: 0, top: 934 }),
      column(
        { centerX: 0, top: 996, gap: 8 },
        row({ gap: 16 }, image('realmIcon'), label('nameLabel', { style: 'banner' })),
        label('story', { style: 'lightLarge' }),
      ),
    ),
    group('cardEffect', { x: 360, y: 640, touchable: false }),
    button('okBtn', '确定', { tone: 'primary', size: 'large', centerX: 0, bottom: 44 }),
  ),
);

/** Presents a newly won hero. */
export class HPVUi extends ViewUiBase.of(skin) {
  override isMainDown = false;
  /**
   * Starts as a function that does nothing, so the first event can call it without a check.
   */
  private cancelReveal = () => {};

  constructor() {
    super();
    this.tap(this.parts.okBtn, () => HeroCtrl.gInst().previews.sPrev());
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT54', (kind) => {
      const effect = kind.star === FINEST ? HeroEffect.fiveStarReveal : HeroEffect.reveal;
      // Hide the former hero before the effect starts, or they would stay on view until the new
      // one appears.
      this.parts.reveal.visible = false;
      playEffect(this.parts.cardEffect, effect, { scale: 2.4 });
      SoundMgr.gInst().playSound('ui/recruitshow');
      // If the player taps OK within the 133 ms, the timer of the former hero is still running.
      // Without this call it would reveal that hero during the new hero's effect.
      this.cancelReveal();
      this.cancelReveal = this.after(REVEAL_MS, () => this.present(kind));
    });
    // The radiance fades to 0.4 and back, 2800 ms for a full cycle. The loop starts once, here,
    // and changes only the alpha, so `present` can switch the visibility independently.
    Tween.of(this.parts.radiance, { loop: true })
      .to({ alpha: 0.4 }, 1400, Ease.sineInOut)
      .to({ alpha: 1 }, 1400, Ease.sineInOut);
  }

  /** Does nothing, so that no hero is presented twice. */
  override onReconnect(): void {}

  /**
   * Runs after the delay and fills the parts from the hero's table row. It sets the radiance and
   * the rarity picture both ways, since the hero before may have been of the other kind.
   */
  private present(kind: HeroBase): void {
    const { reveal, radiance, figure, rarity, stars, epithet, realmIcon, nameLabel, story } = this.parts;
    reveal.visible = true;
    radiance.visible = kind.star === FINEST;
    rarity.source = kind.star === FINEST ? 'js_pic_a2' : 'js_pic_a1';
    stars.show(kind.star);
    epithet.text = `${kind.position2} · ${kind.position}`;
    realmIcon.source = HeroConst.HBARTICLS_SGC[kind.realm] ?? '';
    nameLabel.text = kind.name;
    story.text = kind.position3;
    // Pass a new symbol each time, so that the hero speaks and moves even if the same hero was presented just before.
    figure.show(kind, Symbol());
  }
}
