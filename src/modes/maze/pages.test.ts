/*
 * Drives the maze pages with a test client against a test server and checks the windows, texts,
 * pictures and requests that result. Many steps edit the run on the server inside act, call
 * exeMzUi to bring the map up to date, and wait before they read the screen. Where just the
 * arguments of a call matter, a spy takes the place of the controller method and nothing is sent.
 * The steps of a test build on one another, including the windows that are left open, so their
 * order matters.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { heroBases } from '#heroes/roster/tables';
import { earnPassExp } from '#server/modes/maze/pass';
import { runs } from '#server/modes/maze/run';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { loseNextRequest, requests } from '#test/support/asked';
import { traits } from '#test/support/looks';
import type { Scope } from '#test/support/page/find';
import { count, goodsIn, pictureOf } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen, windowOver } from '#test/support/windows';
import { IType } from '../trials/hub/EpncConst';
import { EpncCtrl } from '../trials/hub/EpncCtrl';
import { EEvtOp, EEvtSt, EEvtTp, SGC5, SWAP_RESULTS } from './MzConst';
import { MzCtrl } from './MzCtrl';
import { choicesFrom, EXIT, PATH, placeOf, START } from './path';
import { stepsOf, typeOf } from './tables';
import { MzNext } from './views/MzNext';

test.each([
  ['normalBtn', false],
  ['hardBtn', true],
])('进入下一层: %s leads on as it says', async (button, isHard) => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  player.send(20201);
  // Puts the run at the end of its layer, with the last event finished and the chest claimed,
  // before the dialog that leads on is opened.
  player.act((self) => {
    const run = runs.of(self);
    assign(run, { isChestClaimed: true });
    assign(run.events.at(-1), { status: EEvtSt.fns });
  });
  await client.open(new MzNext());
  await client.wait(500);
  // Half a second after opening, the hint must have left full opacity, which a hint that is not
  // animated would not do.
  expect(traits('stage', 'hint', 'alpha')[0]).toBeLessThan(0.9);
  await client.tap('stage', button);
  // The check reads the run on the server and not the screen. Both buttons must lead to layer 2
  // and differ in isHard alone.
  expect(player.act((self) => runs.of(self))).toMatchObject({ layer: 2, isHard });
});

const WARNING = '宝藏守卫实力强劲，须一战而胜';

/**
 * The texts that offerOf keeps from a dialog. Names, powers and prices are dropped this way, but
 * so is any button whose text is not in this list, so a new button has to be added here to be
 * noticed.
 */
const MAZE_OFFERS = [WARNING, '选择', '确 定', '前 往', '战 斗', '离开', '救治'];

/** The first place on the path from which `place` can be reached next. */
const placeBefore = (place: number) => PATH.findIndex((_, at) => choicesFrom(at + 1).includes(place)) + 1;

