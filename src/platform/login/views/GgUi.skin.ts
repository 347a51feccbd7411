/*
 * Places a scrolling text above a button; the bottom margin of 104 keeps them apart.
 */
import { button, defineSkin, label, scroller } from '#ui';

export const skin = defineSkin(
  'login/GgUiSk',
  scroller({ fill: 24, bottom: 104 }, label('contentLabel', { width: '100%', fontSize: 24, lineSpacing: 10 })),
  button('okBtn', '知道了', { tone: 'primary', centerX: 0, bottom: 16 }),
);
