import { expect, test } from 'vitest';
import { clock, Shape, stage } from '#engine';
import { assign } from '#engine/assign';
import { acceptTap, notePrice } from './newPrice';

function payButton() {
  const button = stage.addChild(assign(new Shape().rect(0, 0, 100, 100), { touchable: true }));
  const paid: number[] = [];
  const start = clock.now();
  button.on('tap', () => acceptTap(button) && paid.push(clock.now() - start));
  return { button, paid };
}

test('of taps that never pause, one in a second pays', () => {
  const { button, paid } = payButton();
  notePrice(button, 80);
  clock.advance(1500);
  for (let tap = 0; tap < 12; tap++) {
    stage.touch.tap(50, 50);
    clock.advance(250);
  }
  expect(paid).toEqual([1500, 2500, 3500]);
});

test.each([
  [1, 400],
  [1, 3000],
  [2, 3000],
])('a price that rose behind %i x %i ms of rewards has to be in sight first', (rewards, shown) => {
  const { button, paid } = payButton();
  notePrice(button, 0);
  stage.touch.tap(50, 50);
  notePrice(button, 1);
  for (let count = 0; count < rewards; count++) {
    const reward = stage.addChild(assign(new Shape().rect(0, 0, 300, 300), { touchable: true }));
    reward.on('tap', () => reward.removeFromParent());
    clock.advance(shown, 100);
    stage.touch.tap(250, 250);
  }
  for (const pause of [400, 400, 400]) {
    clock.advance(pause, 100);
    stage.touch.tap(50, 50);
  }
  expect(paid).toEqual([0, rewards * shown + 1200]);
});
