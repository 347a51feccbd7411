/*
 * Shows a levelled pass as a banner with level, experience bar and dates above a reward track. The
 * page keeps no progress of its own: `draw` reads everything from the pass, once on creation and
 * again on `change`. Taps go back to the pass, which decides whether a purchase may be offered.
 */
import { monthAndDay, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { bar, button, column, defineSkin, group, image, label, roundButton, row, widget } from '#ui';
import type { LevelledPass } from './LevelledPass';
import { timeText } from './Pass';
import { PassTrack } from './PassTrack';

const skin = defineSkin(
  'kit/PassLevelPage',
  { layout: 'column', gap: 6 },
  group(
    { width: 672, height: 220 },
    image('banner', '', { fill: true }),
    image('badge', '', { size: 96, x: 268, y: 108 }),
    image('lockImg', 'ui_lock', { size: 36, x: 328, y: 164 }),
    label('levelLab', { style: 'outlinedGold', x: 376, y: 118 }),
    bar('expBar', { x: 372, y: 160, width: 228 }),
    roundButton('addBtn', 'add', { x: 598, y: 142 }),
    roundButton('helpBtn', 'help', { left: 4, top: 4 }),
  ),
  row(
    { width: '100%', gap: 8 },
    column(
      { width: '100%', gap: 6, align: 'start' },
      label('dateLab', { style: 'small' }),
      label('timeLab', { style: 'good' }),
    ),
    button('buyLevelBtn', '购买等级', { size: 'small' }),
    button('unlockBtn', '', { tone: 'primary', size: 'small' }),
  ),
  widget('track', PassTrack, { width: '100%', height: '100%' }),
);

/** The page with the levels of a pass, for a window with tabs. */
export class PassLevelPage extends ViewUiBase.of(skin) {
  constructor(
    private readonly pass: LevelledPass,
    private readonly timePrefix = '剩余时间：',
  ) {
    super();
    const { addBtn, buyLevelBtn, unlockBtn, helpBtn } = this.parts;
    // The add button stays visible at the highest level, where `openBuyLevels` answers with a tip
    // instead of the purchase window.
    for (const buyBtn of [addBtn, buyLevelBtn]) this.tap(buyBtn, () => pass.openBuyLevels());
    this.tap(unlockBtn, () => pass.openOffer());
    this.tap(helpBtn, () => {
      // The row is looked up at the tap, so the help text follows the current term. Without a row
      // the tap does nothing.
      if (pass.row) TipsCtrl.gInst().showStringTips({ str: pass.row.explain });
    });
    this.aDEvtLit(pass, 'change', this.draw);
  }

  protected override onCreate(): void {
    this.draw();
    // Wait a frame before showing the reminder. The window is still being added to the stage, and would cover the
    // reminder.
    this.after(0, () => this.pass.remindOfEnd());
  }

  private draw(): void {
    const { pass, parts } = this;
    const { state, look, isAdvanced } = pass;
    // The state is undefined before the first `setState` and after `clear`, and the page then
    // keeps what it last showed.
    if (!state) return;
    parts.banner.source = look?.levelBanner ?? '';
    // Until the records arrive `isAdvanced` is false, so the first badge and the lock are shown.
    parts.badge.source = look?.badges[isAdvanced ? 1 : 0] ?? '';
    parts.lockImg.visible = !isAdvanced;
    parts.levelLab.text = `战令等级：${state.lev}`;
    // The pair is value and maximum in total experience: if a level starts at 300 and the next at
    // 500, 50 gained shows as 350 of 500. At the last level the maximum is that level's own start,
    // so the value is at least the maximum.
    parts.expBar.setProgress(...pass.experience);
    // `end_time` is the midnight after the last day, so subtract a second.
    parts.dateLab.text = `活动时间：${monthAndDay(state.start_time)}-${monthAndDay(state.end_time - 1)}`;
    this.countdown(parts.timeLab, state.end_time, { format: timeText(this.timePrefix) });
    // This is also 0 when the term has no row, which hides the button.
    parts.buyLevelBtn.visible = pass.levelsToBuy > 0;
    parts.unlockBtn.label = isAdvanced ? '已解锁' : '解锁领取';
    parts.unlockBtn.enabled = !isAdvanced;
    parts.track.show(pass, '等级');
  }
}
