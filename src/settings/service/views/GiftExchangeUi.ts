/*
 * Lets the player type a gift code and sends it from the button or the field's submit event.
 */
import { ViewUiBase } from '#framework';
import { button, defineSkin, dialog, input, picture } from '#ui';
import { BANNER, PAINTINGS, WIDE } from '../../paintings';
import { SettingCtrl } from '../../SettingCtrl';

/**
 * The skin of `SerSetUi` calls this too, so a new name, prompt or limit reaches both windows.
 */
export const codeInput = () =>
  input('codeInput', { width: 480, prompt: '请输入礼包码', textAlign: 'center', maxLength: 40 });

const skin = defineSkin(
  'setting/GiftExchangeSkin',
  dialog(
    { title: '礼包兑换', width: WIDE },
    picture(PAINTINGS.gift, BANNER),
    codeInput(),
    button('exchangeBtn', '兑换', { tone: 'primary' }),
  ),
);

export class GiftExchangeUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, codeInput: code, exchangeBtn } = this.parts;
    // The text is read when the player submits, not when the window is built.
    const exchange = () => SettingCtrl.gInst().send11131(code.text);
    this.popup({ tween: window, close: closeBtn });
    this.tap(exchangeBtn, exchange);
    code.on('submit', exchange, this);
  }
}
