/*
 * These tests follow friendships between players on one server: applications, the black list,
 * gifts of energy, and private messages. Most start from twoFriends, where liu applies and guan
 * accepts, and then check both sides, since many actions change the lists or counters of two
 * players at once. Replies and notices are read by their command number. Days pass through
 * server.advance, and a 10010 request afterwards lets the player notice the new day. States that
 * would take long to reach, such as a full list of applicants, are written straight into the
 * player's state.
 */
import { expect, test } from 'vitest';
import { DAY, HOUR } from '#server/core';
import { giftsToday, relations } from '#server/social/relations';
import { lifetime } from '#server/tasks/deeds';
import { GiftStatus } from '#social/friends/FriendConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

const at = ({ role }: TestPlayer) => ({ id: role.rid, platform: 'local', zone_id: 1 });
/**
 * In these pairs, type 0 marks a friend and type 1 an entry on the black list.
 */
const listOf = (player: TestPlayer) => player.request(11801).list.map(({ name, type }) => [name, type]);

function twoFriends() {
  const server = new TestServer();
  const liu = server.enter('liu');
  const guan = server.enter('guan');
  liu.request(11804, at(guan));
  // The application must have reached guan before guan can accept it, since accepting one that was
  // never made is refused.
  expect(guan.last(11809).name).toBe('liu');
  guan.send(11805, { ...at(liu), name: '', flag: 1 });
  return { server, liu, guan };
}

test('a friendship needs an application, and ends on both sides', () => {
  const { server, liu, guan } = twoFriends();
  expect(liu.last(11802)).toMatchObject({ type: 1, attrs: [{ name: 'guan', type: 0, online: 1 }] });
  expect(liu.request(11804, at(guan))).toMatchObject({ res: 0, code: 1180002 });
  // The deed counts for both players, although only guan accepted.
  expect([liu, guan].map((each) => each.act((self) => lifetime.of(self, 'friends')))).toEqual([1, 1]);

  const cao = server.enter('cao');
  const recommended = (player: TestPlayer) => player.request(11810, { type: 2 }).attrs.map(({ name }) => name);
  expect(recommended(cao)).toEqual(expect.arrayContaining(['liu', 'guan']));
  expect(recommended(liu)).not.toContain('guan');
  // liu never applied to cao, so there is nothing to accept.
  cao.send(11805, { ...at(liu), name: '', flag: 1 });
  expect(cao.last(11899).code).toBe(1180006);
  cao.send(11808, { name: 'nobody' });
  expect(cao.last(11899).code).toBe(10);
  // A new application comes first in a long list.
  cao.act((self) => relations.of(self).applicants.push(...Array.from({ length: 50 }, (_, index) => 90_001 + index)));
  guan.send(11804, at(cao));
  expect(cao.request(11811).friend_request[0]?.name).toBe('guan');

  // One side is enough to end a friendship: guan is told and loses the entry too.
  liu.send(11807, at(guan));
  expect(guan.last(11802).type).toBe(3);
  expect([listOf(liu), listOf(guan)]).toEqual([[], []]);

  // Applying to a player who has already applied to you accepts that application.
  cao.send(11804, at(guan));
  expect(listOf(guan)).toEqual([['cao', 0]]);
  expect(cao.request(11811).friend_request.map(({ name }) => name)).not.toContain('guan');
});

test('the black list ends a friendship, and bars applications and private messages', () => {
  const { liu, guan } = twoFriends();
  liu.send(11806, at(guan));
  // The entry is one-sided: liu keeps guan as type 1, while guan's list is simply empty.
  expect([listOf(liu), listOf(guan)]).toEqual([[['guan', 1]], []]);
  expect(guan.request(11804, at(liu)).code).toBe(1180005);
  guan.send(10402, { ...at(liu), msg: '大哥' });
  expect(guan.last(10499).code).toBe(1180007);
  // Being barred can't be undone from the other side: guan's request to remove liu fails, and
  // liu's entry stays.
  expect(guan.request(11807, at(liu)).flag).toBe(0);
  expect(listOf(liu)).toEqual([['guan', 1]]);
});

