/*
 * Checks the rules that the hand-written cast tables must keep as rows are added or changed.
 */
import { expect, it } from 'vitest';
import { cast } from './cast.data';

it('gives everybody an id, a name and a look of their own', () => {
  for (const key of ['id', 'name', 'recipe'] as const) {
    // Comparing the JSON text catches two recipes with equal contents, which as separate objects
    // would count as different in the set.
    expect(new Set(cast.map((member) => JSON.stringify(member[key]))).size, key).toBe(cast.length);
  }
});

it.each([1, 2, 3, 4])('gives realm %i twelve heroes or more, every career, a healer and every base star', (realm) => {
  // Realm 4 also holds the enemies and bosses, who must not count here.
  const own = cast.filter((member) => member.realm === realm && (member.kind === 'hero' || member.kind === 'material'));
  const heroes = own.filter(({ kind }) => kind === 'hero');
  expect(heroes.length).toBeGreaterThanOrEqual(12);
  expect(new Set(heroes.map(({ career }) => career))).toEqual(new Set([1, 2, 3, 4]));
  expect(heroes.some(({ heals }) => heals)).toBe(true);
  // Materials count for the stars, since some realms have no heroes of 1 or 2 stars.
  expect(new Set(own.map(({ star }) => star))).toEqual(new Set([1, 2, 3, 4, 5]));
});
