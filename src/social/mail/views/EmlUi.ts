/*
 * Shows the mails that `EmailCtrl` holds and passes the player's taps on to it. The view keeps no
 * copy: on each of the three events it listens to, `draw` reads `mails` again and refills the
 * list, the empty note, the unread count and the red dot together, so they agree with each other.
 * The constructor itself draws nothing.
 */
import { ViewUiBase } from '#framework';
import { EmptyList } from '#kit/log/EmptyList';
import { button, defineSkin, dialog, group, label, picture, redDot, row, scrollList, widget } from '#ui';
import { EmailCtrl } from '../EmailCtrl';
import { hasUnclaimed } from '../MailInfo';
import { EmlLsRndr } from './EmlLsRndr';

const skin = defineSkin(
  'email/EmailUiSkin',
  dialog(
    { title: '邮件', gap: 12 },
    picture('yj_banner'),
    group(
      { width: '100%', height: 580 },
      scrollList('mailList', EmlLsRndr, { fill: true, gap: 4 }),
      widget('emptyGroup', () => new EmptyList('主公，暂时没有邮件哦~')),
    ),
    label('unreadLabel'),
    row(
      { gap: 40 },
      button('deleteAllBtn', '删除已读'),
      group(button('claimAllBtn', '一键领取', { tone: 'primary' }), redDot('unclaimedMark')),
    ),
  ),
);

/** The list of mails. */
export class EmlUi extends ViewUiBase.of(skin) {
  private readonly ctrl = EmailCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, mailList, deleteAllBtn, claimAllBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.tap(deleteAllBtn, () => this.ctrl.delAllMail());
    this.tap(claimAllBtn, () => this.ctrl.send16007());
    mailList.on('itemTap', (mail) => this.ctrl.openElInfoUi(mail), this);
    for (const event of ['EVT6', 'EVT7'] as const) this.aDEvtLit(this.ctrl, event, this.draw);
    // Unlike the two events above, this one also returns to the top. Draw first, so that index 0
    // refers to the new items.
    this.aDEvtLit(this.ctrl, 'EVT1', () => {
      this.draw();
      mailList.scrollToIndex(0);
    });
  }

  private draw(): void {
    const { mailList, emptyGroup, unreadLabel, unclaimedMark } = this.parts;
    const { mails } = this.ctrl;
    mailList.items = mails;
    emptyGroup.showFor(mails);
    unreadLabel.markup = `未读邮件：<font color='#448822'>${mails.filter(({ isRead }) => !isRead).length}</font>`;
    // One mail with something unclaimed is enough to light the dot on the claim button.
    unclaimedMark.visible = mails.some(hasUnclaimed);
  }
}
