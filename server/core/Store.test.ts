import type Database from 'libsql';
import { expect, test } from 'vitest';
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
  expect(() => write(100)).toThrow('full');
  expect(store.ids('mail')).toEqual([1]);
  write(2);
  expect(store.ids('mail')).toEqual([1, 2]);
});
