import { expect, test } from 'vitest';
import { alteredFields } from '#test/support/alteredFields';
import { FreePlayer } from '#test/support/FreePlayer';
import { modes } from '#test/support/freePlayer/modes';
import { TestServer } from '#test/support/TestServer';
import { lastStageId, wonStages } from './idle/progress';

const DAYS = 30;

test('a player who pays nothing gets on for thirty days, and every mode opens when it can win there', () => {
  const altered = alteredFields();
  const bot = new FreePlayer(new TestServer());
  const days: { day: number; level: number; stage: number; power: number; gold: number; opened: string }[] = [];
  bot.playDays(DAYS, () => {
    const day = days.length + 1;
    const { lev: level, fc: power, gold } = bot.role;
    const opened = [...bot.debuts].flatMap(([name, debut]) => (debut.day === day ? name : [])).join(', ');
    days.push({ day, level, stage: bot.player.act(wonStages), power, gold, opened });
  });
  const table = days.map((row) => Object.values(row).join('\t')).join('\n');
  if (process.env.SHOW_DAYS) process.stdout.write(`${table}\n`);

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
