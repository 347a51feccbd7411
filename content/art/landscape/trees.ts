/*
 * Paints trees, bamboo, grass and groves in the colours of the brush's mood. The pine, the crowned
 * trees, the willow and the bamboo are drawn about 100 units tall with their foot at the origin
 * and negative y upwards, and `placed` gets height / 100 to bring them to size. Trunks and boughs
 * begin as lists of points, which are inked first and then tell the foliage where to go. Random
 * choices all come from the brush's one generator, so an extra draw anywhere changes what is
 * painted after it.
 */
import { darken, lighten, mix, withAlpha } from '../palette';
import { type Brush, dab, edges, type Point, placed, sample, stroke, trace, traceBand, wash, wobble } from './brush';

/** Every tree stands with its foot at (x, y) and is about `height` tall. */
export type Tree = (brush: Brush, x: number, y: number, height: number) => void;

/** A tree on a far slope: one upright dab of the brush for the trunk, and a few level ones for the branches. */
export function farTree({ context, mood }: Brush, x: number, y: number, height: number, distance = 0): void {
  // The haze must be mixed in before the alpha is added, because `mix` reads only "#rrggbb". A
  // distance of 1 makes the colour three quarters haze, so the tree never vanishes wholly.
  const color = withAlpha(mix(darken(mood.leaf, 0.35), mood.haze, distance * 0.75), 0.9);
  dab(context, x, y - height / 2, height * 0.04, height / 2, color);
  for (let tier = 0; tier < 4; tier++) {
    // Tiers shrink as they climb: the lowest sits at 0.35 of the height with 0.27 for its reach,
    // the top one at 0.89 with 0.105.
    dab(context, x, y - height * (0.35 + tier * 0.18), height * (0.27 - tier * 0.055), height * 0.065, color);
  }
}

/** A trunk or bough that thins towards its tip. */
function limb(brush: Brush, line: Point[], width: number): void {
  const { context, mood } = brush;
  // The power term flares the foot and is gone soon after. A width of 7.5 gives 12 at the foot,
  // about 4.7 halfway and 1.9 at the tip.
  const widthAt = (share: number) => width * (1 - share * 0.75 + (1 - share) ** 10 * 0.6);
  traceBand(context, line, widthAt);
  context.fillStyle = mix('#8a5634', mood.ink, width > 3 ? 0.3 : 0.65);
  context.fill();
  for (const side of edges(line, widthAt)) stroke(brush, side, Math.min(0.9, width * 0.2), mood.ink);
}

/**
 * The bend fades in over the first quarter, so the line starts exactly at `from` and stays joined
 * to its parent. The far end may miss `to`, which is why callers read the tip from the returned
 * points.
 */
function crooked({ random }: Brush, [fromX, fromY]: Point, [toX, toY]: Point, bend: number): Point[] {
  const twist = wobble(random);
  return sample(20, (share) => [
    fromX + (toX - fromX) * share + twist(share * 3.5) * bend * Math.min(1, share * 4),
    fromY + (toY - fromY) * share + twist(share * 3.5 + 20) * bend * 0.5 * Math.min(1, share * 4),
  ]);
}

/** A flat cushion of pine needles, made of little fans. */
function needles({ context, mood, random }: Brush, [x, y]: Point, radius: number): void {
  // Fans are scattered under a low dome, highest in the middle. Sorting by y paints the upper ones
  // first, so the lower ones overlap them.
  const fans = Array.from({ length: Math.round(radius * 1.1) }, (): Point => {
    const across = random.between(-1, 1);
    return [x + across * radius, y + 1.5 - random.next() * (1 - across ** 2) * radius * 0.4];
  }).sort((a, b) => a[1] - b[1]);
  for (const [fanX, fanY] of fans) {
    // Height within the cushion, used as brightness. For a radius of 14 it runs from about -0.27
    // at the base to 0.73 at the top, hence the floor of 0 below.
    const light = (y - fanY) / (radius * 0.4);
    context.beginPath();
    context.ellipse(fanX, fanY, 5.2, 4, 0, Math.PI * 0.94, Math.PI * 2.06);
    context.fillStyle = mix(
      darken(mood.leaf, 0.15),
      lighten(mood.slope, 0.1),
      Math.max(0, light) * 0.55 + random.next() * 0.15,
    );
    context.fill();
    context.beginPath();
    // The extra 0.01 keeps the ninth needle, at a half turn, from being lost to rounding.
    for (let angle = 0; angle <= Math.PI + 0.01; angle += Math.PI / 8) {
      context.moveTo(fanX, fanY + 0.5);
      context.lineTo(fanX + Math.cos(angle) * 5.8, fanY - Math.sin(angle) * 4.6);
    }
    context.lineWidth = 0.28;
    context.strokeStyle = withAlpha(mood.ink, 0.7);
    context.stroke();
  }
}

