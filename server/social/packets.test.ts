/*
 * Plays red packets through a test server with real players and the simulated crowd: sending,
 * grabbing, daily limits and expiry. Advancing the clock lets simulated players take their
 * portions, which happens when a later request looks at the packets.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { DAY } from '#server/core';
import { entriesOf } from '#server/items/bag';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

/**
 * Returns undefined if sending is refused. A missing item is sent as id 0, which leads to that
 * refusal. The greeting ends in a space to show that it is trimmed.
 */
function sendPacket(player: TestPlayer, baseId: number = Item.anniversaryRedPacket) {
  const item_id = player.act((self) => entriesOf(self).find(({ base_id }) => base_id === baseId)?.id ?? 0);
  const { res } = player.request(31704, { item_id, mark: '同乐 ' });
  return res ? { id: player.last(31701).list.find(({ item_type }) => item_type === 2)!.id, type: 2 } : undefined;
}

test('a packet costs its item, and pays out exactly its sum, to nobody twice', () => {
  const server = new TestServer();
  const enter = (name: string) => server.enter(name, '设等级 30');
  const sender = enter('liu');
  const second = enter('guan');
  const late = enter('cao');
  sender.command(`获得物品 ${Item.anniversaryRedPacket} 1`);
  sender.command(`获得物品 ${Item.growthPill} 1`);
  // The unlocking level was already passed at 30, so this step must not bring a second mail.
  sender.command('设等级 31');
  expect(sender.mails('红包已开启')).toHaveLength(1);
  expect(sendPacket(sender, Item.growthPill)).toBeUndefined();
  const packet = sendPacket(sender)!;
  expect(sendPacket(sender)).toBeUndefined();

  for (const player of [sender, second]) {
    expect([player.request(31702, packet).res, player.request(31702, packet).res]).toEqual([1, 0]);
  }
  // Enough for 30 grabs at 120 seconds each. Simulated players may take 9 of the 10 portions, but
  // only 8 are left after the two real ones, so nothing remains for the latecomer.
  server.advance(3600);
  expect(late.request(31702, packet).msg).toBe('红包已被领完');
  const { mark, left_num, get_list } = late.request(31700, packet);
  expect([mark, left_num, get_list.reduce((sum, { cash }) => sum + cash, 0)]).toEqual(['同乐', 0, 300]);
  expect(get_list.slice(0, 2).map(({ cash }) => cash)).toEqual([sender.role.gold, second.role.gold]);
  expect(new Set(get_list.map(({ name }) => name)).size).toBe(10);
  expect(late.request(31705).luck_list[0]?.cash).toBe(Math.max(...get_list.map(({ cash }) => cash)));
});

test('five packets of a kind can be grabbed in a day, and after a day they are gone', () => {
  const server = new TestServer();
  const player = server.enter('liu', '设等级 30', `获得物品 ${Item.anniversaryRedPacket} 6`);
  const packets = Array.from({ length: 6 }, () => sendPacket(player)!);
  expect(packets.map((packet) => player.request(31702, packet).res)).toEqual([1, 1, 1, 1, 1, 0]);
  expect(player.request(31701).remain_num_list).toContainEqual({ item_type: 2, remain_num: 0 });
  server.advance(3600);
  // The simulated players leave one portion for a real player.
  expect(player.request(31700, packets[5]!).left_num).toBe(1);
  server.advance(DAY);
  player.send(10010);
  const { list, remain_num_list } = player.last(31701);
  // The player's own packets are over a day old. What remains is the new day's packet from a
  // simulated player.
  expect(list).toMatchObject([{ item_type: 1, status: 0 }]);
  expect(remain_num_list).toContainEqual({ item_type: 2, remain_num: 5 });
  // Asking again on the same day must not add another daily packet.
  expect(player.request(31701).list).toEqual(list);
});
