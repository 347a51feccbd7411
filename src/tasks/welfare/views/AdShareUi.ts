/*
 * Shows the share address and QR code with one reward row, and decides when a share counts.
 * onShow() asks the controller for fresh data and then arms one of two triggers: a flag for the
 * return to the game on Android, or a timer elsewhere. Both controller events lead to draw(),
 * which rebuilds the whole page from the controller's state.
 */
import { host } from '#engine';
import { ViewUiBase } from '#framework';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { claimState } from '#kit/claim/claimState';
import { button, column, defineSkin, group, image, label, list, row, scene } from '#ui';
import { FreeGift, freeGifts } from '../tables';
import { ShareRequest, ShareStatus } from '../WelfareConst';
import { WelfareCtrl } from '../WelfareCtrl';
import { welfarePicture } from './pictures';

/**
 * On other systems than Android the game cannot tell when the player returns from a messenger. There, looking at the
 * page for this long counts as a share.
 */
const REPORT_AFTER_MS = 5000;

const skin = defineSkin(
  'welfare/AdShareSkin',
  { layout: 'column', gap: 8 },
  group(
    { width: '100%', height: '100%' },
    scene('', welfarePicture('adsbg1')),
    column(
      { left: 16, right: 16, bottom: 16, gap: 8, align: 'center' },
      image('qrImg', '', { size: 180, visible: false }),
      label('urlLab', { style: 'outlinedSmall', maxLines: 2 }),
      row({ gap: 32 }, button('copyBtn', '复制链接'), button('shareBtn', '分享游戏', { tone: 'primary' })),
    ),
  ),
  list('reward', ClaimRow, { width: '100%' }),
);

/** The page with the reward for sharing the game. */
export class AdShareUi extends ViewUiBase.of(skin) {
  private readonly ctrl = WelfareCtrl.gInst();
  private stopWaiting: (() => void) | undefined;

  constructor() {
    super();
    this.tap(this.parts.shareBtn, () => this.ctrl.shareGame());
    this.tap(this.parts.copyBtn, () => this.ctrl.copyAdUrl());
    this.aDEvtLit(this.ctrl, 'EVT1', this.draw);
    this.aDEvtLit(this.ctrl, 'EVT2', this.draw);
    this.draw();
  }

  override onShow(): void {
    const { ctrl } = this;
    ctrl.adShareShow();
    // Ends the wait of an earlier showing. Otherwise two visits in a row could leave two timers,
    // each sending a report.
    this.stopWaiting?.();
    // Once the share has been reported or its reward taken, there is nothing left to wait for.
    if (ctrl.shareStatus !== ShareStatus.unshared) return;
    if (host.isAndroid) ctrl.reportsOnResume = true;
    else this.stopWaiting = this.after(REPORT_AFTER_MS, () => ctrl.send31006(ShareRequest.report));
  }

  /**
   * The flag lives on the controller and outlasts this page, so it has to be cleared here.
   * Otherwise a later return to the game could still find it set.
   */
  protected override onDestroy(): void {
    this.ctrl.reportsOnResume = false;
  }

  private draw(): void {
    const { ctrl, parts } = this;
    const { url = '', qrUrl = '' } = ctrl.share ?? {};
    const state = claimState(ctrl.shareStatus);
    parts.qrImg.source = qrUrl;
    parts.qrImg.visible = qrUrl !== '';
    parts.urlLab.text = url;
    parts.copyBtn.visible = url !== '';
    parts.reward.visible = state !== 'claimed';
    // The row calls the same action whether the reward is ready or not; exeState() is left to deal
    // with the current status.
    const act = () => ctrl.exeState();
    const rewards = freeGifts.row(FreeGift.share)?.award ?? [];
    // Any state but 'doing' counts as shared: Number(true) gives 1/1, Number(false) gives 0/1.
    const title = `分享一次（${Number(state !== 'doing')}/1）`;
    parts.reward.items = [{ title, rewards, state, claim: act, tooEarly: act }];
  }
}
