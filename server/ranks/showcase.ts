import { type CrossType, HIDDEN, hideKey } from '#ranks/RankConst';
import type { World } from '../core';
import { settingsOf } from '../settings/settings';
import type { RowValues } from './boards';

type Entry = [baseId: number, star: number, lev: number, changed: number];

/**
 * The power and the best heroes or artifacts in a row of a cross-server board. If the player hides them, they are not
 * sent at all.
 */
export function showcaseOf(world: World, type: CrossType, id: number, entries: () => Entry[]): RowValues {
  const player = world.server.population.has(id) ? undefined : world.player(id);
  const val4 = world.profile(id)?.fc ?? 0;
  if (player && settingsOf(player)[hideKey(type)] === HIDDEN) return { val4, desc: HIDDEN };
  return { val4, extra: entries().map(([extra1, extra2, extra3, extra4]) => ({ extra1, extra2, extra3, extra4 })) };
}
