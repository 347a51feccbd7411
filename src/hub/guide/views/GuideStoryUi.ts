/*
 * Plays a story line by line beside an animated figure. `EVT3` delivers the lines and shows the
 * first, and each tap then rebuilds the list with one more. A tap after the last line closes the
 * view and moves the guide on to its next step.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { discardChildren, ViewUiBase } from '#framework';
import { defineSkin, group, picture, scroller } from '#ui';
import { stagehand } from '../../stagehand';
import { GuideCtrl } from '../GuideCtrl';
import type { GuideStoryLine } from '../tables';
import { GuideStoryItem } from './GuideStoryItem';

const LINE_GAP = 20;

const skin = defineSkin(
  'guide/GuideStoryUiSkin',
  group(
    'guideGroup',
    { fill: true, solid: true },
    group(
      { center: true, width: 720, height: 1120 },
      picture('assets/ui/guide/xs_screen.webp', { centerX: 0, top: 0, width: 600, height: 540 }),
      group('grilGroup', { x: 340, y: 486, scaleX: 2.2, scaleY: 2.2 }),
      scroller('itemScroller', { centerX: 0, top: 490, bottom: 0, width: 656 }, group('itemGroup')),
    ),
  ),
);

/** The lantern girl tells a story. Each tap brings the next line. */
export class GuideStoryUi extends ViewUiBase.of(skin) {
  private readonly ctrl = GuideCtrl.gInst();
  private lines: GuideStoryLine[] = [];
  /**
   * How many lines are on screen, which is also the index of the next line.
   */
  private shownCount = 0;

  constructor() {
    super();
    this.popup({ modal: true });
    this.parts.grilGroup.addChild(stagehand('yindao')).playAni('animation');
    this.addVTapLit(this.parts.guideGroup, this.showNextLine);
    this.aDEvtLit(this.ctrl, 'EVT3', (lines) => {
      this.lines = lines;
      this.shownCount = 0;
      this.showNextLine();
    });
  }

  private showNextLine(): void {
    const { itemGroup, itemScroller } = this.parts;
    // An empty story also ends here, as soon as it arrives.
    if (this.shownCount === this.lines.length) {
      this.ctrl.closeGuideStoryUi();
      this.ctrl.nextStep();
      return;
    }
    discardChildren(itemGroup);
    let y = 0;
    for (const [age, line] of this.lines
      .slice(0, ++this.shownCount)
      .reverse()
      .entries()) {
      // Index 0 puts each older item behind the newer ones, so it slides out from beneath them.
      const item = itemGroup.addChildAt(new GuideStoryItem(line, age === 0), 0);
      Tween.of(assign(item, { alpha: 0.5, y: y - (age === 0 ? 30 : 100) })).to({ alpha: 1, y }, 200);
      y += item.height + LINE_GAP;
    }
    // Returns to the top, where the newest line is, in case the player has scrolled down to older
    // ones.
    itemScroller.scrollY = 0;
  }
}
