/** The choreography: every action as a series of beats, by weapon family. */
import type { Family } from './recipe';
import type { Stance } from './stance';

type Change = Partial<Stance>;

/**
 * One movement of an action. The puppet takes `frames` to reach a new stance. A beat only says how that stance differs
 * from the guard, the resting stance of the weapon family.
 */
export interface Beat {
  frames: number;
  /**
   * Nothing carries over from the beat before: a field left out falls back to the guard, so a pose
   * that should last has to be named again in each beat.
   */
  to: Change;
  /**
   * "strike" gathers speed and lands a blow, "settle" loses speed, and "even" keeps it. By default, a movement starts
   * and ends slowly.
   */
  pace?: 'strike' | 'settle' | 'even';
  /** If the strike lets a missile go, the number of frames until the missile reaches its target and the blow lands. */
  flight?: number;
}

/**
 * Beat lengths are fixed frame counts, so this rate decides how long they last. The sweep family's
 * `attack1` has 29 frames, just under a second.
 */
export const FRAME_RATE = 30;
/** How many frames an arrow, a gust or an orb flies. */
export const FLIGHT = 5;
/** How many frames the arrows of a volley fly, which come down from the sky. */
const VOLLEY = 9;

/**
 * Later changes win, so a small override goes last: `coil, raised, { weapon: -84 }` replaces the
 * -72 of `raised`. Merging into a new object leaves the shared poses untouched. With no changes at
 * all, the beat leads back to the guard.
 */
const beat = (frames: number, ...changes: Change[]): Beat => ({ frames, to: Object.assign({}, ...changes) });
const strike = (frames: number, ...changes: Change[]): Beat => ({ ...beat(frames, ...changes), pace: 'strike' });
const settle = (frames: number, ...changes: Change[]): Beat => ({ ...beat(frames, ...changes), pace: 'settle' });
const release = (frames: number, ...changes: Change[]): Beat => ({ ...strike(frames, ...changes), flight: FLIGHT });
const even = (frames: number, ...changes: Change[]): Beat => ({ ...beat(frames, ...changes), pace: 'even' });
const near = (nearArm: number, nearFore: number, weapon: number): Change => ({ nearArm, nearFore, weapon });
/**
 * The offhand is written even when it is left out, so a pose built with two arguments sets it to
 * 20 and overrides guards that hold it elsewhere, such as the bow's 104.
 */
const far = (farArm: number, farFore: number, offhand = 20): Change => ({ farArm, farFore, offhand });
/**
 * Calls `beats` with 0, 1, 2 and so on, and joins the results into one flat list, so a caller can
 * alternate poses on odd and even rounds.
 */
const times = (count: number, beats: (index: number) => Beat[]) =>
  Array.from({ length: count }, (_, n) => beats(n)).flat();

/**
 * A complete stance, so that each guard need only name what differs. Guards spread it first,
 * because whatever comes later overwrites it.
 */
const upright: Stance = {
  x: 0,
  lift: 0,
  tip: 0,
  turn: 1,
  sway: 0,
  crouch: 5,
  lean: -2,
  nod: 0,
  nearArm: 0,
  nearFore: 0,
  weapon: 0,
  farArm: 35,
  farFore: 105,
  offhand: 20,
  pull: 0,
  held: 1,
  backX: -44,
  backLift: 0,
  frontX: 40,
  frontLift: 0,
};

/** The stance of each weapon family when nothing happens. */
export const guards: Record<Family, Stance> = {
  sweep: { ...upright, ...near(-38, -52, -7) },
  thrust: { ...upright, crouch: 12, frontX: 50, ...near(-35, 28, 57), ...far(50, 115) },
  blade: { ...upright, crouch: 9, ...near(-42, 12, 112), ...far(40, 110, 0) },
  twin: { ...upright, crouch: 14, backX: -52, frontX: 48, ...near(-48, -60, -32), ...far(35, 85, 24) },
  bow: { ...upright, ...near(-38, 20, 112), ...far(42, 72, 104) },
  fan: { ...upright, crouch: 2, ...near(32, 112, 48), ...far(34, 62) },
  spell: { ...upright, crouch: 2, ...near(-36, -78, -14), ...far(32, 112) },
};

/**
 * Names no foot, so both stay where the guard plants them while the body draws back. Going from
 * here to `lunge` moves the sway from -22 to 26.
 */
const coil: Change = { sway: -22, crouch: 18, lean: -15, nod: 6 };
const lunge: Change = { x: 26, sway: 26, crouch: 32, lean: 20, backX: -76, frontX: 76 };
/**
 * Leaves the crouch out, so it stays at the guard's own value: 5 for sweep, 12 for thrust.
 */
