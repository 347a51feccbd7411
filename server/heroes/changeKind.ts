import type { Player } from '../core';
import { type Hero, pushHeroes } from './roster';

/** Turns a hero into one of another kind. It keeps its growth, and any gear that suits the new kind. */
export function changeKind(player: Player, hero: Hero, baseId: number): void {
  hero.base_id = baseId;
  player.emit('kindChanged', hero);
  pushHeroes(player, [hero]);
}
