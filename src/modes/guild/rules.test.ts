import { beforeAll, expect, test } from 'vitest';
import { int64 } from '#net/protocol';
import { useBuiltTables } from '#test/support/tables';
import { phasesOf, recordText } from './boss/bossRules';
import { Positions, RaidLog, resetPrice } from './GuildConst';
import { postsFor } from './guildRules';
import { othersAidText, ownAidText } from './help/helpRules';
import { careersOf, isLit } from './skills/skillRules';

beforeAll(useBuiltTables);

const { Member, Elder, ScoutLeader, Leader } = Positions;

test.each([
  [Leader, Member, [ScoutLeader, Elder]],
  [Leader, ScoutLeader, [Member]],
  [ScoutLeader, Member, [Elder]],
  [ScoutLeader, ScoutLeader, []],
  [Elder, Member, []],
])('post %i moves a member of post %i to %j', (own, post, posts) => {
  expect(postsFor(own, post)).toEqual(posts);
});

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

test('a reset costs more after the first', () => {
  expect([resetPrice(0, 60), resetPrice(1, 20), resetPrice(1, 60)]).toEqual([300, 500, 900]);
});

test('a cooldown counts only in its own phase, and while tries are left', () => {
  const times = { challenge_stime: 100, challenge_etime: 200, snatch_stime: 200, snatch_etime: 300 };
  const info = { ...times, figure_id: 0, boss_times: 2, snatch_times: 3, next_boss_time: 250, next_snatch_time: 250 };
  expect(phasesOf(info, 199).challenge).toMatchObject({ isOn: true, cooldown: 51 });
  expect(phasesOf(info, 200)).toMatchObject({
    challenge: { isOn: false, cooldown: 0 },
    snatch: { isOn: true, cooldown: 0 },
  });
});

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
