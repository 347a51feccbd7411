/*
 * Plays through screens of the recharge, the passes, the draws and the rankings, and then tries
 * the shared widgets by themselves. A test of a screen prepares a player on a `TestServer` with
 * commands, often lets a day pass and enters again, and hands that player to a `TestClient`,
 * through which it taps and reads texts, dots and pictures. The managers are single instances that
 * outlive a test, so many tests first close all views. The widget tests put a bare piece on the
 * stage, fill it, read it and destroy it.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { stage } from '#engine';
import { assign } from '#engine/assign';
import { GlobalCtrl, IEquipAttrType, openPlace, type ViewId, ViewMgr, type VRdBase, type Widget } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId, EActType } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { ItemGroup, SpecialItem } from '#items/PropsConst';
import { type Amount, itemConfigs } from '#items/tables';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { chestPicture } from '#kit/claim/chests';
import { DayCell } from '#kit/claim/DayCell';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { DrawButton } from '#kit/draw/DrawButton';
import { sectionsOf, showOdds } from '#kit/draw/odds';
import { type Draw, requestDraw } from '#kit/draw/requestDraw';
import { ExchangeCell, ExchangeRow } from '#kit/exchange/ExchangeRows';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import { askQuantity, type ExchangeGoods, offerExchange } from '#kit/exchange/offers';
import { DayLogRow } from '#kit/log/DayLogRow';
import { FightLogRow } from '#kit/log/FightLogRow';
import { ModeCard } from '#kit/menu/ModeCard';
import { OpponentCard } from '#kit/opponent/OpponentCard';
import { OpponentDetail } from '#kit/opponent/OpponentDetail';
import { OpponentRow } from '#kit/opponent/OpponentRow';
import { PaidPackRow } from '#kit/pack/PaidPackRow';
import { LineUpPreview } from '#kit/player/LineUpPreview';
import { PlayerPodium } from '#kit/player/PlayerPodium';
import { rankRewards } from '#kit/rank/bands';
import { FirstPlace } from '#kit/rank/FirstPlace';
import { RankItem } from '#kit/rank/RankEntry';
import { RankList } from '#kit/rank/RankList';
import { RankMark } from '#kit/rank/RankMark';
import { ReplayRow } from '#kit/replay/ReplayRow';
import { verdictPicture } from '#kit/replay/Versus';
import { AdvRsltRndr } from '#kit/rewards/AdvRsltRndr';
import { offerTry } from '#kit/tries/offerTry';
import { TriesPlate } from '#kit/tries/TriesPlate';
import { FREE_TRY_TIP } from '#kit/tries/tryRules';
import { lookType, Title } from '#looks/lookIds';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { CROSS_BOARDS, RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { VipUi } from '#recharge/vip/views/VipUi';
import { DAY } from '#server/core';
import { blank } from '#server/core/messages';
import { did } from '#server/tasks/deeds';
import { EShowType } from '#shop/recruit/RecruitConst';
import { find, findAll, textsIn } from '#test/support/page/find';
import { iconsIn, isShown, pictureOf, takeGoods } from '#test/support/shown';
import { looksOf } from '#test/support/staleRows';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { type CheckBox, Image, type Label } from '#ui';

// What the screens of the recharge, the rankings and the passes say and ask, on the whole client.
beforeAll(async () => {
  // Both methods are watched and still do their work. `cityButton` and `isMarked` read the
  // recorded calls, so the city's buttons can be checked while other views are open.
  vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
  vi.spyOn(CityCtrl.gInst(), 'setActBtnRed');
  await TestClient.install();
});

const HALL = 'rechargeHallUi';
const REWARDS = 'backpackGetAwardTipsUi';

async function openTab(client: TestClient, tab: string): Promise<void> {
  // The hall is shown anew on each call. Tests use that to look at a list again after a purchase,
  // when what is sold has moved to the end.
  await client.show(HALL);
  await client.tap({ path: 'tabList', text: tab }, HALL);
}

/** What the last tap has brought. */
function takeRewards(client: TestClient, view: ViewId): string[] {
  // The texts have to be read first: the next line closes the dialog and leaves `view` open for
  // the rest of the test.
  const texts = client.texts('', REWARDS);
  ViewMgr.gInst().closeExceptPointView(view);
  return texts;
}

/** Whether the city's button of an offer was last shown, and with a dot. */
function cityButton(id: EActivityId) {
  // The latest call for this button counts, whatever was said of it before. Without a call both
  // values are undefined, so an expectation of `[true, false]` fails instead of passing by chance.
  const [, isShown, { isRed } = {}] =
    vi.mocked(CityCtrl.gInst().setActivityBtn).mock.calls.findLast(([each]) => each === id) ?? [];
  return [isShown, isRed];
}

const isMarked = (id: EActType) =>
  vi.mocked(CityCtrl.gInst().setActBtnRed).mock.calls.findLast(([each]) => each === id)?.[1];

test('each tier of a first charge has days of its own, and a dot until they are taken', async () => {
  const server = new TestServer();
  server.advance(14 * DAY);
  server.enter('tester', '设等级 20', '模拟后台充值 2');
  server.advance(DAY);
  // The recharges lie a day apart. That is why the first view has three claims: two days of the
  // tier of 6 yuan, reached yesterday, and the first day of the tier of 100, reached today.
  const client = new TestClient(server.enter(), '模拟后台充值 5');
  for (const [view, button, ...rewards] of [
    ['rechargeSuperUi', EActivityId.firstCharge, '10.0万', '5.0万', '10'],
    ['xsscUi', EActivityId.citySc, '50.0万', '30.0万', '100'],
  ] as const) {
    for (const reward of rewards) {
      await client.show(view);
      expect(cityButton(button)).toEqual([true, true]);
      // A tap in vain must not use up the claim: the very next tap still has to bring the reward.
      await tapInVain(client, view, 'goBtn');
      await client.tap('goBtn', view);
      expect(takeRewards(client, view)).toContain(reward);
    }
    // With everything taken the button stays in the city, as there is more to come tomorrow, but
    // its dot is gone.
    expect(cityButton(button)).toEqual([true, false]);
    await client.show(view);
    expect(['moneyLab', 'goBtn'].flatMap((part) => client.texts(part, view))).toEqual(['已累充：228元', '明日再来']);
  }
  expect(client.texts('timeLab', 'xsscUi')).toEqual(['活动时间：2026-01-19-2026-01-25']);
});

test('all daily packs together cost less than one by one', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 60');
  await openTab(client, '每日礼包');
  expect(client.texts('', HALL)).toEqual(expect.arrayContaining(['原价：19', '现价：18']));
  await client.tap('qkBtn', HALL);
  expect(client.texts('packs_buyBtn', HALL)).toEqual(['售罄', '售罄', '售罄']);
  // The packs cost 19 yuan one by one and 18 together, so 18 shows that the joint product was paid
  // and not the three packs.
  expect(player.role.money).toBe(18);

  // A channel's own kit is asked for the same product.
  const platform = PlatformMgr.gInst();
  // Each replacement lasts for one call. `pay` does nothing, so the money stays at 18, and its
  // recorded argument shows that product 3 was asked for.
  const pay = vi.spyOn(platform, 'pay').mockReturnValueOnce(undefined);
  vi.spyOn(platform, 'isOutside').mockReturnValueOnce(true);
  await openTab(client, '元宝充值');
  await client.tap('viewGroup_item3_buyBtn', HALL);
  expect([pay.mock.lastCall, player.role.money]).toEqual([[3], 18]);
});

