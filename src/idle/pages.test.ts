/*
 * Plays through the idle screens as a client of a test server and checks the texts, dots and
 * windows that appear. Each test enters a new server, brings the player to a certain state with
 * text commands, opens a screen and taps its parts by name. Where a tap can't produce the state, a
 * test calls HangupCtrl directly or feeds in a server message with `client.hear`. Many checks
 * collect values over several steps and compare them in one go, so the order of the steps is part
 * of what is expected.
 */
import { expect, test } from 'vitest';
import type { Container } from '#engine';
import { assign } from '#engine/assign';
import { type ViewId, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { blank } from '#server/core/messages';
import { areGrey, traits } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, isShown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen, windowOver } from '#test/support/windows';
import { TaskStatus } from './HangupConst';
import { HangupCtrl } from './HangupCtrl';

test('快速作战: who has used up those of the day is led to the privilege for more', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '关闭活动 1301');
  await client.visit('quickIdle');
  const offers: string[] = [];
  for (let times = 0; times < 6; times++) {
    // The second quick idle was refused, because the player did not have enough gold. Now there is enough.
    if (times === 2) client.command('获得非绑元宝 1000');
    // The offer is read before the tap, so each entry is what the tap after it accepts. Price and
    // caption are joined, and a free run has no price in front.
    offers.push(client.texts('hgQuickUi', 'payText').concat(client.texts('hgQuickUi', 'quickBtnGroup')).join(' '));
    await client.tap('hgQuickUi', 'quickBtnGroup');
    ViewMgr.gInst().closeView('hgGainUi');
    await client.wait(1500, 250);
  }
  // Six taps make one free run, one refusal and four more steps. The offer of 50 stands twice,
  // because the refused tap used nothing up. After it the price goes to 100 and 200, until 0 runs
  // are left and the button offers the privilege.
  expect(offers).toEqual([
    ...['快速作战', '3次 50 快速作战', '3次 50 快速作战'],
    ...['2次 100 快速作战', '1次 200 快速作战', '0次 激活特权'],
  ]);
  // This is the result of the sixth tap, the one made with 0 runs left.
  expect(isOpen('rechargeHallUi')).toBe(true);
});

test('通关奖励: they are announced until the last is claimed', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 10', '主线关卡跳关 4');
  await client.visit('campaign');
  await client.tap('hangupUi', 'bossAwardBtn');
  const notes: string[] = [];
  for (let award = 1; award <= 3; award++) {
    // After a refusal the award can still be claimed.
    await client.hear(14104, { ...blank(14104), id: award, msg: `拒绝${award}` });
    expect(client.texts().at(-1)).toBe(`拒绝${award}`);
    // The note is read before the claim, while this award is still due. The three rounds therefore
    // give the first three entries of the expected list.
    notes.push(...client.texts('hangupUi', 'cp10'));
    // The row number can serve as the award's id, because a claimed row keeps its place as long as
    // the window stays open.
    await client.tap('hgBossUi', `awards_item${award}_gainBtn`);
    ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
  }
  // All awards that were due are claimed now, so the note counts the stages to the next one. Three
  // stages are won and the next award is for stage 5, which leaves 2. The message after this makes
  // an award due again, and the note has to follow without a new visit.
  notes.push(...client.texts('hangupUi', 'cp10'));
  await client.hear(14107, { guard_ids: [{ id: 5 }] });
  const due = '有奖励可领';
  expect([...notes, ...client.texts('hangupUi', 'cp10')]).toEqual([due, due, due, '再通2关', due]);
});

/** The buttons of the campaign's screen, and the window that each opens. */
const CAMPAIGN_BUTTONS: Record<string, ViewId> = {
  challengeBtn: 'embattleUi',
  quickBtn: 'hgQuickUi',
  hgChapterBtn: 'hgChapterUi',
  bossAwardBtn: 'hgBossUi',
  shiBtn: 'worldLevelTips',
  travelGroup: 'travelUi',
  achieveActBtn: 'achieveActUi',
  rankBtn: 'rankCampaginUi',
  cp0: 'opGiftUi',
  gainHgRect: 'hgGainUi',
};

