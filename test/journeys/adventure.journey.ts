import { Item } from '#content/items/items.data';
import { REFRESH_ORDER } from '#modes/adventure/dispatch/dispatchRules';
import { expect, type Player, test } from '#test/support/journey';
import { everyStepOf, Newcomer } from '#test/support/Newcomer';
import { give, openBuilding, playOn, selectTab, takeReward } from '#test/support/routes';

const REWARDS = 'backpackGetAwardTipsUi';
const ALERT = 'aletNormalUi';
const HOUR_MS = 3_600_000;

const scenes = (player: Player) => player.script<typeof import('./adventure.page')>('adventure');

async function openMode(player: Player, entry: number): Promise<void> {
  await openBuilding(player, 'adventure');
  await player.tap('relicsAdvUi', `item${entry}_itemGroup`);
}

async function openDispatch(player: Player): Promise<void> {
  await selectTab(player, 'fight');
  await player.tap('hangupUi', 'travelGroup');
}

test('heroes are dispatched, sped up and collected, and the list is refreshed', async ({ player }) => {
  const [VIEW, CHOICE] = ['travelUi', 'travelDispatchUi'] as const;
  await test.step('heroes are dispatched', async () => {
    await player.enter({ account: 'veteran', commands: ['激活特权 102'] });
    await openDispatch(player);
    await player.sees(VIEW, '/22000', '免费刷新');
    expect(await player.texts(VIEW, 'item1_cost')).toEqual(['2000']);
    await player.tap(VIEW, 'item1_excuteGroup');
    await player.sees(CHOICE, '耗时：02:00:00', '/2000');
    await player.tap(CHOICE, 'excuteBtn');
    expect(await player.timesSent(30202)).toBe(0);
    await player.tap(CHOICE, 'oneKeyBtn');
    await player.shows(CHOICE, 'condition2_gou');
    await player.picture('travelDispatchUi-chosen');
    await player.tap(CHOICE, 'head1');
    await player.hides(CHOICE, 'condition1_gou');
    await player.tap(CHOICE, 'heroList_item1');
    await player.shows(CHOICE, 'condition1_gou');
    await player.tap(CHOICE, 'oneKeyBtn');
    await player.doubleTap(CHOICE, 'excuteBtn');
    await player.hides(CHOICE);
    await player.sees(VIEW, '剩余时间', '加速', '9000/22000');
    expect(await player.texts(VIEW, 'item1_price')).toEqual(['20']);
    await player.picture('travelUi-running');
  });

  await test.step('they are sped up and collected, though a reply is lost', async () => {
    // A lost reply does not block the next request.
    await player.loseReply(() => player.tap(VIEW, 'item1_excuteGroup'));
    await player.sees(VIEW, '已平安归来');
    await player.tap(VIEW, 'item1_excuteGroup');
    await takeReward(player);
    await player.hides(VIEW, { text: '已平安归来' });
  });

  await test.step('the list is refreshed', async () => {
    await player.tap(VIEW, 'refreshBtn');
    if ((await player.views()).includes(ALERT)) await player.tap(ALERT, 'okBtn');
    await player.tap(VIEW, 'refreshBtn');
    await player.sees(ALERT, '有史诗以上的游历任务未执行');
    await player.tap(ALERT, 'okBtn');
    await player.hides(VIEW, { text: '免费刷新' });
    await player.command('清空背包');
    await player.sees(VIEW, '30');
    await player.command(give(REFRESH_ORDER));
    await player.hides(VIEW, { text: '30' });
    await player.tap(VIEW, 'tequanBtn');
    expect(await player.texts('travelPrivilegeUi', 'activeLab')).toEqual(['（未激活）', '（已激活）']);
    await player.tap('travelPrivilegeUi', 'closeBtn');
  });

  await test.step('others come home while the player is away', async () => {
    await player.tap(VIEW, 'item1_excuteGroup');
    await player.tap(CHOICE, 'oneKeyBtn');
    await player.tap(CHOICE, 'excuteBtn');
    await player.hides(CHOICE);
    await player.logInAgain(17 * HOUR_MS);
    await selectTab(player, 'fight');
    await player.shows('hangupUi', 'travelRed');
    await player.tap('hangupUi', 'travelGroup');
    await player.tap(VIEW, 'getBtn');
    await takeReward(player);
  });
});

