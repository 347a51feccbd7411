/*
 * Plays the windows for raising and giving up heroes as a user would. Each test starts a client on
 * a new test server, gives itself heroes and items by text commands, then taps through the windows
 * and compares the texts, icons and marks on show. Some steps send a request directly instead of
 * tapping, to reach a state that the buttons wouldn't give at that moment. The waits matter,
 * because answers and animations arrive later than the tap or request that causes them. Steps
 * within a test build on each other, so their order can't be changed freely.
 */
import { expect, test, vi } from 'vitest';
import { treasureId } from '#content/heroes/equipment/gearIds';
import { starUpCard } from '#content/heroes/heroItems';
import { Item } from '#content/items/items.data';
import { Container, stage } from '#engine';
import { type ViewId, ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { NetMgr } from '#net/NetMgr';
import { heroNamed, openHero } from '#test/support/heroes';
import { countLit, inRed, litLines, looks } from '#test/support/looks';
import { find, findAll, shownIn } from '#test/support/page/find';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen, openWindows } from '#test/support/windows';
import type { List } from '#ui';
import { HeroCtrl } from '../roster/HeroCtrl';
import { HeroFigure } from '../widgets/HeroFigure';

const MAIN = 'heroMainUi';

test('武将天赋, 武将进阶: the first talent and those of the stars count at the first stage', async () => {
  const STAGE = 'heroPromotionUi';
  const client = new TestClient(new TestServer().enter(), '激活武将 205010 1 7');
  await openHero(client, '关羽', 'talentGroup');
  // Only the first four characters are compared, which is the talent's name in its brackets, so
  // the wording of the effects may change.
  expect(litLines('talentTips', 'descLabel').map((line) => line.slice(0, 4))).toEqual([
    '【初阵】',
    '【青龙】',
    '【定心】',
  ]);
  expect(client.texts(MAIN, 'talentCount')).toEqual(['已激活3条天赋']);
  expect(count('talentTips', 'mark')).toBe(3);
  await client.tap('talentTips', 'closeBtn');
  expect(client.texts('talentTips')).toEqual([]);
  await openHero(client, '关羽');
  expect(['stars_star', 'pips_starIcon'].map((row) => countLit(MAIN, row))).toEqual([2, 1]);
  // Clears the purse first, so that the hero's price meets exactly 10000 coins and 19 pills.
  client.command('一键全清元宝、铜钱', '获得非绑铜钱 10000', `获得物品 ${Item.growthPill} 19`);
  HeroCtrl.gInst().levels.send20008(heroNamed('关羽').id, 2);
  await client.wait(500);
  // The level cap would rise from 30 to 45. The 19 is red because it is one pill short: a single
  // further pill, given below, clears it, so the price is 20. The coins suffice and stay
  // uncoloured.
  expect([countLit(STAGE, 'nextPips_starIcon'), ...client.texts(STAGE, 'line1'), ...inRed(STAGE, 'itemCost')]).toEqual([
    2,
    '等级上限：',
    '30',
    '45',
    '19',
  ]);
  expect(inRed(STAGE, 'coinCost')).toEqual([]);
  // While pills are missing, the button leads to the item's tips instead of raising the stage.
  expect(await client.ways(STAGE, 'okBtn')).toEqual(['backpackNormalItemTips']);
  client.command(`获得物品 ${Item.growthPill}`);
  await client.wait(500);
  expect(inRed(STAGE, 'itemCost')).toEqual([]);
  // More stars raise a hero's level cap, but not once the hero is woken.
  for (const [command, caps] of [
    ['设等级 120', ['等级上限', '165', '185']],
    ['设置武将觉醒 2', []],
  ] as const) {
    client.command(command);
    await openHero(client, '关羽', 'starupui');
    expect(client.texts(MAIN, 'capGroup')).toEqual(caps);
  }
  await openHero(client, '关羽', 'talentGroup');
  // Relies on the last command of the loop above, which has left the hero woken.
  expect(client.texts('talentTips', 'descLabel')).toContain('【温酒】暴击几率+12%');
});

