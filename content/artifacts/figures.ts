/** The artifacts, cut from leather like the puppets. Each is drawn around (0, 0) and reaches 100 to every side. */
import { type Carver, INK, LAMP } from '#content/art/puppet/Carver';
import { circle, petals } from '#content/art/puppet/patterns';
import { dyes } from '#content/art/puppet/recipe';

/**
 * Taking the dye names from the keys of `dyes` means that a misspelt colour in an artifact's data
 * fails to compile.
 */
type Dye = keyof typeof dyes;
/**
 * The order matters, because `carveArtifact` unpacks these by position.
 */
export type Dyes = readonly [main: Dye, trim: Dye, accent: Dye];

/**
 * The three colours arrive already looked up as paint strings. Parts that a figure paints straight
 * from `dyes`, such as the jade leaves of the staff, keep their colour when the artifact is
 * transformed.
 */
type Figure = (carver: Carver, main: string, trim: string, accent: string) => void;

/**
 * Rooted at (0, 0) with its tip at (11, -54), so up is negative y. The tip leans right, which is
 * why the pearl flips the flames on its left side.
 */
const FLAME = 'M0 0C-16 -6 -16 -24 -6 -34C-6 -26 -2 -24 1 -26C-2 -38 4 -48 11 -54C9 -40 20 -30 18 -16C16 -4 8 0 0 0Z';
/**
 * The stem is at (0, 0) and the blade points right. A rotation near 0 therefore sends a leaf to
 * the right, and one near 180 sends it to the left.
 */
const LEAF = 'M0 0C10 -13 32 -13 50 -2C32 8 12 9 0 0Z';

/**
 * Spreads `count` turns evenly over a full circle, starting at 0. The last turn stops one step
 * short of 360, which would fall on the first: for 8 the turns are 0, 45 and so on up to 315.
 */
const ring = (count: number, paint: (degrees: number, index: number) => void) => {
  for (let index = 0; index < count; index++) paint((360 * index) / count, index);
};

/** A stand of curled clouds. */
function cloudFoot(carver: Carver, y: number, color: string): void {
  // The shift lets one outline centred on y = 0 serve figures that stand at different heights.
  carver.at({ y }, () => {
    carver.panel(
      'M-52 10C-70 10 -68 -12 -50 -9C-50 -26 -24 -27 -20 -13C-14 -30 14 -30 20 -13C24 -27 50 -26 50 -9C68 -12 70 10 52 10C30 20 -30 20 -52 10Z',
      color,
    );
    carver.mirrored(() => carver.cloud(30, 0, 1.3));
  });
}

/**
 * `satisfies` checks every entry against `Figure` and gives the parameters their types, but keeps
 * the exact keys, from which `Shape` is derived. Within a figure the order of calls is the order
 * of layers: later parts cover the ends and seams of earlier ones.
 */
