/*
 * Shows the mail that `EmailCtrl` has noted as the one being read. The controller looks it up and
 * sends it with EVT10, or sends undefined once it is gone, which closes the window. When the list
 * changes or attachments are claimed, the window asks for that event again and is redrawn from the
 * current data.
 */
import { getTimeFormat2, timeLayout, ViewUiBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { NetMgr } from '#net/NetMgr';
import { button, column, defineSkin, dialog, heading, label, panel, row, scroller, spacer, widget } from '#ui';
import { EmailCtrl } from '../EmailCtrl';
import { hasUnclaimed, LINK_TAG, type MailInfo } from '../MailInfo';
import { MAIL_LIFETIME } from '../mailRules';

const skin = defineSkin(
  'email/EmailInfoSkin',
  dialog(
    { title: '信函', gap: 12 },
    label('subjectLabel', { style: 'heading', maxLines: 1 }),
    panel(
      { width: '100%', padding: 24 },
      scroller({ width: '100%', height: 280 }, label('contentLabel', { fontSize: 24, lineSpacing: 12 })),
      label('senderLabel', { style: 'strong', width: '100%', align: 'right' }),
      row({ width: '100%' }, label('validLabel', { style: 'note' }), spacer(), label('timeLabel', { style: 'note' })),
    ),
    column(
      'attachGroup',
      { width: '100%', gap: 8 },
      heading('', '附件'),
      scroller(
        { direction: 'horizontal', maxWidth: 552, height: 104 },
        widget('attachments', RewardRow, { slotScale: 1 }),
      ),
    ),
    button('claimBtn', '领取', { tone: 'primary' }),
    button('deleteBtn', '删除', { tone: 'danger' }),
  ),
);

/** The window with one mail. */
export class EmlInfoUi extends ViewUiBase.of(skin) {
  private readonly ctrl = EmailCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, contentLabel } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // The link holds the tag, a comma and the address. Cutting off 6 + 1 = 7 characters keeps an
    // address with commas whole.
    contentLabel.on('link', (link) => this.ctrl.openUrl(link.slice(LINK_TAG.length + 1)), this);
    this.aDEvtLit(this.ctrl, 'EVT10', (mail) => (mail ? this.show(mail) : this.onHide()));
    // These events don't carry the mail, so the controller has to look it up again. EVT7 is left
    // out, because being read changes nothing that is drawn here.
    for (const event of ['EVT1', 'EVT6'] as const) this.aDEvtLit(this.ctrl, event, () => this.ctrl.exeElInfoUi());
  }

  private show(mail: MailInfo): void {
    const { subjectLabel, contentLabel, senderLabel, timeLabel, validLabel } = this.parts;
    const { attachGroup, attachments, claimBtn, deleteBtn } = this.parts;
    subjectLabel.text = mail.subject;
    contentLabel.markup = mail.content;
    senderLabel.text = mail.from_name;
    timeLabel.text = timeLayout(mail.send_time);
    // Seconds until the mail's lifetime ends: a mail sent one day ago has 14 days left. The value
    // is zero or negative once the lifetime is over.
    const timeLeft = mail.send_time + MAIL_LIFETIME - NetMgr.gInst().getTime();
    // A mail with unclaimed rewards does not expire.
    const validity = timeLeft <= 0 && hasUnclaimed(mail) ? '领取前一直有效' : getTimeFormat2(timeLeft);
    validLabel.text = `有效期：${validity}`;
    attachGroup.visible = mail.attachments.length > 0;
    attachments.show(mail.attachments);
    // Comes after `show`, so that the marks go on the slots of this mail's attachments.
    for (const slot of attachments.slots) slot.setGetStatus(mail.isClaimed);
    // Exactly one of the two buttons is visible, so a mail can't be deleted here while its reward
    // is unclaimed.
    claimBtn.visible = hasUnclaimed(mail);
    deleteBtn.visible = !claimBtn.visible;
    // Claiming keeps the window open, since EVT6 then redraws it with the delete button. Deleting
    // closes it.
    this.tap(claimBtn, () => this.ctrl.send16004(mail.id));
    this.closingTap(deleteBtn, () => this.ctrl.delMail(mail.id));
    // `show` runs again after each EVT1 and EVT6, and the check keeps it from reporting a mail
    // that is already read.
    if (!mail.isRead) this.ctrl.redMail(mail.id);
  }
}
