import { RoleCtrl } from '#framework';
import { TierOfferUi } from './TierOfferUi';

/** The popup of the first-charge offer, with its two tiers. */
export class RechargeSuperUi extends TierOfferUi {
  constructor() {
    super('首充豪礼', 'first');
    this.aDEvtLit(this.ctrl, 'SCMD_12301', () =>
      this.showTiers(this.ctrl.firstCharges.tiers, RoleCtrl.gInst().getRoleInfo()?.money ?? 0),
    );
  }

  protected override claim(type: number, rewardId: number): void {
    this.ctrl.send12302(type, rewardId);
  }
}
