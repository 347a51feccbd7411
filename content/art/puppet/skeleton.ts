/** Turns a rig and its performances into the skeleton that the client plays. */
import type { AnimationData, ArmatureData, Key, Pose } from '#engine/formats';
import { FRAME_RATE } from './actions';
import { type Attack, blowEffectIds, blowsOf } from './blows';
import type { Look } from './look';
import type { Performance } from './performance';
import { type Family, weaponFamilies } from './recipe';
import { repertoireOf } from './repertoire';
import { DENSITY, type Rig } from './rig';

type Events = NonNullable<AnimationData['events']>;

/**
 * For each channel of a bone's pose: the value at rest, the stage units for each rig unit, and an error that is too
 * small to see.
 */
const channels: [name: keyof Pose, rest: number, unit: number, tolerance: number][] = [
  ['x', 0, 1 / DENSITY, 0.08],
  ['y', 0, 1 / DENSITY, 0.08],
  ['rotation', 0, 1, 0.25],
  ['scaleX', 1, 1, 0.02],
];

/** How the last blow of a rage attack moves its target: 1 knocks it back, 2 throws it into the air. */
const finishers: Partial<Record<Family, number>> = { sweep: 1, thrust: 1, twin: 2 };
const SHAKE_MS = 240;

const rounded = (value: number) => Math.round(value * 100) / 100;

/**
 * Replaces the values of all frames by a few keys. Straight lines between the keys stay within `tolerance` of each
 * value.
 */
function keysOf(values: number[], tolerance: number): Key[] {
  const valueAt = (frame: number) => values[frame] ?? 0;
  const isStraight = (from: number, to: number) =>
    values
      .slice(from, to)
      .every(
        (value, n) => Math.abs(valueAt(from) + ((valueAt(to) - valueAt(from)) * n) / (to - from) - value) <= tolerance,
      );
  const kept = [0];
  let from = 0;
  for (let frame = 1; frame < values.length; frame++) {
    if (frame < values.length - 1 && isStraight(from, frame + 1)) continue;
    kept.push(frame);
    from = frame;
  }
  return kept.map((frame) => [frame, rounded(valueAt(frame))]);
}

export function animationOf({ frames }: Pick<Performance, 'frames'>, events?: Events): AnimationData {
  const bones: AnimationData['bones'] = {};
  for (const bone of Object.keys(frames[0]?.bones ?? {})) {
    for (const [channel, rest, unit, tolerance] of channels) {
      const values = frames.map((frame) => (frame.bones[bone]?.[channel] ?? rest) * unit);
      if (values.some((value) => value !== rest))
        bones[bone] = { ...bones[bone], [channel]: keysOf(values, tolerance) };
    }
  }
  const slots: AnimationData['slots'] = {};
  for (const [slot, first] of Object.entries(frames[0]?.alphas ?? {})) {
    const values = frames.map(({ alphas }) => alphas[slot] ?? first);
    if (values.some((value) => value !== first)) slots[slot] = keysOf(values, 0.02);
  }
  return { frameRate: FRAME_RATE, frames: frames.length - 1, bones, slots, events };
}

/** Every action of a fighter, with the events that deal its damage and play its effects. */
export function animationsOf(look: Look, baseId: number, heals: boolean): ArmatureData['animations'] {
  const { attack1, attack2, ...others } = repertoireOf(look, heals);
  const effects = blowEffectIds(baseId);
  const attack = (action: Attack, performance: Performance) => {
    const { event, count } = blowsOf(look.weapon, heals, action);
    const events = performance.blows.flatMap((frame, index): Events => {
      const ints = [index + 1];
      if (event === 'treat')
        return [
          { frame, name: 'tre', strings: [`${effects.heal}`] },
          { frame, name: event, ints },
        ];
      const isFinisher = action === 'attack2' && index + 1 === count;
      const showType = isFinisher ? (finishers[weaponFamilies[look.weapon]] ?? 0) : 0;
      return [
        { frame, name: 'hit', strings: [`${effects.hit}`] },
        { frame, name: event, ints, strings: [`${showType}`] },
        ...(isFinisher ? [{ frame, name: 'sho', ints: [SHAKE_MS] }] : []),
      ];
    });
    return animationOf(performance, events);
  };
  return {
    ...Object.fromEntries(Object.entries(others).map(([name, performance]) => [name, animationOf(performance)])),
    attack1: attack('attack1', attack1),
    attack2: attack('attack2', attack2),
  };
}

const inStageUnits = ({ x, y }: Pose): Pose => ({ x: x && rounded(x / DENSITY), y: y && rounded(y / DENSITY) });

export function armatureOf(name: string, { bones, slots }: Rig, animations: ArmatureData['animations']): ArmatureData {
  return {
    name,
    bones: bones.map((bone) => ({ ...bone, ...inStageUnits(bone) })),
    slots: slots.map((slot) => ({
      ...slot,
      ...inStageUnits(slot),
      pivotX: rounded(slot.pivotX / DENSITY),
      pivotY: rounded(slot.pivotY / DENSITY),
    })),
    animations,
  };
}
