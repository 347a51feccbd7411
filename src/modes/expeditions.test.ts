/*
 * Plays expeditions, ladders, trials and fight results through their screens. A test enters a
 * player on a test server, joins a client to it, taps parts by name, and compares the texts,
 * pictures and open views that result. States that would take long to reach are written into the
 * server's run, after which the controller is made to load and draw them, or they are sent to the
 * client as a finished message. Waits stand between a change and a look at the screen, and views
 * are closed between steps so that the next look or tap meets the right one.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { assign } from '#engine/assign';
import { EFinghtExchangType as Duel, ERoundFightType as Type } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import type { FightRole } from '#fight/record';
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { openPlace, RoleCtrl, ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { heroBases } from '#heroes/roster/tables';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId, EFuncType } from '#hub/city/NCityConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import { itemConfigs } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { DONE, HOUR } from '#server/core';
import { blank } from '#server/core/messages';
import { gridRuns } from '#server/modes/maze/gridRun';
import { earnPassExp } from '#server/modes/maze/pass';
import { runs } from '#server/modes/maze/run';
import { gridLayers } from '#server/modes/maze/tables';
import { realmBoard } from '#server/modes/trials/boards';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { find, type Scope } from '#test/support/page/find';
import { seededFight } from '#test/support/seededFight';
import { areGrey, count, pictureOf, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import type { Label } from '#ui';
import { DiceCtrl } from './adventure/dice/DiceCtrl';
import { cellsOf } from './adventure/dice/diceRules';
import { CellKind } from './adventure/dice/tables';
import { Rarity } from './adventure/dispatch/dispatchRules';
import { TravelCtrl } from './adventure/dispatch/TravelCtrl';
import { travelEvents } from './adventure/dispatch/tables';
import { RelicsAdvCtrl } from './adventure/hub/RelicsAdvCtrl';
import { BOXES } from './adventure/hunt/huntRules';
import { XunBCtrl } from './adventure/hunt/XunBCtrl';
import { passStepsOf } from './adventure/mine/mineRules';
import { RAW_JADE, shovels } from './adventure/mine/tables';
import { YsEctCtrl } from './adventure/mine/YsEctCtrl';
import { passSteps } from './arenas/league/KfLolConst';
import { GldBsCtrl } from './guild/boss/GldBsCtrl';
import { afterGuildBoss } from './guild/handBacks';
import { EEtype, EGtype, EMtype, EOtype, OpenState } from './maze/grid/ElrConst';
import { ElrCtrl } from './maze/grid/ElrCtrl';
import { EEvtOp, EEvtSt, EEvtTp, SGC5, SWAP_RESULTS } from './maze/MzConst';
import { MzCtrl } from './maze/MzCtrl';
import { choicesFrom, EXIT, PATH, placeOf, START } from './maze/path';
import { stepsOf, typeOf } from './maze/tables';
import { MzNext } from './maze/views/MzNext';
import { WarlordsCtrl } from './tournaments/WarlordsCtrl';
import { dailyDungeonType, type FloorRecordInfo } from './trials/dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from './trials/dungeons/DailyDungeonCtrl';
import { gDgnBase } from './trials/dungeons/dungeonRules';
import { ETCtrl } from './trials/endless/ETCtrl';
import { afterDungeon } from './trials/handBacks';
import { IType } from './trials/hub/EpncConst';
import { EpncCtrl } from './trials/hub/EpncCtrl';

beforeAll(TestClient.install);

const GRID = 'elrMain';
const WARNING = '宝藏守卫实力强劲，须一战而胜';
/**
 * Only these texts count as offers when a dialog is read, compared letter by letter with their
 * inner spaces. A new button's text has to be added here, or the table of offers will not notice
 * it.
 */
const MAZE_OFFERS = [WARNING, '选择', '确 定', '前 往', '战 斗', '离开', '救治'];

type ResultId = 'fightSuccessUi' | 'exchangSuccessUi' | 'fightFailUi';

/** A place from which this one lies next ahead. */
const placeBefore = (place: number) => PATH.findIndex((_, at) => choicesFrom(at + 1).includes(place)) + 1;

// Both buttons bring the run to layer 2, and isHard is all that tells their results apart.
test.each([
  ['normalBtn', false],
  ['hardBtn', true],
])('in the maze, %s leads on as it says', async (button, isHard) => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  player.send(20201);
  // A layer can be left once its chest is claimed and its last event is finished. Both are set on
  // the server, which spares the test playing the whole layer.
  player.act((self) => {
    const run = runs.of(self);
    assign(run, { isChestClaimed: true });
    assign(run.events.at(-1), { status: EEvtSt.fns });
  });
  await client.open(new MzNext());
  await client.wait(500);
  await client.tap(button);
  expect(player.act((self) => runs.of(self))).toMatchObject({ layer: 2, isHard });
});

test('an event of the maze offers what its turn allows', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const maze = MzCtrl.gInst();
  openPlace('maze');
  await client.wait(1000);
  // Set by offerOf to the place of the event it looked at last, and read again further down to
  // open that same event once more.
  let place = 0;
  const offerOf = async (type: number, turn: string) => {
    client.act((player) => {
      const { events } = runs.of(player);
      // The player is put two places before the event for 'ahead', and one before it for 'next'
      // and 'chosen'. The place the player stands on is the one finished event, all others being
      // unselected.
      const event = events.findLast((each) => each.type === type)!;
      place = placeOf(event.index);
      const standing = turn === 'ahead' ? placeBefore(placeBefore(place)) : placeBefore(place);
      for (const each of events) each.status = placeOf(each.index) === standing ? EEvtSt.fns : EEvtSt.nSel;
      // Has to follow the loop above, which would set the event back to unselected.
      if (turn === 'chosen') event.status = EEvtSt.seled;
    });
    MzCtrl.gInst().exeMzUi();
    await client.wait(1000);
    await client.tap(`node${place}`, 'mzUi');
    // The dialog is whatever view is open besides the map. An event that opens none is told as
    // 'nothing', as with a tavern that has already been chosen.
    const [dialog] = ViewMgr.gInst().openViews.flatMap(({ viewId }) => (viewId && viewId !== 'mzUi' ? viewId : []));
    if (!dialog) return 'nothing';
    const buttons = client.texts('', dialog).filter((text) => MAZE_OFFERS.includes(text));
    const title = client.texts('titleLabel', dialog);
    // A dialog left open would be taken for that of the next event.
    ViewMgr.gInst().closeView(dialog);
    return [...title, ...buttons].join(' ');
  };
  const offers: string[][] = [];
  for (const type of Object.values(EEvtTp))
    offers.push([await offerOf(type, 'ahead'), await offerOf(type, 'next'), await offerOf(type, 'chosen')]);
  // There is a row for each type and a column for each turn. From afar most events show no more
  // than their title, next to them comes the button to go there, and once chosen the action
  // itself. The tavern already lets its guests be picked one step away.
  expect(offers).toEqual([
    ['普通守卫', '普通守卫 前 往', '普通守卫 战 斗'],
    ['高级守卫', '高级守卫 前 往', '高级守卫 战 斗'],
    ['酒馆', '酒馆 选择 选择 选择 确 定', 'nothing'],
    ['魔王酒馆', '魔王酒馆 前 往', '魔王酒馆 战 斗'],
    ['药草', '药草 前 往', '药草 离开 救治'],
    ['医者', '医者 前 往', '医者 离开 救治'],
    ['行商', '行商 前 往', '行商 离开'],
    ['首领', '首领 前 往', '首领 战 斗'],
    [`宝藏守卫 ${WARNING}`, `宝藏守卫 ${WARNING} 前 往`, `宝藏守卫 ${WARNING} 战 斗`],
  ]);
  // Whoever has closed the formation comes back to it.
  maze.oprEvt(PATH[place - 1] ?? 0);
  await client.wait(1000);
  expect(await client.ways('mzStFight', 'fightBtn')).toEqual(['embattleUi']);
  ViewMgr.gInst().closeExceptPointView('mzUi');
  // A stall stays until everything is sold.
  await offerOf(EEvtTp.shop, 'chosen');
  // offerOf has closed the stall after reading it, so it is opened again for the purchases. PATH
  // counts from 0 and places from 1, hence the subtraction.
  maze.oprEvt(PATH[place - 1] ?? 0);
  await client.wait(1000);
  const stays: boolean[] = [];
  const wares = ['神秘药水 80 8折', '名将令 154 7折', '4星随机碎片 15 9万 6折', '置换令 600'];
  expect(client.texts('goods', 'mzShop')).toEqual(wares.flatMap((ware) => ware.split(' ')));
  // The stall is bought empty in mixed order. Before each purchase the number of sold marks must
  // equal the number bought so far, which is the length of stays.
  for (const ware of ['item2', 'item4', 'item1', 'item3']) {
    expect(count('mzShop', 'yigoumai')).toBe(stays.length);
    const [price = ''] = client.texts(`${ware}_priceLabel`, 'mzShop');
    await client.tap(`${ware}_buyGroup`, 'mzShop');
    // The label shortens large prices while the question writes them out: '9万' on the ware becomes
    // 90000 in the dialog.
    expect(client.texts('', 'aletNormalUi').join()).toContain(`花费${price.replace('万', '0000')}`);
    await client.tap('okBtn', 'aletNormalUi');
    stays.push(ViewMgr.gInst().viewIsVisible('mzShop'));
  }
  expect(stays).toEqual([true, true, true, false]);
  // The request is only recorded, so the herb and the healer leave the run as it is. The button to
  // leave sends 0 and the one to use sends 1.
  const heal = vi.spyOn(maze, 'sd20215').mockReturnValue(undefined);
  for (const [button, type, words] of [
    ['leaveBtn', EEvtTp.herb, '回复50%生命'],
    ['useBtn', EEvtTp.healer, '救回一名阵亡的武将'],
  ] as const) {
    ViewMgr.gInst().showView('mzHp')?.show(type, 'act');
    await client.wait(500);
    expect(client.texts('wordsLab', 'mzHp').join()).toContain(words);
    await client.tap(button, 'mzHp');
  }
  expect(heal.mock.calls).toEqual([[0], [1]]);
});

