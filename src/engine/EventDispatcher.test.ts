/*
 * Checks the order in which listeners run, how owners keep registrations apart, and what happens
 * when a listener changes the registrations or throws during an event. Each test gets its own
 * dispatcher and `heard` list from `setUp`, and compares what the listeners wrote there.
 */
import { expect, test } from 'vitest';
import { EventDispatcher } from './EventDispatcher';
import { onReport } from './report';

function setUp() {
  const source = new EventDispatcher<{ ping: undefined; pair: [count: number, name: string] }>();
  const heard: string[] = [];
  // Each call of `note` makes a new function, so a test that registers or removes the same
  // listener twice must keep it in a variable.
  return { source, heard, note: (name: string) => () => heard.push(name) };
}

test('listeners run by priority, then in order, and a repeated registration counts once', () => {
  const { source, heard, note } = setUp();
  const first = note('first');
  source.on('ping', note('low'), null, -1);
  source.on('ping', first);
  source.on('ping', note('second'));
  source.on('ping', first);
  source.once('ping', note('high'), null, 5);
  source.emit('ping');
  source.emit('ping');
  expect(heard.join(' ')).toBe('high first second low first second low');
});

test('one method serves several owners, and each is removed alone', () => {
  const { source, heard } = setUp();
  function listener(this: { name: string }, count: number, name: string) {
    heard.push(`${this.name}${count}${name}`);
  }
  const owners = [{ name: 'a' }, { name: 'b' }, { name: 'c' }] as const;
  for (const owner of owners) source.on('pair', listener, owner);
  source.off('pair', listener, owners[0]);
  source.offOwner(owners[2]);
  source.emit('pair', 1, 'x');
  expect(heard).toEqual(['b1x']);
});

test('during an event a removal holds at once, an addition waits, and "once" survives re-entry', () => {
  const { source, heard, note } = setUp();
  const removed = note('removed');
  // The removal marks an entry that the running loop still checks, while the addition goes into a
  // new list that this loop doesn't read.
  source.on('ping', () => {
    source.off('ping', removed);
    source.on('ping', note('added'));
  });
  source.on('ping', removed);
  source.once('pair', () => {
    heard.push('once');
    // The listener is unregistered before it is called; otherwise this nested event would call it
    // again without end.
    source.emit('pair', 0, '');
  });
  source.emit('ping');
  source.emit('pair', 0, '');
  expect(heard).toEqual(['once']);
});

test('a listener that throws is reported and the next still runs', () => {
  const { source, heard, note } = setUp();
  const stop = onReport(({ message }) => heard.push(message));
  // Parsing an incomplete object throws a SyntaxError.
  source.on('ping', () => JSON.parse('{'));
  source.on('ping', note('next'));
  source.emit('ping');
  stop();
  expect(heard).toEqual(['A listener of "ping" failed', 'next']);
});
