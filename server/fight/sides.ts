import type { Artifact } from '#artifacts/growth';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { fightAttrs } from '#heroes/growth/attributes';
import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import { tactics } from '#heroes/tactics/tables';
import type { Player } from '../core';
import { type Hero, heroEntry, heroesOf } from '../heroes/roster';
import type { Combatant } from './simulator/Fighter';
import type { Side } from './simulator/simulate';
import { type Passive, passives } from './tables';
import { nameAndSkills } from './units';

const SIDE_SIZE = 6;
const TANK = 3;

declare module '../core/feature' {
  interface Hooks {
    /** Add the abilities that your feature gives the hero in a fight, besides its skills. */
    heroPassives: [entry: Readonly<OwnHeroEntry>, brought: Passive[]];
    /** Add the artifacts that fight alongside the player's heroes. */
    sideArtifacts: [brought: Artifact[]];
  }
}

export interface Member {
  pos: number;
  hero: Hero;
  /**
   * For a borrowed hero, the player who owns it. The hero fights with the gear and bonuses that it has with its owner.
   */
  owner?: Player;
}

function combatantOf(player: Player, { pos, hero }: Member, sideBonuses: readonly AttrMap[]): Combatant {
  const entry = heroEntry(player, hero);
  const bonuses = [...sideBonuses];
  player.emit('heroAttrs', entry, bonuses);
  const { attr_list } = fightAttrs({ ...entry, wakeLev: entry.wake_lev }, bonuses);
  const worn = entry.tactics_list.flatMap(({ base_id }) => passives.row(tactics.row(base_id)?.talent_id ?? 0) ?? []);
  player.emit('heroPassives', entry, worn);
  return { ...entry, ...nameAndSkills(entry.base_id), rid: player.id, pos, attr_list, passives: worn };
}

/**
 * The side of a player: heroes with everything that they wear. `bonuses`, such as those of a halo, apply to the whole
 * side.
 */
export function playerSide(
  player: Player,
  members: readonly Member[],
  halo = 0,
  bonuses: readonly AttrMap[] = [],
): Side {
  const { name, zone_id, sex, looks } = player.role;
  const heroes = members.map((member) => combatantOf(member.owner ?? player, member, bonuses));
  const artifacts: Artifact[] = [];
  player.emit('sideArtifacts', artifacts);
  return { id: player.id, name, zone_id, sex, looks, halo_id: halo, heroes, artifacts };
}

/** The player's six strongest heroes, tanks in front. Ignores saved line-ups. */
export function bestSide(player: Player): Side {
  const members = heroesOf(player)
    .map((hero) => ({ hero, entry: heroEntry(player, hero) }))
    .sort((a, b) => b.entry.fc - a.entry.fc)
    .slice(0, SIDE_SIZE)
    .sort((a, b) => Number(b.entry.career === TANK) - Number(a.entry.career === TANK))
    .map(({ hero }, index) => ({ pos: index + 1, hero }));
  return playerSide(player, members);
}
