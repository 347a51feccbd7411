/*
 * Builds single widgets without a page and compares the texts they show, as collected by
 * `textsIn`. Each test enters a test server before it creates its widget.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { lookType } from '#looks/lookIds';
import { NetMgr } from '#net/NetMgr';
import { textsIn } from '#test/support/page/find';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { HeadSlot } from './HeadSlot';
import { MoneyBar } from './MoneyBar';

test('玩家头像: it tells the level, and who has come back lately', () => {
  new TestClient(new TestServer().enter());
  const head = new HeadSlot();
  const now = NetMgr.gInst().getTime();
  const shown = (level: number, backUntil: number) => {
    head.updateData({ lev: 30, level, looks: [{ key: lookType.back, val: backUntil }] });
    return textsIn(head);
  };
  // The label follows `level`, not `lev`, and the mark goes once its end time has passed.
  expect([shown(45, now - 1), shown(1, now + 60)]).toEqual([['45'], ['1', '回归']]);
});

test('货币栏: a balance is shortened from ten million on, and follows what comes', () => {
  const client = new TestClient(new TestServer().enter());
  const bar = new MoneyBar();
  const shown = (owned: number) => {
    // With points instead of a base id, the bar takes the balance from the object.
    bar.show({ icon: '', owned });
    return textsIn(bar);
  };
  expect([shown(9_999_999), shown(10_000_000)]).toEqual([['9999999'], ['1000.0万']]);
  const { roleAssetImg } = bar.parts;
  bar.show(Item.strategy);
  // The bar shows only the first item, so gaining 7 of the other must leave its 30 alone.
  client.command(`获得物品 ${Item.strategy} 30`, `获得物品 ${Item.arrow} 7`);
  expect([...textsIn(bar), roleAssetImg.source]).toEqual(['30', 'tubiao_17']);
  bar.show(Item.arrow);
  expect(textsIn(bar)).toEqual(['7']);
});
