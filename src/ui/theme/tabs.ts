import { Button } from '../Button';
import { label, picture, widget } from '../skin/builders';
import type { PropsOf, Stateful } from '../skin/props';
import { defineSkin } from '../skin/Skin';
import { TabBar } from '../TabBar';
import { redDot } from './marks';

/** "strip" tabs hang from a screen's bottom rail; "inner" ones stand on parchment. */
export type TabKind = 'strip' | 'inner';

const looks = {
  strip: { source: 'ui_tab', height: 80, lift: 12, on: 'tabOn', off: 'tabOff' },
  inner: { source: 'ui_inner_tab', height: 64, lift: 0, on: 'newfontStyle7', off: 'newfontStyle8' },
} as const;

/** A tab is highlighted while it is selected or disabled. Some lists of tabs mark the open tab by disabling it. */
function tabSkin(kind: TabKind, minWidth = 136) {
  const { source, height, lift, on, off } = looks[kind];
  const lit = <Props>(props: Props) => ({ selected: props, disabled: props });
  return defineSkin(
    `theme/${kind}Tab`,
    {
      layout: 'row',
      minWidth,
      height,
      padding: [0, minWidth < 136 ? 8 : 16, lift],
      align: 'center',
      justify: 'center',
    },
    picture(`${source}_off`, { fill: true, when: lit({ source: `${source}_on` }) }),
    label('caption', { style: off, when: lit({ style: on }) }),
    redDot('redDot', { right: -2, top: 2 }),
  );
}

/** A single tab, for a list row or a set of tabs that you arrange yourself. */
export function tabButton<Name extends string>(
  name: Name,
  caption = '',
  { kind = 'strip', ...props }: Stateful<PropsOf<Button>> & { kind?: TabKind } = {},
) {
  return widget(name, () => new Button(tabSkin(kind)), { label: caption, ...props });
}

/** A row of tabs of which one is selected. */
export function tabStrip<Name extends string>(
  name: Name,
  captions: readonly string[],
  { kind = 'inner', tabWidth, ...props }: Stateful<PropsOf<TabBar>> & { kind?: TabKind; tabWidth?: number } = {},
) {
  return widget(name, () => new TabBar(tabSkin(kind, tabWidth)), { labels: captions, gap: 4, ...props });
}
