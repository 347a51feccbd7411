import { escapeMarkup } from '#engine';
import type { RecvRecord } from '#net/protocol';
import { isWebAddress } from '#platform/web/wire';
import { replaceTokens } from '../chat/tokens';

export const LINK_TAG = 'link_1';
const INDENT = ' '.repeat(6);

type ServerMail = RecvRecord<16000>['mails'][number];

export type MailAttach = Omit<ServerMail['items'][number], 'bind'>;

export interface MailInfo extends Pick<ServerMail, 'id' | 'send_time' | 'from_name' | 'subject' | 'mailtype'> {
  /** The text as markup. */
  content: string;
  /** The attachments, with money first. */
  attachments: MailAttach[];
  isRead: boolean;
  isClaimed: boolean;
}

export const hasUnclaimed = (mail: MailInfo): boolean => mail.attachments.length > 0 && !mail.isClaimed;

function renderToken([tag = '', address = '', caption = '']: string[]): string {
  if (tag !== LINK_TAG) return escapeMarkup(tag);
  const text = escapeMarkup(caption);
  return isWebAddress(address) ? `<a href='event:${LINK_TAG},${escapeMarkup(address)}'><u>${text}</u></a>` : text;
}

/**
 * Prepares a mail from the server. A mail may quote names that players have chosen, so only links to web pages become
 * markup.
 */
export function paraseInfo(mail: ServerMail): MailInfo {
  const { id, send_time, from_name, subject, mailtype } = mail;
  return {
    id,
    send_time,
    from_name,
    subject,
    mailtype,
    content: INDENT + replaceTokens(mail.content, escapeMarkup, renderToken),
    attachments: [...mail.assets.map(({ type, val }) => ({ base_id: type, quantity: val, exattr: [] })), ...mail.items],
    isRead: mail.status !== 0,
    isClaimed: mail.attach_status !== 0,
  };
}
