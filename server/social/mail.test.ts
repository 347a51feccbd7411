/*
 * Runs the mail feature through a test server, from sending to claiming, deleting and expiry.
 * Mails are sent either by calling `sendMail` inside a player's action or by chat-style test
 * commands, and the results are read from the replies, the mail list and the player's belongings.
 * Moving the server's clock stands for long absences.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { DAY } from '#server/core';
import { TestServer } from '#test/support/TestServer';
import { sendMail } from './mail';

const REWARDS = [
  { base_id: Item.gold, num: 30 },
  { base_id: Item.redPacket, num: 2 },
];

test('a mail reaches an absent player, pays once, and can only then be deleted', () => {
  const server = new TestServer();
  const away = server.enter('away');
  const { rid } = away.role;
  away.session.close();
  server.game.asPlayer(rid, (self) => sendMail(self, { subject: '赏', content: '有功', rewards: REWARDS }));

  const player = server.enter('away');
  const { gold } = player.role;
  // The list has the newest mail first, so this is the new one and not the letter that each player
  // gets on creation.
  const [mail] = player.mails();
  const ids = [{ id: mail!.id }];
  expect(mail).toMatchObject({
    subject: '赏',
    assets: [{ type: 2, val: 30 }],
    items: [{ base_id: Item.redPacket, quantity: 2 }],
  });
  player.send(16002, { ids });
  expect(player.mails('赏')).toMatchObject([{ status: 1, attach_status: 0 }]);
  // Reading the mail has not claimed its attachments, so deleting it is still refused.
  player.send(16001, { ids });
  expect(player.last(16099).error_code).toBe(1600003);

  player.send(16004, ids[0]!);
  expect(player.commands).toContain(16005);
  // The mail is still there but no longer waiting, so the claim has nothing to pay and is refused.
  // The totals below show that the first claim was the only one paid.
  player.send(16004, ids[0]!);
  expect(player.last(16099).error_code).toBe(1600002);
  expect([player.role.gold - gold, player.owned(Item.redPacket)]).toEqual([30, 2]);

  player.send(16001, { ids });
  expect(player.mails('赏')).toEqual([]);
});

test('a full bag refuses the claim and keeps the attachments', () => {
  const player = new TestServer().enter(
    'tester',
    `获得物品 ${Item.redPacket} ${9999 * 4990}`,
    `邮件发送测试 赏 有功 ${Item.redPacket} 999900`,
  );
  const { gold } = player.role;
  player.send(16007);
  // `claim` marks the mails before it grants the rewards. The later success therefore also shows
  // that a refusal undoes those marks.
  expect(player.last(16099).error_code).toBe(14);
  expect(player.role.gold).toBe(gold);

  player.command('清空背包');
  expect(player.request(16007).error_code).toBe(1);
  // Nothing is waiting any more, so this repeat must not pay again. The 50 gold comes from the
  // letter sent on creation, which is claimed together with the test mail.
  player.send(16007);
  expect([player.role.gold - gold, player.owned(Item.redPacket)]).toEqual([50, 999_900]);
  expect(player.mails('赏')).toMatchObject([{ status: 1, attach_status: 1 }]);
});

test('of more mails than the list has room for, the rest come as others are claimed or deleted', () => {
  const player = new TestServer().enter('tester', '清空邮件');
  player.act((self) => {
    for (let count = 0; count < 101; count++) sendMail(self, { subject: `${count}`, content: '', rewards: REWARDS });
  });
  const mails = player.mails();
  expect([mails.length, mails.at(-1)?.subject]).toEqual([100, '1']);
  // All 101 mails hold rewards, and those take precedence. Claiming mail 100 leaves exactly 100
  // waiting, so they fill the list and mail 0 appears in place of the claimed one.
  player.send(16004, { id: mails[0]!.id });
  expect(player.last(16000).mails.map(({ subject }) => subject)).toContain('0');

  player.command('清空邮件');
  player.act((self) => {
    for (let count = 0; count < 101; count++) sendMail(self, { subject: `${count}`, content: '' });
  });
  // Without rewards, claiming cannot make room, so here a deletion does.
  player.send(16001, { ids: player.mails('100') });
  expect(player.last(16000).mails.at(-1)?.subject).toBe('0');
});

test('after fifteen days only the mails with unclaimed rewards are left', () => {
  const server = new TestServer();
  const player = server.enter('tester', '清空邮件', `邮件发送测试 赏 有功 ${Item.redPacket}`, '邮件发送测试 问候 无事');
  expect(player.last(16000).mails).toHaveLength(2);
  // Both mails are equally old. Only the unclaimed attachment keeps the first from expiring.
  server.advance(15 * DAY);
  expect(player.mails().map(({ subject }) => subject)).toEqual(['赏']);
});

test('after a week away, letters that keep coming are gathered in the latest, with all that they bring', () => {
  const server = new TestServer();
  const player = server.enter();
  const { rid } = player.role;
  player.session.close();
  const other = server.enter('other');
  const content = (day: number) => `第${day}日。`;
  for (let day = 1; day <= 20; day++) {
    server.advance(DAY);
    other.act(({ world }) => {
      const absent = world.player(rid);
      if (absent)
        sendMail(absent, { subject: '战报', content: content(day), rewards: [{ base_id: BASE_ID_GOLD, num: 1 }] });
    });
  }
  const mails = server.enter().mails('战报');
  // The mails of days 1 to 7 stay separate. The mail of day 8 is the first to come more than a
  // week after the last visit, so the next one absorbs it, and so on: days 8 to 20 make 13 gold.
  expect(mails.map(({ assets }) => assets[0]?.val)).toEqual([13, 1, 1, 1, 1, 1, 1, 1]);
  expect(mails[0]?.content).toContain(content(20));
});