test('太庙, 武将献祭, 宝器分解: heroes and treasures are given up where the tabs say, and souls are spent there', async () => {
  const VIEW = 'resolveSystemUi';
  const client = new TestClient(new TestServer().enter());
  for (const [level, tabs] of [
    [74, []],
    [75, ['武将献祭', '宝器分解']],
  ] as const) {
    client.command(`设等级 ${level}`);
    // Closes the window before it is opened again, so that its tabs are built for the new level.
    // They appear from level 75 on.
    ViewMgr.gInst().closeAllView();
    HeroCtrl.gInst().sacrifice.openHeroResolveUi();
    await client.wait(500);
    expect(client.texts(VIEW, 'tabList')).toEqual(tabs);
  }
  await client.tap(VIEW, 'quickBtn');
  // Without a view, `texts` covers the whole screen, and the notice just raised is the last text
  // in it.
  expect(client.texts().at(-1)).toBe('当前没有低于4星的武将，需手动献祭');
  await client.tap(VIEW, 'helpBtn');
  expect(client.texts('stringTips').join()).toContain('将返还全部培养消耗材料');
  // The help has to be closed first, or the next tap would not reach the altar window.
  backTo(VIEW);
  await client.tap(VIEW, 'shopBtn');
  expect(client.texts('shopUi')).toContain('将魂不散，可换英雄归来。');
  // Nine treasures are one more than the altar holds, so the ninth tap below has to be refused:
  // 8/8 and eight marks.
  client.command(`获得物品 ${treasureId(2, 1, 3)} 9`);
  ViewMgr.gInst().closeAllView();
  // The argument opens the window on the second tab, that of the treasures.
  HeroCtrl.gInst().sacrifice.openHeroResolveUi(1);
  await client.wait(500);
  for (const cell of numbers(1, 9)) await client.tap(VIEW, `list_item${cell}`);
  expect(client.texts(VIEW)).toEqual(expect.arrayContaining(['可分解宝器：9', '已放入宝器：8/8']));
  expect([count(VIEW, 'list_gouGroup'), await client.ways(VIEW, 'helpBtn')]).toEqual([8, ['stringTips']]);
  await client.tap(VIEW, 'okBtn');
  await tapInVain(client, VIEW, 'okBtn', 'heroResolveRewardUi');
  await client.tap(VIEW, 'okBtn');
  await client.tap('heroResolveRewardUi', 'okBtn');
  await client.wait(3000, 500);
  backTo(VIEW);
  // Breaking up the treasure has emptied the altar, so another one can be chosen.
  await client.tap(VIEW, 'list_item1');
  // Of the nine treasures, eight are burnt and one is left.
  expect(client.texts(VIEW)).toEqual(expect.arrayContaining(['可分解宝器：1', '已放入宝器：1/8']));
  // Closing the window also clears the choice of treasures. The poorest treasure is listed first.
  client.command(`获得物品 ${treasureId(2, 1, 2)}`);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().sacrifice.openHeroResolveUi(1);
  await client.wait(500);
  // The one of colour 3 is left over from before, and the one of colour 2 has just been added. The
  // newer one comes first, so the list isn't in the order of arrival.
  expect(icons(VIEW, 'list')).toEqual([2, 3].map((color) => `item/${treasureId(2, 1, color)}`));
  expect(client.texts(VIEW)).toContain('已放入宝器：0/8');
  const [{ id }] = HeroCtrl.gInst().treasureResolve.getReSealData() as [BagItem];
  // The request goes out without the buttons, so nothing has to be chosen on the altar before the
  // flames start.
  NetMgr.gInst().sendMsg(20044, { list: [{ id, num: 1 }] });
  await leaveFlames(client);
});

/**
 * Closes the window while the flames are still burning. The player must still be told what the burnt heroes or
 * treasures have given.
 */
async function leaveFlames(client: TestClient): Promise<void> {
  // This wait has to stay short. Once the flames had burnt out, closing the window would no longer
  // test anything.
  await client.wait(200);
  ViewMgr.gInst().closeView('resolveSystemUi');
  await client.wait(500);
  expect(isOpen('backpackGetAwardTipsUi')).toBe(true);
}

