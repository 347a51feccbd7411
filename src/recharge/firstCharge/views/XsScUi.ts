import { timeLayout } from '#framework';
import { TierOfferUi } from './TierOfferUi';

/** The popup of the limited-time first charge. */
export class XsScUi extends TierOfferUi {
  constructor() {
    super('限时首充', 'limited');
    this.aDEvtLit(this.ctrl, 'EVT3', ({ tiers, charge, sTime, eTime }) => {
      // The offer ends at midnight, which is already the next day. So go back a second to name the last day.
      const text = `活动时间：${timeLayout(sTime, false)}-${timeLayout(eTime - 1, false)}`;
      this.parts.timeLab.text = text;
      this.parts.timeLab.visible = true;
      this.showTiers(tiers, charge, tiers[1]?.need);
    });
  }

  protected override claim(type: number, rewardId: number): void {
    this.ctrl.sd19421(type, rewardId);
  }
}
