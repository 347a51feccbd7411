/*
 * Lays out the settings window: the player's card on a painted banner, the buttons for looks, the
 * home choosers, the line-up and the service buttons. Two hidden panels hold the lists of
 * provinces and cities. Nothing here reacts to input. `SettingUi` finds the parts by the names
 * given here, fills them and attaches the taps, so a part renamed here must be renamed there too.
 */
import { HeadSlot } from '#items/widgets/HeadSlot';
import { LineUpPreview } from '#kit/player/LineUpPreview';
import { PlayerFigure } from '#kit/player/PlayerFigure';
import { TITLE_SIZE } from '#looks/catalogues';
import {
  button,
  type Child,
  column,
  defineSkin,
  dialog,
  group,
  heading,
  iconButton,
  image,
  label,
  panel,
  picture,
  pressable,
  redDot,
  row,
  scrollList,
  text,
  widget,
} from '#ui';
import { BANNER, PAINTINGS, WIDE } from '../paintings';
import { PlaceRow } from './PlaceRow';

/**
 * The caption is fixed, while the value is a named part that the window fills. `Name extends
 * string` keeps the literal name in the type instead of widening it to `string`.
 */
const line = <Name extends string>(caption: string, name: Name) =>
  row({ gap: 8 }, text(caption, { style: 'lightNote', fontSize: 22 }), label(name, { style: 'light' }));

/**
 * Two names are needed, because the window listens for taps on the whole box but writes the
 * current place into the label.
 */
const chooser = <Name extends string, Label extends string>(name: Name, labelName: Label) =>
  pressable(
    name,
    { width: 240, height: 64 },
    picture('ui_input', { fill: true }),
    label(labelName, { x: 20, centerY: 0 }),
    picture('ui_page_right', { right: 16, centerY: 0, scale: 0.5 }),
  );

/**
 * The panel starts hidden, and the window toggles it. The two `left` values differ by the width of
 * a chooser and the gap of its row: 160 + 240 + 16 = 416. `more` is inferred as a tuple, so each
 * extra child keeps its own type.
 */
const picker = <Name extends string, List extends string, C extends Child[]>(
  name: Name,
  listName: List,
  left: number,
  ...more: C
) =>
  panel(
    name,
    { tone: 'dark', left, top: 520, width: 240, height: 330, solid: true, visible: false },
    scrollList(listName, PlaceRow, { width: '100%', height: '100%' }),
    ...more,
  );

export const skin = defineSkin(
  'setting/SettingSkin',
  dialog(
    { title: '主公信息', width: WIDE },
    group(
      BANNER,
      picture(PAINTINGS.stage, BANNER),
      widget('figure', PlayerFigure, { centerX: 184, bottom: 22, scale: 1.05 }),
      image('titleImg', { ...TITLE_SIZE, x: 400, y: 8 }),
      panel(
        { tone: 'shade', x: 16, y: 16, width: 356, height: 248, gap: 10, align: 'start', justify: 'center' },
        row(
          { gap: 20 },
          group({ size: 100 }, widget('head', HeadSlot), redDot('headRed')),
          column(
            { gap: 4, align: 'start' },
            label('nameTxt', { style: 'lightAccent', fontSize: 26, maxWidth: 204 }),
            button('changeNameBtn', '改名', { size: 'small', scale: 0.85 }),
          ),
        ),
        line('等级', 'levTxt'),
        line('军团', 'guildTxt'),
        line('段位', 'danTxt'),
      ),
    ),
    row(
      { gap: 20, height: 64 },
      button('changeHeadBtn', '更换头像', { size: 'small', width: 190 }),
      button('changeFigureBtn', '更换形象', { size: 'small', width: 190 }),
      button('changeTitleBtn', '更换称号', { size: 'small', width: 190 }),
    ),
    row(
      { gap: 16, width: '100%', justify: 'end' },
      text('家乡', { style: 'strong', width: 84 }),
      chooser('provinceBtn', 'provinceTxt'),
      chooser('cityBtn', 'cityTxt'),
    ),
    heading('', '主线阵容'),
    widget('lineUp', LineUpPreview, { perRow: 6, scale: 0.635 }),
    row(
      { gap: 96 },
      iconButton('systemBtn', 'sz_icon_system', '系统设置'),
      iconButton('serviceBtn', 'sz_icon_service', '客服兑换'),
    ),
    picker('provinceGroup', 'provinces', 160),
    picker('cityGroup', 'cities', 416, label('cityHint', '请先选择省份', { style: 'lightNote', center: true })),
  ),
);
