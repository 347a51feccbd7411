import { expect, type Player, test } from '#test/support/journey';
import { openActivityButton, openBuilding, selectTab, takeReward } from '#test/support/routes';

const DAY = 86_400_000;
const HALL = 'rechargeHallUi';

async function openTab(player: Player, caption: string): Promise<void> {
  const tab = { path: 'tabList', text: caption };
  await player.scrollTo(HALL, 'tabScroll', tab, { x: 200, y: 0 });
  await player.tap(HALL, tab);
}

/** Logs in again some days later, past the reminder of the idle gains. */
async function comeBack(player: Player, days: number): Promise<void> {
  await player.logInAgain(days * DAY);
  await player.tap('aletNormalUi', { text: '取消' });
}

test('a top-up brings gold and the first charges, whose rewards come day by day', async ({ player }) => {
  await player.enter({ commands: ['设等级 20', '一键全清元宝、铜钱', '开启活动 5501'] });
  await openActivityButton(player, 'dailyRecharge');
  await player.sees('dailyRechargeUi', '60');
  await player.tap('dailyRechargeUi', 'closeBtn');
  await openActivityButton(player, 'firstCharge');
  await player.sees('rechargeSuperUi', '已累充：0元');
  await player.tap('rechargeSuperUi', 'lookBtn');
  await player.sees('heroHandBookMainUi', '关羽');
  await player.tap('heroHandBookMainUi', 'closeBtn');
  await player.tap('rechargeSuperUi', 'recordBtn');
  await player.tap('stage', 'passBtn');
  await player.tap('rechargeSuperUi', { text: '前往充值' });

  await openTab(player, '元宝充值');
  await player.sees(HALL, '另赠300元宝');
  await player.picture('rechargeHallUi-topUp');
  await player.doubleTap(HALL, 'item2_buyBtn');
  await takeReward(player, '600');
  await player.sees('mainUpUi', '600');
  await player.sees(HALL, '另赠58元宝');
  await player.loseReply(() => player.tap(HALL, 'item1_buyBtn'));
  await player.sees('mainUpUi', '720');
  await player.hides(HALL, 'item1_dbtitle');
  await player.tap(HALL, 'backBtn');

  await player.sees('rechargeSuperUi', '已累充：36元');
  await player.tap('rechargeSuperUi', { text: '领取奖励' });
  await takeReward(player, '关羽碎片');
  await player.picture('rechargeSuperUi-claimed');
  await player.tap('rechargeSuperUi', { text: '明日再来' });
  await player.hides('cityMainUi', 'firstCharge_red');
  await openActivityButton(player, 'dailyRecharge');
  await player.tap('dailyRechargeUi', 'getBtn');
  await takeReward(player, '名将令');
  await player.hides('cityMainUi', 'dailyRecharge');
  await openActivityButton(player, 'citySc');
  await player.tap('xsscUi', { text: '领取奖励' });
  await takeReward(player, '关羽碎片');
  await player.sees('xsscUi', '明日再来', '已累充：36元');
  await player.command('关闭活动 5501');
  await player.hides('xsscUi');
  await player.hides('cityMainUi', 'citySc');

  await comeBack(player, 1);
  await openActivityButton(player, 'firstCharge');
  await player.tap('rechargeSuperUi', { text: '领取奖励' });
  await takeReward(player, '名将令');
  await player.tap('rechargeSuperUi', { text: '明日再来' });
  await player.shows('cityMainUi', 'dailyRecharge');

  await comeBack(player, 90);
  await player.tap('sfResetUi', 'goBtn');
  await player.shows(HALL, 'item2_dbtitle');
  await player.hides(HALL, { text: '新服限购' }, 0);
});

test('the value shop earns the hero gift, and draws stop at their cap', async ({ player }) => {
  await player.enter({ commands: ['设等级 20'] });
  await openActivityButton(player, 'dbGift');
  await player.tap('dbGiftUi', 'goBtn');
  await player.sees(HALL, '初出茅庐礼包', '限购1个(0/1)');
  await player.tap(HALL, { text: '6元' });
  await takeReward(player, '名将令');
  await player.hides(HALL, { text: '初出茅庐礼包' });
  await player.tap(HALL, 'item4_buyBtn');
  await takeReward(player, '5星随机碎片');
  await player.tap('dbGiftUi', 'getBtn');
  await takeReward(player, '吕布碎片');
  await player.hides('dbGiftUi');
  await player.tap(HALL, 'backBtn');
  await player.hides('cityMainUi', 'dbGift');

  await player.command('设今日抽取次数 3 300');
  await openBuilding(player, 'recruit');
  await player.sees('recruitUi', '今日次数：300/300');
});

test('pushed offers wait for the victory, are bought, and end one by one', async ({ player }) => {
  await player.enter({ account: 'veteran', commands: ['主线关卡跳关 10'] });
  await selectTab(player, 'fight');
  await player.tap('hangupUi', 'challengeBtn');
  await player.tap('embattleUi', { text: '开始战斗' });
  await player.shows('fightSuccessUi', undefined, 120_000);
  await player.wait(2500);
  await player.hides('songliGitUi', undefined, 0);
  await player.tapAt({ x: 4, y: 4 });
  await player.sees('songliGitUi', '洛阳商队', '2折');
  await player.tap('songliGitUi', 'buyBtn');
  await takeReward(player, '名将令');
  await player.hides('songliGitUi');

  await player.command('推送礼包 15');
  await openActivityButton(player, 'oneGif');
  await player.doubleTap('oneGifUi', 'buyBtn');
  await takeReward(player, '进阶丹');
  await player.hides('cityMainUi', 'oneGif');
  expect(await player.timesSent(20303)).toBe(1);

  await player.command('推送礼包 1101');
  await player.tap('rfmGifUi', 'closeBtn');
  await player.logInAgain(DAY / 2 - 60_000);
  await player.command('推送礼包 1001');
  await player.sees('rfmGifUi', '5星武将');
  await player.tap('rfmGifUi', 'rightBtn');
  await player.sees('rfmGifUi', '18级');
  await player.wait(60_000, 1000);
  await player.sees('rfmGifUi', '活动已结束');
  await player.picture('rfmGifUi-ended');
  await player.tap('rfmGifUi', 'buyBtn');
  await player.tap('rfmGifUi', 'leftBtn');
  await player.tap('rfmGifUi', { text: '30元' });
  await takeReward(player, '招贤令');
  await player.hides('rfmGifUi');
});
