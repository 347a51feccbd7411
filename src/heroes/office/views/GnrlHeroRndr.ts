/*
 * Puts one hero on a card and reports taps to GnrlCtrl. The handler is replaced with each new
 * hero, so a reused row reports the one it shows.
 */
import { VRdBase } from '#framework';
import type { HeroData } from '../../roster/HeroData';
import { cardRowSkin } from '../../widgets/heroGrid';
import { GnrlCtrl } from '../GnrlCtrl';

/** A hero that can be swapped. */
export class GnrlHeroRndr extends VRdBase.of(cardRowSkin)<HeroData> {
  protected override dataChanged(hero: HeroData): void {
    this.parts.card.updateData(hero);
    this.parts.card.onTap = () => GnrlCtrl.gInst().clickHeroItem(hero);
  }
}
