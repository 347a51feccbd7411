/*
 * Shows one hero card in the sacrifice list and passes taps on to the sacrifice model. The row
 * keeps no selection of its own: it reads resolveList whenever its data is set.
 */
import { VRdBase } from '#framework';
import { EWayType } from '#items/tips/TipsConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import { cardRowSkin } from '../../widgets/heroGrid';

/** A hero that can be put on the altar. */
export class HRlveIt extends VRdBase.of(cardRowSkin)<HeroData> {
  private readonly sacrifice = HeroCtrl.gInst().sacrifice;

  constructor() {
    super();
    this.parts.card.wayType = EWayType.resolve;
    // Reads the data at the time of the tap, so this one handler serves whichever hero the row
    // then shows.
    this.parts.card.onTap = () => this.sacrifice.resolveClickItem(this.data);
  }

  protected override dataChanged(hero: HeroData): void {
    this.parts.card.updateData(hero);
    this.parts.card.setSelect(this.sacrifice.resolveList.includes(hero.id));
  }
}
