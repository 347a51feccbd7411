/*
 * Feeds `Pace` simulated frame times and checks which frames it lets through, both at steady
 * display rates with jitter and when frames go missing.
 */
import { expect, test } from 'vitest';
import { Pace } from './Pace';

test.each([
  [30, 1],
  [60, 1],
  [75, 1],
  [90, 1],
  [100, 1],
  [120, 2],
  [144, 2],
  [240, 3],
])('a display of %i Hz shows one frame in %i, however unevenly they come', (rate, every) => {
  const pace = new Pace();
  const due: number[] = [];
  for (let frame = 0; frame < 5000; frame++) {
    // Cycles through 0, 3, 2 and 1 ms.
    const lateness = (frame * 7919) % 4;
    if (pace.isDue(Math.round((frame * 1000) / rate + lateness))) due.push(frame);
  }
  // The first second is for finding out how fast the display is.
  const settled = due.filter((frame) => frame > rate);
  expect(new Set(settled.slice(1).map((frame, index) => frame - (settled[index] ?? 0)))).toEqual(new Set([every]));
});

test('a phone of 120 Hz keeps to 60 pictures a second while it misses one frame in ten', () => {
  const pace = new Pace();
  let due = 0;
  for (let frame = 0; frame < 1320; frame++) {
    // The misses stretch the average gap from 8.3 to about 9.3 ms, between the two limits of
    // `Pace`. Counting starts after one second and covers ten.
    const isMissed = frame > 120 && frame % 10 === 0;
    if (!isMissed && pace.isDue((frame * 1000) / 120) && frame > 120) due++;
  }
  expect(due).toBeLessThanOrEqual(600);
});
