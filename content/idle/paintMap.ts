/*
 * Paints the tall background map of one chapter and returns it as a canvas. The layout gives the
 * fixed places; from these come the roads and stream, then the landmarks, and last the trees that
 * fit on the ground left free. Landmarks and trees are only collected at first, as props whose
 * painting waits until all are known and sorted by depth. One brush passes through every step and
 * supplies the random numbers, so adding, removing or moving a random draw also changes what is
 * drawn after it.
 */
import type { Canvas } from '@napi-rs/canvas';
import { draw } from '#content/art/canvas';
import {
  type Brush,
  bamboo,
  blossomTree,
  boat,
  grain,
  grove,
  leafyTree,
  type MoodName,
  makeBrush,
  mist,
  mountain,
  type Point,
  pavilion,
  pine,
  plain,
  river,
  road,
  rocks,
  skyline,
  smooth,
  type Tree,
  willow,
} from '#content/art/landscape/index';
import { type Colors, camp, city, village } from './landmarks';
import { MAP_HEIGHT, MAP_WIDTH, type MapLayout, mapLayout } from './mapLayout';

export interface MapLook {
  chapter: number;
  mood: MoodName;
  city: string;
  enemy: Colors;
  /** The trees that grow in this region. */
  trees: readonly (keyof typeof TREES)[];
}

/**
 * The keys are the names that a look may list under `trees`. Rocks count as a tree here, and
 * `woods` recognises them by comparing the function itself.
 */
const TREES = { pine, leafyTree, blossomTree, willow, bamboo, rocks } satisfies Record<string, Tree>;
const HORIZON = 640;
const FRIEND: Colors = { color: '#d8503c', sign: '汉' };

/** Something that stands on the ground. Props are painted from back to front. */
interface Prop {
  at: Point;
  /** The space around the prop that must stay free. */
  radius: number;
  paint(): void;
}

const distance = ([x, y]: Point, [otherX, otherY]: Point) => Math.hypot(x - otherX, y - otherY);

/** Adds points along a line, slightly off it. When the line is rounded later, it still passes close to its corners. */
function wandering({ random }: Brush, line: readonly Point[]): Point[] {
  // The last point has no successor, so `toX` and `toY` are undefined and nothing is added after
  // it. A line of 4 points becomes 4 + 3 * 2 = 10 points, and an empty line stays empty.
  return line.flatMap(([x, y], index) => {
    const [toX, toY] = line[index + 1] ?? [];
    const along = (share: number): Point[] =>
      toX === undefined || toY === undefined
        ? []
        : [[x + (toX - x) * share + random.between(-12, 12), y + (toY - y) * share + random.between(-16, 16)]];
    return [[x, y], ...along(0.35), ...along(0.65)];
  });
}

function waysOf(brush: Brush, { at, roads: [main = [], other = []], gate }: MapLayout) {
  const fromGate: Point[] = [[gate[0], gate[1] - 10], at(1260, 990), at(1070, 1170)];
  // These points carry the main road on to a y of 60 below the map's height, so that it leaves the
  // picture instead of stopping in view.
  const outOfSight = [at(780, 2440), at(880, 2660), at(850, MAP_HEIGHT + 60)];
  return {
    roads: [wandering(brush, other), [...fromGate, ...wandering(brush, main), ...outOfSight]],
    stream: [at(560, 690), at(700, 820), at(420, 1010), at(470, 1230), at(120, 1400), at(60, 1640), at(-160, 1760)],
  };
}

