import { expect, test } from '#test/support/journey';
import { openActivityButton, selectTab, takeReward } from '#test/support/routes';

test('the levy, the online gifts, the half-year gift and the newbie tasks', async ({ player }) => {
  await player.enter({
    commands: ['设等级 50', '获得非绑元宝 100'],
  });

  await test.step('the online gifts come in time', async () => {
    await selectTab(player, 'fight');
    await player.sees('hangupUi', '在线奖励');
    await player.picture('hangupUi-onlineGift');
    await player.tap('hangupUi', 'createGiftGroup');
    await player.tap('createGiftUi', 'gifts_item1');
    await player.sees('stage', '未到领取时间');
    await player.wait(121_000);
    await player.picture('createGiftUi-due');
    await player.tap('createGiftUi', 'gifts_item1');
    await takeReward(player, '铜钱');
    await player.tap('createGiftUi', 'gifts_item1');
    await player.sees('stage', '该奖励已领取');
    await player.tap('createGiftUi', 'closeBtn');
  });

  await test.step('the levy is raised', async () => {
    await player.tap('mainUpUi', 'currencyGroup1_addBtn');
    await player.sees('taxesLevyUi', '免费领取', '18000');
    await player.tap('taxesLevyUi', 'kinds_item1_buyBtn');
    await player.sees('taxesLevyUi', '已领完');
    await player.doubleTap('taxesLevyUi', 'kinds_item3_buyBtn');
    await player.sees('taxesLevyUi', '剩余：1');
    await player.sees('mainUpUi', '50', '14.1万');
    await player.command('设服务器时间 2030-03-05 10:00');
    // The jump of the clock has filled the idle chest. This closes the warning.
    await player.tap('aletNormalUi', { text: '取消' });
    await player.tap('taxesLevyUi', 'kinds_item1_buyBtn');
    await player.sees('mainUpUi', '15.9万');
    await player.tap('taxesLevyUi', 'closeBtn');
  });

  await test.step('the half-year gift is taken once', async () => {
    await openActivityButton(player, 'halfGift');
    await player.sees('bnqdUi', '名将令  x10');
    await player.tap('bnqdUi', 'getBtn');
    await takeReward(player, '名将令');
    await player.sees('bnqdUi', '已领取');
    await player.tap('bnqdUi', 'closeBtn');
    expect(await player.texts('cityMainUi')).not.toContain('半年庆典');
  });

  await test.step('the newbie tasks pay and lead on', async () => {
    await openActivityButton(player, 'noobActivities');
    await player.sees('newbieActivityUi', '征战0/65关', '完成任务 1/3');
    await player.tap('newbieActivityUi', 'finalBtn');
    await player.sees('stage', '完成上方所有任务后才能领取');
    await player.tap('newbieActivityUi', 'tasks_item2_gainBtn');
    await takeReward(player, '貂蝉');
    await player.tap('newbieActivityUi', 'tasks_item3_goBtn');
    await player.shows('welfareUi');
  });
});
