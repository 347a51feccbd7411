/** Layers for effects that play once. */
import type { Canvas } from '@napi-rs/canvas';
import { linear } from '../canvas';
import { darken, lighten, withAlpha } from '../palette';
import { disc, fillShape, outline, strokeShape } from '../shapes';
import { around, easeOut, flare, type Layer, TURN } from './layer';
import { brushStroke, faded, glint, light, polar } from './strokes';

export const flash = (color: string, radius: number): Layer => ({
  reach: around(radius),
  // The light opens from half its radius to the full one, while its strength peaks at 12% of the
  // run. In a clip of 7 frames, the second frame is the brightest, at about 0.86.
  paint: (context, time) => light(context, 0, 0, radius * (0.5 + easeOut(time) / 2), color, flare(time, 0.12)),
});

/** A ring that spreads and thins. */
export const shockwave = (color: string, radius: number): Layer => ({
  reach: around(radius * 1.05),
  paint(context, time) {
    // The circle grows while its stroke thins to nothing. The outer edge, half the widest stroke
    // beyond the circle, gets farthest near time 0.75, at about 1.02 times the radius, so the 1.05
    // in `reach` covers it.
    const ring = disc(0, 0, radius * (0.15 + 0.85 * easeOut(time)));
    const width = radius * 0.13 * (1 - time);
    // Multiplies the alpha instead of setting it, so that a fade from a wrapper such as `once`
    // still counts. `together` restores the context after each layer.
    context.globalAlpha *= 1 - time ** 2;
    strokeShape(context, ring, withAlpha(color, 0.3), width * 2);
    strokeShape(context, ring, color, width);
    strokeShape(context, ring, lighten(color, 0.85), width * 0.35);
  },
});

/** Streaks and glints that fly outwards. */
export const sparks = (color: string, radius: number, count = 14): Layer => ({
  reach: around(radius * 1.1),
  paint(context, time, random) {
    for (let index = 0; index < count; index++) {
      // Each spark has its own slice of the circle and a random place in it. The generator starts
      // anew in every frame, so the draws in this loop must keep their number and order: a draw
      // that depended on `time` would make the sparks jump about between frames.
      const angle = ((index + random.next()) / count) * TURN;
      const head = radius * random.between(0.55, 1) * (0.2 + 0.8 * easeOut(time));
      const length = head * 0.75 * (1 - time);
      const size = radius * random.between(0.03, 0.07) * (1 - time);
      brushStroke(context, (share) => polar(angle, head - length * (1 - share)), size, color);
      if (index % 2) glint(context, ...polar(angle + 0.3, head * 0.85), size * 2.2, color);
    }
  },
});

/** Ink thrown on to the screen: a ragged blot, and drops that fall. */
export const splash = (color: string, radius: number): Layer => ({
  reach: [radius * 1.1, radius * 1.1, radius * 1.1, radius * 1.3],
  paint(context, time, random) {
    const spread = 0.25 + 0.75 * easeOut(time);
    context.globalAlpha *= Math.min(1, 2.2 * (1 - time));
    for (let index = 0; index < 16; index++) {
      const angle = random.next() * TURN;
      const far = random.between(0.35, 1) * radius * spread;
      const tone = darken(color, random.next() * 0.5);
      const size = radius * random.between(0.03, 0.09) * (1 - time * 0.6);
      const [x, y] = polar(angle, far);
      // The foot of the tongue follows its tip outwards: at time 0.5, it lies at 40% of `far` and
      // the tip at 90%. The sides close in meanwhile, so the blot leaves the centre and thins out.
      const [baseX, baseY] = polar(angle, far * time * 0.8);
      const [sideX, sideY] = polar(angle + TURN / 4, size * 2 * (1 - time));
      const tongue = `M${baseX + sideX} ${baseY + sideY}Q${x * 0.4} ${y * 0.4} ${x * 0.9} ${y * 0.9}Q${x * 0.4} ${y * 0.4} ${baseX - sideX} ${baseY - sideY}z`;
      fillShape(context, outline(tongue), tone);
      // The drop falls with the square of the time, by up to a fifth of the radius, which is why
      // `reach` is larger at the bottom.
      fillShape(context, disc(x, y + radius * 0.2 * time ** 2, size), tone);
    }
  },
});

/** The arc of a blade, swung from the top over the right to the bottom. */
export const slash = (color: string, radius: number): Layer => ({
  reach: [radius * 0.7, radius * 1.2, radius * 1.2, radius * 1.2],
  paint(context, time) {
    // Angles in radians, from -2 to 2. The head arrives at about time 0.53, and `Math.min` keeps
    // it from swinging back beyond that. The tail gathers speed but ends at 1.6, so it never
    // overtakes the head.
    const head = -2 + 4 * easeOut(Math.min(1, 0.15 + time * 1.6));
    const tail = -2 + 3.6 * time ** 2;
    context.globalAlpha *= Math.min(1, 2.5 * (1 - time));
    for (const [scale, width] of [
      [1, 0.24],
      [0.8, 0.07],
      [0.68, 0.03],
    ] as const) {
      brushStroke(
        context,
        (share) => polar(tail + (head - tail) * share * scale, radius * scale),
        radius * width * (1 - time * 0.6),
        color,
      );
    }
  },
});

