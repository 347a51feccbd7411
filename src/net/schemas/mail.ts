import { defineTopic } from '../schema';
import { exAttr } from './shared';

const ids = { ids: [{ id: 'int64' }] } as const;

const letter = {
  id: 'int64',
  send_time: 'uint32',
  from_rid: 'int64',
  from_name: 'string',
  to_rid: 'int64',
  to_name: 'string',
  /** 1 once the mail has been read. */
  status: 'uint8',
  subject: 'string',
  /** 1 once the attachments have been claimed. */
  attach_status: 'uint8',
  is_special: 'uint8',
  mailtype: 'uint8',
  /** The attached money; `type` is the base id of the currency. */
  assets: [{ type: 'int32', val: 'uint32' }],
  items: [{ base_id: 'int32', bind: 'uint8', quantity: 'uint32', exattr: [exAttr] }],
  content: 'string',
} as const;

export const mail = defineTopic({
  send: {
    /** Asks for the player's mails. */
    16000: {},
    /** Deletes mails, which 16003 confirms. */
    16001: ids,
    /** Marks mails as read, which 16006 confirms. */
    16002: ids,
    /** Claims a mail's attachments, which 16005 confirms. */
    16004: { id: 'int64' },
    /** Claims the attachments of all mails. */
    16007: {},
  },
  receive: {
    /** `sign` is 1 when the server sends the list unasked, for example because a mail has arrived. */
    16000: { mails: [letter], sign: 'uint8' },
    /** Mails have been deleted. */
    16003: ids,
    /** A mail's attachments have been claimed. */
    16005: { id: 'int64' },
    /** Mails have been marked as read. */
    16006: ids,
    /** An `error_code` of 1 means success. */
    16007: { error_code: 'int32' },
    /** Why a request about mails was refused. */
    16099: { error_code: 'int32' },
  },
});
