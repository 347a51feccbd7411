/*
 * Runs the ranking windows against a test server and checks the texts the player would read. Each
 * test creates its own server and client, opens windows through the controllers or `client.show`,
 * and waits for replies or feeds them in with `client.hear`. Expectations are mostly on visible
 * texts, looked up by view and part name, so renaming a part in a skin breaks them. The longest
 * test goes through worship, tabs, own lines, hiding and the reward popup in one session, so its
 * later steps depend on the state that earlier steps leave behind.
 */
import { expect, test } from 'vitest';
import { GlobalCtrl, type ViewId, ViewMgr } from '#framework';
import { askForAll } from '#framework/fillAfresh';
import { rankRewards } from '#kit/rank/bands';
import { WarlordsCtrl } from '#modes/tournaments/WarlordsCtrl';
import { blank } from '#server/core/messages';
import { loseNextRequest, requests } from '#test/support/asked';
import { ticked } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, isShown, textsBeside } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { List } from '#ui';
import { CROSS_BOARDS, RankType } from './RankConst';
import { RankCtrl } from './RankCtrl';
import { RankRwCtrl } from './RankRwCtrl';

const HEROES = 'rankCrossHeroViewUi';
const ARTIFACTS = 'rankCrossGodAnimalViewUi';

/** Whether the player has ticked the box that hides the heroes or artifacts from others. */
const isHidden = (board: ViewId) => ticked(board, 'hideBox').length > 0;

test('排行榜: each board is asked for by its own type', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 1401', '开启活动 1501', '开启活动 2401');
  const titles: string[] = [];
  for (const type of Object.values(RankType)) {
    // Each round starts without open windows, so that the texts found on the stage belong to the
    // ranking opened in this round.
    ViewMgr.gInst().closeAllView();
    RankCtrl.gInst().showRankView(type);
    await client.wait(500);
    // The player's own line only appears with the reply, so it shows that the ranking has arrived.
    if (client.texts('stage', 'own').length > 0) titles.push(...client.texts('stage', 'titleLabel'));
    // `first` holds several texts, and the last one is the detail line. It must begin with a digit
    // other than 0, which rules out a fighting strength that is missing or zero.
    if (type === RankType.kfHeroTop) expect(client.texts('stage', 'first').at(-1)).toMatch(/^战力：[1-9]/);
  }
  // A ranking that had to be requested first opens once, not with every later reply.
  RankCtrl.gInst().model.rankDataDic.clear();
  // With the stored rankings cleared, this call has no data to show and has to wait for a reply.
  // The window is then closed and the same ranking is requested directly. That second reply must
  // not open the window again, hence `[true, false]`.
  RankCtrl.gInst().showRankView(RankType.fc);
  await client.wait(250);
  const isListed = () => isOpen('rankFcUi');
  const seen = [isListed()];
  ViewMgr.gInst().closeAllView();
  RankCtrl.gInst().send15001(RankType.fc);
  await client.wait(250);
  expect([...seen, isListed()]).toEqual([true, false]);
  // If a ranking is empty, a tip says so, and its view doesn't open.
  await client.hear(15001, { ...blank(15001), type: RankType.fc });
  // The request made by `showRankView` must go unanswered here, so that the blank reply fed in
  // below is what decides whether the window opens.
  loseNextRequest();
  RankCtrl.gInst().showRankView(RankType.fc);
  await client.hear(15001, { ...blank(15001), type: RankType.fc });
  await client.wait(250);
  expect([isListed(), client.texts().includes('排行榜数据为空')]).toEqual([false, true]);
  // biome-ignore format: a table
  expect(titles.map((title) => title.replace(/(排行)?榜$/, ''))).toEqual([
    '战力', '征战', '过关斩将', '守卫荆州', '军团', '竞技场', '征收', '群雄逐鹿', '速战', '游历', '单骑救主', '皇陵', '跨服武将', '跨服神器',
  ]);
});

test('排行榜: a board that is being read keeps its rows while the state of all features is asked for', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 1401');
  for (const view of ['rankFcUi', 'rankRunningManUi', 'rankTaxesUi', HEROES] as const) {
    await client.show(view);
    const list = find({ scope: view, path: 'list' });
    if (!(list instanceof List)) throw new Error(`${view} has no list`);
    // The list is moved away from its start first. If a refresh filled it anew, other rows would
    // come into view and the texts would differ from `read`, even with the same number of rows.
    list.scrollToIndex(20);
    const read = [list.items.length, ...client.texts(view, 'list')];
    askForAll();
    await client.wait(250);
    expect([list.items.length, ...client.texts(view, 'list')], view).toEqual(read);
  }
});

