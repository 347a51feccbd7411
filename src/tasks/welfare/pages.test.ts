/*
 * Plays the welfare window through a test client against a test server, and compares the texts,
 * pictures and red dots on screen with what the tables and the server should give. The first test
 * walks through the tabs in one go: later sections rely on the purchases, claims and clock changes
 * of earlier ones, so reordering them changes the expected numbers. The second test covers the
 * Android path of the share page, where a return to the game counts instead of a timer.
 */
import { expect, test, vi } from 'vitest';
import { host } from '#engine';
import { openPlace, ViewMgr } from '#framework';
import { resumePort } from '#framework/ports';
import { chestPicture } from '#kit/claim/chests';
import { PlatformMgr } from '#platform/PlatformMgr';
import { DAY } from '#server/core';
import { requests } from '#test/support/asked';
import { areGrey, traits } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, isShown, pictureOf, pictures, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import type { List } from '#ui';
import { tabType } from './WelfareConst';
import { WelfareCtrl } from './WelfareCtrl';

const WELFARE = 'welfareUi';

test('福利: 签到, 月卡, 成长基金 and the like tell what has been taken, and what is next', async () => {
  const server = new TestServer();
  const openTab = (client: TestClient, text: string) => client.tap(WELFARE, { path: 'tabList', text });
  // Keeps the captions of days 1 to 3 and both flags, since 再领一次 and 充值再领 each contain 再. A
  // caption such as 第10天 drops out, because the digit must be followed directly by 天.
  const days = (client: TestClient) => client.texts(WELFARE, 'itemGroup').filter((text) => /^第[123]天|再/.test(text));
  // The simulated recharge is what makes the signed-in cell offer its reward a second time below.
  // Without it, the flag would be 充值再领, as it is for the second client.
  const first = new TestClient(server.enter(), '设等级 10', '模拟后台充值 1');
  await first.show(WELFARE);
  await first.tap(WELFARE, 'itemGroup_item1');
  await takeRewards(first, WELFARE);
  expect(days(first)).toEqual(['第1天', '再领一次', '第2天', '第3天']);
  // The same cell now takes the other branch of dayOf(): the first tap signed in with 30102, this
  // one asks for the extra reward with 30104, after which the flag is gone.
  await first.tap(WELFARE, 'itemGroup_item1');
  await takeRewards(first, WELFARE);
  expect(days(first)).toEqual(['第1天', '第2天', '第3天']);
  expect(count(WELFARE, 'itemGroup_getFlagGroup')).toBe(1);
  expect(first.texts(WELFARE, 'itemGroup').slice(0, 6)).toEqual(['第1天', '50', '第2天', '2.0万', '第3天', '3']);

  // Skip a day, so that the streak starts again.
  server.advance(2 * DAY);
  // The server keeps the player's record when the player enters again. One day has been signed
  // already, so the second cell is the one to claim, while the streak shown in daysLab is back at
  // 1.
  const player = server.enter();
  const client = new TestClient(player, '激活月卡 1');
  await client.show(WELFARE);
  await client.tap(WELFARE, 'itemGroup_item2');
  await takeRewards(client, WELFARE);
  expect([days(client), client.texts(WELFARE, 'daysLab')]).toEqual([['第1天', '第2天', '充值再领', '第3天'], ['1天']]);
  // The server's real answer serves as a base, so that the messages below differ from it only in
  // the fields they override.
  const signedIn = player.request(30101);
  // A streak of 4 is past the first box's day, so boxOf() treats that box as opened without
  // looking at is_cont_award.
  await client.hear(30101, { ...signedIn, cont_days: 4 });
  expect(pictureOf(WELFARE, 'box1_chest')).toBe(chestPicture(0, true));
  // At a streak of exactly 3, is_cont_award decides: 0 leaves a box to open and the tab is red, 1
  // clears it.
  for (const is_cont_award of [0, 1]) {
    await client.hear(30101, { ...signedIn, cont_days: 3, is_cont_award });
    expect(client.redTabs(WELFARE).includes('签到')).toBe(is_cont_award === 0);
  }

  await openTab(client, '月卡');
  // Each entry lists one part across both cards. The bar and the recharge button exist only in the
  // waiting state and the claim button only in the active one, so these three give one text each.
  const cards = ['stateLab', 'chargeBar', 'chargeBtn', 'getBtn'].map((part) => client.texts(WELFARE, `cards_${part}`));
  expect(cards).toEqual([['累计充值98元激活', '已激活，还剩29天'], ['当前充值：6/98'], ['充值'], ['领取']]);
  client.command('激活月卡 2');
  // The second row is card 1, since card 2 is listed first, as the banners below confirm. Only
  // this card's button turns grey and reads 已领取.
  await client.tap(WELFARE, 'cards_item2_getBtn');
  await takeRewards(client, WELFARE);
  expect(client.texts(WELFARE, 'cards_getBtn')).toEqual(['领取', '已领取']);
  expect([client.texts(WELFARE, 'cards_rewards'), areGrey(WELFARE, 'cards_getBtn')]).toEqual([
    ['300', '100'],
    [false, true],
  ]);
  expect(pictures(WELFARE, 'cards_banner')).toEqual([2, 1].map((card) => `assets/ui/welfare/card${card}.webp`));
  expect(count(WELFARE, 'cards_redImg')).toBe(1);
  // An expiry one second before the client's clock is enough to lapse, because a card is active
  // while expire >= now. Both cards then ask for a recharge again.
  const lapsed = { expire: client.now - 1, charge: 0, is_award: 0, buy_times: 1 };
  await client.hear(30105, { card_list: [1, 2].map((card_id) => ({ ...lapsed, card_id })) });
  expect(client.texts(WELFARE, 'cards_stateLab').map((text) => text.slice(0, 4))).toEqual(['累计充值', '累计充值']);

  // The rest element gathers the texts of one pack. Both sides are joined with commas, so the
  // check passes only if these texts appear next to each other and in this order.
  for (const [tab, time, ...pack] of [
    ['每周礼包', '剩余时间：4天11小时', '练兵礼包', '680', '600', '30.0万', '剩余：3', '68元'],
    ['每月礼包', '剩余时间：27天11小时', '招贤月礼', '680', '3', '30', '剩余：3', '68元'],
  ] as const) {
    await openTab(client, tab);
    expect(client.texts(WELFARE, 'timeLab')).toEqual([time]);
    expect(client.texts(WELFARE, 'packs').join()).toContain(pack.join());
    // Buying the second pack lowers its own limit from 3 to 2 and must leave the first pack's at
    // 3.
    await client.tap(WELFARE, 'packs_item2_buyBtn');
    await takeRewards(client, WELFARE);
    expect(client.texts(WELFARE, 'limitLab').slice(0, 2)).toEqual(['剩余：3', '剩余：2']);
  }

  await openTab(client, '成长基金');
  expect(client.texts(WELFARE, 'buyBtn')).toEqual(['30元']);
  expect(['descLab', 'rewards'].flatMap((part) => client.texts(WELFARE, part)).slice(0, 5)).toEqual([
    ...['第1档：升至30级，共返3000元宝', '达到1级可领取', '元宝', '500', '领取'],
  ]);
  // Before the purchase the level 1 reward already reads 领取, since that depends on the level, but
  // no red dot shows, since that depends on the server's record.
  expect(count(WELFARE, 'rewards_redImg')).toBe(0);
  // Simulates the payment on the server rather than tapping buyBtn. The page must pick up the
  // change by itself and lock the button.
  client.command('模拟后台充值 51');
  await takeRewards(client, WELFARE);
  expect([client.texts(WELFARE, 'buyBtn'), traits(WELFARE, 'buyBtn', 'enabled')]).toEqual([['已购买'], [false]]);
  expect(count(WELFARE, 'rewards_redImg')).toBe(2);
  await client.tap(WELFARE, 'rewards_item2_gainBtn');
  await takeRewards(client, WELFARE);
  // Two rewards could be claimed at level 10. With the second one taken, the row for level 15
  // moves up behind level 1, and a single claim button remains.
  const levels = client.texts(WELFARE, 'rewards_titleLab').slice(0, 2);
  expect([levels, client.texts(WELFARE, 'rewards_gainBtn')]).toEqual([['达到1级可领取', '达到15级可领取'], ['领取']]);
  // Claimed rewards come last, without a button.
  (find({ scope: WELFARE, path: 'rewards' }) as List<unknown>).scrollToIndex(5);
  await client.wait(300);
  expect(client.texts(WELFARE, 'rewards_gainBtn')).toEqual([]);

  // Clearing the spy drops any calls recorded earlier, so the check after openTab() counts only
  // those made by opening the share page.
  const askForLink = vi.spyOn(PlatformMgr.gInst(), 'reqBagInfo').mockClear();
  await openTab(client, '分享有礼');
  expect(askForLink).toHaveBeenCalled();
  expect(client.texts(WELFARE, 'reward')).toEqual(['分享一次（0/1）', '200', '未达成']);
  // The wait is longer than the 5000 ms after which the page reports a share by itself, so the
  // title goes from 0/1 to 1/1 without a tap.
  await client.wait(6000, 500);
  expect(client.texts(WELFARE, 'reward')).toEqual(['分享一次（1/1）', '200', '领取']);
  // A function, so that the same three values can be read before and after the address arrives.
  const link = () => [client.texts(WELFARE, 'urlLab'), isShown(WELFARE, 'copyBtn'), isShown(WELFARE, 'qrImg')];
  const before = link();
  WelfareCtrl.gInst().updShareUrl('https://a.example', '');
  expect([before, link()]).toEqual([
    [[], false, false],
    [['https://a.example'], true, false],
  ]);
  // Replaces the platform call for one tap, so nothing is really copied and only the argument is
  // checked.
  const copy = vi.spyOn(PlatformMgr.gInst(), 'copyText').mockReturnValueOnce(undefined);
  await client.tap(WELFARE, 'copyBtn');
  expect(copy).toHaveBeenLastCalledWith('https://a.example');
  // The player may have bought the month card that a fund requires. So when the welfare window closes, the funds window
  // beneath it is updated.
  await client.show('fundsUi');
  openPlace('monthCard');
  await client.wait(500);
  // Forgets the requests made while both windows opened. The 12303 expected below must therefore
  // come from onHide().
  requests().mockClear();
  ViewMgr.gInst().getViewByName(WELFARE)?.onHide();
  expect(requests()).toHaveBeenCalledWith(12303);
});

test('分享有礼: on Android the game is shared once the player comes back', async () => {
  // Must be set before the page is shown, since onShow() of the share page picks the timer or the
  // resume flag at that moment.
  vi.spyOn(host, 'isAndroid', 'get').mockReturnValue(true);
  const client = new TestClient(new TestServer().enter(), '设等级 20', '设VIP等级 3');
  WelfareCtrl.gInst().openWelfareUi(tabType.adShare);
  // The same wait that completes the share in the first test. Here the title must still read 0/1
  // until the return is signalled.
  await client.wait(6000, 500);
  const seen = client.texts(WELFARE, 'reward_titleLab');
  resumePort.seeAdGain();
  await client.wait(300);
  expect([seen, client.texts(WELFARE, 'reward_titleLab')]).toEqual([['分享一次（0/1）'], ['分享一次（1/1）']]);
  // Sharing opens the player's card, whose texts are checked next. The leading 20 comes from the
  // head, ahead of the three labels.
  WelfareCtrl.gInst().shareGame();
  await client.wait(300);
  expect(client.texts('adInfo')).toEqual(['20', '区服：一区 桃园结义', '角色名：tester  V3', '等级：20']);
});
