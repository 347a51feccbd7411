/** Where everything is on a chapter's map. The code that paints the map and the chapter table both use it. */
import type { Point } from '#content/art/landscape/brush';
import { SeededRandom } from '#framework/util/SeededRandom';

export const MAP_WIDTH = 1792;
export const MAP_HEIGHT = 2944;

/** The position of a camp's fire, relative to the middle of the camp. */
export const CAMP_FIRE: Point = [0, 36];

export const MapEffect = { campFire: 1410001 } as const;

/**
 * Where roads meet: two diamonds, one above the other. All roads are diagonal, because figures only face along
 * diagonals.
 */
const CROSSINGS: Point[] = [
  [896, 1330],
  [510, 1570],
  [1282, 1570],
  [896, 1810],
  [510, 2050],
  [1282, 2050],
  [896, 2290],
];

/** Two winding roads, as indexes of the crossings that they pass. */
const ROADS = [
  [0, 1, 3, 5, 6],
  [0, 2, 3, 4, 6],
];

const neighboursOf = (crossing: number) =>
  ROADS.flatMap((way) => way.filter((_, step) => way[step - 1] === crossing || way[step + 1] === crossing));

export function mapLayout(chapter: number) {
  const random = new SeededRandom(`layout ${chapter}`);
  /** With 1 the city is on the right, and with -1 on the left. The maps of the chapters alternate. */
  const side = chapter % 2 ? 1 : -1;
  const at = (x: number, y: number): Point => [side > 0 ? x : MAP_WIDTH - x, y];
  const points = CROSSINGS.map(([x, y]) => at(x + random.int(-24, 24), y + random.int(-16, 16)));
  const gate = at(1270, 850);
  return {
    at,
    points,
    /**
     * The number of the crossing where the player's formation starts. Crossings are counted from 1, and this is the
     * middle one, between the two camps.
     */
    bornPoint: 4,
    neighbours: points.map((_, index) => neighboursOf(index)),
    roads: ROADS.map((way) => way.flatMap((index) => points.slice(index, index + 1))),
    gate,
    cityPath: [at(820, 1330), at(1130, 1130), gate, at(1340, 920), at(1200, 1070)],
    /** The player's camp, then the enemy's. */
    camps: [at(330, 1830), at(1462, 1830)],
  };
}

export type MapLayout = ReturnType<typeof mapLayout>;
