/*
 * Shows either how long the open lucky bag can still be grabbed or how long it is until the next
 * one. Each SCMD_19063 event redraws the caption and the button, and a tap on the button sends the
 * request to grab.
 */
import { getTimeFormat, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, label, picture } from '#ui';
import { festivalArt } from '../../MidAutumnActivityConst';
import { BagStatus } from '../PropitiousActivityConst';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';

const skin = defineSkin(
  'propitiousActivity/LuckyBagSkin',
  dialog(
    { title: '瑞兽福袋' },
    picture(festivalArt('luckyBag'), { width: 552, height: 280 }),
    label('timeLab', { style: 'accent', height: 30 }),
    button('grabBtn', '抢福袋', { tone: 'primary', size: 'large', enabled: false }),
  ),
);

/** The window in which the player grabs the lucky bag. */
export class PropitiousActivityLuckyBagUi extends ViewUiBase.of(skin) {
  private readonly ctrl = PropitiousActivityCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.tap(this.parts.grabBtn, () => this.ctrl.send19064());
    this.aDEvtLit(this.ctrl, 'SCMD_19063', this.draw);
  }

  private draw(): void {
    const { gift_status, gift_end_time = 0, gift_next_time = 0 } = this.ctrl.scmd19063Data ?? {};
    const isOpen = gift_status === BagStatus.open;
    // One label serves both countdowns, so the caption and the end time are chosen as a pair.
    // Without a reply both times are 0 and the button stays disabled.
    const [caption, until] = isOpen ? ['剩余时间', gift_end_time] : ['抢福袋倒计时', gift_next_time];
    this.parts.grabBtn.enabled = isOpen;
    this.countdown(this.parts.timeLab, until, { format: (left) => `${caption}  ${getTimeFormat(left)}`, over: '' });
  }
}