test('the wheel is spun on both tiers, up to the cap', async ({ player }) => {
  const VIEW = 'treasureUi';
  await player.resize(720, 1600);
  await player.enter({ account: 'veteran' });
  await scenes(player).open('treasureHunt');
  await player.sees(VIEW, '寻宝15次', '还没有人寻得宝物', '500/12');
  expect(await player.texts(VIEW, 'once_cost')).toEqual(['500/1']);
  await player.doubleTap(VIEW, 'batch_btn');
  await player.tap(VIEW, { text: '高级寻宝' });
  await player.sees('stage', '当前正在寻宝');
  // While the needle of the treasure hunt still turns, the records must not tell its result.
  expect(await player.texts(VIEW, 'recordLab')).toEqual(['还没有人寻得宝物']);
  expect((await player.views()).includes(REWARDS)).toBe(false);
  await player.shows(REWARDS, 'rightBtn');
  expect(await player.canTap(REWARDS, 'item1'), 'the first row stays in sight').toBe(true);
  await player.tap(REWARDS, { text: '再寻宝15次' });
  await takeReward(player);
  await player.sees(VIEW, '476/12', '获得');
  await player.shows(VIEW, 'tabs_redDot');
  await player.tap(VIEW, 'box1');
  await takeReward(player, '招募');
  await player.hides(VIEW, 'tabs_redDot');
  await player.tap(VIEW, 'shopBtn');
  await player.sees('shopUi', '件件孤品');
  await player.tap('shopUi', 'backBtn');
  await player.picture('treasureUi-won');
  await player.tap(VIEW, 'refreshBtn');
  await player.sees(VIEW, '后免费');
  await player.tap(VIEW, 'oddsBtn');
  await player.sees('oddsUi', '珍品（12%）', '26%');
  await player.tap('oddsUi', 'closeBtn');
  await player.tap(VIEW, 'backBtn');

  await scenes(player).open('advancedTreasureHunt');
  await player.sees(VIEW, '寻宝10次', '还没有人寻得宝物');
  await player.picture('treasureUi-advanced');
  await player.tap(VIEW, 'once_btn');
  await player.tap(VIEW, 'backBtn');
  await player.tap(REWARDS, { text: '再寻宝1次' });
  await takeReward(player);
  await scenes(player).open('advancedTreasureHunt');
  await player.sees(VIEW, '498/10');
  expect(await player.texts(VIEW, 'luckLab')).toEqual(['幸运值：\n20']);
  const max = Number(/\n32\/(\d+)/.exec((await player.texts(VIEW, 'capLab')).join())?.[1]);
  await player.command(`设今日抽取次数 6 ${max - 10}`);
  await player.tap(VIEW, 'batch_btn');
  await takeReward(player);
  await player.tap(VIEW, 'batch_btn');
  await player.sees('stage', '今日剩余次数不足');
  expect(await player.timesSent(30602)).toBe(5);
});

