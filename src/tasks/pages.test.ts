import { beforeAll, expect, test, vi } from 'vitest';
import type { FightRecord } from '#fight/record';
import { openPlace, type Place, type ViewId, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { verdictPicture } from '#kit/replay/Versus';
import { DAY } from '#server/core';
import { entriesOf } from '#server/items/bag';
import { sheetOf } from '#server/settings/survey';
import { did } from '#server/tasks/deeds';
import { ChatChannel } from '#social/chat/MsgEumn';
import { VdoCtrl } from '#social/replays/VdoCtrl';
import { findAll, textsIn } from '#test/support/page/find';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { Image } from '#ui';
import type { CountedDeed } from './deeds';
import { returnTasks } from './returning/tables';

// The pages of the social features and the settings are here, too, since loading the client takes long.
beforeAll(async () => {
  vi.spyOn(CityCtrl.gInst(), 'setActBtnRed');
  await TestClient.install();
});

const [TASKS, WELFARE, FRIENDS, HALL] = ['achieveActUi', 'welfareUi', 'friendSystemUi', 'vdoMainUi'] as const;

// biome-ignore format: a table
const CLAIMS: [view: ViewId, tab: string, earn: string[], ...take: string[]][] = [
  [TASKS, '日常任务', [], 'tasks_item1_gainBtn'],
  [TASKS, '成就', [], 'achievements_item1_gainBtn'],
  [TASKS, '虎牢战令', [], 'steps_item1_normalItem'],
  [TASKS, '试炼挑战', ['日常任务增加进度 3 15'], 'tasks_item1_gainBtn'],
  [WELFARE, '签到', [], 'itemGroup_item1'],
  [WELFARE, '月卡', ['激活月卡 1'], 'cards_item2_getBtn'],
  [WELFARE, '成长基金', ['模拟后台充值 51'], 'rewards_item1_gainBtn', 'rewards_item2_gainBtn', 'rewards_item1_gainBtn'],
  [FRIENDS, '申请列表', [], 'refuseAllBtn'],
];

test.each(CLAIMS)('%s: %s has a dot while something waits there', async (view, tab, earn, ...take) => {
  const client = new TestClient(new TestServer().enter(), '设等级 19');
  await client.show(view);
  if (earn.length > 0) expect(client.redTabs(view)).not.toContain(tab);
  client.command(...earn);
  await client.tap({ path: 'tabList', text: tab }, view);
  for (const part of take) {
    expect(client.redTabs(view), `before ${part}`).toContain(tab);
    await client.tap(part, view);
    await client.wait(2000, 500);
    ViewMgr.gInst().closeExceptPointView(view);
  }
  expect(client.redTabs(view)).not.toContain(tab);
});

test('twenty targets open the first box', async () => {
  const VIEW = 'seTgtUi';
  const server = new TestServer();
  server.enter('tester', '设等级 75', '主线关卡跳关 100');
  server.advance(3 * DAY);
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  expect(client.texts('numLab', VIEW)).toEqual(['20']);
  await client.tap('box1', VIEW);
  expect(client.texts('', 'backpackGetAwardTipsUi')).toContain('200');
});

test('a returning player opens the box of all tasks, and sees which day comes next', async () => {
  const VIEW = 'backRwd';
  const client = new TestClient(new TestServer().enter(), '设等级 30', '开启回归活动');
  client.act((player) => {
    for (const { deed, target } of returnTasks.rows()) did(player, deed as CountedDeed, target);
  });
  await client.show(VIEW);
  await client.tap('giftBtn', VIEW);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect(client.texts('countLab', VIEW)).toEqual(['6/6']);
  await client.tap('box1', VIEW);
  expect(client.texts('', 'backpackGetAwardTipsUi')).toContain('5星名将自选箱');
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('login_gainBtn', VIEW);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect(client.texts('login', VIEW)).toContain('登陆天数（1/2）');
});

test('friends who are here come first, then those who have left last', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show(FRIENDS);
  expect(client.texts('onlineLabel', FRIENDS)).toEqual(['在线', '离线1小时', '离线1小时', '离线2小时', '离线3小时']);
});