test('征战: each button opens its window', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  // A button that opens nothing is entered as undefined, so the comparison at the end names each
  // button that fails instead of stopping at the first.
  const found: Record<string, ViewId | undefined> = {};
  for (const button of Object.keys(CAMPAIGN_BUTTONS)) {
    // The screen is visited again for each button, since the window of the previous one is still
    // open.
    await client.visit('campaign');
    await client.tap('hangupUi', button);
    found[button] = windowOver('hangupUi');
  }
  expect(found).toEqual(CAMPAIGN_BUTTONS);
});

test('征战: each dot stands at its own entry', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  const ctrl = HangupCtrl.gInst();
  await client.visit('campaign');
  // The order is fixed: travel first, achievements second. The two are set to opposite values and
  // then swapped, so a dot bound to the wrong entry would show up.
  const dots = () => ['travelRed', 'achieveActRed'].map((dot) => isShown('hangupUi', dot));
  ctrl.setTravelRed(true);
  ctrl.setAchieveActRed(false);
  const seen = [dots()];
  ctrl.setTravelRed(false);
  ctrl.setAchieveActRed(true);
  expect([...seen, dots()]).toEqual([
    [true, false],
    [false, true],
  ]);
  // The dot is cleared first, so that only the progress of the daily task can light it again.
  // Travel stays false from the step before.
  ctrl.setAchieveActRed(false);
  client.command('日常任务增加进度 5 1');
  expect(dots()).toEqual([false, true]);
});

test('征战章回: they say which are passed, how far the player is, and what the next ones take', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '主线关卡跳关 45');
  await client.visit('campaign');
  const now = ['45/分', '144/分', '288/分', '4/分'];
  expect(client.texts('hangupUi', 'rates')).toEqual(now);
  // Stage 45 is the fifth of the 20 stages in the third chapter, hence 5/20.
  expect(['chapterName', 'chapterProgress', 'stageName'].flatMap((part) => client.texts('hangupUi', part))).toEqual([
    ...['第3回 官渡之战 45关', '5/20', '45关  挂机奖励'],
  ]);
  await client.tap('hangupUi', 'hgChapterBtn');
  const notes = ['挂机中 ...(5/20)', '解锁条件：达到35级', '解锁条件：达到52级'];
  expect(client.texts('hgChapterUi', 'chapters_note')).toEqual(notes);
  // The first four rates belong to the current chapter and equal those on the campaign screen. The
  // next four are those of the chapter after it.
  expect(client.texts('hgChapterUi', 'chapters_rates').slice(0, 8)).toEqual([
    ...now,
    '88/分',
    '173/分',
    '346/分',
    '5/分',
  ]);
  expect(areGrey('hgChapterUi', 'chapters_bgImage')).toEqual([false, true, true]);
  const prizes = [8, 9].map((number) => count('hgChapterUi', `chapters_items_item${number}`));
  expect(prizes, 'without what stands among the rates').toEqual([3, 0]);
  // The list opens at the current chapter, the third. The two passed ones lie above it and have to
  // be scrolled into view before they can be counted.
  ViewMgr.gInst().getViewByName('hgChapterUi')?.parts.chapters.scrollToIndex(0);
  await client.wait(500);
  expect(client.texts('hgChapterUi', 'chapters_roundName')).toEqual([
    '第1回   桃园结义',
    '第2回   讨伐董卓',
    '第3回   官渡之战',
  ]);
  expect(count('hgChapterUi', 'passImage')).toBe(2);
});

test('征战: after a challenge the button counts down in grey, and has its dot again when it is ready', async () => {
  const client = new TestClient(new TestServer().enter());
  await client.visit('campaign');
  HangupCtrl.gInst().updateChanllageView(3);
  const button = () => [
    ...client.texts('hangupUi', 'challengeBtn'),
    ...areGrey('hangupUi', 'challengeBtn'),
    isShown('hangupUi', 'chanllageRed'),
  ];
  const seen = [button()];
  // The wait is 100 ms longer than the countdown of 3 seconds, so that its last tick is surely
  // over.
  await client.wait(3100);
  expect([...seen, button()]).toEqual([
    ['00:03', true, false],
    ['攻击城池', false, true],
  ]);
});

