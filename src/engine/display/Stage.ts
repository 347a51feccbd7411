import { contain, report } from '../report';
import type { Screen } from '../screen/Screen';
import { clock } from '../time/Clock';
import { TouchRouter } from '../touch/TouchRouter';
import { Container } from './Container';
import type { DisplayEvents, DisplayObject } from './DisplayObject';

export interface StageEvents extends DisplayEvents {
  resize: undefined;
  /** The app has been hidden. The clock keeps running unless somebody pauses it. */
  background: undefined;
  foreground: undefined;
  /** The device has lost its network. */
  offline: undefined;
}

const DESIGN_WIDTH = 720;
const DESIGN_HEIGHT = 1280;
/** How many times in a row deferred work may defer more work. Without a limit, it could freeze the page. */
const MAX_SETTLE_ROUNDS = 100;

/**
 * The root of the display list. It fills the window and is at least 720 by 1280 units. One side always has exactly that
 * size: a phone's stage is 720 wide, a desktop's 1280 high.
 */
export class Stage extends Container {
  declare readonly eventTypes: StageEvents;
  /** Turns presses into touch events. */
  readonly touch = new TouchRouter(this);
  /** The canvas and its renderer, once mounted. */
  screen: Screen | undefined = undefined;
  private deferred = new Set<() => void>();
  private isSettling = false;

  constructor() {
    super();
    this.name = 'stage';
    this.width = DESIGN_WIDTH;
    this.height = DESIGN_HEIGHT;
    this.syncStage(true);
  }

  /** Shows the stage on the screen from now on, and starts the clock. */
  mount(screen: Screen): void {
    this.screen = screen;
    clock.start(() => this.draw());
  }

  /** Sizes the stage to fit a window. Returns the window's pixels per stage unit. */
  fit(windowWidth: number, windowHeight: number): number {
    const scale = Math.min(windowWidth / DESIGN_WIDTH, windowHeight / DESIGN_HEIGHT);
    const width = Math.round(windowWidth / scale);
    const height = Math.round(windowHeight / scale);
    if (width !== this.width || height !== this.height) {
      this.width = width;
      this.height = height;
      this.emit('resize');
    }
    return scale;
  }

  /**
   * Runs `work` before the next drawing or hit test, and at the latest in the next tick. Work that is deferred several
   * times runs once.
   */
  defer(work: () => void): void {
    this.deferred.add(work);
  }

  /** Runs the deferred work now, including any that it defers itself. */
  settle(): void {
    if (this.isSettling) return;
    this.isSettling = true;
    for (let round = 0; this.deferred.size > 0; round++) {
      const due = this.deferred;
      this.deferred = new Set();
      if (round === MAX_SETTLE_ROUNDS) report('The layout does not come to rest');
      else for (const work of due) contain('Deferred work', work);
    }
    this.isSettling = false;
  }

  /** The object that a touch at this point of the stage lands on; the stage itself when there is none. */
  hitTest(x: number, y: number): DisplayObject {
    this.settle();
    return this.pick(x, y) ?? this;
  }

  /** Brings the canvas up to date. Leaves the graphics card alone if the picture hasn't changed. */
  draw(): void {
    this.settle();
    this.screen?.draw();
  }

  protected override get isLasting(): boolean {
    return true;
  }
}

export const stage = new Stage();
clock.addAnimator(() => {
  stage.settle();
  stage.touch.watch();
});
