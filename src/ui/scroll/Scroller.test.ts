/*
 * Drives nested scrollers with scripted touches and a stepped clock, and checks the offsets they
 * end at. The outer one is 200 units high by default and holds a page 2000 high: a strip of 100
 * that scrolls sideways, above a block of 1900. `drag` spaces its moves evenly, 16 ms apart, so
 * throw speeds and pulls past an end can be worked out.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { clock, liveCounts, stage } from '#engine';
import { Component, column, defineSkin, rect, Scroller, type ScrollerProps, scroller } from '#ui';

function setUp(props?: ScrollerProps) {
  const strip = scroller('strip', { direction: 'horizontal', width: 200, height: 100 }, rect('', { width: 600 }));
  const page = column('page', strip, rect('block', { width: 200, height: 1900 }));
  const view = stage.addChild(new Component(defineSkin('t', scroller('outer', { size: 200, ...props }, page))));
  clock.step();
  return view.parts;
}

/** Drags in ten frames. Unless `thrown`, the finger rests before it is lifted. */
function drag([x, y]: [number, number], [byX, byY]: [number, number], thrown = false): void {
  stage.touch.begin(x, y);
  for (let step = 1; step <= 10; step++) {
    clock.step(16);
    stage.touch.move(x + (byX * step) / 10, y + (byY * step) / 10);
  }
  // The pause outlasts the 100 ms of moves from which a throw takes its speed, so no glide
  // follows.
  if (!thrown) clock.advance(200);
  stage.touch.end(x + byX, y + byY);
}

afterEach(() => stage.removeChildren());

it('takes a drag from what was pressed, but leaves it a tap', () => {
  const { outer, block } = setUp();
  const tapped = vi.fn();
  block.on('tap', tapped);
  drag([50, 190], [0, -60]);
  clock.advance(500);
  expect([outer.scrollY, tapped.mock.calls.length]).toEqual([60, 0]);
  drag([50, 190], [0, -5]);
  expect([outer.scrollY, tapped.mock.calls.length]).toEqual([60, 1]);
});

it('glides after a throw, ends once, and leaves nothing running', () => {
  const { outer } = setUp();
  const ended = vi.fn();
  outer.on('changeEnd', ended);
  const before = liveCounts();
  drag([50, 190], [0, -160], true);
  clock.advance(5000);
  // 160 units in 160 ms is a speed of 1. Friction lets that glide run about 326 units further, to
  // about 486.
  expect(outer.scrollY).toBeGreaterThan(400);
  expect(ended).toHaveBeenCalledOnce();
  expect(liveCounts()).toEqual(before);
});

it('stops under a finger without tapping, and stops off the stage', () => {
  const { outer, block } = setUp();
  const tapped = vi.fn();
  block.on('tap', tapped);
  drag([50, 190], [0, -160], true);
  // The glide is faster than 0.2, so this press only stops it. The offset stays at 160 and `block`
  // gets no tap.
  stage.touch.tap(50, 150);
  clock.advance(1000);
  expect([outer.scrollY, tapped.mock.calls.length]).toEqual([160, 0]);
  drag([50, 190], [0, -160], true);
  stage.removeChildren();
  expect(clock.owners().ticks).toEqual([]);
});

it.each([
  [true, [-40, -60]],
  [false, [0, 0]],
])('past the start, and on from there, with bounces %s', (bounces, pulledTo) => {
  // Past the start, the content moves 0.4 as far as the finger: 100 gives -40. The next grab turns
  // -40 back into a pull of -100, so 50 more makes -150, shown as -60.
  const { outer } = setUp({ bounces });
  const pulled = [100, 50].map((by) => {
    drag([50, 110], [0, by]);
    return outer.scrollY;
  });
  expect(pulled).toEqual(pulledTo);
  clock.advance(1000);
  expect(outer.scrollY).toBe(0);
});

it('gives a drag and the wheel to the scroller that runs that way', () => {
  const { outer, strip } = setUp();
  drag([190, 90], [-150, -30]);
  expect([strip.scrollX, outer.scrollY]).toEqual([150, 0]);
  drag([190, 90], [-10, -30]);
  stage.touch.wheel(20, 20, 0, 15);
  expect([strip.scrollX, outer.scrollY]).toEqual([150, 45]);
});

it('keeps an offset within content that has just changed', () => {
  const { outer, block, page } = setUp();
  block.height = 5000;
  outer.scrollY = 9999;
  expect(page.y).toBe(-4900);
  block.height = 150;
  clock.step();
  expect(outer.scrollY).toBe(50);
});

it('cuts off only what has been scrolled out', () => {
  const { outer } = setUp();
  // An edge below 0 means that the clip reaches beyond the scroller there, as nothing has been
  // scrolled out on that side.
  const dot = () => [outer.clip?.x, outer.clip?.y].map((edge) => (edge ?? 0) < 0);
  expect(dot()).toEqual([true, true]);
  outer.scrollY = 100;
  expect(dot()).toEqual([true, false]);
  expect((outer.clip?.y ?? 0) + (outer.clip?.height ?? 0)).toBe(200);
  outer.scrollToEnd();
  expect((outer.clip?.y ?? 0) + (outer.clip?.height ?? 0)).toBeGreaterThan(200);
});

it('keeps a target in place, whatever the player does, while the target is shown', () => {
  const { outer, strip, block } = setUp();
  // Scrolls by 120 if nothing holds the target: 60 by drag and 60 by wheel.
  const push = () => {
    drag([50, 190], [0, -60]);
    stage.touch.wheel(50, 190, 0, 60);
    return outer.scrollY;
  };
  drag([50, 190], [0, -160], true);
  Scroller.keepInPlace(block);
  clock.advance(1000);
  expect([outer.scrollY, push()]).toEqual([160, 160]);
  // Code can still set the offset, and the strip still scrolls, as it doesn't contain the target.
  outer.scrollY = 0;
  drag([190, 50], [-60, 0]);
  expect([outer.scrollY, strip.scrollX]).toEqual([0, 60]);
  block.visible = false;
  // While `block` is hidden, the strip alone must leave room for the 120: 900 - 200 = 700.
  strip.height = 900;
  expect(push()).toBe(120);
  block.visible = true;
  expect(push()).toBe(120);
  Scroller.keepInPlace(undefined);
  expect(push()).toBe(240);
});
