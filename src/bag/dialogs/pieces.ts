import { ComNumberBarUi } from '#framework';
import { button, row, widget } from '#ui';

export const countBar = () => widget('countBar', () => new ComNumberBarUi());

export const cancelOr = (caption: string) =>
  row('btnGroup', { gap: 40 }, button('cancelBtn', '取消'), button('okBtn', caption, { tone: 'primary' }));

/** Lets the bar run up to `most`, and starts it there unless told otherwise. */
export function offer(bar: ComNumberBarUi, most: number, start = most): void {
  bar.setMaxNum(most);
  bar.setCurNum(start);
}
