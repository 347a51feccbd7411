import { PaidGiftPage } from '#activities/gifts/packs/views/giftPages';
import { sceneOf } from '#activities/gifts/SwingGiftConst';

/** The page of a festival's paid gift. It shows the hero that the gift contains. */
export class MidAutumnActivityPage2 extends PaidGiftPage {
  constructor(private readonly activityId: number) {
    super(sceneOf(activityId), 19035, 19038, activityId);
  }

  override onShow(): void {
    this.ctrl.packs.send19035(this.activityId);
  }
}
