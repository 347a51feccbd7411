/** Weapons point straight up from the grip at (0, 0), with their edge to the right. */
import { darken, lighten } from '../palette';
import { beastMask } from './body';
import { type Carver, INK, LAMP } from './Carver';
import type { Look } from './look';
import { circle } from './patterns';
import { dyes, type Weapon } from './recipe';

/**
 * Draws one object around the grip at (0, 0). Negative y lies towards the far end, so a tip at y =
 * -146 is 146 from the hand. A painter returns nothing and draws straight onto the carver, so the
 * order of its calls decides what covers what.
 */
type Painter = (carver: Carver, look: Look) => void;

const { gold, brown, black, white, red, jade } = dyes;
const STEEL = '#dde7e6';
/**
 * The horns lie at (0, -30) and (0, 30) and the belly bulges to about x = 22. The point given to
 * `at` is therefore the middle of the line between the horns, not the middle of the steel.
 */
const CRESCENT = 'M0 -30C16 -20 16 20 0 30C26 26 32 -26 0 -30Z';

/**
 * `top` is negative and `bottom` positive. The gold spike adds another 18 below `bottom`, so a
 * shaft with a `bottom` of 22 ends at 40.
 */
function shaft(carver: Carver, top: number, bottom: number, color: string): void {
  carver.striped(`M0 ${bottom}V${top}`, color, gold, 5, [3, 21]);
  carver.panel(`M-5 ${bottom}H5L0 ${bottom + 18}Z`, gold);
}

/** A long shaft with a `head`. The point (0, 0) in the drawing of the head is where the shaft ends. */
const polearm =
  (head: Painter): Painter =>
  (carver, look) => {
    // The shaft runs to -150 but the head starts at -140, so the two overlap by 10 and no gap
    // shows at the joint.
    shaft(carver, -150, 150, darken(dyes.crimson, 0.1));
    carver.at({ y: -140 }, () => head(carver, look));
  };

function spearTassel(carver: Carver, { accent }: Look): void {
  // The upright tassel comes last, so that it hangs over the two slanted ones.
  for (const rotation of [24, -24, 0]) carver.tassel(0, 0, 36, accent, rotation);
}

/**
 * Must follow the blade: the guard spans y = -22 to -8 and covers the blade's blunt end at -14.
 */
function hilt(carver: Carver, { accent }: Look): void {
  carver.tassel(0, 22, 26, accent, 14);
  carver.striped('M0 20V-12', black, gold, 6, [2, 4]);
  carver.panel('M-17 -20Q-8 -14 0 -22Q8 -14 17 -20Q16 -8 0 -9Q-16 -8 -17 -20Z', gold);
}

const sword: Painter = (carver, look) => {
  carver.panel('M-7 -14L-6 -128L0 -146L6 -128L7 -14Z', STEEL);
  carver.line('M0 -22V-126', look.border, 4);
  hilt(carver, look);
};

const sabre: Painter = (carver, look) => {
  const blade = 'M-6 -14C-4 -60 -6 -92 -14 -116L-8 -118L-18 -146C14 -128 22 -84 8 -14Z';
  // The coloured line follows the back of the blade, only 2 further in, but is 7 wide. Drawn as an
  // ordinary line it would stick out 1.5 past the back, so it belongs to the panel's `inside`.
  carver.panel(blade, STEEL, { inside: () => carver.line('M-4 -14C-2 -60 -4 -92 -12 -118', look.border, 7) });
  carver.cloud(4, -92, 0.55, look.border);
  hilt(carver, look);
};

const handAxe: Painter = (carver, look) => {
  shaft(carver, -104, 22, black);
  carver.panel('M0 -140L8 -114L0 -102L-8 -114Z', STEEL);
  // The two cords lie 11 above and 11 below y = -81, the middle of the crescent that they tie to
  // the shaft. Move them together with it.
  carver.cord('M0 -92H26M0 -70H26', gold);
  carver.at({ x: 16, y: -81, scale: 1.15 }, () => carver.panel(CRESCENT, STEEL));
  carver.tassel(-3, -66, 26, look.accent, 20);
};

const handHalberd: Painter = (carver, look) => {
  shaft(carver, -104, 22, black);
  carver.panel('M0 -146L9 -112L0 -98L-9 -112Z', STEEL);
  carver.cord('M0 -92H26M0 -70H26', gold);
  // Turned round, the crescent has its belly towards the shaft, at about 40 - 22 = 18, where the
  // cords of length 26 overlap it. The horns point away.
  carver.at({ x: 40, y: -81, wide: -1 }, () => carver.panel(CRESCENT, STEEL));
  carver.tassel(-3, -62, 30, look.accent, 20);
};

