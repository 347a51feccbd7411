import {
  column,
  defineSkin,
  group,
  list,
  MAIN_BOTTOM_HEIGHT,
  MAIN_TOP_HEIGHT,
  panel,
  picture,
  row,
  scroller,
  text,
  widget,
} from '#ui';
import { CITY_SIZE } from '../cityPlan';
import { CityIcon } from './CityIcon';
import { CTUiRenIt } from './CTUiRenIt';

const cityIcon = <Name extends string>(name: Name, source: string, caption: string) =>
  widget(name, () => new CityIcon(source, caption), { visible: false });

const ABOVE_SIDE_BUTTONS = MAIN_BOTTOM_HEIGHT + 100;

export const skin = defineSkin(
  'city/CityMainUiSkin',
  group(
    'contentGroup',
    { fill: true },
    scroller(
      'funcScroll',
      { y: 62, height: CITY_SIZE.height, direction: 'horizontal', bounces: false },
      group('cityGroup', CITY_SIZE, picture('zc_town_webp', CITY_SIZE), group('effectGroup', { touchable: false })),
    ),
    row('actGroup', { right: 5, bottom: MAIN_BOTTOM_HEIGHT + 8, gap: 1 }),
    group(
      'upGroup',
      { left: 0, right: 0, top: MAIN_TOP_HEIGHT - 16, height: 600 },
      widget('hbGroup', () => new CityIcon('zc_icon_hb', '红包'), { x: 90, y: 130, visible: false }),
    ),
    column(
      { left: 2, top: MAIN_TOP_HEIGHT + 14, gap: 17 },
      cityIcon('noticeGroup', 'zc_icon_notice', '公告'),
      cityIcon('surveyGroup', 'zc_icon_survey', '问卷'),
      cityIcon('scsmGroup', 'zc_icon_scsm', '告示'),
    ),
    panel(
      'cp2',
      { tone: 'dark', right: 8, bottom: ABOVE_SIDE_BUTTONS, width: 280, visible: false },
      text('军情急报', { style: 'lightHeading' }),
      list('cp1', CTUiRenIt, { width: '100%', gap: 4 }),
    ),
  ),
);
