import { ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { button, column, defineSkin, dialog, group, image, label, roundButton, row, widget } from '#ui';
import { timeText } from './Pass';
import { PassTrack } from './PassTrack';
import type { ThresholdPass } from './ThresholdPass';

interface Look {
  title: string;
  /** The source of a picture of 592 x 220. */
  banner: string;
  /** The name of the points, such as "胜场" or "经验值". */
  unit: string;
  /** The text before the remaining time, such as "活动剩余：". */
  timePrefix: string;
  /** The text that replaces the buy button once the player has the advanced pass. */
  advanced: string;
  /** The rules behind the help button, as markup. */
  rules?: string;
}

const skin = defineSkin(
  'kit/ThresholdPassUi',
  dialog(
    { width: 680, gap: 8 },
    group(
      { width: 592, height: 220 },
      image('banner', '', { fill: true }),
      roundButton('helpBtn', 'help', { right: 4, bottom: 4 }),
    ),
    row(
      { width: '100%', height: 68 },
      column(
        { width: '100%', gap: 6, align: 'start' },
        label('pointsLab', { style: 'strong' }),
        label('timeLab', { style: 'good' }),
      ),
      label('advancedLab', { style: 'accent' }),
      button('buyBtn', '解锁进阶', { tone: 'primary', size: 'small' }),
    ),
    widget('track', PassTrack, { width: '100%', height: 660 }),
  ),
);

/**
 * The window of a `ThresholdPass`. Extend it for a feature's view, and request the pass's state in the view's
 * after-open hook.
 */
export class ThresholdPassUi extends ViewUiBase.of(skin) {
  constructor(
    private readonly pass: ThresholdPass,
    private readonly look: Look,
  ) {
    super();
    const { window, closeBtn, titleLabel, banner, helpBtn, advancedLab, buyBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    titleLabel.text = look.title;
    banner.source = look.banner;
    advancedLab.text = look.advanced;
    helpBtn.visible = look.rules !== undefined;
    this.tap(helpBtn, () => TipsCtrl.gInst().showStringTips({ str: look.rules ?? '' }));
    this.tap(buyBtn, () => pass.openOffer());
    this.aDEvtLit(pass, 'change', this.draw);
    this.draw();
  }

  private draw(): void {
    const { pass, look, parts } = this;
    parts.pointsLab.text = `${look.unit}:${pass.standing?.reached ?? 0}`;
    parts.advancedLab.visible = pass.isAdvanced;
    parts.buyBtn.visible = !pass.isAdvanced;
    parts.track.show(pass, look.unit);
    this.countdown(parts.timeLab, pass.isOpen ? pass.endTime : 0, { format: timeText(look.timePrefix) });
  }
}
