/*
 * Lays out the vein's screen and names the parts that DgnUi fills. The scene at the top holds both
 * the standing figures for the time before the activation and the level panel for the time after
 * it, and DgnUi switches between them through their visibility. Below the scene are the slot
 * counter, the owned vein items and the grid of slots.
 */
import { ItemCost } from '#items/widgets/ItemCost';
import {
  button,
  column,
  defineSkin,
  group,
  iconButton,
  label,
  list,
  nested,
  picture,
  redDot,
  repeat,
  roundButton,
  row,
  scene,
  screenFrame,
  scrollList,
  spacer,
  strip,
  text,
  widget,
} from '#ui';
import { sourceOf } from '../../roster/sheets';
import { HeroFigure } from '../../widgets/HeroFigure';
import { ENVOY_COUNT, VEIN_SCENE } from '../DgnConst';
import { DgnUiRd } from './DgnUiRd';

/**
 * The distances of the envoys from the middle. They stand in an arc and face the middle, and those with the highest
 * levels stand in front.
 */
const ARC = [-56, 56, -162, 162, -268, 268];

/**
 * Places further from the middle are raised more, which makes them look further back. Index 0 has
 * centerX -56 and a bottom of about 85, while index 4 has -268 and about 121. The negative scaleX
 * mirrors the figures on the right.
 */
const envoy = <Name extends string>(name: Name, index: number) => {
  const centerX = ARC[index] ?? 0;
  return nested(
    name,
    { width: 100, height: 180, centerX, bottom: 76 + Math.abs(centerX) / 6, solid: true },
    widget('figure', HeroFigure, { centerX: 0, bottom: 26, scaleX: centerX < 0 ? 0.85 : -0.85, scaleY: 0.85 }),
    label('lbLv', { centerX: 0, bottom: 0 }),
  );
};

/**
 * The widths depend on the 100 px size of DgnUiRd. In slotList, five columns and four gaps of 32
 * take 628, and the side padding of 10 brings that to exactly 648. In envoyList, six seats and
 * five gaps of 6 take 630 of the 664 available. A larger row or gap would no longer fit.
 */
export const skin = defineSkin(
  'dragon/DgnUiSk',
  screenFrame(
    { title: '龙脉', gap: 4, padding: 0 },
    group(
      { width: 664, height: '100%' },
      scene('', sourceOf(VEIN_SCENE)),
      picture('ui_frame', { fill: -2, touchable: false }),
      group('effectGroup', { centerX: 0, centerY: -70, size: 0, touchable: false }),
      strip({ tone: 'red', centerX: 0, top: 12 }, label('levLabel', { style: 'lightHeading' })),
      roundButton('helpBtn', 'help', { left: 8, top: 8 }),
      iconButton('shareBtn', 'lm_btn_share', '共享', { right: 8, top: 8 }),
      group('figureGroup', { fill: true }, repeat('gpMod', ENVOY_COUNT, envoy, 0)),
      strip('hintGroup', { centerX: 0, bottom: 16 }, label('hintLabel', { style: 'outlined' })),
      button('activateBtn', '激活龙脉', { tone: 'primary', centerX: 0, bottom: 8 }),
      column(
        'levelPanel',
        { left: 0, right: 0, bottom: 12, gap: 12 },
        list('envoyList', DgnUiRd, { direction: 'horizontal', gap: 6 }),
        row(
          { gap: 24 },
          row(
            'costGroup',
            { gap: 4 },
            repeat('cost', 3, (name) => widget(name, ItemCost, { mode: 'need' }), 0),
          ),
          group(button('levUpBtn', '', { tone: 'primary', size: 'small' }), redDot('levRed')),
        ),
      ),
    ),
    row(
      { width: 648, gap: 8 },
      text('共鸣武将', { style: 'heading' }),
      label('countLabel', { style: 'strong' }),
      roundButton('addBtn', 'add', { keepSpace: true }),
      spacer(),
      widget('veinItems', ItemCost, { mode: 'owned' }),
      roundButton('pathBtn', 'search'),
    ),
    scrollList('slotList', DgnUiRd, { width: 648, height: 336, columns: 5, gap: 32, lineGap: 10, padding: [6, 10] }),
  ),
);
