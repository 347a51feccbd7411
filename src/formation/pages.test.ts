/*
 * Runs the formation screens against a test server: a client enters, grants itself a level and
 * heroes through text commands and taps cards and buttons by path, and the tests compare the texts
 * then shown. Where a test needs particular wounds or heroes that have already fought, client.hear
 * delivers a made-up 14012 reply. The wait after opening a screen matters, because the saved
 * formation arrives later and must not land in the middle of the taps.
 */
import { expect, test, vi } from 'vitest';
import { type Point, stage } from '#engine';
import { type ViewId, ViewMgr } from '#framework';
import { DailyDungeonCtrl } from '#modes/trials/dungeons/DailyDungeonCtrl';
import { int64 } from '#net/protocol';
import { DONE } from '#server/core';
import { loseNextRequest, requests } from '#test/support/asked';
import { ownHero } from '#test/support/heroes';
import { find, pressPoint } from '#test/support/page/find';
import { count } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import type { Label } from '#ui';
import { EbHaloType, embattleSecType, embattleType, TeamTypes } from './EmbattleConst';
import { EmbattleCtrl } from './EmbattleCtrl';
import { formationModes } from './modes';
import { ComEmbattleCtrl } from './teams/ComEmbattleCtrl';

const ZHAO_YUN = 205050;
const ZHANG_FEI = 205040;
const LINE_UP = 'embattleUi';

test('布阵: a secret realm says whom it asks for, and whether they stand', async () => {
  const recruits = [ZHANG_FEI, 205010, 305020].map((kind) => `激活武将 ${kind}`);
  const client = new TestClient(new TestServer().enter(), '设等级 95', ...recruits);
  // Shu's third stage requires two heroes of Shu, and one is already in the formation.
  DailyDungeonCtrl.gInst().realms.challenge(72_003);
  await client.wait(1000);
  const need = find({ scope: LINE_UP, path: 'needLabel' }) as Label;
  const state = () => [need.style, ...client.texts(LINE_UP, 'zhenFaNameLabel')].join(' ');
  const states = [state()];
  for (const text of ['周瑜', '张飞', '关羽', '关羽', '张飞']) {
    await client.tap(LINE_UP, { path: 'itemGroup_card', text });
    states.push(state());
  }
  const unmet = 'newfontStyle41 暂无阵法';
  const met = 'newfontStyle45 暂无阵法';
  // Over the six states the formation has 1, 1, 2, 3, 2 and 1 heroes of Shu. Zhou Yu changes
  // nothing, since countOfRealm counts him for another realm. From two on the requirement is met,
  // and with three haloOfCounts returns tong.
  expect([need.text, ...states]).toEqual([
    ...['需要上阵2个蜀国武将', unmet, unmet, met],
    ...['newfontStyle45 同仇敌忾', met, unmet],
  ]);
  // While the requirement is not met, no fight is requested.
  await client.tap(LINE_UP, { path: 'itemGroup_card', text: '张飞' });
  await tapInVain(client, LINE_UP, 'chanllageBtn');
  expect(requests()).not.toHaveBeenCalledWith(11001, expect.anything());
});