test('the daily first charge tells how much is missing', async () => {
  const VIEW = 'dailyRechargeUi';
  const server = new TestServer();
  // This recharge falls on the day before. The text below speaks of today alone and still finds 50
  // missing.
  server.enter('tester', '设等级 20', '模拟后台充值 1');
  server.advance(DAY);
  const client = new TestClient(server.enter(), '模拟后台充值 11');
  await client.show(VIEW);
  const told = () => client.texts('', VIEW).join(' ');
  expect(told()).toBe('今日再充值 50 即可领取 2 50 5.0万 前往充值 每日充值');
  expect(await client.ways(VIEW, 'waitBtn')).toEqual([HALL]);
  client.command('模拟后台充值 1');
  takeRewards(client, VIEW);
  expect(told()).toBe('今日再充值 0 即可领取 2 50 5.0万 领取奖励 每日充值');
  // The button has just come up under the finger.
  await client.wait(1000);
  await takeGoods(client, VIEW, 'getBtn');
  expect(ViewMgr.gInst().viewIsVisible(VIEW)).toBe(false);
});

test('a growth pack that is free has a dot until it is taken, and what is sold comes last', async () => {
  const server = new TestServer();
  // The purse is emptied first, so that the gold at the end depends on the amounts given here and
  // not on what a new player owns.
  server.enter('tester', '设等级 60', '一键全清元宝、铜钱', '模拟后台充值 1', '获得非绑元宝 178');
  server.advance(DAY);
  const player = server.enter();
  const client = new TestClient(player);
  const dots = () => findAll({ scope: HALL, path: 'packs_redImg' }).length;
  await openTab(client, '成长礼包');
  expect(dots()).toBe(1);
  // Pack 2 is taken before pack 1, so the second tap finds its pack even if a sold one moves to
  // the end of the list at once.
  for (const [pack, reward] of [
    [2, '名将令'],
    [1, '招募令'],
  ] as const) {
    await takeGoods(client, HALL, `packs_item${pack}_buyBtn`);
    expect(takeRewards(client, HALL)).toContain(reward);
  }
  expect([dots(), player.role.gold]).toEqual([0, 60]);
  // Opened again, the list begins with a pack that is not yet bought. It counts the recharge of
  // the day before: 6 of the 30 yuan it wants.
  await openTab(client, '成长礼包');
  expect(client.texts('packs_item1', HALL)).toContain('累计充值30元（6/30）可购买');
});

test('a link to a privilege brings it into sight', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '模拟后台充值 73');
  // The place names a privilege and not a tab. The wait covers the opening of the hall and the way
  // to the pack in its list.
  openPlace('minePrivilege');
  await client.wait(1000);
  expect(client.texts('packs', HALL)).toEqual(expect.arrayContaining(['还有14天', '玉石开采特权', '68元']));
});

test('a fund pays today, each for itself, until its term ends', async () => {
  const VIEW = 'fundsUi';
  const server = new TestServer();
  const player = server.enter('tester', '激活月卡 2', '模拟后台充值 81', '模拟后台充值 82');
  // The rewards of the first day are claimed past the screens, so that after the day has passed
  // each fund has one claim left, that of day 2.
  for (const reward_id of [81001, 82001]) player.send(12304, { reward_id });
  server.advance(DAY);
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  expect(client.redTabs(VIEW)).toEqual(['超值基金', '豪华基金']);
  for (const [fund, reward] of [
    ['超值基金', '5'],
    ['豪华基金', '10'],
  ]) {
    // On the second round one fund has already paid. The city's dot has to stay for the other, and
    // goes out after both.
    expect(cityButton(EActivityId.premiumFund)).toEqual([true, true]);
    await client.tap({ path: 'tabList', text: fund }, VIEW);
    await takeGoods(client, VIEW, 'getBtn');
    expect(takeRewards(client, VIEW)).toContain(reward);
  }
  expect([client.redTabs(VIEW), cityButton(EActivityId.premiumFund)]).toEqual([[], [true, false]]);
  expect(client.texts('', VIEW).slice(0, -3).join(' ')).toBe(
    '大奖预览 全部奖励 累计2天 10 名将令 累计3天 1888 元宝 累计7天 100 5星随机碎片 累计14天 8 招贤令 累计21天 5星名将自选箱 ' +
      '累计28天 300 神兵精铁 累计29天 2 5星名将自选箱 10 当前累计：2天 领取时间1月5日~2月18日 已领取',
  );
});

test('a VIP task is claimed by its own button, and the missing ones are told', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20', '模拟后台充值 1', '设VIP等级 1');
  ViewMgr.gInst().closeAllView();
  await client.open(new VipUi());
  await client.wait(1000);
  const [task] = player.request(12401).task_list;
  // A refusal for the first task arrives before the tap on the fourth. It must leave the first one
  // with its button, as the texts below show.
  client.act((self) => self.send(12403, { ...blank(12403), task_id: task?.task_id ?? 0, msg: '拒绝' }));
  await client.tap('item4_getBtn');
  // The tap on item 4 claims that task alone: it loses its button, while item 1, also complete at
  // 12/12, still offers 领取.
  expect([1, 2, 3, 4].map((task) => client.texts(`item${task}`).join(' '))).toEqual([
    '主公等级(12/12) 100 领取',
    '通关主线(0/10) 8000 前往',
    '招募武将(0/5) 前往',
    '累计充值(6/6) 200',
  ]);
  // The deed is done on the server, past the screen. The open list has to follow by itself.
  client.act((player) => did(player, 'recruit', 5));
  expect(client.texts('item3')).toEqual(['招募武将(5/5)', '领取']);
  expect(client.texts()).toEqual(expect.arrayContaining(['1/3', '元宝x200']));
  await client.tap('guideGroup');
  // One of the three tasks needed is claimed, so two remain.
  expect(client.texts()).toContain('再完成2项任务，即可激活VIP2');
  const dot = vi.spyOn(MainCtrl.gInst(), 'setFuncRedPointVisible');
  await client.tap('item1_getBtn');
  // Item 3 is complete but not yet claimed, so the dot has to stay after item 1 has been taken.
  expect(dot).toHaveBeenLastCalledWith(funcGroup.vip, true);
});

