/*
 * Checks that a save survives a full disk, copying and a second server, and that damage is
 * noticed. The tests use real SQLite files, except for the full disk, which a page limit imitates
 * in memory. Some reach the store's private `database` through `Reflect.get` to change SQLite's
 * settings.
 */
import { copyFileSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type Database from 'libsql';
import { expect, onTestFinished, test } from 'vitest';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { Store } from './Store';

test('a disk that is full is named as such, and loses nothing', () => {
  const store = new Store(':memory:');
  const database: Database.Database = Reflect.get(store, 'database');
  const write = (count: number) =>
    store.transaction(() => {
      for (let id = 1; id <= count; id++) store.write('mail', id, 'x'.repeat(4000));
    });
  write(1);
  database.exec('PRAGMA max_page_count = 20');
  // Some of the 100 writes may fit before the limit is reached, but the transaction undoes them
  // all. Only id 1 is left, and the smaller write after it still succeeds.
  expect(() => write(100)).toThrow('full');
  expect(store.ids('mail')).toEqual([1]);
  write(2);
  expect(store.ids('mail')).toEqual([1, 2]);
});

function savedFolder(): string {
  const folder = makeTempFolder();
  onTestFinished(() => removeTempFolder(folder));
  const store = new Store(join(folder, 'game.sqlite'));
  for (let id = 1; id <= 50; id++) store.write('mail', id, JSON.stringify({ text: 'x'.repeat(1000) }));
  expect(store.ids('mail').length).toBe(50);
  store.close();
  return folder;
}

test('a closed save is one file, which can be copied alone', () => {
  const folder = savedFolder();
  expect(readdirSync(folder)).toEqual(['game.sqlite']);
  copyFileSync(join(folder, 'game.sqlite'), join(folder, 'copy.sqlite'));
  const copy = new Store(join(folder, 'copy.sqlite'));
  expect(copy.ids('mail').length).toBe(50);
  copy.close();
});

test('two servers share a save, and the second one knows', () => {
  const file = join(savedFolder(), 'game.sqlite');
  const first = new Store(file);
  const second = new Store(file);
  expect([first.isShared, second.isShared]).toEqual([false, true]);
  second.transaction(() => second.write('mail', 51, '{}'));
  // Let the second store fail at once. Both stores share one thread, so it would wait in vain for the first to finish.
  Reflect.get(second, 'database').exec('PRAGMA busy_timeout = 0');
  // The second store tries to write while the first is inside its transaction, and must fail
  // rather than overwrite. Both aim at id 52, after the 50 saved texts and id 51, so the copy
  // holds 52 in the end.
  first.transaction(() => {
    const next = first.ids('mail').length + 1;
    expect(() => second.transaction(() => second.write('mail', next, '{}'))).toThrow('locked');
    first.write('mail', next, '{}');
  });
  first.close();
  second.close();
  copyFileSync(file, `${file}-copy`);
  const copy = new Store(`${file}-copy`);
  expect(copy.ids('mail').length).toBe(52);
  copy.close();
});

test.each([
  ['pages', 8192],
  ['one text', 100],
])('damage to %s in the middle of a save is found when it is opened', (_, length) => {
  const file = join(savedFolder(), 'game.sqlite');
  const bytes = readFileSync(file);
  // The search starts halfway through the file, so the zeros land inside a stored text. 100 bytes
  // stay within that text, while 8192 run far beyond its 1000 characters.
  const middle = bytes.indexOf('x'.repeat(500), bytes.length / 2);
  writeFileSync(file, bytes.fill(0, middle, middle + length));
  expect(() => new Store(file)).toThrow(expect.objectContaining({ code: 'SQLITE_CORRUPT' }));
});
