import type { Player } from '../core';

const LATEST = 2 ** 32 - 1;

/** Something that a player owns until the server time `expire`, or for good if `expire` is 0. */
interface Lease {
  expire: number;
}

export const hasRunOut = (player: Player, { expire }: Lease): boolean => expire > 0 && expire <= player.world.now;

/** The new end of `held` after adding `seconds`. If `seconds` is 0, it lasts for good. */
export const prolonged = (player: Player, held: Lease | undefined, seconds: number): number =>
  seconds && Math.min(Math.max(held?.expire ?? 0, player.world.now) + seconds, LATEST);
