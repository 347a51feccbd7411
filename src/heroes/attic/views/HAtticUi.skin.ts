/*
 * Lays out the attic page: tabs on top, the scene with the attic's art and stars, four attribute
 * rows, and the actions at the bottom. It holds no logic. The view fills the named parts and
 * switches between actionGroup and topImg, so renaming a part here breaks the view's code.
 */
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { ItemCost } from '#items/widgets/ItemCost';
import {
  bar,
  button,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  label,
  nested,
  panel,
  picture,
  repeat,
  row,
  scene,
  strip,
  tabStrip,
  widget,
} from '#ui';
import { sourceOf } from '../../roster/sheets';
import { ATTIC_SCENE, HAtticConst } from '../HAtticConst';
import { AtticStars } from './AtticStars';

/**
 * One attribute row. The effect group has no size and sits in the bar's centre, so an effect plays
 * over the bar without moving it. The tick keeps its space while hidden, so a row doesn't shift
 * when its attribute becomes full.
 */
const entry = <Name extends string>(name: Name, attr = 0) =>
  nested(
    name,
    { layout: 'row', width: '100%', height: 48, gap: 8 },
    picture(AttrNameConst.GETATTRTYPEICONIMG(attr)),
    label('nameLabel', { width: 144, style: 'strong' }),
    group(
      { width: 380, height: 32 },
      bar('progress', { tone: 'green', bare: true, width: 380, centerY: 0 }),
      label('valueLabel', { style: 'outlinedSmall', center: true }),
      group('effectGroup', { center: true, size: 0 }),
    ),
    image('fullImg', 'ui_tick', { size: 36, keepSpace: true }),
  );

/**
 * The critGroup lies over the rows and ignores touches. The bottom column has a fixed height, so
 * the scene above keeps its size when the hint or the buttons are hidden.
 */
export const skin = defineSkin(
  'heroAttic/HAtticSk',
  { layout: 'column', gap: 6 },
  tabStrip('tabGroup', HAtticConst.HaType, { tabWidth: 160 }),
  group(
    { width: 672, height: '100%' },
    scene('', sourceOf(ATTIC_SCENE)),
    column({ left: 20, top: 18, gap: 4 }, image('roleIcon', { size: 80 }), image('roleArt')),
    column(
      { right: 16, top: 16, gap: 8 },
      iconButton('masterBtn', 'wg_icon_dashi', '大师'),
      iconButton('talentBtn', 'sys_icon_tbtianfu', '天赋'),
    ),
    strip({ centerX: 0, bottom: 16, height: 52 }, widget('stars', AtticStars)),
  ),
  panel(
    { tone: 'well', width: 672, padding: [10, 20], gap: 0 },
    repeat('entry', 4, (name, index) => entry(name, AttrNameConst.ATTR_POS_INDEX[index])),
    group('critGroup', { center: true, size: 0, touchable: false }),
  ),
  column(
    { height: 168, gap: 2, justify: 'center' },
    row('hintGroup', { gap: 2 }, label('hint', { style: 'note' }), label('itemLink', { style: 'good', fontSize: 20 })),
    row(
      'actionGroup',
      { gap: 64 },
      column(widget('cost', ItemCost), button('btn', '', { tone: 'primary', minWidth: 220 })),
      column('manyGroup', widget('manyCost', ItemCost), button('goBtn', '', { minWidth: 220 })),
    ),
    image('topImg', 'wg_art_top'),
  ),
);
