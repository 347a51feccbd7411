/*
 * Checks purchases and paid draws from the client's side: the tests send commands and requests to
 * a test server and read the messages that come back. They cover the gold of top-ups, the choice
 * of a seller, refusals that must leave no trace, and the daily cap on draws. Where the other
 * features don't matter, the server runs with just the few that a test needs.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { chargeProducts } from '#framework/global/tables';
import { ProductKind } from '#recharge/products';
import { ECjType } from '#recharge/RechargeConst';
import { RECRUIT_ORDER } from '#shop/recruit/RecruitConst';
import { TestServer } from '#test/support/TestServer';
import { DAY, defineFeature, defineState } from '../core';
import { items } from '../items/items';
import { role } from '../role/role';
import { lifetime } from '../tasks/deeds';
import { NOT_MINE, purchases, sellPack, type Tally } from './purchase';

test('the first top-up of a size is doubled, and later ones bring its gift', () => {
  const player = new TestServer().enter('payer', '一键全清元宝、铜钱');
  expect(chargeProducts.rows().length).toBeGreaterThanOrEqual(251);
  player.command('模拟后台充值 2');
  expect(player.last(17021).list).toEqual([{ base_id: Item.gold, num: 600 }]);
  expect(player.last(12406).reward_list).toEqual([{ id: 2 }]);
  player.command('模拟后台充值 2');
  player.command('模拟后台充值 14');
  // The second purchase of product 2 brings 300 + 58 gold instead of 600. The prices 30 + 30 + 18
  // make 78.
  expect(player.role).toMatchObject({ gold: 600 + 358 + 180, money: 78, every_day_charge: 78 });
  // Doubling goes by product, so the earlier purchases of product 2 don't spoil the first one of
  // product 1.
  player.command('模拟后台充值 1');
  expect(player.last(17021).list).toEqual([{ base_id: Item.gold, num: 120 }]);
  // Four purchases on the same day count as one day of recharging.
  expect(player.act((self) => lifetime.of(self, 'rechargeDay'))).toBe(1);
});

test('after ninety days the first top-up is doubled anew', () => {
  const server = new TestServer([role, items, purchases]);
  const player = server.enter('payer');
  // The heartbeat has to come before the purchase, because it is what clears the list of bought
  // top-ups when a new season has begun.
  const goldAfter = (days: number) => {
    server.advance(days * DAY);
    player.send(10010);
    player.command('模拟后台充值 2');
    return player.last(17021).list[0]?.num;
  };
  // The waits add up, so the purchases fall on days 0, 89, 90 and 91. Day 89 is still in the first
  // season, and day 90 starts the second.
  expect([0, 89, 1, 1].map(goldAfter)).toEqual([600, 358, 600, 358]);
});

test('a product goes to the seller that offers it; one that is unknown, sold out or not on sale credits nothing', () => {
  const sold = defineState('test.sold', () => ({ tally: {} as Tally }));
  // Both sellers offer the same kind of product. For product 62, the first one answers `NOT_MINE`,
  // and the search must go on to the second.
  const seller = (id: number) =>
    defineFeature({
      name: `seller ${id}`,
      sells: {
        [ProductKind.heroGift]: (player, product) =>
          product.id === id
            ? sellPack(player, sold.of(player).tally, id, 1, [{ base_id: RECRUIT_ORDER, num: id }])
            : NOT_MINE,
      },
    });
  const player = new TestServer([role, items, purchases, seller(61), seller(62)]).enter('payer');
  const orders = () => player.owned(RECRUIT_ORDER);
  const before = orders();
  const gold = player.role.gold;
  player.command('模拟后台充值 62');
  const refusals = { 62: '该礼包已售完', 63: '该商品当前未在售', 81: '该商品当前未在售', 99999: '没有这个商品' };
  for (const [id, reason] of Object.entries(refusals)) {
    // Send the command as a plain message here, since `player.command` throws when the server
    // refuses.
    player.send(10110, { cmd: `模拟后台充值 ${id}` });
    expect(player.last(12096).msg).toBe(reason);
  }
  // A purchase raises the totals before any seller is asked, so this also proves that a refusal
  // takes them back. Only the one successful purchase, for 128, remains.
  expect(player.role).toMatchObject({ money: 128, gold });
  expect(orders()).toBe(before + 62);
});

test('paid draws stop at the cap of their kind until the next day', () => {
  const server = new TestServer();
  // 999 leaves room for exactly one more draw below the cap of 1000.
  const player = server.enter('drawer', `获得物品 ${RECRUIT_ORDER} 30`, `设今日抽取次数 ${ECjType.jg1} 999`);
  // Each kind of draw has its own cap.
  expect(new Set(player.request(12390).stat_list.map(({ type }) => type)).size).toBe(15);
  const draw = (times: number) => player.request(30402, { type: 1, times }).res;
  // The first single draw is free, so it does not count towards the cap.
  expect([10, 1, 1].map(draw)).toEqual([0, 1, 1]);
  // The ten draws were refused as a whole rather than cut down to the one that was left. The
  // second single draw then filled the cap.
  expect(player.last(12391).stat_list).toEqual([{ type: ECjType.jg1, today_num: 1000, max: 1000 }]);
  expect(draw(1)).toBe(0);
  server.advance(DAY);
  expect(draw(10)).toBe(1);
  expect(player.last(12391).stat_list[0]?.today_num).toBe(10);
});
