import type { Label } from '#ui';
import { nameStyle, STYLE_COLOR_LIST1 } from '../PropsConst';
import { itemConfigs } from '../tables';

/** Writes an item's name in the colour of its quality. By default the text styles are those for parchment. */
export function writeName(label: Label, baseId: number, styles = STYLE_COLOR_LIST1): void {
  const { name = '', color = 0 } = itemConfigs.row(baseId) ?? {};
  label.text = name;
  label.style = nameStyle(color, styles);
}
