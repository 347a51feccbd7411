/*
 * Moves the shared clock by hand, so that every value follows from the milliseconds it is given,
 * and checks the ease curves at fixed points. Running tweens sit in one set that outlives a test,
 * so looping ones have to be removed before the next test begins.
 */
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
  // Of these 100 ms the wait takes 50, `set` takes none and the last move gets 50. Halfway from 20
  // to 0.3 is 10.15.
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
  // The first pass takes 100 ms. The other 925 shrink modulo 100 to 25, a quarter of the way from
  // the remembered 0 to 360. The second loop has no length, so it runs once per tick.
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
  // The tick walks over a copy of the running tweens. The removed ones are still in it but run no
  // further steps, and the new one is not in it yet.
  clock.step(50);
  expect(target.x).toBe(0);
  clock.step(100);
  expect([target.x, never.mock.calls.length]).toEqual([100, 0]);
});

test('only what eases out is soon near its end', () => {
  const early = Object.entries(Ease).filter(([, ease]) => ease(0.5) > 0.6);
  // The lookbehind leaves out names such as `quadInOut`, which are only halfway at 0.5.
  const outward = Object.keys(Ease).filter((name) => /(?<!In)Out$/.test(name));
  expect(early.map(([name]) => name)).toEqual(outward);
});

test('each ease goes all the way, and is where it should be at each quarter', () => {
  const quarters: Record<keyof typeof Ease, [number, number, number]> = {
    linear: [0.25, 0.5, 0.75],
    quadIn: [0.0625, 0.25, 0.5625],
    quadOut: [0.4375, 0.75, 0.9375],
    quadInOut: [0.125, 0.5, 0.875],
    cubicIn: [0.015625, 0.125, 0.421875],
    quintIn: [0.000977, 0.03125, 0.237305],
    quintOut: [0.762695, 0.96875, 0.999023],
    sineIn: [0.07612, 0.292893, 0.617317],
    sineOut: [0.382683, Math.SQRT1_2, 0.92388],
    sineInOut: [0.146447, 0.5, 0.853553],
    circOut: [0.661438, 0.866025, 0.968246],
    backOut: [0.81741, 1.087698, 1.064137],
    backInOut: [-0.099682, 0.5, 1.099682],
    bounceOut: [0.472656, 0.765625, 0.972656],
  };
  const near = (way: number) => expect.closeTo(way, 5);
  for (const [name, ease] of Object.entries(Ease))
    expect([0, 0.25, 0.5, 0.75, 1].map(ease), name).toEqual([0, ...quarters[name as keyof typeof Ease], 1].map(near));
});
