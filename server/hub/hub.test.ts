import { expect, test } from 'vitest';
import { EPromptType } from '#hub/city/NCityConst';
import { DAY } from '#server/core';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { addPrompt } from './city';

const guidesSent = (player: TestPlayer) => player.received(11201).map(({ id }) => id);

test('a role is named once, and may keep the name that it was created with', () => {
  const server = new TestServer();
  const player = server.enter('one');
  const other = server.enter('two');
  const name = (name: string, sex = 1) => player.request(12071, { name, sex }).res;
  expect([name(other.role.name), name(''), name('玄德', 2)]).toEqual([0, 0, 0]);
  expect([name(player.role.name), name('玄德')]).toEqual([1, 0]);
  expect(player.role).toMatchObject({ sex: 1, rename_cnt: 1 });
});

test('guides come one by one, to a named role that has asked and has the level, after its level-up', () => {
  const server = new TestServer();
  const player = server.enter();
  const sentAfter = (act: () => unknown) => {
    act();
    return guidesSent(player);
  };
  const finish = (id: number) => sentAfter(() => player.send(11202, { id }));
  const heartbeat = () => sentAfter(() => player.send(10010));
  expect(sentAfter(() => player.send(11201))).toEqual([]);
  player.send(12071, { name: '玄德', sex: 1 });
  expect(player.request(11201).id).toBe(100010);
  expect([finish(100010), finish(100010), finish(100020)]).toEqual([[100020], [], []]);
  expect(player.request(11202, { id: 7 }).res).toBe(0);
  player.command('主线关卡跳关 2');
  expect(sentAfter(() => player.command('获得经验 100'))).toEqual([]);
  expect([heartbeat(), heartbeat()]).toEqual([[100240], []]);

  const again = server.enter();
  again.send(10010);
  expect(guidesSent(again)).toEqual([]);
  expect(again.request(11201).id).toBe(100240);
});

test('a guide is passed over when the player no longer has what it would have them tap', () => {
  const player = new TestServer().enter();
  player.send(12071, { name: '玄德', sex: 1 });
  player.command('设等级 4');
  for (const type of [1, 3]) player.send(30402, { type, times: 1 });
  player.send(14105);
  const sent = [player.request(11201).id];
  while (sent.length < 5) {
    player.send(11202, { id: sent.at(-1) ?? 0 });
    sent.push(...guidesSent(player));
  }
  expect(sent).toEqual([100020, 100040, 100050, 100060, 100100]);
});

test('the veteran is named and past every guide', () => {
  const player = new TestServer().enter('veteran');
  player.send(11201);
  expect([player.role.rename_cnt, guidesSent(player)]).toEqual([1, []]);
});

test('the red packet is given once a day, from its level', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 29', '一键全清元宝、铜钱');
  expect(player.request(19230).res).toBe(0);
  player.command('设等级 30');
  expect([player.request(19230).res, player.request(19230).res]).toEqual([1, 0]);
  expect([18, 28, 38, 66, 88]).toContain(player.role.gold);
  expect(player.request(19229, { activity_id: 3701 }).is_reward).toBe(1);
  server.advance(DAY);
  player.send(10010);
  expect(player.last(19229).is_reward).toBe(0);
  expect(player.request(19230).res).toBe(1);
});

test('a prompt stays until it is followed, and a newer one of its type replaces it', () => {
  const player = new TestServer().enter();
  player.act((self) => {
    addPrompt(self, EPromptType.arena, '旧');
    addPrompt(self, EPromptType.privateChat, '私聊');
    addPrompt(self, EPromptType.arena, '新');
  });
  player.send(11204, { type: EPromptType.privateChat });
  expect(player.request(11203).type_list).toEqual([{ type: EPromptType.arena, msg: '新' }]);
});
