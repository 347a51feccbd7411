/*
 * These tests drive the endless trial's screens as a player would, with a `TestClient` joined to a
 * `TestServer`. A test usually takes a genuine reply from the server, changes a few fields and
 * feeds it back through `client.hear`, so the controller and views react as they would to network
 * traffic. The texts and dots on screen are then compared with what that state should produce, and
 * taps are judged by the view they open or the request they send. Order matters within a test,
 * because each reply builds on the state left by the one before.
 */
import { expect, test, vi } from 'vitest';
import { numbers } from '#framework/util/numbers';
import { int64 } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { lastRequest, requests } from '#test/support/asked';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';
import { endlessBuffs } from '../tables';
import { ANY_BUFF, CHOICE_SECONDS, EState } from './ETConst';
import { ETCtrl } from './ETCtrl';

test('守卫荆州: the screen follows the day, and its buttons lead where they say', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'eTMainUi';
  // The screen draws its day from events, so it needs this wait for the first replies to arrive
  // before anything can be read.
  ETCtrl.gInst().opLessUi();
  await client.wait(1000);
  const claimed = (...ids: number[]) => ids.map((id) => ({ id }));
  // This is the base for the replies below: best stage 23, start at 13, seven stages passed today.
  // Each `hear` overrides just the fields that its case is about.
  const state = { ...player.request(11030, { sign: 1 }), max_id: 23, start_id: 13, today_max_count: 7 };
  // Hidden parts add nothing to this list, so the expected arrays check visibility as well as
  // wording.
  const told = () => [
    ...['firstLab', 'maxLab', 'aheadLab', 'getBtn', 'startLab', 'todayLab'].flatMap((part) => client.texts(view, part)),
    ...['lineUpBtn', 'challengeBtn', 'restartBtn'].flatMap((part) => client.texts(view, part)),
    ...shown(view, 'readyRed', 'helpRed'),
  ];
  // With 5, 10 and 15 claimed the next reward is for stage 20. The best stage is also 20, so the
  // claim button shows in place of the label that counts the stages still to go.
  await client.hear(11030, { ...state, max_id: 20, status: EState.ready, first_award_ids: claimed(5, 10, 15) });
  expect(told()).toEqual([
    '首通奖励(第20关)',
    '最高通关：20关',
    '领取',
    '从第13关开始',
    '开始挑战',
    'readyRed',
    'helpRed',
  ]);
  await tapInVain(client, view, 'getBtn');
  const reach = (enter_id: number) => client.hear(11033, { enter_id, buff_list: [], hero_list: [] });
  // Hearing that a run stands at a stage is enough to clear the dot beside the start button.
  await reach(13);
  expect(shown(view, 'readyRed')).toEqual([]);
  // Now 20 is claimed too, so the next reward is for 25, and 25 - 23 leaves 2 stages to go. The
  // ended run also brings up the day's count and the restart button.
  await client.hear(11030, { ...state, status: EState.end, first_award_ids: claimed(5, 10, 15, 20) });
  expect(told()).toEqual([
    '首通奖励(第25关)',
    '最高通关：23关',
    '再通2关可领',
    '从第13关开始',
    '今日已通7关',
    '重新开始',
    'helpRed',
  ]);
  await client.hear(11030, { ...state, status: EState.fighting });
  await reach(13);
  // The first three texts belong to the first-pass reward, where exactly one of `aheadLab` and
  // `getBtn` is visible, so `slice(3)` starts at the stage label. A run still at its start stage
  // can change its formation.
  expect(told().slice(3)).toEqual(['从第13关开始', '调整阵容', '继续挑战', 'helpRed']);
  expect(await client.ways(view, 'lineUpBtn')).toEqual(['embattleUi']);
  // Stage 18 is beyond the start at 13, so the label tells the progress instead, and the formation
  // button is gone.
  await reach(18);
  expect(told().slice(3)).toEqual(['已打到第18关', '继续挑战', 'helpRed']);
  // These are the rewards from 5 to 1000 in steps of 5. Once all are claimed the button stays, but
  // says so.
  const all = numbers(1, 200).map((step) => 5 * step);
  await client.hear(11030, { ...state, max_id: 1000, status: EState.end, first_award_ids: claimed(...all) });
  expect(client.texts(view, 'getBtn')).toEqual(['已领完']);
  for (const [button, goal, words] of [
    ['ruleBtn', 'eTDescUi', '首通奖励：每通5关'],
    ['rankBtn', 'rankRwUi', '排行奖励'],
    ['helpBtn', 'eTHelpSys', '支援我的'],
    ['topThree', 'rankEndlessTrailUi', '通关层数'],
    ['restartBtn', 'aletNormalUi', '重新开始'],
  ] as const) {
    // The state heard last has an ended run, without which `restartBtn` would be hidden. The
    // button's name is passed to `expect` so that a failure tells which round of the loop it was.
    await client.tap(view, button);
    expect(client.texts(goal).join(), button).toContain(words);
    backTo(view);
  }
});

