/*
 * Builds one vein record with eight open slots, runs slotRows over it with the clock at 100, and
 * compares the positions at which each mark is set.
 */
import { expect, test } from 'vitest';
import { useBuiltTables } from '#test/support/tables';
import type { HeroData } from '../roster/HeroData';
import { VeinState } from './DgnConst';
import type { VeinRecord } from './shares';
import { slotRows } from './slotRows';

useBuiltTables();

test('a dot marks an envoy’s seat that can be filled and the next slot that can be unlocked', () => {
  const seated = { hero_id: 1, cd: 0 };
  const empty = { hero_id: 0, cd: 0 };
  const cooling = { hero_id: 0, cd: 101 };
  const cooled = { hero_id: 0, cd: 100 };
  const slots = [seated, empty, cooling, cooled, seated, seated, empty, cooling];
  const record = {
    active_status: VeinState.sec1,
    slot_num: slots.length,
    slot_hero_list: slots.map((slot, index) => ({ ...slot, index: index + 1, put_lev: 7 })),
  } as VeinRecord;
  const hero = (id: number) => (id ? ({ id } as HeroData) : undefined);
  const posOf = (mark: 'red' | 'isCd' | 'isLock', canUnlock = true) =>
    slotRows(record, { now: 100, canUnlock, hero }).flatMap((row) => (row[mark] ? row.pos : []));
  // A cd of 101 is still cooling at 100, while a cd of 100 has ended. Slot 7 is empty as well but
  // lies beyond the six seats, so it gets no dot. Slot 9 is slot_num + 1.
  expect([posOf('red'), posOf('red', false), posOf('isCd'), posOf('isLock')[0]]).toEqual([
    [2, 4, 9],
    [2, 4],
    [3, 8],
    9,
  ]);
});
