/*
 * Shows one candidate on a card and hands taps to the pick function in its data, so the selection
 * is kept outside the row.
 */
import { VRdBase } from '#framework';
import type { HeroData } from '../../roster/HeroData';
import { cardRowSkin } from '../../widgets/heroGrid';

/** A hero's card in the hero picker. */
export class DgnSelRd extends VRdBase.of(cardRowSkin)<{ hero: HeroData; isPicked: boolean; pick(): void }> {
  protected override dataChanged({ hero, isPicked, pick }: this['data']): void {
    const { card } = this.parts;
    card.updateData(hero);
    card.setSelect(isPicked);
    card.onTap = pick;
  }
}
