/*
 * Finds rows that keep traces of an earlier item, by giving each row its neighbour's item and
 * comparing its looks with those the neighbour had. Hidden parts of the stage are skipped with all
 * they contain.
 */
import { Container, type DisplayObject, stage } from '#engine';
import { VRdBase } from '#framework';
import { List } from '#ui';
import { looksOf } from './looks';

function listsIn(part: DisplayObject): List<unknown>[] {
  if (!part.visible || !(part instanceof Container)) return [];
  return [...(part instanceof List ? [part] : []), ...part.children.flatMap(listsIn)];
}

/**
 * Swaps the items of each list's visible rows, and then swaps them back. Returns the rows that still show something of
 * another item.
 */
export function staleRows(): string[] {
  return listsIn(stage).flatMap((list) => {
    list.selectedIndex = -1;
    // Rows of another class than the first are left out, since they may draw the same item
    // differently.
    const rows = list.rows.filter((row) => row instanceof VRdBase && row.constructor === list.rows[0]?.constructor);
    const items = rows.map((row) => row as VRdBase<unknown>).map(({ data, itemIndex }) => ({ data, itemIndex }));
    const looks = () => rows.map((row) => looksOf(row).join(' '));
    stage.settle();
    const before = looks();
    // With three rows, shift 1 shows items 1, 2, 0, and shift 0 gives each row its own item back.
    return [1, 0].flatMap((shift) => {
      const places = rows.map((row, index) => ({ row, from: (index + shift) % rows.length }));
      for (const { row, from } of places) row.showItem(items[from]?.data, items[from]?.itemIndex ?? 0);
      stage.settle();
      const after = looks();
      return places.flatMap(({ row, from }, index) =>
        after[index] === before[from] ? [] : `${row.constructor.name}: "${after[index]}" in place of "${before[from]}"`,
      );
    });
  });
}
