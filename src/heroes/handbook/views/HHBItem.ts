import { VRdBase } from '#framework';
import { EWayType } from '#items/tips/TipsConst';
import { cardRowSkin } from '../../widgets/heroGrid';
import type { HandbookEntry } from '../entries';

/** A card of the handbook, grey until it has been owned. */
export class HHBItem extends VRdBase.of(cardRowSkin)<HandbookEntry> {
  protected override dataChanged(entry: HandbookEntry): void {
    const { card } = this.parts;
    card.wayType = EWayType.handbook;
    card.updateData(entry);
    card.setGray(entry.isActivate);
  }
}
