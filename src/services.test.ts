import { beforeAll, expect, test, vi } from 'vitest';
import { openPlace, type ViewId, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { VipUi } from '#recharge/vip/views/VipUi';
import { DAY } from '#server/core';
import { findAll } from '#test/support/page/find';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

// What the screens of the recharge, the rankings and the passes say and ask, on the whole client.
beforeAll(async () => {
  vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
  await TestClient.install();
});

const HALL = 'rechargeHallUi';
const REWARDS = 'backpackGetAwardTipsUi';

async function openTab(client: TestClient, tab: string): Promise<void> {
  await client.show(HALL);
  await client.tap({ path: 'tabList', text: tab }, HALL);
}

/** What the last tap has brought. */
function takeRewards(client: TestClient, view: ViewId): string[] {
  const texts = client.texts('', REWARDS);
  ViewMgr.gInst().closeExceptPointView(view);
  return texts;
}

/** Whether the city's button of an offer was last shown, and with a dot. */
function cityButton(id: EActivityId) {
  const [, isShown, { isRed } = {}] =
    vi.mocked(CityCtrl.gInst().setActivityBtn).mock.calls.findLast(([each]) => each === id) ?? [];
  return [isShown, isRed];
}

test('each tier of a first charge has days of its own, and a dot until they are taken', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 20', '开启活动 5501', '模拟后台充值 2');
  server.advance(DAY);
  const client = new TestClient(server.enter(), '模拟后台充值 5');
  for (const [view, button, ...rewards] of [
    ['rechargeSuperUi', EActivityId.firstCharge, '10.0万', '5.0万', '10'],
    ['xsscUi', EActivityId.citySc, '50.0万', '30.0万', '100'],
  ] as const) {
    for (const reward of rewards) {
      await client.show(view);
      expect(cityButton(button)).toEqual([true, true]);
      await client.tap('goBtn', view);
      expect(takeRewards(client, view)).toContain(reward);
    }
    expect(cityButton(button)).toEqual([true, false]);
    await client.show(view);
    expect(['moneyLab', 'goBtn'].flatMap((part) => client.texts(part, view))).toEqual(['已累充：228元', '明日再来']);
  }
});

test('all daily packs together cost less than one by one', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 60');
  await openTab(client, '每日礼包');
  expect(client.texts('', HALL)).toEqual(expect.arrayContaining(['原价：19', '现价：18']));
  await client.tap('qkBtn', HALL);
  expect(client.texts('packs_buyBtn', HALL)).toEqual(['售罄', '售罄', '售罄']);
  expect(player.role.money).toBe(18);
});

test('the daily first charge tells how much is missing', async () => {
  const VIEW = 'dailyRechargeUi';
  const server = new TestServer();
  server.enter('tester', '设等级 20', '模拟后台充值 1');
  server.advance(DAY);
  const client = new TestClient(server.enter(), '模拟后台充值 11');
  await client.show(VIEW);
  expect(client.texts('moneyBm', VIEW)).toEqual(['50']);
});

test('a growth pack that is free has a dot until it is taken, and what is sold comes last', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60', '一键全清元宝、铜钱', '模拟后台充值 1', '获得非绑元宝 178');
  server.advance(DAY);
  const player = server.enter();
  const client = new TestClient(player);
  const dots = () => findAll({ scope: HALL, path: 'packs_redImg' }).length;
  await openTab(client, '成长礼包');
  expect(dots()).toBe(1);
  for (const [pack, reward] of [
    [2, '名将令'],
    [1, '招募令'],
  ] as const) {
    await client.tap(`packs_item${pack}_buyBtn`, HALL);
    expect(takeRewards(client, HALL)).toContain(reward);
  }
  expect([dots(), player.role.gold]).toEqual([0, 60]);
  await openTab(client, '成长礼包');
  expect(client.texts('packs_item1', HALL)).toContain('累计充值30元（6/30）可购买');
});

test('a link to a privilege brings it into sight', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '模拟后台充值 73');
  openPlace('minePrivilege');
  await client.wait(1000);
  expect(client.texts('packs', HALL)).toEqual(expect.arrayContaining(['还有14天', '玉石开采特权', '68元']));
});

test('a fund pays today, each for itself, until its term ends', async () => {
  const VIEW = 'fundsUi';
  const server = new TestServer();
  const player = server.enter('tester', '激活月卡 2', '模拟后台充值 81', '模拟后台充值 82');
  for (const reward_id of [81001, 82001]) player.send(12304, { reward_id });
  server.advance(DAY);
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  expect(client.texts('periodLab', VIEW)).toEqual(['领取时间1月5日~2月18日']);
  for (const [fund, reward] of [
    ['超值基金', '5'],
    ['豪华基金', '10'],
  ]) {
    expect(cityButton(EActivityId.premiumFund)).toEqual([true, true]);
    await client.tap({ path: 'tabList', text: fund }, VIEW);
    await client.tap('getBtn', VIEW);
    expect(takeRewards(client, VIEW)).toContain(reward);
  }
  expect(cityButton(EActivityId.premiumFund)).toEqual([true, false]);
});

