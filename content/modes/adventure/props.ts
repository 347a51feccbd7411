/** The objects of the adventure modes: the wheel, the die, the stepping stones, and the mine's rocks and carts. */
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import type { Layer } from '#content/art/effect/index';
import { easeOut, TURN } from '#content/art/effect/layer';
import { glint } from '#content/art/effect/strokes';
import * as land from '#content/art/landscape/index';
import { goldEdge, goldLeaf, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, mix, palette, withAlpha } from '#content/art/palette';
import { disc, dropShadow, fillShape, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import * as wood from '#content/hub/town/carpentry';
import { BOXES } from '#modes/adventure/hunt/huntRules';
import { FIELD_SIZE, WHEEL } from '#modes/adventure/paintings';

/** A diviner's compass with a sector for each box. */
export function wheel(color: string) {
  // Four units stay free around the rim, so that the gold edge, which straddles the circle, is not
  // cut off by the picture.
  const radius = WHEEL.size / 2 - 4;
  const paint = (context: Context) => {
    context.translate(WHEEL.size / 2, WHEEL.size / 2);
    lacquer(context, disc(0, 0, radius), -radius, radius, darken(color, 0.25));
    for (let box = 0; box < BOXES; box++)
      isolated(context, () => {
        // Box 0 sits at the top and the others follow clockwise. `isolated` keeps the rotation of
        // one box from adding to the next.
        context.rotate((box * TURN) / BOXES);
        const sector = outline('M0 0');
        // The sector is centred on the upward direction and spans one eighth of a turn, a
        // sixteenth to each side. This fits a BOXES of 8; another count would leave gaps or
        // overlaps.
        sector.arc(0, 0, radius - 16, -TURN / 4 - TURN / 16, -TURN / 4 + TURN / 16);
        sector.closePath();
        const shade = box % 2 ? color : '#e8cc90';
        fillShape(context, sector, radial(context, 0, 0, radius, [lighten(shade, 0.5), lighten(shade, 0.2), shade]));
        strokeShape(context, sector, palette.gold, 2);
        // Half a sector further on lies the border with the next box, and there the stud goes, 8
        // inside the outer edge and so in the middle of the 16-wide rim.
        context.rotate(TURN / 16);
        stud(context, 0, 8 - radius, 5);
      });
    for (const ring of [radius, radius - 16]) goldEdge(context, disc(0, 0, ring), -ring, ring, 3);
    // The hub is painted after the sectors because they all run to the centre, and it hides the
    // points where they meet.
    lacquer(context, disc(0, 0, 108), -108, 108, '#3a2620');
    // The light is centred 20 above the middle, and its radius of 90 just reaches the lower edge
    // of the disc, 70 below the middle.
    fillShape(context, disc(0, 0, 70), radial(context, 0, -20, 90, ['#b8dcc4', wood.paints.bronze, '#24483c']));
    for (const ring of [108, 70]) goldEdge(context, disc(0, 0, ring), -ring, ring, 3);
    for (const [index, word] of [...'离坤兑乾坎艮震巽'].entries()) {
      // Sine and negative cosine place the words clockwise from the top, with 离 above and 坎 below.
      // The radius of 89 is halfway between the rings at 70 and 108. The words are moved but not
      // rotated, so they all stay upright.
      const angle = (index * TURN) / BOXES;
      lettering(context, word, Math.sin(angle) * 89, -Math.cos(angle) * 89, { size: 26 });
    }
  };
  return draw(WHEEL.size, WHEEL.size, paint, 1.5);
}

/** The wheel's needle. It points up from the middle of the picture. */
export const needle = () =>
  draw(
    64,
    240,
    (context) => {
      // This outline is for the shadow. Its two arcs bulge around the hub, so needle and hub cast
      // one shadow together instead of the hub's falling on the needle.
      const shape = outline(
        'M32 4L46 46L37 42L42 104A19 19 0 0 1 42 136L48 170L32 160L16 170L22 136A19 19 0 0 1 22 104L27 42L18 46Z',
      );
      dropShadow(context, shape);
      wood.inked(
        context,
        'M32 4L46 46L37 42L42 104L48 170L32 160L16 170L22 104L27 42L18 46Z',
        goldLeaf(context, 4, 170),
        2,
      );
      // The hub is at (32, 120), the exact middle of the 64 x 240 picture, so turning the picture
      // about its centre leaves the hub in place.
      lacquer(context, disc(32, 120, 18), 102, 138);
      goldEdge(context, disc(32, 120, 18), 102, 138, 2);
      stud(context, 32, 120, 6);
    },
    2,
  );

type Vector = [x: number, y: number, z: number];

// biome-ignore format: the pips of each face, across and down
const PIPS = [[], [[0, 0]], [[-1, -1], [1, 1]], [[-1, -1], [0, 0], [1, 1]], [[-1, -1], [1, -1], [-1, 1], [1, 1]],
  [[-1, -1], [1, -1], [0, 0], [-1, 1], [1, 1]], [[-1, -1], [1, -1], [-1, 0], [1, 0], [-1, 1], [1, 1]]];

/** An ivory die, centred on the origin. Before it is pitched and turned, `front` faces the viewer. */
function die(context: Context, half: number, front: number, pitch: number, yaw: number): void {
  // Turns a point about the vertical axis by `yaw`, then about the horizontal one by `pitch`. A
  // positive z comes towards the viewer, and y points down as on the canvas.
  const turn = ([x, y, z]: Vector): Vector => {
    const depth = z * Math.cos(yaw) - x * Math.sin(yaw);
    const sin = Math.sin(pitch);
    const cos = Math.cos(pitch);
    return [x * Math.cos(yaw) + z * Math.sin(yaw), y * cos + depth * sin, depth * cos - y * sin];
  };
  const axes = [turn([0, 0, 1]), turn([1, 0, 0]), turn([0, 1, 0])];
  // The numbers of the front, right and lower faces. Opposite faces add up to 7, so exactly one of
  // 1, 2 and 3 is the front or the back, and the other two are left. A front of 5 gives 5, 1, 3.
  const numbers = [front, ...[1, 2, 3].filter((number) => number !== front && number !== 7 - front)];
  for (const [index, normal] of axes.entries()) {
    // The other two axes span the face. They are told apart by identity, not by value, so `axes`
    // must keep the same arrays throughout the loop.
    const [[ax = 0, ay = 0] = [], [bx = 0, by = 0] = []] = axes.filter((axis) => axis !== normal);
    // Opposite faces add up to seven. Of the two, only the face nearer to the viewer is visible.
    const side = Math.sign(normal[2]);
    // A negative side means that the opposite face is seen. For a front of 5 at rest, the lower
    // face, 3, is turned away, so the top shows 7 - 3 = 4 while the right shows 1.
    const count = side > 0 ? (numbers[index] ?? 1) : 7 - (numbers[index] ?? 1);
    // A face seen almost edge-on would be squashed to a sliver, so it is left out.
    if (Math.abs(normal[2]) < 0.03) continue;
    isolated(context, () => {
      // Maps a square from -1 to 1 onto the slanted face and moves it to the face's centre. Depth
      // is simply dropped, without perspective, and since the visible faces of a cube never
      // overlap, they need no sorting.
      context.transform(ax * half, ay * half, bx * half, by * half, side * normal[0] * half, side * normal[1] * half);
      const face = rounded(-1, -1, 2, 2, 0.14);
      // A face is lighter the more directly it looks at the viewer. Sizes from here on are in
      // halves of the die: the stroke of 0.07 is about 2.7 wide for a half of 38.
      fillShape(context, face, mix('#b89868', '#fffaea', Math.abs(normal[2])));
      strokeShape(context, face, '#5a3818', 0.07);
      for (const [x = 0, y = 0] of PIPS[count] ?? [])
        fillShape(
          context,
          disc(x * 0.52, y * 0.52, count === 1 ? 0.38 : 0.2),
          count === 1 || count === 4 ? '#c8281c' : '#22304c',
        );
    });
  }
}

/**
 * Pitch and yaw of the resting die. dieFace and the end of `tumble` share them, so the still
 * picture can take over from the animation without a jump.
 */
const AT_REST = [0.34, -0.38] as const;
/**
 * At rest the corners reach about 49 sideways and 52 up or down from the middle, which fits the 60
 * that dieFace leaves on each side.
 */
const DIE_HALF = 38;

export const dieFace = (number: number) =>
  draw(120, 120, (context) => land.placed(context, 60, 60, 1, () => die(context, DIE_HALF, number, ...AT_REST)), 2);

/** The die is thrown in from the left and bounces until it rests at the origin. */
export const tumble: Layer = {
  reach: [200, 250, 76, 76],
  paint(context, time) {
    const left = 1 - easeOut(time);
    // The sine gives three bounces, and the last factor flattens them until the height is 0 at
    // time 1. The first and highest comes at about time 0.22, when the die is roughly 153 up.
    const height = Math.abs(Math.sin(time ** 1.2 * 3 * Math.PI)) * 230 * (1 - time) ** 1.6;
    // Painted before the translation, so the shadow stays on the ground while the die rises. It
    // narrows with height, from 60 to about 41 at the top of the first bounce.
    land.wash(context, [-130 * left, 52], [60 - height / 8, 16], palette.ink, 0.5);
    context.translate(-130 * left, -height);
    // The extra turns, two of pitch and one and a half of yaw, run out as time reaches 1, so the
    // die always ends with 5 in front.
    die(context, DIE_HALF, 5, AT_REST[0] + (1 - time) * 2 * TURN, AT_REST[1] - left * 1.5 * TURN);
  },
};

/** A round slab, 96 x 64, seen from the side and slightly from above. The middle of its top is at (48, 27). */
export const slab = (color: string) =>
  draw(
    96,
    64,
    (context) => {
      land.wash(context, [48, 44], [48, 20], palette.ink, 0.5);
      // The side comes first and reaches 10 below the top; the top ellipse then covers its upper
      // part.
      wood.inked(context, 'M5 27v10a43 23 0 0 0 86 0v-10Z', darken(color, 0.4), 1.6);
      const top = linear(context, 0, 4, 0, 50, [lighten(color, 0.45), color]);
      wood.inked(context, 'M5 27a43 23 0 0 0 86 0a43 23 0 0 0 -86 0Z', top, 1.6);
      wood.line(context, 'M13 27a35 17 0 0 0 70 0a35 17 0 0 0 -70 0Z', withAlpha(darken(color, 0.5), 0.5), 1.4);
    },
    2,
  );

/** A bank of clouds that covers more than half of even the tallest screen. */
export const cloudBank = () =>
  draw(
    640,
    1376,
    (context) => {
      const brush = land.makeBrush(context, 'spring', 'cloud bank');
      // Each wash reaches 150 up and down but they are only 60 apart, so they merge without
      // visible stripes.
      for (let y = 0; y <= 1376; y += 60) land.wash(context, [320, y], [320, 150], '#f8f0dc', 1);
      fillShape(context, rounded(110, 0, 420, 1376, 0), '#f8f0dc');
      // Clouds alternate between the right and left edges of the solid middle strip and break up
      // its straight sides.
      for (let row = 0; row < 22; row++) land.cloud(brush, row % 2 ? 170 : 470, 40 + row * 62, 260);
    },
    0.75,
  );

function crystal(context: Context, x: number, y: number, size: number, lean: number, color: string): void {
  // The shape is drawn for a size of 20, with its foot near the origin and its tip 24 above, so a
  // size of 40 stands 48 high. The lean turns it about the foot; a negative one tips it to the
  // left.
  land.placed(context, x, y, size / 20, () => {
    context.rotate(lean);
    wood.inked(
      context,
      'M-6 2L-8 -14L0 -24L8 -14L6 2Z',
      linear(context, -8, 0, 8, 0, [lighten(color, 0.6), color, darken(color, 0.35)]),
    );
    wood.line(context, 'M0 -24L-2 -12L-1 2M-8 -14L-2 -12L8 -14', withAlpha('#ffffff', 0.55), 0.7);
  });
}

/** A crag with a lit mine entrance on the left, a vein on the right, and rails along its foot. */
export function mineField(stone: string, vein: string) {
  const paint = (context: Context) => {
    land.wash(context, [164, 200], [170, 34], palette.ink, 0.55);
    const crag = 'M6 196L14 112L44 84L58 40L108 18L150 44L188 12L246 24L272 66L306 84L322 196Z';
    wood.inked(context, crag, linear(context, 0, 10, 0, 196, [lighten(stone, 0.25), stone, darken(stone, 0.3)]), 2.4);
    for (const facet of [
      'M108 18L150 44L160 110L128 76Z',
      'M246 24L272 66L262 128L228 70Z',
      'M306 84L322 196L288 196L286 120Z',
    ])
      fillShape(context, outline(facet), withAlpha(darken(stone, 0.6), 0.35));
    wood.line(
      context,
      'M58 40L76 72L44 84M188 12L196 58L228 70M160 110L182 128L176 170',
      withAlpha(palette.ink, 0.5),
      1.6,
    );
    // The glow lies over the rock but under the entrance, so the dark of the tunnel keeps its
    // depth.
    land.wash(context, [190, 140], [130, 76], '#ffe8b0', 0.75);
    wood.inked(context, 'M40 196V104H120V196Z', radial(context, 80, 186, 90, ['#f0b860', '#5a3018', '#1a100c']));
    // The posts stand over the two edges of the opening, at 40 and 120, and the beam that follows
    // rests across them.
    for (const x of [38, 122]) wood.block(context, x, 196, 13, 98, wood.paints.timber);
    wood.block(context, 80, 106, 116, 15, wood.paints.timber);
    wood.lantern(context, 142, 96, 9);
    for (const [x, y, size, lean] of [
      [296, 150, 30, -0.1],
      [280, 176, 34, -0.7],
      [302, 190, 40, -0.3],
      [216, 52, 16, 0.3],
      [92, 62, 14, -0.4],
    ] as const)
      crystal(context, x, y, size, lean, vein);
    glint(context, 288, 128, 10, lighten(vein, 0.7));
    wood.block(context, 164, 208, 324, 14, '#a88858', 5);
    // Sleepers go down before the rail that crosses them. The track ends near 196, short of the
    // big crystals on the right.
    for (let x = 28; x < 190; x += 20) wood.block(context, x, 203, 11, 7, wood.paints.timber);
    wood.line(context, 'M16 195H196', '#38343a', 3);
  };
  return draw(FIELD_SIZE.width, FIELD_SIZE.height, paint, 1.5);
}

/** The body of a mine cart, 96 x 88, with a `load` of 1 to 3. The wheels are separate pictures, because they turn. */
export const cart = (ore: string, load: number) =>
  draw(
    96,
    88,
    (context) => {
      // Listed from the front and lowest to the back and highest, so that a fuller cart adds lumps
      // on top of the ones already there.
      const lumps = [
        [38, 56, 22],
        [58, 56, 20],
        [22, 52, 24],
        [74, 52, 24],
        [48, 46, 26],
        [32, 42, 28],
        [64, 42, 28],
        [48, 34, 26],
      ] as const;
      // A load of 1, 2 or 3 takes the first 2, 5 or 8 lumps. They are painted in reverse so that
      // the lower ones overlap the higher. A load of 0 would cut at -1 and show seven lumps, so
      // the load must be at least 1.
      for (const [x, y, size] of lumps.slice(0, 3 * load - 1).reverse())
        crystal(context, x, y, size, (x - 48) / 50, ore);
      // The body is painted over the crystals and hides their feet, which makes them look as if
      // they lay inside.
      wood.inked(context, 'M8 46H88L79 80H17Z', linear(context, 0, 46, 0, 80, ['#b07a40', '#6a3c1c']), 1.6);
      wood.line(context, 'M12 58H84M14 69H82', withAlpha(palette.ink, 0.5));
      wood.block(context, 48, 50, 88, 7, '#585860');
      for (const x of [14, 48, 82]) stud(context, x, 46.5, 2.4);
    },
    2,
  );

export const cartWheel = () =>
  draw(
    26,
    26,
    (context) => {
      // The wide dark ring under the narrower light one leaves an ink border of 1.3 on both sides.
      // The wheel is centred in its picture so that it can turn in place.
      strokeShape(context, disc(13, 13, 10), palette.ink, 5);
      strokeShape(context, disc(13, 13, 10), '#a8a098', 2.4);
      wood.line(context, 'M3 13H23M13 3V23', '#e0c890', 2);
      stud(context, 13, 13, 3);
    },
    2,
  );
