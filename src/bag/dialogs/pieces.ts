import { ComNumberBarUi } from '#framework';
import { button, row, widget } from '#ui';

/** The most that one request may use, open or compound. */
const MAX_BATCH = 9999;

export const countBar = () => widget('countBar', () => new ComNumberBarUi());

export const cancelOr = (caption: string) =>
  row('btnGroup', { gap: 40 }, button('cancelBtn', '取消'), button('okBtn', caption, { tone: 'primary' }));

/** Lets the bar run up to `most`, and starts it there unless told otherwise. */
export function offer(bar: ComNumberBarUi, most: number, start = most): void {
  bar.setMaxNum(Math.min(most, MAX_BATCH));
  bar.setCurNum(Math.min(start, MAX_BATCH));
}
