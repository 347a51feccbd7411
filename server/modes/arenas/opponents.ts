import type { SeededRandom } from '#framework/util/SeededRandom';
import { defineState, type Player, refuse, type World } from '#server/core';
import { blank } from '#server/core/messages';

/** A player as the ladders' lists and logs show it. */
export function contender({ role }: Player) {
  const { rid, name, zone_id, lev, fc, guild_name, looks } = role;
  return { id: rid, name, zone_id, lev, fc, guild_name, looks: structuredClone(looks) };
}

export type Contender = ReturnType<typeof contender>;

export const playerOf = (world: World, id: number): Player => world.player(id) ?? refuse('玩家不存在');

/** The heroes of a line-up with all that they wear, and whatever else the features put on a player's card. */
export function cardOf(player: Player, type: number) {
  const card = { ...blank(12064), ...contender(player), rid: player.id, sex: player.role.sex, type };
  player.emit('card', card);
  return card;
}

/** Where on a ladder opponents are looked for: so many places above and below the player's. */
export interface Reach {
  /** The other entrants, the best first. */
  others: readonly number[];
  /** How many of them stand above the player. */
  place: number;
  above: number;
  below: number;
}

/** One from each of `count` equal parts of the reach, the best first. At a ladder's end the reach slides inwards. */
export function pickNear(dice: SeededRandom, { others, place, above, below }: Reach, count: number): number[] {
  const from = Math.max(0, Math.min(place - above, others.length - above - below));
  const near = others.slice(from, from + above + below);
  const edge = (part: number) => Math.floor((part * near.length) / count);
  const parts = Array.from({ length: count }, (_, part) => near.slice(edge(part), edge(part + 1)));
  return parts.flatMap((ids) => (ids.length > 0 ? dice.pick(ids) : []));
}

/** The opponents that a ladder offers each player. They stand until `renew`. */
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
    /** The real players to whom that one is offered. */
    whoSees: ({ world, id }: Player): Player[] =>
      world.allPlayers().filter((player) => offers.of(player).ids.includes(id)),
    /** The opponent at a place, which counts from 1. It refuses unless that is who the player saw there. */
    at(player: Player, order: number, id?: number): Player {
      const opponent = of(player)[order - 1];
      return opponent && opponent.id === (id ?? opponent.id) ? opponent : refuse('对手已变化，请刷新');
    },
  };
}
