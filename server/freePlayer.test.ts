import { expect, test } from 'vitest';
import { FreePlayer } from '#test/support/FreePlayer';
import { TestServer } from '#test/support/TestServer';

test('a player who pays nothing gets on every day', () => {
  const bot = new FreePlayer(new TestServer());
  const levels = [bot.role.lev];
  bot.playDays(3, () => levels.push(bot.role.lev));
  expect(levels).toEqual([...new Set(levels)].sort((a, b) => a - b));
  expect(bot.debuts.get('arena')?.fights[0]).toBe(true);
});
