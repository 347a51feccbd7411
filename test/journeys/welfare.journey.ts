import { expect, test } from '#test/support/journey';
import { confirm, openActivityButton, selectTab, takeReward } from '#test/support/routes';

const VIEW = 'welfareUi';
const NEXT_DAY = '触发角色0点处理';

test('signing in, with the extra of a top-up and the box of three days, and the month card that the top-up brings', async ({
  player,
}) => {
  await player.enter();
  await selectTab(player, 'city');
  await player.shows('cityMainUi', 'welfareGroup_red');
  await openActivityButton(player, 'welfareGroup');
  await player.tap(VIEW, 'itemGroup_item2');
  await player.sees('stage', '未达到签到天数');
  await player.tap(VIEW, 'box2');
  await player.sees('comAwardPreUi', '累计签到7天后可获得以下物品奖励');
  await player.tap('comAwardPreUi', 'okBtn');
  await player.doubleTap(VIEW, 'itemGroup_item1');
  await takeReward(player, '50');
  await player.tap(VIEW, { text: '充值再领' });
  await player.sees('aletNormalUi', '当天充值任意金额可额外获得一次奖励', '前往充值');
  await player.tap('aletNormalUi', { text: '取消' });
  await player.command('模拟后台充值 10');
  await takeReward(player, '500');
  await player.tap(VIEW, { text: '再领一次' });
  await takeReward(player, '50');
  for (const day of [2, 3]) {
    await player.command(NEXT_DAY);
    await player.tap(VIEW, `itemGroup_item${day}`);
    await takeReward(player);
  }
  await player.picture('welfareUi-streak');
  await player.tap(VIEW, 'box1');
  await takeReward(player, '招募令');
  await player.tap(VIEW, 'box1');
  await player.sees('stage', '该奖励已领取');

  await player.shows(VIEW, 'tabList_redPoint');
  await player.tap(VIEW, { text: '月卡' });
  await player.sees(VIEW, '当前充值：50/98', '还剩29天');
  await player.picture('welfareUi-monthCards');
  await player.tap(VIEW, 'item1_chargeBtn');
  await player.tap('rechargeHallUi', 'backBtn');
  await player.loseReply(() => player.tap(VIEW, 'item2_getBtn'));
  await player.sees(VIEW, '已领取');
  await player.sees('mainUpUi', '750');
  await player.hides(VIEW, 'tabList_redPoint');
  await player.hides('cityMainUi', 'welfareGroup_red');
});

test('packs sell out, the fund pays by level, and the share is rewarded', async ({ player }) => {
  await test.step('packs sell out', async () => {
    await player.enter({ commands: ['设等级 5'] });
    await openActivityButton(player, 'welfareGroup');
    await player.tap(VIEW, { text: '每月礼包' });
    await player.sees(VIEW, '寻宝月礼', '剩余时间：');
    await player.tap(VIEW, { text: '每周礼包' });
    await player.picture('welfareUi-packs');
    for (const left of [2, 1, 0]) {
      await player.doubleTap(VIEW, { text: '30元' });
      await takeReward(player, '名将令');
      await player.sees(VIEW, `剩余：${left}`);
    }
    await player.sees(VIEW, '已售完');
  });

  await test.step('the fund pays by level', async () => {
    await player.scrollTo(VIEW, 'tabScroll', { text: '分享有礼' }, { x: 200, y: 0 });
    await player.tap(VIEW, { text: '成长基金' });
    await player.tap(VIEW, 'item1_gainBtn');
    await player.sees('stage', '请先购买成长基金');
    await player.picture('welfareUi-fund');
    await player.tap(VIEW, { text: '30元' });
    await player.sees(VIEW, '已购买');
    await player.command('设等级 30');
    for (let reward = 1; reward <= 6; reward++) {
      await player.tap(VIEW, 'item1_gainBtn');
      await takeReward(player, '500');
    }
    await player.sees('aletNormalUi', '成长基金已自动进入下一档');
    await confirm(player);
    await player.sees(VIEW, '第2档', '50元');
    await player.tap(VIEW, 'buyBtn');
    await player.sees(VIEW, '第2档', '已购买');
  });

  await test.step('the share is rewarded', async () => {
    await player.tap(VIEW, { text: '分享有礼' });
    await player.tap(VIEW, 'waitBtn');
    await player.sees('stage', '请截图并切到QQ或微信分享');
    await player.picture('welfareUi-share');
    await player.tap(VIEW, 'shareBtn');
    await player.sees('adInfo', '区服：一区 桃园结义', '等级：30');
    await player.tap('adInfo', 'closeBtn');
    await player.tap(VIEW, 'reward_gainBtn');
    await takeReward(player, '200');
    await player.hides(VIEW, 'reward');
    expect(await player.texts('mainUpUi')).toContain(String(900 + 3000 + 200));
  });
});
