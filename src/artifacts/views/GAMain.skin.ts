/*
 * Lays out the main window of an artifact: a stage with the figure above, and a panel with the
 * pages below. The stage has two arrangements, a single figure and a before-and-after pair, and
 * the four pages lie over one another in the panel, so `GAMain` has to choose what is visible. It
 * also finds tabs and pages by name, which makes those names part of the contract between the two.
 */
import { sourceOf } from '#heroes/roster/sheets';
import {
  betweenBars,
  button,
  CORNER_WIDTH,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  label,
  picture,
  repeat,
  roundButton,
  row,
  scene,
  tabButton,
  tag,
  widget,
} from '#ui';
import { TERRACE } from '../GAConst';
import { ArtifactFigure } from './ArtifactFigure';
import { GACulUi } from './GACulUi';
import { GAHxUi } from './GAHxUi';
import { GAStUp } from './GAStUp';
import { GAXZUi } from './GAXZUi';
import { ArtifactStars } from './pieces';

/**
 * Height of the lower panel, from which the parts above it are placed: the stage ends 552 above
 * the bottom (440 + 112), and the tabs start at 434, overlapping the panel's edge by 6.
 */
const PANEL = 440;
/**
 * Insets shared by the four pages, so that they cover the same area of the panel.
 */
const page = { left: 44, right: 44, top: 36, bottom: 36 } as const;

/**
 * A figure on its plinth. The group has no size, so its children are placed around one point, and
 * the offsets grow with the scale: at 1.35 the point lies 178.2 below the centre, at 0.9 it lies
 * 118.8 below. `Name` keeps the literal name, so the figure can be reached as a typed part.
 */
const stand = <Name extends string>(name: Name, centerX: number, scale: number) =>
  group(
    { centerX, centerY: 132 * scale, size: 0 },
    picture('ss_pic_tai', { centerX: 0, top: -24 * scale, scale }),
    widget(name, ArtifactFigure, { scale }),
  );

/**
 * Each tab is named after its page key and each page after the key plus `Page`. `GAMain` builds
 * these names in a loop, so rename them together. `quickBtn` is repeated twice, which limits the
 * quick levels on offer to two.
 */
export const skin = defineSkin(
  'godanimal/GAMainSk',
  scene('', sourceOf(TERRACE), { fill: true, solid: true }),
  group(
    betweenBars,
    group(
      { left: 0, right: 0, top: 84, bottom: PANEL + 112 },
      group('alone', { fill: true }, stand('figure', 0, 1.35)),
      group(
        'pair',
        { fill: true, visible: false },
        stand('before', -150, 0.9),
        picture('ui_arrow', { size: 56, center: true }),
        stand('after', 150, 0.9),
      ),
      roundButton('leftBtn', 'left', { left: 12, bottom: 8 }),
      roundButton('rightBtn', 'right', { right: 12, bottom: 8 }),
    ),
    column(
      { centerX: 0, top: 16, gap: 4 },
      row(
        { minWidth: 320, height: 56, padding: [0, 24], gap: 16, justify: 'center' },
        picture('ui_panel_dark', { fill: true }),
        label('posLabel', { style: 'lightAccent' }),
        label('nameLabel', { fontSize: 32 }),
        label('levLabel', { style: 'light' }),
      ),
      widget('stars', ArtifactStars),
    ),
    group('mark', { left: 16, top: 104 }, tag('markLabel', '', { tone: 'green' })),
    roundButton('backBtn', 'back', { left: CORNER_WIDTH, top: 16 }),
    column(
      { right: 8, top: 12, gap: 0, scale: 0.9 },
      iconButton('changeBtn', 'ss_btn_gh', '更换'),
      iconButton('takeOffBtn', 'ss_btn_xx', '卸下'),
      iconButton('rebirthBtn', 'ss_btn_cs', '重生'),
    ),
    row(
      { centerX: 0, bottom: PANEL - 6, gap: 4 },
      tabButton('levUp', '培养', { kind: 'inner' }),
      tabButton('starUp', '升星', { kind: 'inner' }),
      tabButton('huanxing', '幻形', { kind: 'inner' }),
      tabButton('xiezhen', '协阵', { kind: 'inner' }),
    ),
    group(
      { width: 720, height: PANEL, centerX: 0, bottom: 0 },
      image('panel', 'ui_dialog', { fill: true }),
      widget('levUpPage', GACulUi, page),
      widget('starUpPage', GAStUp, page),
      widget('huanxingPage', GAHxUi, page),
      widget('xiezhenPage', GAXZUi, page),
      column(
        'quickGroup',
        { right: 44, bottom: 116, padding: 12, gap: 4, visible: false },
        picture('ui_panel_dark', { fill: true }),
        repeat('quickBtn', 2, (name) => button(name, '', { size: 'small', minWidth: 176 })),
      ),
    ),
  ),
);
