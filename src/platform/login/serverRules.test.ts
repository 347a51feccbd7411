/*
 * Checks the rules for grouping, naming and preselecting servers on small made-up lists. In these
 * lists a server's `zone_id` equals its position unless a case overrides it, so an expected id
 * also tells which entry was picked.
 */
import { describe, expect, test } from 'vitest';
import type { ServerEntry } from '../web/replies';
import { defaultServer, firstGroup, serverGroups, serverRows } from './serverRules';

const listOf = (...extras: Partial<ServerEntry>[]): ServerEntry[] =>
  extras.map((extra, at) => ({ zone_id: at, zone_name: `${at}`, platform: 'p', ip: '', port2: 0, host: '', ...extra }));
const played = (login_time: number) => ({ roles: { 7: { lv: 1, login_time } } });

describe('numbered groups', () => {
  // The columns are the server count, the group, and its first and last position. With 25 servers
  // the remainder of 5 goes to group 2, at the top, and later groups are full. With 20 there is no
  // remainder, so group 2 is full too.
  test.each([
    [25, 2, 0, 4],
    [25, 3, 5, 14],
    [25, 4, 15, 24],
    [20, 2, 0, 9],
    [20, 3, 10, 19],
  ])('of %i servers, group %i holds positions %i to %i', (count, group, first, last) => {
    const positions = serverRows(listOf(...Array(count).fill({})), group, 10).map((row) => row.index);
    expect([positions[0], positions.at(-1), positions.length]).toEqual([first, last, last - first + 1]);
  });

  test('are named from the bottom up, with the first name once the names run out', () => {
    // 45 servers make five numbered groups. Counted from the bottom, two are called A and two B;
    // the fifth would need a third name and gets A again.
    const groups = serverGroups(45, { size: 10, groupsPerName: 2, names: ['A', 'B'] });
    expect(groups.map((group) => group.name)).toEqual(['推荐服务器', '已有角色', 'A', 'B', 'B', 'A', 'A']);
  });
});

// Each case gives the servers, the expected default zone and the expected opening group: 0 for
// recommended, 1 for own, 2 for the first numbered one. An empty array as `roles` counts as having
// no role.
test.each<[string, Partial<ServerEntry>[], number | undefined, number]>([
  ['the latest login, the earlier of equals', [{ recomed: 1 }, played(5), played(9), played(9)], 2, 1],
  ['none when no role ever logged in', [{ recomed: 1 }, played(0)], undefined, 1],
  ['a recommended one for a new player', [{ roles: [] }, { recomed: '1' }], 1, 0],
  ['the first without any hint', [{}, {}], 0, 2],
  ['none from an empty list', [], undefined, 2],
])('the default server is %s', (_, extras, zone, group) => {
  const all = listOf(...extras);
  expect(defaultServer(all, ([first]) => first)?.zone_id).toBe(zone);
  expect(firstGroup(all)).toBe(group);
});

test('an own row shows the highest level, and an empty special group has no rows', () => {
  // The levels mix text and number: compared as text, "9" would beat 30.
  const all = listOf({}, { roles: { 1: { lv: '9', login_time: 1 }, 2: { lv: 30, login_time: 1 } }, is_maintain: '2' });
  expect(serverRows(all, 1, 10)).toMatchObject([{ index: 0, roleLv: 30, isMaintain: true, preServerName: '1' }]);
  expect(serverRows(all, 0, 10)).toEqual([]);
});
