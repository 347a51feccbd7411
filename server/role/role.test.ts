/*
 * Checks the role feature through the requests and commands that a client sends, on servers that
 * mostly load just the features under test. The tests compare the role's fields and the messages
 * received, often down to their exact order. Some limits, such as a level's experience, are read
 * from the tables, while others are written out as numbers.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { embattleType } from '#formation/EmbattleConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { roleLevels } from '#framework/role/tables';
import { lifetime } from '#server/tasks/deeds';
import { loginRecord } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { defineFeature } from '../core';
import { time } from '../time/time';
import { role } from './role';

/**
 * A formation outside ON_CARDS, so that only its owner may see it on a card.
 */
const HIDDEN_DEFENCE = embattleType.arena;

test('experience carries over several levels, pays their gold, and stops at the highest', () => {
  const player = new TestServer([role]).enter();
  const [first, second, third, fourth] = roleLevels.rows();
  // Uses up the experience of levels 1 and 2 exactly and leaves 5 at level 3. The gold comes from
  // the rows of the levels reached, 2 and 3, so the first row's gold is not paid.
  player.command(`获得经验 ${first!.exp + second!.exp + 5}`);
  expect(player.role).toMatchObject({ lev: 3, exp: 5, exp_max: third!.exp, gold: second!.gold + third!.gold });
  expect(player.commands).toEqual([12001, 12003, 12067, 12075]);
  expect(player.last(12075)).toEqual({ old_lev: 1, new_lev: 3 });

  // Both gains happen within one act, each worth a level: 3 to 4, then 4 to 5. The client still
  // gets a single report from 3 to 5.
  player.act((self) => {
    for (const { exp } of [third!, fourth!]) self.gainExp(exp);
  });
  expect(player.last(12075)).toEqual({ old_lev: 3, new_lev: 5 });

  const highest = roleLevels.rows().at(-1)!;
  player.command('获得经验 2000000000');
  expect(player.role).toMatchObject({ lev: highest.lev, exp: highest.exp });
});

test('the first rename is free and later ones cost gold', () => {
  const player = new TestServer([role]).enter('tester', '获得非绑元宝 300');
  // Of the 300 gold, the first rename takes nothing and the second takes 200. The 100 left cannot
  // pay for the third, so the name stays as the second one set it.
  expect(['甲', '乙', '丙'].map((name) => player.request(12072, { name }).msg)).toEqual([
    '改名成功',
    '改名成功',
    '元宝不足',
  ]);
  expect(player.role).toMatchObject({ name: '乙', gold: 100 });
});

test('what counts for a day begins anew at midnight', () => {
  const server = new TestServer([role]);
  server.enter().act((self) => assign(self.role, { every_day_charge: 6, active: 40 }));
  const player = server.enter();
  expect(player.last(12001).attrs).toEqual([{ key: AttrNameConst.Player_active, val: 40 }]);
  player.command('触发角色0点处理');
  expect(player.role).toMatchObject({ every_day_charge: 0, active: 0 });
});

test("a card shows another player's role and what the features add", () => {
  // This feature fills in its field through the `card` event: level 30 plus type 1 makes the 31
  // expected below.
  const league = defineFeature({
    name: 'league',
    on: { card: (owner, card) => assign(card, { kfdan_level: owner.role.lev + card.type }) },
  });
  const server = new TestServer([role, league]);
  const other = server.enter('other', '设等级 30', '设VIP等级 3');
  const { rid } = other.role;
  expect(other.act((self) => lifetime.of(self, 'vipLevel'))).toBe(3);
  const player = server.enter();
  const card = player.request(12064, { role_id: rid, type: 1 });
  expect(card).toMatchObject({ name: 'other', lev: 30, vip: 3, kfdan_level: 31 });
  expect(card.looks).toContainEqual({ key: 5, val: 3, str: '' });
  const shownOf = (role_id: number, type: number) => player.request(12064, { role_id, type }).type;
  // Asking for another player's hidden formation yields the base one, 1, while one's own is shown
  // as asked.
  expect([shownOf(rid, HIDDEN_DEFENCE), shownOf(player.role.rid, HIDDEN_DEFENCE)]).toEqual([1, HIDDEN_DEFENCE]);
  player.send(12064, { role_id: 1, type: 1 });
  expect(player.inbox).toEqual([{ command: 12096, record: { msg: '玩家不存在' } }]);
});

test('a developer command with bad words is refused, with a tip', () => {
  const player = new TestServer([role, time]).enter();
  const before = player.role;
  // In turn: no command, a name that every plain object inherits, a missing number, a level too
  // high, a negative amount, a fraction and an unreadable time.
  for (const cmd of [
    '',
    'constructor',
    '设等级',
    '设等级 999',
    '获得非绑元宝 -1',
    '获得非绑元宝 1.5',
    '设服务器时间 明天',
  ]) {
    expect(player.request(10110, { cmd }).msg).toMatch(/^失败：/);
    expect(player.commands).toEqual([12096, 10110]);
  }
  expect(player.role).toEqual(before);
});

test('the server time can be moved, runs on from there, and can be put back', () => {
  const server = new TestServer([role, time]);
  const player = server.enter();
  const { now } = player.request(10010);
  // Months count from 0 in a Date, so this is January; the server counts in seconds, not
  // milliseconds.
  const evening = new Date(2027, 0, 31, 20, 30).getTime() / 1000;
  player.command('设服务器时间 2027-01-31 20:30');
  expect(player.last(10010).now).toBe(evening);
  server.advance(7);
  expect(player.request(10010).now).toBe(evening + 7);
  player.command('恢复服务器时间');
  // The 7 seconds that passed while the clock was moved still count after it is put back.
  expect(player.request(10010).now).toBe(now + 7);
});

test('a name must be seen, and a zone must exist', () => {
  const player = new TestServer().enter('tester');
  // This character is drawn as blank, though it is no ordinary whitespace.
  expect(player.request(12072, { name: '\u3164' }).res).toBe(0);
  expect(player.request(10000, { ...loginRecord('tester'), zoneid: 2 })).toMatchObject({
    code: 0,
    msg: '该区服不存在',
  });
});