test('of the relics and of the guests of the maze the last choice counts', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const maze = MzCtrl.gInst();
  const take = vi.spyOn(maze, 'sd20212').mockReturnValue(undefined);
  const rent = vi.spyOn(maze, 'sd20202').mockReturnValue(undefined);
  ViewMgr.gInst()
    .showView('mzRmSel')
    ?.show([1, 6, 12].map((id, at) => ({ id, index: at + 1, num: 1, selected: 0 })));
  await client.wait(500);
  // The first okBtn comes before any card is chosen and must send nothing. Card 1 is then replaced
  // by card 3, so the single request carries 3.
  for (const part of ['okBtn', 'card1', 'card3', 'okBtn']) await client.tap(part, 'mzRmSel');
  expect(take.mock.calls).toEqual([[3]]);
  ViewMgr.gInst().closeAllView();
  openPlace('maze');
  await client.wait(1000);
  const { index = 0 } = maze.baseDt?.event_list.find((event) => typeOf(event) === EEvtTp.tavern) ?? {};
  const { hero_list } = player.request(20210, { index });
  ViewMgr.gInst().showView('mzPub')?.show(false, 'choose');
  // The guests are handed to the view by the event itself, with the list that the server gave for
  // this tavern, so the texts below can be compared with it.
  maze.sendEvent('EVT8', hero_list);
  await client.wait(500);
  const guests = hero_list.flatMap(({ lev, name, fc }) => [String(lev), name, `战力：${fc}`, '选择']);
  expect(client.texts('guests', 'mzPub')).toEqual(guests);
  const look = vi.spyOn(FriendCtrl.gInst(), 'clickHeroItem').mockReturnValue(undefined);
  // A tap on a head looks at the hero without picking it. Of the two picks after it the later one
  // is rented, the third guest.
  for (const part of ['item2_head', 'item1_pickBtn', 'item3_pickBtn', 'rentBtn']) await client.tap(part, 'mzPub');
  expect(look.mock.lastCall?.[0]?.id).toBe(hero_list[1]?.id);
  look.mockRestore();
  expect(rent.mock.lastCall).toEqual([EEvtOp.lease, hero_list[2]?.id]);
});

test('a guard of the maze that has lost heroes faces the player without them', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  openPlace('maze');
  await client.wait(1000);
  // PATH[START] and PATH[START + 1] are the two places next ahead of the start. The fight is for
  // the second of them, and the first is opened later as a distraction.
  const index = PATH[START + 1] ?? 0;
  MzCtrl.gInst().oprEvt(index);
  await client.wait(500);
  const guard = player.request(20206, { index });
  const { role_name, role_fc } = guard;
  expect(['nameLab', 'powerLab', 'rewards'].map((part) => client.texts(part, 'mzStFight'))).toEqual([
    [role_name],
    [`战力：${role_fc}`],
    ['4000', '12'],
  ]);
  const [first, ...others] = guard.enemy_hero_list;
  // The guard's first hero is reported with no life left. Only the message is changed, the
  // server's guard is still whole.
  MzCtrl.gInst().sendEvent('EVT6', { ...guard, enemy_hero_list: [{ ...first!, hp: 0 }, ...others] });
  const fallen = ['item1', 'item2'].map((item) => client.texts(`lineUp_${item}`, 'mzStFight').includes('已阵亡'));
  expect(fallen).toEqual([true, false]);
  // After a defeat the wounds are those of the cell that was fought for.
  const { sendMsg } = NetMgr.gInst();
  // Swallows the next request, so the challenge is noted by the controller but no fight begins on
  // the server.
  vi.mocked(sendMsg).mockReturnValueOnce(true);
  MzCtrl.gInst().chanllenge();
  ViewMgr.gInst().closeExceptPointView('mzUi');
  // Another cell is opened before the question about the wounds is answered. The request must
  // still carry the index of the cell that was fought for.
  MzCtrl.gInst().oprEvt(PATH[START] ?? 0);
  MzCtrl.gInst().altSaveHp();
  await client.wait(1000);
  await client.tap('okBtn', 'aletNormalUi');
  expect(sendMsg).toHaveBeenLastCalledWith(20207, { index });
  const treasure = MzCtrl.gInst().baseDt?.event_list.find((event) => typeOf(event) === EEvtTp.treasure);
  MzCtrl.gInst().oprEvt(treasure?.index ?? 0);
  // The same defeat against the treasure's guard ends in a notice instead of a question, as
  // neither side's wounds are kept there.
  vi.mocked(sendMsg).mockReturnValueOnce(true);
  MzCtrl.gInst().chanllenge();
  MzCtrl.gInst().altSaveHp();
  await client.wait(500);
  expect(client.texts()).toContain('挑战宝藏守卫失败，双方生命均不保留');
});

test('the map of the maze shows the way ahead, and what lies at its end', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const maze = MzCtrl.gInst();
  expect(maze._isRed).toBe(true);
  openPlace('maze');
  await client.wait(1000);
  expect(maze._isRed).toBe(false);
  expect(await client.ways('mzUi', `node${EXIT}`)).toEqual(['comAwardPreUi']);
  // Puts the run at a place and tells which places are lit and what picture stands at the exit.
  // From the start that is '6,7 chest'. With nothing lit the first part is empty, and a missing
  // picture reads 'nothing'.
  const map = async (layer: number, at: number, isChestClaimed = false) => {
    client.act((player) => {
      const run = assign(runs.of(player), { layer, isChestClaimed });
      for (const event of run.events) event.status = placeOf(event.index) === at ? EEvtSt.fns : EEvtSt.nSel;
    });
    maze.exeMzUi();
    await client.wait(1000);
    const lit = PATH.flatMap((_, index) =>
      pictureOf('mzUi', `node${index + 1}_tileImg`).includes('tile2') ? index + 1 : [],
    );
    const [, end = 'nothing'] = /(\w+)\.webp/.exec(pictureOf('mzUi', `node${EXIT}_eventImg`)) ?? [];
    return `${lit} ${end}`;
  };
  // The exit shows a chest until it is claimed, and the way out after that. On layer 3 there is no
  // way out, so once the chest is claimed nothing is lit and nothing is shown.
  expect([
    await map(1, START),
    await map(1, 7),
    await map(1, 28),
    await map(1, 28, true),
    await map(3, 28, true),
  ]).toEqual(['6,7 chest', '9,10 chest', '29 chest', '29 exit', ' nothing']);
  await map(1, 28);
  await tapInVain(client, 'mzUi', `node${EXIT}`);
  expect(pictureOf('mzUi', `node${EXIT}_eventImg`)).toContain('chest');
  // An event without a known strength must not show a strength of 0.
  expect(client.texts('gpMap', 'mzUi')).not.toContain('战力 0');
  expect(client.texts('node6', 'mzUi')).toEqual([`战力 ${maze.baseDt?.event_list[0]?.fc}`]);
  const chests = maze.baseDt?.event_list.flatMap((event) => {
    const picture = pictureOf('mzUi', `node${placeOf(event.index)}_chestImg`);
    return picture ? `${typeOf(event)} ${/chest\d/.exec(picture)}` : [];
  });
  // The sets fold the many guards into one line for each kind, so the check is that ordinary
  // guards have the first chest, senior ones the second, and no other event has one.
  expect(new Set(chests)).toEqual(new Set([`${EEvtTp.guard} chest1`, `${EEvtTp.senior} chest2`]));
  expect(client.texts('timeLab', 'mzUi').join()).toMatch(/^剩余时间：35:59/);
  // A guard has fallen, and its relics wait.
  client.act((player) => assign(runs.of(player).events[0], { status: EEvtSt.isRm }));
  maze.exeMzUi();
  await client.wait(1000);
  expect(pictureOf('mzUi', 'node6_eventImg')).toContain('chest');
  expect(await client.ways('mzUi', 'node6')).toEqual(['mzRmSel']);
});

