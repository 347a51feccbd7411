/*
 * Plays through the artifact screens as a player would, with a test client and a test server.
 * Commands in Chinese, such as 设等级 for the level and 获得神器 for an artifact, set up the player; the
 * tests then tap parts of named windows and compare what is shown. `GACtrl` supplies the current
 * holdings and opens some windows directly. Steps within a test build on each other: stock, levels
 * and open windows carry over, so moving one step can change the expectations after it.
 */
import { expect, test } from 'vitest';
import { fragmentOf } from '#content/artifacts/kinds.data';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { EActType } from '#hub/city/NCityConst';
import { SpecialItem } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { blank } from '#server/core/messages';
import { lastAsked } from '#test/support/asked';
import { hasSideDot } from '#test/support/city';
import { countLit } from '#test/support/looks';
import { find, findAll } from '#test/support/page/find';
import { count, isShown, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen } from '#test/support/windows';
import { Image, type List } from '#ui';
import { GACtrl } from './GACtrl';

test('搜寻神器: the last draws of the day can still be made', async () => {
  const VIEW = 'gALtUi';
  const server = new TestServer();
  const player = server.enter('tester', '设等级 100', '获得非绑元宝 3000');
  // Uses up the free searches, so that the first price read below is 220 rather than 本次免费, which
  // means that this search is free.
  for (let search = 0; search < 3; search++) player.send(31402, { type: 1, times: 1 });
  // Puts today's count of draws at 290. The limit shown at the end is 300, so one batch of ten
  // still fits exactly.
  const client = new TestClient(server.enter(), '设今日抽取次数 5 290');
  const prices = () => ['once', 'ten'].map((button) => client.texts(VIEW, button)[0]);
  await client.show(VIEW);
  const before = [prices()];
  client.command('模拟后台充值 74');
  before.push(prices());
  await client.wait(13 * 3_600_000, 3_600_000);
  // The search privilege comes with a compass, which pays for a single search. 13 hours later, a single search is free.
  // Ten searches always cost gold.
  expect([...before, prices()]).toEqual([
    ['220', '2000'],
    ['1', '1600'],
    ['本次免费', '1600'],
  ]);
  // 8折 means a fifth off: 2000 × 0.8 = 1600.
  expect(client.texts(VIEW, 'ten')).toEqual(['1600', '8折', '搜寻10次']);
  // Close the dialog about the full idle rewards, which is open by now.
  backTo(VIEW);
  await client.tap(VIEW, 'addBtn');
  const [ticket] = client.texts('backpackNormalItemTips', 'nameLabel');
  expect(ticket).toBe(itemConfigs.row(SpecialItem.BASE_ID_GODANIMAL_LOTTO_ID)?.name);
  backTo(VIEW);
  await client.tap(VIEW, 'ten_btn');
  await client.tap('recruitTipsUi', 'confirmBtn');
  expect(client.texts(VIEW, 'capLab').join()).toContain('300/300');
});

