import type { SeededRandom } from '#framework/util/SeededRandom';
import { type Context, isolated } from '../canvas';

/** One moving part of an effect, drawn around the origin. */
export interface Layer {
  /** How far the layer extends to the left, the top, the right and the bottom. */
  reach: [left: number, top: number, right: number, bottom: number];
  /**
   * Paints the layer at the moment `time`, which runs from 0 towards 1. `random` gives the same numbers in every frame.
   */
  paint(context: Context, time: number, random: SeededRandom): void;
}

export const TURN = Math.PI * 2;

export const around = (radius: number): Layer['reach'] => [radius, radius, radius, radius];

export const easeOut = (time: number) => 1 - (1 - time) ** 3;

/** The strength of an effect that plays once: it rises quickly and falls slowly. */
export const flare = (time: number, peak = 0.2) => (time < peak ? time / peak : ((1 - time) / (1 - peak)) ** 1.3);

/** The strength of an effect that loops: it rises and falls evenly, so that there is no seam. */
export const swell = (time: number) => Math.sin(time * Math.PI);

export function together(...layers: Layer[]): Layer {
  const side = (index: number) => Math.max(...layers.map(({ reach }) => reach[index] ?? 0));
  return {
    reach: [side(0), side(1), side(2), side(3)],
    paint(context, time, random) {
      for (const layer of layers) {
        const own = random.fork();
        isolated(context, () => layer.paint(context, time, own));
      }
    },
  };
}

function transformed(layer: Layer, reach: Layer['reach'], transform: (context: Context) => void): Layer {
  return {
    reach,
    paint(context, time, random) {
      transform(context);
      layer.paint(context, time, random);
    },
  };
}

export function at(x: number, y: number, layer: Layer): Layer {
  const [left, top, right, bottom] = layer.reach;
  return transformed(layer, [left - x, top - y, right + x, bottom + y], (context) => context.translate(x, y));
}

/** Turns a layer clockwise by `degrees`. */
export const turned = (degrees: number, layer: Layer) =>
  transformed(layer, around(Math.max(...layer.reach) * 1.2), (context) => context.rotate((degrees * TURN) / 360));

/** Lays a layer flat on the ground. */
export function flat(layer: Layer, share = 0.35): Layer {
  const [left, top, right, bottom] = layer.reach;
  return transformed(layer, [left, top * share, right, bottom * share], (context) => context.scale(1, share));
}

/**
 * Shows a layer only during a part of the effect, from the time `from` to the time `to` (0 to 1). In this part, the
 * layer plays once from its start to its end.
 */
export const during = (from: number, to: number, layer: Layer): Layer => ({
  reach: layer.reach,
  paint(context, time, random) {
    if (time >= from && time < to) layer.paint(context, (time - from) / (to - from), random);
  },
});

/** Fades a looping layer in and out, for an effect that plays once. */
export const once = (layer: Layer): Layer => ({
  reach: layer.reach,
  paint(context, time, random) {
    context.globalAlpha *= Math.min(1, flare(time) * 1.6);
    layer.paint(context, time, random);
  },
});