test("the maze's screen leads to its shop and pass, and to what the run has brought", async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const maze = MzCtrl.gInst();
  openPlace('maze');
  await client.wait(1000);
  const buttons = ['ruleBtn', 'shopBtn', 'potionBtn', 'heroBtn', 'relicBtn', 'passBtn', 'advanceBtn'];
  const ways = ['eTDescUi', 'shopUi', 'mzCstl', 'mzHBag', 'mzRmBag', 'mazeZlUi', 'zhanLingAdvanceUi'];
  expect(await client.ways('mzUi', ...buttons)).toEqual(ways);
  await client.wait(1000);
  await client.tap('advanceBtn', 'mzUi');
  const offer = ['购买立得', '1980', '进阶奖励', '2400', '75', '3', '300', '9', '￥198', '进阶战令'];
  expect(client.texts('', 'zhanLingAdvanceUi').slice(1)).toEqual(offer);
  ViewMgr.gInst().closeView('zhanLingAdvanceUi');
  await client.wait(1000);
  // Relic 6 is held twice and must appear in one entry, marked x2.
  client.act((player) => assign(runs.of(player), { relics: [1, 6, 6, 12] }));
  maze.exeMzUi();
  await client.wait(1000);
  await client.tap('relicBtn', 'mzUi');
  expect(client.texts('list', 'mzRmBag')).toEqual([
    ...['普通', '环首刀', '攻伐', '全军攻击加成+5%'],
    ...['精英', '铜雀瓦x2', '阵营', '每上阵一名魏国武将，全军伤害减免+2%'],
    ...['史诗', '青釭剑', '攻伐', '全军攻击加成+16%'],
  ]);
  ViewMgr.gInst().closeView('mzRmBag');
  // One hired guest and one own hero without life give exactly one mark of each sort in every list
  // of heroes below. The guest is taken from the first event that has guests.
  client.act((player) => {
    const run = runs.of(player);
    const [guest] = run.events.flatMap(({ guests = [] }) => guests);
    run.rentals.push(guest!);
    run.wounds.push({ rid: player.id, id: maze.heroes.gHeroLs()[0]!.id, hp: 0, hp_max: 100, anger: 0 });
  });
  maze.exeMzUi();
  await client.wait(1000);
  // Reduces a list to its marks for hired and fallen heroes, so that names and levels do not
  // matter to the comparison.
  const marksIn = (view: Scope, list: string) =>
    client.texts(list, view).filter((text) => text === '援助' || text === '已阵亡');
  for (const [button, view, title, use] of [
    ['heroBtn', 'mzHBag', '武将', []],
    ['potionBtn', 'mzCstl', '神秘药水', ['3/1', '使用']],
  ] as const) {
    await client.tap(button, 'mzUi');
    expect([marksIn(view, 'list'), client.texts('useGroup', view)]).toEqual([['援助', '已阵亡'], use]);
    expect(client.texts('titleLabel', view)).toEqual([title]);
    ViewMgr.gInst().closeView(view);
    await client.wait(1000);
  }
  maze.opBtle();
  await client.wait(1000);
  expect(marksIn('embattleUi', 'itemGroup')).toEqual(['援助', '已阵亡']);
  // Realm 0 stands for all realms. The one guest is counted there and again in its own realm, 1.
  expect([0, 1, 2, 3, 4].map((realm) => maze.heroes.gLeaseLs(realm).length)).toEqual([1, 1, 0, 0, 0]);
  for (const hero_data of maze.heroes.gLeaseLs()) {
    // A hired hero can be placed like an own one. The server keeps only the position and the
    // hero's id.
    maze.heroes.sd20216([{ role_id: undefined, pos: 4, hero_data }]);
    client.act((player) => expect(runs.of(player).placed).toEqual([{ pos: 4, id: hero_data.id }]));
  }
  ViewMgr.gInst().closeView('embattleUi');
  await client.tap('potionBtn', 'mzUi');
  await client.tap('useBtn', 'mzCstl');
  await client.tap('okBtn', 'aletNormalUi');
  // The potion has brought the fallen hero back, so only the mark of the hired guest is left.
  expect(marksIn('mzCstl', 'list')).toEqual(['援助']);
  ViewMgr.gInst().closeView('mzCstl');
  await client.wait(1000);
  await client.tap('advanceBtn', 'mzUi');
  await client.tap('buyBtn', 'zhanLingAdvanceUi');
  ViewMgr.gInst().closeExceptPointView('mzUi');
  await client.wait(1000);
  // With the pass advanced, the button to advance it is gone while the one to the pass stays.
  expect([count('mzUi', 'passBtn'), count('mzUi', 'advanceBtn')]).toEqual([1, 0]);
  await client.show('mazeZlUi');
  expect(client.texts('', 'mazeZlUi').slice(0, 3)).toEqual(['经验值:0', '重置时间：27天11小时', '已进阶 神将之证']);
  // After the need come the free award and the two that are paid for.
  expect(client.texts('steps_item1', 'mazeZlUi')).toEqual(['20', '100', '3', '200', '未达成']);
  const dot = vi.spyOn(EpncCtrl.gInst(), 'setModeRed');
  // Twenty gains are enough for the second step too, whose button is tapped next. The dot must
  // light without the pass being opened anew.
  client.act((self) => {
    for (const _ of numbers(1, 20)) earnPassExp(self, true);
  });
  await client.wait(500);
  expect(dot).toHaveBeenLastCalledWith(IType.hscb, true);
  await client.tap('steps_item2_getBtn', 'mazeZlUi');
  // Claiming the second step takes that step alone. The first stays open, so the server lists a
  // single need, that of the step at index 1.
  expect(player.request(20230).count_award.map(({ exp }) => exp)).toEqual([stepsOf(1)[1]?.need]);
  ViewMgr.gInst().closeExceptPointView('mazeZlUi');
  await client.tap('helpBtn', 'mazeZlUi');
  expect(client.texts('', 'stringTips').join()).toContain('未领取的奖励都会清除');
});

test('the grid leads from its mode over an award to its cells, with the rules of each', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  let words = '';
  // Opens the rules, returns the headings and closes them again. A heading is known by its length
  // of exactly four characters, and the full text is left in words for the checks that follow.
  const rules = async () => {
    await client.tap('ruleBtn', GRID);
    const texts = client.texts('', 'eTDescUi');
    const titles = texts.filter((text) => text.length === 4);
    words = texts.join();
    ViewMgr.gInst().closeView('eTDescUi');
    await client.wait(1000);
    return titles;
  };
  openPlace('eightGates');
  await client.wait(1000);
  expect([client.texts('layerLab', GRID), await rules()]).toEqual([['请选择难度'], ['难度说明', '规则说明']]);
  // The difficulty is written on the server and the screen is loaded again. This leads to the
  // second of three stages: choosing the difficulty, choosing the award, and playing the cells.
  // Each has its own rules, with two, two and six headings.
  client.act((player) => assign(gridRuns.of(player), { diff: EMtype.easy }));
  ElrCtrl.gInst().exeMain();
  await client.wait(1000);
  expect(client.texts('awardGroup', GRID)).toEqual([
    ...['选择本层奖励', '3', '5星随机碎片', '选择', '20', '夜明珠', '选择', '80', '进阶丹', '选择'],
    ...['第2层奖励', '4', '28', '110'],
  ]);
  expect(await rules()).toEqual(['奖励说明', '规则说明']);
  await client.tap('item1_pickBtn', GRID);
  await client.tap('okBtn', 'aletNormalUi');
  expect(await rules()).toHaveLength(6);
  for (const rule of ['开放10天，之后商店再保留2天', '每30分钟恢复1枚']) expect(words).toContain(rule);
  expect(client.texts('boxLab', GRID)).toEqual(['本层奇门玉：15/宝箱\n下层奇门玉：18/宝箱\n本层八卦盘：0/4']);
  // A cell is lit if it can be opened now. The icons are read as the digit in the name of the
  // cell's picture, which is the number of its type.
  const lit = () => numbers(1, 20).filter((cell) => count(GRID, `cell${cell}_lightImg`));
  const icons = () =>
    numbers(1, 20).flatMap((cell) => /(\d)\.webp/.exec(pictureOf(GRID, `cell${cell}_iconImg`))?.[1] ?? []);
  expect([lit(), icons()]).toEqual([[1, 2, 3, 4], []]);
  await client.tap('eyeBtn', GRID);
  await client.tap('okBtn', 'aletNormalUi');
  const held: unknown[] = [];
  client.act((player) => held.push(...gridRuns.of(player).cells.map(({ type }) => String(type))));
  // The eye has shown what lies under the four lit cells. The icons must match the types the
  // server holds for them, and no further cell is lit by it.
  expect([lit(), icons()]).toEqual([[1, 2, 3, 4], held.slice(0, 4)]);
  client.act((player) => assign(gridRuns.of(player), { plates: 20 }));
  await client.tap('attrBtn', GRID);
  expect(['countLab', 'baseLab'].map((part) => client.texts(part, 'elrAttr').join())).toEqual([
    '当前拥有八卦盘20个',
    '生命加成+10%　　攻击加成+10%',
  ]);
  // All tiers stand in one label, made of runs. A run with a colour of its own is a tier that has
  // been reached, and with 20 plates there is one.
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
  await client.tap('shopBtn', GRID);
  expect(client.texts('item2', 'elrShop')).toEqual(['招募令', '限购：0/10', '80']);
  // Two wares can be bought at once, the other four name the layer that opens them.
  expect(client.texts('', 'elrShop').filter((text) => text.includes('购'))).toEqual([
    ...['限购：0/10', '限购：0/10', '到达第3层可购', '到达第4层可购', '到达第6层可购', '到达第8层可购'],
  ]);
  for (const [ware, sold] of [
    ['item1', 1],
    ['item1', 2],
    ['item2', 1],
  ] as const) {
    await client.tap(`${ware}_buyGroup`, 'elrShop');
    await client.tap('okBtn', 'shopBatchBuyUi');
    ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
    expect(client.texts(ware, 'elrShop')).toContain(`限购：${sold}/10`);
    // The money shown is compared with the server's after each purchase, so a price that is taken
    // on one side only would be found.
    const { trigrams_money } = player.request(20601);
    expect(client.texts('moneyBar', 'elrShop')).toEqual([String(trigrams_money)]);
  }
  await client.tap('item1_buyGroup', 'elrShop');
  await tapInVain(client, 'elrShop', 'okBtn', 'shopBatchBuyUi');
  await client.show(GRID);
  // The number of rows is the number of layers, so this is the highest one. There is no next layer
  // to announce, and the box line says so.
  client.command(`设八卦层数 ${gridLayers.rows().length}`);
  await client.wait(1000);
  expect(client.texts('nextGroup', GRID)).toEqual([]);
  await client.tap('item1_pickBtn', GRID);
  await client.tap('okBtn', 'aletNormalUi');
  expect(client.texts('boxLab', GRID)).toEqual(['本层奇门玉：42/宝箱\n下层奇门玉：无\n已到达最高层']);
  expect(['plateLab', 'eyeLab'].flatMap((part) => client.texts(part, GRID))).toEqual(['20', '0']);
  await client.tap('bandsBtn', GRID);
  expect(client.texts('', 'rankRwUi')).toContain('未上榜');
  const bands = player.request(20611);
  // The own rank is sent as a message with the rest of the board unchanged. The rewards for rank 7
  // have to appear in the view that is already open.
  client.act((self) => self.send(20611, { ...bands, my_rank: 7 }));
  await client.wait(500);
  expect(client.texts('myRewards', 'rankRwUi')).toEqual(['400', '200']);
  expect(icons()).toEqual([]);
  ViewMgr.gInst().closeExceptPointView(GRID);
  await client.tap('rankBtn', GRID);
  const ranking = player.request(20610);
  client.act((self) => self.send(20610, { ...ranking, my_rank: 7, my_layer: 4 }));
  await client.wait(500);
  expect(client.texts('own', 'elrRank').slice(-1)).toEqual(['4层']);
  const [best] = ranking.rank_list;
  expect(client.texts('list_item1', 'elrRank').slice(-2)).toEqual(['已通关层数', String(best?.layer)]);
  ViewMgr.gInst().closeExceptPointView(GRID);
  const { open, ended } = OpenState;
  // With too little jade for anything, the shop is not worth a visit.
  for (const [is_activity_open, told, change] of [
    [open, /^0 剩余时间/, {}],
    [ended, /^1 已结束/, {}],
    [ended, /^0 已结束/, { trigrams_money: 1 }],
  ] as const) {
    // The first number is the dot on the shop, followed by the remaining time. The same money
    // lights the dot only after the activity has ended, and a money of 1 does not light it even
    // then.
    const state = player.request(20601);
    client.act((self) => self.send(20601, { ...state, ...change, is_activity_open }));
    await client.wait(500);
    expect([count(GRID, 'shopRed'), ...client.texts('timeLab', GRID)].join(' ')).toMatch(told);
  }
});

