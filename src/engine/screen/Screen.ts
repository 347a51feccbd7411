import { assign } from '../assign';
import type { DisplayObject } from '../display/DisplayObject';
import { createCanvas, destroyedPixels, type Pixels } from '../display/Pixels';
import { Raster } from '../display/Raster';
import type { Stage } from '../display/Stage';
import type { Point } from '../geometry';
import { Matrix } from '../Matrix';
import { DrawList } from './DrawList';
import { Painter } from './Painter';
import { listenToPointer } from './pointerInput';
import { Renderer } from './Renderer';

/** The least gap between a field that is being edited and the phone's keyboard, in page pixels. */
const KEYBOARD_GAP = 12;

/**
 * A page that has lost its pictures is reloaded, but not before it is this old. Otherwise a phone that is short of
 * memory would reload it again and again.
 */
const RELOAD_AGE_MS = 30_000;

/** How long a visible page may be without a graphics context before it is reloaded: some browsers never restore one. */
const DARK_MS = 15_000;

/** Connects the stage with the page: its canvas, the pointer on it, and the input element laid over it. */
export class Screen {
  /** Draw calls and quads of the last picture, and how many pictures have been sent to the graphics card so far. */
  readonly stats = { drawCalls: 0, quads: 0, framesDrawn: 0 };
  /** Holds the canvases and the overlay, and moves up when a keyboard would hide the overlay. */
  private readonly frame = document.createElement('div');
  /** In a wide window, a plain canvas behind the game's shows the pictures beside the game. */
  private readonly backdrop = createCanvas(0, 0, true);
  private surroundings: { pictures: DisplayObject; x: number; width: number } | undefined;
  /** Whether the canvas has the size that the window and the surroundings leave to it. */
  private isFitted = false;
  /** How many pixels lie between the window's left edge and the part of the canvas that shows the game. */
  private left = 0;
  /** The last picture. */
  shown: DrawList;
  private next: DrawList;
  /**
   * The images that a full screen has hidden. The graphics card keeps its copies: sending them all again would hold up
   * the frame in which the screen closes.
   */
  private behind: ReadonlySet<Pixels> | undefined;
  /** Whether the canvas or the last picture can't be relied on, so that everything must be painted again. */
  private isStale = true;
  private destroyed = 0;
  private isContextLost = false;
  private darkTimer = 0;
  private overlay: HTMLElement | undefined;
  /** Page pixels per stage unit. `ratio` is the number of screen pixels per page pixel. */
  private scale = 1;
  private ratio = 1;

  private constructor(
    private readonly stage: Stage,
    private readonly host: HTMLElement,
    private readonly canvas: HTMLCanvasElement,
    private readonly renderer: Renderer,
  ) {
    this.shown = new DrawList(renderer.imagesPerBatch);
    this.next = new DrawList(renderer.imagesPerBatch);
    canvas.style.cssText =
      'display:block;width:100%;height:100%;box-sizing:border-box;touch-action:none;user-select:none;' +
      '-webkit-user-select:none;-webkit-touch-callout:none;-webkit-tap-highlight-color:transparent';
    this.backdrop.canvas.style.cssText = 'position:absolute;z-index:-1;top:0;width:100%;height:100%';
    this.frame.style.cssText = 'position:relative;isolation:isolate;width:0';
    this.frame.append(canvas);
    host.append(this.frame);
    this.resize();
    this.listen();
  }

  static async open(stage: Stage, elementId: string): Promise<Screen> {
    const host = document.getElementById(elementId);
    if (!host) throw new Error(`The page has no element "${elementId}"`);
    const canvas = document.createElement('canvas');
    return new Screen(stage, host, canvas, await Renderer.create(canvas));
  }

