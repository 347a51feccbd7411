/*
 * Paints the level parts of a picture: water, rivers, roads, meadows, shores and islets, laid down
 * in layers so that later paint covers earlier. Random placement goes through `scatter`, `course`
 * gives rivers and roads one shared line and width, and `plain` clips a `meadow` to its shoreline.
 * The brush's `random` is drawn from throughout, so adding or moving a draw changes the marks that
 * follow it.
 */
import { isolated, linear } from '../canvas';
import { darken, lighten, mix, withAlpha } from '../palette';
import {
  type Area,
  type Brush,
  dab,
  edges,
  type Point,
  sample,
  smooth,
  stroke,
  trace,
  traceBand,
  wash,
  wobble,
} from './brush';
import { grass } from './trees';

/**
 * The count is not rounded, so a fraction still earns a mark: 800 by 400 units at 4200 each gives
 * 76.2, hence 77 calls. An area without width or height gets none. Only the chosen point is kept
 * inside the area; what `paint` draws there may reach past it.
 */
function scatter({ random }: Brush, area: Area, unitsEach: number, paint: (x: number, y: number) => void): void {
  for (let count = (area.width * area.height) / unitsEach; count > 0; count--) {
    paint(area.x + random.next() * area.width, area.y + random.next() * area.height);
  }
}

/** A few scalloped wave lines, one above the other. */
function ripple(brush: Brush, x: number, y: number, size: number): void {
  const { mood, random } = brush;
  const color = random.chance(0.55) ? withAlpha(mood.peak, 0.32) : withAlpha(lighten(mood.haze, 0.4), 0.55);
  for (let row = 0; row < 3; row++) {
    const crests = 4 - row;
    // The squared sine makes one hump for each crest, with eight steps to shape it. At size 20 the
    // rows are 80, 60 and 40 wide, 4 apart, with humps 2.6 high.
    const line = sample(crests * 8, (share) => [
      x + (share - 0.5) * crests * size,
      y - row * size * 0.2 - Math.sin(share * crests * Math.PI) ** 2 * size * 0.13,
    ]);
    stroke(brush, line, 0.6 + size / 40, color);
  }
}

/** Open water that comes out of the haze at the area's upper edge. */
export function lake(brush: Brush, area: Area): void {
  const { context, mood } = brush;
  const { x, y, width, height } = area;
  // The first tone is transparent, so what was painted behind the upper edge shows through and the
  // water has no hard beginning.
  const tones = [
    withAlpha(mood.haze, 0),
    mix(mood.haze, mood.water, 0.6),
    mood.water,
    mix(mood.water, mood.peak, 0.15),
  ];
  context.fillStyle = linear(context, 0, y, 0, y + height, [...tones, mix(mood.water, mood.peak, 0.3)]);
  context.fillRect(x, y, width, height);
  // Ripples grow with their distance below the upper edge to suggest nearness: 250 units down
  // gives size 20, and from 500 on it stays at 31. The top 15% is left calm.
  scatter(brush, { ...area, y: y + height * 0.15, height: height * 0.85 }, 4200, (atX, atY) =>
    ripple(brush, atX, atY, 9 + (Math.min(atY - y, 500) / 500) * 22),
  );
}

/** Prepares a river or a road: rounds the corners of its line, and gives it uneven edges. */
function course(brush: Brush, points: readonly Point[], width: number) {
  const line = smooth(points, 4);
  // One wobble serves every layer and both edges, so banks and ruts swell together with the fill.
  // A line with more points gets more swells.
  const swell = wobble(brush.random);
  const widthAt = (share: number) => width * (1 + 0.16 * swell(share * points.length * 2.5));
  const fill = (scale: number, color: string) => {
    traceBand(brush.context, line, (share) => widthAt(share) * scale);
    brush.context.fillStyle = color;
    brush.context.fill();
  };
  return { line, widthAt, fill };
}

/** A river seen from above, between sandy banks. Let its course begin and end outside the picture. */
export function river(brush: Brush, points: readonly Point[], width: number): void {
  const { mood, random } = brush;
  const { line, widthAt, fill } = course(brush, points, width);
  // Widest first: the translucent bands overlap, so sand thickens towards the water. Beside it
  // three layers of 0.4 cover about 78%, at the outer rim just one covers 40%.
  for (const scale of [1.5, 1.35, 1.2]) fill(scale, withAlpha(lighten(mood.foot, 0.2), 0.4));
  fill(1, lighten(mood.water, 0.25));
  // The same stacking deepens the colour towards the middle, where four layers of 0.25 cover about
  // 68%.
  for (const scale of [0.88, 0.7, 0.5, 0.3]) fill(scale, withAlpha(mix(mood.water, mood.peak, 0.3), 0.25));
  for (const bank of edges(line, widthAt)) stroke(brush, bank, 2, withAlpha(mood.ink, 0.55));
  // Each point of the smoothed line gets its own chance of a ripple, so the finer `smooth` divides
  // the line, the more ripples there are.
  for (const [x, y] of line) {
    if (random.chance(0.45))
      ripple(brush, x + random.between(-0.15, 0.15) * width, y + random.between(-0.25, 0.25) * width, width / 7);
  }
}