test('each pushed offer has its time and its price, and of several the shown one is bought', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20', '获得非绑元宝 680');
  // A row holds the number for the command, the place that opens the offer, its view, the start of
  // its time, its goods, and texts that must appear. The times stop before the seconds, which run
  // on while the test waits.
  for (const [offer, place, view, time, goods, ...texts] of [
    [1702, 'giftOffer', 'songliGitUi', '1小时59分', '60 3.0万 6.0万', '6元', '礼包价值:300元宝', '洛阳商队'],
    [15, 'oneYuanGift', 'oneGifUi', '23:59:', '4 30 300', '      680', '前往充值'],
    [1101, 'pushedGift', 'rfmGifUi', '11:59:', '180 3 4.9万 144', '18元', '价值：90元', '500%+'],
  ] as const) {
    client.command(`推送礼包 ${offer}`);
    // Two of them have opened by themselves.
    ViewMgr.gInst().closeAllView();
    openPlace(place);
    await client.wait(1000);
    expect(client.texts('timeLab', view).join()).toContain(time);
    expect(client.texts('', view)).toEqual(expect.arrayContaining(texts));
    expect(client.texts('goods', view).join(' ')).toBe(goods);
    if (view === 'oneGifUi') expect(await client.ways(view, 'linkLab')).toEqual([HALL]);
    // The offer of the last row is left unbought, so it is still there when two more are pushed
    // into the same view.
    if (view !== 'rfmGifUi') await takeGoods(client, view, 'offer_buyBtn');
  }
  client.command('推送礼包 1003', '推送礼包 1004');
  // Two steps to the right and one to the left leave the view on another offer than the one it
  // stood on, so the purchase below can't succeed by taking a fixed one.
  for (const button of ['rightBtn', 'rightBtn', 'leftBtn']) await client.tap(button, 'rfmGifUi');
  // Another comes while one is looked at.
  client.command('推送礼包 1002');
  await takeGoods(client, 'rfmGifUi', 'offer_buyBtn');
  // 6 yuan for the offer of the first row and 30 for the one that was shown make 36; the one for
  // 680 was paid in gold. The view then goes on to an offer of 68 yuan.
  expect([player.role.money, client.texts('offer_buyBtn', 'rfmGifUi')]).toEqual([36, ['68元']]);
  // `DAY` counts seconds and `wait` milliseconds. Twelve hours are enough, as the time of such an
  // offer began at 11:59.
  await client.wait((DAY / 2) * 1000, 3_600_000);
  expect(client.texts('offer_buyBtn', 'rfmGifUi')).toEqual(['活动已结束']);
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
  // Each step names the tab, the part to tap and the rewards to expect. The task lists none, so
  // `rewards` is empty there and `arrayContaining([])` holds whatever the dialog says.
  const steps = [
    [LEVELS, 'steps_item1_normalItem', '2.0万'],
    [TASKS, 'tasks_item1_gainBtn'],
    [TASKS, 'giftBtn', '战令经验'],
    [LEVELS, 'steps_item3_getBtn', '100'],
  ] as const;
  for (const [tab, part, ...rewards] of steps) {
    // The first two steps have used up the claims, and both tabs have lost their dots. The
    // recharge 1301 opens more to claim, which has to bring the dot back.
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
  const server = new TestServer();
  const player = server.enter('tester', '设等级 100', '获得非绑元宝 3000');
  for (let search = 0; search < 3; search++) player.send(31402, { type: 1, times: 1 });
  // With 290 of the day's 300 draws made, ten more just fit: 290 + 10 = 300.
  const client = new TestClient(server.enter(), '设今日抽取次数 5 290');
  // The price is the first text of each button. It is read three times, as the recharge 74 takes a
  // fifth off ten draws, from 2000 to 1600, and lets the single one cost a compass instead of 220
  // gold.
  const prices = () => ['once', 'ten'].map((button) => client.texts(button, VIEW)[0]);
  await client.show(VIEW);
  const before = [prices()];
  client.command('模拟后台充值 74');
  before.push(prices());
  await client.wait(13 * 3_600_000, 3_600_000);
  // The privilege came with a compass. Only one draw at a time is free.
  expect([...before, prices()]).toEqual([
    ['220', '2000'],
    ['1', '1600'],
    ['本次免费', '1600'],
  ]);
  expect(client.texts('ten', VIEW)).toEqual(['1600', '8折', '搜寻10次']);
  // By then the idle gains are full, which a dialog says.
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('addBtn', VIEW);
  const [ticket] = client.texts('nameLabel', 'backpackNormalItemTips');
  expect(ticket).toBe(itemConfigs.row(SpecialItem.BASE_ID_GODANIMAL_LOTTO_ID)?.name);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('ten_btn', VIEW);
  await client.tap('confirmBtn', 'recruitTipsUi');
  expect(client.texts('capLab', VIEW).join()).toContain('300/300');
});

test('each board is asked for by its own type', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 1401', '开启活动 1501', '开启活动 2401');
  // A title is noted only for a board whose own line is shown. Before the comparison the endings 榜
  // and 排行榜 are cut off, so 战力榜 and 战力排行榜 would both read 战力.
  const titles: string[] = [];
  for (const type of Object.values(RankType)) {
    ViewMgr.gInst().closeAllView();
    RankCtrl.gInst().showRankView(type);
    await client.wait(500);
    // It comes with the answer.
    if (client.texts('own').length > 0) titles.push(...client.texts('titleLabel'));
    if (type === RankType.kfHeroTop) expect(client.texts('first').at(-1)).toMatch(/^战力：[1-9]/);
  }
  // One that had to be asked for opens once, and not whenever it comes.
  RankCtrl.gInst().model.rankDataDic.clear();
  // With the stored boards cleared, `showRankView` can't open at once and has to wait for the
  // server. The request by `send15001` below gets the same kind of answer, but without a wish to
  // show it.
  RankCtrl.gInst().showRankView(RankType.fc);
  await client.wait(250);
  const isOpen = () => ViewMgr.gInst().viewIsVisible('rankFcUi');
  const seen = [isOpen()];
  ViewMgr.gInst().closeAllView();
  RankCtrl.gInst().send15001(RankType.fc);
  await client.wait(250);
  expect([...seen, isOpen()]).toEqual([true, false]);
  // Nobody has entered it yet.
  client.act((player) => player.send(15001, { ...blank(15001), type: RankType.fc }));
  // The request is swallowed, so the server doesn't answer with its real board, and the blank
  // answer sent by hand in the next step is what the screen gets.
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  RankCtrl.gInst().showRankView(RankType.fc);
  client.act((player) => player.send(15001, { ...blank(15001), type: RankType.fc }));
  await client.wait(250);
  expect([isOpen(), client.texts().includes('排行榜数据为空')]).toEqual([false, true]);
  // biome-ignore format: a table
  expect(titles.map((title) => title.replace(/(排行)?榜$/, ''))).toEqual([
    '战力', '征战', '过关斩将', '守卫荆州', '军团', '竞技场', '征收', '群雄逐鹿', '速战', '游历', '单骑救主', '皇陵', '跨服武将', '跨服神器',
  ]);
});

test('the recharge hall tells what each pack is worth, and how many are left', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '获得非绑元宝 3000');
  const row = (part: string) => client.texts(part, HALL);
  // A purchase in the pack lists goes through `takeGoods`, others through a plain tap. The default
  // follows the path, and a pack without goods to compare, such as the privilege, has to pass
  // `false`.
  const buy = async (part: string, givesWhatItShows = part.startsWith('packs')) => {
    if (givesWhatItShows) await takeGoods(client, HALL, part);
    else await client.tap(part, HALL);
    takeRewards(client, HALL);
    await client.wait(500);
  };
  // Who wants to recharge is shown the value shop first, while there is one.
  openPlace('recharge');
  await client.wait(1000);
  expect(row('packs_item1')).toContain('初出茅庐礼包');
  await openTab(client, '新服限购');
  await buy('packs_item2_buyBtn');
  expect(row('packs_item3')).toEqual(expect.arrayContaining(['招兵买马礼包', '价值：180元', '限购2个(0/2)', '30元']));
  expect(row('packs_item2')).toContain('限购2个(1/2)');
  await openTab(client, '元宝充值');
  await buy('viewGroup_item2_buyBtn');
  // The first purchase of a product is doubled. Item 1, still unbought, adds 60 to its 60 and has
  // the mark 首充双倍; item 2 has been bought and adds 58 to its 300, without the mark.
  expect([row('viewGroup_item1'), row('viewGroup_item2')]).toEqual([
    ['60', '另赠60元宝', '6元', '首充双倍'],
    ['300', '另赠58元宝', '30元'],
  ]);
  await openTab(client, '特权商城');
  expect(client.redTabs(HALL)).toEqual(['每日礼包', '成长礼包']);
  const PRIVILEGE = ['游历特权', '永久限购', '游历每日多2次免费刷新'];
  expect(row('packs_item3')).toEqual(expect.arrayContaining([...PRIVILEGE, '      500']));
  await buy('packs_item3_buyBtn', false);
  expect(row('packs_item3')).toEqual(expect.arrayContaining([...PRIVILEGE, '已拥有']));
  expect(findAll({ scope: HALL, path: 'packs_item3_goldImg' })).toEqual([]);
  await openTab(client, '每日礼包');
  expect(findAll({ scope: HALL, path: 'packs_doubleGroup' })).toHaveLength(3);
  await buy('dayBtn');
  expect(client.redTabs(HALL)).toEqual(['成长礼包']);
  await buy('packs_item2_buyBtn');
  expect(row('packs_limitLab')).toEqual(['剩余：1', '剩余：0', '剩余：1']);
  await openTab(client, '新服限购');
  // The purchases so far don't suffice for this offer. Pack 1 and two of pack 4 complete it, and
  // then the city's button gets its dot.
  expect(cityButton(EActivityId.dbGift)).toEqual([true, false]);
  for (const pack of [1, 4, 4]) await buy(`packs_item${pack}_buyBtn`);
  expect(cityButton(EActivityId.dbGift)).toEqual([true, true]);
  await openTab(client, '新服限购');
  expect(row('packs_item1')).toContain('厉兵秣马礼包');
  await client.show('dbGiftUi');
  expect(client.texts('', 'dbGiftUi').join(' ')).toBe(
    '查看 战斗演示 648 50 5 500 剩余时间：6天11小时 领取奖励 惊喜礼包',
  );
  expect(await client.ways('dbGiftUi', 'lookBtn')).toEqual(['heroHandBookMainUi']);
});

