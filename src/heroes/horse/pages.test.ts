import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { PropsCtrl } from '#items/PropsCtrl';
import { lastAsked } from '#test/support/asked';
import { heroNamed, openHero } from '#test/support/heroes';
import { areGrey, looks } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, icons, isShown, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';
import { List } from '#ui';
import { withExattr } from '../equipment/pieces';
import { HeroCtrl } from '../roster/HeroCtrl';

const MAIN = 'heroMainUi';

test('战马, 战马培养: the second horse waits for the level, and then for the stars', async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205010 1 12', '激活武将 204010', '激活武将 201010');
  for (const [hero, level, ...texts] of [
    ['关羽', 149, '未骑乘', '主公150级开启'],
    ['关羽', 150, '未骑乘'],
    ['魏延', 150, '武将12星解锁'],
  ] as const) {
    client.command(`设等级 ${level}`);
    await openHero(client, hero, 'hrsui');
    expect(client.texts(MAIN, 'pageGroup_slot2')).toEqual(texts);
    expect(client.texts(MAIN, 'stars')).toEqual(hero === '关羽' ? ['2'] : []);
  }
  // The arrows switch between the heroes, and disappear at either end of the list. Only heroes who have skins get a
  // skin button.
  const leafed: string[] = [];
  for (const way of ['rightBtn', 'leftBtn', 'leftBtn', 'leftBtn']) {
    await client.tap(MAIN, way);
    leafed.push(shown(MAIN, 'leftBtn', 'rightBtn', 'skinBtn', 'strategyBtn').join(' '));
  }
  expect(leafed).toEqual([
    'leftBtn',
    'leftBtn rightBtn strategyBtn',
    'leftBtn rightBtn skinBtn strategyBtn',
    'rightBtn skinBtn strategyBtn',
  ]);
  // A weapon that the hero can't wear yet is grey, but the weapon of the hero shown afterwards isn't.
  await openHero(client, '赵云', 'equipui');
  const weapons = areGrey(MAIN, 'sbGroup_slot_iconImg');
  await client.tap(MAIN, 'sbGroup_slot');
  expect([client.texts('shenBingTips', 'nameLabel'), shown('shenBingTips', 'wornGroup')]).toEqual([['涯角枪'], []]);
  backTo(MAIN);
  await client.tap(MAIN, 'leftBtn');
  expect([...weapons, ...areGrey(MAIN, 'sbGroup_slot_iconImg')]).toEqual([true, false]);
  // The scheme button is hidden for a hero who can't wear silk bags yet.
  await client.tap(MAIN, 'silkui');
  const hasBags = [isShown(MAIN, 'schemeBtn')];
  await client.tap(MAIN, 'rightBtn');
  expect([...hasBags, isShown(MAIN, 'schemeBtn')]).toEqual([true, false]);
  client.command('获得物品 31000201 2');
  await openHero(client, '魏延', 'equipui');
  // A hero who has no divine weapon has no slot for one.
  expect(shown(MAIN, 'Equipitem0', 'sbGroup')).toEqual(['Equipitem0']);
  await openHero(client, '魏延', 'hrsui', 'slot1_item', 'list_item1_btn');
  client.command('获得物品 31000301');
  await openHero(client, '关羽', 'hrsui', 'slot1_item', 'list_item1_btn', 'slot2_item', 'list_item1_btn');
  // There are enough fragments for the horse's next star, but there is no grass, which its next level costs.
  client.command('获得物品 31000302', '获得物品 32000201 50', '获得非绑铜钱 9000000');
  await client.tap(MAIN, 'slot2_item');
  expect(shown('hrsTips', 'replaceRed', 'trainRed')).toEqual(['replaceRed', 'trainRed']);
  await client.tap('hrsTips', 'trainBtn');
  expect(['selectImg', 'item1_redImg', 'item2_redImg'].map((mark) => count('hrsTrn', mark))).toEqual([1, 0, 1]);
  const levels = looks('hrsTrn');
  await client.tap('hrsTrn', { text: '升星' });
  // Each horse in the list has its own costs.
  const rises: string[][] = [];
  for (const row of [1, 2]) {
    await client.tap('hrsTrn', `horseList_item${row}`);
    rises.push([...client.texts('hrsTrn', 'costs_txtLabel'), ...shown('hrsTrn', 'costGroup_red', 'maxMark')]);
  }
  expect(rises).toEqual([
    ['0/6', '900.5万/3.2万'],
    ['50/4', '900.5万/2.0万', 'costGroup_red'],
  ]);
  await client.tap('hrsTrn', 'skillBtn');
  expect([...client.texts('hrsTrn', 'nameLabel'), ...client.texts('gASkUi').slice(0, 2)]).toEqual([
    ...['关羽', '关羽', '魏延', '黄骠'],
    ...['战马0星激活', '攻击加成+0.5%。'],
  ]);
  backTo('hrsTrn');
  await client.tap('hrsTrn', { text: '升级' });
  expect(looks('hrsTrn')).toEqual(levels);
  for (const part of [{ text: '升星' }, 'upBtn']) await client.tap('hrsTrn', part);
  expect(client.texts('hrsTrn', 'starLine')).toEqual(['星级', '0星1阶', '0星2阶']);
  for (const part of ['horseList_item1', 'upBtn']) await client.tap('hrsTrn', part);
  expect(lastAsked(20060)).toEqual({ hero_id: heroNamed('关羽').id, pos: 1 });
  await openHero(client, '关羽', 'hrsui', 'slot2_item', 'replaceBtn', 'list_item1_btn');
  expect(heroNamed('关羽').horse_list.map(({ base_id }) => base_id)).toEqual([31000301, 31000302]);
  await openHero(client, '关羽', 'hrsui', 'slot2_item', 'takeOffBtn');
  expect(heroNamed('关羽').horse_list.map(({ base_id }) => base_id)).toEqual([31000301]);
  // A horse at its highest level and star can't be trained any further.
  const [best] = heroNamed('关羽').horse_list;
  assign(best, withExattr(withExattr(best!, IEquipAttrType.hrsStar, 3), IEquipAttrType.hrsLv, 50));
  await openHero(client, '关羽', 'hrsui', 'slot1_item', 'trainBtn');
  for (const text of ['升级', '升星']) {
    await client.tap('hrsTrn', { text });
    expect(shown('hrsTrn', 'maxMark', 'costGroup'), text).toEqual(['maxMark']);
  }
  // A rebirth also returns the grass that the horse's levels have cost.
  const [trained] = PropsCtrl.gInst().findGoodsByBaseId(31000302);
  assign(trained!, withExattr(trained!, IEquipAttrType.hrsLv, 9));
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().horseResolve.opHrsRsv();
  await client.wait(500);
  await client.tap('gAResUi', 'list_item2');
  expect([...icons('gAResUi', 'returns'), ...client.texts('gAResUi', 'returns')]).toEqual([
    ...['item/31000302', `item/${Item.grass}`, `item/${Item.coin}`],
    ...['30', '4320', '14.4万'],
  ]);
  await client.tap('gAResUi', 'okBtn');
  await tapInVain(client, 'gAResUi', 'okBtn', 'heroResolveRewardUi');
});

