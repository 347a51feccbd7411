import { expect, test } from 'vitest';
import { alteredFields } from '#test/support/alteredFields';
import { FreePlayer } from '#test/support/FreePlayer';
import { modes } from '#test/support/freePlayer/modes';
import { TestServer } from '#test/support/TestServer';
import { midnightOf, type Player } from './core';
import { heroEntry, heroesOf } from './heroes/roster';
import { lastStageId, wonStages } from './idle/progress';
import { entriesOf } from './items/bag';

const DAYS = 30;

/**
 * How often each of these requests succeeds on each day, starting on a Monday. Only requests are listed whose number
 * does not depend on the player's luck or strength. If you change a table on purpose, copy the new lines from the
 * failure message.
 */
const ROUTINE: Record<number, string> = {
  30102: '1111111 1111111 1111111 1111111 11', // signs in
  30103: '0010001 0010001 0010001 0010001 00', // box for signing in on days in a row
  30504: '4444444 4444444 4444444 4444444 44', // boxes of the daily tasks
  30115: '1111111 1111111 1111111 1111111 11', // free gift of the day
  31502: '1000011 1000011 1000011 1000011 10', // gifts of the weekend
  30802: '1111111 1000000 0000000 0000000 00', // rewards for the first logins
  19146: '1111111 1111111 1111111 1111111 11', // festival's sign-in
  19181: '0000000 0000000 1111111 0000000 00', // city's sign-in
  14105: '1111111 1111111 1111111 1111111 11', // free quick idle
  11033: '1111111 1111111 1111111 1111111 11', // sets out on the endless trial
  11065: '0010101 0101010 1010101 0101010 10', // enters the tomb
  20603: '0010000 0000010 0000000 0001000 00', // enters the eight gates
  18036: '1111111 1111111 1111111 1111111 11', // rite of the guild
  18037: '3333333 3333333 3333333 3333333 33', // chests of the guild's rite
  18041: '2222222 2222222 2222222 2222222 22', // asks the guild for hero fragments
  18042: '3333333 3333333 3333333 3333333 33', // gives a guildmate fragments
  18043: '2222222 2222222 2222222 2222222 22', // takes the fragments received
  18044: '1111111 1111111 1111111 1111111 11', // reward for having received all of that day's fragments
  18053: '2222222 2222222 2222222 2222222 22', // fights in the guild's dungeon
  31204: '3333333 3333333 3333333 3333333 33', // fights the guild's boss
  31206: '1111111 1111111 1111111 1111111 11', // plunders boss points from another guild's member
  18133: '0030300 3030300 3030300 3030300 30', // attacks in the guild war
  18132: '0001010 0101010 0101010 0101010 01', // box of the guild war
  14245: '0001000 0101000 0101000 0101000 01', // bets all guess coins on a match of the tournament
};

/** Requests that claim what each player gets only once. */
const GIVEN_ONCE = [
  ...[14104, 14122, 11006, 11032], // for stages and floors
  ...[12503, 12403, 12405, 19012], // for achievements, VIP tasks and levels
  ...[30802, 30904, 30905, 31104], // for the first days
];

/** The total power of all heroes, and the number of items. */
const belongings = (player: Player) => [
  heroesOf(player).reduce((sum, hero) => sum + heroEntry(player, hero).fc, 0),
  entriesOf(player).reduce((sum, { quantity }) => sum + quantity, 0),
];

test('a player who pays nothing gets on for thirty days, and every mode opens when it can win there', () => {
  const altered = alteredFields();
  const server = new TestServer();
  const bot = new FreePlayer(server);
  const days: { day: number; level: number; stage: number; power: number; gold: number; opened: string }[] = [];
  const done: FreePlayer['done'][] = [];
  bot.playDays(DAYS, () => {
    done.push(bot.done.splice(0));
    const day = days.length + 1;
    const { lev: level, fc: power, gold } = bot.role;
    const opened = [...bot.debuts].flatMap(([name, debut]) => (debut.day === day ? name : [])).join(', ');
    days.push({ day, level, stage: bot.player.act(wonStages), power, gold, opened });

    const evening = bot.player.act(belongings);
    server.advance(midnightOf(bot.now, 1) - bot.now);
    expect(bot.player.act(belongings), `in the night after day ${day}`).toEqual(evening);
  });
  const table = days.map((row) => Object.values(row).join('\t')).join('\n');
  if (process.env.SHOW_DAYS) process.stdout.write(`${table}\n`);

  const countsOf = (id: string) =>
    done.slice(0, DAYS).map((today) => today.filter(({ command }) => command === Number(id)).length);
  const inWeeks = (counts: number[]) => counts.join('').replace(/.{7}/g, '$& ');
  const routine = Object.keys(ROUTINE).map((id) => [id, inWeeks(countsOf(id))]);
  expect(Object.fromEntries(routine)).toEqual(ROUTINE);
  const given = done.flat().flatMap((each) => (GIVEN_ONCE.includes(each.command) ? JSON.stringify(each) : []));
  expect(given.filter((each, index) => given.indexOf(each) < index)).toEqual([]);

  expect([...altered]).toEqual([]);
  const idle = days.slice(1).filter(({ level, stage, power }, index) => {
    const before = days.slice(0, index + 1);
    const isRecord = (key: 'level' | 'stage' | 'power', now: number) => before.every((row) => row[key] < now);
    return !isRecord('level', level) && !isRecord('stage', stage) && !isRecord('power', power);
  });
  expect(idle, table).toEqual([]);
  const stageOn = (day: number) => days[day - 1]?.stage ?? 0;
  expect(stageOn(14), table).toBeLessThan(lastStageId());
  expect(stageOn(DAYS), table).toBeGreaterThan(stageOn(14));

  const names = [...new Set(modes.map(({ name }) => name))];
  expect(
    names.filter((name) => !bot.debuts.has(name)),
    table,
  ).toEqual([]);
  const early = names.filter((name) => (bot.debuts.get(name)?.day ?? DAYS) <= 14);
  expect(early.length / names.length, table).toBeGreaterThan(0.75);
  const lost = [...bot.debuts].filter(([, { fights }]) => fights.length > 0 && !fights.includes(true));
  expect(lost, table).toEqual([]);
}, 1_800_000);
