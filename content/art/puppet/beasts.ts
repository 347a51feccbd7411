/** The beasts of the animal souls in carved leather. Each faces right, within 130 of the origin; `time` loops at 1. */
import { darken } from '../palette';
import { type Carver, INK, LAMP } from './Carver';
import { circle } from './patterns';
import { dyes, type Pattern } from './recipe';

/**
 * Swings between -1 and 1 once per loop, so times 0 and 1 give the same pose. `lag` delays it by a
 * share of the loop: with a lag of 0.25 the peak comes at time 0.5 instead of 0.25.
 */
const wave = (time: number, lag = 0) => Math.sin((time - lag) * Math.PI * 2);

/**
 * The root lies at the origin and the tip at x = -42, so a rotation of 0 points backwards, 90 up
 * and -90 down.
 */
const FLAME = 'M0 6C-12 8 -22 2 -26 -6C-30 -12 -36 -12 -42 -10C-36 -22 -24 -20 -18 -14C-12 -10 -6 -10 0 -6Z';
const HAUNCH = 'M-15 -4C-14 -22 14 -22 15 -4C14 10 8 22 7 32C5 39 -6 39 -7 32C-8 20 -15 10 -15 -4Z';
const PAW = 'M-6 -2C-5 -8 5 -8 6 -2L5 18C14 18 18 24 16 29H-4C-8 24 -6 10 -6 -2Z';
const TRUNK =
  'M-62 -14C-48 -32 -20 -16 6 -20C30 -30 56 -26 58 0C58 26 30 32 4 26C-18 18 -30 22 -44 22C-66 20 -72 0 -62 -14Z';

function eye(carver: Carver, x: number, y: number): void {
  carver.panel(`M${x - 7} ${y - 2}q8 -6 14 4q-10 4 -14 -4Z`, dyes.yellow);
  carver.fill(circle(x + 1, y, 2.4), INK);
}

/** Tongues of flame or fur, fanned out from a point. */
function flames(carver: Carver, x: number, y: number, color: string, angles: number[], scale = 1): void {
  for (const rotation of angles) {
    carver.at({ x, y, rotation, scale }, () => {
      carver.panel(FLAME, color);
      carver.line('M-4 0C-16 0 -20 -10 -30 -14', LAMP, 1.1);
    });
  }
}

/**
 * The paw is drawn within the haunch's coordinates, so `swing` turns the whole leg about the hip
 * and `bend` adds to it: 42 and 20 leave the paw at 62 degrees. Positive angles swing a leg
 * backwards, negative ones forwards.
 */
function limb(carver: Carver, [x, y]: [number, number], color: string, swing: number, bend: number, scale = 1): void {
  carver.at({ x, y, rotation: swing, scale }, () => {
    carver.panel(HAUNCH, color);
    carver.cloud(0, -4, 0.75, color === dyes.white ? INK : LAMP);
    carver.at({ y: 32, rotation: bend }, () => {
      carver.panel(PAW, color);
      carver.line('M11 23v6M6 23v6', INK, 1.3);
      carver.rivet(0, 0);
    });
  });
}

/**
 * `tail` and `head` draw around their own joints, which the runner has already placed and rocked;
 * `markings` works in the trunk's coordinates. The functions are taken out of the object before
 * they are called, so they can't use `this`.
 */
interface Runner {
  color: string;
  pattern?: Pattern;
  markings?(): void;
  tail(): void;
  head(): void;
}

/** Four legs in mid-leap. */
function runner(carver: Carver, time: number, { color, pattern, markings, tail, head }: Runner): void {
  // Hind legs add the stride and forelegs subtract it, so the pairs spread and gather together:
  // while the near hind leg goes from 22 to 62 degrees, the near foreleg goes from -42 to -82. The
  // far legs follow 0.15 of a loop later.
  const stride = (lag: number) => wave(time, lag) * 20;
  carver.at({ x: -4, y: 10, rotation: wave(time, 0.25) * 4 - 6 }, () => {
    // Painted from back to front: darkened far legs, tail, trunk, near legs, head. The trunk thus
    // hides the root of the tail and the tops of the far legs.
    limb(carver, [-42, 6], darken(color, 0.25), 14 + stride(0.15), 26);
    limb(carver, [38, 8], darken(color, 0.25), -26 - stride(0.15), 30);
    carver.at({ x: -62, y: -10, rotation: wave(time) * 8 }, tail);
    carver.panel(TRUNK, color, { pattern, inside: markings });
    limb(carver, [-44, 4], color, 42 + stride(0), 20, 1.1);
    limb(carver, [36, 6], color, -62 - stride(0), 40);
    carver.at({ x: 60, y: -26, rotation: wave(time, 0.4) * 5 }, head);
  });
}

