import { assign } from '#engine/assign';
import type { Button } from '../Button';
import { Image } from '../Image';
import { group, type ImageProps, image, label, picture, row } from '../skin/builders';
import type { GroupProps, Stateful } from '../skin/props';
import type { Child } from '../skin/SkinNode';

/** A red dot at the top right corner of its parent. Hidden at first. */
export const redDot = <Name extends string>(name: Name, props?: ImageProps) =>
  image(name, 'ui_red_dot', { right: -4, top: -4, visible: false, touchable: false, ...props });

export type TagTone = 'red' | 'green' | 'gold' | 'blue' | 'purple';

/** A small flag such as "推荐" or "5折". `name` is the name of the label. To hide the flag, hide a group around it. */
export function tag<Name extends string>(
  name: Name,
  caption: string,
  { tone = 'red', ...props }: Stateful<GroupProps> & { tone?: TagTone } = {},
) {
  return row(
    { height: 34, padding: [0, 22, 1, 10], align: 'center', touchable: false, ...props },
    picture(`ui_tag_${tone}`, { fill: true }),
    label(name, caption, { style: 'outlinedSmall' }),
  );
}

/**
 * A line below a popup that tells how to close it. It has a background of its own, since the page behind it may have
 * text there.
 */
export const wayOut = <C extends Child>(hint: C, props?: Stateful<GroupProps>) =>
  row({ height: 44, padding: [0, 28], ...props }, picture('ui_panel_shade', { fill: true }), hint);

/** A line between two sections on parchment. */
export const divider = (props?: ImageProps) => picture('ui_divider', { width: '100%', height: 16, ...props });

/** A section's title on a small board between clouds. `name` is the name of the label. */
export function heading<Name extends string>(name: Name, caption = '', props?: Stateful<GroupProps>) {
  return row(
    { minWidth: 320, height: 44, padding: [0, 100], align: 'center', justify: 'center', ...props },
    picture('ui_heading', { fill: true }),
    label(name, caption, { style: 'lightHeading', fontSize: 28 }),
  );
}

/** The note that an empty list shows. Hidden at first. `name` is the name of the whole note. */
export function emptyNote<Name extends string>(name: Name, caption = '暂无内容', props?: Stateful<GroupProps>) {
  return group(
    name,
    { width: 400, height: 200, center: true, visible: false, touchable: false, ...props },
    picture('ui_empty', { centerX: 0, top: 0 }),
    label('', caption, { style: 'note', fontSize: 24, centerX: 0, top: 160 }),
  );
}

/**
 * The heading of a result: a few words on a silk banner, in a burst of light unless `lost`. `name` is the name of the
 * label.
 */
export function resultBanner<Name extends string>(
  name: Name,
  caption: string,
  { lost, ...props }: Stateful<GroupProps> & { lost?: boolean } = {},
) {
  return group(
    { width: 640, height: 132, touchable: false, ...props },
    !lost && picture('ui_radiance', { width: 560, height: 400, centerX: 0, centerY: -16 }),
    picture(lost ? 'ui_banner_grey' : 'ui_banner_red'),
    label(name, caption, { style: 'banner', centerX: 0, centerY: -16, color: lost ? 0xe4e8ee : undefined }),
  );
}

/** Shows or hides the red dot of a button or a tab. If the skin has no dot, one is added when it is first needed. */
export function markRed(button: Button, isRed: boolean): void {
  const dot = button.children.find(({ name }) => name === 'redDot');
  if (dot) dot.visible = isRed;
  else if (isRed) button.addChild(assign(new Image('ui_red_dot'), { name: 'redDot', right: -2, top: -2 }));
}
