/** Fight records written by hand, for events that the local simulator never produces. */
import { ERoundFightType } from '#fight/FightConst';
import type { BuffPlay, FightHero, FightRecord, FightRole, SkillPlay } from '#fight/record';
import { int64 } from '#net/protocol';

/** A hero by side and position: "L1" to "L3" attack, "R1" to "R3" defend. */
export type Who = `${'L' | 'R'}${1 | 2 | 3}`;
/** The changed values, each with its `ChangeKey`, in order. */
export type Changes = [key: number, val: number][];
export type Step = { plays?: Omit<SkillPlay, 'sub_order'>[]; buffs?: Omit<BuffPlay, 'sub_order'>[] };

export const FULL_HP = 1000;

const LINE_UPS = {
  1: { 205010: '关羽', 205020: '诸葛亮', 205040: '张飞' },
  2: { 105060: '夏侯惇', 105070: '张辽', 105140: '典韦' },
};

const groupOf = (who: Who) => (who.startsWith('L') ? 1 : 2);
const idOf = (who: Who) => Number(who[1]);
const listed = (changes: Changes = []) => changes.map(([key, val]) => ({ key, val }));

/** The ordinary skill of a hero, or its rage skill. */
export const skillOf = (who: Who, rage = false) =>
  Number(Object.keys(LINE_UPS[groupOf(who)])[idOf(who) - 1]) * 100 + (rage ? 2 : 1);

/** One skill that a hero casts. Use the caster's own name as target for changes to the caster. */
export function cast(
  who: Who,
  skillId: number,
  targets: Partial<Record<Who, Changes>>,
  more?: Partial<SkillPlay>,
): Step {
  const caster = { self_id: idOf(who), self_group: groupOf(who), self_type: 1, action_type: 1, self_change_effs: [] };
  const plays = (Object.keys(targets) as Who[]).map((target) => ({
    ...caster,
    skill_id: skillId,
    target_id: idOf(target),
    target_group: groupOf(target),
    target_change_effs: listed(targets[target]),
    ...more,
  }));
  return { plays };
}

/**
 * One buff event on `who`. The caster is always the hero "L1". `buffId` is the buff's id in the tables, and also
 * identifies this one buff in the record.
 */
export const buff = (who: Who, buffId: number, event: number, changes?: Changes): Step => ({
  buffs: [
    {
      auto_id: buffId,
      buff_id: buffId,
      action_type: event,
      caster_id: 1,
      caster_group: 1,
      target_id: idOf(who),
      target_group: groupOf(who),
      target_change_effs: listed(changes),
    },
  ],
});

function role(group: 1 | 2): FightRole {
  const hp = int64.from(FULL_HP);
  const hero_list = Object.entries(LINE_UPS[group]).map(
    ([baseId, name], index): FightHero => ({
      id: index + 1,
      pos: index + 1,
      base_id: Number(baseId),
      name,
      star: 5,
      lev: 60,
      stage: 0,
      anger: 2,
      hp,
      hp_max: hp,
      hp_def: int64.from(0),
      skin_id: 0,
      wake_lev: 0,
      realm: 0,
      sworn: 0,
      soul_id: 0,
    }),
  );
  const name = group === 1 ? '汉寿亭侯' : '虎卫军';
  return { id: int64.from(group), name, zone_id: 1, sex: 1, halo_id: 0, group, looks: [], hero_list, ga_list: [] };
}

/** Three against three, with one step in each round. */
export function recordOf(steps: Step[], more?: Partial<FightRecord>): FightRecord {
  const round_list = steps.map(({ plays = [], buffs = [] }, index) => ({
    round: index + 1,
    skill_action_list: [{ order: 1, skill_play_list: plays.map((play) => ({ ...play, sub_order: 1 })) }],
    buff_action_list: [{ order: 1, buff_play_list: buffs.map((play) => ({ ...play, sub_order: 1 })) }],
  }));
  return {
    type: ERoundFightType.chanllage,
    record_type: 0,
    result: 1,
    is_skip: 0,
    scene_id: 1,
    max_round: 30,
    role_list: [role(1), role(2)],
    round_list,
    hero_stat: [],
    ga_stat: [],
    ...more,
  };
}