test('挂机收益: who is online when the idle time is full hears of it', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  ViewMgr.gInst().closeAllView();
  const { last_time = 0, max_minute = 0 } = HangupCtrl.gInst().baseInfo ?? {};
  const told: boolean[] = [];
  for (const left of [5, 0]) {
    // The limit is the last collection plus `max_minute` in seconds. The clock is set to 5 seconds
    // before it, where one second of waiting is not enough, and then exactly to it, where the
    // notice must appear.
    NetMgr.gInst().setTime(last_time + max_minute * 60 - left);
    await client.wait(1000);
    told.push(client.texts('aletNormalUi').some((text) => text.includes('即将达到上限')));
  }
  expect(told).toEqual([false, true]);
});

test('每分钟挂机收益: a new stage shows which it raises', async () => {
  const client = new TestClient(new TestServer().enter());
  await client.show('hgStageShowUi');
  const before = { roleExp: 4, heroExp: 20, coinCount: 40, intelligence: 2 };
  HangupCtrl.gInst().sendEvent('INIT_STAGE_SHOW_EVT', '甲', before, { ...before, coinCount: 52 });
  // After the first text come the four old rates, the four new ones and the stage's name. Only the
  // coins differ, 40 against 52, so only the third new figure gets the style for a gain.
  expect(client.texts('hgStageShowUi').slice(1)).toEqual(['4', '20', '40', '2', '4', '20', '52', '2', '甲']);
  const styles = [1, 2, 3, 4].flatMap((number) => traits('hgStageShowUi', `nextCurrency${number}`, 'style'));
  expect(styles).toEqual(['light', 'light', 'lightGood', 'light']);
});

test('每分钟挂机收益: a new stage is shown after the popups that would cover it, and not if a guide follows', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 17', '主线关卡跳关 6');
  await client.visit('campaign');
  // The stage banner is requested while the level-up window is open. The result is the window on
  // top, which shows that the banner has to wait.
  const levelUp = async () => {
    client.act((player) => player.gainExp(player.role.exp_max));
    await client.wait(500);
    HangupCtrl.gInst().openStageShowUi();
    return windowOver('hangupUi');
  };
  const close = async (view: ViewId) => {
    ViewMgr.gInst().getViewByName(view)?.onHide();
    await client.wait(500);
    // The banner follows a frame later.
    await client.wait(20);
    return windowOver('hangupUi');
  };
  expect(await levelUp()).toBe('guideRoleLevUi');
  client.command('推送礼包 1101');
  // The gift was pushed while the level-up window was open, so it comes next, and the banner
  // follows only when both are closed.
  expect([await close('guideRoleLevUi'), await close('rfmGifUi')]).toEqual(['rfmGifUi', 'hgStageShowUi']);
  expect([await close('hgStageShowUi'), await levelUp()]).toEqual([undefined, 'guideRoleLevUi']);
  // This message arrives while the second banner is waiting. Closing the level-up window then
  // leads to the guide's story and not to the banner.
  await client.hear(11201, { id: 100190 });
  expect(await close('guideRoleLevUi')).toBe('guideStoryUi');
});

test('通关奖励: they say what can be claimed, and the claimed ones go last', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '主线关卡跳关 6');
  // The window is opened anew for each list, because the rows are sorted again only then.
  const list = async (count: number) => {
    await client.visit('campaign');
    await client.tap('hangupUi', 'bossAwardBtn');
    return client.rows('hgBossUi', 'awards', count, 'stageTitle', 'stageContent', 'items', 'gainBtn', 'goBtn');
  };
  const row = (name: string, stage: number, ...rest: string[]) => [`通关 ${name}`, `（5/${stage}）`, ...rest];
  // Five stages are won, so the awards for stages 1, 2, 3 and 5 can be claimed. The one for stage
  // 8 only offers the way to the campaign.
  expect(await list(5)).toEqual([
    row('大兴山斥候', 1, '30', '领取'),
    row('大兴山前哨', 2, '1500', '5000', '100', '领取'),
    row('大兴山营寨', 3, '20', '领取'),
    row('大兴山决战', 5, '2', '3000', '50', '领取'),
    row('青州营寨', 8, '30', '1.0万', '前往'),
  ]);
  await client.tap('hgBossUi', 'awards_item2_gainBtn');
  // In the open window the claimed row stays second and merely loses its button. After reopening,
  // the award for stage 3 has moved up to its place.
  expect(client.texts('hgBossUi', 'awards_item2_gainBtn')).toEqual([]);
  expect((await list(2))[1]).toEqual(row('大兴山营寨', 3, '20', '领取'));
  await client.tap('hgBossUi', 'awards_goBtn');
  expect(windowOver('hangupUi')).toBeUndefined();
});

