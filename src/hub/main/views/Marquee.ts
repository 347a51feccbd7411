import { Tween } from '#engine';
import { discardChildren, Widget } from '#framework';
import { defineSkin, group, picture } from '#ui';
import type { Notice } from '../MainConst';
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

  add(notice: Notice): void {
    this.waiting.push(notice);
    if (!this.visible) this.showNext();
  }

  private showNext(): void {
    const notice = this.waiting.shift();
    discardChildren(this.parts.line);
    this.visible = notice !== undefined;
    if (!notice) return;
    const item = this.parts.line.addChild(new MainNoticeUi(notice));
    item.x = START_X;
    // A notice longer than the line goes on until its end is in sight.
    Tween.of(item).to({ x: Math.min(0, START_X - item.width) }, SLIDE_MS);
    this.after(TURN_MS, this.showNext);
  }
}
