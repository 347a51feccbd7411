/*
 * Draws an army flag from plain shapes around the foot of its pole. The pennant's outline is built
 * twice from the same two edge curves, once with teeth for the fringe and once without for the
 * cloth, so the fringe follows the cloth exactly. Callers place, turn and scale the context
 * beforehand.
 */
import { type Context, linear } from '#content/art/canvas';
import { cloud, EDGE, goldLeaf } from '#content/art/ornament';
import { darken, lighten, withAlpha } from '#content/art/palette';
import { fillShape, inside, outline, strokeShape } from '#content/art/shapes';

/** The upper and lower edges of the pennant. `share` runs from the pole (0) to the tip (1). */
const upperEdge = (share: number) => [share * 118, -176 + share * 44 - Math.sin(share * Math.PI * 2) * 9] as const;
/**
 * The edges are 104 apart at the pole and meet at y -132 at the tip. Both share the same sine, so
 * the cloth waves without changing its width.
 */
const lowerEdge = (share: number) => [share * 118, -72 - share * 60 - Math.sin(share * Math.PI * 2) * 9] as const;

const STEPS = 9;

/**
 * Walks out along the upper edge and back along the lower one. Odd steps are the points of the
 * teeth and even steps the notches, so 12 gives reaches of 12 and 3, while 0 gives the bare edges.
 */
function pennant(teeth: number): string {
  const along = (edge: typeof upperEdge, outwards: number) =>
    Array.from({ length: STEPS * 2 + 1 }, (_, step) => {
      const [x, y] = edge(step / STEPS / 2);
      const reach = step % 2 ? teeth : teeth * 0.25;
      // Teeth also lean towards the tip, except at step 0, which stays at the pole.
      return `${x + (step === 0 ? 0 : reach * 0.8)} ${y + reach * outwards}`;
    });
  return `M${[...along(upperEdge, -1), ...along(lowerEdge, 1).reverse()].join('L')}z`;
}

/** A flame-edged army pennant on a spear, 210 tall, standing on the origin and flying to the right. */
export function warFlag(context: Context, color: string, trim: string): void {
  const fringe = outline(pennant(12));
  const cloth = outline(pennant(0));
  // The outline comes before the fill, which then hides its inner half.
  strokeShape(context, fringe, EDGE, 2.5);
  fillShape(context, fringe, trim);
  const folds = [darken(color, 0.2), lighten(color, 0.16), darken(color, 0.24), lighten(color, 0.08), color];
  fillShape(context, cloth, linear(context, 0, 0, 118, 0, folds));
  inside(context, cloth, () => cloud(context, 44, -128, 62, { fill: trim, line: darken(color, 0.5) }));
  strokeShape(context, cloth, withAlpha(EDGE, 0.7), 1.5);
  const pole = outline('M0 0V-184');
  strokeShape(context, pole, EDGE, 7);
  strokeShape(context, pole, '#8a5428', 4);
  const head = outline('M0 -212L7 -192L0 -182L-7 -192z');
  strokeShape(context, head, EDGE, 3);
  fillShape(context, head, goldLeaf(context, -212, -182));
  fillShape(context, outline('M0 -184q-12 6 -9 20q6 -8 9 -8q3 0 9 8q3 -14 -9 -20'), darken(color, 0.1));
}
