import { ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { sumAmounts } from '../catalogue';
import { BASE_ID_JADE } from '../PropsConst';
import { type Amount, itemConfigs } from '../tables';
import { type AwardTipsType, type Goods, getAwardTipsType, Notice, type TreasureHunt } from './BackpackConst';
import type { BackpackCtrl } from './BackpackCtrl';

const POPUP = 'backpackGetAwardTipsUi';
/** What every summon gives in addition to its fragments: swap jade and jade discs. */
const SUMMON_EXTRAS = [1000130, BASE_ID_JADE];

/**
 * Shows the rewards that the server announces, either at once or when the feature that they belong to asks for them. If
 * there is nothing to show, asking does nothing.
 */
export class RewardNotices {
  private readonly held = new Map<number, Amount[]>();
  /** The contents of the open reward popup. */
  private shown: { goodsList: readonly Goods[]; type: AwardTipsType } | undefined;

  constructor(private readonly ctrl: BackpackCtrl) {}

  route({ notice_type: type, list }: RecvRecord<17021>): void {
    switch (type) {
      case Notice.popup:
      case Notice.popup2:
        this.showAwGUi(list);
        break;
      case Notice.float:
      case Notice.vipFloat:
        this.float(list, type);
        break;
      case Notice.floatAndPopup:
        this.float(list);
        this.showAwGUi(list);
        break;
      case Notice.fight:
        // A result view shows only the rewards of its own fight, so forget those of the previous fight.
        this.held.set(type, list);
        break;
      case Notice.endOfFight:
        this.held.set(type, sumAmounts([...(this.held.get(type) ?? []), ...list]));
        break;
      case Notice.festival2:
      case Notice.festival3:
        this.hold(Notice.festival, list);
        break;
      default:
        this.hold(type, list);
    }
  }

  /**
   * Opens the reward popup. If the popup is already open, the new rewards are added to its list. Only those of a summon
   * or a hunt replace the list, since the player can repeat both from the popup.
   */
  showAwGUi(goodsList: readonly Goods[], type: AwardTipsType = getAwardTipsType.normal): void {
    const views = ViewMgr.gInst();
    const popup = views.getViewByName(POPUP);
    const is_again = this.shown !== undefined;
    // If a link or a fight has hidden the popup, the player has already seen its rewards, so start a new list.
    const isHidden = popup && !views.shownViews.includes(popup);
    const joined = !isHidden && type === getAwardTipsType.normal ? this.shown : undefined;
    this.shown = joined ? { ...joined, goodsList: [...joined.goodsList, ...goodsList] } : { goodsList, type };
    this.ctrl.showView(POPUP);
    this.ctrl.sendEvent('BAGAWGS_EVT', { ...this.shown, is_again });
  }

  /** Forgets the contents of the reward popup, and raises `awardPopupClosed`. Call this when the popup has closed. */
  closeGetAwardUi(): void {
    this.shown = undefined;
    this.ctrl.sendEvent('awardPopupClosed');
  }

  /** Shows a floating notice for each reward in the list. */
  float(list: readonly Amount[], type?: number): void {
    for (const { base_id, num } of list) {
      if (itemConfigs.row(base_id)) ViewMgr.gInst().showTips({ base_id, count: num, type });
    }
  }

  /** Opens the reward popup with the rewards that have been waiting under a notice type. */
  showHeld(notice: Notice): void {
    const list = this.take(notice);
    if (list) this.showAwGUi(list);
  }

  /**
   * Shows the reward of a view that closes before its animation has revealed the reward. Calls `reveal` now, and again
   * once the server has answered all pending requests, in case the reward hasn't arrived yet.
   */
  revealAtClosing(reveal: () => void): void {
    reveal();
    NetMgr.gInst().whenAnswered(reveal);
  }

  showFightEndReward(): void {
    this.showHeld(Notice.fight);
  }

  showCombEndReward(): void {
    this.showHeld(Notice.compose);
  }

  showHeroResolveReward(): void {
    this.showHeld(Notice.resolve);
  }

  /** Opens the reward popup after a summon in the general's office. */
  showGenerEffectEndReward(): void {
    const rank = ({ base_id }: Amount) => Number(SUMMON_EXTRAS.includes(base_id));
    const list = this.take(Notice.summon)?.sort((a, b) => rank(a) - rank(b));
    if (list) this.showAwGUi(list, getAwardTipsType.general);
  }

  showTreasureEndReward(hunt: TreasureHunt): void {
    const list = this.take(Notice.treasureHunt);
    if (!list) return;
    this.showAwGUi(list, getAwardTipsType.treasure);
    this.ctrl.sendEvent('EVT6', hunt);
  }

  showSdgcEndReward(): void {
    this.float(this.take(Notice.sdgc) ?? []);
  }

  getRealFightReward(): Amount[] | undefined {
    return this.held.get(Notice.fight);
  }

  clearFightReward(): void {
    this.held.delete(Notice.fight);
  }

  /** The rewards of an endless trial so far, summed over its fights. */
  gEndFightRw(): Amount[] | undefined {
    return this.held.get(Notice.endOfFight);
  }

  clearEndFRw(): void {
    this.held.delete(Notice.endOfFight);
  }

  clear(): void {
    this.shown = undefined;
    this.held.clear();
  }

  private hold(type: number, list: readonly Amount[]): void {
    this.held.set(type, [...(this.held.get(type) ?? []), ...list]);
  }

  private take(notice: Notice): Amount[] | undefined {
    const list = this.held.get(notice);
    this.held.delete(notice);
    return list;
  }
}
