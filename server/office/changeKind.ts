import { weaponOwners } from '#heroes/weapon/tables';
import type { Player } from '../core';
import { wornWeapons } from '../equipment/weapons';
import { type Hero, pushHeroes } from '../heroes/roster';

/** Makes a hero one of another kind. It keeps its growth and gear, and its divine weapon becomes the new kind's. */
export function changeKind(player: Player, hero: Hero, baseId: number): void {
  const [weapon] = wornWeapons.of(player, hero);
  const weaponId = weaponOwners.row(baseId)?.weapon_id;
  if (weapon && weaponId) weapon.base_id = weaponId;
  else if (weapon) wornWeapons.put(player, hero, weapon.pos, undefined);
  hero.base_id = baseId;
  pushHeroes(player, [hero]);
}
