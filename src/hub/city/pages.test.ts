/*
 * Plays through the city and two of its gift windows with a `TestClient` joined to a `TestServer`,
 * then reads what the views show. State reaches the city in three ways: by setters of `CityCtrl`,
 * by chat-like commands such as `设等级`, and by messages passed to `hear`. Tests on activity buttons
 * set `isUnfolded` before `showCity` where they need the rows that are otherwise folded away.
 * Parts are found by name, so renaming a part in a view breaks the lookups here.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import type { ViewId } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { PlatformMgr } from '#platform/PlatformMgr';
import { DONE } from '#server/core';
import { showCity } from '#test/support/city';
import { areGrey } from '#test/support/looks';
import { findAll, textsIn } from '#test/support/page/find';
import { count, isShown } from '#test/support/shown';
import { staleRows } from '#test/support/staleRows';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { windowOver } from '#test/support/windows';
import { CityCtrl } from './CityCtrl';
import { cityPlan } from './cityPlan';
import { EActivityId, EActType, EFuncType, EPromptType } from './NCityConst';
import { channelGifts } from './tables';

/** The view that each button of the city opens, by the button's caption. */
// biome-ignore format: a table
const BEHIND: Record<string, ViewId> = {
  将军府: 'generalOfficeSystemUi', 客栈: 'recruitUi', 商店: 'shopUi', 太庙: 'resolveSystemUi', 铜雀台: 'heroFuseUi',
  集市: 'marketUi', 探险: 'relicsAdvUi', 铁匠铺: 'combSystemUi', 群雄逐鹿: 'warlordsMainUi', 竞技场: 'arenaUi',
  跨服战场: 'crossFightUi',
  好友: 'friendSystemUi', 邮件: 'emailUi', 排行: 'rankUi', 任务: 'achieveActUi', 阵容: 'recommondBattleUi', 神器: 'gAUp',
  录像: 'vdoMainUi', 龙脉: 'dgnUi', 战法: 'tacMainUi',
  惊喜礼包: 'dbGiftUi', 专属礼包: 'rfmGifUi', 限购商店: 'limitDiscountUi', 超值基金: 'fundsUi', 半年庆典: 'bnqdUi',
  佳节: 'midAutumnActivityUi', 限时段位: 'kfLolUi', 奇门八卦: 'elrMain', 年兽来袭: 'actBsUi', 跨服逐鹿: 'warlordsKfMainUi',
  攻城战: 'siegeUi', 新手活动: 'newbieActivityUi', 七日目标: 'seTgtUi', 八日登录: 'sevenLoginNewUi',
  每日充值: 'dailyRechargeUi', 首充: 'rechargeSuperUi', 对酒当歌: 'swingGiftMainUi', 寻宝: 'treasureUi',
  限时活动: 'desenoActivityUi', 福利: 'welfareUi', 充值: 'rechargeHallUi', 红包: 'hbUi',
};

// The results are gathered in `found` and compared once at the end, so a failure shows all wrong
// destinations together instead of stopping at the first.
test('主城: each building and each button leads to what it is called', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // Buildings are tapped by part name, since their captions are pictures and not text: 客栈 has type
  // 2 and becomes `func2`. A name missing from this map belongs to a button.
  const buildings = new Map(Object.entries(cityPlan).map(([type, { name }]) => [name, `func${type}`]));
  const found: Record<string, ViewId | undefined> = {};
  for (const name of Object.keys(BEHIND)) {
    const building = buildings.get(name);
    // Buttons may sit in the folded rows, so the city is unfolded for them. For a building it
    // stays folded, which keeps the further rows from covering the town.
    CityCtrl.gInst().isUnfolded = building === undefined;
    await showCity(client);
    await client.tap('cityMainUi', building ?? { path: 'contentGroup', text: name });
    found[name] = windowOver('cityMainUi');
    expect(staleRows()).toEqual([]);
  }
  expect(found).toEqual(BEHIND);
});