test('the grid is played in the mode that is chosen, and its reset deals the layer anew', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  ElrCtrl.gInst().opMain();
  await client.wait(500);
  // Both the choice of a mode and the reset ask for consent, so a tap on the button alone changes
  // nothing yet.
  const agreeTo = async (button: string) => {
    await client.tap(button, 'elrMain');
    await client.tap('okBtn', 'aletNormalUi');
  };
  await agreeTo('hardBtn');
  const [, name] = client.texts('options_item2', 'elrMain');
  await client.tap('item2_pickBtn', 'elrMain');
  expect(client.texts('', 'aletNormalUi').join()).toContain(`选择${name}作为`);
  await client.tap('okBtn', 'aletNormalUi');
  // A guard that an eye has shown is yet to be found.
  const state = player.request(20601);
  // The guard is known but its cell is closed, so the tap must ask to open the cell instead of
  // showing the fight. The request is swallowed, and the server's layer stays as it was.
  const seen = { index: 1, event_type: EEtype.guard, status: EGtype.revealed };
  client.act((self) => self.send(20601, { ...state, event_list: [{ ...state.event_list[0]!, ...seen }] }));
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('cell1', 'elrMain');
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(20605, { index: 1, op_type: EOtype.open });
  let guard = 0;
  client.act((self) => {
    const { cells } = gridRuns.of(self);
    // The position in the list counts from 0 while cells and requests count from 1, hence guard +
    // 1 in what follows.
    guard = cells.findIndex(({ type }) => type === EEtype.guard);
    assign(cells[guard], { isOpened: true });
  });
  ElrCtrl.gInst().exeMain();
  await client.wait(500);
  // One that has been found waits until it is beaten.
  await client.tap(`cell${guard + 1}`, 'elrMain');
  const { enemy_hero_list, award_list } = player.request(20608, { index: guard + 1 });
  expect(client.texts('lineUp', 'elrFight')).toEqual([
    ...enemy_hero_list.flatMap(({ lev, name }) => [`Lv.${lev}`, name]),
    ...['战胜奖励', ...award_list.map(({ num }) => String(num))],
  ]);
  ViewMgr.gInst().closeView('elrFight');
  await client.wait(1000);
  await agreeTo('resetBtn');
  expect(client.texts('layerLab', 'elrMain')).toEqual(['困难模式 第1层']);
  // The reset keeps the hard mode that was chosen at the beginning, and leaves no cell open.
  const { diff, cells } = player.act((self) => gridRuns.of(self));
  expect([diff, cells.some(({ isOpened }) => isOpened)]).toEqual([EMtype.dif, false]);
});

test('whoever is worshipped again has one worship more', async () => {
  const server = new TestServer();
  // Both admirers are on the same server as the player and have worshipped the third place before.
  // The player's own worship is therefore the third.
  for (const name of ['first', 'second']) {
    const admirer = server.enter(name);
    admirer.send(14246);
    admirer.send(14247, { pos: 3 });
  }
  const client = new TestClient(server.enter('veteran'));
  WarlordsCtrl.gInst().openWarMainUi();
  await client.wait(500);
  await client.tap('place3_actionBtn', 'warlordsMainUi');
  expect(client.texts('place3_detailLab', 'warlordsMainUi')).toEqual(['膜拜：3']);
});

test("a floor's weakest pass and the player's own are told apart, and the own one is shared", async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { floors } = DailyDungeonCtrl.gInst();
  const say = vi.spyOn(ChatCtrl.gInst(), 'Send10400');
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord');
  const self_record_id = int64.from(71);
  const minfc_record_id = int64.from(82);
  // The two passes differ in strength and in record, so a card that showed or played the other's
  // would be noticed.
  const passes = { self_fc: 500, self_record_id, minfc_value: 300, minfc_role_name: '甲', minfc_record_id };
  const { id: dungeon_id, pass } = gDgnBase(dailyDungeonType.runningMan)[4]!;
  floors.showRecords({ dungeon_id, ...passes } as FloorRecordInfo);
  await client.wait(500);
  const view = 'runningManChallengeVideoUi';
  const told = () =>
    ['minGroup', 'selfGroup'].map((card) =>
      ['nameLabel', 'powerLabel'].flatMap((part) => client.texts(`${card}_${part}`, view)).join(' '),
    );
  expect(told()).toEqual(['最低战力：甲 战力：300', '我的通关 战力：500']);
  for (const part of ['selfGroup_watchBtn', 'minGroup_watchBtn', 'shareBtn', 'channel2']) await client.tap(part, view);
  // The own pass was tapped first and the weakest second, and each button must play its own
  // record.
  expect(watch.mock.calls).toEqual([[self_record_id], [minfc_record_id]]);
  // The token in the chat holds the kind of share, the player's name, the number of the floor and
  // the id of the own record.
  expect(say).toHaveBeenCalledWith(ChatChannel.Guild, `{share_running,veteran,${pass},71}`);
  const [floor] = gDgnBase(dailyDungeonType.singCamp_shu);
  // The first share has left its notice of success. It is cleared here, as the check below is that
  // a refused message brings no such notice.
  ViewMgr.gInst().closeTips();
  say.mockReturnValueOnce(false);
  floors.shareVideo({ dungeon_id: floor?.id, ...passes } as FloorRecordInfo, ChatChannel.World);
  expect(say).toHaveBeenCalledWith(ChatChannel.World, '{share_singcamp_shu,veteran,1,71}');
  // It was sent too soon after the last.
  expect(client.texts()).not.toContain('分享成功');
  ViewMgr.gInst().closeAllView();
  // Who has not passed it has nothing to share.
  floors.showRecords({ dungeon_id, ...passes, self_record_id: int64.from(0) } as FloorRecordInfo);
  await client.wait(500);
  expect([told()[1], count(view, 'shareBtn')]).toEqual(['', 0]);
});

test('the endless trial tells how far the next reward is, and what the rank will bring', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player, '设试炼关数 3');
  ETCtrl.gInst().opLessUi();
  await client.wait(500);
  const { self_rank } = player.request(15001, { type: RankType.endlessTrial, page: 1, num: 1 });
  // The next reward lies at floor 5, and with 3 floors passed 2 are missing.
  expect(client.texts('', 'eTMainUi')).toEqual(expect.arrayContaining([`我的排名：${self_rank}`, '再通2关可领']));
  expect(client.texts('myRewards', 'eTMainUi')).toEqual(['30', '10']);
  client.command('设试炼关数 12');
  ETCtrl.gInst().askState();
  await client.wait(500);
  // With 12 floors passed the rewards of floors 5 and 10 are both due. Each tap claims one, the
  // lower first.
  for (const _ of [1, 2]) await client.tap('getBtn', 'eTMainUi');
  expect(player.request(11030, { sign: 1 }).first_award_ids.map(({ id }) => id)).toEqual([5, 10]);
});

test('the board of the secret realms counts their points, and names the reward of the rank', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  player.act((self) => realmBoard.set(self, 22));
  const { realms } = DailyDungeonCtrl.gInst();
  realms.openFaRaUi();
  await client.wait(500);
  expect(client.texts('own', 'faRankUi')).toContain('22');
  expect(client.texts('list_item2', 'faRankUi')).toContain('20');
  realms.openFaAwaUi();
  await client.wait(500);
  expect(client.texts('myRewards', 'rankRwUi')).toEqual(['160', '400']);
});