const leap: Change = { x: 14, lift: 110, lean: -14, backX: -50, backLift: 44, frontX: 44, frontLift: 62 };
const crane: Change = { crouch: 0, lean: -7, backX: -6, frontX: 42, frontLift: 70 };
const step: Change = { x: 14, sway: 16, crouch: 14, lean: 11, frontX: 62, backX: -58 };
const float: Change = { lift: 44, crouch: 0, lean: -7, nod: -8, backX: -22, frontX: 14, frontLift: 26 };

/**
 * 228 and -132 are the same direction, but the distance to the 78 of `cutDown` is 150 from one and
 * 210 from the other. Keep the written number when angles are blended as plain numbers, or the arm
 * goes round the other way.
 */
const raised = { ...near(228, 205, -72), ...far(70, 105) };
const cutDown = { ...near(78, 84, 104), ...far(-30, -10, -40) };
/**
 * Carries on from `cutDown` without a new blow: the arm drops from 78 to 48 and the weapon turns
 * on from 104 to 124.
 */
const cutThrough = { ...near(48, 44, 124), ...far(-45, -25, -60) };
/**
 * After `cutDown` the weapon continues from 104 to 235, which gives the following `cutUp` a long
 * way back to 42.
 */
const lowBack = { ...near(-45, -30, 235), ...far(60, 110) };
const cutUp = { ...near(88, 108, 42), ...far(-20, 10, -20) };
const drawnBack = { ...near(-70, 25, 84), ...far(65, 95) };
/**
 * A positive aim takes from both arm angles and adds to the weapon's: `stab(10)` gives 70, 82 and
 * 98. This is the opposite sign to the bow poses.
 */
const stab = (aim: number) => ({ ...near(80 - aim, 92 - aim, 88 + aim), ...far(40, 70) });
const farRaised = { ...near(50, 50, 130), ...far(170, 195, -50) };
/**
 * While the far arm cuts, the near arm returns to its raised place, ready for the next blow.
 */
const farCut = { ...near(225, 205, -60), ...far(72, 78, 110) };
/**
 * The aim is added to the arm angles and taken from those of weapon and offhand, which keeps the
 * last two equal. An aim of 12 puts both at 78.
 */
const nocked = (aim: number) => ({
  ...near(62 + aim, 108 + aim, 90 - aim),
  ...far(88 + aim, 90 + aim, 90 - aim),
  pull: 22,
});
/**
 * Takes the far arm over from `nocked`, so the aim holds steady while only the near arm moves and
 * the pull grows from 22 to 118.
 */
const drawn = (aim: number) => ({ ...nocked(aim), ...near(-70 + aim, 98 + aim, 90 - aim), pull: 118 });
/**
 * The near arm flies back to the same place for any aim. `held` is 0 here only; the first later
 * beat that leaves it out gets the guard's 1 again.
 */
const loosed = (aim: number) => ({ ...nocked(aim), ...near(-85, 40, 90 - aim), pull: 0, held: 0 });
const fanBack = { ...near(-60, -95, -45), ...far(20, 70) };
const fanNear = { ...near(5, 110, 20), ...far(20, 70) };
const fanOut = { ...near(84, 92, 96), ...far(-25, 10) };
const fanLow = { ...near(20, 30, 150), ...far(40, 100) };
const fanUp = { ...near(110, 130, 36), ...far(-10, 30) };
const invoke = { ...near(-100, -140, -12), ...far(125, 160) };
const command = { ...near(76, 98, 58), ...far(80, 96) };

/**
 * One object shared by many actions, so it must not be changed in place. Its empty change means
 * the guard of whichever family plays it.
 */
const recover = beat(9);

/** Turns the figure over and back, in the air. */
const whirl = (...held: Change[]) => [even(4, ...held, { turn: -1, lift: 50 }), even(4, ...held, { lift: 90 })];

/**
 * Ends in the loosed pose instead of the guard, so that shots can follow one another; the attack
 * adds its own way back. With a pull of 4, the arrow leaves after 10 of 13 frames. `flight` can be
 * given because a volley takes longer to land.
 */
const shot = (aim: number, legs: Change, pull: number, flight = FLIGHT) => [
  beat(4, legs, nocked(aim)),
  settle(pull, legs, drawn(aim), { lean: -10 }),
  { ...strike(2, legs, loosed(aim), { lean: -4 }), flight },
  settle(3, legs, loosed(aim), { x: -8 }),
];