test('战马图鉴, 神器图鉴: a pair is activated once both have been owned', async () => {
  // The power that a pair adds is counted for the main line-up only. So it makes no difference that the player has a
  // second hero.
  const client = new TestClient(new TestServer().enter(), '设等级 140', '激活武将 205010');
  // biome-ignore format: a table
  const books = [
    ['hrsBookUi', 'list', '获得物品 ', [31000201, 31000202, 31000301], ['horse1_item', 'horse2_item'], 'activeBtn', 'doneMark', 31000302, '青骢\n攻击：30\n生命：210\n总战力：92'],
    ['gAHbookUi', 'goodsList', '获得神器 ', [Item.firePearl, Item.palmFan, Item.bambooStaff], ['item1_slot', 'item2_slot'], 'btn', 'yjhImg', Item.trickParasol, 'PVP减伤：6%\n攻击：400\n生命：4000\n总战力：1500'],
  ] as const;
  for (const [view, rows, prefix, pieces, pair, button, done, missing, words] of books) {
    client.command(...pieces.map((piece) => prefix + piece));
    await openHero(client, '关羽', 'hrsui');
    expect(shown(MAIN, 'bookRed')).toHaveLength(view === 'hrsBookUi' ? 1 : 0);
    await client.show(view);
    const row = (index: number) => [
      ...pair.map((part) => areGrey(view, `item${index}_${part}`)[0]),
      ...shown(view, `item${index}_red`, `item${index}_redDot`).map(() => 'red'),
    ];
    expect([row(1), row(2)], view).toEqual([
      [false, false, 'red'],
      [false, true],
    ]);
    expect(client.texts(view, 'item1').join('\n')).toContain(words);
    expect(icons(view, 'item1').slice(0, 2)).toEqual(pieces.slice(0, 2).map((piece) => `item/${piece}`));
    await client.tap(view, `item1_${button}`);
    expect(row(1), view).toEqual([false, true]);
    expect(shown(view, done), view).toEqual([]);
    client.command(prefix + missing);
    await client.wait(500);
    expect(row(1), view).toEqual([false, false, 'red']);
    await client.tap(view, `item1_${button}`);
    expect(row(1), view).not.toContain('red');
    const list = find({ scope: view, path: rows });
    if (list instanceof List) list.scrollToIndex(list.items.length - 1);
    expect(shown(view, done), view).toEqual([done]);
  }
});
