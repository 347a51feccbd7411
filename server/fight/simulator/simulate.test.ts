/*
 * Runs whole fights between drawn teams and checks them from the outside. `sideOf` and `drawn`
 * build the teams, `framesOf` unrolls a record into frames, and `follow` plays those frames on its
 * own copy of the fighters, throwing when a rule is broken. The life and rage that this replay
 * ends with must match the outcome that `simulate` reports. Other tests compare fights that differ
 * in one input, or count wins and rounds over 200 seeds to keep the balance within limits.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { ChangeKey, EBuffActType } from '#fight/FightConst';
import type { AttrChange } from '#fight/record';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { SeededRandom } from '#framework/util/SeededRandom';
import { heroBases } from '#heroes/roster/tables';
import { EBuffExeType, ERoundAtkType } from '#render/EntityConst';
import { buffs, skills } from '#skills/tables';
import { ANGER, buffRules } from '../tables';
import { monster } from '../units';
import { type Side, type Simulation, simulate } from './simulate';

const MAX_ROUNDS = 15;
const seeds = (count: number) => Array.from({ length: count }, (_, seed) => seed);

/**
 * Builds a side whose heroes stand at positions 1, 2, 3 and so on. The id 0 marks a side that is
 * not a player, which keeps the bonuses for duels out of a fight.
 */
function sideOf(baseIds: number[], { lev = 60, strength = 100 } = {}): Side {
  // The stage follows the level in steps of 20 and ends at 5: level 1 gives 1, level 60 gives 3,
  // level 100 gives 5.
  const growth = { lev, stage: Math.min(Math.ceil(lev / 20), 5), star: 5, wake_lev: 0, strength, life: strength };
  const heroes = baseIds.map((hero_base_id, index) => monster({ ...growth, hero_base_id, pos: index + 1 }));
  return { id: 0, name: '', zone_id: 0, sex: 0, halo_id: 0, looks: [], heroes };
}

/**
 * Picks a team that depends only on the seed and the filter. Each place is drawn on its own, so a
 * hero can appear more than once.
 */
function drawn(seed: number | string, count = 6, fits = (_: { manual: number }) => true): number[] {
  const dice = new SeededRandom(seed);
  return seeds(count).map(() => dice.pick(heroBases.rows().filter(fits)).base_id);
}

/** The frames of a record in playing order. Like the replay, this finds them by counting up their numbers. */
function framesOf({ record }: Simulation) {
  return record.round_list.flatMap(({ skill_action_list, buff_action_list }) => {
    const frames = [];
    // Counts `sub` up until a frame is empty, then moves on to the next order. If an order has no
    // first frame, the round is over. With two frames in order 1, `sub` 3 is empty, so order 2
    // follows. A gap in the numbers would hide all that comes after it.
    for (let order = 1, sub = 1; ; sub++) {
      const inFrame = <Play extends { sub_order: number }>(list: readonly Play[] = []) =>
        list.filter((it) => it.sub_order === sub);
      const plays = inFrame(skill_action_list.find((it) => it.order === order)?.skill_play_list);
      const events = inFrame(buff_action_list.find((it) => it.order === order)?.buff_play_list);
      if (plays.length + events.length > 0) frames.push({ plays, events });
      else if (sub > 1) {
        order++;
        // The loop raises this to 1 before the next pass.
        sub = 0;
      } else return frames;
    }
  });
}