test("布阵: another player's hero is marked, and goes last once it has fought", async () => {
  // Give the player's own Zhang Fei more stars, so that he is listed before Zhao Yun.
  const client = new TestClient(new TestServer().enter(), '设等级 95', `激活武将 ${ZHANG_FEI} 1 6`);
  const type = embattleType.singCamp_shu;
  const sign = embattleSecType.singCamp_shu;
  const lent = [11, 12].map((id) => ({ ...ownHero(ZHANG_FEI)!, id, role_id: int64.from(8) }));
  vi.spyOn(formationModes.get(type)!, 'assists').mockReturnValue(lent);
  EmbattleCtrl.gInst().openEmbattle(type, sign);
  await client.wait(1000);
  // The second entry belongs to another player, so the lent hero with the same id has not fought yet.
  const hp_list = [
    { rid: 8, id: 11, hp: 1 },
    { rid: 9, id: 12, hp: 1 },
  ];
  await client.hear(14012, { ...DONE, type, sign, pos_list: [], hp_list, assist_list: [] });
  // An empty formation is refused, and doesn't replace the saved one.
  await client.tap(LINE_UP, 'chanllageBtn');
  expect(client.texts()).toContain('至少上阵一个武将');
  expect(requests()).not.toHaveBeenCalledWith(14010, expect.anything());
  EmbattleCtrl.gInst().getHeroDataByRealm(2, type);
  await client.wait(100);
  const cards = ['item1', 'item2', 'item3', 'item4'].map((card) =>
    client.texts(LINE_UP, `itemGroup_${card}`).join(' '),
  );
  // Lent hero 11 matches the first entry by both id and owner, so he is listed behind the player's
  // own heroes. For lent hero 12 the entry names owner 9 instead of 8, so he counts as ready and
  // stays in front.
  expect(cards).toEqual(['Lv.1 张飞 援助', 'Lv.1 张飞', 'Lv.1 赵云', 'Lv.1 张飞 援助 使用中']);
  // In a camp, isEmbattleCanChoice refuses a used assist hero with a tip. The tap then ends in
  // delEmbattleById, which does nothing for a hero who isn't chosen.
  await client.tap(LINE_UP, 'itemGroup_item4_card');
  expect([client.texts().includes('该武将已出战'), client.texts(LINE_UP, 'field_heroNameLab')]).toEqual([true, []]);

  // A second assist hero is refused.
  const guests = [205010, 205020].map((base_id, id) => ({ ...lent[0]!, base_id, id }));
  // The guests have ids 0 and 1, which hp_list lacks, and different base ids, so obstacleFor lets
  // both pass. The second is stopped by hasHelpHero in addEmbattleById, because the first already
  // belongs to another player.
  for (const hero of [ownHero(ZHAO_YUN)!, ...guests]) EmbattleCtrl.gInst().clickEmbattleHeroItem(hero);
  await client.wait(100);
  expect(client.texts(LINE_UP, 'field_heroNameLab')).toEqual(['赵云', '关羽']);
  const keep = vi.spyOn(EmbattleCtrl.gInst(), 'setScHelper');
  // Lose the request, so that no fight follows.
  loseNextRequest();
  await client.tap(LINE_UP, 'chanllageBtn');
  // Zhao Yun joined first and has position 1, so the guest is saved with position 2.
  expect(keep).toHaveBeenCalledWith({ role_id: lent[0]!.role_id, pos: 2, hero_data: guests[0] });

  // On the eight-gate grid the list shows which heroes have fallen there.
  const grid = { type: embattleType.qmbg, sign: embattleSecType.qmbg };
  EmbattleCtrl.gInst().openEmbattle(grid.type, grid.sign);
  await client.wait(1000);
  const { id } = ownHero(ZHANG_FEI)!;
  const wounds = [{ rid: client.player.role.rid, id, hp: 0 }];
  await client.hear(14012, { ...DONE, ...grid, pos_list: [], hp_list: wounds, assist_list: [] });
  // The fallen hero can still be tapped in, because only camps look at getHelpStatus. Building the
  // list then finds his health at 0 and takes him out again, which is why the field is empty at
  // the end.
  EmbattleCtrl.gInst().clickEmbattleHeroItem(ownHero(ZHANG_FEI)!);
  EmbattleCtrl.gInst().getHeroDataByRealm(2, grid.type);
  await client.wait(100);
  expect(client.texts(LINE_UP, 'itemGroup')).toEqual(['Lv.1', '张飞', '已阵亡', 'Lv.1', '赵云']);
  expect(client.texts(LINE_UP, 'field_heroNameLab')).toEqual([]);
});

test('布阵: of two hero cards the one that is deleted goes', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95', `激活武将 ${ZHANG_FEI}`);
  EmbattleCtrl.gInst().openEmbattle(embattleType.xsDw, embattleSecType.xsDw);
  await client.wait(1000);
  for (const [card, text] of [
    ['item2', '张飞'],
    ['item1', '赵云'],
  ] as const) {
    await client.tap(LINE_UP, `itemGroup_${card}_card`);
    await client.tap('dgnSel', { path: 'heroList', text });
    await client.tap('dgnSel', 'okBtn');
  }
  // Now that the cards have heroes, the same tap puts them into the formation. The Zhao Yun card
  // may join the player's own Zhao Yun, since obstacleFor skips the twin check for a card.
  for (const card of ['item1', 'item2']) await client.tap(LINE_UP, `itemGroup_${card}_card`);
  const cards = () => [
    ...['item1', 'item2'].map((card) => client.texts(LINE_UP, `itemGroup_${card}`).join(' ')),
    ...client.texts(LINE_UP, 'field_heroNameLab'),
  ];
  const before = cards();
  // The button raises EVT9, the screen saves the formation through sd14331, and the reply to that
  // save triggers the deletion. Only then does cardWiped remove the hero, matched by card_id as
  // well, so both Zhao Yuns stay.
  await client.tap(LINE_UP, 'itemGroup_item2_delBtn');
  expect([before, cards()]).toEqual([
    ['Lv.1 赵云', 'Lv.1 张飞', '赵云', '赵云', '张飞'],
    ['Lv.1 赵云', '', '赵云', '赵云'],
  ]);
});

