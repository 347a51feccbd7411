import { beforeAll, expect, test, vi } from 'vitest';
import { host } from '#engine';
import { assign } from '#engine/assign';
import type { FightRecord } from '#fight/record';
import { activityStatus, openPlace, type Place, RoleCtrl, type ViewId, ViewMgr } from '#framework';
import { resumePort } from '#framework/ports';
import { numbers } from '#framework/util/numbers';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId, EActType } from '#hub/city/NCityConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import { chestPicture } from '#kit/claim/chests';
import { verdictPicture } from '#kit/replay/Versus';
import { Border, Bubble, lookType, Title } from '#looks/lookIds';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { vipTasks } from '#recharge/vip/tables';
import { DAY } from '#server/core';
import { entriesOf } from '#server/items/bag';
import { grantLook } from '#server/settings/looks';
import { sheetOf } from '#server/settings/survey';
import { giftsToday, relations } from '#server/social/relations';
import { did, reached } from '#server/tasks/deeds';
import { BugKind } from '#settings/SettingConst';
import { SettingCtrl } from '#settings/SettingCtrl';
import { SurveyCtrl } from '#settings/survey/SurveyCtrl';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { followLink } from '#social/chat/links';
import { ChatChannel, NoticeType } from '#social/chat/MsgEumn';
import { friendType, GET_VIGOR_MAX_NUM } from '#social/friends/FriendConst';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { EOpClct } from '#social/replays/VdoConst';
import { VdoCtrl } from '#social/replays/VdoCtrl';
import { find, findAll, textsIn } from '#test/support/page/find';
import { areGrey, count, icons, isShown, pictureOf, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { type Button, type CheckBox, Image, type Label, type List, type TextInput } from '#ui';
import { ETaskState } from './AcvConst';
import { AcvCtrl } from './AcvCtrl';
import type { CountedDeed } from './deeds';
import { BackRwdCtrl } from './returning/BackRwdCtrl';
import { returnTasks } from './returning/tables';
import { achievements, dailyTasks } from './tables';
import { targetTasks } from './targets/tables';
import { tabType } from './welfare/WelfareConst';
import { WelfareCtrl } from './welfare/WelfareCtrl';

// The pages of the social features and the settings are here, too, since loading the client takes long.
beforeAll(async () => {
  vi.spyOn(CityCtrl.gInst(), 'setActBtnRed');
  vi.spyOn(CityCtrl.gInst(), 'setActivyBtnDesc');
  vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
  await TestClient.install();
});

const [TASKS, WELFARE, FRIENDS, HALL] = ['achieveActUi', 'welfareUi', 'friendSystemUi', 'vdoMainUi'] as const;

/** Whether a button of the city was last told to have a dot. */
const hasSideDot = (button: number) =>
  vi.mocked(CityCtrl.gInst().setActBtnRed).mock.calls.findLast(([id]) => id === button)?.[1];
const hasActivityDot = (button: number) =>
  vi.mocked(CityCtrl.gInst().setActivityBtn).mock.calls.findLast(([id]) => id === button)?.[2]?.isRed;

/** What has come up over a window, until the next tap is taken as meant. */
async function closeRewards(client: TestClient, view: ViewId): Promise<void> {
  ViewMgr.gInst().closeExceptPointView(view);
  await client.wait(500);
}

// biome-ignore format: a table
const CLAIMS: [view: ViewId, tab: string, earn: string[], ...take: string[]][] = [
  [TASKS, '日常任务', [], 'tasks_item1_gainBtn'],
  [TASKS, '成就', [], 'achievements_item1_gainBtn'],
  [TASKS, '虎牢战令', [], 'steps_item1_normalItem'],
  [TASKS, '试炼挑战', ['日常任务增加进度 3 15'], 'tasks_item1_gainBtn'],
  [WELFARE, '签到', [], 'itemGroup_item1'],
  [WELFARE, '月卡', ['激活月卡 1', '激活月卡 2'], 'cards_item1_getBtn', 'cards_item2_getBtn'],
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
  const player = server.enter();
  const client = new TestClient(player);
  await client.show(VIEW);
  expect(client.texts('numLab', VIEW)).toEqual(['20']);
  await client.tap('box1', VIEW);
  expect(client.texts('', 'backpackGetAwardTipsUi')).toContain('200');
  // They can be opened in any order.
  const state = player.request(30901);
  client.act((self) => self.send(30901, { ...state, finish_num: 99, treasure_list: [{ id: 0 }, { id: 2 }] }));
  expect(pictures(VIEW, 'chest').slice(0, 2)).toEqual(['', chestPicture(1, true)]);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('box3', VIEW);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(30905, { treasure_id: 3 });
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
  const id = BackRwdCtrl.gInst().info?.task_list[1]?.id;
  await client.tap('tasks_item2_gainBtn', VIEW);
  await closeRewards(client, VIEW);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(19354, { id });
  await client.tap('box1', VIEW);
  expect(client.texts('', 'backpackGetAwardTipsUi')).toContain('5星名将自选箱');
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('login_gainBtn', VIEW);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect(client.texts('login', VIEW)).toContain('登陆天数（1/2）');
});

test('friends who are here come first, then those who have left last', async () => {
  const player = new TestServer().enter('veteran');
  // Two gifts wait, and one more can be taken today.
  player.act((self) => {
    relations.of(self).gifts = relations.of(self).friends.slice(0, 2);
    giftsToday.of(self).taken = Array.from({ length: GET_VIGOR_MAX_NUM - 1 }, (_, index) => index);
  });
  const client = new TestClient(player);
  await client.show(FRIENDS);
  expect(client.texts('onlineLabel', FRIENDS)).toEqual(['在线', '离线1小时', '离线1小时', '离线2小时', '离线3小时']);
  expect(isShown(FRIENDS, 'loveRed')).toBe(true);
  await client.tap('list_item4_getBtn', FRIENDS);
  await client.tap('list_item3_giveBtn', FRIENDS);
  expect(isShown(FRIENDS, 'loveRed')).toBe(false);
  const [given] = FriendCtrl.gInst().friends;
  client.act((self) => self.send(11812, { res: 0, code: 1180005, ids: [{ id: given!.id }], energy_give_count: 1 }));
  const greyRows = (button: string) => [1, 2, 3, 4].filter((row) => areGrey(FRIENDS, `list_item${row}_${button}`)[0]);
  expect([greyRows('getBtn'), greyRows('giveBtn')]).toEqual([[4], [3]]);
  const [, second] = FriendCtrl.gInst().friends;
  client.act((self) => self.send(11802, { type: friendType.update, attrs: [{ ...second!, online: 1 }] }));
  expect(client.texts('onlineLabel', FRIENDS).slice(0, 3)).toEqual(['在线', '在线', '离线1小时']);
});

// biome-ignore format: a table
const PLACES: [place: Place, mark: string][] = [
  ['tasks', '每日登录'], ['battlePass', '战令等级：1'], ['signIn', '连续签到'], ['monthCard', '每日可领'], ['weekGifts', '招兵礼包'],
  ['growthFund', '达到1级可领取'], ['sevenLogin', '十连招募'], ['citySignIn', '签到有礼'], ['sevenTargets', '七日目标'],
  ['returnRewards', '回归有礼'], ['friends', '好友数量：8/100'], ['mail', '未读邮件：2'], ['replayHall', '录像馆'],
  ['chat', '点击输入'], ['privateChat', '主公，还没有私聊的好友哦~'],
  ['artifacts', '我的神器'], ['artifactSearch', '激活特权'], ['smithy', '铁匠铺'], ['dragonVein', '共鸣武将'],
  ['lineUpAdvice', '阵容思路'], ['tactics', '先声夺人'], ['sacrifice', '请在下方选择要献祭的武将'], ['quickIdle', '快速战斗特权'],
  ['heroes', '武将数量'], ['bag', '背包'], ['office', '选择一国，招其贤才'], ['heroSwap', '请在下方选择要置换的武将'],
  ['fusion', '请在下方选择要融合的武将'], ['attic', '输出武将攻击'], ['ranks', '跨服排行'], ['powerRank', '战力排行榜'],
  ['recharge', '初出茅庐礼包'], ['privilegeShop', '快速作战特权'], ['firstCharge', '首充豪礼'], ['dailyRecharge', '每日充值'],
  ['doubleGift', '惊喜礼包'], ['timedFirstCharge', '限时首充'], ['funds', '豪华基金'], ['recruit', '免费招募'],
  ['shop', '南北奇货，童叟无欺！'], ['heroShop', '将魂不散，可换英雄归来。'], ['expeditionShop', '将军远征辛苦，论功行赏。'],
  ['arenaShop', '擂台扬了名，豪杰自来投。'], ['guildShop', '自家弟兄的货，只认贡献。'], ['treasureShop', '压箱底的宝贝，件件孤品。'],
  ['horseShop', '好马还得配好料。'], ['leagueShop', '荣誉在身，何物不可得？'], ['ringShop', '剑门天下险，货也天下稀。'], ['siegeShop', '先登者，当受上赏！'],
  ['market', '友情点'], ['weaponMarket', '张辽专属'], ['silkMarket', '因粮于敌'], ['adventure', '探险'], ['dispatch', '游历值'],
  ['treasureHunt', '寻宝15次'], ['advancedTreasureHunt', '寻宝10次'], ['dice', '云游天下'], ['jadeMine', '玉石矿场'], ['arena', '竞技场·擂台'],
  ['crossFight', '跨服战场'], ['festival', '等级奖励'], ['festivalTab12', '广寒拜月'], ['luckyBag', '瑞兽福袋'], ['luckBeastShop', '秘宝钥匙'],
  ['yearBeast', '年兽来袭'], ['floorTreasure', '终极宝物'], ['limitedDiscount', '限购商店'], ['newcomerCharge', '新人特惠'],
  ['guildDungeon', '鼓舞士气，提升伤害'], ['guildRites', '军团祭祀'], ['guildActivity', '提升军团技能'], ['guildHelp', '军团喊话'],
  ['guildHelpOthers', '免费援助'], ['guildSkills', '军团技能'], ['guildBoss', '抢夺记录'], ['league', '跨服段位赛'], ['mirrorLeague', '限时段位赛'],
  ['leaguePass', '胜场'], ['packRush', '招贤纳士礼'], ['heroRollCall', '心愿武将'], ['horseDraw', '战马商店'], ['jadeDraw', '心愿玉石'],
  ['cycleShop', '活动商店'], ['limitedChallenge', '限时时装'], ['maze', '单骑救主'], ['mazeHeroSwap', '置换令'], ['eightGates', '奇门八卦'],
  ['ring', '剑门论剑'], ['siege', '朱雀大营'], ['siegeChatFromPass', '还没有人说话'], ['siegePass', '攻城任务'], ['taxes', '例行征收'], ['newcomerTasks', '次日登录'],
  ['halfYearSignIn', '半年庆典'], ['teamArena', '龙战于野'], ['tomb', '大汉皇陵'], ['warlords', '群雄逐鹿'], ['crossWarlords', '跨服逐鹿'],
  ['trainingHub', '历练'], ['towerWithReturn', '过关斩将'], ['weiSecretRealm', '铜雀秘境'], ['shuSecretRealm', '剑阁秘境周2/4/6/7开启'],
  ['wuSecretRealm', '赤壁秘境'], ['qunSecretRealm', '虎牢秘境周2/4/6/7开启'], ['endlessTrial', '守卫荆州'],
];

