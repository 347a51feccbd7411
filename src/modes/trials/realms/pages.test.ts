/*
 * Plays through the secret realms against a test server: doors, stages, entries, privilege,
 * ranking and red dot. Many steps feed the client an 11004 reply with changed counts and then
 * compare the texts on the screen, so the expected numbers follow from those counts and not from
 * fights. Where only the outgoing message matters, loseNextRequest keeps it from being answered
 * and lastRequest reads it.
 */
import { expect, test, vi } from 'vitest';
import { RedCtrl } from '#framework';
import { buildingRedKey, EFuncType } from '#hub/city/NCityConst';
import { AdvCtrl } from '#modes/tomb/AdvCtrl';
import { realmBoard } from '#server/modes/trials/boards';
import { skills } from '#skills/tables';
import { Privilege } from '#tasks/welfare/WelfareConst';
import { lastRequest, loseNextRequest } from '#test/support/asked';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import { buyType, dailyDungeonType as Type } from '../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../dungeons/DailyDungeonCtrl';
import { gDgnBase } from '../dungeons/dungeonRules';
import { secretAreas } from '../tables';
import { realmOfStage } from './realmRules';

test('九州秘境: a realm is open on its days, and sells entries once the free ones are gone', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const doors = 'faMainUi';
  const view = 'faSelectUi';
  const { realms } = DailyDungeonCtrl.gInst();
  realms.openFaMainUi();
  await client.wait(1000);
  // Realms 1 and 3 are open on the day of the test. The steps below rely on realm 3.
  expect(client.texts(doors, 'timeLab').map((text) => text !== '今日未开启')).toEqual([true, false, true, false]);
  expect(client.texts(doors, 'timeLab')[0]).toMatch(/^1[12]:.*后结束$/);
  expect(shown(doors, 'retBtn1_lockImg', 'retBtn2_lockImg')).toEqual(['retBtn2_lockImg']);
  for (const [button, goal] of [
    ['ruleBtn', 'eTDescUi'],
    ['rankBtn', 'faRankUi'],
    ['awardBtn', 'rankRwUi'],
    ['retBtn3', view],
  ] as const) {
    await client.tap(doors, button);
    expect(isOpen(goal), button).toBe(true);
    // The stages are the last goal and stay open, because the checks that follow read them.
    if (goal !== view) backTo(doors);
  }
  expect(client.texts(view, 'titleLabel')).toEqual(['赤壁秘境']);
  // The server's own answer serves as the base. Each reply below changes only its counts.
  const state = player.request(11004, { type: Type.fairyland });
  const told = () => [
    ...client.texts(view, 'entries'),
    ...client.texts(view, 'statusLab'),
    ...client.texts(view, 'sweepBtn'),
    ...client.texts(view, 'challengeBtn'),
    ...shown(view, 'privilegeLab'),
  ];
  // One stage is passed, so listedStages lists 1 + 2 = 3: the passed one, the current one and one
  // still shut.
  const stages = ['已通关', '需要上阵1个吴国武将', '未开启'];
  await client.hear(11004, state);
  expect(client.texts(doors, 'entries')).toEqual(['今日免费次数:  2']);
  expect(told()).toEqual(['今日免费次数:  2', ...stages, '扫 荡', '挑 战', '未开启', 'privilegeLab']);
  // Two entries are free each day, so one used entry leaves 2 - 1 = 1.
  await client.hear(11004, { ...state, enter_count: 1 });
  expect(told()).toEqual(['今日免费次数:  1', ...stages, '扫 荡', '挑 战', '未开启', 'privilegeLab']);
  expect(client.texts(doors, 'entries')).toEqual(['今日免费次数:  1']);
  // With 2 - 2 = 0 free entries the text turns to purchases: 2 for sale + 2 free - 2 used = 2. The
  // buttons now show the price.
  await client.hear(11004, { ...state, enter_count: 2 });
  expect(told()).toEqual(['今日可购买次数:  2', ...stages, '50 扫荡', '50 挑战', '未开启', 'privilegeLab']);
  backTo(view);
  // Both purchases are made and used, so nothing is left to sell and the tap brings the sold-out
  // message instead of an offer.
  await client.hear(11004, { ...state, enter_count: 4, buy_count: 2 });
  await client.tap(view, 'sweepBtn');
  expect(client.texts()).toContain('本日挑战次数已达上限');
  // Purchases must be possible again, or the challenge below would make no offer.
  await client.hear(11004, { ...state, enter_count: 2 });
  await client.tap(view, 'skillBtn2');
  expect(client.texts('skillTips')).toContain(`【${skills.row(secretAreas.row(3)?.skill2_id ?? 0)?.name}】`);
  backTo(view);
  // This stage is not passed yet, so the purchase carries buyType.nothing. A passed one would send
  // buyType.saodang.
  await client.tap(view, 'item2_challengeBtn');
  loseNextRequest();
  await client.tap('aletNormalUi', 'okBtn');
  expect(lastRequest()).toEqual([11007, expect.objectContaining({ type: buyType.nothing })]);
  // A bought entry is used for the stage for which it was bought.
  for (const { id: dungeon_id } of gDgnBase(Type.fairyland).slice(0, 2)) {
    // Two stages in turn show that the id comes from the reply, and not from the button tapped
    // before.
    await client.hear(11007, { res: 1, msg: '', type: buyType.nothing, dungeon_type: Type.fairyland, dungeon_id });
    loseNextRequest();
    realms.intoFaFight();
    expect(lastRequest()).toEqual([11001, { dungeon_id }]);
  }
  backTo(view);
  // Gaining the privilege makes the client ask for the entries again. The server has counted none
  // of the made-up ones, so 2 + 2 = 4 are free.
  client.command(`激活特权 ${Privilege.secretRealm}`);
  expect(told()[0]).toBe('今日免费次数:  4');
  // The daily 2 are used and the additional 2 remain. The hint about the privilege is gone from
  // the list.
  await client.hear(11004, { ...state, enter_count: 2 });
  expect(told()).toEqual(['今日免费次数:  2', ...stages, '扫 荡', '挑 战', '未开启']);
  expect(realms.gFaRP()).toBe(true);
  expect(client.texts(view, 'tagLab').slice(0, 3)).toEqual(['概率', '概率', '首通']);
  expect(client.texts(view, 'slot').slice(0, 4)).toEqual(['100', '5', '600', '17']);
  expect(client.texts(view, 'descLab').join()).toContain('赤壁火起');
  expect(client.texts(view, 'powerLab')).toEqual(['推荐战力:  40000', '推荐战力:  58000', '推荐战力:  76000']);
  // A fight leads back to its own realm, even if the player has looked at another meanwhile.
  realms.openFaSelUi(1);
  realms.challenge(gDgnBase(Type.fairyland).find((stage) => realmOfStage(stage.id) === 3)?.id ?? 0);
  // The stage belongs to realm 3 while realm 1 is selected. Realm 3 is open today, so refusalOf
  // doesn't hold turnBack up.
  realms.turnBack();
  await client.wait(500);
  expect(client.texts(view, 'titleLabel')).toEqual(['赤壁秘境']);
  realms.openFaMainUi();
  await client.wait(1000);
  backTo(doors);
  await client.tap(doors, 'backBtn');
  expect(isOpen('relicsAdvUi')).toBe(true);
});

