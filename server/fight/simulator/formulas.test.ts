/*
 * Checks the formulas for damage, dodging and healing by comparing fighters that differ in a few
 * attributes. Every series of rolls starts from the same seed, so a difference between two sums
 * comes from the attributes, the round or the kind of fight, not from luck.
 */
import { expect, it } from 'vitest';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { SeededRandom } from '#framework/util/SeededRandom';
import { fighterOf } from '#test/support/fighters';
import { Field } from './Field';
import { damageOf, dodges, healingOf } from './formulas';

/**
 * Both defences start at 500, so that a test can raise one of them to 900 and leave the other as
 * it is.
 */
const fighter = (group: number, attrs = {}) =>
  fighterOf(group, { attrs: { [Id.Player_phy_def]: 500, [Id.Player_spell_def]: 500, ...attrs } });

/** The total damage of a series of blows, with the same dice each time. */
function dealt(own = {}, theirs = {}, { spell = false, isDuel = false, round = 1 } = {}): number {
  const caster = fighter(1, own);
  const target = fighter(2, theirs);
  const field = new Field([caster, target], new SeededRandom(1), isDuel);
  field.round = round;
  const blows = Array.from({ length: 500 }, () => damageOf(field, caster, target, { power: 100, spell, keenness: 0 }));
  return blows.reduce((sum, { amount }) => sum + amount, 0);
}

it.each([
  ['damage', Id.Player_dmg_enhance, Id.Player_dmg_reduce],
  ['critical blows', Id.Player_crit_pro_per, Id.Player_again_crit_per],
  ['critical damage', Id.Player_critdmg, Id.Player_critdmg_reduce],
])('%s grows by the attribute of the one, and shrinks by that of the other', (_, more, less) => {
  const plain = dealt();
  expect(dealt({ [more]: 900 })).toBeGreaterThan(plain);
  expect(dealt({}, { [less]: 900 })).toBeLessThan(plain);
  // An attribute in the wrong hands changes nothing, and equal values on both sides cancel out:
  // 0.09 - 0.09 = 0. The sums match exactly because the dice are the same.
  expect([dealt({ [less]: 900 }), dealt({}, { [more]: 900 }), dealt({ [more]: 900 }, { [less]: 900 })]).toEqual([
    plain,
    plain,
    plain,
  ]);
});

it('each defence wards off its own kind of blow', () => {
  const shares = [false, true].map((spell) =>
    [Id.Player_phy_def, Id.Player_spell_def].map(
      (id) => dealt({}, { [id]: 900 }, { spell }) < dealt({}, {}, { spell }),
    ),
  );
  // The rows are physical and spell blows, the columns physical and spell defence.
  expect(shares).toEqual([
    [true, false],
    [false, true],
  ]);
});

it('what helps against players counts in their duels alone', () => {
  // The plain sum is no duel, yet serves for both cases, since without these attributes a duel
  // adds nothing.
  const changes = [true, false].map((isDuel) =>
    [
      dealt({ [Id.Player_pvp_dmg_enhance]: 900 }, {}, { isDuel }),
      dealt({}, { [Id.Player_pvp_dmg_reduce]: 900 }, { isDuel }),
    ].map((sum) => Math.sign(sum - dealt())),
  );
  expect(changes).toEqual([
    [1, -1],
    [0, 0],
  ]);
});

it('blows grow only after the third round', () => {
  // Tenths of the plain damage: 1 + 0.3 * (4 - 3) gives 13 in round 4, and 1 + 0.3 * 2 gives 16 in
  // round 5.
  expect([3, 4, 5].map((round) => Math.round((10 * dealt({}, {}, { round })) / dealt()))).toEqual([10, 13, 16]);
});

it('evasion lets a hero dodge, accuracy finds it all the same, and healing grows on both sides', () => {
  const dodged = (own = {}, theirs = {}) => {
    const caster = fighter(1, own);
    const target = fighter(2, theirs);
    const field = new Field([caster, target], new SeededRandom(1), false);
    return Array.from({ length: 1000 }).filter(() => dodges(field, caster, target)).length;
  };
  // 2000 stands for 0.2, which lifts the dodge chance from 0.03 to 0.23. The same accuracy takes
  // it back to 0.03.
  const evasion = { [Id.Player_evasion_pro_per]: 2000 };
  expect(dodged({}, evasion)).toBeGreaterThan(3 * dodged());
  expect(dodged({ [Id.Player_hitrate_pro_per]: 2000 }, evasion)).toBe(dodged());

  const healer = fighter(1, { [Id.Player_cure_pro_per]: 1000 });
  const patient = fighter(1, { [Id.Player_dosis_curativa_per]: 2000 });
  const plain = fighter(1);
  // The bonuses of both sides are added, not multiplied: 1 + 0.1 + 0.2 gives 130 rather than 132.
  expect([healingOf(plain, plain, 100), healingOf(healer, plain, 100), healingOf(healer, patient, 100)]).toEqual([
    100, 110, 130,
  ]);
});
