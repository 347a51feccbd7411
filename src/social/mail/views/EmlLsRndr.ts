/*
 * Draws one row of the mail list. The skin names the parts, and `dataChanged` derives each
 * state-dependent part from the mail alone, so a row that is given another mail shows nothing of
 * the previous one. Nothing is requested or stored here.
 */
import { timeLayout, VRdBase } from '#framework';
import { card, column, defineSkin, group, image, label, picture, redDot, row, tag } from '#ui';
import { hasUnclaimed, type MailInfo } from '../MailInfo';
import { MailKind } from '../mailRules';

/** The pictures of a mail with rewards: unread and read. */
const REWARD_ICONS = ['yj_icon_jtyj1', 'yj_icon_jtyj2'];
/** The pictures of a plain letter: unread and read. */
const LETTER_ICONS = ['email_status_close', 'email_status_open'];

const skin = defineSkin(
  'email/EmailItemSkin',
  { layout: 'column', touchChildren: false },
  card(
    { gap: 8 },
    group(image('statusImg'), redDot('unreadDot', { right: 8, top: 0 })),
    column(
      { width: '100%', gap: 8 },
      row(
        { width: '100%', gap: 8 },
        label('titleLabel', { style: 'strong', width: '100%', maxLines: 1 }),
        label('timeLabel', { style: 'note', fontSize: 18 }),
      ),
      row(
        { width: '100%', height: 36, gap: 8 },
        label('contentLabel', { style: 'note', width: '100%', maxLines: 1 }),
        group('unclaimedMark', tag('', '有附件', { tone: 'gold' })),
        row(
          'claimedMark',
          { gap: 2 },
          picture('ui_tick', { size: 28 }),
          label('', '已领取', { style: 'good', fontSize: 20 }),
        ),
      ),
    ),
  ),
);

/** A row of the mail list. */
export class EmlLsRndr extends VRdBase.of(skin)<MailInfo> {
  protected override dataChanged(mail: MailInfo): void {
    const { statusImg, unreadDot, titleLabel, timeLabel, contentLabel, unclaimedMark, claimedMark } = this.parts;
    // `Number` turns the flag into an index: an unread reward mail gives 0 and `yj_icon_jtyj1`, a
    // read one gives 1 and `yj_icon_jtyj2`. Both arrays must keep the order unread, read.
    statusImg.source = (mail.mailtype === MailKind.reward ? REWARD_ICONS : LETTER_ICONS)[Number(mail.isRead)] ?? '';
    unreadDot.visible = !mail.isRead;
    titleLabel.text = mail.subject;
    timeLabel.text = timeLayout(mail.send_time, false);
    // The preview has a single line, which leading line breaks would use up.
    contentLabel.markup = mail.content.trimStart();
    unclaimedMark.visible = hasUnclaimed(mail);
    // Without the length check, a mail with no attachments whose `isClaimed` is true would be
    // marked as 已领取.
    claimedMark.visible = mail.attachments.length > 0 && mail.isClaimed;
  }
}
