/*
 * Handles the collecting of idle gains and of quick idle rewards, from the request to the closing
 * of the result view. Requests pass through `ask`, which notes the experience held, and the
 * replies then update the controller's `baseInfo`, from which the quick view and its red point are
 * filled. The gains themselves come in a separate message that opens the gain view. Two fields
 * link these steps: `flying` holds what leaves that view when it closes, and `isTipDue` holds back
 * the success tip until nothing covers it.
 */
import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { AlertCtrl, BASE_ID_GOLD, format, GlobalCtrl, getTimeFormat, openPlace, RoleCtrl, ViewMgr } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { hubPort } from '#hub/hubPort';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { Amount } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import {
  EHgRedType,
  GainId,
  GainType,
  MAX_TRAVEL_VALUE,
  PLAIN_QUICK,
  PRIVILEGED_QUICK,
  QUICK_MINUTES,
} from './HangupConst';
import type { HangupCtrl } from './HangupCtrl';
import { awardItems } from './stageConfig';
import { stages } from './tables';

/**
 * Lowest player level, inclusive, at which a free quick idle lights the red point.
 */
const QUICK_RED_LEVEL = 5;
/**
 * The wider `number[]` type lets `includes` test any `base_id`. Gains that are not listed here
 * appear in the view but do not fly.
 */
const FLYING_IDS: number[] = [GainId.roleExp, BASE_ID_GOLD, GainId.coinCount, GainId.intelligence];
/**
 * `format` puts the travel value now held in place of [0] and the cap in place of [1].
 */
const OVERFLOW = {
  collect: '当前已有<font color=#448822>[0]/[1]</font>游历值，领取后超出上限部分将损失，是否确认领取？',
  quick: '当前已有<font color=#448822>[0]/[1]</font>游历值，快速作战后，游历值溢出部分将会损失，是否继续？',
};
const QUICK_RULES = [
  `1.快速战斗可直接获得<font color='#00ff00'>${QUICK_MINUTES}</font>分钟当前关卡挂机奖励`,
  `2.每天首次快速战斗免费，<font color='#00ff00'>激活快速战斗特权</font>每天可免费<font color='#00ff00'>${PRIVILEGED_QUICK.free}</font>次，并额外获得<font color='#00ff00'>${PRIVILEGED_QUICK.bought - PLAIN_QUICK.bought}</font>次购买机会`,
  "3.每天<font color='#00ff00'>0</font>点重置收益次数",
];

const role = () => RoleCtrl.gInst().getRoleInfo();

/**
 * While one of these views is visible, the collection tip is held back.
 */
const READ_FIRST = ['hgGainUi', 'guideRoleLevUi'] as const;

/** Collects the idle gains, and handles the quick idle. */
export class IdleGains {
  /** The gains that fly to the bars when the gain view closes. */
  private flying: Amount[] = [];
  /** Whether the player still has to be told by a tip that the idle gains were collected. */
  private isTipDue = false;

  constructor(private readonly ctrl: HangupCtrl) {}

  clear(): void {
    this.flying = [];
    this.isTipDue = false;
  }

  /**
   * Sends a request that earns experience. The current experience is noted, so that a result view can show the gain.
   */
  ask(command: 14102 | 14103 | 14105): void {
    // The experience is noted only if `sendMsg` reports success, so a request that was not sent
    // leaves the earlier note untouched.
    if (NetMgr.gInst().sendMsg(command)) FightCtrl.gInst().results.noteExp();
  }

  /**
   * Runs `collect`, unless the formation is attacking the city. If travel value would be lost, the player is asked
   * first.
   */
  checkCollect(collect: () => void): void {
    if (this.isBusy()) return;
    // During a guide no question is asked, even if travel value goes over the cap. Otherwise the
    // idle time is cut to whole minutes, so 119 seconds count as 1.
    if (GuideCtrl.gInst().isGuideIng) collect();
    else this.confirmOverflow(Math.floor(this.ctrl.getGgTime() / 60), OVERFLOW.collect, collect);
  }

