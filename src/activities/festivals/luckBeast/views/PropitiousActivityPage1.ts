/*
 * Keeps the luck beast page in step with the server and leads the player's taps to other windows
 * and tabs. Showing the page requests the beast's state, the lucky bag and the ranking summary.
 * The replies arrive as events that redraw their own part of the page, with the controller holding
 * the latest data. A successful offering plays an animation and asks for the ranking again.
 */
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { assign } from '#engine/assign';
import { BonesAni, discardChildren, getTimeFormat, openPlace, RoleCtrl, timeLeftText, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { chestEffect } from '#kit/claim/chests';
import { playEffect } from '#render/playEffect';
import { markRed } from '#ui';
import { tabType } from '../../MidAutumnActivityConst';
import { MidAutumnActivityCtrl } from '../../MidAutumnActivityCtrl';
import { BagStatus, LUCK_BEAST, LUCK_BEAST_MODEL } from '../PropitiousActivityConst';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';
import { levelsOf } from '../tables';
import { skin } from './PropitiousActivityPage1.skin';

const REFRESH_MS = 60_000;

/**
 * Switches tabs only while the calendar reports the activity open. Otherwise the tap does nothing.
 */
function openFestivalTab(tab: number): void {
  if (CalendarCtrl.gInst().checkOpen(LUCK_BEAST)) MidAutumnActivityCtrl.gInst().selectTab(tab);
}

/** The page on which the members of a guild devote offerings to their luck beast. */
export class PropitiousActivityPage1 extends ViewUiBase.of(skin) {
  private readonly ctrl = PropitiousActivityCtrl.gInst();
  private readonly beast = this.parts.feet.addChild(assign(new BonesAni(), { scale: 1.5 }));

  constructor() {
    super();
    const { ctrl, beast } = this;
    const files = `assets/model/${LUCK_BEAST_MODEL}`;
    // Both callbacks lead to the stand animation, so the beast returns to it after the single run
    // of free. They are set before loading starts, so that an early finish is not missed.
    beast.bonesLoadedCb = beast.bonesCompleteCb = () => beast.playAni('stand');
    beast.loadBones(`${files}_ske.json`, `${files}_tex.json`, `${files}_tex.png`, 'luckBeast');
    this.wireTaps();
    this.aDEvtLit(ctrl, 'SCMD_19060', this.showBeast);
    this.aDEvtLit(ctrl, 'SCMD_19063', this.showBag);
    this.aDEvtLit(ctrl, 'SCMD_19062', ({ res }) => {
      if (res === 1) this.thank();
    });
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', this.showScore);
    // Other members of the guild feed the same beast, so the page asks again every 60 seconds, but
    // not while it is hidden.
    this.every(REFRESH_MS, () => {
      if (this.visible) this.onShow();
    });
  }

  override onShow(): void {
    this.ctrl.send19060();
    this.ctrl.send19063();
    this.ctrl.send19175();
  }

  private wireTaps(): void {
    const { ctrl, parts } = this;
    const showLevels = () => ctrl.showView('propitiousActivityLevelAwardUi');
    for (const item of parts.itemGroup) this.tap(item.parts.addBtn, () => openFestivalTab(tabType.tasks));
    this.tap(parts.loginAwardBtn, () => openFestivalTab(tabType.signIn));
    this.tap(parts.shopBtn, () => ctrl.openPropitiousActivityShopMainUi());
    this.tap(parts.activityBtn, () => ctrl.openPropitiousActivityLuckyBagUi());
    this.tap(parts.tipsBtn, () => {
      if (ctrl.config) TipsCtrl.gInst().showStringTips({ str: ctrl.config.desc });
    });
    this.tap(parts.joinLab, () => openPlace('guild'));
    this.tap(parts.boxBtn, showLevels);
    this.addVTapLit(parts.modelGroup, showLevels);
    this.tap(parts.rankAwardBtn, () => {
      // The rewards follow the ranking on the selected tab. Until a summary has arrived there is
      // no board, and the tap does nothing.
      const { board } = parts.topThree;
      if (board) ctrl.openPropitiousActivityRankAwardUi(board.rank_type, board.my_rank);
    });
  }

  private thank(): void {
    this.beast.playAni('free', 1);
    this.ctrl.send19175();
  }

  private showScore(): void {
    this.parts.assetLab.text = String(RoleCtrl.gInst().getRoleInfo()?.attr_assets_devote_score ?? 0);
  }

  private showBeast(): void {
    const { parts } = this;
    const state = this.ctrl.scmd19060Data;
    const role = RoleCtrl.gInst().getRoleInfo();
    // The role tells whether the player has a guild, so nothing is drawn until both are known.
    if (!state || !role) return;
    const { unique_id, beast_lev, beast_exp, end_time } = state;
    const target = levelsOf(unique_id).find(({ lev }) => lev === beast_lev)?.contribution ?? 0;
    parts.joinGroup.visible = role.guild_id.dataNum === 0;
    parts.infoGroup.visible = parts.tishiLab.visible = !parts.joinGroup.visible;
    parts.nameLab.text = `${role.guild_name} 的良缘进度`;
    parts.levelLab.text = `${beast_lev}级`;
    parts.levProgress.labelFunction = () => (target ? `${beast_exp}/${target}` : String(beast_exp));
    // At the highest level the target is 0, so 1 of 1 draws a full bar and the label shows the
    // bare experience. Below it, an experience of 655 with a target of 700 is drawn as 655 of 700.
    parts.levProgress.setProgress(target ? beast_exp : 1, target || 1);
    this.countdown(parts.timeLab, end_time, { format: timeLeftText });
    this.showScore();
    this.showBox(this.ctrl.hasAwardToClaim);
  }

  private showBox(isClaimable: boolean): void {
    const { redImg, boxImg, boxEffect } = this.parts;
    // Returning when nothing has changed keeps the chest's looping effect from restarting with
    // each refresh.
    if (redImg.visible === isClaimable) return;
    redImg.visible = isClaimable;
    boxImg.visible = !isClaimable;
    discardChildren(boxEffect);
    if (isClaimable) playEffect(boxEffect, chestEffect(2), { loop: true });
  }

  private showBag(): void {
    const { activityBtn, activityTimeLab } = this.parts;
    const { gift_status, gift_next_time = 0, gift_end_time = 0 } = this.ctrl.scmd19063Data ?? {};
    const isOpen = gift_status === BagStatus.open;
    const isLast = gift_next_time === 0;
    const onceOver = isLast ? '' : '开启中';
    markRed(activityBtn, isOpen);
    // While the activity's last lucky bag is open, the label counts down to the time at which the bag closes. For all
    // other bags, it only says that they are open.
    const end = isLast ? gift_end_time : 0;
    // A closed bag counts down to the next opening, and then the label says that it is open. An
    // open bag with a successor gets an end of 0, so the text for a finished countdown shows at
    // once.
    this.countdown(activityTimeLab, isOpen ? end : gift_next_time, {
      format: getTimeFormat,
      over: onceOver,
    });
  }
}
