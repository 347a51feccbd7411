import { getTimeFormat, ViewMgr, ViewUiBase } from '#framework';
import { DayCell } from '#kit/claim/DayCell';
import { NetMgr } from '#net/NetMgr';
import { defineSkin, dialog, label, list, picture } from '#ui';
import { posterProps, smallPicture } from '../pictures';
import { CGCtrl } from './CGCtrl';
import { onlineGifts, thresholdOf } from './tables';

const skin = defineSkin(
  'createGift/CGUiSkin',
  dialog(
    { title: '在线奖励', gap: 12 },
    picture(smallPicture('online'), posterProps),
    list('gifts', DayCell, { columns: 4, gap: 12 }),
    label('timeLab', { style: 'accent' }),
  ),
);

/** The window with the gifts for time spent online. */
export class CGUi extends ViewUiBase.of(skin) {
  private readonly ctrl = CGCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'SCMD_30110', this.draw);
    this.every(1000, this.askWhenDue);
    this.draw();
  }

  private draw(): void {
    const { ctrl, parts } = this;
    if (!ctrl.scmd_30110Data) return;
    parts.gifts.items = onlineGifts.rows().map(({ id, award }) => ({
      caption: `${Math.round(thresholdOf(id) / 60)}分钟`,
      reward: award[0],
      state: ctrl.stateOf(id),
      tap: () => this.claim(id),
    }));
    const dueTime = ctrl.dueTime(ctrl.scmd_30110Data.ol_gift_id);
    this.countdown(parts.timeLab, dueTime, {
      format: (left) => `距下一份奖励 ${getTimeFormat(left)}`,
      over: '奖励已备好，点击领取',
      onEnd: this.draw,
    });
  }

  private claim(id: number): void {
    const state = this.ctrl.stateOf(id);
    if (state === 'claimable') this.ctrl.send30111(id);
    else ViewMgr.gInst().showTips(state === 'claimed' ? '该奖励已领取' : '未到领取时间');
  }

  /**
   * Asks for the next gift when the current one is due. Only a timer calls this, not the handler of the reply: if the
   * client's clock were ahead of the server's, the client would ask again and again.
   */
  private askWhenDue(): void {
    const counted = this.ctrl.scmd_30110Data?.ol_gift_id;
    if (counted === undefined || counted === onlineGifts.rows().at(-1)?.id) return;
    if (this.ctrl.dueTime(counted) <= NetMgr.gInst().getTime()) this.ctrl.send30110();
  }
}