  reqGetHangupAwards(): void {
    this.ask(14103);
  }

  recvHangupAwards({ res, msg, last_time }: RecvRecord<14103>): void {
    if (res !== 1) {
      GlobalCtrl.gInst().showErrorMsg(msg);
      return;
    }
    // Must be set before `confirmCollection` can run, which returns at once without it. A failed
    // reply never gets here, so it earns no tip.
    this.isTipDue = true;
    NetMgr.gInst().whenAnswered(() => this.confirmCollection());
    if (this.ctrl.baseInfo) this.ctrl.baseInfo.last_time = last_time;
    this.ctrl.calculateHgTime();
  }

  /**
   * Shows the tip that the idle gains were collected. It would cover the list of gains and the level-up, so it waits
   * until both are closed.
   */
  confirmCollection(): void {
    const isReading = READ_FIRST.some((id) => ViewMgr.gInst().viewIsVisible(id));
    // Returning here leaves `isTipDue` set while a view is open, so a later call can still show
    // the tip. Clearing it below makes the tip appear once per collection.
    if (!this.isTipDue || isReading) return;
    this.isTipDue = false;
    ViewMgr.gInst().showTips('获取奖励成功');
  }

  updateGainView({ type, res: seconds, list: awardsInfo }: RecvRecord<14106>): void {
    const isHangup = type === GainType.idle;
    const self = role();
    // An idle result is dropped if the idle screen is no longer visible. Other types are shown
    // wherever the player is, provided the role data exists.
    if (!self || (isHangup && !ViewMgr.gInst().viewIsVisible('hangupUi'))) return;
    // Also emptied for other types, so that gains left from an earlier idle result cannot fly when
    // this view closes.
    this.flying = isHangup ? awardsInfo.filter(({ base_id }) => FLYING_IDS.includes(base_id)) : [];
    this.ctrl.showView('hgGainUi');
    GuideCtrl.gInst().closeGuideUi();
    this.ctrl.sendEvent('UPDATE_GAIN_VIEW_EVT', {
      isHangup,
      lv: self.lev,
      ...FightCtrl.gInst().results.expGain,
      timeContent: getTimeFormat(seconds),
      isVip: self.vip_lev > 0,
      awardsInfo,
    });
  }

  closeGainView(): void {
    this.ctrl.closeView('hgGainUi');
    // `splice(0)` takes the entries out of the field, so closing the view a second time launches
    // nothing.
    const flying = this.flying.splice(0);
    if (flying.length > 0) {
      this.ctrl.showView('hgGainEftUi');
      this.ctrl.sendEvent('EVT1', flying);
    }
    GuideCtrl.gInst().finishOpenRoleLevUi();
    hubPort.showOffers();
    // Has to follow `closeView` above, because the tip is withheld while the gain view is visible.
    this.confirmCollection();
  }

  /** Called when a flying icon arrives at the place where its gain is counted, which then pulses. */
  opTvlEnd(itemId: number): void {
    // Intelligence is announced through this controller's own event; other items are passed to the
    // main screen.
    if (itemId === GainId.intelligence) this.ctrl.sendEvent('EVT2');
    else MainCtrl.gInst().sendTvlEft(itemId);
  }

  openQuickView(): void {
    if (this.isBusy()) return;
    GuideCtrl.gInst().closeGuideUi();
    this.ctrl.showView('hgQuickUi', ['newhangup.json']);
  }

  /** Opens the quick idle from another main screen. */
  openQuickViewOutside(): void {
    MainCtrl.gInst().selectMainFunc(funcGroup.fight);
    this.openQuickView();
  }

  exeAfterQuickView(): void {
    const info = this.ctrl.baseInfo;
    if (!info) return;
    this.ctrl.sendEvent('UPDATE_QUICK_BASE_EVT', {
      isDouble: info.is_activity_open === 1,
      isActive: info.is_active === 1,
      awardsInfo: awardItems(stages.row(this.ctrl.getCurStage())?.show_reward),
    });
    this.updateQuickChalllageView();
  }

