/*
 * Follows a series of three records from the first request to a refusal, with a spy in place of
 * the network.
 */
import { expect, test, vi } from 'vitest';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { RecordSeries } from './RecordSeries';

test('a series asks for its records in order, and a refused one leads straight to the result', () => {
  const sent = vi.spyOn(NetMgr.gInst(), 'sendMsg').mockReturnValue(true);
  const finish = vi.fn();
  const series = new RecordSeries(finish);
  const answer = (id: number, res: number) => series.answered({ res, record_id: int64.from(id) });

  series.start([7, 8, 9].map((id) => int64.from(id)));
  // Record 7 is pending, so the reply for 9 is ignored and leaves the queue as it was.
  expect([answer(9, 1), answer(7, 1)]).toEqual([false, true]);
  series.goOn();
  expect(sent.mock.calls).toEqual([7, 8].map((id) => [14318, { record_id: int64.from(id) }]));
  expect(finish).not.toHaveBeenCalled();
  // The refusal of 8 also drops 9, which was not requested yet.
  expect([answer(8, 0), series.isEmpty, finish.mock.calls.length]).toEqual([false, true, 1]);
});