test('开服豪礼: its tasks are claimed one after the other, and the next is held out', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '主线关卡跳关 11');
  const list = () => client.rows('opGiftUi', 'cp2', 5, 'cp5', 'cp6', 'cp0', 'cp4', 'cp8');
  // The first row is the right one every time, because claimed tasks move to the end and the next
  // one takes their place.
  const claim = async () => {
    await client.tap('opGiftUi', 'cp2_item1_cp4');
    ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
    await client.wait(500);
  };
  await client.visit('campaign');
  await client.tap('hangupUi', 'cp0');
  const task = (stage: number, ...words: string[]) => [`通关主线第${stage}关`, ...words];
  const ahead = [task(20, '关羽', '10/20', '尚未通关'), task(30, '刘备', '10/30', '尚未通关')];
  // Ten stages are won, so the second task is complete at 10/10 as well. It still can't be claimed
  // before the first one.
  expect(list()).toEqual([
    task(4, '黄月英', '领取'),
    task(10, '张飞', '10/10', '请先领取上一档'),
    task(15, '名将令×2', '10/15', '尚未通关'),
    ...ahead,
  ]);
  expect(client.texts('opGiftUi').slice(0, 2)).toEqual(['攻城拔寨，名将来投', '剩余时间：2天23小时']);
  const isDue = () => isShown('opGiftUi', 'cp2_item1_redDot');
  // The figure is compared by identity. A new object after the claim proves that the entry now
  // pictures the next prize.
  const figure = () => (find({ scope: 'hangupUi', path: 'cp0_cp6' }) as Container).children[0];
  const first = figure();
  const due = [isDue()];
  await claim();
  expect(figure()).not.toBe(first);
  due.push(isDue());
  await claim();
  expect([...due, isDue()]).toEqual([true, true, false]);
  expect(list()).toEqual([
    task(15, '名将令×2', '10/15', '领取', '尚未通关'),
    ...ahead,
    task(4, '黄月英'),
    task(10, '张飞'),
  ]);
  expect(count('opGiftUi', 'cp2_cp2')).toBe(2);
  await client.tap('opGiftUi', 'cp2_item1_cp4');
  expect(client.texts()).toContain('尚未达成，继续征战吧');
  expect(client.texts('hangupUi', 'cp0_cp5')).toEqual(['还差5关']);
  // The new progress must reach the open window and the entry behind it without a visit: 15 - 13
  // leaves 2 stages, where it was 5 before.
  await client.hear(14121, { id: 3, progress: 13, status: TaskStatus.underWay });
  const progress = [client.texts('opGiftUi', 'cp2_item1_cp0'), client.texts('hangupUi', 'cp0_cp5')];
  expect(progress).toEqual([['13/15'], ['还差2关']]);
  expect(isShown('hangupUi', 'cp0_red')).toBe(false);
});

test('征战: after the opening gift one goal follows the other', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '主线关卡跳关 45');
  // The entry turns to the stage goals only when all five tasks of the opening gift are claimed.
  for (let id = 1; id <= 5; id++) NetMgr.gInst().sendMsg(14122, { id });
  await client.wait(500);
  const goals: string[] = [];
  for (let taps = 0; taps < 3; taps++) {
    await client.visit('campaign');
    // The refusal comes before the tap and must leave the goal as it is, so that the tap can still
    // claim it.
    await client.hear(14109, { res: 0, msg: `拒绝${taps}`, id: 0 });
    expect(client.texts().at(-1)).toBe(`拒绝${taps}`);
    goals.push(...client.texts('hangupUi', 'cp0_cp1'));
    await client.tap('hangupUi', 'cp0');
  }
  // The first two goals are reached, and a tap on them brings up the next. The third lacks 60 - 44
  // = 16 stages, so its tap only gives the tip.
  expect(goals).toEqual(['25/25', '40/40', '44/60']);
  // The text appears twice: at the goal's entry, and as a tip after the tap.
  expect(client.texts().filter((text) => text === '再通16关可得名将令×10')).toHaveLength(2);
});

