import { MarketPage } from '#activities/gifts/packs/views/SwingGiftLimitTimeMarketUi';
import { festivalBanner } from '../MidAutumnActivityConst';

/** A festival's market of paid goods. */
export class MidAutumnActivityPage5 extends MarketPage {
  constructor(private readonly activityId: number) {
    super(festivalBanner(activityId), 19031);
  }

  override onShow(): void {
    this.ctrl.packs.send19031(this.activityId);
  }
}