/** The horned and whiskered head that dragon and unicorn share. */
function dragonHead(carver: Carver, color: string, mane: string, time: number): void {
  flames(carver, -6, 2, mane, [-70, -40, -10, 20, 50]);
  carver.cord('M0 -14C-6 -28 -16 -38 -32 -44M-10 -30L-8 -44M-20 -38L-20 -50', dyes.gold, 4);
  // The jaw opens between 2 and 14 degrees. It comes before the skull, which covers its hinge, and
  // its teeth come before its own panel, which covers their roots.
  carver.at({ x: 2, y: 8, rotation: 8 + wave(time) * 6 }, () => {
    flames(carver, 22, 10, mane, [-80], 0.55);
    carver.panel('M8 2l4 -7l4 7l5 -7l4 7l5 -7l2 7Z', LAMP);
    carver.panel('M-12 -2H34C40 4 34 10 26 10C10 18 -10 16 -12 -2Z', color);
  });
  carver.panel('M-16 -2C-16 -20 6 -24 14 -12C22 -10 28 -10 32 -16C44 -20 50 -4 40 4L8 8C0 16 -16 12 -16 -2Z', color);
  carver.line('M14 3L36 0M36 -11q4 0 3 4', LAMP, 1.4);
  flames(carver, 14, -13, mane, [12], 0.5);
  eye(carver, 5, -6);
  carver.cord(`M38 -2C56 0 ${50 + wave(time) * 5} 26 62 ${30 + wave(time) * 4}`, dyes.gold, 1.4);
}

function dragon(carver: Carver, time: number): void {
  // A point of the body, from the tail at share 0 to the neck at 1. The cubic term lifts the front
  // by up to 36, and the ripple runs from head to tail as time passes. Its height is about 15 at
  // the tail, 33 near share 0.44 and 5 at the neck, so the head stays fairly steady.
  const spine = (share: number): [number, number] => [
    -112 + 168 * share,
    12 -
      36 * share ** 3 +
      Math.sin(share * 8.2 + 1.2 + time * Math.PI * 2) * 33 * Math.sin(Math.PI * (0.15 + 0.8 * share)),
  ];
  const links = 22;
  flames(carver, ...spine(0.03), dyes.orange, [20, 60, 100], 0.7);
  for (const share of [0.3, 0.74]) limb(carver, spine(share), dyes.teal, 40 + wave(time) * 16, -50, 0.75);
  // From tail to head, so each plate overlaps the one behind it; `<=` makes 23 plates for 22
  // steps.
  for (let link = 0; link <= links; link++) {
    const [x, y] = spine(link / links);
    // Half a step ahead gives the direction of the body. At the last link the share is just over
    // 1, where the formula still holds.
    const [nextX, nextY] = spine((link + 0.5) / links);
    const rotation = (Math.atan2(nextY - y, nextX - x) * 180) / Math.PI;
    // Plates grow from 0.45 at the tail through 0.65 at link 3 to 1.05 from link 9 on, which is
    // also the scale of the head.
    carver.at({ x, y, rotation, scale: 0.45 + 0.6 * Math.min(1, link / 9) }, () => {
      carver.panel('M-8 -12L-12 -28L8 -12Z', dyes.orange);
      carver.panel('M-10 -15Q2 -17 16 -14V14Q2 17 -10 15Q-20 0 -10 -15Z', dyes.jade, {
        pattern: 'scales',
        inside: () => carver.cord('M-20 13H20', dyes.yellow, 7),
      });
    });
  }
  for (const share of [0.36, 0.82]) limb(carver, spine(share), dyes.jade, -30 - wave(time) * 16, -40, 0.75);
  const [x, y] = spine(1);
  carver.at({ x: x + 8, y: y - 6, scale: 1.05 }, () => dragonHead(carver, dyes.jade, dyes.red, time));
}