test('排行榜: the first places are worshipped once each, and the own place is told', async () => {
  const HUB = 'rankUi';
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  // The captions of the tabs that carry a red dot, meaning that a ranking on that tab can still be
  // worshipped.
  const marked = () => textsBeside(HUB, 'redPoint');
  await client.show(HUB);
  expect(marked()).toEqual(['本服排行', '跨服排行']);
  // Cuts each text from its first digit on, because the numbers depend on the server's data:
  // `通关层数：12` becomes `通关层数：`. The five prefixes follow the order of the panels on the first tab.
  expect(client.texts(HUB, 'progress').map((text) => text.replace(/\d+.*/, ''))).toEqual([
    ...['第', '通关层数：', '通关层数：', '总战力：', '战力：'],
  ]);
  expect(client.texts(HUB)).not.toContain('虚位以待');
  expect(client.texts(HUB, 'name')).toContain('汉室中兴');
  // Five heads and five dots: each panel on this tab has a first place, and none has been
  // worshipped yet.
  expect(['head', 'woshipRed'].map((path) => count(HUB, path))).toEqual([5, 5]);
  // After a refusal, the player can still worship.
  await client.hear(15006, { res: 0, msg: '', type: RankType.fc });
  expect(client.texts(HUB)).not.toContain('已膜拜');
  // One tap turns exactly one button into the label, so the number of labels must equal the number
  // of taps so far.
  for (const number of [1, 2, 3, 4, 5]) {
    await client.tap(HUB, `woshipBtn${number}`);
    expect(client.texts(HUB).filter((text) => text === '已膜拜')).toHaveLength(number);
  }
  // The dot of the first tab disappears with its fifth worship, while the cross-server tab keeps
  // its own.
  expect(marked()).toEqual(['跨服排行']);
  const boards = ['rankCampaginUi', 'rankRunningManUi', 'rankEndlessTrailUi', 'rankGuildUi', 'rankFcUi'];
  expect(await client.ways(HUB, ...[1, 2, 3, 4, 5].map((number) => `rankGroup${number}`))).toEqual(boards);
  const { crossRanks } = GlobalCtrl.gInst();
  // The first round sets `crossRanks` to 0, so the tap on the second tab is refused and the first
  // tab stays selected. The second round restores the original value, which the following steps
  // need for the cross-server tab to open.
  for (const cross of [0, crossRanks]) {
    GlobalCtrl.gInst().crossRanks = cross;
    await client.tap(HUB, 'tab2');
    expect(count(HUB, 'crossServerRankGroup')).toBe(cross ? 1 : 0);
    expect(['tab1', 'tab2'].map((tab) => isShown(HUB, `${tab}_selectImage`))).toEqual([!cross, Boolean(cross)]);
  }
  // Selecting a tab requests the first line of each of its rankings in turn, so the last request
  // is for the last panel, the artifacts.
  expect(requests()).toHaveBeenLastCalledWith(15001, { type: RankType.kfGodAnimal, page: 1, num: 1 });
  expect(await client.ways(HUB, 'crossRankGroup1', 'crossRankGroup2')).toEqual([HEROES, ARTIFACTS]);
  // Blank replies leave both cross-server rankings without a first place. Nobody is left to
  // worship, so the last dot goes out and both panels show the text for a vacant place.
  for (const type of CROSS_BOARDS) await client.hear(15001, { ...blank(15001), type });
  expect(marked()).toEqual([]);
  expect(client.texts(HUB).filter((text) => text === '虚位以待')).toHaveLength(2);

  // Each entry names a view and texts that its own line must contain. Other texts may be there
  // too, since `arrayContaining` ignores extras and order.
  for (const [view, ...own] of [
    ['rankFcUi', '战力：'],
    ['rankCampaginUi', '未上榜', '征战进度：尚未通关'],
    ['rankRunningManUi', '未上榜', '0层'],
    ['rankGuildUi', '未上榜', '尚未加入军团', '总战力：', '0'],
    [HEROES, '未上榜', 'tester S1', '十星武将数量 : 0'],
  ] as const) {
    await client.show(view);
    expect(client.texts(view, 'own')).toEqual(expect.arrayContaining(own));
  }
  await client.show('rankWarlordsUi');
  await client.hear(15001, { ...blank(15001), type: RankType.warlords, self_val1: 7, self_val2: 9 });
  expect(client.texts('rankWarlordsUi', 'own')).toEqual(expect.arrayContaining(['积分：7', '战力：9']));
  // A reply for another ranking arrives while this window is open. The window must ignore it and
  // keep its title. The same is tried further down with the hero ranking, whose own line must
  // survive.
  RankCtrl.gInst().send15001(RankType.fc, 1, 1);
  await client.wait(250);
  expect(client.texts('rankWarlordsUi')).toContain('群雄逐鹿排行榜');
  await client.show('rankFcUi');
  // At least five digits are required, so a cut or tiny value fails.
  expect(client.texts('rankFcUi', 'first').at(-1)).toMatch(/^战力：\d{5}/);
  await client.show(HEROES);
  expect(client.texts(HEROES, 'first').at(-1)).toMatch(/^战力：\d{5}/);
  // The level and the awakening stage of the best hero, shown above the list for the player in first place.
  expect(client.texts(HEROES, 'showcase').slice(0, 2)).toEqual(['300', '4']);
  // Showing the view again makes it read the stored setting, so this checks that the tick was
  // saved and not just drawn. The second tap checks the way back.
  await client.tap(HEROES, 'hideBox');
  await client.show(HEROES);
  expect(isHidden(HEROES)).toBe(true);
  await client.tap(HEROES, 'hideBox');
  await client.show(HEROES);
  expect(isHidden(HEROES)).toBe(false);
  RankCtrl.gInst().send15001(RankType.fc, 1, 1);
  await client.wait(250);
  expect(client.texts(HEROES, 'own')).toContain('十星武将数量 : 0');
  await client.show(ARTIFACTS);
  // The heroes' box has been ticked and cleared by now. The artifacts' box must start cleared and
  // change only with its own tap.
  const before = isHidden(ARTIFACTS);
  await client.tap(ARTIFACTS, 'hideBox');
  await client.show(ARTIFACTS);
  expect([before, isHidden(ARTIFACTS)]).toEqual([false, true]);

  // Builds one reward band for the ranks `rank1` to `rank2`, with `num` pieces of a single item.
  const band = (rank1: number, rank2: number, num: number) => ({ rank1, rank2, rwDtLs: [{ base_id: 2, num }] });
  // Rank 5 lies in the band 5-9, so the player's own reward is 6, the second 6 in the expected
  // texts. No caption for the rank column is given, so the popup falls back to `排名`.
  RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '说明', rank: 5, rwLs: [band(2, 4, 8), band(5, 9, 6)] }));
  await client.wait(600);
  expect(client.texts('rankRwUi', 'window')).toEqual([
    ...['说明', '排名', '奖励', '2-4', '8', '5-9', '6', '5', '保持排名可获得', '6', '排行奖励'],
  ]);
});

