import { CtrlBase, RoleCtrl, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { stateOf } from '#kit/claim/claimState';
import { sectionsOf, showOdds } from '#kit/draw/odds';
import type { RecvRecord } from '#net/protocol';
import { ECjType } from '#recharge/RechargeConst';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { RecruitText } from '#shop/recruit/RecruitConst';
import { HUNT_SHEET, huntScene, huntWheel } from '../paintings';
import {
  HUNT_LEVEL,
  huntsIn,
  latestRecords,
  luckRewardsOf,
  NumType,
  prizeIn,
  prizesLeft,
  TIERS,
  tierOf,
  treasureTab,
} from './huntRules';
import { luckRewards } from './tables';

type HuntState = RecvRecord<30601>;

const luckField = (tier: number) => (tier === 1 ? 'luck_val' : 'advance_luck_val');
const timeField = (tier: number) => (tier === 1 ? 'left_luck_time' : 'left_advance_time');

interface XunBEvents {
  /** The hunt's state or the chosen tier has changed. */
  EVT3: [];
  /** The server has drawn a prize: let the wheel stop on this box. */
  EVT4: [boxIndex: number];
  /** The wheel of the chosen tier has new prizes. */
  refreshed: [];
}

/** The treasure hunt. */
export class XunBCtrl extends CtrlBase<XunBEvents> {
  /** The tier that the screen shows. */
  tier = 1;
  private treDat: HuntState | undefined;
  /** The latest hunt. `isAgain` means that it was started from the reward popup, so the wheel does not spin. */
  private hunt = { type: 1, num: 1, isAgain: false };

  override regNetLit(): void {
    this.onReply(30601, (state) => {
      this.treDat = state;
      this.uptTreaInfo();
    });
    this.onReply(30602, this.setHunted);
    this.onReply(30603, (reply) =>
      this.update(reply, (state) => {
        state[luckField(luckRewards.row(reply.luck_id)?.type ?? 0)] = reply.luck;
        state.luck_list = reply.luck_list;
      }),
    );
    this.onReply(30604, (reply) =>
      this.update(reply, (state) => {
        for (const wheel of state.treasure_list)
          if (wheel.type === reply.type) wheel.item_list = reply.item_list.map((box) => ({ ...box, is_reward: 1 }));
        state[timeField(reply.type)] = reply.next_time;
        if (reply.type === this.tier) this.sendEvent('refreshed');
      }),
    );
  }

  override reqDataBeforeEnter(): void {
    this.send30601();
  }

  override clearCtrlState(): void {
    this.tier = 1;
    this.treDat = undefined;
    this.hunt = { type: 1, num: 1, isAgain: false };
  }

  get RedSta(): boolean {
    return TIERS.some((tier) => this.infoOf(tier)?.isRed);
  }

  /** Everything that the screen shows for a tier. */
  infoOf(tier: number) {
    const state = this.treDat;
    if (!state) return undefined;
    const luck = state[luckField(tier)];
    const gifts = luckRewardsOf(tier).map((row) => {
      const isClaimed = state.luck_list.some(({ luck_id }) => luck_id === row.id);
      return { ...row, state: stateOf(luck >= row.luck_value, isClaimed) };
    });
    return {
      luck,
      gifts,
      freeAt: state[timeField(tier)],
      isRed: gifts.some((gift) => gift.state === 'claimable'),
      boxes: state.treasure_list.find(({ type }) => type === tier)?.item_list ?? [],
      records: state.record_list.filter(({ type }) => type === tier),
    };
  }

  /** Why the treasure hunt is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(HUNT_LEVEL);
  }

  showTreasureView(tab: number = treasureTab.normal): void {
    if (this.turnsAway(this.refusal)) return;
    this.selectTier(tab + 1);
    this.showView('treasureUi', [HUNT_SHEET, ...TIERS.flatMap((tier) => [huntScene(tier), huntWheel(tier)])]);
  }

  selectTier(tier: number): void {
    this.tier = tier;
    this.sendEvent('EVT3');
  }

  /** Asks for the state of the treasure hunt. */
  send30601(): void {
    this.snMsg(30601, {});
  }

  startTreasure(type: number, num: number = NumType.once, isAgain = false): void {
    const cap = RechargeCtrl.gInst().getCjInfo(ECjType.xb);
    if (cap && cap.max - cap.cur < huntsIn(type, num)) this.shLang(RecruitText.capReached);
    else if (!this.isUnderWay(30602, 30604) && this.snMsg(30602, { type, num_type: num }))
      this.hunt = { type, num, isAgain };
  }

  /** Opens the reward popup for the latest hunt, unless it has been shown already. */
  showReward(): void {
    BackpackCtrl.gInst().rewards.showTreasureEndReward(this.hunt);
  }

  /** Claims a luck reward. */
  send30603(luck_id: number): void {
    this.snMsg(30603, { luck_id });
  }

  /** Refreshes the prizes of a tier's wheel. */
  send30604(type: number): void {
    if (!this.isUnderWay(30602)) this.snMsg(30604, { type });
  }

  /** Opens the odds of the prizes that are left on the wheel. */
  showProUi(tier: number): void {
    const boxes = this.infoOf(tier)?.boxes ?? [];
    const prizes = boxes.flatMap((box) => prizeIn(tier, box) ?? []);
    const won = boxes.filter(({ is_reward }) => is_reward === 0).map(({ box_index }) => box_index);
    const left = prizesLeft(prizes, won).sort((a, b) => a.weight - b.weight);
    showOdds({
      title: `${tierOf(tier).name}概率`,
      note: '珍品在每次刷新后只能获得一次，其余可重复获得',
      sections: sectionsOf(left, ({ is_rare }) => (is_rare ? '珍品' : '常见')),
    });
  }

  updateRed(): void {
    CityCtrl.gInst().setAcivityBtnRed(EActivityId.luckyRoulette, this.RedSta);
  }

  private uptTreaInfo(): void {
    this.updateRed();
    this.sendEvent('EVT3');
  }

  /** Applies a reply to the state, or asks for the state if there is none yet. */
  private update(reply: { res: number; msg: string }, change: (state: HuntState) => void): void {
    if (this.refused(reply)) return;
    if (this.treDat) change(this.treDat);
    else this.send30601();
    this.uptTreaInfo();
  }

  private setHunted(reply: RecvRecord<30602>): void {
    const { res, type, item_list, record_list, luck, stop_base_id } = reply;
    const spins = !this.hunt.isAgain && type === this.tier && ViewMgr.gInst().viewIsVisible('treasureUi');
    // Start the spin before the update below: the screen redraws after an update unless the wheel is spinning.
    if (res !== 0 && spins) this.sendEvent('EVT4', stop_base_id);
    this.update(reply, (state) => {
      for (const box of this.infoOf(type)?.boxes ?? [])
        if (item_list.some(({ box_index }) => box_index === box.box_index)) box.is_reward = 0;
      state.record_list = latestRecords([...state.record_list, ...record_list]);
      state[luckField(type)] = luck;
    });
    if (res !== 0 && !spins) this.showReward();
  }
}
