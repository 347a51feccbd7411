import { expect, test } from 'vitest';
import { clock } from '#engine';
import { onReport } from '#engine/report';
import { Schedule } from './Schedule';

const schedule = Schedule.gInst();

test('a timer runs its count and then lets go of the clock', () => {
  const start = clock.now();
  const times: number[] = [];
  schedule.timesCall(1000, 3, () => times.push(clock.now() - start));
  clock.advance(5000, 100);
  expect(times).toEqual([1000, 2000, 3000]);
  expect(clock.owners().ticks).not.toContain(schedule);
});

test('frame calls run first, then the newest timer; a failure is reported and stops nothing', () => {
  const order: string[] = [];
  const stop = onReport(() => order.push('reported'));
  const late = () => order.push('late');
  const frame = () => {
    order.push('frame');
    schedule.removeFrameCall(frame);
    schedule.addFrameCall(late);
  };
  const removed = schedule.onceCall(0, () => order.push('removed'));
  schedule.onceCall(0, () => order.push('older'));
  schedule.onceCall(0, () => {
    schedule.removeTimesCall(removed);
    throw new Error('broken');
  });
  schedule.addFrameCall(frame);
  clock.step();
  expect(order).toEqual(['frame', 'reported', 'older']);
  clock.step();
  expect(order.at(-1)).toBe('late');
  schedule.removeFrameCall(late);
  stop();
});

test('a stall is caught up one run a tick, and time in the background does not count', () => {
  let runs = 0;
  const id = schedule.timesCall(1000, 0, () => runs++);
  const after = (ms: number) => {
    clock.step(ms);
    return runs;
  };
  expect([after(2500), after(16), after(16), after(468)]).toEqual([1, 2, 2, 3]);
  clock.pause();
  clock.step(60_000);
  clock.resume();
  schedule.exeResume();
  expect([after(900), after(100)]).toEqual([3, 4]);
  schedule.removeTimesCall(id);
});
