import type { Player } from '../core';
import { type Hero, pushHeroes } from './roster';

/**
 * Turns a hero into the one with this base id. The hero keeps its level and stars, and any gear that still suits it.
 */
export function changeKind(player: Player, hero: Hero, baseId: number): void {
  hero.base_id = baseId;
  player.emit('kindChanged', hero);
  pushHeroes(player, [hero]);
}
