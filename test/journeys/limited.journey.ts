import { Item } from '#content/items/items.data';
import { expect, test } from '#test/support/journey';
import type { Player } from '#test/support/Player';
import { give, openActivityButton, takeReward } from '#test/support/routes';

const [HUB, SHOP, QUANTITY, GOLD] = [
  'desenoActivityUi',
  'cycleExchangeShopUi',
  'shopBatchBuyUi',
  'recruitTipsUi',
] as const;

const AWARDS = 'godAnimalLottoShootUpAwardInfoUi';

async function enterHub(player: Player, ...commands: string[]): Promise<void> {
  await player.enter({ commands: ['设等级 140', ...commands] });
  await openActivityButton(player, 'LimitedTimeActivities');
}

async function openTab(player: Player, caption: string, ...texts: string[]): Promise<void> {
  const tab = { path: 'tabList', text: caption };
  if (!(await player.canTap(HUB, tab))) {
    await player.drag(HUB, 'tabScroll', { by: { x: 2400, y: 0 } });
    await player.wait(1000);
  }
  await player.scrollTo(HUB, 'tabScroll', tab, { x: 400, y: 400 });
  await player.tap(HUB, tab);
  await player.sees(HUB, ...texts);
  await player.wait(300);
  await player.picture(`${HUB}-${caption}`);
}

test('a contest is played and claimed, purchases earn, and tabs come and go', async ({ player }) => {
  await test.step('the contest is played and claimed', async () => {
    await enterHub(player);
    await openTab(player, '速战速决', '快速作战1次（0/1）');
    await player.tap(HUB, 'rows_item1_goBtn');
    await player.tap('hgQuickUi', 'quickBtnGroup');
    await player.wait(1500);
    await player.logInAgain();
    await openActivityButton(player, 'LimitedTimeActivities');
    await openTab(player, '速战速决', '快速作战1次（1/1）');
    await player.doubleTap(HUB, 'rows_item1_gainBtn');
    await takeReward(player, '元宝');
    await player.hides(HUB, 'rows_item1_gainBtn');
    await player.tap(HUB, 'awardBtn');
    await player.sees('rankRwUi', '排行奖励将在活动结束后通过邮件发放');
    await player.tap('rankRwUi', 'closeBtn');
    await player.tap(HUB, 'rankBtn');
    await player.sees('rankQuickUi', '速战次数');
    await player.tap('rankQuickUi', 'closeBtn');
  });

  await test.step('levels and purchases earn rewards', async () => {
    await openTab(player, '升级有礼', '达到15级（140/15）');
    await player.tap(HUB, 'rows_item1_gainBtn');
    await takeReward(player, '招募令');
    await openTab(player, '礼包抢购', '每周限购2个（0/2）');
    for (const _ of [1, 2]) {
      await player.tap(HUB, { text: '68元' });
      await takeReward(player, '名将令');
    }
    await player.hides(HUB, { text: '68元' });
    for (const [caption, text] of [
      ['累计充值', '累计充值30元（136/30）可领取'],
      ['积天豪礼', '累计充值1天可领（1/1）'],
      ['连充好礼', '再充1天开启'],
    ] as const) {
      await openTab(player, caption, text);
      await player.tap(HUB, 'rows_item1_gainBtn');
      await takeReward(player);
    }
    await player.tap(HUB, 'box1');
    await takeReward(player, '元宝');
  });

  await test.step('tabs come and go with their activities', async () => {
    for (const id of [1401, 1501, 2401, 123]) await player.command(`开启活动 ${id}`);
    await openTab(player, '征收达人', '征收5次（0/5）');
    await openTab(player, '至尊累充', '累计充值500元可领取（0/500）');
    await openTab(player, '游历天下', '游历接取3次（0/3）');
    await openTab(player, '单骑救主', '单骑救主完成3次事件（0/3）');
    await openTab(player, '皇陵探秘', '大汉皇陵累计通关1层（0/1）');
    await player.command('关闭活动 2401');
    await player.hides(HUB, { text: '皇陵探秘' });
    await player.sees(HUB, '雪中送炭');
    await player.command('跳到周六');
    // The jump of the clock has filled the idle chest. This closes the warning.
    await player.tap('aletNormalUi', { text: '取消' });
    await openTab(player, '周末福利', '周六好礼');
    await player.tap(HUB, 'gifts_item1_getBtn');
    await takeReward(player, '招募令');
    await player.sees(HUB, '已领取');
  });
});

