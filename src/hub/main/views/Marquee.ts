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

/** The notice line: one notice after another slides in from the right. */
export class Marquee extends Widget.of(skin) {
  private readonly waiting: Notice[] = [];
  private endLine: (() => void) | undefined;

  add(notice: Notice): void {
    this.waiting.push(notice);
    if (!this.endLine) this.showNext();
  }

  /** Whom the player has recruited is news to all, and comes ahead of the show. */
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
    // A notice longer than the line goes on until its end is in sight.
    Tween.of(item).to({ x: Math.min(0, START_X - item.width) }, SLIDE_MS);
    const stop = this.after(TURN_MS, this.showNext);
    return () => {
      stop();
      discardChildren(line);
      this.visible = false;
    };
  }
}
