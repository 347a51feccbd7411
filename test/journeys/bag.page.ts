import { BackpackUi } from '#bag/window/BackpackUi';
import { ViewMgr } from '#framework';

/** Scrolls the bag's open page to an entry. Returns the number of cells that exist, both shown and spare. */
export function cellsAliveAt(index: number): number {
  const window = ViewMgr.gInst().getViewByName('backpackSystemUi');
  const page = window?.pageAt(window.selectedIndex);
  if (!(page instanceof BackpackUi)) throw new Error('The bag is not open');
  const { itemGroup } = page.parts;
  itemGroup.scrollToIndex(index);
  itemGroup.layoutNow();
  return itemGroup.children.length;
}