test('武将献祭, 宝器分解, 神器分解: offerings fly in front of the list, and what is newly promised swells', async () => {
  const VIEW = 'resolveSystemUi';
  const client = new TestClient(new TestServer().enter(), '设等级 80', '激活武将 101010 2', '激活武将 204010 1 7');
  client.command(`获得神器 ${Item.bambooStaff}`);
  // The spy sits on the prototype, so it sees the slots of every window, including those created
  // later. The real method still runs.
  const swell = vi.spyOn(ItemSlot.prototype, 'setTween').mock;
  HeroCtrl.gInst().sacrifice.openHeroResolveUi();
  await client.wait(500);
  // `splice(0)` empties the record, so each call returns just the slots that have swollen since
  // the call before.
  const swollen = () => swell.contexts.splice(0).map((slot) => (slot as ItemSlot).name);
  // Takes the last match, which relies on `shownIn` listing parts from back to front.
  const inFront = (view: ViewId) => {
    const parts = ['altar', 'list'].map((path) => find({ scope: view, path }));
    return shownIn(stage).findLast((part) => parts.includes(part))?.name;
  };
  const promised: string[][] = [];
  for (const place of [1, 2, 4]) {
    await client.tap(VIEW, `list_item${place}`);
    promised.push(swollen());
  }
  // The second hero promises nothing new, so no slot swells. The third adds three things, and the
  // two that were already there stay still.
  expect(promised).toEqual([['item1', 'item2'], [], ['item3', 'item4', 'item5']]);
  const front = [inFront(VIEW)];
  await client.tap(VIEW, { text: '宝器分解' });
  front.push(inFront(VIEW));
  await client.show('gAResUi');
  expect([...front, inFront('gAResUi')]).toEqual(['altar', 'altar', 'altar']);
  await client.tap('gAResUi', 'list_item1');
  // Read before the redraw, because `swollen` also clears the record. Renewing the windows with an
  // unchanged choice must not make anything swell again.
  const before = swollen();
  ViewMgr.gInst().renew(ViewMgr.gInst().openViews);
  await client.wait(500);
  expect([before, swollen()]).toEqual([['item1'], []]);
});

test('武将献祭: after it the altar has room for the next heroes', async () => {
  const VIEW = 'resolveSystemUi';
  const client = new TestClient(new TestServer().enter(), '设等级 80', '激活武将 101010 12');
  HeroCtrl.gInst().sacrifice.openHeroResolveUi();
  await client.wait(500);
  // Fills the altar by the quick button and counts the heroes standing on it. Only visible figures
  // directly inside the altar count, and the wait lets them arrive first.
  const standing = async () => {
    await client.tap(VIEW, 'quickBtn');
    await client.wait(3000, 500);
    return findAll({ scope: VIEW, path: 'altar' }).flatMap((altar) =>
      altar instanceof Container ? altar.children.filter((part) => part instanceof HeroFigure && part.visible) : [],
    ).length;
  };
  await client.tap(VIEW, 'realms_item1');
  // Twelve heroes are available, but the altar takes eight.
  expect(await standing()).toBe(8);
  const cards = find({ scope: VIEW, path: 'list' }) as List<unknown>;
  // The twelfth card is out of sight at first, so the list is scrolled before the tap, and back
  // again for the first card below.
  cards.scrollToIndex(11);
  await client.tap(VIEW, 'list_item12');
  expect(client.texts().at(-1)).toBe('每次最多可献祭8个武将');
  cards.scrollToIndex(0);
  // After one hero has been taken off the altar, there is room for another.
  await client.tap(VIEW, 'list_item1');
  expect(await standing()).toBe(8);
  await client.tap(VIEW, 'okBtn');
  // Cancelling must leave the choice as it was, since the next tap on the button sacrifices the
  // same eight heroes.
  await client.tap('heroResolveRewardUi', 'cancelBtn');
  expect(isOpen('heroResolveRewardUi')).toBe(false);
  await client.tap(VIEW, 'okBtn');
  // Confirms in whichever window is on top. The fallback only matters if no window is open, and
  // then the tap has nothing to confirm.
  await client.tap(openWindows().at(-1) ?? 'stage', 'okBtn');
  await client.wait(3000, 500);
  backTo(VIEW);
  // Twelve heroes less eight leave four. All of them fit, and each has its mark in the list.
  expect([await standing(), count(VIEW, 'list_gouGroup')]).toEqual([4, 4]);
  expect(client.texts(VIEW, 'countLabel')).toEqual(['可献祭武将：4']);
  // Closing the window takes all heroes off the altar.
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().sacrifice.openHeroResolveUi();
  await client.wait(500);
  expect(client.texts(VIEW, 'putLabel')).toEqual(['已放入武将：0/8']);
  const { id } = HeroCtrl.gInst().getHeroDataByBaseId(101010)!;
  NetMgr.gInst().sendMsg(20012, { ids: [{ id }] });
  await leaveFlames(client);
});

