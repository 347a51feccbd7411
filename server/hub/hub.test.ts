/*
 * Tests naming a role, the tutorial guides, the daily red packet and the city's prompts through a
 * `TestServer`. Players send numbered requests, and the tests look at the replies and at the
 * guides that arrive as 11201. `newcomer` makes a named player and wraps the moments at which a
 * guide may come, so that a test can list what came when. Pauses and new days are reached with
 * `server.advance`, not by waiting.
 */
import { expect, test } from 'vitest';
import { EPromptType } from '#hub/city/NCityConst';
import { DAY, MINUTE } from '#server/core';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { heroesOf } from '../heroes/roster';
import { did, reached } from '../tasks/deeds';
import { addPrompt } from './city';

/** Fragments of a hero: fifty of them make one. */
const FRAGMENT = 205050;

/**
 * The expected lists below count on a look returning just the guides that came since the look
 * before.
 */
const guidesSent = (player: TestPlayer) => player.received(11201).map(({ id }) => id);

test('a role is named once, and may keep the name that it was created with', () => {
  const server = new TestServer();
  const player = server.enter('one');
  const other = server.enter('two');
  const name = (name: string, sex = 1) => player.request(12071, { name, sex }).res;
  // Refused in turn: a name that another role has, an empty one, and a sex outside 0 to 1.
  expect([name(other.role.name), name(''), name('玄德', 2)]).toEqual([0, 0, 0]);
  // The player's own name skips the name check but still counts as the naming, so 玄德 comes too
  // late.
  expect([name(player.role.name), name('玄德')]).toEqual([1, 0]);
  expect(player.role).toMatchObject({ sex: 1, rename_cnt: 1 });
});

/** A named player whose client shows tutorial guides. */
function newcomer(...commands: string[]) {
  const server = new TestServer();
  const player = server.enter();
  player.send(12071, { name: '玄德', sex: 1 });
  for (const command of commands) player.command(command);
  const sentAfter = (act: () => unknown) => {
    act();
    return guidesSent(player);
  };
  return {
    server,
    player,
    ask: () => sentAfter(() => player.send(11201)),
    finish: (id: number) => sentAfter(() => player.send(11202, { id })),
    heartbeat: () => sentAfter(() => player.send(10010)),
    visitCity: () => sentAfter(() => player.send(11203)),
  };
}

test('a guide comes to a named role that has asked, and again when it was broken off', () => {
  const server = new TestServer();
  const player = server.enter();
  player.send(11201);
  expect(guidesSent(player)).toEqual([]);
  player.send(12071, { name: '玄德', sex: 1 });
  expect(player.request(11201).id).toBe(100010);
  expect(player.request(11202, { id: 7 }).res).toBe(0);

  // Entering again clears `asked`, so a visit to the city brings nothing. The new 11201 also
  // resets `sent`, and the unfinished guide is sent once more.
  const again = server.enter();
  again.send(11203);
  expect(guidesSent(again)).toEqual([]);
  expect(again.request(11201).id).toBe(100010);
});

test('after a guide the player is left alone for some minutes, and no new level carries them off to the city', () => {
  const { server, player, ask, finish, heartbeat, visitCity } = newcomer();
  // 100020 is a sequel of 100010 and comes without a pause. Finishing 100010 twice brings nothing,
  // since 100020 is already sent.
  expect([ask(), finish(100010), finish(100010), finish(100020)]).toEqual([[100010], [100020], [], []]);
  player.command('主线关卡跳关 2');
  player.command('获得经验 100');
  expect([heartbeat(), visitCity(), ask()]).toEqual([[], [], []]);
  server.advance(2 * MINUTE);
  expect([heartbeat(), visitCity(), visitCity()]).toEqual([[], [100240], []]);
  expect(finish(100240)).toEqual([]);
  server.advance(2 * MINUTE);
  expect(heartbeat()).toEqual([]);
  player.command('获得经验 1000');
  expect(guidesSent(player)).toEqual([]);
  // 100040 starts in the city, so the heartbeat after the level-up holds it back until the visit.
  expect([heartbeat(), visitCity()]).toEqual([[], [100040]]);
  player.command('跳过引导 100110');
  server.advance(2 * MINUTE);
  player.command('获得经验 1000');
  expect(heartbeat()).toEqual([100110]);
  // The pause after a guide does not get longer when the computer's clock is put back.
  finish(100110);
  server.advance(-DAY);
  expect(visitCity()).toHaveLength(1);
});

