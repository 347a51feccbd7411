import { VRdBase } from '#framework';
import { cardRowSkin } from '#heroes/widgets/heroGrid';
import type { FormationHero } from '../records';
import { ComEmbattleCtrl } from './ComEmbattleCtrl';

/** A hero's card on the multi-team screen. It is ticked while the hero is in any team. */
export class CEmbRen extends VRdBase.of(cardRowSkin)<FormationHero> {
  protected override dataChanged(hero: FormationHero): void {
    const { card } = this.parts;
    const ctrl = ComEmbattleCtrl.gInst();
    card.updateData(hero);
    card.setSelect(ctrl.isEmbattleChoice(hero));
    card.onTap = () => ctrl.clickEmbattleHeroItem(hero);
  }
}
