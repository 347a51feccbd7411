import { expect, test } from 'vitest';
import { clock, Shape, stage } from '#engine';
import { assign } from '#engine/assign';
import { acceptTap, notePrice } from './newPrice';

test('of taps that never pause, one in a second pays', () => {
  const button = stage.addChild(assign(new Shape().rect(0, 0, 100, 100), { touchable: true }));
  notePrice(button, 80);
  clock.advance(1500);
  const paid: number[] = [];
  for (let time = 0; time < 3000; time += 250) {
    if (acceptTap(button)) paid.push(time);
    clock.advance(250);
  }
  expect(paid).toEqual([0, 1000, 2000]);
});
