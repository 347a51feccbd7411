import { type DisplayEvents, type DisplayObject, type EventArgs, RETRY_MS, type Texture, type Touch } from '#engine';
import { contain } from '#engine/report';
import { NetMgr } from '#net/NetMgr';
import { Component, type Skin } from '#ui';
import type { ModelBase } from '../core/ModelBase';
import { RedCtrl } from '../red/RedCtrl';
import { placeholderFor } from '../res/placeholders';
import { ResMgr } from '../res/ResMgr';
import { addEvtLit, type EBtnSoundType, rUiClkEft } from '../util/CommonUtils';
import { acceptTap } from '../util/newPrice';
import { Schedule } from '../util/Schedule';
import { convertActivityTime } from '../util/timeText';
import { type Destroyable, teardown } from './teardown';

/** A model, or a controller that stands for its model. */
type EventSource<Events> = ModelBase<Events> | { readonly model: ModelBase<Events> };

const modelOf = <Events>(source: EventSource<Events>) => ('model' in source ? source.model : source);

export interface CountdownOptions {
  /** Turns the remaining seconds into a text. `convertActivityTime` by default. */
  format?: (seconds: number) => string;
  /** The text to show when the time has run out. By default, what `format` gives for 0. */
  over?: string;
  /** Called when the time runs out. If it had run out before the countdown began, this isn't called. */
  onEnd?: () => void;
}

const REPEAT_MS = 200;

export interface HoldOptions {
  /** Whether the button may repeat while it is held. It always may by default. */
  canRepeat?: () => boolean;
  /** True leaves out the press effect. */
  isPlain?: boolean;
}

/** A subclass of `Base` that passes the skin to the constructor. */
export function wearing<S extends Skin, Wearer>(Base: new (skin: S) => object, skin: S): Wearer {
  return class extends Base {
    constructor() {
      super(skin);
    }
  } as Wearer;
}

/**
 * The base of views, rows and shared widgets. When a widget is destroyed, its taps, listeners, timers, icons and tweens
 * end with it, and so do the children that can be destroyed. Handlers are called with the widget as `this`.
 */
export class Widget<S extends Skin = Skin> extends Component<S> {
  isDestroyed = false;
  private readonly cleanUps = new Set<() => void>();
  /**
   * For each target, a function that ends its icon, red dot or countdown. A target can have only one of these at a
   * time.
   */
  private readonly bindings = new Map<object, () => void>();

  /** The base class for a widget with this skin: `class Slot extends Widget.of(skin)`. */
  static of<S extends Skin>(skin: S): new () => Widget<S> {
    return wearing(Widget, skin);
  }

  /** Destroys the widget and removes it from its parent. A parent does this by itself when it is destroyed. */
  destroy(): void {
    if (this.isDestroyed) return;
    this.isDestroyed = true;
    contain(`Destroying ${this.constructor.name}`, () => this.onDestroy());
    for (const cleanUp of [...this.cleanUps]) contain('A clean-up', cleanUp);
    teardown(this);
    this.removeFromParent();
  }

  /** Hook: the widget is on the stage for the first time. */
  protected onCreate(): void {}

  /** Hook: the widget is being destroyed. Everything that was started with the methods below ends by itself. */
  protected onDestroy(): void {}

  protected override childrenCreated(): void {
    this.onCreate();
  }

  /**
   * Destroys an object, or calls a function, when this widget is destroyed. To do so earlier, call the returned
   * function.
   */
  protected own(cleanUp: Destroyable | (() => void)): () => void {
    const run = () => {
      if (!this.cleanUps.delete(run)) return;
      if (typeof cleanUp === 'function') cleanUp();
      else cleanUp.destroy();
    };
    this.cleanUps.add(run);
    if (this.isDestroyed) run();
    return run;
  }

  /**
   * Handles taps on a target, with the press effect and its sound. A later call for the same target replaces the
   * handler.
   */
  protected tap(
    target: DisplayObject,
    handler: (touch: Touch) => unknown,
    scale?: number,
    sound?: EBtnSoundType,
  ): void {
    rUiClkEft(target, scale, sound);
    this.addVTapLit(target, (touch) => acceptTap(target) && handler.call(this, touch));
  }

  /** Handles taps on a target, without the press effect. */
  protected addVTapLit(target: DisplayObject, handler: (touch: Touch) => unknown): void {
    addEvtLit(target, 'tap', handler, this);
  }

