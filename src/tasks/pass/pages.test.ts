/*
 * Plays through the battle pass and its challenges, from the free track to the paid one and on
 * into the next pass. The first test follows one player whose level, purchases and claims build on
 * each other, so the order of its steps matters. The second looks at the red dots of the two tabs,
 * one reward at a time. Both rely on the server clock, which decides the weekly gift and the term
 * of the pass.
 */
import { expect, test } from 'vitest';
import { EActivityId } from '#hub/city/NCityConst';
import { DAY } from '#server/core';
import { did } from '#server/tasks/deeds';
import { hasCityDot } from '#test/support/city';
import { count, pictures, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';

const TASKS = 'achieveActUi';

test('虎牢战令, 试炼挑战: sell what is ahead, and show what is claimed', async () => {
  const [LEVELS, OFFER] = ['zhanLingBuyLevUi', 'zhanLingAdvanceUi'] as const;
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 20', '获得战令经验 2500');
  const openTab = (text: string) => client.tap(TASKS, { path: 'tabList', text });
  // Reads two signs of the locked paid track: whether the common badge is shown, and how many lock
  // pictures there are. It goes from true and 1 to false and 0 with the purchase.
  const locks = () => [pictures(TASKS, 'badge').join().includes('common'), pictures(TASKS, 'lockImg').length];
  await client.show(TASKS);
  await openTab('试炼挑战');
  expect(client.texts(TASKS, 'giftLab')).toEqual(['每周礼包']);
  expect(await client.ways(TASKS, 'unlockBtn')).toEqual([OFFER]);
  await openTab('虎牢战令');
  // The bar shows the whole 2500 gained, not just the part that belongs to the current level.
  expect(['levelLab', 'expBar', 'dateLab'].flatMap((part) => client.texts(TASKS, part))).toEqual([
    ...['战令等级：3', '2500/3000', '活动时间：1月5日-2月1日'],
  ]);
  expect([locks(), hasCityDot(EActivityId.zhanling1)]).toEqual([[true, 1], true]);
  await client.tap(TASKS, 'steps_item1_getBtn');
  await takeRewards(client, TASKS);
  const buttons = () => client.texts(TASKS, 'steps_getBtn');
  // Level 1 still has its paid rewards, so its button offers to go on claiming. Levels 2 and 3 are
  // reached, and level 4 is not.
  expect(buttons().slice(0, 4)).toEqual(['继续领取', '领 取', '领 取', '未达成']);
  expect(['normalItem', 'specialItem1'].map((part) => count(TASKS, `steps_${part}_gouGroup`))).toEqual([1, 0]);
  await client.tap(TASKS, 'buyLevelBtn');
  await client.tap(LEVELS, 'btn3');
  // This only previews the purchase: two levels from 3 lead to 5, at a price of 300. Nothing is
  // bought yet.
  expect(client.texts(LEVELS, 'goods')).toEqual(['2', '100']);
  expect(client.texts(LEVELS)).toEqual(
    expect.arrayContaining(['升至5级，可立即解锁2件奖励', '购买2级，升至5级', '300']),
  );
  await takeRewards(client, TASKS);
  // The free reward of this level is already taken, so the same button now opens the offer for the
  // paid track.
  await client.tap(TASKS, 'steps_item1_getBtn');
  expect([client.texts(OFFER, 'instant'), client.texts(OFFER, 'buyBtn')]).toEqual([['1980', '10', '2'], ['￥198']]);
  expect(client.texts(OFFER, 'later')).toEqual(['3200', '50', '50', '5', '10']);
  expect(client.texts(OFFER)[0]).toBe('解锁高阶战令，激活专属奖励+直升15级');
  await client.tap(OFFER, 'buyBtn');
  await takeRewards(client, TASKS);
  // The purchase adds 15 levels to the 3 reached before, which gives 18.
  expect(client.texts(TASKS, 'levelLab')).toEqual(['战令等级：18']);
  expect(locks()).toEqual([false, 0]);
  // Provides the price of two levels, so that the purchase from 18 to 20 can go through this time.
  client.command('获得非绑元宝 300');
  await client.tap(TASKS, 'buyLevelBtn');
  await client.tap(LEVELS, 'btn3');
  expect(client.texts(LEVELS), 'of both tracks').toContain('升至20级，可立即解锁5件奖励');
  await client.tap(LEVELS, 'okBtn');
  await takeRewards(client, TASKS);
  expect(client.texts(TASKS, 'levelLab')).toEqual(['战令等级：20']);
  await openTab('试炼挑战');
  expect(client.texts(TASKS, 'giftLab')).toEqual(['每周礼包\n点击领取']);
  await client.tap(TASKS, 'giftBtn');
  await takeRewards(client, TASKS);
  // The clock stands shortly after noon on a Monday. The next week begins in 6 days and not quite
  // 12 hours, and the hours are rounded down.
  expect(client.texts(TASKS, 'giftLab')).toEqual(['每周礼包\n6天11小时后可领']);
  await client.tap(TASKS, 'giftBtn');
  expect(client.texts()).toContain('本周已领取');
  await client.tap(TASKS, { path: 'tabs', text: '本期挑战' });
  // Counts to the end of 1 February, the last day of the 28-day term that began on 5 January.
  expect(client.texts(TASKS, 'timeLab')).toEqual(['剩余时间：27天11小时']);
  expect(client.texts(TASKS, 'tasks_titleLab')).toContain('日理万机');
  expect(client.texts(TASKS, 'tasks_item2')).toEqual(['求贤若渴', '名将招募30次', '1500', '0/30', '前往']);
  // Reaches a goal through the server's own record of deeds, so that exactly one task can be
  // claimed.
  client.act((player) => did(player, 'dailyTask', 120));
  await client.tap(TASKS, 'tasks_gainBtn');
  await takeRewards(client, TASKS);
  expect(client.texts(TASKS, 'tasks_gainBtn')).toEqual([]);
  expect(await client.ways(TASKS, 'tasks_item2_goBtn')).toEqual(['recruitUi']);
  expect(isOpen(TASKS)).toBe(false);

  // The next pass has its own description and pictures.
  const looks = () =>
    [pictures(TASKS, 'banner'), pictures(OFFER, 'banner')].flat().map((file) => file.split('/').at(-1));
  // Moves past the whole term, so the player enters again during the second pass.
  server.advance(28 * DAY);
  const later = new TestClient(server.enter());
  await later.openTab(TASKS, '试炼挑战');
  expect(later.texts(TASKS, 'tasks').slice(0, 5)).toEqual(['勤于政务', '签到5次', '500', '0/5', '前往']);
  await later.tap(TASKS, 'unlockBtn');
  expect(looks()).toEqual(['zl_bg_task2.webp', 'zl_bg_offer2.webp']);
  expect(later.texts(OFFER, 'descLab').join()).toContain('解锁立获限定称号+限定气泡');
});

// Sets up progress on one day and enters on the next, then claims each reward in turn and checks
// the dot before each claim.
test('虎牢战令, 试炼挑战: each has a dot until all is claimed', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 20', '日常任务增加进度 3 15');
  server.advance(DAY);
  const client = new TestClient(server.enter());
  await client.show(TASKS);
  // Each row holds the tab, the part to tap and the rewards that must be among those received. The
  // second row names none, so its rewards aren't checked.
  const steps = [
    ['虎牢战令', 'steps_item1_normalItem', '2.0万'],
    ['试炼挑战', 'tasks_item1_gainBtn'],
    ['试炼挑战', 'giftBtn', '战令经验'],
    ['虎牢战令', 'steps_item3_getBtn', '100'],
  ] as const;
  for (const [tab, part, ...rewards] of steps) {
    // With the free rewards taken, neither pass tab has a dot. The simulated purchase then makes
    // the gift claimable and brings the dots back.
    if (part === 'giftBtn') {
      expect(client.redTabs(TASKS)).toEqual(['日常任务', '成就']);
      client.command('模拟后台充值 1301');
      await takeRewards(client, TASKS);
    }
    expect(client.redTabs(TASKS)).toContain(tab);
    await client.tap(TASKS, { path: 'tabList', text: tab });
    await client.tap(TASKS, part);
    expect(await takeRewards(client, TASKS)).toEqual(expect.arrayContaining(rewards));
  }
  expect(client.redTabs(TASKS)).not.toContain('试炼挑战');
  await client.tap(TASKS, { path: 'tabList', text: '试炼挑战' });
  // One day has passed since the start, so the 6 days and 11 hours of a fresh week have become 5
  // days and 11 hours.
  expect(client.texts(TASKS, 'timeLab')).toEqual(['刷新时间：5天11小时']);
});
