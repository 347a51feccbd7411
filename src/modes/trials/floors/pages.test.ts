/*
 * These tests cover the screens that the tower and the four roads share, from the list of floors
 * to the popups for fighting, sweeping, buying and sharing a replay. Replies from the `TestServer`
 * are altered and fed to the client, and the texts, dots and outgoing requests are then checked.
 * Where a request must not change the state under test, it is made to get lost first. The last
 * test skips the list and calls `floors` directly with made-up records.
 */
import { expect, test, vi } from 'vitest';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleHelpType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ViewMgr } from '#framework';
import { int64 } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { heroesOf } from '#server/heroes/roster';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { lastRequest, loseNextRequest, requests } from '#test/support/asked';
import { count, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen } from '#test/support/windows';
import { buyType, type FloorRecordInfo, dailyDungeonType as Type } from '../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../dungeons/DailyDungeonCtrl';
import { gDgnBase } from '../dungeons/dungeonRules';

/** The first `count` stages of a dungeon type, all passed. Only the award of the stage `waiting` is still unclaimed. */
const passed = (type: number, count: number, waiting = 0) =>
  gDgnBase(type)
    .slice(0, count)
    .map(({ id, pass }) => ({ dungeon_id: id, count: 1, first_time: 1, is_pass_award: Number(pass !== waiting) }));

