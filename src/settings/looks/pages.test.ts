/*
 * Walks one player through the appearance window's five tabs: reading how looks are won, wearing
 * them, gaining new ones, then the border popup and the home province on the card. It is a single
 * scenario, so each step relies on the window, tab and selection that the step before left behind.
 * The red dots run through it: the first title lights one, opening a tab clears its own, two
 * grants light others, and the card's mark is gone by the end.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { Border, Bubble, Title } from '#looks/lookIds';
import { grantLook } from '#server/settings/looks';
import { areGrey } from '#test/support/looks';
import { find, findAll, textsIn } from '#test/support/page/find';
import { count, isShown, pictureOf, textsBeside } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import type { List } from '#ui';
import { SettingCtrl } from '../SettingCtrl';

test('主公信息, 主公装扮: the looks say how they are won, and which is worn', async () => {
  const [CARD, LOOKS] = ['settingUi', 'changeLookUi'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 60', `激活称号 ${Title.arena1} 30`);
  // Reads the first text of the row that holds the 使用中 tag. This works because the item skins put
  // their marks last, so the look's own name or description comes before the tag.
  const worn = () => findAll({ scope: LOOKS, path: 'usingGroup' }).map((mark) => textsIn(mark.parent!)[0]);
  const dots = () => textsBeside(LOOKS, 'tabs_redDot');
  await client.show(CARD);
  expect(client.texts(CARD)).toEqual([
    ...['60', 'tester', '改名', '等级', '60', '军团', '无', '段位', '无', '更换头像', '更换形象', '更换称号'],
    ...['家乡', '未设置', '未设置', '主线阵容', 'Lv.1', '赵云', '系统设置', '客服兑换', '主公信息'],
  ]);
  expect(count(CARD, 'headRed')).toBe(1);
  await client.tap(CARD, 'changeHeadBtn');
  expect([worn(), dots()]).toEqual([['关羽'], ['称号']]);
  const heads = find({ scope: LOOKS, path: 'heads' }) as List<unknown>;
  const greyAt = (index: number) => {
    heads.scrollToIndex(index);
    return areGrey(LOOKS, 'heads_head')[0];
  };
  // The list is sorted by `cond1` downwards, so heads that are still locked gather at its end.
  expect([greyAt(heads.items.length - 1), greyAt(0)], 'whom the player has yet to win').toEqual([true, false]);
  // Each row holds the tab, the look to tap, the caption of the page's button and the texts
  // expected just before that button.
  for (const [tab, pick, button, ...details] of [
    ['头像框', '兵符', '前往充值', '兵符', '解锁高阶战令', '使用期限：30天', '已充值 : 0元'],
    ['展示形象', '曹操', '更 换', '招募到曹操', '未完成', '或开局赠送', '已达成'],
    ['称号', '竞技场赛季第1名', '佩 戴', '竞技场赛季第1名', '佩戴：全体攻击+120 生命+1200', '1分钟'],
    ['聊天气泡', '初出茅庐', '更 换', '初出茅庐', '激活条件：初始赠送的聊天气泡', '剩余时间：', '永久'],
  ] as const) {
    await client.tap(LOOKS, { path: 'tabs', text: tab });
    // The figure page shows the worn figure's conditions before anything has been tapped.
    if (tab === '展示形象') expect(client.texts(LOOKS, 'pages_cond1Txt'), 'of the worn').toEqual(['招募到关羽']);
    await client.tap(LOOKS, { path: 'pages', text: pick });
    // The button's caption is the last text, so four details give `slice(-5)`: the four details
    // and then the button.
    expect(client.texts(LOOKS, 'pages').slice(-1 - details.length)).toEqual([...details, button]);
    if (tab === '头像框') expect(areGrey(LOOKS, 'borders_border').slice(0, 2)).toEqual([false, true]);
    if (tab === '头像框') expect(await client.ways(LOOKS, 'changeBorderHeadBtn2')).toEqual(['rechargeHallUi']);
  }
  expect([worn(), dots()]).toEqual([['初出茅庐'], []]);
  await client.tap(LOOKS, { path: 'tabs', text: '头像框' });
  // No tap follows the change of money. The border page hears of it and refreshes the border that
  // is still selected.
  client.act(({ role }) => assign(role, { money: 6 }));
  expect(client.texts(LOOKS, 'pages_moneyTxt')).toEqual(['已充值 : 6元']);
  await client.tap(LOOKS, { path: 'tabs', text: '称号' });
  // Must be read before the title is put on, because the same picture is compared again
  // afterwards.
  const untitled = pictureOf(CARD, 'titleImg');
  await client.tap(LOOKS, 'changeTitleBtn');
  expect([worn(), untitled, pictureOf(CARD, 'titleImg')]).toEqual([['竞技场赛季第1名'], 'sz_bg_zanwu', '']);
  client.act((player) => {
    grantLook(player, 'headBorder', Border.pass);
    grantLook(player, 'bubble', Bubble.moon);
  });
  // The title tab is open, so neither of the two grants has its dot cleared yet.
  expect(dots()).toEqual(['头像框', '聊天气泡']);
  for (const [tab, pick, button] of [
    ['头像', '甄姬', 'changeHeadBtn'],
    ['头像框', '兵符', 'changeBorderHeadBtn'],
    ['展示形象', '曹操', 'changeFigureBtn'],
    ['聊天气泡', '月明星稀', 'chaTBBtn'],
  ] as const) {
    await client.tap(LOOKS, { path: 'tabs', text: tab });
    await client.tap(LOOKS, { path: 'pages', text: pick });
    await client.tap(LOOKS, button);
    expect(worn()).toEqual([pick]);
  }
  await client.tap(LOOKS, { path: 'pages', text: '初出茅庐' });
  expect(client.texts(LOOKS, 'pages_timeTxt')).toEqual(['永久']);
  await client.tap(LOOKS, { path: 'tabs', text: '头像框' });
  // The border lasts 30 days. Once a moment has passed, less than 30 full days remain, and the two
  // largest units read 29天23小时.
  expect(client.texts(LOOKS, 'pages_timeTxt')).toEqual(['剩余时间：29天23小时']);
  SettingCtrl.gInst().showHeadBorderTips(Border.pass);
  await client.wait(300);
  // Three texts, not four: the popup hides the line with the recharged amount.
  expect(client.texts('headBorderTipsUi')).toEqual(['兵符', '解锁高阶战令', '剩余时间：29天23小时']);
  await client.show(CARD);
  expect(isShown(CARD, 'headRed')).toBe(false);
  for (const part of ['provinceBtn', 'provinces_item2', 'provinceBtn']) await client.tap(CARD, part);
  expect(textsBeside(CARD, 'provinces_selectImg')).toEqual(['天津']);
  for (const part of ['provinceBtn', 'cityBtn']) await client.tap(CARD, part);
  expect(client.texts(CARD, 'cities')).toEqual(['天津']);
});
