/*
 * Tests the red packet windows by what the player sees in them. The first test runs against the
 * test server, from sending packets to the list of the luckiest grabs. The second feeds handmade
 * replies to the client, which sets up every packet status and a used-up limit at once.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { int64 } from '#net/protocol';
import { entriesOf } from '#server/items/bag';
import { requests } from '#test/support/asked';
import { isShown, pictures, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('红包: the open ones come first, the newest before the others', async () => {
  const VIEW = 'chatHBMain';
  const server = new TestServer();
  const player = server.enter('tester', '设等级 30', `获得物品 ${Item.anniversaryRedPacket} 2`);
  for (const mark of ['甲', '乙']) {
    // The bag is searched anew for each packet, so the test doesn't assume that both come from the
    // same entry. An id of 0 means that no such item was found.
    const item_id = player.act(
      (self) => entriesOf(self).find(({ base_id }) => base_id === Item.anniversaryRedPacket)?.id ?? 0,
    );
    player.send(31704, { item_id, mark });
  }
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  const greetings = () => client.texts(VIEW, 'descLabel');
  // 乙 was sent last and so has the higher id, which `sortFun` puts first among open packets. The
  // greeting in the middle belongs to a packet that this test didn't send.
  expect(greetings()).toEqual(['乙', '恭喜发财，大吉大利', '甲']);
  expect(client.texts(VIEW, 'packets_nameLabel')).toEqual(['tester', '白无忌', 'tester']);
  await client.tap(VIEW, 'packets_item1');
  // The grabbed packet moves behind the open ones and its card hides the greeting, so two remain.
  expect(greetings()).toEqual(['恭喜发财，大吉大利', '甲']);
  const isOffered = isShown('stage', 'packetBtn');
  await takeRewards(client, VIEW);
  await client.tap(VIEW, 'packets_item2');
  // One packet is still open, yet the button leaves the stage: `isShowEnter` keeps it on top only
  // while `grabsLeft` gives a number above zero for the kind of an open packet.
  expect([greetings(), isOffered, isShown('stage', 'packetBtn')]).toEqual([['恭喜发财，大吉大利'], true, false]);
  await takeRewards(client, VIEW);
  await client.tap(VIEW, { path: 'tabs', text: '手气榜' });
  expect(client.texts(VIEW, 'lucky_item1')).toEqual(['30', 'tester', '我', '2026-01-05 12:00:00', '50']);
  expect(pictures(VIEW, 'lucky_moneyImg')[0]).toBe('tubiao_2');
});

test('红包, 红包详情: one that is grabbed or empty is closed, and tells who had what', async () => {
  const [PACKETS, PACKET] = ['chatHBMain', 'chatHBInfo'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 30');
  const packet = { id: 1, type: 1, item_type: 1, send_id: 900, send_name: '甲', mark: '同喜' };
  const remain_num_list = [
    { item_type: 3, remain_num: 4 },
    { item_type: 2, remain_num: 0 },
  ];
  await client.show(PACKETS);
  // The statuses arrive in reverse, and sorting turns them round: item 1 is the open packet 10,
  // item 2 the grabbed 11 and item 3 the closed 12.
  await client.hear(31701, {
    remain_num_list,
    list: [2, 1, 0].map((status) => ({ ...packet, id: 10 + status, item_type: 2, status })),
  });
  expect(client.texts(PACKETS, 'countLabel')).toEqual(['今日已领回归红包：1/5  今日已领周年红包：5/5']);
  expect(pictures(PACKETS, 'stateImg')).toEqual(['', 'sys_artf_hylq', 'sys_artf_hylw']);
  // This packet is open, but kind 2 has 0 grabs left, so the tap ends in a tip.
  await client.tap(PACKETS, 'packets_item1');
  expect(client.texts()).toContain('今日周年红包次数已领完，明天再来吧');
  await client.tap(PACKETS, 'packets_item3');
  expect(requests()).toHaveBeenCalledWith(31700, { id: int64.from(12) });

  const grab = { name: '乙', item_type: 1, item_bid: Item.gold, cash: 9, get_time: client.now, looks: [] };
  // The two grabs differ only in `role_id`, and the second has the player's own, so exactly one
  // row may be marked 我.
  const get_list = [900, client.player.role.rid].map((role_id) => ({ ...grab, role_id }));
  await client.hear(31700, { ...packet, looks: [], total_num: 6, left_num: 4, get_list });
  const texts = client.texts(PACKET, 'window');
  expect(texts.slice(0, 3)).toEqual(['来自甲的红包', '同喜', '剩余领取个数：4/6']);
  expect(client.texts(PACKET, 'grabs_item2')).toEqual(['乙', '我', '2026-01-05 12:00:00', '9']);
  expect(texts.filter((text) => text === '我')).toHaveLength(1);
});