test('the mine is dug with the shovel that is chosen', async () => {
  const kinds = shovels.rows().map(({ shovel_id }) => shovel_id);
  const player = new TestServer().enter();
  // One shovel of each kind is in the bag, so the choice is free and the second kind can be picked
  // over the first.
  const client = new TestClient(player, '设等级 125', ...kinds.map((kind) => `获得物品 ${kind} 1`));
  YsEctCtrl.gInst().opYsEct();
  await client.wait(500);
  await client.tap('gp2_gpTch', 'ysEctUi');
  await client.tap('c1', 'ysEctKcUi');
  const marked = ['c0', 'c1', 'c2', 'c3'].filter((kind) => count('ysEctKcUi', `${kind}_selectImg`));
  expect([marked, client.texts('timeLab', 'ysEctKcUi')]).toEqual([['c1'], ['开采耗时：4小时']]);
  expect(client.texts('outputs', 'ysEctKcUi').slice(0, 4)).toEqual(['生命琢玉', '攻击琢玉', '增伤琢玉', '减伤琢玉']);
  expect(client.texts('c1', 'ysEctKcUi')).toEqual(['1', '精铁矿铲']);
  await client.tap('guideBtn', 'ysEctKcUi');
  // The list has one entry for each field. Only the second field is dug, with the second shovel,
  // which is what the taps on gp2 and c1 asked for.
  expect(player.request(20101).list.map(({ shovel_id }) => shovel_id)).toEqual([0, kinds[1], 0, 0, 0, 0]);

  client.command(`获得物品 ${RAW_JADE} 18`, '获得非绑铜钱 999999');
  await client.tap('gp3_gpTch', 'ysEctUi');
  await client.tap('combineBtn', 'ysEctKcUi');
  // One fewer than there could be.
  await client.tap('amount_btn2', 'ysCbUi');
  // Three raw jades make one, so 18 would allow 6. One fewer is 5, which needs 15 and leaves the 3
  // that are counted below.
  expect(['needLab', 'countLab', 'price'].flatMap((part) => client.texts(part, 'ysCbUi'))).toEqual([
    '18/15',
    '5',
    '10.0万',
  ]);
  await tapInVain(client, 'ysCbUi', 'okBtn');
  await client.tap('okBtn', 'ysCbUi');
  expect(player.owned(RAW_JADE)).toBe(3);
  await client.show('ysEctUi');
  client.command('清空背包');
  await client.tap('gp3_gpTch', 'ysEctUi');
  // Without a shovel the button leads to the tips for the item instead of starting to dig.
  expect(await client.ways('ysEctKcUi', 'guideBtn')).toEqual(['backpackNormalItemTips']);
});

test('each tier of the hunt has its own wheel and gifts', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 10', '获得物品 1000090 40', '获得非绑元宝 30');
  // Four batches of ten hunts in the second tier use up the 40 tokens. Each hunt brings 10 luck,
  // which gives the 400 shown below.
  for (let count = 0; count < 4; count++) player.send(30602, { type: 2, num_type: 2 });
  player.inbox = [];
  XunBCtrl.gInst().showTreasureView(1);
  await client.wait(500);
  const dots = () => ['tabs_tab1_redDot', 'tabs_tab2_redDot'].map((dot) => count('treasureUi', dot));
  // A box that has been won and is empty is drawn grey, which is a colour matrix on its picture.
  // The wheel is full again after the refresh, and the count falls to 0.
  const greyBoxes = () =>
    numbers(1, BOXES).filter((box) => find({ scope: 'treasureUi', path: `wheel_item${box}` })?.colorMatrix).length;
  expect([dots(), client.texts('luckLab', 'treasureUi'), greyBoxes() > 0]).toEqual([[0, 1], ['幸运值：\n400'], true]);
  expect(numbers(1, 5).map((box) => client.texts(`box${box}`, 'treasureUi').join(' '))).toEqual([
    ...['3 200', '400', '50 600', '2 800', '1000'],
  ]);
  const { record_list } = player.request(30601);
  // The server's list of records is turned round, since the label begins with the other end. Each
  // line ends with the name of what was won.
  const latest = record_list.map(({ base_id }) => itemConfigs.row(base_id)?.name).reverse();
  const lines = client.texts('recordLab', 'treasureUi').join().split('\n');
  expect(lines.map((line) => line.split(' ').at(-1))).toEqual(latest);
  expect(client.texts('refreshBtn', 'treasureUi')).toEqual(['免费刷新']);
  for (const button of ['refreshBtn', 'box2']) await tapInVain(client, 'treasureUi', button);
  await client.tap('refreshBtn', 'treasureUi');
  await client.wait(1500);
  const wheels = player.request(30601).treasure_list.map(({ type, item_list }) => [type, item_list]);
  // Both tiers are compared with the server, so a refresh of one that touched the other's boxes
  // would show.
  expect([1, 2].map((tier) => [tier, XunBCtrl.gInst().infoOf(tier)?.boxes])).toEqual(wheels);
  expect([greyBoxes(), client.texts('refreshBtn', 'treasureUi')]).toEqual([0, ['刷新']]);
  const button = vi.spyOn(CityCtrl.gInst(), 'setAcivityBtnRed');
  // A luck of 400 is enough for the gifts at 200 and at 400. The dot stays while one of them is
  // unclaimed and goes with the second.
  for (const [box, left] of [
    ['box2', 1],
    ['box1', 0],
  ] as const) {
    await client.tap(box, 'treasureUi');
    ViewMgr.gInst().closeExceptPointView('treasureUi');
    expect(dots()).toEqual([0, left]);
  }
  expect(button).toHaveBeenLastCalledWith(EActivityId.luckyRoulette, false);
  const { left_luck_time, left_advance_time, luck_list } = player.request(30601);
  // The time of the first tier is 0 and that of the second is running. The gifts are listed in the
  // order in which they were claimed, box 2 before box 1.
  expect([left_luck_time, Math.sign(left_advance_time), luck_list]).toEqual([0, 1, [{ luck_id: 7 }, { luck_id: 6 }]]);
  expect(ViewMgr.gInst().viewIsVisible('treasureUi')).toBe(true);

  // The needle stops on what has been won, wherever it stood before.
  client.command('获得物品 1000090 2');
  const won: number[] = [];
  XunBCtrl.gInst().model.on('EVT4', (box) => won.push(box));
  const middleOf = (path: string) => {
    const { x, y, width, height } = find({ scope: 'treasureUi', path })!.getGlobalBounds();
    return [x + width / 2, y + height / 2].map(Math.round).join();
  };
  for (let hunts = 0; hunts < 2; hunts++) {
    await client.tap('once_btn', 'treasureUi');
    // The wheel turns for a time that is not fixed, so the test looks every 100 ms for the reward
    // to open, and gives up after 80 looks.
    for (let wait = 0; wait < 80 && !ViewMgr.gInst().viewIsVisible('backpackGetAwardTipsUi'); wait++)
      await client.wait(100);
    const place =
      XunBCtrl.gInst()
        .infoOf(2)
        ?.boxes.findIndex(({ box_index }) => box_index === won.at(-1)) ?? 0;
    // The place counts from 0 and the items of the wheel from 1. Centres are compared, rounded to
    // whole pixels, because the needle and a box differ in size.
    expect(middleOf('wheel_selectImg')).toBe(middleOf(`wheel_item${place + 1}`));
    ViewMgr.gInst().closeExceptPointView('treasureUi');
    await client.wait(1500);
  }
  // Two more hunts have raised the luck from 400 to 420. An answer with nothing in it must not set
  // it back to 0.
  client.act((self) => self.send(30602, { ...blank(30602), type: 2 }));
  expect(client.texts('luckLab', 'treasureUi')).toEqual(['幸运值：\n420']);
  // A rare box is empty once it is won.
  const state = player.request(30601);
  // With is_reward at 0 the rare boxes can no longer be won, so the common ones must share the
  // full 100%.
  for (const box of state.treasure_list.flatMap(({ item_list }) => item_list)) box.is_reward = 0;
  client.act((self) => self.send(30601, state));
  await client.tap('oddsBtn', 'treasureUi');
  expect(client.texts('', 'oddsUi')).toContain('常见（100%）');
  ViewMgr.gInst().closeExceptPointView('treasureUi');
  await client.tap({ path: 'tabs', text: '普通寻宝' }, 'treasureUi');
  // The first tier has a batch of 15 and its own luck, still at 0 after all hunts in the second.
  expect([client.texts('batch_btn', 'treasureUi'), client.texts('luckLab', 'treasureUi')]).toEqual([
    ['寻宝15次'],
    ['幸运值：\n0'],
  ]);
  await client.tap('batch_btn', 'treasureUi');
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(30602, { type: 1, num_type: 2 });
  expect(await client.ways('treasureUi', 'shopBtn', 'helpBtn')).toEqual(['shopUi', 'stringTips']);
});

test('the adventure hub opens its modes by level, and marks those where something waits', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 125');
  // Tells for each mode its texts and, as the last number, whether it has a dot.
  const items = () =>
    ['item1', 'item2', 'item3', 'item4'].map((item) =>
      [...client.texts(item, 'relicsAdvUi'), count('relicsAdvUi', `${item}_red`)].join(' '),
    );
  // The building has its dot from the login on.
  expect(DailyDungeonCtrl.gInst().realms.gFaRP()).toBe(true);
  openPlace('adventure');
  await client.wait(1000);
  const building = vi.spyOn(CityCtrl.gInst(), 'setFuncBtnRed');
  RelicsAdvCtrl.gInst().checkRed();
  expect(building).toHaveBeenLastCalledWith(EFuncType.adventure, true);
  const tomb = '每2天重置 1';
  const realms = '每日0点重置 1';
  expect(items()).toEqual([tomb, realms, '全天开启 0', '每天0点重置 角色140级开启 0']);
  // At level 125 the fourth mode, which asks for 140, must not open.
  expect(await client.ways('relicsAdvUi', 'item4_itemGroup')).toEqual([]);
  client.command('设等级 140', `获得物品 ${shovels.rows()[0]?.shovel_id} 1`);
  RelicsAdvCtrl.gInst().checkRed();
  expect(items()).toEqual([tomb, realms, '全天开启 1', '每天0点重置 1']);
  // Nothing is left to do in either.
  const mine = player.request(20101);
  // Both states are taken before the first message is sent. Each message then changes one mode
  // only, so its dot goes while that of the other stays.
  const dice = player.request(20501);
  client.act((self) => self.send(20101, { ...mine, list: [] }));
  expect(items()).toEqual([tomb, realms, '全天开启 0', '每天0点重置 1']);
  client.act((self) => self.send(20501, { ...dice, left_free_times: 0 }));
  expect(items()).toEqual([tomb, realms, '全天开启 0', '每天0点重置 0']);
  const buttons = ['item1_itemGroup', 'item2_itemGroup', 'item3_itemGroup', 'item4_itemGroup'];
  const ways = ['adventureHeroMainUi', 'faMainUi', 'ysEctUi', 'diceUi'];
  expect(await client.ways('relicsAdvUi', ...buttons)).toEqual(ways);
});

