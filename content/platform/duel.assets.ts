/** The puppets of the login screen: 关羽 and 吕布 duel at the pass, and a soldier runs along the progress bar. */
import { draw } from '#content/art/canvas';
import { FRAME_RATE } from '#content/art/puppet/actions';
import { lookOf } from '#content/art/puppet/look';
import { paintRig } from '#content/art/puppet/paintRig';
import type { Performance } from '#content/art/puppet/performance';
import type { Recipe } from '#content/art/puppet/recipe';
import { repertoireOf } from '#content/art/puppet/repertoire';
import { buildRig, DENSITY } from '#content/art/puppet/rig';
import { animationOf, armatureOf } from '#content/art/puppet/skeleton';
import { job } from '#content/build/assets';
import { followers } from '#content/heroes/cast/cast.data';
import { recipeOf } from '#content/kit/recipeOf';
import type { AnimationData, ArmatureData } from '#engine/formats';
import { loop, swing } from './motion';
import { FLOOR, LANTERN_HOOKS, LANTERN_SIZE, lantern } from './theatre';

type Frames = Performance['frames'];
type Repertoire = ReturnType<typeof repertoireOf>;

const PUPPET_SCALE = 2.15;

/** `length` frames of a puppet at rest. The breathing is stretched so that it ends with a whole breath. */
function standing({ stand }: Repertoire, length: number): Frames {
  const cycle = stand.frames.length - 1;
  const pace = (Math.max(1, Math.round(length / cycle)) * cycle) / length;
  return Array.from({ length }, (_, frame) => stand.frames[Math.round(frame * pace) % cycle] ?? []).flat();
}

/**
 * One attack, as frames for the attacker and for the target. After a pause, the attacker strikes, and the last blow
 * makes the target reel. Both lists have the same length.
 */
function bout(attacker: Repertoire, target: Repertoire, action: 'attack1' | 'attack2'): [Frames, Frames] {
  const pause = stand(attacker);
  const { frames, blows } = attacker[action];
  const reeling = [...standing(target, pause + (blows.at(-1) ?? 0)), ...target.hit.frames];
  const striking = [...standing(attacker, pause), ...frames];
  const length = Math.max(reeling.length, striking.length) + pause;
  return [
    [...striking, ...standing(attacker, length - striking.length)],
    [...reeling, ...standing(target, length - reeling.length)],
  ];
}

const stand = ({ stand: { frames } }: Repertoire) => frames.length - 1;

const prefixed = <Value>(prefix: string, record: Record<string, Value> = {}) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [prefix + name, value]));

/** One puppet, attached to a bone of its own. All its names get a prefix, so that two puppets can share an armature. */
function player(prefix: string, recipe: Recipe, frames: Frames, x: number, facing: number) {
  const rig = buildRig(lookOf(recipe));
  const { bones, slots } = armatureOf(prefix, rig, {});
  const worn = slots.filter((slot) => slot.bone !== 'beishi');
  const animation = animationOf({ frames });
  const used = Object.entries(rig.pictures).filter(([name]) => worn.some((slot) => slot.picture === name));
  return {
    pictures: prefixed(prefix, Object.fromEntries(used)),
    bones: [
      { name: prefix, parent: 'stage', x, y: FLOOR, scaleX: PUPPET_SCALE * facing, scaleY: PUPPET_SCALE },
      ...bones.map((bone) => ({ ...bone, name: prefix + bone.name, parent: prefix + (bone.parent ?? '') })),
    ],
    slots: worn.map((slot) => ({
      ...slot,
      name: prefix + slot.name,
      bone: prefix + slot.bone,
      picture: prefix + slot.picture,
    })),
    keys: prefixed(prefix, animation.bones),
    fades: prefixed(prefix, animation.slots),
  };
}

function duel(leftRecipe: Recipe, rightRecipe: Recipe) {
  const first = repertoireOf(lookOf(leftRecipe), false);
  const second = repertoireOf(lookOf(rightRecipe), false);
  const opening = bout(first, second, 'attack1');
  const answer = bout(second, first, 'attack1');
  const left = player('duel_left_', leftRecipe, [...opening[0], ...answer[1]], 190, 1);
  const right = player('duel_right_', rightRecipe, [...opening[1], ...answer[0]], 530, -1);
  const frames = opening[0].length + answer[1].length - 1;

  const hooks = LANTERN_HOOKS.map(([x, y], side) => ({ name: `hook${side}`, parent: 'stage', x, y }));
  const swings = hooks.map(({ name }, side) => [name, { rotation: swing(frames, 3, 3 + side) }]);
  const animation: AnimationData = {
    frameRate: FRAME_RATE,
    frames,
    bones: { ...left.keys, ...right.keys, ...Object.fromEntries(swings) },
    slots: { ...left.fades, ...right.fades },
  };
  const armature: ArmatureData = {
    name: 'armatureName',
    // The login background shows this at twice its size, starting from the lower left corner.
    bones: [{ name: 'stage', y: -640, scaleX: 0.5, scaleY: 0.5 }, ...hooks, ...left.bones, ...right.bones],
    slots: [
      ...right.slots,
      ...left.slots,
      ...hooks.map(({ name }) => ({
        name,
        bone: name,
        picture: 'duel_lantern',
        pivotX: LANTERN_SIZE[0] / 2,
        pivotY: 0,
      })),
    ],
    animations: { animation },
  };
  return { armature, pictures: { ...left.pictures, ...right.pictures, duel_lantern: lantern(DENSITY) } };
}

export default [
  job('login/duel', { left: recipeOf('关羽'), right: recipeOf('吕布') }, (out, { left, right }) => {
    const { armature, pictures } = duel(left, right);
    // Every player waits for this picture, so it is a sheet: its AVIF is a fraction of the size of a skeleton's PNG.
    out.sheet('assets/model/ui/login_tex', pictures, { density: DENSITY });
    out.json('assets/model/ui/login_ske.json', { armatures: [armature] });
  }),

  job('login/runner', followers[800020] ?? recipeOf('赵云'), (out, recipe) => {
    const look = lookOf(recipe);
    const rig = buildRig(look);
    const { frames } = repertoireOf(look, false).move;
    const stride = (phase: number) =>
      draw(150, 110, (context) => {
        const frame = frames[Math.round(phase * (frames.length - 1))];
        context.translate(70, 104);
        context.scale(0.2, 0.2);
        if (frame) paintRig(context, rig, frame);
      });
    out.clip('assets/effect/packin/ui/1000200', ...loop({ frames: 8, frameRate: 14, x: -70, y: -100 }, stride), {
      indexed: true,
    });
  }),
];