test('神器, 神器上阵: a position opens with the level, and each button has its screen', async () => {
  const VIEW = 'gAUp';
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 90',
    `获得神器 ${Item.xuanyuanSword} 30 3`,
    `获得物品 ${fragmentOf(Item.xuanyuanSword)} 80`,
    `获得神器 ${Item.bambooStaff}`,
    `获得神器 ${Item.trickParasol}`,
  );
  await client.show(VIEW);
  // At level 90 three positions are open and say 点击上阵, tap to deploy. Of the closed ones only the
  // next is listed, with the level that opens it. At level 95 it opens, and a fifth label appears.
  expect(client.texts(VIEW, 'levLabel')).toEqual([...Array(3).fill('点击上阵'), '95级开启']);
  // `shown` returns those of the named parts that are visible. Position 4 stays dark although
  // there are spares for it, because `checkPosRed` answers false for a closed position.
  expect(shown(VIEW, 'item3_red', 'item4_red', 'btn1_redDot', 'btn2_redDot', 'btn5_redDot')).toEqual([
    'item3_red',
    'btn1_redDot',
    'btn2_redDot',
    'btn5_redDot',
  ]);
  await client.tap(VIEW, 'item4');
  expect(client.texts().at(-1)).toBe('95级开启');
  await client.tap(VIEW, 'item3');
  // All three spares would improve the empty position, so the stars decide the order, and the
  // sword with its three comes first.
  expect([client.texts('gALsUi', 'list_item1'), shown('gALsUi', 'goBtn')]).toEqual([
    ['30', '轩辕剑', '等级：30', '上 阵'],
    [],
  ]);
  // Counted before the tap, to be compared with the stars that the position shows once the sword
  // is deployed.
  const stars = [countLit('gALsUi', 'list_item1_stars_star')];
  expect(count('gALsUi', 'list_item1_btn_redDot')).toBe(1);
  await client.tap('gALsUi', 'list_item1_btn');
  expect([...stars, countLit(VIEW, 'item3_stars_star')]).toEqual([3, 3]);
  expect([...client.texts(VIEW, 'levLabel'), count(VIEW, 'addImg'), count(VIEW, 'lockImg')]).toEqual([
    ...['点击上阵', '点击上阵', '30级', '95级开启'],
    ...[2, 1],
  ]);
  // Dark without forge stones, since no spare beats the sword and no upgrade can be paid for. The
  // stones make the next level affordable, which lights the dot.
  const canGrow = [count(VIEW, 'item3_red')];
  client.command(`获得物品 ${Item.forgeStone} 99999`);
  expect([...canGrow, count(VIEW, 'item3_red')]).toEqual([0, 1]);
  client.command('设等级 95');
  expect(client.texts(VIEW, 'levLabel').slice(-2)).toEqual(['点击上阵', '100级开启']);
  for (const [index, view] of (
    ['gALsSysUi', 'gAHbookUi', 'gAAdtnUi', 'gAResUi', 'gALtUi', 'gALtShop'] as const
  ).entries()) {
    await client.tap(VIEW, `btn${index + 1}`);
    expect(isOpen(view), view).toBe(true);
    if (view === 'gAHbookUi') {
      expect(client.texts(view, 'item1_nameLabel').slice(0, 2)).toEqual(['翠竹杖', '玄机伞']);
      // The dot on `btn2` was lit at the start, and has to be out after the loop, once this entry
      // has been tapped.
      await client.tap(view, 'item1_btn');
    }
    backTo(VIEW);
  }
  expect(shown(VIEW, 'btn2_redDot')).toEqual([]);
  // The button that fills the furnace leaves out the precious artifact. Only one stack of fragments can be chosen at a
  // time.
  client.command(`获得神器 ${Item.firePearl}`, `获得物品 ${fragmentOf(Item.nuwaStone)} 5`);
  await client.show('gAResUi');
  const ticks: number[] = [];
  // The quick button ticks two of the three spares, and the tap on the first item unticks one. The
  // fragment page, 碎片分解, starts with no ticks, and there the second stack replaces the first.
  for (const part of ['quickBtn', 'list_item1', { text: '碎片分解' }, 'list_item1', 'list_item2']) {
    await client.tap('gAResUi', part);
    ticks.push(count('gAResUi', 'list_gouGroup'));
  }
  expect(ticks).toEqual([2, 1, 0, 1, 1]);
  // The chosen stack is the five fragments of `nuwaStone`, which give 120 each: 5 × 120 = 600.
  expect(client.texts('gAResUi', 'returns')).toEqual(['600']);
});

