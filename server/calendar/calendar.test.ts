/*
 * Tests the activity calendar by moving the server's clock and using the developer commands. Two
 * invented activities take turns, and a listener notes each announced change along with the
 * player's points at that moment. This shows both the order of the announcements and which run's
 * state a feature sees. The last tests alter saved state to resemble that of older saves.
 */
import { expect, test } from 'vitest';
import { rankBandsOf } from '#calendar/runs';
import { type ActivityRow, activityRows } from '#calendar/tables';
import { assign } from '#engine/assign';
import { setTableSource } from '#framework/config/ConfigTable';
import { roleLevels } from '#framework/role/tables';
import { TestServer } from '#test/support/TestServer';
import { DAY, defineFeature, HOUR, type Player } from '../core';
import { role } from '../role/role';
import { activityCalendar, defineRunState, headerOf, needOpen } from './calendar';

/**
 * With these numbers, 801 is open on days 1 and 2 and keeps its page on day 3; 802 does the same
 * from day 4. Both return every seven days. They share one `kind`, so a developer's override of
 * one replaces the schedule of both.
 */
const row = (activity_id: number, first_day: number): ActivityRow => ({
  unique_id: activity_id * 10,
  activity_id,
  entrance: 1,
  kind: 800,
  first_day,
  days: 2,
  settle_days: 1,
  every: 7,
  condition: { lev: 10 },
  rules: '',
  rules2: '[{1,1,5}, {2, 10,6}]',
});
const score = defineRunState('test.score', () => ({ points: 0, bonus: { paid: 0 } }));

function setUp() {
  const heard: string[] = [];
  const listener = defineFeature({
    name: 'listener',
    on: {
      activityChanged: (player, run) => heard.push(`${run.activity_id}:${run.status}:${score.of(player, run).points}`),
    },
  });
  const server = new TestServer([role, activityCalendar, listener]);
  // `roleLevels.value` has to be read before the table source is replaced below, as the new source
  // passes it on.
  const tables: Record<string, unknown> = {
    [roleLevels.table]: { [roleLevels.section]: roleLevels.value },
    [activityRows.table]: { [activityRows.section]: { 8010: row(801, 1), 8020: row(802, 4) } },
  };
  // This must precede `enter`, which already reads the activity rows to tell the player what is
  // open.
  setTableSource((name) => tables[name]);
  const player = server.enter();
  const listed = () => player.request(19002).activity_list.map(({ activity_id, status }) => `${activity_id}:${status}`);
  // Adds a point to whichever activity is open and returns the new total. It throws if neither is.
  const earn = () => player.act((self) => ++score.of(self, needOpen(self, 801, 802)).points);
  return { server, player, heard, listed, earn };
}

test('a run opens at its level, ends, leaves, and comes round clean', () => {
  const { server, player, heard, listed, earn } = setUp();
  expect(listed()).toEqual([]);
  player.command('设等级 10');
  expect(player.last(19003).activity_list).toMatchObject([{ activity_id: 801, status: 1, entrance: 1 }]);
  earn();
  server.advance(2 * DAY);
  expect(listed()).toEqual(['801:2']);
  expect(earn).toThrow('活动已结束');
  server.advance(5 * DAY);
  expect(listed()).toEqual(['801:1']);
  // Even an activity that opened and closed between two requests is announced.
  const meanwhile = ['802:1:0', '802:2:0', '802:0:0'];
  // Each entry is activity, status and points. The old run's point can still be read when its page
  // closes (`801:0:1`), and the next run starts from 0.
  expect(heard).toEqual(['801:1:0', '801:2:1', '801:0:1', ...meanwhile, '801:1:0']);
});

test('a developer opens an activity in the place of its kind, and ends it', () => {
  const { server, player, listed, earn } = setUp();
  player.command('设等级 10');
  player.command('开启活动 802');
  expect(listed()).toEqual(['802:1']);
  expect(player.act((self) => headerOf(self, 801))).toMatchObject({ activity_id: 801, status: 0, entrance: 1 });
  earn();
  // The clock has not moved since the first opening. The new run must still get a key of its own,
  // or `earn` would return 2.
  player.command('开启活动 802');
  expect(earn()).toBe(1);
  player.command('结束活动 802');
  expect(listed()).toEqual(['802:2']);
  player.command('关闭活动 802');
  expect(listed()).toEqual([]);
  // By now the override has run out, and the schedule has reached day 8, when 801 returns.
  server.advance(7 * DAY);
  expect(listed()).toEqual(['801:1']);
});

test('rank bands are read with or without blanks', () => {
  expect(rankBandsOf(row(801, 1))).toMatchObject([
    { rank1: 1, rank2: 1, rewardKey: 5 },
    { rank1: 2, rank2: 10, rewardKey: 6 },
  ]);
});

test('a run that an older save knows by a start an hour off its midnight goes on', () => {
  const { server, player, heard, listed, earn } = setUp();
  player.command('设等级 10');
  earn();
  player.act(({ world, id }) => {
    for (const name of ['test.score', 'calendar.told']) {
      const saved = world.documents.open<object>(name, id, () => ({}));
      // Matches the start times both in the run keys, after the `@`, and in the list of runs last
      // told.
      const starts = /(?<=@|"start_time":)\d+/g;
      // The loaded document itself has to change, because that is the object which later calls
      // read and which gets saved.
      assign(saved, JSON.parse(JSON.stringify(saved).replaceAll(starts, (start) => String(Number(start) - HOUR))));
    }
  });
  expect([earn(), listed()]).toEqual([2, ['801:1']]);
  server.advance(2 * DAY);
  listed();
  // The points go on to 2, and no close or second opening is announced, so both documents were
  // matched to the present run.
  expect(heard).toEqual(['801:1:0', '801:2:2']);
});

test('a run that is under way in an old save takes the fields that were added since', () => {
  const { player } = setUp();
  player.command('设等级 10');
  const bonusOf = (self: Player) => score.of(self, needOpen(self, 801)).bonus;
  // The field is missing one level down, so this passes only if defaults are filled in at depth
  // and not just at the top.
  player.act((self) => Reflect.deleteProperty(bonusOf(self), 'paid'));
  expect(player.act(bonusOf)).toEqual({ paid: 0 });
});
