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
  for (const group of [1, 2]) await client.tap(`itemGroup${group}_icon`, FESTIVAL, 9000);
  expect([1, 2].flatMap((group) => client.texts(`itemGroup${group}_numLab`, FESTIVAL))).toEqual(['拥有 0', '拥有 10']);
  expect(client.texts('myScoreLab', FESTIVAL)).toEqual(['我的积分 1250']);
  client.act((player) => player.gain('devote_score', 50));
  expect(client.texts('assetLab', FESTIVAL)).toEqual(['101300']);
  const top = ['scoreLab1', 'scoreLab2', 'scoreLab3'].flatMap((place) => client.texts(place, FESTIVAL).map(Number));
  expect([top.length, top]).toEqual([3, top.toSorted((a, b) => b - a)]);

  const LEVELS = 'propitiousActivityLevelAwardUi';
  await client.tap('boxBtn', FESTIVAL);
  const waiting = client.texts('levels_gainBtn', LEVELS).length;
  for (const level of [1, 2]) {
    await takeGoods(client, LEVELS, `levels_item${level}_gainBtn`);
    backTo(FESTIVAL, LEVELS);
  }
  expect(client.texts('levels_gainBtn', LEVELS)).toHaveLength(waiting - 2);
  backTo(FESTIVAL);
  const [level = 0] = client.texts('levelLab', FESTIVAL).map((text) => Number.parseInt(text, 10));
  expect(client.texts('levProgress', FESTIVAL).join()).toMatch(new RegExp(`^\\d+/${100 + 150 * level}$`));
  await client.show('rankPropitious');
  expect(client.texts('scoreLab', 'rankPropitious').at(-1)).toBe('1250');
});

test('瑞兽良缘, 瑞兽商店: the best guild leads the board, and each run has its own shop', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 2201008', '开启活动 2002');
  await client.show('kfGdRkView');
  const scores = client.texts('scoreLab', 'kfGdRkView').map((text) => Number(text.replace(/\D/g, '')));
  const listed = scores.slice(0, -1);
  expect(client.texts('', 'kfGdRkView').slice(0, 3)).toEqual(['【S1】汉室中兴', '团长:司空少卿', '10级  成员:16/29']);
  expect([listed.length, listed]).toEqual([6, listed.toSorted((a, b) => b - a)]);
  expect([client.texts('own', 'kfGdRkView'), pictures('kfGdRkView', 'own_rankImg')]).toEqual([
    ['汉室中兴', '总积分', '1955'],
    ['sys_icon_pm01'],
  ]);
  await client.show(FESTIVAL);
  await client.tap('rankAwardBtn', FESTIVAL);
  expect(client.texts('', 'rankRwUi').filter((text) => text.includes('-'))).toEqual(['2-3', '4-10']);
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
  expect([client.texts('infoGroup', FESTIVAL), client.texts('activityTimeLab', FESTIVAL)]).toEqual([[], ['开启中']]);
  await client.tap('joinLab', FESTIVAL);
  expect(client.texts('', 'guildUi')).toContain('申请加入');
  await client.show('propitiousActivityLuckyBagUi');
  expect(client.texts('timeLab', 'propitiousActivityLuckyBagUi').join()).toMatch(/^剩余时间 {2}02:29:/);

  client = new TestClient(new TestServer().enter('veteran'), '开启活动 2201008');
  await client.openTab(FESTIVAL, '瑞兽良缘');
  expect(client.texts('infoGroup', FESTIVAL).join(' ')).toBe(
    '汉室中兴 的良缘进度 4级 655/700 拥有 500 拥有 500 拥有 500',
  );
  await client.tap('itemGroup2_icon', FESTIVAL, 3000);
  const seesRank = async (score: RegExp, first: RegExp, board: ViewId, leader: string, ...prizes: string[]) => {
    expect(client.texts('myScoreLab', FESTIVAL).join()).toMatch(score);
    expect(client.texts('nameLab1', FESTIVAL).join()).toMatch(first);
    await client.tap('rankAwardBtn', FESTIVAL);
    expect(client.texts('', 'rankRwUi').slice(3, 3 + prizes.length)).toEqual(prizes);
    backTo(FESTIVAL);
    await client.tap('lookLab', FESTIVAL);
    expect([client.texts('first', board)[board === 'kfGdRkView' ? 0 : 1], client.texts('prizes', board)]).toEqual([
      leader,
      prizes,
    ]);
    expect(client.texts('', board)).toContainEqual(expect.stringMatching(/^跨服..排行$/));
    backTo(FESTIVAL);
  };
  await seesRank(/^军团积分 [12]\d{3}$/, /^\[S1\]汉室中兴$/, 'kfGdRkView', '【S1】汉室中兴', '2', '500');
  await client.tap({ path: 'cp0', text: '个人' }, FESTIVAL);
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
  const marks = () =>
    ['itemGroup1_addBtn', 'itemGroup2_addBtn', 'boxBtn_redImg', 'activityBtn_redDot'].map((path) =>
      count(FESTIVAL, path),
    );
  await client.openTab(FESTIVAL, '瑞兽良缘');
  expect(marks()).toEqual([1, 0, 0, 1]);
  await client.tap('boxBtn', FESTIVAL);
  expect(count(LEVELS, 'levels_redImg')).toBe(0);
  backTo(FESTIVAL);
  await client.tap('itemGroup2_icon', FESTIVAL);
  expect(marks()).toEqual([1, 1, 1, 1]);
  await client.tap('boxBtn', FESTIVAL);
  expect(count(LEVELS, 'levels_redImg')).toBeGreaterThan(0);
  backTo(FESTIVAL);
  await client.tap('activityBtn', FESTIVAL);
  await client.tap('grabBtn', 'propitiousActivityLuckyBagUi');
  backTo(FESTIVAL);
  expect(isInCity(EActivityId.propitiousMoney)).toBe(false);
  expect([marks(), client.texts('activityTimeLab', FESTIVAL).join()]).toEqual([
    [0, 1, 1, 0],
    expect.stringMatching(/^04:29/),
  ]);
  await client.tap('itemGroup2_addBtn', FESTIVAL);
  const tasks = client.texts('rows_noteLab', FESTIVAL);
  expect([tasks[0], tasks.at(-1)]).toEqual(['登录1次　剩余8小时', '竞技场获胜10次　剩余6天']);
});

test('瑞兽福袋: the last one counts down to its end', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60');
  server.advance(4 * DAY + 8.5 * HOUR);
  const client = new TestClient(server.enter());
  await client.openTab(FESTIVAL, '瑞兽良缘');
  expect(client.texts('activityTimeLab', FESTIVAL).join()).toMatch(/^02:29:/);
});