// biome-ignore format: a table
const PLACES: [place: Place, mark: string][] = [
  ['tasks', '每日登录'], ['battlePass', '战令等级：1'], ['signIn', '连续签到'], ['monthCard', '每日可领'], ['weekGifts', '招兵礼包'],
  ['growthFund', '达到1级可领取'], ['sevenLogin', '十连招募'], ['citySignIn', '签到有礼'], ['sevenTargets', '七日目标'],
  ['returnRewards', '回归有礼'], ['friends', '好友数量：8/100'], ['mail', '未读邮件：2'], ['replayHall', '录像馆'],
  ['chat', '点击输入'], ['privateChat', '主公，还没有私聊的好友哦~'],
];

test('each place is its own page, and so is each button of the own card', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启回归活动', '开启活动 5301');
  for (const [place, mark] of PLACES) {
    ViewMgr.gInst().closeAllView();
    openPlace(place);
    await client.wait(500);
    expect(client.texts(), place).toContain(mark);
  }
  for (const [button, mark] of [
    ['changeFigureBtn', '解锁条件'],
    ['changeTitleBtn', '主公达到20级'],
  ] as const) {
    await client.show('settingUi');
    await client.tap(button, 'settingUi');
    expect(client.texts('', 'changeLookUi'), button).toContain(mark);
  }
});

test('a record is shared in the chosen channel', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  for (const button of ['worldBtn', 'crossBtn']) {
    await client.show(HALL);
    await client.tap('item1_shareBtn', HALL);
    await client.tap(button, 'vdoChat');
    await client.wait(11_000, 1000);
  }
  const said = player.request(10413).arr1.filter(({ rid }) => rid.dataNum === player.role.rid);
  expect(said.map(({ channel }) => channel)).toEqual([ChatChannel.World, ChatChannel.MixWorld]);
});

test('a letter calls until it is read, and one with a reward until that is claimed', async () => {
  const [MAILS, MAIL] = ['emailUi', 'emailInfoUi'] as const;
  const isLit = () =>
    vi.mocked(CityCtrl.gInst().setActBtnRed).mock.calls.findLast(([id]) => id === EActType.email)?.[1];
  const client = new TestClient(new TestServer().enter(), '清空邮件', '邮件发送测试 问候 无事');
  expect(isLit()).toBe(true);
  await client.show(MAILS);
  await client.tap({ text: '问候' }, MAILS);
  expect(isLit()).toBe(false);
  client.command('邮件发送测试');
  await client.show(MAILS);
  await client.wait(2000, 500);
  await client.tap({ text: '军情急报' }, MAILS);
  expect(isLit()).toBe(true);
  await client.tap('claimBtn', MAIL);
  expect(isLit()).toBe(false);
});

test('a replay names its winner', async () => {
  const client = new TestClient(new TestServer().enter());
  const sides = ['甲', '乙'].map((name) => ({ name, looks: [] }));
  for (const [result, winner] of [
    [1, '甲'],
    [2, '乙'],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    VdoCtrl.gInst().opRslt({ result, role_list: sides } as unknown as FightRecord);
    await client.wait(500);
    const won = findAll({ scope: 'vdoRslt', path: 'resultImg' }).find(
      (object) => object instanceof Image && object.source === verdictPicture(true),
    );
    expect(textsIn(won!.parent!)).toEqual([winner]);
  }
});

test('the open packets come first, the newest before the others', async () => {
  const VIEW = 'chatHBMain';
  const server = new TestServer();
  const player = server.enter('tester', '设等级 30', '获得物品 27000020 2');
  for (const mark of ['甲', '乙']) {
    const item_id = player.act((self) => entriesOf(self).find(({ base_id }) => base_id === 27000020)?.id ?? 0);
    player.send(31704, { item_id, mark });
  }
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  const greetings = () => client.texts('descLabel', VIEW);
  expect(greetings()).toEqual(['乙', '恭喜发财，大吉大利', '甲']);
  await client.tap('packets_item1', VIEW);
  expect(greetings()).toEqual(['恭喜发财，大吉大利', '甲']);
});

test('the questionnaire hands in what was chosen', async () => {
  const VIEW = 'surveyUi';
  const player = new TestServer().enter();
  const client = new TestClient(player);
  await client.show(VIEW);
  await client.tap('startBtn', VIEW);
  for (const choice of [[2], [3, 2, 1, 2], [], []]) {
    for (const option of choice) await client.tap(`options_item${option}`, VIEW);
    await client.tap('nextBtn', VIEW);
  }
  expect(player.act(sheetOf).answers).toEqual(['2', '1,3', '', '']);
});