const hammer: Painter = (carver, look) => {
  shaft(carver, -70, 20, black);
  carver.panel('M-7 -120L0 -136L7 -120Z', STEEL);
  // Four curves that bulge 11 and 21 to either side make the flat disc look like a ribbed ball.
  // They run from -124 to -64, 1 past the disc at both ends, and so are painted inside it.
  const ribs = () => carver.line('M0 -124Q-22 -94 0 -64Q22 -94 0 -124M0 -124Q-42 -94 0 -64Q42 -94 0 -124', INK, 1.4);
  carver.panel(circle(0, -94, 29), gold, { inside: ribs });
  carver.band('M-27 -94H27', look.accent, 6);
};

const shield: Painter = (carver, look) => {
  carver.panel(circle(0, 0, 44), look.main, { pattern: 'waves', border: look.border });
  carver.at({ scale: 1.25 }, () => beastMask(carver, gold));
};

/** Where the string is tied to the bow: 92 to either side of the grip, and 33 behind it. */
export const BOW = { tipX: 92, tipY: 33 };

/** Half a bowstring. It runs to the right from the point where it is tied to the bow. */
export const bowstring: Painter = (carver) => carver.cord(`M0 0H${BOW.tipX}`, LAMP, 0.6);

/** A bow that shoots upwards. Its string is a separate piece. */
const bow: Painter = (carver, look) => {
  // Only the right half is described. `BOW` holds the point near the lowest part of this curve
  // where the string is tied, so a change to the curve's end needs a change there too.
  carver.mirrored(() => {
    carver.striped('M0 0C24 -10 52 -6 70 18C78 30 92 38 104 26', dyes.crimson, gold, 6.5, [3, 13]);
    carver.bead(104, 26, 4, gold);
  });
  // Covers the seam at x = 0 where the two halves meet.
  carver.cord('M-10 -2H10', look.border, 9);
};

const arrow: Painter = (carver, { accent }) => {
  carver.cord('M0 6V-146', dyes.hide, 2.2);
  carver.panel('M0 -166L7 -142L0 -146L-7 -142Z', STEEL);
  carver.mirrored(() => carver.panel('M1 -20L8 -10V8L1 0Z', accent));
};

const featherFan: Painter = (carver, look) => {
  carver.cord('M0 14V-24', brown, 5);
  // The outer feathers come first and the middle one last, so each pair overlaps the pair outside
  // it. The scale shortens the outer ones: at 36 degrees it is 1 - 36 / 150 = 0.76, which makes a
  // feather of 86 about 65 long.
  for (const rotation of [-36, 36, -24, 24, -12, 12, 0]) {
    carver.at({ y: -18, rotation, scale: 1 - Math.abs(rotation) / 150 }, () => {
      const tip = () => carver.blush(0, -86, 26, black, 0.9);
      carver.panel('M0 0C-12 -30 -15 -66 0 -86C15 -66 12 -30 0 0Z', look.paint === 'sly' ? dyes.grey : white, {
        inside: tip,
      });
      carver.line('M0 -6V-74', INK, 0.9);
    });
  }
  carver.medallion(0, -24, 11, gold, look.accent);
  carver.tassel(0, 14, 22, look.accent);
};

const silkFan: Painter = (carver, look) => {
  carver.cord('M0 16V-24', brown, 3.5);
  carver.panel(circle(0, -54, 33), white, { border: look.border });
  carver.line('M-14 -36Q0 -46 10 -68', dyes.green, 2);
  carver.flower(-6, -54, 11, dyes.pink);
  carver.flower(11, -65, 7, red);
  carver.tassel(0, 16, 26, look.accent);
};

const foldingFan: Painter = (carver, look) => {
  for (let rotation = -54; rotation <= 54; rotation += 18) {
    carver.at({ rotation }, () => {
      carver.cord('M0 8V-34', brown, 2);
      // The leaves stand at -54, -36, -18, 0, 18, 36 and 54 degrees. Multiples of 36 leave no
      // remainder and get the tint, so white and tinted leaves alternate, with white at both ends.
      carver.panel('M-5 -30L-12 -76L0 -80L12 -76L5 -30Z', rotation % 36 ? white : lighten(look.border, 0.3));
      carver.fill(circle(0, -66, 2.6), look.main);
    });
  }
  carver.tassel(0, 10, 22, look.accent);
};