test.each([
  [1, ['游历'], false],
  [4, ['游历', '通关奖励', '排行'], false],
  [5, ['攻城略地，升级更快', '游历', '通关奖励', '排行'], true],
  [60, ['游历', '通关奖励', '任务', '排行', '世界等级'], true],
])('征战: at level %i it has what is open', async (level, captions, hasQuickDot) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
  await client.visit('campaign');
  const all = ['攻城略地，升级更快', '游历', '通关奖励', '任务', '排行', '世界等级'];
  // The group also holds texts that don't depend on the level, such as the chapter's name. Only
  // the captions in question are kept, in the order of the screen.
  expect(client.texts('hangupUi', 'upGroup').filter((text) => all.includes(text))).toEqual(captions);
  expect(isShown('hangupUi', 'quickRedpoint')).toBe(hasQuickDot);
});

// The columns are the commands, the mark of the activity, the texts on the privilege, the VIP
// note, the number of rewards and the experience. A single privilege text stands for a privilege
// that is held, and the test branches on that.
test.each([
  [['关闭活动 1301', '激活特权 72', '设VIP等级 1'], [], ['（特权已激活）'], 'VIP特权已延长挂机时长上限', 10, '480'],
  [['主线关卡跳关 31'], ['双倍'], ['（特权未激活）', '前往激活'], '提升VIP可延长挂机时长上限', 11, '8400'],
])(
  '快速作战: after %j it says what it gives, and whether its privilege is held',
  async (commands, mark, privilege, vip, gains, exp) => {
    const client = new TestClient(new TestServer().enter(), '设等级 60', ...commands);
    await client.visit('campaign');
    await client.visit('quickIdle');
    expect(client.texts('hgQuickUi', 'huodongImg')).toEqual(mark);
    expect([...client.texts('hgQuickUi', 'desText'), ...client.texts('hgQuickUi', 'goText')]).toEqual(privilege);
    expect(isShown('hgQuickUi', `rewards_item${gains}`)).toBe(true);
    expect(isShown('hgQuickUi', `rewards_item${gains + 1}`)).toBe(false);
    await client.tap('hgQuickUi', 'describeBtn');
    expect(client.texts('stringTips')[0]).toMatch(/^1\.快速战斗/);
    ViewMgr.gInst().closeView('stringTips');
    await client.tap('hgQuickUi', 'quickBtnGroup');
    expect(client.texts('hgGainUi', 'vipNote')).toEqual([vip]);
    const gained = ['banner', 'hgTime', 'lvText'].flatMap((part) => client.texts('hgGainUi', part));
    // The time explains the experience: 480 in 120 minutes is 4 a minute, and 8400 in 240 minutes
    // is 35 a minute.
    expect(gained).toEqual(['快速作战', privilege.length === 1 ? '02:00:00' : '04:00:00', '60级']);
    expect(client.texts('hgGainUi', 'rewards').slice(0, 2)).toEqual([exp, '经验']);
    ViewMgr.gInst().closeView('hgGainUi');
    if (privilege.length === 1) {
      // The counts are set to zero on the client, so the next tap meets a player who holds the
      // privilege and has no runs left. The answer is a tip, as there is nothing more to activate.
      assign(HangupCtrl.gInst().baseInfo, { left_free_count: 0, left_buy_count: 0 });
      await client.wait(1500, 250);
      await client.tap('hgQuickUi', 'quickBtnGroup');
      expect(client.texts()).toContain('次数已满！');
      return;
    }
    await client.tap('hgQuickUi', 'goText');
    expect(windowOver('hangupUi')).toBe('rechargeHallUi');
  },
);
