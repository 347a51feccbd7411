/*
 * Checks the fight's plain rules without a scene: when the pass button shows and works, which
 * effects a skill plays, where slots lie, what a float says and how the statistics rank a side.
 * The cases call rule functions directly and compare their return values. Those that need config
 * rows read them from one small in-memory table source, which is installed while the module loads.
 */
import { describe, expect, it } from 'vitest';
import { setTableSource } from '#framework/config/ConfigTable';
import { getEffectTweenInfos, getRdSkiEftInfo } from '#skills/skillData';
import { ERoundFightType as Type } from './FightConst';
import { FloatKind, floatContent } from './floats/NFightFloatConst';
import { isLeaveButton, isPassShownAtStart, isPassShownInRound, maySkip } from './passRules';
import type { ArtifactStat, HeroStat } from './record';
import { depthSlot, slotPoint } from './scene/slots';
import { sideStatistics } from './statistics';

/**
 * In `effct_id`, `+` separates entries and `;` separates an entry's skill, attack group and hit
 * group. Skill 7 occurs twice here, so a lookup that stopped at the first match would give 1 and 2
 * instead of 6 and 5.
 */
const TABLES: Record<string, unknown> = {
  hero_data_json: { heroBase: { 1: {} } },
  skill_data_json: { skillData: { 7: { atk_eft_group: '71;72', hit_eft_group: '' } } },
  skin_effect_data_json: { skinEffect: { 9: { effct_id: '7;1-2;3+8;4;5+7;6-5;' } } },
};
// This runs before the test bodies do. A table that isn't listed above comes back as undefined.
setTableSource((table) => TABLES[table]);

describe('the pass button', () => {
  const fight = (type: number, more = {}) => ({ type, record_type: 0, result: 1, is_skip: 0, ...more });

  it.each([
    ['the campaign at level 5', fight(Type.hangup), 5, [false, false, false]],
    ['the campaign at level 6', fight(Type.hangup), 6, [true, false, false]],
    ['a lost secret realm', fight(Type.fairyland_wu, { result: 2, is_skip: 1 }), 99, [false, true, false]],
    ['a won one with the skip option', fight(Type.fairyland_wu, { is_skip: 1 }), 99, [true, true, false]],
    ['a duel', fight(Type.chanllage), 1, [true, true, true]],
    ['a stored arena fight', fight(Type.arena, { record_type: 1 }), 1, [true, true, true]],
    ['a stored league fight', fight(Type.kflol, { record_type: 1 }), 1, [true, true, false]],
  ])('in %s', (_name, record, level, atStartInRound3AndLeaves) => {
    // The order must match the expected triples: shown at the start, shown in round 3, leaves.
    // Round 2 is checked apart, because the button must stay hidden there in every row, even with
    // `is_skip` set.
    const seen = [isPassShownAtStart(record, level), isPassShownInRound(record, 3), isLeaveButton(record)];
    expect(seen).toEqual(atStartInRound3AndLeaves);
    expect(isPassShownInRound(record, 2)).toBe(false);
  });

  // Each condition is tested alone: level 30 with no money, then level 1 with money 6. The novice
  // at level 29 fails both, so only the duel or the record type can let that player skip.
  it('skips from level 30 or the first recharge, and any record or duel', () => {
    const live = fight(Type.arena);
    const novice = { lev: 29, money: 0 };
    expect([maySkip(live, novice), maySkip(live, undefined)]).toEqual([false, false]);
    expect([maySkip(live, { lev: 30, money: 0 }), maySkip(live, { lev: 1, money: 6 })]).toEqual([true, true]);
    expect([maySkip(fight(Type.chanllage), novice), maySkip({ ...live, record_type: 1 }, novice)]).toEqual([
      true,
      true,
    ]);
  });
});

// Skin 0 has no row, so the skill's own groups apply. An empty group must give an empty list, not
// a list holding one empty string.
it('takes the last entry of a skin for a skill, or else the effects of the skill', () => {
  expect(getRdSkiEftInfo(7, 9)).toEqual({ atkGroup: ['6', '5'], hitGroup: [] });
  expect(getRdSkiEftInfo(7, 0)).toEqual({ atkGroup: ['71', '72'], hitGroup: [] });
  expect(getEffectTweenInfos({ tween: '1#0#200#2;2#100#0#0,-80' })).toEqual([
    { type: 1, delayTime: 0, tweenTime: 200, param: '2' },
    { type: 2, delayTime: 100, tweenTime: 0, param: '0,-80' },
  ]);
});

// Positions count from the window's centre, so a slot moves with the edge: at width 800 the left
// edge is -400, and slot 5 stands 100 inside it at -300.
it('lays the slots out from the edges of the window, and draws them from the top down', () => {
  expect([slotPoint(1, true, 720), slotPoint(6, false, 720), slotPoint(5, true, 800)]).toEqual([
    { x: -110, y: -188 },
    { x: 260, y: 360 },
    { x: -300, y: 136 },
  ]);
  // `RoundFightNode` adds these depths to its bands. The highest, 11, must stay below 20, or a
  // dimmed hero would be drawn over the backdrop.
  expect([1, 2, 3, 4, 5, 6].map((pos) => depthSlot(pos, false))).toEqual([6, 8, 10, 7, 9, 11]);
});

it('signs the floats of gains, and shows no word for a number of 0', () => {
  const texts = [
    floatContent(FloatKind.heal, 250),
    floatContent(FloatKind.loss, 0),
    floatContent(FloatKind.angerLost, 0),
  ];
  expect(texts.map((content) => content?.number)).toEqual(['+250', '0', undefined]);
});

describe('the statistics', () => {
  const counts = { add_anger: 0, dec_anger: 0, star: 5, lev: 1, name: '甲', group: 1 };
  const hero = (more: Partial<HeroStat>): HeroStat => ({
    ...counts,
    base_id: 1,
    wake_lev: 0,
    total_dmg: 0,
    total_heal: 0,
    is_die: 0,
    palsy_count: 0,
    stun_count: 0,
    silence_count: 0,
    ...more,
  });
  const left = (hero_stat: HeroStat[], ga_stat: ArtifactStat[] = []) =>
    sideStatistics({ hero_stat, ga_stat, role_list: [] }, true);

  // The best is 2000, from the other side, so 600 + 400 gives 0.5. Hero 2 has no row in the hero
  // table: it gets no line, and its 9999 doesn't raise the best.
  it('measure each hero against the best of both sides', () => {
    const stats = [hero({ total_dmg: 600, total_heal: 400 }), hero({}), hero({ group: 2, total_dmg: 2000 })];
    const rows = left([...stats, hero({ base_id: 2, total_dmg: 9999 })]).heroes;
    expect(rows.map(({ hurtValue, hurtPrecent }) => [hurtValue, hurtPrecent])).toEqual([
      [1000, 0.5],
      [0, 0],
    ]);
    // With nothing dealt or healed the best is 0, and a plain division would give NaN, which
    // `toBe(0)` rejects.
    expect(left([hero({})]).heroes[0]?.hurtPrecent).toBe(0);
  });

  it('show a transformed artifact a grade higher, with the first thing that it did', () => {
    const artifact = {
      ...counts,
      base_id: 5000,
      color: 3,
      change_lev: 1,
      exile_count: 0,
      light_count: 0,
      kill_count: 2,
    };
    // Both `add_anger` 3 and `kill_count` 2 are set, and the text names only the anger.
    const [row] = left([], [{ ...artifact, add_anger: 3 }]).artifacts;
    expect(row).toMatchObject({ baseId: 5001, quality: 5, content: "加怒<font color='#448822' size=20>3</font>点" });
  });
});
