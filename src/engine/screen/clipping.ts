import type { Box } from '../formats';
import type { Matrix } from '../Matrix';

/** A corner of a polygon: its position on the target (x, y) and in the image (u, v), the latter from 0 to 1. */
export interface Vertex {
  x: number;
  y: number;
  u: number;
  v: number;
}

/** A line that cuts a polygon. What remains is the side where `nx * x + ny * y + offset` is not negative. */
export interface Edge {
  nx: number;
  ny: number;
  offset: number;
}

/** The four edges of a box under a transform. */
export function edgesOf([x, y, width, height]: Box, transform: Matrix): Edge[] {
  const { a, b, c, d, tx, ty } = transform.inverse();
  return [
    { nx: a, ny: c, offset: tx - x },
    { nx: -a, ny: -c, offset: x + width - tx },
    { nx: b, ny: d, offset: ty - y },
    { nx: -b, ny: -d, offset: y + height - ty },
  ];
}

const depth = (edge: Edge, { x, y }: Vertex) => edge.nx * x + edge.ny * y + edge.offset;

function cut(polygon: readonly Vertex[], edge: Edge): Vertex[] {
  const kept: Vertex[] = [];
  polygon.forEach((to, index) => {
    const from = polygon.at(index - 1) ?? to;
    const before = depth(edge, from);
    const after = depth(edge, to);
    if (before >= 0 !== after >= 0) {
      const between = (key: keyof Vertex) => from[key] + ((to[key] - from[key]) * before) / (before - after);
      kept.push({ x: between('x'), y: between('y'), u: between('u'), v: between('v') });
    }
    if (after >= 0) kept.push(to);
  });
  return kept;
}

/** The part of a convex polygon that lies within all the edges, if any. */
export function clipPolygon(polygon: readonly Vertex[], edges: readonly Edge[]): readonly Vertex[] | undefined {
  let rest = polygon;
  for (const edge of edges) {
    let inside = 0;
    for (const vertex of rest) if (depth(edge, vertex) >= 0) inside++;
    if (inside === 0) return undefined;
    if (inside < rest.length) rest = cut(rest, edge);
  }
  return rest;
}
