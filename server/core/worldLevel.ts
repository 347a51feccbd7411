import { roles } from './roles';
import { defineWorldState } from './state';
import type { World } from './World';

/** The world level that a developer has set, or 0. */
export const fixedWorldLevel = defineWorldState('worldLevel', () => ({ level: 0 }));

/**
 * The highest level of any real player, or the level that a developer has set. Simulated players don't count, as they
 * would unlock every mode on the first day. An average would lock modes again whenever a new player begins.
 */
export const worldLevel = (world: World): number =>
  fixedWorldLevel.of(world).level || Math.max(0, ...roles.all(world).map(({ lev }) => lev));
