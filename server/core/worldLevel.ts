import { roles } from './roles';
import { defineWorldState } from './state';
import type { World } from './World';

/** A level that a developer has set; 0 for none. */
export const fixedWorldLevel = defineWorldState('worldLevel', () => ({ level: 0 }));

/**
 * The level of the highest real player. Simulated ones would open every gate on the first day, and an average would
 * shut them again whenever somebody new begins.
 */
export const worldLevel = (world: World): number =>
  fixedWorldLevel.of(world).level || Math.max(0, ...roles.all(world).map(({ lev }) => lev));
