import { type Family, type Weapon, weaponFamilies } from './recipe';

export type Attack = 'attack1' | 'attack2';

/**
 * The events of an action at which damage or healing happens: their name, and how many there are. If a skill plays the
 * action, the skill's row must have `count` as its `frame_count`.
 */
export interface Blows {
  event: 'atk' | 'treat';
  count: number;
}

const counts: Record<Family, Record<Attack, number>> = {
  sweep: { attack1: 1, attack2: 3 },
  thrust: { attack1: 2, attack2: 5 },
  blade: { attack1: 2, attack2: 4 },
  twin: { attack1: 2, attack2: 8 },
  bow: { attack1: 1, attack2: 3 },
  fan: { attack1: 3, attack2: 7 },
  spell: { attack1: 1, attack2: 3 },
};

/**
 * The blows of an action. "attack1" always strikes. "attack2" does, too, unless the hero is a healer: then it heals
 * once.
 */
export function blowsOf(weapon: Weapon, heals: boolean, action: Attack): Blows {
  if (heals && action === 'attack2') return { event: 'treat', count: 1 };
  return { event: 'atk', count: counts[weaponFamilies[weapon]][action] };
}

/** Whether a fighter uses the weapon without going to the target. */
export const isRanged = (weapon: Weapon) => ['bow', 'fan', 'spell'].includes(weaponFamilies[weapon]);

/** The ids of the effect rows that a hero's "hit" and "tre" events refer to. */
export const blowEffectIds = (baseId: number) => ({ hit: baseId * 10000 + 401, heal: baseId * 10000 + 402 });
