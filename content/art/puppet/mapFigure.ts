/** Bakes puppets into small frames, for the crowds on the world map. */
import type { Canvas } from '@napi-rs/canvas';
import type { Movie } from '#engine/formats';
import { inkedBox } from '../../build/atlas';
import { type Context, draw } from '../canvas';
import type { Look } from './look';
import { paintRig } from './paintRig';
import type { Performance } from './performance';
import { repertoireOf } from './repertoire';
import type { Rig } from './rig';

export const MAP_DENSITY = 1.25;

/** How far any frame can reach from the feet, in rig units. */
const REACH = { left: 470, up: 660, right: 480, down: 190 };

/** `count` frame numbers spread evenly from `first` up to, but not including, `end`. */
const spread = (first: number, end: number, count: number) =>
  Array.from({ length: count }, (_, n) => Math.round(first + ((end - first) * n) / count));

/**
 * Halves the size of a rig's pictures. The canvas's own filter averages four pixels, so the fine cuts blend instead of
 * sparkling.
 */
function halved(rig: Rig): Rig {
  const half = (canvas: Canvas) =>
    draw(canvas.width / 2, canvas.height / 2, (context) =>
      context.drawImage(canvas, 0, 0, canvas.width / 2, canvas.height / 2),
    );
  return {
    bones: rig.bones,
    pictures: Object.fromEntries(Object.entries(rig.pictures).map(([name, canvas]) => [name, half(canvas)])),
    slots: rig.slots.map(({ pivotX, pivotY, scaleX = 1, scaleY = 1, ...slot }) => ({
      ...slot,
      pivotX: pivotX / 2,
      pivotY: pivotY / 2,
      scaleX: scaleX * 2,
      scaleY: scaleY * 2,
    })),
  };
}

/**
 * Bakes the clip of a map figure. `scale` is in stage units for each rig unit, and `dye` is a translucent colour over
 * the whole figure.
 */
export function bakeMapFigure(look: Look, rig: Rig, scale: number, dye?: string) {
  const small = halved(rig);
  const x = -Math.round(REACH.left * scale);
  const y = -Math.round(REACH.up * scale);
  const pictures: Record<string, Canvas> = {};
  const movies: Record<string, Movie> = {};

  /** Paints one frame and crops it to what shows, because the life bar is placed by the height of the clip's bounds. */
  const still = (picture: string, frame: Performance['frames'][number]) => {
    const paint = (context: Context) => {
      context.translate(-x, -y);
      context.scale(scale, scale);
      paintRig(context, small, frame);
      if (!dye) return;
      context.globalCompositeOperation = 'source-atop';
      context.fillStyle = dye;
      context.fillRect(-REACH.left, -REACH.up, REACH.left + REACH.right, REACH.up + REACH.down);
    };
    const whole = draw(REACH.right * scale - x, REACH.down * scale - y, paint, MAP_DENSITY);
    const [left, top, width, height] = inkedBox(whole);
    pictures[picture] = draw(width, height, (context) => context.drawImage(whole, -left, -top));
    return { picture, x: x + left / MAP_DENSITY, y: y + top / MAP_DENSITY };
  };

  const bake = (
    name: string,
    { frames }: Performance,
    picks: number[],
    frameRate: number,
    events?: Movie['events'],
  ) => {
    const stills = frames.map((frame, index) => (picks.includes(index) ? still(`${name}${index}`, frame) : undefined));
    const shown = picks.flatMap((pick) => stills[pick] ?? []);
    movies[name] = { frameRate, frames: shown, labels: [{ name: 'action', frame: 1, end: shown.length }], events };
  };

  const { stand, move, attack1, dead } = repertoireOf(look, false);
  // The idle map starts missiles and blows on the same frame.
  const [strike = 0] = attack1.strikes;
  const windUp = spread(Math.min(3, strike - 3), strike, 3);
  bake('stand', stand, [0, 12, 24, 12], 4);
  bake('move', move, spread(0, move.frames.length - 1, 6), 12);
  bake('attack', attack1, [...windUp, ...spread(strike, attack1.frames.length - 2, 4)], 12, [
    { name: '@normal', frame: windUp.length + 1 },
  ]);
  bake('dead', dead, [4, 7, 10, 10, 10], 12);
  return { pictures, movies };
}