test('a VIP task is claimed by its own button, and the missing ones are told', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '模拟后台充值 1', '设VIP等级 1');
  ViewMgr.gInst().closeAllView();
  await client.open(new VipUi());
  await client.wait(1000);
  await client.tap('item4_getBtn');
  expect(client.texts()).toEqual(expect.arrayContaining(['1/3', '元宝x200']));
  await client.tap('guideGroup');
  expect(client.texts()).toContain('再完成2项任务，即可激活VIP2');
});

test('each pushed offer has its time and its price, and of several the shown one is bought', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20');
  for (const [offer, place, view, time, ...texts] of [
    [1702, 'giftOffer', 'songliGitUi', '1小时59分', '6元', '礼包价值:300元宝'],
    [15, 'oneYuanGift', 'oneGifUi', '23:59:', '      680'],
    [1101, 'pushedGift', 'rfmGifUi', '11:59:', '18元', '价值：90元', '500%+'],
  ] as const) {
    client.command(`推送礼包 ${offer}`);
    // Two of them have opened by themselves.
    ViewMgr.gInst().closeAllView();
    openPlace(place);
    await client.wait(1000);
    expect(client.texts('timeLab', view).join()).toContain(time);
    expect(client.texts('', view)).toEqual(expect.arrayContaining(texts));
  }
  client.command('推送礼包 1003');
  await client.tap('rightBtn', 'rfmGifUi');
  await client.tap('offer_buyBtn', 'rfmGifUi');
  expect([player.role.money, client.texts('offer_buyBtn', 'rfmGifUi')]).toEqual([30, ['128元']]);
});

test('a pass has a dot for its levels and one for its tasks, until both are claimed', async () => {
  const VIEW = 'achieveActUi';
  const LEVELS = '虎牢战令';
  const TASKS = '试炼挑战';
  const server = new TestServer();
  server.enter('tester', '设等级 20', '日常任务增加进度 3 15');
  server.advance(DAY);
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  const steps = [
    [LEVELS, 'steps_item1_normalItem', '2.0万'],
    [TASKS, 'tasks_item1_gainBtn'],
    [TASKS, 'giftBtn', '战令经验'],
    [LEVELS, 'steps_item3_getBtn', '100'],
  ] as const;
  for (const [tab, part, ...rewards] of steps) {
    if (part === 'giftBtn') {
      expect(client.redTabs(VIEW)).toEqual(['日常任务', '成就']);
      client.command('模拟后台充值 1301');
      takeRewards(client, VIEW);
    }
    expect(client.redTabs(VIEW)).toContain(tab);
    await client.tap({ path: 'tabList', text: tab }, VIEW);
    await client.tap(part, VIEW);
    expect(takeRewards(client, VIEW)).toEqual(expect.arrayContaining(rewards));
  }
  expect(client.redTabs(VIEW)).not.toContain(TASKS);
  await client.tap({ path: 'tabList', text: TASKS }, VIEW);
  expect(client.texts('timeLab', VIEW)).toEqual(['刷新时间：5天11小时']);
});

test('the last draws of the day can still be made', async () => {
  const VIEW = 'gALtUi';
  const client = new TestClient(new TestServer().enter(), '设等级 100', '获得物品 1000240 10', '设今日抽取次数 5 290');
  await client.show(VIEW);
  // Only one draw at a time is free.
  expect(['once', 'ten'].map((button) => client.texts(button, VIEW)[0])).toEqual(['本次免费', '10']);
  await client.tap('ten_btn', VIEW);
  expect(client.texts('capLab', VIEW).join()).toContain('300/300');
});

test('each board is asked for by its own type', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 1401', '开启活动 1501', '开启活动 2401');
  const titles: string[] = [];
  for (const type of Object.values(RankType)) {
    ViewMgr.gInst().closeAllView();
    RankCtrl.gInst().showRankView(type);
    await client.wait(500);
    // It comes with the answer.
    if (client.texts('own').length > 0) titles.push(...client.texts('titleLabel'));
    if (type === RankType.kfHeroTop) expect(client.texts('first').at(-1)).toMatch(/^战力：[1-9]/);
  }
  // biome-ignore format: a table
  expect(titles.map((title) => title.replace(/(排行)?榜$/, ''))).toEqual([
    '战力', '征战', '过关斩将', '守卫荆州', '军团', '竞技场', '征收', '群雄逐鹿', '速战', '游历', '单骑救主', '皇陵', '跨服武将', '跨服神器',
  ]);
});
