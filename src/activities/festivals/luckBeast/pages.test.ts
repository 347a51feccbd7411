/*
 * Plays the luck beast festival through a test client against a test server, and checks the texts,
 * pictures and red dots that the player would see. Text commands set up the player and the
 * activity run where a test needs it, and taps drive the page from there. The runs differ in
 * whether the ranking is local or spans servers. Moving the server's clock before the client
 * enters decides which lucky bag is on offer.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { type ViewId, ViewMgr } from '#framework';
import { EActivityId } from '#hub/city/NCityConst';
import { DAY, HOUR } from '#server/core';
import { isInCity } from '#test/support/city';
import { find } from '#test/support/page/find';
import { count, pictures, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import type { List } from '#ui';

const FESTIVAL = 'midAutumnActivityUi';

test('瑞兽良缘: who holds an incense burner gives all that the beast takes', async () => {
  const client = new TestClient(
    new TestServer().enter('veteran'),
    '清空背包',
    `获得物品 ${Item.copperCenser} 35`,
    `获得物品 ${Item.silverCenser} 40`,
    '关闭活动 1801',
  );
  await client.openTab(FESTIVAL, '瑞兽良缘');
  // Holds each burner for nine seconds, long enough for the repeated offerings to end by
  // themselves. All 35 copper burners go, but only 30 of the 40 silver ones, so 10 remain.
  for (const group of [1, 2]) await client.tap(FESTIVAL, `itemGroup${group}_icon`, 9000);
  expect([1, 2].flatMap((group) => client.texts(FESTIVAL, `itemGroup${group}_numLab`))).toEqual(['拥有 0', '拥有 10']);
  expect(client.texts(FESTIVAL, 'myScoreLab')).toEqual(['我的积分 1250']);
  // Raises only the balance that the player can spend. The label must follow it, while the ranking
  // score checked at the end stays at 1250.
  client.act((player) => player.gain('devote_score', 50));
  expect(client.texts(FESTIVAL, 'assetLab')).toEqual(['101300']);
  const top = ['scoreLab1', 'scoreLab2', 'scoreLab3'].flatMap((place) => client.texts(FESTIVAL, place).map(Number));
  expect([top.length, top]).toEqual([3, top.toSorted((a, b) => b - a)]);

  const LEVELS = 'propitiousActivityLevelAwardUi';
  await client.tap(FESTIVAL, 'boxBtn');
  const waiting = client.texts(LEVELS, 'levels_gainBtn').length;
  for (const level of [1, 2]) {
    await takeGoods(client, LEVELS, `levels_item${level}_gainBtn`);
    backTo(FESTIVAL, LEVELS);
  }
  expect(client.texts(LEVELS, 'levels_gainBtn')).toHaveLength(waiting - 2);
  backTo(FESTIVAL);
  const [level = 0] = client.texts(FESTIVAL, 'levelLab').map((text) => Number.parseInt(text, 10));
  // The experience needed grows by 150 with each level, from 100 at level 0. Level 4 needs 100 +
  // 150 * 4 = 700, the figure that a later test expects in full.
  expect(client.texts(FESTIVAL, 'levProgress').join()).toMatch(new RegExp(`^\\d+/${100 + 150 * level}$`));
  await client.show('rankPropitious');
  expect(client.texts('rankPropitious', 'scoreLab').at(-1)).toBe('1250');
});

test('瑞兽良缘, 瑞兽商店: the best guild leads the board, and each run has its own shop', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 2201008', '开启活动 2002');
  await client.show('kfGdRkView');
  const scores = client.texts('kfGdRkView', 'scoreLab').map((text) => Number(text.replace(/\D/g, '')));
  // The last score belongs to the line of the player's own guild, so it is left out before the
  // order is checked.
  const listed = scores.slice(0, -1);
  expect(client.texts('kfGdRkView').slice(0, 3)).toEqual(['【S1】汉室中兴', '团长:司空少卿', '10级  成员:16/29']);
  expect([listed.length, listed]).toEqual([6, listed.toSorted((a, b) => b - a)]);
  expect([client.texts('kfGdRkView', 'own'), pictures('kfGdRkView', 'own_rankImg')]).toEqual([
    ['汉室中兴', '总积分', '1955'],
    ['sys_icon_pm01'],
  ]);
  await client.show(FESTIVAL);
  await client.tap(FESTIVAL, 'rankAwardBtn');
  expect(client.texts('rankRwUi').filter((text) => text.includes('-'))).toEqual(['2-3', '4-10']);
  ViewMgr.gInst().closeAllView();
  const waresIn = async (shop: ViewId) => {
    await client.show(shop);
    return (find({ scope: shop, path: 'goodsList' }) as List<unknown>).items.length;
  };
  expect([await waresIn('propitiousActivityShopMain'), await waresIn('midAutumnActivityShopMainUi')]).toEqual([9, 8]);
});

test('瑞兽良缘: without a guild, and across servers', async () => {
  const server = new TestServer();
  server.advance(3.5 * HOUR);
  let client = new TestClient(server.enter(), '设等级 60', '开启活动 2201');
  await client.openTab(FESTIVAL, '瑞兽良缘');
  // A lucky bag is open and another will follow, so the page says only that it is open. The window
  // opened further down shows the time left for the same bag.
  expect([client.texts(FESTIVAL, 'infoGroup'), client.texts(FESTIVAL, 'activityTimeLab')]).toEqual([[], ['开启中']]);
  await client.tap(FESTIVAL, 'joinLab');
  expect(client.texts('guildUi')).toContain('申请加入');
  await client.show('propitiousActivityLuckyBagUi');
  expect(client.texts('propitiousActivityLuckyBagUi', 'timeLab').join()).toMatch(/^剩余时间 {2}02:29:/);

  client = new TestClient(new TestServer().enter('veteran'), '开启活动 2201008');
  await client.openTab(FESTIVAL, '瑞兽良缘');
  expect(client.texts(FESTIVAL, 'infoGroup').join(' ')).toBe(
    '汉室中兴 的良缘进度 4级 655/700 拥有 500 拥有 500 拥有 500',
  );
  await client.tap(FESTIVAL, 'itemGroup2_icon', 3000);
  // Checks one ranking from three sides: the summary on the page, the reward window and the full
  // board. The prizes for first place must be the same in the last two.
  const seesRank = async (score: RegExp, first: RegExp, board: ViewId, leader: string, ...prizes: string[]) => {
    expect(client.texts(FESTIVAL, 'myScoreLab').join()).toMatch(score);
    expect(client.texts(FESTIVAL, 'nameLab1').join()).toMatch(first);
    await client.tap(FESTIVAL, 'rankAwardBtn');
    expect(client.texts('rankRwUi').slice(3, 3 + prizes.length)).toEqual(prizes);
    backTo(FESTIVAL);
    await client.tap(FESTIVAL, 'lookLab');
    expect([client.texts(board, 'first')[board === 'kfGdRkView' ? 0 : 1], client.texts(board, 'prizes')]).toEqual([
      leader,
      prizes,
    ]);
    expect(client.texts(board)).toContainEqual(expect.stringMatching(/^跨服..排行$/));
    backTo(FESTIVAL);
  };
  await seesRank(/^军团积分 [12]\d{3}$/, /^\[S1\]汉室中兴$/, 'kfGdRkView', '【S1】汉室中兴', '2', '500');
  await client.tap(FESTIVAL, { path: 'cp0', text: '个人' });
  await seesRank(/^我的积分 \d{3}$/, /^\[S1\]veteran$/, 'rankPropitious', 'veteran S1', '50', '800');
});

test('瑞兽良缘: pays its levels to who has given, and asks for more burners', async () => {
  const LEVELS = 'propitiousActivityLevelAwardUi';
  const server = new TestServer();
  server.enter('veteran');
  server.advance(3.5 * HOUR);
  const client = new TestClient(
    server.enter('veteran'),
    '开启活动 2201',
    '清空背包',
    `获得物品 ${Item.silverCenser} 1`,
  );
  // How often each sign is shown, in the order copper add button, silver add button, red dot on
  // the chest, red dot on the lucky bag.
  const marks = () =>
    ['itemGroup1_addBtn', 'itemGroup2_addBtn', 'boxBtn_redImg', 'activityBtn_redDot'].map((path) =>
      count(FESTIVAL, path),
    );
  await client.openTab(FESTIVAL, '瑞兽良缘');
  expect(marks()).toEqual([1, 0, 0, 1]);
  await client.tap(FESTIVAL, 'boxBtn');
  expect(count(LEVELS, 'levels_redImg')).toBe(0);
  backTo(FESTIVAL);
  await client.tap(FESTIVAL, 'itemGroup2_icon');
  // The only silver burner is gone, so its add button appears. Having given once, the player can
  // claim levels, so the chest gets its dot.
  expect(marks()).toEqual([1, 1, 1, 1]);
  await client.tap(FESTIVAL, 'boxBtn');
  expect(count(LEVELS, 'levels_redImg')).toBeGreaterThan(0);
  backTo(FESTIVAL);
  await client.tap(FESTIVAL, 'activityBtn');
  await client.tap('propitiousActivityLuckyBagUi', 'grabBtn');
  backTo(FESTIVAL);
  expect(isInCity(EActivityId.propitiousMoney)).toBe(false);
  // The bag held copper burners, which hides their add button. With the bag grabbed, its dot goes
  // and the label counts down to the next bag.
  expect([marks(), client.texts(FESTIVAL, 'activityTimeLab').join()]).toEqual([
    [0, 1, 1, 0],
    expect.stringMatching(/^04:29/),
  ]);
  await client.tap(FESTIVAL, 'itemGroup2_addBtn');
  const tasks = client.texts(FESTIVAL, 'rows_noteLab');
  expect([tasks[0], tasks.at(-1)]).toEqual(['登录1次　剩余8小时', '竞技场获胜10次　剩余6天']);
});

test('瑞兽福袋: the last one counts down to its end', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60');
  server.advance(4 * DAY + 8.5 * HOUR);
  const client = new TestClient(server.enter());
  await client.openTab(FESTIVAL, '瑞兽良缘');
  // No bag follows this one, so the label shows the time until it closes, which is just under two
  // and a half hours.
  expect(client.texts(FESTIVAL, 'activityTimeLab').join()).toMatch(/^02:29:/);
});
