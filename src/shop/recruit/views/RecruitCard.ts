/*
 * Turns over one drawn card. The turn is faked by squeezing the card to zero width, swapping back
 * for face, and widening it again. Five-star heroes get another effect and rotating rays behind
 * the card. RecruitShow creates a card where its falling star lands and calls turn at once.
 */
import { Ease, Tween } from '#engine';
import { SoundMgr, Widget } from '#framework';
import type { HandbookHero } from '#heroes/roster/HeroData';
import { HeroItemSlot } from '#heroes/widgets/HeroItemSlot';
import { CARD_HEIGHT, CARD_WIDTH } from '#heroes/widgets/HeroItemSlot.skin';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, widget } from '#ui';
import { RecruitEffect } from '../RecruitConst';

/**
 * Counted from the start of turn: 200 ms to grow, 303 ms of rest and 130 ms for the first half of
 * the turn make 633.
 */
const FACE_AT_MS = 633;
const HALF_TURN_MS = 130;
/** How far above the lower edge of the card the turning effect plays. */
const EFFECT_LIFT = 13;

const middle = { x: 0, y: -CARD_HEIGHT / 2, anchorCenter: true } as const;

const skin = defineSkin(
  'recruit/RecruitCardSkin',
  { size: 0, touchable: false },
  image('radiance', 'ui_radiance', { ...middle, size: 380, alpha: 0 }),
  group(
    'card',
    { ...middle, width: CARD_WIDTH, height: CARD_HEIGHT },
    image('back', 'js_card_back', { fill: true }),
    widget('slot', () => new HeroItemSlot(true), { isShowLev: false, visible: false }),
  ),
);

/** The card of a drawn hero. It lands face down and then turns over. Its origin is the middle of its lower edge. */
export class RecruitCard extends Widget.of(skin) {
  turn(hero: HandbookHero): void {
    const { card, back, slot, radiance } = this.parts;
    const isFiveStar = hero.star >= 5;
    SoundMgr.gInst().playSound('ui/recruitshow');
    playEffect(this, isFiveStar ? RecruitEffect.fiveStarTurn : RecruitEffect.cardTurn, { y: -EFFECT_LIFT, scale: 2 });
    card.scale = 0.3;
    Tween.of(card)
      .to({ scaleX: 1, scaleY: 1 }, 200, Ease.backOut)
      .wait(FACE_AT_MS - 200 - HALF_TURN_MS)
      .to({ scaleX: 0, scaleY: 1.12 }, HALF_TURN_MS, Ease.quadIn)
      .call(() => {
        // The card has no width at this moment, so the swap can't be seen.
        back.visible = false;
        slot.updateData(hero);
        slot.showQualityEffect();
        // Leaves only this callback; the tween still opens the card again.
        if (!isFiveStar) return;
        // The rays are fully visible 633 + 300 = 933 ms after the turn begins, just when
        // RecruitShow's settling time ends.
        Tween.of(radiance).to({ alpha: 1 }, 300);
        Tween.of(radiance, { loop: true }).set({ rotation: 0 }).to({ rotation: 360 }, 24_000);
      })
      .to({ scaleX: 1, scaleY: 1 }, HALF_TURN_MS * 2, Ease.backOut);
  }
}
