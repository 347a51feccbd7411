import {
  column,
  defineSkin,
  group,
  image,
  MAIN_BOTTOM_HEIGHT,
  MAIN_TOP_HEIGHT,
  nested,
  picture,
  redDot,
  row,
  scroller,
  scrollList,
  text,
  widget,
} from '#ui';
import { CITY_SIZE } from '../cityPlan';
import { CityIcon } from './CityIcon';
import { CTUiRenIt } from './CTUiRenIt';

const cityIcon = <Name extends string>(name: Name, source: string, caption: string) =>
  widget(name, () => new CityIcon(source, caption), { visible: false });

/**
 * An arrow at the edge of the screen, which scrolls to the rest of the town. It has a red dot if a building there has
 * one.
 */
const wayOn = <Name extends string>(name: Name, source: string, place: { left: 0 } | { right: 0 }) =>
  nested(
    name,
    { centerY: -150, solid: true, touchChildren: false, ...place },
    picture(source),
    redDot('red', { right: undefined, centerX: 0, top: 8 }),
  );

/** The top of the dark panel behind the activity buttons that can be folded away. */
export const FOLD_TOP = 240;

const ABOVE_SIDE_BUTTONS = MAIN_BOTTOM_HEIGHT + 96;

export const skin = defineSkin(
  'city/CityMainUiSkin',
  group(
    'contentGroup',
    { fill: true },
    scroller(
      'funcScroll',
      { y: 62, height: CITY_SIZE.height, direction: 'horizontal', bounces: false },
      group('cityGroup', CITY_SIZE, picture('zc_town_avif', CITY_SIZE), group('effectGroup', { touchable: false })),
    ),
    wayOn('eastBtn', 'ui_page_right', { right: 0 }),
    wayOn('westBtn', 'ui_page_left', { left: 0 }),
    row('actGroup', { right: 5, bottom: MAIN_BOTTOM_HEIGHT + 8, gap: 1 }),
    group(
      'upGroup',
      { left: 0, right: 0, top: MAIN_TOP_HEIGHT - 16, height: 600 },
      image('foldGround', 'ui_panel_shade', { left: 4, right: 4, y: FOLD_TOP, visible: false }),
      widget('foldBtn', () => new CityIcon('zc_icon_more', '更多'), { anchorCenter: true, visible: false }),
      widget('hbGroup', () => new CityIcon('zc_icon_hb', '红包'), { x: 90, y: 130, visible: false }),
    ),
    // These icons are scaled down to fit between the first row of activity buttons and the chat button.
    column(
      { left: 0, top: MAIN_TOP_HEIGHT + 84, gap: 14, scale: 0.9 },
      cityIcon('noticeGroup', 'zc_icon_notice', '公告'),
      cityIcon('surveyGroup', 'zc_icon_survey', '问卷'),
      cityIcon('scsmGroup', 'zc_icon_scsm', '告示'),
    ),
    // The prompts are in a single line along the city wall, where they hide no building.
    row(
      'cp2',
      { right: 8, bottom: ABOVE_SIDE_BUTTONS, padding: [4, 8, 4, 16], gap: 8, visible: false },
      picture('ui_panel_shade', { fill: true }),
      text('军情', { style: 'lightHeading' }),
      scrollList('cp1', CTUiRenIt, { direction: 'horizontal', virtual: false, maxWidth: 600, height: 64, gap: 4 }),
    ),
  ),
);
