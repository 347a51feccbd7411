/** Layers that only skills use. Anything that moves does so to the right. */
import type { Canvas } from '@napi-rs/canvas';
import { type Context, draw, isolated, linear } from '../../canvas';
import { glyph } from '../../icon';
import { darken, lighten, withAlpha } from '../../palette';
import { disc, fillShape, outline, rounded, strokeShape } from '../../shapes';
import { around, easeOut, flare, type Layer, swell, TURN } from '../layer';
import { brushStroke, light, polar } from '../strokes';

/**
 * Reaches full strength at time 0.125 and falls off from 0.75. It multiplies the alpha, so fades
 * of nested layers combine, and it leaves restoring to the caller.
 */
const fadeAtEnds = (context: Context, time: number) => {
  context.globalAlpha *= Math.min(1, time * 8, (1 - time) * 4);
};

/** A glyph of the icon set, standing still on the origin. */
export function sign(name: string, color: string, size: number): Layer {
  const side = size * 1.1;
  // Kept in the closure, so the glyph's path is looked up and shaded on the first paint alone;
  // later frames copy the picture.
  let drawn: Canvas | undefined;
  return {
    reach: around(side / 2),
    paint(context) {
      drawn ??= draw(
        side,
        side,
        (own) => glyph(own, name, side / 2, side / 2, side / 1.1, [lighten(color, 0.4), color]),
        1.5,
      );
      // The picture holds 1.5 pixels per unit, so it needs an explicit size here to come out
      // `side` units wide.
      context.drawImage(drawn, -side / 2, -side / 2, side, side);
    },
  };
}

/** Brings a layer from (x, y) to the origin. */
export function flying(x: number, y: number, layer: Layer, pace = (time: number) => time): Layer {
  const [left, top, right, bottom] = layer.reach;
  return {
    reach: [left - Math.min(x, 0), top - Math.min(y, 0), right + Math.max(x, 0), bottom + Math.max(y, 0)],
    paint(context, time, random) {
      context.translate(x * (1 - pace(time)), y * (1 - pace(time)));
      // The layer gets the plain time; `pace` bends only the movement.
      layer.paint(context, time, random);
    },
  };
}

/** Lets a layer swell out of nothing, stay for a while and fade. */
export const looming = (layer: Layer, alpha = 1): Layer => ({
  reach: layer.reach,
  paint(context, time, random) {
    // The parts add up to 1 at the end, so the layer doesn't outgrow its own reach while `easeOut`
    // stays within 1.
    const scale = 0.5 + 0.42 * easeOut(Math.min(1, time * 3)) + 0.08 * time;
    fadeAtEnds(context, time);
    context.globalAlpha *= alpha;
    context.scale(scale, scale);
    layer.paint(context, time, random);
  },
});

export const bobbing = (layer: Layer): Layer => ({
  reach: [layer.reach[0], layer.reach[1] + 5, layer.reach[2], layer.reach[3]],
  // The 5 added at the top matches the highest lift, at a `swell` of 1.
  paint(context, time, random) {
    context.translate(0, -5 * swell(time));
    layer.paint(context, time, random);
  },
});

/** Antlers, mane, open jaws and whiskers, looking to the right. */
function dragonHead(context: Context, color: string): void {
  // Later pieces cover earlier ones, so the calls below run from back to front.
  const piece = (path: string, paint: string) => {
    fillShape(context, outline(path), paint);
    strokeShape(context, outline(path), darken(color, 0.65), 1.8);
  };
  piece('M-4-24L-42-34L-28-18L-58-14L-34-2L-56 12L-30 14L-42 34L-12 26L-10 46L10 24z', '#f2a81e');
  piece('M6-22Q-4-44-22-50L-20-66L-28-52L-52-60L-32-44Q-16-38-8-18z', '#fff0c0');
  // The red mouth and the teeth come before the jaws, which then hide their rough edges.
  piece('M-8 4L44 0L50 24L0 20z', '#b81e24');
  piece('M20 4l4 10l4-10l6 8l4-8l7 13l4-13zM28 22l4-9l4 10l8-9l2 12z', '#fffdf2');
  piece('M-14 4Q8 20 52 22Q50 34 32 32L22 44L16 31Q-14 32-14 4z', lighten(color, 0.3));
  piece('M-20 0Q-22-26 4-28Q20-32 26-18L44-16Q52-30 62-18Q68-2 54 4L14 5Q0 8-4 18Q-18 16-20 0z', color);
  piece('M4-14Q12-24 22-13Q12-8 4-14z', '#fff6b0');
  piece('M-6-24L4-34L8-27L16-35L26-17Q10-28-6-24z', '#f2a81e');
  for (const x of [14, 55]) fillShape(context, disc(x, -15, 2.8), darken(color, 0.85));
  strokeShape(context, outline('M52-6C74-14 70-48 44-46M46-2C34 18 70 30 62 52'), '#ffe070', 2.4);
}

