/*
 * Plays the arrow board from the free first shot to the last prize, against a test server. It
 * checks the offer for missing arrows, the red dot that depends on the arrows owned, and the end
 * of the activity once every prize is won. The steps build on each other, as the shots and arrows
 * of one carry over to the next.
 */
import { expect, test } from 'vitest';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { Item } from '#content/items/items.data';
import { ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { count, goodsIn } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { SwingGiftArrowUi } from './views/SwingGiftArrowUi';

const REWARDS = 'backpackGetAwardTipsUi';

test('箭无虚发: missing arrows are offered at their price, and enough of them bring a dot', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.open(new SwingGiftArrowUi(3101));
  await client.tap('stage', 'shootBtn');
  // The page's shot animation takes 4.5 seconds and only then reveals the reward, so the wait has
  // to be longer.
  await client.wait(6000, 500);
  const hit = goodsIn(REWARDS, 'goodsGroup');
  ViewMgr.gInst().closeAllView();
  expect([hit.length, goodsIn('stage', 'field')]).toEqual([1, expect.arrayContaining(hit)]);
  expect(count('stage', 'field_gouGroup')).toBe(1);
  // The first shot was free. The button now has a price, and only takes a tap once the player has had time to read it.
  await client.wait(2000, 500);
  // Four arrows are too few: the shot needs 12 more, at 10 gold each, which makes 120.
  client.command(`获得物品 ${Item.arrow} 4`);
  await client.tap('stage', 'shootBtn');
  expect(client.texts('aletNormalUi').join()).toContain('是否花费120元宝购买12个雕翎箭');
  const hasDot = () => CalendarCtrl.gInst().hubs[EEnterType.swing].getRedById(3101);
  expect(hasDot()).toBe(false);
  // The offer was not accepted. These 12 arrows bring the shortage to exactly 0, which is enough
  // for the dot.
  client.command(`获得物品 ${Item.arrow} 12`);
  expect(hasDot()).toBe(true);

  ViewMgr.gInst().closeAllView();
  client.command(`获得物品 ${Item.arrow} 5000`);
  // Eight direct requests after the first shot make nine, one for each prize. They skip the page's
  // button, which refuses taps while an arrow is flying.
  for (let hire = 0; hire < 8; hire++) NetMgr.gInst().sendMsg(19086);
  await client.wait(6000, 500);
  const isListed = CalendarCtrl.gInst().hubs[EEnterType.swing].getStatusById(3101);
  expect([client.texts('stage', 'shootBtn'), isListed]).toEqual([['本期完结'], false]);
});
