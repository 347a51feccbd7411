/*
 * Lays out the training dialog that `HrsTrn` fills: a row of horses, the figure of the selected
 * one, two tabs, and the costs with the upgrade button. Some parts are alternatives that the view
 * switches between: `attrList` and `starGroup` for the two tabs, `costGroup` and `maxMark` for
 * whether a further step exists.
 */
import {
  attrLine,
  button,
  column,
  defineSkin,
  dialog,
  group,
  heading,
  iconButton,
  label,
  list,
  picture,
  redDot,
  repeat,
  row,
  scrollList,
  strip,
  tabStrip,
  widget,
} from '#ui';
import { CostSlots } from '../../equipment/widgets/CostSlots';
import { HSCAIt } from '../../equipment/widgets/HSCAIt';
import { HSCItRen } from '../../equipment/widgets/HSCItRen';
import { HERO_CLOTH, sourceOf } from '../../roster/sheets';
import { HorseFigure } from './HorseFigure';
import { STAR_TITLES } from './starLines';

/**
 * The order of the tabs is a contract with `HrsTrn`, which compares the index with `ETrnOp.op0`
 * for levels and assigns the red dots by index. The number of `line` rows must equal that of
 * `STAR_TITLES`, because `showStarLines` pairs them by index. `upBtn` and `costTitle` start
 * without words, as these depend on the tab.
 */
export const skin = defineSkin(
  'hero/horse/HrsTrnSk',
  dialog(
    { title: '战马培养', width: 680, height: 1120, centerY: -30, padding: [68, 44, 44], gap: 6 },
    scrollList('horseList', HSCItRen, {
      width: '100%',
      height: 140,
      direction: 'horizontal',
      padding: [6, 4, 0],
      gap: 6,
    }),
    group(
      { width: '100%', height: 300 },
      picture(sourceOf(HERO_CLOTH), { fill: true }),
      widget('figure', HorseFigure, { centerX: 0, bottom: 44, scale: 0.84 }),
      strip({ centerX: 0, bottom: 0, minHeight: 38 }, label('nameLabel')),
      group('effectGroup', { center: true, size: 0 }),
      iconButton('skillBtn', 'wj_icon_gonglue', '技能', { right: 16, top: 16 }),
    ),
    tabStrip('tabBar', ['升级', '升星'], { tabWidth: 200 }),
    column(
      { width: '100%', height: '100%' },
      list('attrList', HSCAIt, { width: '100%', gap: 12, padding: [12, 0, 0] }),
      column(
        'starGroup',
        { width: '100%', gap: 4 },
        attrLine('starLine', { width: '100%' }),
        repeat('line', STAR_TITLES.length, (name) => attrLine(name, { width: '100%' })),
        label('skillLabel', { style: 'small', width: '100%' }),
      ),
    ),
    column(
      'costGroup',
      { gap: 4 },
      heading('costTitle'),
      // The costs and the button share a row, because the power popup would cover a row below it.
      row({ gap: 24 }, widget('costs', CostSlots), group(button('upBtn', '', { tone: 'primary' }), redDot('red'))),
    ),
    group('maxMark', { height: 164 }, label('', '已达上限', { style: 'heading', fontSize: 48, center: true })),
  ),
);