const figures = {
  staff: (carver, main, trim, accent) =>
    carver.at({ rotation: 18 }, () => {
      // The leaves come first so that the cane drawn next covers their stems.
      for (const [y, rotation] of [
        [-52, -30],
        [-52, 12],
        [-18, 200],
        [-18, 160],
        [-70, 215],
        [14, -20],
      ] as const)
        carver.at({ y, rotation }, () => {
          carver.panel(LEAF, dyes.jade);
          carver.line('M4 -1L42 -2', LAMP, 1.2);
        });
      // Each joint is 34 tall but they stand 36 apart, which leaves a gap of 2. The band covers
      // it: the joint at 28 ends at 62, the next begins at 64, and the band there reaches from
      // 61.5 to 66.5.
      for (const y of [64, 28, -8, -44]) {
        carver.panel(`M-10 ${y}Q-6 ${y + 18} -10 ${y + 34}H10Q6 ${y + 18} 10 ${y}Z`, main);
        carver.line(`M-2 ${y + 8}v18`, LAMP, 1.4);
        carver.band(`M-10 ${y}H10`, trim, 5);
      }
      carver.cord('M0 -46V-70C0 -102 40 -100 36 -76C34 -64 18 -66 20 -77', main, 14);
      carver.line('M0 -50V-70C0 -100 38 -99 36 -78', LAMP, 1.4);
      // The string ends at (-38, -4), inside the small circle drawn below, which hides its end.
      // The two circles overlap between y = 9 and y = 13 and so read as one little gourd.
      carver.cord('M-6 -42Q-34 -40 -38 -4', accent, 2);
      carver.panel(circle(-38, 26, 17), dyes.orange, { pattern: 'coins' });
      carver.panel(circle(-38, 3, 10), dyes.orange);
      carver.tassel(-38, 42, 32, accent);
    }),

  parasol: (carver, main, trim, accent) =>
    carver.at({ rotation: -14 }, () => {
      // The shaft starts at y = -20, above the canopy's lower middle point at 0, so the canopy
      // painted later hides its top.
      carver.striped('M0 -20V92', dyes.brown, trim, 7, [4, 8]);
      carver.tassel(0, 84, 36, accent, -60);
      carver.medallion(0, 90, 9, trim, dyes.jade);
      // Only the right side is given here. The struts meet at (0, 28), where a bead later covers
      // the joint, and the tassels start close to the points of the canopy's hem.
      carver.mirrored(() => {
        carver.cord('M0 28L52 -8', dyes.brown, 2);
        for (const [x, y] of [
          [86, -8],
          [46, -2],
        ] as const)
          carver.tassel(x, y, 36, accent);
      });
      const canopy =
        'M0 -82C40 -74 78 -50 90 -8Q66 -18 46 -2Q22 -14 0 0Q-22 -14 -46 -2Q-66 -18 -90 -8C-78 -50 -40 -74 0 -82Z';
      carver.panel(canopy, main, { pattern: 'clouds', border: trim });
      carver.mirrored(() => carver.cord('M0 -80Q36 -54 46 -4', trim, 2.5));
      carver.medallion(0, -38, 16, trim, accent);
      carver.bead(0, -88, 8, trim);
      carver.bead(0, 28, 7, accent);
    }),

  pearl(carver, main, trim, accent) {
    // The flames go from the outside in, so the upright one is painted last and overlaps its
    // neighbours.
    for (const rotation of [-84, 84, -56, 56, -28, 28, 0])
      carver.at({ y: -4, rotation }, () =>
        carver.at({ y: -36, scale: 1.1, wide: rotation < 0 ? -1 : 1 }, () => {
          carver.panel(FLAME, dyes.red);
          carver.at({ scale: 0.55, x: 2, y: -3 }, () => carver.fill(FLAME, dyes.yellow));
        }),
      );
    // The flames are rooted 36 from the centre of this circle. Its radius of 46 covers their
    // roots, so it has to follow them.
    carver.panel(circle(0, -4, 46), main, { border: trim });
    carver.blush(-8, -14, 34, LAMP, 0.95);
    carver.line('M2 -6c-7 -6 -13 4 -6 8c10 6 20 -6 14 -15c-8 -12 -30 -8 -31 8c0 16 22 26 38 14', dyes.crimson, 3);
    const sea =
      'M-84 40C-96 16 -64 6 -58 26C-48 44 -22 50 0 44C22 50 48 44 58 26C64 6 96 16 84 40C76 76 40 92 0 92C-40 92 -76 76 -84 40Z';
    carver.panel(sea, accent, { pattern: 'waves', border: dyes.white });
  },

  fan: (carver, main, trim, accent) =>
    carver.at({ rotation: 20 }, () => {
      carver.striped('M0 30V92', dyes.brown, trim, 9, [3, 7]);
      carver.tassel(0, 84, 34, accent, -70);
      const leaf =
        'M0 44C-30 40 -50 16 -44 -6C-76 -26 -66 -92 -20 -96Q-6 -97 0 -88Q6 -97 20 -96C66 -92 76 -26 44 -6C50 16 30 40 0 44Z';
      // The veins cover the right half only and all start at x = 0. Mirroring supplies the left
      // half, and the midrib drawn afterwards hides the line where the halves meet.
      const veins = 'M0 24Q22 20 36 2M0 4Q26 -2 42 -20M0 -16Q32 -22 52 -44M0 -36Q28 -44 46 -68M0 -56Q16 -64 26 -84';
      carver.panel(leaf, main, { border: trim, inside: () => carver.mirrored(() => carver.line(veins, LAMP, 2.4)) });
      carver.cord('M0 40V-84', trim, 4);
      carver.medallion(0, 42, 14, trim, accent);
    }),

  gourd(carver, main, trim, accent) {
    carver.mirrored(() => {
      carver.cord('M24 -44C70 -70 84 -16 50 2', trim, 7);
      carver.tassel(68, -30, 44, dyes.red);
    });
    // The foot starts at y = 74 and the belly reaches down to 82, so the belly must be painted
    // after it to close the join.
    carver.panel('M-34 94L-24 74H24L34 94Z', trim, { pattern: 'mail' });
    carver.panel('M-18 -16C-76 -4 -74 82 0 82C74 82 76 -4 18 -16Z', main, { pattern: 'clouds', border: trim });
    carver.panel('M-12 -76C-46 -62 -42 -20 -16 -14H16C42 -20 46 -62 12 -76Z', main, {
      pattern: 'scales',
      border: trim,
    });
    // Covers the seam at the waist, where the belly begins at -16 and the upper bulb ends at -14.
    carver.band('M-22 -15H22', dyes.red, 9);
    carver.panel('M-20 -88H20L12 -74H-12Z', trim);
    carver.bead(0, -93, 7, accent);
    carver.medallion(0, 34, 25, trim, dyes.white);
    // The dark half of a yin and yang sign, centred on the medallion at (0, 34). A half circle of
    // radius 14 runs down the right side, then two of radius 7 climb back, the first bulging left
    // and the second right.
    carver.fill('M0 20a14 14 0 0 1 0 28a7 7 0 0 1 0 -14a7 7 0 0 0 0 -14Z', INK);
  },

  sword: (carver, main, trim, accent) =>
    carver.at({ rotation: 24 }, () => {
      carver.tassel(0, -92, 50, accent, -62);
      // The blade's square top at y = -36 lies beneath the guard, which is painted later and spans
      // about -56 to -22.
      carver.panel('M-17 -36H17L14 80L0 106L-14 80Z', main, { border: dyes.silver });
      carver.line('M0 -24L-5 -4L5 4L-5 26L5 34L0 60V84', LAMP, 2.4);
      carver.striped('M0 -88V-48', accent, trim, 12, [2.5, 5]);
      carver.mirrored(() => {
        carver.panel('M0 -54C16 -56 24 -48 34 -54C38 -66 54 -64 52 -50C48 -30 20 -34 0 -22Z', trim, {
          pattern: 'scales',
        });
        carver.bead(43, -53, 4, accent);
      });
      carver.medallion(0, -40, 13, trim, dyes.jade);
      carver.medallion(0, -92, 11, trim, accent);
    }),

  // `_trim` is not used, but it has to stay in the list because the accent is passed after it.
  stone(carver, main, _trim, accent) {
    // Listed from back to front: the outer pair, the inner pair, then the tall middle shard in the
    // artifact's own colour.
    const shards = [
      [-52, 0.66, dyes.jade],
      [52, 0.66, dyes.yellow],
      [-26, 0.86, accent],
      [26, 0.86, dyes.red],
      [0, 1.05, main],
    ] as const;
    // All shards turn about the same root at y = 62. The middle one is 150 * 1.05 = 157.5 long, so
    // its tip ends at -95.5, within the reach of 100.
    for (const [rotation, scale, color] of shards)
      carver.at({ y: 62, rotation, scale }, () => {
        const shard = 'M-12 0L-26 -104L0 -150L26 -104L12 0Z';
        // The pale overlay covers just the right half of the shard, which makes the middle line
        // look like a ridge between two facets.
        carver.panel(shard, color, { inside: () => carver.fill('M0 0V-150L26 -104L12 0Z', 'rgba(255,241,198,0.35)') });
        carver.line('M0 -146V0M-25 -104L0 -92L25 -104', LAMP, 1.8);
      });
    // Hides the common root of the shards, so it must come after them.
    cloudFoot(carver, 74, dyes.lilac);
    carver.flower(0, 54, 15, dyes.white);
  },

  zither: (carver, main, trim, accent) =>
    carver.at({ rotation: -38 }, () => {
      for (const x of [62, 76, 90]) carver.tassel(x, 22, 44, x === 76 ? dyes.red : accent, 38);
      const board =
        'M-104 -18Q-84 -25 -62 -25Q-54 -18 -44 -27L46 -33Q56 -24 66 -31H100Q108 0 100 31H66Q56 24 46 33L-44 27Q-54 18 -62 25Q-84 25 -104 18Q-110 0 -104 -18Z';
      carver.panel(board, main, { pattern: 'waves', border: trim });
      carver.fill('M-92 -11L82 -19V19L-92 11Z', 'rgba(33,19,14,0.6)');
      // The strings fan out from left to right, 3 apart at one end and 5.4 at the other. The
      // outermost runs from 9 to 16.2 off the middle, which stays inside the dark inlay. The two
      // bands that follow cover the ends.
      for (const string of [-3, -2, -1, 0, 1, 2, 3]) carver.line(`M-94 ${string * 3}L84 ${string * 5.4}`, LAMP, 1.3);
      carver.band('M84 -24V24', accent, 8);
      carver.band('M-94 -13V13', accent, 6);
      for (const x of [-30, -6, 18]) carver.bead(x, -22, 3, dyes.white);
    }),

  mirror(carver, main, trim, accent) {
    carver.panel('M-10 40H10L18 76H-18Z', trim);
    cloudFoot(carver, 80, main);
    carver.mirrored(() => carver.tassel(66, 14, 48, accent));
    // With a radius of 62 and this shift of -22, the disc's lowest point is at y = 40, exactly
    // where the stand begins.
    carver.at({ y: -22 }, () => {
      // The crests start 54 from the centre, inside the disc's radius of 62, so the disc has to be
      // painted over their lower edges.
      ring(8, (rotation) =>
        carver.at({ rotation }, () => carver.panel('M-26 -54C-28 -72 -8 -70 0 -80C8 -70 28 -72 26 -54Z', trim)),
      );
      carver.panel(circle(0, 0, 62), main);
      // Even places get a broken outer line over a solid inner one, and odd places the reverse.
      // The marks lie 50 to 55 from the centre, between the silver face at 43 and the rim at 62.
      ring(8, (rotation, index) =>
        carver.at({ rotation }, () =>
          carver.line(index % 2 ? 'M-9 -55H9M-8 -50h6m4 0h6' : 'M-9 -55h7m4 0h7M-8 -50H8', LAMP, 2.2),
        ),
      );
      carver.panel(circle(0, 0, 43), dyes.silver, { border: trim });
      carver.blush(0, 0, 38, '#ffffff', 0.9);
      carver.fill(petals(12, 10, 26, 0.3), dyes.orange);
      carver.bead(0, 0, 11, accent);
    });
  },

  pagoda(carver, main, trim, accent) {
    cloudFoot(carver, 84, dyes.white);
    // Built from the ground up, so each storey's wall covers the top of the roof below. Storeys
    // are 37 apart and a roof rises to 40 above its storey's base, which gives an overlap of 3.
    for (let storey = 0; storey < 4; storey++) {
      // The half width shrinks from 40 at the bottom to 19 at the top, while the base climbs from
      // y = 70 to y = -41.
      const half = 40 - storey * 7;
      const y = 70 - storey * 37;
      carver.panel(`M${-half} ${y}V${y - 26}H${half}V${y}Z`, main, { pattern: 'mail' });
      carver.panel(`M-7 ${y}v-11a7 7 0 0 1 14 0v11Z`, LAMP);
      const eave = half + 26;
      // The eaves turn up at the tips. For the lowest storey, the tips are at x = -66 and 66 and y
      // = 38, the flat top is at y = 30 and the underside at y = 49, which overlaps the wall that
      // starts at 44.
      carver.panel(
        `M${-eave} ${y - 32}Q${-half} ${y - 26} ${8 - half} ${y - 40}H${half - 8}Q${half} ${y - 26} ${eave} ${y - 32}Q${eave - 6} ${y - 20} ${half} ${y - 21}H${-half}Q${6 - eave} ${y - 20} ${-eave} ${y - 32}Z`,
        accent,
      );
      carver.band(`M${-half} ${y - 22}H${half}`, trim, 3);
      carver.mirrored(() => carver.bead(eave - 3, y - 20, 4, trim));
    }
    // The top roof ends at y = -81, so a spire based at -80 closes it. Changing the number or
    // spacing of the storeys means moving this and the bead too.
    carver.panel('M-9 -80L0 -102L9 -80Z', trim);
    carver.bead(0, -85, 7, dyes.red);
  },

  axe: (carver, main, trim, accent) =>
    carver.at({ rotation: -20, x: -4 }, () => {
      carver.striped('M0 -80V94', dyes.crimson, trim, 11, [3, 12]);
      carver.panel('M-8 -80L0 -106L8 -80Z', main);
      carver.panel('M-6 -58Q-30 -58 -46 -76Q-58 -40 -46 -14Q-30 -30 -6 -30Z', main, { border: trim });
      carver.panel('M6 -62Q36 -60 56 -94C104 -62 104 0 54 28Q42 -20 6 -24Z', main, { pattern: 'clouds', border: trim });
      carver.line('M64 -78C92 -52 92 -10 62 12', '#ffffff', 3);
      carver.tassel(-4, -22, 52, accent, 24);
      // Sits over the gap between the two blades, whose inner edges are at x = -6 and x = 6.
      carver.medallion(0, -44, 19, trim, accent);
      carver.medallion(0, 94, 9, trim, accent);
    }),

  bell(carver, main, trim, accent) {
    // The handle's ends at y = -62 and the top of the tassel at 56 lie behind the body, which is
    // why both are drawn before it.
    carver.cord('M-16 -62C-34 -104 34 -104 16 -62', trim, 9);
    carver.tassel(0, 56, 44, accent);
    const body =
      'M-30 -66H30C56 -58 50 14 62 36Q70 52 80 60Q60 72 42 58Q22 74 0 60Q-22 74 -42 58Q-60 72 -80 60Q-70 52 -62 36C-50 14 -56 -58 -30 -66Z';
    carver.panel(body, main, { pattern: 'clouds', border: trim });
    carver.band('M-44 -42Q0 -34 44 -42', trim, 7);
    carver.band('M-58 32Q0 42 58 32', trim, 7);
    carver.mirrored(() => {
      for (const y of [-20, -2, 16]) carver.bead(37, y, 4.5, trim);
    });
    carver.medallion(0, -1, 23, trim, accent);
    carver.bead(0, -92, 7, accent);
  },
} satisfies Record<string, Figure>;

