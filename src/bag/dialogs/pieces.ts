import { ComNumberBarUi } from '#framework';
import { widget } from '#ui';

export const countBar = () => widget('countBar', () => new ComNumberBarUi());

/**
 * Sets the highest number that the player can choose, and the number that is chosen at first, which is the highest by
 * default.
 */
export function setRange(bar: ComNumberBarUi, most: number, start = most): void {
  bar.setMaxNum(most);
  bar.setCurNum(start);
}
