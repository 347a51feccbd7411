/*
 * Paints mountains by piling up single rock faces. `outline` makes the silhouette, `crag` paints
 * one face from it, `mountain` heaps crags from back to front, and `range` sets mountains side by
 * side; `rocks` reuses `crag` with greyer pigments, while `farRidge` works alone with one flat
 * shape. Later faces cover earlier ones, so the painting order is what creates depth.
 */
import { isolated, linear } from '../canvas';
import { darken, lighten, mix, withAlpha } from '../palette';
import { type Brush, dab, type Point, sample, stroke, trace, wash, wobble } from './brush';
import { farTree } from './trees';

export interface Massif {
  /** The middle of the mountain's foot. */
  x: number;
  /**
   * The level of the foot. Canvas y grows downwards, so the top lies near `y - height`.
   */
  y: number;
  width: number;
  height: number;
  /** From 0 (near, in full colour) to 1 (lost in the haze). */
  distance?: number;
  /** Gives the mountain a hard foot on the ground. Otherwise it rises out of mist. */
  grounded?: boolean;
}

/** A lopsided, stepped outline from the left foot over the top to the right foot. */
function outline({ random }: Brush, { x, y, width, height }: Massif): Point[] {
  const ledges = wobble(random);
  const chips = wobble(random);
  const summit = random.between(0.38, 0.62);
  const bluntness = random.between(1.7, 2.5);
  const lean = random.between(-0.08, 0.08) * width;
  return sample(64, (share) => {
    // `off` is 1 at either foot and 0 at the summit, wherever the summit lies. With the summit at
    // 0.5 and a bluntness of 2, a share of 0.25 gives `off` 0.5 and a rise of about 0.66 of the
    // height.
    const off = share < summit ? 1 - share / summit : (share - summit) / (1 - summit);
    const rise = (1 - off ** bluntness) ** 1.45;
    // The sine fades the roughness out towards both feet, so that they stay on the foot line.
    const rough = (ledges(share * 9) * 0.1 + chips(share * 23) * 0.028) * Math.sin(share * Math.PI) ** 0.6;
    const jut = chips(share * 13 + 30) * width * 0.018;
    return [x + (share - 0.5) * width + lean * rise + jut, y - height * Math.max(0, rise + rough)];
  });
}

