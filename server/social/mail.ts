import { sumAmounts } from '#items/catalogue';
import { moneyKind } from '#items/money';
import { BASE_ID_GOLD, BASE_ID_ICON } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import type { int64 } from '#net/protocol';
import { DAY, defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { configOf } from '#server/items/bag';
import { grant } from '#server/items/rewards';
import { ALL_CLAIMED, MAIL_LIFETIME, MailKind } from '#social/mail/mailRules';

/** The most mails in the client's list. Others wait on the server until there is room. */
const LISTED = 100;
const ABSENCE = 7 * DAY;
const MAX_AMOUNT = 2 ** 32 - 1;
const TEST_MAIL = ['军情急报', '前方大捷，缴获已随信送上。', `${BASE_ID_GOLD}`, '100', `${BASE_ID_ICON}`, '10000'];

export interface Letter {
  subject: string;
  /** Plain text without markup. `{link_1,address,caption}` makes a link. */
  content: string;
  rewards?: readonly Amount[];
  /** The sender's name. The default is "系统". */
  from?: string;
}

interface Mail extends Required<Letter> {
  id: number;
  time: number;
  read: boolean;
  claimed: boolean;
}

/** All mails of a player, the newest first. */
const mailbox = defineState('mail', () => ({ nextId: 1, mails: [] as Mail[] }));

const isWaiting = (mail: Mail) => mail.rewards.length > 0 && !mail.claimed;

/**
 * The player's mails, after removing expired ones. Mails with unclaimed rewards never expire, so a long absence costs
 * nothing.
 */
function mailsOf(player: Player): Mail[] {
  const box = mailbox.of(player);
  box.mails = box.mails.filter((mail) => isWaiting(mail) || player.world.now - mail.time < MAIL_LIFETIME);
  return box.mails;
}

function recordOf({ role }: Player, mail: Mail) {
  const amounts = mail.rewards.map(({ base_id, num }) => ({ base_id, num: Math.min(num, MAX_AMOUNT) }));
  return {
    id: mail.id,
    send_time: mail.time,
    subject: mail.subject,
    content: mail.content,
    is_special: 0,
    from_rid: 0,
    from_name: mail.from,
    to_rid: role.rid,
    to_name: role.name,
    status: Number(mail.read),
    attach_status: Number(mail.claimed),
    mailtype: amounts.length > 0 ? MailKind.reward : MailKind.letter,
    assets: amounts
      .filter(({ base_id }) => moneyKind(base_id))
      .map(({ base_id, num }) => ({ type: base_id, val: num })),
    items: amounts
      .filter(({ base_id }) => !moneyKind(base_id))
      .map(({ base_id, num }) => ({ base_id, bind: 1, quantity: num, exattr: [] })),
  };
}

/**
 * The newest mails, up to the limit of the list. If there are too many, mails with unclaimed rewards take precedence.
 */
function listedMails(player: Player): Mail[] {
  const mails = mailsOf(player);
  const waiting = mails.filter(isWaiting).slice(0, LISTED);
  const others = mails.filter((mail) => !isWaiting(mail)).slice(0, LISTED - waiting.length);
  return mails.filter((mail) => waiting.includes(mail) || others.includes(mail));
}

function sendList(player: Player, sign: number): void {
  player.send(16000, { mails: listedMails(player).map((mail) => recordOf(player, mail)), sign });
}

/**
 * Removes and returns the latest mail with this subject and sender, so that a new one can include its rewards. Returns
 * nothing unless the player had already been away for a week when that mail came, and is still away.
 */
function takeWaiting(player: Player, { subject, from }: Pick<Mail, 'subject' | 'from'>): Mail | undefined {
  const mails = mailsOf(player);
  const index = mails.findIndex((mail) => mail.subject === subject && mail.from === from);
  const last = mails[index];
  if (!last || !isWaiting(last) || player.online || player.hasComeSince(last.time - ABSENCE)) return undefined;
  return mails.splice(index, 1)[0];
}

/**
 * Mails a player, who may be offline. During a long absence, rewards that come again and again are collected in the
 * latest mail, so that the player does not find a hundred of the same kind.
 */
export function sendMail(player: Player, { subject, content, rewards = [], from = '系统' }: Letter): void {
  if (player.simulated) return;
  const id = mailbox.of(player).nextId++;
  const time = player.world.now;
  const earlier = rewards.length > 0 && takeWaiting(player, { subject, from });
  mailsOf(player).unshift({
    id,
    time,
    subject,
    content: earlier ? `${content}此前同类信件的奖励，也一并附上。` : content,
    from,
    rewards: sumAmounts(earlier ? [...earlier.rewards, ...rewards] : rewards),
    read: false,
    claimed: false,
  });
  if (player.online) sendList(player, 1);
}

/** The mails that a request names. Ids of deleted mails are ignored. */
function named(player: Player, ids: readonly { id: int64 }[]): Mail[] {
  const wanted = new Set(ids.map(({ id }) => id.dataNum));
  return mailsOf(player).filter(({ id }) => wanted.has(id));
}

function claim(player: Player, mails: readonly Mail[]): void {
  if (mails.length === 0) refuse('没有可以领取的附件');
  const rewards = mails.flatMap((mail) => mail.rewards);
  for (const mail of mails) {
    mail.read = true;
    mail.claimed = true;
  }
  grant(player, rewards);
}

export const mail = defineFeature({
  name: 'mail',
  errorReply: 16099,

  requests: {
    16000: (player) => sendList(player, 0),

    16001(player, { ids }) {
      const doomed = named(player, ids);
      if (doomed.some(isWaiting)) refuse('请先领取附件');
      const box = mailbox.of(player);
      const hadMore = box.mails.length > LISTED;
      box.mails = box.mails.filter((mail) => !doomed.includes(mail));
      player.send(16003, { ids });
      if (hadMore) sendList(player, 1);
    },

    16002(player, { ids }) {
      for (const mail of named(player, ids)) mail.read = true;
      player.send(16006, { ids });
    },

    16004(player, { id }) {
      const mail = named(player, [{ id }])[0] ?? refuse('邮件不存在');
      const hadMore = mailsOf(player).filter(isWaiting).length > LISTED;
      claim(player, [mail].filter(isWaiting));
      player.send(16005, { id });
      if (hadMore) sendList(player, 1);
    },

    16007(player) {
      claim(player, mailsOf(player).filter(isWaiting));
      player.send(16007, { error_code: ALL_CLAIMED });
    },
  },

  commands: {
    清空邮件(player) {
      mailbox.of(player).mails = [];
      sendList(player, 1);
    },

    /** Optional arguments: a subject, a text, and then a base id and a count for each attachment. */
    邮件发送测试(player, words) {
      const [subject = '', content = '', ...amounts] = words.length > 0 ? words : TEST_MAIL;
      const rewards = amounts.flatMap((word, index) =>
        index % 2 ? [] : { base_id: configOf(Number(word)).base_id, num: wholeNumber(amounts[index + 1] ?? 1, 1) },
      );
      sendMail(player, { subject, content, rewards });
    },
  },

  on: {
    created(player) {
      sendMail(player, {
        from: '诸葛亮',
        subject: '致主公书',
        content:
          '天下纷乱，群雄并起，正是主公建功立业之时。亮备下些许军资，聊表寸心。此后各处的赏赐，也会由驿使送到这里。',
        rewards: [
          { base_id: BASE_ID_GOLD, num: 50 },
          { base_id: BASE_ID_ICON, num: 5000 },
        ],
      });
    },
  },
});
