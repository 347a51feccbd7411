/*
 * Drives the shared `clock` by `step` alone, so no real time passes. Its time carries over from
 * test to test, so the expectations count calls and elapsed time, and `owner` ties each test's
 * callbacks together for removal afterwards.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { clock } from './Clock';

const owner = {};
afterEach(() => clock.offOwner(owner));

test('after a stall a repeating timer fires once and keeps its beat, while a steady one catches up', () => {
  const once = vi.fn();
  const repeating = vi.fn();
  const steady = vi.fn();
  clock.after(100, once, owner);
  clock.every(100, repeating, owner);
  clock.everySteady(100, steady, owner);
  const counts = (ms: number) => {
    clock.step(ms);
    return [once, repeating, steady].map((callback) => callback.mock.calls.length);
  };
  // The second step brings the timers to 350 ms: three periods end and 50 ms remain. The repeating
  // timer fires once for them, the steady one three times. Another 50 ms completes the next period
  // for both.
  expect([counts(99), counts(251), counts(50)]).toEqual([
    [0, 0, 0],
    [1, 1, 3],
    [1, 2, 4],
  ]);
});

test('a pause holds ticks and timers, but not the time of day or steady timers', () => {
  const tick = vi.fn();
  const timer = vi.fn();
  const steady = vi.fn();
  clock.manual(5000);
  clock.addTick(tick, owner);
  clock.after(100, timer, owner);
  clock.everySteady(500, steady, owner);
  clock.pause();
  clock.step(1000);
  clock.resume();
  clock.step(60);
  // The steady timer fires twice within the paused 1000 ms. The other timer has counted only 60 of
  // its 100 ms.
  expect([tick.mock.calls.map(([ms]) => ms), timer.mock.calls.length, steady.mock.calls.length]).toEqual([[60], 0, 2]);
  expect(clock.date()).toBe(6060);
});

test('what a tick removes does not run in it, and what it adds waits for the next', () => {
  const removed = vi.fn();
  const added = vi.fn();
  clock.after(
    0,
    () => {
      clock.removeTick(removed, owner);
      // `later` is declared below, but this runs only in `step`, when it is set.
      later.cancel();
      clock.addTick(added, owner);
    },
    owner,
  );
  const later = clock.after(0, removed, owner);
  clock.addTick(removed, owner);
  clock.step();
  expect(added).not.toHaveBeenCalled();
  clock.step();
  expect([added.mock.calls.length, removed.mock.calls.length]).toEqual([1, 0]);
});

test('a tick that is removed leaves those of the same owner to be found', () => {
  const kept = vi.fn();
  const removed = vi.fn();
  for (const tick of [kept, removed]) clock.addTick(tick, owner);
  clock.removeTick(removed, owner);
  // This must find the running ticker; a second one would call `kept` twice.
  clock.addTick(kept, owner);
  clock.step();
  clock.offOwner(owner);
  clock.step();
  expect([kept.mock.calls.length, removed.mock.calls.length]).toEqual([1, 0]);
});
