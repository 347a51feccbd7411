import { expect, test } from 'vitest';
import { ViewMgr } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { EWayType } from '#items/tips/TipsConst';
import { DAY } from '#server/core';
import { areGrey } from '#test/support/looks';
import { icons, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { HeroCtrl } from '../roster/HeroCtrl';

test('时装: clothes for a week show how long they last', async () => {
  const VIEW = 'heroSkinUi';
  const client = new TestClient(new TestServer().enter());
  HeroCtrl.gInst().skin.openSkinUi(205050);
  await client.wait(500);
  const times: string[][] = [client.texts(VIEW, 'list_timeLabel')];
  const greys = areGrey(VIEW, 'btn');
  await client.tap(VIEW, 'list_item2');
  greys.push(...areGrey(VIEW, 'btn'));
  // An item for another skin can't activate the selected one.
  client.command('获得物品 24205052');
  expect(client.texts(VIEW, 'btn')).toEqual(['前往获取']);
  client.command('清空背包', '获得物品 24205051');
  await client.tap(VIEW, 'btn');
  times.push(client.texts(VIEW, 'list_timeLabel'));
  await client.tap(VIEW, 'btn');
  expect([...greys, ...areGrey(VIEW, 'btn')]).toEqual([true, false, true]);
  expect(times).toEqual([
    ['永久', '未获得', '未获得'],
    ['永久', '6天23小时', '未获得'],
  ]);
  await client.tap(VIEW, 'list_item3');
  expect(await client.ways(VIEW, 'btn')).toEqual(['shopUi']);
  expect(shown(VIEW, 'list_item1_wearMark', 'list_item2_wearMark', 'list_item3_wearMark')).toEqual([
    'list_item2_wearMark',
  ]);
  // The hero's roster card shows the worn skin.
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  expect([...icons('heroSystemUi', 'itemGroup_item1'), ...client.texts('heroSystemUi', 'itemGroup_item1')]).toEqual([
    ...['herocard/20505021', 'Lv.1', '赵云', '上阵'],
  ]);
  expect(pictures('heroSystemUi', 'itemGroup_item1_typeImg')).toEqual(['sys_icon_zy2']);
  HeroCtrl.gInst().skin.openSkinUi(205050);
  await client.wait(500);
  await client.wait(7 * DAY * 1000, DAY * 1000);
  expect(client.texts(VIEW, 'list_timeLabel')).toEqual(['永久', '未获得', '未获得']);
  // When the skin view opens for another hero, it starts with the skin that this hero wears.
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().skin.openSkinUi(205010);
  await client.wait(500);
  expect(client.texts(VIEW, 'titleLabel')).toEqual(['关羽']);
  // After the player has used an item, the game offers to open the strongest hero who can wear the skin. An item is
  // only offered for sale if its skin is already owned permanently.
  client.command('激活武将 205050 1 6', '获得物品 24205051 2', '获得物品 24205050 2');
  const asked: string[] = [];
  for (const item of [24205051, 24205051, 24205050, 24205050]) {
    ViewMgr.gInst().closeAllView();
    const [held] = PropsCtrl.gInst().findGoodsByBaseId(item);
    HeroCtrl.gInst().skin.openSkinShowUi({ ...held!, wayType: EWayType.backpack });
    await client.wait(1500);
    expect(client.texts('heroSkinShowUi', 'descLabel').join()).toContain('赵云的时装【长坂血胆】');
    expect(client.texts('heroSkinShowUi', 'attrList')).toEqual(['攻击加成：+3%', '暴击几率：+2%']);
    await client.tap('heroSkinShowUi', 'okBtn');
    asked.push(...client.texts('aletNormalUi').filter((text) => text.endsWith('？')));
    await client.tap('aletNormalUi', 'okBtn');
  }
  expect(asked).toEqual([
    ...Array(3).fill('时装使用成功，是否前往穿戴时装？'),
    '已永久拥有该时装，是否将这件出售，换取素锦？',
  ]);
  expect([HeroCtrl.gInst().curHDt?.star, PropsCtrl.gInst().findGoodsNum(24205050)]).toEqual([6, 0]);
});