test('each place is its own page, and so is each button of the own card', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启回归活动', '开启活动 5301', '开启活动 5501');
  for (const [place, mark] of PLACES) {
    ViewMgr.gInst().closeAllView();
    openPlace(place);
    await client.wait(500);
    expect(client.texts(), place).toContain(mark);
  }
  // One window has both, and turns its page.
  for (const [first, second, mark] of [
    ['tasks', 'battlePass', '战令等级：1'],
    ['signIn', 'monthCard', '每日可领'],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    for (const place of [first, second]) openPlace(place);
    await client.wait(500);
    expect(client.texts(), second).toContain(mark);
  }
  // So is what a guild's notices lead to.
  for (const [link, mark] of [
    ['open_1,1', '鼓舞士气，提升伤害'],
    ['open_1,7', '免费援助'],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    followLink(link);
    await client.wait(500);
    expect(client.texts(), link).toContain(mark);
  }
  for (const [button, mark] of [
    ['changeFigureBtn', '解锁条件'],
    ['changeTitleBtn', '主公达到20级'],
  ] as const) {
    await client.show('settingUi');
    expect(client.texts('guildTxt', 'settingUi')).toEqual(['汉室中兴']);
    await client.tap(button, 'settingUi');
    expect(client.texts('', 'changeLookUi'), button).toContain(mark);
  }
});

test('a record is shared in the chosen channel', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  for (const [row, button] of [
    ['item1', 'worldBtn'],
    ['item2', 'guildBtn'],
    ['item1', 'crossBtn'],
  ] as const) {
    await client.show(HALL);
    await client.tap(`${row}_shareBtn`, HALL);
    await client.tap(button, 'vdoChat');
    await client.wait(11_000, 1000);
  }
  const said = player.request(10413).arr1.filter(({ rid }) => rid.dataNum === player.role.rid);
  expect(said.map(({ channel }) => channel)).toEqual([ChatChannel.World, ChatChannel.Guild, ChatChannel.MixWorld]);
  const [first, second] = player.request(14040, { id: 101 }).record_list.map(({ record_id }) => record_id.dataStr);
  expect(said.map(({ msg }) => msg.split(',')[2])).toEqual([first, second, first]);
});

test('of two collected records the one that is tapped goes', async () => {
  const SHELF = 'vdoClctUi';
  const server = new TestServer();
  const player = server.enter('tester', '设等级 60');
  for (const { record_id } of player.request(14040, { id: 101 }).record_list.slice(0, 2))
    player.send(14042, { id: 101, type: EOpClct.add, record_id });
  const client = new TestClient(server.enter());
  await client.show(HALL);
  await client.tap('collectionBtn', HALL);
  expect(client.texts('titleLabel', SHELF).at(-1)).toBe('个人收藏');
  const kept = client.texts('records_item1_versus', SHELF);
  await client.tap('item2_uncollectBtn', SHELF);
  expect(client.texts('numLabel', SHELF)).toEqual(['收藏数:1/30']);
  expect(client.texts('records_versus', SHELF)).toEqual(kept);
});

test('a letter calls until it is read, and one with a reward until that is claimed', async () => {
  const [MAILS, MAIL] = ['emailUi', 'emailInfoUi'] as const;
  const isLit = () => hasSideDot(EActType.email);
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
  ViewMgr.gInst().closeExceptPointView(MAILS);
  await client.tap('deleteAllBtn', MAILS);
  expect(client.texts('mailList_titleLabel', MAILS)).toEqual(['军情急报']);
  await client.tap({ text: '军情急报' }, MAILS);
  await client.tap('claimBtn', MAIL);
  expect(isLit()).toBe(false);
});

test('a replay names its winner', async () => {
  const client = new TestClient(new TestServer().enter());
  const sides = ['甲', '乙'].map((name, side) => ({
    name,
    looks: [{ key: lookType.head, val: [205010, 405020][side] }],
  }));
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
    expect(icons('vdoRslt', 'head_iconImg')).toEqual(['hero/205010', 'hero/405020']);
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
  expect(client.texts('packets_nameLabel', VIEW)).toEqual(['tester', '白无忌', 'tester']);
  await client.tap('packets_item1', VIEW);
  expect(greetings()).toEqual(['恭喜发财，大吉大利', '甲']);
  const isOffered = isShown('stage', 'packetBtn');
  await closeRewards(client, VIEW);
  await client.tap('packets_item2', VIEW);
  expect([greetings(), isOffered, isShown('stage', 'packetBtn')]).toEqual([['恭喜发财，大吉大利'], true, false]);
  await closeRewards(client, VIEW);
  await client.tap({ path: 'tabs', text: '手气榜' }, VIEW);
  expect(client.texts('lucky_item1', VIEW)).toEqual(['30', 'tester', '我', '2026-01-05 12:00:00', '50']);
  expect(pictures(VIEW, 'lucky_moneyImg')[0]).toBe('tubiao_2');
});

test('the questionnaire hands in what was chosen', async () => {
  const VIEW = 'surveyUi';
  const server = new TestServer();
  const player = server.enter();
  const client = new TestClient(player);
  await client.show(VIEW);
  await client.tap('startBtn', VIEW);
  for (const choice of [[1, 2], [3, 2, 1, 2], [], []]) {
    for (const option of choice) await client.tap(`options_item${option}`, VIEW);
    await client.tap('nextBtn', VIEW);
  }
  expect(player.act(sheetOf).answers).toEqual(['2', '1,3', '', '']);
  new TestClient(server.enter());
  expect(SurveyCtrl.gInst().openStatus).toBe(true);
});

test('a card offers what fits how its player stands to one, and each row says who it is', async () => {
  const [CARD, CHAT] = ['roleInfoUi', 'chatMainUi'] as const;
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const openTab = (tab: string) => client.tap({ path: 'tabList', text: tab }, FRIENDS);
  await client.show(FRIENDS);
  const row = client.texts('list_item2', FRIENDS);
  const { name, guild, fc, lev } = player.request(11801).list.find((friend) => friend.name === row[1])!;
  expect(row).toEqual([`${lev}`, name, `军团：${guild}`, `战力：${fc}`, '离线1小时', '赠送', '私聊']);
  expect(client.texts('list_item1_guildLabel', FRIENDS)).toEqual(['军团：无']);
  expect(findAll({ scope: FRIENDS, path: 'loveRed' })).toEqual([]);

  const power = client.texts('list_item1_fightLabel', FRIENDS);
  const offers = async () => {
    await client.tap('list_item1_head', FRIENDS);
    return client.texts('btnGroup', CARD);
  };
  expect(await offers()).toEqual(['举报', '加黑名单', '删除好友', '切磋']);
  expect(client.texts('fightLabel', CARD)).toEqual(power);
  const details = ['window_head', 'guildLabel', 'danLabel', 'lineUpLabel', 'artifactGroup'];
  expect(details.map((part) => client.texts(part, CARD).slice(0, 2).join())).toEqual([
    ...['155', '军团：暂无', '段位：翡翠领军II', '战斗阵容', '神器,76'],
  ]);
  await client.tap('blockBtn', CARD);
  await client.tap({ text: '确定' }, 'aletNormalUi');
  await openTab('黑名单');
  expect(client.texts('emptyGroup', FRIENDS)).toEqual([]);
  const [other] = FriendCtrl.gInst().friends;
  client.act((self) => self.send(11802, { type: friendType.add, attrs: [{ ...other!, type: 1 }] }));
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('list_item2_removeBtn', FRIENDS);
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(11807, expect.objectContaining({ id: other!.id }));
  FriendCtrl.gInst().send11801Msg();
  await client.wait(300);
  expect(await offers()).toEqual(['举报', '黑名单', '加好友', '切磋']);
  await client.tap('unblockBtn', CARD);
  expect(client.texts('numLabel', FRIENDS)).toEqual(['黑名单数：0']);
  await openTab('添加好友');
  expect(await offers()).toEqual(['举报', '加黑名单', '加好友', '切磋']);
  await client.tap('addBtn', CARD);
  ViewMgr.gInst().closeExceptPointView(FRIENDS);
  await client.tap('list_item3_applyBtn', FRIENDS);
  const refused = FriendCtrl.gInst().m_tuijian_list[1]!;
  client.act((self) => self.send(11804, { res: 0, code: 1180005, id: refused.id }));
  const applied = () => [1, 2, 3].map((row) => client.texts(`list_item${row}`, FRIENDS).includes('已申请'));
  expect(applied()).toEqual([true, false, true]);
  await client.tap('refreshBtn', FRIENDS);
  expect(applied()).toEqual([false, false, false]);
  await openTab('申请列表');
  const [, second] = client.texts('list_playerName', FRIENDS);
  const applicant = player.request(11811).friend_request.find((each) => each.name === second)!;
  await client.tap('list_item2_refuseBtn', FRIENDS);
  expect(client.texts('list_playerName', FRIENDS)).toHaveLength(2);
  expect(client.texts('', FRIENDS)).not.toContain(second);
  const [waiting] = client.texts('list_playerName', FRIENDS);
  await client.tap('list_item2_agreeBtn', FRIENDS);
  expect(client.texts('list_playerName', FRIENDS)).toEqual([waiting]);
  await client.tap('refuseAllBtn', FRIENDS);
  expect(client.redTabs(FRIENDS)).toEqual([]);
  client.act((self) => self.send(11809, applicant));
  expect([client.redTabs(FRIENDS), client.texts('list_playerName', FRIENDS)]).toEqual([['申请列表'], [second]]);

  await openTab('好友');
  await client.tap({ text: '删除好友' }, FRIENDS);
  expect(client.texts('list_item1', FRIENDS).slice(-2)).toEqual(['离线16分钟', '删除']);
  const [doomed = ''] = client.texts('list_item3_playerName', FRIENDS);
  await client.tap('list_item3_deleteBtn', FRIENDS);
  expect(client.texts('', 'aletNormalUi').join()).toContain(`与${doomed}断交`);
  await client.tap({ text: '取消' }, 'aletNormalUi');
  await client.tap({ text: '取消删除' }, FRIENDS);
  await client.tap({ text: '删除好友' }, FRIENDS);
  await openTab('黑名单');
  await openTab('好友');
  expect(client.texts('list_item1', FRIENDS).at(-1)).toBe('私聊');
  const [, left, third] = client.texts('list_playerName', FRIENDS);
  await client.tap('list_item2_head', FRIENDS);
  await client.tap('deleteBtn', CARD);
  expect(client.texts('', 'aletNormalUi')).toContain('删除好友');
  await client.tap({ text: '确定' }, 'aletNormalUi');
  expect(client.texts('list_playerName', FRIENDS)).not.toContain(left);
  await client.tap('list_item2_chatBtn', FRIENDS);
  expect(client.texts('partnerList_nameLabel', CHAT)).toEqual([third]);
  await client.show(FRIENDS);
  await client.tap('list_item3_chatBtn', FRIENDS);
  expect(pictures(CHAT, 'partnerList_normalBgImg')).toEqual(['ui_card_dim', 'ui_card_lit']);

  // Across the servers there are no friends.
  await client.tap({ path: 'tabList', text: '跨服' }, CHAT);
  await client.tap('messages_head', CHAT);
  expect(client.texts('btnGroup', CARD)).toEqual(['举报', '切磋']);
  const [stranger] = client.texts('nameLabel', CARD);
  const [friend] = FriendCtrl.gInst().friends;
  RoleCtrl.gInst().Send12064(friend!.id);
  await client.wait(500);
  await client.tap('reportBtn', CARD);
  expect([client.texts('targetTxt', 'roleInformUi'), stranger]).toEqual([
    [friend!.name],
    expect.not.stringMatching(friend!.name),
  ]);
  // Whoever was fought last comes back.
  const { sendMsg } = NetMgr.gInst();
  for (const { id } of FriendCtrl.gInst().friends.slice(0, 2)) {
    vi.mocked(sendMsg).mockReturnValueOnce(true);
    FriendCtrl.gInst().send14030Msg(id);
  }
  FriendCtrl.gInst().qieCuoEndHandler();
  expect(sendMsg).toHaveBeenLastCalledWith(12064, { role_id: FriendCtrl.gInst().friends[1]?.id, type: 1 });
});

