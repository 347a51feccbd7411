import type { Player } from '../core';
import { type Hero, pushHeroes } from './roster';

/** Makes a hero one of another kind. It keeps its growth, and whatever gear suits the new kind. */
export function changeKind(player: Player, hero: Hero, baseId: number): void {
  hero.base_id = baseId;
  player.emit('kindChanged', hero);
  pushHeroes(player, [hero]);
}
