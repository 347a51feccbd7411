/*
 * Drives the window of the resource dungeons from outside: replies are fed to the client, and the
 * shown texts, pictures and outgoing requests are read back. One client and one base `state` serve
 * the whole test, and later replies override single fields of it. The steps therefore depend on
 * their order, as each starts from the level, tab and counts that the previous ones left behind.
 */
import { expect, test, vi } from 'vitest';
import { lastRequest, loseNextRequest, requests } from '#test/support/asked';
import { pictureOf, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { buyType, dailyDungeonType as Type } from './DailyDungeonConst';
import { DailyDungeonCtrl } from './DailyDungeonCtrl';
import { gDgnBase } from './dungeonRules';

test('日常副本: it names the price once the entries are used up', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'dailyDungeonSysUi';
  DailyDungeonCtrl.gInst().openDDgn();
  await client.wait(1000);
  const state = { ...player.request(11004, { type: Type.coin }), total_buy_count: 4 };
  // A function, so that each call reads the window anew after a reply. Of each button part it
  // keeps just the first text found.
  const told = () => [
    ...client.texts(view, 'remain'),
    ...['kaiqiLabel', 'saodangBtn', 'tiaozhanBtn'].flatMap((part) => client.texts(view, part).slice(0, 1)),
  ];
  expect(told()).toEqual(['今日免费次数：2', '已通关', '扫荡', '挑战']);
  // With 2 free entries and 4 purchases, 3 entries used leave 2 + 4 - 3 = 3. The single purchase
  // is already used up, so the next entry costs gold.
  await client.hear(11004, { ...state, enter_count: 3, buy_count: 1 });
  expect(told()).toEqual(['今日剩余次数：3', '已通关', '40 扫荡', '40 挑战']);
  // The stub keeps the real method from running; only the stage id passed on after the purchase
  // matters here.
  const fight = vi.spyOn(DailyDungeonCtrl.gInst(), 'send11001').mockReturnValue(undefined);
  await client.hear(11007, { res: 1, msg: '', type: buyType.tiaozhan, dungeon_type: Type.coin, dungeon_id: 77 });
  expect(fight).toHaveBeenCalledWith(77);
  for (const { id: dungeon_id } of gDgnBase(Type.coin).slice(0, 2)) {
    loseNextRequest();
    await client.hear(11007, { res: 1, msg: '', type: buyType.saodang, dungeon_type: Type.coin, dungeon_id });
    expect(lastRequest()).toEqual([11005, { dungeon_id }]);
  }
  // Forgets the earlier requests, so that the next expectation can only be met by one sent after
  // the refused purchase.
  requests().mockClear();
  await client.hear(11007, { res: 0, msg: '', type: buyType.tiaozhan, dungeon_type: Type.coin, dungeon_id: 77 });
  expect(lastRequest()).toEqual([11004, { type: Type.coin }]);
  // All 2 + 4 entries are used. Nothing can be bought any more, so the captions lose their price.
  await client.hear(11004, { ...state, enter_count: 6, buy_count: 4 });
  expect(told()).toEqual(['今日剩余次数：0', '已通关', '扫荡', '挑战']);
  // A higher VIP level may allow more purchases, so the client asks for the state again.
  client.command('设VIP等级 5');
  expect(told()[0]).toBe('今日免费次数：2');
  client.command('设等级 57');
  await client.hear(11004, state);
  expect(client.texts(view, 'kaiqiLabel').slice(0, 2)).toEqual(['已通关', '需要74等级']);
  // An empty `his_list` leaves no stage passed, which brings up the challenge buttons. At these
  // counts an entry has a price, so the tap must send the purchase 11007 and not start the fight
  // directly.
  await client.hear(11004, { ...state, his_list: [], enter_count: 3, buy_count: 1 });
  await client.tap(view, 'dungeonsList_tiaozhanBtn');
  const entry = { dungeon_type: Type.coin, dungeon_id: gDgnBase(Type.coin)[1]?.id, type: buyType.tiaozhan };
  expect(requests()).toHaveBeenCalledWith(11007, entry);
  client.command('设等级 20');
  await client.hear(11004, state);
  expect(client.texts(view, 'tuijianGroup')).toEqual(['推荐']);
  expect(client.texts(view, 'btnGroup')).toEqual(['铜钱副本', '经验副本', '武将副本', '神兵副本', '锦囊副本']);
  await client.tap(view, 'btnGroup_item3');
  // A late reply for the previous tab does not change what is shown.
  await client.hear(11004, state);
  expect(shown(view, 'btnGroup_item3_selectImg', 'btnGroup_item4_lock', 'btnGroup_item5_lock')).toEqual([
    'btnGroup_item3_selectImg',
    'btnGroup_item5_lock',
  ]);
  expect(gDgnBase(Type.hero).map(({ fc }) => `推荐战力：${fc}`)).toContain(client.texts(view, 'powerLabel')[0]);
  expect(client.texts(view, 'dungeonsList').slice(0, 11)).toEqual([
    ...['16', '5', '推荐战力：25800', '已通关', '扫荡', '推荐'],
    ...['18', '6', '推荐战力：44800', '需要60等级', '未开启'],
  ]);
  // The third tab is page 2, counted from zero, hence the banner `fb_bg_2`.
  expect([pictureOf(view, 'nanduImg'), pictureOf(view, 'bgImg')]).toEqual([
    'fb_artf_nd4',
    'assets/ui/dailydungeon/fb_bg_2.webp',
  ]);
});