/** Applies a record in the same way as the replay, and throws if it breaks a rule. */
function follow(simulation: Simulation, seen: Set<string>) {
  const must = (holds: unknown, rule: string) => {
    if (!holds) throw new Error(rule);
  };
  // The replay's own state, built only from the opening list of the record. `buffs` maps the
  // serial of a buff to its effect type.
  const heroes = simulation.record.role_list.map(({ hero_list }) =>
    hero_list.map(({ id, hp, hp_max, anger }) => {
      return { pos: id, hp: Number(hp), hp_max: Number(hp_max), anger, shield: 0, buffs: new Map<number, number>() };
    }),
  );
  // Groups count from 1, the array from 0.
  const find = (group: number, id: number) => heroes[group - 1]!.find(({ pos }) => pos === id)!;

  function apply(hero: ReturnType<typeof find>, { key, val }: AttrChange): void {
    seen.add(`key ${key}`);
    // Fails for fractions as well as for numbers beyond 32 signed bits, since `| 0` would change
    // both.
    must(val === (val | 0), 'values have 32 bits');
    // A revival wipes the shield and the buffs. Life and rage follow as changes of their own.
    if (key === ChangeKey.revive) {
      hero.shield = 0;
      hero.buffs = new Map();
    } else if (key === ChangeKey.setHp) hero.hp = val;
    else if (key === ChangeKey.setAnger) hero.anger = val;
    else if (key === ChangeKey.anger || key === ChangeKey.quietAnger) hero.anger += val;
    else if (key === ChangeKey.addShield) hero.shield = Math.min(hero.shield + val, hero.hp_max);
    else if (key === ChangeKey.blow || key === ChangeKey.criticalBlow || key === ChangeKey.hp) {
      // The shield takes damage first. With a shield of 300 and a life of 1000, a change of -500
      // uses up the shield and leaves 800. A heal has a positive value, so it absorbs nothing.
      const absorbed = Math.min(hero.shield, Math.max(-val, 0));
      hero.shield -= absorbed;
      hero.hp = Math.min(Math.max(hero.hp + val + absorbed, 0), hero.hp_max);
    }
    must(hero.anger >= 0 && hero.anger <= ANGER.max, 'rage stays within its bounds');
  }

  for (const { plays, events } of framesOf(simulation)) {
    must(new Set(plays.map((it) => `${it.self_group} ${it.self_id} ${it.skill_id}`)).size < 2, 'a frame is one cast');
    // Looks at the caster before any change of the frame is applied, because the state before the
    // cast decides whether it may act. All plays of a frame share the caster, so the first is
    // enough. A frame with only buff events skips this.
    for (const { self_group, self_id, skill_id, action_type } of plays.slice(0, 1)) {
      const caster = find(self_group, self_id);
      const has = (type: number) => [...caster.buffs.values()].includes(type);
      const isRage = skills.row(skill_id)!.type === 2;
      must(caster.hp > 0 && !has(EBuffActType.dizzy), 'the dead and the stunned do not act');
      must(!isRage || (caster.anger >= ANGER.cost && !has(EBuffActType.silent)), 'a rage skill needs rage and a voice');
      must(isRage || !has(EBuffActType.benumb), 'the numbed make no ordinary attack');
      must(
        !has(EBuffActType.confuse) || plays.every((it) => it.target_group === self_group),
        'the confused hit friends',
      );
      seen.add(`action ${action_type}`);
    }
    for (const { target_group, target_id, target_change_effs: changes } of plays) {
      const target = find(target_group, target_id);
      // Exactly one of the two must hold: the target is alive, or the changes contain a revival.
      must(target.hp > 0 !== changes.some(({ key }) => key === ChangeKey.revive), 'only a revival aims at the dead');
      // A target may have each kind of change only once in a frame. The replay adds up changes of the same kind, so it
      // would miss that the value had already reached its limit after the first one.
      must(new Set(changes.map(({ key }) => key)).size === changes.length, 'a key comes once');
      for (const change of changes) apply(target, change);
    }
    // The events of a frame are applied after its plays, so a buff may land on somebody who was
    // revived in the same frame.
    for (const { target_group, target_id, action_type, auto_id, buff_id, target_change_effs } of events) {
      const bearer = find(target_group, target_id);
      must(bearer.hp > 0, 'the dead have no buffs');
      // Keyed by serial and not by buff id, so a buff and the one that replaces it stay distinct.
      if (action_type === EBuffExeType.add) bearer.buffs.set(auto_id, buffs.row(buff_id)!.eff_type);
      else must(bearer.buffs.has(auto_id) !== (action_type === EBuffExeType.addFail), 'a buff is added first');
      if (action_type === EBuffExeType.clear) bearer.buffs.delete(auto_id);
      seen.add(`buff ${buff_id}`);
      for (const change of target_change_effs) apply(bearer, change);
    }
  }
  return heroes.map((side) => side.map(({ pos, hp, hp_max, anger }) => ({ pos, hp, hp_max, anger })));
}

