/** The backgrounds of the guild's screens. A shorter screen shows their middle. */
import { draw } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { goldEdge } from '#content/art/ornament';
import type { Recipe } from '#content/art/puppet/recipe';
import { inside, rounded } from '#content/art/shapes';
import { warFlag } from '#content/fight/warFlag';
import * as wood from '#content/hub/town/carpentry';
import { figure } from '#content/shop/figures';
import { altar, DENSITY, walledCity } from './buildings';

/**
 * The full-screen scenes share this size, so 360 is the middle from left to right in the
 * coordinates below.
 */
const SCREEN = { width: 720, height: 1376, density: 1.25, front: 'field' } as const;
/**
 * Multiplied by a distance from the middle, these mirror a thing to the left and right: 360 + side
 * * 300 gives 60 and 660.
 */
const SIDES = [-1, 1];
const LAMP = '#fff0c0';
/** The pairs of cities that a road joins on the war's map. */
// biome-ignore format: a table
const ROADS = [[0, 1], [0, 2], [0, 3], [1, 4], [0, 5], [3, 6], [4, 7], [4, 5], [5, 8], [6, 9], [8, 9], [7, 8]] as const;

/**
 * The wall is painted first and the trees last, so whatever comes later covers what lies behind
 * it.
 */
export const hallScene = () =>
  land.landscape({ ...SCREEN, mood: wood.townMood, seed: 'guild', horizon: 0.33 }, (brush) => {
    const { context } = brush;
    // Inside `placed`, coordinates count from (360, 500). The battlements sit at -56 because the
    // masonry is 56 high; change the two together. The width of 760 is more than the screen's 720.
    land.placed(context, 360, 500, 1, () => {
      wood.masonry(brush, 0, 0, 760, 56, wood.paints.stone, 4);
      wood.battlements(context, 0, -56, 760, wood.paints.stone);
    });
    // The main road ends at 1420, below the bottom edge at 1376, so that its end stays out of the
    // picture. The side roads do the same with -20 and 740.
    land.road(
      brush,
      [
        [360, 520],
        [360, 800],
        [360, 1100],
        [360, 1420],
      ],
      84,
    );
    for (const y of [724, 966])
      land.road(
        brush,
        [
          [-20, y],
          [200, y + 8],
          [520, y + 8],
          [740, y],
        ],
        46,
      );
    for (const side of SIDES) {
      land.blossomTree(brush, 360 + side * 300, 540, 130);
      land.willow(brush, 360 + side * 330, 1190, 170);
      land.grove(brush, 360 + side * 240, 1350, 110);
    }
  });

/** A lit place for a boss, between two rows of flags. */
export const stageScene = (mood: land.MoodName, flags: string) =>
  land.landscape({ ...SCREEN, mood, seed: `guild ${mood}`, horizon: 0.42 }, ({ context }) => {
    // The light goes down before the flags, which therefore stand in front of it unwashed.
    land.wash(context, [360, 580], [300, 280], LAMP, 0.85);
    for (const side of SIDES) {
      // The smaller pair stands higher and nearer to the middle, which makes the row seem to
      // recede. It comes first, so that the larger pair would cover it where they meet.
      for (const [across, y, scale] of [
        [150, 620, 0.6],
        [210, 690, 0.85],
      ] as const) {
        land.placed(context, 360 + side * across, y, scale, () => warFlag(context, flags, '#f0d080'), side);
      }
    }
  });

/**
 * Here the light comes after the city and lies over its walls, the reverse of the order in
 * `stageScene`.
 */
export const cityScene = () =>
  land.landscape({ ...SCREEN, mood: 'dusk', seed: 'guild city', horizon: 0.42 }, (brush) => {
    land.placed(brush.context, 360, 610, 4.4, () => walledCity(brush, 2));
    land.wash(brush.context, [360, 540], [210, 230], LAMP, 0.9);
  });

