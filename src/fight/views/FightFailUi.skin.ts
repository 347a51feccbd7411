/*
 * Lays out the defeat view: a line of comfort, four shortcut buttons, a reward list and share
 * buttons inside the common frame. The list and the share buttons start hidden, and FightFailUi
 * reveals them when its events arrive.
 */
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { defineSkin, list, picture, pressable, row, text, widget } from '#ui';
import { resultFrame } from './resultFrame';
import { ShareButtons } from './ShareButtons';

/**
 * The type parameter keeps the button's name as a literal, so that the view can reach it as a
 * typed part.
 */
export const shortcut = <Name extends string>(name: Name, icon: string, caption: string) =>
  pressable(
    name,
    { layout: 'column', width: 136, gap: 6 },
    picture(`fight_way_${icon}`),
    text(caption, { style: 'outlinedGold' }),
  );

export const skin = defineSkin(
  'fight/FightFailUiSkin',
  resultFrame(
    false,
    text('胜败乃兵家常事，整军再战吧', { style: 'lightLarge' }),
    row(
      { gap: 16, padding: [8, 0, 16] },
      shortcut('recruitBtn', 'recruit', '招募名将'),
      shortcut('trainBtn', 'train', '培养武将'),
      shortcut('equipBtn', 'forge', '锻造装备'),
      shortcut('strongBtn', 'formation', '调整阵容'),
    ),
    list('cp0', GoodsRndr, { direction: 'horizontal', visible: false }),
    widget('share', ShareButtons, { visible: false }),
  ),
);
