import { sourceOf } from '#framework/res/paths';
import {
  bar,
  betweenBars,
  bitmapLabel,
  button,
  column,
  defineSkin,
  group,
  image,
  label,
  nested,
  panel,
  picture,
  repeat,
  roundButton,
  row,
  scene,
  scrollList,
  strip,
  tag,
  text,
} from '#ui';
import { VIP_SCENE } from '../VipCtrl';
import { VipItem } from './VipItem';

/** The lines with privileges: how many fit into the panel, and the smallest and largest height of a line. */
export const LINE = { count: 8, height: 34, widest: 64 };

/**
 * The area with the tasks, two to a line. The highest level has none: there the area has room for `titleLines` lines, and
 * shows a title instead.
 */
export const TASKS = { columns: 2, lineHeight: 144, padding: 12, titleLines: 2 };

const line = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'row', height: LINE.height, gap: 8, align: 'center' },
    picture('sys_icon_star1', { size: 18 }),
    label('content', { style: 'light', fontSize: 20 }),
    group('newFlag', tag('', '新', { scale: 0.9 })),
  );

export const skin = defineSkin(
  'vip/VipUiSkin',
  scene('', sourceOf(VIP_SCENE), { fill: true, solid: true }),
  column(
    'group',
    { ...betweenBars, padding: [8, 24, 16], gap: 8, align: 'center' },
    group(
      { width: 672, height: '100%', minHeight: 440 },
      picture('vip_herald', { left: -16, bottom: -8 }),
      panel(
        { tone: 'dark', width: 456, right: 0, bottom: 0, padding: [20, 28], gap: 4 },
        row({ gap: 8 }, image('officeImg', '', { size: 56 }), image('titleImg')),
        label('officeLab', { style: 'lightLarge' }),
        group({ width: '100%', height: LINE.count * LINE.height }, repeat('line', LINE.count, line)),
        roundButton('leftBtn', 'left', { left: 8, top: 20 }),
        roundButton('rightBtn', 'right', { right: 8, top: 20 }),
      ),
    ),
    strip(
      'guideGroup',
      { width: 672, height: 64 },
      text('晋升', { style: 'lightAccent' }),
      bitmapLabel('levelLab', 'vipnum3_fnt', { scale: 1.4 }),
      bar('progress', { width: 340 }),
    ),
    group(
      'taskGroup',
      { width: 672 },
      scrollList('itemGroup', VipItem, { fill: true, columns: TASKS.columns, gap: 8 }),
      group('glow', { centerX: 0, centerY: 0, touchable: false }),
      button('activateBtn', '', { tone: 'primary', size: 'large', center: true, visible: false }),
      image('topImg', 'vip_artf_top', { centerX: 0, top: 100, visible: false }),
    ),
  ),
);
