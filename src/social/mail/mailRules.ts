import { DAY } from '#engine/time/units';
/** How long a mail is kept, in seconds. */
export const MAIL_LIFETIME = 15 * DAY;

/** The `mailtype` of a mail: a plain letter, or one that brings rewards. */
export const MailKind = { letter: 1, reward: 2 } as const;

/** The `error_code` of 16007 that means success. */
export const ALL_CLAIMED = 1;
