/*
 * Checks how lists place, measure and reuse their rows, with `clock` and `stage.touch` driving
 * time and the player's finger. An item is simply the height its row takes, so expected positions
 * are sums of items and gaps. `barList` puts a list in a scroller 200 units long, and a test then
 * scrolls or changes the items and compares positions on the stage. Reading `rows` or `rowAt` lays
 * the list out first, so such a check needs no clock step after a change.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { clock, liveCounts, stage } from '#engine';
import { Collection, Component, column, defineSkin, type ListProps, list, rect, scroller, scrollList } from '#ui';

let drawn: number[] = [];

/** A row whose item is its height. */
class Bar extends Component {
  data = 0;
  itemIndex = -1;
  /**
   * Must start defined: the list leaves `selected` alone on a row where it is undefined.
   */
  selected = false;
  override solid = true;

  showItem(height: number, index: number): void {
    this.data = height;
    this.itemIndex = index;
    drawn.push(height);
    // Also the width of a grid cell, since rows that share a line aren't stretched. Three columns
    // with gaps of 10 take 140 units.
    this.minWidth = 40;
    this.minHeight = height;
  }
}

const shelfSkin = defineSkin('t', list('bars', Bar));

class Shelf extends Component<typeof shelfSkin> {
  constructor() {
    super(shelfSkin);
  }

  showItem(heights: number[]): void {
    this.parts.bars.items = heights;
  }
}

function barList(items: number[], props?: ListProps) {
  const { bars } = stage.addChild(
    new Component(defineSkin('t', scrollList('bars', Bar, { size: 200, ...props }))),
  ).parts;
  bars.items = items;
  clock.step();
  return { bars, scroller: bars.scroller! };
}

const many = (count: number, height: (index: number) => number = () => 50) =>
  Array.from({ length: count }, (_, index) => height(index));
const topOf = (row?: Component) => row?.localToGlobal().y;

beforeEach(() => {
  drawn = [];
});
afterEach(() => stage.removeChildren());

it('shows ten thousand items with a handful of rows that never leave the stage', () => {
  const { bars, scroller } = barList(many(10_000), { gap: 10, padding: 5 });
  const left = vi.fn();
  for (const row of bars.rows) row.on('removedFromStage', left);
  expect(bars.height).toBe(600_000);
  expect(bars.rowAt(0)?.width).toBe(190);
  for (let offset = 0; offset < 50_000; offset += 777) {
    scroller.scrollY = offset;
    const { rows } = bars;
    expect(rows.map(topOf)).toEqual(rows.map((row) => 5 + row.itemIndex * 60 - offset));
    expect([topOf(rows[0])! <= 5, topOf(rows.at(-1))! >= 140]).toEqual([true, true]);
  }
  // The children include hidden spare rows, so this also limits how many rows the pool creates.
  expect(bars.children.length).toBeLessThanOrEqual(5);
  expect(left).not.toHaveBeenCalled();
  expect(bars.rowAt(0)).toBeUndefined();
});

it('leaves no gap for a row that shows nothing', () => {
  const { bars } = barList([0, 50, 0, 0, 50, 0], { gap: 10 });
  // Only items 1 and 4 take up room. Item 1 ends at 50, and a single gap puts item 4 at 60, though
  // two empty rows lie between them.
  expect([1, 4].map((index) => topOf(bars.rowAt(index)))).toEqual([0, 60]);
  expect(bars.height).toBe(110);
});

it('reaches an item and the end among rows of unknown height, and scrolls back without a jump', () => {
  const { bars, scroller } = barList(many(300, (index) => 30 + ((index * 37) % 90)));
  bars.scrollToIndex(150);
  expect(topOf(bars.rowAt(150))).toBe(0);
  scroller.scrollToEnd();
  expect(topOf(bars.rowAt(299))! + bars.rowAt(299)!.height).toBe(200);
  const turnWheel = () => stage.touch.wheel(10, 10, 0, -70);
  const drag = (turn: number) => stage.touch.move(10, turn * 70);
  for (const scroll of [turnWheel, drag]) {
    stage.touch.begin(10, 0);
    for (let turn = 1; turn <= 40; turn++) {
      // Measuring new rows above the sight corrects their estimated sizes. The row that was first
      // in sight must still move by just the 70 units scrolled, so the list has to shift the
      // offset to match.
      const { itemIndex } = bars.rows[0]!;
      const before = topOf(bars.rowAt(itemIndex))!;
      scroll(turn);
      expect(topOf(bars.rowAt(itemIndex))).toBe(before + 70);
    }
    stage.touch.end(10, 0);
  }
});