test('单骑救主: an event offers what its turn allows', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const maze = MzCtrl.gInst();
  await client.visit('maze');
  let place = 0;
  // Opens the last event of a type and returns the title and the offers of its dialog, or
  // 'nothing' if the tap opens no window. The turn says where the player stands: 'ahead' is two
  // steps before the event, 'next' is one step before it, and 'chosen' is one step before it with
  // the event already selected. The dialog is closed again so that the next call starts from the
  // map, and the place stays in the outer variable for the steps that follow.
  const offerOf = async (type: number, turn: string) => {
    client.act((player) => {
      const { events } = runs.of(player);
      const event = events.findLast((each) => each.type === type)!;
      place = placeOf(event.index);
      const standing = turn === 'ahead' ? placeBefore(placeBefore(place)) : placeBefore(place);
      // Rewrites the status of all events, so nothing is left over from the call before. No event
      // counts as finished except one at the place where the player stands.
      for (const each of events) each.status = placeOf(each.index) === standing ? EEvtSt.fns : EEvtSt.nSel;
      // Has to come after the loop, which would set this event back to not selected.
      if (turn === 'chosen') event.status = EEvtSt.seled;
    });
    MzCtrl.gInst().exeMzUi();
    await client.wait(1000);
    await client.tap('mzUi', `node${place}`);
    const dialog = windowOver('mzUi');
    if (!dialog) return 'nothing';
    const buttons = client.texts(dialog).filter((text) => MAZE_OFFERS.includes(text));
    const title = client.texts(dialog, 'titleLabel');
    ViewMgr.gInst().closeView(dialog);
    return [...title, ...buttons].join(' ');
  };
  const offers: string[][] = [];
  // The rows come in the order of the values of EEvtTp, and the expected table below relies on it.
  // A new event type needs a row of its own at the same position.
  for (const type of Object.values(EEvtTp))
    offers.push([await offerOf(type, 'ahead'), await offerOf(type, 'next'), await offerOf(type, 'chosen')]);
  // The tavern is the exception in this table. It offers its guests one step before it is chosen,
  // and once chosen it opens no window, while the other types first offer the way there and then
  // their action.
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
  // If the player has closed the formation, a tap on the guard leads to it again.
  maze.oprEvt(PATH[place - 1] ?? 0);
  await client.wait(1000);
  expect(await client.ways('mzStFight', 'fightBtn')).toEqual(['embattleUi']);
  backTo('mzUi');
  // The shop stays until everything is sold.
  await offerOf(EEvtTp.shop, 'chosen');
  // The place was set by the offerOf call just before. Places count from 1, so the event of place
  // 6 is found in PATH[5].
  maze.oprEvt(PATH[place - 1] ?? 0);
  await client.wait(1000);
  const stays: boolean[] = [];
  // Each ware is written as the texts of its row, split at the spaces below. '4星随机碎片 15 9万 6折'
  // stands for four texts in a row, and 置换令 has no discount and so gives two.
  const wares = ['神秘药水 80 8折', '名将令 154 7折', '4星随机碎片 15 9万 6折', '置换令 600'];
  expect(client.texts('mzShop', 'goods')).toEqual(wares.flatMap((ware) => ware.split(' ')));
  for (const ware of ['item2', 'item4', 'item1', 'item3']) {
    // Before each purchase, the number of sold marks must equal the number of wares bought so far.
    expect(count('mzShop', 'yigoumai')).toBe(stays.length);
    const [price = ''] = client.texts('mzShop', `${ware}_priceLabel`);
    await client.tap('mzShop', `${ware}_buyGroup`);
    // The shop shortens large prices and the question does not, so 9万 on the label has to appear
    // as 90000 here.
    expect(client.texts('aletNormalUi').join()).toContain(`花费${price.replace('万', '0000')}`);
    await client.tap('aletNormalUi', 'okBtn');
    // Notes after each purchase whether the shop is still open. It must close by itself after the
    // fourth ware and not before.
    stays.push(isOpen('mzShop'));
  }
  expect(stays).toEqual([true, true, true, false]);
  // The spy swallows the request, so both dialogs can be tried without changing the run. Leaving
  // must send 0 and using must send 1.
  const heal = vi.spyOn(maze, 'sd20215').mockReturnValue(undefined);
  for (const [button, type, words] of [
    ['leaveBtn', EEvtTp.herb, '回复50%生命'],
    ['useBtn', EEvtTp.healer, '救回一名阵亡的武将'],
  ] as const) {
    ViewMgr.gInst().showView('mzHp')?.show(type, 'act');
    await client.wait(500);
    expect(client.texts('mzHp', 'wordsLab').join()).toContain(words);
    await client.tap('mzHp', button);
  }
  expect(heal.mock.calls).toEqual([[0], [1]]);
});

test('选择遗物: of the relics, and of the guests in the tavern, the last choice counts', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const maze = MzCtrl.gInst();
  const take = vi.spyOn(maze, 'sd20212').mockReturnValue(undefined);
  const rent = vi.spyOn(maze, 'sd20202').mockReturnValue(undefined);
  // The dialog gets a made-up choice in which id and index differ. The third card has id 12 and
  // index 3, so the expected 3 shows that the index is sent and not the id.
  ViewMgr.gInst()
    .showView('mzRmSel')
    ?.show([1, 6, 12].map((id, at) => ({ id, index: at + 1, num: 1, selected: 0 })));
  await client.wait(500);
  // The first tap on the button comes before any card is chosen and must send nothing. Then card1
  // is replaced by card3, which leaves a single call in total.
  for (const part of ['okBtn', 'card1', 'card3', 'okBtn']) await client.tap('mzRmSel', part);
  expect(take.mock.calls).toEqual([[3]]);
  await client.visit('maze');
  // The client's own list of events tells where the tavern is, and its index is needed to ask the
  // server for the guests.
  const { index = 0 } = maze.baseDt?.event_list.find((event) => typeOf(event) === EEvtTp.tavern) ?? {};
  const { hero_list } = player.request(20210, { index });
  ViewMgr.gInst().showView('mzPub')?.show(false, 'choose');
  // The guests are handed to the dialog by sending the event directly, with the list that the
  // server has just given.
  maze.sendEvent('EVT8', hero_list);
  await client.wait(500);
  const guests = hero_list.flatMap(({ lev, name, fc }) => [String(lev), name, `战力：${fc}`, '选择']);
  expect(client.texts('mzPub', 'guests')).toEqual(guests);
  const look = vi.spyOn(FriendCtrl.gInst(), 'clickHeroItem').mockReturnValue(undefined);
  // A tap on the head of the second guest must show that hero and choose nobody. Of the two guests
  // picked afterwards, the third one is rented because it was picked last.
  for (const part of ['item2_head', 'item1_pickBtn', 'item3_pickBtn', 'rentBtn']) await client.tap('mzPub', part);
  expect(look.mock.lastCall?.[0]?.id).toBe(hero_list[1]?.id);
  expect(rent.mock.lastCall).toEqual([EEvtOp.lease, hero_list[2]?.id]);
});

