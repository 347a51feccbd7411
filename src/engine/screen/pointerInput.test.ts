/*
 * Drives the pointer listeners with made-up events and compares the order of the router calls they
 * cause. Each row of the table gives one event that comes between the press and the release.
 */
import { expect, test } from 'vitest';
import { assign } from '../assign';
import type { TouchRouter } from '../touch/TouchRouter';
import { listenToPointer } from './pointerInput';

class Canvas extends EventTarget {
  setPointerCapture(): void {}
}

test.each([
  ['ends when the pointer comes back without a button', 'mouse', 'pointermove', 0, ['begin', 'abort']],
  ['ends when a menu makes the pointer leave', 'mouse', 'pointerleave', 0, ['begin', 'abort']],
  ['ends with the left button, though the right one is still down', 'mouse', 'pointermove', 2, ['begin', 'abort']],
  ['goes on while the mouse is dragged out of the window', 'mouse', 'pointerleave', 1, ['begin', 'end']],
  ['goes on for a finger, which has no buttons', 'touch', 'pointermove', 0, ['begin', 'move', 'end']],
])('a press whose release may go unheard %s', (_, pointerType, type, buttons, expected) => {
  const heard: string[] = [];
  const note = (name: string) => () => heard.push(name);
  const router = { begin: note('begin'), move: note('move'), end: note('end'), abort: note('abort') };
  const canvas = new Canvas();
  listenToPointer(canvas as unknown as HTMLCanvasElement, router as unknown as TouchRouter, (x, y) => ({ x, y }));
  const raise = (name: string, buttons: number) =>
    canvas.dispatchEvent(
      assign(new Event(name) as PointerEvent, { pointerId: 1, pointerType, isPrimary: true, button: 0, buttons }),
    );
  raise('pointerdown', 1);
  raise(type, buttons);
  // After an abort the pointer is no longer followed, so this release must add no "end".
  raise('pointerup', 0);
  expect(heard).toEqual(expected);
});
