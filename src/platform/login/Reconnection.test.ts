/*
 * Plays a series of lost connections through `Reconnection` on the engine's clock, with
 * `connectServer` replaced by a stub that fails each attempt. The log records each try and each
 * question to the player in whole seconds since the start, so one list shows both the order and
 * the pauses.
 */
import { expect, test, vi } from 'vitest';
import { clock } from '#engine';
import { ViewMgr } from '#framework/view/ViewMgr';
import { NetMgr } from '#net/NetMgr';
import { Reconnection } from './Reconnection';

test('the first attempt comes at once, further ones after a pause, and then the player is asked', () => {
  const start = clock.now();
  const log: string[] = [];
  const note = (what: string) => log.push(`${what} after ${Math.round((clock.now() - start) / 1000)} s`);
  const reconnection = new Reconnection();
  // A random value of 0.5 cancels the spread, so each pause is exactly 2000 ms.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.5);
  vi.spyOn(ViewMgr.gInst(), 'showUpView').mockImplementation((id) => void (id === 'disconnectUi' && note('asked')));
  vi.spyOn(NetMgr.gInst(), 'connectServer').mockImplementation(() => {
    note('tried');
    clock.after(0, () => reconnection.connectionLost());
  });
  reconnection.connectionLost();
  clock.advance(30_000);
  // The budget ends at 7 s, but it is checked when an attempt fails. The failure at 6 s therefore
  // still leads to a try at 8 s, and the failure of that one brings the question.
  expect(log).toEqual([
    'tried after 0 s',
    'tried after 2 s',
    'tried after 4 s',
    'tried after 6 s',
    'tried after 8 s',
    'asked after 8 s',
  ]);

  reconnection.reconnectServer();
  expect(log.at(-1), 'when the player tries again').toBe('tried after 30 s');
  clock.advance(1000);
  reconnection.end();
  clock.advance(30_000);
  expect(log.at(-1), 'when the player has left during a pause').toBe('tried after 30 s');

  // All lose the connection at the same moment, and must not come back at the same moment.
  const tries = [0, 0.999].map((luck) => {
    random.mockReturnValue(luck);
    const before = log.length;
    reconnection.connectionLost();
    clock.advance(2000);
    reconnection.end();
    return log.length - before;
  });
  // With 0 the pause is 1500 ms, so a second try fits into the 2000 ms. With 0.999 it is about
  // 2499 ms, and just the immediate try is seen.
  expect(tries).toEqual([2, 1]);
});