test('普通守卫: a guard that has lost heroes faces the player without them', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  await client.visit('maze');
  // PATH counts from 0 and places from 1, so this is the place START + 2. PATH[START], used
  // further down, is the other guard.
  const index = PATH[START + 1] ?? 0;
  MzCtrl.gInst().oprEvt(index);
  await client.wait(500);
  const guard = player.request(20206, { index });
  const { role_name, role_fc } = guard;
  expect(['nameLab', 'powerLab', 'rewards'].map((part) => client.texts('mzStFight', part))).toEqual([
    [role_name],
    [`战力：${role_fc}`],
    ['4000', '12'],
  ]);
  const [first, ...others] = guard.enemy_hero_list;
  // Sends the same guard again with its first hero at 0 hp. The others are unchanged, so the mark
  // for the fallen must appear on the first item and not on the second.
  MzCtrl.gInst().sendEvent('EVT6', { ...guard, enemy_hero_list: [{ ...first!, hp: 0 }, ...others] });
  const fallen = ['item1', 'item2'].map((item) => client.texts('mzStFight', `lineUp_${item}`).includes('已阵亡'));
  expect(fallen).toEqual([true, false]);
  // The player follows a link back to the map and taps another guard. The dialog must not show the data of the previous
  // guard.
  ViewMgr.gInst().followLink(() => MzCtrl.gInst().opMzUi());
  await client.wait(500);
  MzCtrl.gInst().oprEvt(PATH[START] ?? 0);
  // Read without waiting, while the data of the new guard is still on its way. The name and the
  // rewards must be empty at this moment.
  expect(['nameLab', 'rewards'].flatMap((part) => client.texts('mzStFight', part))).toEqual([]);
  MzCtrl.gInst().oprEvt(index);
  await client.wait(500);
  // After a defeat, the question about the wounds is for the cell of that fight, even if the player has tapped another.
  loseNextRequest();
  // The fight is against the guard at index. The taps that follow move on to the other guard
  // before the question about the wounds is answered, and the request must still carry this index.
  MzCtrl.gInst().chanllenge();
  backTo('mzUi');
  MzCtrl.gInst().oprEvt(PATH[START] ?? 0);
  MzCtrl.gInst().altSaveHp();
  await client.wait(1000);
  await client.tap('aletNormalUi', 'okBtn');
  expect(requests()).toHaveBeenLastCalledWith(20207, { index });
  // Losing to the treasure guard raises no question about the wounds. A notice says instead that
  // neither side keeps its hp.
  const treasure = MzCtrl.gInst().baseDt?.event_list.find((event) => typeOf(event) === EEvtTp.treasure);
  MzCtrl.gInst().oprEvt(treasure?.index ?? 0);
  loseNextRequest();
  MzCtrl.gInst().chanllenge();
  MzCtrl.gInst().altSaveHp();
  await client.wait(500);
  expect(client.texts()).toContain('挑战宝藏守卫失败，双方生命均不保留');
});

