/*
 * Plays the eight-gate grid through its pages: a client taps buttons and reads the texts shown,
 * while a test server holds the player's run. States that would take long to reach are made in two
 * ways. `act` changes the run on the server, which the client notices only when it asks again;
 * `hear` and `hearChanged` give the client a reply that the server's run need not match. Within a
 * test the steps build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { gridRuns } from '#server/modes/maze/gridRun';
import { gridLayers } from '#server/modes/maze/tables';
import { loseNextRequest, requests } from '#test/support/asked';
import { find } from '#test/support/page/find';
import { count, pictureOf } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, windowOver } from '#test/support/windows';
import type { Label } from '#ui';
import { EEtype, EGtype, EMtype, EOtype, OpenState } from './ElrConst';
import { ElrCtrl } from './ElrCtrl';

const GRID = 'elrMain';

test('奇门八卦: the way leads from the mode over an award to the cells, with the rules of each', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  let words = '';
  // Tells titles from body text by their length of four characters. Each call overwrites `words`,
  // so a check of the body sees the dialog that was opened last.
  const rules = async () => {
    await client.tap(GRID, 'ruleBtn');
    const texts = client.texts('eTDescUi');
    const titles = texts.filter((text) => text.length === 4);
    words = texts.join();
    ViewMgr.gInst().closeView('eTDescUi');
    await client.wait(1000);
    return titles;
  };
  await client.visit('eightGates');
  expect([client.texts(GRID, 'layerLab'), await rules()]).toEqual([['请选择难度'], ['难度说明', '规则说明']]);
  // Sets the difficulty on the server without a tap, so the client has to ask for the state again
  // through `exeMain`.
  client.act((player) => assign(gridRuns.of(player), { diff: EMtype.easy }));
  ElrCtrl.gInst().exeMain();
  await client.wait(1000);
  expect(client.texts(GRID, 'awardGroup')).toEqual([
    ...['选择本层奖励', '3', '5星随机碎片', '选择', '20', '夜明珠', '选择', '80', '进阶丹', '选择'],
    ...['第2层奖励', '4', '28', '110'],
  ]);
  expect(await rules()).toEqual(['奖励说明', '规则说明']);
  await client.tap(GRID, 'item1_pickBtn');
  await client.tap('aletNormalUi', 'okBtn');
  expect(await rules()).toHaveLength(6);
  // The numbers agree with `PLAY_DAYS`, `SHOP_DAYS` and `TOKEN_SECONDS`, where 1800 seconds make
  // 30 minutes.
  for (const rule of ['开放10天，之后商店再保留2天', '每30分钟恢复1枚']) expect(words).toContain(rule);
  expect(client.texts(GRID, 'boxLab')).toEqual(['本层奇门玉：15/宝箱\n下层奇门玉：18/宝箱\n本层八卦盘：0/4']);
  const lit = () => numbers(1, 20).filter((cell) => count(GRID, `cell${cell}_lightImg`));
  // Takes the digit before `.webp` from each cell's picture. Cells without such a picture add
  // nothing, so the result is empty while no content is shown.
  const icons = () =>
    numbers(1, 20).flatMap((cell) => /(\d)\.webp/.exec(pictureOf(GRID, `cell${cell}_iconImg`))?.[1] ?? []);
  // At first the four cells of the first row can be opened, and none shows its content.
  expect([lit(), icons()]).toEqual([[1, 2, 3, 4], []]);
  await client.tap(GRID, 'eyeBtn');
  await client.tap('aletNormalUi', 'okBtn');
  // The digit in an icon is the cell's type, so the server's types are turned into strings to
  // compare them.
  const held: unknown[] = [];
  client.act((player) => held.push(...gridRuns.of(player).cells.map(({ type }) => String(type))));
  expect([lit(), icons()]).toEqual([[1, 2, 3, 4], held.slice(0, 4)]);
  // No `exeMain` is needed here: `elrAttr` asks for the bonuses itself once it is created.
  client.act((player) => assign(gridRuns.of(player), { plates: 20 }));
  await client.tap(GRID, 'attrBtn');
  expect(['countLab', 'baseLab'].map((part) => client.texts('elrAttr', part).join())).toEqual([
    '当前拥有八卦盘20个',
    '生命加成+10%　　攻击加成+10%',
  ]);
  // Keeps only the runs with a colour of their own, which mark the tier reached with 20 plates.
  const tiers = (find({ scope: 'elrAttr', path: 'tiersLab' }) as Label).runs;
  expect(tiers.flatMap(({ text, style }) => (style?.color === undefined ? [] : text))).toEqual([
    '拥有20个　伤害加成+6%，伤害减免+4%',
  ]);
  ViewMgr.gInst().closeView('elrAttr');
  await client.wait(1000);
  expect(await client.ways(GRID, 'shopBtn', 'rankBtn', 'bandsBtn', 'attrBtn')).toEqual([
    'elrShop',
    'elrRank',
    'rankRwUi',
    'elrAttr',
  ]);
  await client.tap(GRID, 'shopBtn');
  expect(client.texts('elrShop', 'item2')).toEqual(['招募令', '限购：0/10', '80']);
  // On layer 1 only two goods show their limit; the others name the layer they need instead.
  expect(client.texts('elrShop').filter((text) => text.includes('购'))).toEqual([
    ...['限购：0/10', '限购：0/10', '到达第3层可购', '到达第4层可购', '到达第6层可购', '到达第8层可购'],
  ]);
  // The counts are totals: the reply to a purchase replaces `had_num`, so the second `item1` shows
  // 2, while `item2` starts from its own 0.
  for (const [ware, sold] of [
    ['item1', 1],
    ['item1', 2],
    ['item2', 1],
  ] as const) {
    await client.tap('elrShop', `${ware}_buyGroup`);
    await client.tap('shopBatchBuyUi', 'okBtn');
    ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
    expect(client.texts('elrShop', ware)).toContain(`限购：${sold}/10`);
    // Asks the server for the jade that is left, so the test needs no prices to check the money
    // bar.
    const { trigrams_money } = player.request(20601);
    expect(client.texts('elrShop', 'moneyBar')).toEqual([String(trigrams_money)]);
  }
  await client.tap('elrShop', 'item1_buyGroup');
  await tapInVain(client, 'elrShop', 'okBtn', 'shopBatchBuyUi');
  await client.show(GRID);
  // The number of rows in the layer table is the highest layer, so there is no next award to show.
  client.command(`设八卦层数 ${gridLayers.rows().length}`);
  await client.wait(1000);
  expect(client.texts(GRID, 'nextGroup')).toEqual([]);
  // The new layer needs its own choice of award before the box label appears.
  await client.tap(GRID, 'item1_pickBtn');
  await client.tap('aletNormalUi', 'okBtn');
  expect(client.texts(GRID, 'boxLab')).toEqual(['本层奇门玉：42/宝箱\n下层奇门玉：无\n已到达最高层']);
  // The plates outlast the change of layer, while the eye has been spent.
  expect(['plateLab', 'eyeLab'].flatMap((part) => client.texts(GRID, part))).toEqual(['20', '0']);
  await client.tap(GRID, 'bandsBtn');
  expect(client.texts('rankRwUi')).toContain('未上榜');
  // Only the rank differs from the server's answer, so the rewards shown must come from the band
  // that contains rank 7.
  await client.hearChanged(20611, { my_rank: 7 });
  expect(client.texts('rankRwUi', 'myRewards')).toEqual(['400', '200']);
  // What the eye revealed on the earlier layer doesn't carry over to this one.
  expect(icons()).toEqual([]);
  backTo(GRID);
  await client.tap(GRID, 'rankBtn');
  const ranking = player.request(20610);
  await client.hear(20610, { ...ranking, my_rank: 7, my_layer: 4 });
  expect(client.texts('elrRank', 'own').slice(-1)).toEqual(['4层']);
  const [best] = ranking.rank_list;
  expect(client.texts('elrRank', 'list_item1').slice(-2)).toEqual(['已通关层数', String(best?.layer)]);
  backTo(GRID);
  const { open, ended } = OpenState;
  // The shop has a dot only after the term has ended, and only if the player can buy something.
  for (const [is_activity_open, told, change] of [
    [open, /^0 剩余时间/, {}],
    [ended, /^1 已结束/, {}],
    [ended, /^0 已结束/, { trigrams_money: 1 }],
  ] as const) {
    // Joins the number of dots and the time label into one string, such as `1 已结束`, so that one
    // pattern checks both.
    await client.hearChanged(20601, { ...change, is_activity_open });
    expect([count(GRID, 'shopRed'), ...client.texts(GRID, 'timeLab')].join(' ')).toMatch(told);
  }
});

test('奇门八卦: it is played in the mode that is chosen, and a reset deals the layer anew', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  ElrCtrl.gInst().opMain();
  await client.wait(500);
  const agreeTo = async (button: string) => {
    await client.tap(GRID, button);
    await client.tap('aletNormalUi', 'okBtn');
  };
  await agreeTo('hardBtn');
  // The first text of an option is its amount, the second its name. It is read before the choice,
  // to compare it with the question that follows.
  const [, name] = client.texts(GRID, 'options_item2');
  await client.tap(GRID, 'item2_pickBtn');
  expect(client.texts('aletNormalUi').join()).toContain(`选择${name}作为`);
  await client.tap('aletNormalUi', 'okBtn');
  // An eye only shows a guard: the player still has to open its cell.
  const state = player.request(20601);
  // A guard that is `revealed` but not `opened` must fall through to the opening branch of
  // `opGrid`, not to `opFight`.
  const seen = { index: 1, event_type: EEtype.guard, status: EGtype.revealed };
  await client.hear(20601, { ...state, event_list: [{ ...state.event_list[0]!, ...seen }] });
  // This guard exists only in the client's state, so the request is just looked at and must not
  // change the run on the server.
  loseNextRequest();
  await client.tap(GRID, 'cell1');
  expect(requests()).toHaveBeenLastCalledWith(20605, { index: 1, op_type: EOtype.open });
  // A position counted from 0, whereas the protocol and the names of the cells count from 1; hence
  // `guard + 1` below.
  let guard = 0;
  client.act((self) => {
    const { cells } = gridRuns.of(self);
    guard = cells.findIndex(({ type }) => type === EEtype.guard);
    assign(cells[guard], { isOpened: true });
  });
  // Fetches the real grid again, which replaces the made-up list with its single cell.
  ElrCtrl.gInst().exeMain();
  await client.wait(500);
  // A tap on an opened guard opens its dialog.
  await client.tap(GRID, `cell${guard + 1}`);
  const { enemy_hero_list, award_list } = player.request(20608, { index: guard + 1 });
  expect(client.texts('elrFight', 'lineUp')).toEqual([
    ...enemy_hero_list.flatMap(({ lev, name }) => [`Lv.${lev}`, name]),
    ...['战胜奖励', ...award_list.map(({ num }) => String(num))],
  ]);
  // The player follows a link back to the grid and taps another guard. The dialog must not show the line-up of the
  // previous guard.
  ViewMgr.gInst().followLink(() => ElrCtrl.gInst().opMain());
  // Checked without a wait, before the reply for this cell can fill the dialog. Only the heading
  // may be there, which holds because `opFight` closes the old dialog before it opens a new one.
  ElrCtrl.gInst().opFight(guard + 2);
  expect(client.texts('elrFight', 'lineUp')).toEqual(['战胜奖励']);
  ViewMgr.gInst().closeView('elrFight');
  await client.wait(1000);
  await agreeTo('resetBtn');
  expect(client.texts(GRID, 'layerLab')).toEqual(['困难模式 第1层']);
  // The guard opened above must be covered again, while the difficulty stays, as it is chosen for
  // the whole term.
  const { diff, cells } = player.act((self) => gridRuns.of(self));
  expect([diff, cells.some(({ isOpened }) => isOpened)]).toEqual([EMtype.dif, false]);
});

test('奇门八卦: once the term has ended, nothing asks for a choice', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.visit('eightGates');
  // Each round sets one more flag, which brings up the next step of the page with its own button.
  for (const [progress, button] of [
    [{}, 'hardBtn'],
    [{ is_set_mod: 1 }, 'item1_pickBtn'],
    [{ is_set_mod: 1, is_set_award: 1 }, 'resetBtn'],
  ] as const) {
    await client.hearChanged(20601, { ...progress, is_activity_open: OpenState.ended });
    await client.tap(GRID, button);
    // `isPlayable` must stop each of these taps: no window opens over the grid, and the tip says
    // that the term is over.
    expect([windowOver(GRID), client.texts('stage').includes('本期奇门八卦已结束')]).toEqual([undefined, true]);
    // Lets the tip disappear, or the next round could pass on the tip of this one.
    await client.wait(5000);
  }
});
