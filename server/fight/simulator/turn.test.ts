/*
 * Checks single turns of a fight, and the skill rules behind them, against the game's built
 * tables. The tests build fighters with `heroOf`, and `skillsOf` lets the first of them act once
 * and reads the skills used back from the field's replay record. Fighters are changed in place, so
 * a test can also read their rage after the turn. The tables must be loaded before a hero, skill
 * or buff is looked up.
 */
import { beforeAll, expect, it } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { SeededRandom } from '#framework/util/SeededRandom';
import { heroBases } from '#heroes/roster/tables';
import { ERoundAtkType } from '#render/EntityConst';
import { buffRules, skillRules } from '../tables';
import { monster } from '../units';
import { addBuff } from './buffs';
import { ownRuleOf, ruleOf } from './cast';
import { Field } from './Field';
import { Fighter } from './Fighter';
import { playTurn } from './turn';

beforeAll(useBuiltTables);

/**
 * With `strength` and `life` at 100 percent, `monster` leaves the hero's attributes unscaled.
 */
const GROWTH = { lev: 60, stage: 3, star: 5, wake_lev: 0, strength: 100, life: 100 };

function heroOf(
  group: number,
  kind: number,
  { pos = 1, anger = 0, hp }: { pos?: number; anger?: number; hp?: number } = {},
) {
  // The explicit `anger` replaces the starting rage, so a fighter made without options begins at 0
  // and not at `ANGER.start`.
  return new Fighter({ ...monster({ ...GROWTH, hero_base_id: kind, pos }), anger, hp }, group);
}

/** The skills used during the first fighter's turn, each with its `ERoundAtkType`. */
function skillsOf(fighters: Fighter[], prepare = (_: Field) => {}) {
  // The fixed seed makes chance effects fall the same way on each run.
  const field = new Field(fighters, new SeededRandom(3), false);
  field.record.startRound(++field.round);
  prepare(field);
  playTurn(field, fighters[0]!);
  const plays = field.record.rounds.flatMap(({ skill_action_list }) =>
    skill_action_list.flatMap(({ skill_play_list }) => skill_play_list),
  );
  const casts = plays.map(({ self_group, sub_order, skill_id, action_type }) => ({
    self_group,
    sub_order,
    skill_id,
    action_type,
  }));
  // One skill can leave several plays with the same `sub_order`. Keeping the first of each makes
  // the result count skills and not plays.
  return casts.filter((play, at) => casts.findIndex(({ sub_order }) => sub_order === play.sub_order) === at);
}

const GUAN_YU = 205010;
/**
 * Call this inside a test, since the rows are not loaded yet while the module itself is being
 * read.
 */
const kindWith = (has: (kind: ReturnType<typeof heroBases.rows>[number]) => unknown) => heroBases.rows().find(has)!;

it('a hero uses its rage skill as soon as it has the rage, and gains rage by blows dealt and suffered', () => {
  const { anger_skill, normal_skill } = heroBases.row(GUAN_YU)!;
  // With 4 rage, the rage skill costs 4 and leaves 0, and the foe gains nothing. With 3, the
  // ordinary attack adds 2 to make 5, and the foe that was struck gains 1.
  for (const [anger, skill, left, foes] of [
    [4, anger_skill, 0, 0],
    [3, normal_skill, 5, 1],
  ] as const) {
    const hero = heroOf(1, GUAN_YU, { anger });
    const foe = heroOf(2, GUAN_YU);
    expect(skillsOf([hero, foe])[0]?.skill_id).toBe(skill);
    expect([hero.anger, foe.anger]).toEqual([left, foes]);
  }
  // No `anger` is given here, so the hero starts with the usual 2 and the passive adds 1.
  const eager = { ...monster({ ...GROWTH, hero_base_id: GUAN_YU, pos: 1 }), passives: [{ anger: 1 }] };
  expect(new Fighter(eager, 1).anger).toBe(3);
});

it('a passive joins the attack or the rage skill that it is meant for, and only the latter grows by its attribute', () => {
  const { attr_list, ...hero } = monster({ ...GROWTH, hero_base_id: GUAN_YU, pos: 1 });
  const keen = { kind: 'keen', critical: 10 } as const;
  const finish = { kind: 'finish', bonus: 5 } as const;
  const attrs = [...attr_list, { key: AttrNameConst.Player_anger_skill_per, value: 1500 }];
  const caster = new Fighter({ ...hero, attr_list: attrs, passives: [{ normal: [keen], rage: [finish] }] }, 1);
  // Power is compared with the plain rule, so the result is the growth alone: an attribute of 1500
  // adds 15 percent, but only to the rage skill.
  const changes = [hero.skills.normal, hero.skills.anger].map((skill) => {
    const { power, extras } = ownRuleOf(caster, skill);
    return [power / ruleOf(skill).power, extras.at(-1)];
  });
  expect(changes).toEqual([
    [1, keen],
    [1.15, finish],
  ]);
});

it('a kill brings an encore to whom it is promised, and a comrade joins only its own partner', () => {
  const star = kindWith(({ anger_skill }) => skillRules.row(anger_skill)?.extras.some(({ kind }) => kind === 'encore'));
  // Foes with 1 life die from the rage skill, which earns the encore. Foes with their full life
  // survive it, so none follows.
  const actions = [1, undefined].map((hp) => {
    const foes = [1, 2, 3, 4, 5, 6].map((pos) => heroOf(2, GUAN_YU, { pos, hp }));
    return skillsOf([heroOf(1, star.base_id, { anger: 4 }), ...foes]).filter(
      ({ action_type }) => action_type === ERoundAtkType.addAtk,
    ).length;
  });
  expect(actions).toEqual([1, 0]);

  const lead = kindWith(({ combo_skill }) => combo_skill && 'partner' in (skillRules.row(combo_skill) ?? {}));
  const { partner = 0 } = skillRules.row(lead.combo_skill) as { partner?: number };
  // The stranger must differ from the lead as well as from the partner, so that only the missing
  // partner can explain why there is no combination.
  const stranger = kindWith(({ base_id, manual }) => manual && base_id !== partner && base_id !== lead.base_id);
  const joined = [partner, stranger.base_id].map((kind) => {
    const team = [heroOf(1, lead.base_id, { anger: 4 }), heroOf(1, kind, { pos: 2 })];
    return skillsOf([...team, heroOf(2, GUAN_YU)]).some(({ skill_id }) => skill_id === lead.combo_skill);
  });
  expect(joined).toEqual([true, false]);
});

it('a hero on its guard answers a blow', () => {
  const [guard] = Object.entries(buffRules.value ?? {}).find(([, { counter }]) => counter)!;
  const hero = heroOf(1, GUAN_YU);
  const foe = heroOf(2, GUAN_YU);
  // Without an id the foe gets no buff. Filtering by group 2 leaves only what the foe did during
  // the hero's turn.
  const answers = (id?: string) =>
    skillsOf([hero, foe], (field) => id && addBuff(field, foe, foe, Number(id))).filter(
      (play) => play.self_group === 2,
    );
  expect([answers().length, answers(guard).length]).toEqual([0, 1]);
});
