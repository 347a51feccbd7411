import { GAConst } from '#artifacts/GAConst';
import {
  type Artifact,
  artifactOf,
  canTransform,
  type Deployed,
  getPosCfg,
  getPosLv,
  levelCap,
} from '#artifacts/growth';
import { artifactKinds } from '#artifacts/tables';
import { defineState, type Player, refuse } from '../core';
import { heroesOf, pushHeroes } from '../heroes/roster';
import { entriesOf } from '../items/bag';

/** The deployed artifacts, by position. `help_id` is the assisting artifact, or 0. */
const saved = defineState('artifacts', () => ({ places: [] as { pos: number; id: number; help_id: number }[] }));

export const artifactsOf = (player: Player): Artifact[] =>
  entriesOf(player)
    .filter(({ base_id }) => artifactKinds.row(base_id))
    .map(artifactOf);

export const ownArtifact = (player: Player, id: number): Artifact =>
  artifactsOf(player).find((artifact) => artifact.id === id) ?? refuse('神器不存在');

const growthAt = (roleLevel: number) => roleLevel - (getPosLv(1) ?? 0);

/** The stars of each of a simulated player's artifacts, by position. */
export const simulatedStars = (roleLevel: number): number[] =>
  Array.from({ length: getPosCfg(roleLevel) }, (_, index) =>
    Math.min(Math.floor(growthAt(roleLevel) / (12 + 4 * index)), GAConst.MSTLV_SGC),
  );

/** The artifacts of a simulated player. They are computed from its level and never saved. */
function simulatedPlaces({ world, id, role }: Player): Deployed[] {
  const stars = simulatedStars(role.lev);
  if (stars.length === 0) return [];
  const dice = world.diceFor(`artifacts ${id}`);
  const growth = growthAt(role.lev);
  return (
    Object.keys(artifactKinds.value ?? {})
      .map((key) => artifactOf({ base_id: Number(key) }))
      // The higher a player's level, the more likely are the best artifacts.
      .map((kind) => ({ kind, lot: dice.next() + kind.color / (1 + growth / 4) }))
      .sort((a, b) => a.lot - b.lot)
      .slice(0, stars.length)
      .map(({ kind }, index) => {
        const star = stars[index] ?? 0;
        const isHx = star === GAConst.MSTLV_SGC && canTransform(kind);
        return {
          pos: index + 1,
          artifact: { ...kind, id: index + 1, lev: Math.min(1 + growth, levelCap(kind)), star, isHx },
        };
      })
  );
}

export function deployedOf(player: Player): Deployed[] {
  if (player.simulated) return simulatedPlaces(player);
  const { places } = saved.of(player);
  const owned = places.length > 0 ? artifactsOf(player) : [];
  const find = (id: number) => owned.find((artifact) => artifact.id === id);
  return places.flatMap(({ pos, id, help_id }) => {
    const artifact = find(id);
    return artifact ? { pos, artifact, assist: find(help_id) } : [];
  });
}

/** The deployed artifacts and their assists. */
export const inService = (player: Player): Artifact[] =>
  deployedOf(player).flatMap(({ artifact, assist }) => (assist ? [artifact, assist] : [artifact]));

export const serves = (player: Player, id: number): boolean => inService(player).some((it) => it.id === id);

export const placesOf = (deployed: readonly Deployed[]) =>
  deployed.map(({ pos, artifact, assist }) => ({ pos, id: artifact.id, help_id: assist?.id ?? 0 }));

/**
 * Sets which artifacts hold a position. Without `holders` the position becomes empty. This changes the attributes of
 * every hero.
 */
export function setPosition(player: Player, pos: number, holders?: Omit<Deployed, 'pos'>): void {
  const others = deployedOf(player).filter((place) => place.pos !== pos);
  saved.of(player).places = placesOf(holders ? [...others, { ...holders, pos }] : others).sort((a, b) => a.pos - b.pos);
  pushHeroes(player, heroesOf(player));
}
