import { expect, test, vi } from 'vitest';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { int64 } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { sheetOf } from '#server/settings/survey';
import { ChatChannel } from '#social/chat/MsgEumn';
import { requests } from '#test/support/asked';
import { find } from '#test/support/page/find';
import { pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import type { CheckBox, TextInput } from '#ui';
import { BugKind } from '../SettingConst';
import { SettingCtrl } from '../SettingCtrl';

test('the service windows name the player, and each question how it is answered', async () => {
  const [SERVICE, SURVEY, SOUND] = ['serviceSettingUi', 'surveyUi', 'systemSettingUi'] as const;
  const player = new TestServer().enter();
  const client = new TestClient(player);
  const openTab = (text: string) => client.tap({ path: 'tabs', text }, SERVICE);
  await client.show(SERVICE);
  await openTab('个人信息');
  expect(client.texts('pages', SERVICE)).toEqual([
    ...['区服名称：一区 桃园结义', '角色名称：tester', '账号ID：tester', '角色ID：100001', '复制'],
  ]);
  const copy = vi.spyOn(PlatformMgr.gInst(), 'copyText').mockReturnValue(undefined);
  await client.tap('copyInfoBtn', SERVICE);
  expect(copy.mock.lastCall?.[0]).toContain('角色ID：100001');
  for (const [tab, ...buttons] of [
    ['福利兑换', '领取'],
    ['个人信息', '切换账号'],
    ['联系客服', '在线客服', '问题反馈'],
    ['社区', '进入论坛'],
  ] as const) {
    await openTab(tab);
    expect(['mainBtn', 'bugBtn'].flatMap((part) => client.texts(part, SERVICE))).toEqual(buttons);
  }
  await openTab('联系客服');
  expect(client.texts('questions', SERVICE).slice(0, 2)).toEqual([
    ...['有没有礼包码？', '在“福利兑换”中输入 DENGYING，可领取戏班的开场礼。'],
  ]);
  await client.tap('mainBtn', SERVICE);
  expect(client.texts()).toContain('当前版本没有在线客服，请使用问题反馈');
  SettingCtrl.gInst().sendEvent('EVT2', { isShowKf: false, isAllKf: true });
  expect(client.texts('mainBtn', SERVICE)).toEqual([]);

  const write = (path: string, text: string) => assign(find({ scope: 'stage', path }) as TextInput, { text });
  await client.show('commitBugUi');
  await client.tap({ path: 'tabs', text: '意见建议' }, 'commitBugUi');
  write('titleInput', '灯');
  write('contentInput', '多些');
  await client.tap('commitBtn', 'commitBugUi');
  const suggestion = { type: BugKind.suggestion, title: '灯', content: expect.stringMatching(/^多些/) };
  expect(requests()).toHaveBeenLastCalledWith(11130, suggestion);
  ViewMgr.gInst().closeAllView();
  SettingCtrl.gInst().openRoleInformUi({ roleId: int64.from(900), roleName: '甲' });
  await client.wait(500);
  const chat_log_list = ['一', '二'].map((content) => ({ channel: ChatChannel.World, content }));
  await client.hear(10418, { id: 900, chat_log_list });
  for (const part of ['reason1', 'reason3', 'lines_item1', 'lines_item2', 'lines_item1'])
    await client.tap(part, 'roleInformUi');
  const reasons = ['reason1', 'reason3'].map((path) => find({ scope: 'roleInformUi', path }) as CheckBox);
  expect(reasons.map(({ selected }) => selected)).toEqual([false, true]);
  write('reasonInput', '骗');
  await client.tap('commitBtn', 'roleInformUi');
  const evidence = '[世界]甲：二\n';
  expect(requests()).toHaveBeenLastCalledWith(12095, { id: int64.from(900), type: 3, content: '骗', evidence });
  ViewMgr.gInst().closeAllView();
  SettingCtrl.gInst().openRoleInformUi({ roleId: int64.from(901), roleName: '乙' });
  await client.wait(500);
  expect(client.texts('targetTxt', 'roleInformUi')).toEqual(['乙']);

  await client.show('changNameUi');
  expect(client.texts('costTxt', 'changNameUi')).toEqual(['首次更改免费哦~']);
  expect(pictures('changNameUi', 'costImg')).toEqual([]);

  await client.show(SURVEY);
  expect(client.texts('', SURVEY)).toEqual([
    ...[
      '戏班问卷',
      '戏演得好不好，全凭主公一句话。答完这几问，戏班备有薄礼相谢。',
      '200',
      '2.0万',
      '开始答题',
      '问卷调查',
    ],
  ]);
  await client.tap('startBtn', SURVEY);
  for (const [hint, button, question] of [
    ['第1/4题 · 单选', '下一题', '主公最心仪哪一方势力？'],
    ['第2/4题 · 多选，最多三项', '下一题', '主公最爱戏里的哪几样？'],
    ['第3/4题 · 单选 · 可跳过', '下一题'],
    ['第4/4题 · 填写 · 可跳过', '提交'],
  ] as const) {
    expect([client.texts('hintTxt', SURVEY), client.texts('nextBtn', SURVEY)]).toEqual([[hint], [button]]);
    if (question) expect(client.texts('questionTxt', SURVEY)).toEqual([question]);
    if (question) await client.tap('options_item1', SURVEY);
    if (hint.includes('填写')) write('answerInput', '好戏');
    await client.tap('nextBtn', SURVEY);
  }
  expect(player.act(sheetOf).answers.at(-1)).toBe('好戏');

  await client.show(SOUND);
  await client.tap('musicBox', SOUND);
  await client.show(SOUND);
  const isOn = (path: string) => (find({ scope: SOUND, path }) as CheckBox).selected;
  expect([isOn('musicBox'), isOn('soundBox')]).toEqual([false, true]);
});
