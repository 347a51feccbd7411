/*
 * Walks one player through the treasure dialogs against a test server, checking texts, icons and
 * red dots as they are shown. The steps share that player's state: refining the pair comes first,
 * then the material check on the drum, and last the destiny page with its quick mode. The levels
 * and counts expected later depend on the taps made earlier, so a step can't be moved or dropped
 * on its own. A second login at the end checks what outlasts the first client.
 */
import { expect, test } from 'vitest';
import { treasureId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { IEquipAttrType } from '#framework/ComCt';
import { PropsCtrl } from '#items/PropsCtrl';
import { openHero } from '#test/support/heroes';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import { withExattr } from '../equipment/pieces';
import { HeroCtrl } from '../roster/HeroCtrl';

test('宝器大师, 宝器培养: both treasures refined make a master of refining', async () => {
  const VIEW = 'heroSealCultivateUi';
  const server = new TestServer();
  const client = new TestClient(server.enter('veteran'));
  await openHero(client, '关羽', 'equipui', 'dsBtn');
  expect(['cur', 'next'].map((part) => client.texts('heroSealDsUi', part).at(-1))).toEqual([
    '攻击：80\n生命：560\n物防：12\n法防：12',
    '攻击：160\n生命：1120\n物防：24\n法防：24',
  ]);
  await client.tap('heroSealDsUi', { text: '宝器精炼' });
  const [seal, warDrum] = [1, 2].map((type) => `item/${treasureId(2, type, 4)}`);
  expect(client.texts('heroSealDsUi', 'item1')).toEqual(expect.arrayContaining(['1/2', '精 炼']));
  expect(icons('heroSealDsUi', 'progressList')).toEqual([seal, warDrum]);
  await client.tap('heroSealDsUi', 'item1_btn');
  // Only two cost icons follow the treasure, so this refine level asks for no copies. The drum's
  // next level further down does need one.
  expect(['sealItem', 'costs'].flatMap((part) => icons(VIEW, part))).toEqual([
    seal,
    `item/${Item.nightPearl}`,
    `item/${Item.coin}`,
  ]);
  expect([count(VIEW, 'sealList_redImg'), ...icons(VIEW, 'sealList_item1')]).toEqual([5, seal]);
  // A master level follows the lower treasure of the pair, so the announcement needs both of them
  // at refine level 2.
  for (const treasure of [1, 2]) {
    await client.tap(VIEW, `sealList_item${treasure}`);
    await client.tap(VIEW, 'actionBtn');
  }
  expect(client.texts('heroSealDsLevUpUi', 'attrList_item1')).toEqual(['伤害加成', '0%', '0.8%', '0.8%']);
  expect(client.texts('heroSealDsLevUpUi')).toEqual(
    expect.arrayContaining(['精炼大师', '全身精炼2级', '宝器精炼大师0级', '宝器精炼大师1级']),
  );
  await openHero(client, '关羽', 'equipui', 'dsBtn');
  await client.tap('heroSealDsUi', { text: '宝器精炼' });
  // The refine level is now 2, and the next master level requires 4.
  expect(client.texts('heroSealDsUi', 'item1')).toContain('2/4');
  const [, drum] = client.texts('heroSealDsUi', 'nameLabel');
  // A treasure that has been raised can't be used as material.
  client.command(`获得物品 ${treasureId(2, 2, 3)}`);
  // The level is written into the very objects that the lookup returned, so the spares stay in the
  // bag but no longer count: the first cost reads 0 owned of 1 needed.
  for (const spare of PropsCtrl.gInst().findGoodsByBaseId(treasureId(2, 2, 3)))
    assign(spare, withExattr(spare, IEquipAttrType.sealStren, 1));
  await client.tap('heroSealDsUi', 'item2_btn');
  expect(client.texts(VIEW, 'costs')).toEqual(['0/1', '420/60', '2.0亿/15.0万']);
  expect(client.texts(VIEW, 'nameLabel')).toContain(drum);
  // A destiny attribute only counts once the player has passed enough floors of the four-kingdom road.
  client.command('设四国层数 100');
  await openHero(client, '关羽', 'equipui', 'sealItem0');
  expect(shown('sealTips', 'raise1_red', 'raise2_red', 'raise3_red')).toHaveLength(3);
  await client.tap('sealTips', 'raise3_btn');
  // At 100 floors a note stays only on attributes that need more, here the one at 150.
  const notes = client.texts(VIEW, 'attrList').filter((text) => text.endsWith('层激活）'));
  expect(notes).toEqual(['（150层激活）']);
  await client.tap(VIEW, 'helpBtn');
  expect(client.texts('stringTips').join()).toContain('消耗天命丹提升命格等级');
  backTo(VIEW);
  // Each page remembers whether its quick mode is on.
  await client.tap(VIEW, 'quickBox');
  const destiny = client.texts(VIEW, 'actionBtn');
  for (const part of ['actionBtn', 'sealList_item3']) {
    await client.tap(VIEW, part);
    // `slice(1)` drops the row's title and leaves the current and the offered level. One quick tap
    // took the first treasure from 0 to 10, so its row then offers 20.
    destiny.push(...client.texts(VIEW, 'attrList_item1').slice(1));
  }
  // The third treasure belongs to another hero, so its destiny level is still 0.
  expect(destiny).toEqual(['升级10次', '10/100', '20/100', '0/100', '10/100']);
  // Items that arrive while the page is open are counted immediately.
  const costs = client.texts(VIEW, 'costs');
  client.command(`获得物品 ${Item.destinyPill} 100000`);
  expect(client.texts(VIEW, 'costs')).not.toEqual(costs);
  new TestClient(server.enter('veteran'));
  // Quick mode was switched on for the destiny page alone, so just one of the two flags may be
  // true.
  expect(HeroCtrl.gInst().treasure).toMatchObject({ isKsqh: false, isKssj: true });
});