test('the first charge turns to the tier that is next, and says what it still wants', async () => {
  const VIEW = 'rechargeSuperUi';
  const client = new TestClient(new TestServer().enter(), '设等级 20');
  // The sum paid so far and the caption of the button. Together with `marks` they tell three
  // states apart: to be claimed, come again tomorrow, and not yet reached.
  const told = () => ['moneyLab', 'goBtn'].flatMap((part) => client.texts(part, VIEW));
  /** The days that are ticked off, and the tabs with a dot. */
  const marks = () => ['getImg', 'tabGroup_redDot'].map((path) => findAll({ scope: VIEW, path }).length);
  await client.show(VIEW);
  expect(client.texts('', VIEW).join(' ')).toBe(
    '查看 战斗演示 累充6元 累充100元 第1天 50 10.0万 第2天 3 5.0万 第3天 288 200 已累充：0元 前往充值 首充豪礼',
  );
  await client.tap({ path: 'tabGroup', text: '累充100元' }, VIEW);
  expect(client.texts('day1', VIEW)).toEqual(['第1天', '50', '10']);
  // The view goes back to the smaller tier before the recharge, whose 6 yuan reach exactly that
  // one.
  await client.tap({ path: 'tabGroup', text: '累充6元' }, VIEW);
  client.command('模拟后台充值 1');
  takeRewards(client, VIEW);
  expect([told(), marks()]).toEqual([
    ['已累充：6元', '领取奖励'],
    [0, 1],
  ]);
  expect(cityButton(EActivityId.dailyRecharge)).toEqual([true, true]);
  await client.tap('goBtn', VIEW);
  takeRewards(client, VIEW);
  // Right after the claim the view stays on the same tier, with one day ticked off. It turns to
  // the next when it is shown again, and there the button asks for a recharge, as 6 of 100 yuan
  // are not enough.
  expect([told(), marks()]).toEqual([
    ['已累充：6元', '明日再来'],
    [1, 0],
  ]);
  await client.show(VIEW);
  expect([told(), marks()]).toEqual([
    ['已累充：6元', '前往充值'],
    [0, 0],
  ]);
  expect(await client.ways(VIEW, 'lookBtn', 'goBtn')).toEqual(['heroHandBookMainUi', HALL]);
});

test('a fund of the new form pays each day that has come', async () => {
  const VIEW = 'fundsUi';
  const server = new TestServer();
  // This long after the start the server sells the fund in its new form, which names its term,
  // 第1期, and has an entry for each day.
  server.advance(46 * DAY);
  const buyer = server.enter('tester', '激活月卡 2', '模拟后台充值 81');
  expect(buyer.role.money).toBe(128);
  server.advance(DAY);
  const client = new TestClient(server.enter());
  const days = () => client.texts('days_dayLab', VIEW).slice(0, 3);
  await client.show(VIEW);
  expect([client.texts('termLab', VIEW), days()]).toEqual([['第1期'], ['可领取', '可领取', '第3天']]);
  // Day 2 is claimed before day 1. Each day stands by itself, so day 1 has to stay claimable.
  await takeGoods(client, VIEW, 'days_item2');
  expect(takeRewards(client, VIEW)).toContain('名将令');
  expect(days()).toEqual(['可领取', '第2天', '第3天']);
  await client.tap({ path: 'tabList', text: '豪华基金' }, VIEW);
  // This fund was not bought. It shows the condition and the price, while the group of the claims
  // is hidden and gives no texts.
  expect([days()[0], client.texts('buyGroup', VIEW), client.texts('claimGroup', VIEW)]).toEqual([
    '累计1天',
    ['持有至尊月卡即可购买，连领20天', '328元'],
    [],
  ]);
});

test('the VIP screen marks what is new at a level, and turns to its neighbours', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '设VIP等级 1');
  ViewMgr.gInst().closeAllView();
  await client.open(new VipUi());
  await client.wait(1500);
  const fresh = () => findAll({ scope: 'stage', path: 'newFlag' }).length;
  const offices = [client.texts('officeLab'), fresh()];
  const title = pictureOf('stage', 'titleImg');
  await client.tap('leftBtn');
  await client.wait(1000);
  // One step to the left the office changes from 县尉 to 亭长, and three things are marked as new
  // instead of two. The first page had to be read before the tap, as the helpers see what is on
  // the stage at that moment.
  expect([offices, client.texts('officeLab'), fresh()]).toEqual([[['朝廷册封：县尉'], 2], ['朝廷册封：亭长'], 3]);
  expect([title, pictureOf('stage', 'titleImg')]).toEqual(['vip_artf_tq2', 'vip_artf_tq1']);
  expect(findAll({ scope: 'stage', path: 'leftBtn' })).toEqual([]);
});

