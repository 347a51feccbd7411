/*
 * Checks whom each aim selects, and in which order, on a field where both sides have the same six
 * heroes. The cases share one field, since these aims only read it.
 */
import { expect, it } from 'vitest';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { SeededRandom } from '#framework/util/SeededRandom';
import { fighterOf } from '#test/support/fighters';
import type { FoeAim, FriendAim } from '../tables';
import { Field } from './Field';
import type { Fighter } from './Fighter';

/** Six heroes by position, each with full life, current life and attack. */
const SIDE = [
  [900, 900, 30],
  [800, 200, 20],
  [100, 90, 60],
  [700, 600, 50],
  [600, 300, 10],
  [500, 500, 40],
] as const;

const fightersOf = (group: number) =>
  SIDE.map(([life, hp, attack], index) =>
    fighterOf(group, {
      pos: index + 1,
      hp,
      attrs: { [AttrNameConst.Player_hp_max]: life, [AttrNameConst.Player_dmg]: attack },
    }),
  );

const own = fightersOf(1);
const field = new Field([...own, ...fightersOf(2)], new SeededRandom(1), false);
const places = (fighters: readonly Fighter[]) => fighters.map(({ pos }) => pos).join('');

// Positions 1 to 3 are the front row, and 2 and 5 share a lane. Equal distances keep the order of
// position, hence "213". The aim `three` is absent because it draws lots.
it.each<[FoeAim, string, string]>([
  ['front', '2', '3'],
  ['back', '5', '6'],
  ['weakest', '3', '3'],
  ['strongest', '3', '3'],
  ['lane', '25', '36'],
  ['frontRow', '213', '321'],
  ['backRow', '546', '654'],
  ['all', '123456', '123456'],
])('a skill that aims at "%s" strikes %s from the second lane, and %s from the third', (aim, second, third) => {
  expect([own[1]!, own[5]!].map((caster) => places(field.foes(caster, aim)))).toEqual([second, third]);
});

// Need goes by the fraction of life left: 0.25, 0.5 and 0.86 for 2, 5 and 4. The caster, 3, has
// the highest attack, but `mightiest` leaves it out.
it.each<[FriendAim, string]>([
  ['self', '3'],
  ['neediest', '254'],
  ['mightiest', '46'],
  ['comrades', '12456'],
  ['party', '123456'],
])('a skill for "%s" helps %s', (aim, helped) => {
  expect(places(field.friends(own[2]!, aim))).toBe(helped);
});