/** One face of rock: mineral colour thick at the top, inner folds, texture strokes, an ink edge and moss dots. */
function crag(brush: Brush, shape: Massif, altitude: number): void {
  const { context, mood, random } = brush;
  const { x, y, width, height, distance = 0, grounded } = shape;
  // Even at distance 1 a fifth of the colour's own hue is kept, so the shape never melts fully
  // into the haze.
  const far = (color: string) => mix(color, mood.haze, distance * 0.8);
  const top = far(mix(mood.slope, mood.peak, altitude));
  const ink = far(mood.ink);
  // Ink that weakens down the mountain: an alpha of 0.5 becomes 0.35 and then 0.3 at a grounded
  // foot, or 0 where the foot stands in mist, so that no line hangs below the faded rock.
  const fading = (color: string, alpha: number) =>
    linear(
      context,
      0,
      y - height,
      0,
      y,
      [alpha, alpha, alpha * 0.7, grounded ? alpha * 0.6 : 0].map((share) => withAlpha(color, share)),
    );
  // Drawn once and reused for the fill, folds, texture, ink line and trees. A second call would
  // give a different shape.
  const edge = outline(brush, shape);
  const weight = Math.min(2.6, 0.9 + height / 170) * (1 - distance * 0.45);

  isolated(context, () => {
    trace(context, edge);
    // Closes the foot with a curve that sags to about 7% of the height below `y`, instead of a
    // straight cut.
    if (grounded) context.quadraticCurveTo(x, y + height * 0.14, x - width / 2, y);
    const foot = far(mood.foot);
    const slope = far(mood.slope);
    const tones = [darken(top, 0.08), mix(top, slope, 0.35), slope, mix(slope, foot, 0.6), foot];
    context.fillStyle = linear(context, 0, y - height, 0, y, [
      ...tones,
      grounded ? darken(foot, 0.12) : withAlpha(foot, 0),
    ]);
    context.fill();
    // Clips to the path just filled, which keeps the washes, folds and strokes below within the
    // rock.
    context.clip();
    wash(context, [x - width * 0.16, y - height * 0.62], [width * 0.2, height * 0.36], lighten(slope, 0.35), 0.3);
    wash(context, [x + width * 0.3, y - height * 0.52], [width * 0.2, height * 0.42], ink, 0.2);

    for (let fold = 0; fold < 4; fold++) {
      const side = fold % 2 ? 1 : -1;
      const start = 32 + side * random.int(1, 11);
      // Both runs start near the top and go outwards, hence the reversed left one. `start` is at
      // least 21 on the left, so `start - 21` cannot turn negative, which `slice` would count from
      // the end.
      const run = side > 0 ? edge.slice(start, start + 24) : edge.slice(start - 21, start).reverse();
      const drop = height * random.between(0.05, 0.2);
      const squeeze = random.between(0.3, 0.75);
      const startX = run[0]?.[0] ?? x;
      // A fold is a piece of the skyline moved down by `drop` and drawn in towards its start: with
      // a squeeze of 0.5, a point 40 units away lands 20 away.
      const line = run.map(([px, py]): Point => [startX + (px - startX) * squeeze - side * drop * 0.15, py + drop]);
      stroke(
        brush,
        line.map(([px, py]) => [px + side * weight * 2, py]),
        weight * 5,
        fading(ink, 0.07),
      );
      stroke(brush, line, weight * 0.7, fading(ink, 0.5));
    }
    // One stroke for each 900 square units, so a face of 300 by 270 gets 90.
    for (let count = Math.round((width * height) / 900); count > 0; count--) {
      const [fromX, fromY] = edge[random.int(10, 54)] ?? [x, y];
      const down = random.between(0.03, 0.45) * height;
      const length = random.between(0.06, 0.16) * height;
      // Strokes lean away from the middle, more so towards the sides, following the fall of the
      // slope.
      const slant = ((fromX - x) / width) * 1.6;
      const line = sample(5, (share) => [fromX + slant * length * share ** 1.5, fromY + down + length * share]);
      stroke(brush, line, weight * 0.5, fading(ink, 0.2));
    }
  });
  // Comes after the clipped block so that the line keeps its full thickness.
  stroke(brush, edge, weight, fading(ink, 0.85));

  for (let cluster = Math.round(width / 45); cluster > 0; cluster--) {
    const at = random.int(17, 44);
    // Faces no higher than 70 get only moss dots.
    const wooded = height > 70 && random.chance(0.4);
    for (const [px, py] of edge.slice(at, at + random.int(2, 4))) {
      if (wooded) farTree(brush, px, py + 2, random.between(8, 15) * (1 - distance * 0.4), distance);
      else
        dab(
          context,
          px,
          py + random.between(0, 7),
          weight * 1.3,
          weight * 0.8,
          withAlpha(far(darken(mood.leaf, 0.4)), 0.85),
        );
    }
  }
}