test('the three draws', async ({ player }) => {
  await test.step('a wished-for hero is drawn for', async () => {
    await enterHub(player, '获得非绑元宝 9000', give(Item.horseOrder, 10));
    await openTab(player, '点将台', '虚位以待', '剩余40次点将必出心愿武将', '元宝次数：20/20');
    await player.tap(HUB, 'wishAddBtn');
    await player.tap('pjSetsWishUi', 'okBtn');
    await player.sees('stage', '请选择心愿武将');
    for (const hero of ['item1', 'item3']) await player.tap('pjSetsWishUi', `heroes_${hero}_tick`);
    await player.tap('pjSetsWishUi', 'okBtn');
    await player.sees(HUB, '心愿武将：关羽');
    await player.tap(HUB, 'ten_btn');
    await player.sees(GOLD, '5000');
    await player.tap(GOLD, 'confirmBtn');
    await takeReward(player, '武将经验');
    await player.sees(HUB, '元宝次数：10/20', '10/300');
    await player.picture(`${HUB}-wish`);
  });

  await test.step('horses are drawn, until the activity ends', async () => {
    await openTab(player, '伯乐相马', '赤兔', '的卢', '下批UP战马刷新：');
    await player.tap(HUB, 'awardBtn');
    await player.sees(AWARDS, '赤兔、的卢', '0.8%');
    await player.tap(AWARDS, 'closeBtn');
    await player.tap(HUB, 'ten_btn');
    await takeReward(player, '战马青草');
    await player.tap(HUB, 'box1');
    await takeReward(player, '相马令');
    await player.sees(HUB, '元宝次数：50/50');
    await player.tap(HUB, 'addBtn');
    await player.picture(`${HUB}-tickets`);
    await player.tap('backpackNormalItemTips', { text: '活动商店' });
    await player.sees(SHOP, '相马令');
    await player.tap(SHOP, 'backBtn');
    await player.command('关闭活动 121');
    await player.hides(HUB, { text: '伯乐相马' });
  });

  await test.step('a lost reply costs one free jade at most', async () => {
    await openTab(player, '天工玉石', '本次免费');
    await player.tap(HUB, 'wishBtn');
    await player.tap('tgysActWishUi', 'libraries_item1_jades_item2_tick');
    await player.tap('tgysActWishUi', 'okBtn');
    await player.sees('stage', '心愿设置成功');
    await player.loseReply(() => player.tap(HUB, 'once_btn'));
    await player.sees(HUB, '后刷新');
    await player.tap(HUB, 'awardBtn');
    await player.sees(AWARDS, '概率有效期：', '47%');
    await player.tap(AWARDS, 'lookBtn');
    await player.sees('oddsUi', '红色玉石（1%）', '0.35%');
  });
});

test('tokens, help points and skins buy, and the offer plays its fight', async ({ player }) => {
  await test.step('help points buy', async () => {
    await enterHub(player, '开启活动 7', give(1000701, 900));
    await player.sees(HUB, '雪中送炭');
    await player.wait(300);
    await player.tap(HUB, 'rowList_item2_exchangeBtn');
    await player.tap(QUANTITY, 'okBtn');
    await takeReward(player, '招募令');
    await player.picture(`${HUB}-help`);
  });

  await test.step('tokens buy', async () => {
    await openTab(player, '限时兑换', '900', '[红豆]');
    await player.tap(HUB, { text: '前往兑换' });
    await player.sees(SHOP, '限购：0/5', '佳酿');
    await player.tap(SHOP, 'goodsList_item1_buyGroup');
    await player.tap(QUANTITY, { text: '+10' });
    await player.tap(QUANTITY, 'okBtn');
    await takeReward(player, '5星随机碎片');
    await player.tap(SHOP, 'goodsList_item1_buyGroup');
    await player.hides(QUANTITY, undefined, 0);
    await player.picture(`${SHOP}-soldOut`);
    await player.tap(SHOP, 'backBtn');
    await player.sees(HUB, '150');
    await player.command('结束活动 7');
    await player.sees(HUB, '商店剩余时间：');
    await player.picture(`${HUB}-exchangeOver`);
  });

  await test.step('a skin is bought', async () => {
    await openTab(player, '时装商城', '曹操·横槊赋诗');
    await player.tap(HUB, 'realms_item3');
    await player.hides(HUB, { text: '曹操·横槊赋诗' });
    await player.tap(HUB, 'skins_item1_lookBtn');
    await player.sees('heroSkinShowUi', '凤冠霞帔');
    await player.tap('heroSkinShowUi', 'closeBtn');
    await player.tap(HUB, 'skins_item1_buyBtn');
    await player.tap('aletNormalUi', { text: '确定' });
    await takeReward(player, '凤冠霞帔');
    await player.tap(HUB, 'skins_item1_cover');
    await player.sees('stage', '已拥有该时装');
  });

  await test.step('the offer plays its fight', async () => {
    await openActivityButton(player, 'xsFsn');
    await player.tap('xsFsn', 'watchBtn');
    await player.wait(3000);
    await player.picture('xsFsn-fight');
    await player.tap('stage', 'passBtn');
    await player.tap('xsFsn', 'buyBtn');
    await takeReward(player, '虎牢战神');
    await player.sees('xsFsn', '已购买');
    await player.tap('xsFsn', 'closeBtn');
    await player.hides('cityMainUi', 'xsFsn');
    expect(await player.texts('cityMainUi')).toContain('限时活动');
  });
});

test('the artifact draw pays for its own lottery, and its fight leads back', async ({ player }) => {
  await player.resize(720, 1600);
  const BEAST = 'propitiousActivityMainUi';
  await enterHub(player, '开启活动 2503', '获得非绑元宝 2100');
  await openTab(player, '点将台', '虚位以待');
  await player.tap(HUB, 'wishAddBtn');
  await player.tap('pjSetsWishUi', 'heroes_item7_tick');
  await player.tap('pjSetsWishUi', 'okBtn');
  await player.wait(2000);
  await player.picture(`${HUB}-tall-wish`);
  await openTab(player, '伯乐相马', '赤兔');
  await player.picture(`${HUB}-tall-horses`);

  await openActivityButton(player, 'propitiousActivity');
  await player.sees(BEAST, '剩余100次必出轩辕剑');
  await player.picture(`${BEAST}-artifact`);
  await player.tap(BEAST, 'recordBtn');
  await player.tap('stage', 'passBtn');
  await player.tap(BEAST, 'ten_btn');
  await player.tap(GOLD, 'confirmBtn');
  await player.sees(BEAST, '宝阁值:\n10');
  await player.wait(1500);
  expect([await player.timesSent(19072), await player.timesSent(19382)]).toEqual([1, 0]);
  expect(await player.texts('mainUpUi')).toContain('100');
});