test('a gift is given once a day and pays once, however often it is named', () => {
  const { server, liu, guan } = twoFriends();
  // Naming the same player twice in one request must count as one.
  const twice = (player: TestPlayer) => ({ ids: [at(player), at(player)] });
  // Nothing has been given yet, so there is nothing to take.
  expect(guan.request(11813, twice(liu)).res).toBe(0);
  expect(liu.request(11812, twice(guan)).energy_give_count).toBe(1);
  expect(guan.received(11814)).toHaveLength(1);
  expect(liu.request(11812, twice(guan)).code).toBe(1180009);
  const marks = () =>
    [liu, guan]
      .map((player) => player.request(11801).list[0])
      .map((friend) => [friend?.energy_give_status, friend?.energy_accept_status]);
  // Each pair is the view of one player. liu has given and has nothing to take, while guan has not
  // given and has a gift waiting.
  expect(marks()).toEqual([
    [1, GiftStatus.none],
    [0, GiftStatus.waiting],
  ]);
  expect(guan.request(11813, twice(liu)).energy_accept_count).toBe(1);
  expect(guan.request(11813, twice(liu)).res).toBe(0);
  // Taking the gift pays 10 energy to guan, once, and giving pays liu nothing.
  expect([liu.role.energy, guan.role.energy, marks()[1]]).toEqual([0, 10, [0, GiftStatus.taken]]);
  server.advance(DAY);
  liu.send(10010);
  expect(liu.last(11801).energy_give_count).toBe(0);
  expect(liu.request(11812, twice(guan)).res).toBe(1);
});

// Neither player takes the gift with 11813. Ending the friendship pays both gifts out, so that
// they aren't lost with the list entry.
test('a gift on its way outlasts the friendship', () => {
  const { liu, guan } = twoFriends();
  liu.request(11812, { ids: [at(guan)] });
  guan.request(11812, { ids: [at(liu)] });
  liu.send(11807, at(guan));
  expect([liu.role.energy, guan.role.energy]).toEqual([10, 10]);
});

test('a gift beyond the limit of the day on which a friendship ends comes on the next', () => {
  const { server, liu, guan } = twoFriends();
  liu.request(11812, { ids: [at(guan), { id: 5 }] });
  // The 100 entries use up what guan may take today, so the gift can't be paid when the friendship
  // ends. It must be kept until the next day instead of being dropped.
  guan.act((self) => giftsToday.of(self).taken.push(...Array.from({ length: 100 }, (_, index) => index)));
  liu.send(11807, at(guan));
  expect(guan.role.energy).toBe(0);
  server.advance(DAY);
  guan.request(10010);
  expect(guan.role.energy).toBe(10);
});

test('players of about the same level introduce themselves, once', () => {
  const player = new TestServer().enter('tester', '设等级 30');
  const { friend_request } = player.request(11811);
  // Three applicants are expected, each less than 3 levels away, so from 28 to 32.
  expect(friend_request.map(({ lev }) => Math.abs(lev - 30) < 3)).toEqual([true, true, true]);
  // All are turned down with flag 0. Asking again must not bring them back or find new ones.
  for (const applicant of friend_request) player.send(11805, { ...applicant, flag: 0 });
  expect([player.request(11811).friend_request, listOf(player)]).toEqual([[], []]);
});

test('a simulated player accepts at once, returns a gift once a day, answers, and can be sparred with', () => {
  const player = new TestServer().enter('veteran');
  const { energy } = player.role;
  const all = { ids: player.request(11801).list.map((friend) => ({ id: friend.id })) };
  expect(player.request(11812, all).energy_give_count).toBe(8);
  expect(player.request(11813, all).energy_accept_count).toBe(8);
  // The 8 gifts taken pay 8 × 10 = 80 energy. The deed grows by 8, not 16, so giving and taking
  // don't both count.
  expect([player.role.energy - energy, player.act((self) => lifetime.of(self, 'friendGift'))]).toEqual([80, 8]);

  const { id, platform, zone_id } = player.request(11810, { type: 2 }).attrs[0]!;
  const other = { id, platform, zone_id };
  const ids = { ids: [{ id }] };
  // Making and ending the same friendship twice on one day must not pay twice. The total rises
  // from 80 to 90, not 100, so the record of today's gifts has to outlast the friendship.
  for (let round = 0; round < 2; round++) {
    player.send(11804, other);
    expect(player.last(11802).type).toBe(1);
    player.send(11812, ids);
    player.send(11813, ids);
    player.send(11807, other);
  }
  expect(player.role.energy - energy).toBe(90);
  player.send(11804, other);
  player.send(10402, { ...other, msg: '久仰' });
  // The sender's own line comes back first, and the answer of the simulated player follows.
  expect(player.received(10402).map(({ rid }) => rid.dataNum)).toEqual([player.role.rid, id.dataNum]);

  const { record_id } = player.request(14030, { id });
  // The reply has to arrive before the fight itself.
  expect(player.commands.indexOf(14030)).toBeLessThan(player.commands.indexOf(14002));
  expect(player.last(14002)).toMatchObject({ type: 2, record_type: 0 });
  // The record list knows two results here, so whatever isn't 1 is expected as 2.
  const result = player.last(14002).result === 1 ? 1 : 2;
  expect(player.request(14040, { id: 701 }).record_list).toMatchObject([{ record_id, type: 4, result }]);
});

