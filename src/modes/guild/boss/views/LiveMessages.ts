/*
 * Lets texts drift across the screen from right to left in random lanes, styles and speeds. `show`
 * and `add` only change the stored list; a pump that runs each second takes the next text from it
 * and starts again at the end.
 */
import { Tween } from '#engine';
import { discard, Widget } from '#framework';
import { defineSkin, Label } from '#ui';

const KEPT = 30;
const LANES = 7;
const LANE_HEIGHT = 30;
const REACH = 720;
const STYLES = ['newfontStyle162', 'newfontStyle164', 'newfontStyle168', 'newfontStyle171', 'newfontStyle173'] as const;

/**
 * A whole number from 0 to `count` - 1.
 */
const below = (count: number) => Math.floor(Math.random() * count);

/** Plain texts that cross the screen one after another, every two to four seconds, and then begin again. */
export class LiveMessages extends Widget.of(defineSkin('guildboss/LiveMessages', { size: 0, touchable: false })) {
  private texts: string[] = [];
  private next = 0;
  private pause = 0;
  private lane = 0;

  constructor() {
    super();
    this.every(1000, this.pump);
  }

  show(texts: readonly string[]): void {
    // Keeps the newest 30, which also bounds what `add` can pile up.
    this.texts = texts.slice(-KEPT);
  }

  add(text: string): void {
    this.show([...this.texts, text]);
  }

  private pump(): void {
    // The pause falls by one each second, so a pause of 1 to 3 gives a gap of two to four seconds.
    if (this.pause-- > 0 || this.texts.length === 0) return;
    if (this.next >= this.texts.length) this.next = 0;
    this.pause = 1 + below(3);
    // Never use the same lane twice in a row.
    this.lane = (this.lane + 1 + below(LANES - 1)) % LANES;
    const look = {
      text: this.texts[this.next++],
      style: STYLES[below(STYLES.length)],
      x: REACH,
      y: this.lane * LANE_HEIGHT,
    };
    const message = this.addChild(Object.assign(new Label(), look));
    // Each label is discarded once it has crossed; otherwise they would pile up as children.
    Tween.of(message)
      .to({ x: -REACH }, 6000 + below(2000))
      .call(() => discard(message));
  }
}