/** A dragon that winds through the origin. */
export function dragon(color: string): Layer {
  // The sine is 0 at x = 0, which takes the body through the origin. Body and head share this
  // curve, so they stay joined.
  const placeOf = (x: number): [number, number] => [x, Math.sin(x / 52) * 42];
  return {
    reach: [330, 125, 260, 120],
    paint(context, time) {
      const nose = -170 + 345 * time;
      // The tail waits at -310 until the nose passes 50, at a time of about 0.64. The body
      // stretches from 140 to 360 units meanwhile, then moves on at that length.
      const tail = Math.max(-310, nose - 360);
      const along = (share: number) => placeOf(tail + (nose - tail) * share);
      fadeAtEnds(context, time);
      // A ribbon on the same curve, swinging 1.7 times as far, so it shows above and below the
      // body.
      brushStroke(context, (share) => [along(share)[0], along(share)[1] * 1.7], 12, color);
      for (let joint = 0; joint <= 30; joint++) {
        const [x, y] = along(joint / 30);
        // Grows from 4 at the tail to 24 at about five sixths of the way, then narrows slightly
        // towards the neck.
        const size = 4 + 20 * Math.sin((joint / 30) * 1.9);
        // Every second joint carries a fin that leans back. It is painted before its disc, which
        // covers the base and leaves about 15 units showing.
        if (joint % 2) fillShape(context, outline(`M${x - 9} ${y}l-6 ${-size - 15}L${x + 12} ${y}z`), '#ffd860');
        const scale = disc(x, y, size);
        fillShape(context, scale, linear(context, x, y - size, x, y + size, [darken(color, 0.25), color, '#fff3c0']));
        strokeShape(context, scale, darken(color, 0.6), 1.5);
      }
      const [x, y] = placeOf(nose);
      light(context, x, y, 72, color);
      context.translate(x, y);
      // Tilts the head with the slope of the curve, by at most 0.3 radians. The origin must
      // already be at the nose, or the head would swing around the layer's origin.
      context.rotate(Math.cos(x / 52) * 0.3);
      context.scale(1.15, 1.15);
      dragonHead(context, color);
    },
  };
}

/** Rock or ice that breaks out of the ground. */
export const spikes = (color: string, width: number, height: number): Layer => ({
  reach: [width * 0.85, height, width * 0.85, 24],
  paint(context, time, random) {
    fadeAtEnds(context, time);
    for (const place of [0, -0.5, 0.5, -1, 1, -0.25, 0.3]) {
      // Picks out -0.25 and 0.3, the small spikes. They stand lower on the picture and come last
      // in the list, so they are in front.
      const isNear = Math.abs(Math.abs(place) - 0.27) < 0.1;
      // A spike at the edge (place 1) gets half the height, times 0.8 to 1. Each spike takes one
      // random number whatever the time, so the sequence doesn't depend on the frame.
      const tall =
        height * (isNear ? 0.4 : 1 - Math.abs(place) * 0.5) * random.between(0.8, 1) * easeOut(Math.min(1, time * 3.5));
      const x = (place * width) / 2;
      const y = isNear ? 16 : 4;
      const half = width * 0.13;
      // Tips lean outwards in proportion to place and height; the middle one stays upright.
      const tip = `${x + place * tall * 0.35} ${y - tall}`;
      const spike = outline(`M${x - half} ${y}L${tip}L${x + half} ${y}L${x} ${y + 6}z`);
      fillShape(context, spike, withAlpha(darken(color, 0.2), 0.85));
      // Covers only the left half, as a lit face beside the darker right one.
      fillShape(context, outline(`M${x - half} ${y}L${tip}L${x} ${y + 6}z`), withAlpha(lighten(color, 0.6), 0.9));
      strokeShape(context, spike, darken(color, 0.6), 1.5);
    }
  },
});