test('a mail shows what it is, and how long it waits', async () => {
  const [MAILS, MAIL] = ['emailUi', 'emailInfoUi'] as const;
  const server = new TestServer();
  const client = new TestClient(server.enter(), '清空邮件', '邮件发送测试 问候 无事', '邮件发送测试 赏 有功 2 50');
  const stamps = () => pictures(MAILS, 'statusImg');
  const dots = () => ['unreadDot', 'unclaimedMark'].map((path) => findAll({ scope: MAILS, path }).length);
  await client.show(MAILS);
  expect(client.texts('mailList', MAILS)).toEqual(['赏', '2026-01-05', '有功', '有附件', '问候', '2026-01-05', '无事']);
  // The row and the button each have a mark for what can be claimed.
  expect([stamps(), dots()]).toEqual([
    ['yj_icon_jtyj1', 'email_status_close'],
    [2, 2],
  ]);
  await client.tap({ text: '赏' }, MAILS);
  const offers = () => [...client.texts('', MAIL).slice(-2), count(MAIL, 'attachments_getFlagGroup')];
  expect([client.texts('attachments', MAIL), icons(MAIL, 'attachments_iconImg')]).toEqual([['50'], ['item/2']]);
  expect(offers()).toEqual(['领取', '信函', 0]);
  await client.tap('claimBtn', MAIL);
  expect(offers()).toEqual(['删除', '信函', 1]);
  ViewMgr.gInst().closeExceptPointView(MAILS);
  expect(client.texts('mailList_item1', MAILS)).toContain('已领取');
  await client.tap({ text: '问候' }, MAILS);
  expect([stamps(), dots()]).toEqual([
    ['yj_icon_jtyj2', 'email_status_open'],
    [0, 0],
  ]);
  expect(client.texts('window', MAIL)).toEqual([
    ...['问候', '      无事', '系统', '有效期：14天23小时', '2026-01-05 12:00:00', '删除', '信函'],
  ]);
  await client.tap('deleteBtn', MAIL);
  expect(client.texts('mailList_titleLabel', MAILS)).toEqual(['赏']);

  client.command('邮件发送测试 赏 有功 2 50');
  server.advance(15 * DAY + 1);
  const later = new TestClient(server.enter());
  await later.show(MAILS);
  await later.tap({ text: '赏' }, MAILS);
  expect(later.texts('validLabel', MAIL)).toEqual(['有效期：领取前一直有效']);
  // Another one that comes meanwhile goes to the list beneath.
  later.command('邮件发送测试 新 有功 2 50');
  await later.tap('claimBtn', MAIL);
  expect(later.texts('subjectLabel', MAIL)).toEqual(['赏']);
  expect(later.texts('mailList_item1', MAILS)).toEqual(expect.arrayContaining(['新', '有附件']));
  const openUrl = vi.spyOn(PlatformMgr.gInst(), 'openUrl').mockReturnValueOnce(undefined);
  (find({ scope: MAIL, path: 'contentLabel' }) as Label).emit('link', 'link_1,https://a.example/?b,c');
  expect(openUrl).toHaveBeenLastCalledWith('https://a.example/?b,c');
});

test('a packet that is grabbed or empty is closed, and tells who had what', async () => {
  const [PACKETS, PACKET] = ['chatHBMain', 'chatHBInfo'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 30');
  const packet = { id: 1, type: 1, item_type: 1, send_id: 900, send_name: '甲', mark: '同喜' };
  const remain_num_list = [
    { item_type: 3, remain_num: 4 },
    { item_type: 2, remain_num: 0 },
  ];
  await client.show(PACKETS);
  client.act((player) =>
    player.send(31701, {
      remain_num_list,
      list: [2, 1, 0].map((status) => ({ ...packet, id: 10 + status, item_type: 2, status })),
    }),
  );
  await client.wait(300);
  expect(client.texts('countLabel', PACKETS)).toEqual(['今日已领回归红包：1/5  今日已领周年红包：5/5']);
  expect(pictures(PACKETS, 'stateImg')).toEqual(['', 'sys_artf_hylq', 'sys_artf_hylw']);
  await client.tap('packets_item1', PACKETS);
  expect(client.texts()).toContain('今日周年红包次数已领完，明天再来吧');
  await client.tap('packets_item3', PACKETS);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(31700, { id: int64.from(12) });

  client.act((player) => {
    const grab = { name: '乙', item_type: 1, item_bid: 2, cash: 9, get_time: player.world.now, looks: [] };
    const get_list = [900, player.id].map((role_id) => ({ ...grab, role_id }));
    player.send(31700, { ...packet, looks: [], total_num: 6, left_num: 4, get_list });
  });
  await client.wait(1000);
  const texts = client.texts('window', PACKET);
  expect(texts.slice(0, 3)).toEqual(['来自甲的红包', '同喜', '剩余领取个数：4/6']);
  expect(client.texts('grabs_item2', PACKET)).toEqual(['乙', '我', '2026-01-05 12:00:00', '9']);
  expect(texts.filter((text) => text === '我')).toHaveLength(1);
});

test('a record says who fought how, and is liked once, and not by its fighters', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.show(HALL);
  await client.tap({ path: 'tabList', text: '跨服段位' }, HALL);
  const fighters = ['甲', '乙'].map((name_1, side) => ({
    role_id_1: 900 + side,
    name_1,
    zone_id_1: 3 + side,
    lev_1: 160,
    fc_1: 1000 + side,
    rank_1: 8 * side,
    dan: 2 + side,
    hero_list_1: [{ pos: 2 + side, base_id: 205050, star: 5, lev: 61 + side, wake_lev: 0 }],
    ga_list_1: [{ pos: 1 + side, base_id: 13040020, star: 1, change_status: side }],
  }));
  const record = {
    record_id: 1,
    type: 6,
    combat_type: 2,
    time: 1767585600,
    round_now: 4,
    max_round: 15,
    result: 2,
    play_num: 5,
    share_num: 6,
    like_num: 7,
    had_liked: 0,
    had_stored: 1,
    fighter_list: fighters,
  };
  // biome-ignore format: a table
  for (const [change, category, ...marks] of [
    [{}, '跨服段位-王者赛', 1, '已收藏'],
    [{ combat_type: 1, had_liked: 1 }, '跨服段位-常规赛', 0, '已收藏'],
    [{ type: 3, had_stored: 0, fighter_list: fighters.map((each) => ({ ...each, rank_1: 4 })) }, '群雄逐鹿-半决赛', 1, '收藏'],
    [{ type: 2, own: true }, '擂台', 0, '已收藏'],
  ] as const) {
    client.act((player) => {
      const fighter_list = 'own' in change ? fighters.map((each) => ({ ...each, role_id_1: player.id })) : fighters;
      player.send(14040, { res: 1, msg: '', id: 601, record_list: [{ ...record, fighter_list, ...change }] });
    });
    await client.wait(300);
    const [title, ...texts] = client.texts('records_item1', HALL);
    expect([title, findAll({ scope: HALL, path: 'likeRed' }).length, texts.at(-3)]).toEqual([category, ...marks]);
    expect(texts.slice(1, 7)).toEqual(['甲[S3]', '160级 战力:1000', '61', '[S4]乙', '160级 战力:1001', '62']);
    expect([texts.at(-4), ...texts.slice(-2)]).toEqual(['播放 5', '分享 6', '点赞 7']);
    expect(pictures(HALL, 'resultImg')).toEqual([verdictPicture(false), verdictPicture(true)]);
    if (category !== '群雄逐鹿-半决赛') expect(client.texts('rankGroup', HALL)).toEqual(['未上榜', '排名:8']);
    expect(client.texts('noteLabel', HALL)[0]).toMatch(/^4\/15回合/);
    expect(pictures(HALL, 'imgGrad')).toEqual(category.startsWith('跨服段位') ? ['kf_artf_dws1', 'kf_artf_dws2'] : []);
    expect(['leftSide_item2', 'rightSide_item3'].flatMap((part) => client.texts(part, HALL))).toEqual(['61', '62']);
  }
  const artifacts = ['leftStanding_buff1_icon', 'rightStanding_buff2_icon'];
  expect(artifacts.flatMap((part) => icons(HALL, part))).toEqual(['item/13040020', 'item/13040021']);
  const others = [record, { ...record, record_id: 2, had_stored: 0 }];
  client.act((player) => player.send(14040, { res: 1, msg: '', id: 601, record_list: others }));
  for (const [button, ...request] of [
    ['uncollectBtn', 14042, { id: 601, type: EOpClct.cancel, record_id: int64.from(1) }],
    ['item2_collectBtn', 14042, { id: 601, type: EOpClct.add, record_id: int64.from(2) }],
    ['item2_likeBtn', 14041, { id: 601, record_id: int64.from(2) }],
    ['item2_playBtn', 14044, { id: 601, record_id: int64.from(2) }],
  ] as const) {
    await client.tap(button, HALL);
    expect(NetMgr.gInst().sendMsg, button).toHaveBeenLastCalledWith(...request);
  }
  const likes = [0, 1].map((res) => {
    client.act((player) => player.send(14041, { res, msg: '', id: 601, record_id: 2, new_like_num: 8 }));
    return client.texts('likeLabel', HALL);
  });
  expect(likes).toEqual([
    ['点赞 7', '点赞 7'],
    ['点赞 7', '点赞 8'],
  ]);
  client.act((player) => player.send(14040, { res: 1, msg: '', id: 601, record_list: [record] }));
  const seen = [isShown(HALL, 'likeRed')];
  client.act((player) => player.send(14046, { res: 1, msg: '', like_num: 0 }));
  expect([...seen, isShown(HALL, 'likeRed'), hasSideDot(EActType.video)]).toEqual([true, false, false]);
  // The list of a category that has been left comes late.
  client.act((player) => player.send(14040, { res: 1, msg: '', id: 101, record_list: [] }));
  expect([...client.texts('sortBtn', HALL), client.texts('records_item1', HALL)[0]]).toEqual([
    '跨服段位',
    '跨服段位-王者赛',
  ]);
});

