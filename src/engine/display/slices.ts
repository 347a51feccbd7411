import type { Box } from '../formats';
import { type Patch, patchOf } from './Brush';
import type { Texture } from './Texture';

/** A section of the untrimmed picture along one axis, and where it is shown, both in stage units. */
interface Span {
  from: number;
  fromSize: number;
  to: number;
  toSize: number;
}

const stretched = (natural: number, size: number): Span[] => [{ from: 0, fromSize: natural, to: 0, toSize: size }];

function sliced(natural: number, size: number, start: number, length: number): Span[] {
  const head = Math.min(start, natural - 1);
  const middle = Math.min(Math.max(length, 1), natural - head);
  const tail = natural - head - middle;
  // If there is too little room for both borders, they shrink and the centre disappears.
  const scale = Math.min(1, size / (head + tail));
  const room = size - (head + tail) * scale;
  // If the centre has less than half its room, show only a part of it. Squeezed, it would be drawn from a tiny copy of
  // the picture, in which the borders beside it are blurred.
  const shown = room < middle / 2 ? room : middle;
  return [
    { from: 0, fromSize: head, to: 0, toSize: head * scale },
    { from: head + (middle - shown) / 2, fromSize: shown, to: head * scale, toSize: room },
    { from: head + middle, fromSize: tail, to: size - tail * scale, toSize: tail * scale },
  ];
}

function tiled(natural: number, size: number): Span[] {
  return Array.from({ length: Math.ceil(size / natural) }, (_, index) => {
    const shown = Math.min(natural, size - index * natural);
    return { from: 0, fromSize: shown, to: index * natural, toSize: shown };
  });
}

/** Limits the spans to what trimming has left of the picture, and converts their source to atlas pixels. */
function inAtlas(spans: Span[], { frame, density }: Texture, axis: 0 | 1): Span[] {
  const origin = frame.box[axis];
  const length = frame.box[axis === 0 ? 2 : 3];
  const margin = frame.trim?.[axis] ?? 0;
  return spans.flatMap((span) => {
    const start = span.from * density - margin;
    const low = Math.max(start, 0);
    const high = Math.min(start + span.fromSize * density, length);
    if (high <= low || span.toSize < 1e-6) return [];
    const scale = span.toSize / (span.fromSize * density);
    // Keeping half a pixel off the edge stops the neighbour in the atlas from showing through as a seam.
    const first = Math.max(low, 0.5);
    const last = Math.min(high, length - 0.5);
    return {
      from: origin + first,
      fromSize: last - first,
      to: span.to + (low - start) * scale,
      toSize: (high - low) * scale,
    };
  });
}

/**
 * The patches that fill `width` by `height` with a texture: stretched as a whole, stretched by its nine-slice grid, or
 * tiled.
 */
export function slice(texture: Texture, width: number, height: number, grid: Box | undefined, tile: boolean): Patch[] {
  if (!(width > 0 && height > 0 && texture.width > 0 && texture.height > 0)) return [];
  if (width === texture.width && height === texture.height) return [patchOf(texture)];
  const spans = (natural: number, size: number, axis: 0 | 1) => {
    if (tile) return tiled(natural, size);
    return grid ? sliced(natural, size, grid[axis], grid[axis === 0 ? 2 : 3]) : stretched(natural, size);
  };
  const columns = inAtlas(spans(texture.width, width, 0), texture, 0);
  return inAtlas(spans(texture.height, height, 1), texture, 1).flatMap((row) =>
    columns.map(
      (column): Patch => ({
        pixels: texture.pixels,
        from: [column.from, row.from, column.fromSize, row.fromSize],
        to: [column.to, row.to, column.toSize, row.toSize],
      }),
    ),
  );
}
