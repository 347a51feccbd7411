import { Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { Component, defineSkin, Group, group } from '#ui';
import { type FloatItemTip, itemsPort } from '../ports';
import { Schedule } from '../util/Schedule';
import { discard, teardown } from '../view/teardown';
import { MainStrTips } from './MainStrTips';
import { PacedQueue } from './PacedQueue';

/** After this time the last tip has moved up, and there is room for the next. */
const GAP_MS = 400;
const CLOSE_DELAY_MS = 2000;

/** Tips appear over the main frame's bottom bar. There they cover no title, price or reward of a window. */
const skin = defineSkin(
  'compentex/floatTipsSkin',
  { touchable: false, touchChildren: false },
  group('dropOutGroup', { left: 0, right: 0, height: 0, bottom: 94 }),
  group('strGroup', { left: 0, right: 0, height: 0, bottom: 4 }),
);

/** The layer of the floating tips. Text tips and got-item notices each have their own queue. */
export class FloatTips extends Component<typeof skin> {
  private readonly texts = new PacedQueue<string>(this.startText.bind(this), this.closeSoon.bind(this));
  private readonly items = new PacedQueue<FloatItemTip>(this.startItem.bind(this), this.closeSoon.bind(this));
  private closeTimer = 0;

  /** `close` is called when both queues have been idle for a while. */
  constructor(private readonly close: () => void) {
    super(skin);
    this.name = 'floatTips';
  }

  showStrTips(markup: string): void {
    Schedule.gInst().removeTimesCall(this.closeTimer);
    this.texts.push(markup);
  }

  showItemTips(tip: FloatItemTip): void {
    Schedule.gInst().removeTimesCall(this.closeTimer);
    this.items.push(tip);
  }

  destroy(): void {
    Schedule.gInst().removeTimesCall(this.closeTimer);
    this.texts.stop();
    this.items.stop();
    teardown(this);
    this.removeFromParent();
  }

  private closeSoon(): void {
    if (this.texts.isIdle && this.items.isIdle) this.closeTimer = Schedule.gInst().onceCall(CLOSE_DELAY_MS, this.close);
  }

  private startText(markup: string): number {
    const { strGroup } = this.parts;
    // A repeated tip replaces the earlier one, so that a player who keeps tapping doesn't pile up tips.
    const same = strGroup.children.find((shown) => shown instanceof MainStrTips && shown.markup === markup);
    if (same) discard(same);
    const tip = strGroup.addChild(new MainStrTips(markup));
    this.layoutNow();
    let y = 0;
    for (const each of strGroup.children.toReversed()) {
      y -= each.height;
      Tween.remove(each);
      Tween.of(each).to({ y }, 300);
    }
    Tween.of(tip.parts.tweenGroup)
      .wait(1500)
      .to({ alpha: 0 }, 500)
      .call(() => discard(tip));
    return GAP_MS;
  }

  private startItem(tip: FloatItemTip): number {
    const node = itemsPort.dropOutNode(tip);
    if (!node) return 0;
    const popping = assign(new Group(), { anchorCenter: true, centerX: 0, scaleX: 2, scaleY: 2, alpha: 0.4 });
    this.parts.dropOutGroup.addChild(popping).addChild(node);
    Tween.of(popping)
      .to({ scaleX: 1, scaleY: 1, alpha: 1 }, 260, Ease.backOut)
      .to({ y: -110 }, 1300, Ease.sineOut)
      .call(() => discard(popping));
    Tween.of(popping).wait(1060).to({ alpha: 0.2 }, 500);
    return GAP_MS;
  }
}