test('a guide is passed over when the player knows what it shows, or no longer has what it would have them tap', () => {
  const { server, player, ask, finish, visitCity } = newcomer('设等级 4');
  for (const type of [1, 3]) player.send(30402, { type, times: 1 });
  player.send(14105);
  const sent = ask();
  for (let visits = 0; sent.length < 5 && visits < 20; visits++) {
    finish(sent.at(-1) ?? 0);
    server.advance(2 * MINUTE);
    sent.push(...visitCity());
  }
  expect(sent).toEqual([100020, 100040, 100050, 100060, 100100]);

  for (const hero of player.act(heroesOf)) player.send(20004, hero);
  player.command('激活全部武将');
  player.command('一键上阵');
  // Skipping replaces the list of done guides, so 100040 and the later ones are open again. 100040
  // needs a player without trained heroes, and 100050 a free place with a hero to fill it; neither
  // fits now.
  player.command('跳过引导 100040');
  server.advance(2 * MINUTE);
  expect(visitCity()).toEqual([100060]);
});

function trainTwo(player: TestPlayer): void {
  player.command('激活武将 205010 1');
  player.act((self) => {
    for (const hero of heroesOf(self)) hero.lev = 2;
  });
}

// A row holds a label, the guide, the player's level and an action after which the guide has
// nothing left to teach.
test.each([
  ['通关奖励', 100240, 2, (player: TestPlayer) => player.send(14104, { id: 1 })],
  ['碎片合成', 100030, 2, (player: TestPlayer) => player.send(17051, { id: FRAGMENT, num: 1 })],
  ['武将升级', 100130, 4, trainTwo],
  ['挂机经验', 100140, 4, (player: TestPlayer) => player.send(14103)],
  ['日常任务', 100150, 6, (player: TestPlayer) => player.act((self) => did(self, 'dailyTask'))],
  ['七天登录', 100160, 7, (player: TestPlayer) => player.send(30802, { day: 1 })],
  ['签到', 100170, 7, (player: TestPlayer) => player.send(30102)],
  ['首充', 100181, 10, (player: TestPlayer) => player.command('模拟后台充值 2')],
  ['游历', 100190, 12, (player: TestPlayer) => player.act((self) => did(self, 'travel'))],
  ['日常副本', 100200, 15, (player: TestPlayer) => player.act((self) => did(self, 'dungeon'))],
  ['军团', 100210, 18, (player: TestPlayer) => player.act((self) => reached(self, 'guild', 1))],
  ['将军府', 100220, 30, (player: TestPlayer) => player.act((self) => did(self, 'summon'))],
  ['战法', 100222, 95, (player: TestPlayer) => player.act((self) => did(self, 'tacticActivate'))],
  ['四国之路', 100221, 100, (player: TestPlayer) => player.act((self) => did(self, 'roadFight'))],
  ['龙脉', 100260, 100, (player: TestPlayer) => player.act((self) => reached(self, 'veinLevel', 1))],
])('the guide to %s is only for who has not been there', (_, guide, level, goAhead) => {
  // Works on a new server per call, so that the first run can't affect the second. Skipping to the
  // guide marks the earlier ones as done, which makes it the first one due.
  const meet = (prepare = (_player: TestPlayer) => {}) => {
    const { player, ask } = newcomer(
      `设等级 ${level}`,
      '主线关卡跳关 2',
      `获得物品 ${FRAGMENT} 50`,
      `跳过引导 ${guide}`,
    );
    prepare(player);
    return ask()[0];
  };
  // Shows that the guide does come at this level; otherwise the next check could pass for the
  // wrong reason.
  expect(meet()).toBe(guide);
  expect(meet(goAhead)).not.toBe(guide);
});

test('the veteran is named and past every guide', () => {
  const player = new TestServer().enter('veteran');
  player.send(11201);
  expect([player.role.rename_cnt, guidesSent(player)]).toEqual([1, []]);
});

test('the red packet is given once a day, from its level', () => {
  const server = new TestServer();
  // Clears the gold first, so that the balance checked below is the packet's amount alone.
  const player = server.enter('tester', '设等级 29', '一键全清元宝、铜钱');
  expect(player.request(19230).res).toBe(0);
  player.command('设等级 30');
  expect([player.request(19230).res, player.request(19230).res]).toEqual([1, 0]);
  expect([18, 28, 38, 66, 88]).toContain(player.role.gold);
  expect(player.request(19229, { activity_id: 3701 }).is_reward).toBe(1);
  server.advance(DAY);
  // The new day's packet arrives here without a 19229 request, pushed by the `newDay` hook.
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
  // The replaced prompt loses its place, and the new one goes to the end of the list.
  expect(player.request(11203).type_list.map(({ msg }) => msg)).toEqual(['私聊', '新']);
  player.send(11204, { type: EPromptType.privateChat });
  expect(player.request(11203).type_list).toEqual([{ type: EPromptType.arena, msg: '新' }]);
});
