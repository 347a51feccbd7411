/*
 * Plays the soul feature through the real views against a test server, in one long story whose
 * steps build on each other: activate, wear, hand over to another hero, use surplus items, and let
 * a soul run out.
 */
import { expect, test } from 'vitest';
import { ViewMgr } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { EWayType } from '#items/tips/TipsConst';
import { DAY } from '#server/core';
import { requests } from '#test/support/asked';
import { openHero } from '#test/support/heroes';
import { isShown, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { HeroCtrl } from '../roster/HeroCtrl';

const MAIN = 'heroMainUi';

test('兽魂: a soul is awakened, and then has to be worn', async () => {
  const VIEW = 'hASUi';
  const server = new TestServer();
  const client = new TestClient(server.enter(), '激活武将 205010 1 6', '设等级 50', '获得物品 34000010');
  client.command('一键全清元宝、铜钱');
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  // Taken before the soul is activated, to compare with the tabs once nothing is waiting any more.
  const waiting = [client.redTabs('heroSystemUi')];
  const { calls } = requests().mock;
  // Remembers where the requests of this part begin, so that earlier ones can't satisfy the check
  // for 20703.
  const sent = calls.length;
  await openHero(client, '赵云', 'soulBtn');
  ViewMgr.gInst().closeView(MAIN);
  const seen: string[][] = [];
  // Each round reads the card before it taps, so the three rows show the states before activating,
  // wearing and taking off. `slice(1)` drops the soul's name.
  for (const _ of [1, 2, 3]) {
    seen.push(client.texts(VIEW, 'list_item1').slice(1).concat(shown(VIEW, 'list_item1_red')));
    await client.tap(VIEW, 'btn');
  }
  expect(seen).toEqual([
    ['未激活', 'list_item1_red'],
    ['未佩戴', '永久'],
    ['赵云佩戴', '永久'],
  ]);
  // The last tap took the soul off, so this one puts it back on. Another hero gets the soul only after a question.
  await client.tap(VIEW, 'btn');
  await openHero(client, '赵云', 'soulBtn');
  expect(calls.slice(sent)).toContainEqual([20703]);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  expect([...waiting, client.redTabs('heroSystemUi')]).toEqual([['武将'], []]);
  await openHero(client, '赵云', 'soulBtn');
  ViewMgr.gInst().closeView(VIEW);
  for (const button of ['leftBtn', 'soulBtn']) await client.tap(MAIN, button);
  ViewMgr.gInst().closeView(MAIN);
  await client.tap(VIEW, 'btn');
  // Read while the question is still open, which proves that the soul stays with its wearer until
  // the player agrees.
  const before = client.texts(VIEW, 'list_statusLabel')[0];
  await client.tap('aletNormalUi', 'okBtn');
  expect([before, client.texts(VIEW, 'list_statusLabel')[0]]).toEqual(['赵云佩戴', '关羽佩戴']);
  // The first item activates the soul for a week, and the second one forever. The third has nothing left to activate,
  // so the game asks first.
  client.command('获得物品 34000027', '获得物品 34000020 2');
  const asks: boolean[] = [];
  for (const item of [34000027, 34000020, 34000020]) {
    // Looks the entry up again in each round, because the round before has used an item.
    const [held] = PropsCtrl.gInst().findGoodsByBaseId(item);
    // `wayType` makes the preview treat the item as one from the bag. Without it the button would
    // only close the window.
    HeroCtrl.gInst().soul.opASTips({ ...held!, wayType: EWayType.backpack });
    await client.wait(1500);
    await client.tap('hASTips', 'okBtn');
    asks.push(isShown('aletNormalUi', 'okBtn'));
  }
  expect(client.texts('aletNormalUi')).toContain('该兽魂已永久激活，继续使用将转化为500元宝，是否使用？');
  await client.tap('aletNormalUi', 'okBtn');
  expect([asks, PropsCtrl.gInst().findGoodsNum(34000020)]).toEqual([[false, false, true], 0]);
  client.command('获得物品 34000057');
  await openHero(client, '关羽', 'soulBtn');
  ViewMgr.gInst().closeView(MAIN);
  // Selects the fifth soul, activates it with the first tap on the button and puts it on with the
  // second.
  for (const part of ['list_item5', 'btn', 'btn']) await client.tap(VIEW, part);
  const week = [client.texts(VIEW, 'list_item5')];
  // Moves the time past the week that the item gave, so the soul ends while it is worn. The card
  // must then lose its wearer and its time without a tap.
  server.advance(7 * DAY);
  client.act((self) => self.emit('heartbeat'));
  await client.wait(500);
  expect([...week, client.texts(VIEW, 'list_item5')]).toEqual([
    ['青龙', '关羽佩戴', '6天23小时'],
    ['青龙', '未激活'],
  ]);
});