const tiger = (carver: Carver, time: number) =>
  runner(carver, time, {
    color: dyes.white,
    // Seven stripes, from x = -52 to 38, each starting above the back and tapering to a point
    // towards the belly.
    markings() {
      for (let x = -52; x < 46; x += 15) carver.fill(`M${x} -32q14 18 2 42q14 -14 6 -42Z`, INK);
    },
    tail: () => carver.striped('M4 2C-30 6 -48 -14 -36 -36C-28 -52 -40 -66 -52 -58', dyes.white, INK, 9, [5, 8]),
    head() {
      flames(carver, -4, 6, dyes.sky, [-80, -50, -20, 10], 0.9);
      carver.pompom(-10, -24, 9, dyes.black);
      carver.panel('M2 14L34 22C34 32 20 34 4 28Z', dyes.white);
      carver.panel('M8 10H34L28 22L8 18Z', dyes.red);
      carver.panel('M28 10l3 10l4 -10ZM24 21l3 -7l3 8Z', LAMP);
      carver.panel('M-22 0C-22 -26 10 -30 22 -14C30 -10 40 -8 41 2C40 12 28 12 12 12C6 30 -22 26 -22 0Z', dyes.white);
      carver.line('M0 -21l10 2M-1 -17l10 2M-2 -13l10 2M5 -20l-2 8M-18 -4q8 2 10 10M-18 6q6 2 8 10', INK, 2.2);
      carver.bead(37, -3, 3.6, dyes.pink);
      carver.line('M28 4l-14 -1M28 6l-13 2', INK, 0.9);
      eye(carver, 17, -6);
    },
  });

const unicorn = (carver: Carver, time: number) =>
  runner(carver, time, {
    color: dyes.gold,
    pattern: 'scales',
    markings: () => carver.band('M-60 18C-30 14 0 30 50 22', dyes.red, 9),
    tail() {
      carver.cord('M4 2Q-14 0 -20 -16', dyes.gold, 6);
      flames(carver, -18, -14, dyes.teal, [0, 35, 70, 105]);
    },
    head() {
      // These three tufts lie along the back, though the head draws them: its origin is at x = 60
      // of the body, so -84 lands near -24. They therefore rock with the head.
      for (const x of [-84, -64, -44]) flames(carver, x, 6, dyes.teal, [40], 0.6);
      carver.panel('M-34 10C-26 -6 -16 -20 -6 -24L10 -6C2 6 0 20 -4 30Z', dyes.gold, { pattern: 'scales' });
      carver.at({ y: -20 }, () => dragonHead(carver, dyes.gold, dyes.teal, time));
    },
  });

const fox = (carver: Carver, time: number) =>
  runner(carver, time, {
    color: dyes.pink,
    pattern: 'blossoms',
    tail() {
      const brush = 'M0 0C-14 -8 -16 -30 -12 -46C-10 -56 -4 -60 -6 -70C10 -58 14 -26 0 0Z';
      // From the outermost tails inwards, so the middle one, index 4, lies on top of the fan. They
      // stand 19 degrees apart, from -106 to 46, and sway one after another.
      for (const index of [0, 8, 1, 7, 2, 6, 3, 5, 4]) {
        carver.at({ x: 8, y: 2, rotation: index * 19 - 106 + wave(time, index / 12) * 5, scale: 0.98 }, () =>
          carver.panel(brush, dyes.white, {
            inside() {
              carver.blush(-3, -62, 28, dyes.purple, 1);
              carver.line('M-2 -10Q-6 -28 -3 -44', dyes.pink, 1.4);
            },
          }),
        );
      }
    },
    head() {
      flames(carver, 2, 12, dyes.white, [-80, -50, -20], 0.75);
      carver.panel('M2 -14L8 -44L18 -10Z', dyes.purple);
      carver.panel('M-18 2C-20 -18 8 -22 18 -8C26 -2 36 0 44 0C40 12 22 16 8 18C-6 22 -16 16 -18 2Z', dyes.white);
      carver.panel('M-16 -8C-18 -24 -14 -36 -8 -46C0 -36 4 -26 4 -15Z', dyes.pink);
      carver.line('M-8 -16V-32', LAMP, 1.6);
      carver.line('M4 -4q8 -2 14 5M38 6q-12 5 -20 3', INK, 1.8);
      carver.blush(2, 7, 10, dyes.red);
      carver.bead(43, 1, 2.8, dyes.black);
    },
  });