/** The ordinary attack (`attack1`) and the rage attack (`attack2`) of each weapon family. */
export const attacks: Record<Family, { attack1: Beat[]; attack2: Beat[] }> = {
  sweep: {
    attack1: [
      beat(8, coil, raised),
      beat(2, coil, raised, { weapon: -84 }),
      strike(4, lunge, cutDown),
      settle(6, lunge, cutThrough),
      recover,
    ],
    attack2: [
      ...[beat(8, coil, raised), strike(4, lunge, cutDown), settle(5, step, cutThrough), strike(4, step, cutUp)],
      ...whirl(cutUp),
      ...[
        settle(6, leap, raised),
        strike(4, lunge, cutDown, { crouch: 46 }),
        settle(9, lunge, cutThrough, { crouch: 48, weapon: 112 }),
        recover,
      ],
    ],
  },
  thrust: {
    attack1: [
      beat(7, coil, drawnBack),
      strike(3, step, stab(-6)),
      settle(4, drawnBack),
      strike(3, lunge, stab(2)),
      settle(5, lunge, stab(3), { x: 36 }),
      recover,
    ],
    attack2: [
      beat(10, crane, near(-110, -150, -300), far(70, 100)),
      beat(6, coil, drawnBack),
      ...times(4, (n) => [strike(2, step, stab(n % 2 ? 10 : -12)), settle(3, step, drawnBack, { lean: 2 })]),
      ...[
        settle(6, leap, drawnBack, { weapon: 112, lift: 70 }),
        strike(3, lunge, stab(4), { x: 60 }),
        settle(8, lunge, stab(4), { x: 68 }),
        recover,
      ],
    ],
  },
  blade: {
    attack1: [
      beat(7, coil, raised),
      strike(3, step, cutDown),
      settle(4, step, lowBack),
      strike(3, lunge, cutUp),
      settle(5, lunge, cutUp, { weapon: 12 }),
      recover,
    ],
    attack2: [
      ...[
        beat(9, crane, raised),
        strike(3, step, cutDown),
        settle(4, step, lowBack),
        strike(3, step, cutUp),
        settle(4, coil, drawnBack),
        strike(3, lunge, stab(0)),
      ],
      ...whirl(cutUp),
      ...[settle(4, leap, raised), strike(4, lunge, cutDown), settle(8, lunge, cutThrough), recover],
    ],
  },
  twin: {
    attack1: [
      beat(7, coil, raised),
      strike(3, step, cutDown),
      settle(4, step, farRaised),
      strike(3, lunge, farCut),
      settle(5, lunge, farCut, { offhand: 135 }),
      recover,
    ],
    attack2: [
      beat(9, coil, raised, far(150, 170, -10)),
      ...times(7, (n) =>
        n % 2
          ? [strike(3, step, farCut), settle(1, step, farCut)]
          : [strike(3, lunge, farRaised, near(78, 84, 104)), settle(1, lunge, farRaised)],
      ),
      ...[
        settle(7, leap, raised, far(175, 200, -55)),
        strike(4, lunge, cutDown, far(66, 70, 112)),
        settle(8, lunge, cutThrough, far(50, 50, 128)),
        recover,
      ],
    ],
  },
  bow: {
    attack1: [...shot(0, { crouch: 16, frontX: 58 }, 4), beat(14)],
    attack2: [
      ...shot(4, { crouch: 40, frontX: 70, backX: -66 }, 4),
      ...shot(12, crane, 5),
      ...shot(-10, leap, 4, VOLLEY),
      beat(8, loosed(-10), { crouch: 34 }),
      beat(10),
    ],
  },
  fan: {
    attack1: [
      ...[beat(3, coil, fanNear), release(2, step, fanOut), settle(3, step, fanLow), release(3, step, fanUp)],
      ...[settle(3, fanBack), release(3, lunge, fanOut), settle(7, lunge, fanLow), beat(12)],
    ],
    attack2: [
      beat(7, coil, fanLow),
      ...whirl(fanUp),
      settle(5, float, fanBack),
      ...times(6, (n) => [strike(3, float, n % 2 ? fanUp : fanOut), settle(2, float, n % 2 ? fanBack : fanLow)]),
      ...[
        beat(4, float, fanBack, { lift: 70, lean: -16 }),
        strike(3, lunge, fanOut),
        settle(7, lunge, fanOut, { weapon: 116 }),
        recover,
      ],
    ],
  },
  spell: {
    attack1: [
      beat(6, coil, near(-20, 60, -24), far(15, 150)),
      release(3, step, command),
      settle(9, step, command, { weapon: 68 }),
      beat(12),
    ],
    attack2: [
      ...[beat(7, coil, far(15, 150)), beat(11, float, invoke), beat(4, float, invoke, { lift: 56 })],
      ...times(2, () => [strike(4, float, command), settle(5, float, near(10, 80, -20), far(120, 160))]),
      ...[strike(4, lunge, command), settle(8, lunge, command, { weapon: 72 }), recover],
    ],
  },
};

