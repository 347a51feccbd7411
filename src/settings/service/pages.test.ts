/*
 * Covers the service window, the form for problems and the form for reporting a player. The tests
 * tap and type as a player would, then check either the texts on show or the last request sent,
 * with its number and contents.
 */
import { expect, test, vi } from 'vitest';
import { ViewMgr } from '#framework';
import { int64 } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { ChatChannel } from '#social/chat/MsgEumn';
import { requests } from '#test/support/asked';
import { traits } from '#test/support/looks';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { windowOver } from '#test/support/windows';
import { BugKind } from '../SettingConst';
import { SettingCtrl } from '../SettingCtrl';

const SERVICE = 'serviceSettingUi';
const REPORT = 'roleInformUi';

test('客服中心: it names the player, and each page has its own buttons', async () => {
  const client = new TestClient(new TestServer().enter());
  const openTab = (text: string) => client.tap(SERVICE, { path: 'tabs', text });
  await client.show(SERVICE);
  await openTab('个人信息');
  expect(client.texts(SERVICE, 'pages')).toEqual([
    ...['区服名称：一区 桃园结义', '角色名称：tester', '账号ID：tester', '角色ID：100001', '复制'],
  ]);
  // Replaces the platform's copying, so the test can read what would have been copied.
  const copy = vi.spyOn(PlatformMgr.gInst(), 'copyText').mockReturnValue(undefined);
  await client.tap(SERVICE, 'copyInfoBtn');
  expect(copy.mock.lastCall?.[0]).toContain('角色ID：100001');
  for (const [tab, ...buttons] of [
    ['福利兑换', '领取'],
    ['个人信息', '切换账号'],
    ['联系客服', '在线客服', '问题反馈'],
    ['社区', '进入论坛'],
  ] as const) {
    await openTab(tab);
    // Both buttons are read on each tab, and a hidden one adds no text. 福利兑换 therefore yields one
    // caption and 联系客服 yields two.
    expect(['mainBtn', 'bugBtn'].flatMap((part) => client.texts(SERVICE, part))).toEqual(buttons);
  }
  await openTab('联系客服');
  expect(client.texts(SERVICE, 'questions').slice(0, 2)).toEqual([
    ...['有没有礼包码？', '在“福利兑换”中输入 DENGYING，可领取戏班的开场礼。'],
  ]);
  await client.tap(SERVICE, 'mainBtn');
  expect(client.texts()).toContain('当前版本没有在线客服，请使用问题反馈');
  // Once this event says not to show it, the main button vanishes from the tab that is already
  // open.
  SettingCtrl.gInst().sendEvent('EVT2', { isShowKf: false, isAllKf: true });
  expect(client.texts(SERVICE, 'mainBtn')).toEqual([]);
});

test('问题反馈: a suggestion is handed in as one', async () => {
  const client = new TestClient(new TestServer().enter());
  await client.show('commitBugUi');
  await client.tap('commitBugUi', { path: 'tabs', text: '意见建议' });
  client.type('stage', 'titleInput', '灯');
  client.type('stage', 'contentInput', '多些');
  await client.tap('commitBugUi', 'commitBtn');
  // Only the start of the content is fixed, so the form may add more after what the player typed.
  const suggestion = { type: BugKind.suggestion, title: '灯', content: expect.stringMatching(/^多些/) };
  expect(requests()).toHaveBeenLastCalledWith(11130, suggestion);
});

test('举报玩家: it is handed in for the last reason chosen, with the lines that are ticked', async () => {
  const client = new TestClient(new TestServer().enter());
  SettingCtrl.gInst().openRoleInformUi({ roleId: int64.from(900), roleName: '甲' });
  await client.wait(500);
  const chat_log_list = ['一', '二'].map((content) => ({ channel: ChatChannel.World, content }));
  // The form's chat lines come from this message. It carries id 900, the player being reported.
  await client.hear(10418, { id: 900, chat_log_list });
  for (const part of ['reason1', 'reason3', 'lines_item1', 'lines_item2', 'lines_item1'])
    await client.tap(REPORT, part);
  const reasons = ['reason1', 'reason3'].flatMap((reason) => traits(REPORT, reason, 'selected'));
  expect(reasons).toEqual([false, true]);
  client.type('stage', 'reasonInput', '骗');
  await client.tap(REPORT, 'commitBtn');
  // One ticked line becomes the channel in brackets, the player's name, the content and a line
  // break.
  const evidence = '[世界]甲：二\n';
  // The type is 3 because `reason3` was the last one chosen.
  expect(requests()).toHaveBeenLastCalledWith(12095, { id: int64.from(900), type: 3, content: '骗', evidence });
  // Report another player from the chat, before the first report has been answered. The form must open above the chat,
  // without the first player's messages.
  ViewMgr.gInst().showView('chatMainUi');
  SettingCtrl.gInst().openRoleInformUi({ roleId: int64.from(901), roleName: '乙' });
  await client.wait(500);
  expect([client.texts(REPORT, 'targetTxt'), client.texts(REPORT, 'lines'), windowOver('chatMainUi')]).toEqual([
    ['乙'],
    [],
    REPORT,
  ]);
});