test('过关斩将: it tells how far the next award is, and lists those that wait first', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'runningManUi';
  const { runningMan } = Type;
  // Login may already have asked for the same state, so earlier requests are forgotten. Otherwise
  // the check below could pass without the screen asking for anything.
  requests().mockClear();
  await client.show(view);
  // The screen asks for the state again, as a new day may have begun since login.
  expect(requests()).toHaveBeenCalledWith(11004, { type: runningMan });
  await client.tap(view, 'helpBtn');
  expect(client.texts().join()).toContain('过关斩将首通可获得');
  backTo(view);
  const state = player.request(11004, { type: runningMan });
  // Gathers what the list tells about tries, awards and floors. `sideRed` comes last, and is
  // absent when the dot is hidden.
  const told = () => [
    ...client.texts(view, 'tries'),
    ...client.texts(view, 'awardHint'),
    ...client.texts(view, 'floorLabel'),
    ...client.texts(view, 'sweepGroup'),
    ...shown(view, 'sideRed'),
  ];
  // 23 floors are passed, the award of floor 20 is unclaimed, and one of the two free sweeps is
  // used.
  await client.hear(11004, { ...state, his_list: passed(runningMan, 23, 20), enter_count: 1 });
  const { list } = player.request(15001, { type: RankType.runningMan, page: 1, num: 3 });
  const best = list.flatMap(({ name, val1 }) => [name, `${val1.dataNum}层`]);
  expect(client.texts(view, 'topThree').slice(0, 6)).toEqual(best);
  // The list runs from the highest floor down, starts on screen at the current floor 24, and has
  // the passed floor 23 beneath it. The first can be fought and the second swept.
  expect(client.texts(view, 'floorList')).toEqual([
    ...['第24层', '张辽', '推荐战力', '16600', '首通奖励', '39', '10', '挑战'],
    ...['第23层', '孟获', '推荐战力', '16200', '可扫荡'],
  ]);
  const floors = ['第24层', '第23层'];
  expect(told()).toEqual(['剩余扫荡次数：1', '可购买次数：3', '可领取', ...floors, '可扫荡', 'sideRed']);
  await client.tap(view, 'sideBtn');
  // Texts made up of digits alone are the amounts of items. Dropping them leaves the titles and
  // buttons, with the award that can be claimed ahead of the one still to be reached.
  expect(
    client
      .texts('runningManPassAwardUi', 'awards')
      .filter((text) => /\D/.test(text))
      .slice(0, 4),
  ).toEqual(['通关第20层（23/20）', '领取', '通关第30层（23/30）', '前往']);
  await tapInVain(client, view, 'awards_gainBtn', 'runningManPassAwardUi');
  await client.tap(view, 'sideBtn');
  // Once the award has been claimed, its button disappears.
  await client.hear(11004, { ...state, his_list: passed(runningMan, 23), enter_count: 2 });
  expect(client.texts('runningManPassAwardUi', 'awards')).not.toContain('领取');
  await client.tap('runningManPassAwardUi', 'awards_goBtn');
  expect(isOpen('runningManPassAwardUi')).toBe(false);
  // Both free sweeps are used now, so a sweep shows its price of 20. The next award is for floor
  // 30, which is 30 - 23 = 7 floors away, and the dot has gone with the claimed award.
  expect(told()).toEqual(['剩余扫荡次数：0', '可购买次数：3', '还差7关', ...floors, '20 扫荡']);
  const floor = 'runningManChallengeUi';
  const ways = () => [...client.texts(floor, 'titleLabel'), ...client.texts(floor, 'guideGroup')];
  await client.tap(view, 'floorList_challengeBtn');
  expect(client.texts(view, 'firstAward')).toEqual(['40', '10', '39', '10']);
  // A floor that has not been passed offers the fight alone. The passed floor 23 below offers a
  // sweep as well.
  expect(ways()).toEqual(['第24层', '挑战']);
  expect(client.texts(floor, 'rewards')).toEqual(['39', '首通', '10', '首通', '3400', '17']);
  expect([...client.texts(floor, 'powerLabel'), ...client.texts(floor, 'minLabel')]).toEqual([
    '推荐战力：16600',
    '最低战力：谢惊鸿',
  ]);
  backTo(view);
  await client.tap(view, 'tries_buyBtn');
  expect(client.texts('aletNormalUi')).toContain('是否消耗20元宝购买一次挑战次数?');
  backTo(view);
  await client.tap(view, 'floorList_sweepGroup');
  expect(ways()).toEqual(['第23层', '挑战', '20 扫荡']);
  // The floor below, which has been passed, has scrolled into view.
  expect(['passImg', 'firstGroup'].map((part) => count(view, `floorList_${part}`))).toEqual([1, 1]);
  // With no tries left, this tap offers to buy an entry instead of sweeping.
  await client.tap(floor, 'sweepGroup');
  await client.tap('aletNormalUi', 'okBtn');
  // The list counts from 0, so index 22 is floor 23.
  const dungeon_id = gDgnBase(runningMan)[22]?.id;
  // The `saodang` type marks an entry bought for a sweep. The plain purchase in the roads' test
  // sends `nothing` instead.
  const bought = { dungeon_type: runningMan, dungeon_id, type: buyType.saodang };
  expect(requests()).toHaveBeenCalledWith(11007, bought);
  ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
  // While a bought entry is left, the sweep button uses it instead of offering another.
  await client.hear(11004, { ...state, his_list: passed(runningMan, 23), enter_count: 2, buy_count: 1 });
  expect([client.texts(view, 'sweepGroup'), ways()]).toEqual([['可扫荡'], ['第23层', '挑战', '免费扫荡']]);
  // Losing the request keeps the server from answering, so the tries stay as they were heard and
  // the sweep remains the last request.
  loseNextRequest();
  await client.tap(floor, 'sweepGroup');
  expect(lastRequest()).toEqual([11005, { dungeon_id }]);
  // Two free tries and three bought ones make five, and all five are used. No purchase is left
  // either, so the tap shows a notice instead of an offer.
  await client.hear(11004, { ...state, his_list: passed(runningMan, 23), enter_count: 5, buy_count: 3 });
  await client.tap(floor, 'sweepGroup');
  expect(client.texts()).toContain('本日扫荡次数已达上限');
  // The player can fight a passed floor again.
  await client.tap(floor, 'okBtn');
  expect(EmbattleCtrl.gInst().embType).toBe(embattleType.runningMan);
  loseNextRequest();
  // This stands in for saving the formation. The floor is still the one whose popup was opened, so
  // the request must name floor 23.
  DailyDungeonCtrl.gInst().floors.inRManFight();
  expect(lastRequest()).toEqual([11001, { dungeon_id }]);
});