test('the fields of the mine tell what can be done with them', async () => {
  const view = 'ysEctUi';
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 125');
  /** What each says, whether it has a sign, and whether that has a dot. */
  const fields = () =>
    ['gp1', 'gp2', 'gp3', 'gp5'].map((field) => {
      // The running time of a dig is replaced by dots, as it changes with every second of waiting.
      const texts = client.texts(field, view).map((text) => text.replace(/^0\d:\d\d:\d\d$/, '...'));
      return [...texts, count(view, `${field}_sign`), count(view, `${field}_imgRed`)].join(' ');
    });
  openPlace('jadeMine');
  await client.wait(1000);
  expect(fields()).toEqual(['空闲 1 1', '空闲 1 1', '空闲 1 1', '特权矿脉 0 0']);
  expect(areGrey(view, 'allBtn')).toEqual([true]);
  const [{ shovel_id } = { shovel_id: 0 }] = shovels.rows();
  // Fields 1 and 2 are both dug, and the free haste finishes the second at once. Emptying the bag
  // afterwards leaves no shovel for field 3, which loses its sign and its dot.
  for (const id of [1, 2]) player.send(20102, { shovel_id, id });
  player.send(20103, { id: 2 });
  client.command('清空背包');
  YsEctCtrl.gInst().exeYsEct();
  await client.wait(1000);
  expect(fields()).toEqual(['... 1 0', '开采完成 1 1', '空闲 0 0', '特权矿脉 0 0']);
  // There is now something to collect, so the button for all fields is no longer grey.
  expect([areGrey(view, 'allBtn'), count(view, 'gp2_jade')]).toEqual([[false], 1]);
  expect(client.texts('privilegeLab', view)).toEqual(['激活开采特权，多开两处矿脉']);
  client.command('激活特权 75');
  await client.wait(1000);
  expect(fields().at(-1)).toBe('空闲 0 0');
  expect(client.texts('privilegeLab', view).join()).toMatch(/^剩余时间：29天/);
  const ways = ['eTDescUi', 'rechargeHallUi', 'ysEctZlUi'];
  expect(await client.ways(view, 'ruleBtn', 'privilegedBtn', 'passBtn')).toEqual(ways);
  const passes = () => [count(view, 'passBtn'), count(view, 'advancedBtn')];
  expect(passes()).toEqual([1, 0]);
  client.command('模拟后台充值 1303');
  await client.wait(1000);
  // The advanced pass has taken the place of the ordinary button, and has no dot while no step is
  // reached.
  expect([passes(), count(view, 'advancedBtn_redDot')]).toEqual([[0, 1], 0]);
  // The shovel is meant for field 2: once its jade is collected it can be dug again and has its
  // dot back. Collecting has also brought the pass enough to light its button.
  client.command(`获得物品 ${shovel_id} 1`);
  ViewMgr.gInst().closeExceptPointView(view);
  await client.tap('allBtn', view);
  ViewMgr.gInst().closeExceptPointView(view);
  expect([fields()[1], count(view, 'gp2_jade')]).toEqual(['空闲 1 1', 0]);
  expect(count(view, 'advancedBtn_redDot')).toBe(1);
  await client.show('ysEctZlUi');
  expect(client.texts('', 'ysEctZlUi').slice(0, 3)).toEqual(['经验值:5', '活动剩余：27天11小时', '已进阶 天工之证']);
  await client.show(view);
  // The free haste has been used.
  client.command('获得非绑元宝 500');
  player.send(20102, { shovel_id, id: 2 });
  YsEctCtrl.gInst().exeYsEct();
  await client.wait(1000);
  await client.tap('gp2_gpTch', view);
  expect(client.texts('', 'aletNormalUi').join()).toContain('还需1小时59分钟开采完成，是否花费20元宝');
  await client.tap('okBtn', 'aletNormalUi');
  // Paying finishes the dig but does not collect it. Another tap on the field does that.
  expect(fields().slice(0, 2)).toEqual(['... 1 0', '开采完成 1 1']);
  await client.tap('gp2_gpTch', view);
  await client.wait(2000);
  expect(fields().slice(0, 2)).toEqual(['... 1 0', '空闲 1 1']);
  const [first, second] = passStepsOf(1).map(({ need }) => need);
  await client.show('ysEctZlUi');
  // The first step is already claimed in both its parts, and the count just reaches the second.
  // The request names a step by its need, not by its position.
  const count_award = [{ count: first ?? 0, is_reward: 1, is_adv_reward: 1 }];
  const pass = { ...player.request(20110), count: second ?? 0, count_award };
  client.act((self) => self.send(20110, pass));
  await client.tap('item2_getBtn', 'ysEctZlUi');
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(20112, { count: second });
});

test('who is away goes last in the choice for another dispatch', async () => {
  const recruits = [205040, 305020].map((kind) => `激活武将 ${kind}`);
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 12', ...recruits);
  // All heroes here are at level 1, and dropping that text leaves the names in the order of the
  // list.
  const heroes = () => client.texts('heroList', 'travelDispatchUi').filter((text) => text !== 'Lv.1');
  await client.show('travelPrivilegeUi');
  expect(client.texts('privilege1', 'travelPrivilegeUi')).toEqual(['游历特权', '（未激活）', '游历每日多2次免费刷新']);
  expect(client.texts('privilege2_descLab', 'travelPrivilegeUi')).toEqual(['每次刷新必有紫色或更好的游历']);
  await client.show('travelUi');
  expect(await client.ways('travelUi', 'helpBtn', 'tequanBtn')).toEqual(['stringTips', 'travelPrivilegeUi']);
  await client.tap('item1_excuteGroup', 'travelUi');
  expect(heroes()).toEqual(['赵云', '张飞', '周瑜']);
  const { conditions = [] } = TravelCtrl.gInst().travelInfo?.events[0] ?? {};
  const stars = conditions.flatMap(({ star }) => (star > 0 ? String(star) : []));
  expect([stars.length > 0, client.texts('starLab', 'travelDispatchUi')]).toEqual([true, stars]);
  const offered = TravelCtrl.gInst().travelInfo?.events ?? [];
  const rarities = offered.map(({ rarity }) => `yl_pic_pinzhi${rarity.rare_id}`);
  expect([pictures('travelUi', 'rareImg'), count('travelUi', 'emptyLab')]).toEqual([rarities, 0]);
  const errand = [String(offered[0]?.reward?.num), offered[0]?.name];
  expect(['award', 'nameLab'].flatMap((part) => client.texts(part, 'travelDispatchUi'))).toEqual(errand);
  expect(client.texts('travelList_item1', 'travelUi').slice(0, 2)).toEqual(errand);
  expect(client.texts('refreshCost', 'travelUi')).toEqual([]);
  const places = ['head1', 'head2', 'head3', 'head4'].filter((head) => count('travelDispatchUi', head));
  expect(places).toEqual(['head1', 'head2']);
  for (const card of [1, 2, 3]) await client.tap(`heroList_item${card}`, 'travelDispatchUi');
  // The errand has two places, so the third card that was tapped is not marked.
  expect(count('travelDispatchUi', 'heroList_gouGroup')).toBe(2);
  await client.tap('oneKeyBtn', 'travelDispatchUi');
  await client.tap('excuteBtn', 'travelDispatchUi');
  const prices = () => [...client.texts('item1_price', 'travelUi'), ...client.texts('item2_cost', 'travelUi')];
  expect(prices()).toEqual(['20', '2000']);
  // The last hour is free, and an activity makes each event cheaper.
  const state = player.request(30201);
  // An hour less brings the running errand into its last hour. One that has not been sent out has
  // a finish_time of 0, which must not fall below 0.
  const event_list = state.event_list.map((event) => ({
    ...event,
    finish_time: Math.max(0, event.finish_time - HOUR),
  }));
  client.act((self) => self.send(30201, { ...state, event_list, is_activity_open: 1 }));
  // The haste for the first errand costs nothing now, and the activity takes a tenth off the 2000
  // of the second.
  expect(prices()).toEqual(['0', '1800']);
  await client.tap('item2_excuteGroup', 'travelUi');
  expect(heroes()).toEqual(['赵云', '周瑜', '张飞', '派遣中']);
  const chosen = async (part: string) => {
    await client.tap(part, 'travelDispatchUi');
    return [1, 2, 3].filter((card) => count('travelDispatchUi', `heroList_item${card}_gouGroup`));
  };
  // Whoever comes next takes the first free place.
  const taps = ['heroList_item3', 'heroList_item1', 'heroList_item2', 'head1', 'heroList_item1', 'head2'];
  const marks: number[][] = [];
  for (const part of taps) marks.push(await chosen(part));
  // Card 3 is away and cannot be chosen. After both places are filled, head 1 frees the first, and
  // card 1 takes it again. That it did so is seen at the end: head 2 sends away card 2 and leaves
  // card 1.
  expect(marks).toEqual([[], [1], [1, 2], [2], [1, 2], [1]]);
  await client.tap('realms_item3', 'travelDispatchUi');
  expect(heroes()).toEqual(['周瑜']);
  client.command('激活武将 204010');
  await client.tap('realms_item2', 'travelDispatchUi');
  expect(heroes()).toEqual(['赵云', '魏延', '张飞', '派遣中']);
  const titles = client.texts('item2', 'travelUi');
  // The errand is found by the name on the screen, so the check does not depend on the screen and
  // the message having the same order.
  const { id } = TravelCtrl.gInst().travelInfo?.events.find(({ name }) => titles.includes(name)) ?? {};
  const [chosenHero] = HeroCtrl.gInst().getHeroDataByRealm(2);
  await client.tap('excuteBtn', 'travelDispatchUi');
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(30202, { id, hero_id_list: [{ id: chosenHero?.id }] });
  // One hero does not meet the conditions, and the choice stays open.
  expect(ViewMgr.gInst().viewIsVisible('travelDispatchUi')).toBe(true);
  // Answers the dispatch as if the errand had been accepted, with its end an hour ahead, because
  // the server has refused a single hero. A further tap then asks for haste instead of opening the
  // choice.
  const left = { ...DONE, id: id ?? 0, finish_time: player.act(({ world }) => world.now) + HOUR, hero_id_list: [] };
  client.act((self) => self.send(30202, left));
  await client.wait(3000, 100);
  await client.tap('item2_excuteGroup', 'travelUi');
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(30203, { id });
  client.command('获得非绑元宝 500');
  const isHome = () => client.texts('', 'travelUi').includes('已平安归来');
  const dot = vi.spyOn(HangupCtrl.gInst(), 'setTravelRed');
  const seen: unknown[] = [];
  // The first tap pays for the haste and brings the heroes home, which lights the dot. Collecting
  // the reward puts it out again.
  for (const part of ['item1_excuteGroup', 'getBtn']) {
    await client.tap(part, 'travelUi');
    ViewMgr.gInst().closeExceptPointView('travelUi');
    seen.push([isHome(), dot.mock.lastCall]);
  }
  expect(seen).toEqual([
    [true, [true]],
    [false, [false]],
  ]);
  // An epic errand is not refreshed away unasked.
  const { base_id = 0 } = travelEvents.rows().find(({ rare_id }) => rare_id === Rarity.epic) ?? {};
  const epic = event_list.slice(0, 1).map((event) => ({ ...event, base_id, finish_time: 0 }));
  client.act((self) => self.send(30201, { ...state, event_list: epic }));
  expect(await client.ways('travelUi', 'refreshBtn')).toEqual(['aletNormalUi']);
  // Whoever waits sees them come home.
  const finish_time = NetMgr.gInst().getTime() + 2;
  // The errand ends two seconds from now. No further message is sent, so the screen has to notice
  // by its own clock that they are home.
  client.act((self) => self.send(30201, { ...state, event_list: epic.map((event) => ({ ...event, finish_time })) }));
  const wasHome = isHome();
  await client.wait(4000);
  expect([wasHome, isHome()]).toEqual([false, true]);
});

