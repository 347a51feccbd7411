import { attacks, commonActions, guards, healing } from './actions';
import type { Look } from './look';
import { type Performance, perform } from './performance';
import { weaponFamilies } from './recipe';

/** The number of frames in which a fighter falls, before it comes to rest. */
const FALL_FRAMES = 10;

/** Gets a fallen fighter up: the fall backwards, at twice its speed. */
function risingFrom({ frames }: Performance): Pick<Performance, 'frames'> {
  const back = frames.slice(0, FALL_FRAMES).filter((_, frame) => frame % 2 === 0);
  return { frames: [...frames.slice(-1), ...back.reverse()] };
}

/** The frames and blows of every action of a fighter. */
export function repertoireOf(look: Look, heals: boolean) {
  const family = weaponFamilies[look.weapon];
  const guard = guards[family];
  const { stand, move, hit, dead, free } = commonActions(guard);
  const fall = perform(look, guard, dead);
  return {
    stand: perform(look, guard, stand, { loops: true }),
    move: perform(look, guard, move, { loops: true, headwind: 24 }),
    hit: perform(look, guard, hit),
    dead: fall,
    rise: risingFrom(fall),
    free: perform(look, guard, free),
    attack1: perform(look, guard, attacks[family].attack1),
    attack2: perform(look, guard, heals ? healing : attacks[family].attack2),
  };
}