// Each row holds a role level, the locks as building name plus unlocking level, the side buttons
// in the order shown, and the notice icon's text. Levels 6, 8 and 20 are exactly those at which
// something changes: at 8, for example, 群雄逐鹿8 and 竞技场8 are gone, because a lock goes as soon as
// the level is reached.
test.each([
  [5, ['将军府20', '太庙12', '探险55', '群雄逐鹿8', '竞技场8', '跨服战场10'], ['好友', '邮件', '阵容', '排行'], []],
  [
    6,
    ['将军府20', '太庙12', '探险55', '群雄逐鹿8', '竞技场8', '跨服战场10'],
    ['任务', '好友', '邮件', '阵容', '排行'],
    ['公告'],
  ],
  [8, ['将军府20', '太庙12', '探险55', '跨服战场10'], ['任务', '好友', '邮件', '阵容', '排行'], ['公告']],
  [20, ['探险55'], ['录像', '任务', '好友', '邮件', '阵容', '排行'], ['公告']],
])('主城: at level %i it shows what is open, and what is still locked', async (level, locks, buttons, notice) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
  await showCity(client);
  // Turns a lock's text into a short form: 将军府 with `20级解锁` gives `将军府20`. An open building has no
  // visible lock text and so adds nothing to the list.
  const lockOf = ([type, { name }]: [string, { name: string }]) =>
    client.texts('cityMainUi', `func${type}_lock`).map((text) => name + text.replace('级解锁', ''));
  expect(Object.entries(cityPlan).flatMap(lockOf)).toEqual(locks);
  expect(client.texts('cityMainUi', 'actGroup_caption')).toEqual(buttons);
  // The icon is asked for at each level, yet level 5 expects no text, which proves that the level
  // still decides.
  CityCtrl.gInst().showGgIcon(true);
  expect(client.texts('cityMainUi', 'noticeGroup')).toEqual(notice);
  if (notice.length > 0) expect(await client.ways('cityMainUi', 'noticeGroup')).toEqual(['ggSysUi']);
  // `func7` is 探险, which needs level 55 and is therefore locked in all four rows. The tap must
  // give the hint and open no window.
  await client.tap('cityMainUi', 'func7');
  expect([client.texts().includes('55级解锁'), windowOver('cityMainUi')]).toEqual([true, undefined]);
});

test('军情: the city has room for prompts only while there is one', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await showCity(client);
  const seen = [client.texts('cityMainUi', 'cp2')];
  client.command('主城提示 4 擂台遭到挑战');
  await client.wait(250);
  seen.push(client.texts('cityMainUi', 'cp2'));
  // An empty list replaces the earlier prompts, so the heading 军情 has to vanish together with the
  // last button.
  await client.hear(11203, { type_list: [] });
  expect([...seen, client.texts('cityMainUi', 'cp2')]).toEqual([[], ['军情', '擂台遭到挑战'], []]);

  // Each prompt leads to its own place.
  const prompts = [
    { type: EPromptType.arena, msg: '擂台' },
    { type: EPromptType.privateChat, msg: '私聊' },
  ];
  await client.hear(11203, { type_list: prompts });
  // Taps the second of two prompts, so a view that used the first one's type for each button would
  // open the arena and fail.
  await client.tap('cityMainUi', { path: 'cp1', text: '私聊' });
  expect(windowOver('cityMainUi')).toBe('chatMainUi');
});

test('主城: a dot that is folded away marks the button that unfolds it', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const city = CityCtrl.gInst();
  await showCity(client);
  // A pair of the fold button's caption and whether its own dot is lit.
  const marks = () => [client.texts('cityMainUi', 'foldBtn')[0], isShown('cityMainUi', 'foldBtn_red')];
  const ends: boolean[][] = [];
  // At either end of the city, the arrow that was just used disappears and the opposite one
  // remains.
  for (const arrow of ['eastBtn', 'westBtn']) {
    await client.tap('cityMainUi', arrow);
    ends.push(['eastBtn', 'westBtn'].map((each) => isShown('cityMainUi', each)));
  }
  expect(ends).toEqual([
    [false, true],
    [true, false],
  ]);
  const inns = [true, false].map((isRed) => {
    city.setFuncBtnRed(EFuncType.recruit, isRed);
    return isShown('cityMainUi', `func${EFuncType.recruit}_red${EFuncType.recruit}`);
  });
  expect(inns).toEqual([true, false]);
  // Clears the dots that the veteran starts with. Otherwise another folded button could light the
  // fold button and hide what the gift's dot does.
  for (const id of Object.values(EActivityId)) city.setAcivityBtnRed(id, false);
  const seen = [marks()];
  city.setAcivityBtnRed(EActivityId.dbGift, true);
  seen.push(marks());
  // Once unfolded, the gift's own dot is in sight, so the fold button must lose its mark although
  // the gift is still red.
  await client.tap('cityMainUi', 'foldBtn');
  seen.push(marks());
  expect(seen).toEqual([
    ['更多', false],
    ['更多', true],
    ['收起', false],
  ]);
  // One dot is on the gift activity's button, the other on the red packet.
  expect(count('cityMainUi', 'upGroup_red')).toBe(2);
  city.setAcivityBtnRed(EActivityId.dbGift, false);
  // A refusal with `res: 0` shows its message but must leave the red packet's dot; only the `DONE`
  // answer below puts it out.
  await client.hear(19230, { res: 0, msg: '今日已领取' });
  expect([client.texts().at(-1), count('cityMainUi', 'upGroup_red')]).toEqual(['今日已领取', 1]);
  await client.hear(19230, DONE);
  expect(count('cityMainUi', 'upGroup_red')).toBe(0);
});