/** A main peak, with lesser peaks and foothills heaped in front of it. */
export function mountain(brush: Brush, massif: Massif): void {
  const { random } = brush;
  const { x, y, width, height } = massif;
  // One tier for each 75 units of height, from 2 to 5. A height of 300 gives 4 tiers with 1, 2, 3
  // and 4 crags, besides the two side peaks.
  const tiers = Math.max(2, Math.min(5, Math.round(height / 75)));
  // The side peaks come first, so the main peak and the foothills stand in front of them.
  for (const side of [-1, 1]) {
    const size = height * random.between(0.5, 0.62);
    const foot = massif.grounded ? y - height * 0.14 : y - height * random.between(0.1, 0.3);
    crag(
      brush,
      { ...massif, x: x + side * width * random.between(0.13, 0.22), y: foot, width: width * 0.4, height: size },
      0.9,
    );
  }
  for (let tier = 0; tier < tiers; tier++) {
    const down = tier / tiers;
    const count = tier === 0 ? 1 : tier + 1;
    for (let index = 0; index < count; index++) {
      const across = count === 1 ? 0 : (index / (count - 1) - 0.5) * 2 + random.between(-0.3, 0.3);
      const reach =
        height * (1 - down * 0.92) * (tier === 0 ? 1 : random.between(0.68, 1.02) * (1 - 0.2 * Math.abs(across)));
      // `reach` is how high the top stands above `y`. In mist the face is capped and its foot
      // raised by the difference: at height 300 the main peak is 216 tall and begins 84 up, so its
      // faded foot hangs behind the lower tiers.
      const size = massif.grounded ? reach : Math.min(reach, height * 0.72);
      crag(
        brush,
        {
          ...massif,
          x: x + across * width * (0.08 + down * 0.34),
          y: y - (reach - size) + (massif.grounded ? (down - 1) * height * 0.12 : 0),
          width: width * random.between(0.4, 0.52) * (tier === 0 ? 1.1 : 1 - down * 0.25),
          height: size,
        },
        Math.min(1, (reach / height) * random.between(0.9, 1.3)),
      );
    }
  }
}

/** A few boulders on the ground. */
export function rocks(brush: Brush, x: number, y: number, size: number): void {
  const { context, mood, random } = brush;
  wash(context, [x, y + size * 0.06], [size * 0.95, size * 0.2], mood.ink, 0.3);
  const side = random.pick([-1, 1]);
  // A copy, so the brush's own mood stays as it was for whatever is painted next.
  const stone = { ...mood, slope: mix(mood.slope, '#8c8878', 0.55), foot: mix(mood.foot, '#6a6250', 0.6) };
  // Each stone stands lower than the one before, so the order runs from back to front.
  for (const [across, down, scale] of [
    [0, 0, 1],
    [0.42, 0.05, 0.6],
    [-0.36, 0.09, 0.4],
  ] as const) {
    const shape = {
      x: x + across * size * side,
      y: y + down * size,
      width: size * scale * 1.25,
      height: size * scale * 0.58,
    };
    crag({ ...brush, mood: stone }, { ...shape, grounded: true }, scale * 0.7);
  }
}

export interface Range {
  left: number;
  right: number;
  y: number;
  height: number;
  distance?: number;
}

/** Mountains side by side, all of different heights. */
export function range(brush: Brush, { left, right, y, height, distance }: Range): void {
  const { random } = brush;
  let tall = random.chance(0.5);
  // `height` must be above 0, because the steps grow with it and `x` would otherwise stand still.
  // Running past `right` lets the last mountain cover the edge.
  for (let x = left + random.between(0, height * 0.4); x < right + height * 0.3; tall = !tall) {
    const size = height * (tall ? random.between(0.85, 1) : random.between(0.45, 0.7));
    const width = size * random.between(1.25, 1.7);
    mountain(brush, { x, y: y + random.between(-0.04, 0.04) * height, width, height: size, distance });
    // Steps shorter than the width make neighbours overlap, leaving no gaps at the foot.
    x += width * random.between(0.55, 0.85);
  }
}

/** The farthest ridges: one flat wash with no outline. */
export function farRidge({ context, mood, random }: Brush, { left, right, y, height, distance = 0.7 }: Range): void {
  const swell = wobble(random);
  const peaks = wobble(random);
  const chips = wobble(random);
  const line = sample(Math.ceil((right - left) / 4), (share) => {
    const x = left + (right - left) * share;
    // Measured in ridge heights, not as a share of the width, so a wider picture gets more hills
    // instead of stretched ones.
    const at = x / height;
    return [x, y - height * (0.62 + swell(at * 1.3) * 0.22 + peaks(at * 4.2) * 0.17 + chips(at * 14) * 0.025)];
  });
  const color = mix(mood.peak, mood.haze, distance);
  trace(context, [[left, y], ...line, [right, y]]);
  context.fillStyle = linear(context, 0, y - height, 0, y, [color, withAlpha(color, 0.85), withAlpha(color, 0)]);
  context.fill();
}
