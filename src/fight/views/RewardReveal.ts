import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { discardChildren, Widget } from '#framework';
import type { Goods } from '#items/bag/BackpackConst';
import { BagGAwItem } from '#kit/rewards/BagGAwItem';
import { defineSkin, scroller, tiles } from '#ui';

const COLUMNS = 4;
const CELL_WIDTH = 137;
const ROW_HEIGHT = 160;
/** The greatest height of the rewards. It cuts off the third row, which shows that there is more to scroll to. */
const TALLEST = 2.4 * ROW_HEIGHT;
const FIRST_MS = 400;
const EACH_MS = 200;
const LAST_MS = 600;

const skin = defineSkin(
  'fight/RewardRevealSkin',
  { width: COLUMNS * CELL_WIDTH },
  scroller(
    'awardScroller',
    { centerX: 0, height: ROW_HEIGHT, bounces: false },
    tiles('awardGroup', { columns: COLUMNS, gap: 1, lineGap: 4 }),
  ),
);

/**
 * Rewards in rows of four, which appear one after another. More than two rows scroll as they appear, and return to the
 * top at the end.
 */
export class RewardReveal extends Widget.of(skin) {
  show(rewards: readonly Goods[]): void {
    const { awardGroup, awardScroller } = this.parts;
    discardChildren(awardGroup);
    Tween.remove(awardGroup);
    awardGroup.columns = Math.min(Math.max(rewards.length, 1), COLUMNS);
    awardScroller.height = Math.min(Math.max(Math.ceil(rewards.length / COLUMNS), 1) * ROW_HEIGHT, TALLEST);
    awardScroller.scrollY = 0;
    const reveal = Tween.of(awardGroup).wait(FIRST_MS);
    for (const [index, goods] of rewards.entries()) {
      const cell = awardGroup.addChild(assign(new BagGAwItem(goods), { visible: false, keepSpace: true }));
      reveal.call(() => cell.startTween());
      if (index > 0 && index % COLUMNS === 0) reveal.call(() => this.scrollToRow(index / COLUMNS));
      reveal.wait(EACH_MS);
    }
    reveal.wait(LAST_MS).call(() => this.scrollToRow(0));
  }

  private scrollToRow(row: number): void {
    Tween.of(this.parts.awardScroller)
      .wait(50)
      .to({ scrollY: Math.max(0, ROW_HEIGHT * (row + 1) - TALLEST) }, 100);
  }
}
