import { dayOf } from '#engine/time/calendar';
import { activityStatus, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { chargeType } from '../RechargeConst';
import type { RechargeCtrl } from '../RechargeCtrl';
import type { XsScInfo } from '../RechargeModel';
import { firstCharges, rewardIdsOf } from './tables';
import { allClaimed, claimableDay, DayStatus, type Tier, tierOf } from './tiers';

const role = () => RoleCtrl.gInst().getRoleInfo();
const isRed = (tiers: readonly Tier[]) => tiers.some(claimableDay);

/** The first-charge offer, the daily first charge and the limited-time first charge, with their buttons in the city. */
export class FirstCharges {
  /**
   * The limited-time first charge. It is undefined while the activity is closed, and once everything has been claimed.
   */
  limited: XsScInfo | undefined;
  private reply: RecvRecord<12301> | undefined;

  constructor(private readonly ctrl: RechargeCtrl) {}

  /** The two tiers of the first-charge offer. */
  get tiers(): Tier[] {
    const { reply } = this;
    if (!reply) return [];
    const today = dayOf(NetMgr.gInst().getTime());
    const claimed = reply.reward_his.map(({ reward_id }) => reward_id);
    const stamps = [
      [chargeType.type1, reply.six_time],
      [chargeType.type2, reply.hundred_time],
    ] as const;
    return stamps.flatMap(([type, stamp]) => {
      const row = firstCharges.row(type);
      if (!row) return [];
      // After a purchase, the role's total recharge may arrive before the time at which the tier was reached. Until
      // that time arrives, count the tier as reached today.
      const days = stamp === 0 ? 0 : today - dayOf(stamp);
      return tierOf(row, claimed, (role()?.money ?? 0) >= row.charge ? days : undefined);
    });
  }

  /** The daily first charge, as a tier with a single day. */
  get daily(): Tier | undefined {
    const row = firstCharges.row(chargeType.type3);
    if (!row || !this.reply) return undefined;
    const isPaid = (role()?.every_day_charge ?? 0) >= row.charge;
    return tierOf(row, this.reply.is_reward_dfc === 0 ? [] : rewardIdsOf(row), isPaid ? 0 : undefined);
  }

  get isOfferOpen(): boolean {
    return !allClaimed(this.tiers);
  }

  get isDailyOpen(): boolean {
    return this.daily !== undefined && !allClaimed([this.daily]);
  }

  clear(): void {
    this.reply = this.limited = undefined;
  }

  take(reply: RecvRecord<12301>): void {
    this.reply = reply;
    this.update();
  }

  /** Updates the city's buttons and their red dots. */
  update(): void {
    const { ctrl, daily, isDailyOpen, isOfferOpen } = this;
    if (!daily) return;
    const city = CityCtrl.gInst();
    city.setActivityBtn(EActivityId.dailyRecharge, isDailyOpen, { isRed: isRed([daily]) });
    city.setActivityBtn(EActivityId.firstCharge, isOfferOpen, { isRed: isRed(this.tiers) });
    if (!isDailyOpen) ctrl.closeView('dailyRechargeUi');
    if (!isOfferOpen) ctrl.closeView('rechargeSuperUi');
    ctrl.sendEvent('SCMD_12301');
  }

  takeLimited({ status, list, start_time, end_time, charge }: RecvRecord<19420>): void {
    const tiers = list.map(({ type, need_charge, reward_list }) => ({
      type,
      need: need_charge,
      days: reward_list.map(({ reward_id, status, award }) => ({
        id: reward_id,
        status,
        award: award.map(({ base_id, quantity }) => ({ base_id, num: quantity })),
      })),
    }));
    const isOpen = status === activityStatus.open;
    if (!isOpen) this.ctrl.closeView('xsscUi');
    this.showLimited({ tiers: isOpen ? tiers : [], sTime: start_time, eTime: end_time, charge });
  }

  markClaimed({ type, id }: RecvRecord<19421>): void {
    if (!this.limited) return;
    const day = this.limited.tiers.find((tier) => tier.type === type)?.days.find((each) => each.id === id);
    if (day) day.status = DayStatus.claimed;
    this.showLimited(this.limited);
  }

  private showLimited(info: XsScInfo): void {
    this.limited = allClaimed(info.tiers) ? undefined : info;
    CityCtrl.gInst().setActivityBtn(EActivityId.citySc, this.limited !== undefined, { isRed: isRed(info.tiers) });
    this.ctrl.sendEvent('EVT3', info);
  }
}