test('四国之路: the roads are counted together, and a closed one names its days', async () => {
  const view = 'sCampCopyUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  // Builds one row of the overview. The passes left today are 20 less the floors passed, so 3
  // passed floors leave 17.
  const road = (type: number, pass: number, is_open: number, enter_count: number) => ({
    type,
    pass,
    is_open,
    enter_count,
    buy_count: 0,
    pass_limit: 20 - pass,
  });
  // Lending a hero for the roads clears the dot that would otherwise ask for it, which the check
  // of `sideRed` further down relies on.
  const hero_id = player.act((self) => heroesOf(self)[0]?.id ?? 0);
  player.send(14021, { type: embattleHelpType.singCamp, hero_id });
  await client.hear(14020, player.request(14020, { type: embattleHelpType.singCamp }));
  // Type 1 is the tower and 8 to 11 are the roads. The roads' floors add up to 3 + 4 + 5 + 6 = 18,
  // and the tower's 44 stay out of the sum.
  const dungeon_list = [road(1, 44, 1, 2), road(8, 3, 1, 0), road(9, 4, 0, 0), road(10, 5, 1, 2), road(11, 6, 0, 0)];
  const tower = { his_list: passed(Type.runningMan, 44), enter_count: 2 };
  // The tower's own state is made to agree with its row in the overview, with 44 floors passed and
  // both free tries used.
  await client.hearChanged(11004, tower, { type: Type.runningMan });
  await client.hear(11021, { dungeon_list });
  // The 18 passed floors lie between the destiny thresholds 10 and 30, so progress is shown
  // towards 30.
  expect(client.texts(view)).toEqual(
    expect.arrayContaining(['四国之路总计通关层数：18层', '18/30', '44层', '3层', '今日可通17层']),
  );
  // A dot needs an open road with tries left. The first road has both, the third has used its
  // tries, and the second and fourth are closed.
  expect(shown(view, 'tower_red', 'group1_red', 'group2_red', 'group3_red', 'group4_red')).toEqual(['group1_red']);
  expect([client.texts(view, 'group2'), shown(view, 'group1_grp', 'group2_grp')]).toEqual([
    ['4层', '今日可通16层', '周1/5/7开启'],
    ['group2_grp'],
  ]);
  await client.tap(view, 'destinyBtn');
  expect(client.texts('sCampCyTipUi', 'steps').slice(0, 2)).toEqual([
    '总计通关10层，激活宝器命格属性：攻击',
    '总计通关30层(18/30)，激活宝器命格属性：物防',
  ]);
  backTo(view);
  // A closed road answers with its opening days and does not open the floors, so the choice is
  // still there for the next tap.
  await client.tap(view, 'group2');
  expect(client.texts()).toContain('周1/5/7开启');
  await client.tap(view, 'group3');
  expect(client.texts('runningManUi', 'titleLabel')).toEqual(['东吴之路']);
  const floor = 'runningManChallengeUi';
  await client.show('runningManUi');
  await client.tap('runningManUi', 'helpBtn');
  expect(client.texts().join()).toContain('东吴之路每周二、六、日开启');
  backTo('runningManUi');
  // The roads' rankings follow one another from `singCamp_wei`, so adding 2 gives that of the
  // third road.
  const [best] = player.request(15001, { type: RankType.singCamp_wei + 2, page: 1, num: 3 }).list;
  expect(client.texts('runningManUi', 'topThree_rank1')).toEqual([best?.name, `${best?.val1}层`]);
  // There is no dot, since the player lends a hero for the roads. It doesn't matter that none is lent for the endless
  // trial.
  expect(shown('runningManUi', 'sideRed')).toEqual([]);
  await client.tap('runningManUi', 'floorList_sweepGroup');
  expect(client.texts(floor, 'guideGroup')).toEqual(['免费扫荡']);
  backTo('runningManUi');
  const wu = player.request(11004, { type: Type.singCamp_wu });
  // Both free entries are used, so the button offers a purchase.
  await client.hear(11004, { ...wu, enter_count: 2 });
  await client.tap('runningManUi', 'tries_buyBtn');
  loseNextRequest();
  await client.tap('aletNormalUi', 'okBtn');
  // The type `nothing` buys an entry without sweeping a floor.
  expect(lastRequest()).toEqual([
    11007,
    expect.objectContaining({ dungeon_type: Type.singCamp_wu, type: buyType.nothing }),
  ]);
  // With no passes left today, the current floor can't be fought even though it is the next one.
  // The tap must give the notice instead of opening the popup.
  await client.hear(11004, { ...wu, pass_limit: 0 });
  // The list has just moved, so it ignores taps for a moment.
  await client.wait(6000, 1000);
  await client.tap('runningManUi', 'floorList_challengeBtn');
  expect(client.texts()).toEqual(expect.arrayContaining(['今日可通0层', '今日通关层数已达上限，明日再来吧']));
});