beforeAll(useBuiltTables);

describe('the record', () => {
  it('obeys the rules and leads to the outcome, whoever fights', () => {
    const seen = new Set<string>();
    for (const seed of seeds(600)) {
      // The sizes vary with the seed, from 4 to 6 on the left and from 2 to 6 on the right, so
      // uneven fights are covered too.
      const left = drawn(`left ${seed}`, 6 - (seed % 3));
      const right = drawn(`right ${seed}`, 6 - (seed % 5));
      const simulation = simulate(sideOf(left), sideOf(right), seed, MAX_ROUNDS);
      const { attacker, defender, won } = simulation.outcome;
      expect([attacker.heroes, defender.heroes], `seed ${seed}`).toMatchObject(follow(simulation, seen));
      // The attacker wins only if no defender is left, so running out of rounds counts as a
      // defeat.
      expect(won).toBe(defender.heroes.every(({ hp }) => hp === 0));
    }
    const { dodge, criticalBlow, immune, revive, addShield, resisted, cleansed } = ChangeKey;
    // Makes sure that the fights really produced these changes, actions and buffs. Otherwise the
    // rules above could hold merely because a case never came up.
    expect([...seen]).toEqual(
      expect.arrayContaining([
        ...[dodge, criticalBlow, immune, revive, addShield, resisted, cleansed].map((key) => `key ${key}`),
        ...[ERoundAtkType.addAtk, ERoundAtkType.addSkill].map((type) => `action ${type}`),
        // Leave out exile, which only artifacts cause, and buffs without a rule, which are bonuses of modes.
        ...Object.entries(buffs.value!).flatMap(([id, row]) =>
          row.eff_type === EBuffActType.exile || !buffRules.row(id) ? [] : `buff ${id}`,
        ),
      ]),
    );
  });

  it('shows the same damage and healing as its statistics', () => {
    // `setHp` belongs here because a revival counts the restored life as healing.
    const { blow, criticalBlow, hp, setHp } = ChangeKey;
    const keys: number[] = [blow, criticalBlow, hp, setHp];
    for (const seed of seeds(50)) {
      const simulation = simulate(sideOf(drawn(seed)), sideOf(drawn(-seed)), seed, MAX_ROUNDS);
      const shown = { damage: 0, healing: 0 };
      for (const { plays, events } of framesOf(simulation)) {
        const foes = plays.filter(({ self_group, target_group }) => self_group !== target_group);
        // Everything within one group, including the blows of the confused. Only the gains are
        // taken from it below, since the statistics leave out damage to the caster's own side.
        const helped = plays.filter((play) => !foes.includes(play));
        const amounts = (list: readonly { target_change_effs: readonly { key: number; val: number }[] }[]) =>
          list.flatMap((it) => it.target_change_effs).filter(({ key }) => keys.includes(key));
        // Buff events go into both sums, and the sign decides which one they change: poison is
        // negative, gradual healing positive.
        for (const { val } of amounts([...foes, ...events])) shown.damage -= Math.min(val, 0);
        for (const { val } of amounts([...helped, ...events])) shown.healing += Math.max(val, 0);
      }
      const { hero_stat } = simulation.record;
      const counted = { damage: 0, healing: 0 };
      for (const { total_dmg, total_heal } of hero_stat) {
        counted.damage += total_dmg;
        counted.healing += total_heal;
      }
      expect(shown, `seed ${seed}`).toEqual(counted);
    }
  });

  it('is the same for the same seed, and another for another', () => {
    const left = sideOf(drawn(1));
    const right = sideOf(drawn(2));
    expect(simulate(left, right, 7, MAX_ROUNDS)).toEqual(simulate(left, right, 7, MAX_ROUNDS));
    expect(simulate(left, right, 7, MAX_ROUNDS)).not.toEqual(simulate(left, right, 8, MAX_ROUNDS));
  });

  it('counts what helps against players only between two of them', () => {
    const side = sideOf(drawn(1));
    const bonus = { key: AttrNameConst.Player_pvp_dmg_enhance, value: 5000 };
    const duelists = {
      ...side,
      heroes: side.heroes.map((hero) => ({ ...hero, attr_list: [...hero.attr_list, bonus] })),
    };
    // Returns the attacker's damage in a fight of one round, always with the same seed, so that
    // only the two ids make a difference.
    const dealt = (...ids: number[]) => {
      const [id = 0, other = 0] = ids;
      return simulate({ ...duelists, id }, { ...side, id: other }, 1, 1).outcome.attacker.damage;
    };
    expect(dealt(1, 2)).toBeGreaterThan(dealt(1, 0));
    expect(dealt(1, 0)).toBe(dealt(0, 0));
  });

  it('keeps the blows of giants within its fields', () => {
    const giants = sideOf(drawn(3), { strength: 1e9 });
    const simulation = simulate(giants, giants, 1, MAX_ROUNDS);
    expect(simulation.outcome.defender.heroes).toMatchObject(follow(simulation, new Set())[1]!);
    // The damage statistic stops at the largest unsigned number of 32 bits, and at least one giant
    // must get there.
    expect(Math.max(...simulation.record.hero_stat.map(({ total_dmg }) => total_dmg))).toBe(2 ** 32 - 1);
  });

  it('starts from old wounds without the fallen, and gives a draw to the defender', () => {
    const side = sideOf([205040, 205010, 205050]);
    // The first hero is fallen and the second has 500 life. The third gets `undefined`, which
    // means full life, so the record starts with position 2.
    const wounded = { ...side, heroes: side.heroes.map((hero, index) => ({ ...hero, hp: [0, 500][index] })) };
    const { record, outcome } = simulate(wounded, side, 1, 1);
    const [first, second] = record.role_list[0]!.hero_list;
    expect([first!.pos, first!.hp, second!.hp]).toEqual([2, 500, second!.hp_max]);
    // One round is too short to beat an equal side, so the fight ends undecided and `won` is
    // false.
    expect(simulate(side, side, 1, 1).outcome).toMatchObject({ won: false, rounds: 1 });
    expect(outcome.attacker.heroes).toHaveLength(2);
  });
});

