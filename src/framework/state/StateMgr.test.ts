/*
 * Steps the clock by hand and compares what the enter and leave actions have logged, frame by
 * frame.
 */
import { expect, test } from 'vitest';
import { clock } from '#engine';
import { EStateGroup, StateMgr } from './StateMgr';

test('one switch a frame: the last request wins, and one made by an action waits for the next', () => {
  const { start, update, login } = EStateGroup;
  const states = StateMgr.gInst();
  const log: string[] = [];
  const frame = () => {
    clock.step();
    // Empties the log as well, so that each check sees the actions of one frame only.
    return log.splice(0);
  };
  states.actions = {
    [start]: { enter: () => log.push('enter start') },
    [update]: { enter: () => states.setState(login), leave: () => log.push('leave update') },
    [login]: { enter: () => log.push('enter login'), leave: () => log.push('leave login') },
  };
  states.setState(start);
  states.setState(update);
  // `start` was replaced before the frame, so it is never entered. Entering `update` logs nothing,
  // but requests `login` for the next frame.
  expect([frame(), states.isCurState(update)]).toEqual([[], true]);
  expect(frame()).toEqual(['leave update', 'enter login']);
  states.setState(login);
  expect(frame()).toEqual(['leave login', 'enter login']);
});
