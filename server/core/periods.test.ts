/*
 * Checks that periods follow the server's calendar and that each end is settled once. Some tests
 * ask a period directly for a span or a start. The others log what settlements do while the clock
 * jumps, through a `TestServer` or through several `GameServer`s on one save file. Day numbers
 * count from Monday, 5 January 2026, unless a test opens its save later.
 */
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { dateAt, setTimeZone } from '#engine/time/calendar';
import { DAY } from '#engine/time/units';
import { TestServer } from '#test/support/TestServer';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { days, definePeriod, timeInto, weeks } from '../core';
import { time } from '../time/time';
import { defineFeature } from './feature';
import { GameServer } from './GameServer';
import { dueSettlements, type Settlement } from './periods';

/** A time in January 2026. The 5th is a Monday. */
const on = (date: number, hours = 0) => new Date(2026, 0, date, hours).getTime() / 1000;
const contest = definePeriod({ days: 7, phases: { signUp: 0, fights: timeInto(1, 20), rest: timeInto(1, 21) } });
const settling = (...settles: Settlement[]) => [time, defineFeature({ name: 'settling', settles })];

// In the fourth case, turn 1 starts on the 10th at 23:00, an hour after the time asked for. So
// `at` steps back to turn 0, which began on the 3rd.
test.each([
  [days, on(7, 23), { number: 3, start: on(7), end: on(8) }],
  [weeks, on(12), { number: 2, start: on(12), end: on(19) }],
  [definePeriod({ days: 21 }), on(25, 23), { number: 1, start: on(5), end: on(26) }],
  [definePeriod({ days: 7, starts: timeInto(5, 23) }), on(10, 22), { number: 0, start: on(3, 23), end: on(10, 23) }],
  [contest, on(13, 20), { number: 2, phase: 'fights', phaseStart: on(13, 20), phaseEnd: on(13, 21) }],
  [contest, on(13, 21), { phase: 'rest', phaseEnd: on(19) }],
])('a period is worked out from the clock (%#)', (period, when, span) => {
  expect(new TestServer([]).game.transact((world) => period.at(world, when))).toMatchObject(span);
});

// Both dates are Sundays on which Berlin changes its clocks, so the open phase lasts an hour less
// or more than its offsets say. It must still end at 23:00.
test.each(['2026-03-29', '2026-10-25'])('phases keep their hours on %s, when clocks change', (date) => {
  setTimeZone('Europe/Berlin');
  onTestFinished(() => setTimeZone());
  const noon = Date.parse(`${date}T12:00Z`) / 1000;
  const ring = definePeriod({ days: 7, phases: { waiting: 0, open: timeInto(5), over: timeInto(6, 23) } });
  const { phase, phaseStart, phaseEnd, end } = new TestServer([]).game.transact((world) => ring.at(world, noon));
  const hours = [phaseStart, phaseEnd, end].map((time) => dateAt(time).hours);
  expect([phase, ...hours, end - phaseEnd]).toEqual(['open', 0, 23, 0, 3600]);
});

test('a phase that has begun starts next in the following turn', () => {
  const server = new TestServer([]);
  const next = () => server.game.transact((world) => contest.nextStart(world, 'fights'));
  expect(next()).toBe(on(6, 20));
  server.advance(on(6, 20) - on(5, 12));
  // It is now exactly 20:00 on the 6th. `nextStart` wants a start later than now, so it moves on a
  // week.
  expect(next()).toBe(on(13, 20));
});

test('what ended while the server was off is settled once, in order, each at its own time', () => {
  const folder = makeTempFolder();
  onTestFinished(() => removeTempFolder(folder));
  const log: [string, number][] = [];
  const features = settling(
    weeks.atEnd('week', ({ now }, { number }) => void log.push([`week ${number}`, now])),
    contest.atPhaseEnd('contest', ({ now }, { phase }) => void log.push([phase, now])),
  );
  // The first start only notes the time. On the 17th four ends are due, and the two on the 12th
  // keep the order of the settlements. An hour later nothing is left.
  for (const when of [on(7, 12), on(17, 12), on(17, 13)]) {
    new GameServer({ file: join(folder, 'game.sqlite'), features, now: () => when * 1000 }).close();
  }
  expect(log).toEqual([
    ['week 1', on(12)],
    ['rest', on(12)],
    ['signUp', on(13, 20)],
    ['fights', on(13, 21)],
  ]);
});