test('the dice lead to the end of a map, and on to the next', async ({ player }) => {
  const VIEW = 'diceUi';
  await test.step('the tour shows its rewards', async () => {
    await player.enter({ account: 'veteran', commands: ['清空背包'] });
    await openBuilding(player, 'adventure');
    const dots = [1, 2, 3, 4].map((mode) => player.count('relicsAdvUi', `item${mode}_red`));
    expect(await Promise.all(dots)).toEqual([1, 1, 0, 1]);
    await player.command(give(Item.shovel));
    await player.shows('relicsAdvUi', 'item3_red');
    await player.tap('relicsAdvUi', 'item4_itemGroup');
    await player.sees(VIEW, '今日轮次：1/3 完成进度：0%', '免费次数：6');
    await player.hides(VIEW, 'resetBtn');
    await player.tap(VIEW, 'awardBtn');
    await player.sees('diceRwardUi', '相马宝匣');
    await player.tap('diceRwardUi', 'closeBtn');
  });

  await test.step('a walk survives leaving and a lost connection', async () => {
    // The player leaves the dice game while the figure still walks. That must neither lose the reward nor block a later
    // roll.
    await player.tap(VIEW, 'cp21');
    await player.wait(500);
    await player.picture('diceUi-tumbling');
    await player.wait(1300);
    await player.picture('diceUi-walking');
    await player.tap(VIEW, 'backBtn');
    await takeReward(player);
    await player.tap('relicsAdvUi', 'item4_itemGroup');
    // The connection drops, first before the reply to the roll arrives, and then while the figure walks. That must
    // neither lose the reward nor block a later roll.
    await player.loseReply(() => player.tap(VIEW, 'cp21'));
    await player.sees(VIEW, '免费次数：4');
    await player.tap(VIEW, 'cp21');
    await player.wait(1800);
    await player.reconnect();
    await takeReward(player);
    await player.sees(VIEW, '免费次数：3');
  });

  await test.step('the map is walked to its end, and the next begins', async () => {
    let purchases = 0;
    const roll = async () => {
      await player.tap(VIEW, 'cp21');
      if ((await player.views()).includes('dBuyUi')) {
        await player.sees('dBuyUi', '当前骰子数量不足（0/');
        await player.tap('dBuyUi', 'okBtn');
        purchases++;
      }
      await player.wait(6000, 100);
      await takeReward(player);
      // The price on the button has just risen, so the button ignores taps for a second.
      await player.wait(1000);
    };
    while (!(await player.views()).includes('dGOverUi')) await roll();
    await player.sees('dGOverUi', '本轮云游完成', '充值任意金额', '矿铲', '马魂');
    await player.tapAt({ x: 4, y: 4 });
    await player.hides('dGOverUi');
    await player.sees(VIEW, '完成进度：100%', '可再游一程');
    await player.picture('diceUi-end');
    await player.command('模拟后台充值 1303');
    await takeReward(player);
    await player.hides(VIEW, 'hintLab');
    await player.tap(VIEW, 'resetBtn');
    await player.wait(400);
    await player.picture('diceUi-clouds');
    await player.wait(1000);
    await player.sees(VIEW, '今日轮次：2/3 完成进度：0%');
    await player.picture('diceUi-second');
    while (purchases === 0) await roll();
    expect(await player.timesSent(12101)).toBe(purchases);
  });

  await test.step('only the dice that are missing are bought', async () => {
    await player.command(give(Item.dice));
    await scenes(player).raiseDicePrice();
    const gold = async () => Number((await player.texts('mainUpUi', 'currencyGroup2'))[0]);
    const before = await gold();
    await player.tap(VIEW, 'cp21');
    await player.sees('dBuyUi', '（1/2）', '骰子x1');
    expect(await player.texts('dBuyUi', 'price')).toEqual(['30']);
    await player.tap('dBuyUi', 'okBtn');
    await player.hides('dBuyUi');
    expect(before - (await gold())).toBe(30);
  });
});

