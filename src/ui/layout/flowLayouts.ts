/*
 * Arranges children in rows, columns and grids of equal cells. Each layout measures first and
 * places afterwards, and both passes go through the same helpers, so that the size a group reports
 * fits what is placed in it. Widths are settled before heights. A given size of undefined runs
 * through the code as the sign that a child keeps its own size.
 */
import type { UiElement } from '../UiElement';
import { type Align, alignedAt, type Layout, largest, type Spacing, span, spread } from './Layout';

type Given = number | undefined;

/**
 * The widths in a row, or heights in a column, of the children with a percent size. If the other children leave too
 * little room for that, those with a percent size share what is left.
 */
function shares(percents: readonly Given[], sizes: readonly number[], room: number, gap: number): Given[] {
  // Children with a percent size count as 0 here, but stay in the list so that `span` still
  // includes their gaps.
  const fixed = sizes.map((size, index) => (percents[index] === undefined ? size : 0));
  const left = Math.max(0, room - span(fixed, gap));
  const asked = percents.reduce<number>((sum, percent) => sum + (percent ?? 0), 0);
  // A percent is worth a hundredth of the room, or less if the space runs out. With room 300, gap
  // 10, fixed sizes 70 and 40 and two children at 100%, 160 is left for 200 percent, so each gets
  // 80.
  const perPercent = Math.min(room / 100, asked > 0 ? left / asked : 0);
  // Rounding down keeps the shares from overflowing the line. The small addition makes up for
  // floating point: 100 * 0.29 comes out just under 29 and would lose a pixel.
  return percents.map((percent) => (percent === undefined ? undefined : Math.floor(percent * perPercent + 1e-6)));
}

/**
 * The height that a row gives a child, or the width that a column gives it. `room` is the row's height or the column's
 * width. Undefined if the child keeps its own size.
 */
export function across(percent: Given, explicit: Given, align: Align, room: number): Given {
  if (percent !== undefined) return Math.round((room * percent) / 100);
  return align === 'stretch' && explicit === undefined ? room : undefined;
}

const ownWidths = (children: readonly UiElement[]) => children.map((child) => child.boxWidth());
const ownHeight = (child: UiElement) => child.boxHeight(child.boxWidth());

function rowWidths(children: readonly UiElement[], room: number, gap: number): Given[] {
  const percents = children.map((child) => child.percentWidth);
  return shares(percents, ownWidths(children), room, gap);
}

export const rowLayout: Layout = {
  // The room isn't known yet, so children with a percent width count with their own width.
  width: (children, { gap }) => span(ownWidths(children), gap),

  height(children, width, { gap }) {
    const given = rowWidths(children, width, gap);
    return largest(children.map((child, index) => child.boxHeight(child.boxWidth(given[index]))));
  },

  arrange(children, area, { gap, align, justify }) {
    const given = rowWidths(children, area.width, gap);
    const widths = children.map((child, index) => child.boxWidth(given[index]));
    const starts = spread(widths, area.width, gap, justify);
    children.forEach((child, index) => {
      const givenHeight = across(child.percentHeight, child.explicitHeight, align, area.height);
      // A stretched child normally has nothing to spare and starts at the top, while one with an
      // explicit height is centred.
      const y = alignedAt(align, area.height - child.boxHeight(widths[index] ?? 0, givenHeight));
      child.place(area.x + (starts[index] ?? 0), area.y + y, given[index], givenHeight);
    });
  },
};

function columnWidth(child: UiElement, room: number, align: Align): Given {
  const given = across(child.percentWidth, child.explicitWidth, align, room);
  if (given !== undefined) return given;
  // Text that is too wide for the column gets the column's width even without "stretch", so that
  // it wraps instead of sticking out. An explicit width is left alone.
  const mustWrap = child.wraps && child.explicitWidth === undefined && child.boxWidth() > room;
  return mustWrap ? room : undefined;
}

const columnHeights = (children: readonly UiElement[], room: number, align: Align) =>
  children.map((child) => child.boxHeight(child.boxWidth(columnWidth(child, room, align))));

export const columnLayout: Layout = {
  width: (children) => largest(ownWidths(children)),

  height: (children, width, { gap, align }) => span(columnHeights(children, width, align), gap),

  arrange(children, area, { gap, align, justify }) {
    const own = columnHeights(children, area.width, align);
    const percents = children.map((child) => child.percentHeight);
    const given = shares(percents, own, area.height, gap);
    const heights = children.map((child, index) =>
      given[index] === undefined ? (own[index] ?? 0) : child.boxHeight(0, given[index]),
    );
    const starts = spread(heights, area.height, gap, justify);
    children.forEach((child, index) => {
      const givenWidth = columnWidth(child, area.width, align);
      const x = alignedAt(align, area.width - child.boxWidth(givenWidth));
      child.place(area.x + x, area.y + (starts[index] ?? 0), givenWidth, given[index]);
    });
  },
};

function gridOf(children: readonly UiElement[], room: number, { gap, lineGap = gap, columns }: Spacing) {
  const width = largest(ownWidths(children));
  const height = largest(children.map(ownHeight));
  // The last tile of a line needs no gap after it, hence `room + gap`: room 100 with cells of 40
  // and gap 10 gives 110 / 50, so 2 tiles. At least one is placed however narrow the room, which
  // also keeps the loop in `arrange` moving.
  const perLine = Math.max(1, columns ?? Math.floor((room + gap) / Math.max(1, width + gap)));
  const lines = Math.ceil(children.length / perLine);
  return { width, height, perLine, lineGap, total: Math.max(0, lines * (height + lineGap) - lineGap) };
}

/** Places children in equal cells, line by line. With `justify: 'center'`, each line is centred by itself. */
export const tileLayout: Layout = {
  width(children, { gap, columns = children.length }) {
    const cell = largest(ownWidths(children));
    return children.length === 0 ? 0 : columns * (cell + gap) - gap;
  },

  height: (children, width, spacing) => gridOf(children, width, spacing).total,

  arrange(children, area, spacing) {
    const { width, height, perLine, lineGap } = gridOf(children, area.width, spacing);
    for (let first = 0; first < children.length; first += perLine) {
      const line = children.slice(first, first + perLine);
      // A short last line is spread as if it were full, which keeps its tiles under the columns
      // above. Centred lines count just their own tiles.
      const cells = Array<number>(spacing.justify === 'center' ? line.length : perLine).fill(width);
      const starts = spread(cells, area.width, spacing.gap, spacing.justify);
      const top = area.y + (first / perLine) * (height + lineGap);
      line.forEach((child, index) => {
        const x = area.x + (starts[index] ?? 0) + alignedAt(spacing.align, width - child.boxWidth());
        child.place(x, top + alignedAt(spacing.align, height - ownHeight(child)));
      });
    }
  },
};