const staff: Painter = (carver, look) => {
  shaft(carver, -120, 130, brown);
  carver.blush(0, -152, 44, look.accent, 0.5);
  // Each half of the ring stops at x = 10 on its side, which leaves the ring open at the top.
  carver.mirrored(() => {
    carver.band('M0 -120C40 -126 40 -170 10 -188', gold, 6);
    carver.tassel(27, -138, 34, look.accent, -6);
  });
  carver.medallion(0, -152, 15, look.border, look.accent);
};

const gourdStaff: Painter = (carver, look) => {
  carver.cord('M0 150C4 80 -5 0 1 -100C4 -140 -8 -166 -26 -160C-38 -154 -32 -140 -24 -144', brown, 6);
  carver.line('M-28 -146V-124', red, 2);
  carver.panel(
    'M-31 -126C-46 -120 -42 -106 -36 -103C-58 -92 -48 -68 -28 -68C-8 -68 2 -92 -20 -103C-14 -106 -10 -120 -25 -126Z',
    dyes.orange,
  );
  carver.cord('M-36 -103H-20', red, 3);
  carver.flower(-28, -85, 7, look.main);
};

const lantern: Painter = (carver, look) => {
  carver.cord('M0 18V-84Q2 -112 36 -108V-92', brown, 3.5);
  carver.blush(36, -66, 50, '#ffd76a', 0.7);
  carver.tassel(36, -42, 28, look.accent);
  // The ribs run from -90 to -42, 1 past the paper ball at both ends, so they are painted inside
  // it. The gold caps at -89 and -43 then cover the places where they meet.
  const light = () => {
    carver.blush(36, -66, 22, '#fff0a0', 1);
    carver.line('M36 -90Q20 -66 36 -42Q52 -66 36 -90M30 -90Q4 -66 30 -42M42 -90Q68 -66 42 -42', dyes.crimson, 1.1);
  };
  carver.panel(circle(36, -66, 23), red, { inside: light });
  carver.cord('M28 -89H44M28 -43H44', gold);
};

const lotus: Painter = (carver) => {
  carver.cord('M0 24Q-6 -20 0 -60M-2 -10Q10 -22 22 -28', dyes.green, 3);
  carver.panel('M6 -30Q22 -48 44 -30Q26 -18 6 -30Z', jade, { pattern: 'waves' });
  carver.blush(0, -80, 46, '#ffe9b0', 0.6);
  for (const rotation of [-68, 68, -36, 36, 0]) {
    carver.at({ y: -58, rotation }, () =>
      carver.panel('M0 0C-18 -12 -12 -34 0 -44C12 -34 18 -12 0 0Z', dyes.pink, {
        inside: () => carver.blush(0, -6, 28, white, 1),
      }),
    );
  }
};

const scroll: Painter = (carver, look) => {
  // Counts down so that the slip nearest the hand is painted last and lies on top. Each slip is 9
  // further out and sags with the square of its number: the last is 45 out and 7.5 lower.
  for (let slip = 5; slip >= 0; slip--) {
    carver.at({ x: slip * 9, y: slip * slip * 0.3 }, () => {
      carver.panel('M-4 -66H5V8H-4Z', lighten(dyes.hide, 0.3));
      carver.line('M-1 -46h3m-3 6l3 2m-3 5h3m-1 5v5m-2 5h3', INK, 1.2);
    });
  }
  // The threads cross all the slips and so come after the loop. They drop by 8 over their length
  // to follow the sag.
  carver.line('M-4 -56Q26 -56 50 -48M-4 -4Q26 -4 50 4', red, 2);
  carver.tassel(50, 4, 22, look.accent);
};

const flute: Painter = (carver, look) => {
  carver.tassel(2, -84, 34, look.accent, -20);
  carver.band('M0 30V-92', jade, 6);
  carver.cord('M-3 -80H3M-3 20H3', gold, 3);
};

const glaive = polearm((carver, look) => {
  const blade = 'M-6 0L-8 -34L-26 -44L-10 -54C-12 -78 -20 -98 -34 -118C14 -104 38 -56 12 0Z';
  carver.tassel(-23, -44, 30, look.accent, 8);
  carver.panel(blade, STEEL, {
    // At the left the scales run far beyond the blade's back and need to be cut off by it. At the
    // right they stop short of the edge, which leaves a strip of bare steel.
    inside: () => carver.panel('M-30 4H4C20 -44 6 -86 -34 -116Z', jade, { pattern: 'scales' }),
  });
  carver.at({ x: 2, y: 2, scale: 0.7 }, () => beastMask(carver, gold));
});

