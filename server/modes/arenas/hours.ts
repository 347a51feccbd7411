/*
 * Gates the cross-server ladders by level and keeps a per-player switch that waives their opening
 * hours. The switch starts off, and the `veteran` event or the command turns it on.
 */
import { assign } from '#engine/assign';
import { crossMode, meetsLevels } from '#modes/arenas/hub/hubRules';
import { defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { worldLevel } from '#server/core/worldLevel';

const hours = defineState('ladders.hours', () => ({ areIgnored: false }));

/** Whether the player may enter the cross-server ladders outside their opening hours. */
export const ignoresHours = (player: Player): boolean => hours.of(player).areIgnored;

export function hasLevelsFor({ world, role }: Player, type: number): boolean {
  // A type without a row counts as not open, so the refusal in `needLevelsFor` then falls back to
  // its general text.
  const row = crossMode(type);
  return row !== undefined && meetsLevels(row, worldLevel(world), role.lev);
}

export function needLevelsFor(player: Player, type: number): void {
  if (!hasLevelsFor(player, type)) refuse(crossMode(type)?.cond1_txt ?? '暂未开启');
}

export const ladderHours = defineFeature({
  name: 'ladderHours',
  commands: {
    无视开放时间(player, [flag = '1']) {
      hours.of(player).areIgnored = wholeNumber(flag, 0, 1) === 1;
    },
  },
  on: { veteran: (player) => assign(hours.of(player), { areIgnored: true }) },
});