/** The guild war's map: two rivers, and roads between `places`, which are relative to the map's middle. */
export const warMap = (places: readonly (readonly [number, number])[]) =>
  draw(
    SCREEN.width,
    SCREEN.height,
    (context) => {
      const brush = land.makeBrush(context, 'autumn', 'guild war');
      const whole = { x: 0, y: 0, width: SCREEN.width, height: SCREEN.height };
      // Moves a place into the picture: (100, 200) becomes (124, 510). ROADS uses the indexes 0 to
      // 9, so `places` needs ten entries in the order of CITIES; a missing one does not throw but
      // ends its roads at (24, 310).
      const at = (index: number): land.Point => [(places[index]?.[0] ?? 0) + 24, (places[index]?.[1] ?? 0) + 310];
      land.meadow(brush, whole);
      land.river(
        brush,
        [
          [-30, 330],
          [160, 330],
          [270, 460],
          [460, 470],
          [600, 440],
          [750, 380],
        ],
        34,
      );
      land.river(
        brush,
        [
          [-30, 760],
          [140, 760],
          [280, 850],
          [470, 850],
          [620, 810],
          [750, 830],
        ],
        44,
      );
      // The roads come after the rivers, so they cross over the water.
      for (const [from, to] of ROADS) {
        const [x1, y1] = at(from);
        const [x2, y2] = at(to);
        // The middle point is pushed 14 right and 10 down, which gives each road a slight bend.
        // Between (100, 400) and (200, 500) it lies at (164, 460) and not at (150, 450).
        land.road(
          brush,
          [
            [x1, y1],
            [(x1 + x2) / 2 + 14, (y1 + y2) / 2 + 10],
            [x2, y2],
          ],
          16,
        );
      }
      for (const y of [130, 250]) land.range(brush, { left: 0, right: 720, y, height: 150, distance: 0.1 });
      for (const [x, y] of [
        [10, 590],
        [690, 690],
        [240, 730],
        [230, 1050],
        [20, 1040],
      ] as const)
        land.mountain(brush, { x, y, width: 140, height: 86, distance: 0.05 });
      for (const [x, y] of [
        [260, 380],
        [650, 370],
        [480, 690],
        [480, 920],
        [660, 1080],
        [440, 1110],
      ] as const)
        land.grove(brush, x, y, 52, 3);
      for (const y of [1260, 1380]) land.range(brush, { left: 0, right: 720, y, height: 130, distance: 0 });
      // Grain and lamplight come last because they cover the whole map, hills and groves included.
      land.grain(brush, whole);
      land.lampGlow(brush, whole, 0.6);
    },
    SCREEN.density,
  );

/** A banner with the sworn brothers at the altar. */
export function feteBanner(brothers: readonly Recipe[]) {
  // The scene is painted as a picture of its own, then clipped to a rounded frame. The gold edge
  // follows outside the clip, so its full width shows.
  const width = 612;
  const height = 260;
  const scenery = land.landscape(
    { width, height, mood: 'spring', seed: 'fete', horizon: 0.7, front: 'field', density: DENSITY },
    (brush) => {
      const { context } = brush;
      for (const x of [40, 570]) land.blossomTree(brush, x, 236, 200);
      land.placed(context, 306, 236, 1.3, () => altar(brush));
      // The first two brothers stand left of the altar at 306, and the third stands right of it,
      // turned the other way. There are three places only; a fourth figure would land at x = 0.
      for (const [index, recipe] of brothers.entries())
        figure(context, recipe, [160, 80, 490][index] ?? 0, 252, 150, index < 2 ? 1 : -1);
    },
  );
  const frame = rounded(2, 2, width - 4, height - 4, 12);
  return draw(
    width,
    height,
    (context) => {
      // The size is given explicitly, so the scene fills the banner whatever its own pixel density
      // is.
      inside(context, frame, () => context.drawImage(scenery, 0, 0, width, height));
      goldEdge(context, frame, 0, height, 3);
    },
    DENSITY,
  );
}
