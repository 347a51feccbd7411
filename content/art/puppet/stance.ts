import type { Pose } from '#engine/formats';
import type { Look } from './look';
import { limbs } from './rig';
import { BOW } from './weapons';

/** How a puppet is held at one moment. Lengths are rig units, angles degrees, and forwards is to the right. */
export interface Stance {
  /**
   * The position of the whole figure: how far forwards, how high, and how far it is tipped forwards around its feet.
   */
  x: number;
  lift: number;
  tip: number;
  /** 1 faces forwards and -1 backwards. In between, the flat figure turns over, as in a puppeteer's hand. */
  turn: number;
  /** The position of the hips relative to the feet: how far forwards, and how much lower than usual. */
  sway: number;
  crouch: number;
  lean: number;
  nod: number;
  /** The directions of the arms' parts, independent of the body: 0 down, 90 forwards, 180 up, -90 back. */
  nearArm: number;
  nearFore: number;
  farArm: number;
  farFore: number;
  /** The directions of the things in the hands: 0 up, 90 forwards, 180 down. */
  weapon: number;
  offhand: number;
  /** How far a bowstring is drawn. */
  pull: number;
  /** 1 while the near hand holds the arrow, 0 once the arrow is shot. */
  held: number;
  backX: number;
  backLift: number;
  frontX: number;
  frontLift: number;
}

/** How loose things (cape, plumes, beard) move: `drag` trails them back, and `flutter` makes them wave. */
export interface Wind {
  drag: number;
  flutter: number;
}

export type BonePoses = Record<string, Pose>;

const DEGREES = 180 / Math.PI;

/** The rotations of a leg whose ankle lies (dx, dy) from its hip joint; the knee bends forwards. */
function reachFor(dx: number, dy: number) {
  const { thigh, shin } = limbs;
  const distance = Math.min(Math.hypot(dx, dy), thigh + shin - 0.5);
  const corner = (a: number, b: number, opposite: number) =>
    Math.acos((a * a + b * b - opposite * opposite) / (2 * a * b)) * DEGREES;
  const toFoot = -Math.atan2(dx, dy) * DEGREES;
  return { toFoot, hip: toFoot - corner(thigh, distance, shin), knee: 180 - corner(thigh, shin, distance) };
}

/**
 * The halves of the bowstring. Each turns around its own tip of the bow, and stretches until it meets the other half.
 */
function bowstring(pull: number): BonePoses {
  const rotation = Math.atan2(pull, BOW.tipX) * DEGREES;
  const scaleX = Math.hypot(pull, BOW.tipX) / BOW.tipX;
  return { upperString: { rotation, scaleX }, lowerString: { rotation: -rotation, scaleX } };
}

/** The offset of every bone from its place in the rig. */
export function poseBones(look: Look, stance: Stance, { drag, flutter }: Wind): BonePoses {
  // Figures in long skirts take small steps and do not squat.
  const stride = { gown: 0.45, robe: 0.65, armour: 1, tunic: 1 }[look.dress];
  const crouch = stance.crouch * stride * stride;
  const sway = stance.sway * stride;
  const { lean, nod } = stance;

  const leg = (side: string, hipX: number, x: number, lift: number) => {
    const { toFoot, hip, knee } = reachFor(
      x * stride - sway - hipX,
      limbs.hipHeight - limbs.ankle - crouch - lift * stride,
    );
    const bones: BonePoses = {
      [`${side}Thigh`]: { rotation: hip },
      [`${side}Shin`]: { rotation: knee },
      [`${side}Foot`]: { rotation: -hip - knee + Math.min(lift * 0.6, 30) },
    };
    return { bones, skirt: (toFoot * 0.6 + hip * 0.25) * stride + drag * 0.2 + flutter * 0.2 };
  };
  const back = leg('back', -limbs.hipSpread, stance.backX, stance.backLift);
  const front = leg('front', limbs.hipSpread, stance.frontX, stance.frontLift);
  const arm = (side: string, upper: number, fore: number, held: number): BonePoses => ({
    [`${side}Arm`]: { rotation: -upper - lean },
    [`${side}Forearm`]: { rotation: upper - fore },
    [`${side}Grip`]: { rotation: held + fore },
  });

  // When a figure has fallen, its loose parts lie along the body.
  const hanging = -lean * 0.7 + stance.tip * 0.25;
  return {
    root: { x: stance.x, y: -stance.lift, rotation: stance.tip, scaleX: stance.turn },
    hip: { x: sway, y: crouch },
    torso: { rotation: lean },
    head: { rotation: nod - lean * 0.5 },
    apron: { rotation: drag * 0.5 + flutter * 0.6 },
    cape: { rotation: hanging + drag + flutter },
    beard: { rotation: -nod * 0.6 - lean * 0.4 + drag * 0.3 + flutter * 0.7 - 4 },
    plumes: { rotation: -drag * 0.6 + flutter * 1.5 },
    streamers: { rotation: hanging * 0.5 + drag * 1.1 - flutter * 1.6 },
    ...(look.weapon === 'bow' ? bowstring(stance.pull) : {}),
    ...arm('near', stance.nearArm, stance.nearFore, stance.weapon),
    ...arm('far', stance.farArm, stance.farFore, stance.offhand),
    ...back.bones,
    ...front.bones,
    // When the legs cross, each half of the skirt follows the leg on its own side.
    backSkirt: { rotation: Math.max(back.skirt, front.skirt) },
    frontSkirt: { rotation: Math.min(back.skirt, front.skirt) },
  };
}