test('升星: chosen material can be taken back, and is for one hero', async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205040 2', '激活武将 204030 2');
  client.command('激活武将 205010 4');
  await openHero(client, '张飞', 'starupui');
  const slot = () => [...client.texts(MAIN, 'slot1_count'), ...shown(MAIN, 'slot1_redImg')];
  // The slot is full as soon as the window opens. It asks for one particular hero, and such slots
  // are filled unasked, as `isChosenUnasked` decides.
  expect(slot()).toEqual(['1/1']);
  // The material slots show how many stars the heroes must have: five, four and five.
  expect([1, 2, 3].map((place) => looks(MAIN, `slot${place}_stars`).length)).toEqual([5, 4, 5]);
  expect([...icons(MAIN, 'slot1'), ...client.texts(MAIN, 'slot1')]).toEqual(['herocard/205040', '张飞', '1/1']);
  // Clearing takes effect at once, without the OK button, and brings the red dot back because the
  // slot could be filled again. The second round restores the choice. Slot 2 must keep its own
  // heroes throughout.
  for (const [buttons, ...chosen] of [
    [['clearBtn'], '0/1', 'slot1_redImg'],
    [['autoBtn', 'okBtn'], '1/1'],
  ] as const) {
    await client.tap(MAIN, 'slot1');
    for (const part of buttons) await client.tap('heroChoiceUi', part);
    expect(slot()).toEqual(chosen);
    expect(client.texts(MAIN, 'slot2_count')).toEqual(['2/2']);
  }
  await client.tap(MAIN, 'slot3');
  await client.tap('heroChoiceUi', 'autoBtn');
  expect(count('heroChoiceUi', 'gouGroup')).toBe(3);
  await client.tap('heroChoiceUi', 'okBtn');
  expect(client.texts(MAIN, 'slot3_count')).toEqual(['3/3']);
  // A second tap removes a hero from the chosen material.
  await client.tap(MAIN, 'slot3');
  await client.tap('heroChoiceUi', 'list_item2');
  await client.tap('heroChoiceUi', 'okBtn');
  expect(client.texts(MAIN, 'slot3_count')).toEqual(['2/3']);
  // A hero who is gone by now is no longer part of the chosen material.
  const ids = HeroCtrl.gInst().materials.lossList.at(-1)!.ids.slice(0, 1);
  NetMgr.gInst().sendMsg(20012, { ids });
  await client.wait(500);
  expect(client.texts(MAIN, 'slot3_count')).toEqual(['1/3']);
  // The chosen material isn't kept for the next hero.
  await client.tap(MAIN, 'rightBtn');
  expect(client.texts(MAIN, 'slot3_count')).toEqual(['0/3']);
  // A star-up card can replace any hero, except where a copy of the raised hero is required.
  client.command(`获得物品 ${starUpCard(5)}`);
  const cards: boolean[] = [];
  for (const slot of ['slot1', 'slot3']) {
    await client.tap(MAIN, slot);
    cards.push(client.texts('heroChoiceUi', 'list').includes('5星影偶'));
    await client.tap('heroChoiceUi', 'closeBtn');
  }
  // Slot 1 wants a copy of 张飞 himself, so the card is offered in slot 3 only.
  expect(cards).toEqual([false, true]);
  // Once all heroes are gone, the red dots on the main bar and in the city disappear.
  const menu = vi.spyOn(MainCtrl.gInst(), 'setFuncRedPointVisible');
  const city = vi.spyOn(CityCtrl.gInst(), 'setFuncBtnRed');
  // The newest call for each button tells whether its dot is lit now. Without any call the result
  // would be undefined.
  const dots = () => [
    menu.mock.calls.findLast(([group]) => group === funcGroup.hero)?.[1],
    city.mock.calls.findLast(([building]) => building === EFuncType.heroFuse)?.[1],
  ];
  // The spies have missed all earlier updates, so this one gives them a first state to compare
  // with.
  HeroCtrl.gInst().udHRed();
  const before = dots();
  client.command('清空武将和阵容');
  expect([before, dots()]).toEqual([
    [true, true],
    [false, false],
  ]);
});