describe('the balance', () => {
  const named = (seed: string) => drawn(seed, 6, ({ manual }) => manual === 1);
  // The fraction of 200 seeds for which the condition holds. The limits below leave room for
  // unlucky draws.
  const share = (holds: (seed: number) => boolean) => seeds(200).filter(holds).length / 200;

  it.each([1, 40, 100])('ends most fights of equals at level %i in 4 to 8 rounds', (lev) => {
    // The seed also picks both teams, so each fight has other heroes as well as other dice.
    const isBrisk = (seed: number) => {
      const { rounds } = simulate(
        sideOf(named(`a${seed}`), { lev }),
        sideOf(named(`b${seed}`), { lev }),
        seed,
        15,
      ).outcome;
      return rounds >= 4 && rounds <= 8;
    };
    expect(share(isBrisk)).toBeGreaterThan(0.8);
  });

  it('lets a quarter more power win, in attack and in defence', () => {
    const wins = (own: number, theirs: number) => (seed: number) =>
      simulate(sideOf(named(`a${seed}`), { strength: own }), sideOf(named(`b${seed}`), { strength: theirs }), seed, 15)
        .outcome.won;
    expect(share(wins(125, 100))).toBeGreaterThan(0.9);
    // The reverse case shows that the stronger side wins as the defender too, and not just because
    // it attacks.
    expect(share(wins(100, 125))).toBeLessThan(0.1);
  });
});
