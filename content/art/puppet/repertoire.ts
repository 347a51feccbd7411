import { attacks, commonActions, guards, healing } from './actions';
import type { Look } from './look';
import { perform } from './performance';
import { weaponFamilies } from './recipe';

/** The frames and blows of every action of a fighter. */
export function repertoireOf(look: Look, heals: boolean) {
  const family = weaponFamilies[look.weapon];
  const guard = guards[family];
  const { stand, move, hit, dead, free } = commonActions(guard);
  return {
    stand: perform(look, guard, stand, { loops: true }),
    move: perform(look, guard, move, { loops: true, headwind: 24 }),
    hit: perform(look, guard, hit),
    dead: perform(look, guard, dead),
    free: perform(look, guard, free),
    attack1: perform(look, guard, attacks[family].attack1),
    attack2: perform(look, guard, heals ? healing : attacks[family].attack2),
  };
}
