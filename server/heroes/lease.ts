import type { Player } from '../core';

const LATEST = 2 ** 32 - 1;

/** Something that is held until `expire` by the server's clock, or for good when that is 0. */
interface Lease {
  expire: number;
}

export const hasRunOut = (player: Player, { expire }: Lease): boolean => expire > 0 && expire <= player.world.now;

/** The end of a lease that is taken or prolonged by `seconds`; 0 seconds make it last for good. */
export const prolonged = (player: Player, held: Lease | undefined, seconds: number): number =>
  seconds && Math.min(Math.max(held?.expire ?? 0, player.world.now) + seconds, LATEST);