test('单骑救主: the map shows the way ahead, and what lies at its end', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const maze = MzCtrl.gInst();
  // The red mark is on until the map has been opened for the first time, and the visit alone
  // clears it.
  expect(maze._isRed).toBe(true);
  await client.visit('maze');
  expect(maze._isRed).toBe(false);
  expect(await client.ways('mzUi', `node${EXIT}`)).toEqual(['comAwardPreUi']);
  // Moves the run to a place on a layer and describes the map that results as the lit places and
  // the picture at the exit, such as '6,7 chest'. All events but the one at that place are set
  // back, so the calls do not depend on one another.
  const map = async (layer: number, at: number, isChestClaimed = false) => {
    client.act((player) => {
      const run = assign(runs.of(player), { layer, isChestClaimed });
      for (const event of run.events) event.status = placeOf(event.index) === at ? EEvtSt.fns : EEvtSt.nSel;
    });
    maze.exeMzUi();
    await client.wait(1000);
    // A place counts as lit when the name of its tile picture contains tile2. The index counts
    // from 0 and the nodes from 1, hence the + 1.
    const lit = PATH.flatMap((_, index) =>
      pictureOf('mzUi', `node${index + 1}_tileImg`).includes('tile2') ? index + 1 : [],
    );
    // Takes the bare file name of the picture at the exit. Without a picture the pattern does not
    // match, and the default 'nothing' is used.
    const [, end = 'nothing'] = /(\w+)\.webp/.exec(pictureOf('mzUi', `node${EXIT}_eventImg`)) ?? [];
    return `${lit} ${end}`;
  };
  // From place 28 the exit at 29 is the next step. It shows the chest until that is claimed and
  // then the way out. On layer 3 a claimed chest leaves nothing to go to, so no place is lit and
  // the result begins with a blank.
  expect([
    await map(1, START),
    await map(1, 7),
    await map(1, 28),
    await map(1, 28, true),
    await map(3, 28, true),
  ]).toEqual(['6,7 chest', '9,10 chest', '29 chest', '29 exit', ' nothing']);
  // The last call left the run on layer 3 with its chest claimed, so the chest on layer 1 has to
  // be set up again. After the tap in vain it must still be there.
  await map(1, 28);
  await tapInVain(client, 'mzUi', `node${EXIT}`);
  expect(pictureOf('mzUi', `node${EXIT}_eventImg`)).toContain('chest');
  // An event without a power must show no label at all rather than a zero.
  expect(client.texts('mzUi', 'gpMap')).not.toContain('战力 0');
  expect(client.texts('mzUi', 'node6')).toEqual([`战力 ${maze.baseDt?.event_list[0]?.fc}`]);
  // Collects the type of each event that has a chest picture, together with the number of the
  // picture. The set below removes the repeats, so it shows that guards have chest1, senior guards
  // have chest2 and no other type has a chest.
  const chests = maze.baseDt?.event_list.flatMap((event) => {
    const picture = pictureOf('mzUi', `node${placeOf(event.index)}_chestImg`);
    return picture ? `${typeOf(event)} ${/chest\d/.exec(picture)}` : [];
  });
  expect(new Set(chests)).toEqual(new Set([`${EEvtTp.guard} chest1`, `${EEvtTp.senior} chest2`]));
  // The pattern ends after the minutes, so the seconds may run on while the test does its work.
  expect(client.texts('mzUi', 'timeLab').join()).toMatch(/^剩余时间：35:59/);
  // After a guard is beaten, its chest stays on the path until the player has picked a relic.
  client.act((player) => assign(runs.of(player).events[0], { status: EEvtSt.isRm }));
  maze.exeMzUi();
  await client.wait(1000);
  // The chest is looked for in the picture of the event itself, not in the small chest picture
  // that was read above.
  expect(pictureOf('mzUi', 'node6_eventImg')).toContain('chest1');
  expect(await client.ways('mzUi', 'node6')).toEqual(['mzRmSel']);
});