test('秘境排行榜: the board counts the points, and names the reward of the rank', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  // The points must be on the server's board before the ranking is asked for.
  player.act((self) => realmBoard.set(self, 22));
  const { realms } = DailyDungeonCtrl.gInst();
  realms.openFaRaUi();
  await client.wait(500);
  expect(client.texts('faRankUi', 'own')).toContain('22');
  expect(client.texts('faRankUi', 'list_item2')).toContain('20');
  // The rewards open only when the player's rank has arrived, hence the wait.
  realms.openFaAwaUi();
  await client.wait(500);
  expect(client.texts('rankRwUi', 'myRewards')).toEqual(['160', '400']);
});

test('九州秘境: 探险 calls no longer than entries are free', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 75');
  // The adventure hub's other reason for a red dot is switched off, so the dot depends on the
  // realms alone.
  vi.spyOn(AdvCtrl.gInst(), 'getRed').mockReturnValue(false);
  const calls: boolean[] = [];
  // Without the privilege 2 entries are free: 2 > 1 lights the dot, 2 > 2 doesn't.
  for (const enter_count of [1, 2]) {
    await client.hearChanged(11004, { enter_count }, { type: Type.fairyland });
    calls.push(RedCtrl.gInst().getRedDotIsShow(buildingRedKey(EFuncType.adventure)));
  }
  expect(calls).toEqual([true, false]);
});

test('九州秘境: 探险 calls as soon as the realms open', () => {
  const client = new TestClient(new TestServer().enter());
  vi.spyOn(AdvCtrl.gInst(), 'getRed').mockReturnValue(false);
  // The commands run in order on one client. Level 74 is below EFunOpenLevel.fairyland, where
  // gFaRP returns false, and level 75 reaches it.
  const calls = ['设等级 74', '设等级 75'].map((command) => {
    client.command(command);
    return RedCtrl.gInst().getRedDotIsShow(buildingRedKey(EFuncType.adventure));
  });
  expect(calls).toEqual([false, true]);
});
