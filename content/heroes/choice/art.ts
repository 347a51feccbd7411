/*
 * Draws the item pictures of silk bags, jades and jade essences. Each exported function takes its
 * colours and emblem first and returns a painter, which draws only when it is called with a canvas
 * context. The painters work from back to front: shadow, dark edge, gradient fill, highlights,
 * then emblem and trimmings. Positions are fixed numbers on a square of about 100 units.
 */
import { type Context, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import { cloud, EDGE, goldEdge, spiral, stud } from '#content/art/ornament';
import { darken, lighten, withAlpha } from '#content/art/palette';
import {
  disc,
  dropShadow,
  fillShape,
  inside,
  mirrored,
  outline,
  rounded,
  starShape,
  strokeShape,
} from '#content/art/shapes';

type Painter = (context: Context) => void;

/**
 * Strokes one path twice. The edge colour is 6 wide and the cord 3.2, so a dark rim of 1.4 stays
 * on either side.
 */
function cord(context: Context, path: string, color: string): void {
  strokeShape(context, outline(path), EDGE, 6);
  strokeShape(context, outline(path), color, 3.2);
}

/** A drawstring pouch of brocade with an embroidered emblem. */
export const pouch =
  (color: string, emblem: string): Painter =>
  (context) => {
    const frill = outline('M39 30L27 11Q34 5 41 11Q50 2 59 11Q66 5 73 11L61 30Z');
    const body = outline('M39 28Q12 42 12 66Q13 95 50 95Q87 95 88 66Q88 42 61 28Z');
    dropShadow(context, body);
    // The frill comes first so that the body covers its lower end. Within a shape the stroke
    // precedes the fill, which hides the inner half of the line.
    for (const shape of [frill, body]) {
      strokeShape(context, shape, darken(color, 0.8), 5);
      fillShape(context, shape, radial(context, 38, 42, 70, [lighten(color, 0.3), color, darken(color, 0.6)]));
    }
    strokeShape(
      context,
      outline('M41 12L45 28M59 12L55 28M40 32L30 44M60 32L70 44'),
      withAlpha(darken(color, 0.7), 0.6),
      2,
    );
    inside(context, body, () => strokeShape(context, outline('M8 76Q50 106 92 76'), '#e8c468', 3));
    glyph(context, emblem, 50, 62, 46, '#ffe9a8');
    mirrored(context, 100, () => {
      cord(context, 'M50 30H36Q14 24 10 42', '#f0c850');
      const tassel = outline('M10 42L4 60H15Z');
      strokeShape(context, tassel, EDGE, 3);
      fillShape(context, tassel, '#d8382a');
    });
    // Covers the point at the neck where the two mirrored cords meet, so it must come after them.
    stud(context, 50, 30, 5);
  };

/** The shapes of the first four jade kinds: a peach, a blade, a rosette and a plaque. The others are discs. */
const CUTS = [
  () => outline('M50 13Q92 34 88 64Q82 94 50 92Q18 94 12 64Q8 34 50 13Z'),
  () => outline('M50 10L86 34V74L50 95L14 74V34Z'),
  () => starShape(50, 54, 43, 35, 8),
  () => rounded(15, 17, 70, 74, 16),
];

/** A carved pendant. The higher its colour, the richer its mount. */
export const pendant =
  (kind: number, tint: string, emblem: string, color: number): Painter =>
  (context) => {
    // Kinds 1 to 4 pick a cut. For kind 5 the lookup finds nothing, the optional call is skipped
    // and the disc is used.
    const stone = CUTS[kind - 1]?.() ?? disc(50, 54, 39);
    dropShadow(context, stone);
    strokeShape(context, stone, darken(tint, 0.78), 5);
    fillShape(context, stone, radial(context, 36, 36, 70, [lighten(tint, 0.65), tint, darken(tint, 0.5)]));
    inside(context, stone, () => strokeShape(context, stone, withAlpha('#ffffff', 0.35), 12));
    // The gold edge widens with the colour: 2.5 at colour 4, 3.5 at 5 and 4.5 at 6.
    if (color >= 4) goldEdge(context, stone, 10, 95, color - 1.5);
    glyph(context, emblem, 50, 56, 48, color >= 6 ? '#ffd860' : lighten(tint, 0.75));
    cord(context, 'M50 20V10Q39 0 37 8Q39 13 50 10Q61 0 63 8Q61 13 50 10', '#d8382a');
    if (color >= 5) mirrored(context, 100, () => cloud(context, 22, 84, 34));
    if (color >= 6) stud(context, 50, 19, 6);
  };

/** A drop of a jade's essence. */
export const essence =
  (tint: string, emblem: string): Painter =>
  (context) => {
    const drop = outline('M46 8Q78 46 76 64Q72 91 46 91Q20 91 16 64Q14 46 46 8Z');
    dropShadow(context, drop);
    strokeShape(context, drop, darken(tint, 0.78), 5);
    fillShape(context, drop, linear(context, 24, 20, 66, 92, [lighten(tint, 0.75), tint, darken(tint, 0.45)]));
    strokeShape(context, spiral(45, 64, 16, 1, 1.7), withAlpha('#ffffff', 0.7), 3);
    glyph(context, emblem, 76, 26, 36, lighten(tint, 0.4));
  };
