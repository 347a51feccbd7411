/*
 * Writes raw documents with `put`, which skips the defaults, then reads them back through the
 * states' accessors to see how saved values and defaults combine.
 */
import { expect, test } from 'vitest';
import { TestServer } from '#test/support/TestServer';
import { defineCollection, defineState } from '../core';
import { role } from '../role/role';

const stall = defineState('test.stall', () => ({ draws: { used: 0, free: 1 }, offers: [7, 8] }));
const halls = defineCollection('test.halls', 1, () => ({ id: 0, today: { visits: 0, rites: 0 } }));

test('an old save takes the fields that were added since, at any depth, and a list that was emptied stays empty', () => {
  const server = new TestServer([role]);
  // Without `jade`, the record looks like one saved before that field existed.
  const { rid, jade: _added, ...oldRole } = server.enter().role;
  server.game.transact(({ documents }) => {
    documents.put('roles', rid, { ...oldRole, rid });
    // The saved 3 must win over the default 0, and the missing `free` must come back as 1.
    documents.put('test.stall', rid, { draws: { used: 3 }, offers: [] });
    documents.put('test.halls', 1, { id: 1, today: { visits: 2 } });
  });
  const player = server.enter();
  expect(player.last(12011).jade).toBe(0);
  expect(player.act((self) => stall.of(self))).toEqual({ draws: { used: 3, free: 1 }, offers: [] });
  expect(player.act(({ world }) => halls.all(world))).toEqual([{ id: 1, today: { visits: 2, rites: 0 } }]);
});

// The first row damages the whole document, the second only the nested `draws`; its empty `offers`
// is valid, as the default there is a list.
test.each([
  ['test.stall', []],
  ['draws', { draws: [], offers: [] }],
])('a list in place of the record %s is refused, since all that is added to it would be lost', (key, damaged) => {
  const player = new TestServer([role]).enter();
  player.act(({ world, id }) => world.documents.put('test.stall', id, damaged));
  expect(() => player.act((self) => stall.of(self))).toThrow(`"${key}" holds a list in place of a record`);
});