test('神器, 神器协阵: an artifact shows where it serves, and has the pages that it can use', async () => {
  const VIEW = 'gAMain';
  const client = new TestClient(new TestServer().enter(), '设等级 130', `获得物品 ${Item.forgeStone} 900000`);
  // The numbers after the kind are the level, the stars and, for a transformed artifact, a 1.
  const grown = [`${Item.panguAxe} 98 2`, `${Item.xuanyuanSword} 30 3 1`, `${Item.kunlunMirror} 20 3`];
  for (const growth of grown) client.command(`获得神器 ${growth}`);
  for (const kind of [Item.palmFan, Item.firePearl, Item.bambooStaff]) client.command(`获得神器 ${kind}`);
  client.command(`获得神器 ${Item.demonGourd} 1 2`, `获得神器 ${Item.trickParasol}`);
  const ctrl = GACtrl.gInst();
  const { stored } = ctrl.holdings;
  // The first six go to positions 1 to 6, and the last two stay spare. `open` takes the index in
  // storage, so `open(5)` shows position 6.
  for (const [index, { id }] of stored.slice(0, 6).entries()) ctrl.growth.send31307(id, index + 1);
  const open = async (index: number) => {
    ViewMgr.gInst().closeAllView();
    ctrl.showMain(stored[index]!.id);
    await client.wait(500);
    return [
      ...client.texts(VIEW, 'posLabel'),
      ...client.texts(VIEW, 'markLabel'),
      ...shown(VIEW, 'leftBtn', 'rightBtn', 'changeBtn', 'huanxing', 'xiezhen'),
    ];
  };
  // One of the spare artifacts is better than the one in the fourth position, so the button that replaces it has a red
  // dot.
  await open(3);
  const hasBetter = [shown(VIEW, 'changeBtn_redDot').length];
  await client.tap(VIEW, 'leftBtn');
  expect([...hasBetter, shown(VIEW, 'changeBtn_redDot').length]).toEqual([1, 0]);
  // The sword is already transformed, so `pagesOf` gives it no `huanxing` page, but it does
  // qualify for `xiezhen`.
  expect(await open(1)).toEqual(['2位', '已上阵', 'leftBtn', 'rightBtn', 'changeBtn', 'xiezhen']);
  const attack = [client.texts(VIEW, 'levUpPage_attr1')];
  // This dot needs more than the page itself: a vacant assist place, enough deployed artifacts,
  // and a spare of a kind that doesn't serve yet.
  const hasRoom = [count(VIEW, 'xiezhen_redDot')];
  await client.tap(VIEW, 'xiezhen');
  await client.tap(VIEW, 'addBtn');
  // There is no assist to take off yet. The same list has `takeOffBtn` when it is opened with
  // `swapBtn` below.
  expect(shown('gAXzLsUi', 'takeOffBtn', 'goBtn')).toEqual([]);
  expect(['list_item1_btn', 'titleLabel'].flatMap((part) => client.texts('gAXzLsUi', part))).toEqual([
    '协 阵',
    '神器协阵',
  ]);
  await client.tap('gAXzLsUi', 'list_item1_btn');
  expect(client.texts(VIEW, 'xiezhenPage')).toEqual([
    ...['30', '上阵神器', '1', '协阵神器', '更换'],
    '上阵神器属性提升：15%\n全体武将增伤：1.5%',
    '协阵神器下一星：18%\n全体武将增伤：2%',
  ]);
  await client.tap(VIEW, 'swapBtn');
  expect(shown('gAXzLsUi', 'takeOffBtn', 'goBtn')).toEqual(['takeOffBtn']);
  await client.tap('gAXzLsUi', 'takeOffBtn');
  await client.tap(VIEW, 'addBtn');
  await client.tap('gAXzLsUi', 'list_item1_btn');
  ctrl.showXzLsUi(1);
  expect(shown('gAXzLsUi', 'takeOffBtn')).toEqual([]);
  await client.wait(500);
  await tapInVain(client, 'gAXzLsUi', 'list_item1_btn');
  await open(1);
  attack.push(client.texts(VIEW, 'levUpPage_attr1'));
  hasRoom.push(count(VIEW, 'xiezhen_redDot'));
  // The assist adds 15%, so the attack goes from 16590 to 16590 × 1.15 = 19078.5, which is rounded
  // down to 19078. The dot goes out because the assist place is taken.
  expect([attack, hasRoom]).toEqual([
    [
      ['攻击', '16590'],
      ['攻击', '19078'],
    ],
    [1, 0],
  ]);
  // Index 6 is the gourd, which is an assist by now. `pagesOf` returns early for it, so it gets
  // neither of the two later pages, and the window offers no neighbours and no replacement either.
  expect(await open(6)).toEqual(['协阵中']);
  // Position 6 is the last, so it has no `rightBtn`, just as position 1 below has no `leftBtn`.
  expect(await open(5)).toEqual(['6位', '已上阵', 'leftBtn', 'changeBtn']);
  await client.tap(VIEW, 'leftBtn');
  expect(['posLabel', 'nameLabel', 'skillName'].flatMap((part) => client.texts(VIEW, part))).toEqual([
    '5位',
    '焚海珠',
    '焚江煮海',
  ]);
  expect(await open(0)).toEqual(['1位', '已上阵', 'rightBtn', 'changeBtn', 'huanxing']);
  await client.tap(VIEW, 'levUpBtn');
  // The single upgrade has raised the axe from 98 to 99. That is still below the milestone of 100,
  // and the stones reach 109, so `quickLevels` offers both.
  expect(client.texts(VIEW, 'quickGroup')).toEqual(['升至100级', '升至109级']);
  expect(client.texts(VIEW, 'levLabel')).toEqual(['99级', '99/200']);
  await client.tap(VIEW, { text: '升至109级' });
  expect(client.texts('gAKsQhUi', 'line1')).toEqual(['等级', '99', '109']);
  // When an assist is taken off, the window switches to the artifact that it assisted. When this artifact is taken off,
  // the window closes.
  for (const [index, shows, marks] of [
    [6, ['轩辕剑'], 6],
    [1, [], 5],
  ] as const) {
    await open(index);
    await client.tap(VIEW, 'takeOffBtn');
    expect(client.texts(VIEW, 'nameLabel')).toEqual(shows);
    await client.show('gALsSysUi');
    // Six marks remain for the deployed artifacts once the assist is gone, and five after the
    // sword has left its position too.
    expect(['list_mark', 'list_redDot', 'empty'].map((part) => count('gALsSysUi', part))).toEqual([marks, 0, 0]);
  }
});

