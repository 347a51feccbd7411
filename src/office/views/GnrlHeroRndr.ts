import { VRdBase } from '#framework';
import type { HeroData } from '#heroes/roster/HeroData';
import { cardRowSkin } from '#heroes/widgets/heroGrid';
import { GnrlCtrl } from '../GnrlCtrl';

/** A hero that the player can swap for another one. */
export class GnrlHeroRndr extends VRdBase.of(cardRowSkin)<HeroData> {
  protected override dataChanged(hero: HeroData): void {
    this.parts.card.updateData(hero);
    this.parts.card.onTap = () => GnrlCtrl.gInst().clickHeroItem(hero);
  }
}
