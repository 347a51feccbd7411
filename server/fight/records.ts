import type { ReplyRecord } from '#net/protocol';
import { defineCollection, defineState, type Player, refuse, type World } from '../core';

type FightRecord = ReplyRecord<14002>;

/** A record is tens of kilobytes, so each player keeps only the latest of each kind of fight. */
export const RECORDS_KEPT = 30;

const records = defineCollection<{ id: number; record: FightRecord }>('fight.records');
/** By fight type, the oldest first. */
const recent = defineState('fight.recent', () => ({ ids: {} as Record<number, number[]> }));

/** Gives the record's id. */
export function storeRecord(player: Player, record: FightRecord): number {
  const { id } = records.add(player.world, (id) => ({ id, record }));
  const { ids } = recent.of(player);
  const kept = [...(ids[record.type] ?? []), id];
  for (const old of kept.slice(0, -RECORDS_KEPT)) records.remove(player.world, old);
  ids[record.type] = kept.slice(-RECORDS_KEPT);
  return id;
}

export const storedRecord = (world: World, id: number): FightRecord =>
  records.find(world, id)?.record ?? refuse('录像不存在或已过期');

/** `type` decides where the client goes afterwards; the fight's own when absent. */
export function showRecord(player: Player, id: number, type?: number): void {
  const record = storedRecord(player.world, id);
  player.send(14002, { ...record, type: type ?? record.type, record_type: 1 });
}