  /** Calls `handler` on a tap, and repeatedly while the finger stays down. The returned function ends the repeating. */
  protected tapOrHold(
    target: DisplayObject,
    handler: () => unknown,
    { canRepeat = () => true, isPlain = false }: HoldOptions = {},
  ): () => void {
    let stop = () => {};
    // If the button has repeated while it was held, lifting the finger doesn't count as another tap.
    let hasRepeated = false;
    if (!isPlain) rUiClkEft(target);
    this.addVTapLit(target, () => hasRepeated || handler.call(this));
    this.addObjEvtLit(target, 'touchBegin', () => {
      stop();
      hasRepeated = false;
      if (!canRepeat()) return;
      stop = this.every(REPEAT_MS, () => {
        hasRepeated = true;
        handler.call(this);
      });
    });
    for (const end of ['touchEnd', 'touchCancel', 'releaseOutside'] as const)
      this.addObjEvtLit(target, end, () => stop());
    return () => stop();
  }

  /**
   * Adds a listener to a target, which replaces the earlier one for the same event. For the stage or the widget's own
   * events, use `on(type, handler, this)`.
   */
  protected addObjEvtLit<Type extends keyof DisplayEvents>(
    target: DisplayObject,
    type: Type,
    handler: (...args: EventArgs<DisplayEvents[Type]>) => unknown,
  ): void {
    addEvtLit(target, type, handler, this);
  }

  /** Listens to an event of a model or of a controller. */
  protected aDEvtLit<Events, Name extends keyof Events>(
    source: EventSource<Events>,
    name: Name,
    listener: (...values: EventArgs<Events[Name]>) => unknown,
  ): void {
    if (!this.isDestroyed) modelOf(source).on<Events, Name>(name, listener, this);
  }

  protected remDELit<Events, Name extends keyof Events>(
    source: EventSource<Events>,
    name: Name,
    listener: (...values: EventArgs<Events[Name]>) => unknown,
  ): void {
    modelOf(source).off<Events, Name>(name, listener, this);
  }

  /** Calls back once after `ms`. The returned function cancels this. */
  protected after(ms: number, callback: () => unknown): () => void {
    const stop = this.every(ms, () => {
      stop();
      callback.call(this);
    });
    return stop;
  }

  /** Calls back every `ms`, or on every frame if `ms` is 0. The returned function ends this. */
  protected every(ms: number, callback: () => unknown): () => void {
    const id = Schedule.gInst().timesCall(ms, 0, () => callback.call(this));
    return this.own(() => Schedule.gInst().removeTimesCall(id));
  }

  /** Makes a label count down to `endTime`, in seconds of the server's clock. */
  protected countdown(label: { text: string }, endTime: number, options: CountdownOptions = {}): void {
    const { format = convertActivityTime, over, onEnd } = options;
    const show = () => {
      const left = Math.max(0, endTime - NetMgr.gInst().getTime());
      label.text = left > 0 || over === undefined ? format(left) : over;
      return left;
    };
    this.unbind(label);
    if (show() === 0) return;
    const stop = this.every(250, () => {
      if (show() > 0) return;
      this.unbind(label);
      onEnd?.call(this);
    });
    this.bind(label, stop);
  }

  /** Shows `dot` while the red dot `key` is on. */
  protected redDot(dot: DisplayObject, key: string): void {
    const stop = this.watchRed(key, (isShown) => {
      dot.visible = isShown;
    });
    this.bind(dot, stop);
  }

  /** Calls `show` now, and again whenever the red dot `key` goes on or off. The returned function ends this. */
  protected watchRed(key: string, show: (isShown: boolean) => unknown): () => void {
    const red = RedCtrl.gInst();
    let wasShown: boolean | undefined;
    const check = () => {
      const isShown = red.getRedDotIsShow(key);
      if (isShown !== wasShown) show.call(this, isShown);
      wasShown = isShown;
    };
    this.aDEvtLit(red, 'change', check);
    check();
    return () => this.remDELit(red, 'change', check);
  }

  /**
   * Shows a picture from "assets/icon/" in an image. If several are requested for the same image, the last one counts.
   * Without a path, the image is cleared.
   */
  protected loadVIcon(path: string | undefined, image: { texture: Texture | undefined }): void {
    this.unbind(image);
    image.texture = undefined;
    if (!path || this.isDestroyed) return;
    image.texture = placeholderFor(path);
    const requester = {};
    let release = () => ResMgr.gInst().removeIcon(path, requester);
    this.bind(image, () => release());
    const arrived = (texture: Texture | undefined) => {
      if (texture) image.texture = texture;
      else release = this.after(RETRY_MS, () => this.loadVIcon(path, image));
    };
    ResMgr.gInst().loadRemoteIcon(path, arrived, requester);
  }

  /** Ends the icon, red dot or countdown of a target. */
  protected unbind(target: object): void {
    this.bindings.get(target)?.();
    this.bindings.delete(target);
  }

  private bind(target: object, cleanUp: () => void): void {
    this.unbind(target);
    this.bindings.set(target, this.own(cleanUp));
  }
}
