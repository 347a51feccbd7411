/*
 * Shows the result of a collection in a popup. A single event brings the time, level, experience
 * and rewards together, while the head is drawn from the role controller's current data. The same
 * layout serves the idle chest and the quick battle, and `isHangup` picks the title.
 */
import { ExpBar } from '#fight/views/ExpBar';
import { RewardReveal } from '#fight/views/RewardReveal';
import { RoleCtrl, ViewUiBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { ShiningBanner } from '#kit/rewards/ShiningBanner';
import { column, defineSkin, group, label, panel, row, text, wayOut, widget } from '#ui';
import type { GainViewData } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';

const skin = defineSkin(
  'hangup/HgGainUiSkin',
  column(
    'bgGroup',
    { center: true, width: 640, padding: [72, 0, 0], gap: 16, solid: true },
    panel(
      { tone: 'dark', width: 616, padding: [64, 28, 24], gap: 12 },
      row({ gap: 12 }, text('挂机时长', { style: 'lightNote' }), label('hgTime', { style: 'lightAccent' })),
      label('vipNote', { style: 'lightNote', height: 56 }),
      row(
        { gap: 20 },
        widget('head', () => new HeadSlot(true)),
        column({ align: 'start', gap: 8 }, label('lvText', { style: 'lightStrong' }), widget('expBar', ExpBar)),
      ),
      widget('rewards', RewardReveal),
    ),
    widget('banner', ShiningBanner, { centerX: 0, top: 0 }),
    group(
      'guideClose',
      { width: 320, height: 64, solid: true },
      wayOut(text('点击任意处关闭', { style: 'light' }), { center: true }),
    ),
  ),
);

/** Shows what the player has gained by emptying the idle chest or by a quick idle. */
export class HgGainUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HangupCtrl.gInst();

  constructor() {
    super();
    this.popup({ black: true });
    // The window's text says that a tap anywhere closes it, so the panel itself has to answer taps
    // too.
    this.addVTapLit(this.parts.bgGroup, this.onHide);
    this.aDEvtLit(this.ctrl, 'UPDATE_GAIN_VIEW_EVT', this.show);
  }

  /**
   * Closing by this hook goes through the gains controller, which opens and closes the view, so
   * the view does not simply hide itself.
   */
  protected override closeBackFunc(): void {
    this.ctrl.gains.closeGainView();
  }

  private show(gain: GainViewData): void {
    const { parts } = this;
    // `timeContent` arrives as finished text, while the level is a bare number: 12 becomes "12级".
    // The whole `gain` object is passed to the experience bar, so it must also carry the fields
    // which that bar reads.
    parts.banner.title = gain.isHangup ? '挂机收益' : '快速作战';
    parts.hgTime.text = gain.timeContent;
    parts.lvText.text = `${gain.lv}级`;
    parts.vipNote.text = gain.isVip ? 'VIP特权已延长挂机时长上限' : '提升VIP可延长挂机时长上限';
    parts.head.updateData(RoleCtrl.gInst().getRoleInfo());
    parts.expBar.show(gain);
    parts.rewards.show(gain.awardsInfo);
  }
}