test('升星成功: all that the star gives fades in', async () => {
  const client = new TestClient(new TestServer().enter(), `获得神器 ${Item.xuanyuanSword} 1 1`);
  const artifact = GACtrl.gInst().holdings.stored[0]!;
  ViewMgr.gInst().showView('gAStRslt')?.show({ artifact }, false);
  // A part that can't be found gives undefined instead of 0 or 1, so a renamed part makes the test
  // fail.
  const gains = () => ['after', 'gainLabel', 'descGroup'].map((path) => find({ scope: 'gAStRslt', path })?.alpha);
  const seen = [gains()];
  await client.wait(1500);
  expect([...seen, gains()]).toEqual([
    [0, 0, 0],
    [1, 1, 1],
  ]);
});

test('神器, 神器技能, 幻形技能: an artifact at its cap asks for nothing more', async () => {
  const VIEW = 'gAMain';
  const client = new TestClient(new TestServer().enter(), '设等级 110');
  // Levels 200 and 300 are the caps before and after the transform, and five stars is the cap
  // before it. The second sword can go beyond its six stars because the transform raises that cap
  // too.
  const grown = [`${Item.xuanyuanSword} 200 5`, `${Item.xuanyuanSword} 300 6 1`, `${Item.panguAxe} 10 3`];
  for (const growth of grown) client.command(`获得神器 ${growth}`);
  const seen: unknown[] = [];
  for (const { id } of GACtrl.gInst().holdings.stored) {
    ViewMgr.gInst().closeAllView();
    GACtrl.gInst().showMain(id);
    await client.wait(500);
    await client.tap(VIEW, 'lookBtn');
    const [condition] = client.texts('gASkUi', 'list_conditionLabel');
    backTo(VIEW);
    seen.push([
      condition,
      countLit(VIEW, 'stars_star'),
      ...shown(VIEW, 'levUpBtn', 'maxLabel', 'starUp', 'huanxing', 'xiezhen'),
    ]);
    await client.tap(VIEW, 'levUpPage_slot');
    expect(client.texts('skillTips', 'descLabel')).toEqual(client.texts(VIEW, 'levUpPage_skillDesc'));
    backTo(VIEW);
  }
  // Six stars show as a single lit one, since the count starts again after five. The second sword
  // has its assist page although nothing is deployed: three great artifacts in storage are enough
  // for the page, and only its dot needs more.
  expect(seen).toEqual([
    ['神器0星激活', 5, 'maxLabel', 'huanxing'],
    ['神器幻形0星激活', 1, 'maxLabel', 'starUp', 'xiezhen'],
    ['神器0星激活', 3, 'levUpBtn', 'starUp', 'huanxing'],
  ]);
  // The window still shows the last artifact of the loop, the axe with three stars. The steps up
  // to the rebirth are about this one.
  await client.tap(VIEW, 'lookBtn');
  expect(client.texts('gASkUi', 'list_item1').slice(0, 2)).toEqual(['开天辟地 Lv.1', '神器0星激活']);
  expect(client.texts('gASkUi', 'list_item1_descLabel')).toHaveLength(1);
  backTo(VIEW);
  // If something is missing, the buttons lead to the places where the player can get it.
  const ways = await client.ways(VIEW, 'levUpBtn');
  // Together with `levUpBtn` this makes three buttons, and each should open the tips of an item
  // that is lacking.
  for (const [page, button] of [
    ['starUp', 'starUpBtn'],
    ['huanxing', 'hxBtn'],
  ] as const) {
    await client.tap(VIEW, page);
    ways.push(...(await client.ways(VIEW, button)));
  }
  expect(ways).toEqual(Array(3).fill('backpackNormalItemTips'));
  const reds = [count(VIEW, 'huanxing_redDot')];
  // Souls are all that the transform still lacks. The axe has enough stars and the player's level
  // suffices, so this grant alone lights the dot.
  client.command(`获得物品 ${Item.artifactSoul} 999`);
  await client.wait(500);
  expect([...reds, count(VIEW, 'huanxing_redDot')]).toEqual([0, 1]);
  for (const part of ['starUp', 'starUpBtn']) await client.tap(VIEW, part);
  // With the materials there, the button sends its request instead of opening the tips. The client
  // doesn't hold the request back for lack of copies.
  expect(lastAsked(31304)).toEqual({ id: GACtrl.gInst().holdings.stored.at(-1)?.id });
  // Without copies to use up, the server refuses the star.
  expect(isOpen('gAStRslt')).toBe(false);
  await client.tap(VIEW, 'huanxing');
  await client.tap(VIEW, 'skillBefore');
  const grounds = findAll({ scope: 'gAHxSkUi', path: 'itemList_ground' });
  // The lit card marks the current star. The cards begin at zero stars, so index 3 means three
  // stars, and the six cards of `itemList` run from 0 to 5.
  expect(grounds.map((ground) => ground instanceof Image && ground.source === 'ui_card_lit').indexOf(true)).toBe(3);
  const stars = ['itemList', 'itemList2'].map(
    (path) => (find({ scope: 'gAHxSkUi', path }) as List<unknown>).items.length,
  );
  expect(stars).toEqual([6, 8]);
  // A rebirth returns everything that its dialog has listed, including the cost of the transform.
  ViewMgr.gInst().closeAllView();
  GACtrl.gInst().showMain(GACtrl.gInst().holdings.stored.find(({ isHx }) => isHx)!.id);
  await client.wait(500);
  await client.tap(VIEW, 'xiezhen');
  // Nothing is deployed in this test, so the tap brings the notice that six artifacts must be
  // deployed first.
  expect(client.texts().at(-1)).toBe('上阵6件神器后开启协阵');
  await client.tap(VIEW, 'rebirthBtn');
  // Read before confirming, because the reward popup has to repeat these texts exactly.
  const promised = client.texts('gARslt', 'goods');
  expect(promised.slice(2, 4)).toEqual(['515', '神器元魂']);
  await client.tap('gARslt', 'okBtn');
  await client.wait(2000);
  expect(client.texts('backpackGetAwardTipsUi', 'goodsGroup')).toEqual(promised);
});