test('主城: an activity says how long it lasts or what goes on, and dots outlast a look elsewhere', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const city = CityCtrl.gInst();
  city.isUnfolded = true;
  await showCity(client);
  const gift = EActivityId.dbGift;
  // The first text is the button's caption; what is left is the time label, or an empty list while
  // that is hidden.
  const label = () => client.texts('cityMainUi', 'dbGift').slice(1);
  const labels = [label()];
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds, hence `01:02:05`.
  city.setAcivityBtnTime(gift, NetMgr.gInst().getTime() + 3725);
  labels.push(label());
  city.setActivyBtnDesc(gift, '开启中');
  labels.push(label());
  // Setting a time replaces the fixed text again. After the wait the countdown has run out, and a
  // label with no time left is hidden.
  city.setAcivityBtnTime(gift, NetMgr.gInst().getTime() + 1);
  await client.wait(3000, 500);
  expect([...labels, label()]).toEqual([['6天12小时'], ['01:02:05'], ['开启中'], []]);

  for (const isRed of [true, false]) {
    city.setFuncBtnRed(EFuncType.shop, isRed);
    city.setActBtnRed(EActType.friend, isRed);
    city.setAcivityBtnRed(gift, isRed);
    // Shows the city anew after the setters ran, so the dots must come from kept state, both when
    // lit and when cleared.
    await showCity(client);
    const dots = [`func${EFuncType.shop}_red${EFuncType.shop}`, `act${EActType.friend}_red`, 'dbGift_red'];
    expect(dots.map((dot) => isShown('cityMainUi', dot))).toEqual(Array(3).fill(isRed));
  }
});

test('红包: that of the day stays grey until its bearer has bowed', async () => {
  const client = await TestClient.veteranAt('hbUi');
  const before = areGrey('hbUi', 'cp2');
  await client.wait(2000, 250);
  expect([before, areGrey('hbUi', 'cp2')]).toEqual([[true], [false]]);
});

test('新春好礼: the gift of a channel lies on a page of its own', async () => {
  const client = new TestClient(new TestServer().enter());
  const platform = PlatformMgr.gInst();
  const link = 'https://example.org/spring';
  // Only the first read of `channelId` gives `spring`; the gift's row is added under the same key,
  // as a channel without a row has no gift.
  vi.spyOn(platform, 'channelId', 'get').mockReturnValueOnce('spring');
  assign(channelGifts.value, { spring: { award: ['gold,888', `${Item.recruitOrder},1,10`], link } });
  const openUrl = vi.spyOn(platform, 'openUrl').mockReturnValueOnce();
  await client.show('sfGift');
  expect(client.texts('sfGift', 'cp5')).toEqual(['888', '10']);
  await client.tap('sfGift', 'cp6');
  expect(openUrl).toHaveBeenCalledWith(link);
});

/** For a veteran and for a newcomer: the buildings, side buttons and activity buttons that have a red dot. */
// biome-ignore format: a table
const DOTS = {
  veteran: [
    ['客栈', '探险', '竞技场', '跨服战场'],
    ['战法', '神器', '龙脉', '录像', '任务', '好友', '邮件', '排行'],
    ['半年庆典', '佳节', '限时段位', '奇门八卦', '年兽来袭', '攻城战', '战令', '新手活动', '七日目标', '八日登录', '首充',
      '对酒当歌', '限时活动', '福利', '充值', '红包'],
  ],
  newcomer: [
    ['客栈', '竞技场'],
    ['录像', '任务', '好友', '邮件', '排行'],
    ['七日目标', '八日登录', '福利', '充值'],
  ],
};

test.each(['veteran', 'newcomer'] as const)('主城: it shows a %s where something waits', async (who) => {
  const client = new TestClient(new TestServer().enter(who), ...(who === 'veteran' ? [] : ['设等级 10']));
  CityCtrl.gInst().isUnfolded = true;
  await showCity(client);
  const marked = (group: string) =>
    findAll({ scope: 'cityMainUi', path: `${group}_red` }).map((dot) => textsIn(dot.parent!)[0]);
  // A building's dot sits beside a board that is a picture, so no caption can be read from its
  // parent as `marked` does. The names come from `cityPlan` instead.
  const buildings = Object.entries(cityPlan).filter(([type]) => isShown('cityMainUi', `func${type}_red${type}`));
  expect([buildings.map(([, { name }]) => name), marked('actGroup'), marked('upGroup')]).toEqual(DOTS[who]);
});
