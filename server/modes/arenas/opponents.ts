import type { SeededRandom } from '#framework/util/SeededRandom';
import { defineState, type Player, refuse, type World } from '#server/core';
import { blank } from '#server/core/messages';

/** The fields by which the ladders' lists and logs show a player. */
export function contender({ role }: Player) {
  const { rid, name, zone_id, lev, fc, guild_name, looks } = role;
  return { id: rid, name, zone_id, lev, fc, guild_name, looks: structuredClone(looks) };
}

export type Contender = ReturnType<typeof contender>;

export const playerOf = (world: World, id: number): Player => world.player(id) ?? refuse('玩家不存在');

/** A player's profile card: the heroes of a line-up with everything that they wear, and whatever the features add. */
export function cardOf(player: Player, type: number) {
  const card = { ...blank(12064), ...contender(player), rid: player.id, sex: player.role.sex, type };
  player.emit('card', card);
  return card;
}

/** Where to look for opponents on a ladder: up to `above` places above the player's and `below` places below it. */
export interface Reach {
  /** The ids of everybody else on the ladder, the best first. */
  others: readonly number[];
  /** How many of `others` are above the player. */
  place: number;
  above: number;
  below: number;
}

/**
 * Splits the reach into `count` equal parts and picks one opponent from each, the best first. At either end of the
 * ladder, the reach shifts inwards.
 */
export function pickNear(dice: SeededRandom, { others, place, above, below }: Reach, count: number): number[] {
  const from = Math.max(0, Math.min(place - above, others.length - above - below));
  const near = others.slice(from, from + above + below);
  const edge = (part: number) => Math.floor((part * near.length) / count);
  const parts = Array.from({ length: count }, (_, part) => near.slice(edge(part), edge(part + 1)));
  return parts.flatMap((ids) => (ids.length > 0 ? dice.pick(ids) : []));
}

/** Defines the opponents that a ladder offers to each player. They stay the same until `renew`. */
export function defineOffers(name: string, pick: (player: Player) => number[]) {
  const offers = defineState(name, () => ({ ids: [] as number[] }));

  function of(player: Player): Player[] {
    const saved = offers.of(player);
    if (saved.ids.length === 0) saved.ids = pick(player);
    return saved.ids.flatMap((id) => player.world.player(id) ?? []);
  }

  return {
    of,
    renew: (player: Player): void => void offers.reset(player),
    /** The real players who are offered this player as an opponent. */
    whoSees: ({ world, id }: Player): Player[] =>
      world.allPlayers().filter((player) => offers.of(player).ids.includes(id)),
    /**
     * The opponent at a position of the list, which counts from 1. With `id`, refuses if another player is there by
     * now.
     */
    at(player: Player, order: number, id?: number): Player {
      const opponent = of(player)[order - 1];
      if (!opponent || (id !== undefined && opponent.id !== id)) return refuse('对手已变化，请刷新');
      return opponent;
    },
  };
}