// The columns are the round, the yuan recharged, the result, the reset button's text with its dot,
// and a hint if there is one. Round 2 of 3 can be followed by another after a recharge, round 3
// cannot.
test.each([
  [2, 0, '本轮云游完成', '重置地图 0', '今日充值任意金额，即可重置地图'],
  [2, 6, '本轮云游完成', '重置地图 1'],
  [3, 6, '今日3轮云游已全部完成', ' 0'],
])('at the end of round %d of the dice, with %d yuan recharged', async (round, yuan, result, reset, ...hint) => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const goal = { index: 30, percent: 100, left_free_times: 0, buy_times: 0, is_show: 1, maze_id: 2 };
  await client.show('diceUi');
  client.act((player) => {
    player.role.every_day_charge = yuan;
    player.send(20501, { ...goal, round, max_round: 3, treasure_list: [] });
  });
  // The amount is set on the client as well, which is then told that it has changed. Without this
  // the screen would still judge by the old sum.
  RoleCtrl.gInst().getRoleInfo()!.every_day_charge = yuan;
  DiceCtrl.gInst().rechargeChange();
  await client.wait(2000);
  expect([client.texts('resetBtn', 'diceUi').join(), count('diceUi', 'resetBtn_redDot')].join(' ')).toBe(reset);
  expect(DiceCtrl.gInst().getRed()).toBe(round === 2 && yuan > 0);
  expect(count('diceUi', 'hintLab')).toBe(hint.length);
  await client.tap('cp21', 'diceUi');
  expect(client.texts()).toContain('已走到终点');
  ViewMgr.gInst().showView('dGOverUi')?.show(3, []);
  await client.wait(500);
  expect([client.texts('resultLab', 'dGOverUi'), client.texts('hintLab', 'dGOverUi')]).toEqual([[result], hint]);
  expect(client.texts('resetBtn', 'dGOverUi')).toEqual([round === 3 ? '结束云游' : '重置地图']);
  // Earlier requests are forgotten, so what is checked next was sent by this tap.
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await client.tap('resetBtn', 'dGOverUi');
  expect(vi.mocked(NetMgr.gInst().sendMsg).mock.calls.some(([id]) => id === 20503)).toBe(round === 2 && yuan > 0);
  // The recharge hall opens in just the case that has a hint, where the reset still lacks a
  // recharge.
  expect(ViewMgr.gInst().viewIsVisible('rechargeHallUi')).toBe(hint.length > 0);
});

test('what lies on the way of the dice is gone once it is reached', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show('diceUi');
  const map = 2;
  const treasures = cellsOf(map).flatMap(({ type, ground }) => (type === CellKind.plain ? [] : ground));
  // The player is put on the second treasure. The first and the second are therefore gone, and
  // those further on must still be seen.
  const [, second = 0, ...left] = treasures;
  const state = { percent: 50, left_free_times: 2, buy_times: 0, is_show: 0, round: 1, max_round: 3 };
  client.act((player) => player.send(20501, { ...state, maze_id: map, index: second, treasure_list: [] }));
  await client.wait(100);
  expect(treasures.filter((ground) => count('diceUi', `cell${ground}_box`))).toEqual(left);
  await client.tap('awardBtn', 'diceUi');
  // What lies at the goals comes first.
  expect(client.texts('rewards', 'diceRwardUi')[0]).toBe('相马宝匣');
  ViewMgr.gInst().showView('dBuyUi')?.show(1, 3);
  await client.wait(500);
  expect(client.texts('price', 'dBuyUi')).toEqual(['60']);
  ViewMgr.gInst().closeExceptPointView('diceUi');

  const standing = { ...state, maze_id: map, index: second, treasure_list: [] };
  const price = async (left_free_times: number, buy_times: number) => {
    client.act((player) => player.send(20501, { ...standing, left_free_times, buy_times }));
    await client.wait(100);
    return client.texts('cost', 'diceUi');
  };
  // A free roll shows no cost. With none left the label appears, and it reads '500/1' after four
  // purchases and '500/2' after five.
  expect([await price(1, 0), await price(0, 4)]).toEqual([[], ['500/1']]);
  client.act((player) => player.send(20502, blank(20502)));
  // An answer with nothing in it must not start a move, nor replace the purchases already counted.
  expect([DiceCtrl.gInst().isMoving, client.texts('cost', 'diceUi')]).toEqual([false, ['500/1']]);
  const roll = { ...DONE, index: second, percent: 50, left_free_times: 0, buy_times: 5, is_show: 0, point: 1 };
  const found = (num: number) => ({ reward_list: [], acc_list: [{ base_id: 2, num }] });
  client.act((player) => player.send(20502, { ...roll, ...found(5) }));
  await client.wait(3000);
  const lying = ['起点', '30', '5', '50', '3', '终点'];
  const told = ['蜀道秋风', '今日轮次：1/3 完成进度：50%', '奖励', '云游天下', '500/2', '掷骰'];
  expect(client.texts('', 'diceUi')).toEqual([...lying, ...told]);
  expect(await price(1, 0)).toEqual([]);
  // The roll follows the purchase that it lacked.
  client.command('获得非绑元宝 500');
  ViewMgr.gInst().showView('dBuyUi')?.show(1, 3);
  await client.wait(500);
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await client.tap('okBtn', 'dBuyUi');
  // Agreeing to buy sends the purchase first and the roll right after it, in this order, without a
  // second tap on the dice.
  expect(vi.mocked(NetMgr.gInst().sendMsg).mock.calls.map(([id]) => id)).toEqual([12101, 20502]);
  ViewMgr.gInst().closeExceptPointView('diceUi');
  // At the end stands what the whole round has given.
  client.act((player) => player.send(20502, { ...roll, ...found(8), percent: 100, is_show: 1 }));
  await client.wait(3000);
  expect(client.texts('rewards', 'dGOverUi')).toEqual(['元宝', '8']);
});

test.each([
  ['league', passSteps],
  ['maze', stepsOf],
  ['mine', passStepsOf],
])("in its second term the %s's pass lists each step once", (_, steps) => {
  const needs = steps(2).map(({ need }) => need);
  // A set drops repeated needs but keeps their order, so both lists are equal only if no need
  // occurs twice.
  expect(needs).toEqual([...new Set(needs)]);
});

test('the swap token lists whom it takes, or says that there is nobody', async () => {
  // A hero that has grown further is no longer taken.
  const client = new TestClient(new TestServer().enter(), '激活武将 105020', '一键武将 2');
  // The view has either a list or the note that it is empty. Reading both parts gives the one that
  // is there.
  const list = async () => {
    MzCtrl.gInst().swap.opZhdjUi();
    await client.wait(500);
    const texts = [...client.texts('list', 'cngItem'), ...client.texts('empty', 'cngItem')];
    ViewMgr.gInst().closeView('cngItem');
    return texts;
  };
  expect(await list()).toEqual(['没有可置换的武将']);
  client.command('激活武将 105040');
  expect(await list()).toEqual(['Lv.1', '张郃']);
  client.command('激活武将 305020');
  const [, first, , second] = await list();
  // Which hero comes first is left open, hence the sorting. The order found is kept in first and
  // second and used again at the end.
  expect([first, second].sort()).toEqual(['周瑜', '张郃']);
  MzCtrl.gInst().swap.opZhdjUi();
  await client.wait(500);
  for (const row of [1, 2]) {
    await client.tap(`list_item${row}`, 'cngItem');
    // One hero can be chosen at a time. Row 1 gives [1, 0], and row 2 moves the mark to give [0,
    // 1].
    expect([1, 2].map((each) => count('cngItem', `item${each}_gouGroup`))).toEqual([Number(row === 1), row - 1]);
  }
  const [taken, given] = [SGC5, SWAP_RESULTS].map((kinds) => kinds.map((kind) => heroBases.row(kind)?.name).join('/'));
  expect(client.texts('noteLab', 'cngItem').join()).toMatch(RegExp(`五星${taken}置换成${given}中`));
  client.command('获得物品 1000300 1');
  expect(client.texts('cost', 'cngItem')).toEqual(['1/1']);
  await tapInVain(client, 'cngItem', 'useBtn');
  await client.tap('useBtn', 'cngItem');
  await client.wait(1000);
  const [, name = 'nobody'] = client.texts('', 'heroPreviewUi');
  expect(given).toContain(name);
  // Row 2 was chosen last, so that hero has been swapped away, and the one from row 1 is the only
  // one left to take.
  expect(await list()).toEqual(['Lv.1', first]);
});

