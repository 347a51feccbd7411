/*
 * Fills a card with a hero, marks it according to the formation held by `EmbattleCtrl`, and sends
 * taps back there.
 */
import { VRdBase } from '#framework';
import { DgnCtrl } from '#heroes/vein/DgnCtrl';
import { cardRowSkin } from '#heroes/widgets/heroGrid';
import { EmbattleCtrl, HelpStatus } from '../EmbattleCtrl';
import type { FormationHero } from '../records';

/** A hero's card on the formation screen. */
export class ERenItem extends VRdBase.of(cardRowSkin)<FormationHero> {
  protected override dataChanged(hero: FormationHero): void {
    const { card } = this.parts;
    const ctrl = EmbattleCtrl.gInst();
    const status = ctrl.getHelpStatus(hero);
    card.updateData(hero);
    card.setSelect(ctrl.isEmbattleChoice(hero));
    card.setYuanZhu(status !== HelpStatus.own);
    card.setUse(status === HelpStatus.used);
    card.onDelete = (cardId) => ctrl.cards.delCard(cardId);
    // The handler holds on to this hero, so it must be set again whenever the row receives other
    // data.
    card.onTap = () => {
      // An empty hero card has `base_id` 0. Tapping it asks for a hero to copy instead of changing
      // the formation.
      if (hero.base_id) ctrl.clickEmbattleHeroItem(hero);
      else DgnCtrl.gInst().pickForCard(({ id }) => ctrl.cards.sd14328(id, hero.card_id ?? 0));
    };
  }
}
