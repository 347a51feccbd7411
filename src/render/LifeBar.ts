/*
 * Builds the bar from stacked pictures, of which only `life` changes later. `refill` resets its
 * width at once and `shrinkTo` animates it. Both first end a running shrink, which would otherwise
 * go on changing the width.
 */
import { Bitmap, Container, Tween } from '#engine';
import { ResMgr } from '#framework/res/ResMgr';

const WIDTH = 48;
const SHRINK_MS = 150;

/** The small life bar above a map figure. Its origin is the middle of its lower edge. */
export class LifeBar extends Container {
  private readonly life: Bitmap;

  constructor() {
    super();
    const part = (key: string, props: Partial<Bitmap>) =>
      this.addChild(Object.assign(new Bitmap(ResMgr.gInst().getDefaultRes(key)), props));
    const fill: Partial<Bitmap> = { grid: [3, 3, 1, 2], x: -WIDTH / 2, y: -9, width: WIDTH, height: 8 };
    part('xuetiao_di', { grid: [4, 4, 1, 2], x: -25, y: -10, width: 50, height: 10 });
    part('hongse_xue', fill);
    this.life = part('lvsexue', fill);
    for (const x of [-12, 0, 12]) part('zc11', { x, y: -9 });
  }

  refill(): void {
    Tween.remove(this.life);
    this.life.width = WIDTH;
  }

  shrinkTo(share: number): void {
    Tween.remove(this.life);
    // Rounding up keeps a sliver for small shares: 0.01 gives 0.48 and so 1 pixel, while 0 gives
    // 0.
    Tween.of(this.life).to({ width: Math.ceil(WIDTH * share) }, SHRINK_MS);
  }

  destroy(): void {
    Tween.remove(this.life);
  }
}