export type Shape = keyof typeof figures;

/** Draws an artifact. A transformed one is gilded with a crimson trim, and its own colour moves to the accent. */
export function carveArtifact(carver: Carver, shape: Shape, [main, trim, accent]: Dyes, isHx: boolean): void {
  // The trim and accent of the artifact's own dyes are dropped here. The staff, dyed green, gold
  // and red, becomes gold, crimson and green.
  if (isHx) figures[shape](carver, dyes.gold, dyes.crimson, dyes[main]);
  else figures[shape](carver, dyes[main], dyes[trim], dyes[accent]);
}

/**
 * Half the side of the halo's picture as well as the radius of its glow, so whatever the halo
 * draws has to stay within it.
 */
export const HALO_REACH = 124;

/**
 * The ring that turns behind an artifact: clouds around a circle, or a wheel of fire once the artifact is transformed.
 */
export function carveHalo(carver: Carver, color: string, isHx: boolean): void {
  carver.blush(0, 0, HALO_REACH, LAMP, 0.9);
  if (!isHx) {
    // The suffix is a hex alpha, 99 for 60% and 55 for a third, so `color` must be written as #
    // and six hex digits.
    carver.line(circle(0, 0, 98), `${color}99`, 2.5);
    carver.line(circle(0, 0, 90), `${color}55`, 1.2);
    ring(8, (rotation) => carver.at({ rotation }, () => carver.cloud(0, -106, 0.9, color)));
    return;
  }
  // A flame rooted 90 out and scaled by 0.6 has its tip about 122.6 from the centre, just inside
  // `HALO_REACH`. Larger flames would be cut off at the turn.
  ring(14, (rotation) =>
    carver.at({ rotation }, () =>
      carver.at({ y: -90, scale: 0.6 }, () => {
        carver.panel(FLAME, dyes.red);
        carver.at({ scale: 0.55, x: 2, y: -3 }, () => carver.fill(FLAME, dyes.yellow));
      }),
    ),
  );
  // Follows the same radius at which the flames are rooted, and is painted last to cover their
  // roots.
  carver.band(circle(0, 0, 90), color, 5);
}