test('单骑救主: the screen leads to its shop and pass, and to what the run has brought', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const maze = MzCtrl.gInst();
  await client.visit('maze');
  // The two lists belong together by position: the first button opens the first window, and so on.
  // A new button has to be added to both.
  const buttons = ['ruleBtn', 'shopBtn', 'potionBtn', 'heroBtn', 'relicBtn', 'passBtn', 'advanceBtn'];
  const ways = ['eTDescUi', 'shopUi', 'mzCstl', 'mzHBag', 'mzRmBag', 'mazeZlUi', 'zhanLingAdvanceUi'];
  expect(await client.ways('mzUi', ...buttons)).toEqual(ways);
  await client.wait(1000);
  await client.tap('mzUi', 'advanceBtn');
  const offer = ['购买立得', '1980', '进阶奖励', '2400', '75', '3', '300', '9', '￥198', '进阶战令'];
  expect(client.texts('zhanLingAdvanceUi').slice(1)).toEqual(offer);
  ViewMgr.gInst().closeView('zhanLingAdvanceUi');
  await client.wait(1000);
  await client.tap('mzUi', 'relicBtn');
  expect(client.texts('mzRmBag')).toContain('击败守卫可获得遗物');
  // A bag without relics shows a figure along with the hint on how to get some.
  expect(count('mzRmBag', 'empty_modelGroup')).toBe(1);
  ViewMgr.gInst().closeView('mzRmBag');
  // Relic 6 is held twice. The bag must merge the two into one row marked x2, so four relics give
  // three rows.
  client.act((player) => assign(runs.of(player), { relics: [1, 6, 6, 12] }));
  maze.exeMzUi();
  await client.wait(1000);
  await client.tap('mzUi', 'relicBtn');
  expect(client.texts('mzRmBag', 'list')).toEqual([
    ...['普通', '环首刀', '攻伐', '全军攻击加成+5%'],
    ...['精英', '铜雀瓦x2', '阵营', '每上阵一名魏国武将，全军伤害减免+2%'],
    ...['史诗', '青釭剑', '攻伐', '全军攻击加成+16%'],
  ]);
  ViewMgr.gInst().closeView('mzRmBag');
  // Adds one rented guest and one own hero at 0 hp, so that the lists below must show exactly one
  // mark of each kind.
  client.act((player) => {
    const run = runs.of(player);
    const [guest] = run.events.flatMap(({ guests = [] }) => guests);
    run.rentals.push(guest!);
    run.wounds.push({ rid: player.id, id: maze.heroes.gHeroLs()[0]!.id, hp: 0, hp_max: 100, anger: 0 });
  });
  maze.exeMzUi();
  await client.wait(1000);
  // Reduces a list of heroes to its two kinds of marks, so that the expectation does not depend on
  // names, levels or powers.
  const marksIn = (view: Scope, list: string) =>
    client.texts(view, list).filter((text) => text === '援助' || text === '已阵亡');
  // Both buttons open a list of the same heroes, but the plain bag must offer nothing to use.
  for (const [button, view, title, use] of [
    ['heroBtn', 'mzHBag', '武将', []],
    ['potionBtn', 'mzCstl', '神秘药水', ['3/1', '使用']],
  ] as const) {
    await client.tap('mzUi', button);
    expect([marksIn(view, 'list'), client.texts(view, 'useGroup')]).toEqual([['援助', '已阵亡'], use]);
    expect(client.texts(view, 'titleLabel')).toEqual([title]);
    ViewMgr.gInst().closeView(view);
    await client.wait(1000);
  }
  maze.opBtle();
  await client.wait(1000);
  expect(marksIn('embattleUi', 'itemGroup')).toEqual(['援助', '已阵亡']);
  // The single rented hero is listed under realm 0 and realm 1 and under none of the others.
  expect([0, 1, 2, 3, 4].map((realm) => maze.heroes.gLeaseLs(realm).length)).toEqual([1, 1, 0, 0, 0]);
  for (const hero_data of maze.heroes.gLeaseLs()) {
    // Puts the rented hero into the line-up at position 4. The server must store the position and
    // the id, so a hero who is not the player's own can be placed as well.
    maze.heroes.sd20216([{ role_id: undefined, pos: 4, hero_data }]);
    client.act((player) => expect(runs.of(player).placed).toEqual([{ pos: 4, id: hero_data.id }]));
  }
  ViewMgr.gInst().closeView('embattleUi');
  await client.tap('mzUi', 'potionBtn');
  await client.tap('mzCstl', 'useBtn');
  await client.tap('aletNormalUi', 'okBtn');
  // The potion has revived the fallen hero, so that mark is gone while the mark of the rented hero
  // stays.
  expect(marksIn('mzCstl', 'list')).toEqual(['援助']);
  ViewMgr.gInst().closeView('mzCstl');
  await client.wait(1000);
  await client.tap('mzUi', 'advanceBtn');
  await client.tap('zhanLingAdvanceUi', 'buyBtn');
  await client.wait(1000, 250);
  expect(goodsIn('backpackGetAwardTipsUi', 'goodsGroup')).toEqual([`${Item.gold} x 1980`]);
  backTo('mzUi');
  await client.wait(1000);
  // After the purchase the button that offers it disappears, and the one that leads to the pass
  // remains.
  expect([count('mzUi', 'passBtn'), count('mzUi', 'advanceBtn')]).toEqual([1, 0]);
  await client.show('mazeZlUi');
  expect(client.texts('mazeZlUi').slice(0, 3)).toEqual(['经验值:0', '重置时间：27天11小时', '已进阶 神将之证']);
  // The first text is the experience that the step needs. Then come the free award and the two paid ones.
  expect(client.texts('mazeZlUi', 'steps_item1')).toEqual(['20', '100', '3', '200', '未达成']);
  // The spy has no replacement, so the real method still runs and its calls are merely recorded.
  const dot = vi.spyOn(EpncCtrl.gInst(), 'setModeRed');
  client.act((self) => {
    // Earns experience twenty times, so that a reward can be collected and the red mark has to
    // come on.
    for (const _ of numbers(1, 20)) earnPassExp(self, true);
  });
  await client.wait(500);
  expect(dot).toHaveBeenLastCalledWith(IType.hscb, true);
  await client.tap('mazeZlUi', 'steps_item2_getBtn');
  // Items count from 1 and steps from 0, so item2 is the step at position 1. The server must list
  // that step alone as collected.
  expect(player.request(20230).count_award.map(({ exp }) => exp)).toEqual([stepsOf(1)[1]?.need]);
  backTo('mazeZlUi');
  await client.tap('mazeZlUi', 'helpBtn');
  // The help must warn that rewards not collected are lost.
  expect(client.texts('stringTips').join()).toContain('未领取的奖励都会清除');
});

