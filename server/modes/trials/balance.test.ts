/*
 * Checks the tuning of the trial modes by fighting real bouts with simulated players. For each
 * mode, the weakest players who have reached its opening level must all win the first stage and
 * all lose a later one. A second test checks that power never falls along a chain of stages.
 */
import { expect, test } from 'vitest';
import { REALMS, RESOURCE_TYPES, dailyDungeonType as Type } from '#modes/trials/dungeons/DailyDungeonConst';
import { floorsTypeOf, gDgnBase, guardPower, openingLevelOf } from '#modes/trials/dungeons/dungeonRules';
import { OLV_SGC } from '#modes/trials/endless/ETConst';
import { endlessStages } from '#modes/trials/tables';
import type { World } from '#server/core';
import { fightOut } from '#server/fight/bout';
import { enemyOf } from '#server/fight/enemies';
import { lineUpSide } from '#server/formation/lineUps';
import { TestServer } from '#test/support/TestServer';

/**
 * Passes count from 1, rows from 0. The row's `fc` is replaced by the guard power, as when players
 * fight the stage.
 */
function stageOf(type: number, pass: number) {
  const row = gDgnBase(type)[pass - 1];
  return row && { ...row, fc: guardPower(row) };
}

/** How many of five simulated players beat a stage if they have only just reached this level. */
function winners(world: World, level: number, stage: { unit_id: number; fc: number } | undefined): number {
  // Sorted by level from the lowest, so the first five are those closest to the opening level.
  const peers = world.simulated.filter(({ lev }) => lev >= level).sort((a, b) => a.lev - b.lev);
  return peers.slice(0, 5).filter(({ rid }) => {
    const player = world.player(rid);
    return (
      player && stage && fightOut({ type: 3, attacker: lineUpSide(player), defender: enemyOf(stage) }, rid).outcome.won
    );
  }).length;
}

test('each mode opens winnable at its level, and then resists', () => {
  // `resistsAt` is the stage at which none of the five may win any more. Raising the power of
  // heroes or lowering that of guards can break this end of the check, and the opposite change the
  // other end.
  const modes: [type: number, resistsAt: number][] = [
    ...RESOURCE_TYPES.map((type): [number, number] => [type, 5]),
    [Type.runningMan, 50],
    [Type.fairyland, 6],
    [Type.singCamp_wei, 300],
  ];
  new TestServer().enter().act(({ world }) => {
    for (const [type, resistsAt] of modes) {
      const won = [1, resistsAt].map((pass) => winners(world, openingLevelOf(type), stageOf(type, pass)));
      expect(won, `type ${type}`).toEqual([5, 0]);
    }
    // Rows of the endless trial carry their own `fc`, so they go in without the guard power.
    expect([5, 100].map((stage) => winners(world, OLV_SGC, endlessStages.row(stage)))).toEqual([5, 0]);
  });
}, 30_000);

test('no stage of a chain is weaker than the one before it, or halving would miscount what is won', () => {
  new TestServer();
  const chains = [Type.runningMan, ...REALMS.map(floorsTypeOf)].map(gDgnBase);
  for (const chain of [...chains, endlessStages.rows()]) {
    const powers = chain.map(({ fc }) => fc);
    // Equal neighbours pass, since sorting leaves them as they are. Only a drop in power fails.
    expect(powers).toEqual(powers.toSorted((a, b) => a - b));
  }
});