test('two servers on one save settle each end once', () => {
  const folder = makeTempFolder();
  onTestFinished(() => removeTempFolder(folder));
  const log: number[] = [];
  const settles = [days.atEnd('shared', (_, { number }) => void log.push(number))];
  let now = on(5, 12);
  const open = () =>
    new GameServer({
      file: join(folder, 'game.sqlite'),
      features: [defineFeature({ name: 'none' })],
      now: () => now * 1000,
    });
  const servers = [open(), open()];
  const look = (server: GameServer) => server.transact((world) => dueSettlements(world, settles).due);
  // This first look notes noon on the 5th as the time to settle from. Without it, the look on the
  // 7th would begin at its own time and find nothing due.
  servers.map(look);
  now = on(7, 12);
  // Both servers list days 1 and 2 before either settles them. The second server's runs then find
  // the days marked in the save and do nothing.
  const due = servers.map(look);
  for (const [index, server] of servers.entries())
    for (const { run, time } of due[index] ?? []) server.transact(run, time);
  expect(log).toEqual([1, 2]);
  for (const server of servers) server.close();
});

test('a settlement that is new to a save takes up what has ended since the save was left', () => {
  const folder = makeTempFolder();
  onTestFinished(() => removeTempFolder(folder));
  const log: string[] = [];
  const settle = (name: string) => days.atEnd(name, (_, { number }) => void log.push(`${name} ${number}`));
  const open = (when: number, ...settles: Settlement[]) =>
    new GameServer({
      file: join(folder, 'game.sqlite'),
      features: settling(...settles),
      now: () => when * 1000,
    }).close();
  open(on(5, 12), settle('old'));
  open(on(6, 12), settle('old'));
  // `new` starts where `old` left off, at the end of day 1, so it takes up days 2 and 3.
  open(on(8, 12), settle('old'), settle('new'));
  expect(log).toEqual(['old 1', 'old 2', 'new 2', 'old 3', 'new 3']);
});

test('a long absence settles the turn that was under way and the latest, and a clock set back repeats none', () => {
  const numbers: number[] = [];
  const server = new TestServer(
    settling(
      days.atEnd('day', (_, { number }) => void numbers.push(number), { missed: 2, followed: 1, backdated: true }),
    ),
  );
  const player = server.enter();
  server.advance(100 * DAY);
  player.send(10010);
  // Day 0 comes from `backdated`. After the jump day 101 is under way: `followed` 1 adds day 2 to
  // day 1, and `missed` 2 keeps the days from 101 - 2 = 99.
  expect(numbers).toEqual([0, 1, 2, 99, 100]);
  player.command('设服务器时间 2026-01-06');
  player.command('恢复服务器时间');
  expect(numbers).toHaveLength(5);
});

test("a computer's clock that ran ahead and was put back does not stop what comes round", () => {
  const numbers: number[] = [];
  const server = new TestServer(
    settling(days.atEnd('day', (_, { number }) => void numbers.push(number), { missed: 0 })),
  );
  const player = server.enter();
  const after = (count: number) => {
    server.advance(count * DAY);
    player.send(10010);
    return numbers.splice(0);
  };
  // The jump settles day 1. Back on the 5th, `followClock` lowers the mark from the end of day 1
  // to the present, so day 1 is settled again when it ends.
  expect([300, -300, 1, 1].map(after)).toEqual([[1], [], [1], [2]]);
});

test('a settlement that fails is tried again, and does not hold up the others', () => {
  const log: string[] = [];
  let isBroken = true;
  const server = new TestServer(
    settling(
      days.atEnd('frail', (_, { number }) => {
        // Only day 1 fails, so the log would show it if day 2 went ahead. That would move the mark
        // past day 1, which would then be skipped.
        if (isBroken && number === 1) throw new Error('broken');
        log.push(`frail ${number}`);
      }),
      days.atEnd('sound', (_, { number }) => void log.push(`sound ${number}`)),
    ),
  );
  const player = server.enter();
  server.advance(2 * DAY);
  player.send(10010);
  expect(server.problems.splice(0)).toHaveLength(1);
  isBroken = false;
  player.send(10010);
  expect(log).toEqual(['sound 1', 'sound 2', 'frail 1', 'frail 2']);
});