/** A wave that rears and breaks over the origin. */
export const wave = (color: string, height: number): Layer => ({
  reach: [height * 1.15, height * 1.1, height * 0.75, 20],
  paint(context, time) {
    fadeAtEnds(context, time);
    // Runs from the largest wave to the smallest. The lag, a share of `height`, puts the smaller
    // ones further right and in front.
    for (const [scale, lag] of [
      [1, 0],
      [0.66, 0.12],
      [0.38, 0.3],
    ] as const) {
      isolated(context, () => {
        const size = (height / 100) * scale;
        context.translate((time * 0.6 - 0.35 + lag) * height, 8);
        // Squashes the wave to 35% of its height when `flare` is 0 and shows it in full at 1. A
        // negative `flare` would give NaN through the root.
        context.scale(size, size * (0.35 + 0.65 * flare(time, 0.45) ** 0.5));
        const body = outline('M-80 0C-45-15-45-95 5-96C35-96 48-72 36-56C28-74 2-70 2-46C2-22 22-6 46 0z');
        fillShape(
          context,
          body,
          linear(context, 0, -96, 0, 0, [lighten(color, 0.3), color, withAlpha(darken(color, 0.3), 0.35)]),
        );
        for (const shift of [0, 9, 18]) {
          strokeShape(
            context,
            outline(`M${shift * 2 - 58}-8C${shift - 32}-30 ${shift - 36} ${shift - 86} 6 ${shift * 0.7 - 88}`),
            '#f4fbffb0',
            1.6,
          );
        }
        // Foam dots along an arc of radius 31 around (7, -65), from the back of the crest over to
        // its front, with radii alternating between 5 and 7.5.
        for (let crest = 0; crest < 9; crest++) {
          const [x, y] = polar(-2.5 + crest * 0.33, 31);
          fillShape(context, disc(x + 7, y - 65, 5 + (crest % 2) * 2.5), '#fbfdff');
        }
      });
    }
  },
});

/** Petals or leaves that wind upwards. */
export const petals = (color: string, width: number, height: number): Layer => ({
  reach: [width / 2 + 20, height + 20, width / 2 + 20, 30],
  paint(context, time, random) {
    fadeAtEnds(context, time);
    const petal = outline('M-12 0Q0-11 12-2L8 0L12 3Q0 10-12 0z');
    for (let index = 0; index < 26; index++) {
      // The three random numbers are drawn in the same order for each petal, independent of time,
      // so only the time terms move it: 0.8 of a turn and 40% of the height.
      const angle = (random.next() + time * 0.8) * TURN;
      const level = random.next() * 0.6 + time * 0.4;
      const tone = random.next();
      isolated(context, () => {
        // The circle widens from a quarter to half of `width` as the petal rises, and is flattened
        // to 14 units up and down to look seen from the side.
        context.translate((Math.cos(angle) * width * (0.5 + level / 2)) / 2, Math.sin(angle) * 14 - level * height);
        context.rotate(angle * 2);
        fillShape(context, petal, lighten(color, tone * 0.6));
        strokeShape(context, petal, darken(color, 0.3), 0.8);
      });
    }
  },
});

/** A chain that is drawn tight through the origin. */
export const chain = (color: string, length: number, degrees: number): Layer => ({
  reach: around(length / 2 + 16),
  paint(context, time) {
    fadeAtEnds(context, time);
    context.rotate((degrees * TURN) / 360);
    // Links appear from the left, 18 units apart. A length of 110 ends with seven, the last
    // starting from 108.
    for (let link = 0; link * 18 < length * easeOut(Math.min(1, time * 2.5)); link++) {
      // Odd links are thin, as if seen edge-on, and each overlaps its neighbours by 6 units.
      const half = link % 2 ? 2 : 7;
      const ring = rounded(link * 18 - length / 2 - 12, -half, 24, half * 2, half);
      // The narrower light stroke on top leaves a dark rim of 1.5 units on both sides.
      strokeShape(context, ring, darken(color, 0.7), 6);
      strokeShape(context, ring, lighten(color, 0.25), 3);
    }
  },
});

/** A straight sword that points down at the origin. */
export const sword = (color: string, length: number): Layer => ({
  reach: [length * 0.2, length * 1.05, length * 0.2, 4],
  paint(context, time) {
    // Unlike `fadeAtEnds`, this shows the sword at full strength from the first frame.
    context.globalAlpha *= Math.min(1, (1 - time) * 4);
    // The outline is about 100 units long with its point at the origin, so this makes the sword
    // `length` long.
    context.scale(length / 100, length / 100);
    const blade = outline('M0 0L-5-12V-74H-13L-9-80H-3V-96L0-101L3-96V-80H9L13-74H5V-12z');
    strokeShape(context, blade, withAlpha(color, 0.35), 9);
    fillShape(context, blade, linear(context, 0, 0, 0, -100, ['#fffdf2', lighten(color, 0.5), color]));
    strokeShape(context, blade, darken(color, 0.45), 1.2);
  },
});
