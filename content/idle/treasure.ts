/** The idle chest and the loot around it. Everything stands on the origin. */
import { type Context, isolated } from '#content/art/canvas';
import type { Layer } from '#content/art/effect/index';
import { placed, wash } from '#content/art/landscape/index';
import { cloud, EDGE, goldEdge, goldLeaf, keyFret, lacquer, stud } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, outline, rounded, strokeShape } from '#content/art/shapes';
import type { SeededRandom } from '#framework/util/SeededRandom';

/**
 * `top` and `bottom` should span the height of the path, since the gold gradient runs between
 * them.
 */
function gilded(context: Context, data: string, top: number, bottom: number): void {
  const shape = outline(data);
  fillShape(context, shape, goldLeaf(context, top, bottom));
  strokeShape(context, shape, EDGE, 1.2);
}

function coin(context: Context, x: number, y: number, turn: number, tilt: number): void {
  isolated(context, () => {
    context.translate(x, y);
    context.rotate(turn);
    // Flattens the coin along its own axis before the turn is applied, so it looks like a disc
    // seen at a slant. A tilt of 1 faces the viewer.
    context.scale(1, tilt);
    fillShape(context, disc(0, 0, 9), goldLeaf(context, -9, 9));
    strokeShape(context, disc(0, 0, 9), '#6a4210', 1.2);
    fillShape(context, rounded(-2.5, -2.5, 5, 5, 0), '#5a3410');
  });
}

function ingot(context: Context, x: number, y: number, scale: number): void {
  placed(context, x, y, scale, () => {
    // The dome goes first, so that the boat-shaped body covers its lower edge.
    gilded(context, 'M-9-12a9 9 0 0 1 18 0z', -22, -8);
    gilded(context, 'M-20-18Q0-6 20-18Q17 0 9 0H-9Q-17 0-20-18z', -16, 2);
  });
}

function pile(context: Context, random: SeededRandom, width: number, height: number): void {
  // Rows are laid from the top down, so lower coins overlap those above them as if they lay
  // nearer.
  for (let level = height; level >= 0; level -= 6) {
    // The extra 8 keeps the top row from shrinking to nothing, and prevents a division by zero for
    // a height of 0. For a heap 250 wide and 50 high, half the row is about 17 at the top and 121
    // at the lowest level.
    const half = (width / 2) * (1 - level / (height + 8));
    for (let x = -half; x <= half; x += 11) {
      coin(context, x + random.between(-3, 3), -level - 5, random.between(-0.5, 0.5), random.between(0.5, 0.9));
    }
  }
}

/** A heap of coins with ingots on it. */
export const heap = (width: number, height: number, ingots: number): Layer => ({
  reach: [width / 2 + 24, height + 30, width / 2 + 24, 8],
  paint(context, _time, random) {
    pile(context, random, width, height);
    for (let count = 0; count < ingots; count++) {
      // Gives the centre of each ingot's share of the width, between -0.5 and 0.5. With 6 ingots
      // on a heap 250 by 50, the outermost sits about 94 to the side and 6 up, and the innermost
      // pair about 29 up, so they follow the slope.
      const across = (count + 0.5) / ingots - 0.5;
      ingot(context, across * width * 0.9, -height * (0.7 - Math.abs(across) * 1.4), random.between(0.85, 1.1));
    }
  },
});

/** A sack of money for grain, with a red seal. */
export const sack = (cloth: string): Layer => ({
  reach: [40, 84, 40, 6],
  paint(context) {
    const body = outline('M-12-58Q-40-36-34-10Q-30 2 0 2Q30 2 34-10Q40-36 12-58L22-76Q10-70 0-78Q-10-70-22-76z');
    lacquer(context, body, -78, 2, cloth);
    strokeShape(context, body, EDGE, 1.6);
    // The band covers the neck, where the outline is narrowest at y -58.
    gilded(context, 'M-14-61H14V-55H-14z', -61, -55);
    fillShape(context, outline('M0-44L17-27L0-10L-17-27z'), '#c8322a');
    coin(context, 0, -27, 0, 1);
  },
});

/** A treasure chest. `lift` says how far the lid is open (0 to 1) at each moment of the effect. */
export const chest = (lift: (time: number) => number): Layer => ({
  reach: [96, 160, 96, 12],
  paint(context, time, random) {
    const open = lift(time);
    wash(context, [0, 0], [90, 11], palette.ink, 0.6);
    isolated(context, () => {
      // The lid is drawn with its lower edge at 0, which rests on the body's top at -58. Fully
      // open, that edge rises to -80 and the lid is stretched to 1.25 of its height.
      context.translate(0, -58 - open * 22);
      context.scale(1, 1 + open * 0.25);
      const lid = outline('M-68 0V-12Q-66-40-40-42H40Q66-40 68-12V0z');
      lacquer(context, lid, -42, 0, '#a82820');
      for (const side of [-1, 1]) cloud(context, side * 22, -22, side * 30);
      goldEdge(context, lid, -42, 0);
      for (const x of [-52, 44]) gilded(context, `M${x} 0V-39h8V0z`, -40, 0);
    });
    // The check is needed because even a pile of height 0 lays one row of coins. Glow and coins
    // come after the lid but before the body, so the treasure seems to rise from inside.
    if (open > 0) {
      wash(context, [0, -72], [92, 76 * open], '#fff0b0', 0.95);
      placed(context, 0, -54, 1, () => pile(context, random, 112, 22 * open));
    }
    const body = rounded(-66, -58, 132, 56, 4);
    lacquer(context, body, -58, 0);
    keyFret(context, -62, -19, 124, 10, withAlpha(palette.gold, 0.8));
    goldEdge(context, body, -58, 0);
    // The same two x values are used for the lid, so the straps line up when it is closed. Each is
    // 8 wide, and the studs sit on its middle at `x + 4`.
    for (const x of [-52, 44]) {
      gilded(context, `M${x}-58V-2h8V-58z`, -58, 0);
      for (const y of [-46, -30, -14]) stud(context, x + 4, y, 2);
    }
    // The clasp reaches from -68 to -28 across the joint of lid and body, so it has to be painted
    // after both.
    gilded(context, 'M0-68Q22-68 17-50Q12-36 0-28Q-12-36-17-50Q-22-68 0-68z', -68, -28);
    fillShape(context, outline('M-2-50a4 4 0 1 1 4 0l1 9h-6z'), EDGE);
  },
});

/** Coins that leap from the origin and fall. */
export const coinFountain = (width: number, height: number): Layer => ({
  reach: [width / 2 + 10, height + 10, width / 2 + 10, 10],
  paint(context, time, random) {
    // Full strength until time 0.75, then a fade to nothing at 1. Multiplying keeps any
    // transparency that the caller has set.
    context.globalAlpha *= Math.min(1, (1 - time) * 4);
    for (let count = 0; count < 18; count++) {
      // These values are drawn anew at each moment. A coin keeps its path through the effect only
      // if `random` starts from the same state each time.
      const reach = random.between(-0.5, 0.5) * width;
      // The top of the arc. The factor 4 * time * (1 - time) is 0 at the start and the end and 1
      // at time 0.5.
      const peak = random.between(0.45, 1) * height;
      coin(
        context,
        reach * time,
        -peak * 4 * time * (1 - time),
        count,
        0.3 + 0.7 * Math.abs(Math.cos(time * 9 + count)),
      );
    }
  },
});
