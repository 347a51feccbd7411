// Fight records for each floor of the tower and the roads: that of the weakest player who has passed it, and each
// player's own.

import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import { roadRealmOf } from '#modes/trials/dungeons/dungeonRules';
import type { DungeonBaseRow } from '#modes/trials/tables';
import type { ReplyRecord } from '#net/protocol';
import { defineState, defineWorldState, type Player, type World } from '#server/core';
import { pinRecord, unpinRecord } from '#server/fight/records';
import { holdFight } from '#server/fight/runFight';
import type { Side } from '#server/fight/simulator/simulate';
import { lineUpSide, sideOf } from '#server/formation/lineUps';
import { heroesOf, kindOf } from '#server/heroes/roster';
import { boutOf } from './bouts';
import { simulatedFloors } from './progress';

/**
 * One victory on a floor. `fc` is the summed power of the heroes that fought and decides which of
 * two passes is kept. The record behind `recordId` stays pinned for as long as an entry refers to
 * it.
 */
interface Pass {
  rid: number;
  fc: number;
  recordId: number;
}

const noPasses = () => ({ byFloor: {} as Record<number, Pass> });
const weakest = defineWorldState('floors.weakest', noPasses);
const own = defineState('floors.own', noPasses);

/** Keeps the record of a victory if it was won with less power than the one kept so far. */
function keep(world: World, holder: string, byFloor: Record<number, Pass>, floorId: number, pass: Pass): void {
  const old = byFloor[floorId];
  // On equal power the older pass stays: with 500 kept, a win with 500 or 600 changes nothing,
  // while one with 499 replaces it.
  if (old && old.fc <= pass.fc) return;
  if (old) unpinRecord(world, holder, old.recordId);
  pinRecord(world, holder, pass.recordId);
  byFloor[floorId] = pass;
}

export function notePass(player: Player, floorId: number, side: Side, recordId: number): void {
  const { world, id: rid } = player;
  // This is the power of the heroes on this side, not of the whole roster. A hero without `fc`
  // counts as 0.
  const fc = side.heroes.reduce((sum, hero) => sum + (hero.fc ?? 0), 0);
  keep(world, 'floors', weakest.of(world).byFloor, floorId, { rid, fc, recordId });
  // Wins of simulated players count only towards the weakest pass. The player's id in the holder's
  // name keeps these pins apart from other players' and from those of 'floors'.
  if (!player.simulated) keep(world, `floors of ${rid}`, own.of(player).byFloor, floorId, { rid, fc, recordId });
}

function simulatedSide(player: Player, { type }: DungeonBaseRow): Side | undefined {
  const realm = roadRealmOf(type);
  if (!realm) return lineUpSide(player);
  // A road takes heroes of its own realm only. They fill the positions from 1 in roster order, and
  // without such a hero there is no side.
  const heroes = heroesOf(player).filter(({ base_id }) => kindOf(base_id).realm === realm);
  const members = heroes.slice(0, EMBATTLE_MAX_COUNT).map((hero, index) => ({ pos: index + 1, hero }));
  return members.length > 0 ? sideOf(player, members) : undefined;
}

/** Makes the record for a floor that only simulated players have passed, when somebody first asks for it. */
function stagePass(world: World, row: DungeonBaseRow): void {
  const passers = world.simulated
    .filter((profile) => simulatedFloors(profile, row.type) >= row.pass)
    .sort((a, b) => a.fc - b.fc);
  // Starts with the weakest passer and moves up until one wins. With 10 passers the indexes are 0,
  // 2, 5 and 9. If nobody wins, nothing is stored, and the next request tries again.
  for (const share of [0, 0.2, 0.5, 0.99]) {
    const player = world.player(passers[Math.floor(passers.length * share)]?.rid ?? 0);
    const attacker = player && simulatedSide(player, row);
    if (!player || !attacker) continue;
    const { won, recordId } = holdFight(world, { ...boutOf(row), attacker, topic: `floor ${row.id} ${player.id}` });
    if (!won) continue;
    notePass(player, row.id, attacker, recordId);
    return;
  }
}

export function recordsOf(player: Player, row: DungeonBaseRow): ReplyRecord<11015> {
  const { world } = player;
  // This must come before the lookup below, which then finds the pass just staged. If there is
  // still none, the reply carries zeros.
  if (!weakest.of(world).byFloor[row.id]) stagePass(world, row);
  const { rid = 0, fc = 0, recordId = 0 } = weakest.of(world).byFloor[row.id] ?? {};
  const { name = '', looks = [], lev = 0, vip_lev = 0 } = world.profile(rid) ?? {};
  const mine = own.of(player).byFloor[row.id];
  return {
    dungeon_id: row.id,
    minfc_role_id: rid,
    minfc_role_name: name,
    minfc_value: fc,
    minfc_record_id: recordId,
    minfc_looks: looks,
    lev,
    vip_lev,
    self_record_id: mine?.recordId ?? 0,
    self_fc: mine?.fc ?? 0,
  };
}
