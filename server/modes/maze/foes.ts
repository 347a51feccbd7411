/** The guards of the maze and of the eight-gate grid. Their power depends on the player's. */
import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import { units } from '#framework/role/tables';
import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import { lookType } from '#looks/lookIds';
import type { Player } from '#server/core';
import { blank } from '#server/core/messages';
import { heroEntry, heroesOf } from '#server/heroes/roster';
import { type Foe, foeSide, lifeFields } from '#server/kit/party';

/** The player's strongest heroes, whatever line-ups are saved. */
export const strongest = (player: Player): OwnHeroEntry[] =>
  heroesOf(player)
    .map((hero) => heroEntry(player, hero))
    .sort((a, b) => b.fc - a.fc)
    .slice(0, EMBATTLE_MAX_COUNT);

/** Returns a function that makes foes. `share` is a foe's power relative to the player's present power. */
export function foeMaker(player: Player): (unit_id: number, share: number) => Foe {
  const best = strongest(player);
  const power = best.reduce((sum, { fc }) => sum + fc, 0);
  return (unit_id, share) => ({ unit_id, fc: Math.ceil(power * share), lev: best[0]?.lev ?? 1, wounds: [] });
}

/** The fields of a reply that describe a foe. */
export function foeRecord(foe: Foe) {
  const { name, heroes } = foeSide(foe);
  return {
    role_id: 0,
    role_name: name,
    role_fc: foe.fc,
    role_lev: foe.lev,
    role_looks: [{ key: lookType.head, val: units.row(foe.unit_id)?.hero_base_id ?? 0, str: '' }],
    enemy_hero_list: heroes.map((hero) => ({ ...blank(20001), ...hero, ...lifeFields(hero), id: hero.pos })),
  };
}
