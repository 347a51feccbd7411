/*
 * Drives the offer popups against a test server, from an offer's arrival to its purchase or
 * expiry. One client runs through it all, so the steps depend on each other: what is bought in the
 * loop counts in the later total, and offer 1101, left unbought there, is still in the list when
 * more offers join it.
 */
import { expect, test } from 'vitest';
import { EActivityId } from '#hub/city/NCityConst';
import { HOUR } from '#server/core';
import { isInCity } from '#test/support/city';
import { takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';

const HALL = 'rechargeHallUi';

test('超值礼包, 特惠礼包, 专属礼包: each has its time and its price, and of several the shown one is bought', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20', '获得非绑元宝 680');
  for (const [offer, place, view, time, goods, ...texts] of [
    [1702, 'giftOffer', 'songliGitUi', '1小时59分', '60 3.0万 6.0万', '6元', '礼包价值:300元宝', '洛阳商队'],
    [15, 'oneYuanGift', 'oneGifUi', '23:59:', '4 30 300', '      680', '前往充值'],
    [1101, 'pushedGift', 'rfmGifUi', '11:59:', '180 3 4.9万 144', '18元', '价值：90元', '500%+'],
  ] as const) {
    client.command(`推送礼包 ${offer}`);
    // Two of the three popups have already opened by themselves, when their offer arrived.
    await client.visit(place);
    expect(client.texts(view, 'timeLab').join()).toContain(time);
    expect(client.texts(view)).toEqual(expect.arrayContaining(texts));
    expect(client.texts(view, 'goods').join(' ')).toBe(goods);
    if (view === 'oneGifUi') expect(await client.ways(view, 'linkLab')).toEqual([HALL]);
    if (view !== 'rfmGifUi') await takeGoods(client, view, 'offer_buyBtn');
  }
  client.command('推送礼包 1003', '推送礼包 1004');
  for (const button of ['rightBtn', 'rightBtn', 'leftBtn']) await client.tap('rfmGifUi', button);
  // Another offer arrives while the player looks at this one. The button must still buy the offer on the screen.
  client.command('推送礼包 1002');
  await takeGoods(client, 'rfmGifUi', 'offer_buyBtn');
  // The timed offer added 6 yuan to the total, so 36 means that the listed one cost 30. The gift
  // in between was paid for with gold and adds nothing. The popup has moved on to a remaining
  // offer, at 68.
  expect([player.role.money, client.texts('rfmGifUi', 'offer_buyBtn')]).toEqual([36, ['68元']]);

  // Two offers end while their popups are closed.
  client.command('推送礼包 1703', '推送礼包 35');
  backTo('rfmGifUi');
  const inCity = async (hours: number) => {
    await client.wait(hours * HOUR * 1000, 3_600_000);
    return [EActivityId.songliGif, EActivityId.rfmGif, EActivityId.oneGif].map(isInCity);
  };
  // The waits add up to 1, 2, 12 and 24 hours. The array follows the order in which the buttons
  // go: timed offer, list, gift for gold.
  expect(await inCity(1)).toEqual([true, true, true]);
  expect(await inCity(1)).toEqual([false, true, true]);
  expect(await inCity(10)).toEqual([false, false, true]);
  // This popup stayed open past the end, so its buy button has changed to the closed text.
  expect(client.texts('rfmGifUi', 'offer_buyBtn')).toEqual(['活动已结束']);
  expect(await inCity(12)).toEqual([false, false, false]);
});