test('the first places are worshipped once each, and the own place is told', async () => {
  const [HUB, HEROES, ARTIFACTS] = ['rankUi', 'rankCrossHeroViewUi', 'rankCrossGodAnimalViewUi'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  // A dot has no text, so it is told by the texts of the piece that holds it, here the caption of
  // a tab.
  const marked = () => findAll({ scope: HUB, path: 'redPoint' }).flatMap((dot) => textsIn(dot.parent!));
  await client.show(HUB);
  expect(marked()).toEqual(['本服排行', '跨服排行']);
  // The numbers depend on the other players of the server, so each text is cut at its first digit:
  // 总战力：123 would leave 总战力：.
  expect(client.texts('progress', HUB).map((text) => text.replace(/\d+.*/, ''))).toEqual([
    ...['第', '通关层数：', '通关层数：', '总战力：', '战力：'],
  ]);
  expect(client.texts('', HUB)).not.toContain('虚位以待');
  expect(client.texts('name', HUB)).toContain('汉室中兴');
  expect(['head', 'woshipRed'].map((path) => findAll({ scope: HUB, path }).length)).toEqual([5, 5]);
  // A refused worship can be tried again.
  client.act((player) => player.send(15006, { res: 0, msg: '', type: RankType.fc }));
  expect(client.texts('', HUB)).not.toContain('已膜拜');
  for (const number of [1, 2, 3, 4, 5]) {
    await client.tap(`woshipBtn${number}`, HUB);
    expect(client.texts('', HUB).filter((text) => text === '已膜拜')).toHaveLength(number);
  }
  expect(marked()).toEqual(['跨服排行']);
  const boards = ['rankCampaginUi', 'rankRunningManUi', 'rankEndlessTrailUi', 'rankGuildUi', 'rankFcUi'];
  expect(await client.ways(HUB, ...[1, 2, 3, 4, 5].map((number) => `rankGroup${number}`))).toEqual(boards);
  const { crossRanks } = GlobalCtrl.gInst();
  // The setting is 0 first, which keeps the second tab shut, and then its former value, which
  // opens the tab and also puts the setting back for what follows.
  for (const isOpen of [0, crossRanks]) {
    GlobalCtrl.gInst().crossRanks = isOpen;
    await client.tap('tab2', HUB);
    expect(findAll({ scope: HUB, path: 'crossServerRankGroup' })).toHaveLength(isOpen ? 1 : 0);
    expect(['tab1', 'tab2'].map((tab) => isShown(HUB, `${tab}_selectImage`))).toEqual([!isOpen, Boolean(isOpen)]);
  }
  // The hub shows the first places alone, so one line of the board is enough.
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(15001, { type: RankType.kfGodAnimal, page: 1, num: 1 });
  expect(await client.ways(HUB, 'crossRankGroup1', 'crossRankGroup2')).toEqual([HEROES, ARTIFACTS]);
  // Blank answers are boards that nobody has entered. Without a first place there is nobody to
  // worship, so the dots go and both boards show 虚位以待.
  client.act((player) => {
    for (const type of CROSS_BOARDS) player.send(15001, { ...blank(15001), type });
  });
  expect(marked()).toEqual([]);
  expect(client.texts('', HUB).filter((text) => text === '虚位以待')).toHaveLength(2);

  // For a player who has achieved nothing the own line says so: 未上榜 for the place, and for the
  // value a text or a zero that differs from board to board.
  for (const [view, ...own] of [
    ['rankFcUi', '战力：'],
    ['rankCampaginUi', '未上榜', '征战进度：尚未通关'],
    ['rankRunningManUi', '未上榜', '0层'],
    ['rankGuildUi', '未上榜', '尚未加入军团', '总战力：', '0'],
    [HEROES, '未上榜', 'tester S1', '十星武将数量 : 0'],
  ] as const) {
    await client.show(view);
    expect(client.texts('own', view)).toEqual(expect.arrayContaining(own));
  }
  await client.show('rankWarlordsUi');
  // The own values are sent by hand as 7 and 9, so that a mix-up would show: `self_val1` is the
  // score and `self_val2` the strength.
  client.act((player) => player.send(15001, { ...blank(15001), type: RankType.warlords, self_val1: 7, self_val2: 9 }));
  expect(client.texts('own', 'rankWarlordsUi')).toEqual(expect.arrayContaining(['积分：7', '战力：9']));
  // An answer for another board, with one line like those for the hub, must not replace the board
  // that is open.
  RankCtrl.gInst().send15001(RankType.fc, 1, 1);
  await client.wait(250);
  expect(client.texts('', 'rankWarlordsUi')).toContain('群雄逐鹿排行榜');
  await client.show('rankFcUi');
  expect(client.texts('first', 'rankFcUi').at(-1)).toMatch(/^战力：\d{5}/);
  await client.show(HEROES);
  expect(client.texts('first', HEROES).at(-1)).toMatch(/^战力：\d{5}/);
  // The best hero of the first place, which stands above the list: its level and how far it has awakened.
  expect(textsIn(findAll({ scope: HEROES, path: 'showcase' })[0]!).slice(0, 2)).toEqual(['300', '4']);
  // The choice has to outlast the view: it is set, looked up after the view is shown again, and
  // then set back in the same way.
  await client.tap('hideBox', HEROES);
  await client.show(HEROES);
  const isHidden = (view: ViewId) => (find({ scope: view, path: 'hideBox' }) as CheckBox).selected;
  expect(isHidden(HEROES)).toBe(true);
  await client.tap('hideBox', HEROES);
  await client.show(HEROES);
  expect(isHidden(HEROES)).toBe(false);
  // The same on a cross-server board: its own line must survive an answer meant for the strength
  // board.
  RankCtrl.gInst().send15001(RankType.fc, 1, 1);
  await client.wait(250);
  expect(client.texts('own', HEROES)).toContain('十星武将数量 : 0');
  await client.show(ARTIFACTS);
  // The artifacts have such a box too. It starts empty and has to remember its choice as well.
  const before = isHidden(ARTIFACTS);
  await client.tap('hideBox', ARTIFACTS);
  await client.show(ARTIFACTS);
  expect([before, isHidden(ARTIFACTS)]).toEqual([false, true]);

  // Places 2 to 4 get 8, and 5 to 9 get 6. The player is fifth and so in the second band, which is
  // why the 6 appears once more beneath 保持排名可获得.
  const band = (rank1: number, rank2: number, num: number) => ({ rank1, rank2, rwDtLs: [{ base_id: 2, num }] });
  RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '说明', rank: 5, rwLs: [band(2, 4, 8), band(5, 9, 6)] }));
  await client.wait(600);
  expect(client.texts('window', 'rankRwUi')).toEqual([
    ...['说明', '排名', '奖励', '2-4', '8', '5-9', '6', '5', '保持排名可获得', '6', '排行奖励'],
  ]);
});

/** The texts of a piece by itself, and the pictures of these parts. */
function looks<Piece extends Widget>(piece: Piece, fill: (piece: Piece) => unknown, ...parts: string[]): string[] {
  // The piece goes behind all else on the stage. The parts are searched on the whole stage, where
  // open views could add theirs, so the test closes them first.
  stage.addChildAt(piece, 0);
  fill(piece);
  stage.settle();
  const pictures = parts.flatMap((path) => findAll({ scope: 'stage', path }));
  // Texts come first, then the pictures in the order of `parts`. A part that is not an `Image`
  // adds nothing, and an `Image` with an empty source adds an empty string.
  const shown = [...textsIn(piece), ...pictures.flatMap((part) => (part instanceof Image ? part.source : []))];
  piece.destroy();
  return shown;
}

