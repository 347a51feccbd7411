/*
 * Lays out the server row above the start button, the policy line below them and a notices button
 * at the right. The policy line and the notices button start hidden, until SelectServerUi shows
 * them. The links in the policy line are only coloured text, so solid groups laid over them take
 * the taps.
 */
import { button, checkBox, column, defineSkin, group, iconButton, image, label, picture, row, spacer } from '#ui';

const link = (name: string) => `<font color=0x8bff70><u>${name}</u></font>`;
/**
 * This is both the font size and the width of one full-width character, from which the tap areas
 * are computed. The service link follows 10 characters and has 10, so its area starts at x 200 and
 * is 200 wide. The privacy link follows 21 and has 4, which gives x 420 and width 80. New wording
 * needs new counts.
 */
const POLICY_SIZE = 20;

/** A tap area over some characters of the policy line. It is moved down a little, to keep clear of the start button. */
const overCharacters = <Name extends string>(name: Name, from: number, length: number) =>
  group(name, { x: from * POLICY_SIZE, y: 20, width: length * POLICY_SIZE, height: 64, solid: true });

export const skin = defineSkin(
  'login/SelectServerUiSkin',
  iconButton('noticeBtn', 'login_icon_notice', '公告', { right: 45, bottom: 144, visible: false }),
  column(
    { centerX: 0, bottom: 132, gap: 12, align: 'center' },
    row(
      'serverGroup',
      { width: 440, height: 64, padding: [0, 24], gap: 12, align: 'center', solid: true },
      picture('ui_panel_shade', { fill: true }),
      image('statusImg'),
      label('serverLabel', '正在加载服务器', { style: 'lightStrong' }),
      spacer(),
      label('hintLabel', '点击选区', { style: 'lightNote' }),
    ),
    button('startBtn', '开始游戏', { tone: 'primary', size: 'large' }),
  ),
  row(
    'policyGroup',
    { centerX: 0, bottom: 88, align: 'center', visible: false },
    checkBox('policyCheck'),
    group(
      { height: 64 },
      label('policyLabel', {
        markup: `我已经详细阅读并同意${link('游戏使用许可服务协议')}及${link('隐私政策')}`,
        style: 'light',
        fontSize: POLICY_SIZE,
        centerY: 0,
      }),
      overCharacters('serviceLink', 10, 10),
      overCharacters('privacyLink', 21, 4),
    ),
  ),
);
