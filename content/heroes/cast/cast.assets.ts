/*
 * Turns the cast, its skins and the map soldiers into build jobs, each pairing plain data with the
 * function that writes its pictures. Cast members and skins become models with a skeleton, a head
 * and a card. Cast members and followers become map figures, seen from front and back, while skins
 * get none of their own.
 */
import { darken, realmColors, withAlpha } from '#content/art/palette';
import { lookOf } from '#content/art/puppet/look';
import { bakeMapFigure, MAP_DENSITY } from '#content/art/puppet/mapFigure';
import { drawCard, drawHead } from '#content/art/puppet/portrait';
import type { Recipe } from '#content/art/puppet/recipe';
import { buildRig, DENSITY } from '#content/art/puppet/rig';
import { animationsOf, armatureOf } from '#content/art/puppet/skeleton';
import { job, type Output } from '#content/build/assets';
import { mapFigurePath, modelIdOf, skeletonPath } from './addresses';
import { cast, followers, skins } from './cast.data';
import type { CastMember } from './member';

/**
 * Keyed by realm number. Enemies and bosses are listed under realm 4 too, so `writeModel` tests
 * their kind first and gives them the outlaw ground.
 */
const grounds = { 1: realmColors.wei, 2: realmColors.shu, 3: realmColors.wu, 4: realmColors.qun };
const OUTLAW_GROUND = '#7a5a2a';

/** The scale of the figures on the world map, in stage units for each unit of the rig. */
const mapScales = { follower: 0.145, hero: 0.225, boss: 0.275 };

/** Soldiers are little more than shadows in their realm's colour, so that their hero stands out from the crowd. */
const SOLDIER_DYES = [realmColors.wei, realmColors.shu, realmColors.wu, realmColors.qun].map((color) =>
  withAlpha(darken(color, 0.3), 0.7),
);

interface MapFigure {
  id: number;
  recipe: Recipe;
  scale: number;
  dye?: string;
}

/**
 * Files are named by `modelId`, but the animations are made with `id`, which for a skin is still
 * the hero's.
 */
function writeModel(out: Output, { id, realm, kind, heals, recipe, modelId }: CastMember & { modelId: number }): void {
  const look = lookOf(recipe);
  const rig = buildRig(look);
  const armature = armatureOf(`${modelId}`, rig, animationsOf(look, id, heals));
  const path = `assets/model/${skeletonPath(modelId)}`;
  out.skeleton(path, rig.pictures, { armatures: [armature] }, { density: DENSITY, indexed: true });

  const ground = kind === 'enemy' || kind === 'boss' ? OUTLAW_GROUND : grounds[realm];
  out.image(`assets/icon/hero/${modelId}.png`, drawHead(recipe, ground), { indexed: true });
  out.image(`assets/icon/herocard/${modelId}.png`, drawCard(recipe, ground), { indexed: true });
}

function writeMapFigure(out: Output, { id, recipe, scale, dye }: MapFigure): void {
  const look = lookOf(recipe);
  for (const side of ['front', 'back'] as const) {
    const { pictures, movies } = bakeMapFigure(look, buildRig(look, side === 'back'), scale, dye);
    out.clip(`assets/model/${mapFigurePath(id, side)}`, pictures, movies, { density: MAP_DENSITY, indexed: true });
  }
}

/**
 * Changes are spread last and win over the hero's recipe, even when a value is undefined. Skin 1
 * of hero 105010 gets the model id 105010 * 100 + 20 + 1 = 10501021.
 */
const skinned = skins.map(({ heroId, skin, changes }) => {
  const hero = cast.find(({ id }) => id === heroId);
  if (!hero) throw new Error(`Skin ${skin} is for hero ${heroId}, who is not in the cast`);
  return { ...hero, recipe: { ...hero.recipe, ...changes }, modelId: modelIdOf(heroId, skin) };
});

const models = [...cast.map((member) => ({ ...member, modelId: modelIdOf(member.id) })), ...skinned];

/**
 * A follower's dye is picked by its position, not its id. Object.entries lists whole-number keys
 * in ascending order, so 800010 comes first and takes the colour of wei. New ids must keep the
 * order of the realms in `SOLDIER_DYES`.
 */
const mapFigures: MapFigure[] = [
  ...cast.map(({ id, recipe, kind }) => ({ id, recipe, scale: kind === 'boss' ? mapScales.boss : mapScales.hero })),
  ...Object.entries(followers).map(([id, recipe], realm) => ({
    id: Number(id),
    recipe,
    scale: mapScales.follower,
    dye: SOLDIER_DYES[realm],
  })),
];

export default [
  ...models.map((model) => job(`puppet ${model.modelId}`, model, writeModel)),
  ...mapFigures.map((figure) => job(`map figure ${figure.id}`, figure, writeMapFigure)),
];