/** The line of a spear, from the left through the origin. */
export const thrust = (color: string, length: number): Layer => ({
  reach: [length / 2, length * 0.16, length * 0.55, length * 0.16],
  paint(context, time) {
    // Head and tail are shares of the line, and the `- 0.5` below puts the origin at its middle.
    // At time 0.4 the head has arrived and the tail is at 0.25, so the main stroke spans -0.25 to
    // 0.5 of `length`.
    const head = easeOut(Math.min(1, 0.2 + time * 2));
    const tail = time ** 1.5;
    context.globalAlpha *= Math.min(1, 2.5 * (1 - time));
    for (const [y, scale, width] of [
      [0, 1, 0.1],
      [-0.1, 0.75, 0.025],
      [0.11, 0.85, 0.02],
    ] as const) {
      brushStroke(
        context,
        (share) => [((tail + (head - tail) * share) * scale - 0.5) * length, y * length],
        length * width * (1 - time * 0.6),
        color,
      );
    }
  },
});

/** Lightning that strikes the origin from above. */
export const bolt = (color: string, height: number): Layer => ({
  reach: [height * 0.25, height, height * 0.25, height * 0.2],
  paint(context, time, random) {
    // Every frame gets the same random sequence, so skipping one more number after each fifth of
    // the run moves the joints. The bolt holds a shape for a few frames, then jumps to the next.
    for (let skipped = Math.floor(time * 5); skipped > 0; skipped--) random.next();
    context.globalAlpha *= flare(time, 0.08) ** 0.5;
    light(context, 0, 0, height * 0.2, color);
    for (const width of [1, 0.4]) {
      // Index 0 gives x = 0 without drawing a number, which ties the bolt to the origin. The thin
      // second branch swings wider, by up to 14% of the height against 9%.
      const joints = Array.from(
        { length: 9 },
        (_, index) => `${index && random.between(-0.09, 0.09) * height * (2 - width)} ${(-index * height) / 8.4}`,
      );
      const path = outline(`M${joints.join('L')}`);
      strokeShape(context, path, withAlpha(color, 0.3), height * 0.06 * width);
      strokeShape(context, path, color, height * 0.028 * width);
      strokeShape(context, path, '#fffdf2', height * 0.012 * width);
    }
  },
});

/** A column of light that rises from the origin. */
export const pillar = (color: string, width: number, height: number): Layer => ({
  reach: [width * 0.6, height, width * 0.6, width * 0.2],
  paint(context, time, random) {
    const top = height * (0.3 + 0.7 * easeOut(time));
    context.globalAlpha *= flare(time);
    for (const [share, tone] of [
      [1, color],
      [0.62, lighten(color, 0.4)],
      [0.28, lighten(color, 0.9)],
    ] as const) {
      const half = (width * share * (1 - time * 0.4)) / 2;
      const shape = outline(`M${-half} 0a${half} ${half * 0.35} 0 0 0 ${half * 2} 0V${-top}H${-half}z`);
      fillShape(
        context,
        shape,
        linear(context, 0, 0, 0, -top, [withAlpha(tone, 0.55), withAlpha(tone, 0.35), withAlpha(tone, 0)]),
      );
    }
    for (let index = 0; index < 9; index++) {
      const x = random.between(-0.5, 0.5) * width;
      const y = -(random.next() * 0.4 + time * 0.4) * height;
      brushStroke(context, (share) => [x, y - share * height * 0.2], width * 0.035, color);
    }
  },
});

/** Puffs of dust or smoke that roll outwards along the ground. */
export const smoke = (color: string, radius: number): Layer => ({
  reach: [radius * 1.3, radius * 0.9, radius * 1.3, radius * 0.4],
  paint(context, time, random) {
    for (let index = 0; index < 10; index++) {
      // For ten puffs, `index / 4.5 - 1` runs evenly from -1 to 1, so the 4.5 depends on the
      // number of puffs.
      const x = (index / 4.5 - 1) * radius * easeOut(time) * 0.9;
      const y = -random.next() * radius * 0.5 * time;
      const size = radius * random.between(0.2, 0.34) * (0.5 + time / 2);
      faded(context, flare(time) * 0.8, () => {
        fillShape(context, disc(x, y, size), darken(color, 0.15));
        fillShape(context, disc(x - size * 0.1, y - size * 0.15, size * 0.8), color);
      });
    }
  },
});

/** A picture (word art, an icon) that lands like a seal, stays and fades, fitted into a box. */
export const stamp = (picture: () => Canvas, width: number, height: number): Layer => {
  let drawn: Canvas | undefined;
  return {
    reach: [width * 0.7, height * 0.7, width * 0.7, height * 0.7],
    paint(context, time) {
      drawn ??= picture();
      // The first factor fits the picture into the box undistorted. The second shrinks from 1.4 to
      // 1 by time 0.2; half of 1.4 is the 0.7 in `reach`.
      const fit = Math.min(width / drawn.width, height / drawn.height) * (1.4 - 0.4 * easeOut(Math.min(1, time * 5)));
      context.globalAlpha *= Math.min(1, time * 10, (1 - time) * 6);
      context.scale(fit, fit);
      context.drawImage(drawn, -drawn.width / 2, -drawn.height / 2);
    },
  };
};
