/*
 * Plays through the tabs of the recharge hall and the hero gift as a player would, buying packs
 * and reading the page afterwards. Most checks compare texts before and after a purchase, together
 * with the red dots and the role's money and gold on the server. Item numbers are positions in the
 * list, so they can mean another pack once a page has been reopened.
 */
import { expect, test, vi } from 'vitest';
import { EActivityId } from '#hub/city/NCityConst';
import { PlatformMgr } from '#platform/PlatformMgr';
import { DAY } from '#server/core';
import { hasCityDot, isInCity } from '#test/support/city';
import { areGrey } from '#test/support/looks';
import { count, takeGoods, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { leaveAndReturn } from '#test/support/tabs';

const HALL = 'rechargeHallUi';

test('每日礼包: all packs together cost less than one by one', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 60');
  await client.openTab(HALL, '每日礼包');
  expect(client.texts(HALL)).toEqual(expect.arrayContaining(['原价：19', '现价：18']));
  await client.tap(HALL, 'qkBtn');
  expect(client.texts(HALL, 'packs_buyBtn')).toEqual(['售罄', '售罄', '售罄']);
  // The role is charged 18 once for the bundle, not the 19 that the packs cost singly.
  expect(player.role.money).toBe(18);

  // On the platform of a distribution channel, the player pays for the same product through the channel's SDK.
  const platform = PlatformMgr.gInst();
  // Both mocks apply to a single call. The replaced `pay` delivers nothing, so the test can read
  // its argument without a real payment.
  const pay = vi.spyOn(platform, 'pay').mockReturnValueOnce(undefined);
  vi.spyOn(platform, 'isOutside').mockReturnValueOnce(true);
  await client.openTab(HALL, '元宝充值');
  await client.tap(HALL, 'viewGroup_item3_buyBtn');
  // The third top-up passes product id 3, and the money stays at 18 because no recharge reached
  // the server.
  expect([pay.mock.lastCall, player.role.money]).toEqual([[3], 18]);
});

test('成长礼包: a free one has a dot until it is taken, and what is sold comes last', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60', '一键全清元宝、铜钱', '模拟后台充值 1', '获得非绑元宝 178');
  server.advance(DAY);
  const player = server.enter();
  const client = new TestClient(player);
  const dots = () => count(HALL, 'packs_redImg');
  await client.openTab(HALL, '成长礼包');
  expect(dots()).toBe(1);
  // Pack 2 goes first, so that pack 1 keeps its position even if a sold pack moves to the end.
  for (const [pack, reward] of [
    [2, '名将令'],
    [1, '招募令'],
  ] as const) {
    await takeGoods(client, HALL, `packs_item${pack}_buyBtn`);
    expect(await takeRewards(client, HALL)).toContain(reward);
  }
  expect([dots(), player.role.gold]).toEqual([0, 60]);
  await leaveAndReturn(client, HALL, '成长礼包', '元宝充值');
  // Both sold packs are now behind the others, which brings a locked pack to the front.
  // Yesterday's 6 yuan still count towards its 30.
  expect(client.texts(HALL, 'packs_item1')).toContain('累计充值30元（6/30）可购买');
  client.command('模拟后台充值 1');
  await client.wait(500);
  // The progress rises from 6 to 12 while the page stays open.
  expect(client.texts(HALL, 'packs_item1')).toContain('累计充值30元（12/30）可购买');
});

test('特权商城: a link to a privilege brings it into sight', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '模拟后台充值 73');
  await client.visit('minePrivilege');
  expect(client.texts(HALL, 'packs')).toEqual(expect.arrayContaining(['还有14天', '玉石开采特权', '68元']));
});

test('充值, 惊喜礼包: tell what each pack is worth, and how many are left', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '获得非绑元宝 3000');
  const row = (part: string) => client.texts(HALL, part);
  // By default, packs are checked for giving the goods they show, while other buttons are just
  // tapped.
  const buy = async (part: string, givesWhatItShows = part.startsWith('packs')) => {
    if (givesWhatItShows) await takeGoods(client, HALL, part);
    else await client.tap(HALL, part);
    await takeRewards(client, HALL);
    await client.wait(500);
  };
  // As long as there is a value shop, links to the recharge open it first.
  await client.visit('recharge');
  expect(row('packs_item1')).toContain('初出茅庐礼包');
  await client.openTab(HALL, '新服限购');
  await buy('packs_item2_buyBtn');
  expect(row('packs_item3')).toEqual(expect.arrayContaining(['招兵买马礼包', '价值：180元', '限购2个(0/2)', '30元']));
  expect(row('packs_item2')).toContain('限购2个(1/2)');
  await client.openTab(HALL, '元宝充值');
  await buy('viewGroup_item2_buyBtn');
  // The first top-up is unbought and still offers the double, 60 on top of 60. The second has used
  // up its double and now shows its regular bonus of 58.
  expect([row('viewGroup_item1'), row('viewGroup_item2')]).toEqual([
    ['60', '另赠60元宝', '6元', '首充双倍'],
    ['300', '另赠58元宝', '30元'],
  ]);
  await client.openTab(HALL, '特权商城');
  expect(client.redTabs(HALL)).toEqual(['每日礼包', '成长礼包']);
  const PRIVILEGE = ['游历特权', '永久限购', '游历每日多2次免费刷新'];
  expect(row('packs_item3')).toEqual(expect.arrayContaining([...PRIVILEGE, '      500']));
  // A privilege pack describes an effect, so the check of its goods is switched off here.
  await buy('packs_item3_buyBtn', false);
  expect(row('packs_item3')).toEqual(expect.arrayContaining([...PRIVILEGE, '已拥有']));
  expect(count(HALL, 'packs_item3_goldImg')).toBe(0);
  await client.openTab(HALL, '每日礼包');
  expect(count(HALL, 'packs_doubleGroup')).toBe(3);
  expect(areGrey(HALL, 'dayBtn')).toEqual([false]);
  await buy('dayBtn');
  expect([areGrey(HALL, 'dayBtn'), client.redTabs(HALL)]).toEqual([[true], ['成长礼包']]);
  await buy('packs_item2_buyBtn');
  // Only the pack just bought drops to 0, and it keeps its place while the page is open.
  expect(row('packs_limitLab')).toEqual(['剩余：1', '剩余：0', '剩余：1']);
  await client.openTab(HALL, '新服限购');
  expect([isInCity(EActivityId.dbGift), hasCityDot(EActivityId.dbGift)]).toEqual([true, false]);
  for (const pack of [1, 4, 4]) await buy(`packs_item${pack}_buyBtn`);
  // The earlier purchase and these three together reach the spending that the hero gift needs, so
  // its dot appears.
  expect([isInCity(EActivityId.dbGift), hasCityDot(EActivityId.dbGift)]).toEqual([true, true]);
  await client.openTab(HALL, '新服限购');
  // Reopening the tab puts another pack first, in place of the one seen there at the start.
  expect(row('packs_item1')).toContain('厉兵秣马礼包');
  await client.show('dbGiftUi');
  expect(client.texts('dbGiftUi').join(' ')).toBe('查看 战斗演示 648 50 5 500 剩余时间：6天11小时 领取奖励 惊喜礼包');
  expect(await client.ways('dbGiftUi', 'lookBtn')).toEqual(['heroHandBookMainUi']);
});
