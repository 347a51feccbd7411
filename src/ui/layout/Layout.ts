import type { UiElement } from '../UiElement';

/**
 * How children are aligned across a row or column. "stretch" widens those without a size of their own and centres the
 * others.
 */
export type Align = 'start' | 'center' | 'end' | 'stretch';

/** How children are spread along a row or column that has room to spare. */
export type Justify = 'start' | 'center' | 'end' | 'between';

/**
 * One value for all sides, or one for each, clockwise from the top. A side that is left out equals the opposite side.
 */
export type Padding = number | readonly [top: number, right: number, bottom?: number, left?: number];

export interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface Spacing {
  gap: number;
  /** The gap between lines of tiles. By default the same as `gap`. */
  lineGap: number | undefined;
  /** How many tiles a line has. By default as many as fit. */
  columns: number | undefined;
  align: Align;
  justify: Justify;
}

/** Measures and arranges the children of a group. Widths are found first and heights from those, because text wraps. */
export interface Layout {
  width(children: readonly UiElement[], spacing: Spacing): number;
  height(children: readonly UiElement[], width: number, spacing: Spacing): number;
  arrange(children: readonly UiElement[], area: Area, spacing: Spacing): void;
}

/** Turns a padding into the offset of its top left corner, and the width and height that it takes away in total. */
export function insetsOf(padding: Padding): Area {
  const [top, right = top, bottom = top, left = right] = typeof padding === 'number' ? ([padding] as const) : padding;
  return { x: left, y: top, width: left + right, height: top + bottom };
}

export const largest = (sizes: readonly number[]): number => sizes.reduce((most, size) => Math.max(most, size), 0);

/** The total length of a line: all sizes, with the gaps between them. */
export const span = (sizes: readonly number[], gap: number): number =>
  sizes.reduce((sum, size) => sum + size, 0) + gap * Math.max(0, sizes.length - 1);

export function alignedAt(align: Align | Justify, spare: number): number {
  if (align === 'end') return spare;
  return align === 'center' || align === 'stretch' ? Math.round(spare / 2) : 0;
}

/** Where each child starts along a line of length `room`, given the children's sizes. */
export function spread(sizes: readonly number[], room: number, gap: number, justify: Justify): number[] {
  const spare = room - span(sizes, gap);
  const step = justify === 'between' && sizes.length > 1 ? gap + Math.max(0, spare) / (sizes.length - 1) : gap;
  let next = alignedAt(justify, spare);
  return sizes.map((size) => {
    const start = Math.round(next);
    next += size + step;
    return start;
  });
}