test('跨服武将榜, 跨服神器榜: who hides on one board is still shown on the other', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show(ARTIFACTS);
  await client.tap(ARTIFACTS, 'hideBox');
  // The box is ticked on the artifacts alone. The heroes come first in the list, to show that the
  // two settings are stored separately.
  for (const [board, hides] of [
    [HEROES, false],
    [ARTIFACTS, true],
  ] as const) {
    await client.show(board);
    expect(isHidden(board), board).toBe(hides);
  }
  await client.hear(15007, { from_name: '甲' });
  expect(client.texts()).toContain('甲膜拜了您！');
});

test('群雄逐鹿: whoever is worshipped again has one worship more', async () => {
  const server = new TestServer();
  server.enter('veteran');
  // Two other players worship the third place before the client connects, so the count stands at
  // 2.
  for (const name of ['first', 'second']) {
    const admirer = server.enter(name);
    admirer.send(14246);
    admirer.send(14247, { pos: 3 });
  }
  const client = new TestClient(server.enter('veteran'));
  WarlordsCtrl.gInst().openWarMainUi();
  await client.wait(500);
  await client.tap('warlordsMainUi', 'place3_actionBtn');
  // Two earlier worships and the player's own tap make 3.
  expect(client.texts('warlordsMainUi', 'place3_detailLab')).toEqual(['膜拜：3']);
});