  draw(): void {
    if (this.isContextLost) return;
    if (this.ratio !== devicePixelRatio) this.resize();
    if (!this.isFitted) this.fitCanvas();
    const { shown: last, next: list, stage } = this;
    const { shelf } = this.renderer;
    Raster.sweep(last);
    if (shelf.startFrame(last.images) || this.hasLostAnImage()) stage.visual.touchWhole();
    const isAnew = this.isStale;
    if (!isAnew && !stage.visual.isStale) return;
    // If painting fails half way, the next frame must start from scratch.
    this.isStale = true;
    const { width, height } = this.canvas;
    const painter = new Painter(list, width, height, this.scale * this.ratio, shelf, this.left);
    painter.paintRoot(stage, isAnew ? undefined : last);
    this.keepBehind(last);
    this.shown = list;
    this.next = last;
    const isSame = !isAnew && shelf.arrivals.length === 0 && list.equals(last);
    if (!isSame) this.renderer.draw(list);
    this.isStale = false;
    if (isSame) return;
    this.stats.drawCalls = list.batches.length;
    this.stats.quads = list.quads;
    this.stats.framesDrawn++;
  }

  /**
   * Tells which part of the stage the game fills. The pictures around it are drawn only now and when the window's size
   * changes, so in a wide window a frame costs no more than on a phone.
   */
  surround(pictures: DisplayObject, x: number, width: number): void {
    this.surroundings = { pictures, x, width };
    this.isFitted = false;
  }

  /** Draws an object into a canvas of its own, with one pixel per stage unit. */
  capture(object: DisplayObject, width: number, height: number): HTMLCanvasElement {
    // Capturing overwrites the record of where each object's quads were in the last picture. So the next frame can't
    // copy any quads, and must paint everything anew.
    this.isStale = true;
    new Painter(this.next, width, height, 1).paintRoot(object);
    return this.renderer.capture(this.next, width, height);
  }

  /** Where a point of the stage lies in the browser's window. */
  toPage(x: number, y: number): Point {
    const { left, top } = this.canvas.getBoundingClientRect();
    return { x: left + x * this.scale, y: top + y * this.scale };
  }

  showOverlay(element: HTMLElement): void {
    this.overlay = element;
    this.frame.append(element);
  }

  /** Lays the element over a display object, and keeps it above the keyboard. */
  placeOverlay(element: HTMLElement, area: DisplayObject): void {
    const toFrame = new Matrix().setPose(0, 0, 0, this.scale, this.scale);
    const { a, b, c, d, tx, ty } = toFrame.setProduct(toFrame, area.globalMatrix());
    const { width, height } = area;
    assign(element.style, {
      width: `${width}px`,
      height: `${height}px`,
      // Don't move the element with `transform`: if the mouse leaves it while selecting, Chromium would select the text
      // on the wrong side.
      left: `${tx}px`,
      top: `${ty}px`,
      transform: `matrix(${[a, b, c, d, 0, 0]})`,
    });
    const inSight = visualViewport ? visualViewport.offsetTop + visualViewport.height : innerHeight;
    const covered = this.frame.offsetHeight - inSight;
    const lift = Math.min(covered, ty, ty + d * height + KEYBOARD_GAP - inSight);
    this.frame.style.top = `${-Math.max(0, lift)}px`;
  }

  hideOverlay(element: HTMLElement): void {
    // If the tap that closed this input has already opened another one, leave the frame where the new input needs it.
    if (this.overlay === element) {
      this.overlay = undefined;
      this.frame.style.top = '0';
    }
    element.blur();
    element.remove();
  }

  private keepBehind(last: DrawList): void {
    if (this.stage.visual.hidesRest === (this.behind !== undefined)) return;
    if (this.behind) this.renderer.setKept(this.behind, false);
    this.behind = this.behind ? undefined : last.allImages();
    if (this.behind) this.renderer.setKept(this.behind, true);
  }

  private hasLostAnImage(): boolean {
    const before = this.destroyed;
    this.destroyed = destroyedPixels();
    return this.destroyed !== before && [...this.shown.allImages()].some((image) => !image.source);
  }

