// Skin parts that the ladders' screens share.
import { ItemCost } from '#items/widgets/ItemCost';
import { group, iconButton, redDot, roundButton, row, widget } from '#ui';

export type Link = 'rank' | 'shop' | 'log' | 'team' | 'award' | 'top' | 'stats' | 'sweep' | 'pass' | 'passHeld';

export const linkIcon = (kind: Link) => `lt_btn_${kind}`;

/** A button that opens one of a ladder's dialogs. */
export const link = <Name extends string>(name: Name, kind: Link, caption: string) =>
  iconButton(name, linkIcon(kind), caption);

export const dottedLink = <Name extends string, Dot extends string>(
  name: Name,
  kind: Link,
  caption: string,
  dot: Dot,
) => group(link(name, kind, caption), redDot(dot));

/** The number of challenge tokens that the player has, with a button that buys more. */
export const tokenPlate = () =>
  row({ gap: 4 }, widget('tokens', ItemCost, { mode: 'owned' }), roundButton('addBtn', 'add'));
