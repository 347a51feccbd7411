/*
 * Drives the task, welfare and friend windows as a player would, and checks their red dots,
 * notices and go buttons. Progress comes from test commands or hand-fed records, and results are
 * read from the texts on screen. The two tables hold the cases: what to claim under each tab, and
 * which window each kind of goal must open.
 */
import { expect, test, vi } from 'vitest';
import { type ViewId, ViewMgr } from '#framework';
import { HangupCtrl } from '#idle/HangupCtrl';
import { vipTasks } from '#recharge/vip/tables';
import { requests } from '#test/support/asked';
import { isShown, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, openWindows } from '#test/support/windows';
import { AcvCtrl } from './AcvCtrl';
import { achievements, dailyTasks } from './tables';
import { targetTasks } from './targets/tables';

const TASKS = 'achieveActUi';
const WELFARE = 'welfareUi';
const FRIENDS = 'friendSystemUi';

// biome-ignore format: a table
const CLAIMS: [tab: string, view: ViewId, earn: string[], ...take: string[]][] = [
  ['日常任务', TASKS, [], 'tasks_item1_gainBtn'],
  ['成就', TASKS, [], 'achievements_item1_gainBtn'],
  ['虎牢战令', TASKS, [], 'steps_item1_normalItem'],
  ['试炼挑战', TASKS, ['日常任务增加进度 3 15'], 'tasks_item1_gainBtn'],
  ['签到', WELFARE, [], 'itemGroup_item1'],
  ['月卡', WELFARE, ['激活月卡 1', '激活月卡 2'], 'cards_item1_getBtn', 'cards_item2_getBtn'],
  ['成长基金', WELFARE, ['模拟后台充值 51'], 'rewards_item1_gainBtn', 'rewards_item2_gainBtn', 'rewards_item1_gainBtn'],
  ['申请列表', FRIENDS, [], 'refuseAllBtn'],
];

// Follows a tab through its whole cycle: no dot before the reward is earned, a dot before each
// claim, and none after the last. The fund row needs three claims, so its dot must survive the
// first two.
test.each(CLAIMS)('%s (%s): has a dot while something waits there', async (tab, view, earn, ...take) => {
  const client = new TestClient(new TestServer().enter(), '设等级 19');
  await client.show(view);
  // Rows without commands have something to claim from the start, so the absence of a dot can't be
  // checked for them.
  if (earn.length > 0) expect(client.redTabs(view)).not.toContain(tab);
  // The window is already open here, so the dot has to appear through an update and not just on
  // opening.
  client.command(...earn);
  await client.tap(view, { path: 'tabList', text: tab });
  for (const part of take) {
    expect(client.redTabs(view), `before ${part}`).toContain(tab);
    await client.tap(view, part);
    await client.wait(2000, 500);
    backTo(view);
  }
  expect(client.redTabs(view)).not.toContain(tab);
});

// Claims both tasks first, so the dot that remains before the box is opened comes from the box
// alone.
test('日常任务: a box that can be opened has a dot, too', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 10', '日常任务增加进度 3 1');
  await client.show(TASKS);
  const [first] = client.texts(TASKS, 'tasks_titleLab');
  await client.tap(TASKS, 'tasks_item2_gainBtn');
  await takeRewards(client, TASKS);
  expect(client.texts(TASKS, 'tasks_item1')).toEqual(expect.arrayContaining([first, '领取']));
  for (const part of ['tasks_item1_gainBtn', 'box1']) {
    expect(client.redTabs(TASKS), part).toContain('日常任务');
    await client.tap(TASKS, part);
    await takeRewards(client, TASKS);
  }
  expect(client.redTabs(TASKS)).not.toContain('日常任务');
  // The first box is already claimed and the others can be opened. Tapping the second must send
  // index 2, which shows that the index counts from 1.
  const active_list = [2, 1, 1, 1, 1].map((status) => ({ status }));
  await client.hear(30505, { active: 100, max_active: 100, active_list });
  await client.tap(TASKS, 'box2');
  expect(requests()).toHaveBeenCalledWith(30504, { index: 2 });
});

