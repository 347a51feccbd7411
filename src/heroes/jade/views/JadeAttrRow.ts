/*
 * Turns attributes into text and draws each as a row, with an arrow to a second value if it would
 * change. attrLineOf builds the tuples, the pages put them in a list, and dataChanged draws them.
 * sweepRows then plays an effect on rows that are already in place.
 */
import { discardChildren, VRdBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, type List, label, picture } from '#ui';
import { AccessoryEffect } from '../../choice/AccessoryEffect';
import type { Attr } from '../../roster/HeroData';

/** An attribute's name, its value, and the value that it would change to. */
export type AttrLineData = [name: string, value: string, target?: string];

/**
 * Both values are formatted with the same key, so they look alike. A target of 0 still counts as a
 * target; only undefined means that there is none.
 */
export const attrLineOf = ({ key, value }: Attr, target?: number): AttrLineData => [
  `${AttrNameConst.GETATTRNAME(key)}:  `,
  AttrNameConst.valueText(key, value),
  target === undefined ? undefined : AttrNameConst.valueText(key, target),
];

const skin = defineSkin(
  'hero/HYsAttSk',
  { layout: 'row', height: 42, padding: [0, 20], gap: 12, align: 'center', justify: 'center' },
  picture('ui_panel_well', { fill: true }),
  label('title', { style: 'body', width: 120 }),
  label('value', { style: 'strong', minWidth: 84 }),
  image('arrow', 'ui_arrow', { size: 26 }),
  label('target', { style: 'newfontStyle34', minWidth: 84 }),
  group('effectGroup', { center: true, size: 0, touchable: false }),
);

/** One attribute on a page of the cultivation window. */
export class JadeAttrRow extends VRdBase.of(skin)<AttrLineData> {
  /**
   * Removes the previous effect first, so that repeated sweeps don't pile up in one row.
   */
  sweep(): void {
    discardChildren(this.parts.effectGroup);
    playEffect(this.parts.effectGroup, AccessoryEffect.rowSweep);
  }

  protected override dataChanged([name, value, target]: AttrLineData): void {
    const { parts } = this;
    parts.title.text = name;
    parts.value.text = value;
    parts.target.text = target ?? '';
    parts.arrow.visible = parts.target.visible = target !== undefined;
  }
}

/** Runs a light over the rows of a list, starting with the row `first`. */
export function sweepRows(list: List<AttrLineData, JadeAttrRow>, first = 0): void {
  // Lays the list out before asking for its rows, so that rows for items just assigned can be
  // found. An index without a row is skipped, and an empty list does nothing.
  list.layoutNow();
  for (let index = first; index < list.items.length; index++) list.rowAt(index)?.sweep();
}