/** A crooked old pine. `facing` 1 leans it to the right, -1 to the left. */
export function pine(brush: Brush, x: number, y: number, height: number, facing = brush.random.pick([-1, 1])): void {
  const { context, mood, random } = brush;
  const paint = () => {
    const trunk = crooked(brush, [0, 0], [random.between(8, 22), -90], 9);
    // Cushions are only collected here and painted last, so that the needles cover the ends of the
    // wood.
    const cushions: [Point, number][] = [[trunk[20] ?? [0, -90], 14]];
    for (const [index, at] of [9, 12, 14, 16, 18].entries()) {
      const from = trunk[at] ?? [0, 0];
      // Boughs alternate sides and shorten upwards: before the random factor the first reaches 40
      // one way and the second 23.8 the other.
      const reach = (index % 2 ? -0.7 : 1) * (40 - index * 6) * random.between(0.8, 1.1);
      const bough = crooked(brush, from, [from[0] + reach, from[1] + random.between(-5, 5)], 4);
      limb(brush, bough, 2.6);
      const [tipX, tipY] = bough[19] ?? from;
      cushions.push([[tipX, tipY - 2], 15 - index]);
      if (index < 2) cushions.push([[tipX - reach * 0.45, tipY - 7], 8]);
    }
    // Painted after the boughs, so the trunk hides where they begin.
    limb(brush, trunk, 7.5);
    for (const [barkX, barkY] of trunk.slice(1, 15)) {
      dab(context, barkX + random.between(-1.4, 1.4), barkY, 0.9, 1.3, withAlpha(mood.ink, 0.35));
    }
    for (const [at, radius] of cushions) needles(brush, at, radius);
  };
  placed(context, x, y, height / 100, paint, facing);
}

/** Paints a branch that forks upwards, and returns the tips of its twigs. */
function branches(brush: Brush, from: Point, angle: number, length: number, width: number): Point[] {
  const line = crooked(
    brush,
    from,
    [from[0] + Math.sin(angle) * length, from[1] - Math.cos(angle) * length],
    length * 0.1,
  );
  limb(brush, line, width);
  const tip = line[19] ?? from;
  // Ends the recursion. Widths shrink from 7 to 3.85, 2.12 and 1.16, so a tree that starts at 7
  // forks three times.
  if (width < 2) return [tip];
  // Multiplying the angle by 0.7 pulls each fork back towards upright before it is spread to its
  // side.
  const forks = [-1, 1].flatMap((side) =>
    branches(
      brush,
      line[side < 0 ? 15 : 18] ?? tip,
      angle * 0.7 + side * brush.random.between(0.4, 0.85),
      length * 0.74,
      width * 0.55,
    ),
  );
  // A thick trunk leaves out its own tip, so no foliage is hung on the main fork. Starting at
  // width 7 yields 14 tips.
  return width < 6 ? [tip, ...forks] : forks;
}

function crownTree(brush: Brush, x: number, y: number, height: number, color: string, dabs: number): void {
  const { context, random } = brush;
  placed(context, x, y, height / 100, () => {
    const tips = branches(brush, [0, 0], random.between(-0.15, 0.15), 40, 7);
    for (const tip of tips) wash(context, tip, [19, 14], darken(color, 0.12), dabs / 90);
    // Each tone covers all tips before the next begins; otherwise the dark dabs of one tip would
    // bury the highlights of its neighbour.
    for (const [layer, tone] of [darken(color, 0.25), color, lighten(color, 0.32)].entries()) {
      for (const [tipX, tipY] of tips) {
        // A fractional start rounds up: 70 dabs give 35, 24 and 18 per tip for the three tones.
        for (let count = dabs / (2 + layer); count > 0; count--) {
          const angle = random.between(0, Math.PI * 2);
          // The square root spreads dabs evenly over the disc instead of crowding its middle.
          const reach = Math.sqrt(random.next()) * (14 - layer * 1.5);
          dab(
            context,
            tipX + Math.cos(angle) * reach,
            tipY + Math.sin(angle) * reach * 0.7 - layer * 2,
            2.3,
            1.7,
            tone,
          );
        }
      }
    }
  });
}

