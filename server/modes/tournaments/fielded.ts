import { assign } from '#engine/assign';
import { defineState, type Player, type World } from '#server/core';
import { standing } from '#server/formation/lineUps';
import { pushHeroes } from '#server/heroes/roster';
import type { Run } from './run';

/**
 * The heroes with whom a player takes part in the latest tournament, and until when they are tied up. They may come
 * from the main line-up.
 */
const fielded = defineState('tournaments.fielded', () => ({ heroes: [] as number[], until: 0 }));

/** Ties up the heroes of all entrants until the given time, so that players can't use them up before then. */
export function bindHeroes(world: World, { entrants }: Run, until: number): void {
  for (const { id, places } of entrants) {
    const player = places && world.player(id);
    if (!player) continue;
    const heroes = standing(player, places).map(({ hero }) => hero);
    assign(fielded.of(player), { heroes: heroes.map((hero) => hero.id), until });
    pushHeroes(player, heroes);
  }
}

export function isFielded(player: Player, heroId: number): boolean {
  const { heroes, until } = fielded.of(player);
  return player.world.now < until && heroes.includes(heroId);
}
