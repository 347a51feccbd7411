/*
 * Plays through the mail windows with a test client and server. The first test follows the red dot
 * in the city, the second what the list and a single mail show. Commands create the mails, and
 * each step builds on the reading, claiming and deleting before it, so the order of the steps
 * matters.
 */
import { expect, test, vi } from 'vitest';
import { EActType } from '#hub/city/NCityConst';
import { PlatformMgr } from '#platform/PlatformMgr';
import { DAY } from '#server/core';
import { hasSideDot } from '#test/support/city';
import { find } from '#test/support/page/find';
import { count, icons, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import type { Label } from '#ui';

test('邮件: a letter calls until it is read, and one with a reward until that is claimed', async () => {
  const [MAILS, MAIL] = ['emailUi', 'emailInfoUi'] as const;
  const isLit = () => hasSideDot(EActType.email);
  const client = new TestClient(new TestServer().enter(), '清空邮件', '邮件发送测试 问候 无事');
  expect(isLit()).toBe(true);
  await client.show(MAILS);
  await client.tap(MAILS, { text: '问候' });
  // The letter has no attachments, so reading it is enough to put the dot out.
  expect(isLit()).toBe(false);
  client.command('邮件发送测试');
  await client.show(MAILS);
  await client.wait(2000, 500);
  await client.tap(MAILS, { text: '军情急报' });
  // This mail has been read as well, but its reward is unclaimed, which keeps the dot lit.
  expect(isLit()).toBe(true);
  backTo(MAILS);
  // Deletes the letter, which is read and has nothing to claim, and spares the mail whose reward
  // is still waiting.
  await client.tap(MAILS, 'deleteAllBtn');
  expect(client.texts(MAILS, 'mailList_titleLabel')).toEqual(['军情急报']);
  await client.tap(MAILS, { text: '军情急报' });
  await client.tap(MAIL, 'claimBtn');
  expect(isLit()).toBe(false);
});

test('邮件, 信函: a mail shows what it is, and how long it waits', async () => {
  const [MAILS, MAIL] = ['emailUi', 'emailInfoUi'] as const;
  const server = new TestServer();
  const client = new TestClient(server.enter(), '清空邮件', '邮件发送测试 问候 无事', '邮件发送测试 赏 有功 2 50');
  // The helpers are functions because the list is looked at again after later taps.
  const stamps = () => pictures(MAILS, 'statusImg');
  const dots = () => ['unreadDot', 'unclaimedMark'].map((path) => count(MAILS, path));
  await client.show(MAILS);
  expect(client.texts(MAILS, 'mailList')).toEqual(['赏', '2026-01-05', '有功', '有附件', '问候', '2026-01-05', '无事']);
  // Unclaimed rewards put a mark on the mail's row and on the claim button.
  expect([stamps(), dots()]).toEqual([
    ['yj_icon_jtyj1', 'email_status_close'],
    [2, 2],
  ]);
  await client.tap(MAILS, { text: '赏' });
  // Takes the button on offer and the window's title, which are the last two texts, and the number
  // of claimed marks. Claiming turns the button from 领取 to 删除 and the number from 0 to 1.
  const offers = () => [...client.texts(MAIL).slice(-2), count(MAIL, 'attachments_getFlagGroup')];
  // The 2 and 50 of the command come back as a single attachment with the icon `item/2` and the
  // text 50.
  expect([client.texts(MAIL, 'attachments'), icons(MAIL, 'attachments_iconImg')]).toEqual([['50'], ['item/2']]);
  expect(offers()).toEqual(['领取', '信函', 0]);
  await client.tap(MAIL, 'claimBtn');
  expect(offers()).toEqual(['删除', '信函', 1]);
  backTo(MAILS);
  expect(client.texts(MAILS, 'mailList_item1')).toContain('已领取');
  await client.tap(MAILS, { text: '问候' });
  // With one mail claimed and the other read, both kinds of marks are gone and both pictures have
  // changed.
  expect([stamps(), dots()]).toEqual([
    ['yj_icon_jtyj2', 'email_status_open'],
    [0, 0],
  ]);
  // A mail is kept for 15 days and a little of that has passed, so the window shows 14 days and 23
  // hours.
  expect(client.texts(MAIL, 'window')).toEqual([
    ...['问候', '      无事', '系统', '有效期：14天23小时', '2026-01-05 12:00:00', '删除', '信函'],
  ]);
  await client.tap(MAIL, 'deleteBtn');
  expect(client.texts(MAILS, 'mailList_titleLabel')).toEqual(['赏']);

  client.command('邮件发送测试 赏 有功 2 50');
  // Moves just past the mail's lifetime, so that only its unclaimed reward keeps it valid.
  server.advance(15 * DAY + 1);
  const later = new TestClient(server.enter());
  await later.show(MAILS);
  await later.tap(MAILS, { text: '赏' });
  expect(later.texts(MAIL, 'validLabel')).toEqual(['有效期：领取前一直有效']);
  // A mail that arrives while another is open only appears in the list.
  later.command('邮件发送测试 新 有功 2 50');
  // Claiming redraws the open window, which must still show the mail being read and not the new
  // one.
  await later.tap(MAIL, 'claimBtn');
  expect(later.texts(MAIL, 'subjectLabel')).toEqual(['赏']);
  expect(later.texts(MAILS, 'mailList_item1')).toEqual(expect.arrayContaining(['新', '有附件']));
  // The mocked return value keeps the call from opening a real page.
  const openUrl = vi.spyOn(PlatformMgr.gInst(), 'openUrl').mockReturnValueOnce(undefined);
  // The address contains a comma itself, so this fails if the window splits the link at commas
  // instead of cutting off the tag.
  (find({ scope: MAIL, path: 'contentLabel' }) as Label).emit('link', 'link_1,https://a.example/?b,c');
  expect(openUrl).toHaveBeenLastCalledWith('https://a.example/?b,c');
});
