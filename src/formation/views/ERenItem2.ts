/*
 * Combines a hero's health with its state in the formation for display, and passes taps to
 * `EmbattleCtrl`.
 */
import { VRdBase } from '#framework';
import { HIBarSlot } from '#heroes/widgets/HIBarSlot';
import { defineSkin, widget } from '#ui';
import { FULL_HEALTH } from '../EmbattleConst';
import { EmbattleCtrl, HelpStatus } from '../EmbattleCtrl';
import type { FormationHero } from '../records';

const skin = defineSkin('embattle/MazeCardSkin', widget('slot', HIBarSlot));

/** A hero's card with its health bar, for modes in which wounds last. */
export class ERenItem2 extends VRdBase.of(skin)<FormationHero> {
  protected override dataChanged(hero: FormationHero): void {
    const { slot } = this.parts;
    const ctrl = EmbattleCtrl.gInst();
    // The slot's extra fields go into a copy, so the hero record shared with the controller stays
    // unchanged. `hp` is measured against `FULL_HEALTH`, not an attribute of the hero.
    slot.updateData({ ...hero, hpValue: hero.hp, maxHpValue: FULL_HEALTH, is_select: ctrl.isEmbattleChoice(hero) });
    slot.card.setYuanZhu(ctrl.getHelpStatus(hero) !== HelpStatus.own);
    slot.card.onTap = () => ctrl.clickEmbattleHeroItem(hero);
  }
}