test('日常任务, 成就: a goal that is reached calls, and leads there', async () => {
  const TIP = 'achieveActTipsUi';
  const setDot = vi.spyOn(HangupCtrl.gInst(), 'setAchieveActRed');
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  // The notices are expected over a screen without open windows, so those are closed first.
  ViewMgr.gInst().closeAllView();
  await client.wait(3000, 500);
  for (const [command, ...texts] of [
    ['成就增加进度 1001 1', '成就达成', '结交1位好友'],
    ['日常任务增加进度 5 1', '任务达成', '快速作战1次'],
  ] as const) {
    client.command(command);
    await client.wait(500);
    expect(client.texts(TIP)).toEqual(texts);
    await client.wait(5000, 500);
  }
  expect(setDot).toHaveBeenLastCalledWith(true);
  await client.show(TASKS);
  await client.tap(TASKS, 'tasks_item1_gainBtn');
  await takeRewards(client, TASKS);
  expect(client.texts(TASKS, 'activeLab')).toEqual(['20/100']);
  // Opens the window again so that the order of the list reflects the claim just made.
  await client.show(TASKS);
  // Claimed tasks go to the end of the list.
  expect(client.texts(TASKS, 'tasks_item1').slice(0, 7)).toEqual([
    ...['快速作战1次', '活跃+20', '10', '10', '60', '1/1', '领取'],
  ]);
  await client.tap(TASKS, { path: 'tabList', text: '成就' });
  expect(client.texts(TASKS, 'empty')).toEqual([]);
  expect(client.texts(TASKS, 'achievements_item3')).toEqual(['通关主线第10关', '20', '15', '0/10', '前往']);
  expect(await client.ways(TASKS, 'achievements_item3_goBtn')).toEqual(['hangupUi']);
  await client.openTab(TASKS, '成就');
  // Claims the second of two achievements, to show that the claimed one leaves the list and the
  // first stays.
  const [one, two] = client.texts(TASKS, 'achievements_titleLab');
  await client.tap(TASKS, 'achievements_item2_gainBtn');
  await takeRewards(client, TASKS);
  expect(client.texts(TASKS, 'achievements_titleLab')).toContain(one);
  expect(client.texts(TASKS, 'achievements_titleLab')).not.toContain(two);

  // If a task has already been claimed when there is room for its notice, no notice is shown.
  await client.show(TASKS);
  // Earns a task while the window is open, so its notice has to wait until the window closes.
  client.command('日常任务增加进度 3 1');
  // Ends when no claim button is left, so each pass has to remove one by claiming it.
  while (isShown(TASKS, 'tasks_gainBtn')) {
    await client.tap(TASKS, 'tasks_gainBtn');
    await takeRewards(client, TASKS);
  }
  ViewMgr.gInst().closeView(TASKS);
  await client.wait(2000, 250);
  expect(client.texts(TIP)).toEqual([]);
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
  ['激活1个战法', 'tacMainUi'], ['龙脉达到', 'dgnUi'], ['开采玉石', 'ysEctUi'], ['名将招募', 'recruitUi'], ['一名武将达到', 'heroSystemUi'], ['一名武将达到6星', 'heroSystemUi'], ['寻宝', 'treasureUi'], ['累计充值', 'rechargeHallUi'],
];

// Looks up each phrase among the daily tasks and among the other goals, and tries the go action of
// each match. A phrase found in both tables is tested twice.
test('日常任务, 成就, 七日目标, VIP: the go button of each goal leads to where it is done', async () => {
  const ctrl = AcvCtrl.gInst();
  // Renames `task_type` to `type`, so that the three tables can be searched as one list.
  const targets = targetTasks.rows().map(({ name, task_type }) => ({ name, type: task_type }));
  const goals = [...achievements.rows(), ...targets, ...vipTasks.rows()];
  const client = new TestClient(new TestServer().enter('veteran'));
  for (const [words, view] of GOALS) {
    // Takes the first name that starts with the phrase. A longer phrase, such as the one with 6
    // stars, reaches a row that the shorter one would miss.
    const [task] = dailyTasks.rows().filter(({ name }) => name.startsWith(words));
    const [goal] = goals.filter(({ name }) => name.startsWith(words));
    expect(task ?? goal, words).toBeDefined();
    // Daily tasks are looked up by their id and the other goals by their type. A missing match
    // leaves an undefined entry, which is skipped.
    for (const go of [task && (() => ctrl.taskGoFunc(task.id)), goal && (() => ctrl.jumpToFunc(goal.type))]) {
      if (!go) continue;
      // The task window must be open before each action, or the check that it closes would prove
      // nothing.
      await client.show(TASKS);
      go();
      await client.wait(500);
      const views = openWindows();
      expect(views, words).toContain(view);
      expect(views, words).not.toContain(TASKS);
    }
  }
});
