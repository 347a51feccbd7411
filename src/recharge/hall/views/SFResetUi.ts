import { openPlace, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, text } from '#ui';
import { posterPicture } from '../../posters';

const skin = defineSkin(
  'recharge/SFResetUiSk',
  dialog(
    { title: '双倍重置' },
    posterPicture('reset'),
    text('各档元宝的首充双倍已经重置，主公可再享一次。'),
    button('goBtn', '前往充值', { tone: 'primary', size: 'large' }),
  ),
);

/** A popup that says that the first purchase of each top-up is doubled again. */
export class SFResetUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, goBtn, closeBtn } = this.parts;
    this.popup({ tween: window, modal: true });
    for (const button of [goBtn, closeBtn]) this.closingTap(button, () => openPlace('recharge'));
  }
}