test('jade is dug, sped up, collected and combined, and the pass pays', async ({ player }) => {
  const [VIEW, DIG] = ['ysEctUi', 'ysEctKcUi'] as const;
  await test.step('the mines are dug, sped up and collected', async () => {
    await player.enter({ account: 'veteran', commands: ['清空背包', give(Item.rawJade, 5), give(Item.silverShovel)] });
    await openMode(player, 3);
    await player.tap(VIEW, 'gp5_gpTch');
    await player.sees('stage', '该矿脉需要玉石开采特权');
    for (const [field, [shovels, time, find]] of [
      ['3 0 1 0', '8小时', '生命灵玉'],
      ['3 0 0 0', '2小时', '生命璞玉'],
      ['2 0 0 0', '2小时', '生命璞玉'],
    ].entries()) {
      await player.tap(VIEW, `gp${field + 1}_gpTch`);
      await player.sees(DIG, `开采耗时：${time}`, `${find}`);
      expect((await player.texts(DIG, 'cp3')).filter((text) => /^\d/.test(text)).join(' ')).toBe(shovels);
      await player.tap(DIG, 'guideBtn');
      await player.hides(DIG);
    }
    for (const [field, question] of [
      [2, '本次加速免费'],
      [3, '是否花费20元宝'],
    ] as const) {
      await player.tap(VIEW, `gp${field}_gpTch`);
      await player.sees(ALERT, question);
      await player.tap(ALERT, 'okBtn');
      await player.sees(VIEW, '开采完成');
    }
    await player.wait(1200);
    await player.sees(VIEW, '07:59');
    await player.picture('ysEctUi-digging');
    await player.doubleTap(VIEW, 'gp2_gpTch');
    await takeReward(player, '玉原石');
    await player.tap(VIEW, 'allBtn');
    await takeReward(player, '玉原石');
    await player.tap(VIEW, 'allBtn');
    await player.sees('stage', '没有开采完成的矿脉');
  });

  await test.step('raw jade is combined', async () => {
    await player.tap(VIEW, 'gp2_gpTch');
    await player.tap(DIG, 'combineBtn');
    await player.sees('ysCbUi', '7/6', '4.0万');
    expect(await player.texts('ysCbUi', 'countLab')).toEqual(['2']);
    await player.tap('ysCbUi', 'okBtn');
    await takeReward(player, '玉');
    await player.hides('ysCbUi');
    await player.tap(DIG, 'closeBtn');
  });

  await test.step('the pass pays', async () => {
    await player.shows(VIEW, 'passBtn_redDot');
    await player.tap(VIEW, 'passBtn');
    await player.sees('ysEctZlUi', '经验值:10');
    await player.tap('ysEctZlUi', 'item1_getBtn');
    await takeReward(player, '矿铲');
    await player.tap('ysEctZlUi', { text: '继续领取' });
    await player.sees('zhanLingAdvanceUi', '128');
    await player.tap('zhanLingAdvanceUi', 'closeBtn');
    await player.tap('ysEctZlUi', 'closeBtn');
  });

  await test.step('the jade is worn', async () => {
    await selectTab(player, 'hero');
    await player.tap('heroSystemUi', { text: '关羽', nth: 0 });
    await player.scrollTo('heroMainUi', 'tabList', 'ysui');
    await player.tap('heroMainUi', 'ysui');
    const power = async () => Number((await player.texts('heroMainUi', 'powerLabel'))[0]);
    await player.tap('heroMainUi', 'clearBtn');
    const bare = await power();
    await player.tap('heroMainUi', 'wearBtn');
    expect(await power()).toBeGreaterThan(bare);
  });
});

test('the tutorial leads through a dispatch, the mine and the dice', async ({ player }) => {
  await player.enter({ config: { guide: 1 }, commands: ['跳过引导 100190'] });
  await player.tap('guideNameUi', 'cp4');
  const newcomer = new Newcomer(player);
  await player.command('设等级 12');
  await newcomer.finish(100190);
  await player.sees('travelUi', '剩余时间');
  await player.command('跳过引导 100250', '设等级 140');
  await newcomer.finish(100250);
  await newcomer.finish(100251);
  await player.sees('diceUi', '免费次数：5');
  await takeReward(player);
  await playOn(player);
  await player.shows('guideStoryUi');
  expect([...newcomer.shown]).toEqual([100190, 100250, 100251].map(everyStepOf));
});