test('the shared pieces show what they are given, and nothing of what they are not', async () => {
  new TestClient(new TestServer().enter());
  ViewMgr.gInst().closeAllView();
  const run = () => {};
  const player = { name: '甲', zone_id: 3, looks: [] };
  const gold = { base_id: 2, num: 5 };
  const exp = { base_id: 1, num: 100 };

  expect(looks(new DrawButton(), (button) => button.show('抽1次', gold, 0.8))).toEqual(['5', '8折', '抽1次']);
  // First with a price, then free: the price and the discount of the first call must not remain.
  const makeFree = (button: DrawButton) => {
    button.show('抽1次', gold, 0.8);
    button.show('抽1次', undefined);
  };
  expect(looks(new DrawButton(), makeFree)).toEqual(['本次免费', '抽1次']);

  const milestone = { rewards: [], claim: run };
  // A caption takes the place of the number needed: 二十 stands where 20 would. Of the pictures, the
  // one dot belongs to the claimable milestone, whose chest has an empty source; the other two
  // chests go by their place and by whether they are opened.
  const fillBar = (bar: MilestoneBar) =>
    bar.show(30, [
      { ...milestone, need: 10, state: 'claimed' },
      { ...milestone, need: 20, caption: '二十', state: 'claimable' },
      { ...milestone, need: 40, state: 'doing' },
    ]);
  expect(looks(new MilestoneBar(), fillBar, 'redImg', 'chest')).toEqual([
    ...['10', '二十', '40', 'ui_red_dot', chestPicture(0, true), '', chestPicture(2, false)],
  ]);

  const mode = { picture: '', note: '每日重置', open: run };
  const conditions = [{ text: '通关', isMet: true }];
  expect(looks(new ModeCard(), (card) => card.showItem(mode, 0), 'red')).toEqual(['每日重置']);
  expect(looks(new ModeCard(), (card) => card.showItem({ ...mode, lock: '50级', conditions }, 0))).toEqual([
    ...['每日重置', '50级', '通关'],
  ]);

  const opponent = {
    player,
    server: 'bracket',
    lines: ['积分：3'],
    action: { caption: '挑战', cost: gold, run },
  } as const;
  expect(looks(new OpponentCard(), (card) => card.show(opponent))).toEqual(['[S3]甲', '积分：3', '挑战', '5']);
  const leave = (card: OpponentCard) => {
    card.show(opponent);
    card.show(undefined);
  };
  expect(looks(new OpponentCard(), leave)).toEqual(['虚位以待']);
  // In a row the same opponent has a rank, but the price of the action is not among the texts as
  // it is on the card.
  expect(looks(new OpponentRow(), (row) => row.showItem({ ...opponent, rank: 4, heroes: [] }, 0))).toEqual([
    ...['4', '[S3]甲', '积分：3', '挑战'],
  ]);

  const artifacts = [{ base_id: 13040020, lev: 7, star: 1 }];
  const inspected = { player, server: 'bracket', lines: ['战力：9'], heroes: [], artifacts } as const;
  expect(looks(new OpponentDetail(), (detail) => detail.show(inspected))).toEqual([
    '[S3]甲',
    '战力：9',
    '防守阵容',
    '7',
  ]);

  // The second place is given as undefined, and it has to say that it is vacant instead of staying
  // blank.
  const podium = [{ player, detail: '战力：9', action: { caption: '膜拜', run } }, undefined];
  expect(looks(new PlayerPodium(), (places) => places.show(podium))).toEqual(['甲', '战力：9', '膜拜', '虚位以待']);

  expect(looks(new AdvRsltRndr(), (row) => row.showItem({ base_id: 4, num: 9 }, 0))).toEqual(['铜钱', '9']);
  expect(looks(new TriesPlate(), (plate) => plate.show('次数：1', '可购买：2'))).toEqual(['次数：1', '可购买：2']);

  // The lines come as 5, 1, 2 with the values 5, 9, 8, and are shown as 1, 2, 5. Rank 2 is a
  // picture and so missing among the texts, and the own rank of 0 reads 未上榜.
  const lines = [5, 1, 2].map((rank) => ({ rank, player: { ...player, name: `第${rank}` }, value: `${10 - rank}` }));
  const own = { rank: 0, value: '零' };
  expect(looks(new RankList(), (list) => list.show({ lines, own }), 'list_rankImg')).toEqual([
    ...['第1', '9', '第2', '8', '5', '第5', '5', '未上榜', '零', 'sys_icon_pm02'],
  ]);
  const empty = (list: RankList) => {
    list.show({ lines, own });
    list.show({ lines: [] });
  };
  expect(looks(new RankList(), empty)).toEqual(['虚位以待', '暂无排名']);
  // A range is written as text, although a 3 by itself is a picture.
  expect(looks(new RankMark(), (mark) => mark.show(2, 3))).toEqual(['2-3']);
  expect(looks(new RankMark(), (mark) => mark.show(3), 'rankImg')).toEqual(['sys_icon_pm03']);

  const sides = [
    { name: '甲', won: false, heroes: [] },
    { name: '乙', note: '九', won: true, heroes: [] },
  ];
  const replay = { title: '第1回合', note: '昨日', sides };
  expect(looks(new ReplayRow(), (row) => row.showItem(replay, 0), 'resultImg')).toEqual([
    ...['第1回合', '昨日', '甲', '乙', '九', verdictPicture(false), verdictPicture(true)],
  ]);

  // The end is counted in seconds from the client's own clock, so the text is the same whenever
  // the test runs.
  const stall = { goods: [], end_time: NetMgr.gInst().getTime() + 2 * DAY };
  expect(looks(new ExchangeShop(), (shop) => shop.show(stall))).toEqual(['剩余时间：2天0小时', '暂无可兑换的物品']);

  const log = { day: '1月5日', lines: ['一', '二'] };
  expect(looks(new DayLogRow(), (row) => row.showItem(log, 0))).toEqual(['1月5日', '一\n二']);

  const goods = { gives: [exp], costs: [gold], buy: run };
  // With 2 of 5 used the narrow cell says 2/5, and the wide row says that 3 are left.
  const personal = { kind: 'personal', max: 5, used: 2 } as const;
  // The server still has 8, but the limit of the day is used up. The cell has to name the one that
  // stops the purchase, 今日剩余：0, and not the first one given.
  const limits = [
    { kind: 'server', max: 9, used: 1 },
    { kind: 'daily', max: 5, used: 5 },
  ] as const;
  // A row has often shown something else before.
  const refill = (more: Partial<ExchangeGoods>) => (row: ExchangeCell | ExchangeRow) => {
    // The first item has a title, a bargain mark, a dot and a limit that is used up. Whatever the
    // second doesn't mention must have vanished before the texts are read.
    row.showItem({ ...goods, limits, title: '旧货', isBargain: true, isRed: true }, 0);
    row.showItem({ ...goods, ...more }, 0);
  };
  const cell = (more: Partial<ExchangeGoods>) => looks(new ExchangeCell(), refill(more), 'red', 'yigoumai');
  expect(cell({ limits: [personal] })).toEqual(['经验', '100', '限购：2/5', '5']);
  expect(cell({ limits, isBargain: true, isRed: true })).toEqual([
    ...['经验', '100', '今日剩余：0', '5', '超值', 'ui_red_dot', 'sys_icon_yzyygm2'],
  ]);
  expect(cell({ locked: '120级可购' })).toEqual(['经验', '100', '120级可购', '5']);
  const wide = (more: Partial<ExchangeGoods>) =>
    looks(new ExchangeRow(), refill({ title: '以物易物', ...more }), 'exchangeBtn_redDot');
  expect(wide({ limits: [personal] })).toEqual(['以物易物', '5', '100', '剩余：3', '兑换']);
  expect(wide({ limits }).at(-1)).toBe('已售罄');
});

test('a shared piece brings its pictures, and a tap on it does what it was given', async () => {
  const client = new TestClient(new TestServer().enter());
  ViewMgr.gInst().closeAllView();
  const done: unknown[] = [];
  const seen: Record<string, string> = {};
  // Returns a function that notes its name in `done`, so the order and the number of the effects
  // can be compared at the end in one go.
  const doing = (what: string) => () => done.push(what);
  const act = (what: string) => ({ caption: '挑战', run: doing(what) });
  async function tap<Piece extends Widget>(piece: Piece, fill: (piece: Piece) => unknown, ...parts: string[]) {
    // The name given here begins the paths tapped below, such as `piece_actionBtn`. Each piece can
    // have the same one, as it is destroyed before the next arrives.
    assign(stage.addChild(piece), { name: 'piece', x: 20, y: 300 });
    fill(piece);
    await client.wait(1000, 500);
    seen[piece.constructor.name] = iconsIn(piece).join(' ');
    for (const part of parts) await client.tap(`piece_${part}`);
    piece.destroy();
  }
  const hero = { base_id: 205050, star: 5 };
  const worn = { [lookType.head]: 205010, [lookType.title]: Title.rising, [lookType.vip]: 6 };
  const looks = Object.entries(worn).map(([key, val]) => ({ key: Number(key), val }));
  const player = { id: int64.from(900), name: '甲', looks };
  const opponent = { player, lines: [], heroes: [hero] };
  const fight = { time: '', sides: [{ player, won: true, icon: 'item/2.png' }], action: act('log') };
  const replay = { title: '', sides: [undefined, { name: '甲', won: true, heroes: [hero] }], play: doing('replay') };
  // The place counts from one and includes vacant slots: the hero stands behind an undefined one,
  // so a tap on him notes [205050, 2].
  const pick = (each: typeof hero, place: number) => done.push([each.base_id, place]);

  // The card has two targets, one for the look and one for the action. Both leave a note, so a tap
  // that ran the wrong one would show.
  await tap(
    new OpponentCard(),
    (card) => card.show({ ...opponent, look: doing('look'), action: act('card') }),
    ...['roleGroup', 'actionBtn'],
  );
  await tap(new OpponentRow(), (row) => row.showItem({ ...opponent, action: act('row') }, 0), 'actionBtn');
  await tap(new FightLogRow(), (row) => row.showItem(fight, 0), 'actionBtn');
  await tap(new ReplayRow(), (row) => row.showItem(replay, 0), 'playBtn');
  await tap(
    new ModeCard(),
    (card) => card.showItem({ picture: 'item/4.png', note: '', open: doing('mode') }, 0),
    'itemGroup',
  );
  await tap(new TriesPlate(), (plate) => plate.onBuy(doing('try')), 'buyBtn');
  await tap(new LineUpPreview(), (lineUp) => lineUp.show([undefined, hero], pick), 'heroSlot2');
  // The tap on the figure adds nothing to `done`. It asks the server for the player instead, and
  // as no tap follows it, that request is the last message.
  await tap(new PlayerPodium(), (podium) => podium.show([{ player, action: act('podium') }]), 'actionBtn', 'figure');
  await tap(new RankItem(), (row) => row.showItem({ rank: 5, player, value: '' }, 0));
  await tap(new AdvRsltRndr(), (row) => row.showItem({ base_id: 4, num: 9 }, 0));
  await tap(new OpponentDetail(), (detail) => detail.show({ ...opponent, heroes: [] }));
  const head = 'hero/205010';
  const badge = 'office/6';
  const title = `designation/${Title.rising}`;
  expect(seen).toEqual({
    AdvRsltRndr: 'item/4',
    FightLogRow: `${head} item/2`,
    LineUpPreview: 'herocard/205050',
    ModeCard: 'item/4',
    OpponentCard: '',
    OpponentDetail: `${head} ${badge} ${title}`,
    OpponentRow: `${badge} hero/205050`,
    PlayerPodium: `rank/pedestal1.webp ${title} ${badge}`,
    RankItem: `${head} ${badge} ${title}`,
    ReplayRow: 'hero/205050',
    TriesPlate: '',
  });
  expect(done).toEqual(['look', 'card', 'row', 'log', 'replay', 'mode', 'try', [205050, 2], 'podium']);
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(12064, expect.objectContaining({ role_id: player.id }));
});

