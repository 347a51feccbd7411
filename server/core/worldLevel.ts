import { roles } from './roles';
import { defineWorldState } from './state';
import type { World } from './World';

const LEADERS = 10;

/** A level that a developer has set; 0 for none. */
export const fixedWorldLevel = defineWorldState('worldLevel', () => ({ level: 0 }));

/** The average level of the server's leading players. */
export function worldLevel(world: World): number {
  const levels = roles
    .all(world)
    .map(({ lev }) => lev)
    .sort((a, b) => b - a)
    .slice(0, LEADERS);
  return fixedWorldLevel.of(world).level || Math.round(levels.reduce((sum, lev) => sum + lev / levels.length, 0));
}
