/*
 * Drives the campaign from outside, through a test player's requests and commands, and checks
 * replies, pushed messages and their order. Each test makes its own server, so no state passes
 * between them. Positions are set with the jump command, which names the next stage to fight:
 * after a jump to 25 the last win is 24. Time passes through server.advance, and that fills the
 * chest, renews the daily counts and ends the opening gift.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { ChallengeResult, GainId, MAX_TRAVEL_VALUE, TaskStatus } from '#idle/HangupConst';
import { awardItems } from '#idle/stageConfig';
import { bossAwards, openingTasks, stageFights, stages } from '#idle/tables';
import { ERecruitType } from '#shop/recruit/RecruitConst';
import { refreshShopType } from '#shop/ShopConst';
import { TestServer } from '#test/support/TestServer';
import { DAY, HOUR } from '../core';

const { won, lost, refused } = ChallengeResult;

test('a win moves on, and its level-up follows the record; a defeat comes with its record and nothing else', () => {
  const player = new TestServer().enter();
  expect(player.request(14102)).toMatchObject({ res: won, next_id: 2 });
  expect(player.last(14107).guard_ids).toEqual([{ id: 1 }]);
  // The rewards (17021) come before the fight's record (14002), and the level-up (12075) after it.
  expect(player.commands.slice(-3)).toEqual([17021, 14002, 12075]);

  player.command('主线关卡跳关 20');
  expect(player.request(14102)).toMatchObject({ res: refused, msg: '等级不足，请提升等级！' });
  player.command('设等级 20');
  expect(player.request(14102)).toMatchObject({ res: lost, msg: '', next_id: 20 });
  // The full list is compared, so a defeat that also sent items or gift progress would fail here.
  expect(player.commands).toEqual([14102, 14002]);
});

test('a chapter waits to be entered after its last stage', () => {
  const player = new TestServer().enter('veteran', '主线关卡跳关 20');
  expect(player.request(14108, { chapter_id: 2 }).res).toBe(0);
  // Stage 20 ends its chapter, so next_id stays at 20 after the win and moves to 21 once chapter 2
  // is entered.
  expect(player.request(14102)).toMatchObject({ res: won, next_id: 20, pass_all: 0 });
  expect(player.last(17021).list).toEqual(awardItems(stageFights.row(20)?.reward));
  expect(player.request(14101)).toMatchObject({ cur_id: 20, need_to_active: 2 });
  expect(player.request(14102).res).toBe(refused);
  expect(player.request(14108, { chapter_id: 3 }).res).toBe(0);
  expect(player.request(14108, { chapter_id: 2 })).toMatchObject({ res: 1, next_id: 21 });
});

test('gains accrue by the minute up to the cap, and travel value stops at its own', () => {
  const server = new TestServer();
  const player = server.enter();
  const { pm_coin } = stages.row(1)!;
  const collectAfter = (seconds: number) => {
    server.advance(seconds);
    const before = player.role.coin;
    player.send(14103);
    return (player.role.coin - before) / pm_coin;
  };
  // Empties the half hour that a new player starts with, so that the counts below begin at zero.
  collectAfter(0);
  // 59 seconds are refused but not lost: with the next 31 they make 90, which pays one minute and
  // keeps 30, and 30 more complete another. Three days pay no more than the 720 minutes of the
  // cap.
  expect([59, 31, 30, 3600, 3 * DAY].map(collectAfter)).toEqual([0, 1, 1, 60, 720]);
  expect(player.last(14106)).toMatchObject({ type: 1, res: 720 * 60 });

  player.act((self) => assign(self.role, { travel: MAX_TRAVEL_VALUE - 1 }));
  collectAfter(3600);
  expect(player.last(14106).list).toContainEqual({ base_id: GainId.intelligence, num: 1 });
});

test("a computer's clock that ran ahead and was put back holds up neither the gains nor what is free", () => {
  const server = new TestServer();
  const player = server.enter();
  const freeDraws = () => player.request(30401).free_war;
  const refreshes = () => player.request(12110, { type: refreshShopType.Spirit }).free__count_left;
  const full = refreshes();
  server.advance(300 * DAY);
  player.send(14103);
  player.send(30402, { type: ERecruitType.war, times: 1 });
  player.send(12112, { type: refreshShopType.Spirit });
  expect([freeDraws(), refreshes()]).toEqual([0, full - 1]);

  server.advance(-300 * DAY);
  // Looking at the state moves the start of the gains from the far future to the present, and the
  // 8 hours below count from there.
  player.send(14101);
  expect(freeDraws()).toBe(0);
  refreshes();
  server.advance(8 * HOUR);
  expect(player.request(14103).res).toBe(1);
  expect(player.last(14106).res).toBe(8 * HOUR);
  expect(freeDraws()).toBe(1);
  expect(refreshes()).toBe(full);
});

test('quick idle is free once a day, and then costs more each time', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 60', '关闭活动 1301');
  expect(player.request(14105)).toMatchObject({ res: 1, left_free_count: 0, left_buy_count: 3, next_cost: 50 });
  expect(player.last(14106)).toMatchObject({ type: 2, res: 7200 });
  // The failed payment does not use up a purchase, so all three are still there once the gold
  // arrives.
  expect(player.request(14105)).toMatchObject({ res: 0, msg: '元宝不足' });
  player.command('获得非绑元宝 1000');
  expect([1, 2, 3, 4].map(() => player.request(14105).res)).toEqual([1, 1, 1, 0]);
  // The three purchases cost 50, 100 and 200, and the fourth is refused without a charge: 1000 -
  // 350 = 650.
  expect(player.role.gold).toBe(650);
  server.advance(DAY);
  expect(player.request(14101)).toMatchObject({ left_free_count: 1, left_buy_count: 3 });
  player.command('开启活动 1301');
  player.send(14105);
  expect(player.last(14106).res).toBe(2 * 7200);
});

test('awards and goals are given once, and only for stages won', () => {
  const player = new TestServer().enter('tester', '主线关卡跳关 25');
  const { reward, goal_reward } = bossAwards.rows().find(({ stage_id }) => stage_id === 25)!;
  expect([player.request(14104, { id: 25 }).res, player.request(14109).res]).toEqual([0, 0]);
  player.command('主线关卡跳关 26');
  expect(player.request(14104, { id: 25 }).res).toBe(1);
  expect(player.last(17021).list).toEqual(awardItems(reward));
  // 25 is claimed already, 24 is won but has no award, and 30 is not won yet.
  expect([25, 24, 30].map((id) => player.request(14104, { id }).res)).toEqual([0, 0, 0]);
  expect(player.request(14109)).toMatchObject({ res: 1, id: 25 });
  expect(player.last(17021).list).toEqual(awardItems(goal_reward));
  expect(player.request(14109).res).toBe(0);
  expect(player.request(14101)).toMatchObject({ reward_ids: [{ id: 25 }], his_ext_id: 25 });

  // Unclaimed goals can be claimed later, in order.
  const later = bossAwards.rows().filter(({ stage_id, show_sign }) => show_sign === 1 && stage_id > 25);
  const [next = 0, last = 0] = later.map(({ stage_id }) => stage_id);
  // Two past the second goal puts the last win one beyond it, so two goals are due and the third
  // request is refused, with id 0.
  player.command(`主线关卡跳关 ${last + 2}`);
  expect([1, 2, 3].map(() => player.request(14109).id)).toEqual([next, last, 0]);
});

test('the opening gift goes on with each win, and ends with its last task or its last day', () => {
  const server = new TestServer();
  // The reset has to come first, because it starts the gift anew but also takes the progress back
  // to the beginning.
  const winner = server.enter('veteran', '主线关卡重置', '主线关卡跳关 4');
  winner.send(14102);
  expect(winner.received(14121).slice(0, 2)).toEqual([
    { id: 1, progress: 4, status: TaskStatus.claimable },
    { id: 2, progress: 4, status: TaskStatus.underWay },
  ]);
  const quick = server.enter('quick', '主线关卡跳关 5');
  const late = server.enter('late', '主线关卡跳关 4');
  expect(late.request(14122, { id: 1 }).msg).toBe('任务尚未完成');
  late.command('主线关卡跳关 5');
  expect([2, 1, 1].map((id) => quick.request(14122, { id }).res)).toEqual([0, 1, 0]);
  quick.command('主线关卡跳关 60');
  for (const { id } of openingTasks.rows()) quick.send(14122, { id });
  expect(quick.last(14121).status).toBe(TaskStatus.claimed);
  expect(quick.last(14101).show_new_task).toBe(0);

  server.advance(3 * DAY);
  expect(late.request(14122, { id: 1 })).toMatchObject({ res: 0, msg: '活动已结束' });
  for (const player of [late, quick]) player.send(10010);
  // late had finished task 1 without claiming it, so that reward came by mail; quick had claimed
  // everything and gets none.
  expect([late, quick].map((player) => player.mails('开服豪礼').length)).toEqual([1, 0]);
});
