import { defineCollection, defineState, defineWorldState, type Player, refuse, type World } from '../core';
import { blank } from '../core/messages';
import type { FightRecord } from './bout';
import { showcaseRecord } from './showcases';

/**
 * How many of the latest records of each fight type are kept for each player, and how many for the world. A record
 * takes tens of kilobytes.
 */
export const RECORDS_KEPT = 30;
/**
 * The first id of a saved record. Lower ids stand for showcase fights, which are not saved. Only old saves also contain
 * records with lower ids.
 */
export const FIRST_RECORD_ID = 100_000_000;

const records = defineCollection('fight.records', FIRST_RECORD_ID, () => ({ id: 0, record: blank(14002) }));
/** Record ids by fight type, the oldest first. */
const noRecords = () => ({ ids: {} as Record<number, number[]> });
const recent = defineState('fight.recent', noRecords);
const recentOfWorld = defineWorldState('fight.recent.world', noRecords);
const pins = defineWorldState('fight.pins', () => ({
  byHolder: {} as Record<string, number[]>,
  /** Records that are no longer among the latest, and exist only because they are pinned. */
  outlived: [] as number[],
}));

/** Removes these records unless somebody has pinned them, and remembers the pinned ones in `outlived`. */
function letGo(world: World, ids: readonly number[]): void {
  if (ids.length === 0) return;
  const state = pins.of(world);
  const pinned = new Set(Object.values(state.byHolder).flat());
  for (const id of ids) if (!pinned.has(id)) records.remove(world, id);
  state.outlived = [...new Set([...state.outlived, ...ids])].filter((id) => pinned.has(id));
}

/**
 * Stores a record and returns its id. The record is kept while it is pinned or one of the latest of `keeper`. Without a
 * keeper, it must be one of the latest of the world.
 */
export function storeRecord(world: World, record: FightRecord, keeper?: Player): number {
  const { id } = records.add(world, (id) => ({ id, record }));
  const { ids } = keeper ? recent.of(keeper) : recentOfWorld.of(world);
  const kept = [...(ids[record.type] ?? []), id];
  letGo(world, kept.slice(0, -RECORDS_KEPT));
  ids[record.type] = kept.slice(-RECORDS_KEPT);
  return id;
}

/**
 * Pins exactly these records for `holder`, which keeps them from expiring. A holder can have any name, such as "tower
 * floor 12".
 */
export function pinOnly(world: World, holder: string, ids: readonly number[]): void {
  const { byHolder, outlived } = pins.of(world);
  const before = byHolder[holder] ?? [];
  if (ids.length > 0) byHolder[holder] = [...new Set(ids)];
  else delete byHolder[holder];
  letGo(
    world,
    before.filter((id) => !ids.includes(id) && outlived.includes(id)),
  );
}

const pinnedBy = (world: World, holder: string) => pins.of(world).byHolder[holder] ?? [];

export const pinRecord = (world: World, holder: string, id: number): void =>
  pinOnly(world, holder, [...pinnedBy(world, holder), id]);

export const unpinRecord = (world: World, holder: string, id: number): void =>
  pinOnly(
    world,
    holder,
    pinnedBy(world, holder).filter((other) => other !== id),
  );

export const findRecord = (world: World, id: number): FightRecord | undefined =>
  (id < FIRST_RECORD_ID && showcaseRecord(world, id)) || records.find(world, id)?.record;

export const storedRecord = (world: World, id: number): FightRecord =>
  findRecord(world, id) ?? refuse('录像不存在或已过期');

/**
 * Sends a stored fight as a replay. `type` decides which screen the client returns to. The default is the fight's own
 * type.
 */
export function showRecord(player: Player, id: number, type?: number): void {
  const record = storedRecord(player.world, id);
  player.send(14002, { ...record, type: type ?? record.type, record_type: 1 });
}

/** Sends a stored fight as if it were fought now, so that the client ends it with the mode's result screen. */
export const showLive = (player: Player, id: number): void => player.send(14002, storedRecord(player.world, id));
