/** Layers for effects that loop: their end joins their beginning. */
import { isolated, radial } from '../canvas';
import { darken, lighten, mix, withAlpha } from '../palette';
import { disc, fillShape, halo, outline, rounded, starShape, strokeShape } from '../shapes';
import { around, type Layer, swell, TURN } from './layer';
import { brushStroke, faded, glint, light, polar } from './strokes';

/** A round light that slowly swells and fades. */
export const glow = (color: string, radius: number): Layer => ({
  reach: around(radius),
  paint: (context, time) => light(context, 0, 0, radius * (0.88 + 0.12 * swell(time)), color, 0.7 + 0.3 * swell(time)),
});

/** Slowly turning rays, to stand behind a prize. */
export const rays = (color: string, radius: number, count = 12): Layer => ({
  reach: around(radius),
  paint(context, time) {
    const paint = radial(context, 0, 0, radius, [lighten(color, 0.8), withAlpha(color, 0.55), withAlpha(color, 0)]);
    for (let index = 0; index < count; index++) {
      // Wide and narrow rays alternate, so a loop must turn them by two places: after one, a wide
      // ray would stand where a narrow one began. With 12 rays that is 60 degrees. The loop joins
      // only for an even `count`.
      const angle = ((index + time * 2) / count) * TURN;
      const half = (TURN / count) * (index % 2 ? 0.12 : 0.26);
      // An array in a template string becomes its numbers joined by a comma, which is how a path
      // writes a point.
      fillShape(context, outline(`M0 0L${polar(angle - half, radius)}L${polar(angle + half, radius)}z`), paint);
    }
  },
});

/** Glints that rise from a line through the origin. */
export const embers = (color: string, width: number, height: number, count = 12): Layer => {
  const size = Math.max(5, Math.min(width, height) * 0.08);
  return {
    reach: [width / 2 + size * 2, height + size, width / 2 + size * 2, size],
    paint(context, time, random) {
      for (let index = 0; index < count; index++) {
        // Each glint has its own age, which wraps from 1 to 0 at a different moment. The glint
        // leaps back to its start then, but `swell(age)` is 0 at both ends, so the leap is not
        // seen. At times 0 and 1 the ages agree, which closes the loop.
        const age = (time + random.next()) % 1;
        const x = random.between(-0.5, 0.5) * width + Math.sin(age * 5 + index) * size * 0.6;
        const start = random.next() * 0.5;
        glint(context, x, -(start + age / 2) * height, size * swell(age) * random.between(0.5, 1), color);
      }
    },
  };
};

/** Curling tongues of fire that stand on the origin. */
export const flames = (color: string, width: number, height: number): Layer => ({
  reach: [width * 0.7, height * 1.05, width * 0.7, width * 0.2],
  paint(context, time, random) {
    for (const [scale, tone] of [
      [1, darken(color, 0.12)],
      [0.72, mix(color, '#ffd860', 0.45)],
      [0.42, lighten(color, 0.8)],
    ] as const) {
      for (let index = 0; index < 5; index++) {
        const place = index / 2 - 1;
        // One loop adds exactly one turn to the phase, so height and sway end where they began.
        // The random offset keeps the tongues from moving in step.
        const phase = (time + random.next()) * TURN;
        const tall = height * scale * (1 - Math.abs(place) * 0.45) * (0.84 + 0.16 * Math.sin(phase));
        const x = place * width * 0.32 * scale;
        const half = width * 0.2 * scale;
        const sway = Math.cos(phase) * width * 0.12;
        // A round base, then one curve up to the tip and one back down. The control points below
        // the tip lean against the sway, which makes the tongue curl instead of just tilting.
        const tongue =
          `M${x - half} ${-half * 0.4}a${half} ${half} 0 0 0 ${half * 2} 0` +
          `C${x + half} ${-tall * 0.4} ${x - sway} ${-tall * 0.6} ${x + sway} ${-tall}` +
          `C${x - sway - half * 0.7} ${-tall * 0.7} ${x - half} ${-tall * 0.4} ${x - half} ${-half * 0.4}z`;
        fillShape(context, outline(tongue), withAlpha(tone, 0.85));
      }
    }
  },
});

/**
 * Strokes that chase each other round the origin, like a whirlwind. Laid `flat` over a fighter's head, they show that
 * the fighter is dazed.
 */
export const swirl = (color: string, radius: number, arms = 3): Layer => ({
  reach: around(radius * 1.1),
  paint(context, time) {
    for (let arm = 0; arm < arms; arm++) {
      // In one loop each arm moves on to the place of the next, which is 120 degrees for three
      // arms, so the last frame leads into the first.
      const start = ((arm + time) / arms) * TURN;
      brushStroke(context, (share) => polar(start + share * 2.6, radius * (0.45 + share * 0.55)), radius * 0.14, color);
      glint(context, ...polar(start + 2.5, radius * 0.95), radius * 0.13, color);
    }
  },
});