it('rolls to an item, and to another on the way', () => {
  const { bars, scroller } = barList(many(100));
  // Index 300 is limited to the last item, so the first roll heads for 5000 - 200 = 4800. At 3
  // units per millisecond it covers 300 in 100 ms. The second roll replaces it and goes on from
  // 300 towards 2500.
  const seen = [300, 50].map((index) => {
    bars.rollToIndex(index);
    clock.advance(100);
    return scroller.scrollY;
  });
  clock.advance(1000);
  expect([...seen, scroller.scrollY]).toEqual([300, 600, 2500]);
});

it('draws only the replaced row again, and follows adding and removing', () => {
  const { bars } = barList([10, 20, 30]);
  const rows = bars.rows;
  drawn = [];
  bars.collection.replaceAt(1, 25);
  expect(bars.rows.map((row, index) => row === rows[index])).toEqual([true, true, true]);
  expect([drawn, bars.rows.map(topOf)]).toEqual([[25], [0, 10, 35]]);
  bars.collection.add(5, 0);
  bars.collection.remove(25);
  expect([bars.rows.map((row) => row.data), bars.height]).toEqual([[5, 10, 30], 45]);
  bars.items = [];
  expect([bars.rows, bars.height]).toEqual([[], 0]);
});

it('shows a short list that replaces a long one scrolled far down', () => {
  const { bars, scroller } = barList(many(500));
  scroller.scrollToEnd();
  bars.items = [11, 12];
  clock.step();
  expect(bars.rows.map(topOf)).toEqual([0, 11]);
});

it('lays out columns, and tells which item was tapped', () => {
  const { bars, scroller } = barList(many(100), { columns: 3, gap: 10, justify: 'center' });
  const tapped = vi.fn();
  bars.on('itemTap', tapped);
  bars.selectedIndex = 31;
  scroller.scrollY = 600;
  stage.touch.tap(100, 10);
  expect(tapped.mock.calls).toEqual([[50, 31]]);
  expect(bars.rows.filter((row) => row.selected).map((row) => [row.name, row.x])).toEqual([['item32', 80]]);
  expect(bars.rows).toHaveLength(12);
});

it('centres the last line of a small grid', () => {
  const skin = defineSkin('t', list('bars', Bar, { width: 200, columns: 3, gap: 10, justify: 'center' }));
  const { bars } = stage.addChild(new Component(skin)).parts;
  bars.items = many(5);
  clock.step();
  // Two cells and a gap take 90, so the last line starts at (200 - 90) / 2 = 55.
  expect(bars.rows.map(({ x }) => x)).toEqual([30, 80, 130, 55, 105]);
});

it('centres the only line of a grid that scrolls, but no later line', () => {
  const { bars } = barList(many(2), { columns: 3, gap: 10, justify: 'center' });
  const places = () => bars.rows.map(({ x }) => x);
  const seen = [places()];
  bars.items = many(5);
  seen.push(places());
  // With two items the first line isn't full, so it is centred. With five, the last line keeps to
  // the columns above it.
  expect(seen).toEqual([
    [55, 105],
    [30, 80, 130, 30, 80],
  ]);
});

it('runs sideways', () => {
  const { bars, scroller } = barList(many(100), { direction: 'horizontal' });
  bars.scrollToIndex(99);
  expect([scroller.scrollX, bars.rows.length, bars.rowAt(99)?.height]).toEqual([3800, 5, 200]);
});

it('nests lists in rows, below a header in the same scroller', () => {
  const page = column(rect('header', { height: 150 }), list('shelves', Shelf));
  const { parts } = stage.addChild(new Component(defineSkin('t', scroller({ size: 200 }, page))));
  parts.shelves.items = [[10, 20], [300, 40], [50]];
  // The inner lists don't count the outer scroller as theirs, so they make rows for all their
  // items and the second shelf measures 340. The third would start at 520, out of sight.
  expect(parts.shelves.rows.map((row) => [topOf(row), row.height])).toEqual([
    [150, 30],
    [180, 340],
  ]);
  parts.header.height = 0;
  expect(parts.shelves.rows.map(topOf)).toEqual([0, 30]);
});

it('grows with its rows up to the most that its scroller allows', () => {
  const { bars, scroller } = barList([50, 50], { size: undefined, width: 200, maxHeight: 300 });
  expect([scroller.height, bars.rows.length]).toEqual([100, 2]);
  bars.items = many(100);
  expect([bars.rows.length, scroller.height]).toEqual([6, 300]);
});

it('lets go of a collection off the stage, and catches up on its return', () => {
  const before = liveCounts();
  const collection = new Collection([10]);
  const { bars, scroller } = barList([]);
  bars.collection = collection;
  stage.removeChildren();
  expect(liveCounts()).toEqual(before);
  // The list isn't listening now. The new items appear because it marks every row stale when it
  // returns to the stage.
  collection.source = [20, 30];
  stage.addChild(scroller);
  expect(bars.rows.map((row) => row.data)).toEqual([20, 30]);
});
