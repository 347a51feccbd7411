import { type Job, job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { aniData } from '#framework/anim/tables';
import { SeededRandom } from '#framework/util/SeededRandom';
import { draw } from '../canvas';
import { type Layer, together } from './layer';

export * from './bursts';
export { at, during, flat, type Layer, once, together, turned } from './layer';
export * from './loops';

/**
 * The largest number of pixels in an effect's sheet. Larger effects get a lower resolution, since light does not need
 * to be sharp.
 */
const PIXEL_BUDGET = 1_000_000;

export interface Timing {
  /** The number of frames; 12 when absent. */
  frames?: number;
  /** Frames per second; 20 when absent. */
  rate?: number;
  events?: { name: string; frame: number }[];
  /**
   * Data from `*.data.ts` files that the layers use. Without this field, the effect is not drawn again when the data
   * changes.
   */
  input?: unknown;
}

/**
 * Makes an effect's clip and its row in the animation table: `effect(1000016, [flash(gold, 200), sparks(gold, 240)])`.
 * If the layers use data from a `*.data.ts` file, pass that data as `input`, too. Otherwise the effect is not drawn
 * again when the data changes.
 */
export function effect(id: number, layers: Layer[], { frames = 12, rate = 20, events, input }: Timing = {}): Job {
  const clip = job(`effect ${id}`, [layers.map(({ reach }) => reach), input], (out) => {
    const whole = together(...layers);
    const [left, top, right, bottom] = whole.reach.map((side) => Math.ceil(side) + 2) as Layer['reach'];
    const width = left + right;
    const height = top + bottom;
    const density = Math.min(1.5, Math.sqrt(PIXEL_BUDGET / (width * height * frames)));
    const pictures = Array.from({ length: frames }, (_, frame) =>
      draw(
        width,
        height,
        (context) => {
          context.translate(left, top);
          whole.paint(context, (frame + 0.5) / frames, new SeededRandom(id));
        },
        density,
      ),
    );
    const action = {
      frameRate: rate,
      frames: pictures.map((_, frame) => ({ picture: String(frame), x: -left, y: -top })),
      labels: [{ name: 'run', frame: 1, end: frames }],
      events,
    };
    out.clip(`assets/effect/${id}`, Object.fromEntries(pictures.entries()), { action }, { density, indexed: true });
  });
  return { ...clip, rows: [fill(aniData, { [id]: { res_path: String(id) } })] };
}