export const leafyTree: Tree = (brush, x, y, height) =>
  crownTree(brush, x, y, height, mix(brush.mood.leaf, brush.mood.slope, brush.random.between(0.1, 0.7)), 70);

/** A peach, maple or plum tree, depending on the mood's blossom colour. */
export const blossomTree: Tree = (brush, x, y, height) => crownTree(brush, x, y, height, brush.mood.blossom, 38);

export const willow: Tree = (brush, x, y, height) => {
  const { context, mood, random } = brush;
  placed(context, x, y, height / 100, () => {
    for (const [tipX, tipY] of branches(brush, [0, 0], random.between(-0.2, 0.2), 42, 7)) {
      wash(context, [tipX * 1.1, tipY + 14], [15, 26], lighten(mood.slope, 0.15), 0.3);
      for (let count = 0; count < 7; count++) {
        const spread = random.between(-13, 13) + tipX * 0.25;
        // Tips have negative y, so this is a positive drop of less than the tip's height, and
        // strands end above the ground. A tip at -60 with a factor of 0.5 ends at -30.
        const fall = -tipY * random.between(0.4, 0.8);
        const strand = sample(12, (share) => [
          tipX + spread * share ** 0.55,
          tipY - 22 * share + (fall + 22) * share ** 2,
        ]);
        stroke(brush, strand, 1, mix(mood.leaf, lighten(mood.slope, 0.3), random.next()));
      }
    }
  });
};

export const bamboo: Tree = (brush, x, y, height) => {
  const { context, mood, random } = brush;
  placed(context, x, y, height / 100, () => {
    for (let cane = -2; cane <= 2; cane++) {
      const lean = cane * 7 + random.between(-5, 5);
      const tall = random.between(70, 100);
      // Squaring the share keeps the foot upright and puts the lean near the top.
      const line = sample(7, (share) => [cane * 4 + lean * share ** 2, -tall * share]);
      const color = mix(mood.leaf, mood.slope, random.next() * 0.6);
      trace(context, line);
      context.lineWidth = 1.5;
      context.strokeStyle = color;
      context.stroke();
      for (const [jointX, jointY] of line) dab(context, jointX, jointY, 1.2, 0.4, mood.ink);
      for (const [jointX, jointY] of line.slice(3)) {
        for (let leaf = 0; leaf < 5; leaf++) {
          // Angles between 0 and a half turn point downwards on the canvas, so most leaves droop;
          // the 0.3 on either side lets a few rise slightly.
          const angle = random.between(-0.3, Math.PI + 0.3);
          const blade = sample(5, (share) => [
            jointX + Math.cos(angle) * (2 + 12 * share),
            jointY + Math.sin(angle) * 9 * share ** 1.4,
          ]);
          stroke(brush, blade, 1.9, darken(color, random.next() * 0.3));
        }
      }
    }
  });
};

/** A tuft of grass or, when tall, of reeds. */
export const grass: Tree = (brush, x, y, height) => {
  const { mood, random } = brush;
  for (let blade = -2; blade <= 2; blade++) {
    const lean = blade * 0.26 + random.between(-0.15, 0.15);
    const tall = height * random.between(0.55, 1);
    const line = sample(5, (share) => [x + blade * height * 0.07 + lean * tall * share ** 2, y - tall * share]);
    stroke(brush, line, 0.7 + height / 30, withAlpha(mood.leaf, 0.75));
  }
};

/** A handful of mixed trees on one patch of shade. */
export function grove(brush: Brush, x: number, y: number, height: number, count = 4): void {
  const { context, mood, random } = brush;
  const kinds: Tree[] = [pine, leafyTree, leafyTree, blossomTree];
  wash(context, [x, y], [height * (0.3 + count * 0.14), height * 0.16], mood.leaf, 0.35);
  for (let index = 0; index < count; index++) {
    // Steps of 0.618 keep successive trees apart without a random draw: the first four land at
    // -0.5, 0.118, -0.264 and 0.354.
    const across = ((index * 0.618) % 1) - 0.5;
    // Later trees stand lower, so nearer ones are painted over those behind.
    const down = (index / count - 0.5) * height * 0.2;
    random.pick(kinds)(brush, x + across * height * count * 0.28, y + down, height * random.between(0.65, 1));
  }
}
