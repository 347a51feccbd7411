/** Where things lie on a chapter's map. The painter and the chapter table both read it. */
import type { Point } from '#content/art/landscape/brush';
import { SeededRandom } from '#framework/util/SeededRandom';

export const MAP_WIDTH = 1792;
export const MAP_HEIGHT = 2944;

/** Where a camp's fire burns, from the camp's middle. */
export const CAMP_FIRE: Point = [0, 36];

export const MapEffect = { campFire: 1410001 } as const;

/** Two diamonds of road, one above the other. Figures face along the diagonals, so no road is level. */
const CROSSINGS: Point[] = [
  [896, 1330],
  [510, 1570],
  [1282, 1570],
  [896, 1810],
  [510, 2050],
  [1282, 2050],
  [896, 2290],
];

/** Two ways that wind through the crossings, as indexes into them. */
const ROADS = [
  [0, 1, 3, 5, 6],
  [0, 2, 3, 4, 6],
];

const neighboursOf = (crossing: number) =>
  ROADS.flatMap((way) => way.filter((_, step) => way[step - 1] === crossing || way[step + 1] === crossing));

export function mapLayout(chapter: number) {
  const random = new SeededRandom(`layout ${chapter}`);
  /** 1 has the city on the right; every other map is the mirror image. */
  const side = chapter % 2 ? 1 : -1;
  const at = (x: number, y: number): Point => [side > 0 ? x : MAP_WIDTH - x, y];
  const points = CROSSINGS.map(([x, y]) => at(x + random.int(-24, 24), y + random.int(-16, 16)));
  const gate = at(1270, 850);
  return {
    at,
    points,
    /** The formation starts beside a camp. Counted from 1. */
    bornPoint: 4,
    neighbours: points.map((_, index) => neighboursOf(index)),
    roads: ROADS.map((way) => way.flatMap((index) => points.slice(index, index + 1))),
    gate,
    cityPath: [at(820, 1330), at(1130, 1130), gate, at(1340, 920), at(1200, 1070)],
    /** Friend and foe. */
    camps: [at(330, 1830), at(1462, 1830)],
  };
}

export type MapLayout = ReturnType<typeof mapLayout>;