test('置换令: it lists whom it takes, or says that there is nobody', async () => {
  // A hero with more stars than the token accepts is not listed.
  const client = new TestClient(new TestServer().enter(), '激活武将 105020', '一键武将 2');
  // Opens the dialog, reads it and closes it again. The texts of the list and of the empty note
  // are joined, so one result covers both cases and also shows if they appear together.
  const list = async () => {
    MzCtrl.gInst().swap.opZhdjUi();
    await client.wait(500);
    const texts = [...client.texts('cngItem', 'list'), ...client.texts('cngItem', 'empty')];
    ViewMgr.gInst().closeView('cngItem');
    return texts;
  };
  expect(await list()).toEqual(['没有可置换的武将']);
  client.command('激活武将 105040');
  expect(await list()).toEqual(['Lv.1', '张郃']);
  client.command('激活武将 305020');
  const [, first, , second] = await list();
  // Sorted because the order of the two heroes in the list does not matter here. The names
  // themselves keep their rows, since the last check needs to know who stood first.
  expect([first, second].sort()).toEqual(['周瑜', '张郃']);
  MzCtrl.gInst().swap.opZhdjUi();
  await client.wait(500);
  // One hero at a time can be chosen. Row 1 gives the marks [1, 0], and row 2 must move the mark
  // and give [0, 1]. The second hero stays chosen for the swap below.
  for (const row of [1, 2]) {
    await client.tap('cngItem', `list_item${row}`);
    expect([1, 2].map((each) => count('cngItem', `item${each}_gouGroup`))).toEqual([Number(row === 1), row - 1]);
  }
  // The names come from the hero table, so the expected note follows the two lists of kinds and
  // needs no change when they do.
  const [taken, given] = [SGC5, SWAP_RESULTS].map((kinds) => kinds.map((kind) => heroBases.row(kind)?.name).join('/'));
  expect(client.texts('cngItem', 'noteLab').join()).toMatch(RegExp(`五星${taken}置换成${given}中`));
  client.command(`获得物品 ${Item.swapToken} 1`);
  expect(client.texts('cngItem', 'cost')).toEqual(['1/1']);
  // There is one token, and the tap in vain must not use it up, or the real tap after it could not
  // succeed.
  await tapInVain(client, 'cngItem', 'useBtn');
  await client.tap('cngItem', 'useBtn');
  await client.wait(1000);
  const [, name = 'nobody'] = client.texts('heroPreviewUi');
  // Which hero comes out is not fixed, so the name has to be one of those in the joined list of
  // results.
  expect(given).toContain(name);
  // The second hero was the chosen one and is gone. The first is still listed, and the hero
  // received in exchange is not offered for another swap.
  expect(await list()).toEqual(['Lv.1', first]);
});
