/*
 * Drives the main frame and its controllers through a TestClient connected to a TestServer, and
 * checks what the views then show. State changes come from test commands, from direct calls to
 * controllers or from events sent by hand, and a wait gives delayed updates time to appear. The
 * later tests cover what a fight or a newly opened screen does to news, to rewards and to the
 * screen beneath.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { FightCtrl } from '#fight/FightCtrl';
import { openPlace, ViewMgr } from '#framework';
import { ResMgr } from '#framework/res/ResMgr';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { blank } from '#server/core/messages';
import { SettingCtrl } from '#settings/SettingCtrl';
import { showCity } from '#test/support/city';
import { areGrey, traits } from '#test/support/looks';
import { isShown, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { windowOver } from '#test/support/windows';
import { funcGroup } from './MainConst';
import { MainCtrl } from './MainCtrl';
import { EXP_BAR_WIDTH } from './views/MainUpUi.skin';

test('主界面: the new day marks each main screen, and the taxes', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show('mainUpUi');
  // These are the dots on the seven buttons of the bottom bar, and the taxes dot, which sits on
  // the first money in the top bar.
  const dots = [1, 2, 3, 4, 5, 6, 7].map((number) => `funcRed${number}`).concat('currencyGroup1_redImg');
  client.command('触发角色0点处理');
  await client.wait(500);
  expect(shown('mainUpUi', ...dots)).toEqual(dots);
});

test('主界面: the bars show the role, what is locked, and the way to more money', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 15', '设VIP等级 4', '获得非绑元宝 321');
  await client.show('mainUpUi');
  // These gains come while the bar is already open, so they test that it updates itself: 321 + 1
  // makes the 322 expected below.
  client.command('获得非绑元宝 1');
  client.command('获得经验 565');
  // The frame holds back a new level and experience for RECORD_WAIT_MS (300 ms), so this wait must
  // be longer than that.
  await client.wait(500);
  // The bar's width is the share exp / exp_max of EXP_BAR_WIDTH, so half a level gives 623 / 2 =
  // 311.5.
  expect(traits('mainUpUi', 'expImg', 'width')).toEqual([EXP_BAR_WIDTH / 2]);
  const tabs = ['主城', '武将', '背包', '历练', '军团', 'VIP'];
  const power = String(client.player.role.fc);
  expect(client.texts('mainUpUi', 'mainUpGroup')).toEqual(['Lv.15', 'tester', power, '4', '5000', '322']);
  // At level 15, the 历练 tab is open and has no lock label, while 军团 still needs level 18 and VIP
  // needs stage 3.
  expect(client.texts('mainUpUi').slice(-8)).toEqual([...tabs, '18级解锁', '主线3关']);
  const moneys = () =>
    pictures('mainUpUi', 'currencyGroup1_iconImg').concat(pictures('mainUpUi', 'currencyGroup2_iconImg'));
  expect(moneys()).toEqual(['tubiao_4', 'tubiao_2']);
  const tabButtons = [1, 2, 3, 4, 5, 6].map((number) => `mainDownGroup_funcBtn${number}`);
  // Tapping a locked tab shows a tip and returns before a screen is selected, so no window opens.
  await client.tap('mainUpUi', 'funcBtn6');
  expect(windowOver('mainUpUi')).toBeUndefined();
  const locked = tabButtons.flatMap((button) => areGrey('mainUpUi', button));
  expect(locked).toEqual([false, false, false, false, true, true]);
  const dots = () => ['headRedImg', 'currencyGroup1_redImg'].map((dot) => isShown('mainUpUi', dot));
  // The portrait's dot follows the red status of the settings and the dot on the first money
  // follows EVT2, so each round switches both.
  const marked = [true, false].map((isRed) => {
    SettingCtrl.gInst().model.setRedStatus('title', isRed);
    MainCtrl.gInst().sendEvent('EVT2', isRed);
    return dots();
  });
  expect(marked).toEqual([
    [true, true],
    [false, false],
  ]);
  // The event alone moves the light: the button whose index equals the group is selected, here the
  // third.
  MainCtrl.gInst().sendEvent('updateFuncSelectEvent', funcGroup.bag);
  const lit = tabButtons.flatMap((button) => traits('mainUpUi', button, 'selected'));
  expect(lit).toEqual([false, false, true, false, false, false]);
  // The dot of a locked screen can be switched on, but its alpha stays 0 until the lock goes. That
  // is why this reads alpha and not visibility.
  const guildDot = () => {
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.guild, true);
    return traits('mainUpUi', 'funcRed5', 'alpha');
  };
  const dotWhileLocked = guildDot();
  // Stage 3 and level 18 are the lowest values that open both screens, since the locks hold for
  // stage < 3 and level < 18.
  client.command('主线关卡跳关 3', '设等级 18');
  await client.wait(500);
  expect([dotWhileLocked, guildDot()]).toEqual([[0], [1]]);
  expect(client.texts('mainUpUi').slice(-6)).toEqual(tabs);
  const ways: unknown[] = [];
  for (const money of [1, 2]) {
    await client.show('mainUpUi');
    await client.tap('mainUpUi', `currencyGroup${money}_addBtn`);
    ways.push(windowOver('mainUpUi'));
  }
  expect(ways).toEqual(['taxesLevyUi', 'rechargeHallUi']);
  // On a hero's page, the top bar shows other kinds of money than in the city.
  await client.show('mainUpUi');
  // The frame compares its moneys with the front screen on every frame, so opening the hero's page
  // is enough to swap the second icon.
  HeroCtrl.gInst().opHMainFun(HeroCtrl.gInst().getHeroDataByRealm()[0]!);
  await client.wait(500);
  expect(moneys()).toEqual(['tubiao_4', 'tubiao_13']);
  // The second money is now hero experience, for which the button shows the item's tips instead of
  // opening a place.
  await client.tap('mainUpUi', 'currencyGroup2_addBtn');
  expect(client.texts('backpackNormalItemTips', 'nameLabel')[0]).toBe('武将经验');
});

test('提示: the player hears why something was refused', () => {
  const client = new TestClient(new TestServer().enter());
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips').mockReturnValue();
  const requests = [
    ...[12071, 12076, 12095, 12213, 12223, 12232, 12242, 12253, 11143, 11144],
    ...[14102, 14103, 14104, 14105, 14108, 14109, 14122, 17053, 17054, 17055, 17056, 19230],
  ];
  const silent = requests.filter((id) => {
    // The id makes each message unique, so a tip left from the previous reply can't pass for this
    // one.
    const msg = `${id}不行`;
    client.act((self) => self.send(id as 14109, { ...blank(id as 14109), res: 0, msg }));
    return tips.mock.lastCall?.[0] !== msg;
  });
  expect(silent).toEqual([]);
  // These replies carry an error code and no text, so only the number of tips is checked. The mock
  // is cleared for each id to count from zero.
  for (const id of [17037, 17050, 17051, 17099]) {
    tips.mockClear();
    client.act((self) => self.send(id as 17037, { ...blank(id as 17037), res: 0, code: 1, err_code: 1 } as never));
    expect(tips, String(id)).toHaveBeenCalledOnce();
  }
});

test('主界面: who leaves a fight by the bar hears what it has brought when it is over', async () => {
  const client = new TestClient(new TestServer().enter());
  await showCity(client);
  const main = MainCtrl.gInst();
  const told = vi.fn();
  main.cover({ withDialogs: false });
  for (const news of ['level', 'dot']) main.tellAfterFight(() => told(news));
  // Choosing the city takes the player away from the fight but doesn't end it, so both messages
  // stay queued until uncover, and then arrive in the order they were added.
  main.selectMainFunc(funcGroup.city);
  expect(told).not.toHaveBeenCalled();
  main.uncover();
  expect(told.mock.calls).toEqual([['level'], ['dot']]);
});

test('恭喜获得: a reward that a link or a fight has hidden makes way for the next, and for a main screen', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await showCity(client);
  await client.show('mainUpUi');
  const main = MainCtrl.gInst();
  const gain = () => BackpackCtrl.gInst().rewards.showAwGUi([{ base_id: Item.gold, num: 1 }]);
  const inFront: unknown[] = [];
  for (const act of [
    gain,
    () => openPlace('shop'),
    gain,
    () => openPlace('shop'),
    () => main.selectMainFunc(funcGroup.bag),
    gain,
    () => openPlace('shop'),
    // The bag was opened above, and is still open behind the other views.
    () => main.selectMainFunc(funcGroup.bag),
    gain,
    () => main.cover({ withDialogs: true }),
    gain,
  ]) {
    act();
    await client.wait(1000);
    // While the cover hides the dialogs too, no shown view is left, which is recorded as 'fight'.
    inFront.push(ViewMgr.gInst().shownViews.at(-1)?.viewId ?? 'fight');
    // A gain also records how many of the first two item slots are shown. One means that the
    // hidden reward was dropped, not merged with the new one.
    if (act === gain) inFront.push(shown('backpackGetAwardTipsUi', 'item1', 'item2').length);
  }
  // A gain adds two entries and another act adds one, so the 11 acts, 5 of them gains, give 16
  // entries.
  const reward = ['backpackGetAwardTipsUi', 1];
  const elsewhere = ['shopUi', 'backpackSystemUi'];
  expect(inFront).toEqual([
    ...[...reward, 'shopUi', ...reward, ...elsewhere],
    ...[...reward, ...elsewhere, ...reward, 'fight', ...reward],
  ]);
});

test('恭喜获得: a reward that comes while a link loads its screen stays in front of that screen', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show('mainUpUi');
  const gain = () => BackpackCtrl.gInst().rewards.showAwGUi([{ base_id: Item.gold, num: 1 }]);
  // With the loader replaced, the shop can't open until the test calls the loader's callback
  // itself, which leaves room for a reward in between.
  const load = vi.spyOn(ResMgr.gInst(), 'loadUiUrlRes').mockReturnValue();
  gain();
  openPlace('shop');
  gain();
  load.mock.lastCall![2](true, 'shopUi');
  load.mockRestore();
  await client.wait(1000);
  expect(ViewMgr.gInst().shownViews.map(({ viewId }) => viewId)).toEqual(['shopUi', 'backpackGetAwardTipsUi']);
  // Both gains share one window here, since the shop had not yet covered the first when the second
  // came.
  expect(shown('backpackGetAwardTipsUi', 'item1', 'item2')).toHaveLength(2);
});

test('主界面: the screen beneath a live fight is filled afresh when that is over', async () => {
  const client = new TestClient(new TestServer().enter());
  await client.visit('shop');
  // The spy goes on the shop view that is already open, because the refill is expected on that
  // same view.
  const refill = vi.spyOn(ViewMgr.gInst().getViewByName('shopUi')!, 'onReconnect');
  MainCtrl.gInst().cover({ withDialogs: false });
  FightCtrl.gInst().executeFinishFight();
  expect(refill).toHaveBeenCalledOnce();
});
