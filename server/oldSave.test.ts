/*
 * Rebuilds a database from a compressed list of documents, starts a test server on it and plays on
 * from there. The same soundness check runs before and after a visit, so both the loading and the
 * later play must keep its rules. The clock moves before anybody enters, so the players come back
 * after a long absence.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliDecompressSync } from 'node:zlib';
import { expect, onTestFinished, test } from 'vitest';
import { FreePlayer } from '#test/support/FreePlayer';
import { TestServer } from '#test/support/TestServer';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { CURRENCY_NAMES, type Currency, DAY } from './core';
import { Store } from './core/Store';
import { heroesOf } from './heroes/roster';
import { configOf, entriesOf } from './items/bag';

/** A save from before any mode existed. It holds a player who has played for six days, and the veteran. */
const fixture = join(import.meta.dirname, '../test/fixtures/saveBeforeModes.json.br');

function openOldSave(): TestServer {
  const folder = makeTempFolder();
  onTestFinished(() => removeTempFolder(folder));
  const file = join(folder, 'game.sqlite');
  const store = new Store(file);
  const documents: [string, number, string][] = JSON.parse(brotliDecompressSync(readFileSync(fixture)).toString());
  store.transaction(() => {
    for (const document of documents) store.write(...document);
  });
  // Closing comes first, so the server opens the file by its path with all documents already
  // committed.
  store.close();
  return new TestServer(undefined, undefined, file);
}

function expectSound({ player, role }: FreePlayer): void {
  const { heroes, unknown } = player.act((self) => ({
    heroes: heroesOf(self),
    unknown: entriesOf(self).filter(({ base_id }) => !configOf(base_id)),
  }));
  // Both results share one list, so a failure prints the unknown entries too.
  expect([heroes.length > 6, unknown]).toEqual([true, []]);
  for (const currency of Object.keys(CURRENCY_NAMES) as Currency[])
    expect(role[currency], currency).toBeGreaterThanOrEqual(0);
}

test('a save from before the modes opens days later, and its players go on and take up the modes', () => {
  const server = openOldSave();
  server.advance(10 * DAY);
  const player = new FreePlayer(server, 'tester');
  // Read before the visit, as the level to compare with afterwards.
  const { lev } = player.role;
  expect(player.role.name).toBe('旧友');
  expectSound(player);
  player.visit();
  expect(player.role.lev).toBeGreaterThanOrEqual(lev);
  expect(player.debuts.size).toBeGreaterThan(10);
  expectSound(player);
  expectSound(new FreePlayer(server, 'veteran'));
}, 240_000);
