import { MarketPage } from '#activities/gifts/packs/views/SwingGiftLimitTimeMarketUi';
import { festivalBanner } from '../MidAutumnActivityConst';

/** The page of a festival's market, where packs are sold for money. */
export class MidAutumnActivityPage5 extends MarketPage {
  constructor(private readonly activityId: number) {
    super(festivalBanner(activityId), 19031);
  }

  override onShow(): void {
    this.ctrl.packs.send19031(this.activityId);
  }
}
