/*
 * Taps list rows by position while delayed answers replace the records, and checks which ids get
 * through. The steps share one clock and one list, so each depends on the times and taps before
 * it.
 */
import { expect, test } from 'vitest';
import { clock, stage } from '#engine';
import { defineSkin, List } from '#ui';
import { VRdBase } from './VRdBase';

const ROW_HEIGHT = 100;
const ANSWER_MS = 700;

interface Entry {
  id: number;
  taps: number;
}

class Row extends VRdBase.of(defineSkin('test/Row', { width: 300, height: ROW_HEIGHT }))<{
  id: number;
  taps: number;
}> {}

test('a tap reaches the record that was seen there, and each of several on one record counts', () => {
  const list = stage.addChild(new List<Entry>(Row));
  list.items = [1, 2, 3, 4].map((id) => ({ id, taps: 0 }));
  const tapped: number[] = [];
  list.on('itemTap', ({ id }) => {
    tapped.push(id);
    // Each answer brings new records. The second tap on a record removes it from the list.
    clock.after(ANSWER_MS, () => {
      // Every record becomes a new object, so only its id links it to the one that was tapped.
      const counted = list.items.map((item) => ({ ...item, taps: item.taps + Number(item.id === id) }));
      list.items = counted.filter(({ taps }) => taps < 2);
    });
  });
  const tapAfter = (ms: number, row = 0) => {
    clock.advance(ms);
    stage.touch.tap(100, (row + 0.5) * ROW_HEIGHT);
  };

  tapAfter(0);
  tapAfter(100);
  expect(tapped, 'quick taps on one record').toEqual([1, 1]);
  // The first two taps are answered at 700 and 800 ms, and the second answer removes record 1.
  // This tap comes at 850, 50 ms after record 2 moved up.
  tapAfter(ANSWER_MS + 50);
  expect(tapped, 'the next has just moved up').toEqual([1, 1]);
  tapAfter(0, 1);
  expect(tapped, 'a tap elsewhere').toEqual([1, 1, 3]);
  tapAfter(300);
  expect(tapped, 'it has been there for a moment').toEqual([1, 1, 3, 2]);

  // Lets the answers for 3 and 2 arrive before the press. Each has one tap, so both stay.
  clock.advance(ANSWER_MS);
  stage.touch.begin(100, 0.5 * ROW_HEIGHT);
  list.items = list.items.slice(1);
  stage.touch.end(100, 0.5 * ROW_HEIGHT);
  expect(tapped, 'it has moved beneath the finger').toEqual([1, 1, 3, 2]);
  list.removeFromParent();
});
