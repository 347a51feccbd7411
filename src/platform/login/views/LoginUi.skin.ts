/*
 * Lays out the login view as one centred column near the bottom, the account field above the
 * button.
 */
import { button, column, defineSkin, input } from '#ui';

export const skin = defineSkin(
  'login/LoginUiSkin',
  column(
    { centerX: 0, bottom: 132, gap: 12, align: 'center' },
    input('accountInput', { width: 400, prompt: '输入账号登录，新账号将自动创建', maxLength: 32 }),
    button('loginBtn', '登录游戏', { tone: 'primary', size: 'large' }),
  ),
);
