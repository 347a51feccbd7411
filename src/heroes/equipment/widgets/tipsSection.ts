/*
 * Supplies building blocks for tips panels: a titled column, a list of `TipLine` rows to place in
 * it, and a conversion from attributes to the data of those rows.
 */
import { type Child, column, label, list, picture, row } from '#ui';
import type { Attr } from '../../roster/HeroData';
import { attrText } from '../pieces';
import { TipLine, type TipText } from './TipLine';

/** A section of a tips panel, with its title on a red band. */
export const tipsSection = <Name extends string, Title extends string, C extends Child[]>(
  name: Name,
  [titleName, title]: [Title, string],
  ...children: C
) =>
  column(
    name,
    { width: '100%', gap: 4, padding: [0, 12], align: 'start' },
    row(
      { width: '100%', height: 36, padding: [0, 24], align: 'center' },
      picture('ui_strip_red', { fill: true, left: -16 }),
      label(titleName, title, { style: 'lightAccent', fontSize: 22 }),
    ),
    ...children,
  );

export const tipLines = <Name extends string>(name: Name) => list(name, TipLine, { width: '100%', padding: [0, 12] });

/**
 * Keeps the order of the attributes. If `style` is omitted, it stays undefined and `TipLine`
 * applies its own default.
 */
export const attrLines = (attrs: readonly Attr[], style?: TipText['style']): TipText[] =>
  attrs.map((attr) => ({ key: attr.key, text: attrText(attr), style }));
