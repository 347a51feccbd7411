/*
 * Passes tips to a layer that is built on demand and closed after idling, and runs timed notices
 * through a queue of its own, placing both by the size last given to `resize`.
 */
import type { Container } from '#engine';
import { assign } from '#engine/assign';
import type { FloatItemTip } from '../ports';
import { DESIGN_RESOLUTION } from '../world/fit';
import { FloatTips } from './FloatTips';
import { FloatTips2, type TimedNotice } from './FloatTips2';
import { PacedQueue } from './PacedQueue';

/** Shows the floating tips and the timed notices in `node`, in front of all views. */
export class FloatingTexts {
  private tips: FloatTips | undefined;
  private notice: FloatTips2 | undefined;
  private readonly notices = new PacedQueue<TimedNotice>(this.showNotice.bind(this), this.hideNotice.bind(this));
  private size = { ...DESIGN_RESOLUTION };

  constructor(private readonly node: Container) {}

  showTip(tip: string | FloatItemTip): void {
    this.tips ??= assign(new FloatTips(() => this.closeTips()), this.size);
    this.node.addChild(this.tips);
    if (typeof tip === 'string') this.tips.showStrTips(tip);
    else this.tips.showItemTips(tip);
  }

  closeTips(): void {
    this.tips?.destroy();
    // The destroyed layer can't be reused, so the next tip has to find this empty and build a new
    // one.
    this.tips = undefined;
  }

  /** Shows a notice once all earlier ones have been shown. */
  queueNotice(notice: TimedNotice): void {
    // The queue compares entries by identity, so two separate objects with equal text both show.
    this.notices.push(notice);
  }

  resize(width: number, height: number): void {
    this.size = { width, height };
    if (this.tips) assign(this.tips, this.size);
  }

  private showNotice(notice: TimedNotice): number {
    // The queue reports idle only after its last entry, so between two notices the earlier one has
    // to be removed here.
    this.hideNotice();
    this.notice = this.node.addChild(new FloatTips2(notice));
    // At 200 more than the design width, x is 100, half of the surplus.
    this.notice.x = (this.size.width - DESIGN_RESOLUTION.width) / 2;
    return notice.time;
  }

  private hideNotice(): void {
    this.notice?.removeFromParent();
  }
}