  private listen(): void {
    const { canvas, stage } = this;
    listenToPointer(canvas, stage.touch, (x, y) => {
      const origin = this.toPage(0, 0);
      return { x: (x - origin.x) / this.scale, y: (y - origin.y) / this.scale };
    });
    new ResizeObserver(() => this.hostResized()).observe(this.host);
    canvas.addEventListener('webglcontextlost', () => {
      this.isContextLost = true;
      this.waitForContext();
    });
    canvas.addEventListener('webglcontextrestored', () => {
      this.isContextLost = false;
      this.waitForContext();
      this.renderer.contextRestored();
      this.isFitted = false;
      if (this.renderer.hasLostPictures) setTimeout(() => location.reload(), RELOAD_AGE_MS - performance.now());
    });
    // Scroll the page back when the keyboard has closed: an iPhone scrolls it up for the keyboard, and leaves it there.
    visualViewport?.addEventListener('resize', () => {
      if (!this.overlay) scrollTo(0, 0);
    });
    document.addEventListener('visibilitychange', () => {
      this.isStale = true;
      this.waitForContext();
      if (document.hidden) stage.touch.abort();
      stage.emit(document.hidden ? 'background' : 'foreground');
    });
    addEventListener('offline', () => stage.emit('offline'));
  }

  /**
   * Reloads the page if the graphics context stays lost while the page is visible. This needs the browser's timer: the
   * game's clock may be paused, and also runs while the page is hidden.
   */
  private waitForContext(): void {
    clearTimeout(this.darkTimer);
    if (this.isContextLost && !document.hidden) this.darkTimer = window.setTimeout(() => location.reload(), DARK_MS);
  }

  private hostResized(): void {
    const { host, frame, overlay, stage } = this;
    if (overlay && matchMedia('(pointer: coarse)').matches) {
      const isTurned = host.clientWidth !== frame.offsetWidth;
      // If the phone has been turned, close the keyboard, which leaves almost no room for the game.
      if (isTurned) overlay.blur();
      // Some phones shrink the page for their keyboard; the game must not shrink with it.
      else if (host.clientHeight < frame.offsetHeight) return;
    }
    if (this.resize()) stage.draw();
  }

  /**
   * Fits the canvas to the game, with one pixel per screen pixel, and draws the pictures beside it. The canvas still
   * takes the pointer in the whole window, by its padding.
   */
  private fitCanvas(): void {
    const { renderer, canvas, backdrop, surroundings, ratio } = this;
    const { offsetWidth, offsetHeight } = this.frame;
    const width = Math.round(offsetWidth * ratio);
    const height = Math.round(offsetHeight * ratio);
    this.isFitted = true;
    this.isStale = true;
    this.left = 0;
    canvas.style.padding = '0';
    backdrop.canvas.remove();
    renderer.resize(width, height);
    if (!surroundings || surroundings.x === 0) return;

    const resolution = this.scale * ratio;
    new Painter(this.next, width, height, resolution).paintRoot(surroundings.pictures);
    renderer.draw(this.next);
    assign(backdrop.canvas, { width, height });
    backdrop.drawImage(canvas, 0, 0);
    this.frame.append(backdrop.canvas);
    // Pixels that lie on the border belong to the game's canvas, which also draws its part of the surroundings.
    this.left = Math.floor(surroundings.x * resolution);
    const gameWidth = Math.ceil((surroundings.x + surroundings.width) * resolution) - this.left;
    renderer.resize(gameWidth, height);
    const left = this.left / ratio;
    canvas.style.padding = `0 ${offsetWidth - left - gameWidth / ratio}px 0 ${left}px`;
  }

  /** Fits the stage to the page. Returns false if nothing had to change. */
  private resize(): boolean {
    const { clientWidth: width, clientHeight: height } = this.host;
    const { offsetWidth, offsetHeight } = this.frame;
    const isSame = width === offsetWidth && height === offsetHeight && this.ratio === devicePixelRatio;
    if (isSame || width === 0 || height === 0) return false;
    this.ratio = devicePixelRatio;
    this.frame.style.width = `${width}px`;
    this.frame.style.height = `${height}px`;
    this.isFitted = false;
    this.scale = this.stage.fit(width, height);
    return true;
  }
}
