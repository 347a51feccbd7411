/*
 * Checks the pure rules for schemes without a client or server: who wears a scheme, which name is
 * proposed, and whether an edit changed anything.
 */
import { expect, test } from 'vitest';
import { emptyEntry, proposedName, sameBags, schemeOf } from './schemeRules';

/**
 * An id of 0 also gives a base id of 0, which makes the position empty. For example, `bag(2, 1)`
 * is item 9030020 on 关羽.
 */
const bag = (id: number, hero_id = 0) => ({
  ...emptyEntry(id),
  id,
  base_id: id && 9030000 + 10 * id,
  hero_id,
  hero_name: ['', '关羽', '刘备'][hero_id]!,
  src_type: 0,
});

test.each([
  ['all on the hero', [bag(1, 1), bag(0), bag(2, 1)], '(关羽)', true],
  ['one more than the hero wears', [bag(1, 1), bag(2, 1), bag(3)], '', false],
  ['one fewer', [bag(1, 1)], '(关羽)', false],
  ['on two heroes', [bag(1, 1), bag(4, 2)], '', false],
  ['all sold', [bag(0)], '', false],
])('a scheme with bags %s', (_, jinnang_list, hero_name, isCur) => {
  const scheme = { id: 1, name: '', time: '', use_hero_id: 0, jinnang_list };
  // The hero wears bags 1 and 2. With bag 1 alone the scheme still has one wearer, but 1 bag
  // against 2 worn isn't current.
  expect(schemeOf(scheme, { id: 1, jinnang_list: [{ id: 1 }, { id: 2 }] })).toMatchObject({ hero_name, isCur });
});

test('the proposed name is the first free number up to 20', () => {
  const named = (numbers: number[]) => numbers.map((number) => ({ name: String(number) }));
  expect(proposedName(named([1, 2, 4]))).toBe('3');
  // The keys 0 to 20 take all twenty proposals.
  expect(proposedName(named([...Array(21).keys()]))).toBeUndefined();
});

test('an edit has changed when a bag was added or replaced', () => {
  const before = [bag(1), bag(0)];
  expect(
    [
      [bag(0), bag(1)],
      [bag(2), bag(0)],
      [bag(1), bag(2)],
    ].map((after) => sameBags(before, after)),
  ).toEqual([true, false, false]);
});
