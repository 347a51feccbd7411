/*
 * Casts skills and adds buffs on a small hand-made field, then checks life, rage, shields and
 * buffs directly on the fighters. `scene` builds a new field with the same seed each time, so two
 * scenes roll the same dice and their blows can be compared. The rules of the skills are passed in
 * as options, while the buffs come from the built tables, which must therefore be loaded first.
 */
import { beforeAll, expect, it } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { EBuffActType } from '#fight/FightConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { SeededRandom } from '#framework/util/SeededRandom';
import { fighterOf } from '#test/support/fighters';
import { buffRules, type Extra } from '../tables';
import { addBuff, ageBuffs, cleanse, tickBuffs } from './buffs';
import { cast } from './cast';
import { Field } from './Field';

beforeAll(useBuiltTables);

/** A caster at half life, a living and a fallen comrade, and a foe with this much life. */
function scene(life = 10_000) {
  const caster = fighterOf(1, { hp: 5000 });
  const comrade = fighterOf(1, { pos: 2 });
  const fallen = fighterOf(1, { pos: 3, hp: 0 });
  const foe = fighterOf(2, { hp: life });
  const field = new Field([caster, comrade, fallen, foe], new SeededRandom(1), false);
  field.round = 1;
  // Strikes the foe with a bare rule of 100 percent power plus the given extras, and returns the
  // life it lost. Passing `rule` bypasses the skill table and the caster's passives.
  const strike = (...extras: Extra[]) => {
    const rule = { heals: false, aim: 'front', spell: false, power: 100, extras } as const;
    const { hp } = foe;
    cast(field, { caster, skillId: 0, actionType: 1 }, 0, { rule });
    return hp - foe.hp;
  };
  return { caster, comrade, fallen, foe, field, strike };
}

it('a skill does beside its blow what it is known for', () => {
  const plain = scene().strike();
  expect(plain).toBeGreaterThan(900);
  // A keenness of 100 percent makes the critical blow certain, hence the factor 1.5. The precision
  // of -1 allows a difference of 5, because amounts are rounded.
  expect(scene().strike({ kind: 'keen', critical: 100 })).toBeCloseTo(1.5 * plain, -1);
  // The finishing bonus needs less than half life. Of 10000, 4999 is just below and gets double
  // power, while 5000 is exactly half and gets nothing.
  const finishing = [4999, 5000].map((life) => scene(life).strike({ kind: 'finish', bonus: 100 }));
  expect(finishing[0]).toBeCloseTo(2 * plain, -1);
  expect(finishing[1]).toBe(plain);

  const { caster, comrade, fallen, foe, strike } = scene();
  strike(
    { kind: 'drain', share: 50 },
    { kind: 'sap', anger: 1, chance: 100 },
    { kind: 'rouse', anger: 2, on: 'comrades' },
    { kind: 'shield', power: 30, on: 'party' },
    { kind: 'revive', life: 40 },
  );
  // The caster starts at half life so that the drained life has room and is not cut off at the
  // maximum.
  expect(caster.hp).toBe(5000 + Math.round(plain / 2));
  expect([caster, comrade, foe].map(({ anger, shield }) => [anger, shield])).toEqual([
    [2, 300],
    [4, 300],
    [1, 0],
  ]);
  expect([fallen.hp, fallen.anger]).toEqual([4000, 0]);
});

it("a healing goes by the healer's attack", () => {
  const healer = fighterOf(1);
  const patient = fighterOf(1, { pos: 2, hp: 1000, attrs: { [AttrNameConst.Player_dmg]: 10 } });
  const field = new Field([healer, patient, fighterOf(2)], new SeededRandom(1), false);
  const rule = { heals: true, aim: 'comrades', power: 200, extras: [] } as const;
  cast(field, { caster: healer, skillId: 0, actionType: 1 }, 0, { rule });
  // 200 percent of an attack of 1000 restores 2000, or 3000 if the heal is critical, on top of the
  // 1000 the patient has.
  expect([3000, 4000]).toContain(patient.hp);
});

it('a buff lasts so many turns of its bearer, works in each, and does not pile up', () => {
  for (const [id, { turns, harmful, tick, type }] of Object.entries(buffRules.value ?? {})) {
    const { caster, foe, field } = scene(5000);
    for (let times = 0; times < 2; times++) addBuff(field, caster, foe, Number(id));
    expect(foe.buffs).toHaveLength(1);
    let change = 0;
    if (tick) change = harmful ? -1 : 1;
    for (let turn = 0; turn < turns; turn++) {
      const { hp } = foe;
      expect(foe.has(type)).toBe(true);
      // The tick has to come before the ageing, as in a real turn. With the order reversed, the
      // buff would be gone before its last tick.
      tickBuffs(field, foe);
      ageBuffs(field, foe);
      expect(Math.sign(foe.hp - hp)).toBe(change);
    }
    expect(foe.has(type)).toBe(false);
  }
});

it('a cleansing takes only what harms, and whoever cannot be held shakes a control off', () => {
  const { caster, comrade, field } = scene();
  const idOf = (type: number) =>
    Number(Object.entries(buffRules.value ?? {}).find(([, rule]) => rule.type === type)?.[0]);
  const { dizzy, freeCtl } = EBuffActType;
  // The control goes in first, while nothing prevents it. Once `freeCtl` is there, the same call
  // further down is refused.
  addBuff(field, caster, comrade, idOf(dizzy));
  addBuff(field, caster, comrade, idOf(freeCtl));
  cleanse(field, comrade);
  expect([comrade.has(dizzy), comrade.has(freeCtl)]).toEqual([false, true]);
  addBuff(field, caster, comrade, idOf(dizzy));
  expect(comrade.has(dizzy)).toBe(false);
});