test('神器: a refusal leaves an artifact as it was', async () => {
  const VIEW = 'gAMain';
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  client.command(`获得物品 ${Item.forgeStone} 900000`, `获得物品 ${Item.artifactSoul} 999`);
  client.command(`获得神器 ${Item.xuanyuanSword} 20 3`);
  // The two swords added here are fresh, so they count as copies for the next star of the grown
  // one.
  for (const kind of [Item.xuanyuanSword, Item.xuanyuanSword, Item.bambooStaff, Item.firePearl, Item.palmFan])
    client.command(`获得神器 ${kind}`);
  const ctrl = GACtrl.gInst();
  await client.show('gAUp');
  await client.tap('gAUp', 'item1');
  await tapInVain(client, 'gALsUi', 'list_item1_btn');
  // The button that was just refused is pressed again, so a refusal has to leave the list open and
  // usable.
  await client.tap('gALsUi', 'list_item1_btn');
  ctrl.showMain(ctrl.holdings.deployed[0]!.artifact.id);
  await client.wait(500);
  // `levUp` comes last, so that its page is in front when `levUpBtn` is checked after the loop.
  for (const [page, button] of [
    ['starUp', 'starUpBtn'],
    ['huanxing', 'hxBtn'],
    ['levUp', 'takeOffBtn'],
  ] as const) {
    await client.tap(VIEW, page);
    // The star and the transform can both be paid for, so their buttons have a dot. The button
    // that takes the artifact off has none.
    expect(count(VIEW, `${button}_redDot`), button).toBe(Number(page !== 'levUp'));
    await tapInVain(client, VIEW, button);
  }
  expect(count(VIEW, 'levUpBtn_redDot')).toBe(1);
  await client.show('gAHbookUi');
  await tapInVain(client, 'gAHbookUi', 'item1_btn');
  await client.show('gALtUi');
  await tapInVain(client, 'gALtUi', 'once_btn');
  ViewMgr.gInst().closeAllView();
  ctrl.showGAResUi();
  await client.wait(500);
  // Six artifacts were granted and one is deployed. The five that are left show that the refused
  // star has used up no copies.
  expect(client.texts('gAResUi', 'countLabel')).toEqual(['可回收神器：5']);
  for (const part of ['list_item1', 'okBtn']) await client.tap('gAResUi', part);
  // This `okBtn` is the one in the dialog `heroResolveRewardUi`, which the furnace's own `okBtn`
  // has just opened.
  await tapInVain(client, 'gAResUi', 'okBtn', 'heroResolveRewardUi');
  ViewMgr.gInst().closeAllView();
  ctrl.showMain(ctrl.holdings.stored.at(-1)!.id);
  await client.wait(500);
  await client.tap(VIEW, 'rebirthBtn');
  await tapInVain(client, VIEW, 'okBtn', 'gARslt');
});

