import type { Button } from '../Button';
import type { Group } from '../Group';
import type { Label } from '../Label';
import { column, fragment, group, label, picture, row, widget } from '../skin/builders';
import type { GroupProps, Placement } from '../skin/props';
import type { Child, Part, PartsOf, SkinNode } from '../skin/SkinNode';
import { Backdrop } from './Backdrop';
import { roundButton } from './buttons';
import { landscape } from './Landscape';
import { betweenBars, CORNER_WIDTH } from './metrics';
import { scene } from './Scene';

const tiled = (source: string, props: Placement) => picture(source, { tile: true, ...props });

/** A title on its lacquer plaque. `name` is the name of the label. */
export function titlePlaque<Name extends string>(name: Name, title = '', props?: Placement) {
  return row(
    { minWidth: 380, height: 88, padding: [0, 112, 4], align: 'center', justify: 'center', ...props },
    picture('ui_plaque', { fill: true }),
    label(name, title, { style: 'title' }),
  );
}

interface WindowNames<Name, Title, Close> {
  /** The name of the part for the whole window, which the opening animation moves. */
  name?: Name;
  titleName?: Title;
  /** The name of the close or back button; false for none. */
  close?: Close;
}

/**
 * `NoInfer` keeps the compiler from inferring the names from the type that is expected where the window is used. That
 * would widen the names that the options leave out.
 */
type WindowNode<Name extends string, Title extends string, Close, Children> = NoInfer<
  SkinNode<Part<''> | Part<Name, Group> | Part<Title, Label> | Part<Close & string, Button> | PartsOf<Children>>
>;

export type DialogOptions<Name, Title, Close> = WindowNames<Name, Title, Close> & GroupProps & { title?: string };

/** The least height of the stage. */
const LOWEST_SCREEN = 1280;
/** A dialog of at least this height holds a list or a page, and grows with a taller screen. */
const TALL_DIALOG = 860;

/**
 * A parchment window in the middle of a view that lets no tap through. The window's children stand in a centred column,
 * and it is as high as they need unless you give a height. A tall window grows with the screen. Parts: `window`,
 * `titleLabel` and `closeBtn`, unless the options name them otherwise.
 */
export function dialog<
  C extends Child[],
  Name extends string = 'window',
  Title extends string = 'titleLabel',
  Close extends string | false = 'closeBtn',
>(options: DialogOptions<Name, Title, Close>, ...children: C): WindowNode<Name, Title, Close, C[number]> {
  const {
    name = 'window' as Name,
    titleName = 'titleLabel' as Title,
    close = 'closeBtn' as Close,
    title,
    ...props
  } = options;
  const { height } = props;
  const isTall = typeof height === 'number' && height >= TALL_DIALOG;
  const frame = column(
    name,
    {
      width: 640,
      center: true,
      anchorCenter: true,
      solid: true,
      padding: [80, 44, 44],
      gap: 16,
      align: 'center',
      ...props,
      height: isTall ? `${(100 * height) / LOWEST_SCREEN}%` : height,
    },
    picture('ui_dialog', { fill: true }),
    tiled('ui_grain', { fill: 40 }),
    isTall
      ? landscape({ left: 28, right: 28, top: 60, bottom: 27 })
      : picture('ui_ridges', { left: 28, right: 28, bottom: 27, height: 150 }),
    fragment(...children),
    titlePlaque(titleName, title, { centerX: 0, top: -26 }),
    typeof close === 'string' && roundButton(close, 'close', { right: -6, top: -8 }),
  );
  return fragment(widget('', Backdrop), frame);
}

/** The parchment of a screen, or of a part of one, between lacquer pillars. It floats behind the other children. */
export const pageGround = () =>
  fragment(
    picture('ui_page', { fill: true }),
    tiled('ui_grain', { fill: 16 }),
    landscape({ fill: 0, left: 16, right: 16 }),
  );

const RAIL_HEIGHT = 96;

export type ScreenOptions<Name, Title, Close, Footer, Ground = undefined> = DialogOptions<Name, Title, Close> & {
  /** What stands on the bottom rail next to the back button, usually a strip of tabs. */
  footer?: Footer;
  /**
   * The background: "paper" is parchment, "dark" is brocade, and any other text is the source of a scene. You can also
   * pass a node, such as a map.
   */
  ground?: 'paper' | 'dark' | (string & {}) | Ground;
  /** For a view that covers the main frame's bars. */
  coversBars?: boolean;
};

/** Pins a page to the room that a screen's frame leaves, when the page is not a child of the frame. */
export const insideScreenFrame = {
  left: 24,
  right: 24,
  top: betweenBars.top + 96,
  bottom: betweenBars.bottom + RAIL_HEIGHT + 12,
} as const;

function screenGround<Ground extends Child>(ground: string | Ground): SkinNode<Part<''> | PartsOf<Ground>> | undefined {
  if (ground === 'dark') return undefined;
  if (typeof ground !== 'string') return group({ fill: true, top: 40, bottom: RAIL_HEIGHT }, ground);
  if (ground !== 'paper') return scene('', ground);
  return group({ fill: true, top: 40, bottom: RAIL_HEIGHT }, pageGround());
}

/**
 * A whole screen under a tiled eave, between the main frame's bars. It lets no tap through. Its children stand in a
 * centred column. Parts: `window`, `titleLabel` and `backBtn`, unless the options name them otherwise.
 */
export function screenFrame<
  C extends Child[],
  Name extends string = 'window',
  Title extends string = 'titleLabel',
  Close extends string | false = 'backBtn',
  Footer extends Child = undefined,
  Ground extends Child = undefined,
>(
  options: ScreenOptions<Name, Title, Close, Footer, Ground>,
  ...children: C
): WindowNode<Name, Title, Close, C[number] | Footer | Ground> {
  const { name = 'window' as Name, titleName = 'titleLabel' as Title, close = 'backBtn' as Close, ...rest } = options;
  const { title, footer, ground = 'paper', coversBars, ...props } = rest;
  return group(
    { fill: true, solid: true },
    tiled('ui_brocade', { fill: true }),
    group(
      name,
      coversBars ? { fill: true } : betweenBars,
      screenGround(ground as string | Ground),
      tiled('ui_eave', { left: 0, right: 0, top: 0, height: 76 }),
      picture('ui_lantern', { left: CORNER_WIDTH, top: 4, scale: 0.74, touchable: false }),
      picture('ui_lantern', { right: CORNER_WIDTH, top: 4, scale: 0.74, touchable: false }),
      column({ fill: 24, top: 96, bottom: RAIL_HEIGHT + 12, gap: 12, align: 'center', ...props }, ...children),
      titlePlaque(titleName, title, { centerX: 0, top: 2 }),
      row(
        { left: 0, right: 0, bottom: 0, height: RAIL_HEIGHT, padding: [10, 8, 0, 104], gap: 8, align: 'start' },
        tiled('ui_rail', { fill: true }),
        footer as Footer,
        typeof close === 'string' && roundButton(close, 'back', { left: 8, top: 8 }),
      ),
    ),
  );
}
