import { type Job, job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { aniData } from '#framework/anim/tables';
import { SeededRandom } from '#framework/util/SeededRandom';
import { draw } from '../canvas';
import { type Layer, together } from './layer';

export * from './bursts';
export { at, during, flat, type Layer, once, together, turned } from './layer';
export * from './loops';

/** Larger effects are drawn coarser, so that no sheet has more pixels than this. Light does not need to be sharp. */
const PIXEL_BUDGET = 1_000_000;

export interface Timing {
  /** 12 when absent. */
  frames?: number;
  /** Frames a second; 20 when absent. */
  rate?: number;
  events?: { name: string; frame: number }[];
  /** What the layers take from a `*.data.ts` file, for the cache. */
  input?: unknown;
}

/**
 * An effect's clip and its row of the animation table: `effect(1000016, [flash(gold, 200), sparks(gold, 240)])`.
 * The cache knows layers only by their code, so whatever they take from a `*.data.ts` file is also given as `input`.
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
