/*
 * Follows links through a simulated client and server, and recognises each destination by a text
 * on the screen. The first test takes the get-ways and city prompts, then taps links in an item's
 * tips, and finally uses items that open a place. The second goes through `PLACES`, then covers
 * links that must turn the page of a window, and links in guild notices. Within a test one client
 * is shared by all steps, so views left by one step can still be open in the next unless it closes
 * them first.
 */
import { expect, test } from 'vitest';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { activityStatus, openPlace, type Place, ViewMgr } from '#framework';
import { promptEntries } from '#hub/city/entries';
import { EPromptType } from '#hub/city/NCityConst';
import { followLink } from '#social/chat/links';
import { staleRows } from '#test/support/staleRows';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { BackpackCtrl } from '../bag/BackpackCtrl';
import { getWays, itemConfigs } from '../tables';
import { EWayType } from '../tips/TipsConst';
import { GetWayCtrl } from './GetWayCtrl';
import { JUMPS } from './jumps';

/**
 * Gathers the texts of every visible system view that has a `viewId`, so a text counts even if it
 * isn't in the topmost window.
 */
const shownTexts = (client: TestClient) =>
  ViewMgr.gInst().systemViews.flatMap(({ viewId, visible }) => (viewId && visible ? client.texts(viewId) : []));

/** The jump code of a place that has the same name as another one, so the test leaves it out. */
const IN_THE_MAZE = 10_000;

/** For each place where items can be obtained, by name: a text that the player sees there. */
// biome-ignore format: a table
const FOUND: Record<string, string> = {
  道具商城: '南北奇货', 将魂商店: '将魂不散', 远征商店: '远征辛苦', 竞技商店: '擂台扬了名', 军团商店: '只认贡献',
  寻宝商店: '压箱底', 战马商店: '好马还得配好料', 攻城商城: '当受上赏', 活动商店: '招贤令',
  集市: '进阶丹', 神兵集市: '专属', 铁匠铺: '一键合成', 太庙: '已放入武将', 铜雀台: '融 合', 武阁: '大师',
  将军府: '招 贤', 武将置换: '置换', 招募: '可得3~5星武将', 征收: '加征商税', 充值: '初出茅庐礼包', VIP特权: '朝廷册封',
  军团副本: '汉室中兴', 军团活跃: '活跃等级', 军团互助: '我的求助', 军团祭祀: '焚香', 军团BOSS: '抢夺记录',
  征战: '104关', 游历: '游历', 铜钱副本: '今日免费次数', 过关斩将: '通关层数', 守卫荆州: '747层', 竞技场: '每日奖励',
  日常任务: '今日活跃', 每日签到: '第7天', 背包: '530', 寻宝: '幸运值', 好友: '友情点', 武将: '上阵', 聊天: '圈子',
  群雄逐鹿: '膜拜', 大汉皇陵: '战力', 九州秘境: '今日免费次数', 搜寻神器: '神器商城', 跨服段位赛: '赛季', 剑门论剑: '我的排名',
  玉石矿场: '特权矿脉', 单骑救主: '第一层', 龙战于野: '每日宝箱', 云游天下: '今日轮次', 龙脉: '龙脉等级', 奇门八卦: '请选择难度',
  限时招募: '次招募', 神器宝阁: '轩辕剑', 蜀道古藏: '终极宝物', 点将台: '心愿武将', 伯乐相马: '战马商店', 天工玉石: '心愿玉石',
  攻城战: '朱雀大营', 攻城战频道: '还没有人说话',
};

/** For each prompt in the city: a text on the screen to which it leads. */
const PROMPTED: Record<EPromptType, string> = {
  [EPromptType.privateChat]: '还没有私聊的好友',
  [EPromptType.jadeMine]: '特权矿脉',
  [EPromptType.ring]: '我的排名',
  [EPromptType.arena]: '每日奖励',
  [EPromptType.teamArena]: '每日宝箱',
};