test("a fight's result says what it has brought, by the kind of fight", async () => {
  const client = new TestClient(new TestServer().enter());
  const ctrl = FightCtrl.gInst();
  const awardsInfo = [{ base_id: 2, num: 5 }];
  const exp = { lv: 7, curExp: 5, maxExp: 90, lastCurExp: 3, lastMaxExp: 0 };
  const closed = vi.spyOn(ctrl.results, 'viewClosed');
  const frame = ['战斗统计', '战斗回放', '点击空白处关闭'];
  const rewards = ['获得奖励', '5', '元宝'];
  const nine = numbers(1, 9).flatMap(() => awardsInfo);
  const lost = ['胜败乃兵家常事，整军再战吧', '招募名将', '培养武将', '锻造装备', '调整阵容'];
  const share = ['世界分享', '军团分享'];
  // biome-ignore format: a table
  const cases: [view: ResultId, tell: () => void, type: number | undefined, ...texts: string[]][] = [
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_SUCCESS_RESULT_EVT', { ...exp, awardsInfo }), Type.test, '7级', '5/90', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_GUILD_DUNGEON_SUCCESS_RESULT_EVT', { awardsInfo, hurt: 77 }), Type.guild, '77', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_HY_BOSS_RESULT_EVT', { awardsInfo: nine, hurt: 78 }), Type.hyBs, '78', '获得奖励', ...nine.flatMap(() => ['5', '元宝'])],
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_EXPEDITION_SUCCESS_RESULT_EVT', { awardsInfo }), Type.expedition, '旗开得胜，敌军望风而逃！', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('FGT0_EVT', { awardsInfo, hurt: 79 }, { cityName: '许昌' }), Type.gldWr, '您挑战了许昌守城将', '79', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('EVT0', { gSc: 11, hDif: 22, cDif: 3 }), Type.test, '获得积分', '11', '当前难度', '22', '难度提升', '3'],
    ['fightSuccessUi', () => ctrl.sendEvent('EVT0', { gSc: 11, hDif: 22, cDif: 0 }), Type.test, '获得积分', '11', '当前难度', '22'],
    ['exchangSuccessUi', () => ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.qiecuo), Type.none, '您成功击溃了对方！', ...share],
    ['exchangSuccessUi', () => ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.guildJg, { value1: 5, value2: 6 }), Type.none, '您挑战了军团BOSS', '造成伤害：5\n获得积分：6'],
    ['exchangSuccessUi', () => ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.guildQd, { value1: 5 }), Type.none, '您成功击溃了对方！', '获得积分：5'],
    ['fightFailUi', () => ctrl.sendEvent('SET_FIGHT_FAIL_TYPE', Type.chanllage), Type.chanllage, ...lost, ...share],
    ['fightFailUi', () => ctrl.sendEvent('SET_FIGHT_FAIL_TYPE', Type.expedition), Type.expedition, ...lost],
    ['fightFailUi', () => ctrl.sendEvent('e1', awardsInfo), Type.test, ...lost, '5'],
  ];
  for (const [view, tell, type, ...texts] of cases) {
    ctrl.showView(view);
    tell();
    await client.wait(3000);
    expect(client.texts('', view)).toEqual([...texts, ...frame]);
    // "胜利" or "失败".
    expect(pictureOf(view, 'winBg2')).toBe(view === 'fightFailUi' ? 'zz_pic_sl4' : 'zz_pic_sl1');
    ViewMgr.gInst().closeView(view);
    // The kind of fight has to reach viewClosed, so a result that shows the right texts but passes
    // on the wrong kind fails here.
    expect(closed.mock.lastCall?.[0]).toBe(type);
  }
  ctrl.showView('fightFailUi');
  await client.wait(1000);
  await client.tap('strongBtn', 'fightFailUi');
  expect(EmbattleCtrl.gInst().embType).toBe(embattleType.base);
  // Of a dungeon the rewards say enough, unless it is lost.
  const lose = vi.spyOn(ctrl.results, 'showFightFailUi').mockReturnValue(undefined);
  // The calls are counted on through both rounds: none after the victory, one after the defeat.
  // The guild's boss below makes it two.
  const told = [true, false].map((won) => {
    afterDungeon({ ctrl, won, skipped: false, isWatched: true });
    return lose.mock.calls.length;
  });
  expect(told).toEqual([0, 1]);
  const type = vi.spyOn(ctrl, 'getFightType').mockReturnValue(Type.guildBossSnatch);
  GldBsCtrl.gInst().outcome = { value1: 0 };
  afterGuildBoss({ ctrl, won: false, skipped: false, isWatched: true });
  expect(lose).toHaveBeenCalledTimes(2);
  type.mockRestore();
  lose.mockRestore();
});

test('the statistics of a fight keep its sides apart', async () => {
  const client = new TestClient(new TestServer().enter());
  const { record } = seededFight(1);
  for (const [at, role] of record.role_list.entries()) role.name = at === 0 ? '甲' : '乙';
  // The anger gained is set to the number of the side, so that the second tab shows at a glance
  // whose figures it lists.
  const statOf = (group: number, total_dmg: number, is_die: number) => {
    const { base_id, name } = record.role_list[group - 1]!.hero_list[0]!;
    const counts = { total_heal: 0, palsy_count: 0, stun_count: 0, silence_count: 0, dec_anger: 9 };
    return { ...counts, group, base_id, name, star: 5, lev: 60, wake_lev: 0, total_dmg, is_die, add_anger: group };
  };
  const six = [300, 250, 200, 150, 100, 50].map((damage) => statOf(1, damage, 0));
  // The hero of the second side comes first in the list. The group must decide where it is shown,
  // not the order.
  FightCtrl.gInst().showFightCountUi({ ...record, hero_stat: [statOf(2, 900, 1), ...six], ga_stat: [] });
  await client.wait(500);
  const side = (name: string) => [
    ...client.texts(`${name}Name`, 'fightCountUi'),
    ...client.texts(`${name}List_hurtLabel`, 'fightCountUi'),
    count('fightCountUi', `${name}List_deadImage`),
    pictureOf('fightCountUi', `${name}List_hurtProcess`),
  ];
  expect([side('left'), side('right')]).toEqual([
    ['甲', '300', '250', '200', '150', '100', '50', 0, 'ui_bar_red'],
    ['乙', '900', 1, 'ui_bar_blue'],
  ]);
  expect(client.texts('tabs', 'fightCountUi')).toEqual(['伤害治疗', '特性效果']);
  await client.tap('tabs_tab2', 'fightCountUi');
  const { name } = record.role_list[1]!.hero_list[0]!;
  // Effects with a count of 0 are left out, so of all the figures only the anger gained and the
  // anger taken are told.
  expect(client.texts('rightList', 'fightCountUi')).toEqual(['60', name, '加怒2点', '减怒9点']);
});

test('a duel is shared with the world or the guild, as the button says', async () => {
  const client = new TestClient(new TestServer().enter());
  // The spy may still hold calls from a test before, which would spoil the comparison of all calls
  // at the end.
  const say = vi.spyOn(ChatCtrl.gInst(), 'Send10400').mockReturnValue(true).mockClear();
  const ctrl = FightCtrl.gInst();
  FriendCtrl.gInst().qieCuoRecordId = int64.from(7);
  ctrl.showView('exchangSuccessUi');
  ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.qiecuo);
  ctrl.sendEvent('SET_FIGHT_EXCHANG_END_EVT', [{ name: '甲' }, { name: '乙' }] as FightRole[]);
  await client.wait(1000);
  for (const text of ['世界分享', '军团分享']) await client.tap({ text }, 'exchangSuccessUi');
  expect(client.texts()).toContain('分享成功');
  // Who has come from the chat of all servers shares it there.
  const { model } = ChatCtrl.gInst();
  const { curChannel } = model;
  ViewMgr.gInst().closeView('exchangSuccessUi');
  // The channel is set for the moment of opening only and put back at once. The view must have
  // noted it by then, as its button for all servers is read later.
  model.curChannel = ChatChannel.MixWorld;
  ctrl.showView('exchangSuccessUi');
  model.curChannel = curChannel;
  ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.qiecuo);
  ctrl.sendEvent('SET_FIGHT_EXCHANG_END_EVT', [{ name: '甲' }, { name: '乙' }] as FightRole[]);
  await client.wait(1000);
  await client.tap({ text: '跨服分享' }, 'exchangSuccessUi');
  const token = '{qiecuo_share,7,甲,乙}';
  const { World, Guild, MixWorld } = ChatChannel;
  // All three shares carry the same token, made of the id of the duel's record and the names of
  // both sides, and they differ only in the channel.
  expect(say.mock.calls).toEqual([World, Guild, MixWorld].map((channel) => [channel, token]));
});