test('the chat shows the time after a pause, the server of strangers, and what is unread', async () => {
  const CHAT = 'chatMainUi';
  const server = new TestServer();
  // The device remembers what other tests have read.
  server.advance(60);
  const client = new TestClient(server.enter(), '清空背包', '设等级 60', '获得物品 27000010', '获得物品 27000020');
  const line = {
    platform: 'local',
    zone_id: 3,
    name: '甲',
    sex: 0,
    classes: 0,
    lev: 40,
    guild_name: '',
    vip_lev: 0,
    looks: [],
    city: '',
  };
  await client.show(CHAT);
  client.act((player) => {
    const said = (channel: number, secondsAgo: number, msg: string) => ({
      ...line,
      rid: 900,
      channel,
      msg,
      sendtime: player.world.now - secondsAgo,
    });
    const { World, MixWorld } = ChatChannel;
    const own = { ...said(MixWorld, 5, '我'), rid: player.id };
    const titled = {
      ...said(World, 900, '一'),
      looks: [
        { key: lookType.title, val: Title.rising, str: '' },
        { key: lookType.bubble, val: Bubble.moon, str: '' },
      ],
    };
    const arr1 = [own, titled, said(World, 601, '二'), said(World, 301, '三'), said(MixWorld, 0, '四')];
    player.send(10413, { arr1, arr2: [] });
  });
  await client.wait(300);
  const texts = () => client.texts('messages', CHAT);
  await client.tap({ path: 'tabList', text: '世界' }, CHAT);
  expect(texts()).toEqual(
    ['40 世界 甲 一', '40 世界 甲 二', '01-05_11:55:59 40 世界 甲 三']
      .flatMap((words) => words.split(' '))
      .map((word) => word.replace('_', ' ')),
  );
  expect(client.texts('tabList', CHAT).slice(0, 4)).toEqual(['圈子', '跨服', '1', '世界']);
  const titles = count(CHAT, 'messages_titleImg');
  expect(['titleImg', 'messageBgImg'].map((part) => icons(CHAT, `messages_${part}`)[0])).toEqual([
    ...['designation/3000001', 'bubble/20000004'],
  ]);
  await client.tap({ path: 'tabList', text: '跨服' }, CHAT);
  expect(texts().slice(-4)).toEqual(['40', '跨服', '【S3】甲', '四']);
  expect([titles, isShown(CHAT, 'messages_titleImg')]).toEqual([1, false]);
  // Something out of the bag is shown there.
  await client.tap('openFaceGroup', CHAT);
  await client.tap({ path: 'pageTabs', text: '道具' }, CHAT);
  await client.tap('itemList_item1', CHAT);
  await client.tap('itemList_item2', CHAT);
  expect(client.texts('chatText', CHAT)).toEqual(['[2.周年红包]']);
  await client.tap('sendBtn', CHAT);
  expect(client.texts('messages_contentLabel', CHAT).at(-1)).toBe('[周年红包]');
  expect(client.texts('tabList', CHAT).slice(0, 3)).toEqual(['圈子', '跨服', '世界']);
  // A line that is lost comes back, unless it was heard.
  await client.tap({ path: 'tabList', text: '世界' }, CHAT);
  assign(find({ scope: CHAT, path: 'chatText' }) as TextInput, { text: '可在' });
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('sendBtn', CHAT);
  const typed = client.texts('chatText', CHAT);
  client.act((player) => player.send(10413, { arr1: [], arr2: [] }));
  expect([typed, client.texts('chatText', CHAT)]).toEqual([['点击输入'], ['可在']]);
  // Each link asks for what it names.
  for (const [link, ...request] of [
    ['handle_1,1,7', 18004, { id: int64.from(7) }],
    ['hero_share,5,local,3', 12091, { platform: 'local', zone_id: 3, query_id: 5 }],
    ['equip_show,7,27000010,local,3,9', 10417, { platform: 'local', zone_id: 3, query_id: 9 }],
    ['video,31', 14045, { record_id: int64.from(31) }],
  ] as const) {
    followLink(link);
    expect(NetMgr.gInst().sendMsg, link).toHaveBeenLastCalledWith(...request);
  }
  followLink('share_running,31');
  await client.wait(500);
  await client.tap({ text: '确定' }, 'aletNormalUi');
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(14009, { record_id: int64.from(31) });
  followLink('item_show,7,27000010');
  await client.wait(500);
  expect(client.texts('nameLabel', 'backpackNormalItemTips')).toContain('吉庆红包');
  // The button in the corner tells all that is unread together.
  ViewMgr.gInst().closeAllView();
  const { model } = ChatCtrl.gInst();
  const counts = [98, 0, 1].map((unread) => {
    model.setChatNum(unread, ChatChannel.World);
    model.setChatNum(2 * unread, ChatChannel.MixWorld);
    return client.texts('chatGroup');
  });
  expect(counts).toEqual([['99+'], [], ['3']]);
});

test('the targets: what a day offers, and dots until all of it is taken', async () => {
  const VIEW = 'seTgtUi';
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 60');
  const openTab = (text: string) => client.tap({ path: 'tabList', text }, VIEW);
  const marked = (path: string) => findAll({ scope: VIEW, path }).flatMap((dot) => textsIn(dot.parent!));
  const take = async (part: string) => {
    await client.tap(part, VIEW);
    await closeRewards(client, VIEW);
  };
  await client.show(VIEW);
  expect([marked('days_red'), marked('tabList_redDot')]).toEqual([['第1天'], ['主公成长', '半价礼包']]);
  await openTab('半价礼包');
  const [free = [], forGold] = ['gifts_item1', 'gifts_item2'].map((row) => client.texts(row, VIEW));
  expect(free.slice(0, 5)).toEqual(['第1天犒赏', '价值38元宝', '1.0万', '剩余：1', '免费领取']);
  expect(forGold).toEqual(['练兵礼包', '价值26元宝', '1.3万', '剩余：3', '      13']);
  await take('gifts_item1_buyBtn');
  expect(client.texts('gifts_item1', VIEW)).toEqual(expect.arrayContaining(['剩余：0', '已售完']));
  expect(client.texts('gifts_item2', VIEW)).toEqual(forGold);
  expect([marked('gifts_redImg'), marked('tabList_redDot')]).toEqual([[], ['主公成长']]);
  await openTab('主公成长');
  await take('tasks_item2_gainBtn');
  expect([1, 2].map((row) => isShown(VIEW, `tasks_item${row}_gainBtn`))).toEqual([true, false]);
  // The next two of the chain come up in the place of those that are claimed.
  for (let more = true; more; more = findAll({ scope: VIEW, path: 'gainBtn' }).length > 0) await take('tasks_gainBtn');
  expect([marked('days_red'), marked('tabList_redDot'), hasActivityDot(EActivityId.sevenDayTarget)]).toEqual([
    ...[[], [], false],
  ]);

  client.command('日常任务增加进度 3 5');
  await client.wait(300);
  expect([marked('days_red'), marked('tabList_redDot')]).toEqual([['第1天'], ['招贤纳士']]);
  expect(hasActivityDot(EActivityId.sevenDayTarget)).toBe(true);
  await openTab('招贤纳士');
  await take('tasks_gainBtn');

  server.advance(DAY);
  const later = new TestClient(server.enter());
  later.act((player) => reached(player, 'stage', 2));
  await later.show(VIEW);
  expect(later.texts('timeLab', VIEW)).toEqual(['剩余8天11小时']);
  expect(marked('days_red')).toEqual(['第2天']);
  expect(later.texts('tabList', VIEW)).toEqual(['操练武将', '演武争锋', '兵贵神速', '半价礼包']);
  await later.tap({ path: 'tabList', text: '半价礼包' }, VIEW);
  await later.tap('days_item1', VIEW);
  // It turns to the first tab.
  expect(later.texts('tasks', VIEW).slice(0, 5)).toEqual(['通关主线第5关', '10', '5000', '2/5', '前往']);
  expect(later.texts('tabList', VIEW)).toEqual(['主线征战', '主公成长', '招贤纳士', '半价礼包']);
});