test('获取途径, 军情: each get-way and each prompt leads to what it promises', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // `FOUND` decides what is visited: a row whose name has no entry there is skipped without a
  // failure, so a new get-way is checked only once it has a text in the table. Rows that share a
  // name also share the expected text, which is why the maze code has to be excluded by value.
  const ways = getWays.rows().flatMap(({ name, value }) => {
    const found = FOUND[name];
    return found && value !== IN_THE_MAZE ? { name, place: JUMPS[value], found } : [];
  });
  // `Object.entries` turns the numeric prompt types into strings, so they are converted back to
  // look up the entry. The `Record` type of `PROMPTED` demands a text for each prompt type.
  const prompts = Object.entries(PROMPTED).map(([type, found]) => ({
    name: `prompt ${type}`,
    place: promptEntries[Number(type)],
    found,
  }));
  // Failures are collected instead of thrown, so one run reports all wrong destinations, each with
  // the first 12 texts that were there instead.
  const astray: string[] = [];
  for (const { name, place, found } of [...ways, ...prompts]) {
    await client.visit(place);
    const texts = shownTexts(client);
    if (!texts.some((text) => text.includes(found))) astray.push(`${name}: ${texts.slice(0, 12).join(', ')}`);
    // Whatever `staleRows` returns after a visit lands in the same list, so it fails the test too.
    astray.push(...staleRows());
  }
  expect(astray).toEqual([]);

  // The link for timed activities leads to an activity that gives the item.
  const runs = (id: number) => CalendarCtrl.gInst().getActivityStatus(id) === activityStatus.open;
  // The row is found by its jump, 'closed', rather than by a fixed key. If no row has that jump,
  // the destructuring throws here.
  const [key] = Object.entries(getWays.value ?? {}).find(([, { value }]) => JUMPS[value] === 'closed')!;
  // The item needs at least two links, so that the loop below taps an ordinary link as well as
  // this one, and a running activity for `goFor` to find. Splitting compares whole keys: as plain
  // text, key 1 would also match in "14".
  const given = itemConfigs
    .rows()
    .find(({ link, events }) => link.includes(',') && link.split(',').includes(key) && events?.some(runs))!;
  for (const each of given.link.split(',')) {
    ViewMgr.gInst().closeAllView();
    GetWayCtrl.gInst().showGetWayUi(given.base_id);
    // The list of places slides open over 200 ms, and the wait lets it settle before the tap.
    await client.wait(500);
    await client.tap('backpackNormalItemTips', { path: 'itemList', text: getWays.row(each)!.name });
    // `goFor` hands `openPlace` a callback that closes the tips, so closed tips show that the link
    // was followed. Which page opened isn't checked here.
    expect(isOpen('backpackNormalItemTips'), `${given.name} ${each}`).toBe(false);
  }

  // If an item can only be used in one place, "使用" in the bag leads there.
  const places = new Map(itemConfigs.rows().map(({ openview, base_id }) => [openview, base_id]));
  // The map keeps one item per `openview`, the last in the table, because later rows overwrite
  // earlier ones. Values without a get-way row, or whose name isn't in `FOUND`, drop out.
  const ticketsTo = [...places].flatMap(([way, base_id]) => {
    const found = FOUND[getWays.row(way)?.name ?? ''];
    return found ? { base_id, found } : [];
  });
  // Guarantees that the slice below really holds three cases; with an empty list the loop would
  // pass without testing anything.
  expect(ticketsTo.length).toBeGreaterThan(2);
  for (const { base_id, found } of ticketsTo.slice(0, 3)) {
    // The item has to be granted first, since the tips are opened from its entry in the bag.
    client.command(`获得物品 ${base_id}`);
    ViewMgr.gInst().closeAllView();
    const held = BackpackCtrl.gInst()
      .gBagData()
      .find((entry) => entry.base_id === base_id)!;
    // The spread makes a new object, so `wayType` is added without changing the bag's own entry.
    BackpackCtrl.gInst().showItemTips({ ...held, wayType: EWayType.backpack });
    await client.wait(500);
    await client.tap('backpackNormalItemTips', 'useBtn');
    // The texts are joined because `toContain` on an array would demand a whole element equal to
    // `found`, which may be just part of a text.
    expect(shownTexts(client).join()).toContain(found);
  }
});

/** For each place that a link can lead to: a text that the player sees there. */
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

test('前往: each place is its own page', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启回归活动', '开启活动 5301', '开启活动 5501');
  // Unlike the first test, this one stops at the first wrong place, and the second argument of
  // `expect` names it.
  for (const [place, mark] of PLACES) {
    await client.visit(place);
    expect(client.texts(), place).toContain(mark);
  }
  // Both links of a pair open the same window, in which the second link has to turn the page.
  for (const [first, second, mark] of [
    ['tasks', 'battlePass', '战令等级：1'],
    ['signIn', 'monthCard', '每日可领'],
  ] as const) {
    // Closing everything makes each pair start without a window left over from `PLACES`, where the
    // second place may have been opened on its own.
    ViewMgr.gInst().closeAllView();
    // Nothing is closed or awaited between the two calls, so the second link must take effect
    // although the first has just asked for the same window. The expected text is the one `PLACES`
    // lists for the second.
    for (const place of [first, second]) openPlace(place);
    await client.wait(500);
    expect(client.texts(), second).toContain(mark);
  }
  // A link in a guild's notice opens the right page of a window.
  for (const [link, mark] of [
    ['open_1,1', '鼓舞士气，提升伤害'],
    ['open_1,7', '免费援助'],
  ] as const) {
    // The two links differ only in their second number. With the window closed in between, the
    // second can't pass on a page left open by the first.
    ViewMgr.gInst().closeAllView();
    followLink(link);
    await client.wait(500);
    expect(client.texts(), link).toContain(mark);
  }
});
