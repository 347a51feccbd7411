import { ComNumberBarUi } from '#framework';
import { widget } from '#ui';

export const countBar = () => widget('countBar', () => new ComNumberBarUi());

/** Sets the highest number that the player can choose. The bar starts there, or at `start`. */
export function setRange(bar: ComNumberBarUi, most: number, start = most): void {
  bar.setMaxNum(most);
  bar.setCurNum(start);
}