test('升星成功, 突破成功: a hero of six stars is told of the silk bags, and one of seven no more', async () => {
  const VIEW = 'heroAttributeResultUi';
  const client = new TestClient(new TestServer().enter(), '激活武将 205050', '激活武将 204010 2', '激活武将 205010 7');
  client.command('激活武将 201010');
  client.command('设等级 120', `获得物品 ${Item.growthPill} 1500`);
  const notices: number[] = [];
  // The first star-up needs a choice in slot 3, the next one in slot 1. They lead to six and then
  // seven stars, and only the first shows the notice.
  for (const slot of ['slot3', 'slot1']) {
    // The fighting power has to be read before the star-up, because `heroNamed` gives the new
    // value afterwards.
    const { fc } = heroNamed('赵云');
    await openHero(client, '赵云', 'starupui', slot, 'autoBtn', 'okBtn', 'goBtn');
    notices.push(shown(VIEW, 'notice').length);
    expect(client.texts(VIEW, 'rows_item1')).toEqual(['战力：', `${fc}`, `${heroNamed('赵云').fc}`]);
    expect(looks(VIEW, 'before_stars')).not.toEqual(looks(VIEW, 'after_stars'));
  }
  expect(notices).toEqual([1, 0]);
  // The arrows skip heroes that have been used up.
  backTo(MAIN);
  await client.tap(MAIN, 'rightBtn');
  expect(client.texts(MAIN, 'nameLabel')[0]).toBe('蜀军枪兵');
  await client.tap(MAIN, 'talentGroup');
  expect(client.texts().at(-1)).toBe('该武将没有配置天赋');
  const stock = ['获得非绑铜钱 900000', `获得物品 ${Item.heroExp} 900000`, `获得物品 ${Item.growthPill} 20`];
  client.command('激活武将 204020', ...stock);
  await openHero(client, '赵云');
  // A level-up gives at most five levels here, so going from 1 to the cap of 30 takes six: 6, 11,
  // 16, 21, 26, 30. The 3000 has to be long enough for all of them.
  await client.tap(MAIN, 'btnGroup', 3000);
  const { fc } = heroNamed('赵云');
  await client.tap(MAIN, 'stageUpBtn');
  await client.tap('heroPromotionUi', 'okBtn');
  expect(client.texts(VIEW, 'rows_item1')).toEqual(['战力：', `${fc}`, `${heroNamed('赵云').fc}`]);
  // After a switch to the next hero, the buttons raise and reset that hero, and no longer the first one.
  client.command(...stock);
  backTo(MAIN);
  // Opens the reset window for 赵云 first. If it held on to its first hero, the reset below would
  // hit him instead of the next one.
  expect(await client.ways(MAIN, 'resetBtn')).toEqual(['hResetUi']);
  await client.tap(MAIN, 'rightBtn');
  const { name } = HeroCtrl.gInst().curHDt!;
  // Stage and level of both heroes, so that a button acting on the wrong one shows up.
  const growth = () => ['赵云', name].map((each) => [heroNamed(each).stage, heroNamed(each).lev]);
  const grown = [growth()];
  await client.tap(MAIN, 'btnGroup', 3000);
  await client.tap(MAIN, 'stageUpBtn');
  await client.tap('heroPromotionUi', 'okBtn');
  grown.push(growth());
  backTo(MAIN);
  await client.tap(MAIN, 'resetBtn');
  await client.tap('hResetUi', 'okBtn');
  // 赵云 stays at stage 2 and level 30 in all three readings, while the other hero rises to the same
  // values and then falls back to 1 and 1.
  expect([...grown, growth()]).toEqual(
    [
      [1, 1],
      [2, 30],
      [1, 1],
    ].map((next) => [[2, 30], next]),
  );
});
