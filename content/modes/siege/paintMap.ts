/** Paints the land between the cities. */
import { draw } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { village } from '#content/idle/landmarks';
import { MAP } from '#modes/siege/paintings';

type Point = land.Point;

/**
 * Both lists use the map's own coordinates. A road holds its two end points themselves, not the
 * ids of cities.
 */
export interface Geography {
  sites: readonly Point[];
  roads: readonly (readonly [Point, Point])[];
}

/**
 * The sky is filled 60 past this height and the plain starts 24 before it, so the two overlap and
 * leave no bare seam.
 */
const HORIZON = 250;
// biome-ignore format: courses
const RIVERS: Point[][] = [
  [[-60, 640], [300, 620], [470, 520], [720, 560], [960, 650], [1200, 600], [1480, 640], [1720, 610], [1960, 650]],
  [[-60, 1230], [250, 1255], [520, 1210], [800, 1270], [1010, 1200], [1190, 1300], [1450, 1290], [1700, 1235], [1960, 1280]],
];
// biome-ignore format: places and widths
const HILLS: [x: number, y: number, width: number][] = [
  [560, 380, 300], [1100, 330, 260], [1840, 360, 280], [40, 380, 260], [440, 920, 210], [1470, 960, 210],
  [20, 980, 220], [1880, 960, 230], [420, 1700, 340], [1330, 1690, 320], [1860, 1690, 300], [30, 1680, 280],
];
// biome-ignore format: places
const VILLAGES: Point[] = [[800, 1560], [1500, 1560], [1080, 520]];
// biome-ignore format: places
const BOATS: Point[] = [[110, 640], [1090, 630], [1830, 630], [900, 1245], [1400, 1295]];
/**
 * The leafy tree is listed twice to make it twice as likely as each other kind.
 */
const TREES = [land.pine, land.leafyTree, land.leafyTree, land.blossomTree, land.willow, land.bamboo];

const distance = ([x, y]: Point, [otherX, otherY]: Point) => Math.hypot(x - otherX, y - otherY);

function winding({ random }: land.Brush, [[x, y], [toX, toY]]: readonly [Point, Point]): Point[] {
  // At shares 0 and 1 the remainder is 0, so the ends of a road stay exactly on their cities.
  // Points between them stray by up to 20 on each axis.
  const astray = (share: number) => (share % 1 ? random.between(-20, 20) : 0);
  return land.sample(3, (share) => [x + (toX - x) * share + astray(share), y + (toY - y) * share + astray(share)]);
}

export const paintMap = ({ sites, roads }: Geography) =>
  draw(MAP.width, MAP.height, (context) => {
    const brush = land.makeBrush(context, 'spring', 'siege');
    const { random, mood } = brush;
    const whole = { x: 0, y: 0, ...MAP };
    context.fillStyle = mood.haze;
    context.fillRect(0, 0, MAP.width, HORIZON + 60);
    land.skyline(brush, { ...whole, height: HORIZON });
    land.plain(brush, { ...whole, y: HORIZON - 24, height: MAP.height - HORIZON + 24 });
    for (const course of RIVERS) land.river(brush, course, 56);
    // The bends are random, so they are worked out once and kept. The trees further down must
    // avoid the same course that is painted here.
    const ways = roads.map((road) => winding(brush, road));
    for (const way of ways) land.road(brush, way, 40);
    for (const site of sites) land.wash(context, site, [170, 100], '#e6cf98', 0.9);
    land.mist(brush, { ...whole, y: HORIZON - 40, height: 90 }, 0.4);

    // Nothing in this list is painted yet. Each prop holds the spot it stands on and a function to
    // paint it, so that hills, villages, boats and trees can be sorted together first.
    const props = [
      ...HILLS.map(([x, y, width]) => ({
        at: [x, y] as const,
        paint: () => land.mountain(brush, { x, y, width, height: width * 0.66 }),
      })),
      ...VILLAGES.map((at) => ({ at, paint: () => land.placed(context, ...at, 0.5, () => village(brush, [0, 0])) })),
      ...BOATS.map((at) => ({ at, paint: () => land.boat(brush, ...at, 46) })),
    ];
    // Distances are measured to points and not to line segments, so the courses are smoothed into
    // denser points first.
    const lanes = [...ways, ...RIVERS].flatMap((line) => land.smooth(line));
    // This copy is taken before any tree is added. Trees therefore keep 130 away from cities and
    // the fixed props, but only 44 from one another.
    const landmarks = [...sites, ...props.map(({ at }) => at)];
    // This is the number of attempts, not of trees: a spot that is too close to something is
    // dropped without another try.
    for (let tries = 0; tries < 900; tries++) {
      const at: Point = [random.between(0, MAP.width), random.between(HORIZON + 60, MAP.height + 20)];
      const crown: Point = [at[0], at[1] - 24];
      const isFree =
        lanes.every((point) => distance(point, crown) > 58) &&
        landmarks.every((point) => distance(point, crown) > 130) &&
        props.every((prop) => distance(prop.at, at) > 44);
      // Kind and height are drawn even when the spot is taken, so a rejected tree does not change
      // the draws made for the next attempts.
      const tree = random.pick(TREES);
      const height = random.between(48, 76);
      if (isFree) props.push({ at, paint: () => tree(brush, ...at, height) });
    }
    // Props lower on the map are nearer to the viewer and must be painted later, so that they
    // overlap those behind them.
    for (const prop of props.sort((a, b) => a.at[1] - b.at[1])) prop.paint();
    land.grain(brush, whole);
  });
