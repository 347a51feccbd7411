/*
 * Drives the guild boss screens of a test client against a test server and checks the texts,
 * pictures, requests and red dot that result. Some steps get there by real requests and by moving
 * the server's clock; others hand the client a message with a few changed fields, to reach states
 * such as a lost rank at once. The steps of a test build on each other: the chosen tab, the open
 * view and the elapsed time carry over, so moving a step can change what later ones see.
 */
import { expect, test, vi } from 'vitest';
import { ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { HOUR } from '#server/core';
import { requests } from '#test/support/asked';
import { figures } from '#test/support/figures';
import { dull } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { pictureOf } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { scrolled } from '#test/support/tabs';
import { backTo } from '#test/support/windows';
import type { List } from '#ui';
import { GldBsCtrl } from './GldBsCtrl';

test('军团BOSS: what was plundered counts with the points, and can be read about', async () => {
  const server = new TestServer();
  const earlier = server.enter('veteran');
  // The points of this attack are kept, because the total on the board must later be their sum
  // with the plundered points.
  const earned = earlier.request(31204).get_boss_score.dataNum;
  // Three hours lead into the plunder phase. The screen shows a count in `lbQdNum` only during
  // that phase, so the check for two tries below depends on this step.
  server.advance(3 * HOUR);
  const [target] = earlier.request(31205).snatch_list;
  const taken = earlier.request(31206, { id: target?.id ?? int64.from(0) }).get_snatch_score.dataNum;
  const client = await TestClient.veteranAt('gldBsUi', server);
  const { player } = client;
  // One plunder of the day's three is used up, so 3 - 1 = 2 are left.
  expect(client.texts('gldBsUi', 'lbQdNum').join()).toContain('剩余次数：2');
  await client.tap('gldBsUi', { path: 'board_tabs', text: '个人排名' });
  expect(client.texts('gldBsUi', 'own_valueLab')).toEqual([`总积分：${earned + taken}`]);
  // When the screen comes back, for example after a fight, it asks for the ranking again.
  player.inbox = [];
  // Opening the personal tab has already asked for this ranking. Without the clearing, that older
  // request would satisfy the check even if `onShow` asked for nothing.
  requests().mockClear();
  ViewMgr.gInst().getViewByName('gldBsUi')?.onShow();
  expect(requests()).toHaveBeenCalledWith(31203);
  await client.show('gldBsScUi');
  expect(client.texts('gldBsScUi').join()).toMatch(/我的排名：\d/);
  const [, score, plunder] = /积分：(\d+)　可抢夺积分：(\d+)/.exec(client.texts('gldBsScUi').join()) ?? [];
  // A quarter of the score can be plundered, rounded down: a score of 90 gives 22, not 22.5.
  expect(Number(plunder)).toBe(Math.floor(Number(score) / 4));
  const plundered = vi.spyOn(GldBsCtrl.gInst(), 'plunder');
  const targets = find({ scope: 'gldBsScUi', path: 'list' }) as List<unknown>;
  // Indexes count from 0 and the names of list items from 1, so index 5 is `list_item6`. The row
  // is scrolled into view before its texts are read.
  targets.scrollToIndex(5);
  const sixth = player.request(31205).snatch_list[5];
  expect(client.texts('gldBsScUi', 'list_item6').join()).toContain(
    [sixth?.name, `军团：${sixth?.guild_name}　战力：${sixth?.fc}`].join(),
  );
  expect(client.texts('gldBsScUi', 'list_levTxt')).not.toEqual([]);
  // The spy lets the real `plunder` run and just records its argument, which shows that the button
  // of a row further down passes the id of its own target.
  await client.tap('gldBsScUi', 'list_item6_actionBtn');
  expect(plundered.mock.lastCall?.[0].dataNum).toBe(player.request(31205).snatch_list[5]?.id.dataNum);
  await client.show('gldBsUi');
  await client.tap('gldBsUi', 'recordBtn');
  // The net time is in seconds and `Date` takes milliseconds. `getMonth` counts from 0, hence the
  // + 1 in the expected day.
  const today = new Date(1000 * NetMgr.gInst().getTime());
  const records = client.texts('gldBsRcrdUi').join();
  for (const text of [`${today.getMonth() + 1}月${today.getDate()}日`, `您抢夺${target?.name}成功，并获得${taken}积分`])
    expect(records).toContain(text);
});

// Each row gives the hour, the caption, the buttons that are gray and the labels that show a
// count. At 13 the challenge phase has an hour to go until 14:00 and reads 00:59; at 15 the
// plunder phase has five until 20:00 and reads 04:59.
test.each([
  [7, '活动开始时间：00:59', ['jgBtn', 'qdBtn'], []],
  [13, '挑战剩余时间：00:59', ['qdBtn'], ['lbJgNum']],
  [15, '抢夺剩余时间：04:59', ['jgBtn'], ['lbQdNum']],
  [20, '每天08:00开启', ['jgBtn', 'qdBtn'], []],
])("军团BOSS: at %i o'clock it says %s", async (hour, title, shut, counted) => {
  const view = 'gldBsUi';
  const time = new Date(2026, 0, 5, hour).getTime();
  const client = await TestClient.veteranAt(view, new TestServer(undefined, 1, undefined, time));
  expect(client.texts(view, 'timeLab').join()).toContain(title);
  expect([client.texts(view, 'nameLab'), pictureOf(view, 'realmImg')]).toEqual([['华雄'], 'sys_icon_zy4']);
  expect(figures().at(-1)).toBe(405100);
  expect(dull(view, 'jgBtn', 'qdBtn')).toEqual(shut);
  // The label of a phase that is not running is blank, so the filter keeps just the label of the
  // running one, with all three tries.
  expect(['lbJgNum', 'lbQdNum'].filter((label) => client.texts(view, label).join() === '剩余次数：3')).toEqual(counted);
  const bars = { jgBtn: '每天08:00-14:00为军团boss挑战阶段', qdBtn: '每天14:00-20:00为军团boss抢夺阶段' };
  for (const [button, bar] of Object.entries(bars)) {
    await client.tap(view, button);
    // A gray button still reacts to a tap: it tells the hours of its phase. The button of the
    // running phase must not show that text.
    expect(client.texts().includes(bar)).toBe(shut.includes(button));
    // Tips and views left by one button would mix with the texts read after the next, so both are
    // cleared in each round.
    ViewMgr.gInst().closeTips();
    backTo(view);
  }
});

test('军团BOSS: the board has an own line only for who has a place on it, and the rewards of that place', async () => {
  const client = await TestClient.veteranAt('gldBsUi');
  const own = () => client.texts('gldBsUi', 'ownGroup');
  // The second tab comes first so that the loop ends on the guild tab, which the ranking sent next
  // needs in order to be drawn.
  for (const tab of ['board_tabs_tab2', 'board_tabs_tab1'])
    expect((await scrolled('gldBsUi', 'board_list', () => client.tap('gldBsUi', tab)))[1], tab).toBe(0);
  const rank_list = [{ name: '乙', num: 12, nth: 4, score: 90 }];
  await client.hearChanged(31202, { rank_list, name: '甲', self_guild_nth: 5, self_guild_score: 70 });
  expect(client.texts('gldBsUi', 'list')).toEqual(['4', '乙', '（12人）', '90']);
  expect(own()).toEqual(['5', '甲', '总积分：70']);
  // With `num` 0 the own line disappears altogether, instead of showing a rank or score of zero.
  await client.hearChanged(31202, { num: 0 });
  expect(own()).toEqual([]);
  await client.tap('gldBsUi', 'board_tabs_tab2');
  // The personal board shows one value, the sum of both scores: 50 + 7 = 57.
  const scores = { boss_score: int64.from(50), snatch_score: int64.from(7) };
  await client.hearChanged(31203, { rank_list: [{ name: '丙', vip_lev: 0, nth: 4, ...scores }] });
  // This ranking is too late: the player is on the other tab now.
  await client.hearChanged(31202, { rank_list });
  // Had the late guild ranking been drawn, 乙 would stand here in place of 丙.
  expect(client.texts('gldBsUi', 'list')).toEqual(['4', '丙', '57']);
  await client.hearChanged(31203, { rank_list: [] });
  expect(client.texts('gldBsUi', 'emptyLab')).toEqual(['暂无排名']);

  const view = 'gldBsRwrdUi';
  await client.show(view);
  // Joins the texts of each part, so a part that shows nothing gives an empty string. The reward
  // strip and the note about no reward must not both have text.
  const place = () => ['myRankLabel', 'gpReward', 'noRewardLabel'].map((part) => client.texts(view, part).join());
  await client.hearChanged(31207, { self_guild_nth: 2 });
  expect(place()).toEqual(['军团排名：2', '240,12.0万', '']);
  // The same two amounts stand in the list, so the own strip agrees with the band for rank 2.
  expect(client.texts(view, 'itemList').slice(2, 4)).toEqual(['240', '12.0万']);
  // Rank 0 means no place: the caption changes, the strip is emptied and the note appears.
  await client.hearChanged(31207, { self_guild_nth: 0 });
  expect(place()).toEqual(['未上榜', '', '暂无奖励']);
  expect((await scrolled(view, 'itemList', () => client.tap(view, 'tabs_tab2')))[1]).toBe(0);
  await client.hearChanged(31208, { self_nth: 5 });
  expect(place()).toEqual(['我的排名：5', '50,1.5万,5', '']);
});

test("军团BOSS: who has used up the day's tries is told so", async () => {
  const view = 'gldBsUi';
  const client = await TestClient.veteranAt(view);
  // All three tries are used, so 3 - 3 = 0 are left and the tap below must end in a tip.
  await client.hearChanged(31201, { boss_times: 3 });
  expect(client.texts(view, 'lbJgNum')).toEqual(['剩余次数：0']);
  await client.tap(view, 'jgBtn');
  expect(client.texts()).toContain('剩余挑战次数不足');
  await client.tap(view, 'wenhaoBtn');
  expect(client.texts('eTDescUi')[0]).toBe('一、挑战阶段');
  ViewMgr.gInst().closeView('eTDescUi');
  // Attacks and plunders both appear as live messages.
  await client.hear(31210, { list: [] });
  await client.hear(31212, { name: '甲', damage: 5 });
  await client.hear(31209, { result: 1, name: '甲', name2: '乙', score: 7 });
  const news = new Set<string>();
  // A new text enters after at most four seconds and takes six to eight to cross, so twelve rounds
  // are enough to see both. The set drops the repeats of a text that stays in sight for several
  // rounds.
  for (let second = 0; second < 12; second++) {
    await client.wait(1000, 500);
    for (const text of client.texts(view, 'news')) news.add(text);
  }
  expect([...news]).toEqual(expect.arrayContaining(['乙被甲抢走7积分', '甲对军团boss造成了5伤害']));
  // With the end of the challenge and the start of the plunder both an hour ago, the plunder count
  // is shown: 3 - 2 = 1.
  const past = NetMgr.gInst().getTime() - HOUR;
  await client.hearChanged(31201, { boss_times: 3, snatch_times: 2, challenge_etime: past, snatch_stime: past });
  expect(client.texts(view, 'lbQdNum')).toEqual(['剩余次数：1']);
  // The dot lights when a phase begins while the screen is open. This is the server's second day, since the dot stays
  // dark on the first.
  vi.spyOn(NetMgr.gInst(), 'getTheServerDay').mockReturnValue(2);
  const isRed = () => GldBsCtrl.gInst().getRed();
  // The phase starts in three seconds and the wait takes four, so the dot has to change by the
  // clock alone, with no further message about the boss. Its first state is read before the wait.
  await client.hearChanged(31201, { challenge_stime: NetMgr.gInst().getTime() + 3 });
  const wasRed = isRed();
  await client.wait(4000);
  expect([wasRed, isRed()]).toEqual([false, true]);
});