function landmarks(brush: Brush, { at, gate, camps }: MapLayout, look: MapLook): Prop[] {
  // Binds the point now but leaves the painting for later. The same point serves for the depth
  // order, for the free space and as the place to paint.
  const prop = (point: Point, radius: number, paint: (point: Point) => void): Prop => ({
    at: point,
    radius,
    paint: () => paint(point),
  });
  const hill = (point: Point, width: number) =>
    prop(point, width * 0.45, ([x, y]) => {
      // The height is drawn when the hill is painted, not when it is listed. A hill 420 wide keeps
      // a radius of 189 free and becomes about 260 to 328 high.
      mountain(brush, { x, y, width, height: width * brush.random.between(0.62, 0.78) });
      rocks(brush, x - width * 0.3, y, 60);
      rocks(brush, x + width * 0.34, y - 4, 46);
      pine(brush, x + width * 0.12, y + 6, 96);
    });
  return [
    prop(gate, 200, (point) => city(brush, point, look.city, look.enemy)),
    ...[-340, 340].map((across) => prop([gate[0] + across, gate[1]], 190, () => {})),
    ...camps.map((point, index) => prop(point, 190, () => camp(brush, point, index ? look.enemy : FRIEND))),
    prop(at(896, 1560), 150, (point) => village(brush, point)),
    prop(at(900, 2090), 110, ([x, y]) => {
      grove(brush, x - 40, y - 26, 100, 3);
      pavilion(brush, x + 30, y, 104);
      rocks(brush, x - 50, y + 18, 44);
    }),
    prop(at(1500, 2400), 160, (point) => village(brush, point)),
    prop(at(500, 1010), 60, ([x, y]) => boat(brush, x, y, 76)),
    hill(at(560, 730), 420),
    hill(at(150, 1000), 520),
    hill(at(1640, 1400), 440),
    hill(at(190, 2420), 480),
    hill(at(480, 2800), 440),
    hill(at(1270, 2850), 460),
  ];
}

/** Scatters trees and rocks wherever no army walks. */
function woods(
  brush: Brush,
  { trees }: MapLook,
  taken: readonly Prop[],
  lanes: readonly Point[],
  water: Point[],
): Prop[] {
  const { random } = brush;
  // Works on a copy, to which each accepted tree is added. Later trees therefore keep clear of
  // earlier ones as well as of the landmarks.
  const props = [...taken];
  // The number of tries is fixed, not the number of trees. The loop ends even when the ground is
  // full, and crowded maps simply get fewer trees.
  for (let tries = 0; tries < 900; tries++) {
    // The foot may lie up to 40 below the bottom edge, where just the upper part of a tree shows.
    const at: Point = [random.between(0, MAP_WIDTH), random.between(HORIZON + 220, MAP_HEIGHT + 40)];
    const tree = TREES[random.pick(trees)];
    const height = tree === rocks ? random.between(36, 70) : random.between(90, 150);
    // Roads and props are measured from the middle of the foliage, because that is what would
    // cover them. A tree 100 high is tested 45 above its foot with a radius of 30, so lane points
    // must be more than 160 away. Water is measured from the foot instead.
    const crown: Point = [at[0], at[1] - height * 0.45];
    const radius = height * 0.3;
    const isFree =
      lanes.every((point) => distance(point, crown) > 130 + radius) &&
      water.every((point) => distance(point, at) > 84) &&
      props.every((other) => distance(other.at, crown) > other.radius + radius);
    if (isFree) props.push({ at, radius, paint: () => tree(brush, ...at, height) });
  }
  return props;
}

export function paintMap(look: MapLook): Canvas {
  return draw(MAP_WIDTH, MAP_HEIGHT, (context) => {
    const brush = makeBrush(context, look.mood, `map ${look.chapter}`);
    const layout = mapLayout(look.chapter);
    const whole = { x: 0, y: 0, width: MAP_WIDTH, height: MAP_HEIGHT };
    context.fillStyle = brush.mood.haze;
    context.fillRect(0, 0, MAP_WIDTH, HORIZON + 60);
    skyline(brush, { ...whole, height: HORIZON });
    // The plain starts at 616, which is 24 above the bottom of the skyline, so no gap can open at
    // the horizon. Its height is enlarged by the same 24 to reach the bottom edge.
    plain(brush, { ...whole, y: HORIZON - 24, height: MAP_HEIGHT - HORIZON + 24 });
    const { roads, stream } = waysOf(brush, layout);
    river(brush, stream, 104);
    // Roads follow the river so that they lie on top of it where the two cross.
    for (const line of roads) road(brush, line, 132);
    // The mist goes over the far ground but under the props, which stay clear in front of it.
    mist(brush, { ...whole, y: HORIZON - 50, height: 110 }, 0.4);
    // `woods` measures distances to points, not to the stretches between them, so it needs the
    // smoothed lines. The first two points of the city path are included to keep that approach
    // free too.
    const lanes = [...roads, layout.cityPath.slice(0, 2)].flatMap((line) => smooth(line));
    const props = woods(brush, look, landmarks(brush, layout, look), lanes, smooth(stream));
    // A smaller y is farther away, so it is painted first and nearer props cover it. The sort
    // changes the array that `woods` has built for this call.
    for (const prop of props.sort((a, b) => a.at[1] - b.at[1])) prop.paint();
    grain(brush, whole);
  });
}