test('a login calendar names the day that comes, and shows its hero', async () => {
  const [SEVEN, EIGHT, CITY] = ['sevenLoginUi', 'sevenLoginNewUi', 'qtLoginUi'] as const;
  const server = new TestServer();
  const player = server.enter();
  const client = new TestClient(player, '设等级 60', '开启活动 5301', '设登录奖励天数 7');
  const captions = () => vi.mocked(CityCtrl.gInst().setActivyBtnDesc).mock.calls.at(-1)?.[1];
  const chosen = () => client.texts('dayLab', SEVEN).at(-1);
  await client.show(SEVEN);
  expect([captions(), chosen(), areGrey(SEVEN, 'getBtn')]).toEqual(['领取元宝', '第1天登录奖励', [false]]);
  await client.tap('getBtn', SEVEN);
  await closeRewards(client, SEVEN);
  expect([captions(), chosen()]).toEqual(['明日领貂蝉', '第2天登录奖励']);
  const offer = () => [client.texts('goodsGroup', SEVEN), client.texts('getBtn', SEVEN), areGrey(SEVEN, 'getBtn')];
  expect(offer()).toEqual([['50', '100', '3.0万', '40'], ['领取'], [true]]);
  expect(client.texts('days_item2', SEVEN)).toEqual(['第2天', '50', '五星貂蝉']);
  await client.tap('days_item1', SEVEN);
  expect(offer()).toEqual([['300', '3', '2.0万', '8000'], ['已领取'], [true]]);
  await client.tap('getBtn', SEVEN);
  expect(client.texts()).toContain('该奖励已领取');
  // A day that was missed is claimed as itself.
  client.act((player) => player.send(30801, { is_new: 0, day: 3, day_list: [{ day: 1 }] }));
  await client.tap('getBtn', SEVEN);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(30802, { day: 2 });
  const promises = (is_new: number, days: number) =>
    numbers(0, days - 1).map((claimed) => {
      const day_list = numbers(1, claimed).map((day) => ({ day }));
      client.act((player) => player.send(30801, { is_new, day: claimed + 1, day_list }));
      return captions();
    });
  expect([promises(0, 7), promises(1, 8)].map((words) => words.join(' '))).toEqual([
    '领取元宝 领五星貂蝉 领五星大乔 领取神兵 领取橙武 领取藏宝图 领取招贤令',
    '领取元宝 领五星貂蝉 领十连招募 领全套橙装 领高级宝图 领典韦锦囊 领取招贤令 五星诸葛亮',
  ]);

  await client.show(CITY);
  expect(client.texts('timeLab', CITY)).toEqual(['活动时间：2026-01-05-2026-01-15']);
  expect(client.texts('days_item1', CITY)).toEqual(['第1天', '200', '可领取']);
  await client.tap('days_item1', CITY);
  await closeRewards(client, CITY);
  expect(client.texts('days_item1', CITY)).not.toContain('可领取');
  const signIn = player.request(19180, { activity_id: 5301 });
  const list = signIn.list.map((row) => ({ ...row, status: row.day <= 3 ? ETaskState.finish : ETaskState.doing }));
  client.act((self) => self.send(19180, { ...signIn, day: 3, list }));
  await client.tap('days_item2', CITY);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(19181, { day: 2 });

  server.advance(DAY);
  const setButton = vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
  const later = new TestClient(server.enter(), '设登录奖励天数 8');
  expect(setButton).toHaveBeenCalledWith(EActivityId.cityQd, true, { isRed: true });
  await later.show(EIGHT);
  expect(captions()).toBe('领五星貂蝉');
  expect(later.texts('days_item3', EIGHT)).toEqual([expect.stringMatching(/^11:59:/), '10', '十连招募']);
  expect(later.texts('days_dayLab', EIGHT).filter((text) => !text.includes(':'))).toEqual([
    ...['第1天', '第2天', '2天后', '3天后', '4天后', '5天后', '6天后'],
  ]);
  for (const [day, picture, looks] of [
    [2, 'diaochan', 1],
    [3, 'tenDraws', 0],
    [4, 'zhugeliang', 1],
  ] as const) {
    await later.tap(`days_item${day}`, EIGHT);
    await closeRewards(later, EIGHT);
    expect(pictures(EIGHT, 'bg')).toEqual([`assets/ui/sevenLogin/${picture}.webp`]);
    expect(findAll({ scope: EIGHT, path: 'lookBtn' })).toHaveLength(looks);
  }
  await later.tap('lookBtn', EIGHT);
  expect(later.texts('', 'heroHandBookMainUi')).toContain('诸葛亮');
});

test('the welfare pages tell what has been taken, and what is next', async () => {
  const server = new TestServer();
  const openTab = (client: TestClient, text: string) => client.tap({ path: 'tabList', text }, WELFARE);
  const days = (client: TestClient) => client.texts('itemGroup', WELFARE).filter((text) => /^第[123]天|再/.test(text));
  const first = new TestClient(server.enter(), '设等级 10', '模拟后台充值 1');
  await first.show(WELFARE);
  await first.tap('itemGroup_item1', WELFARE);
  await closeRewards(first, WELFARE);
  expect(days(first)).toEqual(['第1天', '再领一次', '第2天', '第3天']);
  await first.tap('itemGroup_item1', WELFARE);
  await closeRewards(first, WELFARE);
  expect(days(first)).toEqual(['第1天', '第2天', '第3天']);
  expect(count(WELFARE, 'itemGroup_getFlagGroup')).toBe(1);
  expect(first.texts('itemGroup', WELFARE).slice(0, 6)).toEqual(['第1天', '50', '第2天', '2.0万', '第3天', '3']);

  // A day is missed, and the streak begins anew.
  server.advance(2 * DAY);
  const player = server.enter();
  const client = new TestClient(player, '激活月卡 1');
  await client.show(WELFARE);
  await client.tap('itemGroup_item2', WELFARE);
  await closeRewards(client, WELFARE);
  expect([days(client), client.texts('daysLab', WELFARE)]).toEqual([['第1天', '第2天', '充值再领', '第3天'], ['1天']]);
  const signedIn = player.request(30101);
  client.act((self) => self.send(30101, { ...signedIn, cont_days: 4 }));
  expect(pictureOf(WELFARE, 'box1_chest')).toBe(chestPicture(0, true));
  const dots = [0, 1].map((is_cont_award) => {
    client.act((self) => self.send(30101, { ...signedIn, cont_days: 3, is_cont_award }));
    return client.redTabs(WELFARE).includes('签到');
  });
  expect(dots).toEqual([true, false]);

  await openTab(client, '月卡');
  const cards = ['stateLab', 'chargeBar', 'chargeBtn', 'getBtn'].map((part) => client.texts(`cards_${part}`, WELFARE));
  expect(cards).toEqual([['累计充值98元激活', '已激活，还剩29天'], ['当前充值：6/98'], ['充值'], ['领取']]);
  client.command('激活月卡 2');
  await client.tap('cards_item2_getBtn', WELFARE);
  await closeRewards(client, WELFARE);
  expect(client.texts('cards_getBtn', WELFARE)).toEqual(['领取', '已领取']);
  expect([client.texts('cards_rewards', WELFARE), areGrey(WELFARE, 'cards_getBtn')]).toEqual([
    ['300', '100'],
    [false, true],
  ]);
  expect(pictures(WELFARE, 'cards_banner')).toEqual([2, 1].map((card) => `assets/ui/welfare/card${card}.webp`));
  expect(count(WELFARE, 'cards_redImg')).toBe(1);
  client.act((self) => {
    const lapsed = { expire: self.world.now - 1, charge: 0, is_award: 0, buy_times: 1 };
    self.send(30105, { card_list: [1, 2].map((card_id) => ({ ...lapsed, card_id })) });
  });
  expect(client.texts('cards_stateLab', WELFARE).map((text) => text.slice(0, 4))).toEqual(['累计充值', '累计充值']);

  for (const [tab, time, ...pack] of [
    ['每周礼包', '剩余时间：4天11小时', '练兵礼包', '680', '600', '30.0万', '剩余：3', '68元'],
    ['每月礼包', '剩余时间：27天11小时', '招贤月礼', '680', '3', '30', '剩余：3', '68元'],
  ] as const) {
    await openTab(client, tab);
    expect(client.texts('timeLab', WELFARE)).toEqual([time]);
    expect(client.texts('packs', WELFARE).join()).toContain(pack.join());
    await client.tap('packs_item2_buyBtn', WELFARE);
    await closeRewards(client, WELFARE);
    expect(client.texts('limitLab', WELFARE).slice(0, 2)).toEqual(['剩余：3', '剩余：2']);
  }

  await openTab(client, '成长基金');
  expect(client.texts('buyBtn', WELFARE)).toEqual(['30元']);
  expect(['descLab', 'rewards'].flatMap((part) => client.texts(part, WELFARE)).slice(0, 5)).toEqual([
    ...['第1档：升至30级，共返3000元宝', '达到1级可领取', '元宝', '500', '领取'],
  ]);
  expect(findAll({ scope: WELFARE, path: 'rewards_redImg' })).toEqual([]);
  client.command('模拟后台充值 51');
  await closeRewards(client, WELFARE);
  expect([client.texts('buyBtn', WELFARE), (find({ scope: WELFARE, path: 'buyBtn' }) as Button).enabled]).toEqual([
    ['已购买'],
    false,
  ]);
  expect(findAll({ scope: WELFARE, path: 'rewards_redImg' })).toHaveLength(2);
  await client.tap('rewards_item2_gainBtn', WELFARE);
  await closeRewards(client, WELFARE);
  const levels = client.texts('rewards_titleLab', WELFARE).slice(0, 2);
  expect([levels, client.texts('rewards_gainBtn', WELFARE)]).toEqual([['达到1级可领取', '达到15级可领取'], ['领取']]);
  // What is claimed comes last, without a button.
  (find({ scope: WELFARE, path: 'rewards' }) as List<unknown>).scrollToIndex(5);
  await client.wait(300);
  expect(client.texts('rewards_gainBtn', WELFARE)).toEqual([]);

  const askForLink = vi.spyOn(PlatformMgr.gInst(), 'reqBagInfo').mockClear();
  await openTab(client, '分享有礼');
  expect(askForLink).toHaveBeenCalled();
  expect(client.texts('reward', WELFARE)).toEqual(['分享一次（0/1）', '200', '未达成']);
  await client.wait(6000, 500);
  expect(client.texts('reward', WELFARE)).toEqual(['分享一次（1/1）', '200', '领取']);
  const link = () => [client.texts('urlLab', WELFARE), isShown(WELFARE, 'copyBtn'), isShown(WELFARE, 'qrImg')];
  const before = link();
  WelfareCtrl.gInst().updShareUrl('https://a.example', '');
  expect([before, link()]).toEqual([
    [[], false, false],
    [['https://a.example'], true, false],
  ]);
  const copy = vi.spyOn(PlatformMgr.gInst(), 'copyText').mockReturnValueOnce(undefined);
  await client.tap('copyBtn', WELFARE);
  expect(copy).toHaveBeenLastCalledWith('https://a.example');
  // The funds beneath may have waited for the month card.
  await client.show('fundsUi');
  openPlace('monthCard');
  await client.wait(500);
  const { sendMsg } = NetMgr.gInst();
  vi.mocked(sendMsg).mockClear();
  ViewMgr.gInst()
    .openViews.find(({ viewId }) => viewId === WELFARE)
    ?.onHide();
  expect(sendMsg).toHaveBeenCalledWith(12303);
});

