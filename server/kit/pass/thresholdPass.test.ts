/*
 * Takes one player through a threshold pass on a test server, from locked to open, upgraded and
 * renewed. The steps build on each other: every check relies on the points, claims and gold left
 * by the ones before.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import { DAY } from '#server/core';
import { TestServer } from '#test/support/TestServer';
import { defineThresholdPass } from './thresholdPass';
import { rollingTerms } from './tracks';

const gold = (num: number) => [gain(Item.gold, num)];

const pass = defineThresholdPass('testPass', {
  termOf: rollingTerms({ days: 14, kinds: 3, level: 10 }),
  offerOf: () => ({ charge_id: 1302, buy_preview: gold(1000) }),
  stepsOf: (id) => [
    { need: 1, free: gold(id), advanced: gold(10) },
    { need: 5, free: [], advanced: gold(100) },
  ],
});

test('a pass by threshold pays each track once, and begins anew with each term', () => {
  const server = new TestServer();
  const player = server.enter();
  const claim = (need: number) => () => player.act((self) => pass.claim(self, need));
  // The pass is still closed to this player, so these 5 points are lost and the first claim at
  // level 10 finds 0.
  player.act((self) => pass.add(self, 5));
  expect(() => player.act((self) => pass.upgrade(self, 1302))).toThrow('活动未开启');
  player.command('设等级 10');
  expect(claim(1)).toThrow('尚未达成');
  player.act((self) => pass.add(self, 5));
  expect(claim(1)()).toEqual({ need: 1, is_reward: 1, is_adv_reward: 0 });
  // Step 1 has paid its free gold and step 5 has none to give. Their advanced gold stays claimable
  // after the upgrade.
  for (const need of [1, 5]) expect(claim(need)).toThrow('没有可领取的奖励');
  expect(() => player.act((self) => pass.upgrade(self, 1303))).toThrow('商品未上架');
  const upgrade = () => player.act((self) => pass.upgrade(self, 1302));
  upgrade();
  expect(upgrade).toThrow('本期已购买');
  for (const need of [1, 5]) {
    claim(need)();
    expect(claim(need)).toThrow('没有可领取的奖励');
  }
  // 1 free, 1000 with the upgrade, then 10 and 100 advanced.
  expect(player.role.gold).toBe(1111);
  server.advance(14 * DAY);
  expect(player.act(pass.standing)).toMatchObject({ id: 2, status: 1, is_adv: 0, points: 0, marks: [] });
  // After the last pass id, the first comes again.
  server.advance(28 * DAY);
  // Term 4 has id (4 - 1) % 3 + 1 = 1, so the free reward is 1 gold again.
  player.act((self) => pass.add(self, 1));
  claim(1)();
  expect(player.role.gold).toBe(1112);
});
