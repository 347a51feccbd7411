/*
 * These tests play chat users against a server of their own and check what each one gets to see. A
 * player enters, perhaps after a command that sets the level, sends numbered requests, and the
 * replies and broadcasts are then read back by number. Time moves by explicit steps, which makes
 * cooldowns and mutes exact to the second. Where a test needs a state that no request gives, it
 * changes the player directly through act.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { RECORDS_KEPT } from '#server/fight/records';
import { lifetime } from '#server/tasks/deeds';
import { homeCities } from '#settings/tables';
import { ChatChannel, SEND_COOLDOWN } from '#social/chat/MsgEumn';
import { TestServer } from '#test/support/TestServer';
import { notifyGuild } from './rooms';

// The rows follow the order in which the server checks: channel and level first, then the text.
// Six faces make just 24 characters, so that row can fail only by the count of faces, while the
// row with 141 characters fails by length.
test.each([
  [19, 1, '你好', 1008013],
  [49, 8, '你好', 1008013],
  [60, 101, '你好', 1008002],
  [60, 5, '你好', 1008002],
  [79, 16, '你好', 1008013],
  [60, 1, '长'.repeat(141), 1008005],
  [60, 1, '[#1]'.repeat(6), 1008005],
  [60, 1, '甲\n系统', 1008012],
  [60, 1, ' ', 1008012],
])('level %i on channel %i may not say %j', (level, channel, msg, code) => {
  const player = new TestServer().enter('tester', `设等级 ${level}`);
  player.send(10400, { channel, msg });
  // The whole inbox is compared, so a refused line may bring nothing but the error.
  expect(player.inbox).toEqual([{ command: 10499, record: { code } }]);
});

test('a line reaches its sender and those who share its room, and the next must wait', () => {
  const server = new TestServer();
  const liu = server.enter('liu', '设等级 60');
  const guan = server.enter('guan');
  const cao = server.enter('cao', '设等级 60');
  for (const [index, player] of [liu, guan, cao].entries()) {
    // Plain assignment emits no guildChanged, so no history is sent here. Only liu and cao were
    // raised to level 60, which is why cao hears channel 8 below and guan doesn't.
    player.act(({ role }) => assign(role, { guild_id: index < 2 ? 7 : 8, province: index < 2 ? '河北' : '江苏' }));
  }
  // Four lines can follow each other without a wait because the cooldown is kept per channel.
  for (const channel of [1, 4, 8, 14]) expect(liu.request(10400, { channel, msg: '你好' }).channel).toBe(channel);
  const heard = [guan, cao].map((player) => player.received(10400).map(({ channel }) => channel));
  expect(heard).toEqual([
    [1, 4],
    [1, 8],
  ]);
  liu.act(({ world }) => notifyGuild(world, 7, '集合'));
  expect([guan, cao].map((player) => player.received(10410).some(({ msg }) => msg === '集合'))).toEqual([true, false]);
  // The evidence holds what cao could read, so two of the four lines are missing from it.
  const said = cao.request(10418, { id: liu.role.rid }).chat_log_list;
  expect(said.map(({ channel }) => channel)).toEqual([1, 8]);
  expect(liu.act((self) => lifetime.of(self, 'chat'))).toBe(4);
  // After 5 seconds the line is refused, and 5 seconds later it passes. The refused attempt must
  // not restart the wait, or the second one would again come only 5 seconds after it.
  server.advance(5);
  liu.send(10400, { channel: 1, msg: '再来' });
  expect(liu.last(10499).code).toBe(1008004);
  server.advance(5);
  expect(liu.request(10400, { channel: 1, msg: '再来' }).msg).toBe('再来');

  // The event, not the new guild_id, makes the server send the history again. It then includes the
  // guild line said before cao joined.
  cao.act((self) => {
    self.role.guild_id = 7;
    self.emit('guildChanged');
  });
  expect(cao.last(10413).arr1.map(({ channel }) => channel)).toContain(ChatChannel.Guild);

  liu.command('禁言 5');
  expect(cao.request(10418, { id: liu.role.rid }).chat_log_list).toEqual([]);
  // The mute lasts 5 × 60 = 300 seconds. At 299 it still holds, and at exactly 300 it is over,
  // because mutedUntil must be greater than the present time to refuse.
  server.advance(299);
  liu.send(10400, { channel: 1, msg: '冤枉' });
  expect(liu.received(10400)).toEqual([]);
  server.advance(1);
  expect(liu.request(10400, { channel: 1, msg: '冤枉' }).msg).toBe('冤枉');
});

test('simulated players keep a channel from being empty, and its history stays short', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 20');
  expect(player.request(10413).arr1).toHaveLength(3);
  // The loop makes 30 steps of 240 seconds with one new line in each. With the 3 lines from the
  // start that would be 33, yet the history below holds 20.
  for (let minute = 0; minute < 120; minute += 4) {
    server.advance(240);
    player.send(10010, {});
    expect(player.received(10400)).toHaveLength(1);
  }
  const { msg } = player.last(10400);
  const { arr1 } = player.request(10413);
  expect([arr1.length, arr1.at(-1)]).toMatchObject([20, { msg }]);
  // Going from 20 to 35 passes a level at which a channel opens, so the history comes unasked.
  player.command('设等级 35');
  expect(player.last(10413).arr1.map(({ channel }) => channel)).toContain(ChatChannel.Province);
  player.send(12076, { cid: homeCities.rows()[0]!.cid });
  expect(player.commands).toContain(10413);
});

test('a shown piece and a shared hero can be looked at by others, but only the own can be shown', () => {
  const server = new TestServer();
  const owner = server.enter('veteran');
  const other = server.enter('other');
  const { hero_id, group, id, base_id, exattr } = owner.request(10415).eqm_list[0]!;
  const asked = { platform: 'local', zone_id: 1 };
  const { cache_id } = owner.request(10416, { hero_id, group, id });
  const shared = owner.request(10411, { hero_id, sign: 1 });
  expect(other.request(10417, { ...asked, query_id: cache_id })).toMatchObject({ res: 1, group, base_id, exattr });
  expect(other.request(10416, { hero_id, group, id }).res).toBe(0);
  expect(other.request(12091, { ...asked, query_id: shared.id }).hero_list).toMatchObject([{ id: hero_id }]);
  // The id of a shown piece doesn't work as the id of a shared hero.
  expect(other.request(12091, { ...asked, query_id: cache_id }).res).toBe(0);
});

test('the records that were shared outlive the later fights of their owner', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 20');
  const fight = () => Number(player.command('和自己打').split(' ')[1]);
  const unshared = fight();
  const shared = Array.from({ length: 101 }, (_, count) => {
    // Without this step the cooldown would refuse the message, and the record would never be
    // marked as shared.
    server.advance(SEND_COOLDOWN);
    const record = fight();
    const token = count % 2 ? `qiecuo_share,${record},甲,乙` : `share_running,甲,12,${record}`;
    player.send(10400, { channel: 1, msg: `{${token}}` });
    return record;
  });
  for (let count = 0; count < RECORDS_KEPT; count++) fight();
  // The last two records cover both forms of the token: count 99 used qiecuo_share and count 100
  // used share_running.
  for (const record_id of shared.slice(-2)) {
    player.send(14045, { record_id });
    expect(player.last(14002)).toMatchObject({ type: 100, record_type: 1 });
  }
  // The first fight was never shared, so the later ones have pushed it out.
  expect(player.request(14009, { record_id: unshared }).res).toBe(0);
});

test('a player who comes later reads the latest notices', () => {
  const player = new TestServer().enter();
  for (let count = 1; count <= 12; count++) player.command(`发公告 第${count}条`);
  player.send(10413);
  const texts = player.received(10410).map(({ msg }) => msg);
  expect([texts.length, texts.at(-1)]).toEqual([11, '第12条']);
});