test('on Android the game is shared once the player comes back', async () => {
  const isAndroid = vi.spyOn(host, 'isAndroid', 'get').mockReturnValue(true);
  const client = new TestClient(new TestServer().enter(), '设等级 20', '设VIP等级 3');
  WelfareCtrl.gInst().openWelfareUi(tabType.adShare);
  await client.wait(6000, 500);
  const seen = client.texts('reward_titleLab', WELFARE);
  resumePort.seeAdGain();
  await client.wait(300);
  expect([seen, client.texts('reward_titleLab', WELFARE)]).toEqual([['分享一次（0/1）'], ['分享一次（1/1）']]);
  WelfareCtrl.gInst().shareGame();
  await client.wait(300);
  expect(client.texts('', 'adInfo')).toEqual(['20', '区服：一区 桃园结义', '角色名：tester  V3', '等级：20']);
  isAndroid.mockRestore();
});

test('the battle pass sells what is ahead, and shows what is claimed', async () => {
  const [LEVELS, OFFER] = ['zhanLingBuyLevUi', 'zhanLingAdvanceUi'] as const;
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 20', '获得战令经验 2500');
  const openTab = (text: string) => client.tap({ path: 'tabList', text }, TASKS);
  const locks = () => [pictures(TASKS, 'badge').join().includes('common'), pictures(TASKS, 'lockImg').length];
  await client.show(TASKS);
  await openTab('试炼挑战');
  expect(client.texts('giftLab', TASKS)).toEqual(['每周礼包']);
  expect(await client.ways(TASKS, 'unlockBtn')).toEqual([OFFER]);
  await openTab('虎牢战令');
  expect(['levelLab', 'expBar', 'dateLab'].flatMap((part) => client.texts(part, TASKS))).toEqual([
    ...['战令等级：3', '2500/3000', '活动时间：1月5日-2月1日'],
  ]);
  expect([locks(), hasActivityDot(EActivityId.zhanling1)]).toEqual([[true, 1], true]);
  await client.tap('steps_item1_getBtn', TASKS);
  await closeRewards(client, TASKS);
  const buttons = () => client.texts('steps_getBtn', TASKS);
  expect(buttons().slice(0, 4)).toEqual(['继续领取', '领 取', '领 取', '未达成']);
  expect(
    ['normalItem', 'specialItem1'].map((part) => findAll({ scope: TASKS, path: `steps_${part}_gouGroup` }).length),
  ).toEqual([...[1, 0]]);
  await client.tap('buyLevelBtn', TASKS);
  await client.tap('btn3', LEVELS);
  expect(client.texts('goods', LEVELS)).toEqual(['2', '100']);
  expect(client.texts('', LEVELS)).toEqual(
    expect.arrayContaining(['升至5级，可立即解锁2件奖励', '购买2级，升至5级', '300']),
  );
  await closeRewards(client, TASKS);
  await client.tap('steps_item1_getBtn', TASKS);
  expect([client.texts('instant', OFFER), client.texts('buyBtn', OFFER)]).toEqual([['10', '2'], ['￥198']]);
  expect(client.texts('later', OFFER)).toEqual(['3200', '50', '50', '5', '10']);
  expect(client.texts('', OFFER)[0]).toBe('解锁高阶战令，激活专属奖励+直升15级');
  await client.tap('buyBtn', OFFER);
  await closeRewards(client, TASKS);
  expect(client.texts('levelLab', TASKS)).toEqual(['战令等级：18']);
  expect(locks()).toEqual([false, 0]);
  client.command('获得非绑元宝 300');
  await client.tap('buyLevelBtn', TASKS);
  await client.tap('btn3', LEVELS);
  expect(client.texts('', LEVELS), 'of both tracks').toContain('升至20级，可立即解锁5件奖励');
  await client.tap('okBtn', LEVELS);
  await closeRewards(client, TASKS);
  expect(client.texts('levelLab', TASKS)).toEqual(['战令等级：20']);
  await openTab('试炼挑战');
  expect(client.texts('giftLab', TASKS)).toEqual(['每周礼包\n点击领取']);
  await client.tap('giftBtn', TASKS);
  await closeRewards(client, TASKS);
  expect(client.texts('giftLab', TASKS)).toEqual(['每周礼包\n6天11小时后可领']);
  await client.tap('giftBtn', TASKS);
  expect(client.texts()).toContain('本周已领取');
  await client.tap({ path: 'tabs', text: '本期挑战' }, TASKS);
  expect(client.texts('timeLab', TASKS)).toEqual(['剩余时间：27天11小时']);
  expect(client.texts('tasks_titleLab', TASKS)).toContain('日理万机');
  expect(client.texts('tasks_item2', TASKS)).toEqual(['求贤若渴', '名将招募30次', '1500', '0/30', '前往']);
  client.act((player) => did(player, 'dailyTask', 120));
  await client.tap('tasks_gainBtn', TASKS);
  await closeRewards(client, TASKS);
  expect(client.texts('tasks_gainBtn', TASKS)).toEqual([]);
  expect(await client.ways(TASKS, 'tasks_item2_goBtn')).toEqual(['recruitUi']);
  expect(isShown(TASKS, '')).toBe(false);

  // The next pass has its own offer and pictures.
  const looks = () =>
    [pictures(TASKS, 'banner'), pictures(OFFER, 'banner')].flat().map((file) => file.split('/').at(-1));
  server.advance(28 * DAY);
  const later = new TestClient(server.enter());
  await later.show(TASKS);
  await later.tap({ path: 'tabList', text: '试炼挑战' }, TASKS);
  expect(later.texts('tasks', TASKS).slice(0, 5)).toEqual(['勤于政务', '签到5次', '500', '0/5', '前往']);
  await later.tap('unlockBtn', TASKS);
  expect(looks()).toEqual(['zl_bg_task2.webp', 'zl_bg_offer2.webp']);
  expect(later.texts('descLab', OFFER).join()).toContain('解锁立获限定称号+限定气泡');
});

test('a box that can be opened has a dot, too', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 10', '日常任务增加进度 3 1');
  await client.show(TASKS);
  const [first] = client.texts('tasks_titleLab', TASKS);
  await client.tap('tasks_item2_gainBtn', TASKS);
  await closeRewards(client, TASKS);
  expect(client.texts('tasks_item1', TASKS)).toEqual(expect.arrayContaining([first, '领取']));
  for (const part of ['tasks_item1_gainBtn', 'box1']) {
    expect(client.redTabs(TASKS), part).toContain('日常任务');
    await client.tap(part, TASKS);
    await closeRewards(client, TASKS);
  }
  expect(client.redTabs(TASKS)).not.toContain('日常任务');
  const active_list = [2, 1, 1, 1, 1].map((status) => ({ status }));
  client.act((player) => player.send(30505, { active: 100, max_active: 100, active_list }));
  await client.tap('box2', TASKS);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(30504, { index: 2 });
});

test('a goal that is reached calls, and leads to the tasks', async () => {
  const TIP = 'achieveActTipsUi';
  const setDot = vi.spyOn(HangupCtrl.gInst(), 'setAchieveActRed');
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  ViewMgr.gInst().closeAllView();
  await client.wait(3000, 500);
  for (const [command, ...texts] of [
    ['成就增加进度 1001 1', '成就达成', '结交1位好友'],
    ['日常任务增加进度 5 1', '任务达成', '快速作战1次'],
  ] as const) {
    client.command(command);
    await client.wait(500);
    expect(client.texts('', TIP)).toEqual(texts);
    await client.wait(5000, 500);
  }
  expect(setDot).toHaveBeenLastCalledWith(true);
  await client.show(TASKS);
  await client.tap('tasks_item1_gainBtn', TASKS);
  await closeRewards(client, TASKS);
  expect(client.texts('activeLab', TASKS)).toEqual(['20/100']);
  await client.show(TASKS);
  // What is claimed goes to the end.
  expect(client.texts('tasks_item1', TASKS).slice(0, 7)).toEqual([
    ...['快速作战1次', '活跃+20', '10', '10', '60', '1/1', '领取'],
  ]);
  await client.tap({ path: 'tabList', text: '成就' }, TASKS);
  expect(client.texts('empty', TASKS)).toEqual([]);
  expect(client.texts('achievements_item3', TASKS)).toEqual(['通关主线第10关', '20', '15', '0/10', '前往']);
  expect(await client.ways(TASKS, 'achievements_item3_goBtn')).toEqual(['hangupUi']);
  await client.show(TASKS);
  await client.tap({ path: 'tabList', text: '成就' }, TASKS);
  const [one, two] = client.texts('achievements_titleLab', TASKS);
  await client.tap('achievements_item2_gainBtn', TASKS);
  await closeRewards(client, TASKS);
  expect(client.texts('achievements_titleLab', TASKS)).toContain(one);
  expect(client.texts('achievements_titleLab', TASKS)).not.toContain(two);

  // What has been claimed before there was room for its tip is no news.
  await client.show(TASKS);
  client.command('日常任务增加进度 3 1');
  while (isShown(TASKS, 'tasks_gainBtn')) {
    await client.tap('tasks_gainBtn', TASKS);
    await closeRewards(client, TASKS);
  }
  ViewMgr.gInst().closeView(TASKS);
  await client.wait(2000, 250);
  expect(client.texts('', TIP)).toEqual([]);
});

