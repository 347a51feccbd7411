import type { Point } from '../geometry';
import type { TouchRouter } from '../touch/TouchRouter';

const PIXELS_PER_WHEEL_LINE = 32;
/** The left mouse button's bit in an event's `buttons`. */
const LEFT_BUTTON = 1;

/**
 * Passes the presses and moves of the first finger (or the left button) on the canvas to the router. Further fingers
 * are ignored.
 */
export function listenToPointer(
  canvas: HTMLCanvasElement,
  router: TouchRouter,
  toStage: (x: number, y: number) => Point,
): void {
  let finger: number | undefined;
  const follow = (type: 'pointermove' | 'pointerup' | 'pointercancel', handle: (at: Point) => void) =>
    canvas.addEventListener(type, (event) => {
      if (event.pointerId !== finger) return;
      if (type !== 'pointermove') finger = undefined;
      handle(toStage(event.clientX, event.clientY));
    });

  canvas.addEventListener('pointerdown', (event) => {
    if (!event.isPrimary || event.button !== 0) return;
    finger = event.pointerId;
    canvas.setPointerCapture(finger);
    const { x, y } = toStage(event.clientX, event.clientY);
    router.begin(x, y);
  });
  // If the browser's menu opens while a mouse button is down, the menu hears the release, and the canvas does not. In
  // Chromium the pointer then leaves the canvas with no button down; in Firefox it comes back with none. While another
  // button is down, the release of the left one is heard only as a move.
  for (const type of ['pointerleave', 'pointermove'] as const) {
    canvas.addEventListener(type, ({ pointerId, pointerType, buttons }) => {
      if (pointerId !== finger || pointerType !== 'mouse' || buttons & LEFT_BUTTON) return;
      finger = undefined;
      router.abort();
    });
  }
  follow('pointermove', ({ x, y }) => router.move(x, y));
  follow('pointerup', ({ x, y }) => router.end(x, y));
  follow('pointercancel', () => router.abort());

  const wheel = (event: WheelEvent) => {
    event.preventDefault();
    const unit = event.deltaMode === WheelEvent.DOM_DELTA_PIXEL ? 1 : PIXELS_PER_WHEEL_LINE;
    const from = toStage(event.clientX, event.clientY);
    const to = toStage(event.clientX + event.deltaX * unit, event.clientY + event.deltaY * unit);
    router.wheel(from.x, from.y, to.x - from.x, to.y - from.y);
  };
  canvas.addEventListener('wheel', wheel, { passive: false });
  // Without this, the mouse-down of a tap would take the focus from the text editor that the tap has just opened.
  for (const type of ['mousedown', 'contextmenu']) canvas.addEventListener(type, (event) => event.preventDefault());
}