/** Whatever such a piece has shown before, it ends up as a new one does. */
function expectFresh<Piece extends Widget>(Kind: new () => Piece, ...fills: ((piece: Piece) => unknown)[]): void {
  // Both sides of a comparison start from a piece of their own: one is filled twice, the other
  // with the last content alone. A trace of the first content makes them differ.
  const lookAfter = (...done: typeof fills) => {
    const piece = stage.addChildAt(new Kind(), 0);
    for (const fill of done) fill(piece);
    stage.settle();
    const look = looksOf(piece);
    piece.destroy();
    return look;
  };
  // Each filling follows each, itself included, so three fillings give nine comparisons. Both
  // orders are needed, since a leftover shows when the richer content comes first.
  for (const last of fills)
    for (const first of fills) expect(lookAfter(first, last), Kind.name).toEqual(lookAfter(last));
}

/** The same for a row and these items. */
const expectFreshRow = <Item>(Row: new () => VRdBase<Item>, ...items: Item[]) =>
  expectFresh(Row, ...items.map((item) => (row: VRdBase<Item>) => row.showItem(item, 0)));

test('a shared piece that is used again shows nothing of before', () => {
  new TestClient(new TestServer().enter());
  const run = () => {};
  const gold = { base_id: 2, num: 5 };
  const shard = { base_id: 205050, quantity: 20 };
  const heroes = [{ base_id: 205050, star: 5 }];
  const action = { caption: '挑战', run };
  const back = NetMgr.gInst().getTime() + DAY;
  const famous = {
    name: '甲',
    zone_id: 3,
    level: 30,
    looks: [
      { key: lookType.title, val: Title.rising },
      { key: lookType.vip, val: 6 },
      { key: lookType.back, val: back },
    ],
  };
  // No zone, no level and no looks: after `famous`, a piece that sets just what is given would
  // keep his title or his badge.
  const nobody = { name: '乙', looks: [] };

  // The note, the flag, the opening time and the reward are each there on one day and absent on
  // another, and the days go through all three states used here.
  expectFreshRow(
    DayCell,
    { caption: '第1天', note: '注', flag: '豪礼', reward: gold, state: 'claimed' },
    { caption: '第2天', opensAt: back, reward: shard, state: 'claimable' },
    { caption: '第3天', reward: undefined, state: 'doing' },
  );
  const pack = { contents: [gold], price: '6元', buy: run };
  // The price changes between money, given as text, and gold, given as an amount, and the third
  // pack has a reason why it is closed.
  expectFreshRow(
    PaidPackRow,
    { ...pack, name: '礼包', note: '注', flag: '超值', limit: '剩余：1', picture: 'ui_lock', isRed: true },
    { ...pack, contents: [shard, gold], price: { gold: 5 } },
    { ...pack, closed: '已售完' },
  );
  const mode = { picture: '', note: '每日重置', open: run };
  const conditions = [true, false].map((isMet) => ({ text: `通关${isMet}`, isMet }));
  expectFreshRow(ModeCard, { ...mode, lock: '50级', conditions, isRed: true }, { ...mode, note: '每周重置' });
  expectFreshRow(
    ClaimRow,
    { title: '一', note: '注', progress: [1, 2], rewards: [gold, shard], state: 'doing', go: run, claim: run },
    { title: '二', rewards: [gold], state: 'claimable', claim: run },
    { title: '三', rewards: [], state: 'claimed', claim: run },
  );
  const won = { player: famous, won: true, note: '九', icon: 'item/2.png', change: 5 };
  // The sides change places between the first two fights, so the icon, the note and the change of
  // score have to move with them.
  const lost = { player: nobody, won: false };
  expectFreshRow(
    FightLogRow,
    { time: '昨日', outcome: { text: '进攻成功', isGood: true }, sides: [won, lost], action },
    { time: '今日', outcome: { text: '进攻失败', isGood: false }, sides: [lost, won], action },
    { time: '刚刚', sides: [lost, undefined], action },
  );
  expectFreshRow(
    OpponentRow,
    { player: famous, server: 'bracket', rank: 4, lines: ['积分：3'], heroes, action },
    { player: nobody, lines: [], heroes: [] },
  );
  expectFreshRow(
    ReplayRow,
    { title: '一', note: '昨日', sides: [{ name: '甲', note: '九', won: true, heroes }, undefined], play: run },
    { title: '二', sides: [undefined, { name: '乙', won: undefined, heroes: [] }] },
  );
  // This line sets all the extras used here. The next two leave out the heading, the note, the
  // caption and the detail, and the last one even the player.
  const place = { rank: 2, player: famous, heading: '军团', note: '注', caption: '战力', value: '9', detail: '细' };
  expectFreshRow(RankItem, place, { rank: 5, player: nobody, value: '8' }, { rank: 0, value: '7' });
  expectFreshRow(GoodsRndr, { ...gold, showName: true }, shard);
  expectFreshRow(AdvRsltRndr, gold, { base_id: 4, num: 9 });
  expectFreshRow(DayLogRow, { day: '昨日', lines: ['一'] }, { day: '今日', lines: [] });

  const wares = [{ gives: [gold], costs: [gold], buy: run }];
  // The money is a number, then absent, then an icon with an amount, and the goods go from a list
  // to none, where the shop shows a notice instead.
  expectFresh(
    ExchangeShop,
    (shop) => shop.show({ goods: wares, money: 2 }),
    (shop) => shop.show({ goods: wares, isWide: true }),
    (shop) => shop.show({ goods: [], money: { icon: 'ui_lock', owned: 7 } }),
  );
  expectFresh(
    HeadSlot,
    (head) => head.updateData(famous),
    (head) => head.updateData(nobody),
  );
  expectFresh(
    FirstPlace,
    (piece) => piece.show(place),
    (piece) => piece.show({ rank: 1, player: nobody, value: '8' }),
    (piece) => piece.show(undefined),
  );
  // The number of milestones goes from one to two and back, so what was made for the longer row
  // must not stay in the shorter.
  expectFresh(
    MilestoneBar,
    (piece) => piece.show(9, [{ need: 5, caption: '五', rewards: [gold], state: 'claimable', claim: run }]),
    (piece) =>
      piece.show(
        9,
        [1, 2].map((need) => ({ need, rewards: [], state: 'claimed', claim: run })),
      ),
    (piece) => piece.show(0, [{ need: 5, rewards: [], state: 'doing', claim: run }]),
  );
  expectFresh(
    RewardRow,
    (piece) => piece.show([{ ...gold, is_show_double: true, is_special_goods: 1 }, shard]),
    (piece) => piece.show([gold]),
  );
  const grown = { base_id: 18, star: 3, exattr: [{ type: IEquipAttrType.sealStren, value: 4, target: 0, desc: '' }] };
  expectFresh(
    ItemSlot,
    (slot) => {
      // The row of the table is copied with another group, so the shared table stays as it is for
      // the other tests.
      slot.updateData(grown, { ...itemConfigs.row(18)!, group: ItemGroup.treasure });
      // The dot and the selection are set by calls of their own and not by the item, so
      // `updateData` has to clear them when the slot is used again.
      slot.setRed(true);
      slot.setSelect(true);
      slot.setSelectStatus(true);
    },
    (slot) => slot.updateData(shard),
    (slot) => slot.updateData(gold),
  );
});

