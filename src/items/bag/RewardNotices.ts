import { ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { sumAmounts } from '../catalogue';
import { BASE_ID_JADE } from '../PropsConst';
import { type Amount, itemConfigs } from '../tables';
import { type AwardTipsType, type Goods, getAwardTipsType, Notice, type TreasureHunt } from './BackpackConst';
import type { BackpackCtrl } from './BackpackCtrl';

const POPUP = 'backpackGetAwardTipsUi';
/** What every summon gives besides its fragments: swap jade and jade discs. */
const SUMMON_EXTRAS = [1000130, BASE_ID_JADE];

/**
 * Shows the server's reward notices, or holds each until its feature asks. Asking with nothing held does nothing. No reward
 * takes another's place before it has been seen.
 */
export class RewardNotices {
  private readonly held = new Map<number, Amount[]>();
  /** What the open popup shows. */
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
        // A result view shows the rewards of its own fight.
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

  /** Opens the reward popup, or adds to the open one. A summon or a hunt is repeated from it, and then replaces its list. */
  showAwGUi(goodsList: readonly Goods[], type: AwardTipsType = getAwardTipsType.normal): void {
    const views = ViewMgr.gInst();
    const popup = views.getViewByName(POPUP);
    const is_again = this.shown !== undefined;
    // What a link or a fight has hidden since has been seen.
    const isHidden = popup && !views.shownViews.includes(popup);
    const joined = !isHidden && type === getAwardTipsType.normal ? this.shown : undefined;
    this.shown = joined ? { ...joined, goodsList: [...joined.goodsList, ...goodsList] } : { goodsList, type };
    this.ctrl.showView(POPUP);
    this.ctrl.sendEvent('BAGAWGS_EVT', { ...this.shown, is_again });
  }

  /** The popup has closed: what waited for that may show now. */
  closeGetAwardUi(): void {
    this.shown = undefined;
    this.ctrl.sendEvent('awardPopupClosed');
  }

  /** One floating notice for each entry. */
  float(list: readonly Amount[], type?: number): void {
    for (const { base_id, num } of list) {
      if (itemConfigs.row(base_id)) ViewMgr.gInst().showTips({ base_id, count: num, type });
    }
  }

  /** Opens the popup with what is held for a notice type. */
  showHeld(notice: Notice): void {
    const list = this.take(notice);
    if (list) this.showAwGUi(list);
  }

  /**
   * For a view that reveals a reward at the end of a show, and closes before: `reveal` runs now, and again when the server
   * has answered what it was asked. So the next reward is not joined to this one.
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

  /** The rewards of a summon in the general's office. */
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

  /** What the fights of an endless trial have added up to. */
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
