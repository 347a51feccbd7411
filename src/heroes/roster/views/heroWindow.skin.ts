import { AttrNameConst } from '#framework/role/AttrNameConst';
import {
  betweenBars,
  bitmapLabel,
  type Child,
  CORNER_WIDTH,
  column,
  group,
  image,
  label,
  MAIN_TOP_HEIGHT,
  nested,
  picture,
  repeat,
  roundButton,
  row,
  scene,
  strip,
  text,
  titlePlaque,
  widget,
} from '#ui';
import { HeroFigure } from '../../widgets/HeroFigure';
import { HeroStars } from '../../widgets/HeroStars';
import { HERO_STAGE, HERO_STAGE_HEIGHT, sourceOf } from '../sheets';

const PANEL_HEIGHT = 476;
const RAIL_HEIGHT = 60;
/** The space for the tabs, to the right of the panel. */
export const TABS_WIDTH = 108;

const attrKey = (index: number) => AttrNameConst.ATTR_POS_INDEX[index] ?? 0;

/**
 * The lamp-lit cloth behind the figures. A low window shows only its lower part, and in a very tall one it is enlarged.
 */
export const litScreen = ({ bottom }: { bottom: number }) =>
  group(
    { fill: true, bottom },
    scene('', sourceOf(HERO_STAGE), { left: 0, right: 0, bottom: 0, height: '100%', minHeight: HERO_STAGE_HEIGHT }),
  );

/** The stage: the hero's figure before the lamp-lit cloth, the name above it, and the attributes on the rail below. */
const stage = <C extends Child[]>(...extras: C) =>
  group(
    'stageGroup',
    { fill: true, bottom: PANEL_HEIGHT },
    litScreen({ bottom: RAIL_HEIGHT - 8 }),
    widget('figure', HeroFigure, { centerX: 0, bottom: RAIL_HEIGHT + 14 }),
    group('effectGroup', { centerX: 0, bottom: RAIL_HEIGHT + 14, size: 0, touchable: false }),
    picture('ui_lantern', { left: 124, top: 50, scale: 0.8, touchable: false }),
    picture('ui_lantern', { right: 124, top: 50, scale: 0.8, touchable: false }),
    picture('wj_pic_valance', { left: 0, right: 0, top: -8, height: 84, touchable: false }),
    titlePlaque('nameLabel', '', { centerX: 0, top: 0 }),
    image('realmIcon', { centerX: -142, top: 16, size: 52 }),
    widget('stars', HeroStars, { centerX: 0, top: 80, scale: 1.2 }),
    roundButton('leftBtn', 'left', { left: 112, bottom: 230 }),
    roundButton('rightBtn', 'right', { right: 112, bottom: 230 }),
    strip(
      'powerGroup',
      { tone: 'red', left: -24, bottom: RAIL_HEIGHT + 6, height: 52, padding: [0, 48, 0, 44], touchable: false },
      text('战力', { style: 'lightHeading' }),
      bitmapLabel('powerLabel', 'num1_fnt'),
    ),
    row(
      { left: 0, right: 0, bottom: 0, height: RAIL_HEIGHT, padding: [0, 64, 0, 16] },
      picture('wj_pic_rail', { fill: true }),
      repeat('attr', 4, (name, index) =>
        nested(
          name,
          { layout: 'row', width: '100%', gap: 6 },
          picture(`sys_attr_icon_${attrKey(index)}`),
          label('value', { style: 'outlined' }),
        ),
      ),
    ),
    roundButton('closeBtn', 'back', { left: CORNER_WIDTH, top: 4 }),
    ...extras,
  );

/**
 * The layout of the hero's main window and of the handbook card. `onStage` is drawn over the stage, and `onPanel` on
 * the paper below it.
 */
export const heroWindow = <Stage extends Child, C extends Child[]>(
  { onStage, coversBars }: { onStage: Stage; coversBars?: boolean },
  ...onPanel: C
) =>
  group(
    { fill: true, solid: true },
    picture('ui_brocade', { fill: true, tile: true }),
    group(
      coversBars ? { fill: true } : betweenBars,
      group(
        { left: 0, right: 0, bottom: -16, height: PANEL_HEIGHT + 28 },
        picture('ui_page', { fill: true }),
        picture('ui_grain', { fill: 16, tile: true }),
        picture('ui_ridges', { left: 16, right: 16, bottom: 0, height: 160 }),
      ),
      stage(onStage),
      group({ left: 20, right: 12, bottom: 8, height: PANEL_HEIGHT - 20 }, ...onPanel),
    ),
    !coversBars && picture('ui_brocade', { left: 0, right: 0, top: 0, height: MAIN_TOP_HEIGHT - 4, tile: true }),
  );

/** A column of buttons on one side of the stage. */
export const wing = <C extends Child[]>(side: 'left' | 'right', ...buttons: C) =>
  column({ [side]: 10, top: 96, gap: 4 }, ...buttons);