const halberd = polearm((carver, look) => {
  spearTassel(carver, look);
  carver.cord('M0 0V-66M-24 -46H24M-24 -22H24', gold);
  carver.panel('M0 -114L9 -76L0 -60L-9 -76Z', STEEL);
  carver.mirrored(() => carver.at({ x: 40, y: -34, wide: -1 }, () => carver.panel(CRESCENT, STEEL)));
  carver.bead(0, -34, 6, red);
});

const axe = polearm((carver, look) => {
  carver.panel('M0 -80L8 -54L0 -44L-8 -54ZM-4 -36L-30 -30L-4 -16Z', STEEL);
  const blade = 'M0 -40C16 -40 28 -50 34 -68C62 -48 62 -2 34 18C28 0 16 -12 0 -12Z';
  // The patterned disc ends at x = 4 + 38 = 42, while the blade's edge bulges to about 55, so the
  // cutting edge stays plain steel.
  carver.panel(blade, STEEL, { inside: () => carver.panel(circle(4, -25, 38), look.border, { pattern: 'clouds' }) });
  carver.medallion(0, -26, 12, gold, look.accent);
  carver.tassel(0, -10, 32, look.accent, 16);
});

const club = polearm((carver, look) => {
  spearTassel(carver, look);
  carver.mirrored(() => {
    // Gives spikes at -66, -50, -34 and -18 on each side. Their roots at x = 10 are hidden by the
    // body, which is therefore painted after them.
    for (let y = -66; y < -4; y += 16) carver.panel(`M10 ${y - 6}L29 ${y}L10 ${y + 6}Z`, STEEL);
  });
  carver.panel('M-7 -78L0 -100L7 -78Z', STEEL);
  carver.panel('M0 -84C22 -80 20 -20 9 2H-9C-20 -20 -22 -80 0 -84Z', black, { pattern: 'mail', border: gold });
});

/**
 * Builds a whole spear from the outline of its blade, whose foot must lie at (0, 0). The tassels
 * come last and cover the joint with the shaft.
 */
const spearWith = (blade: string) =>
  polearm((carver, look) => {
    carver.panel(blade, STEEL);
    carver.line('M0 -8V-60', dyes.teal, 1.2);
    spearTassel(carver, look);
  });

/**
 * Both painters use their own grip as (0, 0), so the same painter can serve either hand, as the
 * twin weapons do.
 */
interface Arms {
  /** Paints the weapon in the near hand. */
  main: Painter;
  /** Paints the thing in the far hand. Without this function, the far hand is empty and points. */
  off?: Painter;
  /** The length of the weapon from the grip to its far end. */
  reach: number;
}

/**
 * `reach` is written by hand and roughly follows the topmost point of the drawing, so check it
 * after changing a path. For the feather fan it is 18 + 86 = 104, and for the spear 140 + 84 =
 * 224, entered as 225. The bow is the odd one: its main hand holds the arrow, and the bow itself
 * is in the far hand.
 */
export const weapons: Record<Weapon, Arms> = {
  glaive: { main: glaive, reach: 250 },
  halberd: { main: halberd, reach: 250 },
  axe: { main: axe, reach: 215 },
  club: { main: club, reach: 235 },
  spear: { main: spearWith('M0 -84C4 -60 14 -36 11 -26L3 -12V0H-3V-12L-11 -26C-14 -36 -4 -60 0 -84Z'), reach: 225 },
  serpentSpear: {
    main: spearWith(
      'M-4 0C-16 -14 2 -24 -8 -38C-16 -52 2 -60 -6 -74L-11 -98L1 -84L12 -98C16 -74 0 -66 8 -52C16 -38 0 -30 8 -16Q10 -8 4 0Z',
    ),
    reach: 235,
  },
  sword: { main: sword, reach: 146 },
  sabre: { main: sabre, reach: 146 },
  sabreAndShield: { main: sabre, off: shield, reach: 146 },
  twinSwords: { main: sword, off: sword, reach: 146 },
  twinSabres: { main: sabre, off: sabre, reach: 146 },
  twinAxes: { main: handAxe, off: handAxe, reach: 140 },
  twinHalberds: { main: handHalberd, off: handHalberd, reach: 146 },
  twinHammers: { main: hammer, off: hammer, reach: 136 },
  bow: { main: arrow, off: bow, reach: 124 },
  featherFan: { main: featherFan, reach: 104 },
  silkFan: { main: silkFan, reach: 90 },
  foldingFan: { main: foldingFan, reach: 82 },
  staff: { main: staff, reach: 190 },
  gourdStaff: { main: gourdStaff, reach: 165 },
  lantern: { main: lantern, reach: 112 },
  lotus: { main: lotus, reach: 104 },
  scroll: { main: scroll, reach: 70 },
  flute: { main: flute, reach: 96 },
};