/**
 * Uses fixed angles instead of a guard, so all families share the same gesture. Only the empty
 * last beat differs, as it returns to the family's own stance.
 */
export const healing: Beat[] = [
  beat(9, { crouch: 22, lean: 14, nod: 14 }, near(20, 100, 14), far(15, 130)),
  beat(11, float, invoke),
  strike(5, float, invoke, { lift: 62, nod: -14 }, far(105, 125)),
  settle(10, float, near(-85, -105, -30), far(85, 100)),
  beat(11),
];

/** The actions that all weapon families share. They start from `guard`, the resting stance of the family. */
export function commonActions(guard: Stance) {
  // Offsets the guard's arms, with forearms moving 1.4 times as far and the offhand turning
  // against the far arm. For the sweep guard, `arms(-16, 34, -18)` gives a near arm of -54, a
  // forearm of -74.4, a weapon at -25, a far arm of 69 and an offhand of -14.
  const arms = (nearBy: number, farBy: number, weaponBy: number): Change => ({
    ...near(guard.nearArm + nearBy, guard.nearFore + nearBy * 1.4, guard.weapon + weaponBy),
    ...far(guard.farArm + farBy, guard.farFore + farBy * 1.4, guard.offhand - farBy),
  });
  // The far arm gets the negated swing, so the arms move against each other as in a real stride.
  const run = (backX: number, backLift: number, frontX: number, frontLift: number, lift: number, swing: number) =>
    even(4, { lean: 13, crouch: 12, backX, backLift, frontX, frontLift, lift }, arms(swing, -swing, 8));
  // Lies at a lift of 34. The dying figure reaches that height, bounces to 50 and drops back, and
  // the last beat repeats this pose to hold it still.
  const fallen = {
    ...near(-20, -6, 4),
    ...far(24, 10, 10),
    tip: -86,
    lift: 34,
    x: 96,
    crouch: 6,
    nod: -10,
    backX: -14,
    frontX: 26,
  };
  // Subtracting 360 sends the weapon through a full extra turn: from the sweep guard's -7 it goes
  // to -379.
  const flourish = { ...near(-100, -135, guard.weapon - 360 - 12), ...far(75, 110, guard.offhand) };
  // Written as -360 - 24 to stay on the turn that `flourish` has reached; a plain -24 would unwind
  // the spin.
  const pose = { ...near(-85, -110, -360 - 24), ...far(82, 96, 70), sway: -14, crouch: 26, frontX: 70, nod: -5 };
  // `move` swaps the feet between its first and third beats, so its four beats form a loop of 16
  // frames. `dead` stays down, while `stand` and `hit` return to the guard. `free` ends one whole
  // turn below the guard's weapon angle, which looks the same and avoids spinning back.
  return {
    stand: [beat(24, { crouch: guard.crouch + 6, lean: guard.lean + 2.5, nod: 2 }, arms(4, -6, 2.5)), beat(24)],
    move: [run(-66, 22, 62, 8, 10, -12), run(0, 46, 0, 0, 0, 0), run(62, 8, -66, 22, 10, 12), run(0, 0, 0, 46, 0, 0)],
    hit: [settle(3, { x: -26, sway: -16, lean: -22, nod: -18, frontLift: 18 }, arms(-16, 34, -18)), beat(8)],
    dead: [
      settle(4, { x: -14, lift: 26, tip: -18, lean: -20, nod: -20, frontLift: 46 }, arms(-24, 50, -26)),
      even(6, fallen, { frontLift: 50 }, far(80, 60)),
      settle(3, fallen, { lift: 50, tip: -80, frontLift: 30 }),
      beat(4, fallen),
      beat(3, fallen),
    ],
    free: [
      beat(9, coil, arms(10, -20, 20)),
      beat(15, crane, flourish),
      even(5, crane, flourish, { turn: -1, lift: 30 }),
      even(5, crane, flourish, { lift: 20 }),
      settle(7, pose),
      beat(16, pose, { crouch: 30, nod: 3 }),
      beat(13, { weapon: guard.weapon - 360 }),
    ],
  };
}
