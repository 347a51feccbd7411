import { expect, test, vi } from 'vitest';
import { clock } from './Clock';
import { Ease } from './Ease';
import { Tween } from './Tween';

test('a chain hands left-over time on, starts each move where the last ended, and ends exactly', () => {
  const target = { x: 10, y: 0, shown: false };
  const done = vi.fn();
  Tween.of(target).to({ x: 20 }, 100).wait(50).set({ shown: true }).to({ x: 0.3 }, 100, Ease.backInOut).call(done);
  Tween.of(target).to({ y: 100 }, 200, Ease.quadIn);
  clock.step(100);
  expect(target).toEqual({ x: 20, y: 25, shown: false });
  clock.step(100);
  expect(target).toEqual({ x: expect.closeTo(10.15), y: 100, shown: true });
  clock.advance(500);
  expect([target.x, done.mock.calls.length, Tween.targets()]).toEqual([0.3, 1, []]);
});

test('a loop starts over from its first values and does not replay the passes of a stall', () => {
  const target = { turn: 0 };
  const passed = vi.fn();
  const instant = vi.fn();
  Tween.of(target, { loop: true }).to({ turn: 360 }, 100).call(passed);
  Tween.of(target, { loop: true }).call(instant);
  clock.step(1025);
  Tween.remove(target);
  expect([target.turn, passed.mock.calls.length, instant.mock.calls.length]).toEqual([90, 1, 1]);
});

test('a call may remove all tweens of its target and start a new one, which begins with the next tick', () => {
  const target = { x: 0 };
  const never = vi.fn();
  Tween.of(target)
    .call(() => {
      Tween.remove(target);
      Tween.of(target).to({ x: 100 }, 100);
    })
    .call(never);
  Tween.of(target).call(never);
  clock.step(50);
  expect(target.x).toBe(0);
  clock.step(100);
  expect([target.x, never.mock.calls.length]).toEqual([100, 0]);
});

test('only what eases out is soon near its end', () => {
  const early = Object.entries(Ease).filter(([, ease]) => ease(0.5) > 0.6);
  const outward = Object.keys(Ease).filter((name) => /(?<!In)Out$/.test(name));
  expect(early.map(([name]) => name)).toEqual(outward);
});