test('搜寻神器, 获得神器: a great artifact among what has been found is presented', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 80');
  const dots = [hasSideDot(EActType.godAnimal)];
  await client.show('gALsSysUi');
  expect(client.texts('gALsSysUi', 'empty')).toEqual(['还没有神器，去搜寻吧']);
  for (const _ of [1, 2, 3]) GACtrl.gInst().send31402(1);
  await client.wait(500);
  // The free searches are used up, so the button in the city has no red dot any more.
  expect([...dots, hasSideDot(EActType.godAnimal)]).toEqual([true, false]);
  client.command('设等级 160');
  for (const [found, presented] of [
    [Item.firePearl, []],
    [Item.panguAxe, ['盘古斧']],
  ] as const) {
    await client.show('gALtUi');
    const item_list = [fragmentOf(Item.xuanyuanSword), found].map((base_id) => ({ base_id, num: 1 }));
    // Hands the controller a made-up reply instead of searching: `blank` supplies the other
    // fields, and `item_list` decides what was found. The pearl and the fragment aren't presented,
    // but the axe is.
    GACtrl.gInst().sendEvent('SCMD_31402', { ...blank(31402), item_list });
    await client.wait(1500);
    expect(client.texts('gALtRslt', 'nameLab')).toEqual(presented);
  }
  // Marks the search privilege as active and announces the change, so that the open window shows
  // the new prices. They are a fifth lower: 176 instead of 220, and 1600 instead of 2000.
  assign(GACtrl.gInst().scmd31401Data!, { active: 1 });
  GACtrl.gInst().sendEvent('SCMD_31401');
  expect(client.texts('gALtUi')).toEqual(expect.arrayContaining(['特权生效', '176', '1600']));
  // At this level, the search can find `LATE_ARTIFACT`, so the odds list it.
  await client.show('gALtUi');
  expect(client.texts('gALtUi', 'lateLab')).toEqual(['已现世']);
  await client.tap('gALtUi', 'illGp');
  expect(client.texts('backpackNormalItemTips')).toContain('丰山钟');
  await client.show('gALtUi');
  await client.tap('gALtUi', 'awardBtn');
  expect(client.texts('oddsUi')).toContain('丰山钟');
});

