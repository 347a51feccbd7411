/*
 * Shows one hero as a card and renews its red dot when the row gets another hero or EVT64 arrives.
 */
import { VRdBase } from '#framework';
import { EWayType } from '#items/tips/TipsConst';
import { cardRowSkin } from '../../widgets/heroGrid';
import { HeroCtrl } from '../HeroCtrl';
import type { HeroData } from '../HeroData';

/** The card of one of the player's heroes, on the roster page. */
export class HeroItemRemderer extends VRdBase.of(cardRowSkin)<HeroData> {
  constructor() {
    super();
    this.parts.card.wayType = EWayType.backpack;
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT64', this.showRed);
  }

  protected override dataChanged(hero: HeroData): void {
    this.parts.card.updateData(hero);
    // `showRed` reads the hero from the card, so the card is updated first.
    this.showRed();
  }

  private showRed(): void {
    const { card } = this.parts;
    // Falls back to id 0 while the card has no hero.
    card.showRed(HeroCtrl.gInst().reds.getSzRed(card.hero?.id ?? 0));
  }
}
