/*
 * Checks the guild's rules without opening a screen: who may change posts, which skill is next,
 * what a reset costs, when cooldowns run, how log lines read and when a red dot is lit. Pure
 * functions are called with small made-up states. Fete, Dungeon and Skills get a bare object in
 * place of GuildCtrl, with just the methods they need here, and their dots are read from its
 * setRed or from RedCtrl.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { RedCtrl } from '#framework';
import { BASE_ID_CONTRIBUTION } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { int64 } from '#net/protocol';
import { useBuiltTables } from '#test/support/tables';
import { canRise } from './activeness/Activeness';
import { BOSS_RULES, phasesOf, raidText, recordText } from './boss/bossRules';
import { Dungeon } from './dungeon/Dungeon';
import { Fete } from './fete/Fete';
import { GuildRed, Positions, RaidLog, resetPrice } from './GuildConst';
import type { GuildCtrl } from './GuildCtrl';
import { gGdSkillLoss, guildBandsOf, plunderOf, postsFor } from './guildRules';
import { helpDots, othersAidText, ownAidText } from './help/helpRules';
import { Skills } from './skills/Skills';
import { careersOf, isLit } from './skills/skillRules';
import { bossRules } from './tables';

// The rules look up levels, prices and rewards in the game's tables, which must be ready before
// the first test.
beforeAll(useBuiltTables);

const { Member, Elder, ScoutLeader, Leader } = Positions;

// Nobody can move a member of the same post, and the member's present post is not offered.
test.each([
  [Leader, Member, [ScoutLeader, Elder]],
  [Leader, ScoutLeader, [Member]],
  [ScoutLeader, Member, [Elder]],
  [ScoutLeader, ScoutLeader, []],
  [Elder, Member, []],
])('post %i moves a member of post %i to %j', (own, post, posts) => {
  expect(postsFor(own, post)).toEqual(posts);
});

// The next skill is the first that lags behind: with 3, 3, 2, 2, 2, 2 it is position 3, and the
// two before it are in colour. With all six at the same level it starts over at 1, and all are in
// colour.
test.each([
  [[], 1, 0],
  [[3, 3, 2, 2, 2, 2], 3, 2],
  [[40, 40, 40, 40, 40, 40], 1, 6],
])('with the skill levels %j position %i is next, and %i icons are in colour', (levels, next, lit) => {
  const [skills] = careersOf({
    list: [{ career: 1, pos_lev_list: levels.map((lev, index) => ({ pos: index + 1, lev })) }],
  });
  expect(skills?.curPos).toBe(next);
  expect([1, 2, 3, 4, 5, 6].filter((pos) => isLit(skills!, pos))).toHaveLength(lit);
});

// The second argument counts after the first reset: 20 costs 500 and 60 costs 900.
test('a reset costs more after the first', () => {
  expect([resetPrice(0, 60), resetPrice(1, 20), resetPrice(1, 60)]).toEqual([300, 500, 900]);
});

// The end of a phase no longer belongs to it: at 199 the challenge is on and its cooldown is 250 -
// 199 = 51, at 200 it is off and the snatch begins. Three snatches leave none, so no cooldown is
// shown; after two it is 230 - 200 = 30.
test('a cooldown counts only in its own phase, and while tries are left', () => {
  const times = { challenge_stime: 100, challenge_etime: 200, snatch_stime: 200, snatch_etime: 300 };
  const info = { ...times, figure_id: 0, boss_times: 2, snatch_times: 3, next_boss_time: 250, next_snatch_time: 250 };
  expect(phasesOf(info, 199).challenge).toMatchObject({ isOn: true, cooldown: 51 });
  expect(phasesOf(info, 200)).toMatchObject({
    challenge: { isOn: false, cooldown: 0 },
    snatch: { isOn: true, cooldown: 0 },
  });
  expect(phasesOf({ ...info, snatch_times: 2, next_snatch_time: 230 }, 200).snatch.cooldown).toBe(30);
});

// The levels lie on both sides of the borders at 60 and 120. For each one exactly one band may
// start at rank 1; two would mix the rewards of different levels.
test('at each world level the guilds of the boss have one set of rewards', () => {
  const { units = [] } = bossRules.row(1) ?? {};
  const firsts = units.flatMap((unit) =>
    [0, 60, 61, 120, 121].map((level) => guildBandsOf(level, unit).filter(({ lower }) => lower === 1).length),
  );
  expect(new Set(firsts)).toEqual(new Set([1]));
});

// The text and the calculation must name the same share, so the expected number comes from
// plunderOf.
test('the rules of the boss name the share that a plunder takes', () => {
  expect(JSON.stringify(BOSS_RULES)).toContain(`可获得对方${plunderOf(100)}%的当前积分`);
});

test('a level of activeness can be had with exactly what it takes', () => {
  expect([29, 30].map((exp) => canRise({ lev: 0, exp }))).toEqual([false, true]);
});

// Each pair in own is received/claimed, out of 5. The first tab calls for a free place, as in
// '1/1', for an unclaimed fragment, as in '2/1', or for the final reward at '5/5 5/5'. The second
// calls while given is below 3; the VIP aid that is left does not light it.
test.each([
  { own: '1/1 5/5', given: 3, dots: [false, false] },
  { own: '1/1 5/5', given: 2, dots: [false, true] },
  { own: '1/1', given: 3, dots: [true, false] },
  { own: '2/1 5/5', given: 3, dots: [true, false] },
  { own: '5/5 5/5', given: 3, dots: [true, false] },
  { own: '5/5 5/5', given: 3, is_final_reward: 1, dots: [false, false] },
])('with $own aids claimed and $given given, the tabs of the help have the dots $dots', (row) => {
  const my_list = row.own.split(' ').map((aids, index) => {
    const [be_count = 0, reward_count = 0] = aids.split('/').map(Number);
    return { pos: index + 1, base_id: 1, be_count, reward_count, max_count: 5 };
  });
  const other = { id: int64.from(1), name: '', pos: 1, base_id: 1, be_count: 0, reward_count: 0, max_count: 5 };
  const { given, is_final_reward = 0 } = row;
  const aids = { count: given, max_count: 3, vip_count: 0, max_vip_count: 1 };
  expect(helpDots({ ...aids, is_final_reward, my_list, list: [other] })).toEqual(row.dots);
});

// A result of 1 is a success and 0 a failure. In the records, markup and times are stripped so
// that the wording alone is compared.
test('the live message of a plunder names the robber and the robbed', () => {
  const raid = { name: '甲', name2: '乙', score: int64.from(7) };
  expect([1, 0].map((result) => raidText({ ...raid, result }))).toEqual(['乙被甲抢走7积分', '甲技不如人，抢夺乙失败']);
  const records = [RaidLog.took, RaidLog.failed, RaidLog.robbed, RaidLog.held].map((log_type) =>
    recordText({ ...raid, log_type, vip: 0, time: 0 }).replace(/<.*?>|\[.*?\]/g, ''),
  );
  expect(records).toEqual([
    '您抢夺甲成功，并获得7积分.',
    '您抢夺甲失败.',
    '您被甲成功抢夺，损失7积分.',
    '甲抢夺您失败.',
  ]);
});

// The name looks like a tag. It must appear escaped in each line of both logs, or a player could
// change how the line is drawn.
test('no name enters a log as markup', () => {
  const name = '<b>';
  const aid = {
    time: 0,
    role_name1: name,
    role_name2: name,
    vip_lev: 14,
    vip_lev2: 1,
    opera_type: 1,
    base_id: 100030,
    num: 1,
  };
  const raids = Object.values(RaidLog).map((log_type) =>
    recordText({ log_type, name, vip: 0, score: int64.from(1), time: 0 }),
  );
  for (const text of [ownAidText(aid), othersAidText(aid), ...raids]) {
    expect(text).toContain('&lt;b');
    expect(text).not.toContain(name);
  }
});

// Before the rite the dot is lit. After it the chests decide: 999 is short of the one at 1000,
// while 2000 reaches two, so the dot stays until both are opened.
test.each([
  { fate_type: 0, fate_num: 0, opened: [], isLit: true },
  { fate_type: 2, fate_num: 999, opened: [], isLit: false },
  { fate_type: 2, fate_num: 2000, opened: [1000], isLit: true },
  { fate_type: 2, fate_num: 2000, opened: [1000, 2000], isLit: false },
])('the fete calls for a rite and for each chest: $fate_type, $fate_num, $opened', ({ opened, isLit, ...state }) => {
  const setRed = vi.fn();
  const fete = new Fete({ setRed, sendEvent: () => {} } as unknown as GuildCtrl);
  fete.set({ ...state, raward_list: opened.map((num) => ({ num })) });
  expect(setRed.mock.lastCall?.[1]).toBe(isLit);
});

test('a career calls once when its next skill can be paid, and again when contribution has come in', () => {
  // Everything but contribution is plentiful, so purse alone decides what can be paid. It is read
  // at each call, which lets the test fill it later.
  vi.spyOn(PropsCtrl.gInst(), 'getOwned').mockImplementation((id) => (id === BASE_ID_CONTRIBUTION ? purse : 1e9));
  const skills = new Skills({ setRed: () => {}, sendEvent: () => {}, request: () => {} } as unknown as GuildCtrl);
  const isLit = () => RedCtrl.gInst().getRedDotIsShow(GuildRed.career(1));
  let purse = 0;
  const heard = () => {
    skills.set({ reset_count: 0, list: [] });
    return isLit();
  };
  expect(heard()).toBe(false);
  // The purse gets exactly the contribution that the first skill costs.
  purse = gGdSkillLoss(1, 1).find(({ base_id }) => base_id === BASE_ID_CONTRIBUTION)?.num ?? 0;
  // A new state alone does not light the dot again, even though the skill can now be paid.
  // contributionRose() allows a new call, and mark() with false ends it until the next rise.
  expect(heard()).toBe(false);
  skills.contributionRose();
  expect(heard()).toBe(true);
  skills.mark(1, false);
  expect(heard()).toBe(false);
});

test('the dungeon calls only while there is both a try and a boss', () => {
  const setRed = vi.fn();
  const dungeon = new Dungeon({ setRed, sendEvent: () => {} } as unknown as GuildCtrl);
  // The first chapter is finished and the second depends on is_fin, so with 0 there is a boss left
  // to fight.
  const chapters = (is_fin: number) => ({
    cur_id: 2,
    list: [1, is_fin].map((fin, index) => ({ id: index + 1, is_fin: fin })),
  });
  const state = { buy_count: 0, next_mass_time: 0, max_hurt: new int64(0), gw_count: 0, gw_end_time: 0 };
  const isLit = () => setRed.mock.lastCall?.[1];
  // Two tries are left, but no chapters are known yet, so the dot stays off. It is lit by the
  // unfinished chapter and goes out once that is finished, with the tries unchanged.
  dungeon.setOwnState({ ...state, fight_count: 0, max_count: 2 });
  expect(isLit()).toBe(false);
  dungeon.setChapters(chapters(0));
  expect(isLit()).toBe(true);
  dungeon.setChapters(chapters(1));
  expect(isLit()).toBe(false);
});
