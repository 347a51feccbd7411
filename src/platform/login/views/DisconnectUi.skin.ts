/*
 * Lays out the dialog for a lost connection, without a close button, so the player has to pick one
 * of its two answers.
 */
import { button, defineSkin, dialog, row, text } from '#ui';

export const skin = defineSkin(
  'login/DisConnectUiSkin',
  dialog(
    { title: '连接中断', width: 600, close: false, gap: 32, padding: [104, 44, 52] },
    text('与服务器的连接已断开', { style: 'large' }),
    text('请检查网络后重新连接', { style: 'large' }),
    row({ gap: 40 }, button('closeBtn', '返回登录'), button('loginBtn', '重新连接', { tone: 'primary' })),
  ),
);
