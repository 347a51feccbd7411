/*
 * Lists the opening gift's tasks in a popup with a countdown. Two events lead to the same `show`,
 * so each must bring the full data: the list is replaced as a whole, and the countdown is set
 * anew.
 */
import { getTimeFormat2, gLang, ViewUiBase } from '#framework';
import { defineSkin, dialog, label, scrollList } from '#ui';
import type { OpGiftData } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';
import { OpGiftRd } from './OpGiftRd';

const skin = defineSkin(
  'hangup/opGift/OpGiftSk',
  dialog(
    { title: '开服豪礼', name: 'cp0', gap: 8 },
    label('cp4', { style: 'heading' }),
    label('cp5', { style: 'good' }),
    scrollList('cp2', OpGiftRd, { width: '100%', height: 690, gap: 6 }),
  ),
);

/** The window with the opening gift's tasks. */
export class OpGiftUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = HangupCtrl.gInst();
    this.popup({ tween: this.parts.cp0, isMainDown: true });
    // `popup` gets no close button here, so the button is wired by hand to the usual close hook.
    this.tap(this.parts.closeBtn, this.closeBackFunc);
    this.parts.cp4.text = gLang(8610);
    this.aDEvtLit(ctrl, 'EVT6', this.show);
    this.aDEvtLit(ctrl, 'EVT4', this.show);
  }

  private show({ eTime, tasks }: OpGiftData): void {
    this.parts.cp2.items = tasks;
    this.countdown(this.parts.cp5, eTime, { format: (left) => gLang(8611, getTimeFormat2(left)), over: '' });
  }
}