/** A beaten earth road seen from above, with ruts and pebbles. */
export function road(brush: Brush, points: readonly Point[], width: number): void {
  const { context, mood, random } = brush;
  const { line, widthAt, fill } = course(brush, points, width);
  const dust = mix(mix(mood.foot, '#d8b47c', 0.5), mood.haze, 0.45);
  fill(1.25, withAlpha(mood.foot, 0.4));
  fill(1, withAlpha(dust, 0.8));
  fill(0.7, withAlpha(lighten(dust, 0.2), 0.5));
  for (const [scale, alpha] of [
    [1, 0.35],
    [0.35, 0.12],
  ] as const) {
    for (const side of edges(line, (share) => widthAt(share) * scale)) {
      // Broken strokes look worn where a full line would look drawn. Stopping 4 short of the end
      // leaves at least five points for the last piece.
      for (let at = 0; at < side.length - 4; at += random.int(8, 14)) {
        stroke(brush, side.slice(at, at + random.int(5, 10)), 1.6, withAlpha(mood.ink, alpha));
      }
    }
  }
  for (const [x, y] of line) {
    const pebbleX = x + random.between(-0.45, 0.45) * width;
    const pebbleY = y + random.between(-0.45, 0.45) * width;
    dab(context, pebbleX, pebbleY, random.between(1.5, 3.5), 1.5, withAlpha(darken(mood.foot, 0.3), 0.45));
  }
}

/** Level ground that fills the area: uneven washes, low swells and grass. */
export function meadow(brush: Brush, area: Area): void {
  const { context, mood, random } = brush;
  // This fill hides whatever lies below, so it has to come before the washes, swells and grass.
  context.fillStyle = mood.ground;
  context.fillRect(area.x, area.y, area.width, area.height);
  scatter(brush, area, 11000, (x, y) => {
    const color = random.pick([mood.slope, mood.foot, mood.haze]);
    wash(context, [x, y], [random.between(90, 220), random.between(22, 60)], color, 0.24);
  });
  scatter(brush, area, 26000, (x, y) => {
    const length = random.between(90, 220);
    const bumps = wobble(random);
    // A sine hump that is flat at both ends and 7% of its length high, so 14 units for a length of
    // 200, roughened by the wobble.
    const swell = sample(24, (share) => [
      x + (share - 0.5) * length,
      y - Math.sin(share * Math.PI) * length * 0.07 + bumps(share * 5) * 3,
    ]);
    wash(context, [x, y], [length * 0.5, length * 0.08], mood.slope, 0.35);
    stroke(brush, swell, 1.4, withAlpha(mood.ink, 0.25));
  });
  scatter(brush, area, 9000, (x, y) => grass(brush, x, y, random.between(7, 15)));
}

/** Ground whose upper edge is an uneven shore or skyline. */
export function plain(brush: Brush, area: Area): void {
  const { context, mood, random } = brush;
  const { x, y, width, height } = area;
  const bumps = wobble(random);
  // The shore starts and ends 10 units outside the area, which keeps the ends of its ink line out
  // of sight.
  const shore = sample(Math.ceil(width / 8), (share) => [
    x - 10 + share * (width + 20),
    y + 16 + bumps((share * width) / 170) * 12 + bumps((share * width) / 45 + 9) * 3,
  ]);
  isolated(context, () => {
    trace(context, [...shore, [x + width, y + height], [x, y + height]]);
    context.clip();
    // `meadow` fills a rectangle and its marks can spill over, so the clip must be in place first.
    meadow(brush, area);
    const shade = [
      withAlpha(mood.haze, 0.5),
      withAlpha(mood.haze, 0.1),
      withAlpha(mood.leaf, 0.04),
      withAlpha(mood.leaf, 0.3),
    ];
    context.fillStyle = linear(context, 0, y, 0, y + height, shade);
    context.fillRect(x, y, width, height);
  });
  // Stroked outside the clipped block, since the clip would cut away the upper half of the line's
  // thickness.
  stroke(brush, shore, 1.5, withAlpha(mood.ink, 0.35));
}

/** A low spit of land lying in water, centred on (x, y). */
export function islet(brush: Brush, x: number, y: number, width: number): void {
  const { context, mood, random } = brush;
  wash(context, [x, y + width * 0.07], [width * 0.6, width * 0.06], mood.peak, 0.3);
  for (const [across, down, scale] of [
    [0, 0, 1],
    [random.between(-0.3, 0.3), 0.045, 0.65],
  ] as const) {
    const bumps = wobble(random);
    // A positive `lift` raises the rim and a negative one lowers it. The sine is zero at both
    // ends, so the two rims meet in the same tips. For a width of 320, before the bumps, the main
    // piece rises 24 and dips 8. `lift * 99` reads another stretch of the wobble for each rim.
    const rim = (lift: number) =>
      sample(40, (share) => [
        x + (across + (share - 0.5) * scale) * width,
        y + width * (down - Math.sin(share * Math.PI) * scale * lift * (1 + 0.4 * bumps(share * 7 + lift * 99))),
      ]);
    const top = rim(0.075);
    const shore = rim(-0.025);
    // The shore is walked backwards so that the outline runs round the islet instead of crossing
    // itself.
    trace(context, [...top, ...shore.toReversed()]);
    context.fillStyle = linear(context, 0, y + width * (down - 0.08), 0, y + width * (down + 0.03), [
      mood.slope,
      mix(mood.slope, mood.ground, 0.6),
      mood.foot,
    ]);
    context.fill();
    stroke(brush, top, 1.4, withAlpha(mood.ink, 0.6));
    stroke(brush, shore, 1.2, withAlpha(mood.ink, 0.45));
  }
}
