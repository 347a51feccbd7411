/** What moves in the city. Most animations are a long clip that carries a few pictures along a path. */
import type { Canvas } from '@napi-rs/canvas';
import { draw, linear } from '#content/art/canvas';
import { effect, embers, flames, glow, type Layer, swirl } from '#content/art/effect/index';
import { dab, wash } from '#content/art/landscape/index';
import { withAlpha } from '#content/art/palette';
import { type Job, job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { aniData } from '#framework/anim/tables';
import { LifeEffect } from './life.data';
import { inked, line } from './town/carpentry';
import { FIGURE, poses, type townsfolk } from './town/folk';

const RATE = 15;

/** Carries pictures along a path. For each frame, `at` returns the number of the picture and its position. */
function travel(
  id: number,
  seconds: number,
  pictures: () => Canvas[],
  at: (frame: number, share: number) => number[],
): Job {
  // Must come out whole, so seconds has to be a whole number: 19 seconds make 285 frames. share
  // starts at 0 and stops one frame short of 1, so a loop doesn't show its first position twice.
  const count = seconds * RATE;
  const clip = job(`effect ${id}`, null, (out) => {
    const frames = Array.from({ length: count }, (_, frame) => {
      // Rounding to tenths comes before the floor below, so a picture number just under a whole
      // one moves up. With 12 pictures, 11.5 still picks the last, but 11.96 would become 12,
      // which doesn't exist.
      const [picture = 0, x = 0, y = 0] = at(frame, frame / count).map((value) => Math.round(value * 10) / 10);
      // The name is the picture's position in the list as a string, matching the keys that the
      // clip's pictures are stored under.
      return { picture: String(Math.floor(picture)), x, y };
    });
    const action = { frameRate: RATE, frames, labels: [{ name: 'run', frame: 1, end: count }] };
    out.clip(
      `assets/effect/${id}`,
      Object.fromEntries(pictures().entries()),
      { action },
      { density: FIGURE.density, indexed: true },
    );
  });
  // Adds the animation table's row to the job, so that the clip can be found under its id.
  return { ...clip, rows: [fill(aniData, { [id]: { res_path: String(id) } })] };
}

/** Somebody who walks to the right and back again. */
function stroll(id: number, who: keyof typeof townsfolk, distance: number): Job {
  const steps = 6;
  // Six poses facing right come first, then six facing left. The offset of steps in the second
  // half of the walk relies on this order.
  const pictures = () => [1, -1].flatMap((facing) => poses(who, 'move', steps, facing));
  // The girl's 250 units take 13 seconds for the way there and back. Her position rises to 250 at
  // share 0.5 and falls to 0 again, and the poses change direction at that same moment. A pose
  // lasts two frames. Subtracting the foot point makes the path that of the feet, not of the
  // picture's corner.
  return travel(id, Math.round(distance / 20), pictures, (frame, share) => [
    ((frame / 2) % steps) + (share < 0.5 ? 0 : steps),
    distance * (1 - Math.abs(2 * share - 1)) - FIGURE.footX,
    -FIGURE.footY,
  ]);
}

/**
 * A frame holds a picture and a position but no opacity, so the fade is painted into five
 * pictures, with alpha from about 0.07 up to 1. ascent reaches the last one at share 0.08 and goes
 * back through them from 0.92.
 */
const FADES = 5;

const skyLantern = (alpha: number) =>
  draw(
    48,
    52,
    (context) => {
      context.globalAlpha = alpha;
      // The glow goes first, behind the paper. The paper's gradient is brightest at the bottom,
      // where the last dab sets the flame.
      wash(context, [24, 28], [24, 24], '#ffc860', 0.55);
      const paper = linear(context, 0, 12, 0, 38, ['#e0502a', '#ffa840', '#fff4b8']);
      inked(context, 'M19 38Q12 22 15 16Q24 9 33 16Q36 22 29 38z', paper, 0.6);
      dab(context, 24, 38, 5, 1.6, '#fffbe0');
    },
    FIGURE.density,
  );

/** A sky lantern that drifts up. It fades in at the start and out at the end. */
const ascent = (id: number, seconds: number, drift: number) =>
  travel(
    id,
    seconds,
    () => Array.from({ length: FADES }, (_, step) => skyLantern((step + 0.3) / (FADES - 0.7))),
    (_, share) => [
      Math.min(FADES - 1, Math.min(share, 1 - share) * 50),
      drift * share + Math.sin(share * 14) * 5,
      -share * 300,
    ],
  );

const cranes = (beat: number) =>
  draw(
    130,
    70,
    (context) => {
      for (const [index, [x, y]] of (
        [
          [104, 24],
          [62, 44],
          [26, 20],
        ] as const
      ).entries()) {
        // Each bird is a third of a wingbeat ahead of the one before. At beat 0 the lifts are 0,
        // about 11 and about -11. Beat 6 would equal beat 0, so six pictures close the loop.
        const lift = Math.sin(((beat + index * 2) / 6) * Math.PI * 2) * 13;
        // Legs and neck are drawn before the body, which covers their inner ends. The red dab
        // below sits where the neck ends, at x + 17.
        line(context, `M${x - 20} ${y + 2}l14 -2M${x + 5} ${y}l12 -2`, '#2c2019', 1.3);
        inked(context, `M${x - 9} ${y}q8 -5 16 0q-8 5 -16 0z`, '#fffaf0', 0.6);
        inked(context, `M${x - 5} ${y}q-2 ${-lift * 0.6} -6 ${-lift}q12 ${lift * 0.1} 15 ${lift}z`, '#fffaf0', 0.6);
        dab(context, x + 17, y - 2.5, 1.6, 1.3, '#d82c1c');
      }
    },
    FIGURE.density,
  );

const chimneySmoke: Layer = {
  reach: [20, 110, 56, 12],
  paint(context, time) {
    for (let puff = 0; puff < 6; puff++) {
      // At time 1 a puff stands where the next one stood at time 0: puff 2 reaches 3/6, the start
      // of puff 3. The oldest has faded to nothing by age 1, so the loop has no visible jump.
      const age = (time + puff) / 6;
      const size = 10 + age * 20;
      wash(context, [age * age * 28, -age * 84], [size, size * 0.8], '#f4ece0', 0.75 * Math.sin(age * Math.PI));
    }
  },
};

const fallingPetals: Layer = {
  reach: [60, 6, 80, 96],
  paint(context, time, random) {
    for (let petal = 0; petal < 9; petal++) {
      // Each petal takes two draws, its place and then its phase, so a new draw in between would
      // rearrange the petals. With drift and sway, x stays between -55 and 73, which the layer's
      // reach of 60 and 80 allows for.
      const x = random.between(-50, 40);
      const age = (time + random.next()) % 1;
      // Doubling the sine and capping it at 1 keeps a petal fully coloured from a sixth of its
      // fall to five sixths, and hides the wrap from bottom to top.
      const color = withAlpha('#fbc4cc', Math.min(1, 2 * Math.sin(age * Math.PI)));
      // The changing height, from 1.2 to 2.2, makes the petal seem to tumble.
      dab(context, x + age * 28 + Math.sin(age * 9) * 5, age * 90, 2.8, 1.2 + Math.abs(Math.sin(age * 12)), color);
    }
  },
};

/**
 * The travel clips run at RATE, while the effects set their own: the smoke's 6 frames at 7 a
 * second repeat in under a second, the petals' 30 at 10 in three.
 */
export default [
  stroll(LifeEffect.girl, 'girl', 250),
  stroll(LifeEffect.pedlar, 'pedlar', 440),
  stroll(LifeEffect.guard, 'guard', 190),
  ascent(LifeEffect.skyLantern, 19, 50),
  ascent(LifeEffect.slowSkyLantern, 27, -30),
  travel(
    LifeEffect.cranes,
    44,
    () => Array.from({ length: 6 }, (_, beat) => cranes(beat)),
    (frame, share) => [(frame / 2) % 6, share * 1900, Math.sin(share * 9) * 24],
  ),
  effect(LifeEffect.smoke, [chimneySmoke], { frames: 6, rate: 7 }),
  effect(LifeEffect.petals, [fallingPetals], { frames: 30, rate: 10 }),
  effect(LifeEffect.fire, [flames('#ff8a28', 26, 34)], { frames: 6, rate: 10 }),
  effect(LifeEffect.starlight, [glow('#ffe890', 26), embers('#fff0b0', 40, 30, 4)], { frames: 8, rate: 6 }),
  effect(LifeEffect.vortex, [swirl('#d8f4ff', 26)], { frames: 8, rate: 10 }),
];