test('a private message waits for an absent friend, and is new only once', () => {
  const { server, liu, guan } = twoFriends();
  const address = at(guan);
  // After an hour the login time is old, so the time shown to liu must come from noteSeen. That
  // rounds down to the minute, and the exact comparison holds because the clock stands on a whole
  // minute.
  server.advance(HOUR);
  guan.send(10010);
  const leftAt = guan.act(({ world }) => world.now);
  guan.session.close();
  expect(liu.request(11801).list).toMatchObject([{ online: 0, online_time: leftAt }]);
  expect(liu.request(10402, { ...address, msg: '二弟安在' }).msg).toBe('二弟安在');
  // While the friend is offline, a guild accepts the friend's application. That must not mark the private message as
  // delivered.
  liu.act(({ world }) => world.player(address.id)?.emit('guildChanged'));
  const back = server.enter('guan');
  expect(liu.last(11802)).toMatchObject({ type: 2, attrs: [{ name: 'guan', online: 1 }] });
  expect(back.request(11203).type_list).toMatchObject([{ type: 1 }]);
  // The first history still carries the offline mark, and sending it clears the mark, so the
  // second shows 0.
  expect(back.request(10413).arr2).toMatchObject([{ name: 'liu', msg: '二弟安在', is_offline: 1 }]);
  expect(back.request(10413).arr2).toMatchObject([{ is_offline: 0 }]);
  // cao took no part in the thread, so the private line is no evidence that cao can get.
  expect(server.enter('cao').request(10418, { id: liu.role.rid }).chat_log_list).toEqual([]);
  expect(back.request(10418, { id: liu.role.rid }).chat_log_list).toEqual([{ channel: 5, content: '二弟安在' }]);
  back.send(10402, { ...at(liu), msg: '在' });
  back.send(10414, { rid: liu.role.rid, channel: 5 });
  // Each player keeps a separate copy of the thread. guan's deletion leaves both lines with liu.
  expect([back.request(10413).arr2.length, liu.request(10413).arr2.length]).toEqual([0, 2]);
  back.send(11204, { type: 1 });

  // Ending the friendship deletes the message, so the friend gets no prompt for it.
  back.session.close();
  liu.request(10402, { ...address, msg: '休矣' });
  liu.send(11807, address);
  const again = server.enter('guan');
  expect([again.request(11203).type_list, again.request(10413).arr2]).toEqual([[], []]);
});

test('who whispers much pushes out only the own lines', () => {
  const { server, liu, guan } = twoFriends();
  const cao = server.enter('cao');
  liu.request(11804, at(cao));
  cao.send(11805, { ...at(liu), name: '', flag: 1 });
  cao.request(10402, { ...at(liu), msg: '青梅煮酒' });
  // liu receives 251 lines in all, and 200 are kept. The 51 that go, 0 to 50, are all taken from
  // guan's thread because it is the longest, so cao's older single line survives in first place.
  for (let count = 0; count < 250; count++) guan.send(10402, { ...at(liu), msg: `${count}` });
  const kept = liu.request(10413).arr2.map(({ msg }) => msg);
  expect(kept).toHaveLength(200);
  expect([kept[0], kept[1], kept.at(-1)]).toEqual(['青梅煮酒', '51', '249']);
});