test('a returning player sees which days are still to come', async () => {
  const [VIEW, LIST] = ['backRwd', 'backDayRwd'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 30', '开启回归活动');
  await client.show(VIEW);
  expect(client.texts('timeLab', VIEW)).toEqual(['活动时间：01月05日-01月14日']);
  expect(['tipsLab', 'gift'].flatMap((part) => client.texts(part, VIEW))).toEqual([
    ...[expect.stringMatching(/^主公远游归来/), '500', '5', '10.0万', '20.0万'],
  ]);
  await client.tap('giftBtn', VIEW);
  await closeRewards(client, VIEW);
  expect(client.texts('timeLab', VIEW)).toEqual(['剩余时间：9天11小时']);
  expect(client.texts('tasks', VIEW).slice(0, 4)).toEqual(['领取挂机收益3次', '10.0万', '0/3', '前往']);
  expect(await client.ways(VIEW, 'tasks_item3_goBtn')).toEqual(['recruitUi']);
  expect(isShown(VIEW, '')).toBe(false);
  await client.show(VIEW);
  await client.tap('daysBtn', VIEW);
  expect(client.texts('days_gainBtn', LIST)).toEqual(['领取']);
  expect(client.texts('days', LIST).slice(0, 7)).toEqual([
    ...['登录天数：1天', '100', '5.0万', '领取', '登录天数：2天', '2', '明日可领'],
  ]);
  expect(client.texts('days_waitBtn', LIST)).toEqual(['明日可领', '2天后可领', '3天后可领', '4天后可领']);
  const isLit = hasActivityDot(EActivityId.backRwd);
  await client.tap('days_gainBtn', LIST);
  expect(client.texts('days_gainBtn', LIST)).toEqual([]);
  expect([isLit, hasActivityDot(EActivityId.backRwd)]).toEqual([true, false]);
  // Days that were left are claimed as themselves.
  await closeRewards(client, VIEW);
  const info = BackRwdCtrl.gInst().info!;
  const login_list = info.login_list.map((row) => ({ ...row, status: Number(row.day > 1 && row.day < 5) }));
  client.act((player) => player.send(19350, { ...info, login_day: 4, login_list }));
  await client.tap('login_gainBtn', VIEW);
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(19352, { day: 2 });
  await client.tap('daysBtn', VIEW);
  await client.tap('days_item3_gainBtn', LIST);
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(19352, { day: 3 });
  // Its rewards can still be claimed for a while.
  client.act((player) => player.send(19350, { ...info, status: activityStatus.end }));
  expect([isShown(VIEW, ''), isShown(LIST, '')]).toEqual([true, true]);
  client.act((player) => player.send(19350, { ...info, status: 0 }));
  expect([isShown(VIEW, ''), isShown(LIST, '')]).toEqual([false, false]);
});

test('the looks say how they are won, and which is worn', async () => {
  const [CARD, LOOKS] = ['settingUi', 'changeLookUi'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 60', '激活称号 3000021 30');
  const worn = () => findAll({ scope: LOOKS, path: 'usingGroup' }).map((mark) => textsIn(mark.parent!)[0]);
  const dots = () => findAll({ scope: LOOKS, path: 'tabs_redDot' }).flatMap((dot) => textsIn(dot.parent!));
  await client.show(CARD);
  expect(client.texts('', CARD)).toEqual([
    ...['60', 'tester', '改名', '等级', '60', '军团', '无', '段位', '无', '更换头像', '更换形象', '更换称号'],
    ...['家乡', '未设置', '未设置', '主线阵容', 'Lv.1', '赵云', '系统设置', '客服兑换', '主公信息'],
  ]);
  expect(findAll({ scope: CARD, path: 'headRed' })).toHaveLength(1);
  await client.tap('changeHeadBtn', CARD);
  expect([worn(), dots()]).toEqual([['关羽'], ['称号']]);
  const heads = find({ scope: LOOKS, path: 'heads' }) as List<unknown>;
  const greyAt = (index: number) => {
    heads.scrollToIndex(index);
    return areGrey(LOOKS, 'heads_head')[0];
  };
  expect([greyAt(heads.items.length - 1), greyAt(0)], 'whom the player has yet to win').toEqual([true, false]);
  for (const [tab, pick, button, ...details] of [
    ['头像框', '兵符', '前往充值', '兵符', '解锁高阶战令', '使用期限：30天', '已充值 : 0元'],
    ['展示形象', '曹操', '更 换', '招募到曹操', '未完成', '或开局赠送', '已达成'],
    ['称号', '竞技场赛季第1名', '佩 戴', '竞技场赛季第1名', '佩戴：全体攻击+120 生命+1200', '1分钟'],
    ['聊天气泡', '初出茅庐', '更 换', '初出茅庐', '激活条件：初始赠送的聊天气泡', '剩余时间：', '永久'],
  ] as const) {
    await client.tap({ path: 'tabs', text: tab }, LOOKS);
    if (tab === '展示形象') expect(client.texts('pages_cond1Txt', LOOKS), 'of the worn').toEqual(['招募到关羽']);
    await client.tap({ path: 'pages', text: pick }, LOOKS);
    expect(client.texts('pages', LOOKS).slice(-1 - details.length)).toEqual([...details, button]);
    if (tab === '头像框') expect(areGrey(LOOKS, 'borders_border').slice(0, 2)).toEqual([false, true]);
    if (tab === '头像框') expect(await client.ways(LOOKS, 'changeBorderHeadBtn2')).toEqual(['rechargeHallUi']);
  }
  expect([worn(), dots()]).toEqual([['初出茅庐'], []]);
  await client.tap({ path: 'tabs', text: '头像框' }, LOOKS);
  client.act(({ role }) => assign(role, { money: 6 }));
  expect(client.texts('pages_moneyTxt', LOOKS)).toEqual(['已充值 : 6元']);
  await client.tap({ path: 'tabs', text: '称号' }, LOOKS);
  const untitled = pictureOf(CARD, 'titleImg');
  await client.tap('changeTitleBtn', LOOKS);
  expect([worn(), untitled, pictureOf(CARD, 'titleImg')]).toEqual([['竞技场赛季第1名'], 'sz_bg_zanwu', '']);
  client.act((player) => {
    grantLook(player, 'headBorder', Border.pass);
    grantLook(player, 'bubble', Bubble.moon);
  });
  expect(dots()).toEqual(['头像框', '聊天气泡']);
  for (const [tab, pick, button] of [
    ['头像', '甄姬', 'changeHeadBtn'],
    ['头像框', '兵符', 'changeBorderHeadBtn'],
    ['展示形象', '曹操', 'changeFigureBtn'],
    ['聊天气泡', '月明星稀', 'chaTBBtn'],
  ] as const) {
    await client.tap({ path: 'tabs', text: tab }, LOOKS);
    await client.tap({ path: 'pages', text: pick }, LOOKS);
    await client.tap(button, LOOKS);
    expect(worn()).toEqual([pick]);
  }
  await client.tap({ path: 'pages', text: '初出茅庐' }, LOOKS);
  expect(client.texts('pages_timeTxt', LOOKS)).toEqual(['永久']);
  await client.tap({ path: 'tabs', text: '头像框' }, LOOKS);
  expect(client.texts('pages_timeTxt', LOOKS)).toEqual(['剩余时间：29天23小时']);
  SettingCtrl.gInst().showHeadBorderTips(Border.pass);
  await client.wait(300);
  expect(client.texts('', 'headBorderTipsUi')).toEqual(['兵符', '解锁高阶战令', '剩余时间：29天23小时']);
  await client.show(CARD);
  expect(findAll({ scope: CARD, path: 'headRed' })).toEqual([]);
  for (const part of ['provinceBtn', 'provinces_item2', 'provinceBtn']) await client.tap(part, CARD);
  const homes = findAll({ scope: CARD, path: 'provinces_selectImg' }).flatMap((tick) => textsIn(tick.parent!));
  expect(homes).toEqual(['天津']);
  for (const part of ['provinceBtn', 'cityBtn']) await client.tap(part, CARD);
  expect(client.texts('cities', CARD)).toEqual(['天津']);
});

test('the service windows name the player, and each question how it is answered', async () => {
  const [SERVICE, SURVEY, SOUND] = ['serviceSettingUi', 'surveyUi', 'systemSettingUi'] as const;
  const player = new TestServer().enter();
  const client = new TestClient(player);
  const openTab = (text: string) => client.tap({ path: 'tabs', text }, SERVICE);
  await client.show(SERVICE);
  await openTab('个人信息');
  expect(client.texts('pages', SERVICE)).toEqual([
    ...['区服名称：一区 桃园结义', '角色名称：tester', '账号ID：tester', '角色ID：100001', '复制'],
  ]);
  const copy = vi.spyOn(PlatformMgr.gInst(), 'copyText').mockReturnValue(undefined);
  await client.tap('copyInfoBtn', SERVICE);
  expect(copy.mock.lastCall?.[0]).toContain('角色ID：100001');
  for (const [tab, ...buttons] of [
    ['福利兑换', '领取'],
    ['个人信息', '切换账号'],
    ['联系客服', '在线客服', '问题反馈'],
    ['社区', '进入论坛'],
  ] as const) {
    await openTab(tab);
    expect(['mainBtn', 'bugBtn'].flatMap((part) => client.texts(part, SERVICE))).toEqual(buttons);
  }
  await openTab('联系客服');
  expect(client.texts('questions', SERVICE).slice(0, 2)).toEqual([
    ...['有没有礼包码？', '在“福利兑换”中输入 DENGYING，可领取戏班的开场礼。'],
  ]);
  await client.tap('mainBtn', SERVICE);
  expect(client.texts()).toContain('当前版本没有在线客服，请使用问题反馈');
  SettingCtrl.gInst().sendEvent('EVT2', { isShowKf: false, isAllKf: true });
  expect(client.texts('mainBtn', SERVICE)).toEqual([]);

  const write = (path: string, text: string) => assign(find({ scope: 'stage', path }) as TextInput, { text });
  await client.show('commitBugUi');
  await client.tap({ path: 'tabs', text: '意见建议' }, 'commitBugUi');
  write('titleInput', '灯');
  write('contentInput', '多些');
  await client.tap('commitBtn', 'commitBugUi');
  const { sendMsg } = NetMgr.gInst();
  const suggestion = { type: BugKind.suggestion, title: '灯', content: expect.stringMatching(/^多些/) };
  expect(sendMsg).toHaveBeenLastCalledWith(11130, suggestion);
  ViewMgr.gInst().closeAllView();
  SettingCtrl.gInst().openRoleInformUi({ roleId: int64.from(900), roleName: '甲' });
  await client.wait(500);
  const chat_log_list = ['一', '二'].map((content) => ({ channel: ChatChannel.World, content }));
  client.act((player) => player.send(10418, { id: 900, chat_log_list }));
  for (const part of ['reason1', 'reason3', 'lines_item1', 'lines_item2', 'lines_item1'])
    await client.tap(part, 'roleInformUi');
  const reasons = ['reason1', 'reason3'].map((path) => find({ scope: 'roleInformUi', path }) as CheckBox);
  expect(reasons.map(({ selected }) => selected)).toEqual([false, true]);
  write('reasonInput', '骗');
  await client.tap('commitBtn', 'roleInformUi');
  const evidence = '[世界]甲：二\n';
  expect(sendMsg).toHaveBeenLastCalledWith(12095, { id: int64.from(900), type: 3, content: '骗', evidence });
  ViewMgr.gInst().closeAllView();
  SettingCtrl.gInst().openRoleInformUi({ roleId: int64.from(901), roleName: '乙' });
  await client.wait(500);
  expect(client.texts('targetTxt', 'roleInformUi')).toEqual(['乙']);

  await client.show('changNameUi');
  expect(client.texts('costTxt', 'changNameUi')).toEqual(['首次更改免费哦~']);
  expect(pictures('changNameUi', 'costImg')).toEqual([]);

  await client.show(SURVEY);
  expect(client.texts('', SURVEY)).toEqual([
    ...[
      '戏班问卷',
      '戏演得好不好，全凭主公一句话。答完这几问，戏班备有薄礼相谢。',
      '200',
      '2.0万',
      '开始答题',
      '问卷调查',
    ],
  ]);
  await client.tap('startBtn', SURVEY);
  for (const [hint, button, question] of [
    ['第1/4题 · 单选', '下一题', '主公最心仪哪一方势力？'],
    ['第2/4题 · 多选，最多三项', '下一题', '主公最爱戏里的哪几样？'],
    ['第3/4题 · 单选 · 可跳过', '下一题'],
    ['第4/4题 · 填写 · 可跳过', '提交'],
  ] as const) {
    expect([client.texts('hintTxt', SURVEY), client.texts('nextBtn', SURVEY)]).toEqual([[hint], [button]]);
    if (question) expect(client.texts('questionTxt', SURVEY)).toEqual([question]);
    if (question) await client.tap('options_item1', SURVEY);
    if (hint.includes('填写')) write('answerInput', '好戏');
    await client.tap('nextBtn', SURVEY);
  }
  expect(player.act(sheetOf).answers.at(-1)).toBe('好戏');

  await client.show(SOUND);
  await client.tap('musicBox', SOUND);
  await client.show(SOUND);
  const isOn = (path: string) => (find({ scope: SOUND, path }) as CheckBox).selected;
  expect([isOn('musicBox'), isOn('soundBox')]).toEqual([false, true]);
});

// biome-ignore format: a table
const GOALS: [words: string, view: ViewId][] = [
  ['赠送友情点', 'friendSystemUi'], ['招募武将', 'recruitUi'], ['挑战竞技场', 'arenaUi'], ['快速作战', 'hgQuickUi'],
  ['通关或扫荡过关斩将', 'sCampCopyUi'], ['挑战军团副本', 'gdDgnUi'], ['军团祭祀', 'gdFeteUi'], ['参与守卫荆州', 'eTMainUi'],
  ['派遣武将游历', 'travelUi'], ['通关或扫荡日常副本', 'dailyDungeonSysUi'], ['军团互助', 'gdHpUi'], ['挑战军团BOSS', 'gldBsUi'],
  ['通关或扫荡九州秘境', 'faMainUi'], ['云游天下掷骰', 'diceUi'], ['主公达到', 'hangupUi'], ['战力达到', 'heroSystemUi'],
  ['获得3名五星武将', 'recruitUi'], ['累计登录', 'welfareUi'], ['结交', 'friendSystemUi'], ['在竞技场获胜', 'arenaUi'],
  ['在太庙献祭', 'resolveSystemUi'], ['过关斩将通过', 'runningManUi'], ['加入一个军团', 'guildMainUi'], ['在将军府招贤', 'generalOfficeSystemUi'],
  ['守卫荆州通过', 'eTMainUi'], ['在单骑救主中', 'mzUi'], ['大汉皇陵到达', 'adventureHeroMainUi'], ['搜寻神器', 'gALtUi'],
  ['激活1个战法', 'tacMainUi'], ['龙脉达到', 'dgnUi'], ['开采玉石', 'ysEctUi'], ['名将招募', 'recruitUi'], ['一名武将达到', 'heroSystemUi'], ['拥有', 'heroSystemUi'], ['寻宝', 'treasureUi'], ['累计充值', 'rechargeHallUi'],
];

test('the go button of each goal leads to where it is done', async () => {
  const ctrl = AcvCtrl.gInst();
  const targets = targetTasks.rows().map(({ name, task_type }) => ({ name, type: task_type }));
  const goals = [...achievements.rows(), ...targets, ...vipTasks.rows()];
  const client = new TestClient(new TestServer().enter('veteran'));
  for (const [words, view] of GOALS) {
    const [task] = dailyTasks.rows().filter(({ name }) => name.startsWith(words));
    const [goal] = goals.filter(({ name }) => name.startsWith(words));
    expect(task ?? goal, words).toBeDefined();
    for (const go of [task && (() => ctrl.taskGoFunc(task.id)), goal && (() => ctrl.jumpToFunc(goal.type))]) {
      if (!go) continue;
      await client.show(TASKS);
      go();
      await client.wait(500);
      const views = ViewMgr.gInst().openViews.map(({ viewId }) => viewId);
      expect(views, words).toContain(view);
      expect(views, words).not.toContain(TASKS);
    }
  }
});

test('a whisper marks its sender until it is read, and a notice of the guild wears its badge', async () => {
  const CHAT = 'chatMainUi';
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  client.command('主城提示 1 有新的私聊');
  await client.show(FRIENDS);
  const [first, second] = client.texts('list_playerName', FRIENDS);
  await client.tap('list_item1_chatBtn', FRIENDS);
  const friend = player.request(11801).list.find(({ name }) => name === second)!;
  const unreadInGuild = () => ChatCtrl.gInst().model.chat_num_dic.get(ChatChannel.Guild) ?? 0;
  const unreadBefore = unreadInGuild();
  client.act((self) => {
    const to = { t_id: self.id, t_platform: 'local', t_zone_id: 1 };
    const from = {
      rid: friend.id.dataNum,
      platform: 'local',
      zone_id: 1,
      name: friend.name,
      lev: friend.lev,
      looks: [],
    };
    self.send(10402, { ...to, ...from, face: 0, sex: 0, classes: 0, guild: '', msg: '见字如面' });
    self.send(10410, { type: NoticeType.GuildNotice, msg: '同心协力', limit: [] });
  });
  await client.wait(300);
  const marked = () => findAll({ scope: CHAT, path: 'partnerList_red' }).map((dot) => textsIn(dot.parent!).at(-1));
  expect([client.texts('partnerList_nameLabel', CHAT), marked()]).toEqual([[first, second], [second]]);
  await client.tap('partnerList_item2_contentGroup', CHAT);
  expect([client.texts('contentLabel', CHAT), marked()]).toEqual([['见字如面'], []]);
  expect(pictures(CHAT, 'partnerList_normalBgImg')).toEqual(['ui_card_dim', 'ui_card_lit']);
  // The first is online.
  expect(areGrey(CHAT, 'partnerList_head')).toEqual([false, true]);
  expect(unreadInGuild()).toBe(unreadBefore + 1);
  expect(player.request(11203).type_list).toEqual([]);
  await client.tap({ path: 'tabList', text: '军团' }, CHAT);
  expect(client.texts('messages', CHAT).at(-1)).toBe('同心协力');
  expect(pictures(CHAT, 'channelImg').at(-1)).toBe('lt_bg_juntuan');
  // The guild may be told at any time.
  expect(['诺', '来也'].map((words) => ChatCtrl.gInst().Send10400(ChatChannel.Guild, words))).toEqual([true, true]);

  const [hero] = HeroCtrl.gInst().reds.mainSzHeroList;
  ChatCtrl.gInst().send10411(hero!.id, ChatChannel.Guild);
  await client.wait(300);
  expect(client.texts('messages_contentLabel', CHAT).at(-1)).toContain(hero!.name);

  ChatCtrl.gInst().Send10402(friend, '别来无恙');
  expect(player.request(10413).arr2).toHaveLength(2);
  await client.tap({ path: 'tabList', text: '私聊' }, CHAT);
  await client.tap('partnerList_item2_closeBtn', CHAT);
  await client.tap({ text: '确定' }, 'aletNormalUi');
  expect(player.request(10413).arr2).toEqual([]);
});