test('推荐阵容, 阵法光环: each line-up has its own heroes and advice', async () => {
  const client = new TestClient(new TestServer().enter());
  const view = 'recommondBattleUi';
  const page = () => [
    ...client.texts(view, 'modelGroup_heroNameLab'),
    ...['note1', 'note2', 'note3'].flatMap((note) => client.texts(view, `${note}_title`)),
    ...client.texts(view, 'note3_body'),
  ];
  EmbattleCtrl.gInst().openRecommondBattle();
  await client.wait(500);
  const headings = ['阵容思路', '培养建议', '阵法光环'];
  const wei = ['夏侯惇', '典韦', '曹操', '司马懿', '郭嘉', '甄姬'];
  expect(page()).toEqual([...wei, ...headings, '【一统天下】全队攻击+18%，生命+20%。']);
  await client.tap(view, 'tabGroup_tab2');
  const mixed = ['夏侯惇', '张飞', '曹操', '张辽', '郭嘉', '华佗'];
  // Four of these six are of Wei, so the halo is ming; yi needs all six from one realm.
  expect(page()).toEqual([...mixed, ...headings, '【名扬四海】全队攻击+8%，生命+10%。']);
  await client.tap(view, 'modelGroup_item4');
  expect(client.texts('heroHandBookMainUi')).toContain('张辽');
  ViewMgr.gInst().closeView('heroHandBookMainUi');
  EmbattleCtrl.gInst().showMatrixUi(EbHaloType.ming);
  await client.wait(500);
  // Only the row whose id equals the requested halo is marked as active: ming is 4, so row 3 has
  // no mark.
  expect(['halos_item3', 'halos_item4'].flatMap((row) => client.texts('embattleMatrixUi', row))).toEqual([
    ...['旗鼓相当', '上阵两个阵营各3名武将', '全队攻击+12%，生命+12%'],
    ...['名扬四海', '已激活', '上阵同一阵营4名武将', '全队攻击+8%，生命+10%'],
  ]);
});

test('布阵, 大汉皇陵: a double tap on a card puts the hero in, and another one takes him out', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95', `激活武将 ${ZHANG_FEI}`);
  const lineUps: [view: ViewId, list: string, open: () => unknown][] = [
    [LINE_UP, 'itemGroup', () => EmbattleCtrl.gInst().openEmbattle(embattleType.base)],
    [LINE_UP, 'itemGroup', () => EmbattleCtrl.gInst().openEmbattle(embattleType.maze)],
    ['comEmbattleUi', 'itemGroup', () => ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes.league)],
    ['adventureHeroMainUi', 'heroList', () => ViewMgr.gInst().showView('adventureHeroMainUi')],
  ];
  for (const [view, list, open] of lineUps) {
    ViewMgr.gInst().closeAllView();
    open();
    await client.wait(1000);
    const ticks = () => count(view, `${list}_gouGroup`);
    const counts = [ticks()];
    for (let round = 0; round < 2; round++) {
      const { x, y } = pressPoint(find({ scope: view, path: `${list}_item1` })!) as Point;
      stage.touch.tap(x, y);
      await client.wait(200);
      // This tap comes soon enough after the first to count as its second half and is ignored.
      // Otherwise it would undo the first, and the number of ticks would not change. The longer
      // wait below lets the next round start a new tap.
      stage.touch.tap(x, y);
      await client.wait(1000);
      counts.push(ticks());
    }
    const before = counts[0] ?? 0;
    // Some heroes may be ticked from the start, so the counts are compared with the first one.
    expect(counts, view).toEqual([before, before + 1, before]);
  }
});
