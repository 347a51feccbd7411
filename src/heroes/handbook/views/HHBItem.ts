import { VRdBase } from '#framework';
import { EWayType } from '#items/tips/TipsConst';
import { cardRowSkin } from '../../widgets/heroGrid';
import type { HandbookEntry } from '../entries';

/** A card in the handbook, grey until the player has owned the hero. */
export class HHBItem extends VRdBase.of(cardRowSkin)<HandbookEntry> {
  protected override dataChanged(entry: HandbookEntry): void {
    const { card } = this.parts;
    card.wayType = EWayType.handbook;
    card.updateData(entry);
    card.setGray(entry.isActivate);
  }
}
