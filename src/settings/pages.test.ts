import { expect, test } from 'vitest';
import { openPlace, type Place, ViewMgr } from '#framework';
import { followLink } from '#social/chat/links';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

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
