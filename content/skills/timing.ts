import { attacks, FRAME_RATE, healing } from '#content/art/puppet/actions';
import type { Attack } from '#content/art/puppet/blows';
import type { Family } from '#content/art/puppet/recipe';

/** The times at which the blows of an action land, in milliseconds at speed 1. */
export function blowTimes(family: Family, action: Attack, heals: boolean): number[] {
  let frame = 0;
  return (heals ? healing : attacks[family][action]).flatMap(({ frames, pace, flight = 0 }) => {
    frame += frames;
    return pace === 'strike' ? [Math.round(((frame + flight) * 1000) / FRAME_RATE)] : [];
  });
}
