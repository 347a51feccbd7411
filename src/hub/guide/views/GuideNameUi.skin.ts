/*
 * Lays out the dialog in which a new player picks a lord or a lady and enters a name; the `cp`
 * names are the handles by which code and tests reach its parts.
 */
import { button, CheckBox, defineSkin, dialog, input, picture, rect, roundButton, row, text, widget } from '#ui';

/** A card with a lord or a lady. It is dim until the player selects it. */
const sexCard = <Name extends string>(name: Name, source: string, caption: string) => {
  // A white tint leaves the picture's own colours unchanged, so selecting the card removes the
  // dimming.
  const card = defineSkin(
    'guide/SexCardSkin',
    { width: 226, height: 300 },
    picture('ui_selection', { fill: -8, only: ['selected'] }),
    picture(source, { fill: true, tint: 0x8c8478, when: { selected: { tint: 0xffffff } } }),
    text(caption, { style: 'title', centerX: 0, bottom: 14 }),
    picture('ui_tick', { right: 10, top: 10, only: ['selected'] }),
  );
  return widget(name, () => new CheckBox(card));
};

/**
 * There is no close button, because the guides are requested only after the server has accepted a
 * name.
 */
export const skin = defineSkin(
  'guide/GuideNameUiSkin',
  dialog(
    { name: 'cp0', title: '主公名讳', close: false, gap: 24 },
    text('灯已点亮，好戏开场。敢问主公尊姓大名？', { style: 'body' }),
    row({ gap: 48 }, sexCard('cp2', 'xs_lord', '男'), sexCard('cp3', 'xs_lady', '女')),
    row({ gap: 12 }, input('cp5', { maxLength: 12, prompt: '请输入您的名字' }), roundButton('cp6', 'refresh')),
    button('cp4', '登场', { tone: 'primary', size: 'large' }),
  ),
  rect('cp7', { center: true, width: 0, height: 1000, touchable: false }),
);
