import { Tween } from '#engine';
import { discardChildren, Widget } from '#framework';
import { defineSkin, group, picture } from '#ui';
import type { Notice } from '../MainConst';
import { whenQuiet } from '../PassingNotice';
import { MainNoticeUi } from './MainNoticeUi';

const START_X = 600;
const SLIDE_MS = 5000;
const TURN_MS = 6000;

const skin = defineSkin(
  'main/MarqueeSkin',
  { height: 32, visible: false, touchable: false },
  picture('ui_panel_shade', { fill: true, left: -16, right: -16 }),
  group('line', { fill: true }),
);

/** The marquee: messages slide in from the right, one after another. */
export class Marquee extends Widget.of(skin) {
  private readonly waiting: Notice[] = [];
  private endLine: (() => void) | undefined;

  add(notice: Notice): void {
    this.waiting.push(notice);
    if (!this.endLine) this.showNext();
  }

  /**
   * Shows the next message at a quiet moment. It must wait because everyone gets the news of a recruited hero, even the
   * player who drew the hero, and that player may not have seen the result of the draw yet.
   */
  private showNext(): void {
    const notice = this.waiting.shift();
    this.endLine?.();
    this.endLine = notice && whenQuiet(this.every.bind(this), () => this.slide(notice));
  }

  private slide(notice: Notice): () => void {
    const { line } = this.parts;
    const item = line.addChild(new MainNoticeUi(notice));
    item.x = START_X;
    this.visible = true;
    // A message that is wider than the marquee slides on until its end is visible.
    Tween.of(item).to({ x: Math.min(0, START_X - item.width) }, SLIDE_MS);
    const stop = this.after(TURN_MS, this.showNext);
    return () => {
      stop();
      discardChildren(line);
      this.visible = false;
    };
  }
}
