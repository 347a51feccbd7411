/*
 * Runs the treasure hunt's screen. Taps send requests through `XunBCtrl`, and the controller's
 * events come back to redraw the screen, spin the wheel or play the refresh. During a spin the
 * controller already holds the result, so redraws are skipped until the needle stops, and one full
 * redraw then catches up. `isSpinning` covers only that time, while `isIdle` asks the wheel
 * itself.
 */
import { escapeMarkup } from '#engine';
import { getTimeFormat, gLang, ViewMgr, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import { ECjType } from '#recharge/RechargeConst';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { RecruitText } from '#shop/recruit/RecruitConst';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { tabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { huntScene, sourceOf } from '../../paintings';
import { FULL_LUCK, LUCK_PER_HUNT, NumType, REFRESH_GOLD, TIERS, tierOf } from '../huntRules';
import { XunBCtrl } from '../XunBCtrl';
import { skin } from './XunBUi.skin';

const HELP = [
  '1、每次寻宝可随机获得转盘上的一件宝物',
  '2、转盘上的宝物每天0点重置',
  '3、寻宝有机会获得强力装备、五星武将或随机四星武将',
  `4、每次寻宝增加${LUCK_PER_HUNT}点幸运值，满${FULL_LUCK}点可领幸运大礼`,
  '5、每次寻宝还可获得寻宝积分，用于寻宝商店',
  '6、寻宝商店每天0点刷新',
].join('\n');

/**
 * The line is shown as markup, so the player's name is escaped. Otherwise a name that contains `<`
 * could be read as a tag.
 */
const recordLine = ({ name, base_id }: { name: string; base_id: number }) =>
  `<font color=#8bff70>${escapeMarkup(name)}</font> 获得 <font color=#ffecb8>${itemConfigs.row(base_id)?.name ?? ''}</font>`;

/** The treasure hunt's screen, with a tab for each tier. */
export class XunBUi extends ViewUiBase.of(skin) {
  private readonly ctrl = XunBCtrl.gInst();
  /**
   * True from the moment a spin finds its box until the wheel reports that it has stopped. `draw`
   * does nothing in that time.
   */
  private isSpinning = false;

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.tap(parts.backBtn, this.onHide);
    // The tier is read when the player taps, so the handler follows the selected tab without being
    // registered again.
    this.tap(parts.once.parts.btn, () => {
      if (this.isIdle()) ctrl.startTreasure(ctrl.tier, NumType.once);
    });
    this.tap(parts.batch.parts.btn, () => {
      if (this.isIdle()) ctrl.startTreasure(ctrl.tier, NumType.batch);
    });
    this.tap(parts.refreshBtn, () => {
      if (this.isIdle()) ctrl.send30604(ctrl.tier);
    });
    this.tap(parts.shopBtn, () => ShopCtrl.gInst().openShopUi(tabType.Treasure));
    // Outside a spin the first test is enough, so the odds open without asking the wheel. During a
    // spin `isIdle` is asked for its tip as well as its answer.
    this.tap(parts.oddsBtn, () => {
      // Don't show the odds during a spin. The state already includes the result, so they could give away where the
      // needle stops.
      if (!this.isSpinning || this.isIdle()) ctrl.showProUi(ctrl.tier);
    });
    this.tap(parts.helpBtn, () => TipsCtrl.gInst().showStringTips({ str: HELP }));
    // If the tier changed in mid-spin, `draw` would return early and the wheel would still show
    // the old tier's boxes.
    parts.tabs.canSelect = () => this.isIdle();
    parts.tabs.on('change', (tab) => ctrl.selectTier(tab + 1));
    parts.refreshCost.show({ base_id: BASE_ID_GOLD, num: REFRESH_GOLD });
    this.aDEvtLit(ctrl, 'EVT3', this.draw);
    this.aDEvtLit(ctrl, 'EVT4', this.spin);
    this.aDEvtLit(ctrl, 'refreshed', () => parts.wheel.playRefresh());
    this.aDEvtLit(RecruitCtrl.gInst(), 'drawCap', this.drawCap);
    this.draw();
  }

  /** If a spin is still running, shows its rewards now. */
  protected override onDestroy(): void {
    BackpackCtrl.gInst().rewards.revealAtClosing(() => this.ctrl.showReward());
  }

  /**
   * Also shows the wheel's tip when it is busy, so call this only in answer to a tap, not as a
   * silent check.
   */
  private isIdle(): boolean {
    const tip = this.parts.wheel.busyTip;
    if (tip) ViewMgr.gInst().showTips(tip);
    return !tip;
  }

  /**
   * Turns the box's `box_index` into its position in the list, which is what the wheel needs. With
   * boxes 4, 7 and 9, box 7 gives position 1. If the box or the tier's info is missing, the
   * position is -1 and the reward is shown at once, without a spin.
   */
  private spin(boxIndex: number): void {
    const { ctrl } = this;
    const target = ctrl.infoOf(ctrl.tier)?.boxes.findIndex(({ box_index }) => box_index === boxIndex) ?? -1;
    this.isSpinning = target >= 0;
    if (!this.isSpinning) {
      ctrl.showReward();
      return;
    }
    // The flag must be cleared before `draw`, which would otherwise return at once and leave the
    // old boxes and records on the screen.
    this.parts.wheel.spinTo(target, () => {
      this.isSpinning = false;
      this.draw();
      ctrl.showReward();
    });
  }

  /**
   * Has its own event, so the count of draws can change even while a spin holds back `draw`.
   */
  private drawCap(): void {
    const cap = RechargeCtrl.gInst().getCjInfo(ECjType.xb);
    this.parts.capLab.text = cap ? `${gLang(RecruitText.drawsToday)}\n${cap.cur}/${cap.max}` : '';
  }

  private draw(): void {
    // Don't redraw during a spin: the new boxes and records would give away where the needle stops.
    if (this.isSpinning) return;
    const { parts, ctrl } = this;
    const { tier } = ctrl;
    const { key, batch, batchKeys } = tierOf(tier);
    const { luck = 0, gifts = [], freeAt = 0, boxes = [], records = [] } = ctrl.infoOf(tier) ?? {};
    parts.scenery.image.source = sourceOf(huntScene(tier));
    parts.tabs.selectedIndex = tier - 1;
    for (const each of TIERS) parts.tabs.setRedDot(each - 1, ctrl.infoOf(each)?.isRed ?? false);
    parts.wheel.show(tier, boxes);
    parts.luckLab.text = `幸运值：\n${luck}`;
    parts.luckBar.show(
      luck,
      gifts.map(({ id, luck_value, award, state }) => ({
        need: luck_value,
        rewards: award,
        state,
        claim: () => this.isIdle() && ctrl.send30603(id),
      })),
    );
    // The number of hunts and the number of keys are separate, because a batch has its own price
    // in `batchKeys`.
    for (const [button, hunts, num] of [
      [parts.once, 1, 1],
      [parts.batch, batch, batchKeys],
    ] as const) {
      button.parts.btn.label = `寻宝${hunts}次`;
      button.parts.cost.show({ base_id: key, num });
    }
    // Reversed so that the last record comes first. An empty list joins to an empty string, which
    // gives way to the placeholder.
    parts.recordLab.markup = records.map(recordLine).reverse().join('\n') || '还没有人寻得宝物';
    const isFree = freeAt <= NetMgr.gInst().getTime();
    notePrice(parts.refreshBtn, isFree ? 0 : REFRESH_GOLD);
    parts.priceGroup.visible = parts.freeLab.visible = !isFree;
    parts.refreshBtn.label = isFree ? '免费刷新' : '刷新';
    // Redraws when the wait ends, so that the button turns free. If that happens during a spin,
    // the redraw at the spin's end does it instead.
    this.countdown(parts.freeLab, freeAt, { format: (left) => `${getTimeFormat(left)}后免费`, onEnd: this.draw });
    this.drawCap();
  }
}
