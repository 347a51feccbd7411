/*
 * Checks how a line-up is laid out by position, and how names and VIP levels are made fit to show.
 */
import { expect, test } from 'vitest';
import { int64 } from '#net/protocol';
import { TestServer } from '#test/support/TestServer';
import { lineUpIn } from './LineUpPreview';
import { nameMarkup, officeOf } from './looks';

test("a card's heroes stand on their positions, with gaps for the empty ones", () => {
  const card = new TestServer().enter().request(12064, { role_id: int64.from(90050), type: 1 });
  const [first, second] = card.hero_list;
  // Positions count from 1, so `pos` 5 fills index 4. The id 999 is expected to match no hero,
  // which leaves index 2 empty.
  const pos_list = [
    { pos: 5, id: first!.id },
    { pos: 2, id: second!.id },
    { pos: 3, id: 999 },
  ];
  const names = lineUpIn({ ...card, pos_list }).map((hero) => hero?.name ?? '');
  expect(names).toEqual(['', second!.name, '', '', first!.name, '']);
});

// The level 15 in `looks` is cut to 13.
test('a name cannot bring markup into rich text, and no VIP level lies beyond the styles', () => {
  expect(nameMarkup({ name: '<font size=99>', zone_id: 2 }, 'prefix')).toMatch(/^S2\.[^<>]+$/);
  expect(officeOf({ looks: [{ key: 5, val: 15 }] })).toBe(13);
});