test('选择增益: in a run the next reward, the pay so far and the chosen buff are told', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const { run } = ETCtrl.gInst();
  // The changes to this reply put the best stage at 28 with rewards claimed up to 15. Rewards 20
  // and 25 are therefore in reach, and 30 is not.
  const state = player.request(11030, { sign: 1 });
  const ids = (...list: number[]) => list.map((id) => ({ id }));
  await client.hear(11030, {
    ...state,
    max_id: 28,
    start_id: 13,
    status: EState.fighting,
    today_pass_ids: ids(...numbers(14, 19)),
    first_award_ids: ids(5, 10, 15),
  });
  const buffs = endlessBuffs.rows().slice(0, 3);
  // Stubbing the choice keeps the tap below from acting on the run, so the same popup can also be
  // left until its countdown ends.
  const choose = vi.spyOn(run, 'choiceBuffId').mockReturnValue(undefined);
  await client.show('eTBfUi');
  await client.hear(11033, { enter_id: 24, buff_list: buffs.map(({ id }) => ({ id })), hero_list: [] });
  expect(client.texts('eTBfUi', 'stageLab')).toEqual(['守卫荆州24关']);
  expect(client.texts('eTBfUi', 'nameLab')).toEqual(['厉兵秣马', '深沟高垒', '兵精粮足']);
  // The view has opened by itself, so it ignores taps for a moment.
  await client.wait(2000, 500);
  // The items of a list are named from 1, so `item2` is the buff at index 1.
  await client.tap('eTBfUi', 'buffList_item2_chooseBtn');
  expect(choose).toHaveBeenCalledWith(buffs[1]?.id);
  // Nobody chooses during this wait, so the countdown runs out and asks for a random buff.
  await client.wait(CHOICE_SECONDS * 1000, 1000);
  expect(choose).toHaveBeenLastCalledWith(ANY_BUFF);
  await client.show('eTFightUi');
  const told = () => [...client.texts('eTFightUi'), ...shown('eTFightUi', 'reachMark')];
  for (const [id, amount] of [
    [20, '10'],
    [25, '50'],
  ] as const) {
    expect(told()).toEqual(['第24关', '30000', '28900', '退出', amount, `${id}关可领取`, 'reachMark']);
    await client.tap('eTFightUi', 'rewardGroup');
    expect(lastRequest()).toEqual([11032, { id }]);
    // The overlay moves on to the next reward when this reply arrives. Without it the second round
    // would still show stage 20.
    await client.hear(11032, { res: 1, msg: '', id });
  }
  // Stage 30 is beyond the best of 28. As `reachMark` would come last in the list, finding the
  // label there also proves that the dot is hidden.
  expect(told().slice(-1)).toEqual(['通过30关可领']);
  await client.tap('eTFightUi', 'quitBtn');
  await client.tap('aletNormalUi', { text: '我要退出' });
  expect(requests()).toHaveBeenCalledWith(11035, {});
  // The hero that was lent for the first run does not join the second.
  const helper = { role_id: int64.from(7), pos: 2, hero_data: {} as never };
  // The second call passes no helper and must send zeros, which would fail if the first pick were
  // remembered.
  const lent = [helper, undefined].map((pick) => {
    run.opEBuffUi(pick);
    return lastRequest();
  });
  expect(lent).toEqual([
    [11033, { assist_role_id: helper.role_id, assist_pos: 2 }],
    [11033, { assist_role_id: 0, assist_pos: 0 }],
  ]);
});

test('守卫荆州: it tells how far the next reward is, and what the rank will bring', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player, '设试炼关数 3');
  ETCtrl.gInst().opLessUi();
  await client.wait(500);
  // The expected rank is read from the server, so the test does not depend on a fixed position.
  const { self_rank } = player.request(15001, { type: RankType.endlessTrial, page: 1, num: 1 });
  expect(client.texts('eTMainUi')).toEqual(expect.arrayContaining([`我的排名：${self_rank}`, '再通2关可领']));
  expect(client.texts('eTMainUi', 'myRewards')).toEqual(['30', '10']);
  // The command changes the server's state alone, so the client has to ask again before the screen
  // can follow.
  client.command('设试炼关数 12');
  ETCtrl.gInst().askState();
  await client.wait(500);
  // A best stage of 12 puts rewards 5 and 10 in reach, but not 15. The first claim must move the
  // button on to the next reward for the second tap to work.
  for (const _ of [1, 2]) await client.tap('eTMainUi', 'getBtn');
  expect(player.request(11030, { sign: 1 }).first_award_ids.map(({ id }) => id)).toEqual([5, 10]);
});