test('神器分解, 神器重生, 战马分解, 战马重生: the furnace takes what lies in it, and gives what it has promised', async () => {
  const VIEW = 'gAResUi';
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 140', '获得物品 31000301');
  client.command('获得物品 31000201 2', '获得物品 32000201 30', '获得物品 32000301 20');
  for (const kind of [Item.bambooStaff, Item.firePearl, Item.palmFan]) client.command(`获得神器 ${kind}`);
  client.command(`获得物品 ${fragmentOf(Item.xuanyuanSword)} 30`, `获得物品 ${fragmentOf(Item.nuwaStone)} 20`);
  const given: string[][][] = [];
  // Each row holds the fuel (0 for artifacts, 1 for horses), the page of the furnace, and the
  // places to tap in turn. The later place goes first, so that the earlier one doesn't move when
  // an entry disappears.
  for (const [fuel, page, ...places] of [
    [0, 1, 2, 1],
    [0, 2, 2, 1],
    [1, 1, 3, 1],
    [1, 2, 2, 1],
    [1, 3, 1],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    GACtrl.gInst().showGAResUi(fuel, page);
    await client.wait(500);
    for (const place of places) {
      await client.tap(VIEW, `list_item${place}`);
      // A stack of fragments is reduced by ten before it is broken up. Of the 20 in the second
      // stack, 10 go in for 10 × 120 = 1200, and 10 remain in the list.
      if (isShown(VIEW, 'stepper')) await client.tap(VIEW, { text: '-10' });
      const promised = client.texts(VIEW, 'returns');
      await client.tap(VIEW, 'okBtn');
      await client.tap('heroResolveRewardUi', 'okBtn');
      await client.wait(2000);
      // The list is read while the popup is still open. Closing the popup afterwards makes the
      // furnace reachable for the next place.
      given.push([promised, client.texts('backpackGetAwardTipsUi', 'goodsGroup'), client.texts(VIEW, 'list')]);
      backTo(VIEW);
    }
  }
  expect(given).toEqual([
    [['720'], ['720', '上古玄铁'], ['1', '1']],
    [['120'], ['120', '上古玄铁'], ['1']],
    // What the player gets for fragments floats up, instead of being shown in the reward popup.
    [['1200'], [], ['30', '10']],
    [['2400'], [], ['10', '10']],
    [['120'], ['120', '马魂'], []],
    [['40'], ['40', '马魂'], []],
    [['40'], ['40', '马魂'], ['30', '10']],
    [['40'], ['40', '马魂'], ['10', '10']],
    [['20'], ['20', '黄骠碎片'], []],
  ]);
  // If the artifacts don't all fit into the furnace, the quick button leaves out the best one.
  client.command(`获得神器 ${Item.bambooStaff} 1 1`, ...Array(8).fill(`获得神器 ${Item.bambooStaff}`));
  ViewMgr.gInst().closeAllView();
  GACtrl.gInst().showGAResUi();
  await client.wait(500);
  await client.tap(VIEW, 'quickBtn');
  // 960 is 8 × 120, the yield of eight plain staffs. The staff with a star stays out, and so does
  // the artifact that is left from the rounds above.
  expect(client.texts(VIEW, 'returns')).toEqual(['960']);
  await client.tap(VIEW, 'helpBtn');
  expect(client.texts('stringTips').join()).toContain('神器分解可获得一定数量的上古玄铁');
});
