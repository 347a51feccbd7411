import { ComNumberBarUi } from '#framework';
import { widget } from '#ui';

export const countBar = () => widget('countBar', () => new ComNumberBarUi());

/** Lets the bar run up to `most`, and starts it there unless told otherwise. */
export function offer(bar: ComNumberBarUi, most: number, start = most): void {
  bar.setMaxNum(most);
  bar.setCurNum(start);
}