  closeQuickView(): void {
    this.ctrl.closeView('hgQuickUi');
    GuideCtrl.gInst().finishOpenRoleLevUi();
  }

  openPrivilegeShop(): void {
    this.closeQuickView();
    openPlace('privilegeShop');
  }

  quickDescribeShow(): void {
    TipsCtrl.gInst().showStringTips({ str: QUICK_RULES.join('\n') });
  }

  reqGetWipeoutAwards(): void {
    const info = this.ctrl.baseInfo;
    if (!info) return;
    // Free and bought tries are added up, so either kind is enough to go on. With none left, a
    // player with the privilege is told so, and one without it is led to the shop.
    if (info.left_free_count + info.left_buy_count > 0) {
      // The activity doubles the minutes, and with them the travel value that is checked against
      // the cap.
      const minutes = QUICK_MINUTES * (info.is_activity_open ? 2 : 1);
      this.confirmOverflow(minutes, OVERFLOW.quick, () => this.ask(14105));
    } else if (info.is_active) ViewMgr.gInst().showTips('次数已满！');
    else this.openPrivilegeShop();
  }

  /**
   * A null reply is treated like a refused one: the counts stay as they are and the error is shown
   * without a message from the server.
   */
  recvWipeoutAwards(reply: RecvRecord<14105> | null): void {
    if (reply?.res !== 1) {
      GlobalCtrl.gInst().showErrorMsg(reply?.msg);
      return;
    }
    const { left_free_count, left_buy_count, next_cost } = reply;
    // Both updates below read these counts from `baseInfo`, so they must come after this.
    if (this.ctrl.baseInfo) assign(this.ctrl.baseInfo, { left_free_count, left_buy_count, next_cost });
    this.updateQuickChalllageView();
    this.updateQuickRedPoint();
  }

  /**
   * Missing base info or role data counts as zero and hides the point. The event and the red point
   * registry get the same value.
   */
  updateQuickRedPoint(): void {
    const isShown = (this.ctrl.baseInfo?.left_free_count ?? 0) > 0 && (role()?.lev ?? 0) >= QUICK_RED_LEVEL;
    this.ctrl.sendEvent('UPDATE_QUICK_RED_POINT_EVT', isShown);
    this.ctrl.setHgRedVisible(EHgRedType.quick, isShown);
  }

  private updateQuickChalllageView(): void {
    const info = this.ctrl.baseInfo;
    if (!info) return;
    this.ctrl.sendEvent('UPDATE_QUICK_CHALLAGE_EVT', {
      isFree: info.left_free_count > 0,
      isOver: info.left_free_count + info.left_buy_count === 0,
      isActive: info.is_active === 1,
      content: `${info.left_buy_count}次`,
      spend: info.next_cost,
    });
  }

  /**
   * Besides answering, this shows a tip when the city is under attack, so callers can simply
   * return.
   */
  private isBusy(): boolean {
    if (this.ctrl.ischanllaging) ViewMgr.gInst().showTips('正在攻城中');
    return this.ctrl.ischanllaging;
  }

  private confirmOverflow(minutes: number, question: string, goOn: () => void): void {
    const travel = role()?.travel ?? 0;
    // `pm_info` is the travel value per minute: a rate of 2 over 120 minutes gives 240. An unknown
    // stage gives 0.
    const gained = (stages.row(this.ctrl.getCurStage())?.pm_info ?? 0) * minutes;
    // Reaching the cap exactly loses nothing and asks nothing. Above it, `goOn` is left to the
    // alert's callback.
    if (travel + gained <= MAX_TRAVEL_VALUE) goOn();
    else AlertCtrl.gInst().showAlert({ str: format(question, travel, MAX_TRAVEL_VALUE), backFun: goOn });
  }
}