/** A turning ring of the eight trigrams; `flat` lays it under somebody's feet. */
export const trigrams = (color: string, radius: number): Layer => ({
  reach: around(radius * 1.05),
  paint(context, time) {
    light(context, 0, 0, radius, color, 0.45 + 0.25 * swell(time));
    for (const share of [1, 0.93, 0.58])
      strokeShape(context, disc(0, 0, radius * share), lighten(color, 0.4), radius * 0.025);
    strokeShape(context, starShape(0, 0, radius * 0.58, radius * 0.44, 8), color, radius * 0.02);
    context.fillStyle = lighten(color, 0.7);
    for (let sign = 0; sign < 8; sign++) {
      isolated(context, () => {
        // The bars depend on whether `sign` is odd or even, so the ring looks the same again after
        // two places, a quarter turn. A loop that moved it by one place would show a jump.
        context.rotate(((sign + time * 2) / 8) * TURN);
        // From here on, lengths are shares of the radius: the bars lie between 0.70 and 0.86 from
        // the centre, inside the ring at 0.93. `isolated` undoes the scale and the turn before the
        // next sign.
        context.scale(radius, radius);
        for (const line of [0, 1, 2]) {
          const pieces =
            (sign + line) % 2
              ? [[-0.16, 0.32]]
              : [
                  [-0.16, 0.13],
                  [0.03, 0.13],
                ];
          for (const [x = 0, width = 0] of pieces) context.fillRect(x, -0.86 + line * 0.08, width, 0.045);
        }
      });
    }
  },
});

/** A protective bubble round a fighter. */
export const ward = (color: string, radius: number): Layer => ({
  reach: around(radius * 1.1),
  paint(context, time) {
    const shell = disc(0, 0, radius * (0.97 + 0.03 * swell(time)));
    // The four colours lie at 0, 1/3, 2/3 and 1 of the radius, so nearly all of the tint gathers
    // at the rim and the fighter inside stays visible.
    fillShape(
      context,
      shell,
      radial(
        context,
        0,
        0,
        radius,
        [0, 0.03, 0.1, 0.5].map((alpha) => withAlpha(color, alpha)),
      ),
    );
    strokeShape(context, shell, lighten(color, 0.5), radius * 0.025);
    // The two arcs are half a turn apart and move half a turn per loop, so each ends where the
    // other began.
    for (const start of [time / 2, time / 2 + 0.5]) {
      brushStroke(context, (share) => polar(start * TURN + share * 1.4, radius * 0.9), radius * 0.06, color);
    }
  },
});

/**
 * Light that runs round a frame centred on the origin. It marks a rare item, or a button that the player should tap.
 */
export const runningFrame = (color: string, width: number, height: number, corner = 12): Layer => ({
  reach: [width / 2 + 16, height / 2 + 16, width / 2 + 16, height / 2 + 16],
  paint(context, time) {
    const frame = rounded(-width / 2, -height / 2, width, height, corner);
    // The length of the outline: each rounded corner replaces two straight pieces of `corner` by a
    // quarter circle. A frame of 100 by 60 with corners of 12 gives 320 - 20.6 = 299.4.
    const length = 2 * (width + height) - (8 - TURN) * corner;
    faded(context, 0.6 + 0.4 * swell(time), () => halo(context, frame, color, 12, 0.8));
    for (const [share, tone, thickness] of [
      [0.22, withAlpha(color, 0.6), 5],
      [0.14, lighten(color, 0.5), 4],
      [0.06, '#fffdf2', 4],
    ] as const) {
      // Dash and gap together make half the outline, so two lights run opposite each other.
      context.setLineDash([length * share, length * (0.5 - share)]);
      // The offset puts the front of a dash at `time / 2` of the outline, whatever its `share`, so
      // the three strokes share one front and differ in their tails. Half the outline is one dash
      // pattern, so the loop closes.
      context.lineDashOffset = length * (share - time / 2);
      strokeShape(context, frame, tone, thickness);
    }
  },
});

/** A ball of light with a tail, flying to the right. */
export const comet = (color: string, radius: number): Layer => ({
  reach: [radius * 5, radius * 1.6, radius * 1.6, radius * 1.6],
  paint(context, time) {
    for (const strand of [0, 1, 2]) {
      // The factor `1 - share` calms the wave towards the head, where the three strands meet. They
      // are a third of a period apart, and each runs through one whole period per loop.
      const wave = (share: number) => Math.sin(share * 5 + (time + strand / 3) * TURN) * (1 - share) * radius * 0.6;
      brushStroke(
        context,
        (share) => [(share * 5.5 - 4.8) * radius, wave(share)],
        radius * (1.1 - strand * 0.35),
        color,
      );
    }
    light(context, 0, 0, radius * 1.6, color);
  },
});

/** An arrow, flying to the right with its point on the origin. */
export const arrow = (color: string, length: number): Layer => ({
  reach: [length * 1.5, length * 0.14, length * 0.1, length * 0.14],
  paint(context, time) {
    faded(context, 0.5 + 0.3 * swell(time), () =>
      brushStroke(context, (share) => [(share * 1.55 - 1.5) * length, 0], length * 0.13, color),
    );
    // The shapes below are drawn for an arrow 100 units long; a length of 84 scales them by 0.84.
    // The trail is painted before this, since its measures already include `length`.
    context.scale(length / 100, length / 100);
    strokeShape(context, outline('M-100 0H-10'), '#3a2416', 3);
    fillShape(context, outline('M0 0L-20-6L-15 0L-20 6z'), '#2b2b30');
    fillShape(context, outline('M-78 0L-88-8H-104L-96 0L-104 8H-88z'), darken(color, 0.25));
  },
});
