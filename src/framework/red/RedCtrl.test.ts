/*
 * Exercises the trees of red dots through the one shared controller. Before each test the
 * controller is emptied and gets a root with one page below it, and two leaves below the page, of
 * which one shows.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { RedCtrl } from './RedCtrl';

const red = RedCtrl.gInst();
const showing = (...keys: string[]) => keys.filter((key) => red.getRedDotIsShow(key));

beforeEach(() => {
  red.clearCtrlState();
  red.setRedDotState('page', 'root', true);
  red.setRedDotState('a', 'page', true);
  red.setRedDotState('b', 'page', false);
});

test('an inner node follows its children and no longer its own flag', () => {
  red.setRedDotState('a', 'page');
  expect(showing('root', 'page', 'a', 'b', 'unknown')).toEqual(['root', 'page', 'a']);
  red.setRedDotState('a', 'page', false);
  expect(showing('root', 'page', 'a', 'b')).toEqual([]);
  // With both leaves gone, the page still has an empty map of children, so its own true flag stays
  // without effect.
  red.destroyRedDot('a', 'page');
  red.destroyRedDot('b', 'page');
  expect(showing('root', 'page')).toEqual([]);
  expect(red.getRedDot('unknown', false)).toBeUndefined();
});

test('destroying a root takes its whole tree, and a leaf with two parents can be written again for both', () => {
  // Without a flag, 'a' stays true and just gains a second parent.
  red.setRedDotState('a', 'otherRoot');
  red.destroyRedDot('root');
  expect(['root', 'page', 'a', 'b'].filter((key) => red.getRedDot(key, false))).toEqual([]);
  // 'otherRoot' still holds the destroyed dot, which was set to false.
  expect(showing('otherRoot')).toEqual([]);
  // This creates a new dot for 'a' and puts it in place of the one that 'otherRoot' held.
  red.setRedDotState('a', 'otherRoot', true);
  expect(showing('root', 'otherRoot')).toEqual(['otherRoot']);
});

test('only a real change is announced', () => {
  const changed = vi.fn();
  red.model.on('change', changed);
  red.setRedDotState('a', 'page', true);
  // An empty key is ignored. The call before it repeats the existing state, and the one after it
  // finds no dot.
  red.setRedDotState('', 'page', true);
  red.destroyRedDot('unknown');
  expect(changed).not.toHaveBeenCalled();
  red.setRedDotState('b', 'page', true);
  expect(changed).toHaveBeenCalledOnce();
});