function bird(carver: Carver, time: number): void {
  const wing = (color: string, rotation: number) =>
    carver.at({ x: 18, y: -4, rotation }, () => {
      // Seven feathers from -74 to -2 degrees, each longer than the last, from scale 0.62 to 1.01.
      // The gold panel then covers their roots.
      for (let quill = 0; quill < 7; quill++) {
        carver.at({ rotation: quill * 12 - 74, scale: 0.62 + quill * 0.065 }, () => {
          carver.panel('M0 0C-12 -30 -12 -70 2 -96C12 -70 10 -30 0 0Z', quill % 2 ? dyes.orange : color);
          carver.line('M0 -40V-80', LAMP, 1.4);
        });
      }
      carver.panel('M8 6C-14 10 -34 0 -38 -14C-28 -34 -14 -46 2 -48C12 -30 16 -8 8 6Z', dyes.gold, {
        pattern: 'scales',
      });
      carver.rivet(0, 0);
    });
  wing(dyes.crimson, 22 + wave(time) * 12);
  for (const [index, [x, y]] of (
    [
      [-112, -6],
      [-108, 40],
      [-80, 76],
    ] as const
  ).entries()) {
    // The root stays fixed under the body while the tip moves by up to 8 units, a sixth of a loop
    // later for each feather. The flames and the medallion use the same `tip` and ride along.
    const tip = y + wave(time, index / 6) * 8;
    carver.band(`M-16 20C-50 ${y + 44} ${x + 44} ${tip - 30} ${x} ${tip}`, index === 1 ? dyes.orange : dyes.red, 8);
    flames(carver, x + 10, tip, dyes.red, [-50, -10, 30], 0.6);
    carver.medallion(x + 4, tip - 1, 10, dyes.gold, dyes.teal);
  }
  carver.cord('M14 30L4 52L-12 62M4 52L-2 68M24 28L20 52L8 66', dyes.gold, 2.6);
  flames(carver, 66, -58, dyes.gold, [10, 45, 80], 0.7);
  carver.panel('M80 -56Q96 -54 100 -42L80 -44Z', dyes.gold);
  const body =
    'M-28 22C-10 -4 24 -6 42 -12C56 -22 46 -44 58 -58C70 -68 86 -58 82 -44C68 -40 74 -20 68 0C58 36 10 44 -28 22Z';
  carver.panel(body, dyes.red, { pattern: 'scales' });
  eye(carver, 70, -52);
  wing(dyes.red, wave(time) * 18 - 14);
}

function tortoise(carver: Carver, time: number): void {
  const sway = wave(time) * 5;
  const snake = (path: string) => carver.striped(path, dyes.purple, dyes.lilac, 11, [3, 7]);
  // The snake is painted in two pieces, this one before the tortoise and the other over the shell,
  // so that it seems to coil around it. The head below uses the same `sway` as the neck and stays
  // attached.
  snake(
    `M-56 30C-110 30 -108 -30 -70 -50C-40 -66 -50 ${-92 + sway} -14 ${-88 + sway}Q8 ${-86 + sway} 24 ${-74 + sway}`,
  );
  carver.at({ x: 26, y: -73 + sway, rotation: 24 }, () => {
    carver.line('M20 1h10l5 -4m-5 4l5 4', dyes.red, 1.8);
    carver.panel('M-8 -6C2 -14 18 -8 24 1C16 10 0 12 -8 6Z', dyes.purple);
    eye(carver, 8, -2);
  });
  for (const x of [-30, 44]) limb(carver, [x, 28], darken(dyes.teal, 0.3), -sway * 3 - 12, 10, 0.85);
  carver.band('M48 24C76 26 80 4 78 -18', dyes.teal, 20);
  carver.at({ x: 80, y: -24, rotation: sway - 14, scale: 0.72 }, () => dragonHead(carver, dyes.teal, dyes.sky, time));
  for (const x of [-48, 26]) limb(carver, [x, 32], dyes.teal, sway * 3 + 14, -10, 0.85);
  carver.panel('M-74 28C-70 -22 -36 -40 -6 -40C26 -40 56 -18 62 28Q-6 46 -74 28Z', dyes.navy, {
    pattern: 'snow',
    border: dyes.gold,
  });
  snake('M-34 -38C-10 -20 -2 10 -8 38');
}

export const beasts = { dragon, tiger, bird, tortoise, unicorn, fox };
