import { CtrlBase, GlobalCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import type { int64 } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { hasUnclaimed, type MailInfo, paraseInfo } from './MailInfo';
import { ALL_CLAIMED } from './mailRules';

export interface EmailEvents {
  /** The list of mails has arrived, or mails have been deleted. */
  EVT1: [];
  /** A mail's attachments have been claimed. */
  EVT6: [id: int64];
  /** Mails have been read. */
  EVT7: [ids: readonly { id: int64 }[]];
  /** Fills the reading view. `mail` is undefined if the mail no longer exists. */
  EVT10: [mail: MailInfo | undefined];
}

const isAmong = (ids: readonly { id: int64 }[], mail: MailInfo) => ids.some(({ id }) => id.isEqual(mail.id));

/** The client's copy of the mail box. Only the server's messages change it. */
export class EmailCtrl extends CtrlBase<EmailEvents> {
  mails: readonly MailInfo[] = [];
  /** The id of the mail in the reading view. */
  private readingId: int64 | undefined;

  override regNetLit(): void {
    this.onReply(16000, ({ mails }) => this.setMails(mails.map(paraseInfo)));
    this.onReply(16003, ({ ids }) => this.setMails(this.mails.filter((mail) => !isAmong(ids, mail))));
    this.onReply(16005, ({ id }) => {
      this.change([{ id }], { isRead: true, isClaimed: true });
      this.sendEvent('EVT6', id);
    });
    this.onReply(16006, ({ ids }) => {
      this.change(ids, { isRead: true });
      this.sendEvent('EVT7', ids);
    });
    this.onReply(16007, ({ error_code }) => {
      if (error_code === ALL_CLAIMED) this.send16000();
      else GlobalCtrl.gInst().showErrorMsg(error_code);
    });
    this.onReply(16099, ({ error_code }) => GlobalCtrl.gInst().showErrorMsg(error_code));
  }

  override reqDataBeforeEnter(): void {
    this.send16000();
  }

  override clearCtrlState(): void {
    this.mails = [];
    this.readingId = undefined;
  }

  openElUi(): void {
    this.showView('emailUi', ['email.json']);
  }

  /** Fills the mail list, and requests the mails again. Call this when `emailUi` has been created. */
  exeElUi(): void {
    this.sendEvent('EVT1');
    this.send16000();
  }

  openElInfoUi({ id }: MailInfo): void {
    this.readingId = id;
    this.showView('emailInfoUi');
  }

  /** Fills the reading view. Call this when `emailInfoUi` has been created, and when its mail may have changed. */
  exeElInfoUi(): void {
    const mail = this.mails.find(({ id }) => this.readingId?.isEqual(id));
    this.sendEvent('EVT10', mail);
  }

  /** Requests the mails. */
  send16000(): void {
    this.snMsg(16000);
  }

  /** Marks a mail as read. */
  redMail(id: int64): void {
    this.snMsg(16002, { ids: [{ id }] });
  }

  delMail(id: int64): void {
    this.snMsg(16001, { ids: [{ id }] });
  }

  /** Deletes all mails that have been read and have nothing left to claim. */
  delAllMail(): void {
    const done = this.mails.filter((mail) => (mail.attachments.length > 0 ? mail.isClaimed : mail.isRead));
    if (done.length > 0) this.snMsg(16001, { ids: done.map(({ id }) => ({ id })) });
  }

  /** Claims a mail's attachments. */
  send16004(id: int64): void {
    this.snMsg(16004, { id });
  }

  /** Claims all attachments. */
  send16007(): void {
    this.snMsg(16007);
  }

  openUrl(url: string): void {
    PlatformMgr.gInst().openUrl(url);
  }

  private setMails(mails: MailInfo[]): void {
    this.mails = mails;
    this.setRedStatus();
    this.sendEvent('EVT1');
  }

  private change(ids: readonly { id: int64 }[], change: Partial<MailInfo>): void {
    for (const mail of this.mails) if (isAmong(ids, mail)) Object.assign(mail, change);
    this.setRedStatus();
  }

  private setRedStatus(): void {
    const needsAttention = this.mails.some((mail) => !mail.isRead || hasUnclaimed(mail));
    CityCtrl.gInst().setActBtnRed(EActType.email, needsAttention);
  }
}