test('what comes into the bag shows at once wherever it is of use', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160', '清空背包');
  // Gives for each dot the first text of the piece around it, by which the marked entry can be
  // named.
  const dots = (scope: ViewId, path: string) => findAll({ scope, path }).flatMap((dot) => textsIn(dot.parent!)[0]);
  const [HUB, SMITHY, HEROES, OFFICE, SEARCH] = [
    'relicsAdvUi',
    'combSystemUi',
    'heroSystemUi',
    'generalOfficeSystemUi',
    'gALtUi',
  ] as const;
  // A row has the place, the command, a way to look, and what that gives before and after. Two of
  // the commands set the draws made today instead of adding an item, and the screens have to
  // follow these too.
  for (const [place, command, look, before, after] of [
    // The mine is open all day.
    ['adventure', '获得物品 28000010 5', () => dots(HUB, 'red').includes('全天开启'), false, true],
    ['attic', '获得物品 8001001 5000', () => dots(HEROES, 'redPoint').includes('武阁'), false, true],
    ['smithy', '获得物品 3100101 2', () => client.texts('', SMITHY)[1], '0/3', '2/3'],
    ['office', '设今日抽取次数 4 290', () => client.texts('', OFFICE).includes('今日次数：290/500'), false, true],
    ['recruit', '获得物品 1000070 5', () => client.texts('currency', 'recruitUi')[0], '0', '5'],
    ['artifactSearch', '获得物品 1000240 7', () => client.texts('tickets', SEARCH).includes('7'), false, true],
    [
      'artifactSearch',
      '设今日抽取次数 5 290',
      () => client.texts('capLab', SEARCH).join().includes('290/'),
      false,
      true,
    ],
    ['dragonVein', '获得物品 1000420 200', () => isMarked(EActType.dgn), false, true],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    openPlace(place);
    await client.wait(800);
    // The state before is checked as well: a dot or a number that was there from the start would
    // prove nothing.
    expect(look(), place).toBe(before);
    // The view stays open and is not shown again, so the change has to come from the client's
    // reaction to the command.
    client.command(command);
    await client.wait(300);
    expect(look(), place).toBe(after);
  }
});

test('the shared dialogs tell the price, the chances, and why no try is sold', async () => {
  const [BUY, ODDS, ALERT] = ['shopBatchBuyUi', 'oddsUi', 'aletNormalUi'] as const;
  // The purse holds 10 gold and 100 of item 4. The costs below are chosen against that: the gold
  // pays for two at 5 each, the coins for one at 100.
  const client = new TestClient(new TestServer().enter(), '一键全清元宝、铜钱', '获得非绑元宝 10', '获得物品 4 100');
  const gold = { base_id: 2, num: 5 };
  const costsOf = (count: number) => [{ ...gold, num: 5 * count }];
  const buy = vi.fn();
  askQuantity({ gives: [{ base_id: 1, num: 100 }], most: 3, left: 4, costsOf, buy });
  await client.wait(600);
  const told = () => ['limitLab', 'countLab', 'unitList', 'totalList'].flatMap((part) => client.texts(part, BUY));
  const colour = () => (find({ scope: BUY, path: 'totalList_numLab' }) as Label).style;
  expect(told()).toEqual(['限购4个', '购买数量：1', '5', '5']);
  await client.tap('btn3', BUY);
  // At a count of 2 the total is 10, just what the player has. At 3 it is 15, and the colour has
  // to change.
  const payable = colour();
  await client.tap('btn3', BUY);
  expect([told(), colour() === payable]).toEqual([['限购4个', '购买数量：3', '5', '15'], false]);
  await client.tap('okBtn', BUY);
  // The dialog hands over the chosen count and leaves the payment to `buy`, which is called
  // although 15 is more than the player owns.
  expect(buy).toHaveBeenCalledExactlyOnceWith(3);

  ViewMgr.gInst().closeAllView();
  // Here the count is bounded by what can be paid: 10 / 5 = 2 by the gold, but 100 / 100 = 1 by
  // the coins. The smaller number holds, so the tap on the button leaves the count at 1.
  offerExchange({ gives: [gold], costs: [gold, { base_id: 4, num: 100 }], buy: () => {} });
  await client.wait(1500, 500);
  await client.tap('btn3', BUY);
  expect(told(), 'the coins suffice for one').toEqual(['购买数量：1', '5', '100', '5', '100']);

  ViewMgr.gInst().closeAllView();
  // The weights add up to 4, so 1 gives 25% and 3 gives 75%, both for the prize and for the
  // section that holds nothing else.
  const prizes = [
    { item_id: 2, number: 5, weight: 1 },
    { item_id: 1, number: 100, weight: 3 },
  ];
  showOdds({
    title: '概率',
    note: '今日有效',
    sections: sectionsOf(prizes, ({ item_id }) => (item_id === 2 ? '珍品' : '常品')),
  });
  await client.wait(600);
  expect(client.texts('', ODDS)).toEqual('今日有效 珍品（25%） 5 元宝 25% 常品（75%） 100 经验 75% 概率'.split(' '));

  ViewMgr.gInst().closeAllView();
  // No gold is asked for what is free, nor for draws that are not allowed.
  const [single_item_loss, multi_item_loss] = [1, 10].map((num) => [{ base_id: 1000240, num }]) as [Amount[], Amount[]];
  // Ten draws at once cost 45 gold and not ten times 5, and 45 is what the dialog has to name.
  const prices = {
    single_item_loss,
    multi_item_loss,
    single_gold_loss: [gold],
    multi_gold_loss: [{ ...gold, num: 45 }],
  };
  const send = vi.fn();
  const draw: Draw = { showType: EShowType.recruit, cap: 0, prices, left_free_times: 1, next_free_time: 0, send };
  // A free draw is left, so this one is sent at once.
  requestDraw(draw, 1);
  expect(send).toHaveBeenCalledExactlyOnceWith(1);
  // Of 300 draws 295 are made, so ten more would pass the limit. The value holds for one call, and
  // later draws meet the player's real count.
  vi.spyOn(RechargeCtrl.gInst(), 'getCjInfo').mockReturnValueOnce({ cur: 295, max: 300 } as never);
  requestDraw(draw, 10);
  // An end at second 1 is long past, so this draw is refused as well.
  requestDraw({ ...draw, end_time: 1 }, 10);
  await client.wait(600);
  // One wait serves both refusals: if either had asked for gold, the dialog would be open by now.
  expect(isShown('recruitTipsUi', '')).toBe(false);
  requestDraw(draw, 10);
  await client.wait(600);
  expect(client.texts('', 'recruitTipsUi')).toContain('45（拥有：10）');
  // The free draw covers one and not ten. The dialog is open, and nothing more is sent until it is
  // confirmed.
  expect(send).toHaveBeenCalledOnce();
  ViewMgr.gInst().closeAllView();

  const offer = { buysLeft: 1, price: 50, soldOut: '今日已售完', buy: vi.fn() };
  // The result tells whether a purchase was offered. A free try and an empty stock each stop it
  // with a notice, and the last offer gets as far as the dialog.
  expect([offerTry({ ...offer, hasFree: true }), offerTry({ ...offer, buysLeft: 0 }), offerTry(offer)]).toEqual([
    ...[false, false, true],
  ]);
  await client.wait(600);
  expect(client.texts()).toEqual(expect.arrayContaining([FREE_TRY_TIP, '今日已售完']));
  expect(client.texts('', ALERT).join('')).toContain('是否消耗50元宝购买一次挑战次数?');
  // The dialog merely asks. `buy` waits for an answer, which this test doesn't give.
  expect(offer.buy).not.toHaveBeenCalled();
  // What costs nothing is bought unasked.
  offerTry({ ...offer, price: 0 });
  expect(offer.buy).toHaveBeenCalledOnce();
});