test("通关录像: the weakest pass of a floor and the player's own are told apart, and the own one is shared", async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { floors } = DailyDungeonCtrl.gInst();
  // These spies let the real methods run, so a share that succeeds still shows its notice.
  const say = vi.spyOn(ChatCtrl.gInst(), 'Send10400');
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord');
  const self_record_id = int64.from(71);
  const minfc_record_id = int64.from(82);
  const passes = { self_fc: 500, self_record_id, minfc_value: 300, minfc_role_name: '甲', minfc_record_id };
  // Index 4 is the fifth stage. Its `pass` is read from the table because the shared token
  // contains it.
  const { id: dungeon_id, pass } = gDgnBase(Type.runningMan)[4]!;
  floors.showRecords({ dungeon_id, ...passes } as FloorRecordInfo);
  await client.wait(500);
  const view = 'runningManChallengeVideoUi';
  const told = () =>
    ['minGroup', 'selfGroup'].map((card) =>
      ['nameLabel', 'powerLabel'].flatMap((part) => client.texts(view, `${card}_${part}`)).join(' '),
    );
  expect(told()).toEqual(['最低战力：甲 战力：300', '我的通关 战力：500']);
  // The player's own replay is watched first and the weakest pass second, so the expected ids come
  // in that order. The share button then leads to the choice of a channel.
  for (const part of ['selfGroup_watchBtn', 'minGroup_watchBtn', 'shareBtn', 'channel2']) await client.tap(view, part);
  expect(watch.mock.calls).toEqual([[self_record_id], [minfc_record_id]]);
  // The token ends in 71, the player's own record, and not in 82, that of the weakest pass.
  expect(say).toHaveBeenCalledWith(ChatChannel.Guild, `{share_running,veteran,${pass},71}`);
  const [floor] = gDgnBase(Type.singCamp_shu);
  // The first share left a notice of success. It has to go, or the check after the refused message
  // would find it.
  ViewMgr.gInst().closeTips();
  // Just the next message is refused, and the spy calls the real method again afterwards.
  say.mockReturnValueOnce(false);
  floors.shareVideo({ dungeon_id: floor?.id, ...passes } as FloorRecordInfo, ChatChannel.World);
  expect(say).toHaveBeenCalledWith(ChatChannel.World, '{share_singcamp_shu,veteran,1,71}');
  // The server refuses this message, as it comes too soon after the last.
  expect(client.texts()).not.toContain('分享成功');
  // The popup from before still shows the old records, so it is closed before the next ones are
  // opened.
  ViewMgr.gInst().closeAllView();
  // A player who has not passed the floor can't share a record.
  floors.showRecords({ dungeon_id, ...passes, self_record_id: int64.from(0) } as FloorRecordInfo);
  await client.wait(500);
  // Only the record id was set to 0, while the power of 500 is still there. The id alone therefore
  // decides whether the player's card and the share button appear.
  expect([told()[1], count(view, 'shareBtn')]).toEqual(['', 0]);
});
