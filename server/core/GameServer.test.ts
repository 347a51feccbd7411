/*
 * Sends requests to a game server through test clients and checks what the clients receive and
 * what stays saved. A made-up shop feature changes stored state, dice, gold and a broadcast before
 * a request succeeds, is refused or fails, so anything that escapes the rollback shows up. The
 * later tests move the clock past midnight, add a feature to an existing save, and follow a
 * connection through login (10000), role creation (10004) and entry (10006) or resumption (10007).
 */
import { describe, expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { int64 } from '#net/protocol';
import { enterRecord, loginRecord, newRoleRecord } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { DAY, defineCollection, defineDailyState, defineFeature, defineState, type Player, refuse } from '../core';
import { role } from '../role/role';
import { time } from '../time/time';
import type { Feature } from './feature';
import { DiskFull } from './Store';

/**
 * Each field is the trace of one mechanism: `rolls` of the dice, `days` of the `newDay` hook, and
 * `gifts` of the set-up hooks. `created` adds 1 and `veteran` adds 100, so 101 means that both ran
 * once.
 */
const purse = defineState('test.purse', () => ({ rolls: [] as number[], days: 0, gifts: 0 }));
const today = defineDailyState('test.today', () => ({ bought: 0 }));
const receipts = defineCollection('test.receipts', 1, () => ({ id: 0 }));

/** Changes every kind of state before the request's `outcome` decides whether it succeeds. */
function buy(player: Player, outcome: number): void {
  purse.of(player).rolls.push(player.dice.int(1, 1e9));
  today.of(player).bought++;
  receipts.add(player.world, (id) => ({ id }));
  player.world.broadcast(12031);
  player.pay('gold', 10);
  if (outcome === 1) refuse('次数不足');
  if (outcome === 2) refuse('今日已售罄');
  if (outcome === 3) throw new Error('A faulty handler');
  if (outcome === 5) throw new DiskFull();
  // Nothing throws here: the handler goes on and even queues its reply. The request fails only
  // when its state is saved, because JSON has no NaN, and the queued reply must then be dropped
  // too.
  if (outcome === 4) purse.of(player).gifts = Number.NaN;
}

const stall = defineFeature({
  name: 'stall',
  errorReply: 12199,
  requests: {
    12503(player, { id }) {
      buy(player, id);
      player.send(12503, { res: 1, msg: '', id });
    },
    12100: (player, { type }) => buy(player, type),
    12112: (player, { type }) => buy(player, type),
    11202: (player, { id }) => player.pay('gold', id),
  },
  on: {
    created: (player) => void purse.of(player).gifts++,
    veteran(player) {
      purse.of(player).gifts += 100;
    },
    newDay: (player) => void purse.of(player).days++,
  },
});

/**
 * The command leaves the player with 100 gold. The tests count on it: a purchase leaves 90, and
 * 101 is just too much to pay.
 */
function open(features: Feature[] = [role, time, stall]) {
  const server = new TestServer(features);
  return { server, player: server.enter('buyer', '获得非绑元宝 100') };
}

/**
 * The dice are compared through `rolls`: a roll that was used up but not undone would make the
 * next recorded number differ.
 */
const everything = (player: Player) => [player.role, purse.of(player), today.of(player), receipts.all(player.world)];

describe('a request', () => {
  test('pushes what changed in the role ahead of its reply, and reaches other players', () => {
    const { server, player } = open();
    const other = server.enter('other');
    player.request(12503, { id: 0 });
    // The broadcast was queued before the payment. The handler's `send` then queues the changed
    // gold (12001) just ahead of its own reply.
    expect(player.commands).toEqual([12031, 12001, 12503]);
    expect(player.last(12001).attrs).toEqual([{ key: -3, val: 90 }]);
    expect(other.commands.at(-1)).toBe(12031);

    player.inbox = [];
    player.act(({ role }) => assign(role, { horse_soul: 4, guild_name: '桃园', guild_id: 7 }));
    // One change to three fields gives three messages, because `pushAttributes` groups the fields
    // by push command. The guild id is a plain number in the role but arrives as an int64.
    expect(player.inbox.map(({ record }) => record)).toEqual([
      { attrs: [{ key: -84, val: 4 }] },
      { attrs: [{ key: -37, val: '桃园' }] },
      { attrs: [{ key: -36, val: int64.from(7) }] },
    ]);
  });

  // The last column is the number of problems reported. A refusal is a normal answer and counts 0,
  // while each other failure is reported once.
  test.each([
    ['is refused', 1, '次数不足', 0],
    ['throws', 3, '服务器繁忙，请稍后再试', 1],
    ['would save what JSON cannot hold', 4, '服务器繁忙，请稍后再试', 1],
    ['meets a full disk', 5, '服务器空间已满，无法保存进度', 1],
  ])('that %s changes nothing, not even the dice', (_, id, msg, problems) => {
    const { server, player } = open();
    player.request(12503, { id });
    // The failure reply is the only message: the broadcast and the gold push were waiting for a
    // commit that never came.
    expect(player.inbox).toEqual([{ command: 12503, record: { res: 0, msg, id } }]);
    player.request(12503, { id: 0 });
    expect(server.problems.splice(0)).toHaveLength(problems);

    // This player makes only the successful purchase, on a server of its own. Equal state,
    // including the roll, means that the failed request left no trace.
    const untroubled = open().player;
    untroubled.request(12503, { id: 0 });
    expect(player.act(everything)).toEqual(untroubled.act(everything));
  });

  // A reason that has a code of its own is sent as that code, here 6. Otherwise the code is -1 and
  // a tip (12096) carries the text. 12100 fails through the feature's `errorReply`, 12199.
  test.each([
    [12112, 1, { 12112: { res: 0, code: 6 } }],
    [12112, 2, { 12112: { res: 0, code: -1 }, 12096: { msg: '今日已售罄' } }],
    [12100, 1, { 12199: { code: 6 } }],
  ] as const)('%d, whose reply has no text, still tells why it failed (%d)', (id, type, messages) => {
    const { player } = open();
    player.send(id, { type });
    expect(Object.fromEntries(player.inbox.map(({ command, record }) => [command, record]))).toEqual(messages);
  });

  test('that no feature handles is refused each time, and reported once', () => {
    const { server, player } = open();
    for (let time = 1; time <= 2; time++) {
      player.send(12110, { type: 1 });
      expect(player.inbox).toEqual([{ command: 12096, record: { msg: '功能暂未开放' } }]);
    }
    expect(server.problems.splice(0)).toHaveLength(1);
  });

  test('cannot pay a negative amount or more than there is, and balances stop at what the wire carries', () => {
    const { player } = open();
    // `pay` checks the amount before it touches the balance, so -5 cannot add gold. 101 is one
    // more than the player has, whereas exactly 100 is accepted below.
    expect([-5, 101].map((id) => player.request(11202, { id }).msg)).toEqual(['参数错误', '元宝不足']);
    expect(player.role.gold).toBe(100);
    player.send(11202, { id: 100 });
    expect(player.role.gold).toBe(0);
    player.act((self) => self.gain('gold', 2 ** 40));
    expect(player.role.gold).toBe(2 ** 32 - 1);
  });
});

test('midnight, real or forced, resets daily state and is announced once, also when the request is refused', () => {
  const { server, player } = open();
  const state = () => player.act((self) => [today.of(self).bought, purse.of(self).days]);
  player.request(12503, { id: 0 });
  // The test clock starts at noon, so this stops one step short of midnight, and the heartbeat
  // after it must not start a new day.
  server.advance(DAY / 2 - 1);
  player.request(10010);
  expect(state()).toEqual([1, 0]);
  server.advance(1);
  // This purchase is refused, yet the new day stays: it was committed in its own transaction
  // before the request ran.
  player.request(12503, { id: 1 });
  expect(state()).toEqual([0, 1]);
  player.request(12503, { id: 0 });
  expect(state()).toEqual([1, 1]);
  player.command('触发角色0点处理');
  expect(state()).toEqual([0, 2]);
  // Two purchases succeeded, so there are two different rolls. The new days did not restart the
  // dice, and the refused purchase left no roll behind.
  expect(new Set(player.act((self) => purse.of(self).rolls)).size).toBe(2);
});

test('a save that is older than a feature gets its set-up, once', () => {
  const features = [role];
  const server = new TestServer(features);
  const gifts = () => ['veteran', 'novice'].map((name) => server.enter(name).act((self) => purse.of(self).gifts));
  expect(gifts()).toEqual([0, 0]);
  features.push(stall);
  // The second round finds the same numbers, because the hooks that have run are noted in each
  // player's saved `setUp`.
  expect([gifts(), gifts()]).toEqual([
    [101, 1],
    [101, 1],
  ]);
});

describe('logging in', () => {
  test('a new account makes a role and gets the full record after entering, and again after resuming', () => {
    const server = new TestServer([role]);
    const player = server.connect();
    expect(player.request(10000, loginRecord('liu'))).toMatchObject({ code: 1, roles: [] });
    const { id } = player.request(10004, newRoleRecord('刘备'));
    player.request(10006, enterRecord(id));
    expect(player.commands).toEqual([10006, 12011]);
    expect(player.last(12011)).toMatchObject({ rid: id, name: '刘备', lev: 1, account: 'liu' });
    expect(player.last(12011).looks.map(({ key }) => key)).toEqual([1, 2, 3, 4, 5, 6, 7]);

    const again = server.connect();
    expect(again.request(10000, loginRecord('liu')).roles).toMatchObject([{ rid: id, name: '刘备' }]);
    // The second login with the same account tells the first connection so (12021) and closes it.
    expect([player.last(12021).type, player.connected]).toEqual([1, false]);
    again.request(10007, enterRecord(id));
    expect(again.commands).toEqual([10007, 12011]);
  });

  test('a connection acts only for its own role', () => {
    const { server, player: victim } = open();
    const intruder = server.connect();
    const steal = () => [
      intruder.request(10006, enterRecord(victim.role.rid)).code,
      intruder.request(12503, { id: 0 }).res,
      intruder.request(10110, { cmd: '一键全清元宝、铜钱' }).msg,
    ];
    expect(steal()).toEqual([0, 0, '失败：请先登录']);
    intruder.request(10000, loginRecord('intruder'));
    intruder.request(10004, newRoleRecord('intruder'));
    // Having a role is not enough: the failed 10006 sets no `roleId`, so the later requests still
    // have nobody to act for.
    expect(steal()).toEqual([0, 0, '失败：请先登录']);
    expect([victim.role.gold, victim.connected]).toEqual([100, true]);

    // Logging in again on a connection that is already playing drops its role until it enters once
    // more.
    victim.request(10000, loginRecord('somebody'));
    expect(victim.request(12503, { id: 0 }).msg).toBe('请先登录');
  });

  test('bad accounts, bad names and a second role are refused', () => {
    const { server, player } = open();
    const visitor = server.connect();
    expect(visitor.request(10004, newRoleRecord('张飞')).code).toBe(0);
    for (const account of [' ', 'a\0', 'a'.repeat(65)])
      expect(visitor.request(10000, loginRecord(account)).code).toBe(0);
    visitor.request(10000, loginRecord('visitor'));
    // In order: empty, already taken, containing markup, posing as the system administrator, and
    // 13 characters long.
    for (const name of ['', 'buyer', '<b>张飞</b>', '系统管理员', '张'.repeat(13)]) {
      expect(visitor.request(10004, newRoleRecord(name)).code).toBe(0);
    }
    expect(player.request(10004, newRoleRecord('张飞')).msg).toBe('该账号已有角色');
  });
});
